// The game and its outside services: the career stays the same whatever they do, and they may run as another program.
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <thread>

#include "core/Text.h"
#include "engine/base/Files.h"
#include "whole_game/Program.h"
#include "whole_game/ServerProcess.h"

using Strings = std::vector<std::string>;
using testing::HasSubstr;

namespace {
// The errors and warnings in a program's output.
Strings ErrorsAndWarnings(const std::string& text) {
    Strings lines = Split(text, "\n");
    std::erase_if(
        lines, [](const std::string& line) { return !line.starts_with("error: ") && !line.starts_with("warning: "); });
    return lines;
}

std::map<std::string, std::string> ReadSaves(const Program& program) {
    // Keyed by file name, so that comparing two sets of saves doesn't depend on the order in which
    // the folder lists them.
    std::map<std::string, std::string> files;
    for (const auto& file : std::filesystem::directory_iterator(program.SaveFolder() + "/GameSave"))
        files[file.path().filename()] = Files::Read(file.path()).value_or("");
    return files;
}

TEST(OutsideServices, FailuresDoNotChangeCareer) {
    std::string steps = Replace(kNewGolferSteps, "2025-10-14", "2025-03-14");
    steps +=
        "run 1\nreach MainUI.shopButton\npress MainUI.shopButton\nwait ShopUI 1\nrun 1\npress ShopUI.returnBtn\nrun "
        "1\n";
    for (int press = 0; press < 6; ++press)
        steps += "clock +3600\nreach MainUI.nextBtn\npress MainUI.nextBtn\nwait idle 600\nreach MainUI.nextBtn\n";
    steps += "tell \"years 2\"\nrun 1\n";

    std::map<std::string, std::string> expectedSaves;
    // "up" has to come first, because its saves become the standard for the other three.
    for (const char* serviceState : {"up", "down", "slow 20", "broken"}) {
        // A new program for each state, so that no career continues from the one before.
        const Program program;
        // The store is never told "broken"; it is closed instead while the web service is broken.
        const std::string store = serviceState == std::string("broken") ? "down" : serviceState;
        const ProgramResult result =
            program.Drive("answer web " + std::string(serviceState) + "\nanswer store " + store + "\n" + steps);
        EXPECT_EQ(result.exitCode, 0) << serviceState << "\n" << result.output;
        for (const std::string& line : ErrorsAndWarnings(result.output)) {
            // Complaints that a failing service may cause. With all services up, even these count
            // as errors.
            const char* const expectedErrors[] = {"获取服务器时间失败", "the store is closed", "OnSdkInitFail",
                                                  "RetryInitPurchase"};
            const bool isExpected =
                std::ranges::any_of(expectedErrors, [&](auto text) { return line.find(text) != line.npos; }) &&
                serviceState != std::string("up");
            EXPECT_TRUE(isExpected) << serviceState << ": " << line;
        }
        const auto saves = ReadSaves(program);
        // The first pass compares its saves with themselves. Only the later passes can fail here.
        if (expectedSaves.empty()) expectedSaves = saves;
        // Compares inside EXPECT_TRUE, because EXPECT_EQ would print the raw bytes of all saves on
        // a failure.
        EXPECT_TRUE(saves == expectedSaves) << serviceState;
    }
    // Without this, runs that saved nothing at all would count as equal.
    EXPECT_GT(expectedSaves.size(), 2u);
}

// The host accepts connections but never answers, so https requests are still being set up when the game ends.
TEST(OutsideServices, GameExitsWithUnansweredRequests) {
    // Nothing here calls accept(): the system itself completes connections to a listening socket,
    // and the TLS handshake then waits in vain. The address names no port, so the system picks a
    // free one, which getsockname() reads back for the settings file.
    const int silentHost = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(silentHost, reinterpret_cast<const sockaddr*>(&address), size) + listen(silentHost, 1000), 0);
    getsockname(silentHost, reinterpret_cast<sockaddr*>(&address), &size);
    const TempFolder folder;
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before the program reads it.
    std::ofstream(folder / "Servers.json") << R"({"commandKey": "0123456789abcdef", "webBackend": "https://127.0.0.1:)"
                                           << ntohs(address.sin_port) << "/\"}";
    const Program program(" --services " + (folder / "Servers.json"));
    // Ends the game 0.0 to 0.7 seconds after the loading page, to catch the requests at different
    // stages.
    for (int tenths = 0; tenths < 8; ++tenths) {
        const ProgramResult result = program.Drive("wait LoadingUI 10\nrun 0." + std::to_string(tenths) + "\n");
        EXPECT_EQ(result.exitCode, 0) << result.output;
    }
    // Looked at once for all eight runs, as they share a save folder.
    EXPECT_FALSE(std::filesystem::exists(program.SaveFolder() + "/crash-before.txt"));
    close(silentHost);
}

TEST(LogRecords, AreSignedAndAtMostOnePerSecond) {
    const Program program;
    EXPECT_EQ(program.Drive(kNewGolferSteps + "run 400\n").exitCode, 0);
    const Strings records = Split(Files::Read(program.SaveFolder() + "/Reports/records.txt").value_or(""), "\n");
    EXPECT_GT(records.size(), 5u);
    EXPECT_LT(records.size(), 100u);
    for (const std::string& record : records) {
        // "&sign=" has 6 characters and the signature 32, so the last "&sign=" must begin 38
        // characters before the end. Splitting at line ends can leave an empty piece, which is let
        // through.
        EXPECT_TRUE(record.empty() || (record.starts_with("data=log_") && record.rfind("&sign=") + 38 == record.size()))
            << record;
    }
    EXPECT_THAT(Files::Read(program.SaveFolder() + "/Reports/events.txt").value_or(""),
                HasSubstr("attribution af_step step=2"));
}

TEST(SeparateServer, SendsMailAndUpdateNoticeToGame) {
    const int port = FirstOfTwoFreePorts();
    const TempFolder folder;
    const std::string settings = folder / "s/Servers.json";
    // The settings file doesn't exist yet. The server writes it when it starts, and the game reads
    // it only when it is driven.
    const Program program(" --services " + settings);
    {
        ServerProcess server(folder / "s", port);
        // The server prints the command that starts a game with its settings. Reading up to that
        // line also means that the file has been written.
        EXPECT_THAT(server.ReadUntil("Servers.json'\n"), HasSubstr("./play --services '" + settings));
        // The file holds keys, so any permission for the group or for others fails this check.
        EXPECT_EQ(std::filesystem::status(settings).permissions(),
                  std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
        server.RunCommand("mail \"From the first program\" \"Hello.\" 1:2:5\n");
        EXPECT_THAT(*Files::Read(folder / "s/Services/Web.dat"), HasSubstr("From the first program"))
            << "the mail must be on disk before the first request";
        server.RunCommand("update 1 \"Nine new holes.\" https://puttora.example/get\n");
        // The update notice comes up before the login and can be declined. The mail is read only
        // after a golfer has been created and the home page is open.
        const ProgramResult result = program.Drive(R"(clock 2025-10-14T09:00:00Z
wait GameUpdateUI 60
run 1
expect GameUpdateUI.desText "Nine new holes."
press GameUpdateUI.cancelBtn
tell "role Ann BALANCED GB 300074"
press LoadingUI.enterButton
wait SelectRoleUI
run 1
press SelectRoleUI.enterBtn
wait MainUI
wait MainUI.mailBtn 60
press MainUI.mailBtn
wait EmailUI.osa[1] 60
run 1
expect EmailUI.osa[1].emailDesc "From the first program"
)");
        EXPECT_EQ(result.exitCode, 0) << result.output;
        // `server` still holds the port here, so a second one with another folder must give up
        // with this message. The block ends only afterwards.
        EXPECT_THAT(ServerProcess(folder / "t", port).ReadUntil("\n"),
                    HasSubstr("already in use. The servers need two ports"));
    }
    const std::string editedSettings =
        Replace(*Files::Read(settings), R"("supportMail": "")", R"("supportMail": "a@b")");
    std::ofstream(settings) << editedSettings;
    // The settings exist already, so this start must leave them exactly as they are, edit
    // included.
    ServerProcess(folder / "s", port).ReadUntil("Servers.json'\n");
    EXPECT_EQ(Files::Read(settings), editedSettings) << "running games still use these keys";
    // The server of the statement above was a temporary and is gone by now. The game must still
    // get to the choice of a golfer with the server's settings.
    const ProgramResult resultWithoutServer =
        program.Drive("wait LoadingUI.enterButton 20\npress LoadingUI.enterButton\nwait SelectRoleUI\n");
    EXPECT_EQ(resultWithoutServer.exitCode, 0) << resultWithoutServer.output;

    std::ofstream(settings) << "{\"webBackend\": 7}";
    const ProgramResult resultWithInvalidSettings = program.Drive("wait LoadingUI\n");
    // Compares the whole output, so the game may print nothing besides this one message.
    EXPECT_EQ(resultWithInvalidSettings.output, "--services " + settings + ": \"webBackend\" must be a text\n");
}

TEST(SeparateServer, LetsTwoGamesJoinOneLeague) {
    const TempFolder folder;
    const std::string arguments = " --pace 10 --services " + (folder / "s/Servers.json");
    ServerProcess server(folder / "s", FirstOfTwoFreePorts(), "10");
    server.ReadUntil("Servers.json'\n");
    server.SendCommand("played\n");
    const std::string enterLobbySteps =
        "clock 2026-03-02T09:00:00Z\n" + kUnlockLeagueSteps + R"(press LoadingUI.pvpEnterButton
wait LGMainUI 60
run 1
reach LGMainUI.settingButton
)";
    // Three programs with a save folder each. All of them use the settings of the one server, so
    // they meet in the same league.
    const Program first(arguments), second(arguments), copyOfFirst(arguments);
    // Each call starts the program again on its own saves and goes to the lobby before the given
    // steps run.
    const auto play = [&](const Program& program, const std::string& steps) {
        const ProgramResult result = program.Drive(enterLobbySteps + steps);
        EXPECT_EQ(result.exitCode, 0) << result.output;
    };
    // The first to enter becomes "Golfer 1". After the search is cancelled, 20 more seconds must
    // not bring its screen back.
    play(first, R"(expect LGMainUI.palyerName "Golfer 1"
press LGMainUI.lGMainMatchOSA[0].enterMainMatchButton
wait LGFindMatchUI 60
run 1
press LGFindMatchUI.cancelBtn
run 20
expect LGFindMatchUI hidden
)");
    // Names that differ only in case count as the same: "golfer 1" is refused because of "Golfer
    // 1", and the player stays "Golfer 2".
    play(second, R"(press LGMainUI.settingButton
wait LGSettingUI
run 1
type LGSettingUI.changeNameInputField "golfer 1"
press LGSettingUI.changeNameBtn
wait TipsUI 60
run 2
press LGSettingUI.closeBtn
run 1
expect LGMainUI.palyerName "Golfer 2"
)");
    // Also reads past the first "Golfer 1 is here", so that the same wait further down can only be
    // met by a new login.
    EXPECT_THAT(server.ReadUntil("Golfer 2 is here\n"), HasSubstr("Golfer 1 is here\n"));

    // One account in two games: the later login stays, and the earlier one has to leave.
    std::filesystem::copy(first.SaveFolder(), copyOfFirst.SaveFolder(), std::filesystem::copy_options::recursive);
    // Needs a thread of its own, because play() returns only when its game has ended. Being sent
    // back to LoadingUI is what this game waits for.
    std::thread earlierLogin([&] { play(first, "wait LoadingUI 3000\nrun 20\nexpect LoadingUI shown\n"); });
    // The copy may start only after the server has seen this login. Otherwise it would be open
    // which of the two is the later one.
    server.ReadUntil("Golfer 1 is here\n");
    play(copyOfFirst, "run 20\nexpect LGMainUI.palyerName \"Golfer 1\"\n");
    // The thread uses local variables by reference, so it has to end before they do.
    earlierLogin.join();
}
}  // namespace
