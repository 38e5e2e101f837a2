/*
 * Shows the chosen text and builds the list of choices afresh at each opening, by copying a hidden
 * row. A click on a copy closes the list and then selects its index, which updates the label and
 * runs `change`. While open, each frame checks whether the selection has gone elsewhere.
 */
#include "engine/ui/DropDown.h"

#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/UIPanel.h"

DESCRIBE(DropDown, choices, selected, label, list, row, margin, change)

void DropDown::Created() {
    UIEvents::MakeTouchable(Object());
    if (list) list->SetActive(false);
    if (row) row->SetActive(false);
    Show();
}

void DropDown::Show() {
    if (label) label->SetTerm(Value());
}

void DropDown::Select(int index) {
    // Choosing the same one again, or an index out of range, runs no handlers.
    if (index == selected || index < 0 || index >= int(choices.size())) return;
    selected = index;
    Show();
    // Set only while the handlers run, so that one without the sender as argument can ask
    // Changing().
    changing = this;
    change.Run(*this);
    changing = nullptr;
}

bool DropDown::IsOpen() const { return list && list->IsActive(); }

void DropDown::Open() {
    if (!list || !row || !row->Parent()) return;
    // Rows of the last opening go, the pattern stays. The loop walks a copy of the children
    // because destroying may change the list itself.
    for (SceneObject* each : std::vector(row->Parent()->Children()))
        if (each != row) each->Destroy();
    for (int i = 0; i < int(choices.size()); ++i) {
        SceneObject& choice = SceneObject::Copy(*row, row->Parent());
        choice.SetActive(true);
        if (Label* text = choice.GetInChildren<Label>(SceneObject::WithInactive)) text->SetTerm(choices[i]);
        if (Button* button = choice.Get<Button>()) button->click.Add(this, &DropDown::OnClickChoice, i);
    }
    // The list is as high as its rows and lies above the panel that it belongs to.
    SceneObject& rows = *row->Parent();
    // Rows must be placed before the height is measured: rows 120 high in all with a margin of 16
    // give 152.
    if (RowLayout* layout = rows.Get<RowLayout>()) layout->Reposition();
    if (Widget* frame = list->Get<Widget>()) frame->SetHeight(int(Widget::AreaBelow(rows, rows).Size().y) + 2 * margin);
    if (UIPanel* panel = list->Get<UIPanel>())
        for (const SceneObject* at = &Object(); at; at = at->Parent())
            if (const UIPanel* below = at->Get<UIPanel>(); below && below->depth != 0) {
                // The nearest panel upwards with a depth other than 0 counts; at depth 5 the list
                // gets 6.
                panel->depth = below->depth + 1;
                break;
            }
    list->SetActive(true);
}

void DropDown::Close() {
    if (list) list->SetActive(false);
}

void DropDown::OnClickChoice(int index) {
    Close();
    Select(index);
}

// A click elsewhere closes it.
void DropDown::EachFrame() {
    if (!IsOpen()) return;
    const SceneObject* pressed = UIEvents::Selected();
    if (!pressed || !pressed->IsBelow(Object())) Close();
}
