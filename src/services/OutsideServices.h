// The start of each outside service that the game talks to, and the few things asked of them directly.
#pragma once

struct FirebaseManager {
    static void InitFirebase();
};
struct AppsFlyerManager {
    static void InitAppsFlyer();
};
struct FaceBookManager {
    static void InitFaceBook();
};
struct GooglePlayManager {
    static void OpenGooglePlayReview();
};
struct EmailManager {
    static bool HasEmailUnread();
};
