// Draws what each camera sees, in few calls.
#pragma once

class Camera;
class Renderable;

class Renderer {
public:
    // The frame's share: all cameras, lower orders first. Without a screen it does nothing.
    static void Draw();
    // Its two parts before the graphics card comes in: looks for what changed and orders all; then makes the vertices.
    static void Sort();
    static void Fill();

    struct Numbers {
        int calls = 0, renderables = 0, vertices = 0;
    };
    static const Numbers& LastFrame();

private:
    friend class Renderable;
    static void Join(Renderable& renderable);
    static void Leave(Renderable& renderable);
    static void FillFor(const Camera& camera);
    static void LayOverMaterial(const Renderable& renderable, size_t firstVertex);
};
