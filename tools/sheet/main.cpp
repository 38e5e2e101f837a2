// Shows drawings beside each other: sheet OUT.png FILE.svg... Things stand on a cell of their island, small as on a
// phone, and dead; icons on paper and on buttons.
#include <algorithm>
#include <cstdio>

#include "tools/bake/Svg.h"

namespace fs = std::filesystem;

namespace {

constexpr double detail = 1.5;

struct Picture {
    std::string name;
    std::unique_ptr<Svg> svg;
    Surface surface;
    bool OnBoard() const { return svg->left < 0 && svg->top < 0; }
};

// As the game's materials do it (engine/render/Renderer.cpp).
Surface Dead(const Surface& living, uint32_t color, double gray, double value) {
    int width = cairo_image_surface_get_width(living.get()), height = cairo_image_surface_get_height(living.get());
    Surface dead(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const uint8_t* from = cairo_image_surface_get_data(living.get());
    uint8_t* to = cairo_image_surface_get_data(dead.get());
    for (uint8_t* end = to + size_t(cairo_image_surface_get_stride(dead.get())) * height; to < end;
         from += 4, to += 4) {
        double tinted[3];
        for (int i = 0; i < 3; ++i) tinted[i] = from[i] * (color >> 8 * i & 255) / 255;
        double light = 0.114 * tinted[0] + 0.587 * tinted[1] + 0.299 * tinted[2];
        for (int i = 0; i < 3; ++i)
            to[i] = uint8_t(std::min<double>((tinted[i] + (light - tinted[i]) * gray) * value, from[3]));
        to[3] = from[3];
    }
    cairo_surface_mark_dirty(dead.get());
    return dead;
}

void Paint(cairo_t* canvas, const Picture& picture, const Surface& surface, double x, double y, double scale) {
    cairo_save(canvas);
    cairo_translate(canvas, x, y);
    cairo_scale(canvas, scale / detail, scale / detail);
    cairo_set_source_surface(canvas, surface.get(), picture.svg->left * detail, picture.svg->top * detail);
    cairo_pattern_set_filter(cairo_get_source(canvas), CAIRO_FILTER_GOOD);
    cairo_paint(canvas);
    cairo_restore(canvas);
}

void Fill(cairo_t* canvas, uint32_t color) {
    cairo_set_source_rgb(canvas, (color >> 16) / 255.0, (color >> 8 & 255) / 255.0, (color & 255) / 255.0);
    cairo_fill(canvas);
}

void Rectangle(cairo_t* canvas, double x, double y, double width, double height, uint32_t color) {
    cairo_rectangle(canvas, x, y, width, height);
    Fill(canvas, color);
}

void Cell(cairo_t* canvas, double x, double y, double scale, uint32_t color) {
    cairo_move_to(canvas, x, y - 70 * scale);
    cairo_line_to(canvas, x + 125 * scale, y);
    cairo_line_to(canvas, x, y + 70 * scale);
    cairo_line_to(canvas, x - 125 * scale, y);
    Fill(canvas, color);
}

// One for each skin that has it as its own.
std::vector<std::unique_ptr<Svg>> ReadSkins(const fs::path& file, const SharedShapes& shared) {
    fs::path folder = file.parent_path();
    if (!fs::exists(folder / "atlas.xml")) folder = folder.parent_path();
    const pugi::xml_document atlas = ReadAtlas(folder);
    std::vector<std::unique_ptr<Svg>> all;
    for (pugi::xml_node skin : atlas.child("atlas").children("skin"))
        if (SkinPart(file.filename(), folder, skin) == file)
            if (all.empty() || all.back()->hasSkin) all.push_back(std::make_unique<Svg>(file, shared, skin));
    if (all.empty()) all.push_back(std::make_unique<Svg>(file, shared));
    return all;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "sheet OUT.png FILE.svg...\n");
        return 2;
    }
    // The shared shapes and the looks lie in a folder above the drawings.
    fs::path content = fs::absolute(arguments[2]).parent_path();
    while (!fs::exists(content / "drawings/common.svg") && content.has_relative_path()) content = content.parent_path();
    SharedShapes shared(content / "drawings/common.svg");
    pugi::xml_document looks;
    looks.load_file((content / "looks.xml").c_str());
    pugi::xml_node deadLook = looks.child("looks").find_child_by_attribute("name", "Material/Mat_Gray");
    double gray = deadLook.attribute("gray").as_double(), value = deadLook.attribute("value").as_double(1);
    auto color = uint32_t(std::strtoul(deadLook.attribute("color").as_string("#ffffff") + 1, nullptr, 16));

    std::vector<Picture> pictures;
    // What reaches furthest decides how much room each gets.
    double left = 10, right = 0, bottom = 90;
    for (int i = 2; i < count; ++i) {
        try {
            fs::path file = fs::absolute(arguments[i]);
            for (std::unique_ptr<Svg>& svg : ReadSkins(file, shared)) {
                Surface surface = svg->Draw(detail);
                pictures.push_back({file.stem(), std::move(svg), surface});
            }
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s: %s\n", arguments[i], error.what());
        }
    }
    for (const Picture& each : pictures) {
        const Svg& svg = *each.svg;
        left = std::max<double>({left, -svg.left, each.OnBoard() ? 125.0 : 0});
        right = std::max<double>({right, svg.left + svg.width, each.OnBoard() ? 125.0 : 0});
        bottom = std::max<double>(bottom, svg.top + svg.height);
    }

    // Each row is as high as the highest in it.
    double room = left + right + 110, small = left + right + 55, height = 0;
    size_t columns = std::clamp<size_t>(size_t(2000 / room), 1, std::max<size_t>(pictures.size(), 1));
    std::vector<double> tops;
    for (size_t i = 0; i < pictures.size(); ++i) {
        if (i % columns == 0) tops.push_back(10);
        tops.back() = std::max<double>({tops.back(), 10 - pictures[i].svg->top, pictures[i].OnBoard() ? 80.0 : 0});
    }
    for (double top : tops) height += top + bottom + 24;
    Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, int(double(columns) * room), int(height)),
                  cairo_surface_destroy);
    cairo_t* canvas = cairo_create(sheet.get());
    Rectangle(canvas, 0, 0, double(columns) * room, height, 0xfff3d9);
    cairo_set_font_size(canvas, 15);
    double y = 0;
    for (size_t i = 0; i < pictures.size(); ++i) {
        const Picture& picture = pictures[i];
        double x = double(i % columns) * room, top = tops[i / columns], high = top + bottom + 24;
        if (picture.OnBoard()) {
            Rectangle(canvas, x, y, room, high, 0x9fd65c);
            double cells = picture.svg->width > 300 ? 2 : 1, dead = std::min(0.4, 100.0 / picture.svg->width);
            Cell(canvas, x + left, y + top, cells, 0xaede65);
            Paint(canvas, picture, picture.surface, x + left, y + top, 1);
            Paint(canvas, picture, picture.surface, x + small, y + 10 + top * 0.25, 0.25);
            Cell(canvas, x + small, y + high - 45, dead * cells, 0x9aa585);
            Paint(canvas, picture, Dead(picture.surface, color, gray, value), x + small, y + high - 45, dead);
        } else {
            Paint(canvas, picture, picture.surface, x + left, y + top, 1);
            double scale = 34 / std::max(picture.svg->width, picture.svg->height);
            for (int button = 0; button < 2; ++button) {
                Rectangle(canvas, x + small - 25, y + 10 + button * 45, 50, 45, button ? 0x7cc84a : 0x4aa3e0);
                Paint(canvas, picture, picture.surface, x + small - 17, y + 16 + button * 45, scale);
            }
        }
        cairo_set_source_rgb(canvas, 0.36, 0.2, 0.1);
        cairo_move_to(canvas, x + 10, y + high - 8);
        cairo_show_text(canvas, picture.name.c_str());
        if ((i + 1) % columns == 0) y += high;
    }
    cairo_destroy(canvas);
    return cairo_surface_write_to_png(sheet.get(), arguments[1]) == CAIRO_STATUS_SUCCESS ? 0 : 1;
}
