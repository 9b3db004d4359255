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
#include "data/conf/ConfCalendarEnums.h"
#include "ui/common/UIUtil.h"
#include "whole_game/PlayedSeason.h"

namespace {
// Plays the year step by step until a fixed date. On the way, HandleResultPage finds the page on
// the screen, notes it under a short name and runs its check. At the end the noted names must
// match ExpectedSequences. Some numbers are carried from one page to a later one: bonuses from the
// champion pages to the summary, the playoff score from the bracket to the duels, and the team's
// place from one ranking to the next. A patient player waits for animations and compares numbers,
// while a hurried one mostly just presses Next.
class CollegeYear final : public PlayedSeason {
public:
    explicit CollegeYear(bool isPatient)
        : PlayedSeason(isPatient, {.seedCommand = "seed 7", .picturePrefix = "season", .daysPerEvent = 3}) {}

    void Play() {
        while (FastLink::RoleData().today < Date(2026, 8, 28)) PlayCareerStep();
        CheckWholeSeason(ExpectedSequences());
        // The 11 events of the regular season have three rounds each.
        EXPECT_EQ(roundCount_, 33);
        // Moves are counted only for the patient player, who must have seen more than five. For
        // the hurried one the count stays 0, and the limit of -1 lets that pass.
        EXPECT_GT(rowMoves_, isPatient_ ? 5 : -1);
    }

private:
    // The screens of any college year. Only how far the golfer's team gets in July differs.
    static PageSequences ExpectedSequences() {
        PageSequences sequences;
        CountSequence(sequences, " | banner, welcome, target");
        // Rounds 1 and 2 of an event end with the teams page. Round 3 adds the champion and the
        // standings, and in event 11 the summary too.
        for (int event = 1; event <= 11; ++event) {
            for (int round = 1; round < 3; ++round) CountSequence(sequences, "card, experience, teams");
            CountSequence(sequences, std::string("card, experience, teams, champion, standings") +
                                         (event < 11 ? "" : ", summary"));
        }
        CountSequence(sequences, "golfers' ranks, teams' ranks, promotion | banner");
        // Now only other golfers play for a while, and each press of Next covers two days.
        for (int press = 0; press < 2; ++press) CountSequence(sequences, "golfers");
        // Looked up after the year has been played. It is null if the team did not reach the
        // playoffs, and then all four rounds show just the bracket and no summary follows.
        const TeamData* playersTeam = MyTeam(*GetMatch(FastLink::RoleData().matchData, ConfMatchEnum::CGL, 2));
        for (std::size_t round = 1; round <= 4; ++round) {
            // A team with scores for rounds 1 and 2 only gives "experience, bracket, duels" twice,
            // then "bracket" for rounds 3 and 4. The summary still follows round 4, because the
            // team was in the playoffs.
            const bool teamPlays = playersTeam && playersTeam->roundScores.contains(static_cast<int>(round));
            CountSequence(sequences, std::string(teamPlays ? "experience, bracket, duels" : "bracket") +
                                         (round < 4     ? ""
                                          : playersTeam ? ", summary | target"
                                                        : " | target"));
        }
        CountSequence(sequences, "award");
        CountSequence(sequences, "draft");
        return sequences;
    }

    // Watches for the marker of a moved row while frames run. The marker may be gone when the
    // animation ends, so one sighting is kept in hasRowMoved_ until CheckTeams clears it.
    void CheckFrame() override {
        PlayedSeason::CheckFrame();
        if (const auto* teams = FindVisible<CGLBattleTeamsDataUI>()) {
            for (const auto* row : teams->GetNode()->GetAllInChildren<IRankChangeRow>()) {
                hasRowMoved_ |= row->meImage->GetNode()->IsActive();
            }
        }
    }
    bool HandleResultPage() override {
        // The chain stops at the first page that was handled, so at most one page is dealt with in
        // a call, and those known to PlayedSeason come first.
        return PlayedSeason::HandleResultPage() ||
               HandlePage<CGLBattleTeamsDataUI>("teams", [this] { CheckTeams(); }) ||
               HandlePage<BattlePlayersDataUI>("golfers", [this] { CheckGolfers(); }) ||
               HandlePage<CGLChampionUI>("champion", [this] { CheckChampion(); }) ||
               HandlePage<CGLTeamRankUI>("standings", [this] { CheckStandings(); }) ||
               HandlePage<CGLMatchEndResultUI>("summary", [this] { CheckSummary(); }) ||
               HandlePage<CGLPlayerRankUI>("golfers' ranks", [this] { ViewPage<CGLPlayerRankUI>(); }) ||
               HandlePage<CGLMatchEndTeamRankUI>("teams' ranks", [this] { ViewPage<CGLMatchEndTeamRankUI>(); }) ||
               HandlePage<CGLPromotionUI>("promotion", [this] { ViewPage<CGLPromotionUI>(); }) ||
               HandlePage<CGLPersonlChampionUI>("golfer's title", [this] { ViewPage<CGLPersonlChampionUI>(); }) ||
               HandlePage<CGLSpiderChartUI>("bracket", [this] { ReadBracket(); }) ||
               HandlePage<BattleTeamResultUI>("duels", [this] { CheckDuels(); }) ||
               HandlePage<TorvaneMVPUI>("award", [this] { WatchCeremony<TorvaneMVPUI>(11); }) ||
               HandlePage<DraftResultShowUI>("draft", [this] { WatchCeremony<DraftResultShowUI>(24); });
    }

    // Finds the golfer by the band that marks the player's own row. Without such a row the result
    // is a text that equals no score, so the comparison fails and its message says why.
    static std::string PlayersScore(const CGLBattleTeamsDataUI& screen) {
        for (const auto* golfer : screen.GetNode()->GetAllInChildren<CGLBattlePlayerItem>()) {
            if (golfer->ownBand->IsActive()) return golfer->texts->strokes->text;
        }
        return "not seen";
    }
    // The number of teams above the golfer's team, which must be the only expanded one.
    static int TeamsAbovePlayersTeam(const CGLBattleTeamsOSA& list) {
        int teamsAbove = 0, previousRank = 0;
        for (const auto& row : list.flattenedVisibleHierarchy()) {
            // The flattened list also holds the golfers of an expanded team, and these must not
            // count as teams.
            if (!row->IsTeam()) continue;
            // The exchange hands back the rank of the team above and stores this one in the same
            // step. Equal ranks are fine, as in 1, 2, 2, 4, but a rank may not get smaller further
            // down.
            EXPECT_GE(row->Rank, std::exchange(previousRank, row->Rank));
            EXPECT_EQ(row->expanded, row->IsMine);
            if (row->IsMine) return teamsAbove;
            ++teamsAbove;
        }
        // The golfer's team is not among the visible rows.
        return -1;
    }
    void CheckTeams() {
        const auto& screen = *FindVisible<CGLBattleTeamsDataUI>();
        const CGLBattleTeamsOSA& list = *screen.cglBattleTeamsOSA;
        if (isPatient_) {
            // Cleared before the first frame, so that only moves on this page count.
            hasRowMoved_ = false;
            // A frame runs before the first look, because the animation may not have started when
            // the page has just opened. The toggles must also take touches, since one of them is
            // pressed below.
            do RunFrame();
            while (list.BusyWithAnimation() || !list.roundTogglesCanvasGroup->takesTouches);
            drive_.Do("run 0.5");
            // Keeps the new place for the next round and gets the previous one back.
            const int teamsAbove = TeamsAbovePlayersTeam(list),
                      previousTeamsAbove = std::exchange(teamsAbove_, teamsAbove);
            // The first round of an event has no earlier ranking to move from. After that, a move
            // must be shown exactly when the number of teams above has changed: from 3 to 1 is a
            // move, from 3 to 3 is none.
            EXPECT_EQ(hasRowMoved_, roundNumber_ > 1 && teamsAbove != previousTeamsAbove)
                << previousTeamsAbove << " to " << teamsAbove;
            rowMoves_ += hasRowMoved_;
            // The page opens with the total of the rounds so far. Pressing the toggle of the
            // latest round below must change the score to that round alone.
            EXPECT_EQ(PlayersScore(screen),
                      UIUtil::GetStrokesStr(std::accumulate(roundScores_.begin(), roundScores_.end(), 0)));
            SavePicture("teams" + std::to_string(roundNumber_));
            PressWhenReady("CGLBattleTeamsDataUI.roundToggles[" + std::to_string(roundNumber_) + "]");
            drive_.Do("run 1");
            EXPECT_EQ(PlayersScore(screen), UIUtil::GetStrokesStr(roundScores_.back()));
        }
        PressNextOn<CGLBattleTeamsDataUI>();
    }

    void CheckGolfers() {
        ++eventNumber_;
        WaitIfPatient(2);
        SavePicture("golfers");
        // Rows can exist without being shown, so only active ones count. The hurried player must
        // see all six as well.
        int visibleRows = 0;
        for (const auto& row : FindVisible<BattlePlayersDataUI>()->battlePlayerCGLPlayoffDataItemList) {
            visibleRows += row->GetNode()->IsActive();
        }
        EXPECT_EQ(visibleRows, 6);
        PressNextOn<BattlePlayersDataUI>();
    }

    void CheckChampion() {
        WaitIfPatient(3);
        SavePicture("champion");
        // The hurried player adds nothing, so bonusSum_ stays 0 and CheckSummary skips its
        // comparison.
        if (isPatient_) bonusSum_ += ParseNumber(FindVisible<CGLChampionUI>()->myBonusValue);
        PressNextOn<CGLChampionUI>();
    }
    void CheckStandings() {
        if (isPatient_) {
            const CGLTeamRankOSA& list = *FindVisible<CGLTeamRankUI>()->cGLTeamRankOSA;
            do RunFrame();
            while (list.BusyWithAnimation());
            WaitIfPatient(0.5);
            SavePicture("standings");
            // The row's data must agree with the season's page, and its text with the data. A
            // shared third place reads "T3", an unshared one "3".
            const CGLTeamRankData& playersTeam = *list.listData().at(static_cast<std::size_t>(list.PlayerRowIndex()));
            EXPECT_EQ(playersTeam.Rank, VODataUIData().MyTeamRankingValue()) << "as on the season's page";
            EXPECT_EQ(list.RowAt(list.PlayerRowIndex())->rank->text.Get(),
                      (playersTeam.IsEquel ? "T" : "") + std::to_string(playersTeam.Rank));
        }
        PressNextOn<CGLTeamRankUI>();
    }
    void CheckSummary() {
        WaitIfPatient(3);
        SavePicture("summary");
        if (bonusSum_ > 0) {  // only after the regular season, not after the playoffs
            // Sets the sum back to 0 while comparing, so the summary after the playoffs finds
            // nothing to compare.
            EXPECT_EQ(ParseNumber(FindVisible<CGLMatchEndResultUI>()->seasonSummaryItem->bonusValue),
                      std::exchange(bonusSum_, 0));
        }
        PressNextOn<CGLMatchEndResultUI>();
    }

    void ReadBracket() {
        WaitIfPatient(4);
        SavePicture("bracket");
        const auto& screen = *FindVisible<CGLSpiderChartUI>();
        const std::string playersTeamName = ConfTable<ConfTeam>().GetOrThrow(FastLink::RoleMiniData().clubId).ShortName;
        // Goes from the first round to the final, so a later score of the golfer's team replaces
        // an earlier one. Pairs with an empty score are passed over, which leaves the score of the
        // latest round played.
        for (const auto* round :
             {&screen.roundOneTeams, &screen.roundTwoTeams, &screen.roundThreeTeams, &screen.finalTeams}) {
            for (const auto& pair : *round) {
                const bool isPlayersTeam = pair->leftTeam->nameText->text == playersTeamName ||
                                           pair->rightTeam->nameText->text == playersTeamName;
                if (isPlayersTeam && !pair->pointText->text->empty()) playoffScore_ = TextWithoutTags(pair->pointText);
            }
        }
        PressNextOn<CGLSpiderChartUI>();
    }
    void CheckDuels() {
        WaitIfPatient(3);
        SavePicture("duels");
        if (isPatient_) {
            float blue = 0, red = 0;
            // The duels page puts " -- " between the two numbers and the bracket a plain "-", so
            // the numbers are read and joined again before comparing. If the text cannot be read,
            // both stay 0. This relies on ReadBracket having run first, as the bracket comes
            // before the duels.
            std::sscanf(TextWithoutTags(FindVisible<BattleTeamResultUI>()->pointText).c_str(), "%f -- %f", &blue, &red);
            EXPECT_EQ(playoffScore_, Utility::ToFloatStr1(blue) + "-" + Utility::ToFloatStr1(red))
                << "as in the bracket";
        }
        PressNextOn<BattleTeamResultUI>();
    }

    bool hasRowMoved_ = false;  // since the last press of Next
    int teamsAbove_ = 0;        // in the latest ranking
    // The score of the team's latest playoff round, as "3-2".
    std::string playoffScore_;
    // The golfer's bonuses since the last summary, and how often the team's row has moved in a ranking.
    int bonusSum_ = 0, rowMoves_ = 0;
};

// The numbers are compared mainly in the patient run. The hurried run shows that leaving pages
// early does not change the career behind them.
TEST(CollegeSeason, SumsOnScreensAgreeAndHurryingThroughThemDoesNotChangeCareer) {
    ExpectSameCareerWithQuickPresses<CollegeYear>();
}
}  // namespace
