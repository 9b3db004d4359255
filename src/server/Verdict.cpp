#include "server/Verdict.h"

#include <algorithm>
#include <cmath>

#include "protocol/Reports.h"

Verdict Judge(const proto::ReportData& first, const proto::ReportData& second, int maxStrokes, int holeX, int holeY) {
    const bool in1 = Reports::HasHoledOut(first.strikes()), in2 = Reports::HasHoledOut(second.strikes());
    const int count1 = Reports::Count(first.strikes()), count2 = Reports::Count(second.strikes());
    if (in1 && in2 && count1 == count2) {
        const auto *const last1 = Reports::Playoff(first), *const last2 = Reports::Playoff(second);
        if (!last1 || !last2) return Verdict::Tie;
        const auto rank = [&](const proto::StrikeData& strike) {
            return std::pair(std::hypot(strike.x() - holeX, strike.y() - holeY), strike.e());
        };
        return rank(*last2) < rank(*last1) ? Verdict::Second : Verdict::First;
    }
    if (in1 && (in2 ? count1 < count2 : count2 >= count1)) return Verdict::First;
    if (in2 && (in1 ? count2 < count1 : count1 >= count2)) return Verdict::Second;
    if (!in1 && !in2 && std::min(count1, count2) >= maxStrokes) {  // whoever ran out of strokes first loses
        return first.strikes().rbegin()->e() < second.strikes().rbegin()->e() ? Verdict::Second : Verdict::First;
    }
    if (!in2 && count2 >= maxStrokes) return Verdict::First;
    if (!in1 && count1 >= maxStrokes) return Verdict::Second;
    return Verdict::GoOn;
}
