#include "services/OutsideServices.h"

#include "core/GolfDebug.h"

void FirebaseManager::InitFirebase() { GolfDebug::Log("FirebaseManager , InitFirebase"); }
void AppsFlyerManager::InitAppsFlyer() { GolfDebug::Log("AppsFlyerManager , InitAppsFlyer"); }
void FaceBookManager::InitFaceBook() { GolfDebug::Log("FaceBookManager , InitFaceBook"); }
void GooglePlayManager::OpenGooglePlayReview() { GolfDebug::Log("GooglePlayManager , OpenGooglePlayReview"); }
bool EmailManager::HasEmailUnread() { return false; }
