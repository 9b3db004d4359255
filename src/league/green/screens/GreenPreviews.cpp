// Previews of the green challenge, to look at or to play. Instead of the server, FakeRoundServer replies to each stroke
// immediately.
#include <fmt/format.h>
#include <proto/proto_match_green.pb.h>

#include <algorithm>

#include "core/Angles.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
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

// Replies within the call itself, so callers see the result before their request returns. Starting
// a game and claiming a reward fail with a null reply; only the game info and strokes are served.
class FakeRoundServer final : public GreenConnection {
public:
    bool IsConnected() const override { return true; }
    void RequestGameStart(ReplyCallback<proto::MatchGreenStartReq> reply) override { reply(proto::FAIL, nullptr); }
    void ClaimReward(int, ReplyCallback<proto::MatchGreenRewardReq> reply) override { reply(proto::FAIL, nullptr); }
    void RequestGameInfo(ReplyCallback<proto::MatchGreenGameInfoReq> reply) override {
        const auto response = std::make_shared<proto::MatchGreenGameInfoResp>();
        *response->mutable_info() = *LG::Match().matchGreenGameInfoData;
        reply(proto::SUCCESS, response);
    }
    // Plays the stroke in a session of its own, built from the same course, putter and report as
    // the game, and writes the result in the units of the protocol.
    void SendStrike(const proto::MatchGreenStrikeReq& request,
                    ReplyCallback<proto::MatchGreenStrikeReq> reply) override {
        const auto& game = *LG::Match().matchGreenGameInfoData;
        // The result of the search is used unchecked: the course must be in the table, which
        // SetCourseSlope sees to.
        const auto& row = *std::ranges::find(ConfTable<ConfPvpGreenCourseMap>().GetList(), game.courseid(),
                                             &ConfPvpGreenCourseMap::CourseId);
        GreenChallengeSession session(*LG::Match().GetMapInfo(row.MapId), &row);
        const ConfPvpClub& putter = *OwnedPutter();
        // The attribute's key is made from the putter's id: 7 would give 701.
        session.ConfigureClub(putter, ConfTable<ConfPvpClubAttribute>().GetOrThrow(putter.Id * 100 + 1),
                              ConfTable<ConfPvpBall>().GetOrThrow(ConfPvpConst::NORMAL_BALL_ID));
        // Puts the ball where the earlier strokes left it; Strike must come after this.
        session.Restore(&game.report1());
        const GreenShot shot = session.Strike(request);
        const auto response = std::make_shared<proto::MatchGreenStrikeResp>();
        proto::StrikeData& strike = *response->mutable_strike();
        // Converts metres to thousandths of a pixel. With 20 pixels per metre, 1.5 m becomes
        // 30,000.
        const double scale = 1000 * session.Map().pixelPerMeter;
        // Both times are milliseconds since the start of the round: `e` for the stroke, `ee` for
        // the moment the ball comes to rest.
        strike.set_e(LG::Time().ServerTimeEx() - game.starttime());
        strike.set_ee(strike.e() + static_cast<std::int64_t>(shot.Duration() * 1000));
        strike.set_v(static_cast<int>(shot.Samples.front().Speed * 1000));
        strike.set_a(request.angle() / 1000);
        strike.set_x(static_cast<int>(shot.End().x * scale));
        strike.set_y(static_cast<int>(shot.End().y * scale));
        strike.set_m(static_cast<int>(shot.InHole ? Ground::HOLE : Ground::GREEN));
        if (!shot.InHole && shot.PassedTooFast) strike.set_error(proto::StrikeData::PUTTER_LARGE);
        response->set_hitendtime(game.hitendtime());
        reply(proto::SUCCESS, response);
        // The notice of the end follows the reply directly, so it arrives while the screen is
        // still playing the last roll. Duration and rank are fixed samples.
        if (!shot.InHole) return;
        const auto end = std::make_shared<proto::NotifyMatchGreenEnd>();
        end->set_vsid(game.vsid());
        end->add_strokes(game.report1().strikes_size());
        end->set_duration(23);
        end->set_rank(4);
        LG::Match().OnNotifyMatchGreenEnd(end);
    }
};

// A green with a slope of `percent`. It falls `fallDegrees` degrees clockwise from the direction to the hole.
void SetCourseSlope(double percent, double fallDegrees) {
    // The direction of the slope belongs to the map and can't be changed here. Instead the tee is
    // moved around the hole, 7.5 m away, until the slope has the wanted angle to the putt.
    const MapInfo& map = *LG::Match().GetMapInfo(kMapId);
    constexpr double kPuttMeters = 7.5;
    const Vector2Double downhill = map.grounds.front().slopeDir;
    const double radians = fallDegrees * Angles::kPi / 180, sine = Angles::Sin(radians), cosine = Angles::Cos(radians);
    // Turns the downhill direction by `fallDegrees`. With downhill at (0, 1) and 90 degrees the
    // hole lies towards (-1, 0), and the green falls to the right of the putt.
    const Vector2Double toHole{downhill.x * cosine - downhill.y * sine, downhill.x * sine + downhill.y * cosine};
    const double scale = map.pixelPerMeter;
    auto table = std::make_unique<ConfigTable<ConfPvpGreenCourseMap>>(TableInfoOf<ConfPvpGreenCourseMap>());
    // The text is a whole table with a single row, and it replaces the loaded one: other courses
    // are gone afterwards. Positions are in pixels and the slope is a fraction, so 3 percent is
    // written as 0.03.
    table->LoadText(fmt::format("CourseId,Hole,MapId,Par,Time,TeePosX,TeePosY,GreenSlope\n{},1,{},2,90,{},{},{}\n",
                                kCourseId, kMapId, (map.holePos.x - toHole.x * kPuttMeters) * scale,
                                (map.holePos.y - toHole.y * kPuttMeters) * scale, percent / 100),
                    "sample");
    ConfigManger::Instance().ReplaceTable(std::move(table));
}

// Sets up the course, the player with one putter and `guides` putter guides, and then a round that
// has just begun. All of it is stored globally, so each preview overwrites the one before.
ScreenPropertiesPtr MakeRoundScreen(double percent, double fallDegrees, int guides = 3) {
    SetCourseSlope(percent, fallDegrees);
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
    // Leaves 75 seconds for the round, in milliseconds.
    game->set_hitendtime(game->starttime() + 75'000);
    // The connection is in place before the game data, so that a request made from then on reaches
    // the fake server.
    LG::Match().greenConnection = std::make_shared<FakeRoundServer>();
    LG::Match().SetGreenLoginData(game);
    // No properties are handed over; the round is found through LG::Match().
    return nullptr;
}
}  // namespace

void RegisterGreenChallengeScreenPreviews() {
    ScreenPreviews::Add("LGGreenChallengeUI", [] { return MakeRoundScreen(3, 60); });
    ScreenPreviews::Add("LGGreenChallengeUI:many", [] { return MakeRoundScreen(3, 60, 12'345); });
    // The names say where the green falls as seen from the ball: 0 is away from the player, 180
    // back towards them.
    const std::pair<const char*, double> fallDirections[] = {{"away", 0}, {"right", 90}, {"near", 180}, {"left", 270}};
    for (const auto& [name, fallDegrees] : fallDirections) {
        for (const int percent : {1, 4, 7}) {
            // Registers twelve previews, such as "LGGreenChallengeUI:right4". Both values are
            // captured by copy because the function runs after the loops have ended.
            ScreenPreviews::Add(fmt::format("LGGreenChallengeUI:{}{}", name, percent),
                                [percent, fallDegrees = fallDegrees] { return MakeRoundScreen(percent, fallDegrees); });
        }
    }
}
