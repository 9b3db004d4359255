// The league's players, games, results and notes in one SQLite file, league.db. What Commit has saved survives a kill
// at any moment. Its backup beside it, league.db.old, replaces a damaged file.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

struct Account {
    std::int64_t uid = 0;
    std::string loginHash;  // a hash of the account id, which itself is not stored
    std::string name;       // normalized by NormalizedName; unique, whatever its letter case
    int loginDays = 0;      // number of days with a login
    std::string role;       // the public profile, a proto::Role
    std::string records;    // a stored::Player
};

class Store {
public:
    // Throws std::runtime_error with a one-line message when another server uses the file or it cannot be opened. Also
    // when the file is damaged and its backup cannot be read or restored: otherwise everybody would start over.
    explicit Store(const std::string& folder);
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    // True when the file was damaged and there was no usable backup. The damaged file is now league.db.bad.
    bool IsNew() const { return isNew_; }
    // If the file was damaged and the backup has replaced it: when that was made, in Unix milliseconds. Otherwise 0.
    // ClearRestoredBackupTime sets it to 0 from the next start on.
    std::int64_t RestoredBackupTime() const { return restoredBackupTime_; }

    std::optional<Account> Find(std::int64_t uid);
    std::optional<Account> FindByLoginHash(const std::string& loginHash);
    bool IsNameTaken(const std::string& name);
    std::int64_t HighestUid();               // 0: there are no players
    std::vector<std::int64_t> PlayerUids();  // without disabled accounts
    std::optional<Account> FindInDatabaseBackup(std::int64_t uid);

    std::string SerializedRoleOf(std::int64_t uid);  // empty for an unknown player
    // The states of all games, including finished ones that are not deleted yet.
    std::vector<std::string> SerializedGames();
    struct Result {
        std::int64_t uid = 0;
        double record = 0;           // the greater, the better
        std::int64_t reachedAt = 0;  // Unix milliseconds
    };
    std::vector<Result> Results(int leaderboard, int season);
    std::string ReadNote(const std::string& name);  // empty if there is none

    // These take effect with the next Commit, and throw when the database cannot be written.
    void DisableAccount(std::int64_t uid);  // the account stays in the file, but nobody can log in to it
    void Save(const Account& account);
    void SaveGame(std::int64_t id, const std::string& state);  // an empty state deletes the game
    void SaveResult(int leaderboard, int season, const Result& result);
    void DropResults(int leaderboard, int season);
    void SaveNote(const std::string& name, const std::string& text);
    void ClearRestoredBackupTime();
    bool Commit();  // false: all changes since the last Commit are lost

    // Replaces the backup with a new one; call it after a Commit. False: it failed, and the older one stays.
    bool BackUp(std::int64_t now);

private:
    struct Closer {
        void operator()(sqlite3* file) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    class Query;
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    bool Open();  // false for a damaged file
    void RenameDamagedFile() const;
    bool RestoreBackup() const;  // false: there is no backup
    Statement Prepare(const char* sql);
    static Statement Prepare(sqlite3* file, const char* sql);
    static std::optional<Account> ReadAccount(Query& query);
    void Write(const std::function<void()>& write);

    const std::string path_, backupPath_;
    std::unique_ptr<sqlite3, Closer> file_;
    Statement byUid_, byLoginHash_, byName_, highestUid_, players_, saveAccount_, disableAccount_, roleOf_, games_,
        saveGame_, dropGame_, results_, saveResult_, dropResults_, note_, saveNote_;
    bool isNew_ = false;
    std::int64_t restoredBackupTime_ = 0;
    bool hasBegun_ = false, hasFailed_ = false;  // state of the current database transaction
};
