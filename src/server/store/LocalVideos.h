// The game's own videos: posters from its world, loaded in half a second and ready until they are shown.
#pragma once

#include "facade/IVideoService.h"
#include "shop/LocalFaces.h"

class LocalVideos final : public IVideoService {
public:
    void Initialize(VideoEvents events) override;
    void LoadRewardedAd(const std::string& adUnitId) override;
    bool IsRewardedAdReady(const std::string&) override { return state_.ready; }
    void ShowRewardedAd(const std::string& adUnitId) override;
    void ShowInspector() override;

private:
    void End(bool watched, bool twice);
    void Note(const std::string& event);

    VideoEvents events_;
    VideoState state_;
};
