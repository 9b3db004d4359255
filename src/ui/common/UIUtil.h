// What every screen uses: the small shared pop-ups.
//     UIUtil::ShowGoodsTip(&reward);
#pragma once

#include <memory>
#include <string>

#include "career/facade/Items.h"
#include "ui/framework/UIController.h"

struct GoodsTipsUIProperties : WindowProperties {
    explicit GoodsTipsUIProperties(std::shared_ptr<const IItemData> item = nullptr) : iItemData(std::move(item)) {}
    std::shared_ptr<const IItemData> iItemData;
};

namespace UIUtil {
void ShowGoodsTip(const IItemData* iItemData);  // what it is, and how many the player has; null is logged

// Asked by whatever leads to a screen, before anything is closed: one that this version lacks says so and stays.
bool IsThere(const std::string& screenId, const std::string& label);
template <class T>
bool IsThere(const std::string& label) {
    return IsThere(std::string(TypeName<T>()), label);
}
}  // namespace UIUtil
