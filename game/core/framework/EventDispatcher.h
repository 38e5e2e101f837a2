// Notices by name, for the framework's start-up. Features tell each other through Event.
#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/scene/Event.h"

class EventDispatcher {
public:
    using Payload = std::map<std::string, std::any>;
    using Listener = std::function<void(const std::string& eventType, const Payload& payload)>;

    // Answers a number by which it can be removed, or 0 when the type or the listener is none.
    static int AddEventListener(const std::string& eventType, Listener listener, bool dispatchOnce = false);
    static void RemoveEventListener(const std::string& eventType, int listenerRef);
    static int EventListenerCountByType(const std::string& eventType);
    // The listener added last is called first.
    static void DispatchEvent(const std::string& eventType, const Payload& payload = {});
};

// Listeners by key, for the object that owns it. One added twice for a key is called once.
template <class Key, class Data>
class EventBroadcaster {
public:
    template <class T, class C>
    void AddListener(const Key& key, T* owner, void (C::*member)(Key, Data)) {
        Event<Key, Data>& event = listeners[key];
        event.Remove(owner, member);
        event.Add(owner, member);
    }
    template <class T, class C>
    void RemoveListener(const Key& key, T* owner, void (C::*member)(Key, Data)) {
        if (auto found = listeners.find(key); found != listeners.end()) found->second.Remove(owner, member);
    }
    void ResetListeners() { listeners.clear(); }
    void FireListeners(const Key& key, const Data& data = {}) {
        auto found = listeners.find(key);
        if (found == listeners.end()) return;
        Event<Key, Data> event = found->second;  // a listener may reset them all
        event(key, data);
    }

private:
    std::map<Key, Event<Key, Data>> listeners;
};
