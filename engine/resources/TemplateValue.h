// One value as it stands in a template: an attribute's text or a child element.
#pragma once

#include <pugixml.hpp>

#include "engine/scene/SceneObject.h"

class TemplateValue {
public:
    explicit TemplateValue(std::string_view text) : text(text), node(nullptr) {}  // one that refers to no node
    TemplateValue(std::string_view text, SceneObject& node) : text(text), node(&node) {}
    TemplateValue(pugi::xml_node element, SceneObject& node)
        : text(element.child_value()), element(element), node(&node) {}

    std::string_view text;
    pugi::xml_node element;  // none for an attribute
    SceneObject* node;       // where references start
};
