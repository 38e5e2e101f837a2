// Energy for the first levels of a pass: once some are reached and no more tokens are tapped, it flies to the island's
// bar, all of it at once.
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/passes/BattlePass.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

static constexpr int levels = 10;

struct EnergyRewardDefinition : ModalDialogDefinition {
    explicit EnergyRewardDefinition(PassPeriod& pass) : ModalDialogDefinition("EnergyRewardsPanel"), pass(pass) {}
    // Only a reference is kept while the dialog waits in the queue. That works because the period
    // belongs to its BattlePass, which holds it for its own lifetime.
    PassPeriod& pass;
};

class EnergyRewardPanel : public ModalDialog {
    DESCRIBED(EnergyRewardPanel, ModalDialog)
protected:
    void Fill() override {
        PassPeriod& pass = Told<EnergyRewardDefinition>().pass;
        Parts parts(Object());
        auto& icon = parts.Get<Sprite>("Picture");
        UiAtlasUtils::SetSpriteByAtlas(
            icon, pass.pass.calendar.land == LandType::MainLand ? "ui|Energy" : "ui|EnergyBlue", true);
        constexpr float pulse = 0.75f, toScale = 1.5f;
        Tweens::ScaleTo(icon.Object(), toScale, pulse).Ease(Ease::InOutSine);
        TvSaveLoad::Together together;
        int energy = 0;
        for (int level = 1; level <= levels; ++level) {
            // Asked again here, level by level, because the dialog was queued and what is due may
            // have changed since.
            if (!pass.track.CanReceive(level, TrackSide::Energy)) continue;
            // Level N stands at index N-1. The sum is only for the label: three levels that pay 5,
            // 5 and 10 show "x20", while Receive hands out each level's own share.
            energy += pass.track.levels[size_t(level) - 1].energyItems.front().itemCount;
            pass.track.Receive(level, TrackSide::Energy, icon.Object());
        }
        parts.Text("Count", "x" + Globals::FormatWithCommas(energy));
        TvSaveLoad::AutoSaveLevel();
    }
};
DESCRIBE(EnergyRewardPanel)

static const bool joined = Moments::EachSecond.Join(SecondTurn::Events, "energy of passes", [] {
    constexpr int rest = 3;
    static int exp = 0, seconds = 0;  // how long it has stood there
    PassPeriod* pass = BattlePass::Here();
    if (!pass || pass->isOver) return;
    // The exchange gives the exp of the second before and stores the present one, so any gain
    // starts the count anew. Readings of 100, 130, 130, 130, 130 make seconds 0, 0, 1, 2, 3, and
    // only the last of them gets past the check below.
    seconds = std::exchange(exp, pass->track.totalExp) == pass->track.totalExp ? seconds + 1 : 0;
    if (seconds < rest || UIUtil::MustWait() || Questions::IsGuiding()) return;
    bool isDue = false;
    for (int level = 1; level <= levels; ++level) isDue |= pass->track.CanReceive(level, TrackSide::Energy);
    if (!isDue) return;
    auto energy = std::make_shared<EnergyRewardDefinition>(*pass);
    // While level 1 is unpaid, this is the first energy of the pass; only then, and only at home,
    // does leaving the dialog lead to the pack. It has to be asked before the dialog shows, since
    // Fill receives the level and the answer would be no.
    if (pass->pass.calendar.land == LandType::MainLand && pass->track.CanReceive(1, TrackSide::Energy))
        energy->ConfirmCallback = energy->CloseCallback = [] { GiftPackUtil::Suggest("Coins_Day_Boost"); };
    PopupManager::Show(energy, PopupAdditionMode::ENQUEUE);
});
