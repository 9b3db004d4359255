// View data of the calendar, the table of season cooldowns, and the clubs on the home page.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/Date.h"
#include "core/IScreenProperties.h"

struct ConfMatchCD;
struct GolfShaftData;

// A row in the table of season cooldowns (MatchCdListUI).
struct MatchCdItemData {
    MatchCdItemData(const ConfMatchCD& conf, int index) : conf(&conf), isDark(index % 2 == 0) {}
    const ConfMatchCD* conf;
    bool isDark;  // misnamed: true for rows with the light background
};

// A club on the career's home page.
struct BrassieItemData {
    std::string icon;      // name of a picture in the white icon set
    int starCount = 0;     // upgrade steps of the club; five make a star
    std::string nameText;  // name of the club's kind
};

// View data of CalendarUI.
struct CalendarUIProperties : IScreenProperties {
    CalendarUIProperties() = default;
    CalendarUIProperties(Date startDate, Date endDate, std::function<void()> callback)
        : startDate(startDate), endDate(endDate), callback(std::move(callback)) {}
    Date startDate, endDate;
    std::function<void()> callback;  // may be empty
};

namespace UIDataManager {
std::vector<std::shared_ptr<MatchCdItemData>> GetSeasonCooldowns();
// Returns null and logs an error when there is no club or the table has no row for it.
std::shared_ptr<BrassieItemData> GetBrassieItemData(const GolfShaftData* club);
}  // namespace UIDataManager
