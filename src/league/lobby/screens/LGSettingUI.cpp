/*
 * Runs the settings panel of the league. OnPropertiesSet fills the switches, lists, ids and name
 * field from the current data, and AfterActive then scrolls the country list to the index that
 * FillLists has stored. Name changes are limited by a server time kept in Preferences: a
 * successful request writes it, and MillisecondsUntilNameChange derives from it both the look of
 * the button, refreshed every second, and whether a click is accepted.
 */
#include "league/lobby/screens/LGSettingUI.h"

#include <cstdlib>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Device.h"
#include "engine/base/Preferences.h"
#include "league/LG.h"
#include "league/screens/PlayClickAndLog.h"
#include "protocol/PlayerName.h"
#include "services/BuglyLogManager.h"
#include "services/Installation.h"
#include "shop/PurchaseManager.h"
#include "ui/common/LanguageList.h"
#include "ui/common/UIUtil.h"

namespace {
// Key for the server time at which the player last changed their name.
constexpr const char* kNameChangeTimeKey = "LgChangeNameTime";

void LogButton(const char* button) { BuglyLogManager::LogButtonTrig("LGSettingUI", button); }

// Milliseconds until the player may change their name again; 0 or less: now.
std::int64_t MillisecondsUntilNameChange() {
    // For text without a number strtoll gives 0, so the interval then counts from time 0.
    const std::int64_t lastChange = std::strtoll(Preferences::GetText(kNameChangeTimeKey).c_str(), nullptr, 10);
    // With a change at 1,000,000 and a server time of 1,060,000, the wait is 240,000 ms; at
    // 1,300,000 it reaches 0.
    const std::int64_t waitMilliseconds = lastChange + LGSettingUI::kNameChangeIntervalMs - LG::Time().ServerTimeEx();
    // At a server time of 900,000 the same change gives 400,000, more than a full interval, so the
    // result is -1 and the player need not wait.
    return waitMilliseconds > LGSettingUI::kNameChangeIntervalMs
               ? -1
               : waitMilliseconds;  // a longer wait means that the clock was set back
}

// The key is only the end of the text's name: "error_too_often" looks up
// cs_lg_setting_ui_change_name_error_too_often.
void ShowNameChangeTip(const std::string& key) {
    UIUtil::ShowTip(UIUtil::Local("cs_lg_setting_ui_change_name_" + key));
}

// The format chooses the layout, but the numbers are fixed: {0} is the user id, {1} the version,
// {2} the installation id.
std::string FormatIds(std::string_view format) {
    return Utility::SafeFormat(format, LG::Data().UpdateData().user().uid(), Device::Info().version,
                               Installation::Id());
}
}  // namespace

void LGSettingUI::OnPropertiesSet() {
    soundBtn->SetState(AudioManager::Instance().SoundSet(), false);
    musicBtn->SetState(AudioManager::Instance().BgmSet(), false);
    FillLists();
    versionAndIDText->text = FormatIds("UID:{0}\nVERSION:{1}  UUID:{2}");
    RefreshChangeNameButton();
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
        // The index counts the rows that are shown, not those of the table, so it is taken before
        // the push_back. If the table's second row is skipped and the third is the player's
        // country, the index is 1.
        if (static_cast<int>(row.Id) == LG::Data().UpdateData().role().country())
            countryIndex_ = static_cast<int>(countries.size());
        countries.push_back(std::make_shared<LGSettingCountryItemData>(LGSettingCountryItemData{row.Id}));
    }
    countryOSA->SetData(std::move(countries));
}

// Needs countryIndex_, so FillLists must have run before.
void LGSettingUI::AfterActive() { StartCoroutine(ShowCountry()); }

Coroutine LGSettingUI::ShowCountry() {
    co_await Wait::NextFrame();  // the list needs one frame to create its rows
    countryOSA->JumpTo(countryIndex_);
}

void LGSettingUI::AddListeners() {
    On(closeBtn, [] {
        PlayClickAndLog("LGSettingUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGSettingUI>();
    });
    On(backBtn, [] {
        PlayClickAndLog("LGSettingUI", "OnClickBackBtn");
        LG::Login().GoToLoading();
    });
    On(resumePurchaseBtn, [] {
        PlayClickAndLog("LGSettingUI", "OnClickResumePurchaseBtn");
        PurchaseManager::Restore();
    });
    On(ActionManager::Purchase::OnRestoreFail, [] { UIUtil::ShowTip(UIUtil::Local("cs_set_restore_failed")); });
    On(versionAndIDTextButton, [] {
        PlayClickAndLog("LGSettingUI", "OnClickGameIDButton");
        Device::SetClipboard(FormatIds("UID:{0},VERSION:{1},UUID:{2}"));
        UIUtil::ShowTip(UIUtil::Local("cs_copy_game_id"));
    });
    On(changeNameBtn, [this] { OnClickChangeNameBtn(); });
    On(ActionManager::Update::OnSecondUpdate, [this] { RefreshChangeNameButton(); });
    if (const auto* const languages = GetNode()->GetInChildren<LanguageList>()) {
        for (const auto& entry : languages->entries) {
            // A toggle reports being switched off as well; logging only "on" gives one entry for
            // each chosen language.
            On(entry->toggle->onChange, [](bool isOn) {
                if (isOn) LogButton("OnLanguage");
            });
        }
    }
    soundBtn->AddListener([this] { OnClickSoundBtn(); });
    musicBtn->AddListener([this] { OnClickMusicBtn(); });
}

// Only the two switches are registered through their own AddListener instead of On, so they are
// removed by hand here.
void LGSettingUI::RemoveListeners() {
    soundBtn->RemoveListener();
    musicBtn->RemoveListener();
}

void LGSettingUI::RefreshChangeNameButton() {
    const std::int64_t waitMilliseconds = MillisecondsUntilNameChange();
    changeNameLight->SetActive(waitMilliseconds < 0);
    changeNameDarkImage->SetActive(waitMilliseconds >= 0);
    // Whole seconds, rounded down: 240,500 ms is shown as 240 s. The wait is at most one interval,
    // so the cast to int cannot overflow.
    if (waitMilliseconds >= 0) countDownText->text = Utility::FormatLeftTime(static_cast<int>(waitMilliseconds / 1000));
}

// A click passes three checks before a request is sent. In the first second after a change it is
// dropped silently: 400 ms after it, the wait is 299,600, above the limit of 299,000. Later clicks
// within the interval get a tip, and so does an invalid name.
void LGSettingUI::OnClickChangeNameBtn() {
    PlayClickAndLog("LGSettingUI", "OnClickChangeNameBtn");
    const std::int64_t waitMilliseconds = MillisecondsUntilNameChange();
    // The second click of a double click: the first one has changed the name.
    if (waitMilliseconds > kNameChangeIntervalMs - 1000) return;
    if (waitMilliseconds > 0) return ShowNameChangeTip("error_too_often");
    // The trimmed copy is both checked and sent, so spaces around the name do not count.
    const std::string name(Trim(changeNameInputField->text.Get()));
    if (const auto error = FindNameError(name); !error.empty()) return ShowNameChangeTip("error_" + std::string(error));
    LG::Network().SendChangeName(name, {this, [this](proto::RetCode code, const auto&) {
                                            if (code != proto::SUCCESS) return;
                                            ShowNameChangeTip("success");
                                            // Written only on success, so a refused name does not
                                            // start the wait. It must precede
                                            // RefreshChangeNameButton, which reads this value
                                            // back.
                                            Preferences::SetText(kNameChangeTimeKey,
                                                                 std::to_string(LG::Time().ServerTimeEx()));
                                            RefreshChangeNameButton();
                                        }});
}

void LGSettingUI::OnClickSoundBtn() {
    LogButton("OnClickSoundBtn");
    const bool isSoundOpen = !AudioManager::Instance().SoundSet();
    // Stored before the sound is played, so that switching sounds on is confirmed by a sound.
    AudioManager::Instance().SetSoundSet(isSoundOpen);
    soundBtn->ChangeState(isSoundOpen);
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);  // only heard when sounds are now on
}

void LGSettingUI::OnClickMusicBtn() {
    LogButton("OnClickMusicBtn");
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    const bool isBgmOpen = !AudioManager::Instance().BgmSet();
    AudioManager::Instance().SetBgmSet(isBgmOpen);
    musicBtn->ChangeState(isBgmOpen);
}
