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
#include "data/conf/ConfigManger.h"
#include "ui/common/ItemCells.h"
#include "whole_game/PlayedSeason.h"

namespace {
class ProYear final : public PlayedSeason {
public:
    // With this seed the golfer gets all invitations and the last prizes. New rules may need another seed.
    explicit ProYear(bool patient)
        : PlayedSeason(patient,
                       {.seed = "seed 7",
                        .pictures = "year",
                        .days = 4,
                        .steps = {"tell \"role Ann BALANCED US; years 14; next 1; grant 1:2:5000\"", "clock +7200"}}) {}

    void Play() {
        FastLink::GameData().starterGuideStep = GameData::kFinishedGuideStep;  // skips the introduction
        GameLogic::Game().SaveOpenedReviewRate(2);                             // skips the question for a review
        const int year = FastLink::RoleData().today.Year();
        while (FastLink::RoleData().today < Date(year + 1, 8, 20)) {
            drive_.Do("clock +7200");  // the golfer rests between two rounds
            const std::int64_t money = FastLink::RoleData().money;
            paid_ = 0;
            Next();
            if (paid_ > 0) {
                EXPECT_GE(FastLink::RoleData().money, money + paid_);
                EXPECT_EQ(Number(Shown<AllResourceItem>()->moneyText), FastLink::RoleData().money);
            }
        }
        Compare(Year());
    }

private:
    static PageSequences Year() {
        PageSequences walks;
        const std::string round = "card, experience, leaderboard", end = round + ", champion";
        for (const char* walk : {" | banner, target", " | letter"}) Add(walks, walk);
        // 14 events of the season and 3 playoffs, 4 majors and 2 other events by invitation.
        for (int event = 0; event < 23; ++event) {
            for (int day = 1; day < 4; ++day) Add(walks, round);
            if (event < 21) Add(walks, end);
            if (event > 0) continue;
            for (const char* day :
                 {"squads | banner", "experience, own match, all matches", "experience, own match, all matches",
                  "experience, champion, own match, all matches"}) {
                Add(walks, day);
            }
        }
        for (int event = 0; event < 6; ++event) {
            Add(walks, " | invitation");
            Add(walks, " | banner");
        }
        Add(walks, end + ", season result");
        Add(walks, " | banner");
        Add(walks, end + ", prizes, season result | target");
        return walks;
    }

    bool HandleResultPage() override {
        return PlayedSeason::HandleResultPage() ||
               HandlePage<BattlePlayersDataUI>("leaderboard", [this] { Page<BattlePlayersDataUI>(); }) ||
               HandlePage<NormalChampionUI>("champion", [this] { Champion(); }) ||
               HandlePage<NMatchPlayersUI>("squads", [this] { Page<NMatchPlayersUI>(); }) ||
               HandlePage<NBattleHolesGradeUI>("own match", [this] { PlayersMatch(); }) ||
               HandlePage<NScheduleResultUI>("all matches", [this] { AllMatches(); }) ||
               HandlePage<BonusPoolUI>("prizes", [this] { Prizes(); }) ||
               HandlePage<MatchEndResultUI>("season result", [this] { Result(); });
    }
    // Prompts that may come in any year, or only once in a career, have no name and aren't counted.
    bool HandlePrompt() override {
        return HandlePage<RecoverUI>("", [this] { Press("RecoverUI.diamondBtn"); }) ||
               HandlePage<WelcomeStarterUI>("", [this] { Welcome(); }) ||
               HandlePage<HonorGetUI>("", [this] { Press("HonorGetUI.closeBtn"); }) ||
               HandlePage<PresidentCupInviteUI>("letter", [this] { Letter(); }) ||
               HandlePage<GInviteGameUI>("invitation", [this] { Invitation(); }) || PlayedSeason::HandlePrompt();
    }

    static int Number(const std::string& text) { return std::stoi(Replace(text, ",", "")); }
    static int Number(const Text* text) { return PlayedSeason::Number(text); }
    template <class Rows>
    static auto& PlayersRow(const Rows& rows) {
        return **std::ranges::find_if(rows, [](const auto& row) { return row->IsMine; });
    }

    void Champion() {
        Look(2);
        Picture("champion");
        const auto& screen = *Shown<NormalChampionUI>();
        const auto& mine = PlayersRow(screen.normalChampionOSA->listData());
        const int strokes = std::accumulate(cards_.begin(), cards_.end(), 0), money = Number(mine.Figures[2]);
        paid_ += money;
        const auto isOf = [&](ConfMatchEnum match) {
            return screen.battleComTopInfoItem->matchNameText->text.Get() ==
                   ConfTable<ConfMatch>().Need(static_cast<int>(match)).Name;
        };
        if (!isOf(ConfMatchEnum::P_CUP)) {
            EXPECT_EQ(mine.Figures[0], Utility::GetStrokesStr(strokes));
        }
        if (isOf(ConfMatchEnum::Tier_S)) {
            ++tour_.events;
            tour_.strokes += strokes;
            tour_.money += money;
        }
        Leave<NormalChampionUI>();
    }
    void Prizes() {
        Look(2);
        Picture("prizes");
        paid_ += Number(PlayersRow(Shown<BonusPoolUI>()->bonusChampionOSA->listData()).Figures[0]);
        Leave<BonusPoolUI>();
    }
    void Result() {
        Look(3);
        Picture("result");
        const auto& screen = *Shown<MatchEndResultUI>();
        const auto tour = std::exchange(tour_, {});
        EXPECT_EQ(Number(screen.matchCountValue), tour.events);
        EXPECT_EQ(screen.averageStrokesValue->text.Get(),
                  Utility::SafeFormat("{0:N1}", static_cast<float>(tour.strokes) / static_cast<float>(tour.events)));
        EXPECT_EQ(Number(screen.seasonSummaryItem->bonusValue), tour.money);
        Leave<MatchEndResultUI>();
    }

    // ── the nations cup; the golfer's side is blue ──

    void PlayersMatch() {
        Look(1);
        Picture("match");
        lead_ = left_ = 0;
        for (const auto& hole : Shown<NBattleHolesGradeUI>()->nBattleHoleGradeOSA->listData()) {
            hole->IsPlayed ? void(lead_ = hole->upNum) : void(++left_);
        }
        Leave<NBattleHolesGradeUI>();
    }
    void AllMatches() {
        Look(1);
        Picture("matches");
        const auto& screen = *Shown<NScheduleResultUI>();
        const auto& matches = screen.nScheduleResultOSA->listData();
        const auto isMine = [](const auto& match) { return std::ranges::any_of(match->players, &CupGolfer::IsMine); };
        const auto mine = std::find_if(matches.rbegin(), matches.rend(), isMine);  // the match that was played today
        EXPECT_EQ((*mine)->WinCount, lead_);
        EXPECT_EQ((*mine)->NotPlayHoleCount, left_);
        const double blue = std::stod(screen.bluePoint->text.Get()), red = std::stod(screen.redPoint->text.Get());
        EXPECT_EQ(blue + red, static_cast<double>(matches.size()));
        if (matches.size() == 18) {
            const auto cups = UIDataManager::GetActionResultList<HonorResult>(ConfEventEnum::Honor);
            EXPECT_EQ(
                std::ranges::count(cups, ConfHonorEnum::C_CUP_PLAYER, [](const auto& cup) { return cup->HonorId; }),
                blue >= red);
        }
        Leave<NScheduleResultUI>();
    }

    // ── invitations ──

    void Letter() {
        Press("PresidentCupInviteUI.openLetterBtn");
        Look(2);
        Picture("letter");
        Press("PresidentCupInviteUI.acceptBtn");
        while (Shown<PresidentCupInviteUI>()) Frame();
    }
    void Invitation() {
        Look(1);
        Picture("invitation");
        Press("GInviteGameUI.registerBtn");
        while (Shown<GInviteGameUI>()) Frame();
    }

    int paid_ = 0;  // prize money since the last press of Next
    int lead_ = 0, left_ = 0;
    struct {
        int events = 0, strokes = 0, money = 0;
    } tour_;  // totals since the last season result
};

TEST(ProSeason, ScreensAgreeAndHurryingChangesNothing) { ExpectTheSameCareer<ProYear>(); }
}  // namespace
