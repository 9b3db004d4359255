// What the prompts of the walk look like.
#include "career/flow/PromptData.h"
#include "career/flow/screens/FlowScreens.h"
#include "core/TimeUtils.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "ui/common/Samples.h"

namespace {
ScreenPropertiesPtr CoolDown(int age) {
    Samples::MakeGolfer();
    FastLink::RoleMiniData().age = age;
    FastLink::RoleData().cdTime[age] = TimeUtils::UTCNowByStartup() + TimeSpan::FromSeconds(299);
    return nullptr;
}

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

ScreenPropertiesPtr Wish(int targetId, SeasonTargetUIProperties::Verdict verdict) {
    TargetData target;
    target.targetId = targetId;
    return std::make_shared<SeasonTargetUIProperties>(target, verdict);
}
ScreenPropertiesPtr Life(const std::vector<int>& events) {
    Samples::MakeGolfer();
    return std::make_shared<VORandomChoseData>(events, false);
}
}  // namespace

void RegisterFlowSamples() {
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
    Samples::Add("RandomChoseUI:two", [] { return Life({1002, 1003}); });
    Samples::Add("MatchCdUI", [] { return CoolDown(19); });
    Samples::Add("MatchCdUI:late", [] { return CoolDown(30); });
    Samples::Add("LeaguePromoteRegUI", [] { return SignUp("QUALIFYING", 1001, 156, 40, true); });
    Samples::Add("LeaguePromoteRegUI:closed",
                 [] { return SignUp("Copper Pin Tour to Silver Pin Tour", 1002, 75, 25, false); });
}
