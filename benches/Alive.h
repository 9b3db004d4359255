// Counts the objects that the interface has in memory. Screens that were opened and closed many times must leave
// nothing behind.
#pragma once

#include <malloc.h>

#include <cstdio>
#include <functional>

#include "Ratio.h"
#include "engine/base/Signal.h"
#include "engine/canvas/Painter.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

struct Alive {
    int nodes = Scene::NodeCount(), tweens = Tweens::Count(), listeners = ListenerCount::alive,
        textures = CanvasPorts::TextureCount();
    double bytes = static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd);
    bool HasSameCounts(const Alive& o) const {
        return nodes == o.nodes && tweens == o.tweens && listeners == o.listeners && textures == o.textures;
    }
};

// Compares the objects in memory after the first rounds with those after all rounds.
inline bool CheckForLeaks(const std::function<void(int round)>& open, int firstRounds, int allRounds) {
    const auto rounds = [&](int from, int to) {
        for (int round = from; round < to; ++round) open(round);
        // Let running tweens and closing screens end first.
        for (int frame = 0; frame < 100; ++frame) Scene::RunFrame(0.05);
        return Alive();
    };
    const Alive early = rounds(0, firstRounds), late = rounds(firstRounds, allRounds);
    const bool same = early.HasSameCounts(late);
    std::printf("alive then: nodes %d and %d, tweens %d and %d, listeners %d and %d, textures %d and %d%s\n",
                late.nodes, early.nodes, late.tweens, early.tweens, late.listeners, early.listeners, late.textures,
                early.textures, same ? "" : "  NOT EQUAL");
    return Judge("memory after all rounds", late.bytes, "B", "after the first", early.bytes, 1.05) && same;
}
