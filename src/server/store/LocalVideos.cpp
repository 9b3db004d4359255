/*
 * Stands in for a video ad service and reports each step through the callbacks in events_. A video
 * goes through LoadRewardedAd, ShowRewardedAd and FinishVideo, and the videoOutcome of the local
 * service behavior, read anew when loading and when showing, picks success, failure or repeated
 * callbacks. state_ holds the flags and the latest log lines, which the inspector reads.
 */
#include "server/store/LocalVideos.h"

#include "engine/scene/Coroutine.h"
#include "services/LocalServiceBehavior.h"

namespace {
constexpr float kLoadSeconds = 0.5f;
constexpr std::size_t kMaxRememberedEvents = 8;

// std::type_identity_t keeps the arguments out of deduction, so that Args comes from the event
// alone. An event without a listener is skipped.
template <class... Args>
void Raise(const std::function<void(Args...)>& event, bool repeatsEvent, std::type_identity_t<Args>... args) {
    for (int i = 0; event && i < (repeatsEvent ? 2 : 1); ++i) event(args...);
}
}  // namespace

void LocalVideos::Initialize(VideoEvents events) {
    events_ = std::move(events);
    Later::NextFrame([this] {
        state_.started = true;
        LogVideoEvent("started");
        events_.OnInitialized();
    });
}

void LocalVideos::LoadRewardedAd(const std::string&) {
    // A second request while one is pending starts no second timer.
    if (std::exchange(state_.loading, true)) return;
    Later::After(kLoadSeconds, [this] {
        const auto outcome = TheLocalServiceBehavior().videoOutcome;
        state_.loading = false;
        state_.ready = outcome != VideoOutcome::none;
        LogVideoEvent(state_.ready ? "loaded" : "nothing to load");
        if (!state_.ready) return events_.OnLoadFailed("no video to be had");
        Raise(events_.OnLoaded, outcome == VideoOutcome::twice);
    });
}

void LocalVideos::ShowRewardedAd(const std::string&) {
    state_.ready = false;
    const auto outcome = TheLocalServiceBehavior().videoOutcome;
    const bool simulatesRepeatedEvents = outcome == VideoOutcome::twice;
    LogVideoEvent(outcome == VideoOutcome::broken ? "failed to show" : "shown");
    if (outcome == VideoOutcome::broken) return events_.OnDisplayFailed("a torn poster");
    Raise(events_.OnDisplayed, simulatesRepeatedEvents);
    const auto& showPoster = TheLocalServiceWindows().ShowPoster;
    // The player decides only if no outcome is set and there is a poster window. Otherwise the
    // next frame reports the result: watched, unless the outcome is closed.
    if (!outcome && showPoster) return showPoster([this](bool watched) { FinishVideo(watched, false); });
    Later::NextFrame([this, outcome, simulatesRepeatedEvents] {
        FinishVideo(outcome != VideoOutcome::closed, simulatesRepeatedEvents);
    });
}

void LocalVideos::FinishVideo(bool watched, bool simulatesRepeatedEvents) {
    LogVideoEvent(watched ? "watched" : "closed early");
    // The reward comes before OnHidden, so a listener knows the result by the time the video is
    // gone.
    if (watched) Raise(events_.OnRewardReceived, simulatesRepeatedEvents);
    Raise(events_.OnHidden, simulatesRepeatedEvents);
}

void LocalVideos::LogVideoEvent(const std::string& event) {
    state_.events.push_back(event);
    if (state_.events.size() > kMaxRememberedEvents) state_.events.erase(state_.events.begin());
}

void LocalVideos::ShowAdInspector() {
    if (const auto& showInspector = TheLocalServiceWindows().ShowInspector) showInspector([this] { return state_; });
}
