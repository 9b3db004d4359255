/*
 * Registers previews of the season screens: each pairs a name with a function that prepares sample
 * data and returns the screen's properties. Screens that read the player's records get null
 * properties and a fill function, which puts records into LG::Data() and season info into
 * LG::Match(). The end screens and the leaderboard get properties built from messages instead.
 * Each season fill begins by clearing the cached data, so further records have to be added after
 * it, and a second fill drops the records of the first.
 */
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "core/TimeUtils.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/modes/screens/LGModeScreens.h"
#include "league/screens/GameResults.h"
#include "league/screens/WeeklyLeaderboard.h"
#include "protocol/RankRecords.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Milliseconds, the unit of the time stamps to which it is added.
constexpr std::int64_t kHour = 3'600'000;
constexpr int kSeason = 7, kMyUid = 1000;

// The enum value serves as both id and gid, so the same goods added twice would give two records
// with one id.
void AddGoods(proto::UpdateListData& lists, ConfPvpGoodsEnum goods, int count) {
    auto& record = *lists.add_goods();
    record.set_id(static_cast<int>(goods));
    record.set_gid(static_cast<int>(goods));
    record.set_count(count);
}

// With zero plays no record is added, and the screens see a player without a round in this season.
// `distance` goes into the record's score field.
void FillWeeklySeason(int strokes, int distance, int plays, int rank) {
    LG::Data().ClearAllCacheData();
    auto info = std::make_shared<proto::MatchWeeklyInfoData>();
    info->set_courseid(2102);
    info->set_wind(5'200'045);
    info->set_temp(31);
    info->set_season(kSeason);
    info->set_status(proto::MatchWeeklyInfoData::LIVE);
    info->set_endtime(TimeUtils::UTCTimeStampByStartup() + 142 * kHour);
    info->set_myrank(rank);
    LG::Match().matchWeeklyInfoData = info;

    proto::UpdateListData lists;
    AddGoods(lists, ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, 3);
    if (plays > 0) {
        auto& record = *lists.add_rolematchweekly();
        record.set_id(1);
        record.set_season(kSeason);
        record.set_strokes(strokes);
        record.set_score(distance);
        record.set_matchcount(plays);
        record.set_expiredtime(LG::Time().ServerTimeEx() + kHour);
    }
    LG::Data().DoRefreshUpdateListData(lists);
}

// Builds a push for three holes of par 3, 4 and 5. `strokes` may be shorter: the remaining holes
// then have a par but neither strokes nor points, as in a round that is still being played.
template <class Push>
std::shared_ptr<Push> MakeScorecard(const std::vector<int>& strokes) {
    auto push = std::make_shared<Push>();
    push->set_courseid(2102);
    const int pars[] = {3, 4, 5};
    for (std::size_t i = 0; i < 3; ++i) {
        push->add_pars(pars[i]);
        if (i >= strokes.size()) continue;
        push->add_strokes(strokes[i]);
        // Each stroke costs 1000 points, and the last term makes the holes differ. Strokes {2, 4,
        // 6} give 8280, 7249 and 6218; {10, 11, 12}, seven over par on each hole, give 280, 249
        // and 218.
        push->add_scores(static_cast<int>((pars[i] + 7 - strokes[i]) * 1000 + 280 - 31 * i));
    }
    return push;
}

ScreenPropertiesPtr MakeWeeklyLeaderboard(int myRank) {
    // This has to come first: it clears the cached data, which would take the uid set below with
    // it, and it sets the season info that the rows refer to.
    FillWeeklySeason(11, 240'000, 2, myRank);
    proto::UpdateData playerData;
    playerData.mutable_role()->set_uid(kMyUid);
    LG::Data().DoRefreshUpdateData(playerData);
    auto properties = std::make_shared<LGWeeklyMatchRankUIProperties>();
    const char* const names[] = {"Ada Wren", "WWWWWWWWWWWWWWWW", "Björn Östlund", "しのはら ゆき", "Theo Marsh"};
    for (int rank = 1; rank <= (myRank > 100 ? 101 : 100); ++rank) {  // a player below rank 100 comes last
        proto::RankData row;
        // Rank 8 takes row 8 of 100. Rank 12,345 adds row 101, which shows 12,345 as its rank. The
        // player's uid 1000 can't collide with the other rows, whose uids are at most 100.
        const bool isPlayersRow = rank == std::min(myRank, 101);
        row.set_rank(isPlayersRow ? myRank : rank);
        row.mutable_role()->set_uid(isPlayersRow ? kMyUid : rank);
        row.mutable_role()->set_name(names[rank % 5]);
        row.mutable_role()->set_country(rank % 2 ? 826 : 392);
        // Both numbers grow with the row, so the board is in order: row 8 has 8 strokes and
        // 130,000, row 101 has 16 strokes and 595,000.
        row.set_record(WeeklyRecord{.strokes = 8 + rank / 12, .distance = 90'000.0 + 5000 * rank}.Pack());
        properties->LGWeeklyMatchRankDataList.push_back(
            std::make_shared<LGWeeklyMatchRankData>(row, LG::Match().matchWeeklyInfoData));
    }
    return properties;
}

// `tries` is a list separated by colons, such as "2:3:1", and `coolDown` is the wait in
// milliseconds before the next challenge, 0 for none.
void FillBirdieSeason(int passedStages, const char* tries, int rank, std::int64_t coolDown) {
    LG::Data().ClearAllCacheData();
    const std::int64_t now = LG::Time().ServerTimeEx();
    auto info = std::make_shared<proto::MatchBirdieInfoData>();
    info->set_courseid(2904);
    info->set_season(kSeason);
    info->set_status(proto::MatchBirdieInfoData::LIVE);
    info->set_endtime(now + 52 * kHour);
    info->set_myrank(rank);
    LG::Match().matchBirdieInfoData = info;

    proto::UpdateListData lists;
    auto& record = *lists.add_rolematchbirdie();
    record.set_id(1);
    record.set_season(kSeason);
    record.set_finishhole(passedStages);
    record.set_trycount(tries);
    record.set_nextchallengetime(now + coolDown);
    auto& ball = *lists.add_ball();
    ball.set_id(1);
    ball.set_bid(300002);
    ball.set_count(120);
    LG::Data().DoRefreshUpdateListData(lists);
}

// The state of the lobby's buttons for three kinds of solo games.
struct LobbyState {
    std::optional<proto::MatchWeeklyInfoData::Status> weekly;  // none: the status is not known yet
    std::optional<proto::MatchBirdieInfoData::Status> birdie;
    std::vector<int> passedHoles;  // number of passed holes on each conquest course
    bool isCarDriving = false;     // the car is on its way to the next hole
    int rounds = 2, rank = 8;
    bool hasReward = false;
};

void FillLobby(const LobbyState& lobby) {
    // The weekly fill clears the records of the birdie fill, but the birdie season info stays in
    // LG::Match(), where its status is set below.
    FillBirdieSeason(2, "", 0, 0);
    FillWeeklySeason(11, 240'000, lobby.rounds, lobby.rank);
    LGMatchManager& match = LG::Match();
    // The fills have set both infos, so they can be changed here; a status that is not known
    // removes the whole info.
    lobby.weekly ? match.matchWeeklyInfoData->set_status(*lobby.weekly) : match.matchWeeklyInfoData.reset();
    lobby.birdie ? match.matchBirdieInfoData->set_status(*lobby.birdie) : match.matchBirdieInfoData.reset();
    proto::UpdateData playerData;
    playerData.mutable_role()->set_name("Theo Marsh");
    playerData.mutable_role()->set_icon("2");
    playerData.mutable_role()->set_country(826);
    playerData.mutable_role()->set_level(1);
    playerData.mutable_role()->set_cup(48);
    playerData.mutable_user()->set_gold(48'200);
    LG::Data().DoRefreshUpdateData(playerData);
    proto::UpdateListData lists;
    for (const int passedHoles : lobby.passedHoles) {
        auto& course = *lists.add_conquestcourse();
        // The size already counts the course just added, so the ids run from 1.
        course.set_id(lists.conquestcourse_size());
        course.set_courseid(lists.conquestcourse_size());
        course.set_hole(passedHoles);
        // Three minutes from now.
        if (lobby.isCarDriving) course.set_turboendtime(LG::Time().ServerTimeEx() + kHour / 20);
    }
    if (lobby.hasReward) {
        auto& unclaimedSeason = *lists.add_rolematchweekly();
        // Id 2, because FillWeeklySeason uses id 1 for the current season. This record belongs to
        // season 4, three seasons back.
        unclaimedSeason.set_id(2);
        unclaimedSeason.set_season(kSeason - 3);
    }
    LG::Data().DoRefreshUpdateListData(lists);
}

void AddBirdieEndPreview(const char* name, bool isPass) {
    ScreenPreviews::Add(name, [isPass] {
        auto push = std::make_shared<proto::NotifyMatchBirdieEnd>();
        push->set_courseid(2904);
        push->set_hole(3);
        push->set_par(4);
        push->set_stroke(isPass ? 3 : 4);
        push->set_ispass(isPass);
        // A lost stage has no rewards: the loop ends at once.
        for (int i = 0; isPass && i < 2; ++i) {
            auto& item = *push->add_rewards();
            item.set_type(i + 1);
            item.set_id(i == 0 ? 1 : 303001);
            item.set_count(i == 0 ? 120 : 6);
        }
        return std::make_shared<LGBirdieMatchEndUIProperties>(std::move(push));
    });
}

// Adds a screen that is opened without properties and reads everything from the player's records.
template <class Fill>
void AddPreviewFromRecords(const char* name, Fill fill) {
    // The return type is stated because a plain nullptr would not be deduced as a properties
    // pointer.
    ScreenPreviews::Add(name, [fill]() -> ScreenPropertiesPtr {
        fill();
        return nullptr;
    });
}
}  // namespace

void RegisterLGSeasonScreenPreviews() {
    using Weekly = proto::MatchWeeklyInfoData;
    using Birdie = proto::MatchBirdieInfoData;
    const std::pair<const char*, LobbyState> lobbies[] = {
        {"LGMainUI:live", {.weekly = Weekly::LIVE, .birdie = Birdie::LIVE, .passedHoles = {7}, .isCarDriving = true}},
        {"LGMainUI:played",
         {.weekly = Weekly::LIVE, .birdie = Birdie::LIVE, .passedHoles = {18, 7}, .rounds = 5, .rank = 0}},
        {"LGMainUI:rank",
         {.weekly = Weekly::LIVE, .birdie = Birdie::SETTLE, .passedHoles = {18, 18, 18}, .rank = 12'345}},
        {"LGMainUI:soon", {.weekly = Weekly::PREVIEW, .birdie = Birdie::PREVIEW}},
        {"LGMainUI:settled", {.weekly = Weekly::SETTLE, .birdie = Birdie::SETTLE, .passedHoles = {17}}},
        {"LGMainUI:reward",
         {.weekly = Weekly::LIVE, .birdie = Birdie::UNKNOWN, .passedHoles = {18}, .hasReward = true}},
    };
    // The lobby is captured by value, since the array is gone once this function returns and the
    // fill runs later.
    for (const auto& [name, lobby] : lobbies) AddPreviewFromRecords(name, [lobby] { FillLobby(lobby); });
    AddPreviewFromRecords("LGMainUI:closed", [] {
        ConfigManger::Instance().ReplaceTable(
            std::make_unique<ConfigTable<ConfPvpConquestCourse>>(TableInfoOf<ConfPvpConquestCourse>()));
        FillLobby({});
    });
    AddPreviewFromRecords("LGWeeklyMatchUI", [] { FillWeeklySeason(11, 240'000, 2, 8); });
    AddPreviewFromRecords("LGWeeklyMatchUI:new", [] { FillWeeklySeason(0, 0, 0, 0); });
    AddPreviewFromRecords("LGWeeklyMatchUI:rank", [] { FillWeeklySeason(31, 900'000, 5, 12'345); });
    ScreenPreviews::Add("LGWeeklyMatchMidUI", [] {
        // Only the first hole has been played: 2 strokes on par 3, for 8280 points.
        return std::make_shared<LGWeeklyMatchMidUIProperties>(MakeScorecard<proto::NotifyMatchWeeklyHoleEnd>({2}));
    });
    const auto addWeeklyEndPreview = [](const char* name, std::vector<int> strokes, int rank, int rankChange) {
        ScreenPreviews::Add(name, [=] {
            auto push = MakeScorecard<proto::NotifyMatchWeeklyEnd>(strokes);
            push->set_score(22'744);
            push->set_rank(rank);
            push->set_rankchange(rankChange);
            return std::make_shared<LGWeeklyMatchEndUIProperties>(push);
        });
    };
    addWeeklyEndPreview("LGWeeklyMatchEndUI", {2, 4, 6}, 12, 31);
    addWeeklyEndPreview("LGWeeklyMatchEndUI:rank", {10, 11, 12}, 12'345, 10'234);
    // Rank 0 stands for not ranked, and a change of 0 hides the panel for gained places.
    addWeeklyEndPreview("LGWeeklyMatchEndUI:none", {10, 11, 12}, 0, 0);
    ScreenPreviews::Add("LGWeeklyMatchRankUI", [] { return MakeWeeklyLeaderboard(8); });
    ScreenPreviews::Add("LGWeeklyMatchRankUI:rank", [] { return MakeWeeklyLeaderboard(12'345); });
    AddPreviewFromRecords("LGWeeklyMatchRewardUI", [] { FillWeeklySeason(0, 0, 0, 0); });

    AddPreviewFromRecords("LGBirdieMatchUI", [] { FillBirdieSeason(0, "2", 0, 0); });
    // The wait of 43,000,000 ms is just under 12 hours.
    AddPreviewFromRecords("LGBirdieMatchUI:rough", [] { FillBirdieSeason(3, "2:3:1:1000", 12'345, 43'000'000); });
    AddPreviewFromRecords("LGBirdieMatchUI:all", [] { FillBirdieSeason(5, "2:3:1:4:1", 3, 0); });
    AddBirdieEndPreview("LGBirdieMatchEndUI", true);
    AddBirdieEndPreview("LGBirdieMatchEndUI:lost", false);
}
