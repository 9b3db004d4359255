// Asks the player for a review in the store: at most once for each occasion, and never again once they have agreed.
#pragma once

#include <vector>

#include "core/Singleton.h"

class ReviewManager : public Singleton<ReviewManager> {
public:
    void SaveTrigShopReviewByDraftEnd() { isNeedTrigShopReviewByDraftEnd = true; }
    void SaveTrigShopReviewByHonourMVP(const std::vector<int>& hids);  // if `hids` has the personal college title
    void CheckTrigShopReview();                                        // asks if there was such an occasion
    void TrigShopReview();                                             // opens the rating window
    void ShopReviewDevice();                                           // call this when the player agrees

private:
    bool isNeedTrigShopReviewByDraftEnd = false;
    bool isNeedTrigShopReviewByHonourMVP = false;
};
