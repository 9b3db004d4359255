/*
 * Sends commands to the backend as signed forms and turns the JSON replies into callbacks or
 * shared state. The public methods choose the command and its parameters, and SendCommand does the
 * signing, logging, posting and error handling for them. Handlers may throw on unusable data,
 * which ends in the same failure path as a failed request. Ban checks and mail checks also share a
 * time gap, kept in static members that last for the run.
 */
#include "services/ServerValidator.h"

#include <cmath>
#include <map>

#include "core/AppCallbacks.h"
#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "core/i18nManager.h"
#include "engine/base/Device.h"
#include "engine/scene/Coroutine.h"
#include "services/ActivityManager.h"
#include "services/BuglyLogManager.h"
#include "services/EmailManager.h"
#include "services/Installation.h"
#include "services/ReplyReading.h"
#include "services/Settings.h"
#include "services/VantorHttpService.h"

using nlohmann::json;

namespace {
using Params = std::map<std::string, std::string>;  // sorted by name, as the signature requires

Params IdParams() { return {{"uuid", Installation::Id()}}; }
Params IdAndVersionParams() {
    Params params = IdParams();
    params["platform"] = Device::Info().platform == "Android" ? "Android" : "iOS";
    params["version"] = Device::Info().version;
    return params;
}

// Shortens the installation's id, for log lines and crash reports.
std::string ShortenInstallationId(const std::string& text) {
    return Replace(text, Installation::Id(), Installation::ShortId());
}

// `onData` gets the reply's "data". If it throws, the error is logged and `onFail` is called.
void SendCommand(CommandMessageID id, Params params, std::function<void(const json& data)> onData,
                 std::function<void()> onFail = nullptr, std::string Settings::* host = &Settings::webBackend) {
    const std::string name(EnumName(id));
    const std::string& address = TheSettings().*host;
    const std::string& key = SigningKeyFor(address, &Settings::commandKey);
    // The command's number joins the other parameters, so it is sorted and signed with them.
    params["msgId"] = std::to_string(static_cast<int>(id));
    std::string text;
    // Command 3 with the id "u1" gives "msgId=3&uuid=u1". The map supplies the order, so
    // parameters can be added in any sequence.
    for (const auto& [param, value] : params) text += (text.empty() ? "" : "&") + param + "=" + value;
    BuglyLogManager::LogSendCommond(name);
    BuglyLogManager::LogSendCommondDetail(name, ShortenInstallationId(text));
    GolfDebug::Log("CommandManager , 发送请求到服务器：MsgId=", name, " , 发送内容=", ShortenInstallationId(text));
    // Here `onFail` runs before SendCommand returns, not in a later frame, so callers must have
    // their state ready before they send.
    if (key.empty()) {
        if (onFail) onFail();
        return;
    }

    const auto onReply = [name, onData = std::move(onData), onFail = std::move(onFail)](
                             bool result, const std::string& response, const std::string& error) {
        constexpr std::size_t kMaxShownBytes = 400;
        // Only the copy for the logs is cut; the whole response is parsed below.
        const std::string shownResponse = ShortenInstallationId(response.substr(0, kMaxShownBytes));
        GolfDebug::Log("CommandManager , 收到了服务器发来的消息：MsgId=", name, " , result=", result,
                       " , error=", error, " , 收到内容=", shownResponse);
        BuglyLogManager::LogCommondBack(name);
        if (result) {
            BuglyLogManager::LogCommondBackDetail(name, shownResponse);
            try {
                // Returning here skips `onFail`. An exception from the parser, from a missing
                // "data" or from the handler itself is caught below and goes on to `onFail`.
                return onData(Reply::Member(json::parse(response), "data"));
            } catch (const std::exception& exception) {
                GolfDebug::Log("prase result fail: ", exception.what());
            }
        }
        if (onFail) onFail();
    };
    const std::string signature = CodecUtils::Hex(CodecUtils::Md5(text + key));
    VantorHttpService::AsyncPost({.url = address + "/golf/command.php",
                                  .body = text + "&sign=" + signature,
                                  .contentType = VantorHttpService::kFormContentType,
                                  .headers = {"Accept-Language: " + i18nManager::GetLanguageType()}},
                                 onReply);
}

// Only the number 1 counts as on. No failure handler is passed, so after a failed request the
// callback is never called. `member` is kept as a pointer until the reply and must be a literal or
// live as long.
void RequestSwitch(CommandMessageID id, const char* member, std::function<void(bool)> callback) {
    SendCommand(id, IdAndVersionParams(), [member, callback = std::move(callback)](const json& data) {
        const bool isOn = Reply::Number(data, member) == 1;
        GolfDebug::Log(isOn ? "open gm success" : "open gm fail", data.dump());
        if (callback) callback(isOn);
    });
}

// Returns true when `last` is not set or CHECK_TIME_GAP has passed since then, and sets `last` to now in that case.
bool StartCheckIfDue(DateTime& last) {
    const DateTime now = TimeUtils::UTCNowByStartup();
    // With a last check 100 seconds ago, 200 remain and the check is refused. At exactly 300
    // seconds nothing remains and it is due.
    const double remainingSeconds = ServerValidator::CHECK_TIME_GAP - (now - last).TotalSeconds();
    if (last.ticks != 0 && remainingSeconds > 0) {
        GolfDebug::Log(Utility::SafeFormat("下次检测时间{0}秒后", remainingSeconds));
        return false;
    }
    // The time is taken before the request is sent, so a request that fails uses up the gap too,
    // unless the caller resets `last`.
    last = now;
    return true;
}
}  // namespace

// ── the start ──

void ServerValidator::CheckGameUpdate(std::function<void(int, std::string, std::string)> callback) {
    SendCommand(CommandMessageID::GameUpdate, IdAndVersionParams(), [callback = std::move(callback)](const json& data) {
        const int needUpdate = Reply::Number(data, "needUpdate");
        GolfDebug::Log("CheckGameUpdate , needUpdate = ", needUpdate);
        if (needUpdate >= 1 && callback) callback(needUpdate, Reply::Text(data, "content"), Reply::Text(data, "url"));
    });
}

void ServerValidator::OpenGm(std::function<void(bool)> callback) {
    RequestSwitch(CommandMessageID::VersionCheck, "allow", std::move(callback));
}
void ServerValidator::SthFunction(std::function<void(bool)> callback) {
    RequestSwitch(CommandMessageID::SthFunction, "ad_open", std::move(callback));
}

void ServerValidator::CheckChineseIp(std::function<void(bool)> callback) {
    SendCommand(CommandMessageID::IsChineseIp, IdAndVersionParams(),
                [callback = std::move(callback)](const json& data) {
                    const bool isChineseIp = Reply::Flag(data, "is_chinese_ip");
                    GolfDebug::Log("IsChineseIp , isChineseIp = ", isChineseIp);
                    if (callback) callback(isChineseIp);
                });
}

void ServerValidator::CheckActivityList() {
    SendCommand(CommandMessageID::ActivityList, IdAndVersionParams(), [](const json& data) {
        std::vector<ActivityData> activities;
        // The list is completed before it is handed over, so if reading an entry throws,
        // ActivityManager keeps what it had.
        for (const json& activity : Reply::List(data, "openActList")) {
            activities.push_back(
                {static_cast<ActivityID>(Reply::Number(activity, "id")), Reply::UnixSeconds(activity, "endtime")});
        }
        GolfDebug::Log("CheckActivityList , dataArray.Count = ", activities.size());
        ActivityManager::RefreshActivityList(activities);
    });
}

void ServerValidator::GetServerTime() {
    constexpr float kRetrySeconds = 300;
    SendCommand(
        CommandMessageID::ServerTime, IdParams(),
        [](const json& data) {
            // Leaves isGetServertime false without counting as a failure; the timer below then
            // asks again.
            if (Reply::Number(data, "code") != 0) return;
            const std::int64_t time = Reply::Number(data, "time", 946'684'800, 4'102'444'800);  // years 2000 to 2100
            const DateTime server = TimeUtils::AddMMWhithUtcStart(time * 1000);
            const TimeSpan offset = server - TimeUtils::UTCNowByStartup();
            // The reply has whole seconds and took a moment to arrive, so smaller differences are ignored.
            constexpr double kMinOffsetSeconds = 2;
            // If the server is 6 seconds ahead of the start-up clock, the offset becomes 6
            // seconds; if it is 1 second ahead, the offset becomes zero.
            TimeUtils::serverLocalTimeSpan = std::abs(offset.TotalSeconds()) < kMinOffsetSeconds ? TimeSpan() : offset;
            TimeUtils::isGetServertime = true;
            GolfDebug::Log("GetServerTime,serverDateTime:", server.ToString());
        },
        [] { GolfDebug::LogError("获取服务器时间失败"); }, &Settings::timeServer);
    // Each call plans one look at the flag, whether or not its request succeeds. If the flag is
    // still false, the new call plans the next look, so the chain ends by itself once the time is
    // known.
    Later::After(
        kRetrySeconds,
        [] {
            if (!TimeUtils::isGetServertime) GetServerTime();
        },
        true);
}

// ── bans ──

void ServerValidator::UserValidCheck() {
    // A ban holds for the rest of the run: the window opens again without a new request.
    if (syncState == 1) return TheAppCallbacks().OpenForbidAccountUI();
    // While the state is unknown, the time is cleared so that the gap doesn't apply. A check that
    // got no answer can therefore be repeated at the next call.
    if (syncState == -1) lastCheckTime = {};
    if (!StartCheckIfDue(lastCheckTime)) return;
    SendCommand(CommandMessageID::ValidUserCheck, IdParams(), [](const json& data) {
        // Any code other than 0 means banned. If the request fails, this handler doesn't finish
        // and syncState keeps its value.
        syncState = Reply::Number(data, "code") != 0 ? 1 : 0;
        GolfDebug::Log("forbid: ", syncState == 1 ? "是" : "否");
        if (syncState == 1) TheAppCallbacks().OpenForbidAccountUI();
    });
}

// ── mail ──

void ServerValidator::CheckEmail(std::function<void(bool)> checkCallback) {
    // `checkCallback` must not be empty, since it is called here and below without a test.
    if (EmailManager::HasEmailUnread()) return checkCallback(true);
    if (!StartCheckIfDue(lastCheckEmailTime)) return;
    SendCommand(
        CommandMessageID::MailList, IdParams(),
        [checkCallback](const json& data) {
            const bool hasList = Reply::Number(data, "code") == 0;
            if (hasList) EmailManager::PaserEmailDatas(Reply::List(data, "mails"));
            // `hasList` comes first because operator[] on a constant JSON object requires the
            // member to exist, and a refusal may come without "mails".
            checkCallback(hasList && !data["mails"].empty());
        },
        [checkCallback] { checkCallback(false); });
}

void ServerValidator::GetEmailList(std::function<void(std::vector<EmailData>)> successCallback,
                                   std::function<void()> failCallback) {
    // This request ignores the gap but restarts it, so CheckEmail sends nothing for the next 300
    // seconds.
    lastCheckEmailTime = TimeUtils::UTCNowByStartup();
    SendCommand(
        CommandMessageID::MailList, IdParams(),
        [successCallback = std::move(successCallback)](const json& data) {
            // SendCommand catches this and calls `failCallback`, so a refusal and a failed request
            // look the same to the caller.
            if (Reply::Number(data, "code") != 0) throw MissingDataError("no mail list");
            EmailManager::PaserEmailDatas(Reply::List(data, "mails"));
            // Passes on the list as EmailManager holds it after reading the reply, not the raw
            // entries.
            successCallback(EmailManager::GetEmailDatas());
        },
        std::move(failCallback));
}

void ServerValidator::ReadEmail(int mailId, std::function<void(std::string)> successCallback,
                                std::function<void(bool)> failCallback) {
    Params params = IdParams();
    params["mailId"] = std::to_string(mailId);
    SendCommand(
        CommandMessageID::MailRead, std::move(params),
        [successCallback = std::move(successCallback), failCallback](const json& data) {
            // Returns normally, so the failure handler below doesn't run as well and the caller
            // gets a single answer.
            if (Reply::Number(data, "code") != 0) return failCallback(true);
            successCallback(Reply::Text(data, "rewards"));
        },
        [failCallback] { failCallback(false); });
}
