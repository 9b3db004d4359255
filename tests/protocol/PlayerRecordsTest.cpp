/*
 * Checks how a change message is merged into the player's records and how single values are read
 * from them. Single records are in UpdateData and lists in UpdateListData, where entries are
 * matched by id; a change can update both and delete list entries. The tests write messages in
 * protobuf's text format, apply a change to them in place and compare the whole result, so an
 * unwanted change to another field fails too.
 */
#include "protocol/PlayerRecords.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "LogCapture.h"
#include "data/conf/ConfPeopleEnums.h"

using google::protobuf::TextFormat;
using testing::ElementsAre;

namespace {
// A text that can't be parsed is reported as a failure, but the test goes on with the message as
// the parser left it.
template <class T>
T ParseMessage(const char* text) {
    T message;
    EXPECT_TRUE(TextFormat::ParseFromString(text, &message)) << text;
    return message;
}
}  // namespace

TEST(PlayerRecords, ChangesAreAppliedInAFixedOrder) {
    auto records = ParseMessage<proto::UpdateData>("user { gold: 500 diamond: 20 } role { name: 'Ann' cup: 3 }");
    auto lists = ParseMessage<proto::UpdateListData>(
        "goods { id: 5 gid: 1 } goods { id: 7 gid: 300002 count: 2 } goods { id: 5 gid: 2 } gift { giftId: 3 }");
    const auto change = ParseMessage<proto::NotifyDataChange>(
        "updateData { achvPoint { point: 1 } battlePass { point: 9 } role { cup: 0 } user { gold: 0 } }"
        "updateListData { conquestCourseMap { id: 1 } quest { id: 4 count: 1 } goods { id: 7 count: 3 }"
        "                 goods { id: 9 gid: 300003 } goods { id: 9 count: 4 } }"
        "deleteListData { gift: [3, 4] goods: [5] ball: [1] }");
    std::vector<PlayerRecord> changed;
    PlayerRecords::ApplyDataChange(records, lists, change, [&](PlayerRecord record) { changed.push_back(record); });

    using enum PlayerRecord;
    // Single records come first, then updated lists, then deletions, whatever the order in the
    // message: achvPoint is written first but reported fourth. Goods appear twice, once updated
    // and once deleted, and ball is reported although the player has none.
    EXPECT_THAT(changed,
                ElementsAre(user, role, battlepass, achvpoint, goods, quest, conquestcoursemap, goods, gift, ball));
    // A field that is present with 0 overwrites, as for gold and cup, while absent fields such as
    // diamond and name keep their values.
    EXPECT_TRUE(
        AreEqual(records, ParseMessage<proto::UpdateData>("user { gold: 0 diamond: 20 } role { name: 'Ann' cup: 0 }"
                                                          "achvPoint { point: 1 } battlePass { point: 9 }")));
    // Both goods with id 5 are gone. The change names id 9 twice: the first entry adds it and the
    // second only sets its count. Deleting gift 4, which doesn't exist, has no effect.
    EXPECT_TRUE(AreEqual(lists, ParseMessage<proto::UpdateListData>(
                                    "goods { id: 7 gid: 300002 count: 3 } goods { id: 9 gid: 300003 count: 4 }"
                                    "quest { id: 4 count: 1 } conquestCourseMap { id: 1 }")));
}

TEST(PlayerRecords, LastOfSeveralRecordsWithOneKeyIsKept) {
    auto lists =
        ParseMessage<proto::UpdateListData>("club { id: 5 cid: 1 } club { id: 7 cid: 2 } club { id: 5 cid: 3 }");
    PlayerRecords::Update(lists, ParseMessage<proto::UpdateListData>("club { id: 9 cid: 4 } club { id: 5 star: 2 }"));
    // Of the two stored clubs with id 5, the later one stays in its place with cid 3 and gains the
    // star; the unknown id 9 goes to the end.
    EXPECT_TRUE(AreEqual(lists, ParseMessage<proto::UpdateListData>(
                                    "club { id: 7 cid: 2 } club { id: 5 cid: 3 star: 2 } club { id: 9 cid: 4 }")));
}

TEST(PlayerRecords, GettersReturnWhatThePlayerOwns) {
    const auto lists = ParseMessage<proto::UpdateListData>(
        "goods { id: 1 gid: 300002 count: 2 } goods { id: 2 gid: 300002 count: 9 } club { id: 1 cid: 100001 star: 4 }"
        "club { id: 2 cid: 100002 } ball { id: 1 bid: 300002 count: 5 } roleMatch1v1 { id: 1 matchId: 600001 cup: 7 "
        "reward: 1 }");
    using namespace PlayerRecords;
    // The key is gid, not id, so 1 finds nothing. With two records of one gid the first counts: 2,
    // not 9 or the sum 11.
    EXPECT_THAT((std::vector{GetGoodsCount(lists, 300002), GetGoodsCount(lists, 1)}), ElementsAre(2, 0));
    // A club that the player lacks gives 1, whereas an owned one without a star value gives 0.
    EXPECT_THAT((std::vector{GetClubStar(lists, 100001), GetClubStar(lists, 100002), GetClubStar(lists, 100003)}),
                ElementsAre(4, 0, 1));
    EXPECT_THAT((std::vector{HasClub(lists, 100002), HasClub(lists, 100003)}), ElementsAre(true, false));
    EXPECT_THAT((std::vector{GetBallCount(lists, 300002), GetBallCount(lists, 300001)}), ElementsAre(5, 0));
    EXPECT_THAT((std::vector{GetCup(lists, 600001), GetCup(lists, 600002)}), ElementsAre(7, 0));
    EXPECT_THAT((std::vector{IsCupRewardGet(lists, 600001), IsCupRewardGet(lists, 600002)}), ElementsAre(true, false));

    LogCapture log;
    EXPECT_EQ(CountryEnum(ParseMessage<proto::Role>("country: 276")), ConfCountryEnum::DE);
    EXPECT_THAT(log.TakeLines(), ElementsAre());
    // An unknown country number falls back to US and logs one line.
    EXPECT_EQ(CountryEnum(ParseMessage<proto::Role>("country: 9999")), ConfCountryEnum::US);
    EXPECT_EQ(log.TakeLines().size(), 1u);
}
