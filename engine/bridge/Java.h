// Calls to the publisher's SDK. The game knows its classes and their static methods by name only, as on a phone, where
// they are Java; here C++ stands behind the names.
//
//     JavaClass account("com.vantic.sdks.ferrowick.account.AccountAPI");   // the game's side; throws without the class
//     account.Call("accountLogin", guest, objectName, "OnResult");
//     std::string channel = sdk.Call<std::string>("getChannelId");
//
//     static const JavaMethods methods("com.vantic.sdks.ferrowick.account.AccountAPI", {   // the publisher's side
//         {"accountLogin", [](bool guest, std::string object, std::string method) { … }},
//     });
//
// What takes time is answered by a message: a text for a method of a named scene object, delivered in a later frame.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

struct JavaError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class JavaObject;
using JavaTexts = std::vector<std::string>;
using JavaValue =
    std::variant<std::monostate, bool, int64_t, double, std::string, JavaTexts, std::shared_ptr<JavaObject>>;

// An object that passes through the bridge: an interface that the game implements for the SDK, or the SDK's activity.
class JavaObject {
public:
    virtual ~JavaObject() = default;
    virtual JavaValue Call(std::string_view method, const std::vector<JavaValue>& arguments) = 0;
};

namespace JavaTypes {

template <class T>
JavaValue Pack(T&& value) {
    using V = std::remove_cvref_t<T>;
    if constexpr (std::is_same_v<V, bool> || std::is_same_v<V, JavaTexts> || std::is_same_v<V, JavaValue>)
        return value;
    else if constexpr (std::is_integral_v<V> || std::is_enum_v<V>)
        return int64_t(value);
    else if constexpr (std::is_floating_point_v<V>)
        return double(value);
    else if constexpr (std::is_convertible_v<T, std::shared_ptr<JavaObject>>)
        return std::shared_ptr<JavaObject>(value);
    else
        return std::string(std::forward<T>(value));
}

// Whole numbers pass for fractions; anything else must be of the kind that is asked for.
template <class V>
V Unpack(const JavaValue& value) {
    if constexpr (std::is_same_v<V, JavaValue>)
        return value;
    else {
        using Kind = std::conditional_t<std::is_same_v<V, bool>, bool,
                                        std::conditional_t<std::is_integral_v<V>, int64_t,
                                                           std::conditional_t<std::is_floating_point_v<V>, double, V>>>;
        if (auto* held = std::get_if<Kind>(&value)) return V(*held);
        if constexpr (std::is_floating_point_v<V>)
            if (auto* whole = std::get_if<int64_t>(&value)) return V(*whole);
        throw JavaError("a value of another kind was expected");
    }
}

}  // namespace JavaTypes

// A static method: any function whose arguments and result can pass the bridge.
class JavaMethod {
public:
    explicit JavaMethod(std::string name) : name(std::move(name)) {}
    template <class Function>
    JavaMethod(std::string name, Function function)
        : name(std::move(name)), call(Wrap(std::function(std::move(function)))) {}

    std::string name;
    std::function<JavaValue(const std::vector<JavaValue>&)> call;

private:
    template <class R, class... Args>
    static auto Wrap(std::function<R(Args...)> function) {
        return [function = std::move(function)](const std::vector<JavaValue>& given) -> JavaValue {
            if (given.size() != sizeof...(Args))
                throw JavaError(fmt::format("{} arguments were expected, not {}", sizeof...(Args), given.size()));
            return [&]<size_t... I>(std::index_sequence<I...>)->JavaValue {
                if constexpr (std::is_void_v<R>) {
                    function(JavaTypes::Unpack<std::remove_cvref_t<Args>>(given[I])...);
                    return {};
                } else
                    return JavaTypes::Pack(function(JavaTypes::Unpack<std::remove_cvref_t<Args>>(given[I])...));
            }
            (std::index_sequence_for<Args...>());
        };
    }
};

// The methods behind a class's name, as long as this object lives. Several may add to one class; a method takes the
// place of an earlier one of the same name.
class JavaMethods {
public:
    JavaMethods(std::string className, std::vector<JavaMethod> methods);
    ~JavaMethods();
    JavaMethods(const JavaMethods&) = delete;

private:
    std::string className;
    std::vector<JavaMethod> replaced;  // without a call where there was none
};

class JavaClass {
public:
    // Throws JavaError when there is no such class.
    explicit JavaClass(std::string_view name);

    // Throws JavaError when there is no such method or it doesn't take these arguments, and whatever the method throws.
    template <class R = void, class... Args>
    R Call(std::string_view method, Args&&... args) const {
        JavaValue result = CallWith(method, {JavaTypes::Pack(std::forward<Args>(args))...});
        if constexpr (!std::is_void_v<R>) return JavaTypes::Unpack<R>(result);
    }
    JavaValue CallWith(std::string_view method, const std::vector<JavaValue>& arguments) const;

private:
    const struct JavaClassMethods* methods;
};

namespace Java {

// Sends a text to a method of a scene object, from any thread. It arrives on the main one in a later frame, in order,
// at every component of the object that has the method; when the object or the method is gone, that is logged.
void SendMessage(std::string object, std::string method, std::string text);

}  // namespace Java
