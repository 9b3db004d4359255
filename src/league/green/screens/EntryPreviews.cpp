#include <algorithm>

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
    FakeWeekServer(Info::Status status, int places) : status_(status), places_(places) {}
    bool IsConnected() const override { return true; }
    void ClaimReward(int, Reply<proto::MatchGreenRewardReq> reply) override { reply(proto::FAIL, nullptr); }
    void RequestContestInfo(Reply<proto::MatchGreenInfoReq> reply) override {
        const auto answer = std::make_shared<proto::MatchGreenInfoResp>();
        Info& info = *answer->mutable_info();
        info.set_season(kSeason);
        info.set_courseid(2801);
        info.set_status(status_);
        info.set_starttime(LG::Time().ServerTimeEx() - kHour);
        info.set_endtime(LG::Time().ServerTimeEx() + 75 * kHour);
        reply(proto::SUCCESS, answer);
    }
    void RequestRanks(int, Reply<proto::GetMatchGreenRankReq> reply) override {
        const auto answer = std::make_shared<proto::GetMatchGreenRankResp>();
        const char* const names[] = {"Ada Wren", "WWWWWWWWWWWWWWWW", "Björn Östlund", "しのはら ゆき", "Theo Marsh"};
        for (int place = 1; place <= places_; ++place) {
            auto& row = *answer->add_ranks();
            row.set_rank(place);
            row.mutable_role()->set_uid(place == 6 ? kMyUid : place);
            row.mutable_role()->set_name(names[place % 5]);
            row.set_record(GreenScore::EncodeScore({1 + place / 60, 6 + place / 4}));
        }
        reply(proto::SUCCESS, answer);
    }

private:
    Info::Status status_;
    int places_;
};

ScreenPropertiesPtr Entry(Info::Status status, int places, int held) {
    LG::Data().ClearAllCacheData();
    proto::UpdateData me;
    me.mutable_role()->set_uid(kMyUid);
    me.mutable_user()->set_diamond(held);
    LG::Data().DoRefreshUpdateData(me);
    proto::UpdateListData lists;
    for (const auto goods : {ConfPvpGoodsEnum::MATCH_GREEN_TICKETS, ConfPvpGoodsEnum::PUTTER_GUIDE}) {
        auto& one = *lists.add_goods();
        one.set_id(static_cast<int>(goods));
        one.set_gid(static_cast<int>(goods));
        one.set_count(held);
    }
    auto& putter = *lists.add_club();
    putter.set_id(1);
    putter.set_cid(static_cast<int>(ConfPvpClubEnum::PUTTER));
    putter.set_star(held ? 10 : 1);
    LG::Data().DoRefreshUpdateListData(lists);
    LG::Match().SetGreenLoginData(nullptr);
    LG::Match().greenConnection = std::make_shared<FakeWeekServer>(status, places);
    return nullptr;
}

ScreenPropertiesPtr End(int strokes, int seconds, int rank) {
    auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
    end->add_strokes(strokes);
    end->set_duration(seconds);
    end->set_rank(rank);
    return std::make_shared<LGGreenChallengeEndUIProperties>(std::move(end), nullptr);
}
}  // namespace

void RegisterLGGreenEntryScreenPreviews() {
    ScreenPreviews::Add("LGGreenChallengeEnterUI", [] { return Entry(Info::LIVE, 100, 5); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:many", [] { return Entry(Info::LIVE, 100, 12'345); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:first", [] { return Entry(Info::LIVE, 0, 0); });
    ScreenPreviews::Add("LGGreenChallengeEnterUI:waiting", [] { return Entry(Info::PREVIEW, 0, 5); });
    ScreenPreviews::Add("LGGreenChallengeEndUI", [] { return End(1, 14, 8); });
    ScreenPreviews::Add("LGGreenChallengeEndUI:timeout", [] { return End(7, 90, 0); });
}
