#include "core/ResManager.h"

#include "core/Text.h"
#include "engine/base/Log.h"

bool ResManager::WarnIfBlank(const std::string& path) {
    if (!IsBlank(path)) return false;
    Log::Warning("ResManager , Load , path is null");
    return true;
}

void ResManager::WarnMissing(const std::string& path) {
    Log::Warning("ResManager , Load , t == null , path is " + path);
}

void ResManager::WarnEmptyFolder(const std::string& path) {
    Log::Warning("ResManager , Load , t.Length == 0 , path is " + path);
}
