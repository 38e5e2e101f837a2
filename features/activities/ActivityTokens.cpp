#include "features/activities/ActivityTokens.h"

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/missions/MissionScrollCtrl.h"
#include "game/assets/AudioManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/flights/FlyTween.h"

DESCRIBE(ActivityToken)
SAVE_FIELDS(ActivityToken, Key(41, &R::uiActivityType), Key(42, &R::uiActivityExp))

static constexpr const char* drop = "ActivityDrawm_Sun";

DrawnObject* ActivityToken::Create(const char* kind, UIActivityEnum activity, int exp, Vec3 place) {
    DrawnObject* made = DrawnObject::Create(kind);
    if (!made) return nullptr;
    auto& token = made->Object().GetOrAdd<ActivityToken>();
    token.uiActivityType = activity;
    token.uiActivityExp = exp;
    made->SetRootPosition(place.x, place.y);
    made->MainInitialization();
    return made;
}

// Beside what leaves it, which would be hidden.
void ActivityToken::CreatMainActivitySunDrawn(int exp, Vec3 place) {
    constexpr Vec3 beside{0.7f, 0.3f, 0};
    if (exp < 1) return;
    if (!Create(drop, UIActivityEnum::无, exp, place + beside)) return LevelExpManager::AddMainActivitySunValue(exp);
    MainlandActivityManager::waterDropMgr.TriggleGuide(1);
}

// To the mission that stands for the beach.
static void PlayWaterDropTween(int drops, Vec3 from) {
    const MainActivityInfo* beach = MainlandActivityManager::waterDropMgr.infoData;
    const MissionScrollCtrl* missions = MissionScrollCtrl::Instance().Get();
    if (SceneObject* end = beach && missions ? missions->GetMissionItem(beach->taskId) : nullptr)
        FlyTween::PlayObjTween("CurrencyPrefab/WaterDrop", drops, from, *end, true);
}

static const bool joined[]{
    ObjectParts::Keep<ActivityToken>(
        [](const MatchObjectDefinition& kind) { return kind.PrefabName.starts_with("ActivityDrawm"); }),
    CustomCalls::AddTap("CustomCall_TapMainActivitySun",
                        [](Component_OnTapBehavior& tap) {
                            DrawnObject& token = tap.Owner();
                            const int drops = token.Get<ActivityToken>()->uiActivityExp;
                            LevelExpManager::AddMainActivitySunValue(drops);
                            AudioManager::Instance()->PlayByClipName("SFX_WaterDrop");
                            PlayWaterDropTween(drops, token.Position());
                            token.DestroyDrawnObject();
                        }),
};
