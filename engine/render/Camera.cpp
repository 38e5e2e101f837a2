/*
 * Keeps a list of the cameras that have joined the steps and converts places between world,
 * viewport and screen. View derives the visible box from the object's position, size and Aspect;
 * the viewport conversions work within that box, and the screen ones go through them after
 * allowing for the camera's share of the screen.
 */
#include "engine/render/Camera.h"

#include "engine/host/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(Camera, size, order, layers, background, viewportMin, viewportMax)

static std::vector<Camera*> drawing;

void Camera::JoinSteps() {
    Component::JoinSteps();
    if (std::find(drawing.begin(), drawing.end(), this) == drawing.end()) drawing.push_back(this);
}

void Camera::LeaveSteps() {
    Component::LeaveSteps();
    std::erase(drawing, this);
}

std::vector<Camera*> Camera::All() {
    std::vector<Camera*> all = drawing;
    // Cameras of equal order stay in the sequence in which they joined.
    std::stable_sort(all.begin(), all.end(), [](Camera* one, Camera* other) { return one->order < other->order; });
    return all;
}

static Vec2 ScreenSize() { return {float(Screen::Width()), float(Screen::Height())}; }

float Camera::Aspect() const {
    Vec2 view = (viewportMax - viewportMin) * ScreenSize();
    // A viewport without height gives 1 rather than a division by zero.
    return view.y > 0 ? view.x / view.y : 1;
}

float Camera::PixelsPerUnit() const { return (viewportMax.y - viewportMin.y) * float(Screen::Height()) / (2 * size); }

Box Camera::View() const {
    Vec3 center = Object().Position();
    return Box::Around({center.x, center.y, 0}, {2 * size * Aspect(), 2 * size, 0});
}

Vec3 Camera::ViewportToWorld(Vec2 viewport) const {
    Box view = View();
    return {Lerp(view.min.x, view.max.x, viewport.x), Lerp(view.min.y, view.max.y, viewport.y), 0};
}

Vec2 Camera::WorldToViewport(Vec3 world) const {
    Box view = View();
    return (world - view.min).Flat() * Vec2{1 / (view.max.x - view.min.x), 1 / (view.max.y - view.min.y)};
}

Vec3 Camera::ScreenToWorld(Vec2 screen) const {
    // On a screen 800 wide with a viewport from 0.5 to 1, pixel 600 is share 0.75; less 0.5 that
    // is 0.25, and divided by the width of 0.5 it is 0.5, the middle of the view.
    Vec2 share = screen * Vec2{1 / float(Screen::Width()), 1 / float(Screen::Height())} - viewportMin;
    Vec2 view = viewportMax - viewportMin;
    return ViewportToWorld(share * Vec2{1 / view.x, 1 / view.y});
}

Vec2 Camera::WorldToScreen(Vec3 world) const {
    return (viewportMin + WorldToViewport(world) * (viewportMax - viewportMin)) * ScreenSize();
}

bool Camera::Sees(int layer) const {
    return layers.empty() || std::any_of(layers.begin(), layers.end(),
                                         [&](const std::string& name) { return Layers::Number(name) == layer; });
}
