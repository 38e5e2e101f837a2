// Moves the nodes below its object from state to state, at the call of triggers.
//
//     <Animator>
//         <states>
//             <state name="Rest"/>
//             <state name="Bounce" trigger="Bounce" seconds="0.6" next="Rest">
//                 <moves><move node="Body" scale="1 1.3 1"/></moves>
//                 <calls><call at="0.6" handler="GuideFigure.OnBounceOver"/></calls>
//             </state>
//         </states>
//     </Animator>
//
// Places, turns and scales are laid over those that the node has at rest. They stay until another state changes them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Keys.h"

struct AnimatorMove {
    RECORD(AnimatorMove)
    Ref<SceneObject> node;
    Keys<Vec2> at;
    Keys<float> turn;  // degrees
    Keys<Vec3> scale;
    Keys<float> alpha;  // of the node's first Tinted component
};

struct AnimatorCall {
    RECORD(AnimatorCall)
    float at = 0;  // seconds
    BoundCall handler;
};

struct AnimatorState {
    RECORD(AnimatorState)
    std::string name;
    std::string trigger;  // what starts it, from any state
    float seconds = 0;
    bool loop = false;
    std::string next;  // the state that follows; without one it stays at its end
    std::vector<AnimatorMove> moves;
    std::vector<AnimatorCall> calls;
};

class Animator : public Component {
    DESCRIBED(Animator, Component)
public:
    std::vector<AnimatorState> states;  // the first one is that at the beginning
    float speed = 1;

    void Trigger(std::string_view name);
    void Advance(float seconds);
    const std::string& State() const;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    int Find(std::string AnimatorState::*field, std::string_view value) const;  // -1 when there is none
    void Enter(size_t to);
    void Apply();
    void CallFrom(float after, float upTo);

    struct Rest {
        Ref<SceneObject> node;
        Vec3 position, angles, scale;
    };
    const Rest& RestOf(SceneObject& node);

    std::vector<Rest> rests;
    size_t state = 0;
    float time = 0;
    int entries = 0;  // how many states were entered
};
