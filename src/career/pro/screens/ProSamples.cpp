// Sample professional seasons for pictures of the screens, played by the simulation.
#include <algorithm>

#include "career/competitions/screens/PlayedSamples.h"
#include "career/flow/ChampionData.h"
#include "career/flow/SeasonSummary.h"
#include "career/pro/screens/ProScreens.h"
#include "career/sim/Seasons.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
using enum ConfMatchEnum;
using Samples::Event;
using Champion = std::shared_ptr<VONomalChampionData>;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWW";

constexpr int kChampion = 300000;  // experience in each ability

std::shared_ptr<MatchBase> Year(ConfMatchEnum matchId, int stage, const std::function<bool(MatchBase&)>& fits) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().age = 30;
    return Samples::Year(matchId, stage, kChampion, fits);
}

// Plays seasons until one has a tournament whose result `fits`, and returns that result.
Champion End(ConfMatchEnum matchId, int stage, const std::function<bool(const VONomalChampionData&)>& fits) {
    Champion end;
    Year(matchId, stage, [&](const MatchBase& season) {
        for (const Event& event : season.schedules) {
            if (!event->battleDatas.back()->players.contains(FastLink::RoleId())) continue;
            end = std::make_shared<VONomalChampionData>(Samples::Shown(event));
            if (fits(*end)) return true;
        }
        return false;
    });
    return end;
}
// Whether there was a play-off, and the player's golfer is in one of the first rows.
bool HasPlayOff(const VONomalChampionData& end) {
    const auto& rows = end.ChampionItemDataList;
    return end.Champion->PlayOff &&
           std::any_of(rows.begin(), rows.begin() + 5, [](const auto& row) { return row->IsMine; });
}

std::shared_ptr<NormalChampionPlayOffUIProperties> PlayOff() {
    std::shared_ptr<NormalChampionPlayOffUIProperties> card;
    End(Tier_S, 1, [&](const VONomalChampionData& end) {
        card = std::static_pointer_cast<NormalChampionPlayOffUIProperties>(end.Champion->PlayOff);
        return card != nullptr;
    });
    card->Golfers.front()->IsMine = true;
    card->Golfers.front()->Name = kWideName;
    return card;
}

// A play-off of four golfers over three holes. It is made up, because in the simulation it hardly ever happens.
std::shared_ptr<NormalChampionPlayOffUIProperties> LongPlayOff() {
    const auto card = PlayOff();
    while (card->Golfers.size() < 4) card->Golfers.push_back(std::make_shared<PlayOffGolfer>(*card->Golfers.back()));
    for (const auto& golfer : card->Golfers) golfer->Holes = {0, -1, golfer == card->Golfers.front() ? -1 : 0};
    return card;
}
}  // namespace

void RegisterProSamples() {
    RegisterCupSamples();
    RegisterDraftSamples();
    Samples::Add("NormalChampionUI", [] { return End(Tier_S, 1, HasPlayOff); });
    Samples::Add("NormalChampionUI:won", [] {
        Samples::MakeGolfer();
        FastLink::RoleMiniData().name = kWideName;
        return End(Tier_S, 1, [](const auto& end) { return end.Champion->IsMine; });
    });
    Samples::Add("NormalChampionUI:cut", [] {
        const auto line = [](const RankRows& rows) { return std::ranges::find_if(rows, &RankItemData::IsTitle); };
        const auto end = End(Tier_S, 2, [&](const auto& event) {
            return line(event.ChampionItemDataList) != event.ChampionItemDataList.end();
        });
        for (const auto& row : end->ChampionItemDataList) row->IsMine = false;
        (*std::prev(line(end->ChampionItemDataList)))->IsMine = true;  // the last one above the cut
        return end;
    });
    Samples::Add("NormalChampionUI:major", [] { return End(The_Masters, 1, [](const auto&) { return true; }); });
    Samples::Add("NormalChampionUI:cup", [] { return End(P_CUP, 1, [](const auto&) { return true; }); });
    Samples::Add("NormalChampionPlayOffUI", PlayOff);
    Samples::Add("NormalChampionPlayOffUI:four", LongPlayOff);
    const auto tier = [] { return Year(Tier_S, 2, [](MatchBase& season) { return HasPlayer(season); }); };
    Samples::Add("BonusPoolUI", [=] { return std::make_shared<VOBonusPoolData>(*tier()); });
    Samples::Add(
        "MatchEndResultUI",
        [=] {
            const auto season = tier();
            for (const ConfMatchEnum major : {The_Masters, BGA, The_Players}) Samples::Over(major);
            const auto data = std::make_shared<VOMatchEndData>(*season);
            data->SeasonRank = 12;  // up to 3, the screen would ask for a review
            data->WorldRank = 31;
            data->SmallMatchDataList[2]->Bonus = 2160000;
            return data;
        },
        3);
}
