/*
 * Answers the game's web requests from local data and settings. AnswerRequest picks a handler by
 * path; a signed command is split into parameters and run by its number, and a signed log record
 * is appended to a file. Mails live in one JSON file that is read, changed and written back as a
 * whole, with the pending mails of the local service behavior merged in at each read. Both public
 * functions hold the behavior mutex throughout, so two threads cannot overwrite each other's
 * changes to that file.
 */
#include "server/web/WebBackend.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>

#include "core/CodecUtils.h"
#include "core/Text.h"
#include "core/TimeUtils.h"
#include "core/i18nManager.h"
#include "engine/base/Files.h"
#include "engine/base/Unicode.h"
#include "services/LocalServiceBehavior.h"
#include "services/ServiceFile.h"
#include "services/Settings.h"

using nlohmann::json;

namespace {
using Params = std::map<std::string, std::string>;
constexpr const char* kFileName = "Web";
constexpr int kWelcomeMailId = 1;
constexpr std::int64_t kMailLifetimeDays = 30;

// Returns the text before the last "&sign=" if the signature after it is valid. The text is not decoded, because a
// record may hold "&", "=" and "%".
std::optional<std::string> ExtractSignedText(const std::string& body, const std::string& key, std::size_t start = 0) {
    constexpr std::string_view kSignatureField = "&sign=";
    const auto signatureStart = body.rfind(kSignatureField);
    // The second check keeps the unsigned length below from wrapping around when the signature
    // would begin before start.
    if (signatureStart == body.npos || signatureStart < start) return std::nullopt;
    std::string text = body.substr(start, signatureStart - start);
    if (CodecUtils::Hex(CodecUtils::Md5(text + key)) != body.substr(signatureStart + kSignatureField.size()))
        return std::nullopt;
    return text;
}

// ── mail ──

// {"next": id of the next mail, "mails": [...], "players": {uuid: {"since": seconds, "read": [ids]}}}
json ReadMails() {
    static const json& sample =
        *new json{{"next", 0},
                  {"mails", json::array({{{"id", 0}, {"title", ""}, {"content", ""}, {"rewards", ""}, {"time", 0}}})},
                  {"players", {{"*", {{"since", 0}, {"read", json::array({0})}}}}}};
    json file = ServiceFile::Read(kFileName, sample);
    // Id 1 belongs to the welcome mail, which MailsOfPlayer makes up and which is never in the
    // file, so a new file numbers its mails from 2.
    if (file.empty()) file = {{"next", kWelcomeMailId + 1}, {"mails", json::array()}, {"players", json::object()}};
    // Pending mails get their ids here but stay pending until WriteMails succeeds. Until then each
    // read gives them the same ids again: with next at 2, two pending mails become 2 and 3 and
    // next becomes 4, in memory only.
    for (const auto& [title, text, rewards] : TheLocalServiceBehavior().mails) {
        const int id = file["next"];
        file["mails"].push_back(
            {{"id", id}, {"title", title}, {"content", text}, {"rewards", rewards}, {"time", TimeUtils::Now()}});
        file["next"] = id + 1;
    }
    return file;
}

// Expects a file that came from ReadMails and so already holds the pending mails. They are cleared
// only after a successful write: cleared earlier, a failed write would lose them; not cleared at
// all, the next read would add them a second time.
bool WriteMails(const json& file) {
    if (!ServiceFile::Write(kFileName, file)) return false;
    TheLocalServiceBehavior().mails.clear();
    return true;
}

// Returns a reference into file, so a change to the player is saved by writing that file. The time
// stored for a new player also becomes the date of the welcome mail.
json& GetOrAddPlayer(json& file, const std::string& uuid) {
    json& player = file["players"][uuid];
    if (player.is_null()) player = {{"since", TimeUtils::Now()}, {"read", json::array()}};
    return player;
}

// All mails that this player ever got: first the welcome mail, then the others, newest last.
json MailsOfPlayer(const json& file, const json& player, const std::string& language) {
    json mails = json::array();
    mails.push_back({{"id", kWelcomeMailId},
                     {"title", i18nManager::i18n("cs_mail_welcome_title", language)},
                     {"content", i18nManager::i18n("cs_mail_welcome_text", language)},
                     {"rewards", "1:2:30"},
                     {"time", player["since"]}});
    for (const json& mail : file["mails"]) mails.push_back(mail);
    json playersMails = json::array();
    for (json& mail : mails) {
        // A mail expires 30 * 86400 = 2592000 seconds after its time. One sent at 1000000 expires
        // at 3592000, so a player whose since is 3592001 never had it. The welcome mail carries
        // the player's own since and is therefore never left out.
        const std::int64_t expiryTime = mail["time"].get<std::int64_t>() + kMailLifetimeDays * 86400;
        if (expiryTime < player["since"]) continue;
        const json& read = player["read"];
        mail["expire_time"] = expiryTime;
        // 0 is unread, 1 is read.
        mail["state"] = std::ranges::find(read, mail["id"]) == read.end() ? 0 : 1;
        playersMails.push_back(mail);
    }
    return playersMails;
}

json MailList(const Params& params, const std::string& language) {
    json file = ReadMails();
    const std::string& uuid = params.at("uuid");
    // Has to be worked out before GetOrAddPlayer, which adds the player and would hide that the
    // uuid is new. If nothing is new, listing mails does not write the file.
    const bool needsSaving = !TheLocalServiceBehavior().mails.empty() || !file["players"].contains(uuid);
    const json player = GetOrAddPlayer(file, uuid);
    if (needsSaving && !WriteMails(file)) return {{"code", 1}};
    json mails = json::array();
    for (const json& mail : MailsOfPlayer(file, player, language)) {
        if (mail["expire_time"] >= TimeUtils::Now()) mails.push_back(mail);
    }
    return {{"code", 0}, {"mails", mails}};
}

// Can be repeated with the same result, because the reply may get lost; the game grants the rewards only once. It also
// works long after the mail has expired.
json MailRead(const Params& params, const std::string& language) {
    int id = 0;
    if (!params.contains("mailId") || !TryParse(params.at("mailId"), id)) return {{"code", 1}};
    json file = ReadMails();
    json& player = GetOrAddPlayer(file, params.at("uuid"));
    for (const json& mail : MailsOfPlayer(file, player, language)) {
        if (mail["id"] != id) continue;
        // The loop runs over copies, so the read list can grow meanwhile. A repeated request finds
        // state 1 and adds no second id, yet gets the same rewards.
        if (mail["state"] == 0) player["read"].push_back(id);
        if (!WriteMails(file)) return {{"code", 1}};
        return {{"code", 0}, {"rewards", mail["rewards"]}};
    }
    return {{"code", 1}};
}

// ── seasonal activities ──

DateTime UtcMidnight(int year, int month, int day) { return DateTime(year, month, day, 0, 0, 0, TimeZoneKind::Utc); }

json CurrentActivities() {
    // Activities set in the behavior replace the seasonal ones altogether.
    std::vector<ActivityData> list = TheLocalServiceBehavior().activities;
    const DateTime now = TimeUtils::UtcNow();
    const auto addIfRunning = [&](ActivityID id, DateTime start, DateTime end) {
        // The end is exclusive: halloween runs through 2 November, UTC.
        if (now >= start && now < end) list.push_back({id, TimeUtils::ToUnixStamp(end)});
    };
    if (list.empty()) {
        const int year = now.Year();
        addIfRunning(ActivityID::halloween, UtcMidnight(year, 10, 24), UtcMidnight(year, 11, 3));
        // Christmas spans the new year, so both possible starts are tried. On 3 January 2025 the
        // period from 10 December 2024 matches; on 20 December 2025 the one that starts in 2025
        // does.
        for (const int startYear : {year - 1, year}) {
            addIfRunning(ActivityID::christmas, UtcMidnight(startYear, 12, 10), UtcMidnight(startYear + 1, 1, 7));
        }
    }
    json activities = json::array();
    for (const auto& [id, end] : list) activities.push_back({{"id", static_cast<int>(id)}, {"endtime", end}});
    return activities;
}

// ── commands ──

bool IsDeveloper(const std::string& uuid) {
    const auto& ids = TheSettings().developers;
    return TheLocalServiceBehavior().developerTools || std::ranges::find(ids, uuid) != ids.end();
}

// Returns JSON null for an unknown number, which AnswerCommand turns into status 400. The mail
// commands report their own failures as code 1.
json ExecuteCommand(int id, const Params& params, const std::string& language) {
    const LocalServiceBehavior& behavior = TheLocalServiceBehavior();
    switch (id) {
        case 1:
            return {
                {"needUpdate", behavior.updateKind}, {"content", behavior.updateText}, {"url", behavior.updateAddress}};
        case 2: return {{"allow", IsDeveloper(params.at("uuid")) ? 1 : 0}};
        case 3: return {{"code", behavior.banned ? 1 : 0}};
        case 5: return {{"code", 0}, {"time", TimeUtils::Now()}};
        case 14: return {{"openActList", CurrentActivities()}};
        case 100: return {{"is_chinese_ip", behavior.blockedRegion}};
        case 101: return {{"ad_open", behavior.adsOff ? 0 : 1}};
        case 102: return MailList(params, language);
        case 103: return MailRead(params, language);
        default: return nullptr;
    }
}

HttpReply AnswerCommand(const HttpRequest& request) {
    const auto text = ExtractSignedText(request.body, LocalServiceSettings().commandKey);
    if (!text) return {.status = 403};
    // The uuid can become a key in the mail file, and the JSON library throws when it has to write
    // text that is not valid UTF-8.
    if (!IsUtf8(*text)) return {.status = 400};
    Params params;
    for (const std::string& pair : Split(*text, "&")) {
        const auto equals = pair.find('=');
        // Only the first "=" separates, so "a=b=c" gives a the value "b=c". A piece without "=" is
        // ignored, and of a repeated name the last value counts.
        if (equals != pair.npos) params[pair.substr(0, equals)] = pair.substr(equals + 1);
    }
    int id = 0;
    // From here on a uuid is present, which the commands rely on when they call params.at("uuid").
    if (!TryParse(params["msgId"], id) || params["uuid"].empty()) return {.status = 400};
    std::string language = "en";
    for (const std::string& header : request.headers) {
        if (header.starts_with("Accept-Language:")) language = Trim(header.substr(header.find(':') + 1));
    }
    const json data = ExecuteCommand(id, params, language);
    return data.is_null() ? HttpReply{.status = 400} : HttpReply{.body = json{{"data", data}}.dump()};
}

// ── records and countries ──

HttpReply AnswerLogRecord(const HttpRequest& request) {
    constexpr std::string_view kData = "data=";
    if (!request.body.starts_with(kData) ||
        !ExtractSignedText(request.body, LocalServiceSettings().logKey, kData.size()))
        return {.status = 403};
    constexpr std::int64_t kMaxFileBytes = 5'000'000;
    // Line feeds become spaces, so that each record takes one line of the file.
    Files::Append(Files::DataFolder() + "/Reports/records.txt", Replace(request.body, "\n", " ") + "\n", kMaxFileBytes);
    return {};
}

HttpReply AnswerCountry(const HttpRequest&) {
    return {.body = json{{"country_code", TheLocalServiceBehavior().country}}.dump()};
}

// ── a backend out of order ──

void CorruptValues(json& value, bool usesHugeNumbers) {
    // Objects and arrays keep their shape and keys; just the values inside change. {"code":0}
    // becomes {"code":"seven"}, or with huge numbers {"code":9000000000000000000}, which fits a
    // signed 64-bit integer but not a 32-bit one.
    if (value.is_structured()) {
        for (json& element : value) CorruptValues(element, usesHugeNumbers);
    } else if (usesHugeNumbers) {
        if (value.is_number()) value = 9'000'000'000'000'000'000;
    } else {
        value = value.is_string() ? json(7) : json("seven");
    }
}

// Goes through four kinds of damage in turn: half the body, values of the wrong type, huge
// numbers, and two million characters that are not JSON. The counter is shared by all requests and
// relies on the mutex held by AnswerRequest. The parser is told not to throw, so a body that is no
// JSON gets through as well.
std::string MakeBrokenReply(const std::string& body) {
    static int replyCount = 0;
    json value = json::parse(body, nullptr, false);
    switch (replyCount++ % 4) {
        case 0: return body.substr(0, body.size() / 2);
        case 1: CorruptValues(value, false); return value.dump();
        case 2: CorruptValues(value, true); return value.dump();
        default: return std::string(2'000'000, 'x');
    }
}
}  // namespace

HttpReply WebBackend::AnswerRequest(const HttpRequest& request) {
    const std::lock_guard lock(TheLocalServiceBehaviorMutex());
    const LocalServiceBehavior& behavior = TheLocalServiceBehavior();
    // No handler runs, so nothing is saved or logged. WebServer sends status 0 as 503.
    if (behavior.webHealth == ServiceHealth::down) return {.status = 0};
    const struct {
        const char* path;
        HttpReply (*answerRequest)(const HttpRequest&);
    } routes[] = {
        {"/golf/command.php", &AnswerCommand}, {"/golflog/logging.php", &AnswerLogRecord}, {"/json/", &AnswerCountry}};
    // The whole url must equal the path, so a query has to be cut off beforehand, as ParseHead
    // does.
    const auto route = std::ranges::find(routes, request.url, [](const auto& each) { return std::string(each.path); });
    HttpReply reply = route == std::end(routes) ? HttpReply{.status = 404} : route->answerRequest(request);
    reply.delaySeconds = behavior.webDelaySeconds;
    if (behavior.webHealth == ServiceHealth::broken) reply.body = MakeBrokenReply(reply.body);
    return reply;
}

bool WebBackend::SavePendingMails() {
    const std::lock_guard lock(TheLocalServiceBehaviorMutex());
    // ReadMails has already merged the pending mails into its result, so writing that straight
    // back saves them.
    return TheLocalServiceBehavior().mails.empty() || WriteMails(ReadMails());
}
