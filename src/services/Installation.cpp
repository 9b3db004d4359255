/*
 * Fetches the installation's id through PersistentId, and calls LogReg when that call has just
 * created it.
 */
#include "services/Installation.h"

#include "services/PersistentId.h"
#include "services/ReportLogManager.h"

std::string Installation::Id() {
    bool isNew = false;
    const std::string id = PersistentId("Golf_UserId", &isNew);
    if (isNew) ReportLogManager::LogReg();
    return id;
}

std::string Installation::ShortId() { return Id().substr(0, 8); }
