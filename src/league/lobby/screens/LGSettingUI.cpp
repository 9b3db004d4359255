#include "league/lobby/screens/LGSettingUI.h"

#include <cstdlib>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "league/LG.h"
#include "league/screens/Press.h"
#include "protocol/PlayerName.h"
#include "services/BuglyLogManager.h"
#include "services/Installation.h"
#include "shop/PurchaseManager.h"
#include "ui/common/LanguageList.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr const char* kNameTimeKey = "LgChangeNameTime";  // server time of the last change of name

void Trail(const char* button) { BuglyLogManager::LogButtonTrig("LGSettingUI", button); }

// Milliseconds until the name may be changed again; below 0: now.
std::int64_t NameWait() {
    const std::int64_t last = std::strtoll(Preferences::GetText(kNameTimeKey).c_str(), nullptr, 10);
    const std::int64_t wait = last + LGSettingUI::kNameTime - LG::Time().ServerTimeEx();
    return wait > LGSettingUI::kNameTime ? -1 : wait;  // longer only if the clock was set back
}

void NameTip(const std::string& key) { UIUtil::ShowTip(UIUtil::Local("cs_lg_setting_ui_change_name_" + key)); }

std::string IdText(std::string_view format) {
    return Utility::SafeFormat(format, LG::Data().UpdateData().user().uid(), Device::Info().version,
                               Installation::Id());
}
}  // namespace

void LGSettingUI::OnPropertiesSet() {
    soundBtn->SetState(AudioManager::Instance().SoundSet(), false);
    musicBtn->SetState(AudioManager::Instance().BgmSet(), false);
    FillLists();
    versionAndIDText->text = IdText("UID:{0}\nVERSION:{1}  UUID:{2}");
    RefreshChangeName();
    changeNameInputField->text = LG::Data().UpdateData().role().name();
}

void LGSettingUI::FillLists() {
    LGSettingAvartaOSA::Datas portraits;
    for (const char* const id : {"1", "2", "3", "4", "5"})
        portraits.push_back(std::make_shared<LGSettingAvartaItemData>(LGSettingAvartaItemData{id}));
    avartaOSA->SetData(std::move(portraits));

    LGSettingCountryOSA::Datas countries;
    for (const ConfCountry& row : ConfTable<ConfCountry>().GetList()) {
        if (row.Createsort < 1) continue;
        if (row.Id == LG::Data().UpdateData().role().country()) countryIndex_ = static_cast<int>(countries.size());
        countries.push_back(
            std::make_shared<LGSettingCountryItemData>(LGSettingCountryItemData{ConfCountryEnum(row.Id)}));
    }
    countryOSA->SetData(std::move(countries));
}

void LGSettingUI::AfterActive() { Start(ShowCountry()); }

Steps LGSettingUI::ShowCountry() {
    co_await Wait::NextFrame();  // the list knows its rows by then
    countryOSA->JumpTo(countryIndex_);
}

void LGSettingUI::AddListeners() {
    On(closeBtn, [] {
        Press("LGSettingUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGSettingUI>();
    });
    On(backBtn, [] {
        Press("LGSettingUI", "OnClickBackBtn");
        LG::Login().GoToLoading();
    });
    On(resumePurchaseBtn, [] {
        Press("LGSettingUI", "OnClickResumePurchaseBtn");
        PurchaseManager::Restore();
    });
    On(ActionManager::Purchase::OnRestoreFail, [] { UIUtil::ShowTip(UIUtil::Local("cs_set_restore_failed")); });
    On(versionAndIDTextButton, [] {
        Press("LGSettingUI", "OnClickGameIDButton");
        Device::SetClipboard(IdText("UID:{0},VERSION:{1},UUID:{2}"));
        UIUtil::ShowTip(UIUtil::Local("cs_copy_game_id"));
    });
    On(changeNameBtn, [this] { OnClickChangeNameBtn(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshChangeName(); });
    if (const auto* const languages = GetNode()->GetBelow<LanguageList>()) {
        for (const auto& entry : languages->entries) {
            On(entry->toggle->onChange, [](bool on) {
                if (on) Trail("OnLanguage");
            });
        }
    }
    soundBtn->AddListener([this] { OnClickSoundBtn(); });
    musicBtn->AddListener([this] { OnClickMusicBtn(); });
}

void LGSettingUI::RemoveListeners() {
    soundBtn->RemoveListener();
    musicBtn->RemoveListener();
}

void LGSettingUI::RefreshChangeName() {
    const std::int64_t wait = NameWait();
    changeNameLight->SetActive(wait < 0);
    changeNameDarkImage->SetActive(wait >= 0);
    if (wait >= 0) countDownText->text = Utility::FormatLeftTime(static_cast<int>(wait / 1000));
}

void LGSettingUI::OnClickChangeNameBtn() {
    Press("LGSettingUI", "OnClickChangeNameBtn");
    const std::int64_t wait = NameWait();
    if (wait > kNameTime - 1000) return;  // a double click: the first one has just changed the name
    if (wait > 0) return NameTip("error_too_often");
    const std::string name(Trim(changeNameInputField->text.Get()));
    if (const auto fault = NameFault(name); !fault.empty()) return NameTip("error_" + std::string(fault));
    LG::Network().SendChangeName(name, {this, [this](proto::RetCode code, const auto&) {
                                            if (code != proto::SUCCESS) return;
                                            NameTip("success");
                                            Preferences::SetText(kNameTimeKey,
                                                                 std::to_string(LG::Time().ServerTimeEx()));
                                            RefreshChangeName();
                                        }});
}

void LGSettingUI::OnClickSoundBtn() {
    Trail("OnClickSoundBtn");
    const bool isSoundOpen = !AudioManager::Instance().SoundSet();
    AudioManager::Instance().SetSoundSet(isSoundOpen);
    soundBtn->ChangeState(isSoundOpen);
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);  // only heard when sounds are now on
}

void LGSettingUI::OnClickMusicBtn() {
    Trail("OnClickMusicBtn");
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    const bool isBgmOpen = !AudioManager::Instance().BgmSet();
    AudioManager::Instance().SetBgmSet(isBgmOpen);
    musicBtn->ChangeState(isBgmOpen);
}
