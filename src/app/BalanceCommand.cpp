// ./play --balance N: plays N careers on all cores and compares them with the bands of content/balance.csv.
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "app/Careers.h"
#include "app/CommandLine.h"
#include "career/console/AutoPlayer.h"
#include "career/console/Balance.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "data/conf/ConfConst.h"
#include "data/save/RecordUtil.h"
#include "engine/base/Files.h"
#include "engine/base/WorkQueue.h"

namespace {
constexpr int kIdle = 10;  // one idle career for so many sensible ones

std::vector<BalanceValue> PlayCareer(PlayerManner manner) {
    const auto count = static_cast<int>(std::size(ConfConst::INIT_TEAMS));
    GameLogic::Role().CreateRole("Test", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::US,
                                 ConfConst::INIT_TEAMS[Utility::GetRandomInt(0, count - 1)]);
    AutoPlayer player(manner);
    CareerLog log;
    double waited = 0;
    while (player.Next(waited) != GameState::END) {
        log.AddStep(waited);
        player.TendTheGolfer();
        WorkQueue::RunFrame();
    }
    return Measure(log.Seasons(), manner == PlayerManner::idle ? "idle" : "career");
}

// In a process of its own: the managers are single, and each career begins with everything as new.
pid_t StartCareer(int number, std::uint64_t seed, PlayerManner manner, const std::string& folder) {
    const pid_t process = fork();
    if (process != 0) return process;
    const std::string own = folder + "/" + std::to_string(number);
    Files::TheDisk().MakeFolder(own);
    Files::SetDataFolder(own);
    RecordUtil::LocalSaveEnable = false;  // nobody will go on with these careers
    RandUtil::SeedAll(seed);
    std::ofstream file(own + "/values");
    for (const auto& [of, key, measure, value] : PlayCareer(manner)) {
        file << of << ' ' << key << ' ' << measure << ' ' << value << '\n';
    }
    file.close();
    _exit(file ? 0 : 1);
}

int Number(const Arguments& arguments, const char* option, int otherwise) {
    int number = otherwise;
    const auto text = arguments.Value(option);
    if (text && (!TryParse(*text, number) || number < 0)) {
        fmt::print(stderr, "\"{}\" is no number for {}.\n", *text, option);
        std::exit(1);
    }
    return number;
}
}  // namespace

std::vector<BalanceValue> PlayCareers(int sensible, int idle, std::uint64_t seed, int jobs, const CareerFolder& folder,
                                      int& failed) {
    const int all = sensible + idle;
    int running = 0;
    const auto waitForOne = [&] {
        int status = 0;
        wait(&status);
        failed += status != 0;
        --running;
    };
    for (int i = 0; i < all; ++i) {
        if (running == jobs) waitForOne();
        const PlayerManner manner = i < sensible ? PlayerManner::sensible : PlayerManner::idle;
        StartCareer(i, seed + static_cast<std::uint64_t>(i), manner, folder.Path());
        ++running;
    }
    while (running > 0) waitForOne();

    std::vector<BalanceValue> values;
    for (int i = 0; i < all; ++i) {
        std::ifstream file(folder.Path() + "/" + std::to_string(i) + "/values");
        for (BalanceValue v; file >> v.of >> v.key >> v.measure >> v.value;) values.push_back(v);
    }
    return values;
}

int BalanceCommand(const Arguments& arguments) {
    const int careers = Number(arguments, "--balance", 200);
    const int seed = Number(arguments, "--seed", 1);
    const int jobs = std::max(1, Number(arguments, "--jobs", static_cast<int>(std::thread::hardware_concurrency())));
    const auto bands = Files::Read("content/balance.csv");
    if (!bands) {
        fmt::print(stderr, "There is no content/balance.csv here.\n");
        return 1;
    }
    const CareerFolder folder(std::nullopt);
    if (!StartCareers(folder.Path(), static_cast<std::uint64_t>(seed))) return 1;

    int failed = 0;
    const auto values = PlayCareers(careers, careers / kIdle, static_cast<std::uint64_t>(seed), jobs, folder, failed);
    const bool good =
        PrintBalance(ReadBands(*bands), values, [](const std::string& line) { fmt::print("{}\n", line); });
    if (failed > 0) fmt::print("{} careers broke off\n", failed);
    return good && failed == 0 ? 0 : 1;
}
