// The part of Playing.cpp that runs in a process of its own: plays, leaves the result in the folder, and ends.
#pragma once

#include <string_view>

[[noreturn]] int PlayAlone(std::string_view what, const char* folder);
