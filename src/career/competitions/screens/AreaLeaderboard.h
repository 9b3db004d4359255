// Base of the rankings by college area, with a tab for each of the six areas. Opens the tab with the player's row, or
// the East when there is none. `Data` needs `RankDatas`, the rows by area, in which IsMine marks the player's golfer or
// team.
#pragma once

#include <algorithm>
#include <vector>

#include "core/GolfDebug.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "ui/framework/ITogglePanel.h"
#include "ui/framework/Screen.h"

template <class Data>
class AreaLeaderboard : public APanelController<Data>, public ITogglePanel {
public:
    using Rows = typename decltype(Data::RankDatas)::mapped_type;

    FieldList<Toggle> areaToggles{this, "areaToggles"};

    void OnPropertiesSet() override { InitToggleDict(toggleDict_, areaToggles); }
    void AddListeners() override { AddToggleListeners(toggleDict_); }
    void RemoveListeners() override { RemoveToggleListeners(toggleDict_); }
    void AfterActive() override { InitToggleSelect(toggleDict_); }

    int GetInitToggleType() override {
        const auto& areas = this->Properties().RankDatas;
        const auto myArea = std::ranges::find_if(areas, [](const auto& area) {
            return std::ranges::any_of(area.second, [](const auto& row) { return row->IsMine; });
        });
        return static_cast<int>(myArea == areas.end() ? ConfNCAAAreaEnum::East_Region : myArea->first);
    }
    std::vector<int> GetEnumValues() override {
        std::vector<int> values;
        for (const auto& [name, area] : EnumList<ConfNCAAAreaEnum>()) values.push_back(area);
        return values;
    }
    std::string GetToggleName(int area) override {
        if (const auto* row = ConfTable<ConfNCAAArea>().GetByID(area)) return row->Name;
        GolfDebug::LogError("ConfNCAAArea is null, id = ", area);
        return "";
    }
    void ChangePanel(int area, bool isInit) override {
        if (!isInit && area == currentArea_) return;
        currentArea_ = area;
        const auto& areas = this->Properties().RankDatas;
        const auto found = areas.find(ConfNCAAAreaEnum(area));
        // Passes a copy of the rows, so that the screen can move them without changing the data.
        ShowRows(found == areas.end() ? Rows() : found->second);
    }

protected:
    virtual void ShowRows(Rows rows) = 0;

private:
    ToggleDict toggleDict_;
    int currentArea_ = 1;
};
