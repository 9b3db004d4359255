// Counts the objects that the interface has in memory. Screens that were opened and closed many times must leave
// nothing behind.
#pragma once

#include <malloc.h>

#include <cstdio>
#include <functional>

#include "Ratio.h"
#include "engine/base/Signal.h"
#include "engine/canvas/Sprites.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

struct ObjectCounts {
    int nodes = Scene::NodeCount(), tweens = Tweens::Count(), listeners = ListenerCount::alive,
        textures = Texture::Count();
    double bytes = static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd);
    bool HasSameCounts(const ObjectCounts& other) const {
        return nodes == other.nodes && tweens == other.tweens && listeners == other.listeners &&
               textures == other.textures;
    }
};

// Compares the objects in memory after the first rounds with those after all rounds.
inline bool CheckForLeaks(const std::function<void(int round)>& open, int firstRounds, int allRounds) {
    const auto rounds = [&](int from, int to) {
        for (int round = from; round < to; ++round) open(round);
        // Let running tweens and closing screens end first.
        for (int frame = 0; frame < 100; ++frame) Scene::RunFrame(0.05);
        return ObjectCounts();
    };
    const ObjectCounts afterFirst = rounds(0, firstRounds), afterAll = rounds(firstRounds, allRounds);
    const bool isEqual = afterFirst.HasSameCounts(afterAll);
    std::printf("alive then: nodes %d and %d, tweens %d and %d, listeners %d and %d, textures %d and %d%s\n",
                afterAll.nodes, afterFirst.nodes, afterAll.tweens, afterFirst.tweens, afterAll.listeners,
                afterFirst.listeners, afterAll.textures, afterFirst.textures, isEqual ? "" : "  NOT EQUAL");
    return CheckRatio("memory after all rounds", afterAll.bytes, "B", "after the first", afterFirst.bytes, 1.05) &&
           isEqual;
}
