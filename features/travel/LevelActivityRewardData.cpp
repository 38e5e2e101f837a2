/*
 * Holds the rows that present islands that come and go in one list, filled when the game loads,
 * and hands them out by level id. The game's own table is read first and those of groups are added
 * behind it, so a search that stops at the first match prefers the game's own row. When an island
 * opens, the skins named in its row are given to the skin manager. The dialog at the end fills
 * itself from the row of the level being played.
 */
#include "features/travel/LevelActivityRewardData.h"

#include "engine/ui/Sprite.h"
#include "features/collection/SkinManager.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/lands/TravelManager.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// Each row has its own allocation, so a pointer that was handed out stays good while the list
// grows. It is good only until the load step clears the list.
static std::vector<std::unique_ptr<const LevelActivityRewardData>> levelActivityRewardDatas;

LevelActivityRewardData::LevelActivityRewardData(const ExcelRow& row) {
    levelID = row["LevelID"].String();
    mainUI_IconPath = row["MainUI_Icon"].String();
    pop_IconPath = row["Pop_Icon"].String();
    popLeft_IconPath = row.Optional("Pop_Icon_Other").String();
    title = row["Title"].String();
    des = row["Des"].String();
    SkinID = row["SkinID"];
    battlePassSkinId = row.Optional("BattlePassSkinId");
    finalUIPath = row.Optional("FinalUIPath").String();
    HelpUIPath = row.Optional("HelpUIPath").String();
    // Reads numbered columns, such as RoleIconPath_1 to RoleIconPath_3. Empty ones are skipped and
    // the rest close up, so a place in the list isn't the column's number: with only Title_2
    // filled, its text is titles[0].
    auto read = [&](std::vector<std::string>& to, const char* column, int count) {
        for (int i = 1; i <= count; ++i)
            if (ExcelCell cell = row.Optional(fmt::format("{}_{}", column, i)); cell.HasValue())
                to.push_back(cell.String());
    };
    read(roleIcons, "RoleIconPath", 3);
    read(titles, "Title", 2);
    read(things, "PrefabName", 9);
}

// Adds to what is there and clears nothing, so the order of the calls decides which of two rows
// for one level is found.
void LevelActivityRewardData::LoadLevelActivityData(const std::string& table) {
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        levelActivityRewardDatas.push_back(std::make_unique<const LevelActivityRewardData>(row));
}
const LevelActivityRewardData* LevelActivityRewardData::GetDataByLevelId(const std::string& id) {
    auto found = std::ranges::find(levelActivityRewardDatas, id, [](auto& row) { return row->levelID; });
    return found == levelActivityRewardDatas.end() ? nullptr : found->get();
}
// Null between levels as well as on a level without a row, so callers test the result once for
// both.
const LevelActivityRewardData* LevelActivityRewardData::Here() {
    const Level* level = Game::CurrentLevel();
    return level ? GetDataByLevelId(level->ID) : nullptr;
}

// The wardrobe shows what can be won now.
static void ListLooks(LandType land) {
    const std::string& level = TravelManager::On(land).level;
    const auto* row = LevelActivityRewardData::GetDataByLevelId(level);
    if (!row) return Log::Info("关卡{}没有读到对应的[Level_Activity_Reward]表数据", level);
    SkinManager& skins = *SkinManager::Instance();
    // An id of 0 means that the row names no skin. The one of the pass is added only for a land
    // whose islands are downloaded.
    if (row->SkinID > 0) skins.AddDrawnSkin(row->SkinID, 0);
    if (row->battlePassSkinId > 0 && Land::Of(land).isDownloaded) skins.AddDrawnSkin(row->battlePassSkinId, 0);
}

static const bool joined[]{
    LoadSequence::Join("island activities",
                       [] {
                           // Without this a second load would list each row twice.
                           levelActivityRewardDatas.clear();
                           LevelActivityRewardData::LoadLevelActivityData("_Data_Level_Activity_Reward");
                           ABGameManager::EachTable("_Data_Level_Activity_Reward",
                                                    LevelActivityRewardData::LoadLevelActivityData);
                       }),
    Moments::IslandOpens.Join("looks of islands", ListLooks),
};

// ---- the dialog that explains the island ----

class IslandInfoPop : public ModalDialog {
    DESCRIBED(IslandInfoPop, ModalDialog)
public:
    Ref<SceneObject> first, second;  // who is there, and what

protected:
    void Fill() override {
        const LevelActivityRewardData* row = LevelActivityRewardData::Here();
        // Without a row the dialog opens with its parts as they are.
        if (!row) return;
        Parts people(*first), things(*second);
        people.Get<Rows>("Roles").Show(row->roleIcons, [](Parts cell, const std::string& role) {
            ExtensionUtils::SetSprite(cell.Get<Sprite>("Icon"), role);
        });
        // The headings are optional, each by itself. With one title only the people get theirs,
        // and the heading of the things is left alone.
        if (!row->titles.empty()) people.Term("Text1", row->titles[0]);
        if (row->titles.size() > 1) things.Term("Text2", row->titles[1]);
        things.Get<Rows>("Things").Show(row->things, [](Parts cell, const std::string& thing) {
            ExtensionUtils::SetSprite(cell.Get<Sprite>("Icon"), thing);
        });
    }
};
DESCRIBE(IslandInfoPop, first, second)
