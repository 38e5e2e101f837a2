// Reads SVG drawings, which may use the shared materials and shapes, and draws them.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include <cairo.h>
#include <pugixml.hpp>

using Surface = std::shared_ptr<cairo_surface_t>;

class SharedShapes {
public:
    explicit SharedShapes(const std::filesystem::path& file);
    // Those that a drawing uses, as text. Throws where a name is missing, or given twice.
    std::string UsedBy(pugi::xml_node root) const;

private:
    pugi::xml_document document;
    std::map<std::string, pugi::xml_node> byId;
};

// What a folder of drawings says in its atlas.xml. A skin made `from` another has its colours, too.
pugi::xml_document ReadAtlas(const std::filesystem::path& folder);

// Where the drawing of that name lies for a skin: in its own folder, in that of the skin it is made from, or with all.
std::filesystem::path SkinPart(const std::filesystem::path& name, const std::filesystem::path& folder,
                               pugi::xml_node skin);

// A drawing may be made of others of its folder, each as the skin has it: <use href="Hat.svg" transform="…"/>
struct Svg {
    // In the colours of a skin, if any: its attributes tell what the drawing's own names for materials stand for.
    Svg(const std::filesystem::path& file, const SharedShapes& shared, pugi::xml_node skin = {});

    pugi::xml_document document;
    std::string text;      // with all that it uses
    bool hasSkin = false;  // it uses a material of the skin
    float left = 0, top = 0, width = 0, height = 0;

    // So many pixels for each unit; colours are multiplied by alpha.
    Surface Draw(float detail) const;
};
