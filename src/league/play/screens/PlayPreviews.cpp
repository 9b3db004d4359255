// Previews of the shot screen in the middle of a game.
#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/play/GuideSteps.h"
#include "league/play/screens/PlayScreens.h"
#include "league/screens/HoleTransitions.h"
#include "league/screens/LGNpcUI.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/common/UIUtil.h"

namespace {
using Ground = ConfPvpGroundTypeEnum;

// Where a ball came to rest after one stroke. Vectors of these stand in order of play, so the last
// entry is where the ball lies now.
struct BallPosition {
    double x, y;  // map pixels
    Ground ground;
};

// Adds one strike to the report for each position, in the same order. Coordinates are stored in
// thousandths of a map pixel: a ball at {252, 860} gets x = 252000 and y = 860000.
void AddStrikes(proto::ReportData& report, const std::vector<BallPosition>& positions) {
    for (const BallPosition& position : positions) {
        proto::StrikeData& strike = *report.add_strikes();
        strike.set_x(static_cast<int>(position.x * 1000));
        strike.set_y(static_cast<int>(position.y * 1000));
        strike.set_lx(strike.x());
        // 20,000 thousandths are 20 map pixels, so a y of 860000 gives 840000 here.
        strike.set_ly(strike.y() - 20'000);
        strike.set_m(static_cast<int>(position.ground));
        strike.set_v(50'000);
    }
}

// Sets these three fields only; whatever else the role holds stays as it was.
void FillRole(proto::Role& role, std::int64_t uid, const std::string& name, int country) {
    role.set_uid(uid);
    role.set_name(name);
    role.set_country(country);
}

// A template, so that the duel and the solo games can share it although their message types
// differ. Both times are counted from the server's clock when the preview is built, so the
// stroke's end still lies ahead, however late the preview is opened.
template <class Game>
void FillHole(Game& game, int courseId, int wind) {
    game.set_vsid(1);
    game.set_courseid(courseId);
    game.set_windspeed(wind);
    game.set_windangle(40'000);
    game.set_temp(19);
    game.set_starttime(LG::Time().ServerTimeEx() - 100'000);
    game.set_hitendtime(LG::Time().ServerTimeEx() + 38'000);
}

// Must run before a game is put together: MakeDuel and MakeSoloGame copy role1 from the data that
// is refreshed here.
void SetPlayerRole(const std::string& name) {
    proto::UpdateData me;
    FillRole(*me.mutable_role(), 20'000'001, name, 840);
    me.mutable_role()->set_win(3);
    me.mutable_role()->set_guidebattle(1);
    LG::Data().DoRefreshUpdateData(me);
}

// Report 1 takes the player's own strokes and report 2 the opponent's. The returned properties
// carry no game; it is left in LG::Match().
ScreenPropertiesPtr MakeDuel(int courseId, const std::string& name, const std::vector<BallPosition>& myBalls,
                             const std::vector<BallPosition>& enemyBalls, int wind) {
    SetPlayerRole(name);
    const auto game = std::make_shared<proto::Match1V1GameInfoData>();
    FillHole(*game, courseId, wind);
    *game->mutable_role1() = LG::Data().UpdateData().role();
    // A name that begins with W is the wide test name, which then stands on both sides. With any
    // other name the opponent has its own.
    FillRole(*game->mutable_role2(), 90, name.starts_with("W") ? name : "Pia Sorel", 724);
    AddStrikes(*game->mutable_report1(), myBalls);
    AddStrikes(*game->mutable_report2(), enemyBalls);
    // Clear first, then set the new game. A birdie game left from an earlier preview could
    // otherwise change the ball's picture in a duel.
    LG::Match().ClearAllCachedData();
    LG::Match().match1V1GameInfoData = game;
    return std::make_shared<LGFightUIProperties>();
}

// A solo game, after a stroke into the rough.
template <class Game>
ScreenPropertiesPtr MakeSoloGame(std::shared_ptr<Game> CurrentMatch::* gameInfoMember, int courseId, int hole) {
    SetPlayerRole("Theo Marsh");
    const auto game = std::make_shared<Game>();
    FillHole(*game, courseId, 5200);
    game->set_hole(hole);
    *game->mutable_role1() = LG::Data().UpdateData().role();
    AddStrikes(*game->mutable_report1(), {{400, 700, Ground::LONG_GRASS}});
    LG::Match().ClearAllCachedData();
    // The member pointer chooses which field of the current match receives the game, and also
    // fixes the template's type Game.
    LG::Match().*gameInfoMember = game;
    return std::make_shared<LGFightUIProperties>();
}

// The text is looked up when the preview is opened. The lambda copies the pointer and not the
// characters, so `textKey` must stay valid after this call.
void AddGuidePreview(GuideBattleStep step, const char* textKey) {
    ScreenPreviews::Add("LGNpcUI:" + std::string(EnumName(step)), [=] {
        const auto properties = std::make_shared<LGNpcUIProperties>(UIUtil::Local(textKey));
        if (step != GuideBattleStep::FinalDialog) properties->smallGuideY = 230;
        return properties;
    });
}
}  // namespace

void RegisterLGPlayScreenPreviews() {
    using enum ConfPvpGroundTypeEnum;
    const std::string widestName(16, 'W');
    // Each list is the whole history of a ball: in `chip` the first stroke reaches the fairway and
    // the second ends in the long grass at {560, 1130}.
    const std::vector<BallPosition> drive{{252, 860, FAIRWAY}}, bunker{{178, 1122, SAND}},
        chip{{252, 860, FAIRWAY}, {560, 1130, LONG_GRASS}}, green{{252, 860, FAIRWAY}, {613, 1238, GREEN}};
    ScreenPreviews::Add("LGFightUI", [] { return MakeDuel(2004, "Theo Marsh", {}, {}, 4200); });
    // Captured by copy, because the lists are locals of this function and the preview may be built
    // after it has returned.
    ScreenPreviews::Add("LGFightUI:fairway", [=] { return MakeDuel(2004, "Theo Marsh", drive, bunker, 6300); });
    ScreenPreviews::Add("LGFightUI:bunker", [=] { return MakeDuel(2004, "Theo Marsh", bunker, drive, 6300); });
    ScreenPreviews::Add("LGFightUI:chip", [=] { return MakeDuel(2004, widestName, chip, green, 9500); });
    ScreenPreviews::Add("LGFightUI:weekly",
                        [] { return MakeSoloGame(&CurrentMatch::matchWeeklyGameInfoData, 2101, 2); });
    ScreenPreviews::Add("LGFightUI:birdie",
                        [] { return MakeSoloGame(&CurrentMatch::matchBirdieGameInfoData, 2904, 2); });
    ScreenPreviews::Add("LGFightUI:conquest",
                        [] { return MakeSoloGame(&CurrentMatch::conquestCourseGameInfoData, 3, 12); });
    ScreenPreviews::Add("LGFightUI:green", [=] { return MakeDuel(2004, "Theo Marsh", green, chip, 1000); });
    // Follows the guide's own order of steps until one no longer counts as running. Steps without
    // a dialog have a null key and get no preview.
    for (auto step = GuideBattleStep::FirstMapDialog; GuideSteps::IsRunning(step); step = GuideSteps::NextStep(step)) {
        if (const char* const textKey = GuideSteps::DialogTextKey(step)) AddGuidePreview(step, textKey);
    }
}
