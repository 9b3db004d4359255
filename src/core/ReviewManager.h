// Asks the player for a store review: at most once for each occasion, and never again after a yes.
#pragma once

#include <vector>

#include "core/Singleton.h"

class ReviewManager : public Singleton<ReviewManager> {
public:
    void SaveTrigShopReviewByDraftEnd() { isNeedTrigShopReviewByDraftEnd = true; }
    void SaveTrigShopReviewByHonourMVP(const std::vector<int>& hids);  // when they hold the personal college title
    void CheckTrigShopReview();                                        // fires what was marked
    void TrigShopReview();                                             // opens the rating window
    void ShopReviewDevice();                                           // the player said yes

private:
    bool isNeedTrigShopReviewByDraftEnd = false;
    bool isNeedTrigShopReviewByHonourMVP = false;
};
