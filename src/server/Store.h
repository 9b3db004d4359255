// The server's players on the disk: one SQLite file, league.db. What Commit has taken survives a kill at any moment.
// Beside it lies league.db.old, a copy that takes the place of a damaged file.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

struct Account {
    std::int64_t uid = 0;
    std::string login;    // a digest; the account's own id is kept nowhere
    std::string name;     // in small letters: no two players may differ by letter case alone
    int days = 0;         // on which he has signed in
    std::string role;     // how others see him
    std::string records;  // a kept::Player
};

class Store {
public:
    // Throws std::runtime_error with one clear line when another server has the file or the folder cannot be written,
    // and when there is no room for the copy: nobody starts anew for that.
    explicit Store(const std::string& folder);
    ~Store();
    Store(const Store&) = delete;
    Store& operator=(const Store&) = delete;

    // The file could not be read, nor was there a copy: it was put aside as league.db.bad, and a new one begun.
    bool IsNew() const { return isNew_; }
    // When the copy was made that stands in for the file, in Unix milliseconds; 0 for none. It does until SaveAsOwn.
    std::int64_t CopiedAt() const { return copiedAt_; }

    std::optional<Account> Find(std::int64_t uid);
    std::optional<Account> FindLogin(const std::string& login);
    bool IsNameTaken(const std::string& name);
    std::int64_t LastUid();               // 0 without any
    std::vector<std::int64_t> Players();  // but those that were put aside
    std::optional<Account> FindInCopy(std::int64_t uid);

    std::string RoleOf(std::int64_t uid);  // blank for nobody
    std::vector<std::string> Games();      // that were being played
    struct Result {
        std::int64_t uid = 0;
        double record = 0;       // the greater, the better
        std::int64_t since = 0;  // when it was reached
    };
    std::vector<Result> Results(int board, int season);
    std::string Note(const std::string& name);  // blank for none

    // These count only with the Commit that follows, and throw when the disk refuses.
    void PutAside(std::int64_t uid);  // nobody logs in to it any more, but it stays in the file
    void Save(const Account& account);
    void SaveGame(std::int64_t id, const std::string& state);  // blank: it is over and forgotten
    void SaveResult(int board, int season, const Result& result);
    void DropResults(int board, int season);
    void SaveNote(const std::string& name, const std::string& text);
    void SaveAsOwn();  // a copy is the file from here on
    bool Commit();     // false: nothing since the last one was kept

    // Makes the copy anew, after a Commit. False: the older one stays.
    bool Copy(std::int64_t now);

private:
    struct End {
        void operator()(sqlite3* file) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    class Query;
    using Statement = std::unique_ptr<sqlite3_stmt, End>;

    bool Open();  // false for a damaged file
    void PutFileAside() const;
    bool TakeCopy() const;  // false for none
    Statement Prepare(const char* sql);
    static Statement Prepare(sqlite3* file, const char* sql);
    static std::optional<Account> Read(Query& query);
    void Write(const std::function<void()>& write);

    const std::string path_, copy_;
    std::unique_ptr<sqlite3, End> file_;
    Statement byUid_, byLogin_, byName_, lastUid_, players_, save_, putAside_, roleOf_, games_, saveGame_, dropGame_,
        results_, saveResult_, dropResults_, note_, saveNote_;
    bool isNew_ = false;
    std::int64_t copiedAt_ = 0;
    bool open_ = false, broken_ = false;  // the present transaction
};
