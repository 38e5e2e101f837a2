// A small popup over a thing on the board. One is open at a time; it fits the zoom, and returns to its pool.
//
//     InWorldPop::Show("Ui_InWorld_Collect", object);
//
// Its template has a component derived from this one, which fills it.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/Rows.h"

class DrawnObject;

class InWorldPop : public Component {
    DESCRIBED(InWorldPop, Component)
public:
    // Nothing happens while another one is open.
    static void Show(const std::string& templateName, DrawnObject& object, float height = 0);
    void Hide();
    // Fits the zoom, in front of arrows and meters and clear of the bars at the edges of the screen, and of the thing.
    // `bottom` is the share of the screen that is covered there.
    static void PlaceInView(SceneObject& pop, const DrawnObject* about = nullptr, float bottom = 0.16f);

protected:
    virtual void Fill() = 0;
    virtual void EachSecond() {}
    void EachFrame() override;
    void Disabled() override;
    Parts Nodes() const { return Object(); }
    Ref<DrawnObject> about;

private:
    int shownSecond = -1;
};
