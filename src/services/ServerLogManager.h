// Sends records to the log server: signed lines of text, one per second. Any thread may add one; the line is built on
// the main thread in a later frame. Callers don't learn whether a record arrived.
#pragma once

#include <initializer_list>

#include "core/Format.h"

struct ServerLogManager {
    static constexpr int maxLogCacheCount = 100;  // how many records may wait; further ones are dropped

    static void StartSendLog();  // also requests the player's country; further calls do nothing
    // Adds a record: its type, data of the installation and device, then `values`, all separated by "|". A "|" within
    // `values` is sent unchanged.
    static void AddLog(const char* type, std::initializer_list<FormatValue> values);
    static void AddLog(const char* type, const std::vector<FormatValue>& values);
    static std::string ChangedataPointStrToOther(std::string oldStr);  // every "|" becomes "~"
    static void CallUpdateAction();                                    // runs once a second and sends one record

    static void LogTalentUnlock(int talentId);  // the only report that bypasses ReportLogManager
};
