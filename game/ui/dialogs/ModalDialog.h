// The base of dialogs. One closes first, then answers, and that once: its answer may open the next dialog.
//
//     void SellPop::Fill() { text->SetText(Told<SellDefinition>().thing->Name()); }
//
// Its template binds OnClickSure and OnClickClose; the back key and a tap beside it do the same as the latter.
#pragma once

#include "game/ui/dialogs/PopupManager.h"

class ModalDialog : public Component, public IModalDialog {
    DESCRIBED(ModalDialog, Component)
public:
    void InitFromDefinition(ModalDialogDefinition& definition) override;
    void GivesWay() override { isAnswered = true; }
    virtual void OnClickSure() { Answer(definition->ConfirmCallback); }
    virtual void OnClickClose() { Answer(definition->CloseCallback); }

protected:
    virtual void Fill() {}
    // What it was described by.
    template <class T>
    T& Told() const {
        return dynamic_cast<T&>(*definition);
    }
    bool IsOpen() const { return !isAnswered; }
    // False when that was done already. Who takes a price does so before: a dialog that is still open makes room for
    // the shop when the player has too little, and comes back after it.
    bool Close();
    void Answer(const Callback<>& answer) {
        if (Close()) answer();
    }

private:
    std::shared_ptr<ModalDialogDefinition> definition;
    bool isAnswered = false;
};
