#include "engine/resources/Settings.h"

#include <pugixml.hpp>

#include "engine/resources/Resources.h"

std::string Settings::Get(const char* feature, const char* name) {
    pugi::xml_document document;
    document.load_string(Resources::Text("settings/Deployment").value_or("").c_str());
    pugi::xml_attribute value = document.child("deployment").child(feature).attribute(name);
    if (!value) throw std::runtime_error(fmt::format("the deployment has no setting {}.{}", feature, name));
    return value.value();
}
