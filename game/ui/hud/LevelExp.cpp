/*
 * Shows the island's level and counts its experience up over time. A change of points calls
 * ForceUpdate, which reads the new state and restarts the count that EachFrame then plays. While a
 * flight holds the number such changes are ignored, and CountUp later catches up with all of them
 * in one go.
 */
#include "game/ui/hud/LevelExp.h"

#include "engine/host/Clock.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(LevelExp, expIcon, progressBar, progressText, levelText)

static IslandProgress Read() {
    if (Level* level = Game::CurrentLevel()) return level->GexExp();
    DebugTool::LogError("获取关卡信息为空");
    return {};
}

void LevelExp::ShowExpInfo() {
    // Levels may need less than when the island was saved: such a rise is celebrated with the next points.
    const Level* level = Game::CurrentLevel();
    celebrated = level ? level->curLevel : 0;
    progress = Read();
    countTimer = 1;
    Show(progress.exp);
    if (Hud* hud = Hud::Instance()) hud->OnLevelChanged();
}

void LevelExp::CountUp(float seconds) {
    canUpdateNum = true;
    ForceUpdate();
    // Kept above zero because EachFrame divides by it.
    tweenTime = std::max(seconds, 0.01f);
}

void LevelExp::ForceUpdate() {
    if (!canUpdateNum) return;
    IslandProgress before = std::exchange(progress, Read());
    const int last = std::exchange(celebrated, progress.level);
    if (last > 0 && progress.level > last) Moments::RiseShown(progress.level, last);
    // Less experience than before means a new level began: from 90 points to 10 in the next level,
    // the count runs from 0 to 10 and not backwards.
    countStart = progress.exp < before.exp ? 0 : before.exp;
    countTimer = 0;
}

void LevelExp::EachFrame() {
    if (countTimer >= 1) {
        GuiManager::s_currentlyTickingBonusPoints = false;
        return;
    }
    constexpr float soundGap = 0.08f;  // seconds
    // Sounds are at least 0.08 seconds apart: in a count of one second, going from 0.07 to 0.09
    // crosses a step and may play one.
    int sounds = int(countTimer * tweenTime / soundGap);
    countTimer += Clock::FrameTime() / tweenTime;
    int exp = countTimer < 1 ? countStart + int(float(progress.exp - countStart) * countTimer) : progress.exp;
    if (exp != num && int(countTimer * tweenTime / soundGap) > sounds)
        AudioManager::Instance()->PlayCurrency(CurrencyID::MainLevelExp, Object().Position(), 1);
    Show(exp);
}

void LevelExp::Show(int exp) {
    num = exp;
    levelText->SetText(std::to_string(progress.level));
    progressText->SetText(progress.isMax ? ScriptLocalization::Get("Dialogs/Levelmax")
                                         : fmt::format("{}/{}", exp, progress.needed));
    // A need of zero gives an empty bar instead of a division by zero.
    progressBar->SetValue(progress.isMax ? 1 : progress.needed > 0 ? float(exp) / float(progress.needed) : 0);
}
