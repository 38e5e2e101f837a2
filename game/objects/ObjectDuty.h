// A duty of the board object: a base of DrawnObject that holds one side of it with the fields that belong there.
#pragma once

#include <string>

class DrawnObject;

class SceneObject;
// A copy of a template at the origin of its new parent; none when it is missing.
SceneObject* HangUnder(SceneObject& parent, const std::string& templateName);

template <class Duty>
class ObjectDuty {
protected:
    DrawnObject& Drawn();
    const DrawnObject& Drawn() const { return const_cast<ObjectDuty*>(this)->Drawn(); }
};

// Each duty's source says DEFINE_DUTY(Name) once, where DrawnObject is known.
#define DEFINE_DUTY(Duty)                                            \
    template <>                                                      \
    DrawnObject& ObjectDuty<Duty>::Drawn() {                         \
        return static_cast<DrawnObject&>(static_cast<Duty&>(*this)); \
    }
