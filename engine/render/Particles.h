// Many small pictures that fly, turn and fade: sparks, dust, stars.
//
//     <Particles picture="effects|spark" burst="12" life="0.4..0.8" speed="1..2" size="0.1..0.2" gravity="3"
//                sizeOverLife="1 0" colorOverLife="#ffffff #ffcc3300"/>
//
// Sizes and speeds are in units of the object and grow with it.
#pragma once

#include "engine/render/Picture.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Event.h"
#include "engine/tween/Keys.h"

// A number drawn by chance between two ends: "0.4..0.8", or one that is always the same.
struct Spread {
    float min = 0, max = 0;

    Spread operator*(float factor) const { return {min * factor, max * factor}; }
    Spread& operator*=(float factor) { return *this = *this * factor; }
};
bool ReadValue(const TemplateValue& from, Spread& value);
std::string WriteValue(const Spread& value);

class Particles : public Renderable {
    DESCRIBED(Particles, Renderable)
public:
    // ---- when they come ----
    bool playsAtOnce = true;  // whenever its object appears
    float delay = 0;
    float seconds = 1;       // in which it emits
    bool loop = false;       // again and again
    float rate = 0;          // particles a second
    int burst = 0;           // so many at the start of each pass
    Keys<float> bursts;      // more of them, by seconds since the start: "0.2:5 0.4:5"
    float emissionFactor = 1;  // multiplies all three
    int limit = 500;

    // ---- how they start ----
    PictureRef picture;
    Vec2 area;                // they start anywhere in an ellipse of this size
    Spread direction{0, 360};  // degrees; 90 is up
    bool outwards = false;    // away from the middle of the area instead
    Spread life{1, 1}, speed, size{0.1f, 0.1f}, angle, spin;  // seconds, units, degrees
    Color color;
    Color otherColor{1, 1, 1, 0};  // with an alpha: each takes one between the two

    // ---- how they go on ----
    float gravity = 0;  // units a second, each second, downwards
    float drag = 0;     // the share of speed lost in a second
    Keys<float> sizeOverLife, alphaOverLife;
    Keys<Color> colorOverLife;
    bool inWorld = true;    // once started they don't follow the object
    bool glows = false;     // adds its light to what lies behind
    bool alongPath = false;  // turned the way they fly

    // All four reach the particles below the object too.
    void Play();
    void Pause();  // all stand still until Play
    void StopEmission();
    void Clear();  // removes those that live

    bool IsEmitting() const;                        // itself alone
    bool IsAlive(bool withChildren = true) const;  // emits, waits to, or has living particles
    int Count() const { return int(living.size()); }

    // Once the last particle has gone.
    void OnStop(CallOwner owner, std::function<void()> call) { onStop = {owner, std::move(call)}; }

    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    struct Particle {
        Vec3 place;
        Vec2 speed;
        float age, life, size, angle, spin;
        Color color;
    };
    void Emit(int count);
    float Chance();
    float Pick(Spread spread) { return spread.min + (spread.max - spread.min) * Chance(); }

    std::vector<Particle> living;
    enum class State { Stopped, Emitting, Paused, Ending } state = State::Stopped;
    float time = 0, owed = 0;
    uint32_t chance = 0;
    Callback<> onStop;
    Box bounds;
};
