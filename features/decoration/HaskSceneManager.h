// What the home-decoration island shows beside its board: the wallpapers, and the ring that fills during a long press.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

class DrawnObject;

class HaskSceneManager : public SingletonMgr<HaskSceneManager> {
public:
    void ClearScene() {}
    void ResetClickPaperState() {}  // wallpapers that were only tried go
    void CreatWallpapers() { UNBUILT("wallpapers"); }
    void ShowHaskEditorProgress(DrawnObject& over) {}
    void UpdateHaskEditorProgress(float share) {}
    void CloseHaskEditorProgress() {}
};
