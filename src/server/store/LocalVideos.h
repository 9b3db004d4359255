// The game's local video ads. Each one is a poster from the game's own world. It loads in half a second and stays ready
// until it is shown.
#pragma once

#include "facade/IVideoService.h"
#include "shop/LocalServiceWindows.h"

class LocalVideos final : public IVideoService {
public:
    void Initialize(VideoEvents events) override;
    void LoadRewardedAd(const std::string& adUnitId) override;
    bool IsRewardedAdReady(const std::string&) override { return state_.ready; }
    void ShowRewardedAd(const std::string& adUnitId) override;
    void ShowAdInspector() override;

private:
    void FinishVideo(bool watched, bool simulatesRepeatedEvents);
    void LogVideoEvent(const std::string& event);

    VideoEvents events_;
    VideoState state_;
};
