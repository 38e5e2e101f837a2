// A list to choose from of what the player may wear or use: looks, weathers, heads, frames. What is worn now and what
// is new are marked, and what isn't won yet is grey.
//
//     chooser->Show(heads, HeadUtils::Worn(), [](const Choice& head) { HeadUtils::Wear(head.id); });
//
// Its template is made from "Chooser", whose parts are found here by themselves.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/Rows.h"

struct Choice {
    int id = 0;
    std::string picture;  // "atlas|drawing"; without one it stays away
    std::string name;     // as shown; may be empty
    bool isUnlocked = true;
    bool isNew = false;
};

class Chooser : public Component {
    DESCRIBED(Chooser, Component)
public:
    using Choose = std::function<void(const Choice&)>;

    float iconSize = 180;
    bool onlyShows = false;  // neither marks nor choices, as on islands away from home

    // `choose` hears of what the player puts on, `refuse` of taps on what is locked.
    void Show(std::vector<Choice> choices, int worn, Choose choose, Choose refuse = {});
    int Worn() const { return worn; }

private:
    void Refresh();
    void Tap(int id);

    std::vector<Choice> choices;
    int worn = 0;
    Choose choose, refuse;
};
