// The farewell's texts, made from a career log that each test writes.
#include "career/flow/RetireData.h"

#include <gmock/gmock.h>

#include "../Golfer.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendarEnums.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// The tables are small enough to read the expected texts from them. Type 0 rows form the speech;
// types 1, 2 and 3 give highlights for the first year, the titles and an honour.
class Farewell : public testing::Test {
protected:
    Farewell() {
        SetTable<ConfMatch>("Id,Name\n1001,College\n1002,Copper\n1003,Silver\n");
        SetTable<ConfRetireText>(
            "Id,Type,MatchId,HonorId,Text\n1,0,0,0,Thank you.\n2,1,1001,0,{year}: {playername} at {matchname}.\n"
            "3,2,1001,0,{matchname} won: {num}.\n4,0,0,0,Good night.\n5,1,1002,0,{year}: {matchname}.\n"
            "6,2,1002,0,{matchname} won: {num}.\n7,1,1003,0,{year}: {matchname}.\n8,3,0,26,An award for "
            "{playername}{matchname}.\n9,3,0,12,The hall.\n");
        for (const auto& row : ConfTable<ConfRetireText>().GetList()) {
            // Registers each text as its own translation, so the expected strings match the table.
            i18nManager::_LoadTxt("en", row.Text.Key() + "=" + row.Text.Key());
        }
        FastLink::RoleMiniData().name = "Ann";
        golfer_.log.TakeLines();
    }
    Golfer golfer_;
};

TEST_F(Farewell, ListsFirstYearsTitlesAndHonours) {
    using enum ConfMatchEnum;
    auto& career = golfer_.Role().careerData;
    // The years are out of order on purpose: 2026 is college's first year although it comes
    // second. Rank 1 in 2027 and 2028 makes two titles; rank 0 in 2029 counts as a year played,
    // but not as a title.
    for (const auto& [match, year, rank] :
         {std::tuple(CGL, 2027, 1), {CGL, 2026, 4}, {CGL, 2028, 1}, {Tier_B, 2029, 0}}) {
        career.matchLogs[match][year].rank = rank;
    }
    career.matchLogs[Tier_A];  // an empty log: the golfer never played there
    career.honorLogs[2027].Add(ConfHonorEnum(26));
    const RetireData data = CollectRetireData();
    EXPECT_THAT(data.speech, ElementsAre("Thank you.", "Good night."));
    // The honour has no competition, so {matchname} becomes empty. Honour 12 was not earned and
    // its row is left out.
    EXPECT_EQ(data.highlights, "2026: Ann at College.\n\nCollege won: 2.\n\n2029: Copper.\n\nAn award for Ann.");
    EXPECT_THAT(golfer_.log.TakeLines(), testing::IsEmpty());
}

TEST_F(Farewell, HasNoHighlightsForAnEmptyCareer) {
    EXPECT_EQ(CollectRetireData().highlights, "");
    // An unknown type is skipped and logged, while the speech stays intact.
    SetTable<ConfRetireText>("Id,Type,MatchId,HonorId,Text\n1,0,0,0,Thank you.\n2,7,0,0,What is this?\n");
    EXPECT_THAT(CollectRetireData().speech, ElementsAre("Thank you."));
    EXPECT_THAT(golfer_.log.TakeLines(), ElementsAre(HasSubstr("confRetireText.Type = 7")));
}
}  // namespace
