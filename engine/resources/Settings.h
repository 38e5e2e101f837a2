// What a deployment decides, such as keys and addresses: content/settings/Deployment.xml, an element for each feature.
#pragma once

#include <string>

namespace Settings {

// Throws when there is no such setting: nothing else can stand in for it.
std::string Get(const char* feature, const char* name);
// One that may be missing.
std::string Get(const char* feature, const char* name, const char* missing);

}  // namespace Settings
