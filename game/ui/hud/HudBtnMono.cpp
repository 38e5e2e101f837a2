/*
 * Shows and hides the HUD's fixed buttons by land, finished guides and the level's progress, makes
 * event icons on demand and answers clicks. RefreshButtons reads the land from the owning Hud,
 * which must know it by then. It first sets whole groups and then lets the blocks for single lands
 * override some of them, so the order of its steps counts. The click handlers ask GuideManager
 * before they act.
 */
#include "game/ui/hud/HudBtnMono.h"

#include "engine/resources/Templates.h"
#include "engine/ui/Grid.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/progression/GuideManager.h"
#include "game/travel/schedule/LandType.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

DEFINE_HUD_SIDE(HudBtnMono)

static void LayOut(RowLayout* grid) {
    if (grid) grid->RepositionLater();
}

void HudBtnMono::RefreshButtons() {
    const Hud& hud = Owner();
    bool isMain = hud.isMainLand(), isOcean = hud.IsOceanLand(), isHask = hud.IsHaskLand();
    auto done = [](int guide) { return GuideManager::IsAlreadyGuide(guide); };

    // On the main land travelObj keeps the state it has; on the ocean island the value set here is
    // replaced further down.
    if (!isMain) SetShown(travelObj, !hud.IsHaskHouse());
    SetShown(btnMail, isMain && done(5));
    bool hasPlayer = (isMain && done(5)) || isHask || hud.IsMagicLand();
    for (SceneObject* each : {btnSet.Get(), noticeBtn.Get(), roleBtn.Get()}) SetShown(each, hasPlayer);
    SetShown(btnDig, isMain && done(31));
    SetShown(foodOrderObj, isMain && done(9));
    SetShown(taskObj, isMain && done(16));

    // Off the ocean this hides the whole group. On it, four of them are shown here only until the
    // ocean block below decides again.
    for (SceneObject* each : {seaTopParent.Get(), petBagBtn.Get(), switchBtn.Get(), petFoodItem.Get(), petBoxBtn.Get(),
                              seaContainerBtn.Get()})
        SetShown(each, isOcean);
    for (SceneObject* each : {haskTopParent.Get(), lotteryBtn.Get(), haskBagBtn.Get()}) SetShown(each, isHask);
    SetShown(moodComponent, false);
    SetShown(haskSwitchBtn, hud.IsHaskHouse());
    if (isHask) {
        SetShown(normalShopObj, false);
        SetShown(atlasObj, false);
    }
    // The ocean island opens step by step.
    if (isOcean) {
        SetShown(travelObj, done(639));
        SetShown(atlasObj, done(639));
        SetShown(normalShopObj, done(643));
        SetShown(petFoodItem, done(646));
        SetShown(petBoxBtn, done(646));
        // At curLevel 2 both buttons are still hidden, at 3 they show; without a level they stay
        // hidden.
        bool isGrown = Game::CurrentLevel() && Game::CurrentLevel()->curLevel > 2;
        SetShown(petBagBtn, isGrown);
        SetShown(switchBtn, isGrown);
    }
    // Comes last, so that the rows are laid out with the final states of their buttons.
    for (RowLayout* grid : {topLeftGrid.Get(), leftGrid.Get(), bottomRightGrid.Get(), bottomRightGrid_2.Get()})
        LayOut(grid);
}

void HudBtnMono::RefreshButtonsEverySecond() {
    if (Owner().IsHaskLand() && lotteryRedMark) UNBUILT("free draws of the lottery");
}

SceneObject* HudBtnMono::EventIcon(const std::string& name, int place) {
    if (SceneObject* made = FindLiving(eventIcons, name)) return made;
    SceneObject* made = eventGrid ? Templates::Make("Event/" + name, &eventGrid->Object()) : nullptr;
    // Without a grid or a made template nothing is stored, so the next call tries again. Callers
    // must be ready for null.
    if (!made) return nullptr;
    // Battle passes ask for place 0 and races for place 1, so a pass made after its race still
    // goes in front of it.
    made->SetSiblingIndex(place);
    made->SetActive(false);
    LayOut(eventGrid);
    eventIcons[name] = made;
    return made;
}

// ---- clicks ----

void HudBtnMono::OnClickSwitchBtn() {
    if (!GuideManager::isGuiding()) UIUtil::OpenView(UIUtil::GetNormalUIPanel("PartnerSwitchPanel"));
}
void HudBtnMono::OnClickPetFood() {
    if (!GuideManager::isGuiding())
        PopupManager::Show(ModalDialogDefinition::Create("CollectFoodPop")->SetShowOrder(false),
                           PopupAdditionMode::STACK);
}
void HudBtnMono::OnClickLotteryBtn() {
    if (GuideManager::AllowsClick(20005)) UIUtil::OpenView(UIUtil::GetNormalUIPanel("LotteryPanel"));
}
void HudBtnMono::OnClickHaskBagBtn() {
    // Either of the two ids is enough to let the click through.
    if (!GuideManager::AllowsClick(20001) && !GuideManager::AllowsClick(20010)) return;
    Owner().HideAllByTween();
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("HomeTownBagPanel"));
    UNBUILT("the editor of the decoration island");
}
void HudBtnMono::OnClickHaskSwitchBtn() {
    if (!GuideManager::AllowsClick(20017)) return;
    // Without the group no level is loaded, but the current view closes all the same.
    if (IABGroup* group = ABGameManager::GetGroupByGameLevelName("Level_HaskIsland")) {
        group->Enter();
        Game::Instance()->LoadLevel("Level_HaskIsland");
    }
    UIUtil::CloseCurrentView();
}
