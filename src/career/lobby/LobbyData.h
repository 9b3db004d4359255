// View data of the lobby's rows and small screens; those of the role selection stand in RoleSlots.h.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Date.h"
#include "core/IScreenProperties.h"

struct ConfMatchCD;
struct GolfShaftData;

// A row of the table of cool-downs.
struct MatchCdItemData {
    MatchCdItemData(const ConfMatchCD& conf, int index) : conf(&conf), isDark(index % 2 == 0) {}
    const ConfMatchCD* conf;
    bool isDark;  // in name only: such rows have the light background
};

// A club of the career home.
struct BrassieItemData {
    std::string icon;  // of the white set
    int starCount = 0;
    std::string nameText;  // of its kind
};

// CalendarUI
struct CalendarUIProperties : IScreenProperties {
    CalendarUIProperties() = default;
    CalendarUIProperties(Date startDate, Date endDate, std::function<void()> callback)
        : startDate(startDate), endDate(endDate), callback(std::move(callback)) {}
    Date startDate, endDate;
    std::function<void()> callback;  // may be empty
};

namespace UIDataManager {
std::vector<std::shared_ptr<MatchCdItemData>> GetMatchCdList();
// Null, with an error line, for no club or one without a row.
std::shared_ptr<BrassieItemData> GetBrassieItemData(const GolfShaftData* club);
}  // namespace UIDataManager
