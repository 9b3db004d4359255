// Whole files: saves are read as they were written, and damaged ones are read or refused without harm.
#include <gtest/gtest.h>

#include <thread>

#include "LogCapture.h"
#include "TempFolder.h"
#include "TestTables.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/MessagePack.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SampleRole.h"
#include "data/save/SaveData.h"
#include "data/save/SaveFormat.h"
#include "data/save/SavePrint.h"

namespace {
// Checks that whole records survive writing and reading, that shortened ones get defaults, and
// that damaged ones are read or refused with a reason. The fixture loads the test tables first,
// since decoding a role looks up levels in them. The helpers work on encoded bytes: Entries cuts a
// record into its fields, ExpectRoundTrips puts shorter records together from them, and
// ExpectNoiseIsHarmless passes altered bytes to ExpectReadOrRefused. The last test writes real
// files from two threads and therefore changes global state, which it must put back at its end.
class SavesReading : public testing::Test {
protected:
    SavesReading() { UseTestTables(); }
    LogCapture log_;
};

// The encoded entries of a record, each with everything nested in it.
std::vector<std::string> Entries(std::string_view bytes) {
    std::size_t offset = 0;
    // Reading the size moves offset behind the array header, to the first entry. The bytes must
    // begin with an array, as encoded records do.
    const std::size_t count = *MessagePackReader::ReadArraySize(bytes, offset);
    std::vector<std::string> entries;
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t start = offset;
        // Constructing the reader moves offset past one complete value, so the distance from start
        // is the length of the entry with its nested content.
        const MessagePackReader entry(bytes, offset);
        entries.emplace_back(bytes.substr(start, offset - start));
    }
    return entries;
}

template <class Record>
void ExpectRoundTrips(const Record& sample) {
    const std::string bytes = Encode(sample);
    Record decoded;
    Decode(bytes, decoded);
    EXPECT_TRUE(Encode(decoded) == bytes);

    // Older versions wrote fewer entries: missing ones keep their default values.
    const auto allEntries = Entries(bytes), defaultEntries = Entries(Encode(Record()));
    ASSERT_EQ(allEntries.size(), defaultEntries.size());
    // With entryCount 2, for example, entries 0 and 1 must come from the sample and the others
    // from a default record. The full length was already checked above.
    for (std::size_t entryCount = 0; entryCount < allEntries.size(); ++entryCount) {
        MessagePackWriter shortened;
        shortened.WriteArrayHeader(entryCount);
        for (std::size_t i = 0; i < entryCount; ++i) shortened.bytes += allEntries[i];
        Record older;
        Decode(shortened.bytes, older);
        const auto entries = Entries(Encode(older));
        for (std::size_t i = 0; i < allEntries.size(); ++i) {
            ASSERT_TRUE(entries[i] == (i < entryCount ? allEntries : defaultEntries)[i])
                << "entry " << i << " of " << entryCount;
        }
    }
}

// The bytes are either read or refused with a reason.
template <class Record>
void ExpectReadOrRefused(const std::string& bytes, const std::string& fileName) {
    try {
        Record record;
        Decode(bytes, record);
        // A record read from damaged bytes must also be fit for writing, because the game would
        // save it again.
        Encode(record);
    } catch (const DamagedSaveError& error) {
        ASSERT_STRNE(error.what(), "");
    }
    // The printer gets the same bytes. Its result doesn't matter here, as long as it returns
    // without an exception.
    FormatSavedFile(fileName, bytes);
}

template <class Record>
void ExpectNoiseIsHarmless(const Record& record, const std::string& fileName) {
    const std::string bytes = Encode(record);
    for (std::size_t position = 0; position < bytes.size(); ++position) {
        ExpectReadOrRefused<Record>(bytes.substr(0, position), fileName);
        // Most of these values are type markers, such as dd for an array with a 32-bit size, so
        // they change how the following bytes are understood. With the cut above, each position
        // gives 15 inputs: a record of 100 bytes is tried 1500 times.
        for (const int byte : {0x00, 0x7f, 0x81, 0x9f, 0xa1, 0xc0, 0xc7, 0xca, 0xcf, 0xd3, 0xd9, 0xdd, 0xdf, 0xff}) {
            std::string noisy = bytes;
            noisy[position] = static_cast<char>(byte);
            ExpectReadOrRefused<Record>(noisy, fileName);
        }
    }
}

std::string RoleDecodingError(const std::string& bytes) {
    try {
        RoleData role;
        Decode(bytes, role);
        return "read";
    } catch (const DamagedSaveError& error) {
        return error.what();
    }
}
}  // namespace

TEST_F(SavesReading, WrittenRecordsAreReadBack) {
    ExpectRoundTrips(*MakeSampleAccount());
    ExpectRoundTrips(*MakeSampleRoleSummary());
    ExpectRoundTrips(*MakeSampleRole());
}

TEST_F(SavesReading, DamagedBytesNeverCrashTheReader) {
    ExpectNoiseIsHarmless(*MakeSampleAccount(), "GameData.dat");
    ExpectNoiseIsHarmless(*MakeSampleRoleSummary(), "UserMinData1.dat");
    // Both the number of inputs and the work for each grow with the record's length, so this role
    // holds just one message and one season with a player and a schedule.
    RoleData role;
    role.messageList.emplace_back(MessageKind::GiftSaleMessage);
    auto season = std::make_shared<MatchBase>(MatchKind::PGARegularMatch);
    season->players[3].holeStrokes = {0, -1, 1};
    season->schedules.push_back(std::make_shared<MatchSchedule>());
    role.matchData.seasons[ConfMatchEnum::Tier_S].push_back(season);
    ExpectNoiseIsHarmless(role, "UserData1.dat");
}

TEST_F(SavesReading, FalseSizesAreRejectedBeforeMemoryIsAllocated) {
    EXPECT_EQ(RoleDecodingError(""), "the file ends early");
    // The header announces 4294967295 entries and nothing follows. The size must be compared with
    // the remaining bytes before a list of that size is created.
    EXPECT_EQ(RoleDecodingError("\xdd\xff\xff\xff\xff"), "the file ends early");
    // Each 91 opens a list inside the one before. Without a limit on the depth, the recursion
    // would exhaust the stack.
    EXPECT_EQ(RoleDecodingError(std::string(100'000, '\x91')), "nested too deeply");
    // Each of these nested lists alone would fit into the rest of the file, but not all of them together.
    std::string nested;
    // dc 7f ff announces 32767 entries, fewer than the 40,000 bytes that follow. Sixty of them
    // together announce 1,966,020, so the reader has to add up what the open lists still need.
    for (int i = 0; i < 60; ++i) nested += std::string("\xdc\x7f\xff", 3);
    EXPECT_EQ(RoleDecodingError(nested + std::string(40'000, '\0')), "the file ends early");

    auto season = std::make_shared<MatchBase>(MatchKind::PGARegularMatch);
    RoleData role;
    role.matchData.seasons[ConfMatchEnum::Tier_S].push_back(season);
    std::string bytes = Encode(role);
    // The found bytes are the array header, the kind and the header of the fields. The match
    // number was left at its default, which takes one byte, so the stage is at offset 4.
    bytes[bytes.find("\x92\x02\x9b") + 4] = '\xc2';  // a boolean in place of the season's stage
    EXPECT_EQ(RoleDecodingError(bytes), "matchData.seasons.stage: not an integer");
}

// The career thread saves while the main thread does.
TEST_F(SavesReading, TwoThreadsCanSaveAtTheSameTime) {
    const TempFolder folder;
    // Flushing is a global switch, so it is turned on again below for later tests.
    Files::SetFlushing(false);
    DataManager::Instance().LoadData();
    const auto account = MakeSampleAccount();
    const auto role = MakeSampleRole(), emptyRole = std::make_shared<RoleData>();
    std::thread worker([&] {
        for (int i = 0; i < 20; ++i) {
            // Both roles are written within one transaction, while the main thread saves the
            // account without one.
            SaveTransaction transaction;
            SaveData(*role);
            SaveData(*emptyRole);
            EXPECT_TRUE(transaction.Commit());
        }
    });
    for (int i = 0; i < 200; ++i) EXPECT_TRUE(SaveData(*account));
    worker.join();
    EXPECT_EQ(RecordUtil::LoadData<GameData>("", "GameData").source, RecordUtil::Source::File);
    EXPECT_TRUE(Encode(*RecordUtil::LoadData<RoleData>("", "UserData1").record) == Encode(*role));
    Files::SetFlushing(true);
    // DataManager is a single instance that outlives the test, so later tests would otherwise see
    // this account.
    DataManager::Instance().gameData = nullptr;
}
