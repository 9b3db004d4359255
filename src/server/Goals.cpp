/*
 * Keeps daily quests, the pass and daily tickets up to date and pays out what players have earned.
 * Renewal is driven by logins and by a timer that starts itself again each second for the players
 * who are online. Ended quests and passes are first paid out as gifts and only then overwritten by
 * new ones. Claims arrive as requests: they check the player's records, mark the reward as taken
 * and grant it in the same transaction. Where the records must include changes made earlier in
 * that transaction, ApplyChanges comes first.
 */
#include "server/Goals.h"

#include <proto/proto_achv.pb.h>
#include <proto/proto_battle_pass.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/Numbers.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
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
    std::vector<Item> rewards;
    // A copy, because Edit changes the player's own list while the loop runs.
    const auto quests = player->lists.quest();
    for (const Quest& quest : quests) {
        const auto* const row = ConfTable<ConfPvpQuest>().GetByID(quest.qid());
        // A quest with a time has been claimed already. Setting the time below keeps the next
        // call, a second later, from paying again.
        if (!row || !IsOver(quest, now) || quest.time() > 0 || quest.count() < row->TrigValue) continue;
        transaction
            .Edit(player, &UpdateListData::mutable_quest,
                  [&](const Quest& candidate) { return candidate.id() == quest.id(); })
            .set_time(now);
        // The quest expires at the midnight that ends its day, so a quest of day 20000 expires at
        // 20001 * kDay, and 20001 - 1 gives 20000 again. ClaimQuest would have used the same
        // number on that day, so a late payment picks the same rotating reward.
        const std::int64_t day = quest.expiredtime() / kDay - 1;
        std::ranges::move(ParseItems(Prizes::PickRotatingReward(row->Reward, row->RewardPool, day)),
                          std::back_inserter(rewards));
    }
    Unclaimed::GrantAsGift(transaction, player, rewards);
}

Quest& QuestOfToday(Transaction& transaction, const std::shared_ptr<Player>& player, const ConfPvpQuest& row) {
    // A quest that the player never had comes back as a new record whose expiredtime is 0. It
    // therefore counts as over and is filled in below like one from a past day.
    Quest& quest = transaction.Edit(player, &UpdateListData::mutable_quest,
                                    [&](const Quest& candidate) { return candidate.qid() == row.Id; });
    if (const std::int64_t now = LeagueServer::Now(); IsOver(quest, now)) {
        quest.set_qid(row.Id);
        quest.set_count(0);
        quest.set_time(0);
        // The next midnight in UTC: at any moment of day 20000 this is 20001 * kDay.
        quest.set_expiredtime((now / kDay + 1) * kDay);
    }
    return quest;
}

RetCode ClaimQuest(Transaction& transaction, const GetQuestRewardReq& request, GetQuestRewardResp& reply) {
    const std::int64_t now = LeagueServer::Now();
    const auto* const row = ConfTable<ConfPvpQuest>().GetByID(request.qid());
    if (!row) return FAIL;
    // Renewed before the check, so that progress from a past day cannot be claimed as today's.
    Quest& quest = QuestOfToday(transaction, transaction.Sender(), *row);
    if (quest.time() > 0 || quest.count() < row->TrigValue) return FAIL;
    quest.set_time(now);
    transaction.Grant(Prizes::PickRotatingReward(row->Reward, row->RewardPool, now / kDay), reply.mutable_gameitems());
    return SUCCESS;
}

// ── achievements ──

RetCode ClaimAchievement(Transaction& transaction, const GetAchvRewardReq& request) {
    const Player& player = *transaction.Sender();
    const auto* const achievement = ConfTable<ConfPvpAchv>().GetByID(request.achvid());
    // The list `achv` holds the claimed achievements, so each can be claimed once.
    if (!achievement || std::ranges::count(player.lists.achv(), achievement->Id, &Achv::aid)) return FAIL;
    const auto& counters = player.lists.achvstats();
    const auto counter = std::ranges::find(counters, achievement->TriggerId, &AchvStats::trigid);
    if (counter == counters.end() || !Awards::IsEarned(*achievement, counter->trigvalue())) return FAIL;
    // The condition matches no record, so Edit adds a new one instead of changing an old one.
    auto& record =
        transaction.Edit(transaction.Sender(), &UpdateListData::mutable_achv, [](const Achv&) { return false; });
    record.set_aid(achievement->Id);
    record.set_time(LeagueServer::Now());
    transaction.Change().mutable_updatedata()->mutable_achvpoint()->set_point(
        SumWithoutOverflow(player.records.achvpoint().point(), achievement->Points));
    return SUCCESS;
}

// Boxes can only be opened in order.
RetCode OpenAchievementBox(Transaction& transaction, const GetAchvPointRewardReq& request,
                           GetAchvPointRewardResp& reply) {
    const AchvPoint& points = transaction.Sender()->records.achvpoint();
    const auto* const box = ConfTable<ConfPvpAchvPointReward>().GetByID(request.pointid());
    // `reward` is the id of the box opened last: if it is 2, only box 3 can be opened, and asking
    // for box 3 again fails. The points are compared with the box's need but not spent.
    if (!box || box->Id != points.reward() + 1 || points.point() < box->NeedPoint) return FAIL;
    transaction.Change().mutable_updatedata()->mutable_achvpoint()->set_reward(box->Id);
    transaction.Grant(box->Reward, reply.mutable_rewards());
    return SUCCESS;
}

// ── the pass ──

std::string UnclaimedPassRewards(const BattlePass& pass, const PassLevels& levels) {
    // Each track remembers the highest level it has paid. If the premium track is unlocked late,
    // its mark is still 0, so it also yields levels that were already claimed on the free track.
    std::string rewards = levels.DueFreeRewards(pass.normalreward());
    if (pass.premiumunlock() > 0) {
        const std::string premiumRewards = levels.DuePremiumRewards(pass.premiumreward());
        // The separator is needed only between two lists that both have items; otherwise the text
        // would contain an empty item.
        rewards += (rewards.empty() || premiumRewards.empty() ? "" : "|") + premiumRewards;
    }
    return rewards;
}

void BeginNextPassRound(Transaction& transaction, const std::shared_ptr<Player>& player, std::int64_t now) {
    transaction.ApplyChanges();
    // A copy, because the pass is overwritten below. What is due must be paid before that, since
    // the reset loses the points and both marks.
    const BattlePass endedPass = player->records.battlepass();
    if (const std::string rewards = UnclaimedPassRewards(endedPass, PassLevels(endedPass.round(), endedPass.point()));
        !rewards.empty())
        Unclaimed::GrantAsGift(transaction, player, ParseItems(rewards));
    const auto& rows = ConfTable<ConfPvpBattlePassReward>().GetList();
    const int nextRound = endedPass.round() + 1;
    auto& pass = *transaction.Change(player).mutable_updatedata()->mutable_battlepass();
    // After the last round that has rows in the table, the rounds start again at 1.
    pass.set_round(std::ranges::count(rows, nextRound, &ConfPvpBattlePassReward::Round) ? nextRound : 1);
    pass.set_point(0);
    pass.set_normalreward(0);
    pass.set_premiumreward(0);
    const int paidPasses = player->notes.paidpasses();
    // Passes paid in advance are used up one per round: with 2 left, this round is unlocked and 1
    // remains.
    pass.set_premiumunlock(paidPasses > 0 ? now : 0);
    player->notes.set_paidpasses(std::max(paidPasses - 1, 0));
    // The duration is in seconds. It is widened before the multiplication, because 30 days, for
    // example, are 2,592,000,000 ms, too many for an int. The round counts from now, so a player
    // who was away for several rounds gets one new round and not several.
    pass.set_endtime(now + std::int64_t{ConfPvpConst::BATTLE_PASS_DURATION} * 1000);
}

RetCode ClaimPass(Transaction& transaction, const ClaimBattlePassRewardReq& request, ClaimBattlePassRewardResp& reply) {
    const BattlePass currentPass = transaction.Sender()->records.battlepass();
    PassLevels levels(currentPass.round(), currentPass.point());
    // The request can lower the level but not raise it: with level 7 reached, a request for 5 pays
    // up to 5, and one for 99 pays up to 7.
    levels.currentLevel = std::min(levels.currentLevel, request.level());
    if (!levels.valid || currentPass.endtime() <= LeagueServer::Now()) return FAIL;
    const std::string rewards = UnclaimedPassRewards(currentPass, levels);
    if (rewards.empty()) return FAIL;
    auto& pass = *transaction.Change().mutable_updatedata()->mutable_battlepass();
    // The larger value stays, so that a mark never moves back. If the free track is paid up to 7
    // and a claim for level 5 then pays premium rewards, the free mark stays at 7 and the premium
    // mark becomes 5.
    pass.set_normalreward(std::max(currentPass.normalreward(), levels.currentLevel));
    if (currentPass.premiumunlock() > 0)
        pass.set_premiumreward(std::max(currentPass.premiumreward(), levels.currentLevel));
    transaction.Grant(rewards, reply.mutable_rewards());
    return SUCCESS;
}

RetCode BuyPassLevel(Transaction& transaction) {
    const Player& player = *transaction.Sender();
    const BattlePass& pass = player.records.battlepass();
    const PassLevels levels(pass.round(), pass.point());
    if (!levels.IsNextLevelForSale(pass.point()) || pass.endtime() <= LeagueServer::Now()) return FAIL;
    const int price = levels.NextLevelPrice();
    if (player.records.user().diamond() < price) return FAIL;
    // Only the points still missing are added: a player with 30 of the 100 points that a level
    // takes gets 70. The level itself is not stored, because PassLevels derives it from the
    // points.
    transaction.Grant({{ConfPvpResourceEnum::DIAMOND, -price},
                       {ConfPvpResourceEnum::BS_POINT, ClampToInt(levels.requiredPoint - levels.progressPoint)}});
    return SUCCESS;
}

// ── the day ──

constexpr std::pair<ConfPvpGoodsEnum, int> kDailyTickets[] = {
    {ConfPvpGoodsEnum::WEEK_TOUR_TICKETS, Tickets::kWeeklyTicketsPerDay},
    {ConfPvpGoodsEnum::MATCH_GREEN_TICKETS, Tickets::kGreenTicketsPerDay}};
// Replaces the used tickets, up to the daily number. Tickets that were won or bought come on top of that and stay.
void RefillTickets(Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const auto& [goods, count] : kDailyTickets) {
        const int id = static_cast<int>(goods), missing = count - PlayerRecords::GetGoodsCount(player->lists, id);
        transaction.Change(player);  // otherwise the player's notes would not be saved
        // Reads the count and sets it to 0 in one step, so that a used ticket is replaced only
        // once.
        const int used = std::exchange((*player->notes.mutable_usedtickets())[id], 0);
        // With 3 tickets a day: a player who owns 1 and used 2 gets 2, which makes 3. One who owns
        // 5 after using 2 also gets 2, because the surplus was won or bought. One who owns 4 and
        // used 5 gets 3, the daily limit.
        const int added = std::max(missing, std::min(used, count));
        if (added > 0) transaction.Grant(player, {{ConfPvpItemTypeEnum::GOODS, id, added}});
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
        if (row.TrigId != ConfPvpQuestTriggerEnum::LOGIN) continue;
        const auto& quests = player->lists.quest();
        const auto quest = std::ranges::find(quests, row.Id, &Quest::qid);
        // A login quest that is missing or over is also the sign of a new day. The tickets depend
        // on it, so they are not refilled each second, and without a login quest in the table they
        // would not be refilled here at all.
        if (quest != quests.end() && !IsOver(*quest, now)) continue;
        QuestOfToday(transaction, player, row).set_count(1);
        RefillTickets(transaction, player);
    }
}

void RenewGoalsEverySecond(LeagueServer& server) {
    server.RunAfter(1, [&server](Transaction& transaction) {
        // Scheduled before the work, so that a failure while renewing a player does not end the
        // chain.
        RenewGoalsEverySecond(server);
        for (const auto& player : server.OnlinePlayers()) RenewGoals(transaction, player);
    });
}
}  // namespace

void Unclaimed::GrantAsGift(Transaction& transaction, const std::shared_ptr<Player>& player, std::vector<Item> items) {
    // Everything is granted here. Items removed from the list below are missing only from the
    // record of the gift.
    transaction.Grant(player, items);
    // Brings the pass and the gift list up to date. Otherwise a second gift in the same
    // transaction could get the id of the first.
    transaction.ApplyChanges();
    if (LeagueServer::Now() >= player->records.battlepass().endtime()) {
        // Don't report points for a pass that has ended: the player would look for them in the new one.
        std::erase_if(items, [](const Item& item) {
            return item.type == ConfPvpItemTypeEnum::RESOURCE &&
                   item.id == static_cast<int>(ConfPvpResourceEnum::BS_POINT);
        });
    }
    if (items.empty()) return;
    int lastId = 0;
    for (const Gift& gift : player->lists.gift()) lastId = std::max(lastId, gift.giftid());
    Gift& gift = *transaction.Change(player).mutable_updatelistdata()->add_gift();
    gift.set_giftid(lastId + 1);
    gift.set_time(LeagueServer::Now());
    gift.set_data(FormatItems(MergeItems(items)));
}

void Quests::AddProgress(Transaction& transaction, const std::shared_ptr<Player>& player,
                         ConfPvpQuestTriggerEnum trigger, std::int64_t increase) {
    // Must come before QuestOfToday, which sets the count of an ended quest to 0 and would lose
    // its reward.
    PayUnclaimedQuests(transaction, player, LeagueServer::Now());
    for (const ConfPvpQuest& row : ConfTable<ConfPvpQuest>().GetList()) {
        if (row.TrigId != trigger) continue;
        Quest& quest = QuestOfToday(transaction, player, row);
        // Very large increases stop at the largest int instead of wrapping to a negative count.
        quest.set_count(SumWithoutOverflow(quest.count(), ClampToInt(increase)));
    }
}

void Quests::ResetDailyQuests(Transaction& transaction, const std::shared_ptr<Player>& player) {
    for (const ConfPvpQuest& row : ConfTable<ConfPvpQuest>().GetList()) {
        Quest& quest = QuestOfToday(transaction, player, row);
        // The login quest starts at 1, because RenewGoals completes it only when it is missing or
        // over, and would pass over it for the rest of the day.
        quest.set_count(row.TrigId == ConfPvpQuestTriggerEnum::LOGIN);
        quest.set_time(0);
    }
}

void Tickets::RecordUsedTickets(Transaction& transaction, const std::shared_ptr<Player>& player, const Item& item) {
    const bool isTicket =
        std::ranges::any_of(kDailyTickets, [&](const auto& ticket) { return int(ticket.first) == item.id; });
    if (item.type != ConfPvpItemTypeEnum::GOODS || !isTicket) return;
    transaction.Change(player);
    int& used = (*player->notes.mutable_usedtickets())[item.id];
    const std::int64_t ownedCount = PlayerRecords::GetGoodsCount(player->lists, item.id);
    // A loss has a negative count. At most the tickets that the player owns are counted: a loss of
    // 5 with 3 owned adds 3.
    used = SumWithoutOverflow(used, ClampToInt(std::min(-std::int64_t{item.count}, ownedCount)));
}

void AddGoals(LeagueServer& server) {
    server.OnLogin([](Transaction& transaction, LoginResp&) { RenewGoals(transaction, transaction.Sender()); });
    // Starts the chain of timers, so AddGoals must run only once per server; a second call would
    // start a second chain.
    RenewGoalsEverySecond(server);
    server.On<GetQuestRewardReq>(&ClaimQuest);
    server.On<GetAchvRewardReq>([](Transaction& transaction, const GetAchvRewardReq& request, auto&) {
        return ClaimAchievement(transaction, request);
    });
    server.On<GetAchvPointRewardReq>(&OpenAchievementBox);
    server.On<ClaimBattlePassRewardReq>(&ClaimPass);
    server.On<UpgradeBattlePassReq>([](Transaction& transaction, auto&&...) { return BuyPassLevel(transaction); });
}
