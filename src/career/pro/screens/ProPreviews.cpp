// Sample professional seasons, played by the simulation, for previews of the screens.
#include <algorithm>

#include "career/competitions/screens/PreviewSeasons.h"
#include "career/flow/ChampionData.h"
#include "career/flow/SeasonSummary.h"
#include "career/pro/screens/ProScreens.h"
#include "career/sim/Seasons.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using enum ConfMatchEnum;
using ScreenPreviews::TournamentPtr;
using ChampionDataPtr = std::shared_ptr<VONomalChampionData>;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWW";

constexpr int kChampionExpPerAbility = 300000;  // experience in each ability

// Wraps the shared function of the same name with a fixed golfer: aged 30 and with the champion's
// experience in each ability. The golfer is created first, because his age is written to existing
// data.
std::shared_ptr<MatchBase> PlaySeasonsUntil(ConfMatchEnum matchId, int stage,
                                            const std::function<bool(MatchBase&)>& isSuitable) {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().age = 30;
    return ScreenPreviews::PlaySeasonsUntil(matchId, stage, kChampionExpPerAbility, isSuitable);
}

// Plays seasons until one has a tournament whose result `isSuitable`, and returns that result.
ChampionDataPtr PlayUntilResult(ConfMatchEnum matchId, int stage,
                                const std::function<bool(const VONomalChampionData&)>& isSuitable) {
    // Holds the tournament looked at last. The lambda returns true as soon as one suits, so that
    // one is still here when the search stops. It stays null as long as the player's golfer has
    // not been in the last round of a tournament.
    ChampionDataPtr result;
    PlaySeasonsUntil(matchId, stage, [&](const MatchBase& season) {
        for (const TournamentPtr& tournament : season.schedules) {
            // Looks at the last round, so tournaments that the player's golfer did not play to the
            // end are skipped.
            if (!tournament->battleDatas.back()->players.contains(FastLink::RoleId())) continue;
            result = std::make_shared<VONomalChampionData>(ScreenPreviews::MakeScheduleData(tournament));
            if (isSuitable(*result)) return true;
        }
        return false;
    });
    return result;
}
// Returns whether a play-off decided the tournament and the player's golfer is in one of the first five rows.
bool HasPlayOff(const VONomalChampionData& result) {
    // The ranking must have at least five rows, because the search below goes to begin() + 5
    // without looking at the size.
    const auto& rows = result.ChampionItemDataList;
    return result.Champion->PlayOff &&
           std::any_of(rows.begin(), rows.begin() + 5, [](const auto& row) { return row->IsMine; });
}

std::shared_ptr<NormalChampionPlayOffUIProperties> MakePlayOff() {
    std::shared_ptr<NormalChampionPlayOffUIProperties> card;
    // The condition also serves to fetch the play-off: it stores the pointer in `card` and ends
    // the search once that is not null. The result itself is not needed.
    PlayUntilResult(Tier_S, 1, [&](const VONomalChampionData& result) {
        // This cast does not check the type at run time, so PlayOff must really point to these
        // properties.
        card = std::static_pointer_cast<NormalChampionPlayOffUIProperties>(result.Champion->PlayOff);
        return card != nullptr;
    });
    // The search does not ask who was in the play-off, so its first golfer is turned into the
    // player's.
    card->Golfers.front()->IsMine = true;
    card->Golfers.front()->Name = kWideName;
    return card;
}

// A play-off of four golfers over three holes. It is made up, because in the simulation it hardly ever happens.
std::shared_ptr<NormalChampionPlayOffUIProperties> MakeLongPlayOff() {
    // Golfers are added as copies of the last one until there are four. Each copy is an object of
    // its own, which the comparison of pointers below relies on to tell the first golfer from the
    // rest.
    const auto card = MakePlayOff();
    while (card->Golfers.size() < 4) card->Golfers.push_back(std::make_shared<PlayOffGolfer>(*card->Golfers.back()));
    // Everyone has par on the first hole and one under on the second. On the third, the first
    // golfer is one under and the others have par, so he wins there.
    for (const auto& golfer : card->Golfers) golfer->Holes = {0, -1, golfer == card->Golfers.front() ? -1 : 0};
    return card;
}
}  // namespace

void RegisterProScreenPreviews() {
    RegisterNationsCupScreenPreviews();
    RegisterDraftScreenPreviews();
    ScreenPreviews::Add("NormalChampionUI", [] { return PlayUntilResult(Tier_S, 1, HasPlayOff); });
    ScreenPreviews::Add("NormalChampionUI:won", [] {
        ScreenPreviews::CreateGolferIfMissing();
        // The name is set before the seasons are played, so it is in place when the results are
        // made.
        FastLink::RoleMiniData().name = kWideName;
        return PlayUntilResult(Tier_S, 1, [](const auto& result) { return result.Champion->IsMine; });
    });
    ScreenPreviews::Add("NormalChampionUI:cut", [] {
        // The first title row of the ranking is taken as the cut line.
        const auto findCutLine = [](const RankRows& rows) {
            return std::ranges::find_if(rows, &RankItemData::IsTitle);
        };
        const auto result = PlayUntilResult(Tier_S, 2, [&](const auto& tournament) {
            return findCutLine(tournament.ChampionItemDataList) != tournament.ChampionItemDataList.end();
        });
        // The player's mark is first removed from the whole ranking, so that exactly one row has
        // it afterwards. The golfer above the cut is the row before the title row, so that title
        // must not be the first row.
        for (const auto& row : result->ChampionItemDataList) row->IsMine = false;
        (*std::prev(findCutLine(result->ChampionItemDataList)))->IsMine = true;  // the last golfer above the cut
        return result;
    });
    // The condition accepts everything, so this takes the first tournament in which the player's
    // golfer was in the last round. The cup below does the same.
    ScreenPreviews::Add("NormalChampionUI:major",
                        [] { return PlayUntilResult(The_Masters, 1, [](const auto&) { return true; }); });
    ScreenPreviews::Add("NormalChampionUI:cup",
                        [] { return PlayUntilResult(P_CUP, 1, [](const auto&) { return true; }); });
    ScreenPreviews::Add("NormalChampionPlayOffUI", MakePlayOff);
    ScreenPreviews::Add("NormalChampionPlayOffUI:four", MakeLongPlayOff);
    // The previews below capture this function by copy, so they can still call it after the
    // registration has returned.
    const auto playTopTier = [] {
        return PlaySeasonsUntil(Tier_S, 2, [](MatchBase& season) { return HasPlayer(season); });
    };
    ScreenPreviews::Add("BonusPoolUI", [=] { return std::make_shared<VOBonusPoolData>(*playTopTier()); });
    ScreenPreviews::Add(
        "MatchEndResultUI",
        [=] {
            // The order matters: the tier's season is played first, then the three majors, and the
            // summary is made last.
            const auto season = playTopTier();
            for (const ConfMatchEnum major : {The_Masters, BGA, The_Players}) ScreenPreviews::PlaySeason(major);
            const auto data = std::make_shared<VOMatchEndData>(*season);
            data->SeasonRank = 12;  // with a rank up to 3, the screen would ask for a review
            data->WorldRank = 31;
            // Seven-digit numbers replace the simulated ones in the third row, so the list needs
            // at least three entries.
            data->SmallMatchDataList[2]->Bonus = 2160000;
            data->SmallMatchDataList[2]->Fans = 1238894;
            return data;
        },
        3);
}
