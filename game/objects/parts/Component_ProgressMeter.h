// A small bar over something on the board that takes time. It stands in the in-world UI, follows its object and ends
// with it.
//
//     Component_ProgressMeter& meter = object.Add<Component_ProgressMeter>();
//     meter.Init(object, "Ui_InWorld_ProgressMeter_LifeTime", 0.3f, true);
//     meter.SetProgress(0.5f);
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Vector.h"

class Label;
class Slider;
class SortingLayer;

class Component_ProgressMeter : public Component {
    DESCRIBED(Component_ProgressMeter, Component)
public:
    static constexpr float k_meterZAddition = -1;
    static constexpr Vec3 k_UitoWorldProgressMeterScale{1 / 240.0f, 1 / 240.0f, 1};

    void Init(SceneObject& positionRelativeTo, const std::string& barPrefabName, float verticalDisplacement,
              bool searchForLabelToUpdate);
    void Init(SceneObject& positionRelativeTo, SceneObject& bar, float verticalDisplacement,
              bool searchForLabelToUpdate);
    void DetachProgressBar() { Destroy(); }  // the bar goes with it

    Ref<SceneObject> ProgressBar;
    Ref<Slider> ProgressBarSlider;
    Ref<Label> OptionalLabel;
    void SetProgress(float share);  // from 0 to 1
    void SetLabel(std::string_view text);
    int BarWidth() const;  // in the UI's units
    void SetBarWidth(int width);
    // Each frame, to fill the bar.
    Component_ProgressMeter& CallOnUpdate(std::function<void(Component_ProgressMeter&)> callback);
    void UpdateSortLayer(int sort);  // added to the order of all its parts
    void ChangeSortName(const SortingLayer& layer);
    // A button on the bar, for what the last moments of a work may skip; `clicked` is its latest answer.
    void ShowFreeBtn(bool on, Callback<> clicked = {});

protected:
    void EachFrame() override;
    void LateFrame() override;
    void Destroyed() override;

private:
    bool Verify();  // without a bar it goes too
    void UpdatePosition();

    Ref<SceneObject> m_positionRelativeTo;
    float m_verticalDisplacement = 0;
    Vec3 m_lastPosition;
    std::function<void(Component_ProgressMeter&)> callback;
};
