// Three packs of the gem catalogue that the island offers for a time: an alarm clock that lets dragons sleep less, baby
// dragons, and that of the live event. The first two wait for their packs, the last for live events.
#pragma once

#include <functional>

#include "features/shops/bundles/TvTimedEventOffer.h"
#include "game/economy/Reward.h"
#include "game/ui/dialogs/ModalDialog.h"

class CountdownLabel;
class Label;
class PremiumCurrencyPackDefinition;
class Rows;
class Slider;
struct TvAlarmClock;
struct TvEventDefinition;

struct TimedOfferDefinition : ModalDialogDefinition {
    TimedOfferDefinition() : ModalDialogDefinition("TimedOfferPop") {}
    std::string title, body, price, discount;
    std::vector<Reward> rewards;
    std::function<double()> secondsLeft;  // it closes when there are none
    double seconds = 0;                   // of the whole offer, if known
    const PremiumCurrencyPackDefinition* pack = nullptr;
};

class TimedOfferPop : public ModalDialog {
    DESCRIBED(TimedOfferPop, ModalDialog)
public:
    void OnClickSure() override;  // buys it

protected:
    void Fill() override;

private:
    Ref<Label> title, body, price, discount;
    Ref<Rows> rewards;
    Ref<CountdownLabel> time;
    Ref<Slider> meter;
};

class Modal_TimedBonus {
public:
    static void Show(const TvAlarmClock& clock, float seconds);
    static std::shared_ptr<TimedOfferDefinition> Describe(const TvAlarmClock& clock, float seconds);
    // It was paid for, and counts already.
    static void Event_PurchaseSuccess(const TvAlarmClock& clock);
};

// Its button on the HUD.
class Component_Ui_ManualTimedOffer {
public:
    static constexpr const char* bundle = "baby_dragons_2";
    // Begins the offer when it is due. Whether its time runs.
    static bool CheckForActiveBundles();
    static bool IsTimedBundleAvailable(const std::string& bundleID, const std::string& unlockLevel);
};

class Component_Ui_ModalEventTimedOffer {
public:
    static bool OfferShown();  // once; from then on only its button opens it
    // With what is on offer now, if anything is.
    static void Open();
    static void Show(const TvEventDefinition& event, const TvTimedEventOffer& offer, const std::string& price);
};
