// What is called when something happens to a widget: handlers in order, named by its template or added by code.
//
//     <Button click="ShopPanel.OnClickTab(3)"/>
//     button->click.Add(this, &ShopPanel::OnClickTab, 3);
//     button->click.Add(this, [this] { Close(); });
//
// A handler takes what was bound, or the widget that calls it, or nothing. It stands in the list once: added again, it
// takes the new argument. It is dropped with its owner. A copied widget calls what its original does, but for lambdas.
#pragma once

#include <array>
#include <cstring>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Actions {
public:
    template <class T, class C, class R, class... Params, class... Bound>
    void Add(T* owner, R (C::*handler)(Params...), Bound... bound) {
        Put(Make(owner, handler, bound...));
    }
    void Add(CallOwner owner, std::function<void()> function);
    void Add(BoundCall call);
    // In place of all others.
    template <class... Args>
    void Set(Args&&... args) {
        Clear();
        Add(std::forward<Args>(args)...);
    }

    template <class T, class C, class R, class... Params>
    void Remove(T* owner, R (C::*handler)(Params...)) {
        std::erase_if(entries, [&](const Entry& each) {
            return each.owner == CallOwner(owner) && each.identity == Identify(handler);
        });
    }
    void Clear() { entries.clear(); }
    size_t Count() const { return entries.size(); }

    // All in order, those that the list had when it began; a broken one doesn't stop the others.
    void Run(Component& sender) const;
    // One alone.
    void Run(Component& sender, size_t index) const;

private:
    friend struct Rules<Actions>;
    using Identity = std::array<std::byte, 16>;
    struct Entry {
        CallOwner owner;
        Identity identity{};
        std::function<void(Component& sender)> function;
        std::function<Entry()> copy;  // the same for what stands for the owner in a tree being copied
        BoundCall bound;
    };

    template <class Handler>
    static Identity Identify(Handler handler) {
        Identity identity{};
        std::memcpy(identity.data(), &handler, sizeof handler);
        return identity;
    }
    template <class T, class C, class R, class... Params, class... Bound>
    static Entry Make(T* owner, R (C::*handler)(Params...), Bound... bound) {
        Entry entry{owner, Identify(handler), [=](Component& sender) {
                        if constexpr (sizeof...(Params) == sizeof...(Bound))
                            (owner->*handler)(bound...);
                        else
                            (owner->*handler)(dynamic_cast<Params>(&sender)...);
                    }};
        if constexpr (std::is_base_of_v<Tracked, T>)
            entry.copy = [handler, target = Ref<Tracked>(owner), bound...] {
                return Make(static_cast<T*>(Copying::Counterpart(target)), handler, bound...);
            };
        return entry;
    }
    void Put(Entry entry);
    static void Run(const Entry& entry, Component& sender);

    std::vector<Entry> entries;
};

template <>
struct Rules<Actions> {
    static void Copy(Actions& to, const Actions& from);
    static bool Read(Actions& to, const TemplateValue& from);
    static std::string Write(const Actions& from);
};
