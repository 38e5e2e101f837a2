/*
 * Gives an island by download a name and pictures while the client is too old to load it. The rows
 * are read from the groups' tables at the first question and then searched by level. The second
 * half puts two substitute buttons on the HUD, for the pass and the race, which show only while an
 * update is needed and the present island has a row.
 */
#include "features/travel/ServerInitInfoData.h"

#include "engine/ui/Sprite.h"
#include "game/assets/ABGameManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/lands/TravelManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/UiAtlasUtils.h"

static std::vector<std::unique_ptr<const ServerInitInfoData>> serverInitInfoDatas;

// The values fill the struct by position, so this order has to follow that of its fields: the
// column "Key - Banner" becomes levelTitle.
void ServerInitInfoData::LoadConfig(const std::string& table) {
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        serverInitInfoDatas.push_back(std::make_unique<const ServerInitInfoData>(ServerInitInfoData{
            row["LevelName"].String(), row["Key - Banner"].String(), row["EventIcon_1"].String(),
            row["EventIcon_2"].String(), row["TravelBgPath"].String(), row["TravelRolePath"].String()}));
}
const ServerInitInfoData* ServerInitInfoData::GetServerInitInfoByName(const std::string& level) {
    // Reading waits for the first question. While no table has given a row the list stays empty,
    // and the next call tries again.
    if (serverInitInfoDatas.empty()) ABGameManager::EachTable("_Data_ServerInitInfo", LoadConfig);
    auto found = std::ranges::find(serverInitInfoDatas, level, [](auto& row) { return row->levelName; });
    return found == serverInitInfoDatas.end() ? nullptr : found->get();
}

// ---- on the HUD, in place of its pass and its race ----

static const ServerInitInfoData* Row() {
    return ServerInitInfoData::GetServerInitInfoByName(TravelManager::On(LandType::ActivityLand_Server).level);
}

class ServerEventCheckItem : public Component {
    DESCRIBED(ServerEventCheckItem, Component)
public:
    Ref<Sprite> itemIcon;
    bool isBattlePass = false;

protected:
    void Enabled() override {
        // One component serves both buttons, and isBattlePass picks the picture. Without a row the
        // icon keeps the one it has.
        if (const ServerInitInfoData* row = Row())
            UiAtlasUtils::SetSpriteByAtlas(*itemIcon, isBattlePass ? row->eventIcon_1 : row->eventIcon_2);
    }
};
DESCRIBE(ServerEventCheckItem, itemIcon, isBattlePass)

static const bool joined = [] {
    // The version is asked first, so a client that is up to date never searches the rows here.
    auto isNeeded = [] { return ResourcesVersionDealManager::IsNeedUpdateClient() && Row(); };
    auto left = []() -> std::string {
        TimeSpan left = TravelManager::On(LandType::ActivityLand_Server).Left();
        if (left > TimeSpan::FromDays(365)) return "";  // it is always open
        // A stay that has just run out counts as zero, so the badge doesn't show a negative time.
        return ExtensionUtils::ParseTimerByUnit(std::max(left, TimeSpan{}), true, true);
    };
    auto refuse = [] {
        PopupManager::Show(std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Mall_download")),
                           PopupAdditionMode::STACK);
    };
    // Both buttons behave alike: the same condition, the same time left and the same answer to a
    // tap.
    for (const char* item : {"passCheckItem", "raceCheckItem"}) {
        HudButton::Shows(item, isNeeded);
        HudButton::Badge(item, left);
        HudButton::Taps(item, refuse);
    }
    return true;
}();
