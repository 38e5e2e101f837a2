// A line of text to type into. It listens to the keys once it was clicked, until something else is.
#pragma once

#include "engine/ui/Actions.h"
#include "engine/ui/Label.h"
#include "engine/ui/UIEvents.h"

class InputField : public Component, public PointerListener {
    DESCRIBED(InputField, Component)
public:
    const std::string& Value() const { return value; }
    void SetValue(std::string_view to);

    Ref<Label> label;                // holds the whole value, also while only its end shows
    Ref<Widget> caret, placeholder;  // seen with the focus; without a value
    int limit = 0;                   // in UTF-16 units; 0 is no limit
    Actions change, submit;          // submit: the Enter key

    bool HasFocus() const;

protected:
    void Created() override;
    void EachFrame() override;

private:
    void PointerPresses(bool down) override;
    void Type(std::string_view typed);
    void Erase(size_t from, size_t to);
    bool Strikes(std::string_view key);
    void Show();

    std::string value;
    size_t at = 0;  // the byte before which letters are put
    float blink = 0;
    std::string held;  // the key that repeats
    float untilRepeat = 0;
};
