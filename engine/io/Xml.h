// Reading XML that may come from outside: nothing but elements, attributes and texts, and only in sane amounts.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace Xml {

constexpr size_t largest = 64 << 20;  // bytes
constexpr int deepest = 200;          // elements inside each other

// Fills the document. What is wrong with the text, or nothing.
std::string Read(pugi::xml_document& document, std::string_view text);

}  // namespace Xml
