// What drifting seeds and gifts give when they are caught.
#include "features/gifts/FloatingSeeds.h"
#include "features/boosts/BuffManager.h"
#include "features/buildings/BuildManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/food/FoodManager.h"
#include "features/gifts/FloatingReardPop.h"
#include "features/gifts/FloatingSeedManager.h"
#include "features/shops/workers/VipWorkerPop.h"
#include "features/travel/IslandActivityManager.h"
#include "game/board/Board.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/EnergyManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/flights/FlyTween.h"

// About three picks in ten ignore the board and take any candidate. The others keep the kinds the
// board has fewest of and choose among these: with counts of 4, 1 and 1 the first kind is dropped
// and the other two have equal chances.
std::string FloatingSeeds::PickDrop(std::vector<std::string> candidates) {
    if (Globals::RandomFloat() > 0.3f) {
        auto count = [](const std::string& name) {
            return DrawnObject::ObjectsOf(MatchObjectDefinition::Find(name)).size();
        };
        // The lowest count must be known before anything is erased, hence two passes; the start
        // value is higher than any real count.
        size_t fewest = SIZE_MAX;
        for (const std::string& each : candidates) fewest = std::min(fewest, count(each));
        std::erase_if(candidates, [&](const std::string& each) { return count(each) > fewest; });
    }
    return Globals::RandomElement(candidates);
}

static std::vector<std::string> Candidates() {
    // Away from the home areas the event's unlocked materials are the candidates; at home it is
    // the first step of the factory chain for each ingredient the player has.
    if (!Game::InAHomeArea()) return IslandActivityManager::GetUnlockMaterialNameList();
    std::vector<std::string> crops;
    for (IngredientType each : FoodManager::PlayerIngredientList)
        crops.push_back(ChainNameManager::GetFactoryChainName(each, 1));
    return crops;
}

// What the kind creates by itself has been given already. Others bring what the player lacks most, or before he needs
// anything their bonus.
static void Catch(Component_OnTapBehavior& tap) {
    DrawnObject& seed = tap.Owner();
    if (!tap.Behavior().CreateOnTap) {
        if (!Board::Instance()->BoardTooFullForCreat()) return tap.RefundATap();
        std::string name = FloatingSeeds::PickDrop(Candidates());
        // The bonus table is asked only if there was no candidate to pick, so it never competes
        // with crops or materials.
        if (LootTable* bonus = name.empty() ? tap.Behavior().BonusLoot.Get() : nullptr) name = bonus->DropPrefab();
        if (name.empty()) return;
        DrawnObject::CreateAtPointBySameName(name, seed.Position2D(),
                                             {.allowFlyPlane = false, .swType = SwoopType::Fallen});
    }
    // The deed points to the seed's definition and object, so it is told before the seed is
    // destroyed.
    Deeds::Tell({.id = DeedID::CatchFloating, .kind = seed.Definition, .object = &seed.Object()});
    seed.DestroyDrawnObject();
}

// ---- gifts for watching a film ----

// They stay the same until one was taken.
class FloatingOffer : public Component {
    DESCRIBED(FloatingOffer, Component)
public:
    // Being empty is the mark that nothing was picked yet.
    std::vector<Reward> creates;
};
DESCRIBE(FloatingOffer)

static std::string BuildingPiece() {
    const BuildManager& builds = *BuildManager::Instance();
    // The newest building is asked for only if there is one; before that a coin takes the place of
    // the piece.
    return builds.NoBuilds() ? "Magic_Coin_3_Root" : ChainNameManager::GetBuildChainName(builds.GetLastNewBuild(), 3);
}

// Makes three rewards: three pieces of a random ingredient, one treat and one piece for a building
// or a character. Without ingredients it gives an empty list, which OfferGifts takes as no offer.
static std::vector<Reward> PickRewards() {
    const auto& ingredients = FoodManager::PlayerIngredientList;
    if (ingredients.empty()) {
        DebugTool::LogError("没有食材列表，获取不到可掉落的合成材料");
        return {};
    }
    static const std::vector<std::string> treats{"Winnower_Root_2", "Durostone_2", "SuperWorker_2", "Magic_Coin_3_Root",
                                                 "Premium_3_Root"};
    std::vector<std::string> pieces{BuildingPiece()};
    int role = RoleDataManager::NextUnlockRoleID();
    const std::string rolePiece = ChainNameManager::GetRoleChainName(role, 3);
    // The character's piece joins only while he isn't owned and if it has a definition. Then the
    // third reward is one or the other with equal chance; otherwise it is always the building's.
    if (!RoleDataManager::HasRole(role) && MatchObjectDefinition::Find(rolePiece)) pieces.push_back(rolePiece);
    return {Reward(ChainNameManager::GetIngredientChainName(Globals::RandomElement(ingredients)), 3),
            Reward(Globals::RandomElement(treats)), Reward(Globals::RandomElement(pieces))};
}

static void OfferGifts(Component_OnTapBehavior& tap) {
    auto& offer = tap.Object().GetOrAdd<FloatingOffer>();
    // The picks stay on the object, so closing the dialog and tapping again can't be used to get
    // other ones. An empty pick isn't kept as a result: the next tap tries again.
    if (offer.creates.empty()) offer.creates = PickRewards();
    if (offer.creates.empty()) return;
    auto dialog = std::make_shared<FloatingRewardDefinition>(offer.creates);
    // Taking a reward starts the wait for the next film and removes the gift. Film and dialog lie
    // between the tap and this call, so the gift is held by a Ref and not by the reference the
    // handler was given.
    dialog->SetCallbacks({&offer,
                          [gift = Ref(&tap.Owner())] {
                              FloatingSeedManager::SetFloatingADTime();
                              gift->DestroyDrawnObject();
                          }},
                         {});
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}

// ---- energy for subscribers, so much a day ----

static void CatchEnergy(Component_OnTapBehavior& tap) {
    // Without the buff the tap leads to the offer for subscribers, and the seed stays to be caught
    // later.
    if (!BuffManager::Instance()->HasCurBuff(Enums::BuffType::ExtraEnergyFly))
        return VipWorkerPop::Open(AuType::ByGame);
    DrawnObject& seed = tap.Owner();
    // The fraction is cut off, so a strength of 7.9 gives 7. Flight and balance use this same
    // number, which keeps what is shown equal to what is given.
    const int energy = int(seed.Strength());
    FlyTween::PlayCurrencyInGame(CurrencyID::Energy, energy, seed.Position(), FliesFrom::Board);
    EnergyManager::Instance()->AddMainRewardEnergyCount(energy);
    // The seed goes last because the flight starts from its position.
    seed.DestroyDrawnObject();
}

// The array is there for its initializers, which register the three handlers under their names
// before the game runs.
static const bool joined[]{CustomCalls::AddTap("CustomCall_FloatingSeedDropLogic", Catch),
                           CustomCalls::AddTap("CustomCall_FloatingSeedDropLogic_Energy", CatchEnergy),
                           CustomCalls::AddTap("CustomCall_FloatingSeedDropLogic_AD", OfferGifts)};
