// The game's own messages to its developers. They reach the console only while the switch is on; what must always be
// told goes to Log directly.
#pragma once

#include "engine/host/Log.h"

class DebugTool {
public:
    static inline bool OpenDebug = false;

    template <class... Args>
    static void Log(fmt::format_string<Args...> text, Args&&... args) {
        if (OpenDebug) Log::Info(text, std::forward<Args>(args)...);
    }
    template <class... Args>
    static void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
        if (OpenDebug) Log::Warning(text, std::forward<Args>(args)...);
    }
    template <class... Args>
    static void LogError(fmt::format_string<Args...> text, Args&&... args) {
        if (OpenDebug) Log::Error(text, std::forward<Args>(args)...);
    }
};
