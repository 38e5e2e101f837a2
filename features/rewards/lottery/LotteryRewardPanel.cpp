/*
 * Shows the finds of a draw that is already booked, and queues a tip for each refund behind them.
 * Fill() makes a cell for each find, and ShowItem() lets it grow from nothing after a delay that
 * rises with its place. The number still growing is kept in popping, which decides whether a tap
 * hurries them or closes the panel.
 */
#include "features/rewards/lottery/LotteryRewardPanel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "game/assets/AudioManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LotteryRewardPanel, uiGrid, showTime, interval, showEase)

void LotteryRewardDefinition::Show(std::vector<LotteryFind> finds) {
    std::vector<std::shared_ptr<CommomTipDefinition>> tips;
    for (const LotteryFind& find : finds)
        if (find.refund.itemCount > 0) {
            const char* currency = find.refund.currencyID == CurrencyID::Premium ? "Obj/Name/Premium_1_Root"
                                                                                 : "Obj/Name/Category_Coins_Root";
            tips.push_back(std::make_shared<CommomTipDefinition>(
                ScriptLocalization::Format("Dialogs/HomeDecoration_18", find.kind->Name(), find.refund.itemCount,
                                           ScriptLocalization::Get(currency))));
        }
    // The tips are built before this line because the finds are moved away here. The popup enters
    // the queue first, so the tips come after it.
    auto popup = std::make_shared<LotteryRewardDefinition>(std::move(finds));
    PopupManager::Show(popup->SetShowOrder(false), PopupAdditionMode::ENQUEUE);
    for (const auto& tip : tips) PopupManager::Show(tip->SetShowOrder(false), PopupAdditionMode::ENQUEUE);
}

void LotteryRewardPanel::Fill() {
    AudioManager::Instance()->PlayByClipName("SFX_Lottery_Draw");
    popping = 0;
    // The counter is also the index: the first cell gets 0 and no delay. With the times in the
    // header the tenth waits 0.9 seconds and is done after 1.4.
    uiGrid->Show(Told<LotteryRewardDefinition>().finds,
                 [this](Parts item, const LotteryFind& find) { ShowItem(item, find, popping++); });
}

// A quality is one below the rarity.
void LotteryRewardPanel::ShowItem(Parts item, const LotteryFind& find, int index) {
    const int quality = find.kind->Rarity ? int(find.kind->Rarity->Rareness) - 1 : 0;
    const Color color = LotteryUtil::ColorOf(quality);
    UiAtlasUtils::SetCreateItemSpriteByType(item.Get<Sprite>("Icon"), find.kind, 230, SpriteSizeType::WidthAndHeight);
    item.Get<Sprite>("Glow").color = color;
    item.Text("Name", find.kind->Name());
    item.Get<Sprite>("Plate").color = color;
    item.Shown("New", find.isNew);
    item.Shown("Owned", find.refund.itemCount > 0);
    item.Text("Owned/Count", "+" + Globals::FormatWithCommas(find.refund.itemCount));
    for (int i = 0; i < 3; ++i) item.Shown(fmt::format("Type_{}", i), false);

    // Qualities 0 and 1 give grade 0, 2 and 3 give 1, and higher ones 2. A rareness of 4 is
    // quality 3, so it shows Type_1 and plays SFX_Lottery_Find_2.
    const int grade = quality < 2 ? 0 : quality < 4 ? 1 : 2;
    // The cell starts at no size, so it can't be seen while it waits for its turn.
    item.whole.SetLocalScale({0, 0, 1});
    Tweens::ScaleTo(item.whole, 1, showTime)
        .Ease(showEase)
        .Delay(interval * float(index))
        .OnEnd(this, [this, item, grade] {
            --popping;
            item.Shown(fmt::format("Type_{}", grade), true);
            AudioManager::Instance()->PlayByClipName(fmt::format("SFX_Lottery_Find_{}", grade + 1));
        });
}

void LotteryRewardPanel::OnClickClose() {
    if (popping == 0) return ModalDialog::OnClickClose();
    // popping falls only in the ends of the tweens, so completing them has to run those ends. Once
    // it is 0, the next tap closes the panel.
    for (int i = 0; i < uiGrid->Count(); ++i) Tweens::Complete(*(*uiGrid)[i]);
}
