// Small panels shown by name outside the queue of dialogs, one over the other, as the guides do.
//
//     PopPanelBase::ShowPopPanel("Guide/GuideMergePop", layer, {.canAutoClose = false});
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class PopPanelBase : public Component {
    DESCRIBED(PopPanelBase, Component)
public:
    struct Options {
        bool showBackdrop = true;
        bool canAutoClose = true;  // by the back key
    };
    // None when there is no such template.
    static PopPanelBase* ShowPopPanel(const std::string& name, SceneObject* parent, Options options);
    static void ClosePopPanel(const std::string& name);
    static PopPanelBase* GetPopPanelByName(const std::string& name) { return FindLiving(cachePops, name); }
    static PopPanelBase* CurrentPopPanel();  // the front one, or none

    std::string PanelName;
    bool canAutoClose = true;
    bool hideDestroy = false;  // it isn't kept for the next time

    virtual void HideSelf();
    void DestrySelf();

protected:
    virtual void _OnUpdate() {}

    void Created() override;
    void Enabled() override;
    void Started() override;
    void EachFrame() override;
    void Disabled() override;
    void Destroyed() override { ClearUIInfo(); }

private:
    static void ShowBackDrop();
    void ClearUIInfo();

    static inline std::vector<Ref<PopPanelBase>> showPops;  // the front one last
    static inline std::map<std::string, Ref<PopPanelBase>> cachePops;
    static inline Ref<SceneObject> _screenBackdrop;
    bool _justCreated = true;  // the key that opened it doesn't close it
};
