// What templates of earlier events may still name. Competitions say so; the rest does nothing.
#include "engine/host/Log.h"
#include "engine/scene/Component.h"

class RetiredCompetition : public Component {
    DESCRIBED(RetiredCompetition, Component)
protected:
    void Created() override { Log::Error("Competition events are deprecated!"); }
};
DESCRIBE(RetiredCompetition)

#define RETIRED(name, base)    \
    class name : public base { \
        DESCRIBED(name, base)  \
    };                         \
    DESCRIBE(name)
RETIRED(TvBoostersController, RetiredCompetition)
RETIRED(TvLeaderboardController, RetiredCompetition)
RETIRED(TvScorePuzzleLevelController, RetiredCompetition)
RETIRED(PuzzleEventMagicButton, RetiredCompetition)
RETIRED(FireRescureUI, Component)
RETIRED(FireItem, Component)
