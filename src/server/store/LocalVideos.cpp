#include "server/store/LocalVideos.h"

#include "engine/scene/Steps.h"
#include "services/LocalAnswers.h"
#include "shop/LocalFaces.h"

namespace {
constexpr float kLoadSeconds = 0.5f;

template <class... Args>
void Send(const std::function<void(Args...)>& event, bool twice, std::type_identity_t<Args>... args) {
    for (int i = 0; event && i < (twice ? 2 : 1); ++i) event(args...);
}
}  // namespace

void LocalVideos::Initialize(VideoEvents events) {
    events_ = std::move(events);
    Later::NextFrame([this] { events_.OnInitialized(); });
}

void LocalVideos::LoadRewardedAd(const std::string&) {
    if (std::exchange(loading_, true)) return;
    Later::After(kLoadSeconds, [this] {
        const auto video = TheLocalAnswers().video;
        loading_ = false;
        ready_ = video != VideoOutcome::none;
        if (!ready_) return events_.OnLoadFailed("no video to be had");
        Send(events_.OnLoaded, video == VideoOutcome::twice);
    });
}

void LocalVideos::ShowRewardedAd(const std::string&) {
    ready_ = false;
    const auto video = TheLocalAnswers().video;
    const bool twice = video == VideoOutcome::twice;
    if (video == VideoOutcome::broken) return events_.OnDisplayFailed("a torn poster");
    Send(events_.OnDisplayed, twice);
    const auto& poster = TheLocalFaces().ShowPoster;
    if (!video && poster) return poster([this](bool watched) { End(watched, false); });
    Later::NextFrame([this, video, twice] { End(video != VideoOutcome::closed, twice); });
}

void LocalVideos::End(bool watched, bool twice) {
    if (watched) Send(events_.OnRewardReceived, twice);
    Send(events_.OnHidden, twice);
}
