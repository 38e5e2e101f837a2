/*
 * Opens the panels of the level screen and shows its banners, notes and the screen between levels.
 * Buttons and the price tags register their handlers while the program loads, and these look up
 * the one screen when they are tapped. The ocean island has a shop and an atlas of its own, so the
 * openers ask the Hud for the land first. The two shops share two hosts, and which one a shop gets
 * depends on whether the other is already open.
 */
#include "game/ui/hud/InLevel_UIEventHandler.h"

#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Questions.h"
#include "game/core/framework/TvServices.h"
#include "game/devtools/CheatManager.h"
#include "game/devtools/DeveloperConsole.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/save/storage/PersistencyService.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/HideUIBtn.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/widgets/GuiManager.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(InLevel_UIEventHandler, shopPanel_1, shopPanel_2, LoadTransitionScreen, LoadTransitionLabel,
         LoadTransitionProgressLabel, LoadTransitionProgressBar, HeadlineGeneric_Label, HeadlineGeneric_Transitioner,
         DropTargetInfo, DropTargetText, tamselHud, Label_Debug_CameraText, Label_Debug_CameraState, OnShowSettingPanel,
         OnShowEnergyShopPanel, OnShowFoodPanel, OnShowTaskUIPanel, OnShowAtlasUIPanel)

// ---- panels ----

static bool IsOceanLand() { return Hud::Instance() && Hud::Instance()->IsOceanLand(); }

void InLevel_UIEventHandler::OnShowAtlasUIPanel() {
    UIUtil::OpenView(IsOceanLand() ? UIUtil::GetNormalUIPanel(ConstUtils::AtlasUIPanel_Ocean) : atlasUIPanel());
}

// Hangs the panel below its host before it opens, so that it comes up at the right depth. Without
// a host it stays where it hangs.
static void OpenIn(NormalUIPanel* panel, SceneObject* host, bool isAddCache) {
    if (panel && host) panel->Object().SetParent(host, false);
    UIUtil::OpenView(panel, isAddCache);
}
void InLevel_UIEventHandler::OnShowPurchaseShopPanel(bool isAddCache) {
    // If the normal shop is open, this one goes to shopPanel_2 in front of it, otherwise to
    // shopPanel_1. OnShowNormalShopPanel does the mirror image, so whichever opens second lies on
    // top. A shop that already shows isn't hung anew.
    if (!IsPurchaseShopPanelShow())
        OpenIn(purchaseShopPanel(), IsNormalShopPanelShow() ? shopPanel_2 : shopPanel_1, isAddCache);
}
void InLevel_UIEventHandler::OnShowNormalShopPanel(bool isAddCache) {
    if (IsNormalShopPanelShow()) return;
    // The ocean shop is opened where it is and takes no part in the sharing of hosts.
    if (IsOceanLand()) return UIUtil::OpenView(normalShopPanel_Ocean(), isAddCache);
    OpenIn(normalShopPanel(), IsPurchaseShopPanelShow() ? shopPanel_2 : shopPanel_1, isAddCache);
}
void InLevel_UIEventHandler::OnHideNormalShopPanel(bool isOpenCachePanel) {
    // Both shops are asked, whatever the land, so one that was opened before a change of island is
    // closed too. Asking first also avoids making a panel only to hide it.
    if (UIUtil::IsOnShow(ConstUtils::NormalShopPanel)) normalShopPanel()->OnHide(isOpenCachePanel);
    if (UIUtil::IsOnShow(ConstUtils::NormalShopPanel_Ocean)) normalShopPanel_Ocean()->OnHide(isOpenCachePanel);
}
void InLevel_UIEventHandler::ShowShopCoinTabPanel(bool isAddCache) {
    if (IsNormalShopPanelShow()) return;
    auto* shop = dynamic_cast<SlidingPanel*>(IsOceanLand() ? normalShopPanel_Ocean() : normalShopPanel());
    if (!shop) return;
    // The tab is chosen before the shop opens, so it comes up on the coins at once. If a normal
    // shop already shows, the method has returned above and the player's tab stays as it is.
    shop->currentTabIndex = 0;
    OnShowNormalShopPanel(isAddCache);
}
bool InLevel_UIEventHandler::IsNormalShopPanelShow() const {
    return UIUtil::IsOnShow(ConstUtils::NormalShopPanel) || UIUtil::IsOnShow(ConstUtils::NormalShopPanel_Ocean);
}

// On the ocean island both come with guides of their own; the decoration island has neither.
static bool IsOpen(int guide) {
    // The Hud must exist by the time this is asked. On the hask island the answer is no even with
    // the guide done; on the ocean island the guide decides; elsewhere it is yes.
    const Hud& hud = *Hud::Instance();
    return !hud.IsHaskLand() && (!hud.IsOceanLand() || Questions::IsGuideDone(guide));
}
// The array exists for its initializers, which join the handlers as the program starts. No screen
// exists then, so the handlers fetch the instance when they run and must not capture it here.
static const bool joined[]{
    HudButton::Taps("coinPacksObj", [] { InLevel_UIEventHandler::Instance()->ShowShopCoinTabPanel(true); }),
    PriceTag::Missing.Join("shops",
                           [](CurrencyID currency) {
                               // A price can be too high while no level screen exists or a guide
                               // is running, and then no shop opens. Missing emblems lead to the
                               // coin tab and missing premium to the purchase shop; other
                               // currencies do nothing here.
                               InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance();
                               if (!screen || Questions::IsGuiding()) return;
                               if (currency == CurrencyID::Emblems) screen->ShowShopCoinTabPanel(false);
                               if (currency == CurrencyID::Premium) screen->OnShowPurchaseShopPanel(false);
                           }),
    HudButton::Shows("atlasObj", [] { return IsOpen(639); }),
    HudButton::Shows("normalShopObj", [] { return IsOpen(643); }),
    HudButton::Taps("atlasObj", [] { InLevel_UIEventHandler::Instance()->OnShowAtlasUIPanel(); }),
    HudButton::Shows("devConsoleBtn", [] { return CheatManager::isDeveloper; }),
    HudButton::Taps("devConsoleBtn", InLevel_UIEventHandler::DevConsoleButtonClicked),
    HudButton::Taps("normalShopObj", [] { InLevel_UIEventHandler::Instance()->OnShowNormalShopPanel(true); }),
};

// A total power of 8 is the least that passes.
bool InLevel_UIEventHandler::IsFriendModeRequirementMet() { return ObjectFeatures::TotalDragonPower > 7; }
// Only raises a flag; the console itself isn't opened here.
void InLevel_UIEventHandler::DevConsoleButtonClicked() { DeveloperConsole::ShowConsoleButtonPressed = true; }
void InLevel_UIEventHandler::OpenGacha() { PopupManager::Show("ModalGachaShop", PopupAdditionMode::STACK); }
void InLevel_UIEventHandler::ObjectInfoActionButtonClicked() {
    if (auto* bar = Component_ObjectInfoBar::Instance()) bar->TryTriggerObjectAction();
}

// ---- a level begins and ends ----

void InLevel_UIEventHandler::CurrentLevelReady() {
    Level* level = Game::CurrentLevel();
    if (!level) return;
    level->ShowLevelStartTipAndStartMusic();
    // The first level never shows this HUD, even when the configuration enables it.
    SetTamselHudActive(KessaryAppConfig::TOBBEL_ENABLED() && level->ID != "Level_Start_1");
    if (level->IsHomeLevel()) CheckToShowLegendaryShowcase();
}
void InLevel_UIEventHandler::OnTomeTipFinish() {
    // The pointer is emptied as the dialog is handed over, so a second finished tip can't show it
    // again.
    if (_waitingForTutorialComplete)
        PopupManager::Show(std::exchange(_waitingForTutorialComplete, nullptr), PopupAdditionMode::STACK);
}
void InLevel_UIEventHandler::SetTamselHudActive(bool isActive) {
    if (tamselHud) tamselHud->Object().SetActive(isActive);
}

void InLevel_UIEventHandler::HideNonLevelWinUI() {
    if (Hud* hud = Hud::Instance()) hud->SetAllActive(false);
    if (HideUIBtn::Exists()) HideUIBtn::Instance()->Object().SetActive(false);
}

Routine InLevel_UIEventHandler::Fireworks() {
    for (int i = 0; i < 3; ++i) {
        // The first sound comes at once, and each of the other two after its own random pause, so
        // the three are spread over 0.4 to 0.8 seconds.
        if (i > 0) co_await WaitSeconds(Globals::Random(0.2f, 0.4f));
        // The player may have left during the pause, so the rest is dropped rather than played
        // over another screen.
        if (i > 0 && !Game::InLevelOrHome()) co_return;
        AudioManager::Instance()->PlayByBundle("SFX_Bundle_TamselAppear_Fireworks", BundlePlayTypeID::Random);
    }
}

// ---- the screen between two levels ----

void InLevel_UIEventHandler::ShowLoadTransition(const std::string& loadingText) {
    if (LoadTransitionScreen) LoadTransitionScreen->SetActive(true);
    if (LoadTransitionLabel) LoadTransitionLabel->SetText(loadingText);
    // Bar and label start empty, or the progress of the last load would still be seen.
    if (LoadTransitionProgressBar) LoadTransitionProgressBar->SetValue(0);
    if (LoadTransitionProgressLabel) LoadTransitionProgressLabel->SetText("");
}
void InLevel_UIEventHandler::HideLoadTransition() {
    if (LoadTransitionScreen) LoadTransitionScreen->SetActive(false);
}

// ---- banners and notes ----

void InLevel_UIEventHandler::ShowBanner(const std::string& text, bool withSound) {
    HeadlineGeneric_Label->SetText(text);
    HeadlineGeneric_Transitioner->Show(withSound);
}

void InLevel_UIEventHandler::ShowVictoryAnimation(const std::string& victoryTextLocKey) {
    // The banner is silent because the celebration brings its own sound on the next line.
    ShowBanner(ScriptLocalization::Get(victoryTextLocKey), false);
    AudioManager::Instance()->PlayByClipName("SFX_MediumCelebration_7");
    Globals::Instance()->PlayFireworks(2);
}

void InLevel_UIEventHandler::CheckToShowLegendaryShowcase() {
    static constexpr const char* shown = "has_legendary_showcase_shown";
    constexpr int fewestStars = 65;
    // With 64 stars it returns, with 65 it goes on. The stored flag keeps it to one showing,
    // although this is asked each time the home level is ready.
    if (LevelDataManager::TotalStarsEarned() < fewestStars || TvServices::GetDB()->GetBool(shown, false)) return;
    // Stored before the dialog is queued, so it counts as shown even if the game ends before the
    // dialog comes up.
    TvServices::GetDB()->SetBool(shown, true, true);
    PopupManager::Show("LegendaryItemsShowcase", PopupAdditionMode::ENQUEUE);
}

void InLevel_UIEventHandler::ShowDropTargetInfo(Vec3 position, const std::string& text) {
    InLevel_UIEventHandler* screen = Instance();
    if (!screen || !screen->DropTargetInfo) return;
    // An empty text hides the note, so callers can pass one where a drop would do nothing.
    screen->DropTargetInfo->SetActive(!text.empty());
    screen->DropTargetText->SetText(text);
    // The note belongs to the UI, so the place in the world is converted first.
    screen->DropTargetInfo->SetPosition(GuiManager::GetUIPositionOfWorld(position));
}
void InLevel_UIEventHandler::HideDropTargetInfo() {
    InLevel_UIEventHandler* screen = Instance();
    if (screen && screen->DropTargetInfo) screen->DropTargetInfo->SetActive(false);
}
