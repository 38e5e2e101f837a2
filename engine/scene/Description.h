// Described classes: what templates may set, copies take over, and buttons, animations and messages may name.
//
//     class LevelUpPanel : public NormalUIPanel {        // in the header
//         DESCRIBED(LevelUpPanel, NormalUIPanel)
//     ...
//     DESCRIBE(LevelUpPanel, titleLabel, OnClickClose)   // in the source
//
// Every component class is described, if only with an empty list. A plain struct that stands in described fields
// writes RECORD(Name) in place of DESCRIBED, and so does a class of static members that the developer console shows.
#pragma once

#include <concepts>
#include <cstring>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Vector.h"

class Component;
class Description;
class Routine;
class SceneObject;
class TemplateValue;

// What a handler is given: buttons pass the argument their template names, messages a text.
struct Argument {
    double number = 0;
    std::string text;
    Component* sender = nullptr;
};

// How one kind of value is copied, read from a template, and shown.
struct ValueType {
    void (*copy)(void* to, const void* from);
    bool (*read)(void* to, const TemplateValue& from);  // false when the text is no such value
    std::string (*write)(const void* from);
};
template <class V> const ValueType* TypeOf();
template <class V> struct Rules;
// The plain values, which a text can tell whole.
template <class V>
concept Written = Enumeration<V> || std::is_same_v<V, bool> || std::is_same_v<V, int> || std::is_same_v<V, int64_t> ||
                  std::is_same_v<V, float> || std::is_same_v<V, double> || std::is_same_v<V, std::string> ||
                  std::is_same_v<V, Vec2> || std::is_same_v<V, Vec3> || std::is_same_v<V, Color>;

class Field {
public:
    const char* name;
    const ValueType* type;

    void* In(void* instance) const { return locate(*this, instance); }
    const void* In(const void* instance) const { return locate(*this, const_cast<void*>(instance)); }

private:
    friend class ::Description;
    std::byte member[sizeof(void*)];
    void* (*locate)(const Field&, void* instance);
};

// An operation that is called by its name.
struct Handler {
    const char* name;
    std::vector<const ValueType*> parameters;  // none in place of one that no text can tell
    // Gives what came back, as text. Arguments that lack are empty; a static operation needs no component.
    std::function<std::string(Component*, std::span<const Argument>)> call;
};

class Description {
public:
    const char* const name;
    const Description* const base;

    // The description of a component class or a record.
    template <class T> static const Description& Of() {
        static_assert(std::is_same_v<typename T::Self, T>, "this class lacks its DESCRIBED line");
        static const Description description(static_cast<T*>(nullptr));
        return description;
    }
    // A component class by its name, or none.
    static const Description* Find(std::string_view name);
    static std::vector<const Description*> All();

    bool Is(const Description& other) const {
        for (const Description* at = this; at; at = at->base)
            if (at == &other) return true;
        return false;
    }
    // Those of the bases come first.
    const std::vector<Field>& Fields() const { return fields; }
    const std::vector<Handler>& Handlers() const { return handlers; }
    const Field* FindField(std::string_view name) const;
    const Handler* FindHandler(std::string_view name) const;
    Component* Create() const { return create ? create() : nullptr; }

    // Another number whenever an object with such a component has become active: until then, a search that found none
    // needs no repeating.
    uint32_t Appearances() const { return appearances; }
    void CountAppearance() const {
        for (const Description* at = this; at; at = at->base) ++at->appearances;
    }

    // Which hooks the class has of its own: only those are visited.
    struct Hooks {
        bool eachFrame = false, lateFrame = false, paused = false, quitting = false, sceneLoaded = false;
    };
    const Hooks& OwnHooks() const { return hooks; }

    template <class Self, class C, class Member> void Add(const char* name, Member C::*member) {
        if constexpr (std::is_function_v<Member>) AddHandler<Self>(name, member);
        else AddField<Self>(name, member);
    }
    template <class Self, class Member> void Add(const char* name, Member* member) {
        if constexpr (std::is_function_v<Member>) handlers.push_back(HandlerOf(name, member));
        else AddStaticField(name, member);
    }
    template <class R, class... Args> static Handler HandlerOf(const char* name, R (*function)(Args...)) {
        return {name, {ParameterType<Args>()...}, [function](Component*, std::span<const Argument> given) {
                    return [&]<size_t... i>(std::index_sequence<i...>) {
                        return TextOf([&]() -> R { return function(ArgumentAs<Args>(At(given, i))...); });
                    }(std::index_sequence_for<Args...>());
                }};
    }

    // Called by DESCRIBE, so that classes are found by name.
    using Getter = const Description& (*)();
    static bool Register(const char* name, Getter getter);

private:
    // Components are located from their Component base, records from their start.
    template <class T> using Instance = std::conditional_t<std::is_base_of_v<Tracked, T>, Component, T>;

    template <class T> explicit Description(T*) : name(T::className), base(BaseOf<T>()) {
        if constexpr (std::is_base_of_v<Tracked, T>) {
            if constexpr (!std::is_abstract_v<T>) create = []() -> Component* { return new T; };
            hooks.eachFrame = !std::is_same_v<decltype(&T::EachFrame), void (Component::*)()>;
            hooks.lateFrame = !std::is_same_v<decltype(&T::LateFrame), void (Component::*)()>;
            hooks.paused = !std::is_same_v<decltype(&T::Paused), void (Component::*)(bool)>;
            hooks.quitting = !std::is_same_v<decltype(&T::Quitting), void (Component::*)()>;
            hooks.sceneLoaded = !std::is_same_v<decltype(&T::SceneLoaded), void (Component::*)(const std::string&)>;
        }
        T::DescribeInto(*this);
    }
    template <class T> static const Description* BaseOf() {
        if constexpr (std::is_void_v<typename T::Base>) return nullptr;
        else return &Of<typename T::Base>();
    }

    template <class Self, class V, class C> void AddField(const char* name, V C::*member) {
        static_assert(sizeof member <= sizeof(Field::member));
        Field field;
        field.name = name;
        field.type = TypeOf<V>();
        std::memcpy(field.member, &member, sizeof member);
        field.locate = [](const Field& field, void* instance) -> void* {
            V C::*member;
            std::memcpy(&member, field.member, sizeof member);
            return &(static_cast<Self*>(static_cast<Instance<Self>*>(instance))->*member);
        };
        fields.push_back(field);
    }

    template <class V> void AddStaticField(const char* name, V* member) {
        Field field;
        field.name = name;
        field.type = TypeOf<V>();
        std::memcpy(field.member, &member, sizeof member);
        field.locate = [](const Field& field, void*) -> void* {
            V* member;
            std::memcpy(&member, field.member, sizeof member);
            return member;
        };
        fields.push_back(field);
    }

    template <class Self, class C, class R, class... Args> void AddHandler(const char* name, R (C::*member)(Args...)) {
        static_assert(sizeof...(Args) <= 1, "a handler takes nothing, a number, a text or its sender");
        handlers.push_back(
            {name, {ParameterType<Args>()...}, [member](Component* component, std::span<const Argument> given) {
                 Self& self = static_cast<Self&>(*component);
                 [[maybe_unused]] const Argument& argument = At(given, 0);
                 if constexpr (std::is_same_v<R, Routine>) {
                     RunRoutine(*component, (self.*member)(ArgumentAs<Args>(argument)...));
                     return std::string();
                 } else {
                     return TextOf([&]() -> R { return (self.*member)(ArgumentAs<Args>(argument)...); });
                 }
             }});
    }
    template <class Call> static std::string TextOf(const Call& call) {
        using R = std::remove_cvref_t<decltype(call())>;
        if constexpr (Written<R>) return Rules<R>::Write(call());
        else call();
        return {};
    }
    template <class Wanted> static const ValueType* ParameterType() {
        using V = std::remove_cvref_t<Wanted>;
        if constexpr (Written<V>) return TypeOf<V>();
        else return nullptr;
    }
    template <class Wanted> static auto ArgumentAs(const Argument& argument) {
        using V = std::remove_cvref_t<Wanted>;
        if constexpr (std::is_arithmetic_v<V> || std::is_enum_v<V>) return static_cast<V>(argument.number);
        else if constexpr (std::is_constructible_v<V, std::string>) return V(argument.text);
        else if constexpr (std::is_same_v<V, SceneObject*>) return SenderObject(argument);
        else if constexpr (Written<V>) {
            V value{};
            ReadText(*TypeOf<V>(), &value, argument.text);
            return value;
        } else return dynamic_cast<V>(argument.sender);
    }
    static const Argument& At(std::span<const Argument> given, size_t index) {
        static const Argument none;
        return index < given.size() ? given[index] : none;
    }
    static void ReadText(const ValueType& type, void* to, std::string_view text);
    static SceneObject* SenderObject(const Argument& argument);
    static void RunRoutine(Component& component, Routine routine);

    std::vector<Field> fields;
    std::vector<Handler> handlers;
    Hooks hooks;
    Component* (*create)() = nullptr;
    mutable uint32_t appearances = 0;
};

// A handler that a template names, with its argument: "ShopTab.OnClickTab(3)". It is called on the nearest component
// of that class, from the caller's object upwards.
class BoundCall {
public:
    bool Read(std::string_view text);  // false when there is no such class or handler
    explicit operator bool() const { return handler != nullptr; }
    bool Run(Component& sender) const;
    const std::string& Text() const { return text; }

private:
    std::string text;
    const Description* target = nullptr;
    const Handler* handler = nullptr;
    Argument argument;
};

// ---- the macros ----

#define DESCRIBED(Class, BaseClass)                 \
public:                                             \
    using Self = Class;                             \
    using Base = BaseClass;                         \
    static constexpr const char* className = #Class; \
    static void DescribeInto(Description&);         \
                                                    \
private:                                            \
    friend class ::Description;

#define RECORD(Class)                               \
    using Self = Class;                             \
    using Base = void;                              \
    static constexpr const char* className = #Class; \
    static void DescribeInto(Description&);

#define DESCRIBE(Class, ...)                                                      \
    void Class::DescribeInto([[maybe_unused]] Description& type) {                \
        DescribeBaseOf<Class>(type);                                              \
        __VA_OPT__(DESCRIBE_EXPAND(DESCRIBE_MEMBER(__VA_ARGS__)))                 \
    }                                                                             \
    [[maybe_unused]] static const bool described##Class = RegisterDescribed<Class>();

// Hands each member of the list to the description; up to about 300 names.
#define DESCRIBE_MEMBER(name, ...)        \
    type.Add<Self>(#name, &Self::name);   \
    __VA_OPT__(DESCRIBE_NEXT DESCRIBE_PARENS(__VA_ARGS__))
#define DESCRIBE_NEXT() DESCRIBE_MEMBER
#define DESCRIBE_PARENS ()
#define DESCRIBE_EXPAND(...) DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(DESCRIBE_EXPAND4(__VA_ARGS__))))
#define DESCRIBE_EXPAND4(...) DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(DESCRIBE_EXPAND3(__VA_ARGS__))))
#define DESCRIBE_EXPAND3(...) DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(DESCRIBE_EXPAND2(__VA_ARGS__))))
#define DESCRIBE_EXPAND2(...) DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(DESCRIBE_EXPAND1(__VA_ARGS__))))
#define DESCRIBE_EXPAND1(...) __VA_ARGS__

template <class T> void DescribeBaseOf(Description& type) {
    if constexpr (!std::is_void_v<typename T::Base>) T::Base::DescribeInto(type);
}
template <class T> bool RegisterDescribed() {
    if constexpr (std::is_base_of_v<Tracked, T>) return Description::Register(T::className, &Description::Of<T>);
    else return true;
}

// ---- the kinds of values ----

// What in a tree being copied stands for `original`; outside that tree, `original` itself.
class Copying {
public:
    static Tracked* Counterpart(Tracked* original) {
        return original && original->copy ? original->copy : original;
    }

private:
    friend class SceneObject;
    static void Set(Tracked& original, Tracked* copy) { original.copy = copy; }
};

// One value of a template: an attribute's text or a child element, with the node it belongs to.
bool ReadValue(const TemplateValue& from, bool& value);
bool ReadValue(const TemplateValue& from, int& value);
bool ReadValue(const TemplateValue& from, int64_t& value);
bool ReadValue(const TemplateValue& from, float& value);
bool ReadValue(const TemplateValue& from, double& value);
bool ReadValue(const TemplateValue& from, std::string& value);
bool ReadValue(const TemplateValue& from, Vec2& value);
bool ReadValue(const TemplateValue& from, Vec3& value);
bool ReadValue(const TemplateValue& from, Color& value);
bool ReadValue(const TemplateValue& from, BoundCall& value);
bool ReadValue(const TemplateValue& from, const EnumerationNames& names, int& value);
bool ReadRecord(const TemplateValue& from, const Description& type, void* record);
// The node at the path that the value holds; an empty path is none and legal.
bool ReadNode(const TemplateValue& from, SceneObject*& node);
Component* FindComponent(SceneObject& node, bool (*matches)(Component&));
// Reads each element of a list: child elements, or the parts of a text between commas.
bool ReadList(const TemplateValue& from, const std::function<bool(const TemplateValue&)>& readElement);

std::string WriteValue(bool value);
std::string WriteValue(int value);
std::string WriteValue(int64_t value);
std::string WriteValue(float value);
std::string WriteValue(double value);
std::string WriteValue(const std::string& value);
std::string WriteValue(Vec2 value);
std::string WriteValue(Vec3 value);
std::string WriteValue(Color value);
std::string WriteValue(const BoundCall& value);
std::string WriteRecord(const Description& type, const void* record);
std::string WriteReference(const Tracked* target);

template <class V> struct Rules {
    static void Copy(V& to, const V& from) { to = from; }
    static bool Read(V& to, const TemplateValue& from) { return ReadValue(from, to); }
    static std::string Write(const V& from) { return WriteValue(from); }
};

template <Enumeration E> struct Rules<E> {
    static void Copy(E& to, const E& from) { to = from; }
    static bool Read(E& to, const TemplateValue& from) {
        int value;
        if (!ReadValue(from, NamesOf(E{}), value)) return false;
        to = E(value);
        return true;
    }
    static std::string Write(const E& from) { return ToText(from); }
};

template <class T> struct Rules<Ref<T>> {
    static void Copy(Ref<T>& to, const Ref<T>& from) {
        if constexpr (std::is_base_of_v<Tracked, T>) to = static_cast<T*>(Copying::Counterpart(from.Get()));
        else to = dynamic_cast<T*>(Copying::Counterpart(dynamic_cast<Tracked*>(from.Get())));
    }
    static bool Read(Ref<T>& to, const TemplateValue& from) {
        SceneObject* node = nullptr;
        if (!ReadNode(from, node)) return false;
        if constexpr (std::is_same_v<T, SceneObject>) to = node;
        else if (node) {
            to = dynamic_cast<T*>(FindComponent(*node, [](Component& each) {
                if constexpr (std::is_same_v<T, Component>) return true;
                else return dynamic_cast<T*>(&each) != nullptr;
            }));
            return to.Get() != nullptr;
        }
        return true;
    }
    static std::string Write(const Ref<T>& from) { return WriteReference(from.Get()); }
};

template <class V> struct Rules<std::vector<V>> {
    static void Copy(std::vector<V>& to, const std::vector<V>& from) {
        to.resize(from.size());
        for (size_t i = 0; i < from.size(); ++i) Rules<V>::Copy(to[i], from[i]);
    }
    static bool Read(std::vector<V>& to, const TemplateValue& from) {
        to.clear();
        return ReadList(from, [&](const TemplateValue& element) { return Rules<V>::Read(to.emplace_back(), element); });
    }
    static std::string Write(const std::vector<V>& from) {
        std::string text;
        for (const V& element : from) text += (text.empty() ? "" : ", ") + Rules<V>::Write(element);
        return "[" + text + "]";
    }
};

template <class V>
    requires requires { V::className; }
struct Rules<V> {
    static void Copy(V& to, const V& from) {
        for (const Field& field : Description::Of<V>().Fields()) field.type->copy(field.In(&to), field.In(&from));
    }
    static bool Read(V& to, const TemplateValue& from) { return ReadRecord(from, Description::Of<V>(), &to); }
    static std::string Write(const V& from) { return WriteRecord(Description::Of<V>(), &from); }
};

template <class V> const ValueType* TypeOf() {
    static const ValueType type{
        [](void* to, const void* from) { Rules<V>::Copy(*static_cast<V*>(to), *static_cast<const V*>(from)); },
        [](void* to, const TemplateValue& from) { return Rules<V>::Read(*static_cast<V*>(to), from); },
        [](const void* from) { return Rules<V>::Write(*static_cast<const V*>(from)); }};
    return &type;
}
