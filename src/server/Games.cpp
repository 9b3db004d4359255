#include "server/Games.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Files.h"
#include "server/LeagueServer.h"

namespace {
constexpr double kLongestRest = 30;  // seconds: should a turn have failed that wanted to look earlier
constexpr int kUnnoticed[] = {proto::ID_TEST,
                              proto::ID_HEART_BEAT,
                              proto::ID_LOGIN,
                              proto::ID_MATCH_1V1_GAME_INFO,
                              proto::ID_MATCH_WEEKLY_GAME_INFO,
                              proto::ID_CONQUEST_COURSE_GAME_INFO,
                              proto::ID_MATCH_BIRDIE_GAME_INFO,
                              proto::ID_MATCH_GREEN_GAME_INFO};

// All times of a game, so that nothing has happened while the server was away.
void Shift(kept::Game& state, std::int64_t time) {
    const auto shift = [time](std::int64_t moment) { return moment > 0 ? moment + time : moment; };
    state.set_starttime(shift(state.starttime()));
    state.set_keptuntil(shift(state.keptuntil()));
    state.set_playoff(shift(state.playoff()));
    for (auto& side : *state.mutable_sides()) {
        side.set_hitendtime(shift(side.hitendtime()));
        side.set_strikesat(shift(side.strikesat()));
    }
}
}  // namespace

int Game::SideOf(const Player& player) const {
    const auto found = std::ranges::find(players, &player, [](const auto& one) { return one.get(); });
    return found == players.end() ? -1 : static_cast<int>(found - players.begin());
}

Games::Games(LeagueServer& server, const std::string& folder) : server_(server), diary_(folder + "/alive") {}

void Games::Add(const std::shared_ptr<Game>& game) {
    for (const auto& player : game->players) {
        if (player) games_[{player->uid, game->Kind()}] = game;
    }
}

std::shared_ptr<Game> Games::Begin(Turn& turn, GameKind kind, std::vector<std::shared_ptr<Player>> players) {
    const auto game = std::make_shared<Game>();
    game->players = std::move(players);
    kept::Game& state = turn.Change(game);
    const std::int64_t now = server_.Now();
    lastId_ = std::max(lastId_ + 1, now);  // never one that was there before, also after a restart
    state.set_id(lastId_);
    state.set_kind(static_cast<int>(kind));
    state.set_starttime(now);
    for (const auto& player : game->players) {
        auto& side = *state.add_sides();
        side.set_opened(now);
        if (player) *side.mutable_role() = player->records.role();
    }
    Add(game);
    return game;
}

std::shared_ptr<Game> Games::Of(const Player& player, GameKind kind) const {
    const auto found = games_.find({player.uid, kind});
    return found != games_.end() && found->second->state.id() ? found->second : nullptr;
}

std::shared_ptr<Game> Games::Latest(const Player& player) const {
    std::shared_ptr<Game> latest;
    std::int64_t opened = 0;
    for (const auto& [kind, work] : works_) {
        const auto game = Of(player, kind);
        if (!game) continue;
        const auto& side = game->state.sides(game->SideOf(player));
        if (side.hasleft() || side.opened() <= opened) continue;
        latest = game;
        opened = side.opened();
    }
    return latest;
}

std::vector<std::shared_ptr<Game>> Games::All(GameKind kind) const {
    std::vector<std::shared_ptr<Game>> all;
    for (const auto& [key, game] : games_) {
        if (key.second == kind && game->state.id()) all.push_back(game);
    }
    return all;
}

void Games::GoOn(Turn& turn, const std::shared_ptr<Game>& game) {
    const std::int64_t next = works_.at(game->Kind())(turn, game);
    const double wait = static_cast<double>(next - server_.Now()) / 1000;
    LookAt(game, next ? std::clamp(wait, 0.0, kLongestRest) : kLongestRest);
}

void Games::LookAt(const std::shared_ptr<Game>& game, double seconds) {
    server_.After(seconds, [this, game, look = ++game->looks](Turn& turn) {
        if (look != game->looks) return;
        if (!game->state.id()) {
            std::erase_if(games_, [&](const auto& known) { return known.second == game; });
            return;
        }
        LookAt(game, 1);  // should this turn fail
        GoOn(turn, game);
    });
}

void Games::Resume() {
    const std::int64_t now = server_.Now();
    std::int64_t alive = now;
    if (const auto text = Files::Read(diary_)) std::from_chars(text->data(), text->data() + text->size(), alive);
    const std::int64_t copied = server_.TheStore().CopiedAt();
    if (copied) alive = std::min(alive, copied);
    for (const std::string& bytes : server_.TheStore().Games()) {
        const auto game = std::make_shared<Game>();
        kept::Game& state = game->state;
        if (!state.ParseFromString(bytes) || !works_.contains(game->Kind())) continue;
        Shift(state, now - std::max(alive, state.starttime()));  // also back, as far as the clock was put back
        if (copied)
            server_.TheStore().SaveGame(state.id(), state.SerializeAsString());  // it is the game's own time now
        lastId_ = std::max(lastId_, state.id());
        bool isWhole = true;
        for (const auto& side : state.sides()) {
            const bool isPlayer = side.role().uid() > MAX_NPC_ID;
            game->players.push_back(isPlayer ? server_.Find(side.role().uid()) : nullptr);
            isWhole &= !isPlayer || game->players.back();
        }
        if (!isWhole) {  // somebody's records were damaged
            server_.TheStore().SaveGame(state.id(), "");
            continue;
        }
        Add(game);
        LookAt(game, 0);
    }
    Live();
}

void Games::Live() {
    // Beside it first: killed in between, the server would count the time until its next start as played.
    Disk& disk = Files::TheDisk();
    const std::string fresh = diary_ + ".new";
    if (!games_.empty() && disk.Write(fresh, std::to_string(server_.Now()), false)) disk.Rename(fresh, diary_);
    server_.After(1, [this](Turn&) { Live(); });
}

void Games::Leave(Turn& turn, int msgId) {
    if (std::ranges::count(kUnnoticed, msgId)) return;
    for (const auto& [kind, work] : works_) {
        const auto game = Of(*turn.Me(), kind);
        if (!game) continue;
        const int side = game->SideOf(*turn.Me());
        if (game->state.sides(side).knowsend() && !game->state.sides(side).hasleft())
            turn.Change(game).mutable_sides(side)->set_hasleft(true);
    }
}
