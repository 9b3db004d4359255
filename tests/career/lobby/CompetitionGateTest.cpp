#include "career/lobby/CompetitionGate.h"

#include <gtest/gtest.h>

#include "../Golfer.h"

namespace {
using enum ConfMatchEnum;

TEST(CompetitionGate, TierDecidesWhichCompetitionsAreOpen) {
    Golfer golfer;
    SetTable<ConfMatch>(
        "Id,Name,AtLevel\n1001,College,\n1002,Copper,\n1003,Silver,\n5001,Tours, > = 1002\n6001,Celebrities,1002\n"
        "2001,A major,>=high\n4001,Open,\n");
    struct Case {
        ConfMatchEnum competition, tier;
        bool open;
        std::string opensWith;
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
        EXPECT_EQ(CompetitionGate::IsMatchOpen(c.competition), c.open);
        EXPECT_EQ(CompetitionGate::GetOpenMatchName(c.competition), c.opensWith);
        EXPECT_EQ(golfer.log.Take().size(), c.competition == Open_Champions ? 1u : 0u);
    }

    // Grand slams can only be closed below a certain tier. If the table names a single tier instead, that is logged and
    // ignored.
    const auto tip = [](int id) { return CompetitionGate::TipForClosedGrandSlam(ConfTable<ConfMatch>().Need(id)); };
    FastLink::RoleMiniData().matchId = CGL;
    EXPECT_NE(tip(5001), "");
    EXPECT_EQ(tip(4001), "");
    golfer.log.Take();
    EXPECT_EQ(tip(6001), "");
    EXPECT_EQ(golfer.log.Take().size(), 1u);
}
}  // namespace
