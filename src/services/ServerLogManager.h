// Records for the maker's log server: one line of text each, signed, sent one a second. Any thread may ask for one; it
// is built on the main thread in a later frame. Nobody learns whether it arrived.
#pragma once

#include <initializer_list>

#include "core/Format.h"

struct ServerLogManager {
    static constexpr int maxLogCacheCount = 100;  // that may wait; what comes after them is dropped

    static void StartSendLog();  // once; also looks up the country of this address
    static void AddLog(const char* type, std::initializer_list<FormatValue> others);
    static void AddLog(const char* type, const std::vector<FormatValue>& others);
    static std::string ChangedataPointStrToOther(std::string oldStr);  // every "|" becomes "~"
    static void CallUpdateAction();                                    // one second of the sender

    static void LogTalentUnlock(int talentId);  // the one record that goes nowhere else
};
