// The loading screen: a bar, a text that changes now and then, and how a download comes along. Once all is loaded it
// enters the first level.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/time/Timer.h"

class GameLoader : public Component {
    DESCRIBED(GameLoader, Component)
public:
    // None outside the loading scene.
    static GameLoader* Instance() { return instance; }
    // By the main camera: wide screens or those as high as a tablet's.
    static bool UseAspect16x9();
    static bool UseAspect4x3() { return !UseAspect16x9(); }

    void SetLoadProgressTo(float share);  // the bar hides at 0
    // Stays in place of the changing texts; an empty one gives way to them.
    void SetLoadingTextOverride(const std::string& text);

    void ShowServerLoadPro(bool on);
    void UpdateServerLoadPro(float megabytes, float allMegabytes);
    void UpdateServerLoadSpeed(float megabytesPerSecond);

protected:
    void Created() override;
    void EachFrame() override;
    void Destroyed() override;

private:
    void LoadLevelOrWorld();

    static inline Ref<GameLoader> instance;
    Ref<Slider> m_loadProgressBar;
    Ref<Label> m_loadingText, m_LoadServerResPro, m_LoadServerResSpeed;
    Timer m_loadingTextTimer{3.2f};
    std::string m_loadingTextOverride;
    bool m_loadTriggered = false;
};
