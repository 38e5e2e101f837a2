#include "game/objects/touch/CustomCalls.h"

#include <map>

#include "engine/host/Log.h"

// Tables may name these, but nobody has added them yet. Who does takes them out.
#define UNBUILT_CALLS(...) \
    static constexpr std::string_view unbuiltCalls[] { __VA_ARGS__ }
UNBUILT_CALLS("CustomCall_TapActivity");

// Handlers are added while the program starts, in no particular order.
template <class Handler>
static std::map<std::string, Handler>& Table() {
    static std::map<std::string, Handler> table;
    return table;
}
template <class Handler>
static Handler Find(const std::string& name) {
    bool isMarked = std::find(std::begin(unbuiltCalls), std::end(unbuiltCalls), name) != std::end(unbuiltCalls);
    auto found = Table<Handler>().find(name);
    if (found != Table<Handler>().end()) {
        if (isMarked) Log::Error("{} is built now, but still marked", name);
        return found->second;
    }
    if (!isMarked) return {};
    return [name](auto&&...) { Log::Info("not built yet: {}", name); };
}

bool CustomCalls::AddTap(std::string name, TapHandler handler) {
    return Table<TapHandler>().emplace(std::move(name), std::move(handler)).second;
}
bool CustomCalls::AddCreated(std::string name, CreatedHandler handler) {
    return Table<CreatedHandler>().emplace(std::move(name), std::move(handler)).second;
}
bool CustomCalls::AddDestroyed(std::string name, DestroyedHandler handler) {
    return Table<DestroyedHandler>().emplace(std::move(name), std::move(handler)).second;
}

CustomCalls::TapHandler CustomCalls::FindTap(const std::string& name) { return Find<TapHandler>(name); }
CustomCalls::CreatedHandler CustomCalls::FindCreated(const std::string& name) { return Find<CreatedHandler>(name); }
CustomCalls::DestroyedHandler CustomCalls::FindDestroyed(const std::string& name) {
    return Find<DestroyedHandler>(name);
}
