// Rounds of the green challenge for somebody who only wants to look, or to putt: a referee in the place of the server
// answers each stroke at once.
#include "league/LG.h"
#include "league/green/GreenChallengeSession.h"
#include "league/green/screens/GreenScreens.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "ui/common/Samples.h"

#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;
// SendStrike dereferences the course row without a check, so this must be a CourseId listed in
// ConfPvpGreenCourseMap.
constexpr int kCourse = 2815;
constexpr std::int64_t kVsId = 1;

// Keeps no state of its own: each answer is built from the game data in LG::Match(), and the reply
// runs inside the Send call, before that call returns.
class Referee final : public GreenLine {
public:
    bool IsConnected() const override { return true; }
    // Starting and rewards fail at once with a null answer; the round comes from Round(), which
    // sets the game data directly.
    void SendStart(Reply<proto::MatchGreenStartReq> reply) override { reply(proto::FAIL, nullptr); }
    void SendReward(int, Reply<proto::MatchGreenRewardReq> reply) override { reply(proto::FAIL, nullptr); }
    void SendGameInfo(Reply<proto::MatchGreenGameInfoReq> reply) override {
        // The answer holds a copy of the current game data, so a refresh brings back what the
        // client already has.
        const auto answer = std::make_shared<proto::MatchGreenGameInfoResp>();
        *answer->mutable_info() = *LG::Match().matchGreenGameInfoData;
        reply(proto::SUCCESS, answer);
    }
    // Replays the round for every stroke: a fresh session gets the course, the putter and the
    // ball, then the earlier strokes, then the new one. The player must own a putter and the
    // course must be in the table, because both are dereferenced here.
    void SendStrike(const proto::MatchGreenStrikeReq& request, Reply<proto::MatchGreenStrikeReq> reply) override {
        const auto& game = *LG::Match().matchGreenGameInfoData;
        const auto& row = *std::ranges::find(ConfTable<ConfPvpGreenCourseMap>().GetList(), game.courseid(),
                                             &ConfPvpGreenCourseMap::CourseId);
        GreenChallengeSession session(*LG::Match().GetMapInfo(row.MapId), &row);
        const ConfPvpClub& putter = *OwnedPutter();
        // The attribute row is found by the club's id times 100 plus 1, so a club with id 12 would
        // use row 1201.
        session.ConfigureClub(putter, ConfTable<ConfPvpClubAttribute>().Need(putter.Id * 100 + 1),
                              ConfTable<ConfPvpBall>().Need(ConfPvpConst::NORMAL_BALL_ID));
        // Has to come before Strike, so that the new stroke is computed on top of those already in
        // the report.
        session.Restore(&game.report1());
        const GreenShot shot = session.Strike(request);
        const auto answer = std::make_shared<proto::MatchGreenStrikeResp>();
        proto::StrikeData& strike = *answer->mutable_strike();
        // Turns metres into thousandths of a map pixel: at 20 pixels per metre, an x of 1.5 is
        // sent as 30000.
        const double scale = 1000 * session.Map().pixelPerMeter;
        // Both times are milliseconds since the round began. A stroke made after 4000 ms that
        // rolls for 2.5 s gets e = 4000 and ee = 6500.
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
        // The end is announced after the stroke has been answered. `game` refers to the live data,
        // so the stroke count below is read after the reply has run.
        if (!shot.InHole) return;
        const auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
        end->set_vsid(game.vsid());
        end->add_strokes(game.report1().strikes_size());
        end->set_duration(23);
        // The end screen takes a rank above 0 as a success, so this value decides which result is
        // shown.
        end->set_rank(4);
        LG::Match().OnNotifyMatchGreenEnd(end);
    }
};

// Sets up the player, a putter and some guides, then the game. The referee is installed before the
// login data is set, so that requests caused by that data already reach it.
ScreenPropertiesPtr Round(int course, int guides = 3) {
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
    game->set_courseid(course);
    *game->mutable_role1() = me.role();
    game->set_starttime(LG::Time().ServerTimeEx());
    // The player has 75 seconds from the start; both times are server milliseconds.
    game->set_hitendtime(game->starttime() + 75'000);
    LG::Match().greenLine = std::make_shared<Referee>();
    LG::Match().SetGreenLoginData(game);
    return nullptr;
}
}  // namespace

void RegisterLGGreenSamples() {
    // The round is built when the lambda runs, not at registration, so its times count from that
    // moment.
    Samples::Add("LGGreenChallengeUI", [] { return Round(kCourse); });
}
