#include "services/ServiceFile.h"

#include <nlohmann/json.hpp>

#include "core/GolfDebug.h"
#include "data/save/SaveFiles.h"
#include "engine/base/Files.h"

namespace {
std::string Folder() { return Files::DataFolder() + "/Services"; }
std::string FileName(const std::string& name) { return name + ".dat"; }
}  // namespace

nlohmann::json ServiceFile::Read(const std::string& name) {
    const std::string path = Folder() + "/" + FileName(name);
    SaveFiles::FinishBrokenOff(Folder());
    for (const std::string& file : {path, path + ".old"}) {
        const auto text = Files::Read(file);
        if (!text && !Files::TheDisk().Exists(file)) break;
        auto json = nlohmann::json::parse(text.value_or(""), nullptr, false);
        if (json.is_object()) return json;
        GolfDebug::LogError("ServiceFile , Read , ", file, " is damaged");
        SaveFiles::SetDamaged(Folder(), FileName(name));
    }
    return nlohmann::json::object();
}

bool ServiceFile::Write(const std::string& name, const nlohmann::json& content) {
    return SaveFiles::Write(Folder(), FileName(name), content.dump(1));
}
