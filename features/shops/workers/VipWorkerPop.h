// Offers one more worker: for a week, or for as long as the player subscribes. The template says which.
#pragma once

#include "engine/ui/Label.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/ui/dialogs/ModalDialog.h"

class VipWorkerPop : public ModalDialog {
    DESCRIBED(VipWorkerPop, ModalDialog)
public:
    // What is sold now.
    static void Open(AuType origin);
    // To who has no worker free. When there can't be more, it says so.
    static void Offer();

    std::string shopId, tip = "Dialogs/MoreWorker_Des";
    Ref<Label> tipText, costLabel;
    Ref<SceneObject> freeTryBtn, buyBtn;
    void OnBuy();
    void OnFreeTry();
    void OnClickClose() override;
    void OnClickUserAgreement();
    void OnClickUserPrivacy();

protected:
    void Fill() override;
    void Disabled() override;

private:
    static inline AuType auType{};
    bool haveClickBuy = false;
};

// "+" beside the workers.
class VipWorkerButton : public Component {
    DESCRIBED(VipWorkerButton, Component)
public:
    void OnClick();
};
