/*
 * Runs the order sign above each character and answers taps on it. Each frame the component asks
 * FoodManager for the character's order: if there is one it sets the picture and tags from its
 * state, and if not it counts down and asks for a new one. A tap serves a ready dish or opens the
 * orders; when serving fails, the sign turns red. The button marks read the same orders on their
 * own, so nothing has to notify them of a change.
 */
#include "features/food/FoodMakeMono.h"

#include "engine/host/Clock.h"
#include "features/collection/SkinManager.h"
#include "features/food/FoodManager.h"
#include "features/food/FoodUIPanel.h"
#include "features/guides/GuideManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/Component_GiftResourceShow.h"
#include "game/objects/touch/TapPopups.h"
#include "game/ui/flights/FloatingText.h"

DESCRIBE(FoodMakeMono, FoodMakeParent, RoleFoodImg, MakingFoodTag, CanMakeTag, MakeFoodSuccessTag)
DESCRIBE(FoodButtonMarks, canMake, finished)

static int RoleIndexOf(const DrawnObject& role) {
    // GetRoleID counts from 1 and orders from 0: character 3 has index 2.
    return DrawnObjectManager::GetRoleID(role.Definition->PrefabName) - 1;
}

// ---- the sign ----

void FoodMakeMono::Created() {
    FoodMakeParent->SetActive(false);
    // A character from the save asks for an order in its first frame, a new one only after the
    // full pause.
    if (Get<DrawnObject>()->LoadedFromSave) pause = 0;
}

void FoodMakeMono::ShowFullBoardTag(DrawnObject& role) {
    if (auto* sign = role.Get<FoodMakeMono>()) sign->isRefused = true;
}

bool FoodMakeMono::WasJustServed(const DrawnObject& role) {
    const auto* sign = role.Get<FoodMakeMono>();
    // The pause stands at 10 while there is an order and falls afterwards, so it is above 9 for
    // the first second. shownFood rules out a new character, whose pause also starts at 10 though
    // it got nothing.
    return sign && sign->shownFood && sign->pause > pauseSeconds - 1;
}

void FoodMakeMono::EachFrame() {
    const DrawnObject& self = *Get<DrawnObject>();
    const bool isHere = Game::InHomeCampArea() && self.m_metaCell && !self.Dead();
    const FoodDataVO* order = isHere ? FoodManager::GetFoodVO(RoleIndexOf(self)) : nullptr;
    FoodMakeParent->SetActive(order);
    if (!isHere) return;
    if (!order) {
        // Time runs only while the character is on the home board without an order.
        pause -= Clock::FrameTime();
        if (pause > 0) return;
        pause = 1;  // what there isn't yet may come soon
        return FoodManager::AddOrder(RoleIndexOf(self));
    }
    // Renewed each frame, so the full pause starts when the order goes.
    pause = pauseSeconds;

    // The picture is set only when the dish changes. shownFood outlives the order, and
    // WasJustServed relies on that.
    if (std::exchange(shownFood, order->foodID) != order->foodID)
        Component_GiftResourceShow::ShowPicture(RoleFoodImg->Object(), order->Food().FoodDefinitionName, 0.8f);
    const FoodMakeState state = order->GetState();
    RoleFoodImg->Object().SetActive(state != FoodMakeState::Making);
    MakingFoodTag->SetActive(state == FoodMakeState::Making);
    CanMakeTag->SetActive(state == FoodMakeState::NotMaking && order->CanMakeFood());
    MakeFoodSuccessTag->SetActive(state == FoodMakeState::Ready);
    // The red goes once BoardTooFullForCreat answers true, the same answer that lets EndMake
    // serve.
    isRefused = isRefused && !Board::Instance()->BoardTooFullForCreat();
    FoodMakeParent->Get<SpriteRenderer>()->color = isRefused ? Color{1, 0.45f, 0.4f, 1} : Color{};
}

// ---- a tap on the character ----

static void ShowFoodMake(DrawnObject& role) {
    const int index = RoleIndexOf(role);
    // Such a tap is claimed below so that it can end here and doesn't open the orders.
    if (!FoodManager::GetFoodVO(index) && FoodMakeMono::WasJustServed(role)) return;
    const FoodDataVO* order = FoodManager::GetFoodVO(index);
    if (!order || order->GetState() != FoodMakeState::Ready) return FoodUIPanel::OpenOrders(index);
    if (FoodManager::EndMake(index)) return;
    FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, role);
    FoodMakeMono::ShowFullBoardTag(role);
}

static const bool opens = TapPopups::Join(
    PopupTurn::Orders,
    [](DrawnObject& object) {
        if (!object.HasCategory(CategoryID::RoleEnd) || !Game::InHomeCampArea() || GuideManager::TakesClick())
            return false;
        // Who waits for nothing shows its looks.
        return FoodManager::GetFoodVO(RoleIndexOf(object)) || FoodMakeMono::WasJustServed(object) ||
               (FoodManager::curUnlockFoodID > 0 &&
                SkinManager::Instance()->GetCurDrwanSkinID(object.Definition->PrefabName) == 0);
    },
    ShowFoodMake);

// ---- the food button ----

FoodRed FoodRedUtils::HaveFoddRed() {
    if (!Game::InHomeCampArea()) return FoodRed::None;
    // The first order that matches wins: if it can be cooked and a later one is ready, the answer
    // is CanMake.
    for (const FoodDataVO& order : FoodManager::recordFoodData) {
        const FoodMakeState state = order.GetState();
        if (state == FoodMakeState::Ready) return FoodRed::Finished;
        if (state == FoodMakeState::NotMaking && order.CanMakeFood()) return FoodRed::CanMake;
    }
    return FoodRed::None;
}

void FoodButtonMarks::EachFrame() {
    const FoodRed red = FoodRedUtils::HaveFoddRed();
    canMake->SetActive(red == FoodRed::CanMake);
    finished->SetActive(red == FoodRed::Finished);
}
