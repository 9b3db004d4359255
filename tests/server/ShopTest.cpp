// Purchases at the league's server: the price is taken and the goods are given, both exactly once.
#include <fmt/format.h>
#include <proto/proto_battle_pass.pb.h>
#include <proto/proto_shop.pb.h>

#include <filesystem>

#include "core/CodecUtils.h"
#include "data/conf/ConfPvpItems.h"
#include "server/League.h"

using testing::ElementsAre;

namespace {
// kPack and kPass are rows of the shop table, the others are ids of clubs and goods. The driver
// and the three wood both use kDriverPieces.
constexpr int kDriver = 100001, kThreeWood = 100002, kPutterClub = 100011, kDriverPieces = 303001, kPack = 1,
              kPass = 3001;

// Builds a receipt of the form id/product/number/signature. Equal arguments give an equal receipt,
// which is how the tests repeat an order; a different key gives a signature that the server must
// refuse.
proto::CheckGiftReq PurchaseRequest(const std::string& id, int row, const std::string& key = "store's key") {
    const std::string product = ConfTable<ConfPvpShop>().GetOrThrow(row).GooglePlayId;
    const std::string text = id + "/" + product + "/1796083200";
    proto::CheckGiftReq request;
    // The signature covers the id, the product and the number, so a change to one of them no
    // longer matches it.
    request.set_receipt(text + "/" + CodecUtils::Hex(CodecUtils::HmacSha256(key, text)));
    request.set_purchasekey(product);
    // The row isn't part of the signed text. PurchaseIsGrantedOnlyOnce changes it alone, to get a
    // row that doesn't fit the product.
    request.set_giftid(row);
    return request;
}

// A league in which ann has logged in. Give() changes what she owns through a server command, and
// Diamonds() and Pieces() read the records that her own side has received, so they are current
// only after her messages were taken in.
class LeagueShop : public League {
protected:
    // Takes one or more rewards as type:id:count, separated by "|". Work() runs the command at
    // once, without waiting, and the calls of Receive() bring ann's records up to date.
    void Give(const std::string& rewards) {
        server->QueueCommand("give " + rewards);
        server->Work();
        ann.Receive();
        ann.Receive();
    }
    int Diamonds() const { return ann.records.user().diamond(); }
    int Pieces() const { return PlayerRecords::GetGoodsCount(ann.lists, kDriverPieces); }

    // The member ann exists before this body runs, and the server is made by the base class before
    // her.
    LeagueShop() { ann.Login(); }
    Peer ann{*server, "ann"};
};
}  // namespace

TEST_F(LeagueShop, ClubStarCostsPiecesAndGold) {
    proto::UpgradeClubStarReq request;
    request.set_clubid(kDriver);
    // A club begins with one star. The first two upgrades cost 15 pieces together, so 1 of the 16
    // remains.
    Give("2:303001:16");
    EXPECT_EQ(ann.SendRequest(request).code, proto::SUCCESS);
    EXPECT_EQ(ann.SendRequest(request).code, proto::SUCCESS);
    EXPECT_EQ(PlayerRecords::GetClubStar(ann.lists, kDriver), 3);
    EXPECT_EQ(ann.records.user().gold(), 50);
    EXPECT_EQ(Pieces(), 1);
    EXPECT_EQ(ann.SendRequest(request).code, proto::FAIL);  // too few pieces
    Give("2:303001:1000");
    EXPECT_EQ(ann.SendRequest(request).code, proto::FAIL);  // too little gold
    // A refusal for lack of gold must not take the pieces: 1 + 1000 are still there.
    EXPECT_EQ(Pieces(), 1001);
    Give("1:1:1000000");
    // Goes on until the server refuses. The star count below shows that the limit of 10 stopped
    // it, and not a lack of pieces or gold.
    while (ann.SendRequest(request).code == proto::SUCCESS) {
    }
    EXPECT_EQ(PlayerRecords::GetClubStar(ann.lists, kDriver), 10);
    request.set_clubid(kPutterClub);
    Give("2:303005:1000");
    EXPECT_EQ(ann.SendRequest(request).code, proto::SUCCESS);
    EXPECT_EQ(PlayerRecords::GetClubStar(ann.lists, kPutterClub), 2);
    EXPECT_EQ(PlayerRecords::GetClubStar(ann.lists, kDriver), 10);
    // There is no such club.
    request.set_clubid(7);
    EXPECT_EQ(ann.SendRequest(request).code, proto::FAIL);
}

TEST_F(LeagueShop, BoughtBoxesHoldPiecesUntilAllTheirClubsHaveAllStars) {
    Give("2:303001:9999|1:1:1000000|1:2:10000");
    const auto upgradeFully = [&](int club) {
        proto::UpgradeClubStarReq request;
        request.set_clubid(club);
        while (ann.SendRequest(request).code == proto::SUCCESS) {
        }
        EXPECT_EQ(PlayerRecords::GetClubStar(ann.lists, club), 10);
    };
    // Opens up to a hundred boxes, since their contents vary, and stops at the first driver
    // pieces. Ten boxes cost 90 diamonds, so two full runs need at most 1800 of the 10,000 given
    // above.
    const auto holdsDriverPieces = [&] {
        proto::OpenBoxReq tenBoxes;
        tenBoxes.set_boxid(1);
        tenBoxes.set_isten(true);
        for (int i = 0; i < 10; ++i) {
            const auto opened = ann.SendRequest(tenBoxes);
            EXPECT_EQ(opened.code, proto::SUCCESS);
            for (const auto& item : opened.reply.rewards()) {
                if (item.id() == kDriverPieces) return true;
            }
        }
        return false;
    };
    upgradeFully(kDriver);
    EXPECT_TRUE(holdsDriverPieces()) << "the three wood needs them";
    upgradeFully(kThreeWood);
    EXPECT_FALSE(holdsDriverPieces());
}

TEST_F(LeagueShop, PacksBoxesAndGoodsCostDiamonds) {
    // The balance stops at zero, so whatever ann began with is gone and the next line leaves
    // exactly 130 diamonds.
    Give("1:2:-1000000");
    Give("1:2:130");
    proto::BuyShopGoodsReq pack;
    pack.set_shopid(kPack);
    EXPECT_EQ(ann.SendRequest(pack).code, proto::FAIL);  // only the store sells it
    pack.set_shopid(2002);
    // Costs 30 diamonds, which leaves 100, and raises the gold from 200 to 1120.
    EXPECT_EQ(ann.SendRequest(pack).reply.rewards(0).count(), 920);
    EXPECT_EQ(ann.records.user().gold(), 1120);
    EXPECT_EQ(Diamonds(), 100);

    proto::OpenBoxReq box;
    box.set_boxid(1);
    box.set_isten(true);
    const auto ten = ann.SendRequest(box);
    EXPECT_EQ(Diamonds(), 10);
    std::set<std::pair<int, int>> kinds;
    // Equal items from the ten boxes must be added up in one entry: emplace() reports false for a
    // type and id that were there before.
    for (const auto& item : ten.reply.rewards()) EXPECT_TRUE(kinds.emplace(item.type(), item.id()).second);
    // 10 diamonds are too few for the price of 90, and the refusal takes none of them.
    EXPECT_EQ(ann.SendRequest(box).code, proto::FAIL);
    EXPECT_EQ(Diamonds(), 10);

    // The rows share one balance, so their order matters. The goods cost 5 diamonds each: three
    // would cost 15 and are refused, two use up the 10, and then not even one can be paid.
    const struct {
        int goods, count, code, remainingDiamonds;
    } rows[] = {{300005, 3, proto::FAIL, 10},   {300005, 0, proto::FAIL, 10}, {300005, -1, proto::FAIL, 10},
                {300005, 100, proto::FAIL, 10}, {300001, 1, proto::FAIL, 10},  // 300001 has no price in the table
                {300005, 2, proto::SUCCESS, 0}, {300005, 1, proto::FAIL, 0}};
    const int guides = PlayerRecords::GetGoodsCount(ann.lists, 300005);
    for (const auto& row : rows) {
        proto::BuyGoodsReq request;
        request.set_goodsid(row.goods);
        request.set_count(row.count);
        EXPECT_EQ(ann.SendRequest(request).code, row.code) << row.count;
        EXPECT_EQ(Diamonds(), row.remainingDiamonds);
    }
    EXPECT_EQ(PlayerRecords::GetGoodsCount(ann.lists, 300005), guides + 2);
}

TEST_F(LeagueShop, PurchaseIsGrantedOnlyOnce) {
    // Ben logs in before the restart so that the server knows him afterwards, unlike the stranger
    // below.
    Peer ben(*server, "ben");
    ben.Login();
    const int before = Diamonds();
    const auto first = ann.SendRequest(PurchaseRequest("a", kPack));
    EXPECT_EQ(first.code, proto::SUCCESS);
    EXPECT_EQ(FormatForLog(first.reply), "giftRewards { giftId: 1 gameItems { type: 1 id: 2 count: 60 } } ");
    StartServer();  // a restart must not forget what was sold
    Peer again(*server, "ann"), other(*server, "ben"), stranger(*server, "who");
    again.Login();
    other.Login();
    // The same order from the same player succeeds with the same reply, as the client may have
    // missed the first one, but adds no diamonds.
    const auto repeated = again.SendRequest(PurchaseRequest("a", kPack));
    EXPECT_EQ(repeated.code, proto::SUCCESS);
    EXPECT_TRUE(AreEqual(repeated.reply, first.reply));
    EXPECT_EQ(again.records.user().diamond(), before + 60);
    // The order belongs to ann's account, so another player gets nothing for it.
    EXPECT_EQ(other.SendRequest(PurchaseRequest("a", kPack)).code, proto::FAIL);
    // The player has not logged in yet, so the client must keep the order and try again.
    EXPECT_EQ(stranger.SendRequest(PurchaseRequest("b", kPack)).code, proto::CHECK_GIFT_TIME_OUT);

    // All three use an order that hasn't been granted, so the refusal comes from the receipt
    // itself: a foreign signature, a row that doesn't fit the product, and missing parts.
    auto forged = PurchaseRequest("b", kPack, "another key"), swapped = PurchaseRequest("b", kPack),
         malformed = PurchaseRequest("b", kPack);
    swapped.set_giftid(6);
    malformed.set_receipt("b");
    for (const auto& request : {forged, swapped, malformed}) EXPECT_EQ(again.SendRequest(request).code, proto::FAIL);
    EXPECT_EQ(again.records.user().diamond(), before + 60);
}

TEST_F(LeagueShop, PurchaseSurvivesDamagedFile) {
    PassTime(2, {&ann});  // until the file's first backup is made
    const int before = Diamonds();
    ann.SendRequest(PurchaseRequest("a", kPack));
    // The server has to be gone before its file is cut to nothing.
    server.reset();
    std::filesystem::resize_file(folder / "League/league.db", 0);
    StartServer();
    Peer again(*server, "ann");
    again.Login();
    // The purchase is newer than the file's first backup, and yet it must be there.
    EXPECT_GT(again.records.user().diamond(), before);
}

TEST_F(LeagueShop, ServerErrorKeepsPurchaseOpen) {
    const int before = Diamonds();
    int refusals = 0;
    // The same order is sent again with limits of 0, 4096, 8192 bytes and so on, so that writing
    // fails at different points until it succeeds.
    for (rlim_t size = 0;; size += 4096) {  // The disk becomes full a little later each time.
        const int code = [&] {
            // The limit lasts until the lambda returns, so the checks below run without it.
            const FullDisk fullDisk(size);
            return ann.SendRequest(PurchaseRequest("a", kPack)).code;
        }();
        if (code == proto::SUCCESS) break;
        ++refusals;
        // The answer must tell the client to keep the order, and no diamonds may be given for a
        // purchase that wasn't stored.
        ASSERT_EQ(code, proto::CHECK_GIFT_TIME_OUT);
        ASSERT_EQ(Diamonds(), before);
    }
    // Without a single refusal the loop would have tested nothing.
    EXPECT_GT(refusals, 0);
    EXPECT_EQ(Diamonds(), before + 60);
    log.TakeLines();

    // Takes effect with the next StartServer(). A server that has no key to check receipts with
    // must leave the order open rather than refuse it.
    receiptKey.clear();
    StartServer();
    Peer keyless(*server, "ann");
    keyless.Login();
    EXPECT_EQ(keyless.SendRequest(PurchaseRequest("b", kPack)).code, proto::CHECK_GIFT_TIME_OUT);
}

TEST_F(LeagueShop, SecondPremiumPassIsKeptForNextRound) {
    // Claims the rewards of level 1 and returns them as type:id:count, in the order of the reply.
    const auto claim = [&] {
        proto::ClaimBattlePassRewardReq request;
        request.set_level(1);
        const auto reply = ann.SendRequest(request).reply;
        std::vector<std::string> rewards;
        for (const auto& item : reply.rewards())
            rewards.push_back(fmt::format("{}:{}:{}", item.type(), item.id(), item.count()));
        return rewards;
    };
    Give("1:5:1000");
    EXPECT_THAT(claim(), ElementsAre("2:300006:1"));
    EXPECT_EQ(ann.SendRequest(PurchaseRequest("a", kPass)).code, proto::SUCCESS);
    const auto opened = ann.records.battlepass().premiumunlock();
    EXPECT_GT(opened, 0);
    // The free reward was claimed above, so this second claim of the same level brings just the
    // premium ones.
    EXPECT_THAT(claim(), ElementsAre("2:303005:6", "4:300003:2")) << "the level was reached before the payment";
    EXPECT_EQ(ann.SendRequest(PurchaseRequest("b", kPass)).code, proto::SUCCESS);
    // A repeated order counts once: b and c make two kept passes, not three.
    EXPECT_EQ(ann.SendRequest(PurchaseRequest("b", kPass)).code, proto::SUCCESS);
    EXPECT_EQ(ann.SendRequest(PurchaseRequest("c", kPass)).code, proto::SUCCESS);
    EXPECT_EQ(ann.records.battlepass().premiumunlock(), opened);
    EXPECT_EQ(server->FindPlayer(ann.records.role().uid())->notes.paidpasses(), 2);

    // The two kept passes open the premium rewards of the next two rounds. In the last round none
    // is left, so just the free reward comes.
    const std::vector<std::string> rounds[] = {{"1:2:10", "1:2:25", "2:303004:6"},
                                               {"2:303004:4", "1:1:600"},
                                               {"2:300006:1"}};  // the first of the three rounds again
    for (const auto& rewards : rounds) {
        // Thirty days, the length of a round.
        Clock::Advance(2'592'000);
        ann.Login();
        // Points start again with each round, so level 1 has to be reached anew.
        Give("1:5:1000");
        EXPECT_EQ(claim(), rewards);
    }
}
