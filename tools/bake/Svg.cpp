/*
 * Makes one SVG text out of a drawing, its parts, its skin and the shared shapes, and renders it
 * with librsvg onto a cairo surface. The constructor of Svg does this in a fixed order: parts are
 * put in place of their <use>, the skin's paints replace their placeholders, the result is parsed,
 * and only then are the shared shapes it refers to added to the text. Draw works from that text,
 * so `document` lacks the shared shapes. ReadAtlas prepares the skins that the constructor takes.
 */
#include "tools/bake/Svg.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <fstream>
#include <set>
#include <sstream>

SharedShapes::SharedShapes(const std::filesystem::path& file) {
    document.load_file(file.c_str());
    // These nodes only point into `document`, which has to live as long as they are used.
    for (pugi::xml_node each : document.child("svg").child("defs")) byId[each.attribute("id").value()] = each;
}

std::string SharedShapes::UsedBy(pugi::xml_node root) const {
    std::set<std::string> own, used;
    for (const pugi::xpath_node& each : root.select_nodes(".//@id")) {
        std::string id = each.attribute().value();
        // The shared shapes end up in the same text, so an id may occur only once in both
        // together.
        if (byId.contains(id) || !own.insert(id).second) throw std::runtime_error("something else has the id " + id);
    }
    // What they use in turn is added, too.
    std::vector<pugi::xml_node> left{root};
    while (!left.empty()) {
        pugi::xml_node node = left.back();
        left.pop_back();
        // Looks at the node itself and all below it. "url(#gold)" gives "gold", from 5 up to the
        // bracket at 9; a reference is seen only where a value begins with it. "href" at the end
        // of a name covers "xlink:href" too.
        for (const pugi::xpath_node& each : node.select_nodes("descendant-or-self::*/@*")) {
            std::string_view name = each.attribute().name(), value = each.attribute().value();
            std::string id;
            if (value.starts_with("url(#")) id = value.substr(5, value.find(')') - 5);
            if (name.ends_with("href") && value.starts_with('#')) id = value.substr(1);
            if (id.empty() || own.contains(id)) continue;
            auto found = byId.find(id);
            if (found == byId.end()) throw std::runtime_error("nothing has the id " + id);
            // Each shape is looked through once, so shapes that refer to each other in a circle
            // come to an end.
            if (used.insert(id).second) left.push_back(found->second);
        }
    }
    std::ostringstream text;
    // The set is sorted, so the same drawing gives the same text each time.
    for (const std::string& id : used) byId.at(id).print(text, "", pugi::format_raw);
    return "<defs>" + text.str() + "</defs>";
}

namespace fs = std::filesystem;

pugi::xml_document ReadAtlas(const fs::path& folder) {
    pugi::xml_document settings;
    settings.load_file((folder / "atlas.xml").c_str());
    pugi::xml_node atlas = settings.child("atlas");
    // A skin takes from the one it names what it doesn't say itself. They are filled in from top
    // to bottom, so in a chain the one that is built on must stand first.
    for (pugi::xml_node skin : atlas.children("skin")) {
        if (!skin.attribute("from")) continue;
        for (pugi::xml_attribute each :
             atlas.find_child_by_attribute("name", skin.attribute("from").value()).attributes())
            if (!skin.attribute(each.name())) skin.append_attribute(each.name()) = each.value();
    }
    return settings;
}

// The skin's own folder comes first, then that of the skin it is made from, then the common one.
// Without a skin only the last is left.
fs::path SkinPart(const fs::path& name, const fs::path& folder, pugi::xml_node skin) {
    for (const char* each : {"name", "from"})
        if (fs::path own = folder / skin.attribute(each).value() / name; skin.attribute(each) && fs::exists(own))
            return own;
    return folder / name;
}

// Its parts lie in the folder of the atlas, or of the skin.
static std::string ReadWithParts(const fs::path& file, const fs::path& folder, pugi::xml_node skin) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("there is no " + file.string());
    std::string text(std::istreambuf_iterator<char>(stream), {});
    constexpr std::string_view use = "<use href=\"", ending = ".svg\"";
    for (size_t at = 0; (at = text.find(use, at)) != text.npos;) {
        size_t name = at + use.size(), nameEnd = text.find('"', name), end = text.find("/>", nameEnd);
        if (end == text.npos) throw std::runtime_error("a <use> isn't closed");
        // The closing quote is compared as well, so only whole names of files count; a <use> of an
        // id is left as it is.
        if (!std::string_view(text).substr(name, nameEnd + 1 - name).ends_with(ending)) {
            at = end;
            continue;
        }
        // Parts may have parts, looked up from the same folder and skin. The outer <svg> is peeled
        // off, and the other attributes move to a group: <use href="Hat.svg"
        // transform="scale(2)"/> becomes <g transform="scale(2)">...</g>.
        std::string part = ReadWithParts(SkinPart(text.substr(name, nameEnd - name), folder, skin), folder, skin);
        part = part.substr(part.find('>', part.find("<svg")) + 1);
        part.resize(part.rfind("</svg>"));
        part = "<g" + text.substr(nameEnd + 1, end - nameEnd - 1) + ">" + part + "</g>";
        text.replace(at, end + 2 - at, part);
        // What was put in is already complete, so the search goes on behind it.
        at += part.size();
    }
    return text;
}

// A drawing may lie beside atlas.xml or one folder below, as those of a skin do. The nearer atlas
// wins; without one it is the drawing's own folder.
static fs::path AtlasOf(const fs::path& file) {
    fs::path folder = file.parent_path(), above = folder.parent_path();
    return !fs::exists(folder / "atlas.xml") && fs::exists(above / "atlas.xml") ? above : folder;
}

Svg::Svg(const fs::path& file, const SharedShapes& shared, pugi::xml_node skin)
    : text(ReadWithParts(file, AtlasOf(file), skin)) {
    for (pugi::xml_attribute each : skin.attributes()) {
        // With fur="#a33" each "url(#fur)" becomes "#a33"; with fur="Wool" it becomes
        // "url(#Wool)", which UsedBy must then find. That is why parsing waits until this is done.
        const std::string name = std::string("url(#") + each.name() + ")", material = each.value();
        const std::string paint = material.starts_with('#') ? material : "url(#" + material + ")";
        for (size_t at = 0; (at = text.find(name, at)) != text.npos; at += paint.size(), hasSkin = true)
            text.replace(at, name.size(), paint);
    }
    if (auto result = document.load_string(text.c_str()); !result) throw std::runtime_error(result.description());
    pugi::xml_node root = document.child("svg");
    // Four numbers with blanks or commas between them, such as "0 0 64 64".
    if (std::sscanf(root.attribute("viewBox").as_string(), "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &left, &top, &width,
                    &height) != 4)
        throw std::runtime_error("it needs a viewBox");
    text.insert(text.find('>', text.find("<svg")) + 1, shared.UsedBy(root));
}

Surface Svg::Draw(float detail) const {
    // Even a tiny drawing gets one pixel, as an empty surface could not be drawn on.
    auto length = [&](float units) { return std::max(1, int(std::lround(units * detail))); };
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, length(width), length(height)),
                    cairo_surface_destroy);
    std::unique_ptr<cairo_t, decltype(&cairo_destroy)> canvas(cairo_create(surface.get()), cairo_destroy);
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(
        rsvg_handle_new_from_data(reinterpret_cast<const uint8_t*>(text.data()), text.size(), nullptr), g_object_unref);
    // Not rounded, unlike the surface: 33 units at 0.5 are drawn 16.5 wide on 17 pixels, so the
    // scale stays exact.
    RsvgRectangle whole{0, 0, width * detail, height * detail};
    if (!svg || !rsvg_handle_render_document(svg.get(), canvas.get(), &whole, nullptr))
        throw std::runtime_error("it can't be drawn");
    // Needed before the pixels are read directly.
    cairo_surface_flush(surface.get());
    return surface;
}
