// Opens the store's page when the player agrees to write a review. UIUtil::AskForReview asks for one. The functions
// below that ask after a draft or a title are not used by the game.
#pragma once

#include <vector>

#include "core/Singleton.h"

class ReviewManager : public Singleton<ReviewManager> {
public:
    void SaveTrigShopReviewByDraftEnd() { isNeedTrigShopReviewByDraftEnd = true; }
    // Does nothing unless the honours `hids` include the golfer's own title in college (CHAMPION_CGL_PERSONAL).
    void SaveTrigShopReviewByHonourMVP(const std::vector<int>& hids);
    void CheckTrigShopReview();  // opens the rating window after the first draft, and after the first college title
    void TrigShopReview();       // opens the rating window, unless the player has agreed before
    void ShopReviewDevice();     // called when the player agrees to write a review

private:
    bool isNeedTrigShopReviewByDraftEnd = false;
    bool isNeedTrigShopReviewByHonourMVP = false;
};
