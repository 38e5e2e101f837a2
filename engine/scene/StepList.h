// The components that take part in one step of the frame. Joining and leaving cost nothing to speak of, because
// thousands of board objects sleep and wake all the time.
#pragma once

#include "engine/scene/Component.h"

class StepList {
public:
    explicit StepList(uint32_t Component::* place) : place(place) {}

    void Join(Component& component) {
        if (component.*place != Component::nowhere) return;
        component.*place = uint32_t(members.size());
        members.push_back(&component);
    }
    void Leave(Component& component) {
        uint32_t& at = component.*place;
        if (at == Component::nowhere) return;
        members[at] = nullptr;
        at = Component::nowhere;
        ++holes;
    }
    // Those that join during the visit wait for the next frame.
    template <class Step> void Visit(Step&& step) {
        for (size_t i = 0, count = members.size(); i < count; ++i)
            if (Component* component = members[i]) step(*component);
        if (holes * 4 > members.size()) Close();
    }

private:
    void Close() {
        size_t kept = 0;
        for (Component* component : members) {
            if (!component) continue;
            component->*place = uint32_t(kept);
            members[kept++] = component;
        }
        members.resize(kept);
        holes = 0;
    }

    uint32_t Component::* place;
    std::vector<Component*> members;  // in the order they joined, with holes where one left
    size_t holes = 0;
};
