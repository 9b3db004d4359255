/*
 * Checks both ways of reading CSV text: into a row class, whose COLUMN declarations decide how
 * each cell is parsed, and into a DataTable, whose cells are converted only when they are asked
 * for. Bad cells are logged and don't stop the reading, so the tests compare the log as well as
 * the values. Writing is checked by reading the written line back.
 */
#include "core/Csv.h"

#include <gmock/gmock.h>

#include "LogCapture.h"
#include "TempFolder.h"
#include "core/ColumnList.h"
#include "core/DataTable.h"
#include "engine/base/Resources.h"

using testing::ElementsAre;
using Strings = std::vector<std::string>;

namespace {
enum class Shape : int { Blade = 1 };

struct Club : ConfigBase {
    TABLE_ROW(Club);
    COLUMN(int, Id);
    // Columns are found by their line numbers. Lines between them that hold no column, like this one, must not matter.
    COLUMN(float, Loft, .references = "conf_nothing", .allowsZero = true, .format = CellFormat::Plain, .maxEntries = 3,
           .maxLetters = 12345678);
    COLUMN(bool, IsNew);
    COLUMN(std::string, Maker);
    COLUMN(ListInt, Shots);
    COLUMN(TextKey, Name);
    COLUMN(Shape, Head);
    TABLE_KEY(Id);
};

class Csv : public testing::Test {
protected:
    static std::vector<Club> Read(std::string_view text) { return CSVService::LoadObjects<Club>(text); }
    LogCapture log_;
};

// The header matches the members regardless of case, spaces and order. Columns without a member,
// here #note and unknown, are skipped, and so is the blank line between the rows.
TEST_F(Csv, ParsesEveryKindOfCell) {
    const auto rows = Read(
        " id ,#note,SHOTS,loft,isnew,maker,name,head,unknown\r\n"
        "7,\"a,b\",3|4| 5,10.5,True,\" O, \t\"\"B\"\"\t C \",cs_x,1,?\r\n"
        "\n"
        "+8,, ,1e1,FALSE,\tti\tn,,-5,\n");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Id, 7);
    EXPECT_EQ(rows[0].Loft, 10.5f);
    EXPECT_TRUE(rows[0].IsNew);
    EXPECT_EQ(rows[0].Maker, "O, \tB\t C");  // doubled quotes are dropped
    EXPECT_EQ(rows[0].Shots, (ListInt{3, 4, 5}));
    EXPECT_EQ(rows[0].Name.Key(), "cs_x");
    EXPECT_EQ(rows[0].Head, Shape::Blade);
    EXPECT_EQ(rows[1].Id, 8);
    EXPECT_EQ(rows[1].Loft, 10);
    // Tabs outside quotes are dropped, while the quoted cell of the first row keeps its inner
    // ones.
    EXPECT_EQ(rows[1].Maker, "tin");
    // A blank cell is a valid empty list and isn't logged, whereas a blank number is, as the next
    // test shows.
    EXPECT_EQ(rows[1].Shots.Length(), 0);
    EXPECT_EQ(rows[1].Head, Shape(-5)) << "numbers without a name are kept";
    EXPECT_EQ(log_.TakeLines(), Strings());
}

// A bad cell never costs the row: it reads as zero, false or an empty list, and the other cells
// are kept. The quote that isn't closed ends with its line, so 3,4 is still read as a row of its
// own.
TEST_F(Csv, InvalidCellsAreLoggedAndReadAsZero) {
    const auto rows = Read("Id,Loft,IsNew,Shots,Maker\nx,,maybe,1||2,\"a,b\n3,4\n");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].Id, 0);
    EXPECT_EQ(rows[0].Maker, "a,b");
    EXPECT_EQ(rows[0].Shots.Length(), 0);
    EXPECT_EQ(rows[1].Loft, 4);
    EXPECT_EQ(log_.TakeLines(), (Strings{
                                    "csv line format errorx,,maybe,1||2,\"a,b",
                                    "ParseString error:\"x\" is no whole number",
                                    "ParseString error:\"\" is no number",
                                    "ParseString error:\"maybe\" is no true or false",
                                    "ParseString error:\"1||2\" is no list of whole numbers",
                                    "CsvUtil: error parsing line '3,4': not enough fields",
                                    "CsvUtil: error parsing line '3,4': not enough fields",
                                    "CsvUtil: error parsing line '3,4': not enough fields",
                                }));
}

TEST_F(Csv, UsesLastOfRepeatedColumnsAndIgnoresUnknownOnes) {
    EXPECT_EQ(Read("Id,Id\n1,2\n").front().Id, 2);
    EXPECT_TRUE(Read("a,b\n1,2\n").empty());      // the class knows none of these columns
    EXPECT_TRUE(Read("#a,b,Id\n1,2\n").empty());  // the line ends before the only known column
    // Without a header line there is no table at all, so this throws, while a header of unknown
    // columns merely gives no rows.
    EXPECT_THROW(Read("\n\n"), std::exception);
}

TEST_F(Csv, WrittenCellsAreReadBackUnchanged) {
    Club club;
    club.Id = -3;
    club.Loft = 0.3f;
    club.Shots = {1, -2};
    club.Maker = "a, b";
    club.Head = Shape(70);
    std::string header, line;
    for (const TableColumn& column : ColumnsOf<Club>()) {
        header += std::string(column.name) + ",";
        // The comma after the last cell adds one more column without a name to both lines. No
        // member matches it, so it is ignored when they are read back.
        line += CSVService::QuoteIfNeeded(CSVService::CellText(column, &club)) + ",";
    }
    // The cells follow the order of the COLUMN declarations. 0.3 is the shortest text that gives
    // the same float again, the text with a comma gets quotes, and the empty cell is the Name that
    // was never set.
    EXPECT_EQ(line, "-3,0.3,false,\"a, b\",1|-2,,70,");
    const Club readBack = Read(header + "\n" + line + "\n").front();
    EXPECT_EQ(readBack.Loft, club.Loft);
    EXPECT_EQ(readBack.Maker, club.Maker);
    EXPECT_EQ(readBack.Shots, club.Shots);
    EXPECT_EQ(readBack.Head, club.Head);
    EXPECT_THROW(readBack.Shots[2], std::out_of_range);
}

TEST_F(Csv, SplitsTranslationLinesIntoCells) {
    // {{n}} stands for a line break, and spaces around a cell are removed.
    EXPECT_THAT(CSVService::parseLine2("a,\"b,{{n}}c\", d "), ElementsAre("a", "b,\nc", "d"));
    EXPECT_THAT(CSVService::parseLine2("a,b,"), ElementsAre("a", "b", ""));
    // An empty line has no cells, but a single space makes one empty cell.
    EXPECT_TRUE(CSVService::parseLine2("").empty());
    EXPECT_THAT(CSVService::parseLine2(" "), ElementsAre(""));
}

TEST_F(Csv, ReadsTablesWithoutARowClass) {
    const TempFolder folder;
    const auto roots = Resources::Roots();
    Resources::SetRoots({folder / ""});
    Files::Replace(folder / "clubs.csv", "Id,Text,Open,Parts\r\n\n 7 ,a\\nb<br>c,1,3||4\r\n8,x,0\n");
    const DataTable clubs = CSVService::FetchRows("clubs");
    EXPECT_TRUE(CSVService::FetchRows("balls").rows.empty());
    // Restored before the first ASSERT, which could leave the test early and let later tests
    // search the temporary folder.
    Resources::SetRoots(roots);
    ASSERT_EQ(clubs.rows.size(), 2u);
    const DataRow& club = clubs.rows[0];
    // The cell " 7 " is read by name as a whole number and by position as a float: 7 + 7 = 14.
    EXPECT_EQ(club.GetInt("Id") + club.GetFloat(0), 14);
    // Reading by name turns \n and <br> into line breaks, while reading by position returns the
    // cell as it is written.
    EXPECT_EQ(club.GetString("Text"), "a\nb\nc");
    EXPECT_EQ(club.GetString(1), "a\\nb<br>c");
    EXPECT_THROW(club.GetInt("Text"), std::invalid_argument);
    EXPECT_EQ(club.GetString("id"), "");              // the names of columns are case-sensitive here
    EXPECT_EQ(clubs.rows[1].GetString("Parts"), "");  // the line is too short
    EXPECT_THAT(log_.TakeLines(LogLevel::Information),
                ElementsAre("GOLF: balls is null ,can not load", "GOLF: can not find filed: id",
                            "GOLF: can not find filed: Parts"));
}
}  // namespace
