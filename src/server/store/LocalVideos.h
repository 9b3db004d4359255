// The game's own videos: posters from its world, loaded in half a second and ready until they are shown.
#pragma once

#include "shop/IVideoService.h"

class LocalVideos final : public IVideoService {
public:
    void Initialize(VideoEvents events) override;
    void LoadRewardedAd(const std::string& adUnitId) override;
    bool IsRewardedAdReady(const std::string&) override { return ready_; }
    void ShowRewardedAd(const std::string& adUnitId) override;

private:
    void End(bool watched, bool twice);

    VideoEvents events_;
    bool loading_ = false, ready_ = false;
};
