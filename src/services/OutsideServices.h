// The outside services that get events from the game: attribution (AppsFlyerManager), analytics (FirebaseManager) and
// social (FaceBookManager); and the store's page for reviews. Each class decides which events it sends, and under which
// names. So far nothing leaves the machine: the events are written to Reports/events.txt in the data folder.
#pragma once

#include <string>

struct AdInfo;
struct PurchaseData;

struct AppsFlyerManager {
    static void InitAppsFlyer();
    static void LogLogin();  // sends the event only once per run
    static void LogPay(const PurchaseData& purchaseData);
    static void LogShowAds(int adCount);  // sends an event only for the 10th, 20th ... 100th video
    static void LogAdRevenue(double revenue, const std::string& revenuePrecision);
    static void TrackStep(int step);
};

struct FirebaseManager {
    static void InitFirebase();           // crashes leave a report from this call on
    static void LogStagePass(int count);  // sends an event only for the first eight stages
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
    static void OpenGooglePlayReview();  // opens Settings::storePage, if it is set
};
