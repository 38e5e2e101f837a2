// A drawing as it lies in the baked atlases, and the look-up by name.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Vector.h"

struct Vertex;
class TemplateValue;

struct Picture {
    std::string name;           // "atlas|drawing"
    Vec2 size;                  // in pixels of the drawing
    Vec2 pivot{0.5f, 0.5f};     // shares of the size, from the lower left
    float pixelsPerUnit = 100;  // how many of its pixels make one world unit
    // How far from each edge a stretched picture keeps its own size: left, bottom, right, top, in pixels.
    float left = 0, bottom = 0, right = 0, top = 0;
    // Where it lies: the page of the texture array, and the corners on it. Empty margins are cut away, so what is drawn
    // is the part from `trimMin` to `trimMax`, in pixels from the lower left.
    int page = 0;
    Vec2 uvMin, uvMax, trimMin, trimMax;

    bool HasBorders() const { return left > 0 || bottom > 0 || right > 0 || top > 0; }
    // Adds the quads that spread it from `min` to `max`. With `sliced`, the borders keep their own size, times `scale`,
    // and only what lies between them is stretched. `look` gives all but position, page and uv.
    void Spread(std::vector<Vertex>& corners, Vec2 min, Vec2 max, const Vertex& look, bool sliced = false,
                float scale = 1) const;
};

// Keeps of upright quads only what lies in the area: pictures that are filled in part.
void CutQuads(std::span<Vertex> corners, Vec2 min, Vec2 max);

// A picture by its name; kept in fields and read from templates. Works again once a picture of that name exists.
class PictureRef {
public:
    PictureRef() = default;
    PictureRef(std::string_view name) : name(name) {}
    PictureRef(const char* name) : name(name) {}
    PictureRef(const std::string& name) : name(name) {}
    // One that came at run time.
    PictureRef(std::shared_ptr<const Picture> made);

    const std::string& Name() const { return name; }
    const Picture* Get() const;  // none when there is none
    explicit operator bool() const { return Get() != nullptr; }
    const Picture* operator->() const { return Get(); }
    bool operator==(const PictureRef& other) const { return name == other.name && made == other.made; }

private:
    std::string name;
    std::shared_ptr<const Picture> made;
    mutable const Picture* found = nullptr;
    mutable uint32_t version = 0;
};
bool ReadValue(const TemplateValue& from, PictureRef& value);
std::string WriteValue(const PictureRef& value);

class Pictures {
public:
    // Knows the baked atlases of the folder; those of a later folder replace earlier ones.
    static void AddFolder(const std::filesystem::path& folder);
    // One atlas from elsewhere: its baked index, and what reads a part of its pixels once a drawing is needed.
    using ReadPart = std::function<std::string(size_t start, size_t size)>;
    static void AddAtlas(std::string_view name, std::string_view index, ReadPart read);
    static void Clear();
    // Only what is shown from now on is read again. Who keeps what it made of a picture compares the version, too.
    static void FreePages();
    static uint32_t Version();

    // By "atlas|drawing", or by the drawing's name alone where that is unique. None when there is none.
    static const Picture* Find(std::string_view name);

    // Pictures that come at run time, from the bytes of a PNG or JPG or from such a file; none when they can't be read.
    // Their place is free again once nobody holds them.
    static std::shared_ptr<const Picture> Read(std::string_view bytes);
    static std::shared_ptr<const Picture> ReadFile(const std::filesystem::path& file);
    // The same image written anew as PNG or JPG; empty when it can't be read.
    enum Format { Png, Jpg };
    static std::string Encode(std::string_view bytes, Format format);
    // From plain pixels: red, green, blue, alpha, the top row first.
    static std::shared_ptr<const Picture> Make(int width, int height, const uint8_t* pixels);
};
