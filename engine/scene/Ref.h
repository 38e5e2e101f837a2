// References to scene objects and components that outlive a call.
//
// A Ref reads as none once its target's last hook has run; using none throws, and the engine's entries catch that.
// Raw pointers pass within a call.
#pragma once

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <typeinfo>
#include <vector>

// What a Ref can point to: scene objects and components.
class Tracked {
public:
    Tracked();
    virtual ~Tracked();
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;

protected:
    // From now on every Ref to this reads as none.
    void EndReferences();

private:
    template <class T> friend class Ref;
    friend class Copying;

    uint32_t slot;
    Tracked* copy = nullptr;  // only while a tree is being copied: what stands for this in the copy
};

namespace Slots {

struct Slot {
    Tracked* target;
    uint32_t generation;
};
extern std::vector<Slot> table;

inline Tracked* Find(uint32_t slot, uint32_t generation) {
    return slot < table.size() && table[slot].generation == generation ? table[slot].target : nullptr;
}
[[noreturn]] void NoneUsed(const char* type);

}  // namespace Slots

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) {
        if (!target) return;
        slot = AsTracked(target)->slot;
        generation = Slots::table[slot].generation;
    }
    Ref(T& target) : Ref(&target) {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : slot(other.slot), generation(other.generation) {}

    // The target, or none.
    T* Get() const {
        Tracked* target = Slots::Find(slot, generation);
        if constexpr (std::is_base_of_v<Tracked, T>) return static_cast<T*>(target);
        else return dynamic_cast<T*>(target);
    }
    operator T*() const { return Get(); }
    explicit operator bool() const { return Slots::Find(slot, generation) != nullptr; }
    T* operator->() const {
        T* target = Get();
        if (!target) [[unlikely]] Slots::NoneUsed(typeid(T).name());
        return target;
    }
    T& operator*() const { return *operator->(); }

    // The same reference, whether or not its target still lives.
    bool Same(const Ref& other) const { return slot == other.slot && generation == other.generation; }
    // True when nothing was ever set; a reference whose target has ended isn't blank.
    bool IsBlank() const { return slot == 0; }
    size_t Hash() const { return (size_t(generation) << 32) | slot; }

private:
    template <class U> friend class Ref;
    static const Tracked* AsTracked(const T* target) {
        if constexpr (std::is_base_of_v<Tracked, T>) return target;
        else return dynamic_cast<const Tracked*>(target);
    }

    uint32_t slot = 0;
    uint32_t generation = 0;
};

// A pointer lent for the present call. Using none throws, as it does with a Ref.
template <class T> class Lent {
public:
    Lent(T* target) : target(target) {}
    operator T*() const { return target; }
    T* operator->() const {
        if (!target) [[unlikely]] Slots::NoneUsed(typeid(T).name());
        return target;
    }
    T& operator*() const { return *operator->(); }

private:
    T* target;
};

// The living target that a map of references holds under a key; one that has ended counts as missing.
template <class Map, class Key> auto FindLiving(const Map& map, const Key& key) -> decltype(map.begin()->second.Get()) {
    auto found = map.find(key);
    return found == map.end() ? nullptr : found->second.Get();
}
