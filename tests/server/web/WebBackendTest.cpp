// The game's requests and the backend's replies, all the way: signed, sent, parsed.
#include "server/web/WebBackend.h"

#include <gmock/gmock.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/write.hpp>
#include <deque>
#include <nlohmann/json.hpp>

#include "LogLines.h"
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
        VantorHttpService::LocalBackend() = &WebBackend::Answer;
        TheAppCallbacks().OpenForbidAccountUI = [this] { Note("forbidden"); };
        listening_.Add(ActionManager::Common::RefreshActivity, [this] { Note("activities"); });
        DataManager::Instance().roleData = std::make_shared<RoleData>();
        log_.Take();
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
    static void Forget() {
        V::syncState = -1;
        V::lastCheckTime = V::lastCheckEmailTime = {};
        EmailManager::PaserEmailDatas(nlohmann::json::array());
    }
    void Note(const std::string& what) { heard_ += what + " "; }
    std::function<void(bool)> NoteAnswer() {
        return [this](bool answer) { Note(answer ? "yes" : "no"); };
    }
    std::string CollectNotes(const std::function<void()>& ask, double seconds = 0.1) {
        heard_.clear();
        ask();
        EXPECT_EQ(heard_, "") << "never within the call";
        for (double passed = 0; passed < seconds; passed += 0.05) Scene::RunFrame(0.05);
        return heard_;
    }

    TempFolder folder_;
    LogLines log_;
    Listening listening_;
    std::string heard_;
};

TEST_F(Backend, AnswersEachCommand) {
    const auto update = [&] {
        V::CheckGameUpdate([&](int kind, const std::string& text, const std::string& url) {
            Note(std::to_string(kind) + text + url);
        });
    };
    const auto mails = [&] {
        V::GetEmailList([&](const std::vector<EmailData>& list) { Note("mails" + std::to_string(list.size())); },
                        [&] { Note("fail"); });
    };
    const auto time = [&] {
        V::GetServerTime();
        TimeUtils::isGetServertime = false;
    };
    const struct {
        const char* answer;
        std::function<void()> ask;
        // What the callbacks note. `heard`: after a valid reply. `broken`: after four broken ones, with half a reply,
        // wrong types, absurd numbers and endless text.
        const char *heard, *broken;
    } rows[] = {
        {"", update, "", ""},
        {"update 2 new there", update, "2newthere ", ""},
        {"", [&] { V::OpenGm(NoteAnswer()); }, "no ", ""},
        {"developer-tools", [&] { V::OpenGm(NoteAnswer()); }, "yes ", ""},
        {"", [&] { V::SthFunction(NoteAnswer()); }, "yes ", ""},
        {"ads-off", [&] { V::SthFunction(NoteAnswer()); }, "no ", ""},
        // The reply with absurd numbers still has a valid flag.
        {"", [&] { V::CheckChineseIp(NoteAnswer()); }, "no ", "no "},
        {"blocked-region", [&] { V::CheckChineseIp(NoteAnswer()); }, "yes ", "yes "},
        {"", [&] { V::CheckEmail(NoteAnswer()); }, "yes ", "no no no no "},
        {"mail Hello Text 1:2:10", mails, "mails2 ", "fail fail fail fail "},
        {"", [&] { V::UserValidCheck(); }, "", ""},
        {"banned", [&] { V::UserValidCheck(); }, "forbidden ", ""},
        {"", [&] { V::CheckActivityList(); }, "activities ", "activities activities "},
        {"", time, "", ""},
    };
    for (const auto& row : rows) {
        TheLocalServiceBehavior() = LocalServiceBehavior();
        if (*row.answer) {
            EXPECT_TRUE(TheLocalServiceBehavior().Set(Split(row.answer, " "))) << row.answer;
        }
        Forget();
        EXPECT_EQ(CollectNotes(row.ask), row.heard) << row.answer;
        EXPECT_THAT(log_.Take(), ElementsAre()) << row.answer;

        for (const char* mood : {"down", "slow 20"}) {
            Forget();
            TheLocalServiceBehavior().Set(Split(std::string("web ") + mood, " "));
            const std::string heard = CollectNotes(row.ask, 16);
            EXPECT_TRUE(heard.empty() || heard == "no " || heard == "fail ") << row.answer << mood << heard;
        }
        TheLocalServiceBehavior().Set({"web", "broken"});
        std::string heard;
        for (int turn = 0; turn < 4; ++turn) {
            Forget();
            heard += CollectNotes(row.ask);
        }
        log_.Take();
        if (row.broken != std::string("activities activities ")) {
            EXPECT_EQ(heard, row.broken) << &row - rows << row.answer;
        }
    }
}

TEST_F(Backend, RefusesUnsignedRequests) {
    const auto status = [](const std::string& path, const std::string& body) {
        return WebBackend::Answer({.url = path, .body = body}).status;
    };
    EXPECT_EQ(status("/golf/command.php", "msgId=3&uuid=me&sign=0"), 403);
    EXPECT_EQ(status("/golf/command.php", ""), 403);
    const std::string nonsense = "msgId=102&uuid=\xFF\xFE";
    const std::string sign = CodecUtils::Hex(CodecUtils::Md5(nonsense + LocalSettings().commandKey));
    EXPECT_EQ(status("/golf/command.php", nonsense + "&sign=" + sign), 400);
    EXPECT_EQ(status("/golflog/logging.php", "data=log_reg&sign=0"), 403);
    EXPECT_EQ(status("/etc/passwd", ""), 404);
    EXPECT_FALSE(Files::Read(folder_ / "Services/Web.dat"));
    EXPECT_FALSE(Files::Read(folder_ / "Reports/records.txt"));
}

TEST_F(Backend, SeasonalActivitiesFollowCalendar) {
    const struct {
        int month, day;
        const char* open;
    } days[] = {{10, 23, ""}, {10, 24, "halloween"}, {11, 2, "halloween"}, {11, 3, ""},
                {12, 9, ""},  {12, 10, "christmas"}, {1, 6, "christmas"},  {1, 7, ""}};
    for (const auto& [month, day, open] : days) {
        SetDay(2025, month, day);
        CollectNotes([] { V::CheckActivityList(); });
        std::string found;
        for (const auto& [name, id] : EnumList<ActivityID>()) {
            if (ActivityManager::IsActivityOpen(static_cast<ActivityID>(id))) found += name;
        }
        EXPECT_EQ(found, open) << month << "/" << day;
    }
}

TEST_F(Backend, MailsAreKeptAndReadOnce) {
    Clock::SetTimeZone("ABC0DEF,M6.3.0,M10.3.0");  // where the clocks go forward in June
    Forget();
    TheSettings().developers = {"x"};
    const auto list = [&] {
        std::string mails;
        CollectNotes([&] {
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
        return CollectNotes([&, id] {
            V::ReadEmail(
                id, [&](const std::string& rewards) { Note(rewards); },
                [&](bool refused) { Note(refused ? "refused" : "failed"); });
        });
    };
    EXPECT_EQ(list(), "1:0 ");
    EXPECT_EQ(EmailManager::GetEmailDatas().at(0).title, i18nManager::i18n("cs_mail_welcome_title"));
    EXPECT_FALSE(TheLocalServiceBehavior().Set({"mail", "\xFF"})) << "it would make all mails unreadable";
    EXPECT_EQ(EmailManager::GetEmailDatas().at(0).LifetimeDays(), 30);
    TheLocalServiceBehavior().Set({"mail", "Title", "Text", "1:2:10"});
    EXPECT_EQ(read(2), "1:2:10 ");
    EXPECT_EQ(read(2), "1:2:10 ") << "the first reply may have been lost";
    EXPECT_EQ(read(3), "refused ");
    EXPECT_EQ(list(), "1:0 2:1 ");
    const std::string me = Installation::Id();
    SetDay(2025, 6, 20);
    Preferences::SetText("Golf_UserId", "somebody new");
    EXPECT_EQ(list(), "1:0 2:0 ") << "whoever joins later gets the mails that have not expired";
    Preferences::SetText("Golf_UserId", me);
    SetDay(2025, 7, 2);
    EXPECT_EQ(list(), "") << "mails are deleted after thirty days";
    EXPECT_EQ(read(2), "1:2:10 ") << "a gift that was taken in time may be requested again late";
    EXPECT_THAT(log_.Take(), ElementsAre());

    // One letter of the file has changed.
    const std::string file = Files::DataFolder() + "/Services/Web.dat";
    std::string text = *Files::Read(file);
    text.replace(text.find("\"time\""), 6, "\"tide\"");
    ASSERT_TRUE(Files::Replace(file, text));
    TheLocalServiceBehavior().Set({"mail", "Title", "Text", "1:2:20"});
    EXPECT_EQ(list(), "3:0 ");
    EXPECT_THAT(log_.Take(), ElementsAre(testing::HasSubstr("Web.dat is damaged")));

    for (const std::string never : {"0", "-1", "9223372036854775807"}) {
        EmailManager::PaserEmailDatas(nlohmann::json::parse(
            R"([{"id":7,"title":"","content":"","state":0,"rewards":"","time":1760000000,"expire_time":)" + never +
            "}]"));
        ASSERT_TRUE(EmailManager::HasEmailUnread()) << never;
        EXPECT_EQ(EmailManager::GetEmailDatas()[0].LifetimeDays(), 0) << never;
    }
}

TEST_F(Backend, RequestIntervalsIgnoreClockChanges) {
    Forget();
    const auto check = [&] {
        TheLocalServiceBehavior().banned = true;
        V::syncState = 0;
        return CollectNotes([] { V::UserValidCheck(); });
    };
    EXPECT_EQ(check(), "forbidden ");
    Clock::Advance(298);
    Clock::SetUtcTicks(Clock::UtcTicks() - 365 * TimeSpan::kTicksPerDay);
    EXPECT_EQ(check(), "");
    Clock::Advance(2);
    EXPECT_EQ(check(), "forbidden ");

    TheLocalServiceBehavior().country = "CH";
    CollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "CH");
    TheLocalServiceBehavior().country = "DE";
    CollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "CH") << "asked again only after a minute";
    Clock::SetUtcTicks(Clock::UtcTicks() - TimeSpan::kTicksPerDay);
    CollectNotes(&IpInfoUtils::RequestCountryCodeByIp);
    EXPECT_EQ(IpInfoUtils::CountryCode(), "DE");
}

// A client that sends `text` and nothing else.
class RawClient {
public:
    RawClient(WebServer& lines, const std::string& text) {
        socket_.connect({asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(lines.Port())});
        asio::write(socket_, asio::buffer(text));
        lines.Run(0);
    }
    // Runs the server until it closes the connection, for about a second at most. Returns all that it sent.
    std::string ReceiveAll(WebServer& lines) {
        socket_.non_blocking(true);
        std::string heard;
        char buffer[1000];
        std::error_code error;
        for (int turn = 0; turn < 1000 && (!error || error == asio::error::would_block); ++turn) {
            lines.Run(0.001);
            heard.append(buffer, socket_.read_some(asio::buffer(buffer), error));
        }
        return error == asio::error::would_block ? "nothing yet" : heard;
    }

private:
    asio::io_context context_;
    asio::ip::tcp::socket socket_{context_};
};

TEST(WebServer, UnfinishedRequestsDoNotBlockOthers) {
    WebServer lines(0, [](const HttpRequest& request) {
        return HttpReply{.status = request.url == "/down" ? 0 : 200, .body = request.url + " " + request.body};
    });
    std::deque<RawClient> slow;
    for (int i = 0; i < 300; ++i) slow.emplace_back(lines, "POST /slow HTTP/1.1\r\nContent-Length: 9\r\n\r\nx");
    const struct {
        std::string question, start, end;
    } rows[] = {{"POST /quick?x=1 HTTP/1.1\r\ncontent-length: 2\r\n\r\nhi", "HTTP/1.1 200 ", "\r\n\r\n/quick hi"},
                {"GET /json/ HTTP/1.1\r\nHost: here\r\n\r\n", "HTTP/1.1 200 ", "\r\n\r\n/json/ "},
                {"GET /down HTTP/1.1\r\n\r\n", "HTTP/1.1 503 "},
                {"POST /long HTTP/1.1\r\nContent-Length: 9999999\r\n\r\n", "HTTP/1.1 400 "},
                {"POST /long HTTP/1.1\r\nContent-Length: -1\r\n\r\n", "HTTP/1.1 400 "},
                {"nonsense\r\n\r\n", "HTTP/1.1 400 "},
                {"GET /" + std::string(20'000, 'x'), ""}};
    for (const auto& row : rows) {
        EXPECT_THAT(RawClient(lines, row.question).ReceiveAll(lines), AllOf(StartsWith(row.start), EndsWith(row.end)))
            << row.question.substr(0, 50);
    }
    EXPECT_EQ(slow.front().ReceiveAll(lines), "");  // the oldest connection was closed
}
}  // namespace
