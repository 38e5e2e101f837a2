// The toolkit's events by tag. Whoever joins or leaves while one is told does so once it was told to all.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

struct UGameEvent {
    explicit UGameEvent(std::string tag) : TAG(std::move(tag)) {}
    virtual ~UGameEvent() = default;
    const std::string TAG;
};

struct UGameDataChanedEvent : UGameEvent {
    static constexpr const char* EVENT_TAG = "QGameDataChanedEvent";
    explicit UGameDataChanedEvent(int dataId) : UGameEvent(EVENT_TAG), dataId(dataId) {}
    int dataId;
};

class UGameEventDispatcher {
public:
    // The same pointer is the same listener; it hears of each event once.
    using Listener = std::shared_ptr<std::function<void(const void* sender, const UGameEvent&)>>;

    static void addListener(const std::string& tag, const Listener& listener);
    static void removeListener(const std::string& tag, const Listener& listener);
    static void dispatcherEvent(const void* sender, const UGameEvent& event);

private:
    using Waiting = std::vector<std::pair<std::string, Listener>>;
    static inline std::map<std::string, std::vector<Listener>> events;
    static inline Waiting cacheadd, cacheRemove;
    static inline bool isDispatching = false;
    static inline std::recursive_mutex lockObj;
};
