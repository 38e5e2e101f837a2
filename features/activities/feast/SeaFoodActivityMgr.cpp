/*
 * Runs the orders of cook and diver, from the table to the exchange on the board.
 * LoadMainActivitySeaFoodData fills the orders by role, and each SeaFoodRole on the board holds
 * the index of its current one, which CurOrder looks up. A tap leads through
 * ClickExchangeSeaFoodRole, which swaps materials for gifts and moves the index on. SeaFoodPlay
 * brings the guests, saves their indices and registers everything at program start. Its list of
 * indices outlives the guests, so that one who comes later can still be told where to go on.
 */
#include "features/activities/feast/SeaFoodActivityMgr.h"

#include <map>

#include "engine/animation/Figure.h"
#include "features/activities/schedule/ActivityGuest.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/Menu_ItemsDiscovered.h"
#include "features/guides/GuideManager.h"
#include "features/orders/Guest.h"
#include "features/orders/WantedMark.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/panels/UIUtil.h"

using Manager = SeaFoodActivityMgr;

static LimitedEvent& Feast() { return MainlandActivityManager::eventMgr; }
static bool IsOn() { return Feast().IsTriggle(MainActivityType::SeaFoodActivity); }

static const ActivityGuest& GuestOf(Manager::Role role) {
    static constexpr ActivityGuest guests[]{{CategoryID::MainActivitySeaFoodRoleOne, 1, "TransparentStaticSeaFoodOne"},
                                            {CategoryID::MainActivitySeaFoodRoleTwo, 2, "TransparentStaticSeaFoodTwo"}};
    // Roles count from 1, the table from 0.
    return guests[role - 1];
}

// ---- what they ask for ----

// What each gives, by its column.
static std::vector<std::string> Gifts(int role, int event) {
    using namespace ChainNameManager;
    // The order of these names has to match the columns of OutResourcesCount, since the loader
    // pairs them by index.
    if (role == Manager::Cook)
        return {GetActivityMaterialName(false, 0, 1, 1, event), GetMainActivityResourcesName(event, 4),
                GetMainActivityResourcesName(event, 5)};
    if (role == Manager::Diver)
        return {GetActivityMaterialName(false, 0, 1, 2, event), GetGiftChainName(GiftDifinitionType::人物礼盒, 1),
                GetGiftChainName(GiftDifinitionType::藏宝箱, 2), GetMainActivityNormalGiftName(event)};
    return {};
}

static std::map<int, std::vector<Exchange>> orders;  // by role
void Manager::LoadMainActivitySeaFoodData(const std::string& table) {
    // Rows are appended below, so a second load without this would double the orders.
    orders.clear();
    const int event = Feast().activityDefinition->MainActivityID;
    ReadTables({table}, "CharacterID", [&](const ExcelRow& row) {
        const int role = row["CharacterID"];
        std::vector<int> counts = row["OutResourcesCount"];
        const std::vector<std::string> gifts = Gifts(role, event);
        Exchange order{MaterialOrder::Read(row, event), {}};
        // Pairs counts with gifts as far as both reach. A zero drops the gift but keeps its
        // column: for the cook, counts of 2, 0, 1 give two of the first and one of the third.
        for (size_t i = 0; i < std::min(counts.size(), gifts.size()); ++i)
            if (counts[i] > 0) order.things.emplace_back(gifts[i], counts[i]);
        orders[role].push_back(std::move(order));
    });
}

// Whoever has had all of them asks for one of the last ten.
int Manager::NextOrder(Role role, int done) {
    constexpr int again = 10;
    const int count = int(orders[role].size());
    // With 25 rows, done = 24 gives row 24, and done = 25 draws from 15 to 24. Fewer than ten rows
    // draw from the start, and the inner max keeps the bounds at 0 when there are none. The caller
    // stores the result as the new index, so orders run on from there: after a drawn 17 comes 18.
    return done < count ? done : Globals::RandomInt(std::max(count - again, 0), std::max(count - 1, 0));
}

// Each step depends on the one before. For found, found, missing, missing: the second takes
// isCurrent from the first, the third is neither current nor locked because it follows a found
// one, and the fourth is locked. The first is never locked. A gap leaves a current step on both
// sides of it.
std::vector<Manager::Step> Manager::GetSeaFoodProgressData() {
    std::vector<Step> steps;
    for (const MatchObjectDefinition* each : Feast().MainChain()) {
        const bool isFound = AtlasRedUtils::IsItemDiscoverd(each), isFirst = steps.empty();
        const bool follows = !isFirst && steps.back().isFound;
        if (isFound && follows) steps.back().isCurrent = false;
        steps.push_back(
            {.kind = each, .isFound = isFound, .isCurrent = isFound, .isLocked = !isFound && !isFirst && !follows});
    }
    return steps;
}

// ---- both of them ----

class SeaFoodRole : public Guest {
    DESCRIBED(SeaFoodRole, Guest)
public:
    static const SaveFields<SeaFoodRole> fields;
    // An index into the rows of this role. It is saved with the object, and also in
    // SeaFoodPlay::asked for a guest who isn't on the board.
    int activityRoleCollectCount = 0;  // which order comes now

    static SeaFoodRole* Find(Manager::Role role) {
        DrawnObject* here = GuestOf(role).Here();
        return here ? here->Get<SeaFoodRole>() : nullptr;
    }
    Manager::Role RoleID() const {
        // Only objects of the two guest categories are given this part, so whoever isn't the cook
        // is the diver.
        return Drawn().HasCategory(GuestOf(Manager::Cook).category) ? Manager::Cook : Manager::Diver;
    }

    // All that was asked for is there: it changes hands. Otherwise the panel tells.
    void Tapped() override {
        std::optional<Exchange> order = Manager::GetSeaFoodRoleChargeData(RoleID());
        if (!order || !order->order.IsComplete() || isSeaFoodTween) return Feast().OpenPanel();
        // Room is checked before the exchange so that the player is told why nothing happens; the
        // exchange itself would just return false.
        if (!order->HasRoom()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
        if (Manager::ClickExchangeSeaFoodRole(RoleID())) ShowThanks();
    }
    void ShowThanks() {
        // Has to be set before Play: without a figure, Play calls its end at once, and Rest then
        // clears the flag.
        isSeaFoodTween = true;
        if (RoleID() == Manager::Cook)
            Play("show2", [this] { Play("show1", [this] { Rest(); }); });
        else
            Play("show" + Net(), [this] { Rest(); });
        // Takes the wish away while the thanks are played.
        LookAgain();
    }

protected:
    void Started() override {
        if (RoleID() == Manager::Diver && !Drawn().IsIcon) Play("show" + Net(), [this] { Rest(); });
    }

    // When the last thing that somebody asked for was made, the view goes there.
    void Look() override {
        std::optional<Exchange> order = Manager::GetSeaFoodRoleChargeData(RoleID());
        // An absent order or running thanks pass null, which leaves no wish to show.
        ShowWish(order && !isSeaFoodTween ? &order->order : nullptr);
        // Only the cook sets these marks, but HasCurMaterial asks for both roles, so the diver's
        // materials are covered too.
        if (RoleID() == Manager::Cook) WantedMark::Show(CategoryID::MainActivityDailyMaterial, Manager::HasCurMaterial);
        // As seen starts at -1, the first look always counts as new, even at order 0.
        const bool isNew = std::exchange(seen, activityRoleCollectCount) != activityRoleCollectCount;
        if (isNew && RoleID() == Manager::Diver) Feast().TriggleGuide(2);
        const bool isReady = order && order->order.IsComplete();
        // Goes on only when the order turns from not ready to ready; later looks at a ready order
        // stop here.
        if (std::exchange(wasReady, isReady) || !isReady) return;
        // An order that is complete on the very look that first sees it was not finished by
        // something just made, so the view stays.
        if (!isNew) Run(Call());
        if (RoleID() == Manager::Cook && activityRoleCollectCount == 0) Feast().TriggleGuide(1);
    }

private:
    // First the player sees what he has made.
    Routine Call() {
        co_await WaitSeconds(1.3f);
        // Checked after the wait, since a guide, a panel or a drag may have begun in the meantime
        // and the camera must not move under it.
        if (GuideManager::isGuiding() || UIUtil::HasTopPanel() || MasterObjectMover::Instance()->IsDraggingObject())
            co_return;
        CameraManager::Instance()->SwoopTo(Drawn().Position().x, Drawn().Position().y);
    }
    // The fuller her net, the more orders she has had.
    std::string Net() const { return std::to_string(std::clamp(activityRoleCollectCount, 0, 4)); }
    void Play(const std::string& clip, std::function<void()> ended) {
        auto* figure = Object().GetInChildren<Figure>();
        // Without a figure the end is still called, as the callers rely on it to reach Rest.
        if (!figure) return ended();
        figure->Play(clip, false, {this, std::move(ended)});
    }
    // Ends the thanks and looks again, which brings up the wish of the next order.
    void Rest() {
        isSeaFoodTween = false;
        if (auto* figure = Object().GetInChildren<Figure>())
            figure->Play(RoleID() == Manager::Cook ? "idle" : "idle" + Net(), true);
        LookAgain();
    }

    bool isSeaFoodTween = false;  // thanks
    int seen = -1;
    bool wasReady = false;
};
DESCRIBE(SeaFoodRole)
SAVE_FIELDS(SeaFoodRole, Key(43, &R::activityRoleCollectCount))

bool Manager::IsMainActivitySeaFoodRole2Open() { return SeaFoodRole::Find(Diver) != nullptr; }

// As the table has it.
const Exchange* Manager::CurOrder(Role role) {
    // Gives null while the event is off, the guest is absent or the role has no rows. Otherwise
    // the index is capped at the last row, so one saved with a longer table still finds an order:
    // 12 with 8 rows gives row 7. The pointer leads into the loaded orders and holds until they
    // are loaded again.
    const SeaFoodRole* who = IsOn() ? SeaFoodRole::Find(role) : nullptr;
    if (!who || orders[role].empty()) return nullptr;
    return &orders[role][std::min(size_t(who->activityRoleCollectCount), orders[role].size() - 1)];
}
std::optional<Exchange> Manager::GetSeaFoodRoleChargeData(Role role) {
    const Exchange* row = CurOrder(role);
    if (!row) return std::nullopt;
    // Counting writes into the order, so it is done on a copy and the table stays as it was read.
    Exchange order = *row;
    order.order.Count();
    return order;
}
bool Manager::HasCurMaterial(const std::string& kind) {
    // Uses the bare rows, as only the kinds matter here and the board needn't be counted.
    return std::ranges::any_of(roles, [&](Role role) {
        const Exchange* row = CurOrder(role);
        return row && std::ranges::count(row->order.materials, kind, &MaterialOrder::Material::kind);
    });
}

bool Manager::ClickExchangeSeaFoodRole(Role role) {
    std::optional<Exchange> order = GetSeaFoodRoleChargeData(role);
    SeaFoodRole* who = SeaFoodRole::Find(role);
    // An order exists only if the guest was found, so who can be used once order was checked. The
    // index moves on only after Make has succeeded; a failed exchange leaves the same order.
    if (!order || !order->Make(who->Drawn(), who->Drawn().Position2D())) return false;
    who->activityRoleCollectCount = NextOrder(role, who->activityRoleCollectCount + 1);
    return true;
}

// ---- its course ----

struct SeaFoodPlay {
    static inline bool m_IsShowRole_2 = false;
    static inline std::vector<int> asked;  // which order comes now, from cook and diver

    // True when the guest is there already or could be placed. A newly placed one is told its
    // order at once, as it would otherwise begin at 0.
    static bool Come(Manager::Role role) {
        if (SeaFoodRole::Find(role)) return true;
        if (!GuestOf(role).Come(Feast())) return false;
        TellOrder(role);
        return true;
    }
    static void TellOrder(Manager::Role role) {
        SeaFoodRole* who = SeaFoodRole::Find(role);
        // The list is empty until something was saved or loaded, and then the guest keeps its own
        // index.
        if (who && size_t(role) <= asked.size()) who->activityRoleCollectCount = asked[role - 1];
    }
    static std::vector<int> Asked() {
        // Refreshes the entries of those on the board. An absent guest keeps the last known index,
        // or 0 when the list has just grown.
        asked.resize(std::size(Manager::roles));
        for (Manager::Role role : Manager::roles)
            if (const SeaFoodRole* who = SeaFoodRole::Find(role)) asked[role - 1] = who->activityRoleCollectCount;
        return asked;
    }

    static bool Begin() {
        m_IsShowRole_2 = false;
        // Has to come before Come, which would otherwise hand the new cook the index from an
        // earlier feast.
        asked.clear();
        if (!Come(Manager::Cook)) return false;
        // Only done once the cook stands there, so a failed start leaves the found dishes alone.
        Feast().ForgetMainChain();
        return true;
    }
    // Makes up for guests who are missing, provided the board has a free place. The diver is
    // included only after the first basket was dug.
    static void Visit() {
        for (Manager::Role role : Manager::roles)
            if ((role == Manager::Cook || m_IsShowRole_2) && Board::Instance()->BoardFreeCount() > 0) Come(role);
        Feast().TriggleGuide(0);
    }
    static void End() {
        for (Manager::Role role : Manager::roles) GuestOf(role).Leave(Feast());
        Feast().ToCoins(CategoryID::MainActivityDailyResource);
        Feast().ToCoins(CategoryID::MainActivityDailyMaterial);
        m_IsShowRole_2 = false;
    }

    // The first basket that is dug brings the diver.
    static void TriggleExcavateResourcesGuide(const DrawnObject& dug) {
        // Only the first tap on such a basket counts, and only as long as the diver hasn't been
        // called.
        if (m_IsShowRole_2 || !IsOn() || !dug.HasCategory(CategoryID::SeaFoodAcGuideResources) || dug.m_AllTapNum != 1)
            return;
        // Set whether or not she finds a place now, so that Visit can bring her later.
        m_IsShowRole_2 = true;
        Come(Manager::Diver);
    }
    static void Dig(Component_OnTapBehavior& tap) {
        // Runs before the ordinary dig so that it sees the basket as the tap left it.
        TriggleExcavateResourcesGuide(tap.Owner());
        CustomCalls::FindTap("CustomCall_TapExcacate")(tap);
    }

    static void AddUIProgress(DrawnObject& found) {
        // Finds outside the event or its main chain don't count; each dish found for the first
        // time is worth one point on the track.
        if (!IsOn() || !std::ranges::count(Feast().MainChain(), found.Definition)) return;
        DebugTool::Log("首次发现海鲜盛宴主材料物体 {0}", found.Definition->PrefabName);
        Feast().track.AddExp(1);
    }

    // Filled at program start, which is what registers the entries. The ids in keeps, 17 and 206,
    // are those under which the flag and the indices are saved below.
    static inline const bool joined[]{
        ActivityKind::Join(MainActivityType::SeaFoodActivity, {.begin = Begin,
                                                               .visit = Visit,
                                                               .firstResources = {1},
                                                               .table = "_Data_MainActivity_SeaFood",
                                                               .readTable = Manager::LoadMainActivitySeaFoodData,
                                                               .end = End,
                                                               .keeps = {17, 206}}),
        CustomCalls::AddTap("CustomCall_TapExcacateGuideSeaFood", Dig),
        MainActivityShares::Keep(17, "the diver of the feast", &m_IsShowRole_2),
        MainActivityShares::Keep<std::vector<int>>(206, "orders of the feast", Asked,
                                                   [](const std::vector<int>& saved) {
                                                       // Kept as well as told, because a guest who isn't on
                                                       // the board yet gets the index only when Come places
                                                       // it.
                                                       asked = saved;
                                                       for (Manager::Role role : Manager::roles) TellOrder(role);
                                                   }),
        Menu_ItemsDiscovered::Discovers.Join("dishes", AddUIProgress),
        ObjectParts::Keep<SeaFoodRole>([](const MatchObjectDefinition& kind) {
            return kind.HasCategory({CategoryID::MainActivitySeaFoodRoleOne, CategoryID::MainActivitySeaFoodRoleTwo});
        }),
    };
};
