// What players buy, except for levels of the pass (Goals.cpp). Any price but real money is taken in the same
// transaction that grants what was bought, and nobody goes below zero.
#include <proto/proto_shop.pb.h>
#include <proto/proto_user.pb.h>

#include "core/CodecUtils.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/PassLevels.h"
#include "league/economy/Prizes.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"

using namespace proto;

namespace {
// Types without a case count as 0 owned, so TryPay refuses a price in them.
std::int64_t OwnedCount(const Player& player, ConfPvpItemTypeEnum type, int id) {
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE:
            return PlayerRecords::GetResource(player.records, static_cast<ConfPvpResourceEnum>(id));
        case ConfPvpItemTypeEnum::GOODS: return PlayerRecords::GetGoodsCount(player.lists, id);
        case ConfPvpItemTypeEnum::BALL: return PlayerRecords::GetBallCount(player.lists, id);
        default: return 0;
    }
}

// Takes the whole price, or returns false and takes nothing.
bool TryPay(Transaction& transaction, const Prizes::Costs& costs, int quantity = 1) {
    // Collects the price as negative items and grants them only after the whole loop, so an early
    // return has taken nothing.
    std::vector<Item> price;
    for (const auto& [type, id, count] : costs) {
        // Three goods at 200 each give -600; with 500 owned the sum is -100, and the purchase is
        // refused. `quantity` must be positive, or the price would be added instead of taken.
        price.emplace_back(static_cast<ConfPvpItemTypeEnum>(type), id, -count * quantity);
        if (OwnedCount(*transaction.Sender(), price.back().type, id) + price.back().count < 0) return false;
    }
    transaction.Grant(price);
    return true;
}

constexpr int kResource = static_cast<int>(ConfPvpItemTypeEnum::RESOURCE);
constexpr int kGoods = static_cast<int>(ConfPvpItemTypeEnum::GOODS);
constexpr int kGold = static_cast<int>(ConfPvpResourceEnum::GOLD);
constexpr int kDiamond = static_cast<int>(ConfPvpResourceEnum::DIAMOND);

RetCode BuyPack(Transaction& transaction, const BuyShopGoodsReq& request, BuyShopGoodsResp& reply) {
    const auto* const row = ConfTable<ConfPvpShop>().GetByID(request.shopid());
    if (!row || !row->GooglePlayId.empty()) return FAIL;  // rows with an id are sold by the store only
    const auto costs = Prizes::ReadPrice(row->Price);
    // A price that is unreadable or empty refuses the purchase, so a gap in the table does not
    // give a pack away. The reward is granted only after the payment has succeeded.
    if (!costs || costs->empty() || !TryPay(transaction, *costs)) return FAIL;
    transaction.Grant(row->Reward, reply.mutable_rewards());
    return SUCCESS;
}

RetCode BuyGoods(Transaction& transaction, const BuyGoodsReq& request, BuyGoodsResp& reply) {
    const auto* const row = ConfTable<ConfPvpGoods>().GetByID(request.goodsid());
    // The lower limit keeps the price negative in TryPay, and the upper one bounds the
    // multiplication there.
    if (!row || request.count() < 1 || request.count() > ConfPvpConst::BUY_GOODS_LIMIT) return FAIL;
    const auto costs = Prizes::ReadPrice(row->Price);
    if (!costs || costs->empty() || !TryPay(transaction, *costs, request.count())) return FAIL;
    transaction.Grant({{ConfPvpItemTypeEnum::GOODS, row->Id, request.count()}}, reply.mutable_rewards());
    return SUCCESS;
}

// Pieces are useless once all clubs that they are for have all stars.
bool ArePiecesUseless(const Player& player, int goodsId) {
    // Stays false if no club uses these goods, so goods that are not pieces are never called
    // useless.
    bool arePieces = false;
    for (const ConfPvpClub& club : ConfTable<ConfPvpClub>().GetList()) {
        if (club.ChipId != goodsId) continue;
        // One club that can still gain a star is enough to make the pieces useful.
        if (Prizes::NextStarPrice(club.Id, PlayerRecords::GetClubStar(player.lists, club.Id))) return false;
        arePieces = true;
    }
    return arePieces;
}

std::vector<Item> RewardsOfBoxes(const Player& player, int box, int boxCount, RandomSource& random) {
    std::vector<Item> rewards;
    // Judged by the stars the player has now; opening boxes does not change them, so the answer is
    // the same for all boxes of a request.
    const auto isUseless = [&](int goods) { return ArePiecesUseless(player, goods); };
    for (int i = 0; i < boxCount; ++i) {
        for (const Item& item : ParseItems(Prizes::PickBoxRewards(box, random, isUseless))) rewards.push_back(item);
    }
    return MergeItems(rewards);
}

RetCode OpenBox(Transaction& transaction, const OpenBoxReq& request, OpenBoxResp& reply, RandomSource& random) {
    const auto* const row = ConfTable<ConfPvpBox>().GetByID(request.boxid());
    // `isten` chooses the price here and the number of boxes below; the two must stay in step.
    if (!row || !TryPay(transaction, {{kResource, kDiamond, request.isten() ? row->TenDiamond : row->Diamond}}))
        return FAIL;
    const std::vector<Item> rewards = RewardsOfBoxes(*transaction.Sender(), row->Id, request.isten() ? 10 : 1, random);
    if (rewards.empty()) return FAIL;
    transaction.Grant(rewards, reply.mutable_rewards());
    return SUCCESS;
}

RetCode UpgradeClubStar(Transaction& transaction, const UpgradeClubStarReq& request) {
    const int club = request.clubid();
    if (!PlayerRecords::HasClub(transaction.Sender()->lists, club) || !ConfTable<ConfPvpClub>().GetByID(club))
        return FAIL;
    const int star = PlayerRecords::GetClubStar(transaction.Sender()->lists, club);
    const auto price = Prizes::NextStarPrice(club, star);
    // After the last star there is no price, and the request fails before anything is taken.
    // TryPay checks both pieces and gold before it takes either.
    if (!price || !TryPay(transaction, {{kGoods, price->pieceId, price->pieceCount}, {kResource, kGold, price->gold}}))
        return FAIL;
    transaction
        .Edit(transaction.Sender(), &UpdateListData::mutable_club,
              [&](const Club& candidate) { return candidate.cid() == club; })
        .set_star(star + 1);
    // `star` was read before the edit, so this records the same number that was just set.
    RecordClubStars(transaction, transaction.Sender(), club, star + 1);
    return SUCCESS;
}

// ── purchases in the store ──

struct Receipt {
    std::string orderId, product;
};
// None if the store has not signed the receipt.
std::optional<Receipt> ReadReceipt(const std::string& receipt, const std::string& key) {
    // The signature follows the last slash, and all before it is the signed text: "A7/gold/x/" and
    // then the signature in hexadecimal, written just as Hex writes it.
    const auto end = receipt.rfind('/');
    if (end == receipt.npos) return std::nullopt;
    const std::string text = receipt.substr(0, end);
    if (CodecUtils::Hex(CodecUtils::HmacSha256(key, text)) != receipt.substr(end + 1)) return std::nullopt;
    const auto fields = Split(text, "/");
    // The third field must be there but is not used. An empty order number is refused because
    // CheckGift names the order's note after it, and such orders would all share one note.
    if (fields.size() != 3 || fields[0].empty()) return std::nullopt;
    return Receipt{fields[0], fields[1]};
}

void OpenPremiumPass(Transaction& transaction, std::int64_t now) {
    // Needed in both branches: without Change, the count in the player's notes would not be saved
    // either.
    auto& pass = *transaction.Change().mutable_updatedata()->mutable_battlepass();
    if (transaction.Sender()->records.battlepass().premiumunlock() > 0) {
        // The pass is already unlocked, so its time stays as it is and one more paid pass is
        // counted instead.
        transaction.Sender()->notes.set_paidpasses(transaction.Sender()->notes.paidpasses() + 1);
    } else {
        pass.set_premiumunlock(now);
    }
}

// Saves an order together with its goods and under the player who gets them, so that it is granted only once. An error
// in the server must return CHECK_GIFT_TIME_OUT: for every other code but SUCCESS the client drops the order, although
// it is paid.
RetCode CheckGift(Transaction& transaction, const CheckGiftReq& request, CheckGiftResp& reply, LeagueServer& server) {
    // Without a key no receipt can be checked. That is the server's problem, not the order's, so
    // the client has to keep the order.
    if (server.ReceiptSigningKey().empty()) return CHECK_GIFT_TIME_OUT;
    const auto receipt = ReadReceipt(request.receipt(), server.ReceiptSigningKey());
    const auto* const row = ConfTable<ConfPvpShop>().GetByID(request.giftid());
    // The row, the receipt and the request must all name the same product, so a receipt for one
    // pack does not pay for another. Rows without a store id belong to BuyPack.
    if (!receipt || !row || row->GooglePlayId.empty() || row->GooglePlayId != receipt->product ||
        request.purchasekey() != receipt->product) {
        return FAIL;
    }
    const std::string noteName = "order " + receipt->orderId;
    // The space ends the number: without it, player 12 would match a note that belongs to player
    // 123.
    const std::string ownerPrefix = std::to_string(transaction.Sender()->uid) + ' ';
    std::string note = server.TheDatabase().ReadNote(noteName);
    auto& gift = *reply.add_giftrewards();
    gift.set_giftid(row->Id);
    // A new order is granted and noted. If the same player sends it again, it skips the grant but
    // still gets the full reply; from another player it fails.
    if (note.empty()) {
        note = ownerPrefix + row->Reward;
        transaction.Grant(row->Reward);
        if (row->PurchaseType == kPremiumPassPurchaseType) OpenPremiumPass(transaction, server.Now());
    } else if (!note.starts_with(ownerPrefix)) {
        return FAIL;
    }
    // Read from the note instead of the row, so a repeated request lists what was granted at
    // first, even if the table has changed since.
    for (const auto& [type, id, count] : ParseItems(note.substr(ownerPrefix.size()))) {
        auto& item = *gift.add_gameitems();
        item.set_type(static_cast<int>(type));
        item.set_id(id);
        item.set_count(count);
    }
    // Save a known order again: the transaction that saved it first may not be committed yet. If the commit fails, this
    // transaction must fail, too, and only those with changes do.
    transaction.RunOnSave([=](Store& store) { store.SaveNote(noteName, note); });
    server.RequestDatabaseBackup();
    return SUCCESS;
}
}  // namespace

// Handlers that need only the transaction, request and reply are registered directly. The lambdas
// pass on the server or its random source, or leave out a reply that is not filled.
void AddShop(LeagueServer& server) {
    server.On<BuyShopGoodsReq>(&BuyPack);
    server.On<BuyGoodsReq>(&BuyGoods);
    server.On<OpenBoxReq>([&server](Transaction& transaction, const OpenBoxReq& request, OpenBoxResp& reply) {
        return OpenBox(transaction, request, reply, server.Random());
    });
    server.On<UpgradeClubStarReq>([](Transaction& transaction, const UpgradeClubStarReq& request, auto&) {
        return UpgradeClubStar(transaction, request);
    });
    server.On<CheckGiftReq>([&server](Transaction& transaction, const CheckGiftReq& request, CheckGiftResp& reply) {
        return CheckGift(transaction, request, reply, server);
    });
}
