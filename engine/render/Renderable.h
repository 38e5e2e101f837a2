// Whatever is drawn: sprites, widgets, texts, skeletons, particles.
//
// One order holds for world and UI: camera, sorting layer, sorting order, render queue, depth (smaller z in front), age.
#pragma once

#include <span>

#include "engine/scene/Component.h"
#include "engine/scene/Vector.h"

// All pages lie in one texture array and the colour effects in the vertices, so that a full board is a few calls.
struct Vertex {
    Vec3 position;  // in the world
    Vec2 uv;
    uint32_t color = 0xffffffff;   // red in the lowest byte, straight alpha
    uint16_t page = 0;
    uint8_t gray = 0;              // 255: without colour
    uint8_t hue = 0;               // turns the colour circle; 0 leaves it
    uint8_t saturation = 128, value = 128;  // 128 leaves them, 0 takes them away, 255 doubles them
    uint16_t unused = 0;
};

// Takes what a renderable draws, in its order.
class Canvas {
public:
    // Corners in the order lower left, lower right, upper right, upper left.
    void Quads(std::span<const Vertex> corners);
    void Triangles(std::span<const Vertex> corners, std::span<const uint16_t> indices);

private:
    friend class Renderer;
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
};

class Renderable : public Component {
    DESCRIBED(Renderable, Component)
public:
    // Layers by name, drawn in the order in which the game lists them (see SortingLayers); unknown ones are "Default".
    std::string sortingLayer = "Default";
    int sortingOrder = 0;
    int renderQueue = 3000;

    // Its size as drawn, in the world.
    virtual Box WorldBounds() const = 0;
    // Called for each camera that sees the object, each frame: keep what is costly to make.
    virtual void Draw(Canvas& canvas) = 0;
};

class SortingLayers {
public:
    static void Set(std::vector<std::string> backToFront);
    static int Number(std::string_view name);
};
