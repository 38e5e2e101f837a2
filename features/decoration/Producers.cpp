// What stands on the decoration island and gives something once a day: three trees, the balloon workshop, the energy
// pool.
#include "features/boosts/BuffManager.h"
#include "features/boosts/BuffTipPop.h"
#include "features/decoration/MarketInputManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

using Enums::BuffType;

namespace {
// One row for each building. A boost takes precedence over the currency in Harvest, so a row needs
// only one of the two.
struct Producer {
    const char* handler;
    DeedID harvest;
    BuffType boost = BuffType::NONE;
    CurrencyID currency = CurrencyID::NONE;
    const char* flies = nullptr;  // to the travel map, as it is for the home island
};
}  // namespace
static constexpr Producer producers[]{
    {"CustomCall_TapHomeEnergyTree", DeedID::HarvestEnergyTree, BuffType::NONE, CurrencyID::Energy,
     "CurrencyPrefab/Energy"},
    {"CustomCall_TapHomeCoinTree", DeedID::HarvestMoneyTree, BuffType::NONE, CurrencyID::Emblems},
    {"CustomCall_TapHomeDiamodTree", DeedID::HarvestPremiumTree, BuffType::NONE, CurrencyID::Premium},
    {"CustomCall_TapHomeBalloonFactory", DeedID::HarvestBalloons, BuffType::AddMainFloatingCountByHomeBuild,
     CurrencyID::NONE, "CurrencyPrefab/Buff_FloatFactory"},
    {"CustomCall_TapHomeEnergyPool", DeedID::HarvestEnergyPool, BuffType::ReduceMainEnergyRecoverTime, CurrencyID::NONE,
     "CurrencyPrefab/Buff_EnergyPool"},
};

static void Harvest(const Producer& producer, DrawnObject& object) {
    // The strength of the object is the amount of currency; a boost ignores it.
    const int amount = int(object.Strength());
    if (producer.boost != BuffType::NONE)
        BuffManager::Instance()->AddBuff(producer.boost);
    else if (producer.currency == CurrencyID::Energy)
        Currencies::CreditEnergy(ConstUtils::Level_Home, amount);
    else
        FlyTween::PlayCurrencyInGame(producer.currency, amount, object.Position(), FliesFrom::Board);
    // Rows without a flying picture skip this, and so does a screen without the travel button. A
    // boost flies once, while the energy tree passes its amount: 5 for a strength of 5.
    if (SceneObject* map = producer.flies ? HudButton::Find("travelObj") : nullptr)
        FlyTween::PlayObjTween(producer.flies, producer.boost == BuffType::NONE ? amount : 1, object.Position(), *map,
                               FliesFrom::Board);
    // The recharge is stamped on every harvest, and the handler below looks at it on the next tap.
    object.RecordTapTimeStamp();
    Deeds::Tell({producer.harvest, 1, object.Definition, &object.Object()});
}

static bool Add(const Producer& producer) {
    // The handler keeps a reference to its row, which works because the table is static and
    // outlives it.
    return CustomCalls::AddTap(producer.handler, [&producer](Component_OnTapBehavior& tap) {
        DrawnObject& object = tap.Owner();
        // Without a stamp, or with one that has run out, the tap harvests, even while the bag is
        // open. Otherwise it explains the wait, but not with the bag open, when a tap is meant to
        // pick the piece up.
        if (!object.m_tapRechargeTimeStamp || object.m_tapRechargeTimeStamp->Done())
            Harvest(producer, object);
        else if (!MarketInputManager::Instance()->IsDragMarket)
            PopupManager::Show(std::make_shared<BuffTipDefinition>(object, producer.boost, producer.currency),
                               PopupAdditionMode::ENQUEUE);
        // Among the decorations it is one itself.
        if (auto edit = CustomCalls::FindTap("CustomCall_TapHaskObject")) edit(tap);
    });
}
// The handlers are registered during static initialization. all_of stops at the first false, so
// each row joins only if those before it did.
static const bool joined = std::ranges::all_of(producers, Add);
