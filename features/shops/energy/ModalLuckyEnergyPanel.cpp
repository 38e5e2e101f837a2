/*
 * Shows the day's cards and pays out the one that is turned. Fill() deals them from the shop at
 * home and keeps a copy of their values; a click locks all the cards, turns the chosen one, pays
 * through a Sale and saves. The copy is compared with the shop's cards when the gift is marked as
 * used, since the day may have changed in between.
 */
#include "features/shops/energy/ModalLuckyEnergyPanel.h"

#include "engine/animation/Animator.h"
#include "engine/host/Clock.h"
#include "engine/host/Random.h"
#include "features/shops/Sale.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/save/storage/TvSaveLoad.h"

DESCRIBE(LuckyBtnItem, btn, spriteAnimation, resultObj, enerygLabel)
DESCRIBE(ModalLuckyEnergyPanel, btnGrid, prompt)

// ---- a card ----

void LuckyBtnItem::InitInfo(int index, int value, bool isSelected) {
    curIndex = index;
    result = value;
    spriteAnimation->speed = Random::Range(0.8f, 1.2f);
    // A card turned earlier today lies open from the start, without the turning motion.
    if (!isSelected) return;
    SetDisable();
    SetSelcted();
}

void LuckyBtnItem::SetDisable() {
    btn->SetEnabled(false);
    spriteAnimation->Trigger("Rest");
}

void LuckyBtnItem::SetSelcted() {
    enerygLabel->SetText(std::to_string(result));
    resultObj->SetActive(true);
}

void LuckyBtnItem::Turn() {
    SetSelcted();
    // The chosen card was disabled with the others and would otherwise be grayed like them.
    btn->disabledGray = 0;
    spriteAnimation->Trigger("Turn");
}

// ---- all of them ----

static EnergyShopMgr& Shop() { return EnergyShopMgr::Of(LandType::MainLand); }

void ModalLuckyEnergyPanel::Fill() {
    dealtAt = Clock::GameTime();
    results = Shop().GetLuckyRandomResult();
    // With a wrong number of values no cards are laid out at all.
    if (results.size() != EnergyShopMgr::LuckyEnergyCount) {
        Log::Error("随机数据有误 请检查");
        results.clear();
    }
    int position = 0;
    btnGrid->Show(results, [&](Parts card, int energy) {
        LuckyBtnItem& item = *card.whole.Get<LuckyBtnItem>();
        item.InitInfo(position, energy, Shop().IsLuckyPosSelected(position));
        item.btn->click.Set(this, [this, &item] { OnClickLuckyBtn(item); });
        ++position;
    });
}

void ModalLuckyEnergyPanel::OnClickLuckyBtn(LuckyBtnItem& card) {
    constexpr int firstEnergy = 100;
    constexpr double dealing = 0.4;  // seconds; the second of two quick taps on the shop's button chooses no card
    if (Clock::GameTime() < dealtAt + dealing) return;
    // One card for each opening: the others are locked before anything is paid.
    for (LuckyBtnItem* each : btnGrid->Object().GetAllInChildren<LuckyBtnItem>()) each->SetDisable();
    const bool isFirst = !std::exchange(EnergyShopMgr::state.EnergyStep_2, true);
    // Set before Turn(), so that the face shows the 100 that are paid, whatever was drawn.
    if (isFirst) card.result = firstEnergy;
    card.Turn();
    AudioManager::Instance()->PlayByClipName("SFX_CardTurned");
    prompt->SetTerm("EnergyShop/Chosen");

    Sale won{{CurrencyID::Energy, 0}, {CurrencyID::Energy, card.result}, DeedID::DrawLuckyEnergy};
    // It refers to local variables, so it has to run before this method returns.
    won.count = [&] {
        // Past midnight other cards lie there, and the day's gifts are new.
        if (Shop().GetLuckyRandomResult() != results) return;
        // The very first card is not marked, so its place can be chosen again the same day.
        if (!isFirst) Shop().SetLuckyPosSelecte(card.curIndex);
        if (auto slot = Told<LuckyEnergyDefinition>().slot) Shop().OnReceive(*slot);
    };
    won.Make(card.Object());
    TvSaveLoad::AutoSaveLevel();  // the energy together with what it was taken for
}
