#include "engine/base/Resources.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/base/Files.h"

namespace {
const std::vector<std::string>& FileExtensions(ResourceKind kind) {
    static const std::vector<std::string> extensions[] = {
        {".csv", ".txt", ".json", ".bytes"}, {".png"}, {".atlas"}, {".wav"}, {".xml"}};
    return extensions[static_cast<int>(kind)];
}

// The build puts pictures, sounds and fonts into `assets` beside the program (tests and benchmarks may lie one folder
// deeper). All other files are in the source tree, some folders above. All are searched from the program's own path, so
// the current folder does not matter.
std::vector<std::string> FindDefaultRoots() {
    using std::filesystem::path;
    std::error_code ignored;
    const path program = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
    const path buildFolder = std::filesystem::exists(program / "assets", ignored) ? program : program.parent_path();
    std::vector<std::string> roots = {buildFolder / "assets"};
    for (path parent = buildFolder; parent.has_relative_path() && roots.size() < 2;) {
        parent = parent.parent_path();
        if (std::filesystem::exists(parent / "assets/Config", ignored)) roots.push_back(parent / "assets");
    }
    return roots;
}

std::vector<std::string>& TheRoots() {
    static std::vector<std::string>& roots = *new std::vector<std::string>(FindDefaultRoots());
    return roots;
}

// Whether a path leaves the assets. Paths can contain names from tables and servers, so they are not trusted.
bool IsOutsideAssets(const std::string& path) {
    return path.empty() || path.front() == '/' || path.find('\0') != path.npos ||
           ("/" + path + "/").find("/../") != std::string::npos;
}
}  // namespace

std::string Resources::Find(const std::string& path, ResourceKind kind) {
    if (IsOutsideAssets(path)) return {};
    for (const auto& root : TheRoots()) {
        for (const auto& extension : FileExtensions(kind)) {
            std::string file = root + "/" + path + extension;
            if (Files::RealDisk().Exists(file)) return file;
        }
    }
    return {};
}

std::shared_ptr<const std::string> Resources::Text(const std::string& path) {
    const std::string file = Find(path, ResourceKind::Text);
    auto bytes = std::make_shared<std::string>();
    if (file.empty() || Files::RealDisk().Read(file, *bytes) != FileState::Read) return nullptr;
    return bytes;
}

std::vector<std::string> Resources::List(const std::string& folder, ResourceKind kind) {
    if (IsOutsideAssets(folder)) return {};
    std::set<std::string> names;
    for (const auto& root : TheRoots()) {
        for (const auto& name : Files::RealDisk().List(root + "/" + folder)) {
            for (const auto& extension : FileExtensions(kind)) {
                if (name.ends_with(extension)) names.insert(name.substr(0, name.size() - extension.size()));
            }
        }
    }
    return {names.begin(), names.end()};
}

void Resources::SetRoots(std::vector<std::string> roots) { TheRoots() = std::move(roots); }
const std::vector<std::string>& Resources::Roots() { return TheRoots(); }
