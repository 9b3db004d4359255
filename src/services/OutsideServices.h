// The outside services that hear of what happens in the game: attribution (AppsFlyerManager), analytics
// (FirebaseManager) and social (FaceBookManager), and the store's page for reviews. Each front fixes the names of its
// events and which of them go out. Our own stand behind them: what they get is in Reports/events.txt of the data
// folder.
#pragma once

#include <string>

struct AdInfo;
struct PurchaseData;

struct AppsFlyerManager {
    static void InitAppsFlyer();
    static void LogLogin();  // once in a run
    static void LogPay(const PurchaseData& purchaseData);
    static void LogShowAds(int adCount);  // 10, 20 ... 100 of them
    static void LogAdRevenue(double revenue, const std::string& revenuePrecision);
    static void TrackStep(int step);
};

struct FirebaseManager {
    static void InitFirebase();           // from here on a crash leaves its report
    static void LogStagePass(int count);  // the first eight
    static void LogPlayerRetire();
    static void LogShowAds(int adCount);
    static void LogPay(const PurchaseData& purchaseData);
    static void LogAdRevenue(double revenue, const std::string& revenuePrecision);
    static void LogAdImpression(const AdInfo& adInfo);
};

struct FaceBookManager {
    static void InitFaceBook();
    static void LogStagePass(int count);
    static void LogPlayerRetire();
    static void LogPay(const PurchaseData& purchaseData);
    static void LogAdRevenue(double revenue, const std::string& revenuePrecision);
};

struct GooglePlayManager {
    static void OpenGooglePlayReview();  // the settings' page of the store
};
