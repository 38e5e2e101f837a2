// A list of values, each shown by a copy of the first node below. Copies are used again.
//
//     rows->Show(tasks, [this](Parts row, const Task& task) {
//         row.Is(task.id);
//         row.Text("Name", task.name);
//         row.Get<ItemCell>("Reward").Show(task.reward);
//         row.OnClick("Take", [this, id = task.id] { Take(id); });
//     });
#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"

// What hangs below a node, by its names. A name that isn't there throws, as a Ref to nothing does.
class Parts {
public:
    Parts(SceneObject& whole) : whole(whole) {}
    SceneObject& operator[](std::string_view path) const { return *Ref(whole.Find(path)); }
    template <class T>
    T& Get(std::string_view path) const {
        return *Ref((*this)[path].Get<T>());
    }

    // Which value this shows. Once it is another's, it takes no tap for a moment.
    void Is(std::string_view value) const;
    void Is(int value) const { Is(std::to_string(value)); }

    void Text(std::string_view path, std::string_view text) const;
    void Term(std::string_view path, std::string_view term) const;
    void Picture(std::string_view path, std::string_view picture) const;
    void Shown(std::string_view path, bool on) const { (*this)[path].SetActive(on); }
    // In place of what a click did before.
    void OnClick(std::string_view path, std::function<void()> action) const;

    SceneObject& whole;
};

class Rows : public Component {
    DESCRIBED(Rows, Component)
public:
    // Each value must outlive the call alone: what a click needs of it is copied into its action.
    template <class Values, class Write>
    void Show(const Values& values, Write&& write) {
        int index = 0;
        for (const auto& value : values) write(Parts(Row(index++)), value);
        End(index);
    }
    int Count() const { return count; }
    SceneObject* operator[](int index) const { return index < count ? Object().Child(size_t(index) + 1) : nullptr; }

private:
    SceneObject& Row(int index);
    void End(int count);
    int count = 0;
};
