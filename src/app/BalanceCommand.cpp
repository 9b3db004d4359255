// ./play --balance N: plays the careers of careless, sensible and keen players, N of each, and checks them against the
// ranges in content/balance.csv.
#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <sstream>
#include <thread>

#include "app/Careers.h"
#include "app/Commands.h"
#include "career/console/AutoPlayer.h"
#include "career/console/Balance.h"
#include "core/RandUtil.h"
#include "data/conf/ConfConst.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "engine/base/Files.h"
#include "engine/base/WorkQueue.h"

namespace {
// These careers are played in too few days to get all clubs to step 10, which the celebrity cup requires. So every
// tenth golfer starts with such clubs.
bool HasUpgradedClubs(int number) { return number % 10 == 9; }

std::vector<BalanceValue> PlayCareer(PlayerKind kind, const std::string& who) {
    const auto count = static_cast<int>(std::size(ConfConst::INIT_TEAMS));
    GameLogic::Role().CreateRole("Test", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::US,
                                 ConfConst::INIT_TEAMS[Utility::GetRandomInt(0, count - 1)]);
    AutoPlayer player(kind);
    CareerLog log;
    double waited = 0;
    while (player.Next(waited) != GameState::END) {
        log.AddCareerStep(waited);
        player.ManageGolfer();
        WorkQueue::RunFrame();
    }
    return MeasureCareer(log.Seasons(), who);
}

// Sensible and keen players who begin without these clubs play a second career. It differs from the first, as the
// account keeps its clubs and counts its careers.
std::vector<BalanceValue> PlayCareersOfAccount(PlayerKind kind, bool hasClubs) {
    const std::string who(EnumName(kind));
    if (hasClubs) {
        for (auto& [id, club] : FastLink::GameData().golfShaft.allShaft) {
            club.starCount2 = ConfConst::CELEBRITY_JION_SHAFT_LEVEL;
        }
        return PlayCareer(kind, who + "Clubs");
    }
    auto values = PlayCareer(kind, who);
    if (kind != PlayerKind::careless) {
        const auto second = PlayCareer(kind, who + "Second");
        values.insert(values.end(), second.begin(), second.end());
    }
    return values;
}

// Plays in a process of its own, since managers are singletons and each player has to start with new ones.
pid_t StartPlayerProcess(int number, std::uint64_t seed, PlayerKind kind, const std::string& folder) {
    const pid_t process = fork();
    if (process != 0) return process;
    const std::string own = folder + "/" + std::to_string(number);
    Files::TheDisk().MakeFolder(own);
    Files::SetDataFolder(own);
    RecordUtil::LocalSaveEnable = false;  // nothing is saved, as nobody will continue these careers
    RandUtil::SeedAll(seed);
    std::ofstream file(own + "/values");
    for (const auto& [of, key, measure, value] : PlayCareersOfAccount(kind, HasUpgradedClubs(number))) {
        file << of << ' ' << key << ' ' << measure << ' ' << value << '\n';
    }
    file.close();
    _exit(file ? 0 : 1);
}
}  // namespace

std::vector<BalanceValue> PlayCareers(int playersPerKind, std::uint64_t seed, int jobs, const CareerFolder& folder,
                                      int& failed) {
    const auto kinds = EnumList<PlayerKind>();
    const int all = playersPerKind * static_cast<int>(kinds.size());
    int running = 0;
    const auto waitForOne = [&] {
        int status = 0;
        wait(&status);
        failed += status != 0;
        --running;
    };
    for (int i = 0; i < all; ++i) {
        if (running == jobs) waitForOne();
        const auto kind = static_cast<PlayerKind>(kinds[i % kinds.size()].value);
        const pid_t started = StartPlayerProcess(i, seed + static_cast<std::uint64_t>(i), kind, folder.Path());
        ++(started > 0 ? running : failed);
    }
    while (running > 0) waitForOne();

    std::vector<BalanceValue> values;
    for (int i = 0; i < all; ++i) {
        std::ifstream file(folder.Path() + "/" + std::to_string(i) + "/values");
        for (BalanceValue v; file >> v.of >> v.key >> v.measure >> v.value;) values.push_back(v);
    }
    const auto targets = MeasureUnreachableTargets(values);
    values.insert(values.end(), targets.begin(), targets.end());
    return values;
}

int BalanceCommand(const Arguments& arguments) {
    const auto careers = static_cast<int>(arguments.Number("--balance").value_or(200));
    const std::uint64_t seed = arguments.Number("--seed").value_or(1);
    const auto jobs = static_cast<int>(arguments.Number("--jobs").value_or(std::thread::hardware_concurrency()));
    const auto bands = Files::Read("content/balance.csv");
    if (!bands) return Fail("content/balance.csv cannot be read: start this in the project's folder.");
    const CareerFolder folder(std::nullopt);
    if (!StartGameWithoutWindow(folder.Path(), seed))
        return Fail("The folder " + folder.Path() + " cannot be written.");

    int failed = 0;
    const auto values = PlayCareers(careers, seed, std::max(jobs, 1), folder, failed);
    const bool good =
        PrintAndCheckBalance(ReadBands(*bands), values, [](const std::string& line) { fmt::print("{}\n", line); });
    if (failed > 0) fmt::print("The careers of {} players ended with an error.\n", failed);
    return good && failed == 0 ? 0 : 1;
}
