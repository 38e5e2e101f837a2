/*
 * Gives whatever is drawn its place in the order of drawing, packs and multiplies vertex colours,
 * and keeps the table of sorting layers. Order() packs layer, sorting order, queue, depth and age
 * into two numbers that compare in that sequence. Joining and leaving the steps also enters a
 * renderable in the renderer's list and takes it out.
 */
#include "engine/render/Renderable.h"

#include "engine/render/Renderer.h"
#include "engine/resources/TemplateValue.h"

DESCRIBE(Renderable, sortingLayer, sortingOrder, renderQueue, material)

uint32_t PackColor(Color color) {
    auto byte = [](float share) { return uint32_t(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

uint32_t MultiplyColors(uint32_t one, uint32_t other) {
    if (other == 0xffffffff) return one;
    uint32_t product = 0;
    // Each byte is multiplied as a share of 255 and rounded, so 255 leaves the other as it is and
    // 128 times 128 gives 64.
    for (int shift = 0; shift < 32; shift += 8)
        product |= ((one >> shift & 255) * (other >> shift & 255) + 127) / 255 << shift;
    return product;
}

// ---- Canvas ----

void Canvas::Triangles(std::span<const Vertex> corners, std::span<const uint16_t> indices) {
    for (size_t i = 0; i + 2 < indices.size(); i += 3)
        for (size_t corner : {0, 1, 2, 2}) vertices.push_back(corners[indices[i + corner]]);
}

std::span<Vertex> Canvas::MakeQuads(size_t count) {
    // Growing may move the vertices, so spans handed out earlier are no longer valid.
    vertices.resize(vertices.size() + count * 4);
    return {vertices.end() - count * 4, vertices.end()};
}

// ---- SortingLayer ----

namespace {

struct NamedLayer {
    std::string name;
    int place;
};
std::vector<NamedLayer> layers{{"Default", 0}};

}  // namespace

SortingLayer::SortingLayer(std::string_view name) {
    auto found = std::find_if(layers.begin(), layers.end(), [&](const NamedLayer& each) { return each.name == name; });
    // The id is an index into the table, so entries must never be moved or removed.
    id = uint16_t(found - layers.begin());
    if (found == layers.end()) layers.push_back({std::string(name), layers[0].place});
}

const std::string& SortingLayer::Name() const { return layers[id].name; }
int SortingLayer::Place() const { return layers[id].place; }

void SortingLayer::SetOrder(const std::vector<std::string>& backToFront) {
    for (const std::string& name : backToFront) SortingLayer{name};
    auto placeOf = [&](const std::string& name) {
        auto found = std::find(backToFront.begin(), backToFront.end(), name);
        return found == backToFront.end() ? -1 : int(found - backToFront.begin());
    };
    // With "Back", "Default", "Front" the places are 0, 1, 2, and an unlisted layer gets 1.
    int unlisted = std::max(0, placeOf("Default"));
    for (NamedLayer& each : layers) {
        int place = placeOf(each.name);
        each.place = place < 0 ? unlisted : place;
    }
}

bool ReadValue(const TemplateValue& from, SortingLayer& value) {
    value = from.text;
    return true;
}
std::string WriteValue(const SortingLayer& value) { return value.Name(); }

// ---- Renderable ----

namespace {

// Shifts the range so that negative numbers sort below positive ones when unsigned: with 24 bits,
// -1 becomes 8388607 and 0 becomes 8388608.
uint64_t Biased(int number, int bits) {
    int limit = 1 << (bits - 1);
    return uint64_t(std::clamp(number, -limit, limit - 1) + limit);
}

// Numbers that grow as z falls: what is nearer is drawn later.
uint32_t Nearness(float z) {
    // Adding 0 turns -0 into 0. The bits of a positive float grow with it, so they are inverted;
    // negative ones already grow as z falls, and their sign bit puts them above.
    uint32_t bits = std::bit_cast<uint32_t>(z + 0.0f);
    return bits & 0x80000000 ? bits : ~bits & 0x7fffffff;
}

}  // namespace

DrawOrder Renderable::Order() const {
    return {uint64_t(sortingLayer.Place()) << 48 | Biased(sortingOrder, 24) << 24 | Biased(renderQueue, 24),
            uint64_t(Nearness(Object().World().place.z)) << 32 | age};
}

void Renderable::JoinSteps() {
    Component::JoinSteps();
    Renderer::Join(*this);
}

void Renderable::LeaveSteps() {
    Component::LeaveSteps();
    Renderer::Leave(*this);
}

// Copies a shared material before handing it out, so that others keep theirs.
Material& Renderable::OwnMaterial() {
    if (!material)
        material = std::make_shared<Material>();
    else if (material.use_count() > 1)
        material = std::make_shared<Material>(*material);
    return *material;
}

Box Renderable::BoundsOfTree(const SceneObject& object, SceneObject::Search search) {
    Box whole;
    for (Renderable* each : object.GetAllInChildren<Renderable>(search)) whole.Add(each->WorldBounds());
    return whole;
}
