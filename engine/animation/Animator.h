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
// Moves, turns and scales are laid over each node's place at rest.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/tween/Keys.h"

struct AnimatorMove {
    RECORD(AnimatorMove)
    Ref<SceneObject> node;
    Keys<Vec2> move;
    Keys<float> turn;   // degrees
    Keys<Vec2> scale;   // factors
    Keys<float> alpha;  // of the node's first Tinted component
};

struct AnimatorCall {
    RECORD(AnimatorCall)
    float at = 0;
    BoundCall handler;
};

struct AnimatorState {
    RECORD(AnimatorState)
    std::string name;
    std::string trigger;  // what starts it, from any state
    float seconds = 0;
    bool loop = false;
    std::string next;  // the state that follows; none stays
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
    void Enter(size_t state);
    void Apply();

    struct Rest {
        Ref<SceneObject> node;
        Vec3 position, angles, scale;
        float alpha;
    };
    const Rest& RestOf(SceneObject& node);

    std::vector<Rest> rests;
    size_t state = 0;
    float time = 0;
    bool entered = false;
};
