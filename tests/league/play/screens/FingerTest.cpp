/*
 * Drives the shot controls with simulated touches and compares what the screen shows with the
 * stroke that is sent. A test opens a preview, presses at the ball's resting place, moves and
 * lifts the finger, and lets frames pass in between. The sent strength is read from the log, and
 * reading empties it, so tests read it once beforehand to drop older strokes. Further tests check
 * that the pulled ball stays clear of its surroundings and that a second finger changes nothing.
 */
#include "core/ActionManager.h"
#include "league/play/screens/FightScreen.h"

namespace {
// Positions have their origin at the end of a full pull, so the ball rests at y = 160 and is fully
// pulled at y = 0.
class FingerOnBall : public FightScreen {
protected:
    // What the gauge shows: 0 at its lower end, 1 at its full height.
    static float ShownPower() {
        const StrengthPanel& gauge = *Controls().strengthPanel;
        // The parent's position is the zero line of the gauge, so the difference is the height of
        // the strength line.
        const Vec3 zero = gauge.strengthNowImage->ParentRect()->WorldPosition();
        return (gauge.strengthNowImage->WorldPosition().y - zero.y) / PowerGauge::maxStrengthLineHeight1x;
    }
    static void RunFrames(int count, int rate) {
        while (count-- > 0) Scene::RunFrame(1.0 / rate);
    }
};

// The sent power must be the one that the screen showed in the frame in which the finger was lifted.
TEST_F(FingerOnBall, SentPowerEqualsShownPower) {
    for (const int rate : {60, 20}) {
        for (const int scale : {1, 2}) {
            for (int height = 0; height < 20; ++height) {
                SCOPED_TRACE(testing::Message() << rate << " frames, scale " << scale << ", height " << height);
                Open(scale == 1 ? "LGFightUI" : "LGFightUI:chip");
                if (scale == 2) {
                    Controls().strengthPanel->speedScale2Button->Click();
                    Run(0.3f);
                }
                Press();
                Move({0, 80});
                Move({0, 0});
                // Each step of `height` adds about 0.04 seconds at either rate: height 10 gives 25
                // frames at 60 per second and 9 at 20. The division drops fractions, and the 1
                // ensures at least one frame.
                RunFrames(1 + height * rate / 25, rate);
                TakeSentStrength();
                const float before = ShownPower();
                Lift({0, 0});
                RunFrames(1, rate);
                // A full gauge means 125 percent at scale 1 and 62.5 at scale 2.
                const double percent = ShownPower() * 125.0 / scale;
                // Above 100 the 25 percent on the gauge are squeezed into 15, so 110 shown is sent
                // as 106 and 125 as 115.
                const double sent = percent > 100 ? 100 + (percent - 100) * 15 / 25 : percent;
                // The gauge has to stand still in the frame of the lift, or the player would see
                // another power than the one sent.
                EXPECT_FLOAT_EQ(ShownPower(), before);
                // Strength is sent in millionths of a percent.
                EXPECT_NEAR(TakeSentStrength().value_or(-1) / 1e6, sent, 1e-4);
            }
        }
    }
}

TEST_F(FingerOnBall, BallReturnsWhenNoStrokeIsMade) {
    const auto ball = [] { return Controls().bigBallImageRoot->LocalPosition().y; };
    struct Row {
        const char* name;
        std::function<void()> endDrag;
    };
    const Row rows[] = {{"let go halfway", [] { Lift({0, 60}); }},
                        {"back up",
                         [] {
                             Move({0, 0});
                             Lift({0, 160});
                         }},
                        {"the window lost it", [] {
                             Move({0, 0});
                             ActionManager::Common::ApplicationFocus.Raise(false);
                             Touches::Cancel();
                         }}};
    Open();
    for (const Row& row : rows) {
        SCOPED_TRACE(row.name);
        TakeSentStrength();
        Press();
        Move({40, 60});
        EXPECT_FLOAT_EQ(ball(), 60);
        // Moving 250 units sideways turns the aim by 45 degrees, and right is negative: 40 units
        // give -7.2.
        EXPECT_FLOAT_EQ(Controls().Drag().AimDegrees(), -45 * 40 / 250.0f);
        row.endDrag();
        Run(0.1f);
        EXPECT_FLOAT_EQ(ball(), 160);
        EXPECT_FLOAT_EQ(Controls().strengthPanel->strengthNowImage->LocalPosition().y, 0);
        EXPECT_EQ(TakeSentStrength(), std::nullopt);
    }
}

// At the lower edge, phones have a bar for gestures of their own.
TEST_F(FingerOnBall, PulledBallStaysClearOfTheEdgeAndTheMaps) {
    constexpr float kGestureBarHeight = 30;
    const auto box = [](Component* part) { return RectTransform::Of(part->GetNode())->WorldBox(); };
    for (const int height : {1280, 1440, 1560, 1600}) {
        for (const char* preview : {"LGFightUI", "LGFightUI:chip", "LGFightUI:conquest", "LGFightUI:green"}) {
            SCOPED_TRACE(testing::Message() << preview << ", height " << height);
            // The size has to be set before the screen opens, so that it is laid out for this
            // height.
            Canvas::SetWindowSize(720, height);
            Open(preview);
            Press();
            Move({0, 0});
            Run(0.3f);
            const float edge = box(&Screen()).y;
            // On the green the ball only has to stay above the lower edge; the bar and the maps
            // are not checked there.
            if (Screen().state.IsOnGreen()) {
                EXPECT_GE(box(Controls().bigBallImage).y, edge);
                continue;
            }
            const Box map = box(Screen().miniMap);
            EXPECT_GE(box(Controls().ciecleImage).y, edge + kGestureBarHeight);
            // From bottom to top the order is small ball, mini map, big map, and none may overlap
            // the next.
            EXPECT_GE(map.y, box(Controls().smallBallImage).Top());
            EXPECT_LE(map.Top(), box(Screen().bigMap).y);
            const RectTransform* const feed = Screen().shotTalk->messageScrollView;
            if (feed->GetNode()->IsActiveSelf()) EXPECT_LE(map.Top(), feed->WorldBox().y);
        }
    }
}

TEST_F(FingerOnBall, SecondFingerIsIgnored) {
    Open();
    Press();
    Move({0, 0});
    Run(0.2f);
    TakeSentStrength();
    Press(1);
    Move({100, 100}, 1);
    Lift({100, 100}, 1);
    Run(0.1f);
    EXPECT_EQ(TakeSentStrength(), std::nullopt);
    // The first finger still holds a full pull although the second one has moved and lifted.
    EXPECT_FLOAT_EQ(Controls().Drag().Pull(), 1);
    Lift({0, 0});
    // No frame runs after the lift, so the stroke has to be sent while the release is handled.
    EXPECT_NE(TakeSentStrength(), std::nullopt);
}
}  // namespace
