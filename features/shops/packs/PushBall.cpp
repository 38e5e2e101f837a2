/*
 * Drops balls on the board that lead to an offer when tapped. Finished buildings and merges go to
 * PushBalloon, which makes a ball for objects far enough up their chain; PushGiftBallon makes the
 * gift kind without that test. Both refuse a second ball of the same name and end in
 * CreatPushBall. The name and kind kept in the ball decide what a tap on it opens.
 */
#include "features/shops/packs/PushBall.h"

#include "engine/animation/Figure.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/resources/Templates.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/shops/coin/DiscountItemPop.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "features/shops/packs/ShopGiftCtrl.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/objects/touch/TapPopups.h"

DESCRIBE(PushBall, m_PushDrawnRenderer, m_BallSpineAni)
SAVE_FIELDS(PushBall, Key(44, &R::m_ballDrawnName), Key(45, &R::m_IsGiftPush))

// Its template carries it.
static const bool kept = ObjectParts::Keep<PushBall>([](const MatchObjectDefinition&) { return false; });

// A gift ball plays its own animation and hides the inner sprite. The other kind shows the picture
// of the named prefab, and keeps its present one if none is found.
void PushBall::Init(const std::string& pushName, bool isGiftPush) {
    m_ballDrawnName = pushName;
    m_IsGiftPush = isGiftPush;
    m_BallSpineAni->Play(isGiftPush ? "idle" : "idle2", true);
    m_PushDrawnRenderer->Object().SetActive(!isGiftPush);
    const SpriteRenderer* shown = isGiftPush ? nullptr : PrefabDB::GetSpriteRendererFromPrefab(pushName);
    if (shown) m_PushDrawnRenderer->picture = shown->picture;
}

// ---- who gets one ----

static constexpr const char* offer = "DiscountitemsUI";

// At home, roles and buildings count from chain position 5, except at the chain's end. Elsewhere
// just materials do, and not in progress activity or fish levels.
bool GameDrawnPushManager::IsWorthABall(const MatchObjectDefinition& made) {
    bool isFarUp = made.ChainPosition >= 5 && !made.IsFinallyChian();
    if (Game::InAHomeArea())
        return isFarUp && (made.HasCategory(CategoryID::Role) || made.HasCategory(CategoryID::Build));
    const LevelData& level = Game::CurrentLevel()->Data();
    if (level.IsProgressActivityLevel() || level.m_SubislandType == SubislandType::Fish) return false;
    if (made.PrefabName.find("_Material_") == std::string::npos) return false;
    int material = DrawnObjectManager::GetActivityMaterialID(made.PrefabName);
    // Material 6 is enough at chain position 3, while material 9 has to pass the stricter test of
    // position 5 and not the last. Ids below 5 get no ball.
    return material >= 5 && (material <= 8 ? made.ChainPosition >= 3 : isFarUp);
}

void GameDrawnPushManager::PushBalloon(const MatchObjectDefinition& made, Vec2 position) {
    // Without the template of the offer's page a tap would have nothing to show, so no ball is
    // made.
    if (!Templates::Has(offer) || !made.HasChain() || HasSameNameBallInBoard(made.PrefabName)) return;
    if (IsWorthABall(made)) CreatPushBall(made.PrefabName, position, false);
}

void GameDrawnPushManager::PushGiftBallon(const std::string& giftCostName, Vec2 position) {
    if (HasSameNameBallInBoard(giftCostName)) return DebugTool::Log("场中存在相同名称的推送气球 {}", giftCostName);
    CreatPushBall(giftCostName, position, true);
}

// Searches the balls on the board by the name they carry, whichever kind they are; a gift ball is
// found under its gift name.
bool GameDrawnPushManager::HasSameNameBallInBoard(const std::string& ballPrefabName) {
    const DrawnObject::List& balls = DrawnObject::ObjectsOf(CategoryID::PushBall);
    return std::any_of(balls.begin(), balls.end(), [&](DrawnObject* each) {
        const auto* ball = each->Get<PushBall>();
        return ball && ball->m_ballDrawnName == ballPrefabName;
    });
}

void GameDrawnPushManager::CreatPushBall(const std::string& pushName, Vec2 position, bool isGiftPush) {
    DrawnObject* made = DrawnObject::Create("PushBall");
    if (!made) return DebugTool::LogError("产出物体为空");
    made->Get<PushBall>()->Init(pushName, isGiftPush);
    // A zero position stands for none given and puts the ball at the centre of the screen, so the
    // world's origin itself can't be asked for.
    made->SetRootPosition(position == Vec2{} ? Globals::GetScreenCenter_WorldSpace().Flat() : position);
    // It comes down from above.
    made->SetLocalPosition(0, 2, 0);
    made->UpdateZ(true);
    made->MoveDrawnToTargePos(made->Position(), {}, false);
}

// Joined once at start-up. A replaced object counts just when the old one was a building site and
// the new one has just been built.
static const bool joined[]{
    Moments::Replaced.Join("balloons",
                           [](DrawnObject& site, DrawnObject& building) {
                               if (site.Get<Component_FixBuild>() && building.m_justBuilt)
                                   GameDrawnPushManager::PushBalloon(*building.Definition, site.Position2D());
                           }),
    Moments::Merged.Join(MergeTurn::PushBalls, "balloons",
                         [](const Merge&, DrawnObject& main) {
                             GameDrawnPushManager::PushBalloon(*main.Definition, main.Position2D());
                         }),
    TapPopups::Join(
        PopupTurn::PushBalls, [](DrawnObject& object) { return object.HasCategory(CategoryID::PushBall); },
        [](DrawnObject& ball) {
            // An ordinary ball opens the discount page. A gift ball offers its pack and is handed
            // to the pack's page as target; if the pack can't be bought, the ball has no use left
            // and is destroyed.
            if (!ball.Get<PushBall>()->m_IsGiftPush)
                DiscountItemPop::Show(ball);
            else if (GiftPackUtil::Offer("Mini Quick Energy Pack"))
                ShopGiftCtrl::Instance()->target = ball;
            else
                ball.DestroyDrawnObject();
        }),
};
