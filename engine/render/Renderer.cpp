/*
 * Draws a frame: sorts all renderables, gathers for each camera the quads of what it sees into one
 * vertex list, and makes one OpenGL call for each camera with something to show. Sort refreshes
 * the order, bounds and layers by which Fill then picks, so it must run first. Pages are uploaded
 * after both, because filling may still ask for pictures that have no page yet. Every renderable
 * knows its index in the list, and whatever moves an entry has to update it.
 */
#include "engine/render/Renderer.h"

#include <epoxy/gl.h>

#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Clips.h"
#include "engine/render/Pages.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/text/Glyphs.h"

namespace {

// All that runs, in the order of drawing as far as the last frame knew it; with holes where one left. It holds what
// each camera asks, because a visit to thousands of objects costs more than all the rest.
struct Entry {
    DrawOrder order;
    Renderable* what;
    Vec2 min{}, max{};  // in the world
    uint32_t layer = 0;
    bool isChanged = false;  // by a material or clip
};
std::vector<Entry> all;
// Counted up before use, so that 0 can mean that a renderable has no age yet.
uint32_t lastAge = 0;

struct View {
    Box world;
    Vec2 min, max;  // on the screen, in shares
    Color background;
    // The camera's part of the one vertex list, the end not included.
    size_t firstVertex, endVertex;
};
std::vector<View> views;
Canvas canvas;
Renderer::Numbers numbers;

}  // namespace

const Renderer::Numbers& Renderer::LastFrame() { return numbers; }

void Renderer::Join(Renderable& renderable) {
    if (renderable.place != ~0u) return;
    // Given once and kept on leaving, so one that joins again returns to its old rank among its
    // equals in depth.
    if (!renderable.age) renderable.age = ++lastAge;
    renderable.place = uint32_t(all.size());
    all.push_back({.what = &renderable});
}

void Renderer::Leave(Renderable& renderable) {
    if (renderable.place == ~0u) return;
    // Leaves a hole, since erasing would shift the index of all that follow. Sort clears the holes
    // away.
    all[renderable.place].what = nullptr;
    renderable.place = ~0u;
}

// ---- filling ----

void Renderer::Sort() {
    Glyphs::StartFrame();
    std::erase_if(all, [](const Entry& each) { return !each.what; });
    // Nearly all stand where they stood, so it is cheapest to push each back to its place, unless too much has changed.
    size_t pushes = 0;
    // For 1000 entries, 8000 moves are allowed before a full sort takes over.
    const size_t limit = all.size() * 8;
    for (size_t i = 0; i < all.size(); ++i) {
        Entry& entry = all[i];
        Renderable& each = *entry.what;
        Box bounds = each.WorldBounds();
        entry.order = each.Order();
        entry.min = bounds.min.Flat();
        entry.max = bounds.max.Flat();
        entry.layer = 1u << each.Object().layer;
        entry.isChanged = each.material || each.clip;
        // Removing the holes may have shifted it.
        if (each.place != i) each.place = uint32_t(i);
        // All before this one are in order, so a look at the neighbour suffices. Beyond the limit,
        // entries are still refreshed but no longer moved.
        if (i == 0 || !(entry.order < all[i - 1].order) || pushes >= limit) continue;
        // A copy, because shifting the others up overwrites the slot that `entry` refers to.
        Entry pushed = entry;
        size_t to = i;
        for (; to > 0 && pushed.order < all[to - 1].order; --to, ++pushes) {
            all[to] = all[to - 1];
            all[to].what->place = uint32_t(to);
        }
        all[to] = pushed;
        pushed.what->place = uint32_t(to);
    }
    // Below the limit, the pushing alone has put everything in order.
    if (pushes < limit) return;
    std::sort(all.begin(), all.end(), [](const Entry& one, const Entry& other) { return one.order < other.order; });
    for (size_t i = 0; i < all.size(); ++i) all[i].what->place = uint32_t(i);
}

void Renderer::Fill() {
    // Clearing keeps the memory, so a usual frame needs no new allocation.
    canvas.vertices.clear();
    views.clear();
    numbers = {};
    for (Camera* camera : Camera::All()) FillFor(*camera);
    numbers.vertices = int(canvas.vertices.size());
}

void Renderer::FillFor(const Camera& camera) {
    View& view = views.emplace_back(View{camera.View(), camera.viewportMin, camera.viewportMax, camera.background});
    view.firstVertex = canvas.vertices.size();
    canvas.pixelsPerUnit = camera.PixelsPerUnit();
    canvas.lowestRow = view.world.min.y;
    uint32_t layers = 0;
    // One bit for each layer, matching the bit that Sort stored in the entry.
    for (int layer = 0; layer < Layers::limit; ++layer) layers |= uint32_t(camera.Sees(layer)) << layer;

    const Box& seen = view.world;
    // Walks the renderer's own list, so a Draw must not make anything join or leave.
    for (const Entry& each : all) {
        // Bounds whose min.x lies beyond max.x are empty and never seen. Otherwise it is enough
        // that they touch the view.
        bool isSeen = (layers & each.layer) && each.min.x <= each.max.x && each.min.x <= seen.max.x &&
                      each.max.x >= seen.min.x && each.min.y <= seen.max.y && each.max.y >= seen.min.y;
        if (!isSeen) continue;
        size_t firstVertex = canvas.vertices.size();
        try {
            each.what->Draw(canvas);
        } catch (const std::exception& error) {
            Log::Caught(fmt::format("{}.Draw", each.what->Type().name), error.what());
            // Drops what was half drawn. The vertices must stay a multiple of four, or all later
            // quads would be put together from the wrong corners.
            canvas.vertices.resize(firstVertex);
        }
        if (each.isChanged) LayOverMaterial(*each.what, firstVertex);
        ++numbers.renderables;
    }
    view.endVertex = canvas.vertices.size();
}

// Changes only what the renderable has just added, from `firstVertex` on. The clip applies even
// where the material changes nothing.
void Renderer::LayOverMaterial(const Renderable& renderable, size_t firstVertex) {
    const Material* material = renderable.material.get();
    if (material && material->LeavesColors()) material = nullptr;
    std::span<Vertex> vertices(canvas.vertices.begin() + firstVertex, canvas.vertices.end());
    if (renderable.clip)
        for (Vertex& each : vertices) each.clip = uint16_t(renderable.clip);
    if (!material) return;
    uint32_t color = PackColor(material->color);
    auto byte = [](float number) { return uint8_t(std::clamp(number, 0.0f, 255.0f)); };
    float turns = material->hue / 360;
    // Hue goes from degrees to 256 steps of a full turn: 90 gives 64, and -90 gives 192 because
    // the floor wraps it.
    uint8_t gray = byte(material->gray * 255 + 0.5f), hue = byte((turns - std::floor(turns)) * 256);
    // 1 gives the neutral 128; 2 would give 256 and is held at 255.
    uint8_t saturation = byte(material->saturation * 128), value = byte(material->value * 128);
    for (Vertex& each : vertices) {
        each.color = MultiplyColors(each.color, color);
        // Gray keeps the stronger of both and hue adds up, wrapping round at 256 like the circle
        // itself. Saturation and value replace what Draw had set.
        each.gray = std::max(each.gray, gray);
        each.hue += hue;
        each.saturation = saturation;
        each.value = value;
    }
}

// ---- drawing ----

namespace {

// Brings corners to the screen and prepares the colours. Depth is a constant 0, because the order
// of the vertices alone decides what is in front. Glow lowers only the alpha that is written at
// the end, so with the blending set in Draw the colour is added while what lies behind stays. The
// colour matrix is filled only when something differs from neutral, and the fragment shader reads
// it only then.
constexpr const char* vertexShader = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 pageGlowGrayHue;
layout(location = 4) in uvec2 saturationValue;
layout(location = 5) in uint clip;
layout(std140) uniform Clips { vec4 clips[256]; };
uniform vec4 view;  // scale and shift from the world to the screen
out vec4 place;     // on its page, the page, and how much it covers
out vec4 tint;
out vec2 world;
flat out vec4 area;
flat out mat3 colors;
flat out uint changesColors;

void main() {
    gl_Position = vec4(position.xy * view.xy + view.zw, 0, 1);
    world = position.xy;
    area = clips[clip];
    place = vec4(uv, pageGlowGrayHue.x, 1.0 - float(pageGlowGrayHue.y) / 255.0);
    tint = vec4(color.rgb * color.a, color.a);
    changesColors = uint(pageGlowGrayHue.zw != uvec2(0) || saturationValue != uvec2(128));
    if (changesColors != 0u) {
        // Turns the colours about the axis from black to white, which is the same for colours multiplied by alpha.
        float angle = -float(pageGlowGrayHue.w) / 256.0 * 6.2831853;
        float bright = float(saturationValue.y) / 128.0;
        float strength = bright * float(saturationValue.x) / 128.0 * (1.0 - float(pageGlowGrayHue.z) / 255.0);
        float c = strength * cos(angle), s = strength * sin(angle);
        vec3 light = vec3(0.299, 0.587, 0.114) * bright;
        colors = mat3(light.x + 0.701 * c + 0.168 * s, light.x - 0.299 * c - 0.328 * s, light.x - 0.300 * c + 1.250 * s,
                      light.y - 0.587 * c + 0.330 * s, light.y + 0.413 * c + 0.035 * s, light.y - 0.588 * c - 1.050 * s,
                      light.z - 0.114 * c - 0.497 * s, light.z - 0.114 * c + 0.292 * s, light.z + 0.886 * c - 0.203 * s);
    }
}
)";

// The texture is read before any branch or discard, as the choice of its mip level needs
// neighbouring pixels. Page 255 then replaces the result with white. Colours are already
// multiplied by alpha, so after the matrix they are held between 0 and alpha.
constexpr const char* fragmentShader = R"(#version 300 es
precision highp float;
precision highp sampler2DArray;
uniform sampler2DArray pages;
in vec4 place;
in vec4 tint;
in vec2 world;
flat in vec4 area;
flat in mat3 colors;
flat in uint changesColors;
out vec4 result;

void main() {
    vec4 found = texture(pages, place.xyz, -0.5);
    if (place.z > 254.5) found = vec4(1);
    if (any(lessThan(world, area.xy)) || any(greaterThan(world, area.zw))) discard;
    found *= tint;
    if (changesColors != 0u) found.rgb = clamp(colors * found.rgb, vec3(0), vec3(found.a));
    result = vec4(found.rgb, found.a * place.w);
}
)";

GLuint program = 0, vertexBuffer = 0, indexBuffer = 0, clipBuffer = 0, arrays = 0;
GLint viewPlace = 0;
// How many quads the index buffer covers so far.
size_t indexedQuads = 0;

// Throws with the compiler's message, cut to fit the buffer.
GLuint Compile(GLenum kind, const char* source) {
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint done;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    if (!done) {
        char problem[1000];
        glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
        throw std::runtime_error(problem);
    }
    return shader;
}

void Prepare() {
    program = glCreateProgram();
    glAttachShader(program, Compile(GL_VERTEX_SHADER, vertexShader));
    glAttachShader(program, Compile(GL_FRAGMENT_SHADER, fragmentShader));
    glLinkProgram(program);
    // Binding 0 is where SendClips puts its buffer. The sampler is never set and so reads texture
    // unit 0.
    glUniformBlockBinding(program, glGetUniformBlockIndex(program, "Clips"), 0);
    viewPlace = glGetUniformLocation(program, "view");
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glGenBuffers(1, &clipBuffer);
    glGenVertexArrays(1, &arrays);

    // The vertex array remembers the attributes and the index buffer, but not the binding of
    // GL_ARRAY_BUFFER, so Draw has to bind that one again.
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
    // Colour bytes arrive in the shader as 0 to 1. The attributes below stay whole numbers and
    // read neighbouring bytes at once, so page, glow, gray and hue must follow each other in
    // Vertex, as must saturation and value.
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, page)));
    glVertexAttribIPointer(4, 2, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, saturation)));
    glVertexAttribIPointer(5, 1, GL_UNSIGNED_SHORT, sizeof(Vertex), at(offsetof(Vertex, clip)));
    for (GLuint attribute = 0; attribute < 6; ++attribute) glEnableVertexAttribArray(attribute);
}

// Works on the buffers bound at the moment, so the vertex array and buffer must be bound first.
void SendVertices(const std::vector<Vertex>& vertices) {
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
    // The index pattern is the same for every frame, so it is only made anew when there are more
    // quads than ever before.
    if (vertices.size() / 4 <= indexedQuads) return;
    // Twice what is needed, so that a slowly growing scene doesn't rebuild it each frame: 1000
    // quads make room for 2000.
    indexedQuads = vertices.size() / 4 * 2;
    std::vector<uint32_t> indices;
    // Two triangles for each quad along its diagonal; quad 1 gets 4, 5, 6, 4, 6, 7.
    for (uint32_t quad = 0; quad < indexedQuads; ++quad)
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
}

void SendClips() {
    // Four floats for each area match a vec4 of the std140 block, which needs no padding between
    // them.
    std::array<float, Clips::limit * 4> areas;
    for (int number = 0; number < Clips::limit; ++number) {
        Box area = Clips::Area(number);
        float edges[] = {area.min.x, area.min.y, area.max.x, area.max.y};
        std::copy(edges, edges + 4, &areas[size_t(number) * 4]);
    }
    glBindBufferBase(GL_UNIFORM_BUFFER, 0, clipBuffer);
    glBufferData(GL_UNIFORM_BUFFER, sizeof areas, areas.data(), GL_STREAM_DRAW);
}

}  // namespace

void Renderer::Draw() {
    if (!Screen::IsOpen()) return;
    // Done at the first frame with an open screen, as OpenGL calls need its context.
    if (!program) Prepare();
    Sort();
    Fill();
    Pages::Upload();
    glUseProgram(program);
    glBindVertexArray(arrays);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    SendVertices(canvas.vertices);
    SendClips();
    glEnable(GL_BLEND);
    // Fits colours that are already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // glClear heeds the scissor but not the viewport; without it one camera's background would
    // cover the whole screen.
    glEnable(GL_SCISSOR_TEST);
    for (const View& view : views) {
        auto across = [](float share) { return int(std::lround(share * float(Screen::Width()))); };
        auto up = [](float share) { return int(std::lround(share * float(Screen::Height()))); };
        // Rounds the borders instead of the sizes, so neighbouring views meet without a gap:
        // halves of 1001 pixels become 501 and 500.
        int x = across(view.min.x), y = up(view.min.y), width = across(view.max.x) - x, height = up(view.max.y) - y;
        glViewport(x, y, width, height);
        glScissor(x, y, width, height);
        // A clear background leaves what earlier cameras drew.
        if (view.background.a > 0) {
            glClearColor(view.background.r, view.background.g, view.background.b, 1);
            glClear(GL_COLOR_BUFFER_BIT);
        }
        if (view.firstVertex == view.endVertex) continue;
        Vec3 size = view.world.Size(), center = view.world.Center();
        // Maps the view to the range from -1 to 1. For x from 10 to 30 the scale is 0.1 and the
        // shift -2.
        Vec2 scale(2 / size.x, 2 / size.y);
        glUniform4f(viewPlace, scale.x, scale.y, -center.x * scale.x, -center.y * scale.y);
        // Four vertices take six indices: a view from vertex 400 on starts at index 600, which is
        // byte 2400.
        glDrawElements(GL_TRIANGLES, GLsizei((view.endVertex - view.firstVertex) / 4 * 6), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(view.firstVertex / 4 * 6 * sizeof(uint32_t)));
        ++numbers.calls;
    }
    // Otherwise later clearing and drawing would stay confined to the last camera's area.
    glDisable(GL_SCISSOR_TEST);
}
