/*
 * Turns a load type into the asset groups that belong to it, starts their download and shows their
 * common progress. Fill collects the groups through the table of kinds, EachFrame has the widgets
 * refreshed until all groups are complete, and Refresh then enters them. A started download is
 * noted in abloadDicts, which CanShowPop asks before a dialog of another type may open. Closing
 * leaves the groups alone and runs the confirm call-back only when all are complete.
 */
#include "features/travel/ABLoadPop.h"

#include "engine/host/Clock.h"
#include "engine/text/Numbers.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/passes/vip/VipBattlePass.h"
#include "game/assets/ABGameManager.h"
#include "game/lands/TravelManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(ABLoadPop, toloadText, loadProgressText, sizeText, toLoadObj, loadingParent, loadComplete, progressSprite,
         spineObj, OnClickDownLoad)

namespace {

std::string Puzzle() { return MainlandActivityManager::buildMgr.name; }
std::string DailyEvent() { return MainlandActivityManager::eventMgr.name; }
std::string MagicIsland() { return VipBattlePass::vip.running.name; }

// What belongs to each kind: the groups of these letters, of an island or activity and of those that follow it. A small
// letter is only missed while it isn't here.
const struct {
    ABLoadType type;
    LandType land;  // or else
    // Null for a kind with a land: Fill then takes the level name of that land's present island.
    std::string (*name)();
    std::string_view letters;
    int islands = 1;
    const char* text = "Dialogs/ADLoadDes";
} kinds[]{
    {ABLoadType::ServerActivity, LandType::ActivityLand_Server, nullptr, "A"},
    {ABLoadType::LimitedBuild, LandType::None, Puzzle, "C"},
    {ABLoadType::LimitedEvent, LandType::None, DailyEvent, "C"},
    {ABLoadType::GPActivity, LandType::ActivityLand_GP, nullptr, ""},
    {ABLoadType::ChainActivity, LandType::ActivityLand_Chain, nullptr, "Ab"},
    {ABLoadType::HaskLand, LandType::HaskLand, nullptr, "A"},
    {ABLoadType::MagicActivity, LandType::ActivityLand_Magic, MagicIsland, "ab", 4, "Dialogs/MagicLoading"},
};

// An empty name gives no groups and a name without a group is left out, so the result holds no
// null but may be empty.
std::vector<IABGroup*> GroupsOf(std::string name, std::string_view letters, int islands) {
    std::vector<IABGroup*> groups;
    for (int i = 0; i < islands && !name.empty(); ++i) {
        // The first round takes the name as it is, the later ones raise the number behind the last
        // underscore: X_3 with four islands gives X_3, X_4, X_5 and X_6. With islands above 1 the
        // name has to end in such a number.
        if (size_t number = name.rfind('_') + 1; i > 0)
            name = name.substr(0, number) + std::to_string(std::atoi(name.c_str() + number) + 1);
        for (char letter : letters) {
            bool isSmall = letter >= 'a';
            char large = isSmall ? char(letter - 'a' + 'A') : letter;
            IABGroup* group =
                large == 'A' ? ABGameManager::GetGroupByGameLevelName(name) : ABGameManager::GetGroup(large, name);
            if (!group) continue;
            // A complete group of a small letter is entered at once and kept out of the list, so
            // it doesn't count in the progress.
            if (isSmall && group->State == ABLoadingState::COMPLETE)
                group->Enter();
            else
                groups.push_back(group);
        }
    }
    return groups;
}

}  // namespace

ABLoadType ABLoadDefinition::TypeOf(LandType land) {
    // A land of the last period finds the kind of its present one; a land without a kind falls to
    // ServerActivity.
    for (const auto& kind : kinds)
        if (kind.land == land || Land::Of(kind.land).past == land) return kind.type;
    return ABLoadType::ServerActivity;
}

bool ABLoadDefinition::CanShowPop(ABLoadType abloadType) {
    // The dialog's own type is passed over, so it can be opened again to watch its download.
    for (const auto& [type, group] : abloadDicts)
        if (type != abloadType && group->State == ABLoadingState::LOADING) {
            TipsManager::ShowTipKey("Dialogs/HomeDecoration_7");
            return false;
        }
    return true;
}

// The percent is the plain mean of the groups, whatever their sizes: 100 and 50 give 75. An empty
// list is COMPLETE at 0 percent, since zero of zero are complete.
ABLoadPop::Progress ABLoadPop::Of(const std::vector<IABGroup*>& groups) {
    size_t complete = 0;
    bool isLoading = false;
    float percent = 0, here = 0, all = 0;
    for (const IABGroup* group : groups) {
        complete += group->State == ABLoadingState::COMPLETE;
        isLoading |= group->State == ABLoadingState::LOADING;
        percent += group->downProgress;
        here += group->downSizeCurr;
        all += group->downSizeTotal > 0 ? group->downSizeTotal : float(group->Size);
    }
    // Rounds to hundredths: 1300000 bytes are about 1.2398 megabytes, which becomes 1.24.
    auto megabytes = [](float bytes) { return std::nearbyint(double(bytes) / (1024 * 1024) * 100) / 100; };
    return {complete == groups.size() ? ABLoadingState::COMPLETE
            : isLoading               ? ABLoadingState::LOADING
                                      : ABLoadingState::ERROR,
            groups.empty() ? 0 : percent / float(groups.size()),
            fmt::format("{}M/{}M", megabytes(here), megabytes(all))};
}

void ABLoadPop::Fill() {
    for (const auto& kind : kinds)
        if (kind.type == Told<ABLoadDefinition>().loadType) {
            toloadText->SetTerm(kind.text);
            levelGroupList =
                GroupsOf(kind.name ? kind.name() : TravelManager::On(kind.land).level, kind.letters, kind.islands);
        }
    // Set before Refresh, which clears it again when everything is here already.
    canRefresh = true;
    Refresh();
}

void ABLoadPop::Refresh() {
    if (levelGroupList.empty()) return;
    Progress progress = Of(levelGroupList);
    bool isComplete = progress.state == ABLoadingState::COMPLETE, isLoading = progress.state == ABLoadingState::LOADING;
    toLoadObj->SetActive(!isComplete && !isLoading);
    loadingParent->SetActive(isLoading);
    loadComplete->SetActive(isComplete);
    // Asks the groups themselves, because the common state is ERROR before the start, too.
    auto hasFailed = [](const IABGroup* group) { return group->State == ABLoadingState::ERROR; };
    if (std::ranges::any_of(levelGroupList, hasFailed)) toloadText->SetTerm("Dialogs/Download_Failed");
    loadProgressText->SetText(Numbers::Fixed(progress.percent, 1) + "%");
    sizeText->SetText(progress.sizes);
    progressSprite->SetValue(progress.percent / 100);

    // The boat sails from one end of the bar to the other.
    constexpr float way = 700;
    Vec3 place = spineObj->LocalPosition();
    // 0 percent puts it at -350, 50 at 0 and 100 at 350.
    spineObj->SetLocalPosition({(progress.percent / 100 - 0.5f) * way, place.y, place.z});
    if (!isComplete) return;
    // Without this EachFrame would enter the groups again every 0.2 seconds.
    canRefresh = false;
    for (IABGroup* group : levelGroupList) group->Enter();
}

void ABLoadPop::EachFrame() {
    // Unscaled time keeps the display going while the game's time is slowed or halted.
    refreshTimer.Update(Clock::UnscaledFrameTime());
    if (!canRefresh || refreshTimer.Going()) return;
    refreshTimer.Reset();
    Refresh();
}

void ABLoadPop::OnClickDownLoad() {
    if (levelGroupList.empty()) return;
    // The last group stands for the whole type in CanShowPop. The check above makes back() valid.
    ABLoadDefinition::SetABLoadState(Told<ABLoadDefinition>().loadType, levelGroupList.back());
    for (IABGroup* group : levelGroupList) group->Download();
    Refresh();
}

void ABLoadPop::OnClickClose() {
    if (!Close()) return;
    ABLoadDefinition& told = Told<ABLoadDefinition>();
    opensWaiting = told.checkUI;
    // Counted afresh, since a download may have ended after the last refresh.
    bool isComplete = Of(levelGroupList).state == ABLoadingState::COMPLETE;
    // Copies, so that the second call-back is still at hand whatever the first does to the
    // definition.
    Callback<> closed = told.CloseCallback, confirmed = told.ConfirmCallback;
    closed();
    if (isComplete) confirmed();
}

void ABLoadPop::Disabled() {
    // The exchange clears the flag, so one close by OnClickClose opens the waiting panels once.
    if (std::exchange(opensWaiting, false)) UIUtil::CloseView(nullptr, true);
}
