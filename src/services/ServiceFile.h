// What our own services keep, one JSON file each: beside the saves and not among them, so that a new game finds what
// was paid for.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

namespace ServiceFile {
// An empty object when there is none. A damaged file is read from the copy before it; that is one, too, which lacks
// something that the sample has. A list's first entry stands for all, and so does what an object has under "*".
nlohmann::json Read(const std::string& name, const nlohmann::json& sample);
nlohmann::json Read(const std::string& name);  // with whatever it has
// False: the file is as it was. True: the new one is on the disk, so that others may hear of it.
bool Write(const std::string& name, const nlohmann::json& content);
}  // namespace ServiceFile
