// Whatever is drawn: sprites, widgets, texts, skeletons, particles.
//
// One order holds for world and UI: camera, sorting layer, sorting order, render queue, depth (smaller z in front),
// age.
#pragma once

#include <memory>
#include <span>

#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Vector.h"

// All pages lie in one texture array and the colour effects in the vertices, so that a full board is a few calls.
struct Vertex {
    static constexpr uint8_t noPage = 255;  // plain white, for areas without a picture

    Vec3 position;  // in the world
    Vec2 uv;
    uint32_t color = 0xffffffff;  // red in the lowest byte, straight alpha
    uint8_t page = noPage;
    uint8_t glow = 0;                       // 255: adds its light to what lies behind it
    uint8_t gray = 0;                       // 255: without colour
    uint8_t hue = 0;                        // turns the colour circle, 256 steps; 0 leaves it
    uint8_t saturation = 128, value = 128;  // 128 leaves them, 0 takes them away, 255 doubles them
    uint16_t clip = 0;                      // the area outside which nothing shows, see Clips
};

uint32_t PackColor(Color color);
uint32_t MultiplyColors(uint32_t one, uint32_t other);

// Takes what a renderable draws, in its order.
class Canvas {
public:
    // Corners in the order lower left, lower right, upper right, upper left.
    void Quads(std::span<const Vertex> corners) { vertices.insert(vertices.end(), corners.begin(), corners.end()); }
    void Triangles(std::span<const Vertex> corners, std::span<const uint16_t> indices);
    // Room for that many quads, to be filled at once.
    std::span<Vertex> MakeQuads(size_t count);

    // For the camera that draws: how many pixels of the screen a world unit takes.
    float PixelsPerUnit() const { return pixelsPerUnit; }
    // The height nearest to that one at which a row of pixels starts.
    float RowNear(float worldY) const {
        return lowestRow + std::round((worldY - lowestRow) * pixelsPerUnit) / pixelsPerUnit;
    }

private:
    friend class Renderer;
    std::vector<Vertex> vertices;  // four for each quad; a triangle is one that repeats its last corner
    float lowestRow = 0;
    float pixelsPerUnit = 1;
};

// A sorting layer by its name. The game lists them once, back to front; one it doesn't list counts as "Default".
class SortingLayer {
public:
    SortingLayer() = default;
    SortingLayer(std::string_view name);
    SortingLayer(const char* name) : SortingLayer(std::string_view(name)) {}
    SortingLayer(const std::string& name) : SortingLayer(std::string_view(name)) {}

    const std::string& Name() const;
    int Place() const;  // in the order of drawing
    bool operator==(const SortingLayer&) const = default;

    static void SetOrder(const std::vector<std::string>& backToFront);

private:
    uint16_t id = 0;
};
bool ReadValue(const TemplateValue& from, SortingLayer& value);
std::string WriteValue(const SortingLayer& value);

// A place in the order in which one camera draws: the greater, the further in front.
struct DrawOrder {
    uint64_t layerOrderQueue = 0, depthAge = 0;
    auto operator<=>(const DrawOrder&) const = default;
};

class Renderable : public Component {
    DESCRIBED(Renderable, Component)
public:
    SortingLayer sortingLayer;
    int sortingOrder = 0;
    int renderQueue = 3000;

    // Laid over all that it draws: none leaves the colours as they are. Often shared, so change OwnMaterial() alone.
    std::shared_ptr<Material> material;
    Material& OwnMaterial();
    // The area outside which nothing of it shows, see Clips; 0 is unclipped.
    int clip = 0;

    // Its size as drawn, in the world; empty when there is nothing to draw.
    virtual Box WorldBounds() const = 0;
    // Called for each camera that sees the object, each frame, after WorldBounds: keep what is costly to make.
    virtual void Draw(Canvas& canvas) = 0;
    DrawOrder Order() const;

    // All that is drawn by the object and what lies below it.
    static Box BoundsOfTree(const SceneObject& object, SceneObject::Search search = SceneObject::ActiveOnly);

protected:
    void JoinSteps() override;
    void LeaveSteps() override;

    uint32_t age = 0;  // of those at the same depth, the younger are in front

private:
    friend class Renderer;
    uint32_t place = ~0u;  // in the renderer's list
};
