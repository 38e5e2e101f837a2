/*
 * Looks up described classes by name, binds the calls that templates name, and writes values as
 * text. DESCRIBE registers a getter for a component class while statics are set up; the
 * description itself is built when first asked for. BoundCall::Read resolves a text to class and
 * handler once, and Run then searches upwards from the sender for a receiver.
 */
#include "engine/scene/Description.h"

#include <charconv>

#include "engine/resources/TemplateValue.h"

namespace {

// A static inside a function exists by the first Register call, whichever source's statics are set
// up first.
std::map<std::string_view, Description::Getter>& Registry() {
    static std::map<std::string_view, Description::Getter> registry;
    return registry;
}

}  // namespace

bool Description::Register(const char* name, Getter getter) {
    if (!Registry().emplace(name, getter).second) {
        fmt::print(stderr, "two classes are named {}\n", name);
        std::abort();
    }
    return true;
}

const Description* Description::Find(std::string_view name) {
    auto found = Registry().find(name);
    return found == Registry().end() ? nullptr : &found->second();
}

std::vector<const Description*> Description::All() {
    std::vector<const Description*> all;
    for (const auto& [name, getter] : Registry()) all.push_back(&getter());
    return all;
}

// What a class describes anew hides what its base has under that name.
template <class Item> static const Item* FindLast(const std::vector<Item>& items, std::string_view name) {
    // Members of the base are added first, so the search runs from the end: with `title` at 0 from
    // the base and at 3 from the class, 3 is found.
    for (size_t i = items.size(); i-- > 0;)
        if (items[i].name == name) return &items[i];
    return nullptr;
}

const Field* Description::FindField(std::string_view name) const { return FindLast(fields, name); }
const Handler* Description::FindHandler(std::string_view name) const { return FindLast(handlers, name); }

void Description::ReadText(const ValueType& type, void* to, std::string_view text) {
    type.read(to, TemplateValue(text));
}

SceneObject* Description::SenderObject(const Argument& argument) {
    return argument.sender ? &argument.sender->Object() : nullptr;
}

void Description::RunRoutine(Component& component, Routine routine) { component.Run(std::move(routine)); }

bool BoundCall::Read(std::string_view from) {
    text = from;
    target = nullptr;
    handler = nullptr;
    argument = {};
    // An empty text is legal: the handler stays null and Run returns false.
    if (from.empty()) return true;
    size_t open = std::min(from.find('('), from.size());
    std::string_view name = from.substr(0, open);
    if (open < from.size()) {
        if (!from.ends_with(')')) return false;
        // In `ShopTab.OnClickTab(3)` the bracket is at 18 of 21 characters, so one character from
        // 19 is taken: `3`. The number stays 0 when the text doesn't begin with one.
        argument.text = from.substr(open + 1, from.size() - open - 2);
        std::from_chars(argument.text.data(), argument.text.data() + argument.text.size(), argument.number);
    }
    size_t dot = name.find('.');
    if (dot == name.npos) return false;
    target = Description::Find(name.substr(0, dot));
    handler = target ? target->FindHandler(name.substr(dot + 1)) : nullptr;
    return handler != nullptr;
}

bool BoundCall::Run(Component& sender) const {
    if (!handler) return false;
    for (SceneObject* at = &sender.Object(); at; at = at->Parent())
        for (Component* each : at->Components()) {
            // Derived classes match too, and Send looks the handler up again by name, so a derived
            // class's own one is called. The first match decides; nothing further up is asked.
            if (each->IsDoomed() || !each->Is(*target)) continue;
            Argument given = argument;
            given.sender = &sender;
            return each->Send(handler->name, given);
        }
    return false;
}

std::string WriteValue(bool value) { return value ? "true" : "false"; }
std::string WriteValue(int value) { return std::to_string(value); }
std::string WriteValue(int64_t value) { return std::to_string(value); }
std::string WriteValue(float value) { return fmt::format("{}", value); }
std::string WriteValue(double value) { return fmt::format("{}", value); }
std::string WriteValue(const std::string& value) { return value; }
std::string WriteValue(Vec2 value) { return fmt::format("{},{}", value.x, value.y); }
std::string WriteValue(Vec3 value) { return fmt::format("{},{},{}", value.x, value.y, value.z); }
std::string WriteValue(Color value) {
    // Clamping keeps each part within two hex digits, and adding 0.5 rounds: a part of 0.5 gives
    // 128, written `80`.
    auto byte = [](float part) { return int(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
    return fmt::format("#{:02x}{:02x}{:02x}{:02x}", byte(value.r), byte(value.g), byte(value.b), byte(value.a));
}
std::string WriteValue(const BoundCall& value) { return value.Text(); }
std::string WriteRecord(const Description& type, const void* record) {
    std::string text;
    for (const Field& field : type.Fields())
        text += fmt::format("{}{}: {}", text.empty() ? "" : ", ", field.name, field.type->write(field.In(record)));
    return "{" + text + "}";
}
std::string WriteReference(const Tracked* target) {
    if (!target) return "none";
    if (auto* object = dynamic_cast<const SceneObject*>(target)) return object->Path();
    // The cast to a reference throws for a target that is neither object nor component.
    return dynamic_cast<const Component&>(*target).Object().Path();
}
