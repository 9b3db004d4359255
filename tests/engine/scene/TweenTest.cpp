#include <gmock/gmock.h>

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

using testing::ElementsAre;

namespace {
// A component with one number to animate. It records the callbacks.
class Thing : public Component {
public:
    float x = 0;
    std::vector<std::string> calls;
    Tween To(float end, float duration, Ease ease = Ease::Linear) {
        return Tweens::To(this, [this] { return x; }, [this](float v) { x = v; }, end, duration).SetEase(ease);
    }
    Tween From(float from, float duration) {
        return Tweens::From(
                   this, [this] { return x; }, [this](float v) { x = v; }, from, duration)
            .SetEase(Ease::Linear);
    }
    std::function<void()> RecordCallback(const std::string& what) {
        return [this, what] { calls.push_back(what + " at " + std::to_string(std::lround(x))); };
    }
};

class TweenTest : public testing::Test {
protected:
    void SetUp() override { thing = Node::Create("Thing")->Add<Thing>(); }
    void TearDown() override { Scene::Clear(); }
    void Run(double seconds, double step = 1 / 60.0) {
        for (double done = 0; done < seconds - 1e-9; done += step) Scene::RunFrame(std::min(step, seconds - done));
    }
    Thing* thing = nullptr;
};

struct Moment {
    double time;
    float value;
};
struct Case {
    const char* name;
    std::function<Tween(Thing&)> build;
    std::vector<Moment> moments;  // the last one must also be reached in a single huge frame
};
}  // namespace

TEST_F(TweenTest, TweensReachTheExpectedValueAtEachMoment) {
    const std::vector<Case> cases = {
        {"a plain move", [](Thing& t) { return t.To(10, 1); }, {{0.5, 5}, {1, 10}, {2, 10}}},
        {"a delay on the sequence and on its first step counts twice",
         [](Thing& t) {
             Sequence s = Tweens::NewSequence(&t);
             s.Append(t.To(12, 0.2f).SetDelay(0.1f)).Append(t.To(10, 0.1f)).SetDelay(0.1f);
             return s;
         },
         {{0.19, 0}, {0.3, 6}, {0.4, 12}, {0.5, 10}}},
        {"a wobble",
         [](Thing& t) {
             t.x = 100;
             Sequence s = Tweens::NewSequence(&t);
             for (const float x : {110.f, 90.f, 110.f, 100.f}) s.Append(t.To(x, 0.1f));
             return s;
         },
         {{0.1, 110}, {0.2, 90}, {0.3, 110}, {0.4, 100}}},
        {"join starts with the item placed just before, an inserted one too",
         [](Thing& t) {
             Sequence s = Tweens::NewSequence(&t);
             s.AppendInterval(1).Insert(0.5f, t.To(4, 0.1f)).Join(t.To(8, 0.2f));
             return s;
         },
         {{0.45, 0}, {0.7, 8}, {1, 8}}},
        {"a from-tween placed late writes its start immediately and ends on the old value",
         [](Thing& t) {
             t.x = 50;
             Sequence s = Tweens::NewSequence(&t);
             s.AppendInterval(0.5f).Append(t.From(0, 0.5f));
             return s;
         },
         {{0.25, 0}, {0.75, 25}, {1, 50}}},
        {"a step of no length is applied before the next reads its start",
         [](Thing& t) {
             Sequence s = Tweens::NewSequence(&t);
             s.Insert(0.2f, t.To(-10, 0)).Insert(0.2f, t.To(10, 0.2f));
             return s;
         },
         {{0.1, 0}, {0.3, 0}, {0.4, 10}}},
        {"loops start again from the first start value",
         [](Thing& t) {
             Sequence s = Tweens::NewSequence(&t);
             s.Append(t.To(10, 0.5f)).SetLoops(3);
             return s;
         },
         {{0.25, 5}, {0.75, 5}, {1.25, 5}, {1.5, 10}}},
        {"to and fro",
         [](Thing& t) { return t.To(10, 1).SetLoops(2, Loop::ToAndFro); },
         {{0.5, 5}, {1.75, 2.5}, {2, 0}}},
        {"a sequence to and fro, twice",
         [](Thing& t) {
             Sequence inner = Tweens::NewSequence(&t), s = Tweens::NewSequence(&t);
             inner.Append(t.To(10, 1)).SetDelay(0.5f);
             s.Append(inner).SetLoops(4, Loop::ToAndFro);
             return s;
         },
         {{1, 5}, {2, 5}, {3, 0}, {4, 5}, {5, 5}, {6, 0}}},
    };
    for (const Case& one : cases) {
        for (const bool huge : {false, true}) {
            thing->x = 0;
            const Tween tween = one.build(*thing);
            Scene::RunFrame(0);  // a new tween starts to move one frame later
            double now = 0;
            for (const Moment& moment : huge ? std::vector{one.moments.back()} : one.moments) {
                huge ? Scene::RunFrame(moment.time) : Run(moment.time - now);
                now = moment.time;
                EXPECT_NEAR(thing->x, moment.value, 0.02)
                    << one.name << " at " << moment.time << (huge ? ", one frame" : "");
            }
            tween.Kill();
        }
    }
}

TEST_F(TweenTest, CallsComeInOrderOfTimeHoweverLongTheFrame) {
    const auto build = [&] {
        thing->x = 0;
        thing->calls.clear();
        Sequence s = Tweens::NewSequence(thing);
        s.Append(thing->To(10, 0.3f).OnComplete(thing->RecordCallback("moved")))
            .Call(thing->RecordCallback("called"))
            .InsertCall(0.1f, thing->RecordCallback("early"))
            .AppendInterval(0.2f)
            .SetLoops(2)
            .OnComplete(thing->RecordCallback("done"));
        Scene::RunFrame(0);
    };
    const auto expected = ElementsAre("early at 3", "moved at 10", "called at 10", "early at 3", "moved at 10",
                                      "called at 10", "done at 10");
    build();
    Scene::RunFrame(5);
    EXPECT_THAT(thing->calls, expected);
    build();
    Run(1.1, 0.05);
    EXPECT_THAT(thing->calls, expected);
}

TEST_F(TweenTest, KillKeepsCurrentValueUnlessAskedToComplete) {
    const auto build = [&] {
        thing->x = 0;
        thing->calls.clear();
        Sequence inner = Tweens::NewSequence(), outer = Tweens::NewSequence(thing);
        inner.Append(thing->To(5, 1).OnComplete(thing->RecordCallback("inner")));
        outer.Append(inner)
            .Append(thing->To(9, 1))
            .OnComplete(thing->RecordCallback("outer"))
            .OnEnd(thing->RecordCallback("end"));
        Run(0.52);
        return outer;
    };
    build().Kill();
    EXPECT_NEAR(thing->x, 2.5, 0.2);
    EXPECT_THAT(thing->calls, ElementsAre("end at 3"));

    const Tween tween = build();
    tween.Kill(true);
    EXPECT_THAT(thing->calls, ElementsAre("inner at 9", "outer at 9", "end at 9"))
        << "all end values are set before the first callback";
    tween.Kill(true);  // no effect: the tween has already ended

    Sequence inner = Tweens::NewSequence(), middle = Tweens::NewSequence(), outer = Tweens::NewSequence();
    const Tween deep = thing->To(5, 1);
    outer.Append(middle.Append(inner.Append(deep)));
    outer.Kill();
    EXPECT_FALSE(deep.Alive() || inner.Alive()) << "however deep they are nested";

    build();
    EXPECT_TRUE(Tweens::IsTweening(thing));
    thing->GetNode()->Destroy();
    EXPECT_EQ(Tweens::Count(), 0) << "it ends with its owner";
}

TEST_F(TweenTest, ATweenMayRestartItselfAndWaitWhilePaused) {
    Tween tween = thing->To(10, 0.5f);
    int rounds = 0;
    tween.OnComplete([&] {
        if (++rounds < 3) tween.Restart();
    });
    Run(3);
    EXPECT_EQ(rounds, 3);
    EXPECT_FALSE(tween.Alive());
    tween.Restart();
    Run(0.25);
    tween.Pause();
    const float held = thing->x;
    Run(1);
    EXPECT_EQ(thing->x, held);
    tween.SetSpeed(2);
    tween.Play();
    Run(0.2);
    EXPECT_EQ(thing->x, 10);
}

TEST_F(TweenTest, IntegerTweensEndExactlyAtTheirTarget) {
    std::int64_t count = 0;
    Tweens::To(thing, [&] { return count; }, [&](std::int64_t v) { count = v; }, std::int64_t{123456789012345}, 0.3f);
    Run(0.5);
    EXPECT_EQ(count, 123456789012345);
}

TEST_F(TweenTest, EndlessTweenWithoutDurationStops) {
    Sequence empty = Tweens::NewSequence(thing);
    empty.SetLoops(kEndless);
    const Tween flat = thing->To(3, 0).SetLoops(kEndless);
    Run(0.1);
    EXPECT_FALSE(empty.Alive());
    EXPECT_FALSE(flat.Alive());
}

TEST_F(TweenTest, EveryCurveBeginsAtNoughtAndEndsAtOne) {
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const auto ease = static_cast<Ease>(i);
        EXPECT_EQ(EaseValue(ease, 0), 0) << i;
        EXPECT_EQ(EaseValue(ease, 1), 1) << i;
        EXPECT_NEAR(EaseValue(ease, 0.999f), 1, 0.06) << i;
    }
    EXPECT_NEAR(EaseValue(Ease::OutBack, 0.6f), 1.0994, 0.001);
    EXPECT_NEAR(EaseValue(Ease::OutQuad, 0.5f), 0.75, 1e-6);
}

TEST_F(TweenTest, AShakeEndsWhereItBegan) {
    Vec3 place{5, 6, 0};
    float farthest = 0;
    Tweens::Shake(
        thing, [&] { return place; },
        [&](Vec3 v) {
            place = v;
            farthest = std::max(farthest, std::hypot(v.x - 5, v.y - 6));
        },
        1, {8, 8, 0}, 8);
    Run(1.1);
    EXPECT_EQ(place, (Vec3{5, 6, 0}));
    EXPECT_GT(farthest, 2);
    EXPECT_LE(farthest, 8.01);
}
