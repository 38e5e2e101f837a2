// The pieces with which the player furnishes the decoration island: where each may stand, and the bag of those that
// stand nowhere.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"
#include "game/objects/DrawnBag.h"

class MatchObjectDefinition;

namespace Enums {
ENUMERATION(HaskAllTagType, None, InDoor, OutDoor, InOutDoor)  // where it may stand
ENUMERATION(HaskOutTagType, ALL, Decoarate, Room, BackGround)  // on which page of the bag it is
ENUMERATION(HaskInTagType, ALL, Desk, Bed, Cabinet, Carpets, Ornaments, Bath, Bulwarks, Plants, Screen, Wall, Renovate)
}  // namespace Enums

// A row of "_Data_HaskObject Definition".
struct HaskObjectDefinition {
    Enums::HaskAllTagType AllTagType = Enums::HaskAllTagType::None;
    Enums::HaskOutTagType OutTagType = Enums::HaskOutTagType::ALL;
    std::vector<Enums::HaskInTagType> InTagTypeList;
    int AtkNumber = 0;  // by how much it cheers up the island

    bool IsFor(bool isOutDoor) const;
};

class HaskObjectDefinitionManager : public SingletonMgr<HaskObjectDefinitionManager> {
public:
    // The houses, whose rooms are furnished too. The player has the first from the start.
    static constexpr const char* firstHouse = R"(Assets\AB\F0011\Prefab\HaskHouse1.prefab)";
    static constexpr const char* guideChair = R"(Assets\AB\F0011\Prefab\JaneEuropean_Chair.prefab)";

    void ForgetConfig() { HaskObjectDefList.Clear(); }  // before it is read again
    void LoadHaskObjectConfig(const std::string& table);
    const HaskObjectDefinition* GetHaskObjectDefinition(const std::string& prefabName) const;  // none: it's no piece
    const UberDictionary<std::string, HaskObjectDefinition>& GetHaskObjectDefList() const { return HaskObjectDefList; }

    // ---- the bag ----
    static inline DrawnBag bag;  // saved with the player
    struct Entry {
        const MatchObjectDefinition* kind;
        int count;
    };
    std::vector<Entry> GetBagHaskObjectList(bool isOutDoor, Enums::HaskOutTagType page, Enums::HaskInTagType tab) const;
    // Whether any piece of that kind may stand there.
    bool HasPieceFor(bool isOutDoor, Enums::HaskInTagType tab) const;
    void SetHaskObjectInBag(const std::string& prefabName);
    // What a new island brings, and what the guide that places a chair needs.
    void SetFirstHouse();
    void AddGuideChair();

private:
    UberDictionary<std::string, HaskObjectDefinition> HaskObjectDefList{"MatchObjectDefinition",
                                                                        "HaskObjectDefinition"};
};

// How cheerful the island is, by all that stands there.
class MoodComponent {
public:
    static int GetMoodValue();
};
