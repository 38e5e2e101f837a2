/*
 * Turns rows of tables into rewards, and shows or gives them. The readers skip cells without a
 * count and pass the rest through Of(), which sorts a name into a number or an object's kind. From
 * there on the table of kinds decides by type: CanGive(), Give() and Show() look up the same row,
 * so a new type needs a row there to be given at all. RefreshPrefabLevel() changes the item
 * itself, so it has to run before the item is shown or given.
 */
#include "features/rewards/RewardDataItem.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyManager.h"
#include "game/lands/TravelManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// ---- in tables ----

RewardDataItem RewardDataItem::Of(RewardDataType type, const std::string& what, int count, std::string level) {
    // The text decides, not the type: "12" becomes itemId 12 with an empty prefabName, while
    // "Pig_Gift_1" stays a name with itemId 0.
    std::optional<int> id = Numbers::ParseInt(what);
    return {type, id.value_or(0), id ? "" : what, count, std::move(level)};
}

std::vector<RewardDataItem> RewardDataItem::Read(const ExcelRow& row, const std::string& prefix) {
    std::vector<RewardDataItem> items;
    for (int i = 1; i <= 3; ++i) {
        // With the prefix "Charge_", the second reward has its type in "RewardType_5", but its
        // name in "Charge_Reward_2" and its count in "Charge_Count_2".
        const ExcelCell& type = row.Optional(fmt::format("RewardType_{}", prefix.empty() ? i : i + 3));
        const int count = row.Optional(fmt::format("{}Count_{}", prefix, i));
        // A gap is skipped and doesn't end the list, so the third reward is read even if the
        // second is empty.
        if (!type.HasValue() || count < 1) continue;
        // Prefixed rewards have no column for an island; theirs stays empty.
        const std::string level = prefix.empty() ? row.Optional(fmt::format("RewardLevel_{}", i)).String() : "";
        items.push_back(Of(type.Enum<RewardDataType>(row.ResourceName()),
                           row[fmt::format("{}Reward_{}", prefix, i)].String(), count, level));
    }
    return items;
}

std::vector<RewardDataItem> RewardDataItem::ReadPass(const ExcelRow& row, bool isBoughtSide) {
    static constexpr struct {
        const char *type, *what, *sunGift, *level, *count;
    } sides[]{
        {"RewardType_1", "Normal Prefab Name", "WaterItem_Normal_Order", "NormalRewardLevel", "Normal Count"},
        {"RewardType_2", "Purchase Prefab Name", "WaterItem_Extra_Order", "ExtraRewardLevel", "Purchase Count"},
    };
    // False is 0, the normal side, and true is 1, the bought one; the rows above must keep that
    // order.
    const auto& side = sides[isBoughtSide];
    const int count = row.Optional(side.count);
    if (count < 1) return {};
    // Rows without a type award an object.
    RewardDataItem item = Of(row.Optional(side.type).EnumOr(RewardDataType::Object, row.ResourceName()),
                             row[side.what].String(), count, row.Optional(side.level).String());
    // Each caption falls back on what is already there, so "WaterOrder" wins over the side's own
    // column, and with neither filled sunGift stays -1.
    for (const char* caption : {side.sunGift, "WaterOrder"}) item.sunGift = row.Optional(caption).IntOr(item.sunGift);
    return {item};
}

std::vector<RewardDataItem> RewardDataItem::ReadBox(const ExcelRow& row) {
    std::vector<RewardDataItem> items;
    for (int number : {3, 4}) {
        auto cell = [&](const char* caption) -> const ExcelCell& {
            return row.Optional(fmt::format("{}_{}", caption, number));
        };
        // Checked before the type is read, so an unused pair of columns yields no item.
        if (!cell("PrefabName").HasValue() || cell("RewardCount").Int32() < 1) continue;
        items.push_back(Of(cell("RewardType").EnumOr(RewardDataType::Object, row.ResourceName()),
                           cell("PrefabName").String(), cell("RewardCount"), cell("RewardLevel").String()));
    }
    return items;
}

// ---- each type ----

namespace {

using Item = const RewardDataItem&;

bool IsSkin(Item item) { return SkinManager::Instance()->GetSkinDefinition(item.itemId) != nullptr; }
std::string PictureOfSkin(Item item) {
    const SkinDefinitionData* skin = SkinManager::Instance()->GetSkinDefinition(item.itemId);
    return skin ? skin->Picture() : "";
}
// Looks don't fly: the place they come from is ignored.
void GiveSkin(Item item, SceneObject*) { SkinManager::Instance()->GiveSkin(item.itemId); }

// Energy that is told for an island is that island's, wherever the player is. What has closed, or was never saved,
// leaves it to home. "Level_VIP" is the island that the publisher sends, the last one as long as it stays.
std::string EnergyIsland(std::string island) {
    using enum LandType;
    // The last island counts while it has time left, otherwise the current one. The name has to be
    // replaced first, because the check below works on a real island's name.
    if (island == "Level_VIP")
        island =
            TravelManager::On(TravelManager::On(ActivityLand_Server_Last).Left().ticks > 0 ? ActivityLand_Server_Last
                                                                                           : ActivityLand_Server)
                .level;
    const bool isThere = TravelManager::LandOf(island) != None && EnergyManager::TakesEnergy(island);
    return isThere ? island : ConstUtils::Level_Home;
}
void GiveCurrency(Item item, SceneObject* from) {
    CurrencyID currency = CurrencyID(item.itemId);
    const Level* here = Game::CurrentLevel();
    // Only energy with an island told gets here. If that island isn't the one being played, or
    // none is, it is credited there and nothing flies. If it is, the energy goes the usual way
    // below. An island that has closed becomes home first, so a player who is at home still sees
    // it fly.
    if (currency == CurrencyID::Energy && !item.rewardLevel.empty())
        if (std::string island = EnergyIsland(item.rewardLevel); !here || island != here->ID)
            return Currencies::CreditEnergy(island, item.itemCount);
    if (from)
        Gain({currency, item.itemCount}, *from);
    else
        ItemData::AddItem({currency, item.itemCount});
}

void GiveObjects(Item item, SceneObject* from) {
    // One Gain carries the whole count, whereas without a place each piece gets an orb of its own:
    // a count of 3 adds three.
    if (from) return Gain(Reward(item.prefabName, item.itemCount, item.rewardLevel), *from);
    for (int i = 0; i < item.itemCount; ++i)
        LootOrbManager::AddLootorb(LootOrbManager::IslandOf(item.rewardLevel), item.prefabName);
}

// One row for each type that can be given. None and Groups have no row, so CanGive() refuses them.
// A missing picture sends Show() to the cell's own drawing, while isThere and give are called
// unchecked and must be filled in.
const struct {
    RewardDataType type;
    bool (*isThere)(Item item);
    std::string (*picture)(Item item);  // objects and currencies have their own
    void (*give)(Item item, SceneObject* from);
} kinds[] = {
    {RewardDataType::Object, [](Item item) { return MatchObjectDefinition::Find(item.prefabName) != nullptr; }, nullptr,
     GiveObjects},
    {RewardDataType::Currency, [](Item item) { return item.itemId > 0 && NamesOf(CurrencyID()).Find(item.itemId); },
     nullptr, GiveCurrency},
    {RewardDataType::Skin, IsSkin, PictureOfSkin, GiveSkin},
    {RewardDataType::Weather, IsSkin, PictureOfSkin, GiveSkin},
    {RewardDataType::HeadFrame, [](Item item) { return HeadUtils::frames.Find(item.itemId) != nullptr; },
     [](Item item) { return HeadUtils::PictureOfFrame(item.itemId); },
     [](Item item, SceneObject*) { HeadUtils::TryAddHeadFrame(item.itemId, true); }},
    {RewardDataType::HeadIcon, [](Item item) { return HeadUtils::heads.Find(item.itemId) != nullptr; },
     [](Item item) { return HeadUtils::PictureOfHead(item.itemId); },
     [](Item item, SceneObject*) { HeadUtils::TryAddHeadIcon(item.itemId, true); }},
};
// Null for a type without a row, so callers have to check it.
const auto* KindOf(Item item) {
    auto found = std::ranges::find(kinds, item.curRewardType, [](const auto& each) { return each.type; });
    return found == std::end(kinds) ? nullptr : &*found;
}

}  // namespace

bool RewardDataItem::CanGive() const {
    const auto* kind = KindOf(*this);
    // The order matters: the row must be found before its check can be called.
    return itemCount > 0 && kind && kind->isThere(*this);
}
void RewardDataItem::Give(SceneObject* from) const {
    // Does nothing, and doesn't tell, when the item can't be given. Who needs to know asks
    // CanGive() first.
    if (CanGive()) KindOf(*this)->give(*this, from);
}

void RewardDataItem::Show(ItemCell& cell) const {
    const auto* kind = KindOf(*this);
    // Looks, frames, heads and weathers end here; the rest are shown as a Reward, a currency by
    // its number and others by prefabName.
    if (kind && kind->picture) return ShowPicture(cell, kind->picture(*this), itemCount);
    cell.Show(curRewardType == RewardDataType::Currency ? Reward(CurrencyID(itemId), itemCount)
                                                        : Reward(prefabName, itemCount, rewardLevel));
    cell.countLabel->SetText("x" + Globals::FormatWithCommas(itemCount));
}
void RewardDataItem::ShowPicture(ItemCell& cell, const std::string& picture, int count) {
    // Written before the check below, so that a cell without a picture still tells the count.
    cell.countLabel->SetText("x" + Globals::FormatWithCommas(count));
    if (picture.empty()) return;
    UiAtlasUtils::SetSpriteByAtlas(*cell.showIcon, picture, true);
    // The icon's size follows the cell: with an iconShare of 0.5 and a height of 120 it is 60.
    ExtensionUtils::SetSpriteByType(*cell.showIcon, cell.iconShare * float(cell.Get<Widget>()->Height()),
                                    SpriteSizeType::WidthAndHeight);
}

void RewardDataItem::RefreshPrefabLevel() {
    // Comes first, since the island is judged by the name that is set here. Size 0 counts too;
    // only negative values keep the table's name.
    if (sunGift >= 0)
        prefabName = MainlandActivityManager::waterDropMgr.GetCurSunActivityGiftName(SunGiftType::NormalGift, sunGift);
    const MatchObjectDefinition* kind = prefabName.empty() ? nullptr : MatchObjectDefinition::Find(prefabName);
    // Kinds that don't list the ocean among their islands keep their name and level, as do names
    // that aren't known.
    if (!kind || !std::ranges::count(kind->LevelName, ConstUtils::Level_Ocean)) return;
    if (PetBagUtil::HaveFishLevel()) {
        rewardLevel = ConstUtils::Level_Ocean;
        return;
    }
    // There is a last character, because an empty name has found no kind and returned above.
    char step = prefabName.back();
    // The whole name is compared, not just its end. "Fish\FishNormalGift_2" becomes "Pig_Gift_2";
    // size 4, or any other thing of the ocean, becomes "Pig_Gift_1".
    bool isGift = prefabName == fmt::format("Fish\\FishNormalGift_{}", step) && step >= '1' && step <= '3';
    prefabName = fmt::format("Pig_Gift_{}", isGift ? step : '1');
    rewardLevel = ConstUtils::Level_Home;
}
