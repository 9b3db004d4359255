#include "server/Goals.h"

#include <algorithm>

#include "core/Numbers.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "league/economy/Awards.h"
#include "league/economy/PassLevels.h"
#include "league/economy/Prizes.h"
#include "server/LeagueServer.h"
#include "server/Times.h"

using namespace proto;

namespace {
// ── quests ──

bool IsOver(const Quest& quest, std::int64_t now) { return now >= quest.expiredtime(); }

// Pays the rewards of past days' quests that were completed but not claimed.
void PayUnclaimedQuests(Transaction& transaction, const std::shared_ptr<Player>& player, std::int64_t now) {
    transaction.ApplyChanges();
    std::vector<Item> due;
    const auto quests = player->lists.quest();
    for (const Quest& quest : quests) {
        const auto* const row = ConfTable<ConfPvpQuest>().GetByID(quest.qid());
        if (!row || !IsOver(quest, now) || quest.time() > 0 || quest.count() < row->TrigValue) continue;
        transaction
            .Edit(player, &UpdateListData::mutable_quest, [&](const Quest& one) { return one.id() == quest.id(); })
            .set_time(now);
        const std::int64_t day = quest.expiredtime() / kDay - 1;
        std::ranges::move(ReadItems(Prizes::RewardFromPool(row->Reward, row->RewardPool, day)),
                          std::back_inserter(due));
    }
    Unclaimed::GrantAsGift(transaction, player, due);
}

Quest& Today(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpQuest& row) {
    Quest& quest =
        transaction.Edit(player, &UpdateListData::mutable_quest, [&](const Quest& one) { return one.qid() == row.Id; });
    if (const std::int64_t now = LeagueServer::Now(); IsOver(quest, now)) {
        quest.set_qid(row.Id);
        quest.set_count(0);
        quest.set_time(0);
        quest.set_expiredtime((now / kDay + 1) * kDay);
    }
    return quest;
}

RetCode ClaimQuest(Transaction& transaction, const GetQuestRewardReq& request, GetQuestRewardResp& reply) {
    const std::int64_t now = LeagueServer::Now();
    const auto* const row = ConfTable<ConfPvpQuest>().GetByID(request.qid());
    if (!row) return FAIL;
    Quest& quest = Today(transaction, transaction.Sender(), *row);
    if (quest.time() > 0 || quest.count() < row->TrigValue) return FAIL;
    quest.set_time(now);
    transaction.Grant(Prizes::RewardFromPool(row->Reward, row->RewardPool, now / kDay), reply.mutable_gameitems());
    return SUCCESS;
}

// ── achievements ──

RetCode ClaimAward(Transaction& transaction, const GetAchvRewardReq& request) {
    const Player& player = *transaction.Sender();
    const auto* const award = ConfTable<ConfPvpAchv>().GetByID(request.achvid());
    if (!award || std::ranges::count(player.lists.achv(), award->Id, &Achv::aid)) return FAIL;
    const auto& counters = player.lists.achvstats();
    const auto counter = std::ranges::find(counters, award->TriggerId, &AchvStats::trigid);
    if (counter == counters.end() || !Awards::IsEarned(*award, counter->trigvalue())) return FAIL;
    auto& mine =
        transaction.Edit(transaction.Sender(), &UpdateListData::mutable_achv, [](const Achv&) { return false; });
    mine.set_aid(award->Id);
    mine.set_time(LeagueServer::Now());
    transaction.Change().mutable_updatedata()->mutable_achvpoint()->set_point(
        CappedSum(player.records.achvpoint().point(), award->Points));
    return SUCCESS;
}

// Boxes can only be opened in order.
RetCode OpenAwardBox(Transaction& transaction, const GetAchvPointRewardReq& request, GetAchvPointRewardResp& reply) {
    const AchvPoint& held = transaction.Sender()->records.achvpoint();
    const auto* const box = ConfTable<ConfPvpAchvPointReward>().GetByID(request.pointid());
    if (!box || box->Id != held.reward() + 1 || held.point() < box->NeedPoint) return FAIL;
    transaction.Change().mutable_updatedata()->mutable_achvpoint()->set_reward(box->Id);
    transaction.Grant(box->Reward, reply.mutable_rewards());
    return SUCCESS;
}

// ── the pass ──

std::string Due(const BattlePass& held, const PassLevels& levels) {
    std::string due = levels.Due(&ConfPvpBattlePassReward::Reward1, held.normalreward());
    if (held.premiumunlock() > 0) {
        const std::string more = levels.Due(&ConfPvpBattlePassReward::Reward2, held.premiumreward());
        due += (due.empty() || more.empty() ? "" : "|") + more;
    }
    return due;
}

void BeginNextPassRound(Transaction& transaction, const std::shared_ptr<Player>& player, std::int64_t now) {
    transaction.ApplyChanges();
    const BattlePass held = player->records.battlepass();
    if (const std::string due = Due(held, PassLevels(held.round(), held.point())); !due.empty())
        Unclaimed::GrantAsGift(transaction, player, ReadItems(due));
    const auto& rows = ConfTable<ConfPvpBattlePassReward>().GetList();
    const int next = held.round() + 1;
    auto& pass = *transaction.Change(player).mutable_updatedata()->mutable_battlepass();
    pass.set_round(std::ranges::count(rows, next, &ConfPvpBattlePassReward::Round) ? next : 1);
    pass.set_point(0);
    pass.set_normalreward(0);
    pass.set_premiumreward(0);
    const int paid = player->notes.paidpasses();
    pass.set_premiumunlock(paid > 0 ? now : 0);
    player->notes.set_paidpasses(std::max(paid - 1, 0));
    pass.set_endtime(now + std::int64_t{ConfPvpConst::BATTLE_PASS_DURATION} * 1000);
}

RetCode ClaimPass(Transaction& transaction, const ClaimBattlePassRewardReq& request, ClaimBattlePassRewardResp& reply) {
    const BattlePass held = transaction.Sender()->records.battlepass();
    PassLevels levels(held.round(), held.point());
    levels.currentLevel = std::min(levels.currentLevel, request.level());
    if (!levels.valid || held.endtime() <= LeagueServer::Now()) return FAIL;
    const std::string due = Due(held, levels);
    if (due.empty()) return FAIL;
    auto& pass = *transaction.Change().mutable_updatedata()->mutable_battlepass();
    pass.set_normalreward(std::max(held.normalreward(), levels.currentLevel));
    if (held.premiumunlock() > 0) pass.set_premiumreward(std::max(held.premiumreward(), levels.currentLevel));
    transaction.Grant(due, reply.mutable_rewards());
    return SUCCESS;
}

RetCode BuyPassLevel(Transaction& transaction) {
    const Player& player = *transaction.Sender();
    const BattlePass& held = player.records.battlepass();
    const PassLevels levels(held.round(), held.point());
    if (!levels.IsNextLevelForSale(held.point()) || held.endtime() <= LeagueServer::Now()) return FAIL;
    const int price = levels.Price();
    if (player.records.user().diamond() < price) return FAIL;
    transaction.Grant({{ConfPvpResourceEnum::DIAMOND, -price},
                       {ConfPvpResourceEnum::BS_POINT, ClampToInt(levels.requiredPoint - levels.progressPoint)}});
    return SUCCESS;
}

// ── the day ──

constexpr std::pair<ConfPvpGoodsEnum, int> kDailyTickets[] = {
    {ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, Tickets::kWeeklyTicketsPerDay},
    {ConfPvpGoodsEnum::MATCH_GREEN_TICKETS, Tickets::kGreenTicketsPerDay}};
// Replaces the used tickets, up to the daily number. Tickets that were won or bought come on top of that and stay.
void FillUpTickets(Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const auto& [goods, count] : kDailyTickets) {
        const int id = static_cast<int>(goods), missing = count - PlayerRecords::GetGoodsCount(player->lists, id);
        transaction.Change(player);  // otherwise the player's notes would not be saved
        const int used = std::exchange((*player->notes.mutable_usedtickets())[id], 0);
        const int more = std::max(missing, std::min(used, count));
        if (more > 0) transaction.Grant(player, {{ConfPvpItemTypeEnum::GOODS, id, more}});
    }
}

// Begins a new day or a new pass when the old one is over. Being online completes the login quest, and the tickets are
// refilled.
void RenewGoals(Transaction& transaction, const std::shared_ptr<Player>& player) {
    const std::int64_t now = LeagueServer::Now();
    // This must come first, because the quests' points still count for a pass that ends now.
    PayUnclaimedQuests(transaction, player, now);
    if (now >= player->records.battlepass().endtime()) BeginNextPassRound(transaction, player, now);
    for (const ConfPvpQuest& row : ConfTable<ConfPvpQuest>().GetList()) {
        if (row.TrigId != static_cast<int>(ConfPvpQuestTriggerEnum::LOGIN)) continue;
        const auto& quests = player->lists.quest();
        const auto held = std::ranges::find(quests, row.Id, &Quest::qid);
        if (held != quests.end() && !IsOver(*held, now)) continue;
        Today(transaction, player, row).set_count(1);
        FillUpTickets(transaction, player);
    }
}

void RenewGoalsEverySecond(LeagueServer& server) {
    server.After(1, [&server](Transaction& transaction) {
        RenewGoalsEverySecond(server);
        for (const auto& player : server.OnlinePlayers()) RenewGoals(transaction, player);
    });
}
}  // namespace

void Unclaimed::GrantAsGift(Transaction& transaction, const std::shared_ptr<Player>& player, std::vector<Item> items) {
    transaction.Grant(player, items);
    transaction.ApplyChanges();
    if (LeagueServer::Now() >= player->records.battlepass().endtime()) {
        // Don't report points for a pass that has ended: the player would look for them in the new one.
        std::erase_if(items, [](const Item& item) {
            return item.type == ConfPvpItemTypeEnum::RESOURCE &&
                   item.id == static_cast<int>(ConfPvpResourceEnum::BS_POINT);
        });
    }
    if (items.empty()) return;
    int last = 0;
    for (const Gift& gift : player->lists.gift()) last = std::max(last, gift.giftid());
    Gift& gift = *transaction.Change(player).mutable_updatelistdata()->add_gift();
    gift.set_giftid(last + 1);
    gift.set_time(LeagueServer::Now());
    gift.set_data(WriteItems(Merged(items)));
}

void Quests::Count(Transaction& transaction, const std::shared_ptr<Player>& player, int trigger,
                   std::int64_t increase) {
    PayUnclaimedQuests(transaction, player, LeagueServer::Now());
    for (const ConfPvpQuest& row : ConfTable<ConfPvpQuest>().GetList()) {
        if (row.TrigId != trigger) continue;
        Quest& quest = Today(transaction, player, row);
        quest.set_count(CappedSum(quest.count(), ClampToInt(increase)));
    }
}

void Quests::ResetDailyQuests(Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const ConfPvpQuest& row : ConfTable<ConfPvpQuest>().GetList()) {
        Quest& quest = Today(transaction, player, row);
        quest.set_count(row.TrigId == static_cast<int>(ConfPvpQuestTriggerEnum::LOGIN));
        quest.set_time(0);
    }
}

void Tickets::CountUsedTickets(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item) {
    const bool isTicket =
        std::ranges::any_of(kDailyTickets, [&](const auto& own) { return int(own.first) == item.id; });
    if (item.type != ConfPvpItemTypeEnum::GOODS || !isTicket) return;
    transaction.Change(player);
    int& used = (*player->notes.mutable_usedtickets())[item.id];
    const std::int64_t held = PlayerRecords::GetGoodsCount(player->lists, item.id);
    used = CappedSum(used, ClampToInt(std::min(-std::int64_t{item.count}, held)));
}

void AddGoals(LeagueServer& server) {
    server.OnLogin([](Transaction& transaction, LoginResp&) { RenewGoals(transaction, transaction.Sender()); });
    RenewGoalsEverySecond(server);
    server.On<GetQuestRewardReq>(&ClaimQuest);
    server.On<GetAchvRewardReq>([](Transaction& transaction, const GetAchvRewardReq& request, auto&) {
        return ClaimAward(transaction, request);
    });
    server.On<GetAchvPointRewardReq>(&OpenAwardBox);
    server.On<ClaimBattlePassRewardReq>(&ClaimPass);
    server.On<UpgradeBattlePassReq>([](Transaction& transaction, auto&&...) { return BuyPassLevel(transaction); });
}
