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
}  // namespace

void RegisterFlowSamples() {
    Samples::Add("MatchCdUI", [] { return CoolDown(19); });
    Samples::Add("MatchCdUI:late", [] { return CoolDown(30); });
    Samples::Add("LeaguePromoteRegUI", [] { return SignUp("QUALIFYING", 1001, 156, 40, true); });
    Samples::Add("LeaguePromoteRegUI:closed",
                 [] { return SignUp("Copper Pin Tour to Silver Pin Tour", 1002, 75, 25, false); });
}
