// Shared by the commands that play careers without a window.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/TemporaryFolder.h"

// The folder for the saves of a run. Without a path it is a temporary one, deleted at the end of the run.
class CareerFolder {
public:
    explicit CareerFolder(const std::optional<std::string>& path);
    const std::string& Path() const { return path_; }

private:
    std::optional<TemporaryFolder> temporaryFolder_;
    std::string path_;
};

// Starts the managers and loads texts, tables and the saves in the folder; the golfer who was played last continues.
// From here on clocks move only when the program moves them. They begin at a fixed day, or where the folder's last run
// ended. Returns false when the folder can't be written or another game uses it.
bool StartGameWithoutWindow(const std::string& folder, std::uint64_t seed);

struct BalanceValue;
// Plays whole careers: `playersPerKind` players of each kind, `jobs` at a time, each in a process of its own and with
// the next seed. The result does not depend on `jobs`. Call StartGameWithoutWindow first. `failed` counts players whose
// process failed.
std::vector<BalanceValue> PlayCareers(int playersPerKind, std::uint64_t seed, int jobs, const CareerFolder& folder,
                                      int& failed);
