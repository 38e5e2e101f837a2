// A cell for one kind of thing that somebody asks for: its picture, how many there are of how many, and a tick once
// they are enough. The template "MaterialCell" tells its size; the picture follows it.
//
//     parts.Get<Rows>("Needs").Show(order.materials, MaterialCell::Fill);
#pragma once

#include "features/orders/MaterialOrder.h"
#include "game/ui/widgets/Rows.h"

class MaterialCell : public Component {
    DESCRIBED(MaterialCell, Component)
public:
    float iconShare = 0.6f;  // of the cell's height

    void Show(const MaterialOrder::Material& each);
    static void Fill(Parts cell, const MaterialOrder::Material& each) { cell.Get<MaterialCell>("").Show(each); }
};
