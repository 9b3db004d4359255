/*
 * Builds the farewell texts from the rows of one table, in table order. Speech rows are copied as
 * they stand, while the others pass through MakeHighlight, which drops those the career does not
 * support. CollectRetireData then fills in the names and joins the rest.
 */
#include "career/flow/RetireData.h"

#include <algorithm>
#include <optional>

#include "core/GolfDebug.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"

namespace {
// These values are compared with the table's Type column, so their order must not change: kSpeech
// is 0, kHonor is 3.
enum TextType { kSpeech, kFirstYear, kTitles, kHonor };

// The row's text with the career's numbers filled in; nothing when the golfer has never got that far.
std::optional<std::string> MakeHighlight(const ConfRetireText& row) {
    const CareerData& career = FastLink::RoleData().careerData;
    const auto* years = career.matchLogs.Find(row.MatchId);
    const bool played = years && !years->empty();
    switch (row.Type) {
        case kFirstYear: {
            if (!played) return {};
            // The log's order is not relied on: keys 2026, 2024, 2025 give "2024".
            const auto first = std::min_element(years->begin(), years->end(),
                                                [](const auto& a, const auto& b) { return a.key < b.key; });
            return Replace(row.Text.Text(), "{year}", std::to_string(first->key));
        }
        case kTitles: {
            if (!played) return {};
            // Ranks 1, 3, 1 give "2"; without a first place the row is dropped.
            const auto titles =
                std::count_if(years->begin(), years->end(), [](const auto& year) { return year.value.rank == 1; });
            if (titles == 0) return {};
            return Replace(row.Text.Text(), "{num}", std::to_string(titles));
        }
        case kHonor: {
            const auto hasHonor = [&](const auto& year) { return year.value.contains(row.HonorId); };
            if (std::none_of(career.honorLogs.begin(), career.honorLogs.end(), hasHonor)) return {};
            return row.Text.Text();
        }
        default:
            GolfDebug::LogError("RetireUI , ProcessData , confRetireText.Type not processed , confRetireText.Type = ",
                                row.Type);
            return {};
    }
}
}  // namespace

RetireData CollectRetireData() {
    RetireData data;
    for (const ConfRetireText& row : ConfTable<ConfRetireText>().GetList()) {
        if (row.Type == kSpeech) {
            data.speech.push_back(row.Text.Text());
            continue;
        }
        std::optional<std::string> text = MakeHighlight(row);
        if (!text) continue;
        const ConfMatch* match = ConfTable<ConfMatch>().GetByID(row.MatchId);  // null for rows about honours
        text = Replace(*text, "{matchname}", match ? match->Name : "");
        // The separator goes before later paragraphs only, so dropped rows leave no gap.
        if (!data.highlights.empty()) data.highlights += "\n\n";
        data.highlights += Replace(*text, "{playername}", FastLink::RoleMiniData().name);
    }
    return data;
}
