#include <thread>

#include "core/GameConst.h"
#include "shop/ShopTest.h"

namespace {
class VideoTest : public ShopTest {
protected:
    VideoTest() {
        using Events = ActionManager::RewardVideoAd;
        listeners_.Add(Events::OnOpen, [this] { events_ += "open "; });
        listeners_.Add(Events::OnClose, [this] { events_ += "close "; });
        listeners_.Add(Events::OnShowError, [this](int error) { events_ += "error" + std::to_string(error) + " "; });
        AdManager::InitAd();
    }
    ~VideoTest() override {
        // After a request, others are ignored for a while. A request while videos are switched off ends this: otherwise
        // the first request of the next test would be ignored, as all tests begin at the same time.
        GameServerSetting::AD_IS_OPEN = false;
        AdManager::ShowRewardAd(VideoId::MATCH_CD, nullptr);
        GameServerSetting::AD_IS_OPEN = true;
    }
    void RequestReward(const std::string& reward = "reward ") {
        AdManager::ShowRewardAd(VideoId::MATCH_CD, [this, reward] { events_ += reward; });
    }
    std::string TakeEvents(double seconds) {
        Run(seconds);
        return std::exchange(events_, {});
    }

    ScopedListeners listeners_;
    std::string events_;
};

TEST_F(VideoTest, OnlyWatchedVideosAreRewardedAndOnlyOnce) {
    Run(1);
    const struct {
        const char *answer, *events;
    } rows[] = {
        {"rewarded", "open close reward "},
        {"closed", "open close "},
        {"twice", "open open close close reward "},
        {"broken", "error1 "},
    };
    for (const auto& row : rows) {
        TheLocalServiceBehavior().ApplyCommand({"video", row.answer});
        RequestReward();
        EXPECT_EQ(TakeEvents(4), row.events) << row.answer;
    }
    EXPECT_EQ(golfer_.Account().adPlaySuccessCount, 2);
    EXPECT_EQ(golfer_.log.TakeLines(), std::vector<std::string>());
}

TEST_F(VideoTest, MissingVideoIsRequestedFourTimes) {
    TheLocalServiceBehavior().ApplyCommand({"video", "none"});
    Run(1);
    RequestReward();
    EXPECT_EQ(TakeEvents(7.5), "");  // four loads of half a second, with 1, 2 and 3 seconds between them
    EXPECT_EQ(TakeEvents(2), "error2 ");

    // A newer request replaces the one that is still looking for a video.
    RequestReward("first ");
    Run(3.2);
    TheLocalServiceBehavior().ApplyCommand({"video", "rewarded"});
    RequestReward("second ");
    EXPECT_EQ(TakeEvents(8), "open close second ");
}

// A platform's video service calls back from its own threads.
class ThreadedVideoService final : public IVideoService {
public:
    void Initialize(VideoEvents events) override {
        events_ = std::move(events);
        RunOnOtherThread([this] { events_.OnInitialized(); });
    }
    void LoadRewardedAd(const std::string&) override {
        RunOnOtherThread([this] { events_.OnLoaded(); });
    }
    bool IsRewardedAdReady(const std::string&) override { return true; }
    void ShowRewardedAd(const std::string&) override {
        RunOnOtherThread([this] {
            events_.OnDisplayed(), events_.OnRevenuePaid({}), events_.OnRewardReceived(), events_.OnHidden();
        });
    }

private:
    static void RunOnOtherThread(const std::function<void()>& event) { std::thread(event).join(); }
    VideoEvents events_;
};

TEST_F(VideoTest, EventsFromOtherThreadsAreHandled) {
    ThreadedVideoService videos;
    SetVideoService(&videos);
    AdManager::InitAd();
    Run(1);
    RequestReward();
    EXPECT_EQ(events_, "");
    EXPECT_EQ(TakeEvents(1), "open close reward ");
}

TEST_F(VideoTest, RewardIsNotGrantedToAnotherGolfer) {
    Run(1);
    RequestReward();
    golfer_.AddGolfer();
    EXPECT_EQ(TakeEvents(4), "open close ");
    // The slot for a new golfer belongs to the account, so it may arrive while another golfer plays.
    AdManager::ShowRewardAd(VideoId::CREATE_ROLE_SLOT, [this] { events_ += "slot "; });
    golfer_.AddGolfer();
    EXPECT_EQ(TakeEvents(4), "open close slot ");
}

TEST_F(VideoTest, RepeatedRequestIsDroppedAndRewardWaitsForCareerStep) {
    RequestReward();  // the service isn't ready yet: the player gets a tip, and the video a little later
    RequestReward();
    EXPECT_EQ(TakeEvents(4), "error3 open close reward ");
    GameServerSetting::AD_IS_OPEN = false;
    RequestReward(), RequestReward();
    EXPECT_EQ(std::exchange(events_, {}), "reward reward ");
    EXPECT_EQ(golfer_.Account().adJumpCount, 2);
    GameServerSetting::AD_IS_OPEN = true;

    // The player presses Next while the video is shown: the reward comes after the career step.
    std::function<void(bool)> endVideo;
    TheLocalServiceWindows().ShowPoster = [&](const auto& callback) { endVideo = callback; };
    RequestReward();
    EXPECT_EQ(TakeEvents(2), "open ");
    auto shownStep =
        CareerStep::DelayEndWhileHeld();  // otherwise the career step would end as soon as its work is done
    CareerStep::Start([] {});
    endVideo(true);
    EXPECT_EQ(TakeEvents(1), "close ");
    shownStep = nullptr;
    CareerStep::Finish();
    EXPECT_EQ(TakeEvents(1), "reward ");
}
}  // namespace
