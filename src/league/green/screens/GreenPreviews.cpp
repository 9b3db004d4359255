// Previews of the green challenge, to look at or to play. Instead of the server, FakeRoundServer replies to each stroke
// immediately.
#include <fmt/format.h>

#include <algorithm>

#include "core/Angles.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/LG.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/GreenScreens.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;
constexpr int kCourseId = 2835;  // one of the longest names in English
constexpr const char* kMapId = "g5";
constexpr std::int64_t kVsId = 1;

class FakeRoundServer final : public GreenConnection {
public:
    bool IsConnected() const override { return true; }
    void SendStart(Reply<proto::MatchGreenStartReq> reply) override { reply(proto::FAIL, nullptr); }
    void ClaimReward(int, Reply<proto::MatchGreenRewardReq> reply) override { reply(proto::FAIL, nullptr); }
    void RequestGameInfo(Reply<proto::MatchGreenGameInfoReq> reply) override {
        const auto answer = std::make_shared<proto::MatchGreenGameInfoResp>();
        *answer->mutable_info() = *LG::Match().matchGreenGameInfoData;
        reply(proto::SUCCESS, answer);
    }
    void SendStrike(const proto::MatchGreenStrikeReq& request, Reply<proto::MatchGreenStrikeReq> reply) override {
        const auto& game = *LG::Match().matchGreenGameInfoData;
        const auto& row = *std::ranges::find(ConfTable<ConfPvpGreenCourseMap>().GetList(), game.courseid(),
                                             &ConfPvpGreenCourseMap::CourseId);
        GreenChallengeSession session(*LG::Match().GetMapInfo(row.MapId), &row);
        const ConfPvpClub& putter = *OwnedPutter();
        session.ConfigureClub(putter, ConfTable<ConfPvpClubAttribute>().Need(putter.Id * 100 + 1),
                              ConfTable<ConfPvpBall>().Need(ConfPvpConst::NORMAL_BALL_ID));
        session.Restore(&game.report1());
        const GreenShot shot = session.Strike(request);
        const auto answer = std::make_shared<proto::MatchGreenStrikeResp>();
        proto::StrikeData& strike = *answer->mutable_strike();
        const double scale = 1000 * session.Map().pixelPerMeter;
        strike.set_e(LG::Time().ServerTimeEx() - game.starttime());
        strike.set_ee(strike.e() + static_cast<std::int64_t>(shot.Duration() * 1000));
        strike.set_v(static_cast<int>(shot.Samples.front().Speed * 1000));
        strike.set_a(request.angle() / 1000);
        strike.set_x(static_cast<int>(shot.End().x * scale));
        strike.set_y(static_cast<int>(shot.End().y * scale));
        strike.set_m(static_cast<int>(shot.InHole ? Ground::HOLE : Ground::GREEN));
        if (!shot.InHole && shot.PassedTooFast) strike.set_error(proto::StrikeData::PUTTER_LARGE);
        answer->set_hitendtime(game.hitendtime());
        reply(proto::SUCCESS, answer);
        if (!shot.InHole) return;
        const auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
        end->set_vsid(game.vsid());
        end->add_strokes(game.report1().strikes_size());
        end->set_duration(23);
        end->set_rank(4);
        LG::Match().OnNotifyMatchGreenEnd(end);
    }
};

// A green with a slope of `percent`. It falls `fall` degrees clockwise from the direction to the hole.
void SetCourseSlope(double percent, double fall) {
    const GolfBallistics::MapInfo& map = *LG::Match().GetMapInfo(kMapId);
    constexpr double kPuttMeters = 7.5;
    const Vector2Double down = map.grounds.front().slopeDir;
    const double turn = fall * Angles::kPi / 180, sine = Angles::Sin(turn), cosine = Angles::Cos(turn);
    const Vector2Double way{down.x * cosine - down.y * sine, down.x * sine + down.y * cosine};
    const double scale = map.pixelPerMeter;
    auto table = std::make_unique<ConfigTable<ConfPvpGreenCourseMap>>(TableOf<ConfPvpGreenCourseMap>());
    table->LoadText(fmt::format("CourseId,Hole,MapId,Par,Time,TeePosX,TeePosY,GreenSlope\n{},1,{},2,90,{},{},{}\n",
                                kCourseId, kMapId, (map.holePos.x - way.x * kPuttMeters) * scale,
                                (map.holePos.y - way.y * kPuttMeters) * scale, percent / 100),
                    "sample");
    ConfigManger::Instance().Replace(std::move(table));
}

ScreenPropertiesPtr Round(double percent, double fall, int guides = 3) {
    SetCourseSlope(percent, fall);
    proto::UpdateData me;
    me.mutable_role()->set_uid(20'000'001);
    LG::Data().DoRefreshUpdateData(me);
    proto::UpdateListData lists;
    auto& club = *lists.add_club();
    club.set_id(1);
    club.set_cid(static_cast<int>(ConfPvpClubEnum::PUTTER));
    club.set_star(1);
    auto& goods = *lists.add_goods();
    goods.set_id(1);
    goods.set_gid(static_cast<int>(ConfPvpGoodsEnum::PUTTER_GUIDE));
    goods.set_count(guides);
    LG::Data().DoRefreshUpdateListData(lists);

    const auto game = std::make_shared<proto::MatchGreenGameInfoData>();
    game->set_vsid(kVsId);
    game->set_courseid(kCourseId);
    *game->mutable_role1() = me.role();
    game->set_starttime(LG::Time().ServerTimeEx());
    game->set_hitendtime(game->starttime() + 75'000);
    LG::Match().greenConnection = std::make_shared<FakeRoundServer>();
    LG::Match().SetGreenLoginData(game);
    return nullptr;
}
}  // namespace

void RegisterLGGreenScreenPreviews() {
    ScreenPreviews::Add("LGGreenChallengeUI", [] { return Round(3, 60); });
    ScreenPreviews::Add("LGGreenChallengeUI:many", [] { return Round(3, 60, 12'345); });
    const std::pair<const char*, double> ways[] = {{"away", 0}, {"right", 90}, {"near", 180}, {"left", 270}};
    for (const auto& [name, fall] : ways) {
        for (const int percent : {1, 4, 7}) {
            ScreenPreviews::Add(fmt::format("LGGreenChallengeUI:{}{}", name, percent),
                                [percent, fall = fall] { return Round(percent, fall); });
        }
    }
}
