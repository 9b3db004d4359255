// A disk in memory whose power can be cut before any step. Files then lose at least half of what was written since
// their last flush, and the folder may lose its latest changes, the last ones first.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/base/Files.h"

struct PowerCut {};

class PowerCutDisk : public Disk {
public:
    int stepsUntilPowerCut = -1;  // steps until the power is cut; -1: never
    bool isFull = false;          // new files stay empty, but renames and deletions work
    int writesUntilFailure = -1;  // writes until the one that fails; -1: none
    int writeCount = 0;

    // If the power were cut now, the folder could be left in any of this many states.
    std::size_t OutcomeCount() const { return folder_.size(); }
    void Restart(std::size_t outcome) {
        folder_ = {folder_[outcome]};
        for (auto& [path, file] : folder_[0])
            file = std::make_shared<File>(File{file->flushedBytes, file->flushedBytes});
        stepsUntilPowerCut = -1;
    }
    // Returns only the .dat files: no copies, leftovers or commit files.
    std::map<std::string, std::string> Saves() const {
        std::map<std::string, std::string> saves;
        for (const auto& [path, file] : folder_.back()) {
            if (path.ends_with(".dat")) saves[path.substr(path.find_last_of('/') + 1)] = file->bytes;
        }
        return saves;
    }

    FileState Read(const std::string& path, std::string& bytes) override {
        const auto found = folder_.back().find(path);
        if (found == folder_.back().end()) return FileState::Missing;
        bytes = found->second->bytes;
        return FileState::Read;
    }
    bool Write(const std::string& path, std::string_view bytes, bool flush) override {
        CountStep();
        if (isFull) ChangeFolder([&](Folder& folder) { folder[path] = std::make_shared<File>(); });
        if (isFull || (writesUntilFailure >= 0 && writesUntilFailure-- == 0)) return false;
        ++writeCount;
        if (!folder_.back().contains(path))
            ChangeFolder([&](Folder& folder) { folder[path] = std::make_shared<File>(); });
        File& file = *folder_.back()[path];
        file.bytes = bytes;
        file.flushedBytes = bytes.substr(0, bytes.size() / 2);
        CountStep();
        if (flush) file.flushedBytes = bytes;
        return true;
    }
    std::int64_t Append(const std::string& path, std::string_view bytes) override {
        if (!folder_.back().contains(path))
            ChangeFolder([&](Folder& folder) { folder[path] = std::make_shared<File>(); });
        std::string& file = folder_.back()[path]->bytes;
        file += bytes;
        return static_cast<std::int64_t>(file.size());
    }
    bool Rename(const std::string& from, const std::string& to) override {
        CountStep();
        if (!folder_.back().contains(from)) return false;
        ChangeFolder([&](Folder& folder) {
            folder[to] = folder[from];
            folder.erase(from);
        });
        return true;
    }
    bool Delete(const std::string& path) override {
        if (!folder_.back().contains(path)) return true;
        CountStep();
        ChangeFolder([&](Folder& folder) { folder.erase(path); });
        return true;
    }
    bool Exists(const std::string& path) override { return folder_.back().contains(path); }
    std::vector<std::string> List(const std::string& folder) override {
        std::vector<std::string> names;
        for (const auto& [path, file] : folder_.back()) {
            if (path.starts_with(folder + "/")) names.push_back(path.substr(folder.size() + 1));
        }
        return names;
    }
    bool MakeFolder(const std::string&) override { return true; }
    bool DeleteFolder(const std::string&) override { return false; }
    bool FlushFolder(const std::string&) override {
        CountStep();
        folder_.erase(folder_.begin(), folder_.end() - 1);
        return true;
    }

private:
    struct File {
        std::string bytes, flushedBytes;
    };
    using Folder = std::map<std::string, std::shared_ptr<File>>;

    void CountStep() {
        if (stepsUntilPowerCut == 0) throw PowerCut();
        if (stepsUntilPowerCut > 0) --stepsUntilPowerCut;
    }
    template <class Work>
    void ChangeFolder(const Work& change) {
        Folder next = folder_.back();
        change(next);
        folder_.push_back(std::move(next));
    }

    std::vector<Folder> folder_{1};  // the flushed state, then the state after each later change
};
