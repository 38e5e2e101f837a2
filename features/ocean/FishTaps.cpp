// What taps do on the ocean island: leaves of kelp are picked, fish fed or put away, chests and their finds explained.
// And what drifts by at home from there.
#include "features/guides/GuideManager.h"
#include "features/ocean/Component_FishFeedHint.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/FishTreasurePanel.h"
#include "features/ocean/OpenGiftPanel_Ocean.h"
#include "features/ocean/PetBag.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/InWorldPop.h"

// Asks for the instance at each use, so that the handlers can be registered at program start
// without needing the manager by then.
static FishIslandManager& Fish() { return *FishIslandManager::Instance(); }

// ---- kelp ----

static void CollectKelp(DrawnObject& leaf) {
    // Counts the leaf straight away. The flight below is only for show, so the stock is right even
    // where there is no Hud to fly to.
    Fish().AddKelpCount();
    AudioManager::Instance()->PlayAt2("SFX_IngredientCollect", leaf.Position(), 1);
    if (Hud::Instance())
        Hud::Instance()->PlaySeaFoodTween("FishSubIngredient_Seaweed", 1, leaf.Position(), FliesFrom::Board);
    // Comes last, because the sound and the flight still need the leaf's position.
    leaf.DestroyDrawnObject();
}

// Picks the leaves one after another, 0.1 seconds apart, so ten of them take about a second. The
// list is taken by value, since the routine goes on after TapKelp has returned and its own list is
// gone.
static Routine CollectAll(std::vector<Ref<DrawnObject>> leaves) {
    for (const Ref<DrawnObject>& each : leaves) {
        co_await WaitSeconds(0.1);
        if (Game::IsChangingScenes) co_return;  // the island is saved with those that are left
        // Looks at each leaf again after the wait: in the meantime it may have vanished, died or
        // stopped being idle, and then it is neither counted nor destroyed.
        if (each && each->Idle() && !each->Dead()) CollectKelp(*each);
    }
}

// One tap picks all the kelp: the tapped leaf at once, the others through CollectAll.
static void TapKelp(Component_OnTapBehavior& tap) {
    DebugTool::Log("点击收集海藻");
    GuideManager::TakesClick();
    std::vector<Ref<DrawnObject>> others;
    // The list is made before anything is picked, and without the tapped leaf, which CollectKelp
    // handles on its own below.
    for (DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::Kelp))
        if (each != &tap.Owner()) others.push_back(each);
    CollectKelp(tap.Owner());
    // The board runs the routine, as the tapped leaf has just been destroyed and could not carry
    // it.
    Board::Instance()->Run(CollectAll(std::move(others)));
}

// It comes with the wind, and brings the ocean's first bed of kelp.
static void CatchKelp(Component_OnTapBehavior& tap) {
    DebugTool::Log("点击鱼类漂浮物");
    DrawnObject& seed = tap.Owner();
    const std::string name = ChainNameManager::GetFishKelpFactoryPrefabName(1);
    // At home there is no ocean board to drop the kelp on, so it is stored as a loot orb under the
    // ocean's level. The flight to the travel button is left out if the button or the definition
    // is not found, but the orb is added all the same.
    if (Game::InAHomeArea()) {
        SceneObject* travel = HudButton::Find("travelObj");
        const MatchObjectDefinition* kelp = MatchObjectDefinition::Find(name);
        if (travel && kelp) FlyTween::PlayCreateTween(*kelp, seed.Object(), *travel, FliesFrom::Board);
        LootOrbManager::AddLootorb(ConstUtils::Level_Ocean, name);
    } else {
        if (!Board::Instance()->BoardTooFullForCreat()) return tap.RefundATap();
        DrawnObject::CreateAtPointBySameName(name, seed.Position2D(),
                                             {.allowFlyPlane = false, .swType = SwoopType::Fallen});
    }
    // Told before the seed is destroyed, because the message carries its definition and a pointer
    // to its object.
    Deeds::Tell({.id = DeedID::CatchFloating, .kind = seed.Definition, .object = &seed.Object()});
    seed.DestroyDrawnObject();
}

// ---- fish ----

static void Feed(DrawnObject& fish) {
    // The answer does not matter here: a hungry fish is fed with or without a guide. TapFish does
    // go by the answer for the others.
    GuideManager::TakesClick();
    Fish().FeedFish(fish);
    AudioManager::Instance()->PlayAt2("SFX_FishFed", fish.Position(), 1);
    HudButton::RefreshAll();
    // The buttons were already refreshed above, so feeding is complete without the flight. If
    // there is one, it gets a second refresh as its callback.
    if (SceneObject* place = FlyTween::Exists() ? FlyTween::GetTempAutoHide(&fish.Object()) : nullptr)
        FlyTween::PlayFeedTween(*place, {Board::Instance(), [] { HudButton::RefreshAll(); }});
}

static void TapFish(Component_OnTapBehavior& tap) {
    DrawnObject& fish = tap.Owner();
    DebugTool::Log("点击喂养鱼类: {}", fish.Definition->PrefabName);
    // A fish that shows the feeding hint is fed and nothing else, so the guide and the bubble
    // below concern only fish without it.
    if (Component_FishFeedHint::Of(fish)) return Feed(fish);
    const bool isGrown = PetBagUtil::IsGrown(*fish.Definition);
    // If a guide takes the click, a grown fish goes to the lagoon, provided there is room;
    // otherwise nothing more happens. The bubble for putting a fish away appears only when no
    // guide is running and the bag is available.
    if (GuideManager::TakesClick()) {
        if (isGrown && !Fish().IsPoolFull()) Fish().SendToPool(fish);
    } else if (!GuideManager::isGuiding() && PetBagUtil::HasBag())
        InWorldPop::Show("Ui_InWorld_SaveFish", fish);
}

// ---- sunken chests, and what they held ----

// "Fish\FishNormal_1_Souvenir" and its chest belong to "Fish\FishNormal_1_1".
static void ShowTreasure(const DrawnObject& find) {
    // Cuts the name at its last underscore and adds "_1": "Fish\FishNormal_1_Souvenir" becomes
    // "Fish\FishNormal_1" and then "Fish\FishNormal_1_1". If no such kind exists, no panel opens.
    const std::string& name = find.Definition->PrefabName;
    if (const auto* first = MatchObjectDefinition::Find(name.substr(0, name.rfind('_')) + "_1"))
        FishTreasurePanel::Open(*first);
}

// The array is there for its initializers, which tie each handler to its call name at program
// start. A name has to match the one the objects use, or their taps never get here.
static const bool joined[]{
    CustomCalls::AddTap("CustomCall_CollectFishKelp", TapKelp),
    CustomCalls::AddTap("CustomCall_FloatingSeedDropLogic_Fish", CatchKelp),
    CustomCalls::AddTap("CustomCall_TapFish", TapFish),
    CustomCalls::AddTap("CustomCall_FishRole",
                        [](Component_OnTapBehavior&) {
                            if (!GuideManager::isGuiding())
                                PopupManager::Show(ModalDialogDefinition::Create("FeedFoodPop")->SetShowOrder(false),
                                                   PopupAdditionMode::STACK);
                        }),
    CustomCalls::AddTap("CustomCall_TapExchangeFishGiftAll",
                        [](Component_OnTapBehavior& tap) { OpenGiftPanel_Ocean::LetChoose(tap.Owner()); }),
    CustomCalls::AddTap("CustomCall_TapSouvenir",
                        [](Component_OnTapBehavior& tap) {
                            // A click that the guide takes does not open the panel as well. The
                            // gift below opens it without asking the guide.
                            if (!GuideManager::TakesClick()) ShowTreasure(tap.Owner());
                        }),
    CustomCalls::AddTap("CustomCall_TapSouvenirGift", [](Component_OnTapBehavior& tap) { ShowTreasure(tap.Owner()); }),
};
