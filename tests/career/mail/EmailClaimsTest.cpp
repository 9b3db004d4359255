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
constexpr int kMail = 1;  // its reward is 30 diamonds

class EmailClaimsTest : public testing::Test {
protected:
    EmailClaimsTest() {
        VantorHttpService::LocalBackend() = &WebBackend::Answer;
        EmailClaims::ListenForNewMails();
        RewardUtil::ShowRewards() = [this](const auto& items) { shown_ += static_cast<int>(items.size()); };
    }
    ~EmailClaimsTest() override {
        VantorHttpService::LocalBackend() = nullptr;
        EmailManager::OnNewList() = nullptr;
        RewardUtil::ShowRewards() = [](const auto&) {};
        TheLocalServiceBehavior() = LocalServiceBehavior();
    }
    void Run() {
        for (int frame = 0; frame < 8; ++frame) WorkQueue::RunFrame();
    }
    void Fetch() {
        ServerValidator::GetEmailList([](const auto&) {}, [] {});
        Run();
    }
    int Diamonds() { return golfer_.Account().Diamond(); }

    Golfer golfer_;
    int shown_ = 0;
};

TEST_F(EmailClaimsTest, RewardArrivesOnceAfterBackendOutageAndRestart) {
    Fetch();
    TheLocalServiceBehavior().Set({"web", "down"});
    EmailClaims::Close(kMail);
    Run();
    EXPECT_FALSE(EmailManager::HasEmailUnread());
    golfer_.Reload();
    EXPECT_EQ(Diamonds(), 0);

    TheLocalServiceBehavior().Set({"web", "up"});
    DataManager::Instance().roleData.reset();  // the player has not chosen a golfer
    Fetch();
    EXPECT_EQ(shown_, 0);
    DataManager::Instance().ChangeRole(1);
    for (int times = 0; times < 3; ++times) Fetch();
    EXPECT_EQ(Diamonds(), 30);
    EXPECT_EQ(shown_, 1);
    golfer_.Reload();
    EXPECT_EQ(Diamonds(), 30);
    EmailClaims::Close(kMail);  // as if the backend had forgotten the first claim and sent the mail again
    Run();
    EXPECT_EQ(Diamonds(), 30);
}

TEST_F(EmailClaimsTest, RewardArrivesAfterTheMailHasExpired) {
    Fetch();
    TheLocalServiceBehavior().Set({"web", "down"});
    EmailClaims::Close(kMail);
    Run();
    Clock::Advance(60 * 86'400);  // the mail has expired, and there is no other mail
    TheLocalServiceBehavior().Set({"web", "up"});
    ServerValidator::CheckEmail([](bool) {});
    Run();
    EXPECT_EQ(Diamonds(), 30);
}

TEST_F(EmailClaimsTest, RewardArrivesForMailsWithLargeIds) {
    bool answers = false;
    VantorHttpService::LocalBackend() = [&](const HttpRequest& request) -> HttpReply {
        if (request.body.find("msgId=103") == std::string::npos) return {.body = R"({"data":{"code":0,"mails":[]}})"};
        return answers ? HttpReply{.body = R"({"data":{"code":0,"rewards":"1:2:30"}})"} : HttpReply{.status = 0};
    };
    EmailClaims::Close(2'000'000'000);
    Run();
    answers = true;
    Fetch();
    EXPECT_EQ(Diamonds(), 30);
}

// Cuts the power before each step. The account and the backend's file are on the same disk.
TEST_F(EmailClaimsTest, RewardArrivesOnceWhenPowerFailsAtAnyStep) {
    Fetch();
    const auto saves = *golfer_.disk;
    for (int steps = 0;; ++steps) {
        *golfer_.disk = saves;
        golfer_.disk->Restart(0);
        golfer_.Reload();
        golfer_.disk->stepsLeft = steps;
        RunAndLogErrors("the press", [] { EmailClaims::Close(kMail); });
        Run();
        const bool cut = golfer_.disk->stepsLeft == 0;
        WorkQueue::Clear();
        const std::size_t outcomes = golfer_.disk->Outcomes();
        const auto after = *golfer_.disk;
        for (std::size_t outcome = 0; outcome < outcomes; ++outcome) {
            *golfer_.disk = after;
            golfer_.disk->Restart(outcome);
            golfer_.Reload();
            Fetch();
            if (EmailManager::HasEmailUnread()) {  // the press itself was lost: the player presses again
                EmailClaims::Close(kMail);
                Run();
            }
            Fetch();
            EXPECT_EQ(Diamonds(), 30) << steps << " steps, outcome " << outcome;
        }
        if (!cut) break;
        ASSERT_LT(steps, 500);
    }
}
}  // namespace
