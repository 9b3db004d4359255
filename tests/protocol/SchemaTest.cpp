// How messages look on the wire, and records in league.db. Game and server are built from the same schema, so no other
// test would notice a wrong number in it. Therefore schema.txt is typed by hand, not printed by the code.
#include <gmock/gmock.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/text_format.h>
#include <proto/proto_achv.pb.h>
#include <proto/proto_battle_pass.pb.h>
#include <proto/proto_common.pb.h>
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_1v1.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>
#include <proto/proto_shop.pb.h>
#include <proto/proto_user.pb.h>
#include <proto/stored.pb.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

#include "core/CodecUtils.h"
#include "engine/base/Device.h"
#include "engine/base/Files.h"
#include "protocol/MessageCatalogue.h"

using google::protobuf::Descriptor;
using google::protobuf::DescriptorPool;
using google::protobuf::EnumDescriptor;
using google::protobuf::FieldDescriptor;
using google::protobuf::MessageFactory;

namespace {
// Uses every request, because the linker drops schema files of which nothing is used.
const DescriptorPool& Pool() {
// One discarded call per exchange is enough to link the schema file that holds the request, and a
// linked file registers itself in the generated pool. The stored records have no exchange, so they
// need the call of their own below.
#define ROW(Id, Name, ...) proto::Name##Req::descriptor();
    LEAGUE_EXCHANGES(ROW)
#undef ROW
    stored::Game::descriptor();
    return *DescriptorPool::generated_pool();
}

// Gives number, name, labels and type: `optional int32 count = 3` becomes "3 count optional
// int32". The label matters on the wire, because an optional field that was set to 0 is still
// written.
std::string FieldText(const FieldDescriptor& field) {
    std::string text = std::to_string(field.number()) + " " + field.name() + " ";
    if (field.is_repeated()) text += "repeated ";
    if (field.has_optional_keyword()) text += "optional ";
    // For these two kinds type_name() would say just "enum" or "message", so the name of the type
    // itself is printed.
    if (field.enum_type()) return text + field.enum_type()->name();
    return text + (field.message_type() ? field.message_type()->name() : field.type_name());
}

// The package is cut off by its length, so this fits enumerations of that package alone. One
// nested in a message keeps the message's name in front.
std::string EnumText(const EnumDescriptor& type) {
    std::string text = "  " + type.full_name().substr(std::string("com.yorvi.proto.").size());
    for (int i = 0; i < type.value_count(); ++i)
        text += (i ? ", " : ": ") + type.value(i)->name() + " " + std::to_string(type.value(i)->number());
    return text + "\n";
}

// The generated factory gives the compiled class, not a dynamic message. The name has to be that
// of a message in the package. The caller owns the result.
std::unique_ptr<Message> MakeMessage(const std::string& name) {
    const Descriptor* type = Pool().FindMessageTypeByName("com.yorvi.proto." + name);
    return std::unique_ptr<Message>(MessageFactory::generated_factory()->GetPrototype(type)->New());
}

std::string Hex(const Message& message) { return CodecUtils::Hex(message.SerializeAsString()); }

// The league's tables and maps, and its messages as schema.txt describes them.
std::string HashOfLeagueData() {
    // A directory is listed in no fixed order. The set sorts the paths, so the same files give the
    // same hash on any machine.
    std::set<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator("assets/Config/Auto")) {
        if (entry.path().filename().string().starts_with("conf_pv")) files.insert(entry.path().string());
    }
    for (const auto& entry : std::filesystem::directory_iterator("assets/PvpMap")) files.insert(entry.path().string());
    std::string text;
    // A file that cannot be read throws here, rather than giving a hash of half the data.
    for (const std::string& file : files) text += Files::Read(file).value();
    std::ifstream list("tests/protocol/schema.txt");
    bool isMessage = true;  // false: a record in league.db, which clients never see
    for (std::string line; std::getline(list, line);) {
        // A line without indent starts a new section and decides for the indented lines under it.
        // Changing a stored record therefore leaves the hash, and with it the version, alone.
        if (!line.starts_with(' ')) isMessage = line != "proto/stored.proto";
        if (isMessage) text += line + "\n";
    }
    return CodecUtils::Hex(CodecUtils::Md5(text));
}
}  // namespace

// The headings of schema.txt steer the test: each "proto/" line has that file's messages printed
// from the descriptors, while the indented lines are just collected as the expected text. At the
// end both texts must be the same, so order, commas and spaces count too.
TEST(Schema, MatchesTheHandWrittenSchemaFile) {
    std::ifstream list("tests/protocol/schema.txt");
    std::string expectedText, actualText, lastFile;
    std::vector<std::string> enumerations;
    for (std::string line; std::getline(list, line);) {
        expectedText += line + "\n";
        if (line.starts_with("enumerations")) {
            actualText += line + "\n";
            // This reads on to the end of the file, so the enumerations have to be its last
            // section.
            while (std::getline(list, line)) {
                expectedText += line + "\n";
                // The name stands between the indent and the colon: in "  MsgId: " the colon is at
                // 7, so 5 letters are taken from position 2.
                const std::string name = "com.yorvi.proto." + line.substr(2, line.find(':') - 2);
                const auto* type = Pool().FindEnumTypeByName(name);
                // An unknown name becomes a line that cannot match, so the comparison below shows
                // it.
                actualText += type ? EnumText(*type) : "  no " + name + "\n";
            }
        }
        if (!line.starts_with("proto/")) continue;
        const auto* file = Pool().FindFileByName(line);
        ASSERT_TRUE(file) << line;
        actualText += file->name() + "\n";
        EXPECT_EQ(file->package(), line == "proto/stored.proto" ? "stored" : "com.yorvi.proto");
        for (int m = 0; m < file->message_type_count(); ++m) {
            const Descriptor& type = *file->message_type(m);
            actualText += "  " + type.name();
            for (int f = 0; f < type.field_count(); ++f) actualText += (f ? ", " : ": ") + FieldText(*type.field(f));
            actualText += "\n";
        }
        // A file without messages must have at least three enumerations, and schema.txt lists
        // these three from the last to the first.
        if (file->message_type_count() == 0) {
            for (int e : {2, 1, 0}) actualText += EnumText(*file->enum_type(e));
        }
    }
    // Going line by line shows the first difference alone instead of two long texts. The loop ends
    // with the shorter text, so the sizes are compared afterwards to catch lines left over in the
    // other.
    std::istringstream actualLines(actualText), expectedLines(expectedText);
    for (std::string line, expectedLine; std::getline(actualLines, line) && std::getline(expectedLines, expectedLine);)
        ASSERT_EQ(line, expectedLine);
    EXPECT_EQ(actualText.size(), expectedText.size());
}

// The league's server refuses clients of another version, so that all its players have the same tables, maps and
// messages.
TEST(Schema, VersionChangesWithTablesMapsAndMessages) {
    const std::string version = DeviceInfo().version, line = version + " " + HashOfLeagueData();
    // A missing file reads as empty and so ends in the advice for a new version. If the saved line
    // has the present version but another hash, the data changed under the same version, and the
    // advice is to raise it.
    const std::string savedLine = Files::Read("tests/protocol/version.txt").value_or("");
    EXPECT_EQ(savedLine, line + "\n")
        << (savedLine.starts_with(version + " ")
                ? "The league's tables, maps or messages have changed: raise `version` in src/engine/base/Device.h."
                : "This version is new. Run: echo " + line + " > tests/protocol/version.txt");
}

// A field starts with its number times 8 plus its wire type, so 08 is field 1 as a number and 12
// is field 2 with a length. Numbers go in groups of 7 bits, lowest first: 300 is 2 * 128 + 44,
// hence ac02. A negative number takes ten bytes.
TEST(Schema, MessagesHaveTheirKnownBytes) {
    const struct {
        const char *type, *text, *hex;
    } rows[] = {
        {"Match1V1StartReq", "level: 1 isGuide: true", "08013001"},
        {"OpenBoxReq", "boxId: 1", "0801"},
        {"OpenBoxReq", "boxId: 1 isTen: true", "08011001"},
        {"LoginReq", "deviceToken: '' country: 840", "320048c806"},
        {"GetAchvRewardReq", "achvId: 0", ""},
        {"UpgradeBattlePassReq", "", ""},
        {"HeartbeatResp", "timestamp: 300", "10ac02"},
        {"CheckGiftResp", "giftRewards { giftId: 7 }", "12020807"},
        {"NotifyMatchWeeklyEnd", "vsId: 1 strokes: [3, 4]", "080112020304"},
        {"NotifyMatchGreenEnd", "vsId: 1 strokes: [2, 1]", "080112020201"},
        {"DeleteListData", "goods: [1, 300]", "0a0301ac02"},
        {"StrikeData", "m: -99", "589dffffffffffffffff01"},
        {"StrikeData", "m: 0", ""},
        {"RankData", "rank: 0", ""},
        {"User", "gold: 0", "1000"},  // in a player's record, 0 differs from a missing value
        {"GameItemData", "count: 0", "1800"},
        {"Goods", "id: 7 count: 3", "08071803"},
        {"UpdateData", "user {}", "0a00"},
    };
    for (const auto& row : rows) {
        // The second message is filled from the expected bytes, so reading is tested apart from
        // writing.
        const auto message = MakeMessage(row.type), decoded = MakeMessage(row.type);
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(row.text, message.get())) << row.type << row.text;
        EXPECT_EQ(Hex(*message), row.hex) << row.type << " " << row.text;
        EXPECT_TRUE(decoded->ParseFromString(CodecUtils::UnHex(row.hex)));
        EXPECT_EQ(Hex(*decoded), row.hex);
    }
    // Lists of numbers may also come unpacked. Unknown fields are kept, and count when messages are compared.
    proto::NotifyMatchWeeklyEnd end;
    // Field 2 comes twice here, each time with its own tag 10, instead of once as a list with a
    // length.
    ASSERT_TRUE(end.ParseFromString(CodecUtils::UnHex("080110031004")));
    EXPECT_THAT(end.strokes(), testing::ElementsAre(3, 4));
    proto::Goods known, withUnknownFields;
    ASSERT_TRUE(known.ParseFromString(CodecUtils::UnHex("0807")));
    // 9806 and 9a06 are tags of field 99, once as a number and once with a length. Written again,
    // the known field comes first and the unknown ones follow in the order they were read.
    ASSERT_TRUE(withUnknownFields.ParseFromString(CodecUtils::UnHex("98060508079a06026869")));
    EXPECT_EQ(Hex(withUnknownFields), "08079806059a06026869");
    EXPECT_FALSE(AreEqual(known, withUnknownFields));
    EXPECT_TRUE(AreEqual(withUnknownFields, proto::Goods(withUnknownFields)));
    // A count set to 0 must equal one that was never set.
    known.set_count(0);
    EXPECT_TRUE(AreEqual(known, [] {
        proto::Goods same;
        same.set_id(7);
        return same;
    }()));
    // The length says 5, but a single byte follows.
    EXPECT_FALSE(known.ParseFromString(CodecUtils::UnHex("0a05ff")));
}

TEST(Schema, CatalogueListsEveryMessageIdOnce) {
    // These two ids have no row in the catalogue's lists, so they are added by hand.
    std::vector<int> ids{proto::ID_NOTIFY_KICK_OUT, proto::ID_DELETE_ACCOUNT}, blockingIds;
#define ROW(Id, ...) ids.push_back(proto::Id);
    LEAGUE_EXCHANGES(ROW)
    LEAGUE_PUSHES(ROW)
#undef ROW
    std::vector<int> known;
    for (int i = 0; i < proto::MsgId_descriptor()->value_count(); ++i)
        known.push_back(proto::MsgId_descriptor()->value(i)->number());
    // The matcher ignores the order but not the number of times, so an id listed twice fails just
    // as a missing one does.
    EXPECT_THAT(ids, testing::UnorderedElementsAreArray(known));
    std::copy_if(known.begin(), known.end(), std::back_inserter(blockingIds),
                 [](int id) { return ShouldBlockScreen(id); });
    EXPECT_THAT(blockingIds, testing::ElementsAre(5, 32, 33, 34, 35, 152, 257, 288, 289, 384, 385, 512));
    static_assert(std::is_same_v<Exchange<proto::LoginReq>::Reply, proto::LoginResp>);
}

TEST(Schema, SecretsStayOutOfTheLog) {
    proto::LoginReq login;
    login.set_accountid("who");
    login.set_uuid("which");
    login.set_devicetoken("where");
    login.set_version("1.2");
    // A hidden field keeps its name, so the log still tells that it was set. The fields come in
    // the schema's order, not in that of the calls above.
    EXPECT_EQ(FormatForLog(login), "accountId: ... version: \"1.2\" deviceToken: ... uuid: ... ");
    proto::CheckGiftReq gift;
    gift.set_receipt("paid");
    EXPECT_EQ(FormatForLog(gift), "receipt: ... ");
}
