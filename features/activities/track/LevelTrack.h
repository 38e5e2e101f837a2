// The levels of an event, a tally or a pass: experience reaches them, and each pays once. What a level pays may have a
// second side, for who has bought the pass.
//
//     track.AddExp(30);
//     if (track.HasReward()) track.ReceiveAll([&](int level, TrackSide side) -> SceneObject& { return *cells[level];
//     });
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "features/rewards/RewardDataItem.h"

enum class TrackSide { Free, Bought, Energy };  // the last one has no cell of its own
constexpr TrackSide trackSides[]{TrackSide::Free, TrackSide::Bought, TrackSide::Energy};

struct TrackLevel {
    int at = 0;  // the experience, from the first level on, with which it is complete
    std::vector<RewardDataItem> normalItems, extraItems, energyItems;
    bool isEndless = false;         // a box behind the last level, for who has the pass
    int buffTime = 0;               // seconds of the event's boost that it gives
    int stage = -1;                 // of an event whose track has several, one after the other
    int optionalReward[2]{-1, -1};  // rows of which the player chooses one prize each

    const std::vector<RewardDataItem>& Items(TrackSide side) const {
        return side == TrackSide::Energy ? energyItems : side == TrackSide::Free ? normalItems : extraItems;
    }
    // Something that can be given now.
    bool Pays(TrackSide side) const;
    // The rows with a level, in their order. "Level Exp" is what a level takes by itself. Tables of passes call what
    // each side gives "Normal Prefab Name" and "Purchase Prefab Name".
    static std::vector<TrackLevel> Read(const std::string& table);
};

class LevelTrack {
public:
    // Levels count from 1.
    std::vector<TrackLevel> levels;
    int totalExp = 0;
    std::array<uint64_t, 3> received{};  // by side: bit N-1 for level N, of the first 64
    bool isBought = false;
    Event<> OnExpChange;  // also when something was received

    // ---- how far it is ----
    // What reaches a level in place of experience, each by itself.
    std::function<bool(int level)> isReached;
    int Completed() const;
    int CurrentLevel() const;  // the one that fills; the last one stays. 0 without levels
    int CurrentExp() const;    // within it
    int CurrentMaxExp() const;
    float Progress(int level) const;  // the share of a level that is filled
    bool IsComplete(int level) const;
    int ReachedExp() const;  // with which as many levels are complete
    void AddExp(int exp);

    // ---- what it pays ----
    bool IsReceived(int level, TrackSide side) const;
    bool CanReceive(int level, TrackSide side) const;  // and wasn't
    bool HasReward() const;
    std::vector<RewardDataItem> Owed() const;  // all that can be received
    // The marks and what they stand for change together, so that no save holds one without the other. A level of which
    // nothing exists stays open; what is missing among others is left out, with an error.
    void Receive(int level, TrackSide side, SceneObject& from);
    void ReceiveAll(const std::function<SceneObject&(int level, TrackSide side)>& from);
    int gemsForOwnedLook = 0;  // in place of one that the player has; 0: nothing
    // What the event itself does for a level that is received, and gives beside what the table tells.
    std::function<std::vector<RewardDataItem>(const TrackLevel& level)> alsoGives;

    void Clear();  // all but the levels
};
