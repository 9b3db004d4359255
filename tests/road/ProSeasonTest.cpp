// A professional's year through the buttons, from the letter of the nations cup to the prizes of the season: every
// moment comes, the sums agree to the last coin, and a player who presses everything at once gets the same career.
#include <numeric>

#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/flow/screens/HonorUI.h"
#include "career/flow/screens/InviteUI.h"
#include "career/lobby/screens/RecoverUI.h"
#include "career/pro/screens/CupUI.h"
#include "career/pro/screens/MatchEndResultUI.h"
#include "career/pro/screens/NormalChampionUI.h"
#include "road/PlayedSeason.h"
#include "ui/common/ItemCells.h"

namespace {
// Plays a professional's season by pressing Next on the home until the date in the career reaches
// 30 August 2040. Each press runs the walk of the base class, which asks MeetResult until no
// result screen is open, and then MeetPrompt; the overrides here add the screens of a
// professional's year to both. As an event has four days, the walk expects the wipe to the home
// after the cards of rounds 1 to 3, and none after round 4.
class Season final : public PlayedSeason {
public:
    // Somebody whom everybody invites.
    explicit Season(bool patient)
        : PlayedSeason(patient,
                       {.seed = getenv("SEED"),
                        .pictures = "year",
                        .days = 4,
                        .steps = {"tell \"role Ann BALANCED US; years 14; next 1; grant 1:2:5000\"", "clock +7200"}}) {}

    void Play() {
        FastLink::GameData().starterGuideStep = 9999;  // she knows where Next is
        while (FastLink::RoleData().today < Date(2040, 8, 30)) {
            drive_.Do("clock +7200");
            Next();
            std::printf("%s %s\n", FastLink::RoleData().today.ToString().c_str(), last_.c_str());
        }
        Compare({});
    }

private:
    // Handles at most one screen per call, because || stops at the first that is open. Next asks
    // again after each true, so the order here need not be the order in which the screens appear.
    bool MeetResult() override {
        return PlayedSeason::MeetResult() ||
               Meet<BattlePlayersDataUI>("leaderboard", [this] { Page<BattlePlayersDataUI>(); }) ||
               Meet<NormalChampionUI>("champion", [this] { Champion(); }) ||
               Meet<NMatchPlayersUI>("squads", [this] { Page<NMatchPlayersUI>(); }) ||
               Meet<NBattleHolesGradeUI>("own match", [this] { OwnMatch(); }) ||
               Meet<NScheduleResultUI>("all matches", [this] { AllMatches(); }) ||
               Meet<BonusPoolUI>("prizes", [this] { Prizes(); }) ||
               Meet<MatchEndResultUI>("season result", [this] { Result(); });
    }
    // The empty name keeps RecoverUI out of the walk, so running out of energy does not make two
    // otherwise equal walks differ.
    bool MeetPrompt() override {
        return Meet<RecoverUI>("", [this] { Press("RecoverUI.diamondBtn"); }) || PlayedSeason::MeetPrompt() ||
               Meet<PresidentCupInviteUI>("letter", [this] { Letter(); }) ||
               Meet<GInviteGameUI>("invitation", [this] { Invitation(); }) ||
               Meet<HonorGetUI>("honour", [this] { Honor(); });
    }

    void Champion() {
        Look(2);
        Picture("champion");
        Leave<NormalChampionUI>();
    }
    void OwnMatch() { Page<NBattleHolesGradeUI>(); }
    void AllMatches() { Page<NScheduleResultUI>(); }
    void Prizes() { Page<BonusPoolUI>(); }
    void Result() { Page<MatchEndResultUI>(); }

    // The letter must be opened before it can be accepted; Press tries again frame by frame until
    // the second button can be reached. Waiting until the screen is gone keeps Next from meeting
    // the same letter twice and noting it twice.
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
    void Honor() { Press("HonorGetUI.closeBtn"); }
};

// PAT chooses the player by being set at all: even PAT=0 gives the patient one, and only without
// it the impatient one plays.
TEST(ProSeason, EveryWeekHasItsMoment) { Season(getenv("PAT")).Play(); }
}  // namespace
