// The data that the local services save, one JSON file each. The files are not in the folder of the saves, so that
// purchases survive a new game.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

namespace ServiceFile {
// Reads a file, or the version before it if the file is damaged. Returns an empty object when there is no file, or no
// intact version. A file that lacks a member of `sample`, or has another type there, counts as damaged. In the sample
// the first entry of a list stands for all entries, and the member "*" for all members.
nlohmann::json Read(const std::string& name, const nlohmann::json& sample);
nlohmann::json Read(const std::string& name);  // accepts a file with any members
// Returns true when the new file is safely on the disk, so that others may be notified. If it returns false, the old
// file is unchanged.
bool Write(const std::string& name, const nlohmann::json& content);
}  // namespace ServiceFile
