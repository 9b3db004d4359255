// The green challenge's tab: what its start button does, and which of the server's messages about the week it accepts.
#include <proto/proto_match_green.pb.h>

#include "core/UpdateManager.h"
#include "data/conf/AutoLoadConf.h"
#include "league/LG.h"
#include "league/green/GreenScore.h"
#include "league/green/screens/GreenScreens.h"
#include "league/green/screens/LGGreenChallengeEnterUI.h"
#include "league/screens/LeagueScreens.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/screens/ScreensFixture.h"

using Info = proto::MatchGreenInfoData;

namespace {
// The end is relative to the server's present time, so a negative remainder makes a week that is
// already over, whatever its status says.
std::shared_ptr<Info> MakeWeek(int season, Info::Status status, std::int64_t start,
                               std::int64_t remainingMs = 3'600'000) {
    auto info = std::make_shared<Info>();
    info->set_season(season);
    info->set_status(status);
    info->set_starttime(start);
    info->set_endtime(LG::Time().ServerTimeEx() + remainingMs);
    return info;
}

// Counts requests, and replies only when the test says so.
class FakeConnection final : public GreenConnection {
public:
    bool IsConnected() const override { return true; }
    // The callback is dropped, so a start is never answered and the screen has to run into its
    // time-out.
    void RequestGameStart(ReplyCallback<proto::MatchGreenStartReq>) override { ++startRequests; }
    void RequestGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq>) override { ++resumeRequests; }
    void RequestContestInfo(ReplyCallback<proto::MatchGreenInfoReq> reply) override { replyToInfo = std::move(reply); }
    void RequestRanks(int season, ReplyCallback<proto::GetMatchGreenRankReq> reply) override {
        requestedSeason = season;
        replyToRanks = std::move(reply);
    }
    void ReplyWithWeek(const std::shared_ptr<Info>& week) {
        const auto response = std::make_shared<proto::MatchGreenInfoResp>();
        *response->mutable_info() = *week;
        // The stored callback is emptied before it is called, so a new request made during the
        // reply is not wiped out. The screen must have asked for the week before this is used.
        std::exchange(replyToInfo, nullptr)(proto::SUCCESS, response);
    }
    int startRequests = 0, resumeRequests = 0, requestedSeason = 0;
    ReplyCallback<proto::MatchGreenInfoReq> replyToInfo = nullptr;
    ReplyCallback<proto::GetMatchGreenRankReq> replyToRanks = nullptr;
};

class GreenEntryScreen : public ScreensTest {
protected:
    void SetUp() override {
        AutoLoadConf::LoadAll();
        ScreensTest::SetUp();
        UpdateManager::Instance();
        RegisterLeagueWidgets();
        RegisterGreenChallengeScreens();
    }
    // The panel is closed while its data still exists. The plain connection then replaces the fake
    // one, so that later tests do not get it.
    void TearDown() override {
        Close();
        LG::Match().ClearGreenMatchData();
        LG::Match().greenConnection = std::make_shared<GreenConnection>();
        LG::Data().ClearAllCacheData();
        ScreensTest::TearDown();
    }
    void Close() {
        if (ui().IsPanelShow<LGGreenChallengeEnterUI>()) ui().HidePanel<LGGreenChallengeEnterUI>();
    }
    void Open(const char* preview, bool hasPutter = true) {
        Close();
        ScreenPreviews::MakeProperties(preview);
        // The lists are copied before the cache is cleared, then put back without clubs. This
        // leaves the ticket and the other items as they were.
        if (!hasPutter) {
            proto::UpdateListData lists = LG::Data().UpdateListData();
            lists.clear_club();
            LG::Data().ClearAllCacheData();
            LG::Data().DoRefreshUpdateListData(lists);
        }
        // This has to follow MakeProperties, which sets up the preview's own connection, and
        // precede ShowPanel, whose request for the week must reach the fake one.
        LG::Match().greenConnection = connection = std::make_shared<FakeConnection>();
        ui().ShowPanel<LGGreenChallengeEnterUI>();
        Run(0.1f);
    }
    static LGGreenChallengeEnterUI& Screen() { return *FindScreen<LGGreenChallengeEnterUI>(); }
    std::shared_ptr<FakeConnection> connection;
};
}  // namespace

TEST_F(GreenEntryScreen, StartButtonSendsRequestOnlyWhenAllowed) {
    const struct {
        const char* name;
        bool isLive, hasTicket, hasPutter, isRunning;
        int starts, resumes;
    } rows[] = {{"all is there", true, true, true, false, 1, 0},
                {"too early", false, true, true, false, 0, 0},
                {"no ticket", true, false, true, false, 0, 0},
                {"no putter", true, true, false, false, 0, 0},
                {"a round that was paid for", false, false, true, true, 0, 1},
                {"a round that was paid for, without a putter", true, true, false, true, 0, 0}};
    for (const auto& row : rows) {
        Open(row.hasTicket ? "LGGreenChallengeEnterUI" : "LGGreenChallengeEnterUI:first", row.hasPutter);
        connection->ReplyWithWeek(MakeWeek(7, row.isLive ? Info::LIVE : Info::PREVIEW, 100));
        // A game with a vsid is one that is still running. The button then resumes it, even
        // without a ticket or a live week, but a putter is still needed.
        if (row.isRunning) {
            LG::Match().matchGreenGameInfoData = std::make_shared<proto::MatchGreenGameInfoData>();
            LG::Match().matchGreenGameInfoData->set_vsid(1);
        }
        Screen().startButton->onClick.Raise();
        Screen().startButton->onClick.Raise();  // ignored, because the first start is still running
        EXPECT_EQ(connection->startRequests, row.starts) << row.name;
        EXPECT_EQ(connection->resumeRequests, row.resumes) << row.name;
    }
}

TEST_F(GreenEntryScreen, LeavingAfterTimeoutLooksForTheStartedRound) {
    // What is left of an earlier, finished round must not be mistaken for the new one and keep the
    // screen from asking.
    for (const bool hasPlayedBefore : {false, true}) {
        Open("LGGreenChallengeEnterUI");
        connection->ReplyWithWeek(MakeWeek(7, Info::LIVE, 100));
        if (hasPlayedBefore) {
            LG::Match().matchGreenGameInfoData = std::make_shared<proto::MatchGreenGameInfoData>();
            LG::Match().notifyMatchGreenEnd = std::make_shared<proto::NotifyMatchGreenEnd>();
        }
        Screen().startButton->onClick.Raise();
        // The start request has timed out by now, but the server may have begun the round all the
        // same. Leaving the screen therefore asks for the current game, once.
        Run(14);
        Close();
        Run(0.1f);
        EXPECT_EQ(connection->resumeRequests, 1) << hasPlayedBefore;
        LG::Match().ClearGreenMatchData();
    }
}

TEST_F(GreenEntryScreen, IgnoresOutdatedWeekInfo) {
    Open("LGGreenChallengeEnterUI");
    EXPECT_EQ(Screen().countdownText->text, "--:--");
    connection->ReplyWithWeek(MakeWeek(7, Info::LIVE, 100));
    // The week's arrival makes the screen ask for the ranks of that season; until they come, the
    // waiting panel is shown.
    EXPECT_EQ(connection->requestedSeason, 7);
    const auto leaderboard = std::make_shared<proto::GetMatchGreenRankResp>();
    leaderboard->add_ranks()->set_rank(0);  // this invalid rank must not be shown
    for (const int rank : {1, 2}) leaderboard->add_ranks()->set_rank(rank);
    leaderboard->mutable_myrank()->set_rank(312);
    leaderboard->mutable_myrank()->set_record(GreenScore::EncodeScore({2, 75}));
    connection->replyToRanks(proto::SUCCESS, leaderboard);
    Run(0.1f);
    // These are ranks 1 and 2 and the player's own, 312, which is not among the ranks sent.
    EXPECT_EQ(Screen().rankOSA->listData().size(), 3);
    EXPECT_FALSE(Screen().waitingPanel->IsActive());

    // The rows build on one another, and the start time decides: 50 is older than the 100 shown
    // and 100 is not newer, so both are ignored. Later starts are accepted, even for the same
    // season. They ask for the ranks again, and as nothing answers here, the waiting panel stays.
    const struct {
        const char* name;
        std::shared_ptr<Info> week;
        bool isLive, keepsLeaderboard;
    } rows[] = {{"older", MakeWeek(6, Info::SETTLE, 50), true, true},
                {"the same, once more", MakeWeek(7, Info::LIVE, 100), true, true},
                {"settled", MakeWeek(7, Info::SETTLE, 200), false, false},
                {"said to be live, but its time is over", MakeWeek(8, Info::LIVE, 300, -1), false, false},
                {"the next one", MakeWeek(9, Info::LIVE, 400), true, false}};
    for (const auto& row : rows) {
        const auto push = std::make_shared<proto::NotifyMatchGreenInfo>();
        *push->mutable_info() = *row.week;
        LG::Match().OnNotifyMatchGreenInfo(push);
        EXPECT_EQ(!Screen().startDarkImage->IsActive(), row.isLive) << row.name;
        EXPECT_EQ(!Screen().waitingPanel->IsActive(), row.keepsLeaderboard) << row.name;
    }
}
