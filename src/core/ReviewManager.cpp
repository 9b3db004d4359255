/*
 * Decides when the rating window may open. Events only set a flag, CheckTrigShopReview later
 * consumes it, and saved preferences keep a used occasion, or the whole request after consent,
 * from coming back.
 */
#include "core/ReviewManager.h"

#include <algorithm>
#include <utility>

#include "core/AppCallbacks.h"
#include "core/GolfDebug.h"
#include "engine/base/Preferences.h"

namespace {
constexpr int CHAMPION_CGL_PERSONAL = 4;
constexpr const char* kReviewNeededKey = "NeedShowStoreReview";

bool MarkIfFirstTime(const char* key) {
    if (Preferences::GetInt(key) != 0) return false;
    Preferences::SetInt(key, 1);
    return true;
}
}  // namespace

void ReviewManager::SaveTrigShopReviewByHonourMVP(const std::vector<int>& hids) {
    if (std::count(hids.begin(), hids.end(), CHAMPION_CGL_PERSONAL)) isNeedTrigShopReviewByHonourMVP = true;
}

void ReviewManager::CheckTrigShopReview() {
    // The exchange stands first, so the flag is cleared even when this occasion was used up
    // before.
    if (std::exchange(isNeedTrigShopReviewByDraftEnd, false) && MarkIfFirstTime("TrigShopReviewByDraftEnd"))
        TrigShopReview();
    if (std::exchange(isNeedTrigShopReviewByHonourMVP, false) && MarkIfFirstTime("TrigShopReviewByHonourMVP"))
        TrigShopReview();
}

void ReviewManager::TrigShopReview() {
    // A preference that was never saved counts as 1, so the first request opens the window.
    if (Preferences::GetInt(kReviewNeededKey, 1) == 1) {
        TheAppCallbacks().OpenReviewRateUI();
    } else {
        GolfDebug::Log("曾经显示过评价弹窗，跳过");
    }
}

void ReviewManager::ShopReviewDevice() {
    GolfDebug::Log("拉起Android系统的 GooglePlay 评价弹窗");
    try {
        TheAppCallbacks().OpenGooglePlayReview();
    } catch (const std::exception& ex) {
        GolfDebug::LogWarning("GameManager , ShopReviewDevice , ex = ", ex.what());
    }
    // Runs after a caught exception too, so a failed call also ends further requests.
    Preferences::SetInt(kReviewNeededKey, 0);
}
