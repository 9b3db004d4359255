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

// Adds `weight` to those of earlier answers. When the sum exceeds 1, the player is not asked again: after a yes or no,
// or after closing the question twice.
void ReviewRateUI::Answer(int weight) {
    constexpr const char* kAnswersPreference = "Golf_ReviewRate";
    UIUtil::PlayClick();
    UIController::Instance().CloseWindow<ReviewRateUI>();
    Preferences::SetInt(kAnswersPreference, Preferences::GetInt(kAnswersPreference) + weight);
}
