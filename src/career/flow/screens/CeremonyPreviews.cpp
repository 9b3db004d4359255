// Previews of the ceremonies at different moments.
#include <optional>
#include <ranges>

#include "career/flow/CeremonyData.h"
#include "career/flow/MvpData.h"
#include "career/flow/screens/FlowScreens.h"
#include "career/sim/Entrants.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
void Golfer(Date today) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().clubId = 300046;
    FastLink::RoleMiniData().country = ConfCountryEnum::GB;
    FastLink::RoleData().today = today;
}

// Nine years with three golfers each. The player's golfer may be among the latest.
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

// 81 golfers, of whom 20 go on. `myPlace` is the index of the player's golfer; without it, they are not in the draft.
ScreenPropertiesPtr DraftWithMyPlace(std::optional<std::size_t> myPlace) {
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

// Ten nominees. The player's golfer wins, is nominated, or is absent.
enum class Me { Wins, Nominated, Absent };
ScreenPropertiesPtr Award(MvpType type, Me me) {
    Golfer(Date(2031, 7, 30));
    auto data = std::make_shared<VOMvpData>();
    data->MvpType = type;
    const auto& teams = ConfTable<ConfTeam>().GetList();
    for (const ConfNpc& npc : ConfTable<ConfNpc>().GetList() | std::views::take(10)) {
        data->Candidates.push_back(MakePlayer(npc.Id, teams[data->Candidates.size() * 4].Id, 0));
    }
    if (me != Me::Absent) data->Candidates.back() = MakePlayer(FastLink::RoleId(), 300046, 0);
    data->Player = me == Me::Wins ? data->Candidates.back() : data->Candidates.front();
    return data;
}
}  // namespace

void RegisterCeremonyScreenPreviews() {
    // The widest name that a player can enter.
    const auto wide = [](auto make) {
        return [make] {
            Golfer({});
            FastLink::RoleMiniData().name = "WWWWWWWWWWWWWWWW";
            return make();
        };
    };
    // In these previews, the player's golfer goes on, is knocked out in the last round, or is absent. The last argument
    // says how many seconds after the opening the picture is taken.
    const auto winner = [] { return DraftWithMyPlace(3); };
    ScreenPreviews::Add("DraftResultShowUI", winner, 9);
    ScreenPreviews::Add("DraftResultShowUI:opening", winner, 1.4f);
    ScreenPreviews::Add("DraftResultShowUI:fight", winner, 15.2f);
    ScreenPreviews::Add("DraftResultShowUI:mine", winner, 25);
    ScreenPreviews::Add("DraftResultShowUI:sand", winner, 28.1f);
    ScreenPreviews::Add("DraftResultShowUI:putt", winner, 42);
    ScreenPreviews::Add("DraftResultShowUI:round2", winner, 33);
    ScreenPreviews::Add("DraftResultShowUI:won", winner, 58);
    ScreenPreviews::Add("DraftResultShowUI:wide", wide(winner), 58);
    ScreenPreviews::Add("DraftResultShowUI:out", [] { return DraftWithMyPlace(30); }, 49);
    ScreenPreviews::Add("DraftResultShowUI:absent", [] { return DraftWithMyPlace({}); }, 35);
    const auto wins = [] { return Award(MvpType::Torvane, Me::Wins); };
    ScreenPreviews::Add("TorvaneMVPUI", wins, 6.5f);
    ScreenPreviews::Add("TorvaneMVPUI:lights", wins, 13.5f);
    ScreenPreviews::Add("TorvaneMVPUI:envelope", wins, 17.2f);
    ScreenPreviews::Add("TorvaneMVPUI:won", wins, 20.8f);
    ScreenPreviews::Add("TorvaneMVPUI:wide", wide(wins), 20.8f);
    ScreenPreviews::Add("TorvaneMVPUI:nominated", [] { return Award(MvpType::Torvane, Me::Nominated); }, 20.8f);
    ScreenPreviews::Add("TorvaneMVPUI:absent", [] { return Award(MvpType::Torvane, Me::Absent); }, 18.4f);
    const auto best = [] { return Award(MvpType::SeasonMVP, Me::Wins); };
    ScreenPreviews::Add("ProSeasonMvpUI", best, 3);
    ScreenPreviews::Add("ProSeasonMvpUI:opening", best, 1.6f);
    ScreenPreviews::Add("ProSeasonMvpUI:nominees", best, 9.8f);
    ScreenPreviews::Add("ProSeasonMvpUI:won", best, 26.4f);
    ScreenPreviews::Add("ProSeasonMvpUI:newcomer", wide([] { return Award(MvpType::RookieMVP, Me::Wins); }), 26.4f);

    // At this moment the second name is in the middle.
    ScreenPreviews::Add("HOFUI", [] { return HallOfFame(false); }, 6.2f);
    const auto withMe = [] { return HallOfFame(true); };
    ScreenPreviews::Add("HOFUI:me", withMe, 6.2f);
    ScreenPreviews::Add("HOFUI:wide", wide(withMe), 6.2f);
}
