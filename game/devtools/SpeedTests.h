// Small components that stress the game or time it. Testers add them by hand: "AddComponent CheatManager
// LowFramerateSimulator".
#pragma once

#include <deque>

#include "engine/ui/Label.h"
#include "game/core/time/Timer.h"

class DrawnObject;

// Wastes time until the frame rate is as low as wanted, and now and then much more.
class LowFramerateSimulator : public Component {
    DESCRIBED(LowFramerateSimulator, Component)
public:
    float m_targetFPS = 5;
    float m_lagSpikeEveryNSeconds = 0;  // 0: none
    Ref<Label> m_labelTarget, m_labelFPSAvg, m_labelTimeWasterLoops;

    // How many loops a frame of that length leads to.
    static int NextLoops(int loops, float framesPerSecond, float target);

protected:
    void EachFrame() override;

private:
    std::deque<float> m_recentFrameTimes;
    Timer m_spikeTimer{0};
    int m_numWasterLoops = 0;
};

// Loads one scene after the other, at the N key or its button, and tells how long each takes.
class PerfTest_LoadScene : public Component {
    DESCRIBED(PerfTest_LoadScene, Component)
public:
    std::vector<std::string> _sceneList;
    Ref<Label> _textStopwatchLabel, _textStopwatch, _textButton;
    void GoToNextScene() { _goToNextScene = true; }

protected:
    void Created() override;
    void Started() override;
    void EachFrame() override;

private:
    std::string Name(int index) const;
    void ShowNext();

    int _sceneIndex = -1;
    bool _goToNextScene = false, _didLoadNextScene = false;
    double started = 0;
};

// Taps the board object that it lies on, each frame.
class DebugAutoTapper : public Component {
    DESCRIBED(DebugAutoTapper, Component)
public:
    bool On = false;

protected:
    void Started() override;
    void EachFrame() override;

private:
    Ref<DrawnObject> tapped;
};

// Holds the game, hides what covers the board, and takes a picture: it lies beside the player's data.
class ScreenshotSetCapture : public Component {
    DESCRIBED(ScreenshotSetCapture, Component)

protected:
    void Started() override;

private:
    Routine Capture();
};

// Only carries a switch.
class TimescaleOverride : public Component {
    DESCRIBED(TimescaleOverride, Component)
public:
    bool ShouldLogTime = false;
};
