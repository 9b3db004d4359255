/*
 * Fills the rows from which the player picks an avatar or a country. Both kinds work alike:
 * SetData stores the row's value, and a click first changes the local role and then tells the
 * server. Each enabled row compares itself with the role again on RefreshRole, so the earlier
 * choice loses its mark too.
 */
#include "league/lobby/screens/LGSettingRows.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfPeopleEnums.h"
#include "league/LG.h"
#include "services/BuglyLogManager.h"
#include "ui/common/IconUtil.h"

namespace {
const proto::Role& MyRole() { return LG::Data().UpdateData().role(); }

void PlaySoundAndLogChoice(const char* row, std::string_view choice) {
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    BuglyLogManager::LogButtonTrig(row, "OnClick" + std::string(choice));
}
}  // namespace

void LGSettingAvartaItem::SetData(int, LGSettingAvartaItemData& data) {
    // Stored before RefreshSelect, which compares it with the role's icon.
    avatarId_ = data.AvatarId;
    head->sprite = IconUtil::GetRoleIcon(avatarId_);
    RefreshSelect();
}
void LGSettingAvartaItem::RefreshSelect() { selectedImg->GetNode()->SetActive(MyRole().icon() == avatarId_); }
void LGSettingAvartaItem::OnEnable() {
    listeners_.Add(lGSettingAvartaItem->onClick, this, &LGSettingAvartaItem::OnClick);
    listeners_.Add(ActionManager::UpdateData::RefreshRole, this, &LGSettingAvartaItem::RefreshSelect);
}
void LGSettingAvartaItem::OnClick() {
    // Sound and log come before the comparison, so a click on the current avatar is still heard
    // and logged, but sends nothing.
    PlaySoundAndLogChoice("LGSettingAvartaItem", avatarId_);
    if (MyRole().icon() == avatarId_) return;
    LG::Data().SetIcon(avatarId_);
    LG::Network().SendChangeIcon(avatarId_, nullptr);
}

void LGSettingCountryItem::SetData(int, LGSettingCountryItemData& data) {
    countryCode_ = data.CountryCode;
    countryImage->sprite = IconUtil::GetCountryIcon(countryCode_);
    RefreshSelect();
}
void LGSettingCountryItem::RefreshSelect() {
    // The role keeps the country as a number, hence the casts here and in OnClick; only the log
    // uses the name.
    selectedImg->GetNode()->SetActive(MyRole().country() == static_cast<int>(countryCode_));
}
void LGSettingCountryItem::OnEnable() {
    listeners_.Add(lGSettingCountryItem->onClick, this, &LGSettingCountryItem::OnClick);
    listeners_.Add(ActionManager::UpdateData::RefreshRole, this, &LGSettingCountryItem::RefreshSelect);
}
void LGSettingCountryItem::OnClick() {
    PlaySoundAndLogChoice("LGSettingCountryItem", EnumName(countryCode_));
    if (MyRole().country() == static_cast<int>(countryCode_)) return;
    LG::Data().SetCountry(countryCode_);
    LG::Network().SendChangeCountry(static_cast<int>(countryCode_), nullptr);
}
