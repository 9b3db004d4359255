// What players buy, except for levels of the pass (Goals.cpp). Any price but real money is taken in the same `Turn`
// that gives what was bought, and nobody goes below zero.
#include "core/CodecUtils.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpItems.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/PassLevels.h"
#include "league/economy/Prizes.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"

using namespace proto;

namespace {
std::int64_t Held(const Player& player, ConfPvpItemTypeEnum type, int id) {
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE:
            return PlayerRecords::GetResource(player.records, static_cast<ConfPvpResourceEnum>(id));
        case ConfPvpItemTypeEnum::GOODS: return PlayerRecords::GetGoodsCount(player.lists, id);
        case ConfPvpItemTypeEnum::BALL: return PlayerRecords::GetBallCount(player.lists, id);
        default: return 0;
    }
}

// All of it or nothing.
bool Pay(Turn& turn, const Prizes::Costs& costs, int times = 1) {
    std::vector<Item> price;
    for (const auto& [type, id, count] : costs) {
        price.emplace_back(static_cast<ConfPvpItemTypeEnum>(type), id, -count * times);
        if (Held(*turn.Me(), price.back().type, id) + price.back().count < 0) return false;
    }
    turn.Grant(price);
    return true;
}

constexpr int kResource = static_cast<int>(ConfPvpItemTypeEnum::RESOURCE);
constexpr int kGoods = static_cast<int>(ConfPvpItemTypeEnum::GOODS);
constexpr int kGold = static_cast<int>(ConfPvpResourceEnum::GOLD);
constexpr int kDiamond = static_cast<int>(ConfPvpResourceEnum::DIAMOND);

RetCode BuyPack(Turn& turn, const BuyShopGoodsReq& request, BuyShopGoodsResp& reply) {
    const auto* const row = ConfTable<ConfPvpShop>().GetByID(request.shopid());
    if (!row || !row->GooglePlayId.empty()) return FAIL;  // the store sells those with an id
    const auto costs = Prizes::ReadPrice(row->Price);
    if (!costs || costs->empty() || !Pay(turn, *costs)) return FAIL;
    turn.Grant(row->Reward, reply.mutable_rewards());
    return SUCCESS;
}

RetCode BuyGoods(Turn& turn, const BuyGoodsReq& request, BuyGoodsResp& reply) {
    const auto* const row = ConfTable<ConfPvpGoods>().GetByID(request.goodsid());
    if (!row || request.count() < 1 || request.count() > ConfPvpConst::BUY_GOODS_LIMIT) return FAIL;
    const auto costs = Prizes::ReadPrice(row->Price);
    if (!costs || costs->empty() || !Pay(turn, *costs, request.count())) return FAIL;
    turn.Grant({{ConfPvpItemTypeEnum::GOODS, row->Id, request.count()}}, reply.mutable_rewards());
    return SUCCESS;
}

std::vector<Item> FromBoxes(int box, int boxes, RandomSource& chance) {
    std::vector<Item> rewards;
    for (int i = 0; i < boxes; ++i) {
        for (const Item& item : ReadItems(Prizes::FromBox(box, chance))) rewards.push_back(item);
    }
    return Merged(rewards);
}

RetCode OpenBox(Turn& turn, const OpenBoxReq& request, OpenBoxResp& reply, RandomSource& chance) {
    const auto* const row = ConfTable<ConfPvpBox>().GetByID(request.boxid());
    if (!row || !Pay(turn, {{kResource, kDiamond, request.isten() ? row->TenDiamond : row->Diamond}})) return FAIL;
    const std::vector<Item> rewards = FromBoxes(row->Id, request.isten() ? 10 : 1, chance);
    if (rewards.empty()) return FAIL;
    turn.Grant(rewards, reply.mutable_rewards());
    return SUCCESS;
}

RetCode RaiseClub(Turn& turn, const UpgradeClubStarReq& request) {
    const int club = request.clubid();
    if (!PlayerRecords::HasClub(turn.Me()->lists, club) || !ConfTable<ConfPvpClub>().GetByID(club)) return FAIL;
    const int star = PlayerRecords::GetClubStar(turn.Me()->lists, club);
    const auto price = Prizes::ForNextStar(club, star);
    if (!price || !Pay(turn, {{kGoods, price->pieces, price->count}, {kResource, kGold, price->gold}})) return FAIL;
    turn.Edit(turn.Me(), &UpdateListData::mutable_club, [&](const Club& one) { return one.cid() == club; })
        .set_star(star + 1);
    CountStar(turn, turn.Me(), club, star + 1);
    return SUCCESS;
}

// ── purchases in the store ──

struct Receipt {
    std::string order, product;
};
// None if the store has not signed the receipt.
std::optional<Receipt> ReadReceipt(const std::string& receipt, const std::string& key) {
    const auto end = receipt.rfind('/');
    if (end == receipt.npos) return std::nullopt;
    const std::string text = receipt.substr(0, end);
    if (CodecUtils::Hex(CodecUtils::HmacSha256(key, text)) != receipt.substr(end + 1)) return std::nullopt;
    const auto fields = Split(text, "/");
    if (fields.size() != 3 || fields[0].empty()) return std::nullopt;
    return Receipt{fields[0], fields[1]};
}

void OpenPremiumPass(Turn& turn, std::int64_t now) {
    auto& pass = *turn.Change().mutable_updatedata()->mutable_battlepass();
    if (turn.Me()->records.battlepass().premiumunlock() > 0) {
        turn.Me()->notes.set_paidpasses(turn.Me()->notes.paidpasses() + 1);
    } else {
        pass.set_premiumunlock(now);
    }
}

// Saves an order together with its goods and under the player who gets them, so that it is granted only once. A fault
// of the server must return CHECK_GIFT_TIME_OUT: for every other code but SUCCESS the client drops the order, although
// it is paid.
RetCode CheckGift(Turn& turn, const CheckGiftReq& request, CheckGiftResp& reply, LeagueServer& server) {
    if (server.ReceiptKey().empty()) return CHECK_GIFT_TIME_OUT;
    const auto receipt = ReadReceipt(request.receipt(), server.ReceiptKey());
    const auto* const row = ConfTable<ConfPvpShop>().GetByID(request.giftid());
    if (!receipt || !row || row->GooglePlayId.empty() || row->GooglePlayId != receipt->product ||
        request.purchasekey() != receipt->product) {
        return FAIL;
    }
    const std::string name = "order " + receipt->order;
    const std::string owner = std::to_string(turn.Me()->uid) + ' ';
    std::string note = server.TheStore().Note(name);
    auto& gift = *reply.add_giftrewards();
    gift.set_giftid(row->Id);
    if (note.empty()) {
        note = owner + row->Reward;
        turn.Grant(row->Reward);
        if (row->PurchaseType == kPremiumPass) OpenPremiumPass(turn, server.Now());
    } else if (!note.starts_with(owner)) {
        return FAIL;
    }
    for (const auto& [type, id, count] : ReadItems(note.substr(owner.size()))) {
        auto& item = *gift.add_gameitems();
        item.set_type(static_cast<int>(type));
        item.set_id(id);
        item.set_count(count);
    }
    // Save known orders, too: the `Turn` that saved this one first may not be committed yet, and both must fail
    // together.
    turn.OnSave([=](Store& store) { store.SaveNote(name, note); });
    server.CopyNow();
    return SUCCESS;
}
}  // namespace

void AddShop(LeagueServer& server) {
    server.On<BuyShopGoodsReq>(&BuyPack);
    server.On<BuyGoodsReq>(&BuyGoods);
    server.On<OpenBoxReq>([&server](Turn& turn, const OpenBoxReq& request, OpenBoxResp& reply) {
        return OpenBox(turn, request, reply, server.Chance());
    });
    server.On<UpgradeClubStarReq>(
        [](Turn& turn, const UpgradeClubStarReq& request, auto&) { return RaiseClub(turn, request); });
    server.On<CheckGiftReq>([&server](Turn& turn, const CheckGiftReq& request, CheckGiftResp& reply) {
        return CheckGift(turn, request, reply, server);
    });
}
