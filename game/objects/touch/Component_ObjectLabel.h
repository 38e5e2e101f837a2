// A text over a board object, saved with it.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/save/records/ObjectRecord.h"

class DrawnObject;
class Localization_TextObjectToggler;

class Component_ObjectLabel : public Component {
    DESCRIBED(Component_ObjectLabel, Component)
public:
    static Component_ObjectLabel* Create(DrawnObject& object, const std::string& label);
    void SetLabel(const std::string& label);  // a term, or a plain text such as "x3"
    std::string Text() const;                 // as shown
    SaveData_ObjectLabelComponent GetSaveDataObject() const { return {m_label}; }

protected:
    void Destroyed() override;

private:
    std::string m_label;
    Ref<Localization_TextObjectToggler> m_shown;
};
