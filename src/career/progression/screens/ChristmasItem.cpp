/*
 * Draws one offer and answers presses on its two buttons. OnCreate attaches the handlers, which
 * read data_ at the moment of the press, so SetData can change what a press does without attaching
 * them again. The Xmas functions give the seasonal windows their single items, logged tips and
 * reward display.
 */
#include "career/progression/screens/ChristmasItem.h"

#include "core/ActionManager.h"
#include "data/conf/ConfItemEnums.h"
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
        UIUtil::ShowTip(UIUtil::Local(data_.notReadyTip));
    });
}

void ChristmasItem::SetData(ChristmasItemData data) {
    using enum ChristmasItemData::State;
    // Must come first: the lines below read data_, and data has been moved from.
    data_ = std::move(data);
    inventoryItem->SetData(data_.reward, 0, false);
    taskTipText->text = data_.text;
    costPanel->SetData(data_.cost);
    getText->text = UIUtil::Local(data_.getKey);
    canNotGetText->text = data_.notReadyText;
    hasGetImage->SetActive(data_.state == Claimed);
    getBtn->GetNode()->SetActive(data_.state == Ready);
    canNotGetBtn->GetNode()->SetActive(data_.state == NotReady);
}

ItemData Xmas::MakeSingleItem(ConfGoodsEnum kind) { return {ConfItemTypeEnum::GOODS, static_cast<int>(kind), 1}; }

void Xmas::ShowAndLogTip(const char* key) {
    BuglyLogManager::AddCrashLog(key);
    UIUtil::ShowTip(UIUtil::Local(key));
}

void Xmas::ShowRewards(const std::vector<ItemData>& items) {
    UIUtil::ShowRewards(items);
    // Raised after the rewards, so that listeners such as the tree page work out their dots again.
    ActionManager::Common::RefreshRedDot.Raise();
}
