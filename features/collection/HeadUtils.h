// The player's head, as others see it: which heads and frames there are, which he owns, and which he wears.
//
//     HeadUtils::TryAddHeadFrame(3, true);      // won; marked until he has looked at it
//     HeadUtils::SetHeadIcon(sprite, HeadUtils::heads.selected);
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"

class Sprite;

// Heads below 100 are the characters' own, from 0, and come with them. Frame 0 is everybody's.
struct HeadRow {
    int id = 0;
    std::string picture;  // "atlas|drawing"
    int roleSkinID = 0;   // the look that brings it
    int roleId = 0;
    bool haveShowed = false;  // the game's own racers may wear it
};

struct HeadList {
    std::vector<HeadRow> rows;
    std::vector<int> owned, red;  // `red`: won and not looked at
    int selected = 0;
    Event<> changed;

    const HeadRow* Find(int id) const;
    bool Add(int id, bool addRedMark);  // false when it was there
    void Select(int id);
    bool IsRed(int id) const;
    void RemoveRed(int id) { std::erase(red, id); }
    std::vector<const HeadRow*> ForRacers(int roleId) const;  // 0: of any character
};

class HeadUtils {
public:
    static constexpr int MinSkinHeadId = 100;
    static inline HeadList heads, frames;

    static void SetHeadIcon(Sprite& sprite, int headIconId);
    static void SetHeadFrame(Sprite& sprite, int headFrameId);
    // The first one's for what no table knows.
    static std::string PictureOfHead(int id);
    static std::string PictureOfFrame(int id);
    static bool HaveRed() { return !heads.red.empty() || !frames.red.empty(); }

    static bool TryAddHeadIcon(int id, bool addRedMark) { return heads.Add(id, addRedMark); }
    // One that the player has turns into gems.
    static bool TryAddHeadFrame(int id, bool addRedMark);
    static void CheckAddIcons();  // those that come with his characters' looks

    // The islands whose looks he has received, by their numbers.
    static void SetLandSkinReceivedMark(const std::string& levelActivityName);
    static bool IsLandSkinReceived(const std::string& levelActivityName);
    static bool IsFirstChangeReceive() { return skinReceivedLevels.empty(); }

private:
    friend struct HeadShares;
    static inline std::vector<int> skinReceivedLevels;
};
