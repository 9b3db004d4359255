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
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/Account.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "engine/base/Files.h"
#include "engine/base/MainThreadQueue.h"
#include "facade/Golfers.h"

namespace {
// The celebrity cup requires all clubs at step 10. Keen players get there at about thirty, the others never, as they
// don't claim rewards. So every tenth golfer starts with such clubs.
bool HasUpgradedClubs(int playerNumber) { return playerNumber % 10 == 9; }

std::vector<BalanceValue> PlayCareer(PlayerKind kind, const std::string& groupName) {
    const auto count = static_cast<int>(std::size(ConfConst::INIT_TEAMS));
    GameLogic::Role().CreateRole("Test", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::US,
                                 ConfConst::INIT_TEAMS[Utility::GetRandomInt(0, count - 1)]);
    AutoPlayer player(kind);
    CareerLog log;
    double waited = 0;
    while (player.Next(waited) != GameState::END) {
        log.AddLatestCareerStep(waited);
        player.ManageGolfer();
        MainThreadQueue::RunFrame();
    }
    return MeasureCareerBalance(log.Seasons(), groupName);
}

// Sensible and keen players who begin without these clubs play a second career. It differs from the first, as the
// account keeps its clubs and counts its careers.
std::vector<BalanceValue> PlayCareersOfPlayer(PlayerKind kind, bool hasClubs) {
    const std::string groupName(EnumName(kind));
    if (hasClubs) {
        for (auto& [id, club] : FastLink::GameData().golfShaft.allShaft) {
            club.starCount2 = ConfConst::CELEBRITY_JION_SHAFT_LEVEL;
        }
        return PlayCareer(kind, groupName + "Clubs");
    }
    auto values = PlayCareer(kind, groupName);
    if (kind != PlayerKind::careless) {
        const auto secondCareer = PlayCareer(kind, groupName + "Second");
        values.insert(values.end(), secondCareer.begin(), secondCareer.end());
    }
    return values;
}

// Plays in a process of its own, since managers are singletons and each player has to start with new ones.
pid_t StartPlayerProcess(int playerNumber, std::uint64_t seed, PlayerKind kind, const std::string& folder) {
    const pid_t process = fork();
    if (process != 0) return process;
    const std::string playerFolder = folder + "/" + std::to_string(playerNumber);
    Files::TheDisk().MakeFolder(playerFolder);
    Files::SetDataFolder(playerFolder);
    RecordUtil::LocalSaveEnable = false;  // nothing is saved, as nobody will continue these careers
    RandUtil::SeedAll(seed);
    std::ofstream file(playerFolder + "/values");
    for (const auto& [group, key, measure, value] : PlayCareersOfPlayer(kind, HasUpgradedClubs(playerNumber))) {
        file << group << ' ' << key << ' ' << measure << ' ' << value << '\n';
    }
    file.close();
    _exit(file ? 0 : 1);
}
}  // namespace

std::vector<BalanceValue> PlayCareers(int playersPerKind, std::uint64_t seed, int jobs, const CareerFolder& folder,
                                      int& failed) {
    const auto kinds = EnumList<PlayerKind>();
    const int playerCount = playersPerKind * static_cast<int>(kinds.size());
    int runningCount = 0;
    const auto waitForOne = [&] {
        int status = 0;
        wait(&status);
        failed += status != 0;
        --runningCount;
    };
    for (int i = 0; i < playerCount; ++i) {
        if (runningCount == jobs) waitForOne();
        const auto kind = static_cast<PlayerKind>(kinds[i % kinds.size()].value);
        const pid_t process = StartPlayerProcess(i, seed + static_cast<std::uint64_t>(i), kind, folder.Path());
        ++(process > 0 ? runningCount : failed);
    }
    while (runningCount > 0) waitForOne();

    std::vector<BalanceValue> values;
    for (int i = 0; i < playerCount; ++i) {
        std::ifstream file(folder.Path() + "/" + std::to_string(i) + "/values");
        for (BalanceValue v; file >> v.subject >> v.subjectKey >> v.measure >> v.value;) values.push_back(v);
    }
    const auto targets = MeasureUnreachableTargetShare(values);
    values.insert(values.end(), targets.begin(), targets.end());
    return values;
}

int CheckCareerBalance(const Arguments& arguments) {
    const int playersPerKind = arguments.Count("--balance").value_or(200);
    const std::uint64_t seed = arguments.Number("--seed").value_or(1);
    const int jobs = arguments.Count("--jobs").value_or(static_cast<int>(std::thread::hardware_concurrency()));
    const auto bands = Files::Read("content/balance.csv");
    if (!bands) return Fail("content/balance.csv cannot be read: start this in the project's folder.");
    const CareerFolder folder(std::nullopt);
    if (!StartGameWithoutWindow(folder.Path(), seed))
        return Fail("The folder " + folder.Path() + " cannot be written.");

    int failed = 0;
    const auto values = PlayCareers(playersPerKind, seed, std::max(jobs, 1), folder, failed);
    const bool isBalanced =
        PrintAndCheckBalance(ParseBands(*bands), values, [](const std::string& line) { fmt::print("{}\n", line); });
    if (failed > 0) fmt::print("The careers of {} players ended with an error.\n", failed);
    return isBalanced && failed == 0 ? 0 : 1;
}
