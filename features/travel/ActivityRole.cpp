/*
 * Holds the current wish of one person on an activity island, shows it above him and carries it
 * out. Look() gets the wish from IslandActivityManager by his role and his count, and opens the
 * panel when the last material has come. A free person gives through that panel, which calls
 * CollectActivityDrawn(); a frozen one through a tap, which calls Free() and starts Thaw(). Both
 * ways take the materials first, then empty the held wish, give the things and look again.
 * m_IsLVDrawning is up from Free() to the end of Thaw() and holds back taps.
 */
#include "features/travel/ActivityRole.h"

#include "engine/tween/Tweens.h"
#include "features/fog/Component_FogArea.h"
#include "features/guides/GuideManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/travel/ActivityLVDrawn.h"
#include "features/travel/ActivityRolePanel.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/TapPopups.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

// The wish itself isn't saved. The count is enough to find it again, since it is the index of his
// row among the rows for him.
DESCRIBE(ActivityRole)
SAVE_FIELDS(ActivityRole, Key(43, &R::activityRoleCollectCount))

static const bool joined[]{
    ObjectParts::Keep<ActivityRole>(
        [](const MatchObjectDefinition& kind) { return kind.HasCategory(CategoryID::ActivityRole); }),
    TapPopups::Join(
        PopupTurn::ActivityRoles, [](DrawnObject& object) { return object.Get<ActivityRole>() != nullptr; },
        [](DrawnObject& object) { object.Get<ActivityRole>()->Tapped(); }),
};

// ---- who he is ----

std::vector<ActivityRole*> ActivityRole::All() {
    std::vector<ActivityRole*> all;
    for (DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::ActivityRole))
        if (auto* role = each->Get<ActivityRole>()) all.push_back(role);
    return all;
}
ActivityRole* ActivityRole::Find(int roleID) {
    for (ActivityRole* each : All())
        if (each->RoleID() == roleID) return each;
    return nullptr;
}
int ActivityRole::RoleID() const { return DrawnObjectManager::GetActivityRoleID(Drawn().Definition->PrefabName); }
// Turns go by number: with the level's step at 2, role 1 is out, role 2 is the next to be freed
// and role 3 waits behind him. Without a level, or without the static category, he doesn't count
// as frozen.
bool ActivityRole::IsFrozen() const {
    const Level* level = Game::CurrentLevel();
    return level && Drawn().HasCategory(CategoryID::ActivityStaticRole) && RoleID() >= level->ProgressActivityRoleID();
}

// ---- what he wishes for ----

void ActivityRole::Started() {
    if (SceneObject* ice = Object().Find("Ice")) ice->SetActive(IsFrozen());
}

// The pointer leads into m_roleUseData: what it shows changes with the next Look(), and it is dead
// once the wish is handed over. Copy what is needed after that.
const IslandActivityRoleUseData* ActivityRole::RoleUseData() {
    if (!m_roleUseData) Look();
    return m_roleUseData ? &*m_roleUseData : nullptr;
}

void ActivityRole::Look() {
    // Who has built everything shows any wish; it stays the same until he has another.
    if (m_roleUseData && m_roleUseData->isCompleteLvDrawn)
        m_roleUseData->order.Count();
    else
        m_roleUseData = IslandActivityManager::GetIslandRoleUseData(RoleID(), activityRoleCollectCount);
    const bool isShown = m_roleUseData && !m_roleUseData->isCompleteLvDrawn && Game::CurrentLevel();
    ShowWish(isShown ? &m_roleUseData->order : nullptr);
    // The last thing for it was made just now: he says so.
    const auto* row = m_roleUseData ? m_roleUseData->row : nullptr;
    // Rows keep their address while the tables are loaded, so another pointer means another wish.
    bool isNew = std::exchange(seenWish, row) != row, isComplete = row && m_roleUseData->order.IsComplete();
    // With three needed and two there this is false; when the third comes it is true for one look,
    // and the panel opens once. A wish that is already complete when first seen opens nothing.
    bool isReady = !std::exchange(wasComplete, isComplete) && isComplete && !isNew;
    if (isReady && !m_roleUseData->isCompleteLvDrawn && !IsFrozen() && !GuideManager::isGuiding())
        ActivityRolePanel::Open(RoleID());
}

// Frozen and short of something, he shows how to make it. Frozen with everything there, he is
// freed only if it is his turn; otherwise the tap does nothing.
void ActivityRole::Tapped() {
    const IslandActivityRoleUseData* wish = RoleUseData();
    if (!wish || IslandActivityManager::m_IsLVDrawning) return;
    if (!IsFrozen()) return ActivityRolePanel::Open(RoleID());
    if (!wish->order.IsComplete()) return ActivityRoleHelpPanel::Open(*this);
    if (RoleID() == Game::CurrentLevel()->ProgressActivityRoleID()) Free();
}

// ---- a wish comes true ----

bool ActivityRole::CollectActivityDrawn() {
    Look();
    // Look() has just counted again, and Take() decides: when it refuses, wish and count stay as
    // they are.
    if (!m_roleUseData || m_roleUseData->isCompleteLvDrawn || !m_roleUseData->order.Take(*Drawn().m_root)) return false;
    // Moved out before anything is given, so that a look from here on finds no old wish, while
    // Give() still has its outputs.
    const IslandActivityRoleUseData wish = *std::exchange(m_roleUseData, std::nullopt);
    ++activityRoleCollectCount;
    Give(wish);
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    LookAgain();
    Deeds::Tell({.id = DeedID::CompleteActivityOrder, .object = &Object(), .role = RoleID()});
    // The building is told the raised count, so after the very first wish it hears 1.
    if (wish.Builds())
        if (auto* building = ActivityLVDrawn::Here()) building->UpdateLVSingleDrawnInfo(activityRoleCollectCount);
    return true;
}

void ActivityRole::Give(const IslandActivityRoleUseData& wish) {
    for (const auto& [kind, count] : wish.outputs) {
        DrawnObject* made = nullptr;
        // An output of 3 makes three objects, with the missions checked after each. Experience
        // comes once for the whole count, at the last one made.
        for (int i = 0; i < count; ++i) {
            made = DrawnObject::CreateAtPointBySameName(kind, Drawn().Position2D());
            if (made) made->MainInitialization();
            DrawnObjectManager::Instance()->CheckMissionCompleteState(kind);
        }
        if (made) LevelExpManager::AddMergeExp(kind, made->m_root, count);
    }
}

// ---- out of the ice ----

void ActivityRole::Free() {
    // Only Tapped() calls this, after RoleUseData() has given it a wish, so m_roleUseData is
    // filled here.
    if (!m_roleUseData->order.Take(*Drawn().m_root)) return Look();
    IslandActivityManager::m_IsLVDrawning = true;  // panels wait until he stands there
    const IslandActivityRoleUseData wish = *std::exchange(m_roleUseData, std::nullopt);
    // On a progress island the step is part of the key that wishes are found by. The old wish must
    // be gone before the step moves and he looks again.
    Game::CurrentLevel()->AddProgressActivityRoleID();
    Give(wish);
    LookAgain();
    Deeds::Tell({.id = DeedID::CompleteActivityOrder, .object = &Object(), .role = RoleID()});
    // Taking, giving and moving the step are done by now, so a Thaw() that is cut short loses none
    // of them.
    Run(Thaw(wish));
}

// The HUD is away meanwhile, and the view stays on him.
Routine ActivityRole::Thaw(IslandActivityRoleUseData wish) {
    // The wish came by value because the routine goes on after Free() has returned and its local
    // copy is gone.
    Hud* hud = Hud::Instance();
    CameraManager& camera = *CameraManager::Instance();
    hud->HideAllByTween();
    Vec3 place = Drawn().Position();
    camera.SwoopTo(place.x, place.y);
    co_await WaitSeconds(0.6f);
    // Locked only once the swoop has had its 0.6 seconds, and open again before the next swoop.
    camera.isLocked = true;
    if (SceneObject* ice = Object().Find("Ice")) {
        AudioManager::Instance()->PlayByClipName("SFX_CompleteFixBuild");
        co_await Tweens::ShakePosition(*ice, {0.08f, 0.02f, 0}, 0.7f);
        // Not awaited, so the ice grows while it fades, both within 0.35 seconds.
        Tweens::ScaleTo(*ice, 1.25f, 0.35f);
        co_await Tweens::FadeTo(*ice, 0, 0.35f);
        ice->SetActive(false);
    }
    co_await WaitSeconds(0.4f);
    camera.isLocked = false;
    const IslandActivityRoleNeedData& row = *wish.row;
    // A zero vector stands for no place, and then the view stays where it is.
    if (row.cameraPos != Vec3{}) camera.SwoopTo(row.cameraPos.x, row.cameraPos.y);
    if (auto* fog = row.UnlockFogID == FogGroupID::NONE ? nullptr : Component_FogArea::Of(row.UnlockFogID))
        fog->Unfog();
    hud->ShowAllByTween();
    // Down before the guide and the waiting panels, because the KeepsScreen question is answered
    // from this flag.
    IslandActivityManager::m_IsLVDrawning = false;
    if (row.TriggleGuideID) GuideManager::TriggerGuide(row.TriggleGuideID);
    UIUtil::OpenWaiting();
}
