// Opens the store's page when the player agrees to write a review. The question itself comes from
// UIUtil::AskForReview; the game doesn't use the functions below that ask after certain occasions.
#pragma once

#include <vector>

#include "core/Singleton.h"

class ReviewManager : public Singleton<ReviewManager> {
public:
    void SaveTrigShopReviewByDraftEnd() { isNeedTrigShopReviewByDraftEnd = true; }
    void SaveTrigShopReviewByHonourMVP(const std::vector<int>& hids);  // if `hids` has the personal college title
    void CheckTrigShopReview();  // asks after the first such occasion of each kind
    void TrigShopReview();       // opens the rating window, unless the player has agreed before
    void ShopReviewDevice();     // call this when the player agrees

private:
    bool isNeedTrigShopReviewByDraftEnd = false;
    bool isNeedTrigShopReviewByHonourMVP = false;
};
