// What somebody asks for: things that live on the board, so many of each kind.
//
//     MaterialOrder order{{{"Flower_2", 3}}};
//     if (order.Take(*guest.m_root)) …  // they are gone now; the flights only show it
#pragma once

#include <string>
#include <vector>

class ExcelRow;
class SceneObject;

struct MaterialOrder {
    struct Material {
        std::string kind;
        int needed = 0, present = 0;
        bool IsComplete() const { return present >= needed; }
        bool operator==(const Material&) const = default;
    };
    std::vector<Material> materials;
    bool operator==(const MaterialOrder&) const = default;

    // From the columns "NeedMaterialID", "NeedMaterialOrder" and "NeedMaterialCount": things of an event of the home.
    static MaterialOrder Read(const ExcelRow& row, int event);

    void Count();  // what there is now
    int CompleteCount() const;
    bool IsComplete() const { return CompleteCount() == int(materials.size()); }
    // Counts again. False, and nothing is taken, when something is missing.
    bool Take(const SceneObject& to);
    void TakePresent(const SceneObject& to);  // as many as there are
};
