/*
 * Plays a list of states with moves for nodes and calls at set times. Each frame runs Advance,
 * which pushes the time on, lays the moves over the nodes' rest and then runs the calls whose time
 * has come; Trigger and the first Enabled go straight to Enter. Handlers run in the middle of this
 * and may enter another state, so the counter of entries is compared before and after them.
 */
#include "engine/animation/Animator.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/render/Tinted.h"

DESCRIBE(AnimatorMove, node, at, turn, scale, alpha)
DESCRIBE(AnimatorCall, at, handler)
DESCRIBE(AnimatorState, name, trigger, seconds, loop, next, moves, calls)
DESCRIBE(Animator, states, speed)

const std::string& Animator::State() const {
    static const std::string none;
    return state < states.size() ? states[state].name : none;
}

int Animator::Find(std::string AnimatorState::*field, std::string_view value) const {
    for (size_t i = 0; i < states.size(); ++i)
        if (states[i].*field == value) return int(i);
    return -1;
}

void Animator::Trigger(std::string_view name) {
    const int found = Find(&AnimatorState::trigger, name);
    if (found >= 0)
        Enter(found);
    else
        Log::Warning("{}: no state has the trigger {}", Object().Name(), name);
}

void Animator::Enabled() {
    // An animator that is switched off and on again goes on where it was instead of starting over.
    if (entries == 0 && !states.empty()) Enter(0);
}

void Animator::EachFrame() { Advance(Clock::FrameTime() * speed); }

void Animator::Enter(size_t to) {
    state = to;
    time = 0;
    ++entries;
    Apply();
    // The calls at 0 belong to the entry: CallFrom leaves out its lower bound, so that bound has
    // to lie below 0.
    CallFrom(-1, 0);
}

void Animator::Advance(float seconds) {
    while (state < states.size() && seconds > 0) {
        const AnimatorState& now = states[state];
        if (time >= now.seconds && now.next.empty()) return;  // it stays at its end
        const int entry = entries;
        const float before = time, left = now.seconds - time;
        time = std::min(time + seconds, now.seconds);
        Apply();
        CallFrom(before, time);
        // A handler may have triggered another state.
        if (entry != entries || seconds < left || (now.next.empty() && !now.loop)) return;
        // What is left of a long frame goes to the next state: at 0.5 of 0.6 seconds, a frame of
        // 0.25 uses 0.1 here and hands on 0.15.
        seconds -= left;
        const int next = now.next.empty() ? int(state) : Find(&AnimatorState::name, now.next);
        if (next < 0) return Log::Caught(Object().Name(), "there is no state " + now.next);
        Enter(next);
        // A state without length uses up no time, so a loop of such states would never leave this
        // while.
        if (states[next].seconds <= 0) return;
    }
}

void Animator::CallFrom(float after, float upTo) {
    const int entry = entries;
    for (size_t i = 0; i < states[state].calls.size() && entry == entries; ++i) {
        const AnimatorCall& call = states[state].calls[i];
        if (call.at <= after || call.at > upTo) continue;
        Guard("animator", [&] {
            if (!call.handler.Run(*this)) Log::Warning("{}: nobody hears {}", Object().Name(), call.handler.Text());
        });
    }
}

const Animator::Rest& Animator::RestOf(SceneObject& node) {
    for (const Rest& rest : rests)
        if (rest.node.Get() == &node) return rest;
    // Must be taken before the first move touches the node, or the moved place would pass for its
    // rest.
    return rests.emplace_back(Rest{node, node.LocalPosition(), node.LocalAngles(), node.LocalScale()});
}

void Animator::Apply() {
    const AnimatorState& now = states[state];
    for (const AnimatorMove& move : now.moves) {
        SceneObject* node = move.node;
        if (!node) continue;
        const Rest& rest = RestOf(*node);
        if (!move.at.IsEmpty()) node->SetLocalPosition(rest.position + Vec3(move.at.At(time, now.seconds)));
        if (!move.turn.IsEmpty()) node->SetLocalAngles(rest.angles + Vec3(0, 0, move.turn.At(time, now.seconds)));
        if (!move.scale.IsEmpty()) {
            const Vec3 scale = move.scale.At(time, now.seconds);
            node->SetLocalScale({rest.scale.x * scale.x, rest.scale.y * scale.y, rest.scale.z});
        }
        if (Tinted* tinted = move.alpha.IsEmpty() ? nullptr : node->Get<Tinted>())
            tinted->SetTint(tinted->Tint().WithAlpha(move.alpha.At(time, now.seconds)));
    }
}
