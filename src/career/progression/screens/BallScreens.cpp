// Registers the ball screens and their previews.
#include "career/progression/screens/BallBagOpenUI.h"
#include "career/progression/screens/ChangeBallUI.h"
#include "career/progression/screens/ProgressionScreens.h"
#include "data/conf/ConfItemEnums.h"
#include "engine/template/Templates.h"
#include "facade/Belongings.h"
#include "facade/RewardUtil.h"
#include "ui/common/ScreenPreviews.h"

// The previews write to the golfer's real belongings through the ball manager, then open the
// screen on that state.
void RegisterBallScreens() {
    Templates::Add<ChangeBallUI>();
    Templates::Add<ChangeBallItem>();
    Templates::Add<BallBagOpenUI>();

    const auto addPreview = [](const char* name, ConfGolfBallEnum usedBall) {
        // Captures usedBall by value because the preview runs after addPreview has returned.
        ScreenPreviews::Add(name, [usedBall] {
            ScreenPreviews::CreateGolferIfMissing();
            GameLogic::Ball().AddBall(ConfGolfBallEnum::DurableTour, 12);
            GameLogic::Ball().AddBall(ConfGolfBallEnum::WindResist, 3);
            // For a golfer who had none, the row shows this count with separators, as in
            // 12,345,678, and the heap picture. The 3 balls above stay below the heap limit of 10.
            GameLogic::Ball().AddBall(ConfGolfBallEnum::Sand, 12'345'678);
            // Comes after the balls are added, so a special ball is owned by the time it is put to
            // use.
            GameLogic::Ball().ChangeBall(usedBall);
            return nullptr;
        });
    };
    addPreview("ChangeBallUI", ConfGolfBallEnum::WindResist);
    addPreview("ChangeBallUI:plain", ConfGolfBallEnum::Normal);
    ScreenPreviews::Add(
        "BallBagOpenUI",
        [] {
            return std::make_shared<BallBagOpenUIProperties>(
                RewardUtil::StrToRewardList("7:7002:2|7:7004:1|7:7005:12|1:2:15"), nullptr);
        },
        3);
}
