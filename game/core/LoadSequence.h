// Reads all data of the game before the first level, a few steps in each frame, so that the loading screen stays alive.
//
// The steps of the game stand in LoadSteps.cpp, in their fixed order. Each is made of loaders, one for each feature;
// one that fails is reported and left out, so that a broken feature doesn't keep the player from the others. A feature
// joins in its own source, by the name that LoadSteps.cpp has for its place:
//
//     static const bool loads = LoadSequence::Join("lotteries", LotteryInfoData::Init);
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/host/Log.h"

struct Loader {
    const char* name;
    // Answers the share that is loaded by now: below 1 it is called again in the next frame.
    std::function<float()> load;
    bool isNeeded = false;  // the game can't go on without it

    template <class Load>
    Loader(const char* name, Load load, bool isNeeded = false) : name(name), isNeeded(isNeeded) {
        if constexpr (std::is_void_v<decltype(load())>)
            this->load = [load] { return load(), 1.0f; };
        else
            this->load = load;
    }
};

struct LoadStep {
    const char* name;
    float weight;  // its part of the progress bar
    bool waits;    // the next one waits for the next frame
    std::vector<Loader> loaders;
};

class LoadSequence {
public:
    explicit LoadSequence(std::vector<LoadStep> steps) : steps(std::move(steps)) {}
    // With `isNeeded` the game can't go on without it.
    template <class Load>
    static bool Join(const char* name, Load load, bool isNeeded = false) {
        return Join(Loader(name, load, isNeeded));
    }
    // All that the game reads.
    static std::vector<LoadStep> Steps();
    // Only what the player saved, at once.
    static void ReadSavesAgain();

    enum State { Loading, Failed, Done };
    // Runs on to the next step that waits. After a failure the next call tries the same loader again.
    State RunFrame();
    float Progress() const;
    const std::string& Failure() const { return failure; }  // which needed loader failed, and why

private:
    static bool Join(Loader loader);

    std::vector<LoadStep> steps;
    size_t step = 0, loader = 0;
    float share = 0;  // of the loader that isn't done
    std::string failure;
};
