// The frame rate in the upper left corner, and behind a run of quick taps there, buttons for the game's speed.
#pragma once

#include "engine/scene/Vector.h"
#include "game/core/Singletons.h"

class MarrickFPS : public Component, public SingleMono<MarrickFPS> {
    DESCRIBED(MarrickFPS, Component)
public:
    std::vector<float> speedArr{0.2f, 0.5f, 1, 2, 3};
    float fpsNum = 0;

    // In pixels from the upper left.
    struct Rect {
        float x, y, width, height;
    };
    struct Layout {
        Rect labRec, speedRect;  // the readout, and the first button
        int fontSize;
    };
    static Layout LayOut(float screenWidth, float screenHeight, int speeds);

    std::string GetSpeedLab() const;

protected:
    void Created() override { Object().SurviveScenes(); }
    void EachFrame() override;

private:
    void CountFrames();
    void ReadTaps(const Rect& readout);
    void Show(const Layout& layout);

    Ref<SceneObject> view;  // made anew in each scene
    int count = 0, touchNum = 0;
    float time = 0;
    double speedTime = 0;
    bool speedBln = false;
};
