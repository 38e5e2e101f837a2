/*
 * Writes the seconds left as text, asking the stored function each frame but touching the label
 * only when the whole second changes.
 */
#include "game/ui/widgets/CountdownLabel.h"

#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "game/core/ExtensionUtils.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(CountdownLabel, term)

void CountdownLabel::CountTo(const TimeStamp& deadline, Callback<> atEnd) {
    Count([deadline] { return deadline.SecondsLeft(); }, std::move(atEnd));
}

void CountdownLabel::Count(std::function<double()> left, Callback<> atEnd) {
    secondsLeft = std::move(left);
    ended = std::move(atEnd);
    // No clamped value equals -1, so the next frame writes even a zero.
    shown = -1;
    Object().SetActive(true);
}

void CountdownLabel::EachFrame() {
    if (!secondsLeft) return;
    // Rounded up, 0.2 still shows 1; zero means the time is over.
    int left = std::max(0, int(std::ceil(secondsLeft())));
    if (left == shown) return;
    shown = left;
    constexpr int day = 24 * 3600;
    std::string time = left < day ? ExtensionUtils::ParseTimer(left) : ExtensionUtils::ParseTimerByUnit(left, true);
    Get<Label>()->SetText(term.empty() ? time : Text::Format(ScriptLocalization::Get(term), time));
    // Emptied before the call, so that the callback may start a new count with its own.
    if (left == 0) std::exchange(ended, {})();
}
