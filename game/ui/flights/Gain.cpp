/*
 * Sends a reward down one of two ways: a named object goes to the panel's FlysCtrl or straight to
 * LootOrbManager, anything else is a currency for the HUD to show. Without a HUD the currency is
 * credited directly, even if a bar was given.
 */
#include "game/ui/flights/Gain.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/flights/FlysCtrl.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/NormalUIPanel.h"

static void GainObjects(const Reward& reward, SceneObject& from) {
    auto* panel = from.GetInParents<NormalUIPanel>();
    // Hidden ones count too, since AddItemInfos activates the FlysCtrl itself.
    auto* flights = panel ? panel->Object().GetInChildren<FlysCtrl>(SceneObject::WithInactive) : nullptr;
    if (flights) return flights->AddItemInfos(reward.object, from.Position(), reward.count, reward.level);

    std::string island = LootOrbManager::IslandOf(reward.level);
    // Gain has already turned away counts below 1; a negative one would become a huge size here.
    std::vector<std::string> objects(size_t(reward.count), reward.object);
    for (const std::string& each : objects) LootOrbManager::AddLootorb(island, each);
    const Level* here = Game::CurrentLevel();
    if (here && here->ID == island)
        LootOrbManager::CreatFlyPanel(island, objects);
    else
        FlysCtrl::WentElsewhere({{island, objects}});
}

void Gain(const Reward& reward, SceneObject& from, Component_CurrencyBar* bar) {
    if (reward.count < 1) return;
    if (!reward.object.empty()) return GainObjects(reward, from);
    Hud* hud = Hud::Instance();
    if (hud && bar)
        hud->PlayCurrecyUITween(reward.currency, reward.count, from, HudTween::PaidNow, bar);
    else if (hud)
        hud->PlayCurrencyTween(reward.currency, reward.count, from, FliesFrom::Screen);
    else
        ItemData::AddItem({reward.currency, reward.count});
}
