// The folder of the save files, and reading and writing one record there. All of the game's files lie in it directly:
// their `dir` is blank.
#pragma once

#include <memory>
#include <string>

namespace RecordUtil {
extern bool LocalSaveEnable;  // off, nothing is written

std::string MakeDirPath(const std::string& dir);
std::string MakeFileDirPath(const std::string& dir, const std::string& fileName);

enum class Source {
    None,        // there is no such file
    File,        // the file itself
    Copy,        // the file is damaged: the save before it was read. It is put aside when the record is saved again
    Unreadable,  // the file is damaged and so is its copy, or there is none
};
template <class Record>
struct Loaded {
    Source source = Source::None;
    std::shared_ptr<Record> record;  // null without a readable one
};

// For GameData, RoleMiniData and RoleData.
template <class Record>
Loaded<Record> LoadData(const std::string& dir, const std::string& file);
template <class Record>
bool SaveData(const std::string& dir, const std::string& file, const Record& data);

bool DeleteFile(const std::string& dir, const std::string& fileName);  // true when it is gone, also when it never was
bool CreateDirectory(const std::string& dirName);
bool CreateFile(const std::string& fileName);
bool DeleteDir(const std::string& dirName);
}  // namespace RecordUtil
