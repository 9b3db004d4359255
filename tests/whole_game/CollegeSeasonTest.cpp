// A college year played through the buttons, from the first banner to the draft. The numbers on its screens must agree,
// and a player who hurries through them must get the same career.

#include <numeric>

#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLMatchEndResultUI.h"
#include "career/college/screens/CGLMatchEndTeamRankUI.h"
#include "career/college/screens/CGLPersonlChampionUI.h"
#include "career/college/screens/CGLPlayerRankUI.h"
#include "career/college/screens/CGLPromotionUI.h"
#include "career/college/screens/CGLSpiderChartUI.h"
#include "career/college/screens/CGLTeamRankUI.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/competitions/screens/BattleTeamResultUI.h"
#include "career/flow/SeasonData.h"
#include "career/flow/screens/DraftResultShowUI.h"
#include "career/flow/screens/TorvaneMVPUI.h"
#include "career/sim/Seasons.h"
#include "ui/common/UIUtil.h"
#include "whole_game/PlayedSeason.h"

namespace {
class CollegeYear final : public PlayedSeason {
public:
    explicit CollegeYear(bool patient) : PlayedSeason(patient, {.seed = "seed 7", .pictures = "season", .days = 3}) {}

    void Play() {
        while (FastLink::RoleData().today < Date(2026, 8, 28)) Next();
        Compare(Year());
        EXPECT_EQ(rounds_, 33);
        EXPECT_GT(journeys_, patient_ ? 5 : -1);
    }

private:
    // The screens of any college year. Only how far the golfer's team gets in July differs.
    static PageSequences Year() {
        PageSequences walks;
        Add(walks, " | banner, welcome, target");
        for (int event = 1; event <= 11; ++event) {
            for (int round = 1; round < 3; ++round) Add(walks, "card, experience, teams");
            Add(walks, std::string("card, experience, teams, champion, standings") + (event < 11 ? "" : ", summary"));
        }
        Add(walks, "golfers' ranks, teams' ranks, promotion | banner");
        // Now only other golfers play for a while, and each press of Next covers two days.
        for (int press = 0; press < 2; ++press) Add(walks, "golfers");
        const TeamData* mine = MyTeam(*GetMatch(FastLink::RoleData().matchData, ConfMatchEnum::CGL, 2));
        for (std::size_t round = 1; round <= 4; ++round) {
            const bool plays = mine && mine->roundScores.contains(static_cast<int>(round));
            Add(walks, std::string(plays ? "experience, bracket, duels" : "bracket") + (round < 4 ? ""
                                                                                        : mine    ? ", summary | target"
                                                                                                  : " | target"));
        }
        Add(walks, "award");
        Add(walks, "draft");
        return walks;
    }

    void CheckFrame() override {
        PlayedSeason::CheckFrame();
        if (const auto* teams = Shown<CGLBattleTeamsDataUI>()) {
            for (const auto* row : teams->GetNode()->GetAllInChildren<IRankChangeRow>()) {
                travelled_ |= row->meImage->GetNode()->Active();
            }
        }
    }
    bool HandleResultPage() override {
        return PlayedSeason::HandleResultPage() || HandlePage<CGLBattleTeamsDataUI>("teams", [this] { Teams(); }) ||
               HandlePage<BattlePlayersDataUI>("golfers", [this] { Golfers(); }) ||
               HandlePage<CGLChampionUI>("champion", [this] { Champion(); }) ||
               HandlePage<CGLTeamRankUI>("standings", [this] { Standings(); }) ||
               HandlePage<CGLMatchEndResultUI>("summary", [this] { Summary(); }) ||
               HandlePage<CGLPlayerRankUI>("golfers' ranks", [this] { Page<CGLPlayerRankUI>(); }) ||
               HandlePage<CGLMatchEndTeamRankUI>("teams' ranks", [this] { Page<CGLMatchEndTeamRankUI>(); }) ||
               HandlePage<CGLPromotionUI>("promotion", [this] { Page<CGLPromotionUI>(); }) ||
               HandlePage<CGLPersonlChampionUI>("golfer's title", [this] { Page<CGLPersonlChampionUI>(); }) ||
               HandlePage<CGLSpiderChartUI>("bracket", [this] { Bracket(); }) ||
               HandlePage<BattleTeamResultUI>("duels", [this] { Duels(); }) ||
               HandlePage<TorvaneMVPUI>("award", [this] { WatchCeremony<TorvaneMVPUI>(11); }) ||
               HandlePage<DraftResultShowUI>("draft", [this] { WatchCeremony<DraftResultShowUI>(24); });
    }

    static std::string PlayersScore(const CGLBattleTeamsDataUI& board) {
        for (const auto* golfer : board.GetNode()->GetAllInChildren<CGLBattlePlayerItem>()) {
            if (golfer->ownBand->Active()) return golfer->texts->strokes->text;
        }
        return "not seen";
    }
    // The number of teams above the golfer's team, which must be the only expanded one.
    static int TeamsAbovePlayersTeam(const CGLBattleTeamsOSA& list) {
        int place = 0, last = 0;
        for (const auto& row : list.flattenedVisibleHierarchy()) {
            if (!row->IsTeam()) continue;
            EXPECT_GE(row->Rank, std::exchange(last, row->Rank));
            EXPECT_EQ(row->expanded, row->IsMine);
            if (row->IsMine) return place;
            ++place;
        }
        return -1;
    }
    void Teams() {
        const auto& board = *Shown<CGLBattleTeamsDataUI>();
        const CGLBattleTeamsOSA& list = *board.cglBattleTeamsOSA;
        if (patient_) {
            travelled_ = false;
            do Frame();
            while (list.BusyWithAnimation() || !list.roundTogglesCanvasGroup->takesTouches);
            drive_.Do("run 0.5");
            const int place = TeamsAbovePlayersTeam(list), before = std::exchange(place_, place);
            EXPECT_EQ(travelled_, round_ > 1 && place != before) << before << " to " << place;
            journeys_ += travelled_;
            EXPECT_EQ(PlayersScore(board), UIUtil::GetStrokesStr(std::accumulate(cards_.begin(), cards_.end(), 0)));
            Picture("teams" + std::to_string(round_));
            Press("CGLBattleTeamsDataUI.roundToggles[" + std::to_string(round_) + "]");
            drive_.Do("run 1");
            EXPECT_EQ(PlayersScore(board), UIUtil::GetStrokesStr(cards_.back()));
        }
        Leave<CGLBattleTeamsDataUI>();
    }

    void Golfers() {
        ++event_;
        Look(2);
        Picture("golfers");
        int shown = 0;
        for (const auto& row : Shown<BattlePlayersDataUI>()->battlePlayerCGLPlayoffDataItemList) {
            shown += row->GetNode()->Active();
        }
        EXPECT_EQ(shown, 6);
        Leave<BattlePlayersDataUI>();
    }

    void Champion() {
        Look(3);
        Picture("champion");
        if (patient_) shares_ += Number(Shown<CGLChampionUI>()->myBonusValue);
        Leave<CGLChampionUI>();
    }
    void Standings() {
        if (patient_) {
            const CGLTeamRankOSA& list = *Shown<CGLTeamRankUI>()->cGLTeamRankOSA;
            do Frame();
            while (list.BusyWithAnimation());
            Look(0.5);
            Picture("standings");
            const CGLTeamRankData& mine = *list.listData().at(static_cast<std::size_t>(list.PlayerRowIndex()));
            EXPECT_EQ(mine.Rank, VODataUIData().MyTeamRankingValue()) << "as on the season's page";
            EXPECT_EQ(list.RowAt(list.PlayerRowIndex())->rank->text.Get(),
                      (mine.IsEquel ? "T" : "") + std::to_string(mine.Rank));
        }
        Leave<CGLTeamRankUI>();
    }
    void Summary() {
        Look(3);
        Picture("summary");
        if (shares_ > 0) {  // only after the regular season, not after the playoffs
            EXPECT_EQ(Number(Shown<CGLMatchEndResultUI>()->seasonSummaryItem->bonusValue), std::exchange(shares_, 0));
        }
        Leave<CGLMatchEndResultUI>();
    }

    void Bracket() {
        Look(4);
        Picture("bracket");
        const auto& screen = *Shown<CGLSpiderChartUI>();
        const std::string me = ConfTable<ConfTeam>().Need(FastLink::RoleMiniData().clubId).ShortName;
        for (const auto* round :
             {&screen.roundOneTeams, &screen.roundTwoTeams, &screen.roundThreeTeams, &screen.finalTeams}) {
            for (const auto& pair : *round) {
                const bool mine = pair->leftTeam->nameText->text == me || pair->rightTeam->nameText->text == me;
                if (mine && !pair->pointText->text->empty()) score_ = Plain(pair->pointText);
            }
        }
        Leave<CGLSpiderChartUI>();
    }
    void Duels() {
        Look(3);
        Picture("duels");
        if (patient_) {
            float blue = 0, red = 0;
            std::sscanf(Plain(Shown<BattleTeamResultUI>()->pointText).c_str(), "%f -- %f", &blue, &red);
            EXPECT_EQ(score_, Utility::ToFloatStr1(blue) + "-" + Utility::ToFloatStr1(red)) << "as in the bracket";
        }
        Leave<BattleTeamResultUI>();
    }

    bool travelled_ = false;  // since the last press of Next
    int place_ = 0;           // in the latest ranking of the current event
    // The score of the team's latest playoff round, as "3-2".
    std::string score_;
    // The golfer's bonuses since the last summary, and how often the team's row has moved in a ranking.
    int shares_ = 0, journeys_ = 0;
};

TEST(CollegeSeason, ScreensAgreeAndHurryingChangesNothing) { ExpectTheSameCareer<CollegeYear>(); }
}  // namespace
