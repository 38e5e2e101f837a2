/*
 * Holds separate tools that share only SetText, which passes over labels that aren't set. One
 * burns time until frames are slow enough, one times scene loads across frames, one taps its
 * object each frame, and one takes a screenshot with parts of the interface hidden. The last stops
 * the game's time first and removes itself when done.
 */
#include "game/devtools/SpeedTests.h"

#include <numeric>

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/Files.h"
#include "engine/text/Date.h"
#include "engine/text/Text.h"
#include "engine/ui/UIRoot.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/hud/Component_Ui_Button_ScrollLock.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/LevelExp.h"

DESCRIBE(LowFramerateSimulator, m_targetFPS, m_lagSpikeEveryNSeconds, m_labelTarget, m_labelFPSAvg,
         m_labelTimeWasterLoops)
DESCRIBE(PerfTest_LoadScene, _sceneList, _textStopwatchLabel, _textStopwatch, _textButton, GoToNextScene)
DESCRIBE(DebugAutoTapper, On)
DESCRIBE(ScreenshotSetCapture)
DESCRIBE(TimescaleOverride, ShouldLogTime)

static void SetText(const Ref<Label>& label, const std::string& text) {
    if (label) label->SetText(text);
}

// ---- a low frame rate ----

int LowFramerateSimulator::NextLoops(int loops, float framesPerSecond, float target) {
    // Moves one step per frame towards the target and rests within 3 percent of it. With a target
    // of 5, a rate of 10 adds 10000 loops, 5.1 changes nothing, and 4 takes 10000 away, but never
    // below zero.
    constexpr int K_LOOP_DELTA = 10000;
    constexpr float K_ALLOWED_VARIANCE = 0.03f;
    if (std::abs(1 - framesPerSecond / target) <= K_ALLOWED_VARIANCE) return loops;
    return framesPerSecond > target ? loops + K_LOOP_DELTA : std::max(loops - K_LOOP_DELTA, 0);
}

static void WasteTime(int loops) {
    for (int i = 0; i < loops; ++i) Globals::RandomFloat(), Globals::RandomFloat();
}

void LowFramerateSimulator::EachFrame() {
    constexpr size_t K_LIST_SIZE = 10;
    constexpr int spike = 60;
    const float seconds = Clock::UnscaledFrameTime();
    // Both rates below divide by the frame's length.
    if (seconds <= 0) return;
    if (m_recentFrameTimes.size() >= K_LIST_SIZE) m_recentFrameTimes.pop_front();
    m_recentFrameTimes.push_back(seconds);
    // This average of up to ten frames is for the label alone; the loops are steered by the latest
    // frame, so they react at once.
    const float average =
        float(m_recentFrameTimes.size()) / std::accumulate(m_recentFrameTimes.begin(), m_recentFrameTimes.end(), 0.0f);
    m_numWasterLoops = NextLoops(m_numWasterLoops, 1 / seconds, m_targetFPS);
    const bool hasSpikes = m_lagSpikeEveryNSeconds > 0;
    if (hasSpikes) {
        // A changed setting restarts the timer with the new interval; otherwise the timer runs on.
        // Comparing with OriginalTime spares a separate note of the last setting.
        if (m_spikeTimer.OriginalTime() != m_lagSpikeEveryNSeconds)
            m_spikeTimer.Set(m_lagSpikeEveryNSeconds);
        else
            m_spikeTimer.Update(seconds);
    }
    WasteTime(m_numWasterLoops);
    if (hasSpikes && m_spikeTimer.Done()) {
        // A spike repeats the frame's own waste 60 times: at 20000 loops, that is 1.2 million
        // more.
        for (int i = 0; i < spike; ++i) WasteTime(m_numWasterLoops);
        m_spikeTimer.Reset();
    }
    SetText(m_labelTarget, Numbers::ToText(m_targetFPS));
    // Cuts to one decimal without rounding: 5.18 shows as 5.1.
    SetText(m_labelFPSAvg, Numbers::ToText(std::trunc(average * 10) / 10));
    SetText(m_labelTimeWasterLoops, std::to_string(m_numWasterLoops));
}

// ---- how long scenes take ----

void PerfTest_LoadScene::Created() { Object().SurviveScenes(); }
void PerfTest_LoadScene::Started() {
    SetText(_textStopwatchLabel, "");
    SetText(_textStopwatch, "");
    ShowNext();
}

std::string PerfTest_LoadScene::Name(int index) const {
    // The index wraps around, so the name that follows the last scene is the first one's.
    return _sceneList.empty() ? "" : Text::Replace(_sceneList[size_t(index) % _sceneList.size()], "perftest_", "");
}
void PerfTest_LoadScene::ShowNext() { SetText(_textButton, Name(_sceneIndex + 1)); }

void PerfTest_LoadScene::EachFrame() {
    // The flag was set in the frame that called Load, so the time runs from that call to this
    // component's next frame. The report comes before a new request is handled, which would
    // overwrite both the start time and the index.
    if (std::exchange(_didLoadNextScene, false)) {
        const int64_t milliseconds = Numbers::Round((Clock::SinceStart() - started) * 1000);
        Log::Info("  >> scene load time: {}", milliseconds);
        SetText(_textStopwatchLabel, fmt::format("Time to load {}:", Name(_sceneIndex)));
        SetText(_textStopwatch, fmt::format("{} ms", milliseconds));
        ShowNext();
    }
    if ((!_goToNextScene && !Input::KeyWentDown("N")) || _sceneList.empty()) return;
    _goToNextScene = false;
    _sceneIndex = (_sceneIndex + 1) % int(_sceneList.size());
    const std::string& scene = _sceneList[size_t(_sceneIndex)];
    Log::Info("Loading scene: {}", scene);
    if (Game::IsLoaded()) Game::Instance()->SaveCurrentSceneAndPlayerData();
    // Taken after saving, so that the save doesn't count as load time.
    started = Clock::SinceStart();
    Scene::Load(scene);
    _didLoadNextScene = true;
}

// ---- taps ----

void DebugAutoTapper::Started() {
    tapped = Get<DrawnObject>();
    if (tapped) return;
    DebugTool::LogError(
        "The DebugAutoTapper needs to be added to an object that has a DrawnObject component, since it calls into the "
        "Tap() method on it.");
    Destroy();
}
void DebugAutoTapper::EachFrame() {
    if (On && tapped) tapped->Tapped();
}

// ---- a picture ----

void ScreenshotSetCapture::Started() {
    Clock::SetTimeScale(0);
    Run(Capture());
}

Routine ScreenshotSetCapture::Capture() {
    std::vector<Ref<SceneObject>> hidden;
    auto hide = [&](SceneObject* part) {
        // Only parts that were active are noted, so the end of the capture doesn't switch on what
        // was off before.
        if (!part || !part->IsActive()) return;
        part->SetActive(false);
        hidden.push_back(part);
    };
    if (Game::InLevelOrHome()) {
        hide(HudButton::Find("atlasObj"));
        hide(HudButton::Find("devConsoleBtn"));
        if (LevelExp* points = Scene::FindFirst<LevelExp>()) hide(&points->Object());
        if (auto lock = Component_Ui_Button_ScrollLock::Instance()) hide(&lock->Object());
    }
    // What developers alone see.
    SceneObject& screen = UIRoot::Instance()->Object();
    for (const char* part : {"Console", "FrameRate"}) hide(screen.Find(part));
    // The parts must be hidden before this wait, so that the frame that gets saved is drawn
    // without them.
    co_await EndOfFrame();

    // Colons can't stand in Windows file names, so the time is written with dashes.
    const std::filesystem::path file =
        Files::DataFolder() / ("Screenshot " + Text::Replace(Date::Now().ToText().substr(0, 19), ":", "-") + ".png");
    if (Screen::Save(file))
        Log::Info("{}", file.string());
    else
        Log::Error("{} can't be written", file.string());
    Clock::SetTimeScale(1);
    for (SceneObject* part : hidden)
        if (part) part->SetActive(true);
    Destroy();
}
