// Dialogs and full-screen panels take turns.
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/PopPanelBase.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/GuiManager.h"
#include "tests/game/ui/Screen.h"

using enum PopupAdditionMode;

// A bare panel that is active while it is shown, which is how OpenPanels tells what is open. The
// base class keeps the turns: OnHide passes openNext on to it, and with true a waiting panel may
// open within that call.
class TestPanel : public NormalUIPanel {
    DESCRIBED(TestPanel, NormalUIPanel)
public:
    void OnShow() override {
        NormalUIPanel::OnShow();
        Object().SetActive(true);
    }
    void OnHide(bool openNext) override {
        NormalUIPanel::OnHide(openNext);
        Object().SetActive(false);
    }
};
DESCRIBE(TestPanel)

class DialogsTest : public LevelScreenTest {
protected:
    DialogsTest() {
        Templates::AddText(R"(<templates>
            <node name="NormalUI/One"><TestPanel/></node><node name="NormalUI/Two"><TestPanel/></node>
            <node name="NormalUI/Result"><TestPanel/></node>
        </templates>)",
                           "test");
    }
    static NormalUIPanel* Panel(const char* name) { return UIUtil::GetNormalUIPanel(name); }
    // Lists the active panels by the part of their name after the slash, each with a blank behind
    // it: NormalUI/One gives "One ". Without a slash find returns npos, npos + 1 is 0, and the
    // whole name stays.
    static std::string OpenPanels() {
        std::string names;
        for (SceneObject* each : UIUtil::UIParent()->Children())
            if (each->IsActive()) names += each->Name().substr(each->Name().find('/') + 1) + " ";
        return names;
    }
};

TEST_F(DialogsTest, StackedOnesComeFirstAndTheOthersComeBack) {
    int closed = 0;
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button("First", "", "", true, [&] { ++closed; }), ENQUEUE);
    Play(0.2f);
    EXPECT_EQ(Shown(), "ModalDialogGeneric1Button");
    // STACK puts this one over the first at once. The first is only covered, so its callback has
    // not run, and it comes back when the upper one closes.
    PopupManager::Show(std::make_shared<CommomTipDefinition>("Second"), STACK);
    Play(0.2f);
    EXPECT_EQ(Shown(), "CommomTipPop");
    EXPECT_TRUE(PopupManager::HaveOtherPops());
    EXPECT_EQ(closed, 0);
    Click("Modal/CommomTipPop/Buttons/Sure");
    Play(0.2f);
    EXPECT_EQ(Shown(), "ModalDialogGeneric1Button");
    Click("Modal/ModalDialogGeneric1Button/Buttons/Okay");
    Play(0.2f);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(closed, 1);
}

TEST_F(DialogsTest, ReplacedOnesNeverComeBack) {
    PopupManager::Show(std::make_shared<CommomTipDefinition>("First"), ENQUEUE);
    Play(0.2f);
    // REPLACE drops the first for good, so after Back there is nothing to return to.
    PopupManager::Show(std::make_shared<QuitGameTipDefinition>("Second"), REPLACE);
    Play(0.2f);
    EXPECT_EQ(Shown(), "QuitGameTipPop");
    PressBack();
    Play(0.2f);
    EXPECT_EQ(Shown(), "");
}

// Its answer may open the next dialog; it never comes back itself.
TEST_F(DialogsTest, OneClosesThenAnswersOnce) {
    int answers = 0;
    auto answer = [&] {
        ++answers;
        PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button("Next", ""), STACK);
    };
    auto tip = std::make_shared<CommomTipDefinition>("Sure?");
    PopupManager::Show(tip->SetCallbacks(answer, {}), STACK);
    Play(0.2f);
    // Three clicks with no time between them. The first takes the answer; the others reach a
    // dialog that is already closing and must do nothing.
    Click("Modal/CommomTipPop/Buttons/Sure");
    Click("Modal/CommomTipPop/Buttons/Sure");
    Click("Modal/CommomTipPop/Close");
    Play(0.2f);
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(Shown(), "ModalDialogGeneric1Button");
    Click("Modal/ModalDialogGeneric1Button/Buttons/Okay");
    Play(0.2f);
    EXPECT_EQ(Shown(), "");
}

TEST_F(DialogsTest, TipsWaitForEachOther) {
    std::string closed;
    for (const char* text : {"One", "Two", "One", "Three"}) {
        auto tip = std::make_shared<CommomTipDefinition>(text);
        // The text is copied because the loop moves on before a tip is answered; closed is shared
        // and collects the order. The second One is dropped, as a tip with the same text is
        // already there, and the rest keep the order of their coming in spite of STACK.
        PopupManager::Show(tip->SetCallbacks([&closed, text] { closed += text; }, {}), STACK);
        Play(0.2f);
    }
    for (const char* text : {"One", "Two", "Three"}) {
        EXPECT_EQ(Scene::Find("LevelScreen/Modal/CommomTipPop/Body")->Get<Label>()->Text(), text);
        Click("Modal/CommomTipPop/Buttons/Sure");
        Play(0.2f);
    }
    EXPECT_EQ(closed, "OneTwoThree");
}

TEST_F(DialogsTest, OneThatSlidesInCanBeClosedOnTheWay) {
    Templates::AddText(
        R"(<node name="SlidingTip" from="CommomTipPop"><Component_Ui_UITransition IsShowCustomTween="true"/></node>)",
        "test");
    int answers = 0;
    auto tip = std::make_shared<CommomTipDefinition>("Sure?");
    tip->PrefabName = "SlidingTip";
    PopupManager::Show(tip->SetCallbacks([&] { ++answers; }, {}), ENQUEUE);
    Play(0.2f);
    // Clicks at 0.2, 0.25 and 0.3 seconds, while the dialog may still be moving. It must close,
    // and answer once.
    for (int i = 0; i < 3; ++i) {
        Click("Modal/SlidingTip/Buttons/Sure");
        Play(0.05f);
    }
    Play(0.6f);
    EXPECT_EQ(Shown(), "");
    EXPECT_EQ(answers, 1);
}

TEST_F(DialogsTest, AMissingOneIsToldOnceAndLetsTheNextCome) {
    int closed = 0;
    // No template has this name. The closing callback must still run, so that whoever asked is not
    // left waiting, and the queue must go on to the next.
    PopupManager::Show(ModalDialogDefinition::Create("Nowhere")->SetCallbacks({}, [&] { ++closed; }), ENQUEUE);
    PopupManager::Show(std::make_shared<CommomTipDefinition>("Next"), ENQUEUE);
    Play(0.5f);
    EXPECT_EQ(Shown(), "CommomTipPop");
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST_F(DialogsTest, PanelsWaitForEachOtherAndForDialogs) {
    UIUtil::OpenView(Panel("One"));
    UIUtil::OpenView(Panel("Two"));
    UIUtil::OpenView(Panel("Two"));
    // Set before the panel is opened, it lets Result pass Two, which asked earlier. The order is
    // then One, Result, Two, and the dialog after the last panel. The second request for Two adds
    // no second turn.
    Panel("Result")->isFinalUI = true;
    UIUtil::OpenView(Panel("Result"));
    PopupManager::Show(std::make_shared<CommomTipDefinition>("After them"), ENQUEUE);
    Play(0.2f);
    EXPECT_EQ(OpenPanels(), "One ");
    EXPECT_EQ(Shown(), "");
    PressBack();  // reaches one of them, not all that open in its turn
    Play(0.2f);
    EXPECT_EQ(OpenPanels(), "Result ");
    UIUtil::CloseCurrentView();
    EXPECT_EQ(OpenPanels(), "Two ");
    UIUtil::CloseCurrentView();
    Play(0.2f);
    EXPECT_EQ(OpenPanels(), "");
    EXPECT_EQ(Shown(), "CommomTipPop");
}

TEST_F(DialogsTest, AClosedDialogLetsPanelsCome) {
    for (const char* text : {"One", "Two"})
        PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(text, ""), ENQUEUE);
    Play(0.2f);
    // A dialog is up, so the panel waits. When that dialog closes, the panel comes before the
    // second dialog, although that one asked earlier.
    UIUtil::OpenView(Panel("One"));
    EXPECT_EQ(OpenPanels(), "");
    PressBack();
    Play(0.2f);
    EXPECT_EQ(OpenPanels(), "One ");
    EXPECT_EQ(Shown(), "");
    PressBack();
    Play(0.2f);
    EXPECT_EQ(OpenPanels(), "");
    EXPECT_EQ(Shown(), "ModalDialogGeneric1Button");
}

TEST_F(DialogsTest, OneThatStepsAsideForAPanelComesBackWhateverShowsMeanwhile) {
    for (PopupAdditionMode mode : {ENQUEUE, STACK, REPLACE}) {
        SCOPED_TRACE(ToText(mode));
        PopupManager::Show(std::make_shared<QuitGameTipDefinition>("Waits"), ENQUEUE);
        Play(0.2f);
        // Puts the dialog aside and runs the function that opens the panel. The dialog must come
        // back once the panel closes, even if REPLACE was used meanwhile.
        PopupManager::GiveWayTo([] { UIUtil::OpenView(Panel("One")); });
        Play(0.2f);
        EXPECT_EQ(OpenPanels(), "One ");
        // SetShowOrder(false) lets this dialog appear over an open panel; without it a dialog
        // waits until the panels have closed.
        PopupManager::Show(std::make_shared<CommomTipDefinition>("Over the panel")->SetShowOrder(false), mode);
        Play(0.2f);
        EXPECT_EQ(Shown(), "CommomTipPop");
        Click("Modal/CommomTipPop/Buttons/Sure");
        Play(0.2f);
        EXPECT_EQ(Shown(), "");
        UIUtil::CloseCurrentView();
        Play(0.2f);
        EXPECT_EQ(Shown(), "QuitGameTipPop");
        PressBack();
        Play(0.2f);
    }
}

TEST_F(DialogsTest, WhatLiesBelowOneThatStepsAsideWaitsToo) {
    PopupManager::Show(std::make_shared<QuitGameTipDefinition>("Below")->SetShowOrder(false), ENQUEUE);
    Play(0.2f);
    PopupManager::Show(std::make_shared<CommomTipDefinition>("Above")->SetShowOrder(false), STACK);
    Play(0.2f);
    PopupManager::GiveWayTo([] { UIUtil::OpenView(Panel("One"), false); });
    Play(0.2f);
    EXPECT_EQ(Shown(), "");
    Panel("One")->OnHide(true);
    // Both dialogs stepped aside, not just the upper one. They come back from the top down: Back
    // closes one and uncovers the next.
    for (const char* next : {"CommomTipPop", "QuitGameTipPop", ""}) {
        Play(0.2f);
        EXPECT_EQ(Shown(), next);
        PressBack();
    }
}

// Whichever closes first: one that came at once, as the gem shop does, or one that opened meanwhile.
TEST_F(DialogsTest, WhatWaitsOpensWhenTheLastPanelHasClosed) {
    for (const char* first : {"One", "Two"}) {
        SCOPED_TRACE(first);
        // With false the panel opens outside the turns, so Two can be open beside it. Result waits
        // for both, in whichever order they close.
        UIUtil::OpenView(Panel("One"), false);
        UIUtil::OpenView(Panel("Two"));
        UIUtil::OpenView(Panel("Result"));
        Panel(first)->OnHide(true);
        EXPECT_EQ(OpenPanels(), std::string(first) == "One" ? "Two " : "One ");
        Panel(std::string(first) == "One" ? "Two" : "One")->OnHide(true);
        Play(0.1f);
        EXPECT_EQ(OpenPanels(), "Result ");
        Panel("Result")->OnHide(true);
        EXPECT_FALSE(UIUtil::IsShowing());
    }
}

TEST_F(DialogsTest, WhatGaveWayToAPanelComesBackBeforeWhatWaits) {
    UIUtil::OpenView(Panel("Two"));
    UIUtil::OpenView(Panel("Result"));
    // With false Two closes without letting Result take its turn.
    Panel("Two")->OnHide(false);
    UIUtil::OpenView(Panel("One"), false);
    Panel("One")->OnHide(true);
    // Asked for before any time has passed. Two must get the place though Result has waited
    // longer, and Result comes when Two closes.
    UIUtil::OpenView(Panel("Two"));
    Play(0.1f);
    EXPECT_EQ(OpenPanels(), "Two ");
    Panel("Two")->OnHide(true);
    EXPECT_EQ(OpenPanels(), "Result ");
}

TEST_F(DialogsTest, WhatASceneLeavesBehindBlocksNothing) {
    UIUtil::OpenView(Panel("One"), false);
    // One is still open here. If the cleanup kept it, IsShowing would stay true below.
    UIUtil::SceneExitCleanup();
    EXPECT_EQ(UIUtil::GetNormalUIPanel("Missing"), nullptr);
    UIUtil::OpenView(nullptr);
    EXPECT_FALSE(UIUtil::IsShowing());
    UIUtil::OpenView(Panel("Two"));
    UIUtil::CloseView(Panel("Two"), true);
    EXPECT_FALSE(UIUtil::IsShowing());
}

TEST_F(DialogsTest, APopThatClosesLeavesTheOneInFront) {
    Templates::AddText(R"(<templates><node name="Guide/Back"/><node name="Guide/Front"/></templates>)", "pops");
    PopPanelBase* back = PopPanelBase::ShowPopPanel("Guide/Back", screen, {});
    PopPanelBase* front = PopPanelBase::ShowPopPanel("Guide/Front", screen, {});
    // Closes the one behind. The front one must stay the current one, as Back goes to that.
    back->HideSelf();
    EXPECT_EQ(PopPanelBase::CurrentPopPanel(), front);
    Play(0.1f);
    PressBack();
    EXPECT_EQ(PopPanelBase::CurrentPopPanel(), nullptr);
}

TEST_F(DialogsTest, NotesAreUsedAgain) {
    TipsManager::ShowTip("One");
    TipsManager::ShowTip("Two");
    Play(0.4f);
    // Two notes make three children. After two more seconds they are free, and the next note takes
    // one of them instead of adding a fourth child.
    EXPECT_EQ(screen->Find("Tips")->Children().size(), 3u);
    Play(2);
    TipsManager::ShowNotEnoughCoin();
    EXPECT_EQ(screen->Find("Tips")->Children().size(), 3u);
}

TEST_F(DialogsTest, DeveloperMessagesComeOneAfterTheOther) {
    GuiManager::Show(DevMessage("first"));
    GuiManager::Show(DevMessage(std::runtime_error("broken"), "second", false));
    auto shown = [] {
        Play(0.1f);
        SceneObject* text = Scene::Find("LevelScreen/DeveloperMessage/Box/Text");
        // A missing box gives an empty text, so the end of the queue can be checked like a
        // message.
        return text ? text->Get<Label>()->Text() : "";
    };
    auto press = [](const char* button) {
        Scene::Find(std::string("LevelScreen/DeveloperMessage/Box/") + button)->Get<Button>()->Click();
    };
    EXPECT_EQ(shown(), "first");
    press("Okay");
    EXPECT_EQ(shown(), "Exception: broken\n\nsecond");
    press("Disable");
    EXPECT_EQ(shown(), "");
    // Disable has turned the messages off in a shared flag, and a later test would get none if it
    // stayed so.
    GuiManager::s_errorsEnabled = true;
    GuiManager::MessageQueue.clear();
}
