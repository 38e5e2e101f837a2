/*
 * Keeps one table that leads from a class name to its methods and from a method name to the
 * function behind it. JavaMethods fills the table and puts back what it replaced; JavaClass looks
 * names up and calls straight through. SendMessage doesn't use the table: it posts a task, and the
 * object is looked up only when that task runs.
 */
#include "engine/bridge/Java.h"

#include "engine/host/Log.h"
#include "engine/io/MainThread.h"
#include "engine/scene/Scene.h"

struct JavaClassMethods {
    std::string name;
    std::map<std::string, JavaMethod, std::less<>> byName;
};

namespace {

auto& Classes() {
    // Local to the function, so that it exists as soon as a static JavaMethods in another source
    // file registers with it.
    static std::map<std::string, JavaClassMethods, std::less<>> classes;
    return classes;
}

}  // namespace

JavaMethods::JavaMethods(std::string name, std::vector<JavaMethod> methods) : className(std::move(name)) {
    JavaClassMethods& known = Classes()[className];
    known.name = className;
    for (JavaMethod& method : methods) {
        // A new name first gets an entry without a call, so the exchange yields either the earlier
        // method or that empty one, and the destructor can put back both.
        auto [place, isNew] = known.byName.try_emplace(method.name, method.name);
        replaced.push_back(std::exchange(place->second, std::move(method)));
    }
}

JavaMethods::~JavaMethods() {
    for (JavaMethod& method : replaced) Classes()[className].byName.insert_or_assign(method.name, method);
}

JavaClass::JavaClass(std::string_view name) {
    auto found = Classes().find(name);
    if (found == Classes().end()) throw JavaError(fmt::format("there is no Java class {}", name));
    // The pointer stays good while classes are added: a map's nodes don't move, and none is erased
    // here.
    methods = &found->second;
}

JavaValue JavaClass::CallWith(std::string_view method, const std::vector<JavaValue>& arguments) const {
    auto found = methods->byName.find(method);
    // An entry without a call is what a destroyed JavaMethods leaves behind for a name that was
    // new.
    if (found == methods->byName.end() || !found->second.call)
        throw JavaError(fmt::format("{} has no method {}", methods->name, method));
    try {
        return found->second.call(arguments);
    } catch (const JavaError& error) {
        throw JavaError(fmt::format("{}.{}: {}", methods->name, method, error.what()));
    }
}

void Java::SendMessage(std::string object, std::string method, std::string text) {
    MainThread::Post([object = std::move(object), method = std::move(method), text = std::move(text)] {
        SceneObject* target = Scene::Find(object);
        Argument argument;
        argument.text = text;
        if (!target)
            Log::Warning("nobody is called {} to take the message {}", object, method);
        else if (!target->Send(method, argument))
            Log::Warning("{} doesn't take the message {}", object, method);
    });
}
