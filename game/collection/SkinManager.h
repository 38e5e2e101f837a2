// The looks that the player can give to objects, land and weather.
#pragma once

class SkinManager {
public:
    static inline bool m_IsPreviewing = false;  // panels wait meanwhile
};
