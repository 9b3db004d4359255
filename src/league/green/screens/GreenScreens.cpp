/*
 * Makes the screens, cells and helper components of the green challenge known to the engine,
 * through Templates or Classes, and then registers their previews. It also gives LG::Match() the
 * function that shows green rewards, which connects the match logic to the UI.
 */
#include "league/green/screens/GreenScreens.h"

#include <proto/proto_match_green.pb.h>

#include "engine/template/Templates.h"
#include "league/LG.h"
#include "league/green/screens/LGGreenChallengeEndUI.h"
#include "league/green/screens/LGGreenChallengeEnterUI.h"
#include "league/green/screens/LGGreenChallengeUI.h"
#include "league/screens/LeagueRewards.h"

void RegisterGreenChallengeScreens() {
    Templates::Add<LGGreenChallengeUI>();
    Templates::Add<LGGreenChallengeRankItem>();
    Classes::Add<LGGreenChallengeRankOSA>();
    Templates::Add<LGGreenChallengeBallItem>();
    Templates::Add<LGGreenChallengeEnterUI>();
    Templates::Add<LGGreenChallengeEndUI>();
    Classes::Add<GreenGuideCell>();
    Classes::Add<GreenTuningPanel>();
    Classes::Add<GreenOpening>();
    Classes::Add<GreenChallengeView>();
    Classes::Add<GreenChallengeController>();
    Classes::Add<GreenChallengeDragInput>();
    Classes::Add<GreenChallengeAudio>();
    // Captures nothing, so it stays valid whichever screens are open or destroyed when rewards
    // arrive.
    LG::Match().ShowGreenRewards = [](const proto::MatchGreenRewardResp& reply) {
        UIUtil::ShowRewards(reply.rewards());
    };
    RegisterGreenChallengeScreenPreviews();
    RegisterGreenChallengeEntryScreenPreviews();
}
