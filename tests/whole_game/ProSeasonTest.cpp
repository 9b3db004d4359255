// A professional's year played through the buttons, from the nations cup's letter to the season's prizes. The expected
// screens must appear, their sums must agree, and a player who hurries through them must get the same career.
#include <numeric>

#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/flow/screens/GInviteGameUI.h"
#include "career/flow/screens/HonorGetUI.h"
#include "career/flow/screens/PresidentCupInviteUI.h"
#include "career/lobby/screens/RecoverUI.h"
#include "career/pro/screens/BonusPoolUI.h"
#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NBattleHolesGradeUI.h"
#include "career/pro/screens/NMatchPlayersUI.h"
#include "career/pro/screens/NScheduleResultUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "career/sim/DayResultKinds.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfigManger.h"
#include "facade/UIDataManager.h"
#include "ui/common/ItemCells.h"
#include "whole_game/PlayedSeason.h"

namespace {
// PlayCareerStep leads to the handlers below, which read each screen, compare its figures with
// those of earlier screens and press on. The names given to HandlePage make up the sequences that
// CheckWholeSeason compares with ExpectedSequences, so renaming a page means changing both places.
class ProYear final : public PlayedSeason {
public:
    // With this seed the golfer gets all invitations and the last prizes. New rules may need another seed.
    explicit ProYear(bool isPatient)
        : PlayedSeason(isPatient, {.seedCommand = "seed 7",
                                   .picturePrefix = "year",
                                   .daysPerEvent = 4,
                                   .setUpSteps = {"tell \"role Ann BALANCED US; years 14; next 1; grant 1:2:5000\"",
                                                  "clock +7200"}}) {}

    void Play() {
        FastLink::GameData().starterGuideStep = GameData::kFinishedGuideStep;  // skips the introduction
        GameLogic::Game().SaveOpenedReviewRate(2);                             // skips the question for a review
        const int year = FastLink::RoleData().today.Year();
        while (FastLink::RoleData().today < Date(year + 1, 8, 20)) {
            drive_.Do("clock +7200");  // the golfer rests between two rounds
            // The handlers add to prizeMoney_ during the step, so the balance must be read and the
            // sum cleared before it.
            const std::int64_t previousMoney = FastLink::RoleData().money;
            prizeMoney_ = 0;
            PlayCareerStep();
            if (prizeMoney_ > 0) {
                // The balance may grow by more than the prizes, so this is a lower bound: with
                // 1,000 before and 250 won, anything from 1,250 passes.
                EXPECT_GE(FastLink::RoleData().money, previousMoney + prizeMoney_);
                // The money on display, unlike the prizes, must match the balance exactly.
                // AllResourceItem has to be visible when the step ends.
                EXPECT_EQ(ParseNumber(FindVisible<AllResourceItem>()->moneyText), FastLink::RoleData().money);
            }
        }
        CheckWholeSeason(ExpectedSequences());
    }

private:
    // Builds the count of each sequence of pages expected in the year; the order in which
    // sequences are added doesn't matter. Within one, result pages stand before the bar and
    // prompts after it, so " | letter" is a step with a prompt and no result page.
    static PageSequences ExpectedSequences() {
        PageSequences sequences;
        const std::string roundPages = "card, experience, leaderboard", lastRoundPages = roundPages + ", champion";
        for (const char* sequence : {" | banner, target", " | letter"}) CountSequence(sequences, sequence);
        // 14 events of the season and 3 playoffs, 4 majors and 2 other events by invitation.
        for (int event = 0; event < 23; ++event) {
            // Three ordinary days for each of 23 events make 69 of these sequences.
            for (int day = 1; day < 4; ++day) CountSequence(sequences, roundPages);
            // Two last days are held back here, because they also show a season result. They are
            // added at the end of this method, which brings the last days to 23.
            if (event < 21) CountSequence(sequences, lastRoundPages);
            // The nations cup takes place once, so its four days are counted in the first pass
            // alone.
            if (event > 0) continue;
            for (const char* day :
                 {"squads | banner", "experience, own match, all matches", "experience, own match, all matches",
                  "experience, champion, own match, all matches"}) {
                CountSequence(sequences, day);
            }
        }
        // One pass for each of the 4 majors and 2 other events by invitation. With the single
        // banner added below, " | banner" is expected 7 times.
        for (int event = 0; event < 6; ++event) {
            CountSequence(sequences, " | invitation");
            CountSequence(sequences, " | banner");
        }
        CountSequence(sequences, lastRoundPages + ", season result");
        CountSequence(sequences, " | banner");
        // The playoffs end the year, so their last day shows the bonus prizes between the champion
        // and the season result.
        CountSequence(sequences, lastRoundPages + ", prizes, season result | target");
        return sequences;
    }

    bool HandleResultPage() override {
        // The first handler that returns true ends the chain. The card and the experience page
        // have no handler here and are left to PlayedSeason.
        return PlayedSeason::HandleResultPage() ||
               HandlePage<BattlePlayersDataUI>("leaderboard", [this] { ViewPage<BattlePlayersDataUI>(); }) ||
               HandlePage<NormalChampionUI>("champion", [this] { CheckChampion(); }) ||
               HandlePage<NMatchPlayersUI>("squads", [this] { ViewPage<NMatchPlayersUI>(); }) ||
               HandlePage<NBattleHolesGradeUI>("own match", [this] { ReadPlayersMatch(); }) ||
               HandlePage<NScheduleResultUI>("all matches", [this] { CheckAllMatches(); }) ||
               HandlePage<BonusPoolUI>("prizes", [this] { CheckPrizes(); }) ||
               HandlePage<MatchEndResultUI>("season result", [this] { CheckSeasonResult(); });
    }
    // Prompts that may come in any year, or only once in a career, have no name and aren't counted.
    bool HandlePrompt() override {
        return HandlePage<RecoverUI>("", [this] { PressWhenReady("RecoverUI.diamondBtn"); }) ||
               HandlePage<WelcomeStarterUI>("", [this] { CloseWelcome(); }) ||
               HandlePage<HonorGetUI>("", [this] { PressWhenReady("HonorGetUI.closeBtn"); }) ||
               HandlePage<PresidentCupInviteUI>("letter", [this] { AcceptCupInvitation(); }) ||
               HandlePage<GInviteGameUI>("invitation", [this] { AcceptInvitation(); }) || PlayedSeason::HandlePrompt();
    }

    // The commas must go first, because std::stoi stops at the first one and would read "1,250" as
    // 1. Text without a leading number throws.
    static int ParseNumber(const std::string& text) { return std::stoi(Replace(text, ",", "")); }
    // The overload above hides the one inherited from PlayedSeason, so this one makes it available
    // again for Text.
    static int ParseNumber(const Text* text) { return PlayedSeason::ParseNumber(text); }
    template <class Rows>
    static auto& PlayersRow(const Rows& rows) {
        // The first dereference gives the list's pointer and the second the row itself. The rows
        // must contain one of the golfer's, as the end of the list is not checked for.
        return **std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    }

    void CheckChampion() {
        WaitIfPatient(2);
        SavePicture("champion");
        const auto& screen = *FindVisible<NormalChampionUI>();
        const auto& playersRow = PlayersRow(screen.normalChampionOSA->listData());
        // The rounds played so far must add up to the total on the leaderboard. The money stands
        // in the third column of the same row.
        const int strokes = std::accumulate(roundScores_.begin(), roundScores_.end(), 0),
                  money = ParseNumber(playersRow.Figures[2]);
        // This adds rather than assigns because the prizes page can follow in the same step: 200
        // here and 1,000 there make 1,200 for Play to check.
        prizeMoney_ += money;
        // The competition is recognised by the name on the screen, compared with its name in the
        // table.
        const auto isCompetition = [&](ConfMatchEnum match) {
            return screen.battleComTopInfoItem->matchNameText->text.Get() ==
                   ConfTable<ConfMatch>().GetOrThrow(match).Name;
        };
        // The cup is decided by matches won, so the golfer's figure there isn't compared with a
        // sum of strokes.
        if (!isCompetition(ConfMatchEnum::P_CUP)) {
            EXPECT_EQ(playersRow.Figures[0], Utility::GetStrokesStr(strokes));
        }
        // Only events shown under the name of Tier_S count towards the season result, so the cup
        // is left out of its totals.
        if (isCompetition(ConfMatchEnum::Tier_S)) {
            ++tourTotals_.events;
            tourTotals_.strokes += strokes;
            tourTotals_.money += money;
        }
        PressNextOn<NormalChampionUI>();
    }
    void CheckPrizes() {
        WaitIfPatient(2);
        SavePicture("prizes");
        // On this page the money is in the first column. It counts for the balance but not for
        // tourTotals_, because the season result is compared with the money from events alone.
        prizeMoney_ += ParseNumber(PlayersRow(FindVisible<BonusPoolUI>()->bonusChampionOSA->listData()).Figures[0]);
        PressNextOn<BonusPoolUI>();
    }
    void CheckSeasonResult() {
        WaitIfPatient(3);
        SavePicture("result");
        const auto& screen = *FindVisible<MatchEndResultUI>();
        // Reading and clearing in one step makes the playoffs start from zero, so the second
        // season result isn't compared with the events of the first.
        const auto totals = std::exchange(tourTotals_, {});
        EXPECT_EQ(ParseNumber(screen.matchCountValue), totals.events);
        EXPECT_EQ(
            screen.averageStrokesValue->text.Get(),
            Utility::SafeFormat("{0:N1}", static_cast<float>(totals.strokes) / static_cast<float>(totals.events)));
        EXPECT_EQ(ParseNumber(screen.seasonSummaryItem->bonusValue), totals.money);
        PressNextOn<MatchEndResultUI>();
    }

    // ── the nations cup; the golfer's side is blue ──

    void ReadPlayersMatch() {
        WaitIfPatient(1);
        SavePicture("match");
        // Clearing both removes the figures of the previous day's match.
        holesUp_ = remainingHoles_ = 0;
        for (const auto& hole : FindVisible<NBattleHolesGradeUI>()->nBattleHoleGradeOSA->listData()) {
            // Each played hole overwrites holesUp_, so the standing after the last one remains. If
            // the golfer is 3 up after 16 of 18 holes, the result is 3 with 2 holes remaining.
            hole->IsPlayed ? void(holesUp_ = hole->upNum) : void(++remainingHoles_);
        }
        PressNextOn<NBattleHolesGradeUI>();
    }
    void CheckAllMatches() {
        WaitIfPatient(1);
        SavePicture("matches");
        const auto& screen = *FindVisible<NScheduleResultUI>();
        const auto& matches = screen.nScheduleResultOSA->listData();
        const auto isPlayersMatch = [](const auto& match) {
            return std::ranges::any_of(match->players, &NationsCupGolfer::IsMine);
        };
        // The list also holds matches from earlier days, and the golfer may have played in
        // several, so the search runs from the end.
        const auto playersMatch =
            std::find_if(matches.rbegin(), matches.rend(), isPlayersMatch);  // the match that was played today
        // These figures come from ReadPlayersMatch, so the page with the golfer's own match has to
        // be handled before this one.
        EXPECT_EQ((*playersMatch)->WinCount, holesUp_);
        EXPECT_EQ((*playersMatch)->NotPlayHoleCount, remainingHoles_);
        const double blue = std::stod(screen.bluePoint->text.Get()), red = std::stod(screen.redPoint->text.Get());
        // Every listed match shares out exactly one point, as 1 and 0 or as two halves: 12 matches
        // could stand at 7.5 to 4.5. Halves are exact in a double, so plain equality works.
        EXPECT_EQ(blue + red, static_cast<double>(matches.size()));
        // No winner is named until all 18 matches are listed. A tie of 9 to 9 goes to the golfer's
        // side, hence >=.
        EXPECT_EQ(screen.cupWinner->text.Get(), matches.size() < 18 ? ""
                                                : blue >= red       ? "The cup goes to: United States"
                                                                    : "The cup goes to: International team");
        if (matches.size() == 18) {
            const auto cupHonors = UIDataManager::GetActionResultList<HonorResult>(ConfEventEnum::Honor);
            // The comparison counts as 1 or 0, so the honour must be there exactly once after a
            // win or a tie and not at all after a defeat.
            EXPECT_EQ(std::ranges::count(cupHonors, ConfHonorEnum::C_CUP_PLAYER,
                                         [](const auto& honor) { return honor->HonorId; }),
                      blue >= red);
        }
        PressNextOn<NScheduleResultUI>();
    }

    // ── invitations ──

    void AcceptCupInvitation() {
        // The letter has to be opened before its accept button can be pressed.
        PressWhenReady("PresidentCupInviteUI.openLetterBtn");
        WaitIfPatient(2);
        SavePicture("letter");
        PressWhenReady("PresidentCupInviteUI.acceptBtn");
        while (FindVisible<PresidentCupInviteUI>()) RunFrame();
    }
    void AcceptInvitation() {
        WaitIfPatient(1);
        SavePicture("invitation");
        PressWhenReady("GInviteGameUI.registerBtn");
        while (FindVisible<GInviteGameUI>()) RunFrame();
    }

    int prizeMoney_ = 0;  // prize money since the last press of Next
    // ReadPlayersMatch sets these and CheckAllMatches compares them on the following page.
    int holesUp_ = 0, remainingHoles_ = 0;
    // CheckChampion adds to these and CheckSeasonResult takes and clears them.
    struct {
        int events = 0, strokes = 0, money = 0;
    } tourTotals_;  // totals since the last season result
};

TEST(ProSeason, SumsOnScreensAgreeAndHurryingThroughThemDoesNotChangeCareer) {
    // The checks inside the handlers run as the year is played, in addition to the comparison of
    // the careers.
    ExpectSameCareerWithQuickPresses<ProYear>();
}
}  // namespace
