/*
 * Keeps the furniture table, keyed by prefab name, and answers from it what may stand indoors or
 * outdoors, what the bag shows on a page and tab, and how much mood the standing pieces add. The
 * load step registered below empties the table and then fills it, so lookups find nothing until it
 * has run. The static bag holds only names and counts, and each name is resolved to its
 * definitions when it is asked for.
 */
#include "features/decoration/HaskObjectDefinitionManager.h"

#include "features/decoration/FurnitureSpectator.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/Shares.h"

using namespace Enums;

// InOutDoor fits both places and None fits neither. With isOutDoor true, OutDoor and InOutDoor
// pass.
bool HaskObjectDefinition::IsFor(bool isOutDoor) const {
    return AllTagType == HaskAllTagType::InOutDoor ||
           AllTagType == (isOutDoor ? HaskAllTagType::OutDoor : HaskAllTagType::InDoor);
}

// ---- the table ----

void HaskObjectDefinitionManager::LoadHaskObjectConfig(const std::string& table) {
    ReadTables({table}, "PrefabName", [&](const ExcelRow& row) {
        HaskObjectDefList.Add(row["PrefabName"],
                              HaskObjectDefinition{row["AllTagType"].Enum<HaskAllTagType>(table),
                                                   row["OutTagType"].Enum<HaskOutTagType>(table),
                                                   row["InTagType"].EnumList<HaskInTagType>(), row["AtkNumber"]});
    });
}

const HaskObjectDefinition* HaskObjectDefinitionManager::GetHaskObjectDefinition(const std::string& prefabName) const {
    return HaskObjectDefList.Find(prefabName);
}

static const bool joined[]{
    LoadSequence::Join("decorations",
                       [] {
                           HaskObjectDefinitionManager& pieces = *HaskObjectDefinitionManager::Instance();
                           // Emptied once before the loop, not inside it, so that the rows of
                           // several tables add up while those of an earlier load are gone.
                           pieces.ForgetConfig();
                           ABGameManager::EachTable("_Data_HaskObject Definition", [&](const std::string& table) {
                               pieces.LoadHaskObjectConfig(table);
                           });
                       }),
    PlayerShares::Keep(96, "bag of furniture", &HaskObjectDefinitionManager::bag.content),
};

// ---- the bag ----

std::vector<HaskObjectDefinitionManager::Entry> HaskObjectDefinitionManager::GetBagHaskObjectList(
    bool isOutDoor, HaskOutTagType page, HaskInTagType tab) const {
    std::vector<Entry> shown;
    for (const auto& [name, count] : bag.content) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        const HaskObjectDefinition* piece = GetHaskObjectDefinition(name);
        // A name that lacks either definition is passed over silently, so the list may be shorter
        // than the bag.
        if (!kind || !piece || !piece->IsFor(isOutDoor) || piece->OutTagType != page) continue;
        // ALL asks for no particular tab. A piece with an empty InTagTypeList therefore shows up
        // under ALL alone.
        if (tab == HaskInTagType::ALL || std::ranges::count(piece->InTagTypeList, tab)) shown.push_back({kind, count});
    }
    return shown;
}

// Goes through the whole table and not the bag: true even if the player owns no such piece. Pages
// other than Decoarate don't count.
bool HaskObjectDefinitionManager::HasPieceFor(bool isOutDoor, HaskInTagType tab) const {
    for (const auto& [name, piece] : HaskObjectDefList)
        if (piece.OutTagType == HaskOutTagType::Decoarate && piece.IsFor(isOutDoor) &&
            (tab == HaskInTagType::ALL || std::ranges::count(piece.InTagTypeList, tab)))
            return true;
    return false;
}

void HaskObjectDefinitionManager::SetHaskObjectInBag(const std::string& prefabName) { bag.SetDrawnToBag(prefabName); }

void HaskObjectDefinitionManager::SetFirstHouse() {
    SetHaskObjectInBag(firstHouse);
    SetHaskObjectInBag(guideChair);
}

// Until the guide is done a chair lies in the bag: the one that stands there already, or else a new one.
void HaskObjectDefinitionManager::AddGuideChair() {
    if (GuideManager::IsGuideMoveChair() || bag.HasCurDrawnInBag(guideChair)) return;
    const auto& chairs = DrawnObject::ObjectsOf(MatchObjectDefinition::Find(guideChair));
    // Only the front chair is taken away, further ones stay. It goes before the bag gets its
    // chair, so the move doesn't leave it in both places.
    if (!chairs.empty()) chairs.front()->DestroyDrawnObject();
    SetHaskObjectInBag(guideChair);
}

std::map<std::string, int> Spectator::Bag() {
    std::map<std::string, int> pieces;
    // Names in both bags are added up: 2 here and 3 in the level's bag give 5. Without a current
    // level this bag alone counts.
    for (const auto& [name, count] : HaskObjectDefinitionManager::bag.content) pieces[name] = count;
    if (const Level* level = Game::CurrentLevel())
        for (const auto& [name, count] : level->bag.content) pieces[name] += count;
    return pieces;
}

// ---- the mood ----

int MoodComponent::GetMoodValue() {
    int mood = 0;
    for (const DrawnObject* each : DrawnObject::GetAllDrawnObjects()) {
        const auto* piece = HaskObjectDefinitionManager::Instance()->GetHaskObjectDefinition(each->PrefabName);
        // Counted for each standing object, so two pieces with an AtkNumber of 5 give 10. Objects
        // without a row in the table add nothing.
        if (piece && each->Definition->HaveLevelName(ConstUtils::Level_Hask)) mood += piece->AtkNumber;
    }
    return mood;
}
