// The activities of the islands beside the home island.
#pragma once

class IslandActivityManager {
public:
    static inline bool m_IsLVDrawning = false;  // a new level of one is being unveiled; panels wait meanwhile
};
