/*
 * Switches between 60 and 30 frames per second and draws two gauges for the choice. Toggling
 * redraws the gauges and plays a sound; OnClickSure takes the toggle over into Game, applies the
 * rate and saves. The same rate function is also joined to the load sequence.
 */
#include "features/account/settings/Modal_Battery.h"

#include "engine/host/Frame.h"
#include "engine/host/Log.h"
#include "engine/ui/Label.h"
#include "features/account/settings/Setting.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"

DESCRIBE(Modal_Battery, m_performanceToggle, Battery_Label, FPS_Label, Event_PerformanceToggled)

static void SetApplicationFrameRate() { Frame::targetRate = Game::IsHighPerformance ? 60 : 30; }
static const bool loads = LoadSequence::Join("frame rate", SetApplicationFrameRate);

void Modal_Battery::Fill() {
    m_performanceToggle->Turn(Game::IsHighPerformance);
    ShowGauges();
}

void Modal_Battery::ShowGauges() {
    // The gauges are opposites: high performance shows 6 battery bars and 12 FPS bars, the other
    // choice 12 and 6.
    static const std::string high(12, '|'), low(6, '|');
    bool isHigh = m_performanceToggle->IsOn();
    Battery_Label->SetText(isHigh ? low : high);
    FPS_Label->SetText(isHigh ? high : low);
}

void Modal_Battery::Event_PerformanceToggled() {
    ShowGauges();
    Setting::PlayToggleSound(m_performanceToggle->IsOn());
}

void Modal_Battery::OnClickSure() {
    Game::IsHighPerformance = m_performanceToggle->IsOn();
    SetApplicationFrameRate();
    Setting::Save();
    ModalDialog::OnClickSure();
}

// ---- notches ----

const std::vector<BatterySliderNotch>& BatterySliderNotch::Notches() {
    static const std::vector<BatterySliderNotch> notches = [] {
        constexpr int count = 7;
        std::vector<BatterySliderNotch> made;
        // The first notch is 0, 30 FPS, 17 and 5 bars; the middle one 0.5, 45 FPS, 11 and 11; the
        // last 1, 60 FPS, 5 and 17.
        for (int i = 0; i < count; ++i)
            made.push_back({float(i) / (count - 1), 30 + 5 * i, std::string(size_t(17 - 2 * i), 'I'),
                            std::string(size_t(5 + 2 * i), 'I')});
        return made;
    }();
    return notches;
}

const BatterySliderNotch& BatterySliderNotch::GetNotchForSliderValue(float value) {
    // Sixths aren't exact in a float, hence the tolerance. A value between notches is logged and
    // gets the last one, 60 FPS.
    constexpr float tolerance = 0.0001f;
    for (const BatterySliderNotch& notch : Notches())
        if (std::abs(notch.ApproximateSliderValue - value) < tolerance) return notch;
    Log::Error("Could not find a matching BatterySliderNotch for slider value: {}", value);
    return Notches().back();
}
