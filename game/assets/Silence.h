// While one lives, no sound begins: for what the game changes by itself, often many things at once.
#pragma once

class Silence {
public:
    Silence() { ++count; }
    ~Silence() { --count; }
    Silence(const Silence&) = delete;
    static bool IsKept() { return count > 0; }

private:
    static inline int count = 0;
};
