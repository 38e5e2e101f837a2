/*
 * Keeps lists of listeners by tag and calls those of an event's tag in the order they joined.
 * Joining and leaving during a dispatch go into two waiting lists that are worked off at its end.
 * One recursive lock covers all of it: other threads wait, while a listener may call back in.
 */
#include "game/sdk/toolkit/UGameEventDispatcher.h"

#include "engine/host/Log.h"

void UGameEventDispatcher::addListener(const std::string& tag, const Listener& listener) {
    std::lock_guard lock(lockObj);
    if (isDispatching) return void(cacheadd.emplace_back(tag, listener));
    std::vector<Listener>& all = events[tag];
    if (std::find(all.begin(), all.end(), listener) == all.end()) all.push_back(listener);
}

void UGameEventDispatcher::removeListener(const std::string& tag, const Listener& listener) {
    std::lock_guard lock(lockObj);
    if (isDispatching) return void(cacheRemove.emplace_back(tag, listener));
    if (auto found = events.find(tag); found != events.end()) std::erase(found->second, listener);
}

void UGameEventDispatcher::dispatcherEvent(const void* sender, const UGameEvent& event) {
    std::lock_guard lock(lockObj);
    isDispatching = true;
    if (auto found = events.find(event.TAG); found != events.end())
        for (size_t i = 0, count = found->second.size(); i < count && i < found->second.size(); ++i)
            Guard("a listener of the toolkit", [&, listener = found->second[i]] { (*listener)(sender, event); });
    isDispatching = false;
    // isDispatching has to be false by now, or these calls would only queue again. Joins run
    // before leaves, so a listener that did both ends up out.
    for (auto& [tag, listener] : std::exchange(cacheadd, {})) addListener(tag, listener);
    for (auto& [tag, listener] : std::exchange(cacheRemove, {})) removeListener(tag, listener);
}
