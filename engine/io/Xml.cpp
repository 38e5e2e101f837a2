#include "engine/io/Xml.h"

namespace Xml {

std::string Read(pugi::xml_document& document, std::string_view text) {
    document.reset();
    if (text.size() > largest) return "the document is too large";
    // The reader knows the five standard entities and numbered characters only; others stay as they are written.
    pugi::xml_parse_result result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) return fmt::format("{} at byte {}", result.description(), result.offset);

    int depth = 0;
    for (pugi::xml_node node = document.first_child(); node;) {
        if (pugi::xml_node child = node.first_child()) {
            if (++depth > deepest) {
                document.reset();
                return "elements are nested too deep";
            }
            node = child;
            continue;
        }
        while (node && !node.next_sibling()) node = node.parent(), --depth;
        if (node) node = node.next_sibling();
    }
    return "";
}

}  // namespace Xml
