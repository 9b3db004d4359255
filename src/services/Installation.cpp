#include "services/Installation.h"

#include <mutex>

#include "core/CodecUtils.h"
#include "core/Text.h"
#include "engine/base/Preferences.h"
#include "services/ReportLogManager.h"

namespace {
constexpr const char* kKey = "Golf_UserId";
std::mutex& mutex = *new std::mutex;  // outlives main()
}  // namespace

std::string Installation::Id() {
    std::unique_lock lock(mutex);
    std::string id = Preferences::GetText(kKey);
    if (!IsBlank(id)) return id;
    id = CodecUtils::NewGuid();
    Preferences::SetText(kKey, id);
    lock.unlock();  // the report asks for the id again
    ReportLogManager::LogReg();
    return id;
}

std::string Installation::ShortId() { return Id().substr(0, 8); }
