// Places its children in rows: a grid in cells of one size, a table by the size of each. Children that are switched off
// take no room.
//
// They are placed when the object first wakes, and then only when told: at once by Reposition(), or before the next
// drawing by switching the component on, any number of times. It switches itself off again.
#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/Widget.h"

ENUMERATION(Arrangement, Horizontal, Vertical)  // which way neighbours lie

class RowLayout : public Component {
    DESCRIBED(RowLayout, Component)
public:
    Arrangement arrangement = Arrangement::Horizontal;
    int perLine = 0;               // then a new line begins; 0 is never
    Pivot pivot = Pivot::TopLeft;  // which part of the whole lies on the object's place
    bool byName = false;           // otherwise in the order of the tree

    void Reposition();
    void RepositionLater() { SetEnabled(true); }
    Event<> OnReposition;

protected:
    struct Cell {
        int column, row;
    };
    Cell CellOf(size_t index) const;
    virtual void Place(const std::vector<SceneObject*>& children) = 0;

private:
    std::vector<SceneObject*> Placed() const;
};

// The first child stands on the grid's own place, the others a cell apart; a pivot other than TopLeft moves them all.
class Grid : public RowLayout {
    DESCRIBED(Grid, RowLayout)
public:
    float cellWidth = 200, cellHeight = 200;

private:
    void Place(const std::vector<SceneObject*>& children) override;
};

// Columns are as wide and rows as high as the largest child in them.
class Table : public RowLayout {
    DESCRIBED(Table, RowLayout)
public:
    Vec2 gap;
    Pivot cellPivot = Pivot::TopLeft;  // where a smaller child stands in its cell

private:
    void Place(const std::vector<SceneObject*>& children) override;
};
