// Memory that all processes of a script's games share, so that the next one knows what the last one noted. Whoever
// wants it asks before the first game starts, as in a static variable's value.
#pragma once

#include <sys/mman.h>

#include <new>

template <class Notes>
Notes& Shared() {
    void* memory = mmap(nullptr, sizeof(Notes), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::bad_alloc();
    return *new (memory) Notes{};
}
