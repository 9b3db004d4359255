// Careers without a window: what the commands that play them share.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The folder of a run's saves; without a name one that goes with the run.
class CareerFolder {
public:
    explicit CareerFolder(const std::optional<std::string>& path);
    ~CareerFolder();
    CareerFolder(const CareerFolder&) = delete;
    CareerFolder& operator=(const CareerFolder&) = delete;
    const std::string& Path() const { return path_; }

private:
    std::string path_;
    bool temporary_;
};

// Managers, texts, tables and the folder's records, all at once; the golfer played last plays on. Clocks stand still
// from now on and begin at a fixed day, or where the folder's last run ended. False when the folder is of no use.
bool StartCareers(const std::string& folder, std::uint64_t seed);

struct BalanceValue;
// So many players of each kind with their whole careers, `jobs` at a time, each in a process of its own and with the
// next seed; the result does not depend on `jobs`. After StartCareers. `failed` counts players who broke off.
std::vector<BalanceValue> PlayCareers(int ofEach, std::uint64_t seed, int jobs, const CareerFolder& folder,
                                      int& failed);
