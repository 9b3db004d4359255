/*
 * Advances the scene by chosen amounts of time and compares an animated number, and the callbacks
 * that go with it, with values worked out by hand. Most tests animate x of one component, which
 * the fixture puts on a new node for each test. Run splits a span into short frames, while a
 * direct RunFrame takes it in one leap; values and callbacks must agree either way.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

using testing::ElementsAre;

namespace {
// A component with one number to animate. It records the callbacks.
class AnimatedComponent : public Component {
public:
    float x = 0;
    std::vector<std::string> calls;
    // Linear by default, so expected values are plain proportions: halfway from 0 to 10 is 5.
    Tween To(float end, float duration, Ease ease = Ease::Linear) {
        return Tweens::To(this, [this] { return x; }, [this](float v) { x = v; }, end, duration).SetEase(ease);
    }
    Tween From(float from, float duration) {
        return Tweens::From(
                   this, [this] { return x; }, [this](float v) { x = v; }, from, duration)
            .SetEase(Ease::Linear);
    }
    std::function<void()> RecordCallback(const std::string& name) {
        // Notes x at the moment of the call, rounded, so a test sees not only the order of
        // callbacks but also how far the animation was.
        return [this, name] { calls.push_back(name + " at " + std::to_string(std::lround(x))); };
    }
};

class TweenTest : public testing::Test {
protected:
    void SetUp() override { animated = Node::Create("Thing")->Add<AnimatedComponent>(); }
    void TearDown() override { Scene::Clear(); }
    void Run(double seconds, double step = 1 / 60.0) {
        // The last frame is cut short so that the total is exact: 0.52 s is 31 frames of 1/60 s
        // and one of about 0.003 s. The 1e-9 stops rounding errors from adding a tiny extra frame.
        for (double elapsed = 0; elapsed < seconds - 1e-9; elapsed += step)
            Scene::RunFrame(std::min(step, seconds - elapsed));
    }
    AnimatedComponent* animated = nullptr;
};

struct Moment {
    // Seconds since the tween began to move. Moments must be in ascending order, as only the
    // difference to the previous one is run.
    double time;
    float value;
};
struct Case {
    const char* name;
    std::function<Tween(AnimatedComponent&)> build;
    std::vector<Moment> moments;  // the last one must also be reached in a single huge frame
};
}  // namespace

TEST_F(TweenTest, TweensReachTheExpectedValueAtEachMoment) {
    const std::vector<Case> cases = {
        {"a plain move", [](AnimatedComponent& t) { return t.To(10, 1); }, {{0.5, 5}, {1, 10}, {2, 10}}},
        {"a delay on the sequence and on its first step counts twice",
         [](AnimatedComponent& t) {
             Sequence s = Tweens::NewSequence(&t);
             // Both delays add up, so x moves from 0.2 s to 0.4 s: 6 at 0.3 s, 12 at 0.4 s, then
             // back to 10 at 0.5 s.
             s.Append(t.To(12, 0.2f).SetDelay(0.1f)).Append(t.To(10, 0.1f)).SetDelay(0.1f);
             return s;
         },
         {{0.19, 0}, {0.3, 6}, {0.4, 12}, {0.5, 10}}},
        {"a wobble",
         [](AnimatedComponent& t) {
             t.x = 100;
             Sequence s = Tweens::NewSequence(&t);
             for (const float x : {110.f, 90.f, 110.f, 100.f}) s.Append(t.To(x, 0.1f));
             return s;
         },
         {{0.1, 110}, {0.2, 90}, {0.3, 110}, {0.4, 100}}},
        {"join starts with the item placed just before, an inserted one too",
         [](AnimatedComponent& t) {
             Sequence s = Tweens::NewSequence(&t);
             // Both moves begin at 0.5 s, not at the end of the interval. The joined one lasts
             // longer and so leaves x at 8 from 0.7 s on.
             s.AppendInterval(1).Insert(0.5f, t.To(4, 0.1f)).Join(t.To(8, 0.2f));
             return s;
         },
         {{0.45, 0}, {0.7, 8}, {1, 8}}},
        {"a from-tween placed late writes its start immediately and ends on the old value",
         [](AnimatedComponent& t) {
             t.x = 50;
             Sequence s = Tweens::NewSequence(&t);
             // The 0 is written at once, though the step begins only at 0.5 s; hence 0 and not 50
             // at 0.25 s. From there x climbs back to 50.
             s.AppendInterval(0.5f).Append(t.From(0, 0.5f));
             return s;
         },
         {{0.25, 0}, {0.75, 25}, {1, 50}}},
        {"a step of no length is applied before the next reads its start",
         [](AnimatedComponent& t) {
             Sequence s = Tweens::NewSequence(&t);
             // The first step puts x at -10 at 0.2 s, so the second is halfway, at 0, at 0.3 s.
             // Had it started from 0, x would be 5 there.
             s.Insert(0.2f, t.To(-10, 0)).Insert(0.2f, t.To(10, 0.2f));
             return s;
         },
         {{0.1, 0}, {0.3, 0}, {0.4, 10}}},
        {"loops start again from the first start value",
         [](AnimatedComponent& t) {
             Sequence s = Tweens::NewSequence(&t);
             // Each round starts from 0 again. If a round read its start anew, x would stay at 10
             // after the first.
             s.Append(t.To(10, 0.5f)).SetLoops(3);
             return s;
         },
         {{0.25, 5}, {0.75, 5}, {1.25, 5}, {1.5, 10}}},
        {"to and fro",
         [](AnimatedComponent& t) { return t.To(10, 1).SetLoops(2, Loop::ToAndFro); },
         {{0.5, 5}, {1.75, 2.5}, {2, 0}}},
        {"a sequence to and fro, twice",
         [](AnimatedComponent& t) {
             Sequence inner = Tweens::NewSequence(&t), s = Tweens::NewSequence(&t);
             inner.Append(t.To(10, 1)).SetDelay(0.5f);
             // A round takes 1.5 s, delay included. The second runs backwards from 1.5 s to 3 s:
             // at 2 s the move is halfway back, at 5, and the delay then comes last, with x at 0.
             s.Append(inner).SetLoops(4, Loop::ToAndFro);
             return s;
         },
         {{1, 5}, {2, 5}, {3, 0}, {4, 5}, {5, 5}, {6, 0}}},
    };
    for (const Case& testCase : cases) {
        for (const bool isOneFrame : {false, true}) {
            animated->x = 0;
            const Tween tween = testCase.build(*animated);
            Scene::RunFrame(0);  // a new tween starts to move one frame later
            double now = 0;
            for (const Moment& moment : isOneFrame ? std::vector{testCase.moments.back()} : testCase.moments) {
                isOneFrame ? Scene::RunFrame(moment.time) : Run(moment.time - now);
                now = moment.time;
                EXPECT_NEAR(animated->x, moment.value, 0.02)
                    << testCase.name << " at " << moment.time << (isOneFrame ? ", one frame" : "");
            }
            // Ends the tween before the next case, so that it can't go on writing to x.
            tween.Kill();
        }
    }
}

TEST_F(TweenTest, CallbacksRunInTimeOrderEvenInOneLongFrame) {
    const auto build = [&] {
        animated->x = 0;
        animated->calls.clear();
        Sequence s = Tweens::NewSequence(animated);
        // A round lasts 0.5 s: the move, then the interval. "early" is added after "called" but
        // placed at 0.1 s, so it has to run first.
        s.Append(animated->To(10, 0.3f).OnComplete(animated->RecordCallback("moved")))
            .AppendCallback(animated->RecordCallback("called"))
            .InsertCallback(0.1f, animated->RecordCallback("early"))
            .AppendInterval(0.2f)
            .SetLoops(2)
            .OnComplete(animated->RecordCallback("done"));
        Scene::RunFrame(0);
    };
    // At 0.1 s x is 3.33, noted as 3. Even in one frame of 5 s, x must therefore be brought to the
    // time of each callback before that callback runs.
    const auto expected = ElementsAre("early at 3", "moved at 10", "called at 10", "early at 3", "moved at 10",
                                      "called at 10", "done at 10");
    build();
    Scene::RunFrame(5);
    EXPECT_THAT(animated->calls, expected);
    build();
    Run(1.1, 0.05);
    EXPECT_THAT(animated->calls, expected);
}

TEST_F(TweenTest, KillKeepsCurrentValueUnlessAskedToComplete) {
    const auto build = [&] {
        animated->x = 0;
        animated->calls.clear();
        Sequence inner = Tweens::NewSequence(), outer = Tweens::NewSequence(animated);
        inner.Append(animated->To(5, 1).OnComplete(animated->RecordCallback("inner")));
        outer.Append(inner)
            .Append(animated->To(9, 1))
            .OnComplete(animated->RecordCallback("outer"))
            .OnEnd(animated->RecordCallback("end"));
        // Just past the middle of the first move, x is a little above 2.5 and rounds to 3.
        Run(0.52);
        return outer;
    };
    build().Kill();
    EXPECT_NEAR(animated->x, 2.5, 0.2);
    // A plain Kill runs OnEnd but neither OnComplete.
    EXPECT_THAT(animated->calls, ElementsAre("end at 3"));

    const Tween tween = build();
    tween.Kill(true);
    EXPECT_THAT(animated->calls, ElementsAre("inner at 9", "outer at 9", "end at 9"))
        << "all end values are set before the first callback";
    tween.Kill(true);  // no effect: the tween has already ended

    Sequence inner = Tweens::NewSequence(), middle = Tweens::NewSequence(), outer = Tweens::NewSequence();
    const Tween deep = animated->To(5, 1);
    outer.Append(middle.Append(inner.Append(deep)));
    outer.Kill();
    EXPECT_FALSE(deep.Alive() || inner.Alive()) << "however deep they are nested";

    build();
    EXPECT_TRUE(Tweens::IsTweening(animated));
    animated->GetNode()->Destroy();
    EXPECT_EQ(Tweens::Count(), 0) << "it ends with its owner";
}

TEST_F(TweenTest, TweenCanRestartItselfAndStandsStillWhilePaused) {
    Tween tween = animated->To(10, 0.5f);
    int rounds = 0;
    tween.OnComplete([&] {
        // Restarts the tween from inside its own callback, twice; the third round is allowed to
        // end it.
        if (++rounds < 3) tween.Restart();
    });
    Run(3);
    EXPECT_EQ(rounds, 3);
    EXPECT_FALSE(tween.Alive());
    tween.Restart();
    Run(0.25);
    tween.Pause();
    const float pausedValue = animated->x;
    Run(1);
    EXPECT_EQ(animated->x, pausedValue);
    tween.SetSpeed(2);
    tween.Play();
    // At double speed the remaining half takes about 0.125 s; at normal speed 0.2 s would not be
    // enough.
    Run(0.2);
    EXPECT_EQ(animated->x, 10);
}

TEST_F(TweenTest, IntegerTweensEndExactlyAtTheirTarget) {
    std::int64_t count = 0;
    // This number is odd and needs 47 bits, more than the 24 a float can hold exactly, so the end
    // value must not pass through a float.
    Tweens::To(
        animated, [&] { return count; }, [&](std::int64_t v) { count = v; }, std::int64_t{123456789012345}, 0.3f);
    Run(0.5);
    EXPECT_EQ(count, 123456789012345);
}

TEST_F(TweenTest, EndlessTweenWithoutDurationStops) {
    Sequence empty = Tweens::NewSequence(animated);
    // Rounds of no length use up no time, so repeating them endlessly would never let a frame
    // finish. Both tweens must end instead.
    empty.SetLoops(kEndless);
    const Tween instant = animated->To(3, 0).SetLoops(kEndless);
    Run(0.1);
    EXPECT_FALSE(empty.Alive());
    EXPECT_FALSE(instant.Alive());
}

TEST_F(TweenTest, EveryEaseBeginsAtZeroAndEndsAtOne) {
    // Goes from 0 to InOutBounce, so an ease added behind that one would not be covered.
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const auto ease = static_cast<Ease>(i);
        EXPECT_EQ(EaseValue(ease, 0), 0) << i;
        EXPECT_EQ(EaseValue(ease, 1), 1) << i;
        // Catches an ease that reaches 1 only by a jump at the very end.
        EXPECT_NEAR(EaseValue(ease, 0.999f), 1, 0.06) << i;
    }
    EXPECT_NEAR(EaseValue(Ease::OutBack, 0.6f), 1.0994, 0.001);
    EXPECT_NEAR(EaseValue(Ease::OutQuad, 0.5f), 0.75, 1e-6);
}

TEST_F(TweenTest, ShakeEndsWhereItBegan) {
    Vec3 position{5, 6, 0};
    float farthest = 0;
    Tweens::Shake(
        animated, [&] { return position; },
        [&](Vec3 v) {
            position = v;
            // Measures the length of the whole offset. A limit of 8 for each axis alone would
            // allow up to about 11.3.
            farthest = std::max(farthest, std::hypot(v.x - 5, v.y - 6));
        },
        1, {8, 8, 0}, 8);
    Run(1.1);
    EXPECT_EQ(position, (Vec3{5, 6, 0}));
    EXPECT_GT(farthest, 2);
    EXPECT_LE(farthest, 8.01);
}
