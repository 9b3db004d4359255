/*
 * Connects a row of toggles to the panels of a screen. InitToggleDict pairs each number with a
 * toggle, and the other methods work on that dictionary, so it has to be filled first. Afterwards
 * a change of a toggle swaps its two backgrounds and, if it was switched on, calls ChangePanel.
 */
#include "ui/framework/ITogglePanel.h"

#include <algorithm>

#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "engine/canvas/Text.h"

void ITogglePanel::InitToggleDict(ToggleDict& toggleDict, const FieldList<Toggle>& areaToggles) {
    const std::vector<int> values = GetEnumValues();
    // The shorter list decides: with five values and four toggles the fifth value gets no tab.
    for (int i = 0; i < std::min(static_cast<int>(values.size()), areaToggles.Count()); ++i) {
        const int key = values[i];
        const auto hasThisKey = [&](const auto& entry) { return entry.first == key; };
        // On a repeated call the existing pair stays, but the name below is written again.
        if (std::none_of(toggleDict.begin(), toggleDict.end(), hasThisKey))
            toggleDict.emplace_back(key, areaToggles[i]);
        InitToggleName(areaToggles[i], GetToggleName(key));
    }
}

void ITogglePanel::InitToggleName(Toggle* toggle, const std::string& name) {
    for (const char* path : {"DarkBg/Name", "LightBg/Name"}) {
        Node* node = toggle->GetNode()->Find(path);
        Text* text = node ? node->Get<Text>() : nullptr;
        if (!text) {
            const std::string toggleName = "toggle:" + toggle->GetNode()->Name();
            return GolfDebug::LogError(node ? toggleName + " " + path + " not found Text"
                                            : toggleName + " not found " + path);
        }
        text->text = name;
    }
}

void ITogglePanel::SetToggleState(Toggle* toggle, bool on) {
    for (const auto& [name, shown] : {std::pair("DarkBg", !on), std::pair("LightBg", on)}) {
        Node* node = toggle->GetNode()->Find(name);
        if (!node) return GolfDebug::LogError("toggle:" + toggle->GetNode()->Name() + " not found " + name);
        node->SetActive(shown);
    }
}

void ITogglePanel::AddToggleListeners(ToggleDict& toggleDict) {
    for (const auto& [key, toggle] : toggleDict) {
        toggle->onChange.Attach([this, key = key, toggle = toggle](bool on) {
            AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
            SetToggleState(toggle.Get(), on);
            // A tab that goes off only changes its look; the one that goes on changes the panel.
            if (on) ChangePanel(key, false);
        });
    }
}

void ITogglePanel::RemoveToggleListeners(ToggleDict& toggleDict) {
    for (const auto& [key, toggle] : toggleDict) {
        // The toggle may have been destroyed by now. No single handler is remembered, so all of
        // them are detached.
        if (toggle) toggle->onChange.DetachAll();
    }
}

void ITogglePanel::InitToggleSelect(ToggleDict& toggleDict) {
    const int initialType = GetInitToggleType();
    for (const auto& [key, toggle] : toggleDict) {
        toggle->SetSilently(key == initialType);
        // The silent change does not run the handler, so the backgrounds are set by hand.
        SetToggleState(toggle.Get(), key == initialType);
    }
    ChangePanel(initialType, true);
}
