/*
 * Runs a sign-in attempt as a wait mask and a one-second timer that ends in the tip for a failed
 * connection.
 */
#include "net/LGLoginManager.h"

#include "core/FibraUtil.h"
#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "core/i18nManager.h"

void LGLoginManager::DoPlatformLogin(bool) {
    ThePorts().OpenNetworkMaskUI(false, 60, i18nManager::i18n("cs_lg_login_manager_do_platform_login_mask_tip"));
    if (isDoingLogin_) {
        GolfDebug::Log("LGLoginManager , DoPlatformLogin , isDoingLogin == true , return");
        return;
    }
    isDoingLogin_ = true;
    FibraUtil::RunAfterSec(
        [this] {
            // Cleared only here; until then, further calls return early and start no second timer.
            isDoingLogin_ = false;
            ThePorts().CloseNetworkMaskUI();
            ThePorts().ShowTip(i18nManager::i18n("cs_lg_login_manager_on_connect_fail"));
        },
        1);
}
