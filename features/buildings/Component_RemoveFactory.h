// Digging, unloading and producing: rounds of work on a thing, started by the player, that go on while the game is
// closed. The object's own recharge is their clock: at the end of a round a tap comes back, and that tap releases what
// the round gave.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;
struct SaveData_DrawnObject;

class Component_RemoveFactory : public Component {
    DESCRIBED(Component_RemoveFactory, Component)
public:
    // Whoever starts it has paid for it.
    void StartRemove(bool withWorker);
    void FinishRemove();
    void StopExcavate();  // what it cost is lost, and nothing comes of it

    bool IsRunning() const;
    int LeftTime() const;
    void Event_SpeedUpClicked();  // a tap on it while it goes on

    bool isUseWorker = false;  // he comes home at the end of the round, however that is
    static bool HadWorker(const SaveData_DrawnObject& saved);
    static bool SendHome(SaveData_DrawnObject& saved);  // false without one; the work goes on
    static const SaveFields<Component_RemoveFactory> fields;
    void Restored();

protected:
    void Started() override;
    void EachFrame() override;

private:
    DrawnObject& Dug() const;
    void ShowWork();
    void HideWork();
    void End();

    bool wasRunning = false;  // when it was saved
    int round = 0;            // the one that runs; the object counts it before it gives
    Ref<SceneObject> effect;  // a worker's figure, or dust
};
