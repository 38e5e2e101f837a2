/*
 * Keeps the two lists of heads and frames and answers which picture belongs to an id. The rows
 * come from tables during loading, while the owned, marked and selected ids come from the save;
 * they meet by id alone, so an id from the save may have no row. Everything that shows a picture
 * therefore goes through lookups with a default. Heads that belong to looks are granted on
 * entering a level, once for each saved flag.
 */
#include "features/collection/HeadUtils.h"

#include "engine/ui/Sprite.h"
#include "features/collection/RoleDataManager.h"
#include "features/collection/SkinManager.h"
#include "game/assets/ABGameManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/save/records/Shares.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// ---- one list ----

const HeadRow* HeadList::Find(int id) const {
    // Null for an unknown id, and the first row if an id appears twice. The pointer goes into
    // `rows`, so it must not be kept across a reload of the tables.
    auto found = std::find_if(rows.begin(), rows.end(), [&](const HeadRow& each) { return each.id == id; });
    return found == rows.end() ? nullptr : &*found;
}
static bool Has(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }
// Keeps an id from standing in a list twice; false tells that it was there already.
static bool AddOnce(std::vector<int>& ids, int id) {
    if (Has(ids, id)) return false;
    ids.push_back(id);
    return true;
}
bool HeadList::IsRed(int id) const { return Has(red, id); }
bool HeadList::Add(int id, bool addRedMark) {
    // What is already owned is left alone and doesn't get a new red mark.
    if (!AddOnce(owned, id)) return false;
    if (addRedMark) AddOnce(red, id);
    return true;
}
void HeadList::Select(int id) {
    // Doesn't ask whether the id is owned; that is up to the caller. Selection and mark are both
    // settled before the event, so listeners read the new state.
    selected = id;
    RemoveRed(id);
    changed();
}
std::vector<const HeadRow*> HeadList::ForRacers(int roleId) const {
    std::vector<const HeadRow*> found;
    // With role 3, only rows of role 3 that racers may wear are found; with 0 the role doesn't
    // matter. The pointers last as long as those of Find().
    for (const HeadRow& each : rows)
        if (each.haveShowed && (!roleId || each.roleId == roleId)) found.push_back(&each);
    return found;
}

// ---- both ----

static void LoadHeads(const std::string& table) {
    // Adds to the rows that are there, so that several tables can be read one after another.
    ReadTables({table}, "Head ID", [](const ExcelRow& row) {
        HeadUtils::heads.rows.push_back({.id = row["Head ID"],
                                         .picture = row["IconPath"].String(),
                                         .roleSkinID = row["SkinId"],
                                         .roleId = row["RoleID"],
                                         .haveShowed = row["HaveShowed"].HasValue()});
    });
}
static void LoadFrames(const std::string& table) {
    // Frames get no role, so ForRacers finds them only when asked with 0.
    ReadTables({table}, "HeadFrame ID", [](const ExcelRow& row) {
        HeadUtils::frames.rows.push_back({.id = row["HeadFrame ID"],
                                          .picture = row["IconPath"].String(),
                                          .haveShowed = row["HaveShowed"].HasValue()});
    });
}
static const bool loads = LoadSequence::Join("looks", [] {
    // Emptied first, or a second loading would double the rows. The main table is read before the
    // additional ones; as Find() takes the first match, its row wins where both have the same id.
    HeadUtils::heads.rows.clear();
    HeadUtils::frames.rows.clear();
    LoadHeads("_Data_HeadIcon");
    ABGameManager::EachTable("_Data_HeadIcon", LoadHeads);
    LoadFrames("_Data_HeadFrame");
    ABGameManager::EachTable("_Data_HeadFrame", LoadFrames);
});

std::string HeadUtils::PictureOfHead(int id) {
    // Ids below 100 skip the rows and are drawn by number: head 4 gives "roles|hr_5/Avatar" if
    // there are at least five roles. A negative id, or one beyond the roles, gives hr_1. From 100
    // on a missing row is logged before the same fallback.
    if (const HeadRow* row = id < MinSkinHeadId ? nullptr : heads.Find(id)) return row->picture;
    if (id >= MinSkinHeadId) DebugTool::LogError("获取头像数据为空：{0}", id);
    bool isKnown = id >= 0 && id < RoleDataManager::MaxRoleCount();
    return fmt::format("roles|hr_{}/Avatar", isKnown ? id + 1 : 1);
}
std::string HeadUtils::PictureOfFrame(int id) {
    // Frame 0 and negative ids get the default quietly; from 1 on a missing row is an error in the
    // log, but still gives a picture.
    const HeadRow* row = id < 1 ? nullptr : frames.Find(id);
    if (id >= 1 && !row) DebugTool::LogError("{0}边框显示失败,显示默认边框", id);
    return row ? row->picture : "heads|Frame_0";
}
void HeadUtils::SetHeadIcon(Sprite& sprite, int headIconId) {
    UiAtlasUtils::SetSpriteByAtlas(sprite, PictureOfHead(headIconId), true);
}
void HeadUtils::SetHeadFrame(Sprite& sprite, int headFrameId) {
    UiAtlasUtils::SetSpriteByAtlas(sprite, PictureOfFrame(headFrameId), false);
}

bool HeadUtils::TryAddHeadFrame(int id, bool addRedMark) {
    // False doesn't mean that the player got nothing: a frame he already owns is paid out in gems
    // right here, so callers must not make up for it again.
    if (frames.Add(id, addRedMark)) return true;
    DebugTool::LogError("增加头像框失败，已经存在id为：{0} 头像框", id);
    constexpr int gems = ConstUtils::HeadFrame_Compensate;
    CommomTipDefinition::Give(ScriptLocalization::Get("Dialogs/Shop_Tip"),
                              ScriptLocalization::Format("Dialogs/Convert_GreenBanknotes", gems), CurrencyID::Premium,
                              gems);
    return false;
}

void HeadUtils::CheckAddIcons() {
    for (int skin : SkinManager::Instance()->GetAllUnlockRoleSkinID()) {
        // Looks of other types have no head to bring.
        if (SkinManager::Instance()->GetSkinDefinition(skin)->Type != SkinType::Role) continue;
        // Searched by the look and not by the head's id, which is why Find() is no help. Add()
        // ignores heads that are owned, so this may run repeatedly.
        auto row = std::find_if(heads.rows.begin(), heads.rows.end(),
                                [&](const HeadRow& each) { return each.roleSkinID == skin; });
        if (row != heads.rows.end())
            TryAddHeadIcon(row->id, true);
        else
            DebugTool::LogError("皮肤角色ID为{0}对应的头像数据未配置 请检查", skin);
    }
}

// ---- islands' looks ----

static int NumberOf(const std::string& level) { return std::atoi(level.substr(level.rfind('_') + 1).c_str()); }
// Levels are remembered by the number behind the last underscore: "Island_12" is kept as 12. A
// name without an underscore is read from its start, and one without digits there counts as 0, so
// such names share one mark.
void HeadUtils::SetLandSkinReceivedMark(const std::string& level) { AddOnce(skinReceivedLevels, NumberOf(level)); }
bool HeadUtils::IsLandSkinReceived(const std::string& level) { return Has(skinReceivedLevels, NumberOf(level)); }

// ---- what is saved ----

struct HeadShares {
    // Heads for looks that the player had before there were heads; each grant comes once.
    static inline bool wereGranted[2]{};
    // Initialising this array is what registers the values with the save and the grant with the
    // level's entry. The rows aren't kept, as the tables bring them.
    static inline const bool kept[]{
        PlayerShares::Keep(87, "head", &HeadUtils::heads.selected),
        TravelShares::Keep(18, "heads", &HeadUtils::heads.owned),
        TravelShares::Keep(19, "frames", &HeadUtils::frames.owned),
        TravelShares::Keep(20, "frame", &HeadUtils::frames.selected),
        TravelShares::Keep(24, "heads for looks", &wereGranted[0]),
        TravelShares::Keep(25, "new heads", &HeadUtils::heads.red),
        TravelShares::Keep(26, "new frames", &HeadUtils::frames.red),
        TravelShares::Keep(40, "looks of islands", &HeadUtils::skinReceivedLevels),
        TravelShares::Keep(41, "heads for later looks", &wereGranted[1]),
        Moments::LevelEntered.Join(LevelTurn::HeadIcons, "heads for looks",
                                   [](Level&) {
                                       // Each flag is set before its grant runs, so it works once
                                       // per save. If the first is set and the second isn't, the
                                       // heads are checked once; if neither is, twice, and the
                                       // second pass finds them owned.
                                       for (bool& each : wereGranted)
                                           if (!std::exchange(each, true)) HeadUtils::CheckAddIcons();
                                   }),
    };
};
