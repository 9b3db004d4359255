// Sample celebrity cups for previews of the screens: before the invitation, between rounds, and finished.
#include "career/pairs/screens/CelebrityCupScreens.h"
#include "career/pairs/screens/CrossStarHolesGradeUI.h"
#include "career/pairs/screens/CrossStarInviteResultUI.h"
#include "career/pairs/screens/CrossStarObtainItemsUI.h"
#include "career/pairs/screens/CrossStarUI.h"
#include "core/TimeUtils.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/GameLogic.h"
#include "ui/common/ScreenPreviews.h"

namespace {
using GameLogic::Celebrity;
constexpr const char* kWideName = "WWWWWWWWWWWWWWWWWWWWWWWW";

CelebrityMatch& Cup() { return FastLink::RoleData().matchData.celebrityMatch; }

// A cup that is open for invitations. Each celebrity favours the golfer to a different degree, and the gift's gauge is
// 60 % full.
void OpenCup() {
    ScreenPreviews::CreateGolferIfMissing();
    FastLink::RoleMiniData().style = ConfPlayStyleEnum::BALANCED;
    FastLink::RoleData().status = 70;
    GameLogic::Ability().InitData(0);
    for (auto& [id, ability] : FastLink::RoleData().abilityDic) ability = UserAbility::Create(id, 120);
    Cup() = {};
    Cup().shaftMaster = 60;
    Celebrity().InitMatch([] {});
    int favor = 0;
    for (auto& [id, value] : Cup().playerFavor) value = favor++ * 13 % 101;
}

// Plays `rounds` rounds of a cup, after which the player's pair is still in it or, with `isOut`, has just been
// eliminated.
std::shared_ptr<MatchSchedule> Play(int rounds, bool isOut = false) {
    for (;;) {
        OpenCup();
        Celebrity().SelectTeammate(Celebrity().GetPlayerDataList()[2].playerId);
        std::shared_ptr<MatchSchedule> last;
        bool isIn = true;
        for (int i = 0; i < rounds; ++i) {
            isIn = !Celebrity().IsPlayerEliminated();
            last = Celebrity().Next();
        }
        if (isIn && Celebrity().IsPlayerEliminated() == isOut) return last;
    }
}

ScreenPropertiesPtr Answer(bool isYes) {
    OpenCup();
    auto answer = std::make_shared<CrossStarInviteResultUIProperties>();
    answer->selectTeammateData = Celebrity().GetPlayerDataList()[5];
    answer->isInviteSuccess = isYes;
    return answer;
}

ScreenPropertiesPtr Cards(std::size_t count) {
    for (;;) {
        const auto reveal = std::make_shared<VOCrossStarHolesGradeData>(Play(1));
        for (int hole = 1; hole <= 18; ++hole) {
            const auto offer = reveal->ExtractCardOffer(hole);
            if (offer && offer->cards.size() == count) return offer;
        }
    }
}

ScreenPropertiesPtr Prize(bool isWon) {
    Play(isWon ? 4 : 2, !isWon);
    while (Celebrity().GetFinishSchedule() < 4) Celebrity().Next();
    auto won = std::make_shared<CrossStarObtainItemsUIProperties>();
    won->result = *Celebrity().Settle();
    return won;
}
}  // namespace

void RegisterCelebrityCupScreenPreviews() {
    ScreenPreviews::Add("CrossStarUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarUI:soon", [] {
        OpenCup();
        Cup().startDate = TimeUtils::ServerDate().AddSeconds(100 * 3600);
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarUI:in", [] { return Play(1), nullptr; });
    ScreenPreviews::Add("CrossStarUI:out", [] { return Play(1, true), nullptr; });
    ScreenPreviews::Add("CrossStarUI:tee", [] { return Play(0), nullptr; });
    ScreenPreviews::Add("CrossStarConditionUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarInviteResultUI", [] { return Answer(true); });
    ScreenPreviews::Add("CrossStarInviteResultUI:no", [] { return Answer(false); });

    ScreenPreviews::Add("CrossStarSpiderUI", [] { return Play(2), nullptr; });
    for (const int rounds : {0, 1, 4}) {
        ScreenPreviews::Add("CrossStarSpiderUI:" + std::to_string(rounds), [rounds] {
            Play(rounds);
            FastLink::RoleMiniData().name = kWideName;
            return nullptr;
        });
    }
    ScreenPreviews::Add(
        "CrossStarHolesGradeUI",
        [] {
            const auto round = Play(1);
            for (auto& offer : round->battleDatas.front()->players[FastLink::RoleId()].roguelikeDatas) offer.choose = 1;
            FastLink::RoleMiniData().name = kWideName;
            return std::make_shared<VOCrossStarHolesGradeData>(round);
        },
        9);
    ScreenPreviews::Add("CrossStarRogueSelectUI", [] { return Cards(3); });
    ScreenPreviews::Add("CrossStarRogueSelectUI:two", [] { return Cards(2); });

    ScreenPreviews::Add("CrossStarRewardUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarObtainItemsUI", [] { return Prize(true); });
    ScreenPreviews::Add("CrossStarObtainItemsUI:lost", [] { return Prize(false); });
    ScreenPreviews::Add("CrossStarGiftUI", [] { return OpenCup(), nullptr; });
    ScreenPreviews::Add("CrossStarGiftUI:full", [] {
        OpenCup();
        Cup().shaftMaster = 100;
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarRecordUI", [] {
        OpenCup();
        int cup = 0;
        for (const PlayerData& player : Celebrity().GetPlayerDataList()) {
            Cup().recordDatas.push_back({player.playerId, 1 << cup % 5, Date(2026, 1, 4).AddDays(3 * cup)});
            ++cup;
        }
        return nullptr;
    });
    ScreenPreviews::Add("CrossStarRecordUI:empty", [] { return OpenCup(), nullptr; });
}
