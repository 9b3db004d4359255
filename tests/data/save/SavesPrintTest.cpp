// Saves as text: what ./play --print-save shows, and the differences between two saves.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "LogCapture.h"
#include "TestTables.h"
#include "core/Text.h"
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/Account.h"
#include "data/save/DeepPropertyDiffer.h"
#include "data/save/MessagePack.h"
#include "data/save/Role.h"
#include "data/save/SavePrint.h"

using testing::Contains;
using testing::HasSubstr;
using testing::StartsWith;

namespace {
// Encodes records, hands the bytes to FormatSavedFile together with a file name, and checks the
// printed lines or the error; a last test checks the lines that DeepPropertyDiffer gives for two
// roles. The file name tells which record the bytes hold, so name and record must fit together.
// Lines serves the cases without damage: it expects an empty error message and splits the text, so
// that single lines can be matched. The damage test reads the result directly, because it needs
// the error and the text printed before it.
std::vector<std::string> Lines(const PrintedSave& printed) {
    EXPECT_EQ(printed.errorMessage, "");
    return Split(printed.text, "\n");
}
}  // namespace

TEST(SavesPrint, EachRecordIsPrintedOnOneLine) {
    const auto account = Lines(FormatSavedFile("GameData.dat", Encode(GameData())));
    EXPECT_EQ(account[0], "GameData.dat: GameData, 332 bytes");
    EXPECT_THAT(
        account[1],
        StartsWith("version \"0.0\"  privacy false  unlocked 0  recordIndex 0  lastPlayed 0  waitingIDFAResult"));
    EXPECT_THAT(account, Contains("golfShaft: incrId 5  shaftChip {}"));
    EXPECT_THAT(account,
                Contains("golfShaft.allShaft.1: dbId 1  shaftId 400001  starCount 0  isEquiped true  starCount2 1"));
    EXPECT_THAT(account, Contains("dailyData: expiredTime 0001-01-01 00:00:00  isTourTicketFree true"));

    RoleData role;
    auto season = std::make_shared<MatchBase>(MatchKind::PGARegularMatch);
    season->matchId = ConfMatchEnum::Tier_S;
    season->groupTeams[3] = {7, 8};
    season->players[5].stats.MatchData[MatchDataId::TOTAL] = -4;
    // The same season is put in twice. Printing follows the pointers, so it appears in full under
    // index 0 and again under index 1.
    role.matchData.seasons[ConfMatchEnum::Tier_S] = {season, season};
    role.targetData.matchId = static_cast<ConfMatchEnum>(77);
    role.abilityDic[ConfAbilityEnum::Chip_Shot].Level = 9;
    const auto career = Lines(FormatSavedFile("UserData12.dat.old", Encode(role)));
    EXPECT_THAT(career, Contains(StartsWith("matchData.seasons.Tier_S.1: PGARegularMatch  matchId Tier_S  stage 0")));
    EXPECT_THAT(career, Contains("matchData.seasons.Tier_S.0.groupTeams.3: [7, 8]"));
    EXPECT_THAT(career, Contains("matchData.seasons.Tier_S.0.players.5.stats: MatchData {TOTAL: -4}"));
    EXPECT_THAT(career, Contains(HasSubstr("matchId 77"))) << "a value without a name is shown as a number";
    EXPECT_THAT(career, Contains(HasSubstr("Level 9"))) << "shows what is stored, not what the tables say";

    MessagePackWriter writer;
    // Positions are keys, so 18 entries reach key 17, while a role summary ends at key 15. The
    // unknown entry is shown by its number as #17, and the nils between are not printed.
    writer.WriteArrayHeader(18);
    writer.WriteInteger(3);
    for (int key = 1; key < 17; ++key) writer.WriteNil();
    writer.WriteArrayHeader(2);
    writer.WriteText("new");
    writer.WriteFloat(0.5f);
    EXPECT_EQ(Lines(FormatSavedFile("UserMinData3.dat", writer.bytes))[1], "roleId 3  #17 [\"new\", 0.5]");
}

TEST(SavesPrint, DamagedAndForeignFilesAreReported) {
    const std::string bytes = Encode(GameData());
    // The cut falls exactly where starterGuideStep would begin. What was read before it, up to the
    // fifth club, must still be printed.
    const PrintedSave cut = FormatSavedFile("GameData.dat.bad", std::string_view(bytes).substr(0, 250));
    EXPECT_THAT(cut.text, HasSubstr("golfShaft.allShaft.5: dbId 5"));
    EXPECT_EQ(cut.errorMessage, "damaged in starterGuideStep, which begins at byte 250");
    std::string noisy = bytes;
    // The array header takes bytes 0 to 2 and the version "0.0" bytes 3 to 6, so byte 7 is the
    // boolean privacy. a0 is an empty text, which is well-formed but of the wrong type.
    noisy[7] = '\xa0';
    EXPECT_EQ(FormatSavedFile("GameData.dat", noisy).errorMessage, "damaged in privacy, which begins at byte 7");
    // These names lack the extension, the role's number, a numeric number, and the extension
    // again. Endings after .dat are accepted, as .old and .bad above show.
    for (const char* name : {"notes.txt", "UserData.dat", "UserDataX.dat", "GameData"}) {
        EXPECT_THAT(FormatSavedFile(name, bytes).errorMessage,
                    StartsWith(std::string(name) + " is not the name of a save file"))
            << name;
    }
    // The letter t is a small integer in MessagePack, not the array header that a record starts
    // with.
    EXPECT_EQ(FormatSavedFile("GameData.dat", "text").errorMessage, "GameData.dat does not begin like a save file");
}

TEST(SavesPrint, DifferencesAreNamedFieldByField) {
    RoleData before;
    before.money = 19;
    before.matchData.seasons[ConfMatchEnum::Tier_S] = {std::make_shared<MatchBase>(MatchKind::PGARegularMatch)};
    before.matchData.seasons[ConfMatchEnum::Tier_S][0]->players[5].rank = 3;
    // The pointer allows a missing record to be compared too. The path of the whole record is
    // empty, which is why that line begins with a colon.
    const auto printDiff = [&](const RoleData* after) {
        return DeepPropertyDiffer::PrintDiff(DeepPropertyDiffer::GetDeepPropertyDiff(&before, after));
    };
    EXPECT_EQ(printDiff(&before), "");
    EXPECT_EQ(printDiff(nullptr), ": RoleData -> nil");

    RoleData after;
    after.money = 20;
    after.matchData.seasons[ConfMatchEnum::Tier_S] = {std::make_shared<MatchBase>(MatchKind::PGARegularMatch)};
    after.matchData.seasons[ConfMatchEnum::Tier_S][0]->players[5].rank = 4;
    // Player 6 exists on one side alone, so one line reports the whole record instead of one line
    // for each of its fields.
    after.matchData.seasons[ConfMatchEnum::Tier_S][0]->players[6].rank = 1;
    EXPECT_EQ(printDiff(&after),
              "money: 19 -> 20\n"
              "matchData.seasons.Tier_S.0.players.5.rank: 3 -> 4\n"
              "matchData.seasons.Tier_S.0.players.6: nil -> PlayerData");
}
