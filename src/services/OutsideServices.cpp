/*
 * Turns game events into lines of text, one per event, which begin with a service and an event
 * name followed by key=value pairs. The three event classes end in SendEvent, and they share the
 * helpers that decide which ad counts, stage counts and revenues are worth an event, so the
 * services agree on them. Counts come from the caller; the flag in LogLogin is the one thing
 * remembered here. The store's page takes another path: it is opened as a URL if the settings name
 * one.
 */
#include "services/OutsideServices.h"

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "services/AdInfo.h"
#include "services/BuglyLogManager.h"
#include "services/CrashReport.h"
#include "services/PurchaseData.h"
#include "services/Settings.h"

namespace {
constexpr const char *kAttribution = "attribution", *kAnalytics = "analytics", *kSocial = "social";

using Parameter = std::pair<const char*, FormatValue>;

// Builds the line in the order of the parameters: TrackStep(3) gives "attribution af_step step=3".
void SendEvent(const char* service, const std::string& event, std::initializer_list<Parameter> parameters = {}) {
    std::string line = std::string(service) + " " + event;
    for (const auto& [key, value] : parameters) {
        line.append(" ").append(key).append("=");
        value.AppendTo(line);
    }
    constexpr std::int64_t kMaxFileBytes = 5'000'000;
    // A line break inside a value would split the event in two, so it becomes a space before the
    // real one is added.
    Files::Append(Files::DataFolder() + "/Reports/events.txt", Replace(line, "\n", " ") + "\n", kMaxFileBytes);
}

// The amount in a price such as "$4.99": the text after the first "$", up to the next one. None without a "$".
std::optional<std::string> ParseDollars(const std::string& price) {
    const auto dollarSign = price.find('$');
    if (dollarSign == price.npos) return std::nullopt;
    // Without a second "$", find returns npos and the length is huge, which substr cuts at the end
    // of the text: "US$4.99" gives "4.99". For "$1$2" the length is 2 - 0 - 1 = 1, which gives
    // "1".
    return price.substr(dollarSign + 1, price.find('$', dollarSign + 1) - dollarSign - 1);
}

void SendAdMilestone(const char* service, int count) {
    // The lower bound is needed because 0 is divisible by 10, too. A count of 20 sends
    // show_ads_20; 25 and 110 send nothing.
    if (count >= 10 && count <= 100 && count % 10 == 0) SendEvent(service, "show_ads_" + std::to_string(count));
}

void SendPassedStage(const char* service, int count) {
    if (count >= 1 && count <= 8) SendEvent(service, "stage_pass_" + std::to_string(count));
}

// Drops revenue of zero or less, and any precision other than these three words, which must match
// exactly.
bool IsRealRevenue(double revenue, const std::string& precision) {
    return revenue > 0 && (precision == "publisher_defined" || precision == "exact" || precision == "estimated");
}
}  // namespace

// ── attribution ──

void AppsFlyerManager::InitAppsFlyer() { GolfDebug::Log("AppsFlyerManager , InitAppsFlyer"); }

void AppsFlyerManager::LogLogin() {
    static bool isSendLogLogin = false;
    // exchange returns the old value while it sets the flag, so the first call sees false and
    // sends, and later ones see true.
    if (!std::exchange(isSendLogLogin, true)) SendEvent(kAttribution, "af_login");
}

void AppsFlyerManager::LogPay(const PurchaseData& purchaseData) {
    const auto revenue = ParseDollars(purchaseData.price);
    // The currency below is fixed to USD, so a price without a dollar sign is not reported at all.
    if (!revenue) return;
    SendEvent(kAttribution, "af_purchase",
              {{"af_currency", "USD"},
               {"af_revenue", *revenue},
               {"af_quantity", 1},
               {"af_content_type", purchaseData.purchaseConfigId}});
}

void AppsFlyerManager::LogShowAds(int adCount) { SendAdMilestone(kAttribution, adCount); }

void AppsFlyerManager::LogAdRevenue(double revenue, const std::string& revenuePrecision) {
    if (IsRealRevenue(revenue, revenuePrecision))
        SendEvent(kAttribution, "max_ad_impression", {{"value", revenue}, {"af_revenue", revenue}});
}

void AppsFlyerManager::TrackStep(int step) { SendEvent(kAttribution, "af_step", {{"step", step}}); }

// ── analytics and crash reports ──

void FirebaseManager::InitFirebase() {
    GolfDebug::Log("FirebaseManager , InitFirebase");
    // Started before the system information is logged, so that a crash during that step leaves a
    // report as well.
    CrashReport::Start();
    BuglyLogManager::LogSystemInfo();
}

void FirebaseManager::LogStagePass(int count) { SendPassedStage(kAnalytics, count); }
void FirebaseManager::LogPlayerRetire() { SendEvent(kAnalytics, "player_retire"); }
void FirebaseManager::LogShowAds(int adCount) { SendAdMilestone(kAnalytics, adCount); }

void FirebaseManager::LogPay(const PurchaseData& purchaseData) {
    // logStr is the end of the event's name, so a product without one has no event here.
    if (!IsBlank(purchaseData.logStr)) SendEvent(kAnalytics, "pay_" + purchaseData.logStr);
}

void FirebaseManager::LogAdRevenue(double revenue, const std::string& revenuePrecision) {
    if (IsRealRevenue(revenue, revenuePrecision))
        SendEvent(kAnalytics, "ads_revenue", {{"value", revenue}, {"currency", "USD"}});
}

// Not filtered by IsRealRevenue: an impression counts even when its revenue is 0 or only roughly
// known.
void FirebaseManager::LogAdImpression(const AdInfo& adInfo) {
    SendEvent(kAnalytics, "ad_impression",
              {{"ad_platform", "own"},
               {"ad_source", adInfo.networkName},
               {"ad_unit_name", adInfo.adUnitId},
               {"ad_format", adInfo.adFormat},
               {"value", adInfo.revenue},
               {"currency", "USD"}});
}

// ── social ──

void FaceBookManager::InitFaceBook() { GolfDebug::Log("FaceBookManager , InitFaceBook"); }
void FaceBookManager::LogStagePass(int count) { SendPassedStage(kSocial, count); }
void FaceBookManager::LogPlayerRetire() { SendEvent(kSocial, "player_retire"); }

void FaceBookManager::LogPay(const PurchaseData& purchaseData) {
    if (IsBlank(purchaseData.logStr)) return;
    // Sent before the price is read, so a price without a usable amount costs only the second
    // event: "$4.99" sends both, the second with amount 4.99.
    SendEvent(kSocial, "pay_" + purchaseData.logStr);
    float amount = 0;
    if (TryParse(ParseDollars(purchaseData.price).value_or(""), amount)) {
        SendEvent(kSocial, "purchase", {{"amount", amount}});
    } else {
        GolfDebug::LogWarning("FaceBookManager , LogPay , error = no amount in the price of ",
                              purchaseData.purchaseConfigId);
    }
}

void FaceBookManager::LogAdRevenue(double revenue, const std::string& revenuePrecision) {
    if (IsRealRevenue(revenue, revenuePrecision))
        SendEvent(kSocial, "ads_revenue", {{"value", revenue}, {"currency", "USD"}});
}

// ── the store's page ──

void GooglePlayManager::OpenGooglePlayReview() {
    const std::string& page = TheSettings().storePage;
    // Without a page there is nothing to open, so the request is written as an event instead.
    page.empty() ? SendEvent("store", "review") : Device::OpenUrl(page);
}
