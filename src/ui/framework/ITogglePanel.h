// A screen with a row of tabs, one for each value of an enumeration. A tab has two looks, "DarkBg" and "LightBg", each
// with its text "Name".
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/canvas/Toggle.h"

using ToggleDict = std::vector<std::pair<int, Ref<Toggle>>>;  // in the order of the tabs

class ITogglePanel {
public:
    virtual ~ITogglePanel() = default;

    // ── what the screen supplies ──
    virtual int GetInitToggleType() = 0;
    virtual std::vector<int> GetEnumValues() = 0;
    virtual std::string GetToggleName(int toggleType) = 0;
    virtual void ChangePanel(int toggleType, bool isInit) = 0;

    // ── what it calls ──
    // Init when its properties are set, Add and Remove with its listeners, Select when it is active.
    virtual void InitToggleDict(ToggleDict& toggleDict, const FieldList<Toggle>& areaToggles);
    virtual void AddToggleListeners(ToggleDict& toggleDict);
    virtual void RemoveToggleListeners(ToggleDict& toggleDict);
    virtual void InitToggleSelect(ToggleDict& toggleDict);  // without a sound; the screen fills its tab once

protected:
    static void SetToggleState(Toggle* toggle, bool on);

private:
    static void InitToggleName(Toggle* toggle, const std::string& name);
};
