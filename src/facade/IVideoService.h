// A service that shows videos for a reward: the local one or a platform's. `adUnitId` is the service's id for the ad
// placement (Settings::adUnit).
#pragma once

#include <functional>

#include "services/AdInfo.h"

// The service may call these functions on any thread.
struct VideoEvents {
    std::function<void()> OnInitialized;
    std::function<void()> OnLoaded;
    std::function<void(const std::string& error)> OnLoadFailed;
    std::function<void()> OnDisplayed, OnHidden, OnClicked;
    std::function<void()> OnRewardReceived;
    std::function<void(const std::string& error)> OnDisplayFailed;
    std::function<void(const AdInfo& adInfo)> OnRevenuePaid;
};

class IVideoService {
public:
    virtual ~IVideoService() = default;
    virtual void Initialize(VideoEvents events) = 0;
    virtual void LoadRewardedAd(const std::string& adUnitId) = 0;
    virtual bool IsRewardedAdReady(const std::string& adUnitId) = 0;
    virtual void ShowRewardedAd(const std::string& adUnitId) = 0;
    virtual void ShowAdInspector() {}  // opens the service's debug view, for developers
};

// Null until the program has set one.
IVideoService* TheVideoService();
void SetVideoService(IVideoService* service);
