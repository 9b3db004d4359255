/*
 * Fills each entry with its language whenever the list is shown, and switches the game's language
 * when an entry is turned on.
 */
#include "ui/common/LanguageList.h"

#include "core/AudioManager.h"
#include "core/GameConst.h"
#include "core/GolfDebug.h"
#include "core/i18nManager.h"

// An entry detaches its listeners whenever it is hidden, so they are attached again here.
void LanguageList::OnEnable() {
    for (int i = 0; i < entries.Count(); ++i) {
        const std::string code(GameConst::LanguageTypeList.at(i));
        SelectLangItem* const entry = entries[i];
        // Set before the listener is attached, so marking the current language does not run
        // OnEntryToggled.
        entry->SetData(code, code == i18nManager::GetLanguageType());
        entry->toggle->onChange.Attach([entry](bool on) { OnEntryToggled(entry, on); });
    }
}

void LanguageList::OnEntryToggled(SelectLangItem* entry, bool on) {
    AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
    entry->SetSelect(on);
    // An entry that is turned off only needs the sound and the loss of its mark.
    if (!on) return;
    GolfDebug::Log("currentLang:", entry->LanguageType());
    if (i18nManager::GetLanguageType() != entry->LanguageType()) i18nManager::SetLanguageType(entry->LanguageType());
}
