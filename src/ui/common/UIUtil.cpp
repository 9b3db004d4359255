#include "ui/common/UIUtil.h"

#include "core/GolfDebug.h"
#include "core/Ports.h"
#include "core/Utility.h"
#include "core/i18nManager.h"

class GoodsTipsUI;

void UIUtil::ShowGoodsTip(const IItemData* iItemData) {
    if (!iItemData) return GolfDebug::LogWarning("UIUtil , ShowGoodsTip , iItemData == null");
    UIController::Instance().OpenWindow<GoodsTipsUI>(std::make_shared<GoodsTipsUIProperties>(iItemData->Copy()));
}

bool UIUtil::IsThere(const std::string& screenId, const std::string& label) {
    if (UIController::Instance().Exists(screenId)) return true;
    ThePorts().ShowTip(Utility::SafeFormat(i18nManager::i18n("cs_not_there_yet"), label));
    return false;
}
