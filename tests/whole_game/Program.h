// Runs the real program in a process of its own, with the steps of a drive file.
#pragma once

#include <gtest/gtest.h>
#include <sys/wait.h>

#include <cstdio>
#include <fstream>
#include <functional>
#include <string>

#include "TempFolder.h"

// Unlocks the league on the loading screen. The last three presses do it; the four before them have no effect.
inline const std::string kUnlockLeagueSteps = R"(wait LoadingUI.enterButton 20
press LoadingUI.btn2
press LoadingUI.btn3
press LoadingUI.btn1
press LoadingUI.btn1
press LoadingUI.btn3
press LoadingUI.btn1
press LoadingUI.btn2
)";

struct ProgramResult {
    int exitCode;
    std::string output;  // stdout and stderr
};

// Each call of Drive runs the program once, on the saves that the previous call left.
class Program {
public:
    explicit Program(std::string arguments = "")
        : arguments_(std::move(arguments)) {}  // further command-line arguments

    // Calls `onLine` with each line as soon as the program prints it.
    ProgramResult Drive(const std::string& steps,
                        const std::function<void(const std::string& line)>& onLine = {}) const {
        const std::string file = folder_ / (name_ + ".drive");
        std::ofstream(file) << steps;
        std::FILE* const pipe = popen(("env -u DISPLAY -u WAYLAND_DISPLAY " BUILD_FOLDER "/puttora --headless --data " +
                                       SaveFolder() + arguments_ + " --drive " + file + " 2>&1")
                                          .c_str(),
                                      "r");
        ProgramResult result;
        char buffer[4096];
        while (fgets(buffer, sizeof buffer, pipe)) {
            result.output += buffer;
            if (onLine) onLine(buffer);
        }
        const int status = pclose(pipe);
        result.exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
        return result;
    }
    std::string SaveFolder() const { return folder_ / "saves"; }

private:
    // The name of the drive file, of the program's log, and of the picture of a failed step.
    static std::string NextFileName() {
        static int lastNumber = 0;
        const auto* const test = testing::UnitTest::GetInstance()->current_test_info();
        return std::string(test->test_suite_name()) + "_" + test->name() + "_" + std::to_string(++lastNumber);
    }
    TempFolder folder_;
    std::string name_ = NextFileName();
    std::string arguments_;
};

// Steps from an empty data folder to the home page. A golfer who was created by the command `role` needs no
// introduction.
inline const std::string kNewGolferSteps = R"(clock 2025-10-14T09:00:00Z
clock hold
seed 7
wait LoadingUI.enterButton 20
expect log "InitVantorServices"
tell "role Ann BALANCED GB 300074"
press LoadingUI.enterButton
wait SelectRoleUI
run 1
press SelectRoleUI.enterBtn
wait MainUI
)";
