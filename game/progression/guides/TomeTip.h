// The game tips, which tables and objects ask for by name. They show nothing.
#pragma once

#include <string>

class TomeTip {
public:
    static bool ShowGameTip(const std::string& tip) { return false; }
    static bool ShowDialog(const std::string& tip) { return false; }
};
