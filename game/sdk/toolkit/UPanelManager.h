// The toolkit's own panels: one goes back to the one before. The game's panels are UIUtil's; nothing opens these yet.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/core/Singletons.h"

// On the root of each panel's template, "UIPrefabs/NAME".
class UVisualPanel : public Component {
    DESCRIBED(UVisualPanel, Component)
public:
    bool isPopup = false;        // it lies over the panel before, which stays open
    bool canReturn = true;       // the way back leads through it once it is hidden
    bool destoryOnLoad = false;  // it goes when the scene changes
    Callback<> specialBackFunction;
};

class UPanelManager : public Component, public USingletonMono<UPanelManager> {
    DESCRIBED(UPanelManager, Component)
public:
    bool OpenPanel(const std::string& name);  // false without such a template
    void HidePanel(const std::string& name, bool destroy = false);
    void PanelReturn();
    void CleanUIPanel(const std::string& name);  // back to this one, or the first
    void DestroyAllPanel();                      // all are hidden; those that go with their scene go

    bool IsPanelShown(const std::string& name) const;  // or lies on the way back
    std::string TopPanelName() const { return mShownPanelStack.empty() ? "" : mShownPanelStack.back(); }
    SceneObject* GetShownPanel(const std::string& name) const;

private:
    UVisualPanel* PanelOf(const std::string& name) const;
    void Forget(const std::string& name) { std::erase(mShownPanelStack, name); }

    Ref<SceneObject> normalParent, popupParent;  // the second one in front
    std::map<std::string, Ref<SceneObject>> panels;
    std::vector<std::string> mShownPanelStack;
};
