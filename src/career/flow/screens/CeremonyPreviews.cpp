// Previews of the ceremonies at different moments.
#include <optional>
#include <ranges>

#include "career/flow/CeremonyData.h"
#include "career/flow/MvpData.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
void PrepareGolfer(Date today) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().today = today;
}

// Nine years with three golfers each. The player's golfer may be among the latest.
ScreenPropertiesPtr MakeHallOfFame(bool withMyGolfer) {
    PrepareGolfer(Date(2041, 8, 25));
    OrderedMap<int, std::vector<int>> golfersByYear;
    int count = 0;
    for (const ConfHofNpc& npc : ConfTable<ConfHofNpc>().GetList()) {
        if (count == 27) break;
        golfersByYear[2033 + count++ / 3].push_back(npc.Id);
    }
    std::vector<int> inductees = golfersByYear[2041];
    if (withMyGolfer) inductees.at(1) = FastLink::RoleId();
    return std::make_shared<VOHOFData>(inductees, golfersByYear);
}

// 81 golfers, of whom 20 go on. `myIndex` is the index of the player's golfer; without it, they are not in the draft.
ScreenPropertiesPtr MakeDraft(std::optional<std::size_t> myIndex) {
    PrepareGolfer(Date(2031, 8, 28));
    std::vector<DraftItemData> golfers;
    const auto& teams = ConfTable<ConfTeam>().GetList();
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList() | std::views::take(myIndex ? 80 : 81)) {
        const ConfTeam& team = teams[golfers.size() % teams.size()];
        golfers.emplace_back(npc.Id, npc.Name, team.Id, team.Name);
    }
    if (myIndex) {
        golfers.emplace(golfers.begin() + static_cast<int>(*myIndex), FastLink::RoleId(), "", 300046,
                        ConfTable<ConfTeam>().GetOrThrow(300046).Name);
    }
    return std::make_shared<VODraftData>(golfers, 20);
}

// Ten nominees. The player's golfer wins, is nominated, or is absent.
enum class MyResult { Wins, Nominated, Absent };
ScreenPropertiesPtr MakeAward(MvpType type, MyResult myResult) {
    PrepareGolfer(Date(2031, 7, 30));
    auto data = std::make_shared<VOMvpData>();
    data->MvpType = type;
    const auto& teams = ConfTable<ConfTeam>().GetList();
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList() | std::views::take(10)) {
        data->Candidates.push_back(MakePlayer(npc.Id, teams[data->Candidates.size() * 4].Id, 0));
    }
    if (myResult != MyResult::Absent) data->Candidates.back() = MakePlayer(FastLink::RoleId(), 300046, 0);
    data->Player = myResult == MyResult::Wins ? data->Candidates.back() : data->Candidates.front();
    return data;
}
}  // namespace

void RegisterCeremonyScreenPreviews() {
    // The widest name that a player can enter.
    const auto withWideName = [](auto make) {
        return [make] {
            PrepareGolfer({});
            FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
            return make();
        };
    };
    // In these previews, the player's golfer goes on, is knocked out in the last round, or is absent. The last argument
    // says how many seconds after the opening the picture is taken.
    const auto makeDraftSuccess = [] { return MakeDraft(3); };
    ScreenPreviews::Add("DraftResultShowUI", makeDraftSuccess, 9);
    ScreenPreviews::Add("DraftResultShowUI:opening", makeDraftSuccess, 1.4f);
    ScreenPreviews::Add("DraftResultShowUI:fight", makeDraftSuccess, 15.2f);
    ScreenPreviews::Add("DraftResultShowUI:mine", makeDraftSuccess, 25);
    ScreenPreviews::Add("DraftResultShowUI:sand", makeDraftSuccess, 28.1f);
    ScreenPreviews::Add("DraftResultShowUI:putt", makeDraftSuccess, 42);
    ScreenPreviews::Add("DraftResultShowUI:round2", makeDraftSuccess, 33);
    ScreenPreviews::Add("DraftResultShowUI:won", makeDraftSuccess, 58);
    ScreenPreviews::Add("DraftResultShowUI:wide", withWideName(makeDraftSuccess), 58);
    ScreenPreviews::Add("DraftResultShowUI:out", [] { return MakeDraft(30); }, 49);
    ScreenPreviews::Add("DraftResultShowUI:absent", [] { return MakeDraft({}); }, 35);
    const auto makeCollegeAward = [] { return MakeAward(MvpType::Torvane, MyResult::Wins); };
    ScreenPreviews::Add("TorvaneMVPUI", makeCollegeAward, 6.5f);
    ScreenPreviews::Add("TorvaneMVPUI:lights", makeCollegeAward, 13.5f);
    ScreenPreviews::Add("TorvaneMVPUI:envelope", makeCollegeAward, 17.2f);
    ScreenPreviews::Add("TorvaneMVPUI:won", makeCollegeAward, 20.8f);
    ScreenPreviews::Add("TorvaneMVPUI:wide", withWideName(makeCollegeAward), 20.8f);
    ScreenPreviews::Add(
        "TorvaneMVPUI:nominated", [] { return MakeAward(MvpType::Torvane, MyResult::Nominated); }, 20.8f);
    ScreenPreviews::Add("TorvaneMVPUI:absent", [] { return MakeAward(MvpType::Torvane, MyResult::Absent); }, 18.4f);
    const auto makeSeasonAward = [] { return MakeAward(MvpType::SeasonMVP, MyResult::Wins); };
    ScreenPreviews::Add("ProSeasonMvpUI", makeSeasonAward, 3);
    ScreenPreviews::Add("ProSeasonMvpUI:opening", makeSeasonAward, 1.6f);
    ScreenPreviews::Add("ProSeasonMvpUI:nominees", makeSeasonAward, 9.8f);
    ScreenPreviews::Add("ProSeasonMvpUI:won", makeSeasonAward, 26.4f);
    ScreenPreviews::Add("ProSeasonMvpUI:newcomer",
                        withWideName([] { return MakeAward(MvpType::RookieMVP, MyResult::Wins); }), 26.4f);

    // At this moment the second name is in the middle.
    ScreenPreviews::Add("HOFUI", [] { return MakeHallOfFame(false); }, 6.2f);
    const auto makeWithMyGolfer = [] { return MakeHallOfFame(true); };
    ScreenPreviews::Add("HOFUI:me", makeWithMyGolfer, 6.2f);
    ScreenPreviews::Add("HOFUI:wide", withWideName(makeWithMyGolfer), 6.2f);
}
