// Reads, writes and deletes single records in the save folder. `dir` is a subfolder; for all of the game's files it is
// empty.
#pragma once

#include <memory>
#include <string>

namespace RecordUtil {
extern bool LocalSaveEnable;  // false: records are not written

std::string MakeDirPath(const std::string& dir);
std::string MakeFileDirPath(const std::string& dir, const std::string& fileName);

enum class Source {
    None,  // there is no such file
    File,  // the file itself, or a newer save of it that is not written yet
    // The file is damaged, so its copy, which is the save before it, was read. The next save renames the damaged file
    // to .bad. Also used for an account that could only be read without its diamonds, from the file or the copy.
    Copy,
    Unreadable,  // the file is damaged, and its copy is damaged or missing
};
template <class Record>
struct LoadResult {
    Source source = Source::None;
    std::shared_ptr<Record> record;  // null if none could be read
};

// `Record` is GameData, RoleMiniData or RoleData.
template <class Record>
LoadResult<Record> LoadData(const std::string& dir, const std::string& file);
template <class Record>
bool SaveData(const std::string& dir, const std::string& file, const Record& data);

// True if the file is gone, even if it never existed.
bool DeleteFile(const std::string& dir, const std::string& fileName);
bool CreateDirectory(const std::string& dirName);
bool CreateFile(const std::string& fileName);
bool DeleteDir(const std::string& dirName);
}  // namespace RecordUtil
