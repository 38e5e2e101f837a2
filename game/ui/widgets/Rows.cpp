/*
 * Fills a list by writing each value into a copy of a template node. Child 0 is the template, so
 * row 0 is child 1. Show asks Row for each value in turn, then End hides the template and the rows
 * left from a longer list.
 */
#include "game/ui/widgets/Rows.h"

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIEvents.h"

DESCRIBE(Rows)

class ShownValue : public Component {
    DESCRIBED(ShownValue, Component)
public:
    std::string value;
};
DESCRIBE(ShownValue)

void Parts::Is(std::string_view value) const {
    // The former value is kept on the node itself. A fresh row has none, so its first value causes
    // no rest.
    std::string before = std::exchange(whole.GetOrAdd<ShownValue>().value, value);
    if (!before.empty() && before != value) UIEvents::Rest(whole);
}

void Parts::Text(std::string_view path, std::string_view text) const { Get<Label>(path).SetText(text); }
void Parts::Term(std::string_view path, std::string_view term) const { Get<Label>(path).SetTerm(term); }
void Parts::Picture(std::string_view path, std::string_view picture) const {
    Get<Sprite>(path).picture = std::string(picture);
}
void Parts::OnClick(std::string_view path, std::function<void()> action) const {
    Get<Button>(path).click.Set(&whole, std::move(action));
}

SceneObject& Rows::Row(int index) {
    SceneObject* row = Object().Child(size_t(index) + 1);
    // Five values after three reuse three rows and make two copies.
    if (!row) row = &SceneObject::Copy(*Object().Child(0), &Object());
    row->SetActive(true);
    return *row;
}

void Rows::End(int shown) {
    count = shown;
    Object().Child(0)->SetActive(false);
    for (size_t i = size_t(shown) + 1; SceneObject* row = Object().Child(i); ++i) row->SetActive(false);
    if (auto* layout = Get<RowLayout>()) layout->RepositionLater();
}
