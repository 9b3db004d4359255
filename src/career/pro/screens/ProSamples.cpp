// A professional's year to look at, as the simulation plays it.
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

constexpr int kChampion = 300000, kOneOfMany = 150000;  // experience in each ability

std::shared_ptr<MatchBase> Year(ConfMatchEnum matchId, int stage, const std::function<bool(MatchBase&)>& fits,
                                int experience = kChampion) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().age = 30;
    return Samples::Year(matchId, stage, experience, fits);
}

// The end of an event that is as the picture wants it.
Champion End(ConfMatchEnum matchId, int stage, const std::function<bool(const VONomalChampionData&)>& fits,
             int experience = kChampion) {
    Champion end;
    Year(
        matchId, stage,
        [&](const MatchBase& season) {
            for (const Event& event : season.schedules) {
                if (!event->battleDatas.back()->players.contains(FastLink::RoleId())) continue;
                end = std::make_shared<VONomalChampionData>(Samples::Shown(event));
                if (fits(*end)) return true;
            }
            return false;
        },
        experience);
    return end;
}
// With the user's golfer on the first page.
bool HasPlayOff(const VONomalChampionData& end) {
    const auto& rows = end.ChampionItemDataList;
    return end.Champion->PlayOff &&
           std::any_of(rows.begin(), rows.begin() + 5, [](const auto& row) { return row->IsMine; });
}

std::shared_ptr<NormalChampionPlayOffUIProperties> PlayOff(std::size_t golfers, std::size_t holes) {
    std::shared_ptr<NormalChampionPlayOffUIProperties> card;
    End(Tier_S, 1, [&](const VONomalChampionData& end) {
        card = std::static_pointer_cast<NormalChampionPlayOffUIProperties>(end.Champion->PlayOff);
        return card && card->Golfers.size() == golfers && card->Golfers.front()->Holes.size() == holes;
    });
    card->Golfers.front()->IsMine = true;
    card->Golfers.front()->Name = kWideName;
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
        return End(
            Tier_S, 2,
            [](const auto& end) {
                const auto& rows = end.ChampionItemDataList;
                const auto line = std::ranges::find_if(rows, &RankItemData::IsTitle);
                return line != rows.end() && std::any_of(line - 3, line + 3, [](const auto& row) {
                           return row->IsMine;
                       });  // just made it, or not
            },
            kOneOfMany);
    });
    Samples::Add("NormalChampionUI:major", [] { return End(The_Masters, 1, [](const auto&) { return true; }); });
    Samples::Add("NormalChampionUI:cup", [] { return End(P_CUP, 1, [](const auto&) { return true; }); });
    Samples::Add("NormalChampionPlayOffUI", [] { return PlayOff(2, 1); });
    Samples::Add("NormalChampionPlayOffUI:four", [] { return PlayOff(4, 3); });
    const auto tier = [] { return Year(Tier_S, 2, [](MatchBase& season) { return HasPlayer(season); }); };
    Samples::Add("BonusPoolUI", [=] { return std::make_shared<VOBonusPoolData>(*tier()); });
    Samples::Add(
        "MatchEndResultUI",
        [=] {
            const auto season = tier();
            for (const ConfMatchEnum major : {The_Masters, BGA, The_Players}) Samples::Over(major);
            const auto data = std::make_shared<VOMatchEndData>(*season);
            data->SeasonRank = 12;  // nobody is asked for a review
            data->WorldRank = 31;
            data->SmallMatchDataList[2]->Bonus = 2160000;
            return data;
        },
        3);
}
