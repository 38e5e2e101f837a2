/*
 * Keeps one map from names to handlers for each handler type and hands out copies by name. The Add
 * calls fill the maps and the Find calls read them, both through Table.
 */
#include "game/objects/touch/CustomCalls.h"

#include <map>

// Handlers are added while the program starts, in no particular order.
template <class Handler>
static std::map<std::string, Handler>& Table() {
    // Built on first use, so it is ready for an Add from any source, whatever the order of
    // start-up.
    static std::map<std::string, Handler> table;
    return table;
}
template <class Handler>
static Handler Find(const std::string& name) {
    auto found = Table<Handler>().find(name);
    // An unknown name gives an empty function, to be tested before it is called.
    return found == Table<Handler>().end() ? Handler() : found->second;
}

// The first handler under a name stays; a second one is dropped and the answer is false.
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
