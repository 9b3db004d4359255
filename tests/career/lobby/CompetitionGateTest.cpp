/*
 * Checks which competitions are open to a golfer of a given tier, and which tier is named as the
 * one that opens them. The test fills the match table with its own rules, sets the golfer's tier
 * in the mini data of the role and then asks the gate, which reads both.
 */
#include "career/lobby/CompetitionGate.h"

#include <gtest/gtest.h>

#include "../Golfer.h"
#include "data/conf/ConfCalendarEnums.h"

namespace {
using enum ConfMatchEnum;

TEST(CompetitionGate, TierDecidesWhichCompetitionsAreOpen) {
    Golfer golfer;
    // AtLevel comes in several forms: a comparison, here with stray spaces, a single ID that fits
    // only this tier, an empty rule that closes nothing, and a text that is no rule.
    SetTable<ConfMatch>(
        "Id,Name,AtLevel\n1001,College,\n1002,Copper,\n1003,Silver,\n5001,Tours, > = 1002\n6001,Celebrities,1002\n"
        "2001,A major,>=high\n4001,Open,\n");
    struct Case {
        ConfMatchEnum competition, tier;
        bool isOpen;
        std::string openingTier;
    };
    for (const Case& c : std::vector<Case>{{Individual_Tour, CGL, false, "Copper"},
                                           {Individual_Tour, Tier_B, true, "Copper"},
                                           {Individual_Tour, Tier_A, true, "Copper"},
                                           {Celebrity, Tier_B, true, "Copper"},
                                           {Celebrity, Tier_A, false, "Copper"},
                                           {Hero_Challenge, CGL, true, ""},
                                           {Open_Champions, CGL, true, ""}}) {
        SCOPED_TRACE(EnumName(c.competition));
        FastLink::RoleMiniData().matchId = c.tier;
        EXPECT_EQ(CompetitionGate::IsMatchOpen(c.competition), c.isOpen);
        // The opening tier is named whether or not the competition is open.
        EXPECT_EQ(CompetitionGate::GetOpenMatchName(c.competition), c.openingTier);
        // Taking the lines also empties the log, so each case counts only its own.
        EXPECT_EQ(golfer.log.TakeLines().size(), c.competition == Open_Champions ? 1u : 0u);
    }

    // Grand slams can only be closed below a certain tier. If the table names a single tier instead, that is logged and
    // ignored.
    const auto tip = [](int id) {
        return CompetitionGate::TipForClosedGrandSlam(ConfTable<ConfMatch>().GetOrThrow(id));
    };
    // College is below Copper, so the tour with the rule from 1002 upwards is closed and has a
    // tip.
    FastLink::RoleMiniData().matchId = CGL;
    EXPECT_NE(tip(5001), "");
    EXPECT_EQ(tip(4001), "");
    golfer.log.TakeLines();
    EXPECT_EQ(tip(6001), "");
    EXPECT_EQ(golfer.log.TakeLines().size(), 1u);
}
}  // namespace
