#include "ui/common/screens/ReviewRateUI.h"

#include "core/ReviewManager.h"
#include "engine/base/Preferences.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/UIController.h"

void ReviewRateUI::AddListeners() {
    On(closeBtn, [this] { Answer(1); });
    On(likeBtn, [this] {
        Answer(99);
        ReviewManager::Instance().ShopReviewDevice();
    });
    On(dislikeBtn, [this] { Answer(99); });
}

// Above 1 in all, the player is not asked again: one answer, or two closings.
void ReviewRateUI::Answer(int weight) {
    constexpr const char* kAnswers = "Golf_ReviewRate";
    UIUtil::PlayClick();
    UIController::Instance().CloseWindow<ReviewRateUI>();
    Preferences::SetInt(kAnswers, Preferences::GetInt(kAnswers) + weight);
}
