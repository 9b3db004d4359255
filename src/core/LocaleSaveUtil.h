// One-time flags and small numbers of this installation, in the preferences.
#pragma once

#include <string>

#include "engine/base/Preferences.h"

struct LocaleSaveUtil {
    static void SaveBool(const std::string& key) { Preferences::SetText(key, "1"); }  // sets the flag for good
    static bool LoadBool(const std::string& key) { return Preferences::GetText(key) == "1"; }
    static void SaveInt(const std::string& key, int value) { Preferences::SetInt(key, value); }
    static int LoadInt(const std::string& key, int defaultValue) { return Preferences::GetInt(key, defaultValue); }
};
