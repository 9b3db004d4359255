/*
 * Collects what a crash report should tell about the last moments of the game. Short entries for
 * clicks, windows and messages form a trail, newest first, and whenever it grows through
 * AddToLogList the newest part is copied into the report keys. A button press is first held as
 * pending by ClickTrailEntry and joins the trail before the next entry or when the click ends. All
 * of this shares one TrailState under its mutex. The other functions skip the trail and write
 * single keys with device, player, command or error details.
 */
#include "services/BuglyLogManager.h"

#include <deque>
#include <mutex>
#include <utility>

#include "core/GolfDebug.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Device.h"
#include "engine/base/Utf8.h"
#include "services/ClickTrailEntry.h"
#include "services/CrashReport.h"
#include "services/IpInfoUtils.h"

namespace {
constexpr std::size_t upLineCountLimit = 5;    // number of crash report keys that hold the trail
constexpr std::size_t upLineWordLimit = 1000;  // bytes in each key, without the listSplitStr at its end
// Entries kept in memory for Trail(); the report keys may hold fewer.
constexpr std::size_t upLogLimit = 200;
constexpr const char* listSplitStr = " , ";

// The mutex guards all the other members. The helpers that take a TrailState expect the caller to
// hold it.
struct TrailState {
    std::mutex mutex;
    std::deque<std::string> logList;  // newest first
    std::string pendingPress;         // the entry of a pressed button that is not in the list yet
    std::string keyText;              // used only by StoreTrail; a member so that its memory is reused
};

TrailState& TheTrailState() {
    // Never destroyed, so that code that still logs while the program ends finds it intact.
    static TrailState& state = *new TrailState;
    return state;
}

// Writes as much of the trail as fits into its keys. Keys that are not needed keep their old text.
void StoreTrail(TrailState& state) {
    static const char* const keys[upLineCountLimit] = {"LogList1", "LogList2", "LogList3", "LogList4", "LogList5"};
    std::size_t keyIndex = 0;
    std::string& keyText = state.keyText;
    keyText.clear();
    for (const std::string& entry : state.logList) {
        // Counts the separators already in the key but not the one that would follow this entry:
        // at 990 bytes an entry of 10 still fits, and the key ends up with 1003.
        if (keyText.size() + entry.size() > upLineWordLimit) {
            CrashReport::SetKey(keys[keyIndex], keyText);
            keyText.clear();
            // The entries run from newest to oldest, so when the last key is full it is the oldest
            // that are left out. Returning here also keeps keyIndex inside the array.
            if (++keyIndex == upLineCountLimit) return;
        }
        keyText += entry;
        keyText += listSplitStr;
    }
    if (!keyText.empty()) CrashReport::SetKey(keys[keyIndex], keyText);
}

void PushEntry(TrailState& state, std::string entry) {
    state.logList.push_front(std::move(entry));
    // One entry is added at a time, so removing one is enough to keep the limit.
    if (state.logList.size() > upLogLimit) state.logList.pop_back();
}

void PushPendingPress(TrailState& state) {
    // std::exchange leaves pendingPress surely empty, which a plain move would not promise. Empty
    // means that no press is waiting.
    if (!state.pendingPress.empty()) PushEntry(state, std::exchange(state.pendingPress, {}));
}

void AddToLogList(std::string entry) {
    TrailState& state = TheTrailState();
    const std::lock_guard lock(state.mutex);
    // The press goes in first, so that it counts as older than whatever it caused.
    PushPendingPress(state);
    PushEntry(state, std::move(entry));
    StoreTrail(state);
}

void AddEntryWithSuffix(const std::string& text, const char* suffix) {
    // An empty text is skipped, as its entry would be a bare suffix.
    if (!text.empty()) AddToLogList(text + suffix);
}

std::string FirstCharacters(const std::string& text, int count) {
    std::size_t end = 0;
    // Steps by whole characters, with length set by CharacterAt, so the cut never splits one. In
    // UTF-8, two characters of "äbc" are three bytes. A text shorter than count is returned whole.
    for (std::size_t length = 0; count > 0 && end < text.size(); --count, end += length) CharacterAt(text, end, length);
    return text.substr(0, end);
}

// Returns a text like "name:Ann|age:18".
std::string JoinNamedValues(std::initializer_list<std::pair<const char*, FormatValue>> items) {
    std::string text;
    for (const auto& [label, value] : items) {
        // The separator goes before every item but the first, so the text does not end with one.
        text.append(text.empty() ? "" : "|").append(label).append(":");
        value.AppendTo(text);
    }
    return text;
}
}  // namespace

ClickTrailEntry::ClickTrailEntry(const std::string& window, const std::string& button) {
    TrailState& state = TheTrailState();
    const std::lock_guard lock(state.mutex);
    // A press that is still waiting, such as that of an enclosing click, moves to the list instead
    // of being overwritten.
    PushPendingPress(state);
    state.pendingPress = window + "#OnClick" + button;
    // Finds the first letter of the button name by counting back from the end and makes it a
    // capital: "Shop" and "buy" give "Shop#OnClickBuy". With an empty name this is the string's
    // closing null character, which stays as it is. Letters outside ASCII are not changed.
    char& first = state.pendingPress[state.pendingPress.size() - button.size()];
    if (first >= 'a' && first <= 'z') first = static_cast<char>(first - 'a' + 'A');
}

ClickTrailEntry::~ClickTrailEntry() {
    TrailState& state = TheTrailState();
    const std::lock_guard lock(state.mutex);
    // Empty means that another entry already took the press into the list, or that LogButtonTrig
    // discarded it.
    if (state.pendingPress.empty()) return;
    PushPendingPress(state);
    StoreTrail(state);
}

void BuglyLogManager::LogButtonTrig(const std::string& windowName, const std::string& buttonName) {
    {
        // The name given here replaces the one that ClickTrailEntry made up, so the click does not
        // appear twice. The block releases the mutex before AddToLogList locks it again;
        // std::mutex cannot be locked twice by one thread.
        TrailState& state = TheTrailState();
        const std::lock_guard lock(state.mutex);
        state.pendingPress.clear();
    }
    AddToLogList(windowName + "#" + buttonName);
}
void BuglyLogManager::LogWindowOpen(const std::string& windowId) { AddEntryWithSuffix(windowId, "+"); }
void BuglyLogManager::LogWindowClose(const std::string& windowId) { AddEntryWithSuffix(windowId, "-"); }
void BuglyLogManager::LogTip() { AddToLogList("m"); }
// Double arrows mark socket messages and single ones commands; up is for sending, down for what
// comes back.
void BuglyLogManager::LogSocketUp(const std::string& msgName) { AddToLogList(msgName + "↑↑"); }
void BuglyLogManager::LogSocketDown(const std::string& msgName) { AddToLogList(msgName + "↓↓"); }
void BuglyLogManager::LogSendCommond(const std::string& command) { AddToLogList(command + "↑"); }
void BuglyLogManager::LogCommondBack(const std::string& command) { AddToLogList(command + "↓"); }
void BuglyLogManager::LogOther(const std::string& msg) { AddEntryWithSuffix(msg, "→"); }

std::vector<std::string> BuglyLogManager::Trail() {
    TrailState& state = TheTrailState();
    const std::lock_guard lock(state.mutex);
    // Copies the list while the lock is held, so the caller can read it freely.
    return {state.logList.begin(), state.logList.end()};
}

void BuglyLogManager::AddSceneData(const std::string& key, const std::string& value) {
    CrashReport::SetKey(key, value);
}

void BuglyLogManager::LogSystemInfo() { AddSceneData("deviceInfo", GetDeviceInfo()); }

std::string BuglyLogManager::GetDeviceInfo() {
    const DeviceInfo& device = Device::Info();
    // JoinNamedValues puts "|" only between items, so the closing one is added here.
    return JoinNamedValues({{"设备", device.model},
                            {"名", device.name},
                            {"ID", Device::UniqueId()},
                            {"显", device.graphics},
                            {"厂", device.graphicsVendor},
                            {"SOC", device.processor},
                            {"系统", device.system},
                            {"内存", device.memoryMegabytes},
                            {"显存", device.graphicsMegabytes},
                            {"API", device.graphicsInterface}}) +
           "|";
}

void BuglyLogManager::LogUserInfo() {
    // The player data is read before the key is set, so if reading throws, the key is not touched
    // and the caller sees no exception.
    try {
        const DeviceInfo& device = Device::Info();
        GameData& account = FastLink::GameData();
        const RoleMiniData& summary = FastLink::RoleMiniData();
        const RoleData& role = FastLink::RoleData();
        AddSceneData("UserInfoName", JoinNamedValues({{"systemLanguage", device.language},
                                                      {"localCountryCode", device.country},
                                                      {"ipCountryCode", IpInfoUtils::CountryCode()},
                                                      {"playerName", summary.name},
                                                      {"playerAge", summary.age},
                                                      {"gameDiamond", account.Diamond()},
                                                      {"gameRebirth", account.rebirthCount},
                                                      {"gameAdFree", account.adFree},
                                                      {"roleMmatchId", summary.matchId},
                                                      {"roleToday", role.today.ToShortEnString()},
                                                      {"roleMoney", role.money},
                                                      {"roleEnergy", role.energy},
                                                      {"roleStatus", role.status},
                                                      {"clubId", summary.clubId},
                                                      {"isRetire", summary.isRetire},
                                                      {"createTime", summary.createTime}}));
    } catch (const std::exception& error) {
        GolfDebug::LogWarning("LogUserInfo error : ", error.what());
    }
}

void BuglyLogManager::LogSendCommondDetail(const std::string& command, const std::string& content) {
    // Has a key of its own, apart from the one for replies, so a command can be seen next to the
    // last answer.
    AddSceneData("SendCommondDetailName", command + ":" + content);
}
void BuglyLogManager::LogCommondBackDetail(const std::string& command, const std::string& response) {
    AddSceneData("CommondBackDetailName", command + ":" + response);
}

void BuglyLogManager::AddCrashLog(const std::string& message) {
    constexpr int kMaxCharacters = 400;
    GolfDebug::Log("BuglyLogManager , AddCrashLog , message = ", message);
    // The game's log gets the whole message, the crash report its first 400 characters.
    AddSceneData("crashLog", FirstCharacters(message, kMaxCharacters));
}

void BuglyLogManager::AddCrashException(const std::exception& exception) {
    GolfDebug::LogWarning("BuglyLogManager , AddCrashException , exception = ", exception.what());
    // Uses a different key from AddCrashLog, so neither overwrites the other.
    AddSceneData("crashException", exception.what());
}
