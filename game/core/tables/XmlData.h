// XML texts as the level maps and tile sets use them: elements found by name, in the order of the document.
//
//     LoadedXmlData map("Levels/Level_Home");
//     if (map.HadLoadError()) …
//     for (XmlDataItem layer : map.Data().GetFirstElementWithName("map").DataItems("layer")) …
#pragma once

#include <array>
#include <memory>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/core/tables/ExcelTextDatabase.h"

// An element, or none, which has neither text nor children. It lives as long as its document.
class XmlDataItem {
public:
    XmlDataItem() = default;
    explicit XmlDataItem(pugi::xml_node node) : node(node) {}

    explicit operator bool() const { return bool(node); }
    std::string_view Name() const { return node.name(); }  // with its prefix
    std::string_view Text() const;                         // the last one, where several stand between children
    XmlDataItem Parent() const { return XmlDataItem(node.parent()); }

    std::vector<XmlDataItem> DataItems(const char* name) const;
    XmlDataItem GetFirstElementWithName(const char* name) const { return XmlDataItem(node.child(name)); }
    std::string_view GetTextFromFirstElementWithName(const char* name) const {
        return GetFirstElementWithName(name).Text();
    }
    int GetTextAsIntFromFirstElementWithName(const char* name) const;

    bool HasAttribute(const char* name) const { return bool(node.attribute(name)); }
    std::string_view Attribute(const char* name) const { return node.attribute(name).value(); }
    // 0 for what is missing or no number.
    int AttributeInt32(const char* name) const;
    Vec3 AttributeVector3(const char* name) const;  // "(1,2,3)" or without the parentheses
    std::array<float, 4> AttributeVector4(const char* name) const;

private:
    pugi::xml_node node;
};

class LoadedXmlData {
public:
    // By name, as LoadTextResource finds it. What is missing or no sound XML is reported and leaves it empty.
    explicit LoadedXmlData(std::string_view resourceName);

    bool HadLoadError() const { return failed; }
    XmlDataItem Data() const { return XmlDataItem(*document); }  // holds the document's one element

private:
    std::unique_ptr<pugi::xml_document> document = std::make_unique<pugi::xml_document>();
    bool failed = false;
};

// One worksheet of a spreadsheet saved as XML, read like a text table. No rows when there is no such sheet.
std::vector<ExcelRow> ReadXmlWorksheet(std::string_view resourceName, std::string_view sheetName);
