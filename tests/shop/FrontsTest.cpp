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
// Turns what the game hears from the outside services into one line of text. The port, the
// listeners and the callbacks all end in Note, which puts the frame's number before the event, so
// a single comparison covers what came, when and in which order.
class Fronts : public testing::Test {
protected:
    void SetUp() override {
        Scene::Clear();
        // The time is set before Startup, which starts the start-up clock from it; the server time
        // and the activities are checked against this noon.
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
        // These objects belong to the whole process, so they are put back for the next test. The
        // port also holds a pointer to this fixture.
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
        // Whatever is heard while the call itself still runs gets the number 0. The four frames
        // after it last one second each, so a call to Hear also moves the game's clock on by four
        // seconds.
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

TEST_F(Fronts, AnswersAndTheirFrames) {
    const auto video = [&] { AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { Note("reward"); }); };
    // Number, kind, text and url are joined without gaps: "12newthere " is frame 1, kind 2, "new"
    // and "there". In the same way "1error2 " is error 2 in frame 1.
    const auto update = [&] {
        ServerValidator::CheckGameUpdate([&](int kind, const std::string& text, const std::string& url) {
            Note(std::to_string(kind) + text + url);
        });
    };
    // The reward comes a frame after the video has closed, and a video that is closed early brings
    // none. The last row depends on its place: the 17 rows before it take four seconds each, 68 in
    // all, so noon has become 12:01.
    const struct {
        const char* answer;  // set before the call
        std::function<void()> call;
        const char* heard;
    } rows[] = {
        {"", video, "1open 2close 3reward "},
        {"video closed", video, "1open 2close "},
        {"video none", video, "1error2 "},
        {"", update, ""},
        {"update 2 new there", update, "12newthere "},
        {"", [&] { ServerValidator::OpenGm(NoteAnswer()); }, "1no "},
        {"developer-tools", [&] { ServerValidator::OpenGm(NoteAnswer()); }, "1yes "},
        {"", [&] { ServerValidator::SthFunction(NoteAnswer()); }, "1yes "},
        {"ads-off", [&] { ServerValidator::SthFunction(NoteAnswer()); }, "1no "},
        {"", [&] { ServerValidator::CheckChineseIp(NoteAnswer()); }, "1no "},
        {"blocked-region", [&] { ServerValidator::CheckChineseIp(NoteAnswer()); }, "1yes "},
        {"", [&] { ServerValidator::CheckEmail(NoteAnswer()); }, "1no "},
        {"", [&] { ServerValidator::UserValidCheck(); }, ""},
        {"banned", [&] { ServerValidator::UserValidCheck(); }, "1banned "},
        {"", [&] { ServerValidator::CheckActivityList(); }, "1activities "},
        {"", [&] { PurchaseManager::Purchase(PurchaseConfigEnum::Shop, 1001); }, "0start 0fail "},
        {"", [&] { PurchaseManager::Restore(); }, "0restore 0restorefail "},
        {"", [&] { ServerValidator::GetServerTime([&](DateTime time) { Note(time.ToString("HH:mm")); }, nullptr); },
         "012:01 "},
    };
    for (const auto& row : rows) {
        // Answers stay set until they are replaced, so each row starts from the defaults.
        TheLocalAnswers() = LocalAnswers();
        // An empty answer means the defaults. It must not be passed on, as Set rejects an empty
        // command.
        if (*row.answer) {
            EXPECT_TRUE(TheLocalAnswers().Set(Split(row.answer, " "))) << row.answer;
        }
        EXPECT_EQ(Hear(row.call), row.heard) << row.answer;
    }
    // The last row has fetched the server's time, which sets this flag; TearDown clears it again.
    EXPECT_TRUE(TimeUtils::isGetServertime);
    for (const char* wrong : {"", "video", "activity easter 5", "update x", "nonsense"}) {
        EXPECT_FALSE(TheLocalAnswers().Set(Split(wrong, " "))) << wrong;
    }
}

TEST_F(Fronts, VideosAreShownSkippedOrDropped) {
    const auto ask = [&] { AdManager::ShowRewardAd(VideoId::MATCH_CD, [&] { Note("reward"); }); };
    // The second request is dropped altogether: it brings neither a video nor a reward.
    EXPECT_EQ(Hear([&] { ask(), ask(); }), "1open 2close 3reward ");  // the second within three seconds
    EXPECT_EQ(Hear(ask), "1open 2close 3reward ");                    // four seconds later
    GameServerSetting::AD_IS_OPEN = false;
    // With ads switched off the reward is given within the call, without a video. The three-second
    // limit doesn't apply, so both requests are rewarded.
    EXPECT_EQ(Hear([&] { ask(), ask(); }), "0reward 0reward ");
    GameServerSetting::AD_IS_OPEN = true;
    EXPECT_EQ(Hear(ask), "1open 2close 3reward ");  // a skipped video holds nothing up
}

TEST_F(Fronts, Activities) {
    // Converted from milliseconds to the seconds in which an activity's end is given.
    const std::int64_t now = TimeUtils::UTCTimeStampByStartup() / 1000;
    EXPECT_FALSE(ActivityManager::IsActivityOpen(ActivityID::christmas));
    // Both are open at first and Christmas has precedence. It has the earlier end, so the
    // background can be seen to fall back to Halloween later.
    ActivityManager::RefreshActivityList({{ActivityID::halloween, now + 100}, {ActivityID::christmas, now + 50}});
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Christmas);
    EXPECT_NEAR(ActivityManager::GetActivityRemainSeconds(ActivityID::christmas), 49, 1);
    // Moves to 60 seconds after the start, between the two ends at 50 and 100.
    Clock::Advance(60);
    EXPECT_FALSE(ActivityManager::IsActivityOpen(ActivityID::christmas));
    EXPECT_EQ(ActivityManager::GetActivityRemainSeconds(ActivityID::christmas), 0);
    ActivityManager::SaveLoadingBgByActivity();
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Halloween);
    EXPECT_NEAR(ActivityManager::GetSecondsToNextUTCZero(), 12 * 3600 - 60, 2);
    EXPECT_EQ(log_.Take(), Strings());

    // The end that has passed comes second and must not override the first. Activities missing
    // from the new list are forgotten, so Christmas has no data any more.
    ActivityManager::RefreshActivityList({{ActivityID::weekend, now + 100}, {ActivityID::weekend, now - 100}});
    EXPECT_TRUE(ActivityManager::IsActivityOpen(ActivityID::weekend));
    EXPECT_EQ(ActivityManager::GetActivityData(ActivityID::christmas), nullptr);
    EXPECT_EQ(log_.Take().size(), 2u);
    ActivityManager::RefreshActivityList({});
    EXPECT_EQ(ActivityManager::LoadingBgType(), LoadingBgTypeEnum::Normal);
}

// All that may be called from any thread; the tsan build watches.
void ReportEverything() {
    using R = ReportLogManager;
    // The test below runs this list on two threads at the same time, so whatever these calls
    // change is reached from both. A report that is not listed here is not watched by that test.
    R::StartSendLog(), R::StartLogOnlineTime(), R::LogOnlineTime(), R::TrackStep(GameTrackStep::ClickNext2);
    R::LogShowEnterButton(), R::LogReg(), R::LogCreateRole({"Ann", 3, true}), R::LogLogin(), R::LogPlayerRetire();
    R::LogSaveData("GameData.dat", 329), R::LogSaveData("GameData.dat", 329);
    R::CheckLogAgeSkillOnSeasonStart(1001, 1), R::CheckLogAgeSkillOnSeasonStart(1005, 1);
    R::LogLoadAdTrig(), R::LogLoadAdSuccess(), R::LogShowAdTrig("MATCH_CD"), R::LogShowAdSuccess("MATCH_CD");
    R::LogAdRevenue(0.5, "exact", "US", "net"), R::LogPayTrig("id", 1, "$1"), R::LogDiamond(ItemChangeReason{}, 5);
    R::LogRanking(1, 2, 3, 4), R::LogStagePass(), R::LogEnterSlam(1, 2, 3, 4), R::LogClubUpgrade(1, 2);
    R::LogUseBall(1, 2), R::LogCourseStroke(1, 2), R::LogGolfCourseOccupy(1, 2, 3, 4, 5, 6);
    R::LogPersonTour(1, 2, 3, 4, 5), R::LogBattlePass(1, 2, 1), R::LogSignCoach(1, 2, 3, 4, 5, 6);
    R::LogCrossStarRank(1), R::LogCrossStarCondition(true, false), R::LogXmasLight(1), R::LogXmasTask(1);
    R::LogXmasExchange(1), R::LogPvpLogin(), R::LogPvpReg(), R::LogPvpTourMatch(1, 0, 0, 0, 0, 0);
    R::LogPvpTourWeeklyBegin(1), R::LogPvpTourWeeklyEnd(1, 2, 3, 4, 5), R::LogPvpClubUpgrade(1, 2);
    R::LogPvpGreenCourse(1, 2, 3, 0, 0, 0, 0), R::LogBirdieChallenge(1, 2, true, 3, {1, 2}, {});
    ServerLogManager::LogTalentUnlock(5);

    using B = BuglyLogManager;
    // The order of these calls decides the trail that the test below expects. The empty names
    // given to LogWindowOpen and LogOther must leave no entry.
    B::LogButtonTrig("MainUI", "next"), B::LogWindowOpen("MainUI"), B::LogWindowClose("MainUI"), B::LogWindowOpen("");
    B::LogTip(), B::LogSocketUp("Login"), B::LogSocketDown("Login"), B::LogOther("Reg"), B::LogOther("");
    B::AddSceneData("key", "value"), B::LogUserInfo(), B::AddCrashLog("text");
    // The one call in this function that writes to the log, with one line per run.
    B::AddCrashException(std::runtime_error("broken"));
}

TEST_F(Fronts, ReportsComeFromAnyThread) {
    std::thread other(ReportEverything);
    ReportEverything();
    other.join();
    // Compared after the join, when both runs are complete. The two lines are equal, so it doesn't
    // matter which thread was first.
    EXPECT_EQ(log_.Take(), Strings(2, "GOLF: BuglyLogManager , AddCrashException , exception = broken"));
    // Entries of the two threads may have been mixed, so the trail's order is checked after a run
    // on one thread alone.
    ReportEverything();
    const Strings trail = BuglyLogManager::Trail();
    // Newest first: "Reg→" comes from the last call that adds an entry, "MainUI#next" from the
    // first. LogTip is the source of "m".
    EXPECT_EQ(Strings(trail.begin(), trail.begin() + 7),
              (Strings{"Reg→", "Login↓↓", "Login↑↑", "m", "MainUI-", "MainUI+", "MainUI#next"}));
    // More entries than the trail can hold, so it must stop at 200.
    for (int i = 0; i < 300; ++i) BuglyLogManager::LogTip();
    EXPECT_EQ(BuglyLogManager::Trail().size(), 200u);
    // ClickNext2 is step 8. It is noted in the preferences once tracked, while a step that was not
    // tracked leaves no key.
    EXPECT_EQ(Preferences::GetText("af_step_8"), "1");
    EXPECT_FALSE(Preferences::Has("af_step_5"));

    FirebaseManager::InitFirebase(), AppsFlyerManager::InitAppsFlyer(), FaceBookManager::InitFaceBook();
    GooglePlayManager::OpenGooglePlayReview(), AdManager::InitAd(), PurchaseManager::InitPurchase();
    // InitPurchase has been called, yet the shop does not count as initialized. Callers then get
    // an empty price and a null shop entry, and have to cope with both.
    EXPECT_FALSE(EmailManager::HasEmailUnread() || PurchaseManager::IsPurchaseInitializedSuccess());
    EXPECT_EQ(PurchaseManager::GetPriceStr(PurchaseConfigEnum::LGShop, 1), "");
    EXPECT_EQ(PurchaseManager::BattlePassShopConfig(), nullptr);
    // Discards what the calls above may have logged, so the count below covers InitVantorServices
    // alone.
    log_.Take();
    VantorIAPManager::InitVantorServices();
    EXPECT_EQ(log_.Take().size(), 1u);
}
}  // namespace
