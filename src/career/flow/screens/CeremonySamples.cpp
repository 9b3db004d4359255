// Moments of the ceremonies.
#include <optional>
#include <ranges>

#include "career/flow/CeremonyData.h"
#include "career/flow/screens/FlowScreens.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
void Golfer(Date today) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().today = today;
}

// Eight years, three golfers each; the own one may be among the newest.
ScreenPropertiesPtr HallOfFame(bool withMe) {
    Golfer(Date(2041, 8, 25));
    OrderedMap<int, std::vector<int>> years;
    int count = 0;
    for (const ConfHofNpc& npc : ConfTable<ConfHofNpc>().GetList()) {
        if (count == 27) break;
        years[2033 + count++ / 3].push_back(npc.Id);
    }
    std::vector<int> now = years[2041];
    if (withMe) now.at(1) = FastLink::RoleId();
    return std::make_shared<VOHOFData>(now, years);
}

// 81 golfers, of whom 20 go on. The own one is at this place, or not among them.
ScreenPropertiesPtr DraftOf(std::optional<std::size_t> myPlace) {
    Golfer(Date(2031, 8, 28));
    std::vector<DraftItemData> golfers;
    const auto& teams = ConfTable<ConfTeam>().GetList();
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList() | std::views::take(myPlace ? 80 : 81)) {
        const ConfTeam& team = teams[golfers.size() % teams.size()];
        golfers.emplace_back(npc.Id, npc.Name, team.Id, team.Name);
    }
    if (myPlace) {
        golfers.emplace(golfers.begin() + static_cast<int>(*myPlace), FastLink::RoleId(), "", 300046,
                        ConfTable<ConfTeam>().Need(300046).Name);
    }
    return std::make_shared<VODraftData>(golfers, 20);
}
}  // namespace

void RegisterCeremonySamples() {
    // The own golfer goes on, is out in the end, is not there. Seconds are from the opening.
    const auto winner = [] { return DraftOf(3); };
    Samples::Add("DraftResultShowUI", winner, 9);
    Samples::Add("DraftResultShowUI:opening", winner, 1.4f);
    Samples::Add("DraftResultShowUI:fight", winner, 15.2f);
    Samples::Add("DraftResultShowUI:sand", winner, 28.1f);
    Samples::Add("DraftResultShowUI:putt", winner, 42);
    Samples::Add("DraftResultShowUI:round2", winner, 33);
    Samples::Add("DraftResultShowUI:won", winner, 58);
    Samples::Add(
        "DraftResultShowUI:out", [] { return DraftOf(30); }, 49);
    Samples::Add(
        "DraftResultShowUI:absent", [] { return DraftOf({}); }, 35);
    // The second name is in the middle.
    Samples::Add(
        "HOFUI", [] { return HallOfFame(false); }, 6.2f);
    Samples::Add(
        "HOFUI:me", [] { return HallOfFame(true); }, 6.2f);
}
