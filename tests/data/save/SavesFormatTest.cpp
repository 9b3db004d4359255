// The game must be able to read every save that players have. These tests fix the byte format of the save files.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fmt/format.h>

#include <charconv>
#include <fstream>
#include <functional>
#include <map>

#include "TestTables.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/save/Account.h"
#include "data/save/MessagePack.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"

namespace {
// Converts text to bytes: "92 03 c0*2 Z" is 92 03 c0 c0 and a zero date-time.
std::string BytesFromHex(std::string_view text) {
    // This is a MessagePack timestamp of 12 bytes: nanoseconds first, then signed 64-bit seconds
    // since 1970. The seconds are negative because the zero date-time lies long before 1970.
    constexpr std::string_view kZeroTime = "c7 0c ff 00 00 00 00 ff ff ff f1 88 6e 09 00";
    std::string bytes;
    while (!text.empty()) {
        const std::string_view word = text.substr(0, text.find(' '));
        // The last word has no space after it, so its size plus one would exceed the rest of the
        // text, and remove_prefix must not go past the end. The minimum empties the text there and
        // so ends the loop.
        text.remove_prefix(std::min(text.size(), word.size() + 1));
        if (word == "Z") {
            // The recursion is one level deep, because the expansion contains no Z itself.
            bytes += BytesFromHex(kZeroTime);
        } else if (!word.empty()) {
            int byte = 0, times = 1;
            std::from_chars(word.data(), word.data() + 2, byte, 16);
            // Digits after the star are a decimal count, unlike the hexadecimal byte before it:
            // "c0*85" appends 85 bytes of c0. A plain two-digit word keeps the count of 1.
            if (word.size() > 3) std::from_chars(word.data() + 3, word.data() + word.size(), times);
            bytes.append(times, static_cast<char>(byte));
        }
    }
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string text;
    // The loop variable must be unsigned. With a signed char, c0 would be negative, and the
    // shifted value would index in front of kDigits.
    for (const unsigned char byte : bytes) {
        constexpr char kDigits[] = "0123456789abcdef";
        text += {kDigits[byte >> 4], kDigits[byte & 15], ' '};
    }
    return text;
}

// Expects that the record is encoded as the bytes in `text`, and that these are the same after decoding and encoding.
template <class Record>
void ExpectBytes(const Record& record, std::string_view text) {
    const std::string expected = BytesFromHex(text);
    EXPECT_EQ(ToHex(Encode(record)), ToHex(expected));
    // Decoding starts from a default record, so a field that Decode fails to set comes back with
    // its default and shows up as different bytes, provided that the expected value isn't the
    // default itself.
    Record decoded;
    Decode(expected, decoded);
    EXPECT_EQ(ToHex(Encode(decoded)), ToHex(expected));
}

// Checks both directions with the same bytes: the time is written and compared with the text, then
// read from the writer's own output and compared as a DateTime.
void ExpectTime(DateTime time, std::string_view text) {
    MessagePackWriter out;
    out.WriteTime(time);
    EXPECT_EQ(ToHex(out.bytes), ToHex(BytesFromHex(text)));
    std::size_t offset = 0;
    MessagePackReader in(out.bytes, offset);
    EXPECT_EQ(in.ReadTime(), time);
}

template <class Record>
Record DecodeHex(std::string_view text) {
    Record record;
    Decode(BytesFromHex(text), record);
    return record;
}

// Returns the error that the reader reports for these bytes, or "read" if they are a valid Record.
template <class Record>
std::string DecodingError(std::string_view text) {
    // Other exception types are not caught here, so they fail the test instead of passing as a
    // reported error.
    try {
        DecodeHex<Record>(text);
        return "read";
    } catch (const DamagedSaveError& error) {
        return error.what();
    }
}
}  // namespace

// A new field raises the count at the beginning of its record and adds its default value at the end. All other bytes
// here must stay as they are.
TEST(SavesFormat, RecordsHaveTheirKnownBytes) {
    // A record is an array whose positions are the field keys: 92 announces two entries, then 03
    // is 3 and 14 is 20.
    ExpectBytes(LuckyBallData{3, 20}, "92 03 14");
    ExpectBytes(BattleWeather{3.25f, 24, 90}, "93 ca 40 50 00 00 ca 41 c0 00 00 5a");
    BallData balls;
    balls.balls[ConfGolfBallEnum::Sand] = 3.0;
    balls.ballId = ConfGolfBallEnum::Sand;
    // The map 81 has one entry. Its key cd 1b 5d is 7005, the number of Sand, and cb starts the
    // eight bytes of the double 3.0. The last three bytes are ballId, again 7005.
    ExpectBytes(balls, "92 81 cd 1b 5d cb 40 08 00 00 00 00 00 00 cd 1b 5d");
    // The empty array 90 decodes to a TeamData of defaults, and encoding that writes 15 entries
    // (9f). Defaults are thus written out, not left away.
    ExpectBytes(DecodeHex<TeamData>("90"), "9f 00 90 c0 c0 c0 00 00 c0 91 80 00 00 00 c2 81 01 ca 00 00 00 00 00");
    MatchBase season(MatchKind::MajorRegularMatch);
    season.matchId = ConfMatchEnum::The_Masters;
    season.stage = 1;
    // A record with kinds is a pair: the tag of the kind, here 04, then the array of its fields.
    // 9b announces 11 fields, of which the first is the match number cd 07 d3, 2003.
    ExpectBytes(season, "92 04 9b cd 07 d3 01 01 91 Z 80 80 c0 00 90 80 80");
    // A one-byte array header ends at 15 entries, so the 16 entries here need the longer form dc
    // 00 10.
    ExpectBytes(RoleMiniData(), "dc 00 10 00 c0 00 00 c0 00 00 c2 00 cd 03 e9 80 00 00 90 00 ff");
    // dc 00 d1 announces 209 entries. Since the position is the key, nils such as those in c0*85
    // must be written too, or later fields would move to other keys.
    ExpectBytes(GameData(),
                "dc 00 d1 a3 30 2e 30 c2 00 00 00 c2 c2 90 00 00 00 a0 a0 00 00 c0*85 "
                "93 80 80 80 93 05 85 "
                "01 95 01 ce 00 06 1a 81 00 c3 01 02 95 02 ce 00 06 1a 82 00 c3 01 03 95 03 ce 00 06 1a 83 00 c3 01 "
                "04 95 04 ce 00 06 1a 84 00 c3 01 05 95 05 ce 00 06 1a 85 00 c3 01 80 "
                "80 94 90 Z 00 90 c0*96 00 90 00 00 98 c0 00 90 90 c2 Z 00 00 92 Z c3 00 90 90");

    const std::string role = Encode(RoleData());
    // Of the role, the length, the beginning and the end are compared. dc 00 84 announces 132
    // entries, cd c3 50 is the starting money of 50000, and 38 6d 43 80 near the end is 946684800
    // seconds, which is 2000-01-01.
    EXPECT_EQ(role.size(), 244u);
    EXPECT_TRUE(role.starts_with(BytesFromHex("dc 00 84 00 00 cd c3 50 cc c8 00 c0"))) << ToHex(role);
    EXPECT_TRUE(role.ends_with(BytesFromHex("80 91 d6 ff 38 6d 43 80 c2 00"))) << ToHex(role);
}

TEST(SavesFormat, TimesHaveTheirKnownBytes) {
    // The writer picks the shortest of three forms: 4 bytes for whole seconds that fit 32 bits, 8
    // bytes for 30 bits of nanoseconds and 34 bits of seconds, and 12 bytes for the rest.
    ExpectTime(DateTime(), "Z");
    ExpectTime(DateTime(2024, 9, 1, 0, 0, 0, TimeZoneKind::Utc), "d6 ff 66 d3 ae 80");
    // In the 8-byte form the nanoseconds are shifted left by two bits: 500,000,000 times 4 is
    // 2,000,000,000, which is 77 35 94 00.
    ExpectTime(DateTime(2024, 9, 1) + TimeSpan::FromMilliseconds(500), "d7 ff 77 35 94 00 66 d3 ae 80");
    // Half a second before 1970 is stored as second -1 plus 500,000,000 nanoseconds, so the
    // nanoseconds stay positive.
    ExpectTime(DateTime(1970, 1, 1) + TimeSpan::FromMilliseconds(-500), "c7 0c ff 1d cd 65 00 ff ff ff ff ff ff ff ff");
    // This is second 4294967296, the first that doesn't fit 32 bits. Its top bit goes to the low
    // end of the first word, hence the 01 there.
    ExpectTime(DateTime(2106, 2, 7, 6, 28, 16), "d7 ff 00 00 00 01 00 00 00 00");
    ExpectTime(DateTime(DateTime::kMaxTicks), "c7 0c ff 3b 9a c9 9c 00 00 00 3a ff f4 41 7f");
}

TEST(SavesFormat, FieldsMissingInOldFilesKeepTheirDefaults) {
    // Three of the eleven fields are present: match 1001, stage 2 and state 3.
    const auto season = DecodeHex<MatchBase>("92 01 93 cd 03 e9 02 03");
    EXPECT_EQ(season.kind, MatchKind::NCAAPlayoffMatch);
    EXPECT_EQ(season.matchId, ConfMatchEnum::CGL);
    EXPECT_EQ(season.stage, 2);
    EXPECT_EQ(season.state, MatchState::END);
    EXPECT_EQ(DecodeHex<MatchBase>("92 01 90").state, MatchState::INIT);

    const auto club = DecodeHex<GolfShaftData>("94 07 ce 00 06 1a 81 04 c3");
    EXPECT_EQ(club.starCount, 4);
    // The clubs of a new account have 1 here, as the account's bytes above show, so 0 tells that
    // the field was missing.
    EXPECT_EQ(club.starCount2, 0) << "old saves are upgraded where this is 0";

    const auto role = DecodeHex<RoleData>("91 05");
    EXPECT_EQ(role.roleId, 5);
    EXPECT_EQ(role.money, 50000);
    EXPECT_EQ(role.XmasResetDate, Date(2000, 1, 1));
    EXPECT_EQ(role.ballData.ballId, ConfGolfBallEnum::Normal);
    // The file holds just the version, so the five starting clubs come from the defaults.
    EXPECT_EQ(DecodeHex<GameData>("91 a1 31").golfShaft.allShaft.size(), 5u);
}

TEST(SavesFormat, UnknownFieldsAreSkipped) {
    // Five entries are announced and two are known. The others are a list with a map inside, a nil
    // and a double, so skipping must step over nested values whole.
    EXPECT_EQ(DecodeHex<LuckyBallData>("95 03 14 92 01 81 02 a1 41 c0 cb 40 08 00 00 00 00 00 00").AddRate, 20);
    // Here the surplus entries, a text and an empty list, are in a record inside a map. If they
    // were not consumed, the rest of the map would be read from the wrong place.
    const auto training = DecodeHex<TrainData>("92 80 81 03 97 03 91 Z 91 Z 01 02 a1 41 90");
    ASSERT_TRUE(training.specialTrainDict.contains(3));
    EXPECT_EQ(training.specialTrainDict.Find(3)->SpeedUpCount, 2);
    const auto odd = DecodeHex<TargetData>("95 00 c2 00 00 cd 27 10");
    EXPECT_EQ(static_cast<int>(odd.matchId), 10000) << "a value without a name is kept";
    ExpectBytes(odd, "95 00 c2 00 00 cd 27 10");
}

TEST(SavesFormat, NilKeepsTheDefaultOrDropsTheEntry) {
    // The nil at key 8 stands where the default has a list of one entry, and that list stays.
    EXPECT_EQ(DecodeHex<TeamData>("9e 01 c0 c0 c0 c0 00 00 c0 c0 00 00 00 c2 c0").roundScores.size(), 1u);
    // Of four seasons one remains: the nil, the unknown kind 9 and the kind 0 without a record are
    // dropped, while 92 00 90 is a valid season of defaults.
    EXPECT_EQ(DecodeHex<MatchData>("93 81 cd 03 e9 94 c0 92 00 90 92 09 91 07 92 00 c0 c0 c0")
                  .seasons[ConfMatchEnum::CGL]
                  .size(),
              1u);
    EXPECT_EQ(DecodeHex<MatchBase>("92 00 95 00 00 01 91 Z 82 07 90 08 c0").players.size(), 1u);
    // Integers and times have no nil form, so here a nil is damage and not a missing value. The
    // message starts with the field's name.
    EXPECT_EQ(DecodingError<LuckyBallData>("92 c0 14"), "LeftCount: not an integer");
    EXPECT_EQ(DecodingError<PersonalTrainData>("92 01 c0"), "EndTime: typecode is null, struct not supported");
}

TEST(SavesFormat, MessagesHaveTheirKnownBytesAndOldOnesAreRead) {
    MessageBase draft(MessageKind::DraftSignMessage);
    draft.MatchId = ConfMatchEnum::Tier_B;
    draft.MinAge = 21;
    draft.Rank = 4;
    // The nine common entries and 91 nils fill keys 0 to 99, so the draft's own three fields have
    // keys 100 to 102. The gift sale below has its own field at key 110, and so the kinds share
    // one key space without overlapping.
    ExpectBytes(draft, "92 07 dc 00 67 c0 28 01 91 Z 91 Z c0 00 00 c0 c0*91 cd 03 ea 15 04");
    MessageBase gift(MessageKind::GiftSaleMessage);
    gift.Message = "Sale";
    gift.ShopType = ConfTriggerShopTypeEnum::Growth;
    ExpectBytes(gift, "92 0a dc 00 6f a4 53 61 6c 65 2e 01 91 Z 91 Z c0 00 00 c0 c0*101 02");

    // In old saves, a message may be wrapped in a text or function message. Empty wrappers and unknown messages are
    // dropped.
    const auto role = DecodeHex<RoleData>(
        "dc 00 68 00 00 00 00 00 c0 91 Z 91 Z c0 00 00 00 00 00 00 c0*85 80 80 c0 "
        "95 92 00 92 04 91 a1 41 92 01 92 03 90 92 00 c0 92 0b 90 92 02 90");
    // Five entries give three messages: 92 00 c0 is an empty wrapper and 92 0b 90 an unknown kind.
    // Inside the function wrapper the tag 03 means a gift sale, which has the tag 0a when it
    // stands alone, so wrapped tags must be translated separately.
    ASSERT_EQ(role.messageList.size(), 3u);
    EXPECT_EQ(role.messageList[0].kind, MessageKind::TrainMessage);
    EXPECT_EQ(role.messageList[0].Message, "A");
    EXPECT_EQ(role.messageList[1].kind, MessageKind::GiftSaleMessage);
    EXPECT_EQ(role.messageList[1].MsgShowType, MessageShowType::FUNCTION);
    EXPECT_EQ(role.messageList[2].MsgType, MessageType::BATTLE_MESSAGE);
}

TEST(SavesFormat, FieldKeysAndNamesMatchTheLayoutFile) {
    std::map<std::string, std::string> sections;
    // Walks through the key and element types of maps and lists until it reaches enums. It is a
    // std::function because a lambda can't name itself in its own body.
    const std::function<void(const SavedType&)> addEnums = [&](const SavedType& type) {
        for (const SavedType* part : {type.keyType, type.elementType}) {
            if (part) addEnums(*part);
        }
        if (type.shape != SavedType::Shape::Enum) return;
        std::string& section = sections[type.name];
        // The same enum is reached from several fields, and without clearing, its lines would be
        // repeated.
        section.clear();
        for (const auto& [name, value] : *type.values) section += fmt::format("    {} {}\n", name, value);
    };
    for (const SavedType* record : SavedRecordTypes()) {
        std::string title = record->name;
        for (const auto& [name, tag] : record->values ? *record->values : std::vector<EnumEntry>()) {
            // Builds a title like "Record: KindA 0, KindB 1". Entries with a negative tag are left
            // out.
            if (tag >= 0) title += fmt::format("{} {} {}", title == record->name ? ":" : ",", name, tag);
        }
        std::string& section = sections[title];
        for (const SavedField& field : record->fields) {
            section += fmt::format("    {} {}: {}", field.key, field.name, field.type->name);
            if (field.onlyKind >= 0) {
                const auto kind = std::ranges::find(*record->values, field.onlyKind, &EnumEntry::value);
                section += fmt::format(", {} only", kind->name);
            }
            section += "\n";
            addEnums(*field.type);
        }
    }

    // The path is relative, so the test must run in the folder that contains tests. If the file
    // can't be opened, the size check below fails.
    std::ifstream file("tests/data/save/layout.txt");
    std::map<std::string, std::string> expected;
    std::string title;
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with("    ")) {
            expected[title] += line + "\n";
        } else if (!line.empty() && line[0] != '#') {
            title = line;
        }
    }
    // The loop walks through the sections of the layout file, so a section that exists in the code
    // alone is caught by this comparison of sizes.
    EXPECT_EQ(sections.size(), expected.size());
    for (const auto& [name, fields] : expected) EXPECT_EQ(sections[name], fields) << name;
}
