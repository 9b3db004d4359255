// The data that our own services save, one JSON file each. The files have a folder of their own, apart from the saves,
// so that purchases survive a new game.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

namespace ServiceFile {
// When the file is damaged, the version before it is read. Returns an empty object when there is no file, or no intact
// version. A file that lacks a member of `sample`, or has another type there, counts as damaged. In the sample the
// first entry of a list stands for all entries, and the member "*" for all members.
nlohmann::json Read(const std::string& name, const nlohmann::json& sample);
nlohmann::json Read(const std::string& name);  // accepts any object
// True: the new file is safely on the disk, and others may be told of the change. False: the old file is unchanged.
bool Write(const std::string& name, const nlohmann::json& content);
}  // namespace ServiceFile
