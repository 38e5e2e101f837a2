// A row of copies, one for each value of a list.
#pragma once

#include "engine/scene/SceneObject.h"

// What a component of a copy is given.
template <class Value>
class ListData {
public:
    virtual void SetData(const Value& value) = 0;

protected:
    ~ListData() = default;
};

class HorizontalList : public Component {
    DESCRIBED(HorizontalList, Component)
public:
    Ref<SceneObject> item;  // the template
    float offset = 10, gap = 10;

    template <class Value>
    void SetData(const std::vector<Value>& values) {
        SetCount(values.size());
        for (size_t i = 0; i < values.size(); ++i)
            for (ListData<Value>* each : items[i]->template GetAll<ListData<Value>>()) each->SetData(values[i]);
    }
    const std::vector<Ref<SceneObject>>& Items() const { return items; }

private:
    void SetCount(size_t count);
    std::vector<Ref<SceneObject>> items;
};
