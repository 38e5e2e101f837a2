// Notices between features.
//
//     static inline Event<int> OnLevelRaised;
//     OnLevelRaised.Add(this, &Hud::ShowLevel);   // in Enabled
//     OnLevelRaised.Remove(this, &Hud::ShowLevel);  // in Disabled
//     OnLevelRaised(7);
//
// A call reaches, in subscribing order, the list it began with, less those removed meanwhile. The same handler may
// stand in it twice; removing takes the last one. A listener that has ended is dropped, and one that fails doesn't stop
// the others.
#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/host/Log.h"
#include "engine/scene/Ref.h"

// The one for whom something is kept to be called later; once it has ended, the call is dropped. None always runs.
class CallOwner {
public:
    CallOwner() = default;
    CallOwner(std::nullptr_t) {}
    template <class T> CallOwner(T* owner) : address(owner) {
        if constexpr (std::is_base_of_v<Tracked, T>) {
            target = static_cast<Tracked*>(owner);
            tracked = true;
        }
    }
    bool Lives() const { return !tracked || target; }
    bool operator==(const CallOwner& other) const { return address == other.address && target.Same(other.target); }

private:
    const void* address = nullptr;
    Ref<Tracked> target;
    bool tracked = false;
};

template <class... Args> class Event {
public:
    template <class T, class C> void Add(T* owner, void (C::*member)(Args...)) {
        Entry entry{owner, {}, [owner, member](Args... args) { (owner->*member)(args...); }};
        std::memcpy(entry.identity.data(), &member, sizeof member);
        Keep(std::move(entry));
    }
    template <class T, class C> void Remove(T* owner, void (C::*member)(Args...)) {
        Identity identity{};
        std::memcpy(identity.data(), &member, sizeof member);
        RemoveLast([&](const Entry& each) { return each.owner == CallOwner(owner) && each.identity == identity; });
    }
    // A plain function.
    void Add(void (*function)(Args...)) {
        Entry entry{nullptr, {}, function};
        std::memcpy(entry.identity.data(), &function, sizeof function);
        Keep(std::move(entry));
    }
    void Remove(void (*function)(Args...)) {
        Identity identity{};
        std::memcpy(identity.data(), &function, sizeof function);
        RemoveLast([&](const Entry& each) { return each.owner == CallOwner() && each.identity == identity; });
    }
    // A lambda, which goes with its owner or with RemoveAllOf.
    void Add(CallOwner owner, std::function<void(Args...)> function) { Keep({owner, {}, std::move(function)}); }
    void RemoveAllOf(CallOwner owner) {
        for (size_t i = entries.size(); i-- > 0;)
            if (entries[i]->owner == owner) RemoveAt(i);
    }
    void Clear() {
        while (!entries.empty()) RemoveAt(entries.size() - 1);
    }
    bool IsEmpty() const { return entries.empty(); }

    void operator()(Args... args) {
        for (const auto& entry : std::vector(entries)) {
            if (entry->removed) continue;
            if (entry->owner.Lives()) Guard("a listener", [&] { entry->function(args...); });
            else std::erase(entries, entry);
        }
    }

private:
    using Identity = std::array<std::byte, 16>;
    struct Entry {
        CallOwner owner;
        Identity identity;
        std::function<void(Args...)> function;
        bool removed = false;
    };

    void Keep(Entry entry) {
        // A notice that never comes would keep all who ever waited for it.
        if (entries.size() == entries.capacity())
            std::erase_if(entries, [](const auto& each) { return !each->owner.Lives(); });
        entries.push_back(std::make_shared<Entry>(std::move(entry)));
    }
    template <class Matches> void RemoveLast(Matches&& matches) {
        for (size_t i = entries.size(); i-- > 0;)
            if (matches(*entries[i])) return RemoveAt(i);
    }
    void RemoveAt(size_t index) {
        entries[index]->removed = true;
        entries.erase(entries.begin() + index);
    }

    std::vector<std::shared_ptr<Entry>> entries;
};

// A function kept to be called later, with the one for whom it is.
template <class... Args> class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class Function>
        requires std::is_invocable_v<Function, Args...>
    Callback(Function function) : function(std::move(function)) {}
    Callback(CallOwner owner, std::function<void(Args...)> function) : owner(owner), function(std::move(function)) {}

    explicit operator bool() const { return function && owner.Lives(); }
    void operator()(Args... args) const {
        if (*this) function(args...);
    }

private:
    CallOwner owner;
    std::function<void(Args...)> function;
};
