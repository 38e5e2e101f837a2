#include "features/rewards/ServerReward.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinManager.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/assets/ABGameManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// ---- the exchange table ----

std::vector<ExchangeCodeData> ExchangeCodeData::datas;

static void LoadRows(const std::string& table) {
    ReadTables({table}, "ItemID", [](const ExcelRow& row) {
        ExchangeCodeData::datas.push_back({row["ItemID"], row["PrefabName"].String(), row["LevelName"].String()});
        if (row.HasColumn("RewardType") && row["RewardType"].HasValue())
            ExchangeCodeData::datas.back().rewardType = row["RewardType"].Enum<RewardDataType>("Exchange code");
    });
}
void ExchangeCodeData::Init() {
    datas.clear();
    LoadRows("_Data_Exchange code");
    ABGameManager::EachTable("_Data_Exchange code", LoadRows);
}
static const bool loads = LoadSequence::Join("exchange codes", ExchangeCodeData::Init);

const ExchangeCodeData* ExchangeCodeData::GetDataById(int itemId) {
    auto found = std::find_if(datas.begin(), datas.end(), [&](const auto& each) { return each.itemID == itemId; });
    return found == datas.end() ? nullptr : &*found;
}

namespace {

// ---- what a row awards ----

int NumberOf(const ExchangeCodeData& row) { return Numbers::ParseInt(row.prefabName).value_or(0); }

std::string PictureOfSkin(int id) {
    const SkinDefinitionData* skin = SkinManager::Instance()->GetSkinDefinition(id);
    return skin ? skin->Picture() : "";
}

using Row = const ExchangeCodeData&;
void GiveSkin(Row row, int, SceneObject&) { SkinManager::Instance()->GiveSkin(NumberOf(row)); }
struct Kind {
    RewardDataType type;
    bool (*isThere)(Row row);
    std::string (*picture)(Row row);  // objects have their own
    void (*give)(Row row, int count, SceneObject& from);
};
const Kind kinds[] = {
    {RewardDataType::Object,
     [](Row row) {
         if (row.LevelName == "Level_HaskIsland") UNBUILT("HaskObjectDefinitionManager.SetHaskObjectInBag");
         return !row.LevelName.empty() && row.LevelName != "Level_HaskIsland" &&
                MatchObjectDefinition::Find(row.prefabName);
     },
     nullptr, [](Row row, int count, SceneObject& from) { Gain(Reward(row.prefabName, count, row.LevelName), from); }},
    {RewardDataType::Skin, [](Row row) { return SkinManager::Instance()->GetSkinDefinition(NumberOf(row)) != nullptr; },
     [](Row row) { return PictureOfSkin(NumberOf(row)); }, GiveSkin},
    {RewardDataType::Weather,
     [](Row row) { return SkinManager::Instance()->GetSkinDefinition(NumberOf(row)) != nullptr; },
     [](Row row) { return PictureOfSkin(NumberOf(row)); }, GiveSkin},
    {RewardDataType::HeadFrame, [](Row row) { return HeadUtils::frames.Find(NumberOf(row)) != nullptr; },
     [](Row row) { return HeadUtils::PictureOfFrame(NumberOf(row)); },
     [](Row row, int, SceneObject&) { HeadUtils::TryAddHeadFrame(NumberOf(row), true); }},
    {RewardDataType::HeadIcon, [](Row row) { return HeadUtils::heads.Find(NumberOf(row)) != nullptr; },
     [](Row row) { return HeadUtils::PictureOfHead(NumberOf(row)); },
     [](Row row, int, SceneObject&) { HeadUtils::TryAddHeadIcon(NumberOf(row), true); }},
};
const Kind* KindOf(const ExchangeCodeData* row) {
    if (row)
        for (const Kind& each : kinds)
            if (each.type == row->rewardType) return &each;
    return nullptr;
}

// ---- special gifts: packs that are sold otherwise ----

constexpr int firstPack = 301;
constexpr const char* picturesOfPacks[]{"letters|Island", "letters|Island", "letters|Gift",
                                        "letters|Coins",  "letters|Worker", "letters|Pass"};

}  // namespace

// ---- all of them ----

bool ServerReward::CanGive() const {
    if (count < 1) return false;
    if (id < 200) return id > 0 && NamesOf(CurrencyID()).Find(id);
    if (id > 10000) {
        const ExchangeCodeData* row = ExchangeCodeData::GetDataById(id);
        if (!row) DebugTool::Log("get ExchangeCodeData null {0}", id);
        const Kind* kind = KindOf(row);
        return kind && kind->isThere(*row);
    }
    return PaidGoods::CanGiveNow({PaidGoods::PackOfItem(id)});
}

void ServerReward::Show(ItemCell& cell) const {
    std::string picture;
    if (id < 200)
        cell.Show({CurrencyID(id), count});
    else if (size_t(id - firstPack) < std::size(picturesOfPacks))
        picture = picturesOfPacks[id - firstPack];
    else if (const ExchangeCodeData* row = ExchangeCodeData::GetDataById(id)) {
        const Kind* kind = KindOf(row);
        if (kind && kind->picture)
            picture = kind->picture(*row);
        else
            cell.Show(Reward(row->prefabName, count, row->LevelName));
    }
    cell.countLabel->SetText(fmt::format("x{}", count));
    if (picture.empty()) return;
    UiAtlasUtils::SetSpriteByAtlas(*cell.showIcon, picture, true);
    ExtensionUtils::SetSpriteByType(*cell.showIcon, cell.iconShare * float(cell.Get<Widget>()->Height()),
                                    SpriteSizeType::WidthAndHeight);
}

void ServerReward::Give(SceneObject& from) const {
    if (id < 200) return Gain({CurrencyID(id), count}, from);
    if (const ExchangeCodeData* row = ExchangeCodeData::GetDataById(id)) return KindOf(row)->give(*row, count, from);
    PurchaseShopData::GetDataByShopID(PaidGoods::PackOfItem(id))->ShowGain(from);
}

bool ServerReward::Give(const std::vector<ServerReward>& rewards, SceneObject& from) {
    if (!std::all_of(rewards.begin(), rewards.end(), [](const ServerReward& each) { return each.CanGive(); }))
        return false;
    std::vector<Order> packs;
    for (const ServerReward& each : rewards)
        if (std::string pack = PaidGoods::PackOfItem(each.id); !pack.empty()) packs.push_back({pack});
    if (!packs.empty() && !PaidGoods::Give(packs)) return false;
    for (const ServerReward& each : rewards) each.Give(from);
    return true;
}
