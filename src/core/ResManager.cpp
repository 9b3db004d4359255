/*
 * Writes the warnings for the loading templates in the header; the blank-path check also returns
 * whether it warned, which makes them stop before they look anything up.
 */
#include "core/ResManager.h"

#include "core/Text.h"
#include "engine/base/Log.h"

bool ResManager::LogIfPathBlank(const std::string& path) {
    if (!IsBlank(path)) return false;
    Log::Warning("ResManager , Load , path is null");
    return true;
}

void ResManager::LogMissingResource(const std::string& path) {
    Log::Warning("ResManager , Load , t == null , path is " + path);
}

void ResManager::LogEmptyFolder(const std::string& path) {
    Log::Warning("ResManager , Load , t.Length == 0 , path is " + path);
}
