// Shows one choice and, after a click, the list of all.
#pragma once

#include "engine/ui/Actions.h"
#include "engine/ui/Label.h"
#include "engine/ui/UIEvents.h"

class DropDown : public Component, public PointerListener {
    DESCRIBED(DropDown, Component)
public:
    std::vector<std::string> choices;  // terms of the localisation, or plain texts
    int Selected() const { return selected; }
    std::string Value() const { return size_t(selected) < choices.size() ? choices[selected] : ""; }
    void Select(int index);

    Ref<Label> label;
    Ref<SceneObject> list;  // holds the rows, shown while open
    Ref<SceneObject> row;   // copied for each choice; has a button and a label
    int margin = 16;        // of the list above and below its rows
    Actions change;
    // The one whose `change` is running, or none.
    static DropDown* Changing() { return changing; }

    void Open();
    void Close();
    bool IsOpen() const;

protected:
    void Created() override;
    void EachFrame() override;

private:
    void PointerClicks() override { IsOpen() ? Close() : Open(); }
    void OnClickChoice(int index);
    void Show();

    int selected = 0;
    static inline Ref<DropDown> changing;
};
