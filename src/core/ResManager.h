// Loads resources by path. A missing one is returned as null, with a warning in the log.
//     ResManager::Load<SoundClip>("Audio/Sound/hit")
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Resources.h"
#include "engine/scene/Sound.h"

// How a type of resource is loaded. Other folders add specialisations for their types.
template <class T>
struct ResourceLoader;

template <>
struct ResourceLoader<std::string> {
    static constexpr ResourceKind kKind = ResourceKind::Text;
    static std::shared_ptr<const std::string> Load(const std::string& path) { return Resources::Text(path); }
};

template <>
struct ResourceLoader<SoundClip> {
    static constexpr ResourceKind kKind = ResourceKind::Sound;
    static SoundClipPtr Load(const std::string& path) { return Sounds::Load(path); }
};

class ResManager {
public:
    template <class T>
    static std::shared_ptr<const T> Load(const std::string& path) {
        if (LogIfPathBlank(path)) return nullptr;
        auto resource = ResourceLoader<T>::Load(path);
        if (!resource) LogMissingResource(path);
        return resource;
    }

    // All resources of a folder, sorted by name.
    template <class T>
    static std::vector<std::shared_ptr<const T>> LoadAll(const std::string& path) {
        std::vector<std::shared_ptr<const T>> resources;
        if (LogIfPathBlank(path)) return resources;
        const std::string folder = path.ends_with('/') ? path : path + "/";
        for (const std::string& name : Resources::List(folder, ResourceLoader<T>::kKind)) {
            if (auto resource = ResourceLoader<T>::Load(folder + name)) resources.push_back(std::move(resource));
        }
        if (resources.empty()) LogEmptyFolder(path);
        return resources;
    }

private:
    static bool LogIfPathBlank(const std::string& path);  // returns true when it has logged a warning
    static void LogMissingResource(const std::string& path);
    static void LogEmptyFolder(const std::string& path);
};
