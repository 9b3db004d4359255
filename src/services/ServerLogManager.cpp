/*
 * Joins a record's values on the caller's thread, then builds and signs the request body on the
 * main thread and queues it there. A repeating callback takes the oldest body each second and
 * posts it. Records added before StartSendLog wait in the queue. The queue belongs to the main
 * thread; other threads touch only the atomic flag that tells them it is full.
 */
#include "services/ServerLogManager.h"

#include <algorithm>
#include <atomic>
#include <deque>

#include "core/CodecUtils.h"
#include "core/GolfDebug.h"
#include "engine/base/Device.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/scene/Tween.h"
#include "services/Installation.h"
#include "services/IpInfoUtils.h"
#include "services/Settings.h"
#include "services/VantorHttpService.h"

namespace {
struct SenderState {
    std::deque<std::string> logStrList;  // finished request bodies, oldest first; main thread only
    std::atomic<bool> isFull = false;    // true: new records are dropped immediately
    Sequence secondUpdateSequence;
};

// Created at the first call and never destroyed, so a thread that still adds records while the
// program exits finds a valid object.
SenderState& TheSenderState() {
    static SenderState& state = *new SenderState;
    return state;
}

std::string BuildBody(const char* type, const std::string& joinedValues) {
    const DeviceInfo& device = Device::Info();
    std::string body = "data=";
    const std::size_t start = body.size();
    body.reserve(400);
    body += type;
    for (const std::string& value : {Installation::Id(), device.version, device.model, device.system, device.language,
                                     device.country, IpInfoUtils::CountryCode()}) {
        body += '|';
        const std::size_t valueStart = body.size();
        body += value;
        // Replaces only within the value just appended. The separators before it stay, so a "|" in
        // a device name can't shift the later fields.
        std::replace(body.begin() + static_cast<std::ptrdiff_t>(valueStart), body.end(), '|', '~');
    }
    body += joinedValues;
    const std::string& key = SigningKeyFor(TheSettings().logServer, &Settings::logKey);
    // The hash covers the text after "data=" followed by the key. The key itself is not put into
    // the body.
    const std::string signature = CodecUtils::Hex(CodecUtils::Md5(body.substr(start) + key));
    return body += "&sign=" + signature;
}

void QueueRecord(const char* type, std::string joinedValues) {
    if (TheSenderState().isFull) return;
    // Captures `type` as a pointer, not as a copy of its text, so it must stay valid until a later
    // frame, as a string literal does.
    MainThreadQueue::Post([type, others = std::move(joinedValues)] {
        SenderState& state = TheSenderState();
        if (state.logStrList.size() >= ServerLogManager::maxLogCacheCount) {
            // The exchange returns the previous value, so the message appears once each time the
            // queue fills up, not for every dropped record.
            if (!state.isFull.exchange(true)) GolfDebug::Log("too much log");
            return;
        }
        state.logStrList.push_back(BuildBody(type, others));
    });
}

template <class Values>
std::string JoinValues(const Values& values) {
    std::string text;
    for (const FormatValue& value : values) {
        text += '|';
        value.AppendTo(text);
    }
    return text;
}
}  // namespace

void ServerLogManager::AddLog(const char* type, std::initializer_list<FormatValue> values) {
    if (!TheSenderState().isFull) QueueRecord(type, JoinValues(values));
}
void ServerLogManager::AddLog(const char* type, const std::vector<FormatValue>& values) {
    if (!TheSenderState().isFull) QueueRecord(type, JoinValues(values));
}

std::string ServerLogManager::ChangedataPointStrToOther(std::string oldStr) {
    std::replace(oldStr.begin(), oldStr.end(), '|', '~');
    return oldStr;
}

void ServerLogManager::StartSendLog() {
    SenderState& state = TheSenderState();
    if (state.secondUpdateSequence.Alive()) return;
    state.secondUpdateSequence = Tweens::NewSequence();
    // Unscaled time keeps the sending at one record per second whatever the game's time scale is.
    state.secondUpdateSequence.AppendInterval(1).AppendCallback(&CallUpdateAction).SetLoops(kEndless).SetUnscaledTime();
    IpInfoUtils::ReadSavedCountryCode();
    IpInfoUtils::RequestCountryCodeByIp();
}

void ServerLogManager::CallUpdateAction() {
    SenderState& state = TheSenderState();
    if (state.logStrList.empty()) return;
    const std::string body = std::move(state.logStrList.front());
    state.logStrList.pop_front();
    state.isFull = false;
    const std::string& server = TheSettings().logServer;
    // Without a key the record is discarded: it has already left the queue, which therefore keeps
    // draining.
    if (SigningKeyFor(server, &Settings::logKey).empty()) return;
    VantorHttpService::AsyncPost(
        {.url = server + "/golflog/logging.php", .body = body, .contentType = VantorHttpService::kFormContentType},
        nullptr);
}

void ServerLogManager::LogTalentUnlock(int talentId) {
    GolfDebug::Log("ServerLogManager , LogTalentUnlock");
    AddLog("log_talent_unlock", {talentId});
}
