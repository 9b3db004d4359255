// Samples of the screens and rows of this folder, except for whole ceremonies: CeremonySamples.cpp has those.
#include "career/flow/InviteData.h"
#include "career/flow/PromptData.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/sim/Entrants.h"
#include "core/TimeUtils.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "ui/common/Samples.h"

namespace {
// Both the current age and the key in `cdTime` come from `age`; with two different values the
// cooldown would be stored for an age that the golfer doesn't have.
ScreenPropertiesPtr CoolDown(int age) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().age = age;
    // Overwrites an earlier cooldown for this age, so opening the sample again starts over at 299
    // seconds.
    FastLink::RoleData().cdTime[age] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(299);
    return nullptr;
}

// Takes the competition as a plain number and copies each argument into the properties. The save
// isn't touched, so this sample works without a golfer.
ScreenPropertiesPtr SignUp(const char* title, int matchId, int players, int promoted, bool open) {
    auto draft = std::make_shared<LeaguePromoteRegUIProperties>();
    draft->MatchTitle = title;
    draft->MatchId = matchId;
    draft->MatchDate = "2027/11/28";
    draft->MatchPerson = players;
    draft->PromotePerson = promoted;
    draft->AvaiableReg = open;
    return draft;
}

// MakeGolfer comes first, because the next two lines change that golfer's country and current
// date. The fixed date, 1 March 2027, keeps the sample the same on each run.
ScreenPropertiesPtr Invite(ConfMatchEnum matchId, std::vector<int> met) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().today = Date(2027, 3, 1);
    return std::make_shared<VOGInviteGameData>(matchId, met);
}

// Sets just the id in an otherwise default target. The outcome is an argument, so all three
// verdicts can be shown without playing a season.
ScreenPropertiesPtr Wish(int targetId, SeasonTargetUIProperties::Verdict verdict) {
    TargetData target;
    target.targetId = targetId;
    return std::make_shared<SeasonTargetUIProperties>(target, verdict);
}
// The number of ids decides how many events the page is given: one for most samples, two for the
// variant of that name.
ScreenPropertiesPtr Life(const std::vector<int>& events) {
    Samples::MakeGolfer();
    return std::make_shared<VORandomChoseData>(events, false);
}

// Returns the player's own golfer, after giving it a known club and country in the save.
// MakePlayer receives the same club id again, so the two places have to change together.
PlayerData Me() {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    return MakePlayer(FastLink::RoleId(), 300046, 0);
}

// Works for rows whose SetData takes different types, since `Golfer` is deduced from the argument.
// It expects the row to be in the scene, and fills it before the flight starts.
template <class Row, class Golfer>
ScreenPropertiesPtr Flies(const Golfer& golfer) {
    Row* const row = Scene::Find<Row>();
    row->SetData(golfer);
    row->DoFly(nullptr);
    return nullptr;
}

// Sets `roundIndex` ahead of SetData, so that the cell knows the round while it fills itself. The
// golfer is the same for 0 and 1, which leaves the round as the single difference between the two
// samples.
ScreenPropertiesPtr KnockedOut(int roundsAgo) {
    Samples::MakeGolfer();
    DraftScreenItemData golfer{{2, "Wilhelmina Lundqvist", 300046, ""}, false, 0};
    auto* cell = Scene::Find<DraftScreenItem>();
    cell->roundIndex = roundsAgo;
    cell->SetData(0, golfer);
    return nullptr;
}

// Thirty-two years with something of everything.
ScreenPropertiesPtr Career() {
    Samples::MakeGolfer();
    using enum ConfMatchEnum;
    CareerData& career = FastLink::RoleData().careerData;
    int first = 2026;
    for (const auto match : {CGL, Tier_B, Tier_A, Tier_S, The_Masters, BGA, Open_Champions, P_CUP, The_Players}) {
        // With steps of three years the first competition gets 11 entries, from 2026 to 2056, and
        // the last one 6, from 2042 to 2057. The ranks repeat in the order 2, 1, 0, 3 for a
        // competition that starts in 2026.
        for (int year = first; year < 2058; year += 3) career.matchLogs[match][year].rank = year % 4;
        // Two years between the first seasons keep the competitions from all falling in the same
        // years.
        first += 2;
    }
    for (const auto honor : {ConfHonorEnum(3), ConfHonorEnum(28), ConfHonorEnum(16), ConfHonorEnum(12)}) {
        career.honorLogs[2050].Add(honor);
    }
    return nullptr;
}
}  // namespace

// Registers the samples of the ceremonies first and then those of this folder. Each name must
// start with that of its screen or row; a colon separates the variant.
void RegisterFlowSamples() {
    RegisterCeremonySamples();
    // The first entry spells out std::tuple, which gives the list its type; the entries after it
    // can then be bare braces. The playoffs use the same competition as the first entry, with 2
    // instead of 1 as the number.
    for (const auto& [stage, match, number] : {std::tuple("", 1001, 1), {":playoffs", 1001, 2}, {":major", 2003, 1}}) {
        Samples::Add(
            std::string("MatchStartBannerUI") + stage,
            [=] { return std::make_shared<VOMatchStartBannerData>(match, number); }, 1.3f);
    }
    using enum SeasonTargetUIProperties::Verdict;
    Samples::Add("SeasonTargetUI", [] { return Wish(100101, Open); });
    Samples::Add("SeasonTargetUI:met", [] { return Wish(100103, Met); });
    Samples::Add("SeasonTargetUI:missed", [] { return Wish(100107, Missed); });
    Samples::Add("RandomChoseUI", [] { return Life({1001}); });
    Samples::Add("RandomChoseUI:long", [] { return Life({4001}); });
    Samples::Add("RandomChoseUI:two", [] { return Life({1002, 1003}); });
    Samples::Add("MatchCdUI", [] { return CoolDown(19); });
    Samples::Add("MatchCdUI:late", [] { return CoolDown(30); });
    Samples::Add("HonorGetUI", [] { return std::make_shared<VOHonorGetData>(std::vector{1}); });
    Samples::Add("HonorGetUI:long", [] { return std::make_shared<VOHonorGetData>(std::vector{19}); });
    Samples::Add("HonorUI", [] {
        Samples::MakeGolfer();
        // Replaces all stored honours rather than adding to them, so the result is the same
        // whichever sample ran before.
        FastLink::RoleData().honorData.dataDic = {{1, 1},  {2, 2},  {4, 1},  {5, 12},
                                                  {12, 1}, {17, 3}, {19, 1}, {21, 108}};
        return nullptr;
    });
    Samples::Add("HOFItem", [] {
        Samples::MakeGolfer();
        HOFItemData year{{{false, 2031, "Wilhelmina Lundqvist", ConfCountryEnum::SE},
                          {true, 2031, "Theo Marsh", ConfCountryEnum::GB},
                          {false, 2031, "Mateo Ríos", ConfCountryEnum::ES}}};
        Scene::Find<HOFItem>()->SetData(0, year);
        return nullptr;
    });
    // The argument Me() is worked out before Flies begins, so the golfer is in the save by the
    // time the row is filled. This row needs just the id.
    Samples::Add("HofFlyPlayerItem", [] { return Flies<HofFlyPlayerItem>(Me().playerId); }, 1.6f);
    Samples::Add("ProSeasonMvpPlayerItem", [] { return Flies<ProSeasonMvpPlayerItem>(Me()); }, 1.2f);
    Samples::Add("TorvaneMvpPlayerItem", [] {
        Samples::MakeGolfer();
        auto* row = Scene::Find<TorvaneMvpPlayerItem>();
        // Me() would create the golfer as well; here it also sets the club and country before the
        // row reads its data.
        row->SetData(Me());
        row->darkLightItem->SetLight(true);
        return nullptr;
    });
    Samples::Add("DraftItem", [] {
        Samples::MakeGolfer();
        DraftItemData golfer(2, "Wilhelmina Lundqvist", 300046, "");
        Scene::Find<DraftItem>()->SetData(0, golfer);
        return nullptr;
    });
    Samples::Add("DraftScreenItem", [] { return KnockedOut(0); });
    Samples::Add("DraftScreenItem:dark", [] { return KnockedOut(1); });
    using enum ConfMatchEnum;
    Samples::Add("GInviteGameUI", [] { return Invite(Open_Classic, {1}); });
    // With no condition met the invitation is the closed variant; the sample above passes one met
    // condition.
    Samples::Add("GInviteGameUI:closed", [] { return Invite(The_Masters, {}); });
    Samples::Add("GInviteGameUI:event", [] { return Invite(Hero_Challenge, {2}); });
    Samples::Add("PresidentCupNoEnterInviteUI", [] { return Invite(P_CUP, {}); });
    Samples::Add("PresidentCupInviteUI", [] { return Invite(P_CUP, {2}); });
    // The same career is rebuilt for each entry, and the seconds pick different moments of one
    // long show, from 2.2 to 46.
    for (const auto& [moment, seconds] :
         {std::pair("", 9.3f), {":walk", 2.2f}, {":flash", 3.1f}, {":highlights", 46}}) {
        Samples::Add(std::string("RetireUI") + moment, Career, seconds);
    }
    Samples::Add("LeaguePromoteRegUI", [] { return SignUp("QUALIFYING", 1001, 156, 40, true); });
    Samples::Add("LeaguePromoteRegUI:closed",
                 [] { return SignUp("Copper Pin Tour to Silver Pin Tour", 1002, 75, 25, false); });
}
