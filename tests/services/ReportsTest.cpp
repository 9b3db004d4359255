// Reports lead to records for the log server, events for other services and entries of the crash report's trail.
#include <gmock/gmock.h>

#include <csignal>
#include <cstring>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/Text.h"
#include "data/conf/ItemChangeReason.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/scene/Scene.h"
#include "services/AdInfo.h"
#include "services/BuglyLogManager.h"
#include "services/ClickTrailEntry.h"
#include "services/CrashReport.h"
#include "services/OutsideServices.h"
#include "services/PurchaseData.h"
#include "services/ReportLogManager.h"
#include "services/ServerLogManager.h"
#include "services/VantorHttpService.h"

using Strings = std::vector<std::string>;
using R = ReportLogManager;
using testing::ElementsAre;
using testing::EndsWith;
using testing::StartsWith;

namespace {
// Replaces the network by a function that keeps the body of each request, and gives each test a
// new account in a new folder. Tests compare one line of text that ReportsSentBy builds from the
// bodies and from the file of events.
class Reports : public testing::Test {
protected:
    void SetUp() override {
        Scene::Clear();
        Clock::Reset();
        Clock::Simulate();
        Preferences::SetText("Golf_UserId", "me");
        VantorHttpService::LocalBackend() = [this](const HttpRequest& request) {
            bodies_.push_back(request.body);
            return HttpReply();
        };
        DataManager::Instance().gameData = std::make_shared<GameData>();
        ReportsSentBy([] {});  // drops what an earlier test has left
    }
    void TearDown() override {
        DataManager::Instance().gameData.reset();
        // The function holds a pointer to this fixture, so it must be gone before the fixture is.
        VantorHttpService::LocalBackend() = nullptr;
        Scene::Clear();
        Clock::Reset();
    }

    // Returns the type and the fields of each record that `report` causes, then the events.
    std::string ReportsSentBy(const std::function<void()>& report) {
        bodies_.clear();
        report();
        std::string output;
        // The rounds exceed the cache's limit by two, which empties a full cache even if a call
        // sends a single record.
        for (int second = 0; second < ServerLogManager::maxLogCacheCount + 2; ++second) {
            MainThreadQueue::RunFrame();
            ServerLogManager::CallUpdateAction();
        }
        MainThreadQueue::RunFrame();
        for (const std::string& body : bodies_) {
            // Cuts the record out of "data=<record>&sign=<sum>": it starts after the five
            // characters of "data=". The search runs from the end, so an "&sign=" inside the
            // record would not cut it short.
            const Strings fields = Split(body.substr(5, body.rfind("&sign=") - 5), "|");
            output += fields.at(0);
            // Fields 1 to 7 describe the user and the device and are the same for each record, so
            // the output goes on with field 8, the first that belongs to the report itself.
            for (std::size_t i = 8; i < fields.size(); ++i) output += "|" + fields[i];
            output += "; ";
        }
        // Events are written to this file, one per line. It is deleted after reading, so the next
        // call finds only its own; if a report causes no event, the missing file counts as empty.
        const std::string file = folder_ / "Reports/events.txt";
        output += Replace(Files::Read(file).value_or(""), "\n", "; ");
        Files::TheDisk().Delete(file);
        return output;
    }

    TempFolder folder_;
    LogCapture log_;
    Strings bodies_;
};

PurchaseData MakeProduct(int type, const std::string& price, const std::string& logStr) {
    PurchaseData data;
    data.purchaseConfigId = 7;
    data.productType = type;
    data.price = price;
    data.logStr = logStr;
    return data;
}

TEST_F(Reports, AreSentAsRecordsAndEvents) {
    GameData& account = *DataManager::Instance().gameData;
    // Both the product's id and the price text contain a '|', which has to arrive as '~' because
    // it separates the fields of a record.
    const auto reportPurchase = [](const PurchaseData& data) {
        R::LogPaySuccess({.productId = "a|b", .cartItem = StoreCartItem(), .purchaseData = data}, "$4|9");
    };
    // Sets the account's count first, as the event depends on it: 10 brings show_ads_10, while 9
    // and 110 bring only the record.
    const auto reportWatchedVideo = [&](int count) {
        account.adPlaySuccessCount = count;
        R::LogShowAdSuccess("MATCH_CD");
    };
    // The rows share one account and one set of preferences, so their order matters. A step that
    // is tracked twice is sent once, and a permanent purchase uses up the button press before it.
    // The limit of a day is 86400 seconds: 86399 after the press still counts, 86402 does not.
    const struct {
        std::function<void()> report;
        const char* sent;
    } rows[] = {
        {[] { R::LogReg(); }, "log_reg; "},
        {[] { R::LogClubUpgrade(400001, 3); }, "log_club_upgrade|400001|3; "},
        {[] { R::LogDiamond(ItemChangeReason::Email, 30); }, "log_diamond|Email|30; "},
        {[] { R::LogDiamond(ItemChangeReason::Email, 0); }, ""},
        {[] { R::LogBirdieChallenge(1, 2, true, 3, {4, 5}, {}); }, "log_birdie_challenge|1|2|1|3|4,5|; "},
        {[] { R::CheckLogAgeSkillOnSeasonStart(1005, 1), R::CheckLogAgeSkillOnSeasonStart(1001, 2); }, ""},
        {[] { R::LogPlayerRetire(); }, "log_retire|1; analytics player_retire; social player_retire; "},
        {[] { R::TrackStep(GameTrackStep::ClickNext2), R::TrackStep(GameTrackStep::ClickNext2); },
         "log_steps|8; attribution af_step step=8; "},
        {[&] { reportWatchedVideo(9); }, "log_ad_show|MATCH_CD|1; "},
        {[&] { reportWatchedVideo(10); }, "log_ad_show|MATCH_CD|1; attribution show_ads_10; analytics show_ads_10; "},
        {[&] { reportWatchedVideo(110); }, "log_ad_show|MATCH_CD|1; "},
        {[] { R::LogAdRevenue(0.5, "exact", "US", "net"); },
         "log_ad_revenue|0.5|exact|US|net; attribution max_ad_impression value=0.5 af_revenue=0.5; "
         "analytics ads_revenue value=0.5 currency=USD; social ads_revenue value=0.5 currency=USD; "},
        {[] { R::LogAdRevenue(0.5, "guessed", "US", "net"); }, "log_ad_revenue|0.5|guessed|US|net; "},
        {[&] { reportPurchase(MakeProduct(0, "$4.99$", "pack")); },
         "log_pay|a~b|$4~9|1|0; analytics pay_pack; social pay_pack; social purchase amount=4.99; "
         "attribution af_purchase af_currency=USD af_revenue=4.99 af_quantity=1 af_content_type=7; "},
        {[&] { reportPurchase(MakeProduct(0, "free", "")); }, "log_pay|a~b|$4~9|1|0; "},
        // A permanent purchase is reported once, and only within a day after its button was pressed on this device.
        {[&] { reportPurchase(MakeProduct(1, "", "")); }, ""},
        {[&] { R::LogPayTrig("a|b", 1, "$1"), Clock::Advance(86399), reportPurchase(MakeProduct(1, "", "")); },
         "log_pay|a~b|$1|0|0; log_pay|a~b|$4~9|1|0; "},
        {[&] { reportPurchase(MakeProduct(1, "", "")); }, ""},
        {[&] { R::LogPayTrig("a|b", 1, "$1"), Clock::Advance(86402), reportPurchase(MakeProduct(1, "", "")); },
         "log_pay|a~b|$1|0|0; "},
    };
    for (const auto& row : rows) EXPECT_EQ(ReportsSentBy(row.report), row.sent);
    // The number in the event's name goes up with each call on the same account. The first eight
    // calls send stage_pass_1 to stage_pass_8, the ninth sends nothing.
    for (int stage = 1; stage <= 9; ++stage) {
        const std::string name = "stage_pass_" + std::to_string(stage);
        EXPECT_EQ(ReportsSentBy(&R::LogStagePass), stage == 9 ? "" : "analytics " + name + "; social " + name + "; ");
    }
    EXPECT_THAT(log_.TakeLines(), ElementsAre());
}

TEST_F(Reports, OnlyAHundredRecordsWaitToBeSent) {
    // Runs one frame but doesn't call CallUpdateAction, so the records pile up.
    const auto reportMany = [] {
        for (int i = 0; i < 150; ++i) R::LogUseBall(i, 1);
        MainThreadQueue::RunFrame();
    };
    // Of 300 records 100 are kept. The second round hits the limit as well but must not repeat the
    // message.
    reportMany(), reportMany();
    const Strings lines = log_.TakeLines(LogLevel::Information);
    EXPECT_EQ(std::count(lines.begin(), lines.end(), "GOLF: too much log"), 1);
    const std::string sent = ReportsSentBy([] {});
    // What waits longest is kept: records 0 to 99 are sent, and the later ones are dropped.
    EXPECT_THAT(sent, StartsWith("log_use_ball|0|1; log_use_ball|1|1; "));
    EXPECT_THAT(sent, EndsWith("log_use_ball|99|1; "));
    // Once the waiting records are sent, there is room for new ones.
    EXPECT_EQ(ReportsSentBy([] { R::LogUseBall(5, 1); }), "log_use_ball|5|1; ");
}

// ── the trail ──

std::string ReadCrashKeys(const TempFolder& folder) { return Files::Read(folder / "crash.keys").value_or(""); }

TEST(Trail, ButtonPressAddsOneEntry) {
    {
        // The entry's lifetime spans the handling of the press. Its text, made from "closeBtn" as
        // "OnClickCloseBtn", comes before what is logged inside the block.
        const ClickTrailEntry press("BagUI", "closeBtn");
        BuglyLogManager::LogWindowClose("BagUI");
    }
    {
        const ClickTrailEntry press("BagUI", "clubBtn");
        // An entry that the handler logs itself takes the place of the general one, so no
        // "BagUI#OnClickClubBtn" appears.
        BuglyLogManager::LogButtonTrig("ClubItem", "OnChoose");
    }
    const auto trail = BuglyLogManager::Trail();
    // The trail starts with the newest entry. It outlives a single test, so only the first three
    // are compared.
    EXPECT_THAT(std::vector(trail.begin(), trail.begin() + 3),
                ElementsAre("ClubItem#OnChoose", "BagUI-", "BagUI#OnClickCloseBtn"));
}

TEST_F(Reports, TrailIsStoredInFiveCrashReportKeys) {
    FirebaseManager::InitFirebase();
    for (int i = 0; i < 250; ++i) BuglyLogManager::LogOther("1234567");  // ten bytes each, as "→" is added
    // The trail holds 200 entries at most, so the 50 oldest of the 250 are gone.
    EXPECT_EQ(BuglyLogManager::Trail().size(), 200u);
    const std::string text = ReadCrashKeys(folder_);
    // In the file a value begins 32 bytes after the start of its key's name and ends with a zero
    // byte, where strlen stops.
    const auto length = [&](const std::string& key) { return std::strlen(text.data() + text.find(key) + 32); };
    // An entry takes 13 bytes: ten of text and three for " , ". A key is filled until it holds at
    // least 1000 bytes: 76 entries make 988, so a 77th is added, which gives 1001. The 200 entries
    // are spread as 77 + 77 + 46.
    EXPECT_EQ(length("LogList1"), 77 * 13u);
    EXPECT_EQ(length("LogList2"), 77 * 13u);
    EXPECT_EQ(length("LogList3"), 46 * 13u);
    // These entries take 96 + 3 + 3 = 102 bytes each, so ten of them fill a key and 200 are more
    // than the five keys can hold. The last key must still end with a whole entry.
    for (int i = 0; i < 200; ++i) BuglyLogManager::LogOther(std::string(96, 'x'));
    const std::string full = ReadCrashKeys(folder_);
    EXPECT_THAT(std::string(full.data() + full.find("LogList5") + 32), EndsWith("→ , "));

    std::string umlauts;
    // Each "ü" is two bytes in UTF-8, so the text has 802 bytes. The limit of 800 counts bytes and
    // not letters, which leaves 400 of them.
    for (int i = 0; i < 401; ++i) umlauts += "ü";
    BuglyLogManager::AddCrashLog(umlauts);
    const std::string after = ReadCrashKeys(folder_);
    EXPECT_EQ(std::strlen(after.data() + after.find("crashLog") + 32), 800u);
}

// ── crashes and clean ends ──

// Each start is a process of its own.
TEST_F(Reports, CrashReportIsKeptUntilTheNextCleanExit) {
    const std::string file = folder_ / "crash-before.txt";
    // Accepts an end by a signal as well as an exit code other than 0, since it doesn't matter
    // here how the crashed process ends.
    const auto anyFailure = [](int status) { return status != 0; };
    const auto cleanExit = testing::ExitedWithCode(0);
    // The statement runs in a child process: what it writes to the folder stays, what it changes
    // in memory is lost to the test. InitFirebase comes first, so that the trail entry and the
    // crash are recorded.
    EXPECT_EXIT((FirebaseManager::InitFirebase(), BuglyLogManager::LogButtonTrig("MainUI", "next"), raise(SIGSEGV)),
                anyFailure, "");
    // The crash alone doesn't make this file; the start after it does.
    EXPECT_FALSE(Files::Read(file));
    EXPECT_EXIT((FirebaseManager::InitFirebase(), exit(0)), cleanExit, "");
    // The second start has ended cleanly, but the report it made is still there to be read.
    const std::string report = Files::Read(file).value_or("");
    EXPECT_THAT(report, StartsWith("signal: SIGSEGV\n"));
    for (const char* part : {"deviceInfo: ", "LogList1: MainUI#next , "}) EXPECT_THAT(report, testing::HasSubstr(part));
    // This third start follows a clean exit, so it removes the report.
    EXPECT_EXIT((FirebaseManager::InitFirebase(), exit(0)), cleanExit, "");
    EXPECT_FALSE(Files::Read(file));
}
}  // namespace
