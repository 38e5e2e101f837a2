/*
 * Looks up the drawings of baked atlases by name, brings their pixels onto shared texture pages
 * when first asked for, and turns pictures into quads. AddAtlas reads only an index; Find settles
 * a drawing's place at once, while unpacking its pixels is left to a task given to
 * Pages::WriteLater. A global version grows whenever atlases are added or pages freed, and
 * PictureRef compares its own copy with it to know when to search again. Pictures made at run time
 * go another way: Make writes them directly to pages of a separate list, each released with its
 * last picture.
 */
#include "engine/render/Picture.h"

#include <SDL_image.h>
#include <zstd.h>

#include <charconv>
#include <fstream>
#include <list>

#include "engine/host/Log.h"
#include "engine/render/Pages.h"
#include "engine/render/Renderable.h"
#include "engine/render/Shelves.h"
#include "engine/resources/TemplateValue.h"

namespace {

using ReadPart = Pictures::ReadPart;
struct Known {
    Picture picture;  // on no page before anyone asks for it
    std::shared_ptr<ReadPart> read;
    // An offset and a length in bytes, handed to the reader as they are.
    size_t start, size;  // where its packed pixels lie
    int width, height;
};
// Never freed, since whoever drew one tells by its address whether it is another now.
std::deque<Known> all;
// By "atlas|drawing", and by the drawing's name alone; none where two atlases have it.
std::unordered_map<std::string, Known*> known, byDrawing;
// Starts above the 0 of a new PictureRef, so that its first Get() searches.
uint32_t version = 1;

// The pages that all atlases share. Each scene has new ones, by which late writers tell that they aren't wanted.
struct Room {
    int page;
    Shelves shelves{Pages::side};
};
// FreePages replaces this list instead of emptying it. This variable is its only lasting owner, so
// the weak pointers of waiting writes expire at that moment.
auto rooms = std::make_shared<std::vector<Room>>();

std::string ReadWhole(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("can't read " + file.string());
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Takes the first page with room, in the order they were opened, and a new one when none has any.
// What doesn't fit on an empty page either makes value() throw.
std::pair<int, Shelves::Place> FindRoom(int width, int height) {
    for (Room& each : *rooms)
        if (auto place = each.shelves.Take(width, height)) return {each.page, *place};
    Room& made = rooms->emplace_back(Room{Pages::Take()});
    return {made.page, made.shelves.Take(width, height).value()};
}

// Tells the picture where its pixels lie, of which the place is the upper left.
void Lay(Picture& picture, int page, Shelves::Place place, int width, int height) {
    picture.page = page;
    // Rows are stored from the top down while y grows upward, so the lower corner has the greater
    // v. A drawing of 100 x 50 at (4, 4) gets uvMin (4, 54) and uvMax (104, 4), both divided by
    // the page's side.
    picture.uvMin = Vec2(place.x, place.y + height) / Pages::side;
    picture.uvMax = Vec2(place.x + width, place.y) / Pages::side;
}

// Clear pixels around each, so that none shines into another when drawn small.
constexpr int margin = 4, step = 8;

Pages::Pixels Unpack(const Known& from, int wholeWidth, int wholeHeight) {
    Pages::Pixels pixels(size_t(from.width) * from.height * 4), whole(size_t(wholeWidth) * wholeHeight * 4);
    std::string packed = (*from.read)(from.start, from.size);
    // On failure zstd returns an error code, which as size_t is a huge number. So the one
    // comparison catches both damaged data and a wrong length.
    size_t size = ZSTD_decompress(pixels.data(), pixels.size(), packed.data(), packed.size());
    if (size != pixels.size()) throw std::runtime_error("the drawing " + from.picture.name + " is damaged");
    for (int y = 0; y < from.height; ++y)
        std::memcpy(&whole[(size_t(y + margin) * wholeWidth + margin) * 4], &pixels[size_t(y) * from.width * 4],
                    size_t(from.width) * 4);
    return whole;
}

// Does its work once for each drawing until FreePages sets the page back to -1. Page and uv are
// valid on return, even if the pixels are still to be written.
const Picture* Place(Known& found) {
    Picture& picture = found.picture;
    if (picture.page >= 0) return &picture;
    // Adds the margin on both sides and rounds up to whole steps: 100 becomes 108, then 112.
    auto withMargin = [](int length) { return (length + 2 * margin + step - 1) / step * step; };
    int width = withMargin(found.width), height = withMargin(found.height);
    auto [page, to] = FindRoom(width, height);
    Lay(picture, page, {to.x + margin, to.y + margin}, found.width, found.height);
    // The reference stays good because entries are never taken out of the deque. The weak pointer
    // must be checked before Unpack: once the pages are freed, the number may belong to others,
    // and after Clear the reader is gone as well.
    Pages::WriteLater([&found, width, height, page, to, wanted = std::weak_ptr(rooms)] {
        if (!wanted.expired()) Pages::Write(page, to.x, to.y, width, height, Unpack(found, width, height));
    });
    return &picture;
}

}  // namespace

// ---- drawing one ----

namespace {

// One axis of a picture that is spread from one place to another.
struct Axis {
    float size, low, high;  // of the picture, and its borders at both ends
    float trimLow, trimHigh;
    // Where pixel 0 and pixel `size` land. If `to` is the smaller, the picture is mirrored.
    float from, to;
    // These belong to trimLow and trimHigh, not to the ends of the whole picture.
    float uvLow, uvHigh;
};

// Where the stretch changes: a place on the picture, where it goes, and what of the texture ends and begins there.
struct Cut {
    // Both uv are equal unless CutAxis crops the middle.
    float at, to, uvEnd, uvBegin;
};

// Gives the place for a pixel of the picture; `border` is the signed length of one border pixel.
// With size 100, borders of 20 and a spread from 0 to 200 at border 1, pixel 10 goes to 10, pixel
// 90 to 190 and pixel 50 to 100.
float PlaceOn(const Axis& axis, float at, bool sliced, float border) {
    if (!sliced || axis.low + axis.high <= 0) return axis.from + at / axis.size * (axis.to - axis.from);
    // These two tests also guard the division below: where the borders fill the whole size, each
    // pixel passes one of them.
    if (at <= axis.low) return axis.from + at * border;
    if (at >= axis.size - axis.high) return axis.to - (axis.size - at) * border;
    return Lerp(axis.from + axis.low * border, axis.to - axis.high * border,
                (at - axis.low) / (axis.size - axis.high - axis.low));
}

// Fills in two to four cuts and gives their number.
int CutAxis(const Axis& axis, bool sliced, float scale, std::array<Cut, 4>& cuts) {
    float length = axis.to - axis.from, borders = (axis.low + axis.high) * scale;
    // Borders too long for the target shrink together until they just fill it: 40 pixels at scale
    // 1 on a length of 20 get 0.5 each.
    float border = borders > std::abs(length) ? std::abs(length) / borders * scale : scale;
    if (length < 0) border = -border;
    int count = 0;
    auto add = [&](float at) {
        // The divisor is above zero, because Spread returns early for an empty trimmed part.
        float uv = Lerp(axis.uvLow, axis.uvHigh, (at - axis.trimLow) / (axis.trimHigh - axis.trimLow));
        cuts[count++] = {at, PlaceOn(axis, at, sliced, border), uv, uv};
    };
    // Cuts are added in rising order, and a border's line counts only strictly inside the trimmed
    // part; otherwise the trimmed edge already does its work.
    add(axis.trimLow);
    if (float low = axis.low; sliced && low > axis.trimLow && low < axis.trimHigh) add(low);
    // Must lie beyond the low border, too. Where two borders of 50 meet in a picture of 100, this
    // leaves one cut instead of two at the same place.
    if (float high = axis.size - axis.high;
        sliced && axis.high > 0 && high > std::max(axis.trimLow, axis.low) && high < axis.trimHigh)
        add(high);
    add(axis.trimHigh);
    if (count < 4) return count;

    // A middle without room for all of it is cut, as squeezed it would blur.
    Cut &start = cuts[1], &end = cuts[2];
    // The share of the middle that fits at the borders' scale. 60 pixels on a length of 30 give
    // 0.5, so a quarter of the texture range goes at each end. From 1 upward nothing is cropped.
    // When mirrored, both signs cancel out.
    float share = (end.to - start.to) / ((end.at - start.at) * border);
    float spare = (end.uvEnd - start.uvBegin) * (1 - std::min(share, 1.0f)) / 2;
    // Only the middle's own ends move; the border pieces keep their uv at the same cuts.
    start.uvBegin += spare, end.uvEnd -= spare;
    return count;
}

}  // namespace

// Cuts each axis on its own and adds a quad for every pair of neighbouring pieces: one when not
// sliced, up to nine otherwise. `min` and `max` are for the untrimmed picture: if 20 of 100 pixels
// are trimmed at the left, a spread from 0 to 200 begins at 40.
void Picture::Spread(std::vector<Vertex>& corners, Vec2 min, Vec2 max, const Vertex& look, bool sliced,
                     float scale) const {
    if (trimMax.x <= trimMin.x || trimMax.y <= trimMin.y) return;
    std::array<Cut, 4> across, up;
    int columns =
        CutAxis({size.x, left, right, trimMin.x, trimMax.x, min.x, max.x, uvMin.x, uvMax.x}, sliced, scale, across) - 1;
    int rows =
        CutAxis({size.y, bottom, top, trimMin.y, trimMax.y, min.y, max.y, uvMin.y, uvMax.y}, sliced, scale, up) - 1;
    Vertex corner = look;
    corner.page = uint8_t(page);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            for (auto [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}}) {
                // Corners run lower left, lower right, upper right, upper left. CutQuads relies on
                // the first and third being opposite, and the renderer's indices on the whole
                // order.
                const Cut &at = across[column + x], &height = up[row + y];
                corner.position = {at.to, height.to, look.position.z};
                corner.uv = {x ? at.uvEnd : at.uvBegin, y ? height.uvEnd : height.uvBegin};
                corners.push_back(corner);
            }
}

// Moves corners into the area and their uv in proportion: a quad from 0 to 100 with u from 0.2 to
// 0.6, cut at 50, ends at u 0.4. Quads wholly outside shrink to nothing but stay in the span, so
// the count holds. `min` must not exceed `max`, as std::clamp demands.
void CutQuads(std::span<Vertex> corners, Vec2 min, Vec2 max) {
    for (size_t quad = 0; quad + 3 < corners.size(); quad += 4) {
        // Copies, since the loop below overwrites the very corners it measures by.
        Vertex low = corners[quad], high = corners[quad + 2];
        auto cut = [&](float Vec3::*axis, float Vec2::*uv, float from, float to) {
            float start = low.position.*axis, length = high.position.*axis - start;
            float uvStart = low.uv.*uv, uvLength = high.uv.*uv - uvStart;
            for (size_t i = quad; i < quad + 4; ++i) {
                float at = std::clamp(corners[i].position.*axis, from, to);
                corners[i].position.*axis = at;
                if (length != 0) corners[i].uv.*uv = uvStart + (at - start) / length * uvLength;
            }
        };
        cut(&Vec3::x, &Vec2::x, min.x, max.x);
        cut(&Vec3::y, &Vec2::y, min.y, max.y);
    }
}

// ---- PictureRef ----

PictureRef::PictureRef(std::shared_ptr<const Picture> from) : made(std::move(from)) {
    // Pictures from Make have an empty name, so only `made` tells two of them apart in
    // comparisons.
    if (made) name = made->name;
}

// Searches at most once per version and remembers a miss as well. The search may give the drawing
// a place on a page, so even testing the reference as a bool can start its loading.
const Picture* PictureRef::Get() const {
    if (made) return made.get();
    if (version != ::version) {
        found = Pictures::Find(name);
        version = ::version;
    }
    return found;
}

bool ReadValue(const TemplateValue& from, PictureRef& value) {
    // Assigns a newly made reference, which also drops a held picture and the remembered search.
    value = from.text;
    return true;
}
std::string WriteValue(const PictureRef& value) { return value.Name(); }

// ---- the atlases ----

void Pictures::AddFolder(const std::filesystem::path& folder) {
    if (!std::filesystem::is_directory(folder)) return;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() != ".atlas") continue;
        std::filesystem::path base = entry.path();
        base.replace_extension();
        // Shared because std::function must be copyable and a stream isn't. The file stays open as
        // long as a drawing keeps the reader. "ui.atlas" goes with "ui.pixels" and gives the atlas
        // the name "ui".
        auto file = std::make_shared<std::ifstream>(base.string() + ".pixels", std::ios::binary);
        AddAtlas(base.filename().string(), ReadWhole(entry.path()), [file](size_t start, size_t size) {
            std::string bytes(size, 0);
            // After a read beyond the end the stream would refuse to seek.
            file->clear();
            file->seekg(std::streamoff(start));
            file->read(bytes.data(), std::streamsize(size));
            return bytes;
        });
    }
}

// A line for each drawing: its name and, after tabs, the numbers that are read here.
void Pictures::AddAtlas(std::string_view name, std::string_view index, ReadPart read) {
    auto reader = std::make_shared<ReadPart>(std::move(read));
    // Packed pixels follow each other in the order of the index: after sizes of 500 and 300, the
    // third drawing starts at 800.
    size_t start = 0;
    const char* const end = index.data() + index.size();
    for (const char* at = index.data(); at < end;) {
        const char* tab = std::find(at, end, '\t');
        std::string_view drawing(at, size_t(tab - at));
        at = tab;
        auto next = [&] {
            float number = 0;
            // A missing number gives 0 and leaves `at` where it is, so a short line never reads
            // into the next one.
            if (at < end && *at == '\t') at = std::from_chars(at + 1, end, number).ptr;
            return number;
        };
        auto nextPair = [&] {
            float first = next();
            return Vec2{first, next()};
        };
        Picture picture;
        picture.name = fmt::format("{}|{}", name, drawing);
        // Each call takes the next column, so the order of these lines is the format of the index.
        picture.size = nextPair();
        picture.pivot = nextPair();
        picture.pixelsPerUnit = next();
        picture.left = next(), picture.bottom = next(), picture.right = next(), picture.top = next();
        picture.trimMin = nextPair();
        picture.trimMax = nextPair();
        picture.page = -1;
        int width = int(next()), height = int(next());
        size_t size = size_t(next());
        Known& added = all.emplace_back(Known{std::move(picture), reader, start, size, width, height});
        start += size;
        // A later drawing of the same name takes over the entry; the older one stays in `all` for
        // those who still point to it.
        known[added.picture.name] = &added;
        at = std::find(at, end, '\n');
        if (at < end) ++at;
    }
    // Find builds it anew when it next needs it.
    byDrawing.clear();
    ++version;
}

// Pages of pictures from Make aren't touched; they are kept in their own list.
void Pictures::FreePages() {
    for (const Room& each : *rooms) Pages::Release(each.page);
    rooms = std::make_shared<std::vector<Room>>();
    for (Known& each : all) each.picture.page = -1;
    ++version;
}

void Pictures::Clear() {
    // Comes first, so that waiting writes have expired before their readers are reset.
    FreePages();
    for (Known& each : all) each.read.reset();  // closes its file; who still waits for it isn't wanted any more
    known.clear();
    byDrawing.clear();
}

uint32_t Pictures::Version() { return version; }

// The full name wins over the bare one. A hit takes room on a page, so ask only for what will be
// shown.
const Picture* Pictures::Find(std::string_view name) {
    std::string key(name);
    if (auto found = known.find(key); found != known.end()) return Place(*found->second);
    if (byDrawing.empty())
        for (auto& [name, each] : known) {
            // "ui|ok" is entered as "ok". A second atlas with an "ok" sets the entry to null
            // rather than removing it, or a third could claim the name.
            auto [found, isNew] = byDrawing.try_emplace(name.substr(name.find('|') + 1), each);
            if (!isNew) found->second = nullptr;
        }
    auto found = byDrawing.find(key);
    return found != byDrawing.end() && found->second ? Place(*found->second) : nullptr;
}

// ---- pictures that come at run time ----

namespace {

// Several small ones share a page; it is free again once all of them are gone.
struct SharedPage {
    int number;
    Shelves shelves{Pages::side};
    // Room within a page isn't reused one by one, so this count decides when the whole page goes.
    int pictures = 0;
};
// Outlives all others, because statics may hold pictures to the end.
std::list<SharedPage>& sharedPages = *new std::list<SharedPage>;

// Gives an iterator, which Make's deleter keeps: in a std::list it stays valid while other pages
// come and go.
std::pair<std::list<SharedPage>::iterator, Shelves::Place> FindSharedRoom(int width, int height) {
    for (auto page = sharedPages.begin(); page != sharedPages.end(); ++page)
        if (auto place = page->shelves.Take(width, height)) return {page, *place};
    auto page = sharedPages.insert(sharedPages.end(), SharedPage{Pages::Take()});
    return {page, page->shelves.Take(width, height).value()};
}

// So many pixels around a picture repeat its edge, so that it keeps that when drawn small.
constexpr int edge = 8;

Pages::Pixels WithEdge(const Pages::Pixels& pixels, int width, int height, int wholeWidth, int wholeHeight) {
    Pages::Pixels whole(size_t(wholeWidth) * wholeHeight * 4);
    for (int y = 0; y < wholeHeight; ++y)
        for (int x = 0; x < wholeWidth; ++x) {
            // For a width of 10, column 3 takes pixel 0 and column 20 takes pixel 9.
            int fromX = std::clamp(x - edge, 0, width - 1), fromY = std::clamp(y - edge, 0, height - 1);
            std::memcpy(&whole[(size_t(y) * wholeWidth + x) * 4], &pixels[(size_t(fromY) * width + fromX) * 4], 4);
        }
    return whole;
}

// Takes over the surface and frees it on every path; null gives null.
std::shared_ptr<const Picture> FromSurface(SDL_Surface* read) {
    if (!read) return nullptr;
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(read);
    if (!surface) return nullptr;
    std::vector<uint8_t> pixels(size_t(surface->w) * surface->h * 4);
    // Row by row, as a surface may pad its rows while Make expects them without gaps.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&pixels[size_t(y) * surface->w * 4], static_cast<uint8_t*>(surface->pixels) + y * surface->pitch,
                    size_t(surface->w) * 4);
    auto picture = Pictures::Make(surface->w, surface->h, pixels.data());
    SDL_FreeSurface(surface);
    return picture;
}

}  // namespace

std::shared_ptr<const Picture> Pictures::Read(std::string_view bytes) {
    return FromSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
}

std::shared_ptr<const Picture> Pictures::ReadFile(const std::filesystem::path& file) {
    return FromSurface(IMG_Load(file.c_str()));
}

std::string Pictures::Encode(std::string_view bytes, Format format) {
    SDL_Surface* image = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1);
    if (!image) return {};
    // Neither form is ever larger than the plain pixels and their heading.
    std::string encoded(size_t(image->w) * image->h * 5 + 10000, 0);
    SDL_RWops* to = SDL_RWFromMem(encoded.data(), int(encoded.size()));
    // The 0 keeps the stream open, since its position tells the encoded length below.
    int failed = format == Png ? IMG_SavePNG_RW(image, to, 0) : IMG_SaveJPG_RW(image, to, 0, 90);
    encoded.resize(failed ? 0 : size_t(SDL_RWtell(to)));
    SDL_RWclose(to);
    SDL_FreeSurface(image);
    return encoded;
}

// Returns a picture whose deleter gives its place back. The page's count isn't guarded, so making
// and letting go of pictures must not happen on two threads at once.
std::shared_ptr<const Picture> Pictures::Make(int width, int height, const uint8_t* from) {
    if (width <= 0 || height <= 0) return nullptr;
    Pages::Pixels pixels(from, from + size_t(width) * height * 4);
    // The renderer blends colours already multiplied by alpha: red 200 at alpha 128 becomes 100.
    for (size_t i = 0; i < pixels.size(); i += 4)
        for (size_t channel = i; channel < i + 3; ++channel)
            pixels[channel] = uint8_t(pixels[channel] * pixels[i + 3] / 255);
    // Kept from before the halving, so a reduced picture is still drawn at its full size.
    Vec2 size(width, height);
    while (width > Pages::side - 2 * edge || height > Pages::side - 2 * edge) {
        pixels = Pages::Half(pixels, width, height);
        width /= 2, height /= 2;
    }
    if (width == 0 || height == 0) return nullptr;  // a long line

    // 100 becomes 116 with both edges, then 120.
    auto roundUp = [](int length) { return (length + 2 * edge + 7) / 8 * 8; };
    int wholeWidth = roundUp(width), wholeHeight = roundUp(height);
    auto [page, place] = FindSharedRoom(wholeWidth, wholeHeight);
    Pages::Write(page->number, place.x, place.y, wholeWidth, wholeHeight,
                 WithEdge(pixels, width, height, wholeWidth, wholeHeight));

    ++page->pictures;
    auto release = [page = page](const Picture* picture) {
        delete picture;
        if (--page->pictures > 0) return;
        // The number is read before erasing destroys the page's entry.
        Pages::Release(page->number);
        sharedPages.erase(page);
    };
    std::shared_ptr<Picture> picture(new Picture, release);
    picture->size = picture->trimMax = size;
    Lay(*picture, page->number, {place.x + edge, place.y + edge}, width, height);
    return picture;
}
