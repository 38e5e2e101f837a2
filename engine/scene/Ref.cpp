/*
 * Keeps the slots through which a Ref finds its target. A Tracked takes a freed slot or a new one,
 * and gives it back when its references end.
 */
#include "engine/scene/Ref.h"

#include <cxxabi.h>

namespace Slots {

// Slot 0 is none.
std::vector<Slot> table{{nullptr, 0}};

namespace {
std::vector<uint32_t> free;
}

void NoneUsed(const char* type) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type, nullptr, nullptr, &status), std::free);
    throw std::runtime_error(fmt::format("a {} was used that is none", name ? name.get() : type));
}

}  // namespace Slots

Tracked::Tracked() {
    if (Slots::free.empty()) {
        slot = uint32_t(Slots::table.size());
        Slots::table.push_back({this, 1});
        return;
    }
    slot = Slots::free.back();
    Slots::free.pop_back();
    Slots::table[slot].target = this;
}

Tracked::~Tracked() { EndReferences(); }

void Tracked::EndReferences() {
    // The destructor calls this again after an earlier end; slot 0 keeps the slot from being freed
    // twice.
    if (!slot) return;
    Slots::table[slot].target = nullptr;
    ++Slots::table[slot].generation;
    Slots::free.push_back(slot);
    slot = 0;
}
