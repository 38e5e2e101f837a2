/*
 * Looks up one attribute in the deployment's settings. Each call parses the text anew, so a folder
 * laid over later counts at once; without the text, each setting is missing.
 */
#include "engine/resources/Settings.h"

#include <pugixml.hpp>

#include "engine/resources/Resources.h"

// The caller keeps the document, because the attribute found points into it.
static pugi::xml_attribute Find(pugi::xml_document& document, const char* feature, const char* name) {
    document.load_string(Resources::Text("settings/Deployment").value_or("").c_str());
    return document.child("deployment").child(feature).attribute(name);
}

std::string Settings::Get(const char* feature, const char* name) {
    pugi::xml_document document;
    pugi::xml_attribute value = Find(document, feature, name);
    if (!value) throw std::runtime_error(fmt::format("the deployment has no setting {}.{}", feature, name));
    return value.value();
}

std::string Settings::Get(const char* feature, const char* name, const char* missing) {
    pugi::xml_document document;
    return Find(document, feature, name).as_string(missing);
}
