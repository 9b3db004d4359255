/*
 * Stores JSON objects as files in the services folder through SaveFiles, which also looks after
 * interrupted and damaged saves. Reading tries the current file, then the ".old" one, and accepts
 * the first whose structure fits the sample.
 */
#include "services/ServiceFile.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/GolfDebug.h"
#include "data/save/SaveFiles.h"
#include "engine/base/Files.h"

using nlohmann::json;

namespace {
std::string ServicesFolder() { return Files::DataFolder() + "/Services"; }
std::string FileName(const std::string& name) { return name + ".dat"; }

bool HasSameStructure(const json& value, const json& sample) {
    // Tested before the types are compared, because the JSON library has separate types for signed
    // and unsigned integers: a saved 5 must match a sample of either kind.
    if (sample.is_number_integer()) return value.is_number_integer();
    if (value.type() != sample.type()) return false;
    // An empty list passes. Otherwise the sample's list needs an entry, since front() is read.
    if (sample.is_array())
        return std::ranges::all_of(value, [&](const json& entry) { return HasSameStructure(entry, sample.front()); });
    if (!sample.is_object()) return true;
    if (const auto entrySample = sample.find("*"); entrySample != sample.end())
        return std::ranges::all_of(value, [&](const json& entry) { return HasSameStructure(entry, *entrySample); });
    // Members that the sample doesn't name are ignored: {"a":1,"b":2} fits the sample {"a":0}.
    return std::ranges::all_of(sample.items(), [&](const auto& expected) {
        const auto found = value.find(expected.key());
        return found != value.end() && HasSameStructure(*found, expected.value());
    });
}
}  // namespace

nlohmann::json ServiceFile::Read(const std::string& name, const json& sample) {
    const std::string path = ServicesFolder() + "/" + FileName(name);
    SaveFiles::FinishInterruptedSaves(ServicesFolder());
    for (const std::string& file : {path, path + ".old"}) {
        const auto text = Files::Read(file);
        // A missing file ends the search and isn't damage. One that exists but can't be read goes
        // on as empty text, which fails to parse and counts as damaged.
        if (!text && !Files::TheDisk().Exists(file)) break;
        json content = json::parse(text.value_or(""), nullptr, false);
        if (HasSameStructure(content, sample)) return content;
        GolfDebug::LogError("ServiceFile , Read , ", file, " is damaged");
        SaveFiles::MarkDamaged(ServicesFolder(), FileName(name));
    }
    return json::object();
}

json ServiceFile::Read(const std::string& name) { return Read(name, json::object()); }

bool ServiceFile::Write(const std::string& name, const json& content) {
    return SaveFiles::Write(ServicesFolder(), FileName(name), content.dump(1));
}
