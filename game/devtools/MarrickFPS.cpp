/*
 * Shows the frame rate and, while switched on, a row of buttons that set the time scale. Each
 * frame it counts, works out a layout from the current screen size, reads taps against that layout
 * and then draws, so a tap that flips the switch shows in the same frame.
 */
#include "game/devtools/MarrickFPS.h"

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "engine/resources/Templates.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/UIRoot.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(MarrickFPS, speedArr)

MarrickFPS::Layout MarrickFPS::LayOut(float screenWidth, float screenHeight, int speeds) {
    // At 1920 x 1080 with five speeds, the readout is 345.6 x 86.4 at 21.6 from both edges, with
    // font size 83. The first button is 240 x 108 at (480, 36); the three spare widths in the
    // division leave room at the sides.
    const bool isWide = screenWidth > screenHeight;
    const float width = screenWidth * (isWide ? 0.18f : 0.21f), height = width * 0.25f, edge = height * 0.25f;
    const float buttonWidth = float(int(screenWidth) / (speeds + 3)),
                buttonHeight = float(int(screenHeight) / (isWide ? 10 : 20));
    return {{edge, edge, width, height},
            {buttonWidth * 2, buttonHeight / 3, buttonWidth, buttonHeight},
            int(std::lround(width * 12 / 50))};
}

std::string MarrickFPS::GetSpeedLab() const {
    return speedBln ? "\nTS:" + Numbers::ToText(Clock::TimeScale()) : std::string();
}

void MarrickFPS::EachFrame() {
    CountFrames();
    const Layout layout = LayOut(float(Screen::Width()), float(Screen::Height()), int(speedArr.size()));
    ReadTaps(layout.labRec);
    Show(layout);
}

void MarrickFPS::CountFrames() {
    constexpr float span = 0.5f;
    ++count;
    time += Clock::UnscaledFrameTime();
    if (time < span) return;
    fpsNum = float(count) / span;
    count = 0;
    // Taking off the span instead of zeroing carries the excess into the next half second.
    time -= span;
}

void MarrickFPS::ReadTaps(const Rect& readout) {
    constexpr double quick = 0.5;
    constexpr int needed = 3;
    const auto& touches = Input::Touches();
    const bool isTouch = touches.size() == 1 && touches[0].phase == TouchPhase::Began;
    if (!isTouch && !Input::WentDown()) return;
    const Vec2 place = isTouch ? touches[0].position : Input::MousePosition();
    // The time is stored before the test, so each press is measured from the one before it. A
    // press after a pause isn't counted: from zero, the switch takes four presses.
    const double last = std::exchange(speedTime, Clock::SinceStart());
    if (speedTime - last > quick) return;
    // The area reaches to twice the readout's right and lower edges. Presses count y from the
    // bottom, the layout from the top, hence the subtraction.
    if (place.x >= 2 * (readout.x + readout.width) ||
        place.y <= float(Screen::Height()) - 2 * (readout.y + readout.height)) {
        touchNum = 0;
        return;
    }
    if (++touchNum < needed) return;
    touchNum = 0;
    speedBln = !speedBln;
}

void MarrickFPS::Show(const Layout& layout) {
    UIRoot* root = UIRoot::Instance();
    if (!view && root) view = Templates::Make("FrameRate", &root->Object());
    if (!view) return;
    const float unit = float(UIRoot::screenHeight) / float(Screen::Height());
    const Vec2 corner{root->Area().min.x, root->Area().max.y};
    auto place = [&](SceneObject& object, const Rect& rect) {
        object.Get<Widget>()->SetSize(int(rect.width * unit), int(rect.height * unit));
        object.SetLocalPosition(corner + Vec2{rect.x, -rect.y} * unit);
        object.Get<Label>()->size = float(layout.fontSize) * unit;
    };
    SceneObject& readout = *view->Find("Readout");
    place(readout, layout.labRec);
    std::string text = fmt::format("{}:{}", speedBln ? "F" : "FPS", Numbers::Round(fpsNum));
    if (speedBln) text += " T:" + Numbers::ToText(Clock::TimeScale());
    readout.Get<Label>()->SetText(text);

    SceneObject& speeds = *view->Find("Speeds");
    // The buttons are built only when the switch and their visibility differ, not each frame.
    if (speeds.IsActive() == speedBln) return;
    speeds.SetActive(speedBln);
    Rect at = layout.speedRect;
    speeds.Get<Rows>()->Show(speedArr, [&](Parts button, float speed) {
        place(button.whole, at);
        at.x += at.width * 1.1f;
        button.whole.Get<Label>()->SetText(Numbers::ToText(speed));
        button.OnClick("", [speed] { Clock::SetTimeScale(speed); });
    });
}
