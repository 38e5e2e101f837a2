// Components that show, hide, close or destroy their objects after a time.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Actions.h"

class AutoDestroy : public Component {
    DESCRIBED(AutoDestroy, Component)
public:
    float autoDestroyTime = 2.5f;
    void SetDestroyTime(float seconds);  // from now

protected:
    void Enabled() override { SetDestroyTime(autoDestroyTime); }

private:
    Routine Wait();
    RoutineHandle wait;
};

class AutoHide : public Component {
    DESCRIBED(AutoHide, Component)
public:
    float showTime = 1.5f;
    void SetHideTime(float seconds);  // shows it for so long from now
    void ForceHide();

protected:
    void Enabled() override;
    void Disabled() override { wait.Stop(); }

private:
    Routine Wait();
    RoutineHandle wait;
};

// What only brings good news goes by itself, in the way in which a tap closes it, so that the player can go on.
class AutoClose : public Component {
    DESCRIBED(AutoClose, Component)
public:
    float showTime = 4;
    Actions close;

protected:
    void Enabled() override;
    void Disabled() override { wait.Stop(); }

private:
    Routine Wait();
    RoutineHandle wait;
};

// Others appear a while after its own object.
class DelayShow : public Component {
    DESCRIBED(DelayShow, Component)
public:
    float delayShowTime = 0.5f;
    std::vector<Ref<SceneObject>> showObjs;

protected:
    void Enabled() override;
    void Disabled() override { SetAll(false); }

private:
    Routine ShowLater();
    void SetAll(bool on);
    RoutineHandle wait;
};
