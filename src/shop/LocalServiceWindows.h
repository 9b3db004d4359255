// The windows of the local store and videos. server/store opens them with these functions, which shop/screens sets.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct StoreOffer {
    std::string name, icon, price;
};

struct VideoState {
    bool started = false, loading = false, ready = false;
    std::vector<std::string> events;  // the latest events, the oldest first
};

struct LocalServiceWindows {
    // Asks the player whether to buy. While this function is empty, everything is bought without asking.
    std::function<void(const StoreOffer& offer, std::function<void(bool buys)> onAnswer)> AskToBuy;
    // Shows a poster as the video. `watched`: the player saw it to the end. While this function is empty, videos count
    // as watched.
    std::function<void(std::function<void(bool watched)> onEnd)> ShowPoster;
    // Shows a window for developers, which calls `getState` in each frame.
    std::function<void(std::function<VideoState()> getState)> ShowInspector;
};

LocalServiceWindows& TheLocalServiceWindows();
