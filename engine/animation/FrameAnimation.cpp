/*
 * Picks a picture from the time passed and shows it on the object's Pictured component.
 */
#include "engine/animation/FrameAnimation.h"

#include "engine/host/Clock.h"

DESCRIBE(FrameAnimation, frames, framesPerSecond, loop)

void FrameAnimation::Enabled() { Show(); }

void FrameAnimation::EachFrame() {
    time += Clock::FrameTime();
    Show();
}

void FrameAnimation::Show() {
    Pictured* sprite = Get<Pictured>();
    if (!sprite || frames.empty()) return;
    const size_t frame = size_t(std::max(0.f, time * framesPerSecond));
    // At 30 a second, 0.5 seconds give frame 15; of 10 frames a loop shows number 5, otherwise the
    // last stays.
    const PictureRef& picture = frames[loop ? frame % frames.size() : std::min(frame, frames.size() - 1)];
    if (!(sprite->ShownPicture() == picture)) sprite->ShowPicture(picture);
}
