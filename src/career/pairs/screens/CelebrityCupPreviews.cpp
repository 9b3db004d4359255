// Sample celebrity cups for previews of the screens: before the invitation, between rounds, and finished.
#include "career/pairs/screens/CelebrityCupScreens.h"
#include "career/pairs/screens/CrossStarHolesGradeUI.h"
#include "career/pairs/screens/CrossStarInviteResultUI.h"
#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "career/pairs/screens/CrossStarUI.h"
#include "core/TimeUtils.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/SideCompetitions.h"
#include "facade/Training.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using GameLogic::Celebrity;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWWWWWWWWWW";

// This is a reference into the role data, so whatever a preview writes through it changes the
// loaded role itself.
CelebrityMatch& Cup() { return FastLink::RoleData().matchData.celebrityMatch; }

// A cup that is open for invitations. Each celebrity favours the golfer to a different degree, and the gift's gauge is
// 60 % full.
void OpenCup() {
    // The golfer has to exist before the lines below write to its data.
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleData().status = 70;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility::Create(id, 120);
    // Clears what an earlier preview left behind. The gauge is set after this line, because the
    // reset would wipe it.
    Cup() = {};
    Cup().shaftMaster = 60;
    Celebrity().InitMatch([] {});
    int favor = 0;
    // Steps of 13 modulo 101 keep the values from 0 to 100 and spread them out: 0, 13, 26 and so
    // on up to 91, then 104 % 101 = 3.
    for (auto& [id, value] : Cup().playerFavor) value = favor++ * 13 % 101;
}

// Plays `rounds` rounds of a cup, after which the player's pair is still in it or, with `isOut`, has just been
// eliminated.
std::shared_ptr<MatchSchedule> PlayRounds(int rounds, bool isOut = false) {
    // A round cannot be told how to end, so each try opens a new cup and plays it, until one ends
    // as asked.
    for (;;) {
        OpenCup();
        // The partner is the third golfer in the list, which OpenCup has prepared through
        // InitMatch.
        Celebrity().SelectTeammate(Celebrity().GetPlayerDataList()[2].playerId);
        std::shared_ptr<MatchSchedule> lastRound;
        bool wasStillIn = true;
        for (int i = 0; i < rounds; ++i) {
            // This is read before Next, so after the loop it tells whether the pair was still in
            // when the last round began.
            wasStillIn = !Celebrity().IsPlayerEliminated();
            lastRound = Celebrity().Next();
        }
        // With two rounds and isOut, a pair eliminated in round 1 is rejected, as wasStillIn is
        // false by then, and one eliminated in round 2 is accepted. With no rounds the result is
        // null.
        if (wasStillIn && Celebrity().IsPlayerEliminated() == isOut) return lastRound;
    }
}

ScreenPropertiesPtr MakeInviteAnswer(bool hasAccepted) {
    OpenCup();
    auto answer = std::make_shared<CrossStarInviteResultUIProperties>();
    answer->selectTeammateData = Celebrity().GetPlayerDataList()[5];
    answer->isInviteSuccess = hasAccepted;
    return answer;
}

// Plays first rounds until one contains an offer with cardCount cards. The count must be one that
// offers can really have, or the search does not end.
ScreenPropertiesPtr MakeCardOffer(std::size_t cardCount) {
    for (;;) {
        const auto holes = std::make_shared<VOCrossStarHolesGradeData>(PlayRounds(1));
        // TakeCardOffer counts holes from 1, and a hole without an offer gives a null result.
        for (int hole = 1; hole <= 18; ++hole) {
            const auto offer = holes->TakeCardOffer(hole);
            if (offer && offer->cards.size() == cardCount) return offer;
        }
    }
}

ScreenPropertiesPtr MakePrize(bool hasWon) {
    // A winner is still in after all four rounds. A loser goes out in round 2, and the loop below
    // plays the remaining rounds without the pair, so that the cup is finished before Settle.
    PlayRounds(hasWon ? 4 : 2, !hasWon);
    while (Celebrity().GetFinishSchedule() < 4) Celebrity().Next();
    auto prize = std::make_shared<CrossStarObtainItemsUIProperties>();
    // The result of Settle is dereferenced unchecked, so this relies on the cup being finished.
    prize->result = *Celebrity().Settle();
    return prize;
}
}  // namespace

void RegisterCelebrityCupScreenPreviews() {
    // The comma runs OpenCup first and then returns null: the screen gets no properties and
    // depends on the cup that was just prepared.
    ScreenPreviews::Add("CrossStarUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarUI:soon", [] {
        OpenCup();
        // The cup starts in 100 hours, which is 4 days and 4 hours ahead.
        Cup().startDate = TimeUtils::ServerDate().AddSeconds(100 * 3600);
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarUI:in", [] { return PlayRounds(1), nullptr; });
    ScreenPreviews::Add("CrossStarUI:out", [] { return PlayRounds(1, true), nullptr; });
    // With zero rounds the partner is chosen but nothing has been played yet.
    ScreenPreviews::Add("CrossStarUI:tee", [] { return PlayRounds(0), nullptr; });
    ScreenPreviews::Add("CrossStarConditionUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarInviteResultUI", [] { return MakeInviteAnswer(true); });
    ScreenPreviews::Add("CrossStarInviteResultUI:no", [] { return MakeInviteAnswer(false); });

    ScreenPreviews::Add("CrossStarSpiderUI", [] { return PlayRounds(2), nullptr; });
    for (const int rounds : {0, 1, 4}) {
        ScreenPreviews::Add("CrossStarSpiderUI:" + std::to_string(rounds), [rounds] {
            PlayRounds(rounds);
            // A row of wide letters shows whether the layout has room for a long name.
            FastLink::RoleMiniData().name = kWideName;
            return nullptr;
        });
    }
    ScreenPreviews::Add(
        "CrossStarHolesGradeUI",
        [] {
            const auto round = PlayRounds(1);
            // Every card offer to the player's golfer gets a choice before the screen's properties
            // are built from the round.
            for (auto& offer : round->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas) offer.choose = 1;
            FastLink::RoleMiniData().name = kWideName;
            return std::make_shared<VOCrossStarHolesGradeData>(round);
        },
        9);
    ScreenPreviews::Add("CrossStarRogueSelectUI", [] { return MakeCardOffer(3); });
    ScreenPreviews::Add("CrossStarRogueSelectUI:two", [] { return MakeCardOffer(2); });

    ScreenPreviews::Add("CrossStarRewardUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarObtainItemsUI", [] { return MakePrize(true); });
    ScreenPreviews::Add("CrossStarObtainItemsUI:lost", [] { return MakePrize(false); });
    ScreenPreviews::Add("CrossStarGiftUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarGiftUI:full", [] {
        OpenCup();
        // This replaces the 60 from OpenCup, so it has to follow that call.
        Cup().shaftMaster = 100;
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarRecordUI", [] {
        OpenCup();
        int cup = 0;
        for (const PlayerData& player : Celebrity().GetPlayerDataList()) {
            // The second value runs through 1, 2, 4, 8 and 16 and then repeats, as % binds tighter
            // than <<. The dates are three days apart: 4 January, 7 January and so on.
            Cup().recordDatas.push_back({player.playerId, 1 << cup % 5, Date(2026, 1, 4).AddDays(3 * cup)});
            ++cup;
        }
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarRecordUI:empty", [] { return OpenCup(), nullptr; });
}
