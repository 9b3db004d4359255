#include "server/Games.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Files.h"
#include "server/LeagueServer.h"
#include "server/Strikes.h"
#include "server/Times.h"

namespace {
// A game is updated at least this often, because a transaction that should have updated it earlier may have failed.
constexpr double kMaxUpdateIntervalSeconds = 30;
constexpr std::int64_t kUnreadResultLifetimeMs = 30 * kDay;  // how much longer a result that was not seen is kept
// These notes say when the saved games were last resumed, and what was in the file `lastRunFile_` then.
constexpr const char *kResumeTimeNoteName = "resumed", *kFileAtResumeNoteName = "resumed with";

// Shifts all times of a game, so that the time without a running server doesn't count.
void ShiftTimes(stored::Game& state, std::int64_t time) {
    const auto shift = [time](std::int64_t moment) { return moment > 0 ? moment + time : moment; };
    state.set_starttime(shift(state.starttime()));
    state.set_keptuntil(shift(state.keptuntil()));
    state.set_playoff(shift(state.playoff()));
    for (auto& side : *state.mutable_sides()) {
        side.set_hitendtime(shift(side.hitendtime()));
        side.set_strikesat(shift(side.strikesat()));
        side.set_restsat(shift(side.restsat()));
        side.set_opened(shift(side.opened()));
    }
}
}  // namespace

int Game::SideOf(const Player& player) const {
    const auto found = std::ranges::find(players, &player, [](const auto& candidate) { return candidate.get(); });
    return found == players.end() ? -1 : static_cast<int>(found - players.begin());
}

Games::Games(LeagueServer& server, const std::string& folder) : server_(server), lastRunFile_(folder + "/alive") {}

void Games::Add(const std::shared_ptr<Game>& game) {
    for (const auto& player : game->players) {
        if (player) games_[{player->uid, game->Kind(), game->state.id()}] = game;
    }
}

std::shared_ptr<Game> Games::Begin(Transaction& transaction, GameKind kind,
                                   std::vector<std::shared_ptr<Player>> players) {
    const auto game = std::make_shared<Game>();
    game->players = std::move(players);
    stored::Game& state = transaction.Change(game);
    const std::int64_t now = server_.Now();
    lastId_ = std::max(lastId_ + 1, now);  // an id that was never used before, not even before a restart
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

std::vector<std::shared_ptr<Game>> Games::GamesOf(const Player& player) const {
    std::vector<std::shared_ptr<Game>> games;
    for (auto entry = games_.lower_bound({player.uid, GameKind{}, 0});
         entry != games_.end() && std::get<0>(entry->first) == player.uid; ++entry) {
        if (entry->second->state.id()) games.push_back(entry->second);
    }
    return games;
}

std::shared_ptr<Game> Games::FindLatest(const Player& player, GameKind kind) const {
    std::shared_ptr<Game> latest;
    for (const auto& game : GamesOf(player)) {
        if (game->Kind() == kind) latest = game;
    }
    return latest;
}

std::shared_ptr<Game> Games::Find(const Player& player, std::int64_t id) const {
    for (const auto& game : GamesOf(player)) {
        if (game->state.id() == id) return game;
    }
    return nullptr;
}

std::shared_ptr<Game> Games::FindGameToResume(const Player& player) const {
    std::shared_ptr<Game> latest;
    std::int64_t opened = 0;
    for (const auto& game : GamesOf(player)) {
        const auto& side = game->state.sides(game->SideOf(player));
        if (side.hasread() || side.opened() <= opened) continue;
        latest = game;
        opened = side.opened();
    }
    return latest;
}

std::vector<std::shared_ptr<Game>> Games::All(GameKind kind) const {
    std::vector<std::shared_ptr<Game>> games;
    for (const auto& [key, game] : games_) {
        if (std::get<1>(key) == kind && game->state.id()) games.push_back(game);
    }
    return games;
}

void Games::StopOtherGameClocks(Transaction& transaction, const std::shared_ptr<Game>& openedGame) const {
    for (const auto& game : GamesOf(*transaction.Sender())) {
        const bool isSolo = game->Kind() != GameKind::Duel && game->Kind() != GameKind::Green;
        if (isSolo && game != openedGame && !game->state.keptuntil())
            transaction.Change(game).mutable_sides(0)->set_hitendtime(0);
    }
}

bool Games::CanBeDeleted(const Game& game) const {
    bool isResultSeen = true;
    for (const auto& player : game.players) isResultSeen &= !player || game.state.sides(game.SideOf(*player)).hasread();
    const std::int64_t keptUntil = game.state.keptuntil();
    return keptUntil && keptUntil + (isResultSeen ? 0 : kUnreadResultLifetimeMs) <= server_.Now();
}

void Games::Update(Transaction& transaction, const std::shared_ptr<Game>& game) {
    const std::int64_t next = updateHandlers_.at(game->Kind())(transaction, game);
    const double waitSeconds = static_cast<double>(next - server_.Now()) / 1000;
    ScheduleUpdate(game, next ? std::clamp(waitSeconds, 0.0, kMaxUpdateIntervalSeconds) : kMaxUpdateIntervalSeconds);
}

void Games::ScheduleUpdate(const std::shared_ptr<Game>& game, double seconds) {
    server_.RunAfter(seconds, [this, game, look = ++game->latestTimer](Transaction& transaction) {
        if (look != game->latestTimer) return;
        if (!game->state.id()) {
            std::erase_if(games_, [&](const auto& entry) { return entry.second == game; });
            return;
        }
        ScheduleUpdate(game, 1);  // in case this transaction fails
        Update(transaction, game);
    });
}

void Games::ResumeSavedGames() {
    const std::int64_t now = server_.Now();
    std::int64_t lastRunAt = now;
    Store& database = server_.TheDatabase();
    const std::string fileText = Files::Read(lastRunFile_).value_or("");
    // If the last run was killed right after its start, the file is still from the run before.
    const bool isFileOutdated = fileText == database.ReadNote(kFileAtResumeNoteName);
    const std::string lastRun = isFileOutdated ? database.ReadNote(kResumeTimeNoteName) : fileText;
    std::from_chars(lastRun.data(), lastRun.data() + lastRun.size(), lastRunAt);
    const std::int64_t backupTime = database.RestoredBackupTime();
    if (backupTime) lastRunAt = std::min(lastRunAt, backupTime);
    for (const std::string& bytes : database.SerializedGames()) {
        const auto game = std::make_shared<Game>();
        stored::Game& state = game->state;
        if (!state.ParseFromString(bytes) || !updateHandlers_.contains(game->Kind())) continue;
        ShiftTimes(state, now - std::max(lastRunAt,
                                         state.starttime()));  // moves the times backwards if the clock was set back
        // Save the moved times: the next start only knows how long the server was away before that start.
        database.SaveGame(state.id(), state.SerializeAsString());
        lastId_ = std::max(lastId_, state.id());
        bool hasPlayer = false;
        for (auto& side : *state.mutable_sides()) {
            const bool isPlayer = side.role().uid() > MAX_NPC_ID;
            const auto player = game->players.emplace_back(isPlayer ? server_.FindPlayer(side.role().uid()) : nullptr);
            hasPlayer |= player != nullptr;
            if (!isPlayer || player) continue;
            // The player's records are lost, so a computer golfer plays on.
            side.set_skill(BallInPlay::kSubstituteSkill);
            side.set_star(1);
            side.set_strikesat(now);
        }
        if (!hasPlayer) {
            database.SaveGame(state.id(), "");
            continue;
        }
        Add(game);
        ScheduleUpdate(game, 0);
    }
    database.SaveNote(kResumeTimeNoteName, std::to_string(now));
    database.SaveNote(kFileAtResumeNoteName, fileText);
    // Not before the moved times are saved: otherwise, after a kill, the next start would count the time without a
    // server as played.
    server_.RunAfter(0, [this](Transaction&) { SaveLastServerTime(); });
}

void Games::SaveLastServerTime() {
    // Write a new file and rename it. If the server were killed while it overwrites the old one, that file could be
    // empty, and the next start would count the time without a server as played.
    Disk& disk = Files::TheDisk();
    const std::string newFile = lastRunFile_ + ".new";
    if (!games_.empty() && disk.Write(newFile, std::to_string(server_.Now()), false))
        disk.Rename(newFile, lastRunFile_);
    server_.RunAfter(1, [this](Transaction&) { SaveLastServerTime(); });
}

void Games::ResendUnseenResults(Transaction& transaction) {
    const auto latest = FindGameToResume(*transaction.Sender());
    StopOtherGameClocks(transaction, latest);
    for (const auto& game : GamesOf(*transaction.Sender())) {
        const int side = game->SideOf(*transaction.Sender());
        if (game == latest || !game->state.keptuntil() || game->state.sides(side).hasread()) continue;
        transaction.Change(game).mutable_sides(side)->set_knowsend(false);
        Update(transaction, game);
    }
}
