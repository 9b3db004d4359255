#include "server/store/LocalVideos.h"

#include "engine/scene/Coroutine.h"
#include "services/LocalServiceBehavior.h"

namespace {
constexpr float kLoadSeconds = 0.5f;
constexpr std::size_t kMaxRememberedEvents = 8;

template <class... Args>
void Raise(const std::function<void(Args...)>& event, bool twice, std::type_identity_t<Args>... args) {
    for (int i = 0; event && i < (twice ? 2 : 1); ++i) event(args...);
}
}  // namespace

void LocalVideos::Initialize(VideoEvents events) {
    events_ = std::move(events);
    Later::NextFrame([this] {
        state_.started = true;
        Note("started");
        events_.OnInitialized();
    });
}

void LocalVideos::LoadRewardedAd(const std::string&) {
    if (std::exchange(state_.loading, true)) return;
    Later::After(kLoadSeconds, [this] {
        const auto video = TheLocalServiceBehavior().video;
        state_.loading = false;
        state_.ready = video != VideoOutcome::none;
        Note(state_.ready ? "loaded" : "nothing to load");
        if (!state_.ready) return events_.OnLoadFailed("no video to be had");
        Raise(events_.OnLoaded, video == VideoOutcome::twice);
    });
}

void LocalVideos::ShowRewardedAd(const std::string&) {
    state_.ready = false;
    const auto video = TheLocalServiceBehavior().video;
    const bool twice = video == VideoOutcome::twice;
    Note(video == VideoOutcome::broken ? "failed to show" : "shown");
    if (video == VideoOutcome::broken) return events_.OnDisplayFailed("a torn poster");
    Raise(events_.OnDisplayed, twice);
    const auto& poster = TheLocalServiceWindows().ShowPoster;
    if (!video && poster) return poster([this](bool watched) { End(watched, false); });
    Later::NextFrame([this, video, twice] { End(video != VideoOutcome::closed, twice); });
}

void LocalVideos::End(bool watched, bool twice) {
    Note(watched ? "watched" : "closed early");
    if (watched) Raise(events_.OnRewardReceived, twice);
    Raise(events_.OnHidden, twice);
}

void LocalVideos::Note(const std::string& event) {
    state_.events.push_back(event);
    if (state_.events.size() > kMaxRememberedEvents) state_.events.erase(state_.events.begin());
}

void LocalVideos::ShowAdInspector() {
    if (const auto& show = TheLocalServiceWindows().ShowInspector) show([this] { return state_; });
}
