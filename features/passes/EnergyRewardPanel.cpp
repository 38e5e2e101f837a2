// Energy for the first levels of a pass: as soon as one is reached, it flies to the island's bar. Several come one
// after the other.
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/passes/BattlePass.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

struct EnergyRewardDefinition : ModalDialogDefinition {
    EnergyRewardDefinition(PassPeriod& pass, int level)
        : ModalDialogDefinition("EnergyRewardsPanel"), pass(pass), level(level) {}
    PassPeriod& pass;
    const int level;
};

class EnergyRewardPanel : public ModalDialog {
    DESCRIBED(EnergyRewardPanel, ModalDialog)
protected:
    void Fill() override {
        const auto& told = Told<EnergyRewardDefinition>();
        const std::vector<RewardDataItem>& energy = told.pass.track.levels[size_t(told.level) - 1].energyItems;
        const bool isHome = told.pass.pass.calendar.land == LandType::MainLand;
        Parts parts(Object());
        parts.Text("Count", fmt::format("x{}", energy.front().itemCount));
        auto& icon = parts.Get<Sprite>("Picture");
        UiAtlasUtils::SetSpriteByAtlas(icon, isHome ? "ui|Energy" : "ui|EnergyBlue", true);
        constexpr float pulse = 0.75f, toScale = 1.5f;
        Tweens::ScaleTo(icon.Object(), toScale, pulse).Ease(Ease::InOutSine);
        TvSaveLoad::Together together;
        told.pass.track.Receive(told.level, TrackSide::Energy, icon.Object());
        TvSaveLoad::AutoSaveLevel();
    }
};
DESCRIBE(EnergyRewardPanel)

static const bool joined = Moments::EachSecond.Join(SecondTurn::Events, "energy of passes", [] {
    PassPeriod* pass = BattlePass::Here();
    if (!pass || pass->isOver || UIUtil::MustWait() || Questions::IsGuiding()) return;
    constexpr int levels = 10;
    for (int level = 1; level <= levels; ++level) {
        if (!pass->track.CanReceive(level, TrackSide::Energy)) continue;
        if (level == 1 && pass->pass.calendar.land == LandType::MainLand)
            PurchaseShopUtils::TryAddShopData("Coins_Day_Boost");
        return PopupManager::Show(std::make_shared<EnergyRewardDefinition>(*pass, level), PopupAdditionMode::ENQUEUE);
    }
});
