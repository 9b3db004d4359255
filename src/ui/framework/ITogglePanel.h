// A screen with a row of tabs, one for each number that GetEnumValues returns, such as a region or a round. A tab has
// two child nodes, each with a text "Name": "LightBg" is visible while the tab is selected, otherwise "DarkBg".
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/canvas/Toggle.h"

using ToggleDict = std::vector<std::pair<int, Ref<Toggle>>>;  // in the order of the tabs

class ITogglePanel {
public:
    virtual ~ITogglePanel() = default;

    // ── implemented by the screen ──
    virtual int GetInitToggleType() = 0;
    virtual std::vector<int> GetEnumValues() = 0;
    virtual std::string GetToggleName(int toggleType) = 0;
    virtual void ChangePanel(int toggleType, bool isInit) = 0;

    // ── called by the screen ──
    // InitToggleDict in OnPropertiesSet, AddToggleListeners in AddListeners, RemoveToggleListeners in RemoveListeners,
    // InitToggleSelect in AfterActive.
    virtual void InitToggleDict(ToggleDict& toggleDict, const FieldList<Toggle>& areaToggles);
    virtual void AddToggleListeners(ToggleDict& toggleDict);
    virtual void RemoveToggleListeners(ToggleDict& toggleDict);
    virtual void InitToggleSelect(ToggleDict& toggleDict);  // selects the initial tab silently; calls ChangePanel once

protected:
    static void SetToggleState(Toggle* toggle, bool on);

private:
    static void InitToggleName(Toggle* toggle, const std::string& name);
};
