// Previews of this folder's screens and rows. CeremonyPreviews.cpp has those of whole ceremonies.
#include "career/flow/InviteData.h"
#include "career/flow/PromptData.h"
#include "career/flow/screens/CeremonyRows.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/sim/Entrants.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/scene/Scene.h"
#include "ui/common/ScreenPreviews.h"

namespace {
// Puts the golfer at the given age and files a cooldown under that same age, so that the two
// entries in the save agree. It returns no properties, because all that it prepares lies in the
// save.
ScreenPropertiesPtr StartCooldown(int age) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().age = age;
    // The end time is counted from now, so each opening starts with 299 seconds, or 4 minutes 59
    // seconds, left on the clock.
    FastLink::RoleData().cdTime[age] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(299);
    return nullptr;
}

// Fills the sign-up page from its arguments alone. It makes no golfer and writes nothing to the
// save, so its result doesn't depend on previews that were opened before. The date is a fixed text
// and stays the same for both variants.
ScreenPropertiesPtr MakeDraftSignUp(const char* title, ConfMatchEnum matchId, int playerCount, int promotedCount,
                                    bool canSignUp) {
    auto draft = std::make_shared<LeaguePromoteRegUIProperties>();
    draft->MatchTitle = title;
    draft->MatchId = matchId;
    draft->MatchDate = "2027/11/28";
    draft->MatchPerson = playerCount;
    draft->PromotePerson = promotedCount;
    draft->AvaiableReg = canSignUp;
    return draft;
}

// Prepares the save before it builds the invitation: the golfer has to exist first, since the
// country and the date are written into that golfer's data. An empty `metConditions` stands for an
// invitation whose conditions the golfer doesn't meet.
ScreenPropertiesPtr MakeInvitation(ConfMatchEnum matchId, std::vector<int> metConditions) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().today = Date(2027, 3, 1);
    return std::make_shared<VOGInviteGameData>(matchId, metConditions);
}

// The verdict is handed in rather than worked out from results, so no golfer or season is needed.
// Only the id of the target is set; its other fields keep their defaults.
ScreenPropertiesPtr MakeSeasonTarget(int targetId, SeasonTargetUIProperties::Verdict verdict) {
    TargetData target;
    target.targetId = targetId;
    return std::make_shared<SeasonTargetUIProperties>(target, verdict);
}
ScreenPropertiesPtr MakeLifeEvents(const std::vector<int>& events) {
    ScreenPreviews::CreateGolferIfMissing();
    return std::make_shared<VORandomChoseData>(events, false);
}

// The club id goes into the save and into MakePlayer with the same value; change both together, or
// the golfer in the row and the golfer in the save belong to different clubs. RoleId is read after
// the golfer has been created.
PlayerData MakeMyGolfer() {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    return MakePlayer(FastLink::RoleId(), 300046, 0);
}

// `Row` must be named by the caller, while `Golfer` follows from the argument: HofFlyPlayerItem
// takes a player id, ProSeasonMvpPlayerItem a whole PlayerData. The row must already be in the
// scene. It gets its data before DoFly, so that it is filled in when it takes off.
template <class Row, class Golfer>
ScreenPropertiesPtr StartFlyingRow(const Golfer& golfer) {
    Row* const row = Scene::Find<Row>();
    row->SetData(golfer);
    row->DoFly(nullptr);
    return nullptr;
}

// `roundsAgo` is written to the cell before SetData, so that the value is in place when the cell
// is filled. 0 gives the plain preview, 1 the dark one.
ScreenPropertiesPtr ShowEliminatedGolfer(int roundsAgo) {
    ScreenPreviews::CreateGolferIfMissing();
    DraftScreenItemData golfer{{2, "Wilhelmina Lundqvist", 300046, ""}, false, 0};
    auto* cell = Scene::Find<DraftScreenItem>();
    cell->roundIndex = roundsAgo;
    cell->SetData(0, golfer);
    return nullptr;
}

// A career of 32 years in many competitions, with a few honours.
ScreenPropertiesPtr MakeLongCareer() {
    ScreenPreviews::CreateGolferIfMissing();
    using enum ConfMatchEnum;
    CareerData& career = FastLink::RoleData().careerData;
    int firstYear = 2026;
    for (const auto match : {CGL, Tier_B, Tier_A, Tier_S, The_Masters, BGA, Open_Champions, P_CUP, The_Players}) {
        // Each competition comes round every three years: CGL in 2026, 2029 and so on up to 2056.
        // The remainder gives ranks from 0 to 3, for example 2 for 2026 and 1 for 2029. Running
        // this again writes the same ranks to the same years.
        for (int year = firstYear; year < 2058; year += 3) career.matchLogs[match][year].rank = year % 4;
        // Staggers the starts: the second competition begins in 2028 and the ninth in 2042. That
        // last one reaches 2057, the final year below the limit, which makes 32 years from 2026.
        firstYear += 2;
    }
    for (const auto honor : {ConfHonorEnum(3), ConfHonorEnum(28), ConfHonorEnum(16), ConfHonorEnum(12)}) {
        // All four honours go to the same year, so 2050 has several entries to show at once.
        career.honorLogs[2050].Add(honor);
    }
    return nullptr;
}
}  // namespace

// Pairs names with functions that prepare one state each. The text before the colon is the screen
// or row, the text after it a variant. Functions that return nullptr leave their state in the save
// or the scene instead of in properties.
void RegisterFlowScreenPreviews() {
    RegisterCeremonyScreenPreviews();
    for (const auto& [stage, match, stageNumber] : {std::tuple("", ConfMatchEnum::CGL, 1),
                                                    {":playoffs", ConfMatchEnum::CGL, 2},
                                                    {":major", ConfMatchEnum::The_Masters, 1}}) {
        // The copies of `match` and `stageNumber` let the function run after the loop's list is
        // gone; references would dangle by then.
        ScreenPreviews::Add(
            std::string("MatchStartBannerUI") + stage,
            [=] { return std::make_shared<VOMatchStartBannerData>(match, stageNumber); }, 1.3f);
    }
    using enum SeasonTargetUIProperties::Verdict;
    ScreenPreviews::Add("SeasonTargetUI", [] { return MakeSeasonTarget(100101, Open); });
    ScreenPreviews::Add("SeasonTargetUI:met", [] { return MakeSeasonTarget(100103, Met); });
    ScreenPreviews::Add("SeasonTargetUI:missed", [] { return MakeSeasonTarget(100107, Missed); });
    ScreenPreviews::Add("RandomChoseUI", [] { return MakeLifeEvents({1001}); });
    ScreenPreviews::Add("RandomChoseUI:long", [] { return MakeLifeEvents({4001}); });
    ScreenPreviews::Add("RandomChoseUI:two", [] { return MakeLifeEvents({1002, 1003}); });
    ScreenPreviews::Add("MatchCdUI", [] { return StartCooldown(19); });
    ScreenPreviews::Add("MatchCdUI:late", [] { return StartCooldown(30); });
    ScreenPreviews::Add("HonorGetUI", [] { return std::make_shared<VOHonorGetData>(std::vector{1}); });
    ScreenPreviews::Add("HonorGetUI:long", [] { return std::make_shared<VOHonorGetData>(std::vector{19}); });
    ScreenPreviews::Add("HonorUI", [] {
        ScreenPreviews::CreateGolferIfMissing();
        // The assignment replaces the whole dictionary, so honours left by another preview don't
        // mix in. The values have one, two and three digits, up to 108, which tries the width of
        // the count text.
        FastLink::RoleData().honorData.dataDic = {{1, 1},  {2, 2},  {4, 1},  {5, 12},
                                                  {12, 1}, {17, 3}, {19, 1}, {21, 108}};
        return nullptr;
    });
    ScreenPreviews::Add("HOFItem", [] {
        ScreenPreviews::CreateGolferIfMissing();
        // Three golfers fill one year, and the flag is set just for the middle one, so both looks
        // appear in a single row.
        HOFItemData year{{{false, 2031, "Wilhelmina Lundqvist", ConfCountryEnum::SE},
                          {true, 2031, "Theo Marsh", ConfCountryEnum::GB},
                          {false, 2031, "Mateo Ríos", ConfCountryEnum::ES}}};
        Scene::Find<HOFItem>()->SetData(0, year);
        return nullptr;
    });
    // MakeMyGolfer is evaluated as the argument, so the golfer exists before the row is looked up
    // and filled.
    ScreenPreviews::Add(
        "HofFlyPlayerItem", [] { return StartFlyingRow<HofFlyPlayerItem>(MakeMyGolfer().playerId); }, 1.6f);
    ScreenPreviews::Add(
        "ProSeasonMvpPlayerItem", [] { return StartFlyingRow<ProSeasonMvpPlayerItem>(MakeMyGolfer()); }, 1.2f);
    ScreenPreviews::Add("TorvaneMvpPlayerItem", [] {
        ScreenPreviews::CreateGolferIfMissing();
        auto* row = Scene::Find<TorvaneMvpPlayerItem>();
        row->SetData(MakeMyGolfer());
        // This row isn't sent flying; its light is switched on by hand after the data is in.
        row->darkLightItem->SetLight(true);
        return nullptr;
    });
    ScreenPreviews::Add("DraftItem", [] {
        ScreenPreviews::CreateGolferIfMissing();
        DraftItemData golfer(2, "Wilhelmina Lundqvist", 300046, "");
        Scene::Find<DraftItem>()->SetData(0, golfer);
        return nullptr;
    });
    ScreenPreviews::Add("DraftScreenItem", [] { return ShowEliminatedGolfer(0); });
    ScreenPreviews::Add("DraftScreenItem:dark", [] { return ShowEliminatedGolfer(1); });
    using enum ConfMatchEnum;
    ScreenPreviews::Add("GInviteGameUI", [] { return MakeInvitation(Open_Classic, {1}); });
    ScreenPreviews::Add("GInviteGameUI:closed", [] { return MakeInvitation(The_Masters, {}); });
    ScreenPreviews::Add("GInviteGameUI:event", [] { return MakeInvitation(Hero_Challenge, {2}); });
    ScreenPreviews::Add("PresidentCupNoEnterInviteUI", [] { return MakeInvitation(P_CUP, {}); });
    ScreenPreviews::Add("PresidentCupInviteUI", [] { return MakeInvitation(P_CUP, {2}); });
    // One career serves four entries that differ just in their time in seconds. The first pair
    // fixes the type of the list, so the whole number 46 becomes a float.
    for (const auto& [moment, seconds] :
         {std::pair("", 9.3f), {":walk", 2.2f}, {":flash", 3.1f}, {":highlights", 46}}) {
        ScreenPreviews::Add(std::string("RetireUI") + moment, MakeLongCareer, seconds);
    }
    ScreenPreviews::Add("LeaguePromoteRegUI",
                        [] { return MakeDraftSignUp("QUALIFYING", ConfMatchEnum::CGL, 156, 40, true); });
    // Differs from the open variant in its longer title, its smaller field of 75 with 25 promoted,
    // and the closed registration.
    ScreenPreviews::Add("LeaguePromoteRegUI:closed", [] {
        return MakeDraftSignUp("Copper Pin Tour to Silver Pin Tour", ConfMatchEnum::Tier_B, 75, 25, false);
    });
}
