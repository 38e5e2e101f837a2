/*
 * Works through the steps in order and keeps its place in `step`, `loader` and `share`, so that
 * each RunFrame goes on where the last one stopped and Progress can be told between two calls.
 */
#include "game/core/LoadSequence.h"

#include "engine/host/Log.h"

LoadSequence::State LoadSequence::RunFrame() {
    failure.clear();
    while (step < steps.size()) {
        const LoadStep& now = steps[step];
        for (; loader < now.loaders.size(); ++loader) {
            const Loader& each = now.loaders[loader];
            // Still 1 after an exception, so a loader that isn't needed counts as finished.
            share = 1;
            try {
                share = each.load();
            } catch (const std::exception& error) {
                Log::Error("loading {}, {}: {}", now.name, each.name, error.what());
                if (each.isNeeded) {
                    failure = fmt::format("{}: {}", each.name, error.what());
                    share = 0;
                    return Failed;
                }
            }
            if (share < 1) return Loading;
        }
        share = 0;
        loader = 0;
        ++step;
        if (now.waits && step < steps.size()) return Loading;
    }
    return Done;
}

float LoadSequence::Progress() const {
    // With weights 3 and 1, the first step done and the second halfway through the first of its
    // two loaders: (3 + 1 * 0.5 / 2) / 4 = 0.8125.
    float done = 0, all = 0;
    for (size_t i = 0; i < steps.size(); ++i) {
        all += steps[i].weight;
        if (i < step)
            done += steps[i].weight;
        else if (i == step)
            done += steps[i].weight * (float(loader) + share) / float(std::max<size_t>(steps[i].loaders.size(), 1));
    }
    return all > 0 ? done / all : 1;
}
