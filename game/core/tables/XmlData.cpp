/*
 * Looks up values in a parsed XML tree by element and attribute name; what is missing gives an
 * empty text or 0. LoadedXmlData owns the tree and the items are only handles into it, so it must
 * outlive them. The worksheet reader goes from sheet to row to cell, writes what it finds into one
 * text and lets ExcelTextDatabase make the rows from it.
 */
#include "game/core/tables/XmlData.h"

#include "engine/io/Xml.h"
#include "engine/text/Text.h"
#include "game/core/tables/TextResource.h"

std::string_view XmlDataItem::Text() const {
    // Goes backwards, so the first hit is the last text. Only plain character data counts; a CDATA
    // section is passed over.
    for (pugi::xml_node child = node.last_child(); child; child = child.previous_sibling())
        if (child.type() == pugi::node_pcdata) return child.value();
    return "";
}

std::vector<XmlDataItem> XmlDataItem::DataItems(const char* name) const {
    std::vector<XmlDataItem> items;
    for (pugi::xml_node child : node.children(name)) items.emplace_back(child);
    return items;
}

int XmlDataItem::GetTextAsIntFromFirstElementWithName(const char* name) const {
    return Numbers::ParseInt(GetTextFromFirstElementWithName(name)).value_or(0);
}
int XmlDataItem::AttributeInt32(const char* name) const { return Numbers::ParseInt(Attribute(name)).value_or(0); }

std::array<float, 4> XmlDataItem::AttributeVector4(const char* name) const {
    std::string text(Attribute(name));
    std::erase_if(text, [](char c) { return c == '(' || c == ')'; });
    std::array<float, 4> numbers{};
    size_t at = 0;
    // A part that is no number still takes its place as 0, so "(1,x,3)" gives 1, 0, 3 and 0. Parts
    // after the fourth are dropped.
    for (const std::string& part : Text::Split(text, ","))
        if (at < numbers.size()) numbers[at++] = Numbers::ParseFloat(part).value_or(0);
    return numbers;
}
Vec3 XmlDataItem::AttributeVector3(const char* name) const {
    auto [x, y, z, w] = AttributeVector4(name);
    return {x, y, z};
}

LoadedXmlData::LoadedXmlData(std::string_view resourceName) {
    std::optional<std::string> text = LoadTextResource(resourceName);
    if (!text) {
        DebugTool::LogError("Could not find resource with name: {}", resourceName);
        failed = true;
    } else if (std::string wrong = Xml::Read(*document, *text); !wrong.empty()) {
        Log::Error("{} isn't sound XML: {}", resourceName, wrong);
        // Drops whatever the failed reading left behind, so that lookups find nothing rather than
        // half a document.
        document->reset();
        failed = true;
    }
}

// The sheet is rewritten in the form of the text tables.
std::vector<ExcelRow> ReadXmlWorksheet(std::string_view resourceName, std::string_view sheetName) {
    LoadedXmlData data(resourceName);
    for (XmlDataItem sheet : data.Data().GetFirstElementWithName("Workbook").DataItems("Worksheet")) {
        if (sheet.Attribute("ss:Name") != sheetName) continue;
        std::string text;
        int columns = 0, row = 0;
        for (XmlDataItem line : sheet.GetFirstElementWithName("Table").DataItems("Row")) {
            std::vector<XmlDataItem> cells = line.DataItems("Cell");
            // Rows without cells don't count, so the captions come from the first row that has
            // some.
            if (cells.empty()) continue;
            bool captions = row++ == 0;
            if (captions)
                text = fmt::format("Num Columns: {}\r\n", columns = int(cells.size()));
            else
                text += "ROW:\r\n";
            int column = 0;
            for (XmlDataItem cell : cells) {
                // ss:Index counts from 1 and stands only where cells were skipped. With one column
                // done and an index of 4, "e:2" fills the gap and this cell becomes the fourth.
                // Without the attribute the index is 0 and nothing is filled.
                if (int index = cell.AttributeInt32("ss:Index"); !captions && index - 1 > column) {
                    text += fmt::format("e:{}\r\n", index - 1 - column);
                    column = index - 1;
                }
                ++column;
                std::string_view value = cell.GetTextFromFirstElementWithName("Data");
                // The number after "m:" is how many lines the value takes: one line break in it
                // gives "m:2".
                if (captions)
                    text.append(value).append("\r\n");
                else if (!cell.GetFirstElementWithName("Data"))
                    text += "e:1\r\n";
                else
                    text += fmt::format("m:{}\r\n{}\r\n", 1 + std::count(value.begin(), value.end(), '\n'), value);
            }
            // Fills a short row up to the number of captions: 3 cells under 5 captions end with
            // "e:2".
            if (!captions && column < columns) text += fmt::format("e:{}\r\n", columns - column);
        }
        return row ? ExcelTextDatabase(text, std::string(sheetName)).Rows : std::vector<ExcelRow>{};
    }
    return {};
}
