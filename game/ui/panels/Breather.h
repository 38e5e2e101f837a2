// Some seconds of play. What opens by itself, such as "Well done!", a talk or "Level up!", comes only when nothing else
// was open for that long.
//
//     Breather::Then("new level", [panel] { UIUtil::OpenView(panel); });  // now, or when its turn comes
//     if (Breather::IsOver()) …                                           // for who looks again by himself
#pragma once

#include <functional>
#include <string>

namespace Breather {

// Something has closed, or is about to open.
void Begin();
bool IsOver();
// What waits already under that name waits once.
void Then(const std::string& what, std::function<void()> open);

}  // namespace Breather
