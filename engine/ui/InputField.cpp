/*
 * Edits one line of UTF-8 text through a byte position that has to lie at the start of a character
 * or at the end. While the field has the focus, each frame turns typed text and keys into edits or
 * moves of that position. Show then brings the label, placeholder and caret in line with the
 * value. Edits by the user run the change actions, while SetValue runs none and doesn't apply the
 * limit.
 */
#include "engine/ui/InputField.h"

#include "engine/host/Clock.h"
#include "engine/input/Input.h"
#include "engine/text/Unicode.h"

DESCRIBE(InputField, value, label, caret, placeholder, limit, change, submit)

namespace {

bool IsInside(const std::string& text, size_t at) { return at < text.size() && (text[at] & 0xc0) == 0x80; }

// The next character's start in a direction, of text in UTF-8.
size_t Step(const std::string& text, size_t at, int way) {
    if (way > 0 ? at >= text.size() : at == 0) return at;
    // Goes on past the inner bytes of a character: in "aé", which has three bytes, a step back
    // from 3 passes 2 and ends at 1.
    do at += way;
    while (IsInside(text, at));
    return at;
}

}  // namespace

void InputField::Created() {
    UIEvents::MakeTouchable(Object());
    if (label) label->marks = false;
    at = value.size();
    Show();
}

bool InputField::HasFocus() const { return UIEvents::Selected() == &Object(); }

void InputField::SetValue(std::string_view to) {
    value = to;
    at = value.size();
    Show();
}

void InputField::PointerPresses(bool down) {
    if (!down || !label) return;
    at = value.empty() ? 0 : label->Layout().ByteAt(UIEvents::PointerIn(label->Object()) - label->LayoutPlace());
    blink = 0;
}

void InputField::Type(std::string_view typed) {
    std::string taken;
    // Drops control characters; the cast keeps the bytes of letters beyond ASCII, which are
    // negative where char is signed.
    for (char byte : typed)
        if (uint8_t(byte) >= ' ') taken += byte;
    if (limit > 0) taken = Unicode::Part(taken, 0, size_t(std::max(limit - int(Unicode::Length(value)), 0)));
    if (taken.empty()) return;
    value.insert(at, taken);
    at += taken.size();
    blink = 0;
    Show();
    change.Run(*this);
}

void InputField::Erase(size_t from, size_t to) {
    // At either end of the text Step returns the place it was given, so Backspace or Delete there
    // changes nothing and runs no action.
    if (from == to) return;
    value.erase(from, to - from);
    at = from;
    blink = 0;
    Show();
    change.Run(*this);
}

// A key that is held down strikes again and again.
bool InputField::Strikes(std::string_view key) {
    constexpr float first = 0.4f, next = 0.04f;
    if (Input::KeyWentDown(key)) {
        // Only the key that went down last repeats: after 0.4 seconds, then every 0.04 seconds,
        // and at most once a frame.
        held = key;
        untilRepeat = first;
        return true;
    }
    if (held != key || !Input::IsKeyDown(key)) return false;
    untilRepeat -= Clock::UnscaledFrameTime();
    if (untilRepeat > 0) return false;
    untilRepeat = next;
    return true;
}

void InputField::EachFrame() {
    bool focus = HasFocus();
    if (focus) {
        if (!Input::Typed().empty()) Type(Input::Typed());
        if (Strikes("Backspace")) Erase(Step(value, at, -1), at);
        if (Strikes("Delete")) Erase(at, Step(value, at, 1));
        size_t before = at;
        if (Strikes("Left")) at = Step(value, at, -1);
        if (Strikes("Right")) at = Step(value, at, 1);
        if (Strikes("Home")) at = 0;
        if (Strikes("End")) at = value.size();
        if (at != before) blink = 0;
        if (Input::KeyWentDown("Return")) submit.Run(*this);
    }
    if (!caret || !label) return;
    blink += Clock::UnscaledFrameTime();
    caret->Object().SetActive(focus && std::fmod(blink, 1.0f) < 0.6f);
    Show();
}

void InputField::Show() {
    at = std::min(at, value.size());
    if (!label) return;
    if (label->Text() != value) label->SetText(value);
    if (placeholder) placeholder->Object().SetActive(value.empty());
    SceneObject& text = label->Object();
    // The text moves behind its field so far that the caret is seen.
    Vec2 place = label->LayoutPlace() + (value.empty() ? Vec2{} : label->Layout().CaretPlace(at));
    if (const Widget* field = Get<Widget>()) {
        constexpr float margin = 20;
        Box area = field->Area();
        float room = area.Size().x - 2 * margin, end = place.x;
        float left = area.min.x + margin;
        // With the focus, a field 300 wide has room for 260, so a caret 310 from the label's left
        // moves the text 50 to the left. Without the focus the start of the text shows.
        float shift = HasFocus() ? std::max(end - label->Area().min.x - room, 0.0f) : 0;
        text.SetLocalPosition({left - shift, text.LocalPosition().y, text.LocalPosition().z});
    }
    if (!caret) return;
    // Comes after the text was moved, as the caret has another parent and must follow that shift.
    Vec3 at = Between(text, caret->Object().Parent()).Point(place);
    caret->Object().SetLocalPosition({at.x, caret->Object().LocalPosition().y, 0});
}
