// Where won chests wait: a room with a slot for each, a question before one is opened for gems, and marks on the
// buttons that lead there, at home and on the map.
#pragma once

#include "features/rewards/chests/VictoryChestManager.h"
#include "game/ui/dialogs/ModalDialog.h"

// A slot, in the room or in the question. What it shows follows from its state, and from whether a question is open.
class VictoryChestView : public Component {
    DESCRIBED(VictoryChestView, Component)
public:
    int chest = 0;
    bool isQuestion = false;

    void Refresh();
    void OnClickUnlock();
    void OnClickAsk();  // what it costs to open it at once
    void OnClickOpen();

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    VictoryChestVO& Slot() const { return VictoryChestManager::chestsInventory[size_t(chest)]; }
    void ShowTime();
    VictoryChestState shown = VictoryChestState::Empty;
};

class VictoryChestRoom : public ModalDialog {
    DESCRIBED(VictoryChestRoom, ModalDialog)
public:
    static constexpr const char* dialog = "ModalDialog_VictoryChestRoom";
    static void Open();
};

class PurchaseConfirmationDefinition : public ModalDialogDefinition {
public:
    explicit PurchaseConfirmationDefinition(int chest);
    const int ChestId;
};
class VictoryChestQuestion : public ModalDialog {
    DESCRIBED(VictoryChestQuestion, ModalDialog)
protected:
    void Fill() override;
};

// On a button: what each slot holds, and the time until the next chest is ready.
class VictoryChestMarks : public Component {
    DESCRIBED(VictoryChestMarks, Component)
protected:
    void Enabled() override { shownSecond = 0; }
    void EachFrame() override;

private:
    int64_t shownSecond = 0;
};

// The map's button; home has one among those of the HUD.
class Component_Ui_VictoryChestsEntryButton : public Component {
    DESCRIBED(Component_Ui_VictoryChestsEntryButton, Component)
public:
    void Event_Pressed() { VictoryChestRoom::Open(); }

protected:
    void Created() override;
};
