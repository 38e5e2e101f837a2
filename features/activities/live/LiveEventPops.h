// The dialogs of live events: what is to come, what can be won, and two offers after the end. They share the bar of the
// event's prizes.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "features/activities/live/TvEventManager.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"

// A prize stands at the end of each tier; those that were reached have a tick.
class Component_Ui_EventBar : public Component {
    DESCRIBED(Component_Ui_EventBar, Component)
public:
    Ref<Slider> bar;
    Ref<Rows> discs;

    void Show(const TvEventLadder& tiers, int points);
    Event<const std::string&> Chosen;  // a prize was tapped
};

// The next event, which hasn't begun.
class Modal_EventEntry : public ModalDialog {
    DESCRIBED(Modal_EventEntry, ModalDialog)
protected:
    void Fill() override;
};

// The one that runs; its button leads there.
class Component_Ui_ModalLiveEvent : public ModalDialog {
    DESCRIBED(Component_Ui_ModalLiveEvent, ModalDialog)
public:
    void OnClickSure() override;

protected:
    void Fill() override;
    void ShowPrizes(const TvEventLadder& tiers, int points);
    void SetSelectedRewardText(const std::string& prize);
};

// ---- offers for gems ----

class EventRewardPopupDefinition : public ModalDialogDefinition {
public:
    enum class Type { UPSELL, DOUBLE_REWARD };
    EventRewardPopupDefinition(Type type, const SaveData_Event& event);
    static void Show(Type type, const SaveData_Event& event);
    std::string Words() const override { return eventId; }

    SaveData_Event* EventSave() const { return TvEventManager::userEventData.Find(eventId); }
    const std::string eventId;
    // What is doubled stays when the dialog makes room for another one.
    int spinCount = 0;
    std::vector<std::string> prizes;
    void Collect();  // at home at once, or else when the player is back there
};

class EventOfferPop : public Component_Ui_ModalLiveEvent {
    DESCRIBED(EventOfferPop, Component_Ui_ModalLiveEvent)
public:
    void OnClickClose() override;  // asks whether he means it

protected:
    EventRewardPopupDefinition& Offer() const { return Told<EventRewardPopupDefinition>(); }
};

// The first prize that wasn't reached, for what is missing to it.
class Component_Ui_ModalLiveEvent_Upsell : public EventOfferPop {
    DESCRIBED(Component_Ui_ModalLiveEvent_Upsell, EventOfferPop)
public:
    void OnClickSure() override;
    static int PriceOf(const SaveData_Event& event);

protected:
    void Fill() override;
};

// Up to three of those that were reached, once more: chance picks them, and may be asked again. They are the player's
// from the spin on, until the next one replaces them.
class Component_Ui_ModalLiveEvent_DoubleItems : public EventOfferPop {
    DESCRIBED(Component_Ui_ModalLiveEvent_DoubleItems, EventOfferPop)
public:
    void OnClickSure() override;
    void OnCollectClicked();
    static int GetNextPurchaseCost(int spinCount);
    // So many of the prizes, other than before.
    static std::vector<std::string> Spin(const SaveData_Event& event, const std::vector<std::string>& before);

protected:
    void Fill() override;

private:
    void ShowDoubled();
    Routine Turn();
    bool isSpinning = false;
};
