/*
 * Lists the offered rewards in rows and gives the chosen one once its film was watched. Each row's
 * button leads to Choose, which plays the film and then ends the dialog: as cancelled if the film
 * wasn't watched, as confirmed after the loot was made.
 */
#include "features/gifts/FloatingReardPop.h"

#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/sdk/VideoUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(FloatingReardPop)

void FloatingReardPop::Fill() {
    isWatching = false;
    std::vector<Reward> known = Told<FloatingRewardDefinition>().creates;
    // The row below reads the definition's name without a check, so rewards without a definition
    // must go first.
    std::erase_if(known, [](const Reward& each) { return !MatchObjectDefinition::Find(each.object); });
    Parts(Object()).Get<Rows>("Rows").Show(known, [this](Parts row, const Reward& reward) {
        row.Get<ItemCell>("Item").Show(reward);
        row.Text("Name", MatchObjectDefinition::Find(reward.object)->Name());
        row.OnClick("Take", [this, reward] { Choose(reward); });
    });
}

void FloatingReardPop::Choose(const Reward& chosen) {
    // The flag is set and tested in one step: further taps on any row do nothing until Fill resets
    // it.
    if (std::exchange(isWatching, true)) return;
    VideoUtil::PlayVideo(VideoType::FLOATING_REWARD, {this, [this, chosen](bool watched) {
                                                          if (!watched) return OnClickClose();
                                                          // A count of 3 becomes a list with the same name
                                                          // three times.
                                                          LootOrbManager::CreatLootOrb(std::vector<std::string>(
                                                              size_t(chosen.count), chosen.object));
                                                          OnClickSure();
                                                      }});
}
