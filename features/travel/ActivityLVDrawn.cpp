/*
 * Keeps the parts of a building in line with its builder's count. The table rows are read once per
 * load into a shared map, RowOf picks the one for the current level and a step, and Stands decides
 * whether that step is visible. UpdateLVDrawnInfo makes or destroys parts to match. A newly
 * fulfilled wish runs through Change, which plays the step and then calls UpdateLVDrawnInfo, so
 * the result is the same as after a fresh start.
 */
#include "features/travel/ActivityLVDrawn.h"

#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "features/travel/ActivityRole.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(ActivityLVDrawn, m_LvDrawnPoints)

// ---- the table ----

static std::map<std::string, ActivityLVDrawnDefinitionData> rows;

static const bool loads = LoadSequence::Join("island activities", [] {
    // Cleared first because try_emplace keeps the first row of an ID: old rows would win over
    // reloaded ones. For the same reason the main table, read first, wins over those of the
    // groups.
    rows.clear();
    auto load = [](const std::string& table) {
        ReadTables({table}, "ID", [](const ExcelRow& row) {
            rows.try_emplace(row["ID"], ActivityLVDrawnDefinitionData{
                                            row["OperationType"].Enum<AcivityLVOperationType>("AcivityLVDrawn"),
                                            row["OperationAudioKey"], row.Optional("IsStopMainBGMusic"),
                                            row.Optional("DeleteCurWhenOn")});
        });
    };
    load("_Data_AcivityLVDrawn Definition");
    ABGameManager::EachTable("_Data_AcivityLVDrawn Definition", load);
});

// Null without a level or a row. UpdateLVDrawnInfo takes that as the end of the building.
static const ActivityLVDrawnDefinitionData* RowOf(int step) {
    const Level* level = Game::CurrentLevel();
    if (!level) return nullptr;
    auto found = rows.find(ChainNameManager::GetActivityLvDrawnOperaKey(level->Data().ActivityLevelD, step));
    return found == rows.end() ? nullptr : &found->second;
}

bool ActivityLVDrawnDefinitionData::Stands(int step, int count) const {
    using enum AcivityLVOperationType;
    // Steps count from 0, so step 2 is reached at count 3. With DeleteCurWhenOn 5 a Creat step 2
    // stands at counts 3 and 4 and is gone from 5 on.
    bool isReached = step < count, isGone = DeleteCurWhenOn != 0 && count >= DeleteCurWhenOn;
    // Destory looks only at its own step and ignores DeleteCurWhenOn; NONE never stands.
    return OperationType == Destory
               ? !isReached
               : !isGone && (OperationType == DestoryAndCreat || (OperationType == Creat && isReached));
}

// Who taps the ground wants to know what its builder needs.
static const bool joined = CustomCalls::AddTap("CustomCall_TapBuildingGround", [](Component_OnTapBehavior&) {
    if (ActivityRole* builder = ActivityRole::Find(ActivityRole::Builder)) builder->Tapped();
});

// ---- what stands ----

ActivityLVDrawn* ActivityLVDrawn::Here() { return Scene::FindFirst<ActivityLVDrawn>(); }

void ActivityLVDrawn::Started() {
    const ActivityRole* builder = ActivityRole::Find(ActivityRole::Builder);
    // Without a builder the building is shown as at count 0.
    UpdateLVDrawnInfo(builder ? builder->activityRoleCollectCount : 0);
}

static void Play(SceneObject& object, const char* motion) {
    if (auto* animator = object.GetInChildren<Animator>()) animator->Trigger(motion);
}

// A template of its own can move: "idle", "show" as it changes, "idle1" after that. Else its drawing stands there.
SceneObject* ActivityLVDrawn::SetLvDrawn(int step) {
    if (m_LvDrawnPoints.empty()) return nullptr;
    // With three places, steps 0 to 2 have their own and step 5 shares the third.
    SceneObject& place = *m_LvDrawnPoints[std::min(size_t(step), m_LvDrawnPoints.size() - 1)];
    const std::string name = IslandActivityManager::Building(step);
    SceneObject* made = Templates::Make(name, &place);
    if (!made) {
        made = &SceneObject::Create("LvDrawn");
        made->SetParent(&place, false);
        made->Add<SpriteRenderer>().picture = PictureRef(name);
    }
    // Each step lies 0.001 further along z, step 3 at -0.003, so parts that share a place don't
    // lie at the same depth.
    made->SetLocalPosition({0, 0, -0.001f * float(step)});
    steps[step] = *made;
    return made;
}

void ActivityLVDrawn::UpdateLVDrawnInfo(int count) {
    // Ends at the first step without a row, so the steps of a level must be numbered without a
    // gap.
    for (int step = 0; const ActivityLVDrawnDefinitionData* row = RowOf(step); ++step) {
        const bool stands = row->Stands(step, count);
        Ref<SceneObject> there = steps[step];
        if (there && !stands) {
            there->Destroy();
            steps.erase(step);
        }
        // What stands already is left alone, and so keeps its motion.
        if (there || !stands) continue;
        // A changing step is there from the beginning; once it is reached it has to start in its
        // changed form.
        const bool hasChanged = step < count && row->OperationType == AcivityLVOperationType::DestoryAndCreat;
        if (SceneObject* made = SetLvDrawn(step)) Play(*made, hasChanged ? "idle1" : "idle");
    }
}

void ActivityLVDrawn::UpdateLVSingleDrawnInfo(int count) {
    // The count already includes the new wish, so count 3 plays step 2. Change reads the row
    // without a check and relies on this one.
    if (RowOf(count - 1)) Run(Change(count));
}

Routine ActivityLVDrawn::Change(int count) {
    const int step = count - 1;
    // A copy, because the routine pauses and a reload of the tables in between would destroy the
    // row in the map.
    const ActivityLVDrawnDefinitionData row = *RowOf(step);
    Hud* hud = Hud::Instance();
    // Stays set until the end of the routine, where the HUD is shown again as well.
    IslandActivityManager::m_IsLVDrawning = true;
    hud->HideAllByTween();
    Vec3 place = Object().Position();
    CameraManager::Instance()->SwoopTo(place.x, place.y + 1.2f);
    co_await WaitSeconds(0.7f);
    if (!row.OperationAudioKey.empty()) AudioManager::Instance()->PlayByClipName(row.OperationAudioKey);
    if (row.IsStopMainBGMusic) MusicManager::Instance()->StopTrack();
    if (auto* ground = Object().GetInParents<DrawnObject>())
        DrawnObjectManager::Instance()->CreatFixBuildParticlesFor(*ground);
    // A Creat step has nothing to animate until it is made; the other types play on the part that
    // stands.
    if (!steps[step] && row.OperationType == AcivityLVOperationType::Creat) SetLvDrawn(step);
    if (Ref<SceneObject> changing = steps[step]) {
        Play(*changing, "show");
        // Starts flattened to 0.6 of its height and springs up, a little beyond full size before
        // it settles.
        changing->SetLocalScale({1, 0.6f, 1});
        co_await Tweens::ScaleTo(*changing, 1, 0.7f).Ease(Ease::OutBack);
    }
    // Only after the motion, since a Destory step no longer stands at this count and would be gone
    // before it was shown.
    UpdateLVDrawnInfo(count);
    co_await WaitSeconds(0.6f);
    if (row.IsStopMainBGMusic) MusicManager::Instance()->StartTrack();
    hud->ShowAllByTween();
    IslandActivityManager::m_IsLVDrawning = false;
    // Comes last, when the HUD is returning and the flag is cleared.
    UIUtil::OpenWaiting();
}
