/*
 * Manages the pages of one OpenGL texture array and brings pictures into them. Take, Release,
 * Write and WriteLater only change lists in memory, so they work before there is a texture; Upload
 * does the OpenGL work. It first enlarges the array if more pages are taken than it has room for,
 * then copies the waiting pixels, and then runs the delayed writers, whose pixels follow at once.
 */
#include "engine/render/Pages.h"

#include <epoxy/gl.h>

#include "engine/host/Log.h"
#include "engine/render/Renderable.h"

namespace {

constexpr int levels = 4;  // each half as large as the one before
// With 4 levels this is 8: at the smallest level 8 pixels become 1, so multiples of 8 still fall
// on whole pixels.
constexpr int alignment = 1 << (levels - 1);

struct Waiting {
    int page, x, y, width, height;
    Pages::Pixels pixels;
};
// They outlive all others, because statics may hold pictures to the end.
std::vector<Waiting>& waiting = *new std::vector<Waiting>;
std::vector<std::function<void()>>& later = *new std::vector<std::function<void()>>;
std::vector<bool>& taken = *new std::vector<bool>;

GLuint texture = 0;
int room = 0;  // pages that the texture has now

GLuint MakeTexture(int pages) {
    GLuint made;
    glGenTextures(1, &made);
    glBindTexture(GL_TEXTURE_2D_ARRAY, made);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, Pages::side, Pages::side, pages);
    // Where the processor draws, mixing two levels would cost a third of all its work.
    bool isSlow = std::strstr(reinterpret_cast<const char*>(glGetString(GL_RENDERER)), "llvmpipe");
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER,
                    isSlow ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR_MIPMAP_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return made;
}

// Makes room for more pages and takes along what the old ones hold.
void Grow(int pages) {
    // Storage made by glTexStorage3D can't be resized, hence a new texture. MakeTexture leaves it
    // bound, and the copies below go into it.
    GLuint larger = MakeTexture(pages);
    if (texture) {
        GLint target;
        // The copying needs a read framebuffer of its own, so the one bound before is put back
        // afterwards.
        glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &target);
        GLuint source;
        glGenFramebuffers(1, &source);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
        for (int page = 0; page < room; ++page)
            for (int level = 0; level < levels; ++level) {
                glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture, level, page);
                int size = Pages::side >> level;
                glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, page, 0, 0, size, size);
            }
        glBindFramebuffer(GL_READ_FRAMEBUFFER, GLuint(target));
        glDeleteFramebuffers(1, &source);
        glDeleteTextures(1, &texture);
    }
    texture = larger;
    room = pages;
}

void Put(const Waiting& part) {
    bool whole = part.x % alignment == 0 && part.y % alignment == 0 && part.width % alignment == 0 &&
                 part.height % alignment == 0;
    Pages::Pixels smaller;
    const Pages::Pixels* pixels = &part.pixels;
    // An area off the grid gets the full level only, because at the smaller ones its edges could
    // fall inside pixels shared with neighbours.
    for (int level = 0, last = whole ? levels - 1 : 0; level <= last; ++level) {
        int width = part.width >> level, height = part.height >> level;
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, part.x >> level, part.y >> level, part.page, width, height, 1,
                        GL_RGBA, GL_UNSIGNED_BYTE, pixels->data());
        if (level == last) break;
        smaller = Pages::Half(*pixels, width, height);
        pixels = &smaller;
    }
}

}  // namespace

int Pages::Take() {
    auto found = std::find(taken.begin(), taken.end(), false);
    int page = int(found - taken.begin());
    if (page >= Vertex::noPage) throw std::runtime_error("no page is left for more pictures");
    if (found == taken.end())
        taken.push_back(true);
    else
        *found = true;
    return page;
}

void Pages::Release(int page) {
    if (page < 0 || page >= int(taken.size())) return;
    taken[page] = false;
    // Pixels still waiting must go too, or they could overwrite what the page's next owner puts
    // there.
    std::erase_if(waiting, [&](const Waiting& each) { return each.page == page; });
}

void Pages::Write(int page, int x, int y, int width, int height, Pixels pixels) {
    if (width > 0 && height > 0) waiting.push_back({page, x, y, width, height, std::move(pixels)});
}
void Pages::WriteLater(std::function<void()> write) { later.push_back(std::move(write)); }

void Pages::Upload() {
    // Each growth copies all pages, and for that moment there are twice as many.
    constexpr int step = 8;
    // Room grows in eights: with 9 pages taken, 9 / 8 is 1, plus 1 is 2, times 8 is 16; noPage is
    // the upper bound.
    if (!texture || int(taken.size()) > room)
        Grow(std::min((int(taken.size()) / step + 1) * step, int(Vertex::noPage)));
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    auto putAll = [] {
        for (const Waiting& part : std::exchange(waiting, {})) Put(part);
    };
    putAll();
    // The list is emptied before the writers run, so one that calls WriteLater adds to the next
    // Upload's list and not to the one being walked.
    for (auto& write : std::exchange(later, {})) {
        Guard("loading drawings", write);
        putAll();
    }
}

Pages::Pixels Pages::Half(const Pixels& pixels, int width, int height) {
    // An odd last row or column is dropped.
    int halfWidth = width / 2, halfHeight = height / 2;
    Pixels half(size_t(halfWidth) * halfHeight * 4);
    for (int y = 0; y < halfHeight; ++y) {
        const uint8_t* upper = &pixels[size_t(y) * 2 * width * 4];
        const uint8_t* lower = upper + size_t(width) * 4;
        uint8_t* to = &half[size_t(y) * halfWidth * 4];
        for (int x = 0; x < halfWidth * 4; ++x) {
            // Byte 5 of the target, the green of pixel 1, reads byte 9 of the source, the green of
            // pixel 2, and byte 13 beside it, in both rows.
            int from = x / 4 * 8 + x % 4;
            // The added 2 rounds to the nearest: 1, 2, 2 and 2 make 7, and 9 / 4 gives 2 where 7 /
            // 4 would give 1.
            to[x] = uint8_t((upper[from] + upper[from + 4] + lower[from] + lower[from + 4] + 2) / 4);
        }
    }
    return half;
}
