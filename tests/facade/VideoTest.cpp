#include <thread>

#include "core/GameConst.h"
#include "shop/ShopTest.h"

namespace {
class VideoTest : public ShopTest {
protected:
    VideoTest() {
        using Events = ActionManager::RewardVideoAd;
        listening_.Add(Events::OnOpen, [this] { heard_ += "open "; });
        listening_.Add(Events::OnClose, [this] { heard_ += "close "; });
        listening_.Add(Events::OnShowError, [this](int error) { heard_ += "error" + std::to_string(error) + " "; });
        AdManager::InitAd();
    }
    ~VideoTest() override {
        // After a request, others are ignored for a while. A request while videos are switched off ends this: otherwise
        // the first request of the next test would be ignored, as all tests begin at the same time.
        GameServerSetting::AD_IS_OPEN = false;
        AdManager::ShowRewardAd(VideoId::MATCH_CD, nullptr);
        GameServerSetting::AD_IS_OPEN = true;
    }
    void Ask(const std::string& reward = "reward ") {
        AdManager::ShowRewardAd(VideoId::MATCH_CD, [this, reward] { heard_ += reward; });
    }
    std::string TakeEvents(double seconds) {
        Run(seconds);
        return std::exchange(heard_, {});
    }

    Listening listening_;
    std::string heard_;
};

TEST_F(VideoTest, OnlyWatchedVideosAreRewardedAndOnlyOnce) {
    Run(1);
    const struct {
        const char *answer, *heard;
    } rows[] = {
        {"rewarded", "open close reward "},
        {"closed", "open close "},
        {"twice", "open open close close reward "},
        {"broken", "error1 "},
    };
    for (const auto& row : rows) {
        TheLocalServiceBehavior().Set({"video", row.answer});
        Ask();
        EXPECT_EQ(TakeEvents(4), row.heard) << row.answer;
    }
    EXPECT_EQ(golfer_.Account().adPlaySuccessCount, 2);
    EXPECT_EQ(golfer_.log.Take(), std::vector<std::string>());
}

TEST_F(VideoTest, MissingVideoIsRequestedFourTimes) {
    TheLocalServiceBehavior().Set({"video", "none"});
    Run(1);
    Ask();
    EXPECT_EQ(TakeEvents(7.5), "");  // four loads of half a second, with 1, 2 and 3 seconds between them
    EXPECT_EQ(TakeEvents(2), "error2 ");

    // A newer request replaces the one that is still looking for a video.
    Ask("first ");
    Run(3.2);
    TheLocalServiceBehavior().Set({"video", "rewarded"});
    Ask("second ");
    EXPECT_EQ(TakeEvents(8), "open close second ");
}

// A platform's video service calls back from its own threads.
class ThreadedVideoService final : public IVideoService {
public:
    void Initialize(VideoEvents events) override {
        events_ = std::move(events);
        Tell([this] { events_.OnInitialized(); });
    }
    void LoadRewardedAd(const std::string&) override {
        Tell([this] { events_.OnLoaded(); });
    }
    bool IsRewardedAdReady(const std::string&) override { return true; }
    void ShowRewardedAd(const std::string&) override {
        Tell([this] {
            events_.OnDisplayed(), events_.OnRevenuePaid({}), events_.OnRewardReceived(), events_.OnHidden();
        });
    }

private:
    static void Tell(const std::function<void()>& event) { std::thread(event).join(); }
    VideoEvents events_;
};

TEST_F(VideoTest, EventsComeFromAnyThread) {
    ThreadedVideoService videos;
    SetVideoService(&videos);
    AdManager::InitAd();
    Run(1);
    Ask();
    EXPECT_EQ(heard_, "");
    EXPECT_EQ(TakeEvents(1), "open close reward ");
}

TEST_F(VideoTest, BringsNothingToAnotherGolfer) {
    Run(1);
    Ask();
    golfer_.Create();
    EXPECT_EQ(TakeEvents(4), "open close ");
    // The slot for a new golfer belongs to the account, so it may arrive while another golfer plays.
    AdManager::ShowRewardAd(VideoId::CREATE_ROLE_SLOT, [this] { heard_ += "slot "; });
    golfer_.Create();
    EXPECT_EQ(TakeEvents(4), "open close slot ");
}

TEST_F(VideoTest, RepeatedRequestIsDroppedAndRewardWaitsForCareerStep) {
    Ask();  // the service isn't ready yet: the player gets a tip, and the video a little later
    Ask();
    EXPECT_EQ(TakeEvents(4), "error3 open close reward ");
    GameServerSetting::AD_IS_OPEN = false;
    Ask(), Ask();
    EXPECT_EQ(std::exchange(heard_, {}), "reward reward ");
    EXPECT_EQ(golfer_.Account().adJumpCount, 2);
    GameServerSetting::AD_IS_OPEN = true;

    // The player presses Next while the video is shown: the reward comes after the career step.
    std::function<void(bool)> end;
    TheLocalServiceWindows().ShowPoster = [&](const auto& poster) { end = poster; };
    Ask();
    EXPECT_EQ(TakeEvents(2), "open ");
    auto days = CareerStep::KeepShownWhileHeld();  // otherwise the career step would end as soon as its work is done
    CareerStep::Start([] {});
    end(true);
    EXPECT_EQ(TakeEvents(1), "close ");
    days = nullptr;
    CareerStep::Finish();
    EXPECT_EQ(TakeEvents(1), "reward ");
}
}  // namespace
