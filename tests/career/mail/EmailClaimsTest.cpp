// A mail's gift arrives exactly once, whatever interrupts it.
#include "career/mail/EmailClaims.h"

#include <gmock/gmock.h>

#include "../Golfer.h"
#include "engine/scene/Scene.h"
#include "facade/RewardUtil.h"
#include "server/web/WebBackend.h"
#include "services/EmailManager.h"
#include "services/LocalServiceBehavior.h"
#include "services/ServerValidator.h"

namespace {
constexpr int kWelcomeMailId = 1;  // its reward is 30 diamonds

// The fixture lets the in-process WebBackend answer each HTTP request, so a claim runs through the
// real request and reply path without a network. Replies arrive through the main thread queue,
// which moves on when RunFrames is called.
class EmailClaimsTest : public testing::Test {
protected:
    EmailClaimsTest() {
        VantorHttpService::LocalBackend() = &WebBackend::AnswerRequest;
        EmailClaims::ListenForNewMails();
        RewardUtil::ShowRewardsCallback() = [this](const auto& items) {
            shownRewardCount_ += static_cast<int>(items.size());
        };
    }
    // These hooks are reached through static accessors and would carry over into the next test.
    // The reward callback also captures this, so it has to be replaced before the fixture is gone.
    ~EmailClaimsTest() override {
        VantorHttpService::LocalBackend() = nullptr;
        EmailManager::NewMailListCallback() = nullptr;
        RewardUtil::ShowRewardsCallback() = [](const auto&) {};
        TheLocalServiceBehavior() = LocalServiceBehavior();
    }
    // Several frames are run because work done in one frame can queue more for a later one.
    void RunFrames() {
        for (int frame = 0; frame < 8; ++frame) MainThreadQueue::RunFrame();
    }
    void FetchMails() {
        ServerValidator::GetEmailList([](const auto&) {}, [] {});
        RunFrames();
    }
    int Diamonds() { return golfer_.Account().Diamond(); }

    Golfer golfer_;
    int shownRewardCount_ = 0;
};

TEST_F(EmailClaimsTest, RewardArrivesOnceAfterBackendOutageAndRestart) {
    FetchMails();
    TheLocalServiceBehavior().ApplyCommand({"web", "down"});
    EmailClaims::ClaimRewards(kWelcomeMailId);
    RunFrames();
    // The mail already counts as read although the backend never answered. From here on the player
    // can't press again, so the reward depends on the stored claim.
    EXPECT_FALSE(EmailManager::HasEmailUnread());
    // Reloading stands for a restart: the pending claim has to come back from the disk, and
    // nothing may have been paid yet.
    golfer_.Reload();
    EXPECT_EQ(Diamonds(), 0);

    TheLocalServiceBehavior().ApplyCommand({"web", "up"});
    DataManager::Instance().roleData.reset();  // the player has not chosen a golfer
    FetchMails();
    // Without a chosen golfer the reward can't be shown or paid, and this fetch must not use up
    // the claim either.
    EXPECT_EQ(shownRewardCount_, 0);
    DataManager::Instance().ChangeRole(1);
    // Repeated fetches would give 60 or 90 diamonds if a settled claim were sent or paid again.
    for (int times = 0; times < 3; ++times) FetchMails();
    EXPECT_EQ(Diamonds(), 30);
    EXPECT_EQ(shownRewardCount_, 1);
    golfer_.Reload();
    EXPECT_EQ(Diamonds(), 30);
    EmailClaims::ClaimRewards(
        kWelcomeMailId);  // as if the backend had forgotten the first claim and sent the mail again
    RunFrames();
    EXPECT_EQ(Diamonds(), 30);
}

TEST_F(EmailClaimsTest, RewardClaimedOfflineArrivesEvenIfTheMailExpires) {
    FetchMails();
    TheLocalServiceBehavior().ApplyCommand({"web", "down"});
    EmailClaims::ClaimRewards(kWelcomeMailId);
    RunFrames();
    Clock::Advance(60 * 86'400);  // the mail has expired, and there is no other mail
    TheLocalServiceBehavior().ApplyCommand({"web", "up"});
    // CheckEmail is used instead of fetching the list, so the pending claim must go out even
    // though no mail is left to trigger it.
    ServerValidator::CheckEmail([](bool) {});
    RunFrames();
    EXPECT_EQ(Diamonds(), 30);
}

TEST_F(EmailClaimsTest, RewardArrivesForMailsWithLargeIds) {
    bool isBackendUp = false;
    // Requests without msgId=103 get an empty mail list, so the claim can't lean on a listed mail.
    // The claim itself fails with status 0 until isBackendUp is set, and then pays 30.
    VantorHttpService::LocalBackend() = [&](const HttpRequest& request) -> HttpReply {
        if (request.body.find("msgId=103") == std::string::npos) return {.body = R"({"data":{"code":0,"mails":[]}})"};
        return isBackendUp ? HttpReply{.body = R"({"data":{"code":0,"rewards":"1:2:30"}})"} : HttpReply{.status = 0};
    };
    EmailClaims::ClaimRewards(2'000'000'000);
    RunFrames();
    isBackendUp = true;
    FetchMails();
    EXPECT_EQ(Diamonds(), 30);
}

// Cuts the power before each step. The account and the backend's file are on the same disk.
TEST_F(EmailClaimsTest, RewardArrivesOnceWhenPowerFailsAtAnyStep) {
    FetchMails();
    // A copy of the disk with the mail fetched but not claimed. Each step count starts from it, so
    // the runs don't affect each other.
    const auto savedDisk = *golfer_.disk;
    for (int steps = 0;; ++steps) {
        *golfer_.disk = savedDisk;
        golfer_.disk->Restart(0);
        golfer_.Reload();
        // Set after the reload, so that the steps are counted from the press and not from the
        // restart.
        golfer_.disk->stepsUntilPowerCut = steps;
        RunAndLogErrors("the press", [] { EmailClaims::ClaimRewards(kWelcomeMailId); });
        RunFrames();
        // A counter above zero means that the claim finished before the cut was due. That run is
        // the last one needed.
        const bool wasInterrupted = golfer_.disk->stepsUntilPowerCut == 0;
        // Work still queued belongs to the process that lost power and must not run on after the
        // restart.
        MainThreadQueue::Clear();
        // One cut can leave the disk in several states. Each is restarted from the same copy,
        // because recovery changes the disk.
        const std::size_t outcomes = golfer_.disk->OutcomeCount();
        const auto interruptedDisk = *golfer_.disk;
        for (std::size_t outcome = 0; outcome < outcomes; ++outcome) {
            *golfer_.disk = interruptedDisk;
            golfer_.disk->Restart(outcome);
            golfer_.Reload();
            FetchMails();
            if (EmailManager::HasEmailUnread()) {  // the press itself was lost: the player presses again
                EmailClaims::ClaimRewards(kWelcomeMailId);
                RunFrames();
            }
            // One more fetch after recovery would reveal a second payment, as 60 instead of 30.
            FetchMails();
            EXPECT_EQ(Diamonds(), 30) << steps << " steps, outcome " << outcome;
        }
        // Checked after the outcomes, so the run without a cut is tested as well.
        if (!wasInterrupted) break;
        // Keeps a claim that never runs to its end from looping forever.
        ASSERT_LT(steps, 500);
    }
}
}  // namespace
