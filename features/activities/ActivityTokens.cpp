/*
 * Lays tokens on the board and turns them into points when they are tapped. Both Creat methods
 * first try to add the amount to a token nearby, then make a new one, and credit the amount at
 * once if none can be made, so that it isn't lost. Water drops carry the type 无 and go to
 * LevelExpManager, while points go to the pass that runs here. The taps arrive through the calls
 * that are joined at the end.
 */
#include "features/activities/ActivityTokens.h"

#include "engine/input/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/missions/MissionScrollCtrl.h"
#include "features/passes/BattlePass.h"
#include "game/assets/AudioManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"

// Saved tokens are read back by the keys 41 and 42, so neither number may change or pass to
// another field.
DESCRIBE(ActivityToken)
SAVE_FIELDS(ActivityToken, Key(41, &R::uiActivityType), Key(42, &R::uiActivityExp))

static constexpr const char *drop = "ActivityDrawm_Sun", *point = "ActivityDrawm";

// The names follow the order of UIActivityEnum: 挖掘活动 has the number 2 and gives "Dig". A value
// added there needs its entry here, or the index runs past the end.
static const char* NameOf(UIActivityEnum activity) {
    static constexpr const char* names[]{"Merge", "Build", "Dig", "Merge", "Gift"};
    return names[int(activity)];
}

DrawnObject* ActivityToken::Create(const char* kind, UIActivityEnum activity, int exp, Vec3 place) {
    DrawnObject* made = DrawnObject::Create(kind);
    if (!made) return nullptr;
    auto& token = made->Object().GetOrAdd<ActivityToken>();
    // Started chooses the picture by this type, so it is set before the object is initialized.
    token.uiActivityType = activity;
    token.uiActivityExp = exp;
    made->SetRootPosition(place.x, place.y);
    made->MainInitialization();
    return made;
}

// A finger means the token, whatever stands in front of it; and one arrow is enough for all of its kind.
void ActivityToken::Started() {
    for (Collider* each : Object().GetAllInChildren<Collider>()) each->pickDepth = -1;
    const DrawnObject& own = *Get<DrawnObject>();
    for (DrawnObject* each : DrawnObject::ObjectsOf(own.Definition))
        if (each != &own) each->TryRemoveTapArrow();
    // Water drops keep the picture they have; NameOf would answer "Merge" for 无.
    if (uiActivityType != UIActivityEnum::无)
        Object().GetInChildren<SpriteRenderer>()->picture = PictureRef(fmt::format("Token_{}", NameOf(uiActivityType)));
}

// Into one that lies close by, or into the nearest once there are many.
static bool Joins(const char* kind, UIActivityEnum activity, int exp, Vec3 place) {
    constexpr float cell = 1;
    constexpr int many = 20;
    ActivityToken* nearest = nullptr;
    float least = 0;
    int count = 0;
    for (DrawnObject* each : DrawnObject::ObjectsOf(MatchObjectDefinition::Find(kind))) {
        // Dereferenced without a check: things of both kinds must carry this part, which Create
        // adds and the registration at the end covers by the beginning of the name.
        auto& token = *each->Get<ActivityToken>();
        // What is added to a dying token would vanish with it.
        if (token.uiActivityType != activity || each->IsDying()) continue;
        ++count;
        const float away = (each->Position() - place).Flat().Length();
        if (nearest && away >= least) continue;
        nearest = &token;
        least = away;
    }
    // A token 1.5 away takes the amount only if at least 20 of its activity lie there; with 19 the
    // caller makes a new one. At a distance of exactly 1 it joins whatever their number.
    if (!nearest || (least > cell && count < many)) return false;
    nearest->uiActivityExp += exp;
    return true;
}

// Both kinds lie beside what leaves them, which would be hidden.
void ActivityToken::CreatActivityDrwan(UIActivityEnum activity, int exp, Vec3 place) {
    PassPeriod* pass = BattlePass::Here();
    // Nothing appears for an amount below 1, without a pass, or for an activity that the pass
    // doesn't count.
    if (exp < 1 || !pass || !pass->pass.Counts(activity)) return;
    constexpr Vec3 beside{-0.55f, -0.35f, 0};
    place += beside;
    if (Joins(point, activity, exp, place)) return;
    // No object could be made, so the pass gets the points without a tap.
    if (!Create(point, activity, exp, place)) return pass->AddExp(exp);
    constexpr int firstToken = 34;
    // Reached only when a new token was made, not when the amount joined an old one.
    if (!GuideManager::IsAlreadyGuide(firstToken)) GuideManager::TriggerGuide(firstToken);
}

// What lies about yet when its pass has ended is for the one that runs now.
static void TakePoints(DrawnObject& token) {
    const auto& part = *token.Get<ActivityToken>();
    PassPeriod* pass = BattlePass::Here();
    // The token stays where it is and keeps its points, so it can be tapped again once a pass
    // runs.
    if (!pass) return TipsManager::ShowTipKey("Passes/None");
    Hud::Instance()->PlayBattlePassTween(pass->icon, fmt::format("CurrencyPrefab/Exp{}", NameOf(part.uiActivityType)),
                                         part.uiActivityExp, token.Object(), FliesFrom::Board);
    pass->AddExp(part.uiActivityExp);
    AudioManager::Instance()->PlayByClipName("SFX_Token");
    // This comes last, as the flight starts from the token's object and part refers into it.
    token.DestroyDrawnObject();
}

void ActivityToken::CreatMainActivitySunDrawn(int exp, Vec3 place) {
    // Lies to the other side than the points of a pass, at (0.7, 0.3) against (-0.55, -0.35), so
    // that one place which yields both shows two tokens about 1.4 apart.
    constexpr Vec3 beside{0.7f, 0.3f, 0};
    if (exp < 1 || Joins(drop, UIActivityEnum::无, exp, place + beside)) return;
    if (!Create(drop, UIActivityEnum::无, exp, place + beside)) return LevelExpManager::AddMainActivitySunValue(exp);
    MainlandActivityManager::waterDropMgr.TriggleGuide(1);
}

// To the mission that stands for the beach.
static void PlayWaterDropTween(int drops, Vec3 from) {
    const MainActivityInfo* beach = MainlandActivityManager::waterDropMgr.infoData;
    const MissionScrollCtrl* missions = MissionScrollCtrl::Instance().Get();
    // Without a beach, a list of missions or an entry for this one there is no flight; the caller
    // has credited the drops before.
    if (SceneObject* end = beach && missions ? missions->GetMissionItem(beach->taskId) : nullptr)
        FlyTween::PlayObjTween("CurrencyPrefab/WaterDrop", drops, from, *end, FliesFrom::Board);
}

static const bool joined[]{
    ObjectParts::Keep<ActivityToken>(
        [](const MatchObjectDefinition& kind) { return kind.PrefabName.starts_with("ActivityDrawm"); }),
    CustomCalls::AddTap("CustomCall_TapMainActivitySun",
                        [](Component_OnTapBehavior& tap) {
                            DrawnObject& token = tap.Owner();
                            // Copied, because the flight still needs the number and the token is
                            // destroyed at the end.
                            const int drops = token.Get<ActivityToken>()->uiActivityExp;
                            LevelExpManager::AddMainActivitySunValue(drops);
                            AudioManager::Instance()->PlayByClipName("SFX_WaterDrop");
                            PlayWaterDropTween(drops, token.Position());
                            token.DestroyDrawnObject();
                        }),
    CustomCalls::AddTap("CustomCall_TapActivity", [](Component_OnTapBehavior& tap) { TakePoints(tap.Owner()); }),
};
