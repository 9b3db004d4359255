/*
 * Registers previews of the entry and end screens that work without a server. For the entry
 * screen, MakeEntryScreen replaces the player's records in LG and installs a FakeWeekServer, which
 * then answers the requests for the week and its ranks. For the end screen, MakeEndScreen only
 * builds the notification that the screen shows. The entry previews change global state, so each
 * one sets up all the data it relies on again.
 */
#include <proto/proto_match_green.pb.h>

#include <algorithm>

#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/green/GreenScore.h"
#include "league/green/screens/GreenEndProperties.h"
#include "league/green/screens/GreenScreens.h"
#include "ui/common/ScreenPreviews.h"

using Info = proto::MatchGreenInfoData;

namespace {
constexpr std::int64_t kHour = 3'600'000;
constexpr int kSeason = 7, kMyUid = 1000;

// Stands in for the server and knows one week with its leaderboard.
class FakeWeekServer final : public GreenConnection {
public:
    FakeWeekServer(Info::Status status, int rankCount) : status_(status), rankCount_(rankCount) {}
    bool IsConnected() const override { return true; }
    void ClaimReward(int, ReplyCallback<proto::MatchGreenRewardReq> reply) override { reply(proto::FAIL, nullptr); }
    // The reply runs before this call returns, so the caller must be ready for it at once.
    void RequestContestInfo(ReplyCallback<proto::MatchGreenInfoReq> reply) override {
        const auto response = std::make_shared<proto::MatchGreenInfoResp>();
        Info& info = *response->mutable_info();
        info.set_season(kSeason);
        info.set_courseid(2801);
        info.set_status(status_);
        // The times are relative to now, so the week has begun and still has 75 hours left
        // whenever it is requested.
        info.set_starttime(LG::Time().ServerTimeEx() - kHour);
        info.set_endtime(LG::Time().ServerTimeEx() + 75 * kHour);
        reply(proto::SUCCESS, response);
    }
    void RequestRanks(int, ReplyCallback<proto::GetMatchGreenRankReq> reply) override {
        const auto response = std::make_shared<proto::GetMatchGreenRankResp>();
        const char* const names[] = {"Ada Wren", "WWWWWWWWWWWWWWWW", "Björn Östlund", "しのはら ゆき", "Theo Marsh"};
        for (int rank = 1; rank <= rankCount_; ++rank) {
            auto& row = *response->add_ranks();
            row.set_rank(rank);
            // Rank 6 is the player's own row; the other rows use their rank as the uid, which
            // stays clear of kMyUid in lists of 100.
            row.mutable_role()->set_uid(rank == 6 ? kMyUid : rank);
            row.mutable_role()->set_name(names[rank % 5]);
            // Scores get no better down the list: rank 59 has 1 stroke and 20 seconds, rank 60 has
            // 2 strokes and 21 seconds.
            row.set_record(GreenScore::EncodeScore({1 + rank / 60, 6 + rank / 4}));
        }
        reply(proto::SUCCESS, response);
    }

private:
    Info::Status status_;
    int rankCount_;
};

ScreenPropertiesPtr MakeEntryScreen(Info::Status status, int rankCount, int ownedCount) {
    // Removes what an earlier preview stored, before the new records are filled in.
    LG::Data().ClearAllCacheData();
    proto::UpdateData me;
    me.mutable_role()->set_uid(kMyUid);
    me.mutable_user()->set_diamond(ownedCount);
    LG::Data().DoRefreshUpdateData(me);
    proto::UpdateListData lists;
    for (const auto goods : {ConfPvpGoodsEnum::MATCH_GREEN_TICKETS, ConfPvpGoodsEnum::PUTTER_GUIDE}) {
        auto& row = *lists.add_goods();
        row.set_id(static_cast<int>(goods));
        row.set_gid(static_cast<int>(goods));
        row.set_count(ownedCount);
    }
    auto& putter = *lists.add_club();
    putter.set_id(1);
    putter.set_cid(static_cast<int>(ConfPvpClubEnum::PUTTER));
    // A player who owns nothing still has a putter, with one star.
    putter.set_star(ownedCount ? 10 : 1);
    LG::Data().DoRefreshUpdateListData(lists);
    LG::Match().SetGreenLoginData(nullptr);
    LG::Match().greenConnection = std::make_shared<FakeWeekServer>(status, rankCount);
    // There are no properties to pass on; the work is done by the changes to LG above.
    return nullptr;
}

// A rank of 0 stands for a round that ended by timeout.
ScreenPropertiesPtr MakeEndScreen(int strokes, int seconds, int rank) {
    auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
    end->add_strokes(strokes);
    end->set_duration(seconds);
    end->set_rank(rank);
    return std::make_shared<LGGreenChallengeEndUIProperties>(std::move(end), nullptr);
}
}  // namespace

void RegisterGreenChallengeEntryScreenPreviews() {
    // The lambda delays the changes to LG until it is called, so registering leaves the player's
    // data alone.
    ScreenPreviews::Add("LGGreenChallengeEnterUI", [] { return MakeEntryScreen(Info::LIVE, 100, 5); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:many", [] { return MakeEntryScreen(Info::LIVE, 100, 12'345); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:first", [] { return MakeEntryScreen(Info::LIVE, 0, 0); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:waiting", [] { return MakeEntryScreen(Info::PREVIEW, 0, 5); });
    ScreenPreviews::Add("LGGreenChallengeEndUI", [] { return MakeEndScreen(1, 14, 8); });
    ScreenPreviews::Add("LGGreenChallengeEndUI:timeout", [] { return MakeEndScreen(7, 90, 0); });
}
