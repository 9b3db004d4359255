// Every outside service answers without a network: what comes, in which frame, and in which order.
#include <gtest/gtest.h>

#include <thread>

#include "LogLines.h"
#include "TempFolder.h"
#include "core/ActionManager.h"
#include "core/GameConst.h"
#include "core/Ports.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/scene/Scene.h"
#include "services/BuglyLogManager.h"
#include "services/LocalAnswers.h"
#include "services/OutsideServices.h"
#include "services/ReportLogManager.h"
#include "services/ServerValidator.h"
#include "shop/AdManager.h"
#include "shop/PurchaseManager.h"

using Strings = std::vector<std::string>;

namespace {
class Fronts : public testing::Test {
protected:
    void SetUp() override {
        Scene::Clear();
        Clock::SetUtcTicks(DateTime(2025, 12, 25, 12, 0, 0).ticks);
        TimeUtils::Startup();
        Device::Info().reach = Reach::None;
        ThePorts().OpenForbidAccountUI = [this] { Note("banned"); };
        using Ad = ActionManager::RewardVideoAd;
        using Purchase = ActionManager::Purchase;
        listening_.Add(Ad::OnOpen, [this] { Note("open"); });
        listening_.Add(Ad::OnClose, [this] { Note("close"); });
        listening_.Add(Ad::OnShowError, [this](int error) { Note("error" + std::to_string(error)); });
        listening_.Add(Purchase::OnPurchaseStart, [this] { Note("start"); });
        listening_.Add(Purchase::OnPurchaseFail, [this] { Note("fail"); });
        listening_.Add(Purchase::OnRestoreStart, [this] { Note("restore"); });
        listening_.Add(Purchase::OnRestoreFail, [this] { Note("restorefail"); });
        listening_.Add(ActionManager::Common::RefreshActivity, [this] { Note("activities"); });
    }
    void TearDown() override {
        ThePorts() = Ports();
        TheLocalAnswers() = LocalAnswers();
        Device::Info() = DeviceInfo();
        GameServerSetting::AD_IS_OPEN = true;
        TimeUtils::isGetServertime = false;
        ActivityManager::RefreshActivityList({});
        Clock::Reset();
    }
    void Note(const std::string& what) { heard_ += std::to_string(frame_) + what + " "; }
    std::function<void(bool)> NoteAnswer() {
        return [this](bool answer) { Note(answer ? "yes" : "no"); };
    }
    // What is heard of a call: the number of the frame after it, and what came.
    std::string Hear(const std::function<void()>& call) {
        heard_.clear();
        frame_ = 0;
        call();
        for (frame_ = 1; frame_ <= 4; ++frame_) Scene::RunFrame(1);
        return heard_;
    }

    TempFolder folder_;
    LogLines log_;
    Listening listening_;
    int frame_ = 0;
    std::string heard_;
};

TEST_F(Fronts, VideosAndPurchases) {
    const auto video = [&] { AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { Note("reward"); }); };
    const struct {
        const char* answer;
        std::function<void()> call;
        const char* heard;
    } rows[] = {
        {"video rewarded", video, "1open 2close 3reward "},
        {"video closed", video, "1open 2close "},
        {"video none", video, "1error2 "},
        {"video rewarded", [&] { PurchaseManager::Purchase(PurchaseConfigEnum::Shop, 1001); }, "0start 0fail "},
        {"video rewarded", [&] { PurchaseManager::Restore(); }, "0restore 0restorefail "},
    };
    for (const auto& row : rows) {
        EXPECT_TRUE(TheLocalAnswers().Set(Split(row.answer, " "))) << row.answer;
        EXPECT_EQ(Hear(row.call), row.heard) << row.answer;
    }
}

TEST_F(Fronts, VideosAreShownSkippedOrDropped) {
    const auto ask = [&] { AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { Note("reward"); }); };
    EXPECT_EQ(Hear([&] { ask(), ask(); }), "1open 2close 3reward ");  // the second within three seconds
    EXPECT_EQ(Hear(ask), "1open 2close 3reward ");                    // four seconds later
    GameServerSetting::AD_IS_OPEN = false;
    EXPECT_EQ(Hear([&] { ask(), ask(); }), "0reward 0reward ");
    GameServerSetting::AD_IS_OPEN = true;
    EXPECT_EQ(Hear(ask), "1open 2close 3reward ");  // a skipped video holds nothing up
}
}  // namespace
