// Shows drawings beside each other: sheet OUT.png FILE.svg... Things stand on a cell of their island, small as on a
// phone, and dead; icons on paper and on buttons.
#include <algorithm>
#include <cstdio>

#include "tools/bake/Svg.h"

namespace fs = std::filesystem;

namespace {

// Surface pixels for each unit of a drawing. ReadPictures draws at this density and Paint divides
// by it again, so both must use the same value.
constexpr double detail = 1.5;

struct Picture {
    std::string name;
    std::unique_ptr<Svg> svg;
    Surface surface;
    // Left and top are measured from the point the drawing stands on. One that reaches both left
    // of it and above it is taken for a thing on the island; one whose origin is its corner, with
    // left and top 0, is an icon.
    bool OnBoard() const { return svg->left < 0 && svg->top < 0; }
};

// How the game shows what is dead.
struct DeadLook {
    // The defaults change nothing: no gray, full value, white tint.
    double gray = 0, value = 1;
    uint32_t color = 0xffffff;
};

// A missing file or entry is no error here: pugixml then hands out empty nodes, and the fallbacks
// give a look that leaves pictures as they are.
DeadLook ReadDeadLook(const fs::path& file) {
    pugi::xml_document looks;
    looks.load_file(file.c_str());
    const pugi::xml_node look = looks.child("looks").find_child_by_attribute("name", "Material/Mat_Gray");
    return {look.attribute("gray").as_double(), look.attribute("value").as_double(1),
            uint32_t(std::strtoul(look.attribute("color").as_string("#ffffff") + 1, nullptr, 16))};
}

// As the game's materials do it (engine/render/Renderer.cpp).
Surface Dead(const Surface& living, const DeadLook& look) {
    int width = cairo_image_surface_get_width(living.get()), height = cairo_image_surface_get_height(living.get());
    Surface dead(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const uint8_t* from = cairo_image_surface_get_data(living.get());
    uint8_t* to = cairo_image_surface_get_data(dead.get());
    // One loop over the whole buffer, row padding included. It relies on the living surface being
    // ARGB32 too, since equal width and format give equal stride.
    for (uint8_t* end = to + size_t(cairo_image_surface_get_stride(dead.get())) * height; to < end;
         from += 4, to += 4) {
        double tinted[3];
        // On a little-endian machine the bytes lie blue, green, red, alpha, so byte 0 takes the
        // lowest byte of the color. A byte of 200 under a tint of 128 becomes 200 * 128 / 255 =
        // 100, the fraction dropped.
        for (int i = 0; i < 3; ++i) tinted[i] = from[i] * (look.color >> 8 * i & 255) / 255;
        double light = 0.114 * tinted[0] + 0.587 * tinted[1] + 0.299 * tinted[2];
        // Gray moves each channel towards the light, then value scales it: 200 with light 100 and
        // gray 0.5 gives 150. Colors are premultiplied in ARGB32, so none may exceed alpha; a
        // value above 1 could push them past it without the min.
        for (int i = 0; i < 3; ++i)
            to[i] = uint8_t(std::min<double>((tinted[i] + (light - tinted[i]) * look.gray) * look.value, from[3]));
        to[3] = from[3];
    }
    // The pixels were written behind cairo's back, so it must be told before the surface is used
    // as a source.
    cairo_surface_mark_dirty(dead.get());
    return dead;
}

// Puts the drawing's own origin, not its corner, at x, y.
void Paint(cairo_t* canvas, const Picture& picture, const Surface& surface, double x, double y, double scale) {
    cairo_save(canvas);
    cairo_translate(canvas, x, y);
    cairo_scale(canvas, scale / detail, scale / detail);
    // The offset is in surface pixels because the scale is already set. With left -40 it is -60,
    // which at scale 1 shrinks back to 40 left of x.
    cairo_set_source_surface(canvas, surface.get(), picture.svg->left * detail, picture.svg->top * detail);
    // The filter belongs to the source pattern, so it can only be set after the source.
    cairo_pattern_set_filter(cairo_get_source(canvas), CAIRO_FILTER_GOOD);
    cairo_paint(canvas);
    cairo_restore(canvas);
}

void Fill(cairo_t* canvas, uint32_t color) {
    cairo_set_source_rgb(canvas, (color >> 16) / 255.0, (color >> 8 & 255) / 255.0, (color & 255) / 255.0);
    // Filling also clears the path, so the next shape starts afresh.
    cairo_fill(canvas);
}

void Rectangle(cairo_t* canvas, double x, double y, double width, double height, uint32_t color) {
    cairo_rectangle(canvas, x, y, width, height);
    Fill(canvas, color);
}

// A diamond around x, y, 250 wide and 140 high at scale 1. The 125 and 80 in Sheet's constructor
// make room for it.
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
    // The atlas is looked for beside the drawing, then one folder up, no further.
    if (!fs::exists(folder / "atlas.xml")) folder = folder.parent_path();
    const pugi::xml_document atlas = ReadAtlas(folder);
    std::vector<std::unique_ptr<Svg>> all;
    // A skin counts when its part resolves to this very file, which is why the path must come in
    // absolute. Once a drawing turns out to have no hasSkin, no more are added, so it shows once.
    for (pugi::xml_node skin : atlas.child("atlas").children("skin"))
        if (SkinPart(file.filename(), folder, skin) == file)
            if (all.empty() || all.back()->hasSkin) all.push_back(std::make_unique<Svg>(file, shared, skin));
    if (all.empty()) all.push_back(std::make_unique<Svg>(file, shared));
    return all;
}

std::vector<Picture> ReadPictures(const std::vector<fs::path>& files, const SharedShapes& shared) {
    std::vector<Picture> pictures;
    for (const fs::path& file : files) {
        // A file that fails is reported and left out from there on; the others still get drawn.
        try {
            for (std::unique_ptr<Svg>& svg : ReadSkins(fs::absolute(file), shared)) {
                // Must come before the move below, which empties svg.
                Surface surface = svg->Draw(detail);
                pictures.push_back({file.stem(), std::move(svg), surface});
            }
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s: %s\n", file.c_str(), error.what());
        }
    }
    return pictures;
}

// Rows of pictures. All have as much room as the one that reaches furthest needs, and rows are as high as their
// highest.
class Sheet {
public:
    // Keeps a reference to the pictures, so they must outlive the sheet.
    Sheet(const std::vector<Picture>& pictures, const DeadLook& deadLook) : pictures(pictures), deadLook(deadLook) {
        double right = 0;
        for (const Picture& each : pictures) {
            const Svg& svg = *each.svg;
            const double cell = each.OnBoard() ? 125 : 0;
            left = std::max<double>({left, -svg.left, cell});
            right = std::max<double>({right, svg.left + svg.width, cell});
            bottom = std::max<double>(bottom, svg.top + svg.height);
        }
        // The small ones get a strip of 110, with their middle 55 from either side of it.
        width = left + right + 110;
        small = left + right + 55;
        // As many as fit in 2000: with 125 to either side a column is 360 wide, which gives 5, or
        // 3 if there are only 3 pictures. Never 0, even for huge pictures or none, as columns is a
        // divisor.
        columns = std::clamp<size_t>(size_t(2000 / width), 1, std::max<size_t>(pictures.size(), 1));
        for (size_t i = 0; i < pictures.size(); ++i) {
            if (i % columns == 0) tops.push_back(10);
            // Leaves 10 above the highest picture: a top of -150 needs 160. On the board it is at
            // least 80, half a cell plus 10.
            tops.back() = std::max<double>({tops.back(), 10 - pictures[i].svg->top, pictures[i].OnBoard() ? 80.0 : 0});
        }
    }

    bool Write(const char* file) {
        double height = 0;
        for (double top : tops) height += Height(top);
        Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, int(double(columns) * width), int(height)),
                      cairo_surface_destroy);
        // Valid only until the end of Write; the Put methods draw through it.
        canvas = cairo_create(sheet.get());
        Rectangle(canvas, 0, 0, double(columns) * width, height, 0xfff3d9);
        cairo_set_font_size(canvas, 15);
        double y = 0;
        for (size_t i = 0; i < pictures.size(); ++i) {
            const double top = tops[i / columns];
            Put(pictures[i], double(i % columns) * width, y, top);
            // Only the last column ends a row. With 5 columns, picture 7 stands in row 1, column
            // 2.
            if ((i + 1) % columns == 0) y += Height(top);
        }
        cairo_destroy(canvas);
        return cairo_surface_write_to_png(sheet.get(), file) == CAIRO_STATUS_SUCCESS;
    }

private:
    // Of a row whose pictures reach so far up.
    double Height(double top) const { return top + bottom + 24; }

    void Put(const Picture& picture, double x, double y, double top) {
        if (picture.OnBoard())
            PutOnBoard(picture, x, y, top);
        else
            PutOnPaper(picture, x, y, top);
        cairo_set_source_rgb(canvas, 0.36, 0.2, 0.1);
        // The name lies in the 24 that Height adds below the pictures.
        cairo_move_to(canvas, x + 10, y + Height(top) - 8);
        cairo_show_text(canvas, picture.name.c_str());
    }

    void PutOnBoard(const Picture& picture, double x, double y, double top) {
        const double end = y + Height(top);
        // Dead ones are at most 100 wide: 400 wide gives 0.25, while 200 wide stays at 0.4. The
        // cell below takes the same factor, so the two keep their proportion.
        const double cells = picture.svg->width > 300 ? 2 : 1, dead = std::min(0.4, 100.0 / picture.svg->width);
        Rectangle(canvas, x, y, width, Height(top), 0x9fd65c);
        Cell(canvas, x + left, y + top, cells, 0xaede65);
        Paint(canvas, picture, picture.surface, x + left, y + top, 1);
        // Top shrinks with the picture, so it stays at least 10 below the row's edge.
        Paint(canvas, picture, picture.surface, x + small, y + 10 + top * 0.25, 0.25);
        Cell(canvas, x + small, end - 45, dead * cells, 0x9aa585);
        Paint(canvas, picture, Dead(picture.surface, deadLook), x + small, end - 45, dead);
    }

    void PutOnPaper(const Picture& picture, double x, double y, double top) {
        Paint(canvas, picture, picture.surface, x + left, y + top, 1);
        // The longer side becomes 34, which leaves 8 on either side of a button 50 wide: 68 by 50
        // is halved to 34 by 25.
        const double scale = 34 / std::max(picture.svg->width, picture.svg->height);
        for (int button = 0; button < 2; ++button) {
            Rectangle(canvas, x + small - 25, y + 10 + button * 45, 50, 45, button ? 0x7cc84a : 0x4aa3e0);
            Paint(canvas, picture, picture.surface, x + small - 17, y + 16 + button * 45, scale);
        }
    }

    const std::vector<Picture>& pictures;
    const DeadLook deadLook;
    cairo_t* canvas = nullptr;
    double left = 10, bottom = 90;  // how far they reach from where they stand
    double width = 0, small = 0;    // of a column, and where in it the small ones stand
    size_t columns = 1;
    std::vector<double> tops;  // how far those of each row reach up
};

}  // namespace

// Returns 2 for wrong use and 1 if the sheet can't be written. Drawings that could not be read
// don't change the result.
int main(int count, char** arguments) {
    if (count < 3) {
        std::fprintf(stderr, "sheet OUT.png FILE.svg...\n");
        return 2;
    }
    // The shared shapes and the looks lie in a folder above the drawings.
    fs::path content = fs::absolute(arguments[2]).parent_path();
    while (!fs::exists(content / "drawings/common.svg") && content.has_relative_path()) content = content.parent_path();
    // The search climbs from the first drawing's folder and ends at the root at the latest; what
    // it finds serves all the files.
    const SharedShapes shared(content / "drawings/common.svg");
    const std::vector<Picture> pictures = ReadPictures({arguments + 2, arguments + count}, shared);
    return Sheet(pictures, ReadDeadLook(content / "looks.xml")).Write(arguments[1]) ? 0 : 1;
}
