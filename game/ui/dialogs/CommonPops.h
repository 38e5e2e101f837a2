// Short dialogs with a title, a text and a button or two: tips, a single thing, the way out of the game.
//
//     PopupManager::Show(std::make_shared<CommomTipDefinition>(text), PopupAdditionMode::STACK);
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class Button;
class Label;
class MatchObjectDefinition;
class RowLayout;
class Sprite;

struct CommonTexts {
    std::string titleText, tipText, btnText;
    std::string All() const { return titleText + "\n" + tipText; }
};

// A tip. With an amount it shows how a gift reaches the bar; `Give` makes one.
class CommomTipDefinition : public ModalDialogDefinition, public CommonTexts {
public:
    explicit CommomTipDefinition(std::string tip) : CommomTipDefinition("", std::move(tip)) {}
    CommomTipDefinition(std::string title, std::string tip, std::string button = "")
        : ModalDialogDefinition("CommomTipPop"), CommonTexts{std::move(title), std::move(tip), std::move(button)} {}
    // The player has it at once, whenever the tip comes.
    static void Give(std::string title, std::string tip, CurrencyID currency, int amount);

    std::string Words() const override { return All(); }
    bool isShowCancelBtn = false;
    CurrencyID currencyID = CurrencyID::NONE;
    int addCurrencyCount = 0;
};

class QuitGameTipDefinition : public ModalDialogDefinition, public CommonTexts {
public:
    explicit QuitGameTipDefinition(std::string tip) : QuitGameTipDefinition("", std::move(tip)) {}
    QuitGameTipDefinition(std::string title, std::string tip, std::string button = "")
        : ModalDialogDefinition("QuitGameTipPop"), CommonTexts{std::move(title), std::move(tip), std::move(button)} {}
    std::string Words() const override { return All(); }
};

// A title and one object.
class CommomUIDefinition : public ModalDialogDefinition {
public:
    explicit CommomUIDefinition(std::string title, const MatchObjectDefinition* def = nullptr)
        : ModalDialogDefinition("CommomUIPop"), titleText(std::move(title)), def(def) {}
    std::string Words() const override;

    std::string titleText;
    const MatchObjectDefinition* def;
};

// ---- the dialogs ----

class CommonPop : public ModalDialog {
    DESCRIBED(CommonPop, ModalDialog)
public:
    Ref<Label> titleText, tipText, btnText;

protected:
    void ShowTexts(const CommonTexts& texts);
};

class CommomTipPop : public CommonPop {
    DESCRIBED(CommomTipPop, CommonPop)
public:
    Ref<RowLayout> uiTable;
    Ref<SceneObject> cancelBtn;

    void OnClickSure() override { End(Told<CommomTipDefinition>().ConfirmCallback); }
    void OnClickClose() override { End(Told<CommomTipDefinition>().CloseCallback); }

protected:
    void Fill() override;

private:
    bool BringsToHud() const;
    void End(const Callback<>& answer);
};

class QuitGamePop : public CommonPop {
    DESCRIBED(QuitGamePop, CommonPop)
public:
    void GivesWay() override;
    void OnClickClose() override { Close(); }

protected:
    void Fill() override;
    void Disabled() override { std::exchange(closed, {})(); }

private:
    Callback<> closed;  // whatever was answered
};

class CommomUIPop : public CommonPop {
    DESCRIBED(CommomUIPop, CommonPop)
public:
    Ref<Sprite> showIcon;
    Ref<Label> countLabel;
    Ref<SceneObject> itemNameBg;

protected:
    void Fill() override;
};

// Asks for a rating in the store, with a gift of energy.
class CommentTipPop : public ModalDialog {
    DESCRIBED(CommentTipPop, ModalDialog)
public:
    static void AskOnce();  // of each player
    void OnClickSure() override;
};
