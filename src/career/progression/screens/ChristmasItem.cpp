#include "career/progression/screens/ChristmasItem.h"

#include "core/ActionManager.h"
#include "engine/canvas/Motion.h"
#include "services/BuglyLogManager.h"
#include "ui/common/UIUtil.h"

void ChristmasItem::OnCreate() {
    getBtn->onClick.Attach([this] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig(data_.nameInCrashReports, "OnClickGetBtn");
        if (const auto get = data_.onGet) get();  // a copy, because the callback may call SetData
    });
    canNotGetBtn->onClick.Attach([this] {
        UIUtil::PlayClick();
        BuglyLogManager::LogButtonTrig(data_.nameInCrashReports, "OnClickCanNotGetBtn");
        UIUtil::ShowTip(UIUtil::Local(data_.openTip));
    });
}

void ChristmasItem::SetData(ChristmasItemData data) {
    using enum ChristmasItemData::State;
    data_ = std::move(data);
    inventoryItem->SetData(data_.reward, 0, false);
    taskTipText->text = data_.text;
    costPanel->SetData(data_.cost);
    canNotGetText->text = data_.openText;
    hasGetImage->SetActive(data_.state == Taken);
    getBtn->GetNode()->SetActive(data_.state == Ready);
    canNotGetBtn->GetNode()->SetActive(data_.state == Open);
}

ItemData Xmas::Goods(ConfGoodsEnum kind) { return {ConfItemTypeEnum::GOODS, static_cast<int>(kind), 1}; }

void Xmas::Refuse(const char* key) {
    BuglyLogManager::AddCrashLog(key);
    UIUtil::ShowTip(UIUtil::Local(key));
}

void Xmas::Rewarded(const std::vector<ItemData>& items) {
    UIUtil::ShowRewards(items);
    ActionManager::Common::RefreshRedDot.Raise();
}
