/*
 * Draws each folder of SVG files into an atlas: an index with one line for each drawing, and a
 * file with their compressed pixels one after another. Atlas::Read loads the drawings and hashes
 * what decides their looks, Draw makes or recalls the pixels in several threads, and Write joins
 * them. Two levels of memory spare work: a stamp for the whole atlas, and under it a kept file for
 * each drawing. Problems are gathered for each drawing, and the stamp is written only when there
 * were none.
 */
#include "tools/bake/Drawings.h"

#include <zstd.h>

#include <atomic>
#include <cstdio>
#include <thread>

#include <pugixml.hpp>

#include "engine/render/Pages.h"
#include "engine/scene/Vector.h"
#include "tools/bake/Files.h"
#include "tools/bake/Svg.h"

namespace fs = std::filesystem;

namespace {

// One drawing with its empty margins cut away. Places are in pixels of the raster, from its upper left.
struct Raster {
    // These four stay first and together: Keep and Recall copy them as one block of raw bytes.
    int x = 0, y = 0, width = 0, height = 0;
    std::string packed;  // its pixels
};

struct Drawing {
    std::string name;
    fs::path file;
    std::shared_ptr<Svg> svg;
    uint64_t hash = 0;  // of all that decides how it looks
    float width = 0, height = 0, detail = 1;
    Vec2 pivot{0.5f, 0.5f};
    std::string units = "100", borders = "0 0 0 0";
    Raster raster;
};

// The 64-bit FNV-1a hash. Giving it an earlier result as the start chains several texts into one
// hash, where their order counts.
uint64_t Hash(std::string_view text, uint64_t hash = 0xcbf29ce484222325) {
    for (char each : text) hash = (hash ^ uint8_t(each)) * 0x100000001b3;
    return hash;
}

// The buffer starts at the largest size that the compressed bytes can have and is then cut to what
// was used.
std::string Compressed(const Pages::Pixels& pixels) {
    std::string packed(ZSTD_compressBound(pixels.size()), 0);
    packed.resize(ZSTD_compress(packed.data(), packed.size(), pixels.data(), pixels.size(), 3));
    return packed;
}

// ---- reading ----

// What the drawings of a folder have in common stands in its atlas.xml, what is its own on a drawing's root:
// data-units (how many of its units make one of the world), data-pivot (shares, from the lower left), data-borders
// (left, bottom, right, top), data-detail (pixels for each unit).
Drawing Read(const fs::path& file, const SharedShapes& shared, pugi::xml_node atlas, pugi::xml_node skin = {}) {
    Drawing drawing{file.stem().string(), file, std::make_shared<Svg>(file, shared, skin)};
    // The prefix keeps the versions of one file apart, both in the atlas and among the kept files:
    // "red/hat" and "blue/hat".
    if (skin) drawing.name = std::string(skin.attribute("name").value()) + "/" + drawing.name;
    const Svg& svg = *drawing.svg;
    pugi::xml_node root = svg.document.child("svg");
    // The drawing's own attribute goes before that of the atlas. Where neither is there, the value
    // keeps the default from Drawing.
    auto setting = [&](const char* name, auto& value) {
        pugi::xml_attribute own = root.attribute((std::string("data-") + name).c_str());
        pugi::xml_attribute found = own ? own : atlas.attribute(name);
        if (!found) return;
        if constexpr (std::is_same_v<decltype(value), float&>)
            value = found.as_float();
        else
            value = found.as_string();
    };
    setting("units", drawing.units);
    setting("borders", drawing.borders);
    setting("detail", drawing.detail);
    drawing.width = svg.width;
    drawing.height = svg.height;
    // When the origin of the coordinates lies inside the drawing, it becomes the pivot; otherwise
    // the middle stays. SVG counts downwards and the pivot upwards: with left -20, top -30, width
    // 100 and height 40 it is 20 / 100 = 0.2 and 1 - 30 / 40 = 0.25.
    if (svg.left < 0 && svg.top < 0 && svg.left + svg.width > 0 && svg.top + svg.height > 0)
        drawing.pivot = {-svg.left / svg.width, 1 + svg.top / svg.height};
    constexpr float room = Pages::side - 8;
    // Less detail for what would be too large for a page, with 8 pixels to spare. If the room were
    // 1000 pixels, a drawing 2000 units wide would get a detail of 0.5 at most. The hash comes
    // after this, so it has the detail that is really drawn.
    drawing.detail = std::min({drawing.detail, room / drawing.width, room / drawing.height});
    drawing.hash = Hash(fmt::format("{}{}", svg.text, drawing.detail));
    return drawing;
}

// ---- skins ----

// The drawing of a folder with skins comes once in each whose materials it uses; one in a folder of a skin's name
// belongs to that skin, and to those made from it, in place of the common one.
std::vector<Drawing> ReadSkins(const fs::path& file, const fs::path& folder, const SharedShapes& shared,
                               pugi::xml_node atlas) {
    std::vector<Drawing> drawings;
    bool isOwn =
        file.parent_path() != folder && atlas.find_child_by_attribute("name", file.parent_path().filename().c_str());
    for (pugi::xml_node skin : atlas.children("skin")) {
        // For this skin another file takes the place of this one.
        if (SkinPart(file.filename(), folder, skin) != file) continue;
        Drawing drawing = Read(file, shared, atlas, skin);
        // Without materials of a skin it would look the same in each, so it is read once more
        // below, without a prefix. One in a skin's own folder keeps the prefix even so.
        if (!drawing.svg->hasSkin && !isOwn) break;
        drawings.push_back(std::move(drawing));
    }
    // Also for an atlas without skins, or when no skin chose this file.
    if (drawings.empty()) drawings.push_back(Read(file, shared, atlas));
    return drawings;
}

// ---- drawing ----

// The part of a surface that isn't empty, as red, green, blue and alpha.
Raster Cut(cairo_surface_t* surface) {
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    const uint8_t* pixels = cairo_image_surface_get_data(surface);  // blue, green, red, alpha
    auto pixel = [&](int x, int y) { return pixels + y * stride + x * 4; };
    // The bounds start inside out, so a surface without a visible pixel leaves left >= right.
    // Right and bottom are one past the last pixel: visible columns 3 to 5 give left 3, right 6
    // and a width of 3. Rows come in rising order, so bottom needs no comparison.
    int left = width, right = 0, top = height, bottom = 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (pixel(x, y)[3])
                left = std::min(left, x), right = std::max(right, x + 1), top = std::min(top, y), bottom = y + 1;
    if (left >= right) return {};
    Pages::Pixels cut(size_t(right - left) * size_t(bottom - top) * 4);
    uint8_t* to = cut.data();
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x, to += 4) {
            const uint8_t* from = pixel(x, y);
            // Only the order of the channels changes; their values stay as they were drawn.
            to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
        }
    return {left, top, right - left, bottom - top, Compressed(cut)};
}

// From the last time, when nothing changed.
bool Recall(Drawing& drawing, const fs::path& kept) {
    // A kept file has the hash, the four numbers of the raster, then the packed pixels, as Keep
    // writes them. One that is absent or too short counts as nothing kept. The raster is filled
    // before the hashes are compared, so after `false` it may hold the old picture until Draw
    // replaces it.
    std::string bytes = fs::exists(kept) ? ReadWhole(kept) : "";
    Raster& raster = drawing.raster;
    uint64_t hash;
    size_t head = sizeof hash + 4 * sizeof(int);
    if (bytes.size() < head) return false;
    std::memcpy(&hash, bytes.data(), sizeof hash);
    std::memcpy(static_cast<void*>(&raster), bytes.data() + sizeof hash, 4 * sizeof(int));
    raster.packed = bytes.substr(head);
    return hash == drawing.hash;
}

void Keep(const Drawing& drawing, const fs::path& kept) {
    std::string bytes(reinterpret_cast<const char*>(&drawing.hash), sizeof drawing.hash);
    bytes.append(reinterpret_cast<const char*>(&drawing.raster), 4 * sizeof(int));
    WriteChanged(kept, bytes + drawing.raster.packed);
}

// ---- an atlas ----

// In the order in which Pictures::AddAtlas reads it.
std::string Line(const Drawing& drawing) {
    const Raster& raster = drawing.raster;
    // From pixels back to units of the drawing. Rows count from the top, but the index counts from
    // the lower edge: with height 100, detail 2, y 20 and a raster 60 high, top is 100 - 10 = 90
    // and bottom 100 - 40 = 60.
    float left = float(raster.x) / drawing.detail, right = float(raster.x + raster.width) / drawing.detail;
    float top = drawing.height - float(raster.y) / drawing.detail,
          bottom = drawing.height - float(raster.y + raster.height) / drawing.detail;
    std::string line = fmt::format("{} {} {} {} {} {} {} {} {} {} {} {} {}", drawing.width, drawing.height,
                                   drawing.pivot.x, drawing.pivot.y, drawing.units, drawing.borders, left, bottom,
                                   right, top, raster.width, raster.height, raster.packed.size());
    // This also splits the borders, "0 0 0 0", into four fields. The name is added afterwards, so
    // a space in it stays.
    std::replace(line.begin(), line.end(), ' ', '\t');
    return drawing.name + "\t" + line + "\n";
}

// The drawings of a folder. What is wrong with one is told and doesn't keep the others from being made.
class Atlas {
public:
    Atlas(const fs::path& folder, const fs::path& target)
        : folder(folder),
          name(folder.filename().string()),
          kept(target / "kept" / name),
          index(target / (name + ".atlas")),
          pixels(target / (name + ".pixels")) {}

    // Whether all went well.
    bool Bake(const SharedShapes& shared) {
        // Has to come first: it sets the hash that the stamp is compared with.
        Read(shared);
        const fs::path stamp = kept / "stamp";
        const std::string state = std::to_string(hash);
        if (allWell && fs::exists(stamp) && ReadWhole(stamp) == state && fs::exists(index) && fs::exists(pixels))
            return true;
        Draw();
        Write();
        // Written last, and only when all went well, so a run that broke off or had problems isn't
        // taken for finished the next time.
        if (allWell) WriteChanged(stamp, state);
        std::printf("%s: %zu drawings\n", name.c_str(), drawings.size());
        return allWell;
    }

private:
    void Read(const SharedShapes& shared);
    void Draw();
    void Write() const;
    void Tell(const fs::path& file, const char* problem) {
        std::fprintf(stderr, "%s: %s\n", file.c_str(), problem);
        allWell = false;
    }

    const fs::path folder;
    // Declared before the paths, which are made from it: members are initialized in the order of
    // their declaration.
    const std::string name;
    const fs::path kept, index, pixels;
    std::vector<Drawing> drawings;
    uint64_t hash = 0;  // of all that decides how they look
    bool allWell = true;
};

void Atlas::Read(const SharedShapes& shared) {
    const pugi::xml_document settings = ReadAtlas(folder);
    std::set<std::string> names;
    hash = Hash(name);
    for (const fs::path& file : FilesBelow(folder, ".svg")) {
        try {
            for (Drawing& drawing : ReadSkins(file, folder, shared, settings.child("atlas"))) {
                // A name has no folder but that of a skin, so hat.svg in two plain subfolders is
                // the same name twice.
                if (!names.insert(drawing.name).second) throw std::runtime_error("its atlas has another of that name");
                // Pivot, units and borders stand in the index and don't change pixels. Here they
                // make the atlas be written anew, while Recall can still find the old pixels by
                // the drawing's own hash.
                hash = Hash(fmt::format("{} {} {} {} {} {}", drawing.name, drawing.hash, drawing.pivot.x,
                                        drawing.pivot.y, drawing.units, drawing.borders),
                            hash);
                drawings.push_back(std::move(drawing));
            }
        } catch (const std::exception& error) {
            Tell(file, error.what());
        }
    }
}

// Several at a time.
void Atlas::Draw() {
    // Each worker takes the next number from this counter, so no two have the same drawing or the
    // same place in `problems`. Tell changes a shared flag without a lock, so it is called only
    // after all have joined.
    std::atomic<size_t> next = 0;
    std::vector<std::string> problems(drawings.size());
    auto work = [&] {
        for (size_t i; (i = next++) < drawings.size();) {
            Drawing& drawing = drawings[i];
            const fs::path place = kept / drawing.name;
            try {
                if (Recall(drawing, place)) continue;
                drawing.raster = Cut(drawing.svg->Draw(drawing.detail).get());
                Keep(drawing, place);
            } catch (const std::exception& error) {
                problems[i] = error.what();
            }
        }
    };
    fs::create_directories(kept);
    // Half the processors, from 1 to 4: 6 give 3, 16 give 4, and 0, which means unknown, gives 1.
    std::vector<std::thread> workers(std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u));
    for (std::thread& each : workers) each = std::thread(work);
    for (std::thread& each : workers) each.join();
    for (size_t i = 0; i < problems.size(); ++i)
        if (!problems[i].empty()) Tell(drawings[i].file, problems[i].c_str());
}

void Atlas::Write() const {
    std::string lines, bytes;
    // Both files keep the same order. A line has the size of its pixels but not where they start,
    // which follows from the sizes before it.
    for (const Drawing& each : drawings) {
        lines += Line(each);
        bytes += each.raster.packed;
    }
    WriteChanged(pixels, bytes);
    WriteChanged(index, lines);
}

}  // namespace

bool BakeDrawings(const fs::path& source, const fs::path& target, const fs::path& common) {
    fs::create_directories(target);
    SharedShapes shared(common);
    bool allWell = true;
    std::set<std::string> atlases;
    for (const auto& entry : fs::directory_iterator(source)) {
        if (!entry.is_directory()) continue;
        // Noted before it is baked, so an atlas with problems doesn't count as gone below.
        atlases.insert(entry.path().filename().string());
        allWell &= Atlas(entry.path(), target).Bake(shared);
    }
    // The list is complete before the first file is removed, as removing during the walk could
    // disturb it. Other kinds of files stay, such as the common.svg that BakeContent puts here.
    for (const fs::path& file : std::vector<fs::path>(fs::directory_iterator(target), {})) {
        fs::path kind = file.extension();
        if ((kind == ".atlas" || kind == ".pixels") && !atlases.contains(file.stem().string())) fs::remove(file);
    }
    return allWell;
}
