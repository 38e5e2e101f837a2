// What shows a look on the board: of a character or a house, and of what lies in the sea.
#pragma once

#include <optional>
#include <string>

#include "engine/render/Renderable.h"
#include "game/board/InputManager.h"
#include "game/core/time/TimeStamp.h"

// The model of a look, as its first child.
class SkinMono : public Component {
    DESCRIBED(SkinMono, Component)
public:
    SceneObject* SetSkin(const std::string& owner);  // the one that is worn
    SceneObject* SetSkinByIndex(const std::string& owner, int skinIndex);
};

// On a board object with looks: it wears the chosen one, and takes off what was only lent.
class DrawnSkin : public Component {
    DESCRIBED(DrawnSkin, Component)
public:
    void SetCurSkin();
    void SetCurSkin(int skinIndex);

protected:
    void EachFrame() override;

private:
    const std::string& Owner() const;
    std::optional<TimeStamp> cutdownSkinTime;
};

// A decoration that can change its look. A tap shows a button for that, once there is a choice.
class DrawnDecorate : public Component, public IGameObjectInputListener {
    DESCRIBED(DrawnDecorate, Component)
public:
    static void LoadDecorateDefinition();
    // Those of that kind on this island; none of one that isn't in the table.
    static std::vector<DrawnDecorate*> All(const std::string& name);

    void SetCurSkin();
    void SetCurSkin(int skinIndex);
    // Above the board, for a preview.
    void ChangeSort();
    void ResortSort();

    void On_GameObject_Tapped() override;

protected:
    void Started() override;

private:
    void SetSkinCollider(SceneObject* skin);
    std::vector<std::pair<Ref<Renderable>, SortingLayer>> oldSortLayers;
};

// The button over a decoration that was tapped: it leads to its looks.
class Ui_Component_DecorateSkin : public Component {
    DESCRIBED(Ui_Component_DecorateSkin, Component)
public:
    static void Show(DrawnDecorate& decoration);
    void ClickViewSkin();

private:
    Ref<DrawnDecorate> decoration;
};

// Stays as it is during a preview.
class ActiveInPreview : public Component {
    DESCRIBED(ActiveInPreview, Component)
};

// The animation of a character: now and then it does something else than stand there.
class RoleSpineControl : public Component {
    DESCRIBED(RoleSpineControl, Component)
public:
    Vec2 changeRandomTime{4, 9};  // how long it stands still
    int showSpineIndex = 3;       // the clips "show1", "show2" and so on

    void Greet();  // it has just woken

protected:
    void Created() override;
    void EachFrame() override;

private:
    void PlaySpine(const std::string& name, bool isLoop);
    float ChangeTime = 0;
};
