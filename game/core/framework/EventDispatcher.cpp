/*
 * Keeps listeners by event type in one list for the whole program and calls them from the newest
 * to the oldest. Listeners may add and remove others while they are called.
 */
#include "game/core/framework/EventDispatcher.h"

#include <vector>

namespace {

struct Registration {
    int reference;
    EventDispatcher::Listener listener;
    bool once;
};
std::map<std::string, std::vector<Registration>> registrations;

}  // namespace

int EventDispatcher::AddEventListener(const std::string& eventType, Listener listener, bool dispatchOnce) {
    // Counted across all types and from 1 on, so that 0 can mean none.
    static int last = 0;
    if (eventType.empty() || !listener) return 0;
    registrations[eventType].push_back({++last, std::move(listener), dispatchOnce});
    return last;
}

void EventDispatcher::RemoveEventListener(const std::string& eventType, int listenerRef) {
    auto found = registrations.find(eventType);
    if (found != registrations.end())
        std::erase_if(found->second, [&](const Registration& each) { return each.reference == listenerRef; });
}

int EventDispatcher::EventListenerCountByType(const std::string& eventType) {
    auto found = registrations.find(eventType);
    return found == registrations.end() ? 0 : int(found->second.size());
}

void EventDispatcher::DispatchEvent(const std::string& eventType, const Payload& payload) {
    auto found = registrations.find(eventType);
    if (found == registrations.end()) return;
    // A copy, as a listener may change the list during the walk. One added meanwhile waits for the
    // next dispatch. The entry itself stays valid, because emptied lists are never erased from the
    // map.
    std::vector<Registration> called = found->second;
    for (auto each = called.rbegin(); each != called.rend(); ++each) {
        auto isIt = [&](const Registration& other) { return other.reference == each->reference; };
        if (std::none_of(found->second.begin(), found->second.end(), isIt)) continue;  // removed by one before
        // Removed before the call, so that it isn't called again if it dispatches the same type
        // itself.
        if (each->once) RemoveEventListener(eventType, each->reference);
        each->listener(eventType, payload);
    }
}
