// The real program, started as a player or a test would start it.
#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <regex>
#include <span>
#include <sstream>

#include "TempFolder.h"
#include "app/CommandLine.h"
#include "core/Text.h"
#include "engine/base/Application.h"
#include "engine/sdl/Picture.h"
#include "facade/CareerStep.h"
#include "whole_game/ServerProcess.h"

namespace {
using testing::HasSubstr;

// What a finished shell command leaves behind. The tests below judge the game by these two values
// alone, because it runs in another process whose memory they cannot look into.
struct CommandResult {
    // 0 to 255 as the shell reports it, or -1 if the shell itself did not exit normally. A game
    // killed by a signal can appear either as -1 or as 128 plus the signal's number, depending on
    // whether the shell replaced itself with the command.
    int exitCode;
    std::string output;  // stdout and stderr
};

// The leading exec redirects the errors of the whole shell, so pipelines and scripts of several
// lines need no redirection of their own. Commands run in the test's working directory, which must
// be the project's root, because many tests pass relative paths such as
// tests/drive/practice.drive.
CommandResult RunShellCommand(const std::string& command) {
    std::FILE* const pipe = popen(("exec 2>&1; " + command).c_str(), "r");
    CommandResult result;
    char buffer[4096];
    // Reading ends only when every process that holds the pipe's other end has closed it, so a
    // child left in the background would keep the test waiting. Appending by size rather than as a
    // C string keeps null bytes.
    for (std::size_t size; (size = fread(buffer, 1, sizeof buffer, pipe)) > 0;) result.output.append(buffer, size);
    // pclose waits for the shell, so the output must be read before: a program that fills the pipe
    // would otherwise never finish. The status is packed: exit code 2 arrives as 512 on Linux, and
    // WEXITSTATUS unpacks it.
    const int status = pclose(pipe);
    result.exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    return result;
}

// Without the two display variables, the game finds no desktop to open a window on, whoever runs
// the tests. The arguments reach the shell unquoted. Callers rely on this for redirections and
// pipes such as "| head -1", and must quote an empty argument themselves.
CommandResult RunGame(const std::string& arguments) {
    return RunShellCommand("env -u DISPLAY -u WAYLAND_DISPLAY " BUILD_FOLDER "/puttora " + arguments);
}

// The file is always called steps.drive, since the expected messages begin with that name and a
// line number. The folder lives until the function returns, and by then the game has ended.
CommandResult RunDriveSteps(const std::string& steps) {
    const TempFolder folder;
    const std::string file = folder / "steps.drive";
    // The stream is a temporary object, so the file is written out and closed at the end of this
    // statement, before the game reads it.
    std::ofstream(file) << steps;
    return RunGame("--headless --drive " + file);
}

// A file that cannot be opened gives an empty string, not an error.
std::string ReadFile(const std::string& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// Exit code 2 stands for a command line or drive file that is written wrongly, 1 for a well-formed
// one that fails when it is carried out. So "pres" gives 2, but pressing a field that does not
// exist gives 1.
TEST(Program, ReportsInvalidArgumentsAndDriveSteps) {
    const struct {
        const char* steps;
        int exitCode;
        const char* message;
    } rows[] = {
        {"open GalleryHome\npres GalleryHome.nextBtn", 2, "steps.drive:2: there is no step pres"},
        {"run", 2, "steps.drive:1: usage: run seconds"},
        {"open Nowhere", 1, "steps.drive:1: there is no screen Nowhere"},
        {"open GalleryHome\npress GalleryHome.nothing", 1, "GalleryHome has no field nothing"},
        {"open GalleryHome\npress GalleryHome.news[77].line", 1, "row 77 of GalleryHome.news is not visible"},
        {"open GalleryHome\nexpect GalleryHome.energy \"1%\"", 1, "GalleryHome.energy reads \"72%\""},
        {"open GalleryHome\nwait GalleryBoard 2", 1, "waited 2 s: there is no GalleryBoard"},
        {"open GalleryHome\npause\nwait GalleryBoard", 1, "the game is paused"},
        {"open GalleryHome\npause\nreach GalleryHome.nothing", 1, "the game is paused"},
        {"open GalleryList\npress GalleryList.cells", 1, "GalleryList.cells is hidden"},
        {"open GalleryCover\npress GalleryCover.under", 1, "GalleryCover.under is covered by"},
        {"open GalleryCover\npress GalleryCover.dead", 1, "GalleryCover.dead is dead"},
        {"open GalleryCover\nquit\nrun 1", 1, "the program has ended"},
        {"clock 2025-13-14T09:00:00Z", 1, "2025-13-14T09:00:00Z is not a time"},
        {"run 1e300", 1, "1e300 is too large"},
    };
    // EXPECT rather than ASSERT, so that one wrong row does not hide the results of the others.
    for (const auto& row : rows) {
        const CommandResult result = RunDriveSteps(row.steps);
        EXPECT_EQ(result.exitCode, row.exitCode) << row.steps;
        EXPECT_THAT(result.output, HasSubstr(row.message));
    }
    EXPECT_EQ(RunGame("--nonsense").exitCode, 2);
    const std::string career = "--career tests/career/whole.career ";
    // The last two rows lie outside the range at both ends. 4294967296 is 2 to the power of 32 and
    // would become 0 if it were cut to 32 bits, so the number must be checked before it is
    // narrowed.
    const std::pair<std::string, const char*> invalidArguments[] = {
        {career + "--language xx", "There is no language \"xx\". Choose one of en zh-TW"},
        {"--screen GalleryHome --language xx", "There is no language \"xx\". Choose one of en zh-TW"},
        {career + "--size 720x1560", "--career does not take the argument \"--size\""},
        {career + "german", "--career does not take the argument \"german\""},
        {"--headless --drive some.drive --drive others.drive", "--drive is given twice"},
        {"--balance 0", "--balance needs a number from 1 to 1000000"},
        {"--balance 4294967296", "--balance needs a number from 1 to 1000000"}};
    for (const auto& [arguments, message] : invalidArguments) {
        const CommandResult result = RunGame(arguments);
        EXPECT_EQ(result.exitCode, 2) << arguments;
        EXPECT_THAT(result.output, HasSubstr(message)) << arguments;
    }
    EXPECT_EQ(RunGame("--size large").exitCode, 2);
    EXPECT_EQ(RunGame("--balance many").exitCode, 2);
    EXPECT_EQ(RunGame("--drive some.drive").exitCode, 2);
    // An empty value and a following option both count as a missing value. Otherwise "--offline"
    // would be taken for the name of a folder.
    for (const char* arguments : {"--data ''", "--data --offline"})
        EXPECT_THAT(RunGame(arguments).output, HasSubstr("--data needs a value: --data FOLDER")) << arguments;
    EXPECT_THAT(RunGame("--headless --drive tests/project").output,
                HasSubstr("There is no drive file in tests/project"));
    // The assignment must stand directly before the program, where it applies to this command
    // only, so RunGame cannot be used.
    const CommandResult resultWithoutTempFolder =
        RunShellCommand("TMPDIR=/nowhere " BUILD_FOLDER "/puttora --check-templates");
    EXPECT_EQ(resultWithoutTempFolder.exitCode, 1);
    EXPECT_THAT(resultWithoutTempFolder.output, HasSubstr("check TMPDIR"));
    const std::string commandWithoutDisplay =
        "DISPLAY=:77 " BUILD_FOLDER "/puttora --window --drive tests/drive/practice.drive";
    // The two ways to have no display: none is named, or one is named but no server answers there.
    // Both must end with the same message.
    for (const CommandResult& result : {RunGame(""), RunShellCommand(commandWithoutDisplay)}) {
        EXPECT_EQ(result.exitCode, 1);
        EXPECT_THAT(result.output, HasSubstr("There is no display"));
    }
}

// Runs a drive file in a window with OpenGL, which the CPU emulates here, or with another of SDL's drivers. SDL batches
// its draw calls in players' games, but not when a driver is named, unless SDL_RENDER_BATCHING is set.
CommandResult RunDriveFileInWindow(const std::string& file, const std::string& driver = "opengl") {
    // With -a, xvfb-run picks a free display number, so several tests can run at once. It passes
    // on the variables set before it and returns the game's exit code.
    return RunShellCommand("SDL_RENDER_DRIVER=" + driver + " SDL_RENDER_BATCHING=1 xvfb-run -a " BUILD_FOLDER +
                           "/puttora --window --size 720x1280 --drive " + file);
}

// Players aim by the map on the tee. It was once rotated by 90 degrees, but only in windows.
TEST(Program, TeeLooksTheSameHeadlessAndInAWindow) {
    const TempFolder folder;
    // Each run gets its own picture name, as both pictures are written to the same folder and the
    // second would otherwise replace the first.
    const auto writeDriveFile = [&](const std::string& name) {
        const std::string file = folder / name + ".drive";
        // The path leads from the temporary folder, where this drive file lies, back to the
        // project's file.
        std::ofstream(file) << "follow " << std::filesystem::relative("tests/drive/at_tee.drive", folder / "").string()
                            << "\nrun 2\npicture " << name << ".png\n";
        return file;
    };
    const CommandResult picture = RunGame("--headless --drive " + writeDriveFile("tee_picture"));
    // If a run fails, the test must stop here: pictures from an earlier run could still be in the
    // folder and would be compared instead.
    ASSERT_EQ(picture.exitCode, 0) << picture.output;
    const CommandResult window = RunDriveFileInWindow(writeDriveFile("tee_window"));
    ASSERT_EQ(window.exitCode, 0) << window.output;
    // The span only refers to the surface's memory, so the surface must outlive it. It covers
    // whole rows of pitch bytes, including any padding at their ends.
    const auto bytes = [](const SurfacePtr& pixels) {
        return std::span(static_cast<const std::uint8_t*>(pixels->pixels), std::size_t(pixels->pitch) * pixels->h);
    };
    // The comparison below also fails if the sizes differ. It takes the bytes as int, so that 3 -
    // 5 gives -2 and does not wrap around: a difference of 15 passes, 16 does not.
    const SurfacePtr expected = LoadPicture(BUILD_FOLDER "/pictures/tee_picture.png"),
                     actual = LoadPicture(BUILD_FOLDER "/pictures/tee_window.png");
    // Values may differ a little, because graphics cards round differently.
    EXPECT_TRUE(std::ranges::equal(bytes(expected), bytes(actual), [](int a, int b) { return std::abs(a - b) < 16; }))
        << "compare both in " BUILD_FOLDER "/pictures";
}

// Without a graphics card, the program ends when it draws below its window's edge.
TEST(Program, DriveFileResizesTheWindowWithoutGraphicsCard) {
    const TempFolder folder;
    const std::string file = folder / "resize.drive";
    // The window starts with 720x1280, so the new size adds 280 rows at the bottom. The run
    // afterwards is needed to draw frames that reach into them.
    std::ofstream(file) << "wait LoadingUI\nsize 720 1560\nrun 0.5\n";
    const CommandResult result = RunDriveFileInWindow(file, "software");
    EXPECT_EQ(result.exitCode, 0) << result.output;
}

TEST(Program, ResizingTheWindowLeaksNoMemory) {
    const TempFolder folder;
    // Returns a maximum over all child programs that have ended so far, so the value can never
    // fall from one call to the next. The run with few resizes must therefore come first.
    const auto megabytesAfterResizes = [&](int resizes) {
        const std::string file = folder / "sizes.drive";
        std::ofstream steps(file);
        steps << "open GalleryHome\nrun 1\n";
        // Every size differs from the one before, so each step is a real resize. The short run
        // leaves time for about one frame at 60 per second.
        for (int i = 0; i < resizes; ++i) steps << "size " << 400 + i * 4 << " " << 700 + i * 3 << "\nrun 0.02\n";
        // Unlike the temporary streams elsewhere, this one is still alive when the game starts, so
        // its buffer must be written out by hand.
        steps.close();
        const CommandResult result = RunDriveFileInWindow(file);
        EXPECT_EQ(result.exitCode, 0) << result.output;
        rusage usage{};
        getrusage(RUSAGE_CHILDREN, &usage);  // ru_maxrss: the most memory that one of the programs has used so far
        // Linux counts ru_maxrss in kilobytes.
        return usage.ru_maxrss / 1024;
    };
    // Stored in its own statement, because the order in which the arguments of one call are
    // evaluated is not fixed.
    const long megabytesAfterOneResize = megabytesAfterResizes(1);
    // Larger windows need some more memory, hence the allowance. A leak would exceed it clearly:
    // the windows grow from 400x700 to 1196x1297, and one lost picture per resize at 4 bytes per
    // pixel would add up to more than 600 MB.
    EXPECT_LT(megabytesAfterResizes(200), megabytesAfterOneResize + 200);
}

TEST(Program, PlaysHoleFromTextInput) {
    const struct {
        const char *strokeLines, *arguments;
        int exitCode;
        const char* message;
    } rows[] = {
        {"100  -15\n\ngolfer 50", "30004 --strokes - --star 3", 0, "\n1  W1  100 %   15° left "},
        {"golfer 50\n100 0", "30004 --strokes -", 1, "Line 2: the ball is already in the hole"},
        {"900 0", "30001 --strokes -", 1, "Line 1: the power can be 0 to 115 % here, not 900"},
        {"100 46", "30001 --strokes -", 1, "Line 1: the aim can be -45° (left) to 45° (right), not 46°"},
        {"fore!", "30001 --strokes -", 1, "Line 1: \"fore!\" is neither"},
        {"", "99", 1, "There is no hole \"99\""},
        {"", "30001 --strokes tests", 1, "The file \"tests\" cannot be read"},
        {"", "30001 --star 18446744073709551615", 1, "Clubs have 0 to 10 stars"},
        {"", "30001 --wind 3:1e30", 1, "not 3:1e30"},
        {"", "30001 --picture", 2, "--picture needs a value: --picture FILE"},
    };
    for (const auto& [strokeLines, arguments, exitCode, message] : rows) {
        // printf turns each \n back into a line break. It reads the text as a format inside single
        // quotes, so stroke lines in the table cannot contain percent signs or single quotes. The
        // exit code is the game's, as it comes last in the pipe.
        const CommandResult result = RunShellCommand("printf '" + Replace(strokeLines, "\n", "\\n") +
                                                     "' | " BUILD_FOLDER "/puttora --hole " + arguments);
        EXPECT_EQ(result.exitCode, exitCode) << arguments;
        EXPECT_THAT(result.output, HasSubstr(message));
    }
}

TEST(Program, ReportsLostOutput) {
    for (const std::string table : {"conf_honor", "conf_npc"}) {  // the second one is longer than the output's buffer
        // Every write to /dev/full fails as on a full disk. A short table fails only when the
        // buffer is flushed at the end, a long one already in between. Only standard output is
        // redirected, so the error message still reaches the test.
        const CommandResult result = RunGame("--table " + table + " > /dev/full");
        EXPECT_EQ(result.exitCode, 1) << table;
        EXPECT_EQ(result.output, "The output cannot be written. Is the disk full?\n");
    }
    // head closes the pipe after one line. The game must then end quietly: a complaint about lost
    // output would be a second line.
    EXPECT_EQ(std::ranges::count(RunGame("--table conf_npc | head -1").output, '\n'), 1);
}

// LANGUAGE chooses the language, even when LANG, which sets the number format, names another one.
TEST(Program, UsesTheDesktopLanguage) {
    // LC_ALL is removed because it would outrank LANG. LANGUAGE is a list in order of preference:
    // the game has no Catalan, so it must go on to German instead of falling back to the English
    // of LANG.
    const CommandResult result = RunShellCommand(
        "printf 'role Ann BALANCED\ngrant 1:2:50' | "
        "env -u LC_ALL LANG=en_GB.UTF-8 LANGUAGE=ca:de:en " BUILD_FOLDER "/puttora --career -");
    EXPECT_THAT(result.output, HasSubstr("50 Diamanten"));
}

// Each row damages one file. The game must name the problem and still finish with exit code 0.
TEST(Program, RunsWithDamagedInstallation) {
    const struct {
        const char* file;
        const char* text;  // the file's new content; null: the file is missing
        const char* arguments;
        const char* message;
    } rows[] = {
        {"Widgets/Radar.xml", nullptr, "--screen SelectRoleUI --picture screen.png", "has no widget"},
        {"Widgets/ExpDotsItem.xml", nullptr, "--screen AllotExpUI --picture screen.png", "No template is drawn for"},
        {"Widgets/GolfShaftItem.xml", nullptr, "--screen UserUI --picture screen.png", "No template is drawn for"},
        {"Config/Auto/conf_rank_erning.csv", "RankErningId,Order,Rank,PursePercent\n1,1,1000000000,18\n",
         "--career tournament.career", "mean round"},
        {"Config/Auto/conf_schedule.csv",
         "Id,MatchId,Stage,Participant,ScheduleType,Month,Day,MatchDays,Courses,Person,Winds,Temps\n"
         "11,1001,1,2,1,9,18,1000000000,101,40,100|400,17|27\n12,1001,1,2,1,10,9,3,102,40,100|400,14|24\n",
         "--career tournament.career", "mean round"},
    };
    namespace fs = std::filesystem;
    const TempFolder folder;
    fs::create_directory(folder / "bin");
    fs::copy(BUILD_FOLDER "/puttora", folder / "bin/puttora");
    // Only the built assets are linked. The project's own assets are copied for each row, so the
    // damage never touches the originals.
    fs::create_directory_symlink(fs::absolute(BUILD_FOLDER "/assets"), folder / "bin/assets");
    // The same numbers appear in the damaged schedule above as MatchId 1001, Stage 1 and
    // Participant 2, so the career meets the changed rows.
    std::ofstream(folder / "tournament.career") << "tournament 1001 1 2\n";
    for (const auto& row : rows) {
        // A fresh copy for each row, or the damage of earlier rows would add up.
        fs::remove_all(folder / "assets");
        fs::copy("assets", folder / "assets", fs::copy_options::recursive);
        const std::string file = folder / ("assets/" + std::string(row.file));
        // remove returns false if there was nothing to delete. Without this check, a row whose
        // file has been renamed would damage nothing.
        ASSERT_TRUE(fs::remove(file)) << row.file;
        if (row.text) std::ofstream(file) << row.text;
        // The tables contain counts of 1000000000, over which a simple loop could run almost
        // endlessly. timeout would then end the game with exit code 124, and the check below would
        // fail. The relative file names in the rows need the cd.
        const CommandResult result =
            RunShellCommand("cd " + (folder / "") + " && timeout 60 bin/puttora " + row.arguments);
        EXPECT_EQ(result.exitCode, 0) << row.file << "\n" << result.output;
        EXPECT_THAT(result.output, HasSubstr(row.message));
    }
}

// The system stops a program that reads the terminal in the background, and players would wait for replies in vain.
TEST(Program, ServerGoesOnInTheBackground) {
    const TempFolder folder;
    // The script waits until the server has written Servers.json or is no longer running, then
    // gives it one more second. "jobs -r" lists running jobs only, so a server that was stopped by
    // the terminal leaves the variable empty, and the last test in the script fails.
    std::ofstream(folder / "serve.sh") << BUILD_FOLDER R"shell(/puttora --serve $1 --data $2 &
until [ -e $2/Servers.json ] || [ -z "$(jobs -r)" ]; do sleep 0.1; done
sleep 1
running=$(jobs -r)
kill %1
[ -n "$running" ]
)shell";
    // With -m, the shell starts the server as if the line had been typed.
    const std::string arguments = std::to_string(FirstOfTwoFreePorts()) + " " + folder / "data";
    // script provides a terminal, without which the system would have no reason to stop a
    // background job. Its option -e passes on the exit code of the inner shell.
    const CommandResult result =
        RunShellCommand("script -qec 'bash -m " + folder / "serve.sh " + arguments + "' /dev/null");
    EXPECT_EQ(result.exitCode, 0) << result.output;
}

// Otherwise the saves of careers that were stopped with Ctrl+C would take up memory until the machine restarts.
TEST(Program, DeletesTemporaryFoldersOfKilledPrograms) {
    const TempFolder folder;
    // Three careers start one after another, each awaited until it holds its locked folder open.
    // The first is killed with -9, so it cannot clean up, and its folder must be gone at the end.
    // The second still runs when the third starts, so its folder must survive. The result is
    // stored before the remaining jobs are killed, because kill would overwrite it.
    std::ofstream(folder / "careers.sh") << R"shell(
mkfifo $1/commands
exec 3<>$1/commands  # nobody writes there, so the careers wait
start() {
    )shell" BUILD_FOLDER R"shell(/puttora --career - <&3 &
    until saves=$(readlink /proc/$!/fd/* | grep '^/dev/shm/.*locked$') || ! kill -0 $!; do sleep 0.1; done
}
start
killed=$saves
kill -9 $!
start
running=$saves
start
[ ! -e "$killed" ] && [ -d "$running" ] && [ -d "$saves" ]
passed=$?
kill $(jobs -p)
exit $passed
)shell";
    const CommandResult result = RunShellCommand("bash " + folder / "careers.sh " + folder / "");
    EXPECT_EQ(result.exitCode, 0) << result.output;
}

// If the step went on, the career thread would read tables that are gone, and what it has played would not be saved.
TEST(Program, FinishesCareerStepWhenDriveFileEnds) {
    const TempFolder folder;
    const std::string file = folder / "short.drive";
    std::ofstream(file) << "open GalleryHome\n";
    // The step does nothing, as only its end matters. The program then runs inside the test's own
    // process, not through RunGame, because the state of the career step can only be seen there.
    CareerStep::Start([] {});
    EXPECT_EQ(RunProgram({{"--headless", "--drive", file}}), 0);
    EXPECT_FALSE(CareerStep::IsRunning());
    // Other tests may run later in this process, so neither a step nor the application may remain.
    CareerStep::Finish();
    Application::Reset();
}

TEST(Program, ClosedPagesLeakNothing) {
    const CommandResult result = RunGame("--headless --drive tests/drive/reopen.drive");
    ASSERT_EQ(result.exitCode, 0) << result.output;
    // One check of the second position covers both: if the first search finds nothing, npos + 1 is
    // 0, so the second search starts from the beginning and finds nothing either.
    const auto first = result.output.find("stats: "), second = result.output.find("stats: ", first + 1);
    ASSERT_NE(second, std::string::npos);
    // If the last line has no line break, the length becomes huge and substr stops at the end of
    // the text.
    const auto lineAt = [&](std::size_t at) { return result.output.substr(at, result.output.find('\n', at) - at); };
    EXPECT_EQ(lineAt(first), lineAt(second));
}

// Runs the commands of the first code block as a newcomer would type them, but with the game that is already built.
TEST(Readme, CommandsRunWithoutErrors) {
    const TempFolder folder;
    // Explanations stand behind the commands, separated by at least three spaces, so commands
    // themselves must not contain such a gap.
    const std::string readme = ReadFile("README.md"), explanation = " {3,}[^\n]*";
    // Servers never end. They are tested together with the games that use them.
    const std::string servers = "\n./play --serve[^\n]*";
    // The 4 skips the three backticks and the line break. A block that names its language after
    // the backticks is not found by this search.
    const auto from = readme.find("```\n") + 4;
    std::string commands = readme.substr(from, readme.find("```", from) - from);
    commands = std::regex_replace(commands, std::regex(explanation + "|" + servers), "");
    // The picture goes to the temporary folder, so that the test leaves no file in the project.
    commands = Replace(Replace(commands, "./play", BUILD_FOLDER "/puttora"), "home.png", folder / "home.png");
    // With set -e the shell stops at the first command that fails. Otherwise only the exit code of
    // the last one would count.
    const CommandResult result = RunShellCommand("set -e\n" + commands);
    EXPECT_EQ(result.exitCode, 0) << result.output;
    EXPECT_THAT(result.output, HasSubstr("passed, 0 failed"));
}

TEST(Readme, ExamplesMatchTheTestedFiles) {
    const std::string readme = ReadFile("src/engine/README.md");
    for (const char* file :
         {"assets/Panels/PracticeUI.xml", "src/devtools/gallery/PracticeUI.h", "tests/drive/practice.drive"}) {
        // The block must hold the whole file, character for character: the closing backticks
        // follow its last line break directly.
        EXPECT_THAT(readme, HasSubstr("\n" + ReadFile(file) + "```\n")) << file;
    }
}
}  // namespace
