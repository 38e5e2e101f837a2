/*
 * Lets the player knock down the towers that won levels have made ready to fall. Two static counts
 * per type drive it: activeByType says how many towers were earned, destroyedByType how many have
 * fallen, and the towers between the two get arrows and take taps. Init sets both equal from the
 * level table, RefreshActive recounts the first, and Fall raises the second. Arrows come after a
 * short wait or after a pulse, the third tap starts Fall, and the last tower of a type leads to
 * Celebrate.
 */
#include "features/worldmap/GrubbetTowers.h"

#include "features/guides/TvCinematicController.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/LevelData.h"
#include "game/core/Globals.h"
#include "game/objects/ObjectDuty.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Component_GrubbetTower, type, arrow)
DESCRIBE(GrubbetTowers)

// ---- a tower ----

void Component_GrubbetTower::SetActive(bool on) {
    isActive = on;
    arrow->SetActive(on);
}

void Component_GrubbetTower::On_GameObject_Tapped() {
    if (!isActive) return;
    Tween::ShakeCamera();
    if (++tapCount < 3) {
        Tween::PunchScale(Object(), "Tap", 0.5f, 0.2f);
        HangUnder(Object(), "effects/Sparkles");
        return;
    }
    // Must come before the sequence starts: tapCount stays at 3 or more, so another tap during the
    // fall would otherwise run Fall again and count the same tower twice.
    SetActive(false);
    GrubbetTowers::Instance()->PlayGrubbetTowerDestroySequence(*this);
}

// ---- counting ----

void GrubbetTowers::Init() {
    activeByType.clear();
    // A level that isn't won adds 0, which still creates the entry for its type. RefreshActive
    // walks only these entries.
    for (const auto& [id, level] : LevelDataManager::LevelData)
        if (level->HasGrubbetTower()) activeByType[level->GrubbetTowerID] += level->EverCompleted();
    // Towers that were earned but not knocked down count as fallen from here on, so Created hides
    // them too.
    destroyedByType = activeByType;
}

void GrubbetTowers::RefreshActive() {
    for (auto& [type, active] : activeByType) {
        active = 0;
        for (const LevelData* level : LevelDataManager::LevelsThatDestroyGrubbetTowers)
            active += level->GrubbetTowerID == type && level->EverCompleted();
    }
}

// A type without towers on the map gives 0, as if all had fallen. More wins than towers can push
// the result below 0, so test it with <= 0 or > 0, not with == 0.
int GrubbetTowers::Remaining(const std::string& type) const {
    auto found = towers.find(type);
    return found == towers.end() ? 0 : int(found->second.size()) - Destroyed(type);
}
std::string GrubbetTowers::Progress(const std::string& type) const {
    return fmt::format("{}/{}", Destroyed(type), Destroyed(type) + Remaining(type));
}

// ---- on the map ----

void GrubbetTowers::Created() {
    for (auto* tower : Object().GetAllInChildren<Component_GrubbetTower>(SceneObject::WithInactive))
        towers[tower->type].emplace_back(tower);
    for (auto& [type, group] : towers)
        for (int i = 0; i < std::min(Destroyed(type), int(group.size())); ++i)
            group[size_t(i)]->Object().SetActive(false);
}

void GrubbetTowers::Started() { arrows = Run(ShowArrowsLater()); }

Routine GrubbetTowers::ShowArrowsLater() {
    co_await WaitSeconds(1);
    ShowArrowsOverActiveTowers();
}

void GrubbetTowers::ShowArrowsOverActiveTowers() {
    // With 1 fallen, 3 earned and 5 towers in the group, indexes 1 and 2 get their arrows.
    for (auto& [type, group] : towers)
        for (int i = Destroyed(type); i < std::min(activeByType[type], int(group.size())); ++i)
            group[size_t(i)]->SetActive(true);
}

void GrubbetTowers::ShootGrubbetTowerPulse(const std::string& type) {
    int last = activeByType[type] - 1;
    const LevelData* level = LevelDataManager::GetLevelThatDestroysGrubbetTowerOfTypeAtIndex(type, last);
    WorldMapLocation* from = level ? WorldMapManager::Instance()->GetLocationForLevelID(level->LevelID) : nullptr;
    if (!from || last >= int(towers[type].size())) return;
    // The delayed arrows from Started could otherwise appear while the pulse is still flying;
    // Pulse shows them itself at its end.
    arrows.Stop();
    Run(Pulse(from->Object(), towers[type][size_t(last)]));
}

Routine GrubbetTowers::Pulse(Ref<SceneObject> from, Ref<Component_GrubbetTower> tower) {
    // Set without the arrow, so the tower already takes taps while the pulse is on its way.
    tower->isActive = true;
    Vec3 start = from->Position(), end = tower->Object().Position();
    float dx = end.x - start.x;
    Ref<SceneObject> pulse = Globals::CreateFromPrefabAt("MapPulse", start);
    // The middle points lift the path by 1.5 and lean toward the other end: from x 0 to x 5 it is
    // drawn through 0, 1, 4 and 5.
    co_await Tweens::MoveAlong(
        *pulse, {start, start + Vec3{dx < 0 ? -1.0f : 1.0f, 1.5f, 0}, end + Vec3{dx > 0 ? -1.0f : 1.0f, 1.5f, 0}, end},
        2)
        .FacePath();
    pulse->Destroy();
    co_await WaitSeconds(1);
    ShowArrowsOverActiveTowers();
}

Routine GrubbetTowers::Fall(Ref<Component_GrubbetTower> fallen) {
    Ref<SceneObject> tower = fallen->Object();
    std::string type = fallen->type;
    // Counted before the first wait, so Remaining already leaves this tower out while it shrinks.
    ++destroyedByType[type];
    Tweens::ScaleTo(*tower, 0, 3);
    co_await WaitSeconds(3);
    tower->SetActive(false);
    if (Remaining(type) <= 0) {
        if (type == "miren") co_await LookAtMiren(tower);
        co_return Celebrate(type);
    }
    co_await WaitSeconds(0.4);
    WorldMapManager::Instance()->JumpToHighestUnlockedLevel();
}

// The captive steps out beside the last tower.
Routine GrubbetTowers::LookAtMiren(Ref<SceneObject> tower) {
    constexpr Vec2 beside{-4, 0};
    TvCinematicController* cinematic = TvCinematicController::Instance();
    if (!cinematic || !cinematic->TryStartCinematic(tower->Position().Flat() + beside, {})) co_return;
    co_await WaitSeconds(4);
    cinematic->EndCinematic(0);
    // Celebrate moves the camera next, so the cinematic has to be over first.
    co_await Until([] { return !TvCinematicController::Instance()->IsInCinematic(); });
}

static const bool added = [] {
    // Registered during static initialization, so the callback looks for the towers only when it
    // plays. It captures just the pointer to the name, which stays valid because these are string
    // literals.
    for (const char* type : {"camp", "levelrewards", "star", "miren"})
        TvCinematicController::AddCustomAnimation(std::string("tower_unlock_") + type, [type] {
            if (GrubbetTowers::Instance()) GrubbetTowers::Instance()->ShootGrubbetTowerPulse(type);
        });
    return true;
}();

void GrubbetTowers::Celebrate(const std::string& type) {
    static const std::map<std::string, const char*> names{
        {"camp", "Camp"}, {"levelrewards", "Rewards"}, {"miren", "Miren"}, {"star", "Quests"}};
    // For "star" the terms are Script/Celebration_QuestsUnlocked_Header and the same with Bullets.
    // A type that names doesn't hold makes at() throw.
    std::string term = fmt::format("Script/Celebration_{}Unlocked_", names.at(type));
    WorldMapManager& map = *WorldMapManager::Instance();
    // Unlocked depends on Remaining, so the fall of a last tower can open locations without
    // another win.
    for (WorldMapLocation* each : map.worldMapLocations) each->UpdateElementVisibility();
    if (type == "camp" || type == "miren") {
        map.GetLocationForLevelID(Globals::k_homeLevelID)->Arrow->SetActive(true);
        map.MoveCameraTo(Globals::k_homeLevelID);
    }
    Callback<> then;
    if (type == "levelrewards" || type == "star") then = {&map, [&map] { map.JumpToHighestUnlockedLevel(); }};
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get(term + "Header"),
                                                     ScriptLocalization::Get(term + "Bullets"), "", true, then),
        PopupAdditionMode::STACK);
}

void GrubbetTowers::ShowTamselQuestBubble() {
    const LevelData* outskirts = LevelDataManager::LevelData["Level_Outskirts_1"];
    const std::pair<const char*, const char*> goals[]{{"camp", "Script/ToUnlockCampV2"},
                                                      {"levelrewards", "Script/ToUnlockRewards"},
                                                      {"star", "Script/ToUnlockLevelQuests"},
                                                      {"miren", "Script/ToSaveMiren"}};
    // Only the first unfinished goal in this order is told; when all are done, no tip appears.
    for (auto [type, term] : goals) {
        if (Remaining(type) <= 0) continue;
        if (std::string_view(type) == "miren" && !(outskirts && outskirts->EverCompleted())) return;
        // With 1 of 3 fallen, the term is filled in with 2 and the tip ends in "1/3".
        return TipsManager::ShowTip(ScriptLocalization::Format(term, Remaining(type)) + " " + Progress(type));
    }
}
