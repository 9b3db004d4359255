/*
 * Keeps accounts, games, results and notes in SQLite, through statements that Open prepares once.
 * The constructor opens the file or, if it is damaged, sets it aside and falls back on the backup,
 * then on an empty file. Reads run a statement through a Query and also see changes that are not
 * committed yet. Changes go through Write, which begins a transaction when none is open; Commit
 * ends it and, after an error, undoes all of it. BackUp copies the committed file and must run
 * outside a transaction.
 */
#include "server/Store.h"

#include <sqlite3.h>

#include <charconv>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "engine/base/Files.h"

namespace {
constexpr const char* kBackupTimeNoteName = "copied";  // in this note each backup says when it was made
// ReadAccount reads these columns by position, from 0 for uid to 5 for records, so both must
// change together.
constexpr const char* kSelectAccount = "SELECT uid, login, name, days, role, records FROM account ";

// The message belongs to the latest call on this connection, so no other call may come between the
// error and this one.
[[noreturn]] void ThrowDatabaseError(sqlite3* file) {
    throw std::runtime_error(std::string("league.db: ") + sqlite3_errmsg(file));
}

// Runs the statements in sql in order and stops at the first that fails, without undoing the ones
// before it.
bool Execute(sqlite3* file, const char* sql) { return sqlite3_exec(file, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }
}  // namespace

// sqlite3_close refuses to close a file that still has statements. file_ is declared before them
// in Store, so they are finalized first.
void Store::Closer::operator()(sqlite3* file) const { sqlite3_close(file); }
void Store::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

// One use of a prepared statement.
class Store::Query {
public:
    // Borrows the statement, which must outlive the query. Two queries must not use one statement
    // at the same time, as they would share its bindings and its position.
    explicit Query(const Statement& statement) : statement_(statement.get()) {}
    Query(const Query&) = delete;
    Query& operator=(const Query&) = delete;
    // Without the reset, the next use could not bind its values, and a half-read result would make
    // VACUUM INTO fail. Clearing the bindings drops the pointers to texts that may be gone by
    // then.
    ~Query() {
        sqlite3_reset(statement_);
        sqlite3_clear_bindings(statement_);
    }
    // Without this overload, an int would fit the 64-bit and the double version equally well, and
    // the call would not compile.
    Query& Bind(int number) { return Bind(std::int64_t{number}); }
    Query& Bind(std::int64_t number) {
        // SQLite counts parameters from 1, so the calls to Bind must follow the order of the
        // question marks.
        sqlite3_bind_int64(statement_, ++boundCount_, number);
        return *this;
    }
    Query& Bind(double number) {
        sqlite3_bind_double(statement_, ++boundCount_, number);
        return *this;
    }
    Query& Bind(const std::string& text) {  // the text must live as long as the query
        // Texts are bound as blobs, and in SQLite a blob never equals a text, even with the same
        // bytes. Values written as text by SQL are therefore not found by a bound string. An empty
        // string becomes an empty blob, not NULL, and so satisfies NOT NULL.
        sqlite3_bind_blob64(statement_, ++boundCount_, text.data(), text.size(), SQLITE_STATIC);
        return *this;
    }
    // True means that a row can be read. A statement that changes data does all its work in one
    // call and returns false.
    bool Next() {
        const int state = sqlite3_step(statement_);
        if (state != SQLITE_ROW && state != SQLITE_DONE) ThrowDatabaseError(sqlite3_db_handle(statement_));
        return state == SQLITE_ROW;
    }
    std::int64_t Number(int column) const { return sqlite3_column_int64(statement_, column); }
    double Real(int column) const { return sqlite3_column_double(statement_, column); }
    std::string Text(int column) const {
        // SQLite returns a null pointer for an empty blob, from which a string cannot be built.
        const auto* const bytes = static_cast<const char*>(sqlite3_column_blob(statement_, column));
        return {bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(statement_, column))};
    }

private:
    sqlite3_stmt* statement_;
    int boundCount_ = 0;
};

Store::Store(const std::string& folder) : path_(folder + "/league.db"), backupPath_(path_ + ".old") {
    if (!Files::TheDisk().MakeFolder(folder)) throw std::runtime_error("Nothing can be written in " + folder);
    // If there is a backup, an empty or missing file is damaged: it had content when the backup was made.
    std::error_code missing;
    // For a missing file, file_size returns the greatest possible number, not 0, so the error has
    // to be tested as well.
    const bool isEmpty = std::filesystem::file_size(path_, missing) == 0 || missing;
    // SQLite would take an empty file for a new database, and Open would succeed. That is why Open
    // is not even tried when a backup exists.
    if ((isEmpty && Files::TheDisk().Exists(backupPath_)) || !Open()) {
        // Open may return false with the file still open; it has to be closed before it is
        // renamed.
        file_ = nullptr;
        RenameDamagedFile();
        // The backup can be damaged, too, so it goes through the same checks in Open.
        isNew_ = !RestoreBackup() || !Open();
        if (isNew_) {
            file_ = nullptr;
            Files::TheDisk().Delete(path_);  // if there was a backup, it is damaged, too
            if (!Open()) ThrowDatabaseError(file_.get());
        }
    }
    // BackUp writes this note into the copy only, so finding it here means that the file came from
    // a backup. An empty note cannot be parsed and leaves the time at 0.
    const std::string backupTime = ReadNote(kBackupTimeNoteName);
    std::from_chars(backupTime.data(), backupTime.data() + backupTime.size(), restoredBackupTime_);
}

Store::~Store() = default;

// Moves the journals along with the file; otherwise their pending writes would end up in the new one.
void Store::RenameDamagedFile() const {
    std::error_code ignoredError;
    for (const char* const ending : {"", "-wal", "-journal"}) {
        // An old .bad journal has to go even if there is no new one to take its place, or it would
        // lie beside a damaged file it does not belong to. Errors are ignored because the journals
        // are often absent.
        std::filesystem::remove(path_ + ".bad" + ending, ignoredError);
        std::filesystem::rename(path_ + ending, path_ + ".bad" + ending, ignoredError);
    }
}

bool Store::RestoreBackup() const {
    std::string bytes;
    const FileState state = Files::TheDisk().Read(backupPath_, bytes);
    if (state == FileState::Missing) return false;
    // Returning false instead would make the constructor start an empty league although a backup
    // exists.
    if (state == FileState::Failed) throw std::runtime_error(backupPath_ + " cannot be read");
    if (!Files::Replace(path_, bytes))
        throw std::runtime_error(path_ + " is damaged, and there is no room for its copy");
    return true;
}

// Returns false for damage alone, which the constructor answers by replacing the file. Other
// causes, such as a file in use, throw, because the file itself may be intact.
bool Store::Open() {
    file_ = nullptr;
    sqlite3* file = nullptr;
    const int state = sqlite3_open_v2(path_.c_str(), &file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    // SQLite usually hands out a connection even when opening fails. It has to be closed, and the
    // message below is read from it.
    file_.reset(file);
    if (state != SQLITE_OK) throw std::runtime_error(path_ + " cannot be opened: " + sqlite3_errmsg(file));
    // Lock the file right away, so that a second server notices that it is in use.
    const bool isReady =
        Execute(file,
                "PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;"
                "BEGIN IMMEDIATE;"
                "CREATE TABLE IF NOT EXISTS account (uid INTEGER PRIMARY KEY, login BLOB UNIQUE NOT NULL,"
                " name BLOB UNIQUE NOT NULL, days INTEGER NOT NULL, records BLOB NOT NULL);"
                "CREATE TABLE IF NOT EXISTS game (id INTEGER PRIMARY KEY, state BLOB NOT NULL);"
                "CREATE TABLE IF NOT EXISTS result (board INTEGER, season INTEGER, uid INTEGER, record REAL NOT NULL,"
                " since INTEGER NOT NULL, PRIMARY KEY (board, season, uid)) WITHOUT ROWID;"
                "CREATE TABLE IF NOT EXISTS note (name TEXT PRIMARY KEY, text BLOB NOT NULL);"
                "COMMIT;");
    const int error = isReady ? SQLITE_OK : sqlite3_errcode(file);
    // BEGIN IMMEDIATE takes the write lock, and in exclusive mode COMMIT does not give it back, so
    // a second server ends up here. It must not go on to rename a file that is in use.
    if (error == SQLITE_BUSY || error == SQLITE_LOCKED)
        throw std::runtime_error("Another server is using " + path_ + ".");
    if (error == SQLITE_NOTADB || error == SQLITE_CORRUPT) return false;
    if (!isReady) throw std::runtime_error(path_ + " cannot be used: " + sqlite3_errmsg(file));
    try {
        // The check stops at the first error and gives the single row "ok" if there is none. query
        // is declared after check, so it resets the statement before that is finalized.
        const Statement check = Prepare("PRAGMA integrity_check(1)");
        Query query(check);
        if (!query.Next() || query.Text(0) != "ok") return false;
    } catch (const std::runtime_error&) {
        // A badly damaged file can make the check itself fail, which counts as damage as well.
        return false;
    }
    // Files from before the leaderboards were added lack this column, and so does a table that was created above.
    if (!Execute(file, "SELECT role FROM account LIMIT 0"))
        Execute(file, "ALTER TABLE account ADD COLUMN role BLOB NOT NULL DEFAULT x''");
    // The statements come last because preparing them fails unless the tables and the role column
    // exist.
    byUid_ = Prepare((std::string(kSelectAccount) + "WHERE uid = ?").c_str());
    byLoginHash_ = Prepare((std::string(kSelectAccount) + "WHERE login = ?").c_str());
    byName_ = Prepare("SELECT 1 FROM account WHERE name = ?");
    highestUid_ = Prepare("SELECT max(uid) FROM account");
    // Disabled accounts are left out: disableAccount_ has turned their login into a text.
    players_ = Prepare("SELECT uid FROM account WHERE typeof(login) = 'blob'");
    // An existing account keeps its login, so saving it cannot enable a disabled one again. The
    // conflict clause covers uid only: a name or login that belongs to another account makes the
    // save fail.
    saveAccount_ = Prepare(
        "INSERT INTO account (uid, login, name, days, role, records) VALUES (?, ?, ?, ?, ?, ?) ON CONFLICT (uid)"
        " DO UPDATE SET name = excluded.name, days = excluded.days, role = excluded.role, records = excluded.records");
    // Account 7 gets the text 'damaged 7' as login and name. The uid keeps both unique, no bound
    // blob equals them, and the old name and login become free.
    disableAccount_ = Prepare("UPDATE account SET login = 'damaged ' || uid, name = 'damaged ' || uid WHERE uid = ?");
    roleOf_ = Prepare("SELECT role FROM account WHERE uid = ?");
    games_ = Prepare("SELECT state FROM game ORDER BY id");
    saveGame_ = Prepare("INSERT INTO game VALUES (?, ?) ON CONFLICT (id) DO UPDATE SET state = excluded.state");
    dropGame_ = Prepare("DELETE FROM game WHERE id = ?");
    results_ = Prepare("SELECT uid, record, since FROM result WHERE board = ? AND season = ?");
    // There is one result for each board, season and player. A new one replaces the old one even
    // if it is worse; nothing is compared here.
    saveResult_ = Prepare("REPLACE INTO result VALUES (?, ?, ?, ?, ?)");
    dropResults_ = Prepare("DELETE FROM result WHERE board = ? AND season = ?");
    note_ = Prepare("SELECT text FROM note WHERE name = ?");
    saveNote_ = Prepare("REPLACE INTO note VALUES (?, ?)");
    return true;
}

Store::Statement Store::Prepare(const char* sql) { return Prepare(file_.get(), sql); }

Store::Statement Store::Prepare(sqlite3* file, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v3(file, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr) != SQLITE_OK)
        ThrowDatabaseError(file);
    return Statement(statement);
}

std::optional<Account> Store::ReadAccount(Query& query) {
    if (!query.Next()) return {};
    return Account{query.Number(0), query.Text(1), query.Text(2), static_cast<int>(query.Number(3)),
                   query.Text(4),   query.Text(5)};
}

std::optional<Account> Store::Find(std::int64_t uid) {
    Query query(byUid_);
    return ReadAccount(query.Bind(uid));
}
std::optional<Account> Store::FindByLoginHash(const std::string& loginHash) {
    Query query(byLoginHash_);
    return ReadAccount(query.Bind(loginHash));
}
bool Store::IsNameTaken(const std::string& name) {
    Query query(byName_);
    return query.Bind(name).Next();
}
std::int64_t Store::HighestUid() {
    Query query(highestUid_);
    // For an empty table, max gives one row with NULL, which is read as 0. Disabled accounts
    // count, too, since they keep their uid.
    return query.Next() ? query.Number(0) : 0;
}

std::vector<std::int64_t> Store::PlayerUids() {
    std::vector<std::int64_t> uids;
    for (Query query(players_); query.Next();) uids.push_back(query.Number(0));
    return uids;
}

std::string Store::SerializedRoleOf(std::int64_t uid) {
    Query query(roleOf_);
    return query.Bind(uid).Next() ? query.Text(0) : "";
}

std::vector<Store::Result> Store::Results(int leaderboard, int season) {
    std::vector<Result> results;
    Query query(results_);
    for (query.Bind(leaderboard).Bind(season); query.Next();)
        results.push_back({query.Number(0), query.Real(1), query.Number(2)});
    return results;
}

std::string Store::ReadNote(const std::string& name) {
    Query query(note_);
    return query.Bind(name).Next() ? query.Text(0) : "";
}

std::vector<std::string> Store::SerializedGames() {
    std::vector<std::string> states;
    for (Query query(games_); query.Next();) states.push_back(query.Text(0));
    return states;
}

// hasFailed_ is set before anything is tried and cleared only after write has returned. An
// exception from BEGIN or write therefore leaves it set, and each later call throws until Commit
// resets it.
void Store::Write(const std::function<void()>& write) {
    // After an error the transaction may be gone, and later records would be saved without the earlier ones.
    if (std::exchange(hasFailed_, true)) throw std::runtime_error("league.db: an earlier record was not kept");
    if (!hasBegun_ && !Execute(file_.get(), "BEGIN")) ThrowDatabaseError(file_.get());
    hasBegun_ = true;
    write();
    hasFailed_ = false;
}

void Store::Save(const Account& account) {
    Write([&] {
        Query query(saveAccount_);
        // Six values in the order of the columns in saveAccount_. The login hash has an effect
        // only when the account is new.
        query.Bind(account.uid).Bind(account.loginHash).Bind(account.name).Bind(account.loginDays);
        query.Bind(account.role).Bind(account.records).Next();
    });
}

void Store::DisableAccount(std::int64_t uid) {
    Write([&] {
        Query query(disableAccount_);
        query.Bind(uid).Next();
    });
}

void Store::SaveResult(int leaderboard, int season, const Result& result) {
    Write([&] {
        Query query(saveResult_);
        query.Bind(leaderboard).Bind(season).Bind(result.uid).Bind(result.record).Bind(result.reachedAt).Next();
    });
}

void Store::DropResults(int leaderboard, int season) {
    Write([&] {
        Query query(dropResults_);
        query.Bind(leaderboard).Bind(season).Next();
    });
}

void Store::SaveNote(const std::string& name, const std::string& text) {
    Write([&] {
        Query query(saveNote_);
        query.Bind(name).Bind(text).Next();
    });
}

void Store::SaveGame(std::int64_t id, const std::string& state) {
    Write([&] {
        // dropGame_ has a single parameter, so the state is bound for saveGame_ only.
        Query query(state.empty() ? dropGame_ : saveGame_);
        query.Bind(id);
        if (!state.empty()) query.Bind(state);
        query.Next();
    });
}

bool Store::Commit() {
    // Without any change since the last Commit there is nothing to do, and the result is true.
    // After a failed write, COMMIT is not tried, so that no part of the changes is kept alone.
    const bool isCommitted = !hasFailed_ && (!hasBegun_ || Execute(file_.get(), "COMMIT"));
    // After some errors, such as a full disk, SQLite may have rolled back by itself. Autocommit is
    // then on again, and there is nothing left to roll back.
    if (!isCommitted && !sqlite3_get_autocommit(file_.get())) Execute(file_.get(), "ROLLBACK");
    hasBegun_ = hasFailed_ = false;
    return isCommitted;
}

// This is saved like any other note and needs a Commit; until then, a restart would report the
// restored backup again.
void Store::ClearRestoredBackupTime() { SaveNote(kBackupTimeNoteName, ""); }

// ── the backup ──

// The new backup replaces the older one only when it is complete and on the disk. If the disk is full or the program
// ends before that, the older one stays, and the next call deletes the unfinished one.
bool Store::BackUp(std::int64_t now) {
    const std::string newBackupPath = path_ + ".new";
    Disk& disk = Files::TheDisk();
    const auto executeFormatted = [](sqlite3* file, const char* sql, auto... values) {
        // %Q puts the text in quotes and doubles the apostrophes in it, so a folder named a'b does
        // not end the SQL string early.
        const std::unique_ptr<char, void (*)(void*)> text(sqlite3_mprintf(sql, values...), &sqlite3_free);
        return Execute(file, text.get());
    };
    // First move the content of the write-ahead log into the file itself. If a part of the log were damaged later,
    // SQLite would ignore it without an error, and the file would then be older than its backup.
    bool isComplete = Execute(file_.get(), "PRAGMA wal_checkpoint(TRUNCATE); PRAGMA synchronous = OFF") &&
                      disk.Delete(newBackupPath) &&
                      executeFormatted(file_.get(), "VACUUM INTO %Q", newBackupPath.c_str());
    // This comes first in the condition so that it runs even when the copy has failed. Otherwise
    // later commits would no longer wait for the disk.
    isComplete = Execute(file_.get(), "PRAGMA synchronous = FULL") && isComplete;
    if (isComplete) {
        sqlite3* file = nullptr;
        isComplete = sqlite3_open_v2(newBackupPath.c_str(), &file, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK;
        // Closes the copy at the end of this block, before it is renamed. The name of the note is
        // cast to a blob below because ReadNote looks for a blob and would not find a text.
        const std::unique_ptr<sqlite3, Closer> backup(file);
        // Adds the time of the backup. With these settings, SQLite also waits until all of it is on the disk, and only
        // once.
        isComplete = isComplete && executeFormatted(file,
                                                    "PRAGMA journal_mode = OFF; PRAGMA synchronous = FULL;"
                                                    "REPLACE INTO note VALUES (CAST(%Q AS BLOB), '%lld')",
                                                    kBackupTimeNoteName, static_cast<long long>(now));
    }
    if (!isComplete || !disk.Rename(newBackupPath, backupPath_)) {
        disk.Delete(newBackupPath);
        return false;
    }
    // The new name is sure to survive a power cut only when the folder, too, is on the disk.
    return disk.FlushFolder(std::filesystem::path(path_).parent_path());
}

// Reads the backup through a connection of its own and cannot change it, so the league's file and
// its open transaction are not touched.
std::optional<Account> Store::FindInDatabaseBackup(std::int64_t uid) {
    sqlite3* file = nullptr;
    const bool isOpen = sqlite3_open_v2(backupPath_.c_str(), &file, SQLITE_OPEN_READONLY, nullptr) == SQLITE_OK;
    const std::unique_ptr<sqlite3, Closer> backup(file);
    if (!isOpen) return {};
    try {
        const Statement byUid = Prepare(file, (std::string(kSelectAccount) + "WHERE uid = ?").c_str());
        Query query(byUid);
        return ReadAccount(query.Bind(uid));
    } catch (const std::runtime_error&) {
        // A backup that is damaged or has no role column yet is treated as if the account were not
        // in it.
        return {};
    }
}
