// Read-only files of the game, named by path without extension: "Config/I18N/I18N", "SpriteAtlas/country".
// Files made by the build (pictures, sounds, fonts) are searched before assets/. Missing files are not logged.
#pragma once

#include <memory>
#include <string>
#include <vector>

enum class ResourceKind { Text, Sprite, Atlas, Sound, Template };

namespace Resources {
// The file behind a resource; empty when missing or when the path would leave the folder ("..", a leading "/").
std::string Find(const std::string& path, ResourceKind kind);
// The raw bytes of a text resource; null when missing.
std::shared_ptr<const std::string> Text(const std::string& path);
// Names of all resources of that kind in a folder, without extension, sorted.
std::vector<std::string> List(const std::string& folder, ResourceKind kind);

// Folders to search, first to last. The program starts with the built assets and then assets/.
void SetRoots(std::vector<std::string> roots);
const std::vector<std::string>& Roots();
}  // namespace Resources
