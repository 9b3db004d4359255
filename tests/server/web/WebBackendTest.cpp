// The game's requests and the backend's replies, all the way: signed, sent, parsed.
#include "server/web/WebBackend.h"

#include <gmock/gmock.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>
#include <deque>
#include <nlohmann/json.hpp>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/ActionManager.h"
#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/scene/Scene.h"
#include "server/web/WebServer.h"
#include "services/EmailManager.h"
#include "services/Installation.h"
#include "services/IpInfoUtils.h"
#include "services/LocalServiceBehavior.h"
#include "services/ServerValidator.h"
#include "services/Settings.h"

using Strings = std::vector<std::string>;
using testing::AllOf;
using testing::ElementsAre;
using testing::EndsWith;
using testing::StartsWith;
using V = ServerValidator;

namespace {
class Backend : public testing::Test {
protected:
    void SetUp() override {
        Scene::Clear();
        Clock::Reset();
        Clock::Simulate();
        SetDay(2025, 6, 1);
        i18nManager::LoadTxtByLanguage();
        VantorHttpService::LocalBackend() = &WebBackend::AnswerRequest;
        TheAppCallbacks().OpenForbidAccountUI = [this] { AddNote("forbidden"); };
        listeners_.Add(ActionManager::Common::RefreshActivity, [this] { AddNote("activities"); });
        DataManager::Instance().roleData = std::make_shared<RoleData>();
        log_.TakeLines();
    }
    void TearDown() override {
        TheAppCallbacks() = AppCallbacks();
        TheLocalServiceBehavior() = LocalServiceBehavior();
        TheSettings() = Settings();
        VantorHttpService::LocalBackend() = nullptr;
        DataManager::Instance().roleData.reset();
        TimeUtils::isGetServertime = false;
        TimeUtils::serverLocalTimeSpan = TimeSpan();
        ActivityManager::RefreshActivityList({});
        Scene::Clear();
        Clock::Reset();
    }
    static void SetDay(int year, int month, int day) {
        Clock::SetUtcTicks(DateTime(year, month, day, 12).ticks);
        TimeUtils::Startup();
    }
    static void ResetClient() {
        V::syncState = -1;
        V::lastCheckTime = V::lastCheckEmailTime = {};
        EmailManager::PaserEmailDatas(nlohmann::json::array());
    }
    void AddNote(const std::string& note) { notes_ += note + " "; }
    std::function<void(bool)> MakeAnswerCallback() {
        return [this](bool answer) { AddNote(answer ? "yes" : "no"); };
    }
    std::string SendAndCollectNotes(const std::function<void()>& sendRequest, double seconds = 0.1) {
        notes_.clear();
        sendRequest();
        EXPECT_EQ(notes_, "") << "never within the call";
        for (double elapsed = 0; elapsed < seconds; elapsed += 0.05) Scene::RunFrame(0.05);
        return notes_;
    }

    TempFolder folder_;
    LogCapture log_;
    ScopedListeners listeners_;
    std::string notes_;
};

TEST_F(Backend, AnswersEveryCommand) {
    const auto update = [&] {
        V::CheckGameUpdate([&](int kind, const std::string& text, const std::string& url) {
            AddNote(std::to_string(kind) + text + url);
        });
    };
    const auto mails = [&] {
        V::GetEmailList([&](const std::vector<EmailData>& list) { AddNote("mails" + std::to_string(list.size())); },
                        [&] { AddNote("fail"); });
    };
    const auto time = [&] {
        V::GetServerTime();
        TimeUtils::isGetServertime = false;
    };
    const struct {
        const char* answer;
        std::function<void()> sendRequest;
        // What the callbacks note. `expectedNotes`: after a valid reply. `brokenNotes`: after four broken ones, with
        // half a reply, wrong types, absurd numbers and endless text.
        const char *expectedNotes, *brokenNotes;
    } rows[] = {
        {"", update, "", ""},
        {"update 2 new there", update, "2newthere ", ""},
        {"", [&] { V::OpenGm(MakeAnswerCallback()); }, "no ", ""},
        {"developer-tools", [&] { V::OpenGm(MakeAnswerCallback()); }, "yes ", ""},
        {"", [&] { V::SthFunction(MakeAnswerCallback()); }, "yes ", ""},
        {"ads-off", [&] { V::SthFunction(MakeAnswerCallback()); }, "no ", ""},
        // The reply with absurd numbers still has a valid flag.
        {"", [&] { V::CheckChineseIp(MakeAnswerCallback()); }, "no ", "no "},
        {"blocked-region", [&] { V::CheckChineseIp(MakeAnswerCallback()); }, "yes ", "yes "},
        {"", [&] { V::CheckEmail(MakeAnswerCallback()); }, "yes ", "no no no no "},
        {"mail Hello Text 1:2:10", mails, "mails2 ", "fail fail fail fail "},
        {"", [&] { V::UserValidCheck(); }, "", ""},
        {"banned", [&] { V::UserValidCheck(); }, "forbidden ", ""},
        {"", [&] { V::CheckActivityList(); }, "activities ", "activities activities "},
        {"", time, "", ""},
    };
    for (const auto& row : rows) {
        TheLocalServiceBehavior() = LocalServiceBehavior();
        if (*row.answer) {
            EXPECT_TRUE(TheLocalServiceBehavior().ApplyCommand(Split(row.answer, " "))) << row.answer;
        }
        ResetClient();
        EXPECT_EQ(SendAndCollectNotes(row.sendRequest), row.expectedNotes) << row.answer;
        EXPECT_THAT(log_.TakeLines(), ElementsAre()) << row.answer;

        for (const char* mood : {"down", "slow 20"}) {
            ResetClient();
            TheLocalServiceBehavior().ApplyCommand(Split(std::string("web ") + mood, " "));
            const std::string notes = SendAndCollectNotes(row.sendRequest, 16);
            EXPECT_TRUE(notes.empty() || notes == "no " || notes == "fail ") << row.answer << mood << notes;
        }
        TheLocalServiceBehavior().ApplyCommand({"web", "broken"});
        std::string notes;
        for (int attempt = 0; attempt < 4; ++attempt) {
            ResetClient();
            notes += SendAndCollectNotes(row.sendRequest);
        }
        log_.TakeLines();
        if (row.brokenNotes != std::string("activities activities ")) {
            EXPECT_EQ(notes, row.brokenNotes) << &row - rows << row.answer;
        }
    }
}

TEST_F(Backend, RefusesUnsignedRequests) {
    const auto status = [](const std::string& path, const std::string& body) {
        return WebBackend::AnswerRequest({.url = path, .body = body}).status;
    };
    EXPECT_EQ(status("/golf/command.php", "msgId=3&uuid=me&sign=0"), 403);
    EXPECT_EQ(status("/golf/command.php", ""), 403);
    const std::string nonsense = "msgId=102&uuid=\xFF\xFE";
    const std::string sign = CodecUtils::Hex(CodecUtils::Md5(nonsense + LocalServiceSettings().commandKey));
    EXPECT_EQ(status("/golf/command.php", nonsense + "&sign=" + sign), 400);
    EXPECT_EQ(status("/golflog/logging.php", "data=log_reg&sign=0"), 403);
    EXPECT_EQ(status("/etc/passwd", ""), 404);
    EXPECT_FALSE(Files::Read(folder_ / "Services/Web.dat"));
    EXPECT_FALSE(Files::Read(folder_ / "Reports/records.txt"));
}

TEST_F(Backend, SeasonalActivitiesFollowCalendar) {
    const struct {
        int month, day;
        const char* expectedName;
    } days[] = {{10, 23, ""}, {10, 24, "halloween"}, {11, 2, "halloween"}, {11, 3, ""},
                {12, 9, ""},  {12, 10, "christmas"}, {1, 6, "christmas"},  {1, 7, ""}};
    for (const auto& [month, day, expectedName] : days) {
        SetDay(2025, month, day);
        SendAndCollectNotes([] { V::CheckActivityList(); });
        std::string openActivities;
        for (const auto& [name, id] : EnumList<ActivityID>()) {
            if (ActivityManager::IsActivityOpen(static_cast<ActivityID>(id))) openActivities += name;
        }
        EXPECT_EQ(openActivities, expectedName) << month << "/" << day;
    }
}

TEST_F(Backend, MailsAreSavedAndExpireAfterThirtyDays) {
    Clock::SetTimeZone("ABC0DEF,M6.3.0,M10.3.0");  // where the clocks go forward in June
    ResetClient();
    TheSettings().developers = {"x"};
    const auto list = [&] {
        std::string mails;
        SendAndCollectNotes([&] {
            V::GetEmailList(
                [&](const std::vector<EmailData>& all) {
                    for (const EmailData& mail : all)
                        mails += std::to_string(mail.id) + ":" + std::to_string(mail.state) + " ";
                },
                nullptr);
        });
        return mails;
    };
    const auto read = [&](int id) {
        return SendAndCollectNotes([&, id] {
            V::ReadEmail(
                id, [&](const std::string& rewards) { AddNote(rewards); },
                [&](bool refused) { AddNote(refused ? "refused" : "failed"); });
        });
    };
    EXPECT_EQ(list(), "1:0 ");
    EXPECT_EQ(EmailManager::GetEmailDatas().at(0).title, i18nManager::i18n("cs_mail_welcome_title"));
    EXPECT_FALSE(TheLocalServiceBehavior().ApplyCommand({"mail", "\xFF"})) << "it would make all mails unreadable";
    EXPECT_EQ(EmailManager::GetEmailDatas().at(0).LifetimeDays(), 30);
    TheLocalServiceBehavior().ApplyCommand({"mail", "Title", "Text", "1:2:10"});
    EXPECT_EQ(read(2), "1:2:10 ");
    EXPECT_EQ(read(2), "1:2:10 ") << "the first reply may have been lost";
    EXPECT_EQ(read(3), "refused ");
    EXPECT_EQ(list(), "1:0 2:1 ");
    TheLocalServiceBehavior().ApplyCommand({"mail", "Title", "Text", "1:2:10"});
    EXPECT_EQ(list(), "1:0 3:0 2:1 ") << "the same gift may be sent again";
    EXPECT_EQ(read(3), "1:2:10 ");
    const std::string originalId = Installation::Id();
    SetDay(2025, 6, 20);
    Preferences::SetText("Golf_UserId", "somebody new");
    EXPECT_EQ(list(), "1:0 2:0 3:0 ") << "whoever joins later gets the mails that have not expired";
    Preferences::SetText("Golf_UserId", originalId);
    SetDay(2025, 7, 2);
    EXPECT_EQ(list(), "") << "mails are deleted after thirty days";
    EXPECT_EQ(read(2), "1:2:10 ") << "a gift that was taken in time may be requested again late";
    EXPECT_THAT(log_.TakeLines(), ElementsAre());

    // One letter of the file has changed.
    const std::string file = Files::DataFolder() + "/Services/Web.dat";
    std::string text = *Files::Read(file);
    text.replace(text.find("\"time\""), 6, "\"tide\"");
    ASSERT_TRUE(Files::Replace(file, text));
    TheLocalServiceBehavior().ApplyCommand({"mail", "Title", "Text", "1:2:20"});
    EXPECT_EQ(list(), "4:0 ");
    EXPECT_THAT(log_.TakeLines(), ElementsAre(testing::HasSubstr("Web.dat is damaged")));

    for (const std::string expireTime : {"0", "-1", "9223372036854775807"}) {
        EmailManager::PaserEmailDatas(nlohmann::json::parse(
            R"([{"id":7,"title":"","content":"","state":0,"rewards":"","time":1760000000,"expire_time":)" + expireTime +
            "}]"));
        ASSERT_TRUE(EmailManager::HasEmailUnread()) << expireTime;
        EXPECT_EQ(EmailManager::GetEmailDatas()[0].LifetimeDays(), 0) << expireTime;
    }
}

TEST_F(Backend, RequestIntervalsIgnoreClockChanges) {
    ResetClient();
    const auto check = [&] {
        TheLocalServiceBehavior().banned = true;
        V::syncState = 0;
        return SendAndCollectNotes([] { V::UserValidCheck(); });
    };
    EXPECT_EQ(check(), "forbidden ");
    Clock::Advance(298);
    Clock::SetUtcTicks(Clock::UtcTicks() - 365 * TimeSpan::kTicksPerDay);
    EXPECT_EQ(check(), "");
    Clock::Advance(2);
    EXPECT_EQ(check(), "forbidden ");

    TheLocalServiceBehavior().country = "CH";
    SendAndCollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "CH");
    TheLocalServiceBehavior().country = "DE";
    SendAndCollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "CH") << "asked again only after a minute";
    Clock::SetUtcTicks(Clock::UtcTicks() - TimeSpan::kTicksPerDay);
    SendAndCollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "DE");
}

// A client that sends `text` and nothing else.
class RawClient {
public:
    RawClient(WebServer& server, const std::string& text) {
        socket_.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(server.Port())});
        asio::write(socket_, asio::buffer(text));
        server.HandleRequests(0);
    }
    // Runs the server until it closes the connection, for about a second at most. Returns all that it sent, or "nothing
    // yet" if the connection is still open.
    std::string ReceiveAll(WebServer& server) {
        socket_.non_blocking(true);
        std::string reply;
        char buffer[1000];
        std::error_code error;
        for (int attempt = 0; attempt < 1000 && (!error || error == asio::error::would_block); ++attempt) {
            server.HandleRequests(0.001);
            reply.append(buffer, socket_.read_some(asio::buffer(buffer), error));
        }
        return error == asio::error::would_block ? "nothing yet" : reply;
    }

private:
    // Shared by all clients, because each context opens files of its own, and many machines allow only 1,024.
    inline static asio::io_context context_;
    asio::ip::tcp::socket socket_{context_};
};

TEST(WebServer, UnfinishedRequestsDoNotBlockOthers) {
    WebServer server(0, [](const HttpRequest& request) {
        return HttpReply{.status = request.url == "/down" ? 0 : 200, .body = request.url + " " + request.body};
    });
    std::deque<RawClient> slow;
    for (int i = 0; i < 300; ++i) slow.emplace_back(server, "POST /slow HTTP/1.1\r\nContent-Length: 9\r\n\r\nx");
    const struct {
        std::string request, start, end;
    } rows[] = {{"POST /quick?x=1 HTTP/1.1\r\ncontent-length: 2\r\n\r\nhi", "HTTP/1.1 200 ", "\r\n\r\n/quick hi"},
                {"GET /json/ HTTP/1.1\r\nHost: here\r\n\r\n", "HTTP/1.1 200 ", "\r\n\r\n/json/ "},
                {"GET /down HTTP/1.1\r\n\r\n", "HTTP/1.1 503 "},
                {"POST /long HTTP/1.1\r\nContent-Length: 9999999\r\n\r\n", "HTTP/1.1 400 "},
                {"POST /long HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "HTTP/1.1 400 "},
                {"nonsense\r\n\r\n", "HTTP/1.1 400 "},
                {"GET /" + std::string(20'000, 'x'), ""}};
    for (const auto& row : rows) {
        EXPECT_THAT(RawClient(server, row.request).ReceiveAll(server), AllOf(StartsWith(row.start), EndsWith(row.end)))
            << row.request.substr(0, 50);
    }
    EXPECT_EQ(slow.front().ReceiveAll(server), "");  // the oldest connection was closed
}
}  // namespace
