// Connects the game to the video service (IVideoService.h). The service may report events on any thread; the callbacks
// run on the main thread, in a later frame. The callbacks of the last LoadAd and the last PlayAd stay registered.
#pragma once

#include <functional>
#include <string>

#include "services/AdInfo.h"

struct MaxManager {
    using SuccessCallback = std::function<void()>;
    using FailureCallback = std::function<void(const std::string& error)>;
    struct PlayCallbacks {
        SuccessCallback onOpen, onClose, onSuccess;
        FailureCallback onFail;
        std::function<void(const AdInfo& adInfo)> onRevenuePaid;
    };

    static void InitAdSdk();
    static bool IsAdSdkInitialized();
    static bool IsCanShowReward();
    static void LoadAd(SuccessCallback onSuccess, FailureCallback onFail);
    static void PlayAd(PlayCallbacks callbacks);
    static void ShowAdInspector();
};
