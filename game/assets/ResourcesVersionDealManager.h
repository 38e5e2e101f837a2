// The downloaded groups tell for which version of the game they are made; of one that is too new no tables are read.
#pragma once

class ResourcesVersionDealManager {
public:
    static constexpr int MinContain = 1;  // the highest one that this game understands
    static constexpr const char* RESOURCESVERSIONPATH = "Assets/AB/B0010/Config/ResourcesVersion Definition.txt";

    static void Load();
    static bool IsNeedUpdateClient() { return m_IsNeedUpdateClient; }

private:
    static inline bool m_IsNeedUpdateClient = false;
};
