/*
 * Shows one lottery at a time, or the magic tab, and passes taps on to LotteryBase, which does the
 * drawing and paying. Fill() reads everything anew from the lottery of the current tab and
 * remembers it in shown, which the pictures, the buttons and the update work with. After a draw, a
 * visit to the points shop or the end of a countdown, Refresh() brings counts and prices up to
 * date. The pictures change by themselves, on a clock that runs from frame to frame.
 */
#include "features/rewards/lottery/LotteryPanel.h"

#include "engine/host/Clock.h"
#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/account/ServiceUtils.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/rewards/lottery/LotteryDetailPanel.h"
#include "features/rewards/lottery/LotteryPointsPop.h"
#include "features/rewards/lottery/LotteryRewardPanel.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/coin/CoinShopPop.h"
#include "features/shops/purchases/PurchaseShopPanel.h"
#include "game/core/Globals.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Currencies.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LotteryPanel, decorateInterVal, transitionTime, OnClickDetail, OnClickPointsBtn, OnClickShowPremiumPanel,
         OnClickShowCoinPanel)

// ---- its tabs ----

enum LotteryTab { limitTabIndex, magicTabIndex, premiumTabIndex, coinTabIndex };

const LotteryBase* LotteryPanel::OfTab(int tab) {
    using enum LotteryType;
    // Tabs stand in another order than LotteryType, so they are matched by pairs: tab 0 is
    // Limit_Draw, which is the last of the types. The magic tab has no lottery and gets a null
    // pointer.
    static constexpr std::pair<int, LotteryType> tabs[]{
        {limitTabIndex, Limit_Draw}, {premiumTabIndex, Premium_Draw}, {coinTabIndex, Coin_Draw}};
    for (auto [index, type] : tabs)
        if (index == tab) return &LotteryBase::Of(type);
    return nullptr;
}

bool LotteryPanel::GetIsActiveAtIndex(int tab) const {
    // The magic tab is settled first, because OfTab() has nothing for it that could be asked for
    // data.
    if (tab == magicTabIndex) return VipBattlePass::vip.haveDownLoadRes && VipBattlePass::vip.running.IsInTime();
    return OfTab(tab)->Data();
}
bool LotteryPanel::TabRedShow(int tab) const { return OfTab(tab) && OfTab(tab)->HaveFreeDraw(); }

// ---- it comes and goes ----

void LotteryPanel::Open() { UIUtil::OpenView(UIUtil::GetNormalUIPanel("LotteryPanel")); }

void LotteryPanel::Created() {
    SlidingPanel::Created();
    const Parts parts(*dialog);
    // Both buttons ask for a single draw. LotteryBase::Draw() decides whether it is free, so a
    // free draw that has come due meanwhile is used even from the button with the price.
    for (const char* one : {"Lottery/Free", "Lottery/One"}) parts.OnClick(one, [this] { Draw(1); });
    parts.OnClick("Lottery/Ten", [this] { Draw(10); });
}

// Where a draw is free he needn't look for it.
void LotteryPanel::OnShow() {
    // It counts down and the last match stays, so the lowest tab wins: with free draws at coins
    // (3) and premium (2), tab 2 opens. With none, the tab stays as it was. The choice has to be
    // made before the base class shows the panel.
    for (int tab = coinTabIndex; tab >= 0; --tab)
        if (GetIsActiveAtIndex(tab) && TabRedShow(tab)) currentTabIndex = tab;
    SlidingPanel::OnShow();
}
// This stops the change of pictures in _OnUpdate(), and makes the next Fill() begin with the first
// picture again.
void LotteryPanel::Closed() { shown = nullptr; }

// ---- what it shows ----

void LotteryPanel::Fill() {
    const Parts parts(*dialog);
    const LotteryBase* lottery = OfTab(Tab());
    const LotteryInfoData* data = lottery ? lottery->Data() : nullptr;
    parts.Shown("Lottery", data);
    parts.Shown("Magic", Tab() == magicTabIndex);
    if (const VipPassInfo* pass = VipBattlePass::vip.Info(); pass && !pass->eventTitle.empty())
        parts.Term("Tabs/Magic/Text", pass->eventTitle);
    if (!data) return;
    // The slides start over only when the lottery has changed, not at each Refresh(). The exchange
    // comes first because ShowSlide() reads shown.
    if (std::exchange(shown, lottery) != lottery) ShowSlide(0);
    if (const LotteryInfoData* limited = LotteryUtil::CurLimitData(); limited && !limited->nameKey.empty())
        parts.Term("Tabs/Limit/Text", limited->nameKey);

    const int misses = lottery->NextGuarateedValue();
    parts.Shown("Lottery/Best/Certain", data->qualities.size() > 1);
    if (data->qualities.size() > 1) {
        // The second best quality is the least that the certain draw gives. After 6 misses the
        // text tells of 3 more, and at 0 it changes to the one for certainty. The size is tested
        // above, since a single quality has none below it.
        const std::string good = LotteryUtil::GetTypeColor(data->qualities[data->qualities.size() - 2]);
        parts.Text(
            "Lottery/Best/Certain",
            ScriptLocalization::Format(misses > 0 ? "Dialogs/HomeDecoration_3" : "Lottery/CertainNow", good, misses));
    }
    parts.Text("Lottery/Best/Left",
               ScriptLocalization::Format("Lottery/Left", Globals::FormatWithCommas(lottery->TodayDrawLeftCount()),
                                          Globals::FormatWithCommas(LotteryBase::MaxDailyDrawCount)));

    UiAtlasUtils::SetCurrenySprite(parts.Get<Sprite>("Lottery/Tickets/Icon"), lottery->ticket);
    parts.Text("Lottery/Tickets/Count", std::to_string(Currencies::GetCurrencyAmount(lottery->ticket)));
    const CurrencyID points = lottery->GivingPoints().points;
    UiAtlasUtils::SetCurrenySprite(parts.Get<Sprite>("Lottery/Points/Icon"), points);
    parts.Text("Lottery/Points/Count", std::to_string(Currencies::GetCurrencyAmount(points)));

    ShowFreeDraws(*lottery);
    parts.Get<PriceTag>("Lottery/One").Show(lottery->PriceOf(1));
    parts.Get<PriceTag>("Lottery/Ten").Show(lottery->PriceOf(10));
}

// When the next free draw comes, or the lottery ends.
void LotteryPanel::ShowFreeDraws(const LotteryBase& lottery) {
    const Parts parts(*dialog);
    const bool isFree = lottery.HaveFreeDraw();
    parts.Shown("Lottery/Free", isFree);
    parts.Shown("Lottery/One", !isFree);
    auto& timer = parts.Get<CountdownLabel>("Lottery/Time");
    if (lottery.type == LotteryType::Limit_Draw) {
        timer.term = "Lottery/Ends";
        // Once the time is over the panel moves to the premium tab, as this lottery has nothing
        // more to show.
        return timer.Count(
            [] { return (ServiceUtils::Instance()->LimitLotteryEndTime - TvDate::Now()).TotalSeconds(); },
            {this, [this] { OpenTab(currentTabIndex = premiumTabIndex); }});
    }
    const bool waits = lottery.SecondsToFreeDraw() > 0 && lottery.TodayFreeDrawLeftCount() > 0;
    parts.Shown("Lottery/Time", waits);
    if (waits) {
        timer.term = "Lottery/NextFree";
        // The lottery is held by reference, which works because it is an entry of the static list.
        // Refresh() at the end swaps the priced button for the free one.
        timer.Count([&lottery] { return lottery.SecondsToFreeDraw(); }, {this, [this] { Refresh(); }});
    }
    // When free draws are as many as the draws of a day, as with premium, their count would say
    // nothing new. A smaller allowance is shown as what is left and the whole.
    parts.Text("Lottery/Free", lottery.freeADay < LotteryBase::MaxDailyDrawCount
                                   ? ScriptLocalization::Format("Dialogs/HomeDecoration_2",
                                                                lottery.TodayFreeDrawLeftCount(), lottery.freeADay)
                                   : ScriptLocalization::Get("Lottery/Free"));
}

// The next picture fades in over the one before.
void LotteryPanel::ShowSlide(size_t index) {
    const std::vector<std::string>& pictures = shown->Data()->decoratePath;
    SceneObject& stage = Parts(*dialog)["Lottery/Stage"];
    // The children are copied before the new picture joins them, so that clear takes away only the
    // older ones. A Ref may have lost its object by then, hence the test in the loop.
    const std::vector<Ref<SceneObject>> before(stage.Children().begin(), stage.Children().end());
    auto clear = [before] {
        for (const Ref<SceneObject>& each : before)
            if (each) each->Destroy();
    };
    slideTime = 0;
    slideIndex = pictures.empty() ? 0 : index % pictures.size();
    SceneObject* slide = pictures.empty() ? nullptr : Templates::Make(pictures[slideIndex], &stage);
    // Only a fresh start passes 0, and it replaces the pictures at once. After the last of three
    // pictures the index is 3, which wraps to picture 0 above but still fades in here.
    if (!slide || index == 0) return clear();
    slide->Get<Widget>()->color.a = 0;
    Tweens::FadeTo(*slide, 1, transitionTime).OnEnd(slide, clear);
}

void LotteryPanel::_OnUpdate() {
    if (!shown || (slideTime += Clock::FrameTime()) < decorateInterVal) return;
    slideTime = 0;
    // The lottery may have ended since the last Fill(), so its data is asked for again. A single
    // picture just stays.
    if (const LotteryInfoData* data = shown->Data(); data && data->decoratePath.size() > 1) ShowSlide(slideIndex + 1);
}

// ---- what can be done ----

void LotteryPanel::Draw(int count) {
    // Taps are ignored while the panel is still moving, or when no lottery has been filled in yet.
    if (isShowTween || !shown) return;
    std::vector<LotteryFind> finds = shown->Draw(count);
    if (finds.empty()) return;
    LotteryRewardDefinition::Show(std::move(finds));
    Refresh();
}

// Inside the class the member Open() hides this one, so calls there need the leading colons.
static void Open(const std::shared_ptr<ModalDialogDefinition>& dialog) {
    PopupManager::Show(dialog->SetShowOrder(false), PopupAdditionMode::STACK);
}

void LotteryPanel::OnClickDetail() {
    if (shown) ::Open(std::make_shared<LotteryDetailDefinition>(*shown));
}
void LotteryPanel::OnClickPointsBtn() {
    if (!shown) return;
    auto offers = std::make_shared<LotteryPointsDefinition>(shown->GivingPoints());
    offers->SetCallbacks({}, {this, [this] { Refresh(); }});
    ::Open(offers);
}
void LotteryPanel::OnClickShowPremiumPanel() {
    ::Open(std::make_shared<PremiumShopDefinition>(&Parts(*dialog).Get<Component_CurrencyBar>("Purse/Gems")));
}
void LotteryPanel::OnClickShowCoinPanel() {
    ::Open(std::make_shared<CoinShopDefinition>(&Parts(*dialog).Get<Component_CurrencyBar>("Purse/Coins")));
}
