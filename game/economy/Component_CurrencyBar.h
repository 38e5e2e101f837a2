// The labels and bars that show how much of a currency there is. Their number counts up or down to a new amount.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/economy/CurrencyID.h"
#include "game/ui/flights/FlightTarget.h"

class Component_EnergyAppointment;
class VipWorkerTimeComponent;

// A number alone.
class CurrencyBase : public Component, public FlightTarget {
    DESCRIBED(CurrencyBase, Component)
public:
    CurrencyID m_currencyType = CurrencyID::FishBoxCapcity;
    bool canUpdateNum = true;  // the number follows the amount
    bool playNumTween = true;  // by counting, otherwise at once
    Ref<Label> m_valueLabel;
    Ref<Label> optionalLabel;  // how much there can be

    virtual int CurrencyAmount() const;
    void ShowAmount() { Show(CurrencyAmount()); }  // at once, without counting
    void SetTweenTime(float seconds);              // of the next count
    void HoldNumber() override { canUpdateNum = false; }
    void CountUp(float seconds) override;

    int addValue = 0;  // for developers: AddCurrency gives so much or, below 1, takes it
    void AddCurrency();

protected:
    void Started() override { ShowAmount(); }
    void EachFrame() override;
    virtual void Show(int amount);
    int shown = 0;

private:
    float tweenTime = 1;   // seconds for a count
    float countTimer = 0;  // its share that has passed
    int countStart = 0;
};

// A bar of the HUD: icon, number, filled part, and a button to buy more.
class Component_CurrencyBar : public CurrencyBase {
    DESCRIBED(Component_CurrencyBar, CurrencyBase)
public:
    bool m_hasMaxValue = true;  // it shows how full it is
    Ref<Slider> m_progressBar;
    Ref<Sprite> m_iconSprite;
    Ref<Component_EnergyAppointment> EnergyUpdate;       // of a bar of energy: the time to the next point
    Ref<VipWorkerTimeComponent> vipWorkerTimeComponent;  // of the workers' bar: how long the hired one stays

    int CurrencyAmount() const override;
    int MaxValue() const;
    void PlayCurrencyAdutio();
    void IconLanded() override { PlayCurrencyAdutio(); }

    // ---- the button to buy more; on some bars a guide unlocks it, and until then it is grey ----
    Ref<Button> purchaeBtn, greyPurchaeBtn;
    bool btnCheck = false;
    int btnTriggerID = 1, oceanBtnTriggerID = -1;  // the guides; below 1 none is needed
    bool PurchaseBtnShow() const;
    void SetBtnEnable(bool able);
    void OnClickGreyBtn();

protected:
    void Enabled() override { SetBtnEnable(PurchaseBtnShow()); }
    void Show(int amount) override;
};
