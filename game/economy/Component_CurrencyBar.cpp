/*
 * Keeps labels in step with the player's currencies. CurrencyBase asks for the amount each frame
 * and either shows it at once or counts towards it over tweenTime. Component_CurrencyBar takes
 * energy from the current level and workers from Currencies, and its Show adds the progress bar,
 * the maximum and the button for hiring a worker.
 */
#include "game/economy/Component_CurrencyBar.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyDisplay.h"
#include "game/economy/VipWorkerTimeComponent.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"

DESCRIBE(CurrencyBase, m_currencyType, canUpdateNum, playNumTween, tweenTime, m_valueLabel, optionalLabel, addValue,
         AddCurrency)
DESCRIBE(Component_CurrencyBar, m_hasMaxValue, m_progressBar, m_iconSprite, EnergyUpdate, vipWorkerTimeComponent,
         purchaeBtn, greyPurchaeBtn, btnCheck, btnTriggerID, oceanBtnTriggerID, OnClickGreyBtn)

using enum CurrencyID;

static constexpr Color moreThanFull{0.55f, 1, 0.45f, 1};

int CurrencyBase::CurrencyAmount() const { return Currencies::GetCurrencyAmount(m_currencyType); }

void CurrencyBase::EachFrame() {
    if (!canUpdateNum) return;
    int amount = CurrencyAmount();
    // Zeroing the timer here marks the count as finished, so the next change starts from the
    // number then shown.
    if (shown == amount || !playNumTween) {
        countTimer = 0;
        Show(amount);
        return;
    }
    if (countTimer == 0) countStart = shown;
    countTimer += Clock::FrameTime() / tweenTime;
    // From 100 to 200 in 0.5 s, a frame of 0.1 s moves the timer to 0.2 and shows 120. From 1 on,
    // the exact amount is shown, so no rounding is left over.
    Show(countTimer < 1 ? countStart + int(double(amount - countStart) * countTimer) : amount);
}

void CurrencyBase::SetTweenTime(float seconds) {
    // The lower limit keeps EachFrame from dividing by zero. Resetting the timer makes a running
    // count start again from the number on show.
    tweenTime = std::max(seconds, 0.01f);
    countTimer = 0;
}

void CurrencyBase::CountUp(float seconds) {
    canUpdateNum = true;
    SetTweenTime(seconds);
}

void CurrencyBase::Show(int amount) {
    shown = amount;
    if (m_valueLabel) m_valueLabel->SetText(std::to_string(amount));
}

void CurrencyBase::AddCurrency() {
    // The sign picks the direction: -5 charges 5, while 5 credits 5.
    if (addValue < 1)
        Currencies::Charge(m_currencyType, -addValue);
    else
        Currencies::Credit(m_currencyType, addValue);
}

// ---- bars ----

int Component_CurrencyBar::CurrencyAmount() const {
    const Level* level = Game::CurrentLevel();
    switch (m_currencyType) {
        case Energy:
            // Without a level, both this and MaxValue give 1, so an energy bar looks full.
            return level ? level->m_CurLevelEnergy : 1;
        case ExtraEnergy:
            return level ? level->curExtraEnergy : 1;
        case Worker:
            return Currencies::AvailableWorker();
        default:
            return CurrencyBase::CurrencyAmount();
    }
}

int Component_CurrencyBar::MaxValue() const {
    const Level* level = Game::CurrentLevel();
    switch (m_currencyType) {
        case Energy:
            return level ? level->MaxLevelEnergy() : 1;
        case ExtraEnergy:
            return level ? level->maxExtraEnergy : 1;
        case Worker:
            // An effective VIP worker raises the cap by one.
            return Currencies::CurrencyCaps[Worker] + (Currencies::IsVipWorkerEffective() ? 1 : 0);
        default:
            return m_hasMaxValue ? Currencies::CurrencyCaps[m_currencyType] : 0;
    }
}

void Component_CurrencyBar::Show(int amount) {
    CurrencyBase::Show(amount);
    int most = MaxValue();
    // 5 of 20 gives 0.25; a maximum of 0 gives an empty bar instead of a division by zero. Amounts
    // above the maximum are passed on as more than 1.
    if (m_hasMaxValue && m_progressBar) m_progressBar->SetValue(most > 0 ? float(amount) / float(most) : 0);
    if (m_currencyType != Energy && m_currencyType != ExtraEnergy && m_currencyType != Worker) return;

    if (optionalLabel) optionalLabel->SetText("/" + std::to_string(most));
    // The plain colour is set again as well, or the label would stay tinted once the surplus is
    // spent.
    if (m_currencyType == Energy && m_valueLabel) m_valueLabel->color = amount > most ? moreThanFull : Color();
    if (m_currencyType != Worker) return;
    bool hired = Currencies::IsVipWorkerEffective();
    if (purchaeBtn) purchaeBtn->Object().SetActive(!hired && PurchaseBtnShow());
    if (!vipWorkerTimeComponent) return;
    vipWorkerTimeComponent->Object().SetActive(hired);
    if (hired) vipWorkerTimeComponent->OnRefresh();
}

void Component_CurrencyBar::PlayCurrencyAdutio() {
    const Component& icon = m_iconSprite ? *m_iconSprite : static_cast<const Component&>(*this);
    AudioManager::Instance()->PlayCurrency(m_currencyType, icon.Object().Position(), 1);
}

bool Component_CurrencyBar::PurchaseBtnShow() const {
    if (!btnCheck) return true;
    Hud* hud = Hud::Instance();
    int guide = hud && hud->IsOceanLand() ? oceanBtnTriggerID : btnTriggerID;
    // An id below 1 means that no guide has to be done first.
    return guide < 1 || Questions::IsGuideDone(guide);
}

void Component_CurrencyBar::SetBtnEnable(bool able) {
    if (!purchaeBtn) return;
    purchaeBtn->Object().SetActive(able);
    if (greyPurchaeBtn) greyPurchaeBtn->Object().SetActive(!able);
}

void Component_CurrencyBar::OnClickGreyBtn() {
    // The tip appears only while the guide is still to be done.
    if (!PurchaseBtnShow()) TipsManager::ShowTipKey("Guide/NotUnlocked");
}
