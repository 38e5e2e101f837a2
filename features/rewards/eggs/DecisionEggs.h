// An egg of the bank that offers three things, of which the player takes one.
#pragma once

#include <map>
#include <string>

#include "features/rewards/eggs/TvEggBankManager.h"
#include "game/ui/dialogs/ModalDialog.h"

class TvDecisionEggManager {
public:
    static inline int ProcessedEgg = -1;  // its place in the bank
    static inline EggContentSlot SelectedSlot = EggContentSlot::None;

    // What a slot offers; drawn when first asked for, and different in each if its rows allow that.
    static const std::string& GetEgg(EggContentSlot slot);
    // The egg becomes what was selected; false when nothing was.
    static bool Submit();

private:
    static inline std::map<EggContentSlot, std::string> offers;
};

class Modal_DecisionEgg : public ModalDialog {
    DESCRIBED(Modal_DecisionEgg, ModalDialog)
public:
    static void Open(int egg);
    void OnClickSure() override;

protected:
    void Fill() override;
};
