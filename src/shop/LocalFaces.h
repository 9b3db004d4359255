// The faces of our own store and of our own videos: server/store asks here, and shop/screens shows them.
#pragma once

#include <functional>
#include <string>
#include <vector>

struct StoreOffer {
    std::string name, icon, price;
};

struct VideoState {
    bool started = false, loading = false, ready = false;
    std::vector<std::string> events;  // the latest ones, oldest first
};

struct LocalFaces {
    // The player decides. Without a sheet everybody buys.
    std::function<void(const StoreOffer& offer, std::function<void(bool buys)> answer)> AskToBuy;
    // `watched`: to its end. Without a poster everybody watches.
    std::function<void(std::function<void(bool watched)> end)> ShowPoster;
    // For developers; asks again as long as it is open.
    std::function<void(std::function<VideoState()> ask)> ShowInspector;
};

LocalFaces& TheLocalFaces();
