#include "league/play/screens/FightScreen.h"

namespace {
using testing::ElementsAre;
using testing::IsEmpty;

class FightFlow : public FightScreen {
protected:
    void Pull() {
        Press();
        Move({0, 0});
        Run(0.3f);
    }
    // A stroke as the server reports it.
    static proto::StrikeData Strike(Ground ground, proto::StrikeData::ErrorCode error = proto::StrikeData::NONE) {
        const auto& map = *Screen().state.mapInfo;
        const Lie lie = ground == Ground::HOLE ? LieAt(map, map.holePos, ground) : Lie{252'000, 860'000, ground};
        proto::StrikeData strike;
        strike.set_x(lie.x);
        strike.set_y(lie.y);
        strike.set_m(static_cast<int>(ground));
        strike.set_v(error == proto::StrikeData::TIMEOUT ? 0 : 50'000);
        strike.set_error(error);
        return strike;
    }
    template <class Role>
    static void Push(const Role* role, const proto::StrikeData& strike) {
        const auto notify = std::make_shared<proto::NotifyMatch1V1Strike>();
        notify->set_vsid(1);
        notify->set_uid(role->uid());
        *notify->mutable_strike() = strike;
        LG::Match().OnNotifyMatch1V1Strike(notify);
    }
    static bool CanPull() { return Controls().bigBallDragActionComponent->ActiveAndEnabled(); }
};

// Each login drops the match and loads it again, while the shot screen stays open.
TEST_F(FightFlow, SendsNoStrokeWhileLoginReloadsMatch) {
    const std::pair<const char*, std::function<void()>> moments[] = {
        {"at rest", [] {}},
        {"pulled", [&] { Pull(); }},
        {"in flight",
         [&] {
             Pull();
             Lift({0, 0});
             Run(0.2f);
         }},
        {"between flight and landing",
         [&] {
             Pull();
             Lift({0, 0});
             const auto reply = std::make_shared<proto::Match1V1StrikeResp>();
             *reply->mutable_strike() = Strike(Ground::FAIRWAY);
             Screen().state.strike.Answer(LG::Match(), &CurrentMatch::match1V1StrikeResp, proto::SUCCESS, reply);
         }},
    };
    for (const auto& [name, reach] : moments) {
        SCOPED_TRACE(name);
        Open();
        reach();
        LG::Match().ClearAllCachedData();
        TakeSentStrength();
        Run(1);
        Lift({0, 0});
        Run(8);
        EXPECT_EQ(TakeSentStrength(), std::nullopt);
        EXPECT_THAT(log.Take(), IsEmpty());
    }
}

TEST_F(FightFlow, AHoleThatDoesNotExistCanOnlyBeLeft) {
    Open();
    const auto game = std::make_shared<proto::Match1V1GameInfoData>(*LG::Match().match1V1GameInfoData);
    game->set_courseid(1);
    LG::Match().match1V1GameInfoData = game;
    ui().ShowPanel<LGFightUI>();
    Run(2);
    EXPECT_FALSE(CanPull());
    EXPECT_FALSE(Screen().bigMap->bigMapImage->GetNode()->Active());
    Screen().returnBtn->Click();
    EXPECT_FALSE(Seen<LGFightUI>());
    log.Take();  // ignore the error about the missing row
}

TEST_F(FightFlow, TimeThatRanOutCostsAStrokeAndThenTheTurn) {
    Open();
    Pull();
    Push(LG::Match().MyRole(), Strike(Ground::TEE_BOX, proto::StrikeData::TIMEOUT));
    Run(0.1f);
    EXPECT_FLOAT_EQ(Controls().Drag().Pull(), 1);  // the ball is still pulled: only a stroke is lost, not the turn
    EXPECT_TRUE(CanPull());

    Push(LG::Match().MyRole(), Strike(Ground::FAIRWAY, proto::StrikeData::TIMEOUT_AUTO));
    TakeSentStrength();
    Lift({0, 0});
    Run(1);
    EXPECT_EQ(TakeSentStrength(), std::nullopt);
    EXPECT_FALSE(CanPull());
    Run(6);
    EXPECT_TRUE(CanPull());
    EXPECT_EQ(Screen().state.CurrentClub(), ConfPvpClubEnum::I5);
    EXPECT_THAT(log.Take(), IsEmpty());
}

// The opponent's last ball flies for three more seconds when the server reports the end.
TEST_F(FightFlow, TheResultWaitsForTheLastBall) {
    Open();
    proto::StrikeData last = Strike(Ground::FAIRWAY);
    last.set_ee(LG::Time().ServerTimeEx() - LG::Match().match1V1GameInfoData->starttime() + 3000);
    Push(LG::Match().EnemyRole(), last);
    const auto end = std::make_shared<proto::NotifyMatch1V1End>();
    end->set_vsid(1);
    LG::Match().OnNotifyMatch1V1End(end);
    EXPECT_FALSE(CanPull());
    Run(4.8f);
    EXPECT_EQ(Tip(), "");
    Run(0.4f);
    EXPECT_NE(Tip(), "");
}

TEST_F(FightFlow, ResultAppearsWithinSecondsWhenClockIsSetBack) {
    Open();
    Push(LG::Match().EnemyRole(), Strike(Ground::FAIRWAY));
    Clock::SetUtcTicks(Clock::UtcTicks() - 86'400 * TimeSpan::kTicksPerSecond);
    const auto end = std::make_shared<proto::NotifyMatch1V1End>();
    end->set_vsid(1);
    LG::Match().OnNotifyMatch1V1End(end);
    Run(12.5f);
    EXPECT_NE(Tip(), "");
}

// Both players have holed out with the same number of strokes. The opponent's play-off distance appears 3 to 5 s after
// the play-off has begun on the screen.
TEST_F(FightFlow, PlayoffShowsOpponentDistanceAfterDelay) {
    Canvas::SetWindowSize(720, 1680);  // high enough for the comments
    Open();
    const ExtraGamePanel& panel = *Screen().extraGamePanel;
    Push(LG::Match().EnemyRole(), Strike(Ground::HOLE));
    Push(LG::Match().EnemyRole(), Strike(Ground::GREEN));
    *LG::Match().MyReportData()->add_strikes() = Strike(Ground::HOLE);
    *LG::Match().MyReportData()->add_strikes() = Strike(Ground::FAIRWAY);
    ui().ShowPanel<LGFightUI>();
    Run(0.1f);
    EXPECT_NE(panel.myExtraYardText->text.Get(), "-");
    std::vector<bool> isExtra;  // for each comment, the latest first: whether it announces the play-off
    for (const auto* const row : Screen().shotTalk->messageContent->GetAllInChildren<LGFightShotMessageItem>(false))
        isExtra.push_back(row->extraGamePanel->ActiveSelf());
    EXPECT_THAT(isExtra, ElementsAre(false, true, false)) << "the play-off is announced between the two strokes";
    Run(2.8f);
    EXPECT_EQ(panel.enemyExtraYardText->text.Get(), "-");
    Run(2.2f);
    EXPECT_NE(panel.enemyExtraYardText->text.Get(), "-");
    EXPECT_FALSE(CanPull());
}
}  // namespace
