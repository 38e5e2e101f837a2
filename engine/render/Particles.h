// Many small pictures that fly, turn and fade: sparks, dust, stars.
//
//     <Particles picture="effects|spark" burst="12" life="0.4..0.8" speed="1..2" size="0.1..0.2" gravity="3"
//                sizeOverLife="1 0" colorOverLife="#ffffff #ffcc33"/>
//
// Sizes and speeds are in the object's own units and grow with it.
#pragma once

#include "engine/render/Picture.h"
#include "engine/render/Renderable.h"
#include "engine/scene/Event.h"
#include "engine/tween/Keys.h"

// A number drawn by chance between two ends, "0.4..0.8", or one that is always the same.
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
    float seconds = 1;         // for which it emits
    bool loop = false;         // again and again
    float rate = 0;            // particles a second
    int burst = 0;             // so many at once, at the start
    float burstGap = 0;        // and again after as many seconds
    float emissionFactor = 1;  // multiplies rate and burst
    int limit = 500;

    // ---- how they start ----
    PictureRef picture;
    Vec2 area;                 // they start anywhere in an ellipse of this size
    Spread direction{0, 360};  // degrees; 90 is up
    bool outwards = false;     // or away from the middle of the area
    Spread life{1, 1}, speed, size{0.1f, 0.1f}, angle, spin;
    std::vector<Color> colors;  // each takes one of them; none is white

    // ---- how they go on ----
    float gravity = 0;  // downwards
    float drag = 0;     // the share of their speed that they lose in a second
    Keys<float> sizeOverLife, alphaOverLife;
    Keys<Color> colorOverLife;
    bool inWorld = true;     // they don't follow the object
    bool alongPath = false;  // turned the way they fly
    bool glows = false;      // they add their light to what lies behind

    // These reach all particles below the object too.
    void Play();   // from the start, or on after a pause
    void Pause();  // all stand still
    void StopEmission();
    void Clear();                                  // removes those that live
    bool IsAlive(bool withChildren = true) const;  // emits, or still has some that live

    bool IsEmitting() const { return emits; }
    int Count() const { return int(living.size()); }

    // Once emission has ended and the last one has gone.
    void OnStop(CallOwner owner, std::function<void()> call) { onStop = {owner, std::move(call)}; }

    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    // Places are in the world or the object's own, see inWorld.
    struct Particle {
        Vec3 place;
        Vec2 speed;
        float age, life, size, angle, spin;
        Color color;
    };
    void Start();
    void EmitFor(float frame);
    void Emit(int count, float frame);
    void Move(float frame);
    float Chance();
    float Pick(Spread spread) { return spread.min + (spread.max - spread.min) * Chance(); }

    std::vector<Particle> living;
    bool emits = false, paused = false;
    float time = 0;  // since the start of emission, below 0 during the delay
    float owed = 0;  // the part of a particle that the rate has left over
    float untilBurst = 0;
    uint32_t chance = 0;
    Vec3 placeBefore;
    Callback<> onStop;
};
