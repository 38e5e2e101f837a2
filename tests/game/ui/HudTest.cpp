// The HUD: what it tells the player, and how gains reach its bars.
#include "engine/input/Input.h"
#include "features/account/CloudAccount.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Currencies.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HideUIBtn.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "tests/game/ui/Screen.h"

using enum PopupAdditionMode;

// Tests the HUD of a level's screen: gains are credited in the call itself, while the label of a
// bar changes only when the flight arrives. Other tests follow the tips about lost sessions and
// connections, and hide and show the HUD both directly and through the eye button. Amounts are
// read from Currencies and labels from the scene, so a test can tell what the player owns from
// what he sees. Time passes only through Play.
class HudTest : public LevelScreenTest {
protected:
    HudTest() : hud(*Hud::Instance()) {
        Currencies::SetCurrencyAmount(CurrencyID::Premium, 0, true);
        Play(1.1f);  // the bars count down
    }
    static std::string Text(const std::string& path) {
        return Scene::Find("LevelScreen/" + path)->Get<Label>()->Text();
    }
    // Reads what the bar shows, which lags behind Currencies::Premium() as long as a gain is under
    // way.
    std::string Gems() { return hud.Bar_Premium->m_valueLabel->Text(); }
    Hud& hud;
};

TEST_F(HudTest, AGiftIsCreditedOnceAndFliesToItsBar) {
    CommomTipDefinition::Give("", "A gift", CurrencyID::Premium, 450);
    EXPECT_EQ(Currencies::Premium(), 450) << "even if nobody sees the tip";
    Play(0.5f);
    EXPECT_EQ(Text("Modal/CommomTipPop/Body"), "A gift");
    EXPECT_EQ(Currencies::Premium(), 450);
    EXPECT_EQ(Gems(), "0");
    // Another dialog interrupts it; it comes back and is filled anew.
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button("", ""), STACK);
    Play(0.2f);
    Click("Modal/ModalDialogGeneric1Button/Buttons/Okay");
    Play(0.2f);
    EXPECT_EQ(Shown(), "CommomTipPop");
    EXPECT_EQ(Currencies::Premium(), 450);
    Click("Modal/CommomTipPop/Buttons/Sure");
    // The gain is still on its way after 0.7 seconds, so the bar shows 0 although 450 were
    // credited when the tip was given. Only the next three seconds bring the label up.
    Play(0.7f);
    EXPECT_EQ(Gems(), "0");
    Play(3);
    EXPECT_EQ(Gems(), "450");
}

TEST_F(HudTest, EachGainIsCreditedWhetherItFliesOrNot) {
    using enum CurrencyID;
    // The steps add up from one reading: 2 from the first call, 4 after the second, still 4 after
    // PaidBefore, which only shows what was credited earlier, and 6 after PaidNow. No frame is
    // played in between, so the credit can't depend on an icon landing.
    for (CurrencyID currency : {Emblems, Stone, Winnower, Sun, Booster_Bomb, LotteryTick_Coin}) {
        int before = Currencies::GetCurrencyAmount(currency);
        hud.PlayCurrencyTween(currency, 2, *screen, FliesFrom::Screen);
        EXPECT_EQ(Currencies::GetCurrencyAmount(currency), before + 2) << ToText(currency);
        hud.PlayCurrencyInGame(currency, 2, {}, FliesFrom::Screen);
        EXPECT_EQ(Currencies::GetCurrencyAmount(currency), before + 4) << ToText(currency);
        hud.PlayCurrecyUITween(currency, 2, *screen, HudTween::PaidBefore);
        EXPECT_EQ(Currencies::GetCurrencyAmount(currency), before + 4) << ToText(currency);
        hud.PlayCurrecyUITween(currency, 2, *screen, HudTween::PaidNow);
        EXPECT_EQ(Currencies::GetCurrencyAmount(currency), before + 6) << ToText(currency);
    }
}

TEST_F(HudTest, NobodyPlaysOnWithoutAnAccount) {
    PopupManager::Show(std::make_shared<CommomTipDefinition>("Shown"), ENQUEUE);
    PopupManager::Show(std::make_shared<CommomTipDefinition>("Waits"), ENQUEUE);
    Play(0.2f);
    // One tip is open and one is queued. The login message must take the place of both; otherwise
    // "Waits" would be read below.
    hud.ForceQuitTip();
    Play(0.2f);
    EXPECT_EQ(Text("Modal/CommomTipPop/Body"), "Tip/RemoteAccountLogin");
}

TEST_F(HudTest, APlayerHearsOnTheMapThatHisSessionEndedOnTheWayThere) {
    CloudAccount& account = SceneObject::Create("Account").Add<CloudAccount>();
    Play(0.1f);
    account.forceQuit = true;
    Moments::MapEntered();
    Play(0.2f);
    ASSERT_EQ(Shown(), "CommomTipPop");
    EXPECT_EQ(Text("Modal/CommomTipPop/Body"), "Tip/RemoteAccountLogin");
    // The first tip is still open here. The next entry to the map must nevertheless show the new
    // reason, not the old text.
    Moments::SessionLost();
    Moments::MapEntered();
    Play(0.2f);
    EXPECT_EQ(Text("Modal/CommomTipPop/Body"), "Dialogs/Reconnect");
}

TEST_F(HudTest, TheLostConnectionIsToldOnceAtATime) {
    for (int i = 0; i < 2; ++i) hud.ShowOfflinePop();
    Play(0.2f);
    EXPECT_EQ(Shown(), "CommomTipPop");
    // Shown() lists only what is active, so a second tip waiting in the queue would go unnoticed
    // without this check.
    EXPECT_FALSE(PopupManager::HaveOtherPops());
}

TEST_F(HudTest, GoesAwayAndComesBack) {
    // Reads the position anew at each use; 0 is the place of the first edge when the HUD is shown.
    auto place = [&] { return hud.edges[0].group->LocalPosition().y; };
    HideUIBtn::Instance()->OnClickHideAll();
    // The click moves the edge at once, without a frame. The tween below needs time and covers the
    // screen with the mask until it has finished.
    EXPECT_GT(place(), 200);
    HideUIBtn::Instance()->OnClickHideAll();
    EXPECT_EQ(place(), 0);
    int finished = 0;
    hud.HideAllByTween({&hud, [&] { ++finished; }});
    EXPECT_TRUE(hud.maskWidget->IsActive());
    Play(0.6f);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(hud.maskWidget->IsActive());
    EXPECT_FALSE(hud.edges[1].group->IsActive());
    hud.ShowAllByTween();
    Play(0.6f);
    EXPECT_EQ(place(), 0);
    EXPECT_TRUE(hud.edges[1].group->IsActive());
}

TEST_F(HudTest, TheEyeKnowsWhatOthersDoAndThePlayerHasTheLastWord) {
    HideUIBtn& eye = *HideUIBtn::Instance();
    hud.HideAll();
    // The HUD was hidden without the eye, so the eye gets some frames to notice it before its mark
    // is read.
    Play(0.1f);
    EXPECT_TRUE(eye.hideMark->IsActive());
    eye.OnClickHideAll();
    EXPECT_FALSE(hud.IsAway());
    eye.OnClickHideAll();
    // The player has just hidden the HUD himself. Others may hide and show it after that, but it
    // stays away until he clicks again.
    hud.HideAll();
    hud.ShowAllByTween();
    Play(0.6f);
    EXPECT_TRUE(hud.IsAway());
    EXPECT_TRUE(eye.hideMark->IsActive());
    eye.OnClickHideAll();
    Play(0.1f);
    EXPECT_FALSE(eye.hideMark->IsActive());
}

// The map's counter would keep it from reacting for ever.
TEST_F(HudTest, ADialogOfTheMapIsForgottenInALevel) {
    SceneObject& dialog = SceneObject::Create("Dialog", screen);
    dialog.Add<Component_Ui_IsModal>();
    EXPECT_TRUE(Component_Ui_IsModal::AreAnyPopupsShowing());
    // The dialog was counted while the state was WorldMap, which the base fixture sets. Changing
    // the state before it is destroyed makes the count go up in one state and come down in
    // another.
    Game::GameState = Enums::GameStateID::InLevel;
    dialog.Destroy();
    Play(0.1f);
    EXPECT_EQ(Game::NumModalsShowingOnWorldMap, 0);
}

// Ten of them at the right: the last ones wait behind the eighth place.
class FullHudTest : public LevelScreenTest {
protected:
    FullHudTest() {
        // The base has already built a screen without the ten buttons. It is thrown away and made
        // again once their templates are known.
        Scene::Reset();
        std::string templates;
        // The orders run from -100 for Test0 to -91 for Test9, so the places follow the numbers in
        // the names.
        for (int i = 0; i < 10; ++i)
            templates += fmt::format(R"(<node name="Hud/Right/Test{}" from="HudButton"><HudButton order="{}"/></node>)",
                                     i, i - 100);
        Templates::AddText("<templates>" + templates + "</templates>", "FullHud");
        screen = Templates::Make("LevelScreen");
        row = Hud::Instance()->Object().Find("Right/Buttons");
        // The tests look at the row before any frame is played, so it has to be arranged here.
        HudButton::RefreshAll();
    }
    bool IsShown(int button) { return row->Find(fmt::format("Test{}", button))->IsActive(); }
    Ref<SceneObject> row;
};

TEST_F(FullHudTest, WhatHasNoRoomWaitsUntilItIsUnfolded) {
    SceneObject& more = *row->Find("More");
    // Test0 to Test6 take seven places and "More" the eighth, which makes Test7 the first that has
    // to wait.
    EXPECT_TRUE(IsShown(6));
    EXPECT_FALSE(IsShown(7));
    EXPECT_TRUE(more.IsActive());
    EXPECT_EQ(HudButton::Find("Test9"), &more) << "gains fly to where it waits";
    more.Get<::Button>()->Click();
    EXPECT_TRUE(IsShown(9));
    Play(1.1f);
    EXPECT_TRUE(IsShown(9));
    // The same 1.1 seconds pass as before. Without a dialog the row stayed unfolded; with one open
    // it folds up again.
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button("", ""), PopupAdditionMode::STACK);
    Play(1.1f);
    EXPECT_FALSE(IsShown(9));
}
