/*
 * Owns the SDL window, its OpenGL context and the framebuffer that the picture is drawn into.
 * ReadEvents turns SDL's events into calls to Input, with positions in the picture's pixels, and
 * follows changes of the window's size. Show copies the finished picture into the window, between
 * black bars if the window is too tall; Pixels and Save read it back instead. Open comes before
 * all that needs the context, and what it makes belongs to the thread that called it.
 */
#include "engine/host/Screen.h"

#include <SDL.h>
#include <SDL_image.h>
#include <epoxy/gl.h>

#include "engine/host/Log.h"
#include "engine/input/Input.h"
#include "engine/render/Renderer.h"

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
int width = 1280, height = 720;
int below = 0;  // the rows of the window below the picture; as many lie above it
bool minimised = false;

// Everything is drawn here first, so that the picture can be saved, and exists where there is no window.
GLuint target = 0, targetColors = 0;

// The two names are made once, the storage anew for each size. The framebuffer stays bound for
// what is drawn next.
void MakeTarget() {
    if (!target) {
        glGenFramebuffers(1, &target);
        glGenRenderbuffers(1, &targetColors);
    }
    glBindRenderbuffer(GL_RENDERBUFFER, targetColors);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, targetColors);
}

// SDL names no driver before its video part has started, so a window or context must be checked
// for first.
bool IsOffscreen() { return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"; }

// Nothing has room on a screen that is narrower than 4:3: there the picture takes the middle of the window.
void FitWindow() {
    int rows;
    SDL_GL_GetDrawableSize(window, &width, &rows);
    // A window of 1000 by 900 pixels gets a picture 750 high with 75 rows below it; one of 1280 by
    // 720 is filled.
    height = std::min(rows, width * 3 / 4);
    below = (rows - height) / 2;
}

// From shares of the window, counted from its upper left, to pixels from the picture's lower left.
Vec2 Place(float x, float y) {
    // In that window of 1000 by 900 the middle, 0.5 and 0.5, becomes 500 and 450 - 75 = 375.
    // Places on the bars come out below 0 or above the height.
    return {x * float(width), (1 - y) * float(height + 2 * below) - float(below)};
}
Vec2 PlaceOfPoint(int x, int y) {
    int points, rows;
    // The mouse is told in points, which can be larger than pixels, so it's divided by the size in
    // points and not by the drawable one.
    SDL_GetWindowSize(window, &points, &rows);
    return Place(float(x) / float(points), float(y) / float(rows));
}

void Read(const SDL_Event& event) {
    switch (event.type) {
        case SDL_MOUSEMOTION:
            Input::PutMouse(PlaceOfPoint(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            // Ours are left, right, middle.
            constexpr int buttons[] = {0, 0, 2, 1};
            // SDL counts left 1, middle 2 and right 3, which become 0, 2 and 1; a further button 4
            // becomes 3.
            int button =
                event.button.button < std::size(buttons) ? buttons[event.button.button] : event.button.button - 1;
            // The position goes first, so that the button changes at the place of this event.
            Input::PutMouse(PlaceOfPoint(event.button.x, event.button.y));
            Input::PutButton(button, event.type == SDL_MOUSEBUTTONDOWN);
            break;
        }
        case SDL_MOUSEWHEEL:
            Input::PutWheel(event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            // Fingers already come as shares of the window.
            Input::PutTouch(int(event.tfinger.fingerId), Place(event.tfinger.x, event.tfinger.y),
                            event.type != SDL_FINGERUP);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // A key that is held sends repeats, which aren't new presses.
            if (!event.key.repeat) Input::PutKey(SDL_GetKeyName(event.key.keysym.sym), event.type == SDL_KEYDOWN);
            break;
        case SDL_TEXTINPUT:
            Input::PutText(event.text.text);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) minimised = true;
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) minimised = false;
            // Whoever turns to another window holds nothing here.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Input::PutNothing();
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
                FitWindow();
                MakeTarget();
            }
            break;
    }
}

}  // namespace

int Screen::Width() { return width; }
int Screen::Height() { return height; }
bool Screen::IsOpen() { return context != nullptr; }
bool Screen::IsWatched() { return IsOpen() && !IsOffscreen(); }
bool Screen::IsAsleep() { return minimised; }

float Screen::DotsPerInch() {
    // A screen that doesn't tell is taken for a phone's worth of inches.
    constexpr float unknownInches = 4;
    float dots = 0;
    // An answer of 10 or less counts as none.
    if (window && !IsOffscreen() &&
        SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dots, nullptr, nullptr) == 0 && dots > 10) {
        int points = 1;
        SDL_GetWindowSize(window, &points, nullptr);
        // Scales from points to pixels: 96 dots with 2560 pixels on 1280 points make 192.
        return dots * float(width) / float(points);
    }
    // A picture 720 high counts as 180 dots an inch; the result is never below 1.
    return std::max(float(height) / unknownInches, 1.0f);
}

void Screen::Open(const std::string& title, int toWidth, int toHeight, Kind kind) {
    // A second call changes only the size; title and kind are left as they are.
    if (IsOpen()) return Resize(toWidth, toHeight);
    // The driver is chosen when the video part starts, so the hint has to be there before.
    if (kind == Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    // Otherwise SDL would report each touch as a mouse event too, and Input would get it twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    auto must = [](bool worked) {
        if (!worked) throw std::runtime_error(fmt::format("can't open the screen: {}", SDL_GetError()));
    };
    must(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    // Without a display SDL takes to running unseen by itself.
    if (kind == Window && IsOffscreen() && !SDL_GetHint(SDL_HINT_VIDEODRIVER))
        throw std::runtime_error("this needs a desktop: there is no display to open a window on");
    // These are read when the window and the context are made, so they must be set before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, toWidth, toHeight, flags);
    must(window);
    SDL_SetWindowMinimumSize(window, 800, 600);  // below that no text can be read
    context = SDL_GL_CreateContext(window);
    must(context);
    SDL_GL_SetSwapInterval(1);
    SDL_StartTextInput();
    width = toWidth, height = toHeight;
    // A real window may differ from the size that was asked for, in pixels above all; offscreen
    // the asked size holds.
    if (!IsOffscreen()) FitWindow();
    MakeTarget();
}

void Screen::Close() {
    // The context goes before the window it was made for.
    if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
    if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Screen::Resize(int toWidth, int toHeight) {
    if (toWidth == width && toHeight == height) return;
    // A real window is only asked to change. The size and the framebuffer follow when its event is
    // read.
    if (IsOpen() && !IsOffscreen()) return SDL_SetWindowSize(window, toWidth, toHeight);
    width = toWidth, height = toHeight;
    if (IsOpen()) MakeTarget();
}

bool Screen::ReadEvents() {
    bool stays = true;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // Quitting doesn't cut the reading short: the events behind it are still passed on.
        if (event.type == SDL_QUIT)
            stays = false;
        else
            Read(event);
    }
    return stays;
}

void Screen::Show() {
    if (!IsWatched()) return;
    // Only drawing turns to the window, which is framebuffer 0; the copy below reads from the one
    // still bound for reading.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // What the window's buffer holds after a swap is undefined, so the bars are blackened each
    // time.
    if (below > 0) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glBlitFramebuffer(0, 0, width, height, 0, below, width, below + height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    SDL_GL_SwapWindow(window);
    // Binds both drawing and reading to the picture again for the next frame.
    glBindFramebuffer(GL_FRAMEBUFFER, target);
}

bool Screen::Save(const std::filesystem::path& file) {
    if (!IsOpen()) return false;
    std::vector<uint32_t> pixels = Pixels();
    // The surface only borrows the pixels, so the vector has to outlive it.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return false;
    // A folder that can't be made shows up as a failure to write the file.
    std::error_code ignored;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    bool saved = IMG_SavePNG(surface, file.c_str()) == 0;
    SDL_FreeSurface(surface);
    if (!saved) Log::Error("can't write {}: {}", file.string(), SDL_GetError());
    return saved;
}

std::vector<uint32_t> Screen::Pixels() {
    std::vector<uint32_t> pixels(size_t(width) * height);
    if (!IsOpen()) return pixels;
    // Frame::Run doesn't draw when nobody watches, so the picture is made now.
    if (!IsWatched()) Renderer::Draw();
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    // Makes each pixel opaque: the highest byte is alpha on a little-endian machine.
    for (uint32_t& pixel : pixels) pixel |= 0xff000000;
    // OpenGL gives the lowest row first. Of 5 rows, 0 and 4 change places, then 1 and 3, and row 2
    // stays.
    for (int row = 0; row < height / 2; ++row)
        std::swap_ranges(&pixels[size_t(row) * width], &pixels[size_t(row + 1) * width],
                         &pixels[size_t(height - 1 - row) * width]);
    return pixels;
}
