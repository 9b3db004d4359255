#include "server/Transaction.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>
#include <map>
#include <ranges>
#include <stdexcept>
#include <tuple>

#include "core/Numbers.h"
#include "core/Utility.h"
#include "league/economy/Duels.h"
#include "server/Goals.h"
#include "server/Progress.h"

namespace {
// The sum, limited to the range from 0 to the field's maximum.
template <class Number>
Number Sum(Number held, int count) {
    const auto sum = static_cast<long double>(held) + count;
    return static_cast<Number>(std::clamp<long double>(sum, 0, std::numeric_limits<Number>::max()));
}

template <class Record>
std::int64_t NextId(const google::protobuf::RepeatedPtrField<Record>& list) {
    std::int64_t last = 0;
    for (const Record& record : list) last = std::max(last, record.id());
    return last + 1;
}

// Copies the player's record of this kind into `change`, or begins a new record there.
template <class Record, class Change>
Record& Entry(const google::protobuf::RepeatedPtrField<Record>& held, Change* change, int kind,
              std::int32_t (Record::*getKind)() const, void (Record::*setKind)(std::int32_t)) {
    const auto found = std::ranges::find_if(held, [&](const Record& record) { return (record.*getKind)() == kind; });
    Record& entry = *change;
    if (found != held.end()) {
        entry = *found;
    } else {
        entry.set_id(NextId(held));
        (entry.*setKind)(kind);
    }
    return entry;
}

void Connect(Connection& link, const std::shared_ptr<Player>& player) {
    link.player = player;
    if (player && link.IsOpen()) player->connection = &link;
}
}  // namespace

std::vector<Item> ReadItems(const std::string& rewards) {
    std::vector<Item> items;
    for (const auto& [type, id, count] : Utility::SplitToItems(rewards, "|", ":"))
        items.emplace_back(static_cast<ConfPvpItemTypeEnum>(type), id, count);
    return items;
}

std::string WriteItems(const std::vector<Item>& items) {
    std::string rewards;
    for (const auto& [type, id, count] : items)
        rewards += fmt::format("{}{}:{}:{}", rewards.empty() ? "" : "|", static_cast<int>(type), id, count);
    return rewards;
}

std::vector<Item> Merged(const std::vector<Item>& items) {
    std::map<std::pair<ConfPvpItemTypeEnum, int>, std::int64_t> counts;
    for (const auto& [type, id, count] : items) counts[{type, id}] += count;
    std::vector<Item> merged;
    for (const auto& [kind, count] : counts) merged.emplace_back(kind.first, kind.second, ClampToInt(count));
    return merged;
}

Transaction::ChangedPlayer& Transaction::Touch(const std::shared_ptr<Player>& player) {
    const auto found = std::ranges::find(touched_, player, [](const auto& touched) { return touched->player; });
    if (found != touched_.end()) return **found;
    return *touched_.emplace_back(new ChangedPlayer{player, *player, {}, {}});
}

stored::Game& Transaction::Change(const std::shared_ptr<Game>& game) {
    if (std::ranges::find(games_, game, &ChangedGame::game) == games_.end()) games_.push_back({game, game->state});
    return game->state;
}

void Transaction::ApplyChanges() {
    for (const auto& touched : touched_) {
        PlayerRecords::Apply(touched->player->records, touched->player->lists, touched->change);
        touched->all.MergeFrom(touched->change);
        touched->change.Clear();
    }
}

void Transaction::Grant(const std::shared_ptr<Player>& player, const std::vector<Item>& items,
                        GrantedItems* grantedItems) {
    for (const Item& item : items) {
        Add(player, item);
        if (!grantedItems) continue;
        auto& entry = *grantedItems->Add();
        entry.set_type(static_cast<int>(item.type));
        entry.set_id(item.id);
        entry.set_count(item.count);
    }
}

void Transaction::Add(const std::shared_ptr<Player>& player, const Item& item) {
    const auto [type, id, count] = item;
    CountItemForAchievements(*this, player, item);
    if (item.count < 0) Tickets::CountUsedTickets(*this, player, item);
    ChangedPlayer& touched = Touch(player);
    ApplyChanges();  // the same item may occur twice in a list
    const auto& records = player->records;
    const auto& lists = player->lists;
    auto& single = *touched.change.mutable_updatedata();
    auto& list = *touched.change.mutable_updatelistdata();
    switch (type) {
        case ConfPvpItemTypeEnum::RESOURCE:
            switch (static_cast<ConfPvpResourceEnum>(id)) {
                case ConfPvpResourceEnum::GOLD:
                    return single.mutable_user()->set_gold(Sum(records.user().gold(), count));
                case ConfPvpResourceEnum::DIAMOND:
                    return single.mutable_user()->set_diamond(Sum(records.user().diamond(), count));
                case ConfPvpResourceEnum::CUP: {
                    auto& role = *single.mutable_role();
                    role.set_cup(Sum(records.role().cup(), count));
                    const int level = Duels::LevelAt(role.cup()).Level;
                    if (level > records.role().level()) role.set_level(level);
                    return;
                }
                case ConfPvpResourceEnum::EXP: return single.mutable_role()->set_exp(Sum(records.role().exp(), count));
                case ConfPvpResourceEnum::BS_POINT:
                    return single.mutable_battlepass()->set_point(Sum(records.battlepass().point(), count));
            }
            break;
        case ConfPvpItemTypeEnum::GOODS: {
            auto& goods = Entry(lists.goods(), list.add_goods(), id, &proto::Goods::gid, &proto::Goods::set_gid);
            return goods.set_count(Sum(goods.count(), count));
        }
        case ConfPvpItemTypeEnum::BALL: {
            auto& ball = Entry(lists.ball(), list.add_ball(), id, &proto::Ball::bid, &proto::Ball::set_bid);
            return ball.set_count(Sum(ball.count(), count));
        }
        case ConfPvpItemTypeEnum::SHAFT: {
            auto& club = Entry(lists.club(), list.add_club(), id, &proto::Club::cid, &proto::Club::set_cid);
            if (!club.has_star()) club.set_star(1);
            return;
        }
    }
    throw std::invalid_argument(fmt::format("Nobody can hold {}:{}:{}", static_cast<int>(type), id, count));
}

void Transaction::LogIn(std::shared_ptr<Player> player) {
    former_ = std::exchange(me_, std::move(player));
    if (former_) former_->connection = nullptr;
    if (me_->connection) {
        other_ = me_->connection->shared_from_this();
        other_->player = nullptr;
    }
    Connect(*link_, me_);
    entered_ = true;
}

std::vector<std::shared_ptr<Player>> Transaction::PlayersWithChangedCups() const {
    std::vector<std::shared_ptr<Player>> found;
    for (const auto& touched : touched_) {
        if (touched->player->records.role().cup() != touched->before.records.role().cup())
            found.push_back(touched->player);
    }
    return found;
}

void Transaction::Save(Store& store) {
    for (const auto& touched : touched_) store.Save(touched->player->ToAccount());
    for (const auto& [game, before] : games_) {
        const std::string state = game->state.SerializeAsString();
        if (state != before.SerializeAsString()) store.SaveGame(std::max(game->state.id(), before.id()), state);
    }
    for (const auto& save : saves_) save(store);
}

void Transaction::Undo() {
    for (const auto& touched : touched_ | std::views::reverse) {
        Player& player = *touched->player;
        std::tie(touched->before.connection, touched->before.disconnectedAt) =
            std::pair(player.connection, player.disconnectedAt);
        player = touched->before;
    }
    touched_.clear();
    for (const auto& [game, before] : games_) game->state = before;
    games_.clear();
    saves_.clear();
    pushes_.clear();
    for (const auto& restore : std::exchange(restores_, {})) restore();
    if (!std::exchange(entered_, false)) return;
    me_->connection = nullptr;
    Connect(*link_, former_);
    if (other_) Connect(*other_, me_);
}

void Transaction::Fail() {
    Undo();
    if (answer_) answer_ = {answer_->msgId, ServerErrorCode(answer_->msgId), {}};
}

void Transaction::SendMessages(const std::function<void(Connection&, const SocketData&)>& send) const {
    for (const auto& touched : touched_) {
        Connection* const link = touched->player->connection;
        if (!link || (entered_ && touched->player == me_) || touched->all.ByteSizeLong() == 0) continue;
        send(*link, {proto::ID_NOTIFY_DATA_CHANGE, 0, touched->all.SerializeAsString()});
    }
    if (answer_) send(*link_, *answer_);
    for (const auto& [link, frame] : pushes_) send(*link, frame);
}
