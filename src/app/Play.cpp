/*
 * Runs the game for the commands that open it: in a window, for one picture, for a drive file or a
 * folder of them, and for a check of the templates. Each command keeps a GameSetup, which applies
 * the options and picks the data folder, and whose destructor clears the scene. The order then
 * matters: where the data folder is locked, this comes before the window or headless canvas, and
 * App::Initialize precedes the first screen. Drive files act on the game through the callbacks of
 * MakeDriveCallbacks, whose frame function also lets the local league server work.
 */
#include "app/Play.h"

#include <stdlib.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <optional>
#include <set>
#include <sstream>
#include <thread>

#include "app/App.h"
#include "app/Commands.h"
#include "app/LocalLeague.h"
#include "app/ScreenshotAlbum.h"
#include "app/SharedGameClock.h"
#include "app/UnreadableTexts.h"
#include "career/console/Console.h"
#include "core/GameConst.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "devtools/golfer/SimulatedTouchGolfer.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Painter.h"
#include "engine/drive/Drive.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "engine/template/Templates.h"
#include "facade/CareerStep.h"
#include "net/SocketClient.h"
#include "services/LocalServiceBehavior.h"
#include "services/Settings.h"
#include "ui/common/ScreenPreviews.h"
#include "ui/framework/Screen.h"

namespace {
// Frame length for pictures, and for drive files without --frames.
constexpr double kFrameSeconds = 1.0 / 60;

// "720x1560"
bool ReadSize(const std::string& text, WindowSize& size) {
    // "720x1560" is cut at the x into 720 and 1560. `size` may already hold a new width when the
    // height is refused, so it counts only after a return of true. 1560x90 is refused, as the
    // height must be at least 160.
    const auto cross = text.find('x');
    return cross != text.npos && TryParse(text.substr(0, cross), size.width) &&
           TryParse(text.substr(cross + 1), size.height) && size.width >= 90 && size.height >= 160 &&
           std::max(size.width, size.height) <= 8000;
}

// Returns the exit code that PrintHelpHint chooses, so that a command can reject its options in
// one return statement.
int RejectArguments(const std::string& error) {
    std::fprintf(stderr, "%s\n", error.c_str());
    return PrintHelpHint();
}

// A second game on the same folder would overwrite the progress of the first.
bool LockDataFolder() {
    umask(0077);  // other users may not read ids, keys and receipts
    std::error_code none;
    // The umask affects only what is created from now on, so the rights of a Services folder from
    // an earlier run are set here. An error, such as a missing folder, is ignored.
    std::filesystem::permissions(Files::DataFolder() + "/Services", std::filesystem::perms::owner_all, none);
    if (Files::LockFolder(Files::DataFolder())) return true;
    std::fprintf(stderr, "The data folder %s is in use by another game, or cannot be written.\n",
                 Files::DataFolder().c_str());
    return false;
}

// Keeps the log of the last run, too: it may show why that one crashed.
void StartLog() {
    const std::string log = Files::DataFolder() + "/log.txt";
    std::error_code none;
    // Replaces the log of the run before last. This must happen before the new log opens under the
    // same name. On a first run there is nothing to rename, and the error is ignored.
    std::filesystem::rename(log, Files::DataFolder() + "/log-before.txt", none);
    Log::SetFile(log);
    Log::SetQuiet(true);  // only warnings and errors go to the terminal
}

bool OpenWindow(const WindowSize& size) {
    if (Platform::HasDisplay()) return Platform::OpenWindow("Puttora", size.width, size.height);
    std::fputs(
        "There is no display. These commands need none:\n"
        "  ./play --headless --drive FILE\n"
        "  ./play --screen CLASS --picture FILE.png\n",
        stderr);
    return false;
}

// Without --size both numbers are 0, which gives a canvas of 720x1280. The clock is simulated from
// here on, so a league server that starts later gets no thread and works only in RunServerFrame.
void StartHeadless(const WindowSize& size) {
    Clock::Simulate();
    Platform::StartHeadless();
    Canvas::SetWindowSize(size.width > 0 ? size.width : 720, size.height > 0 ? size.height : 1280);
}

// Without a window frames take no time. They are slowed down while a career step is working, so that the step lasts as
// many frames as with a window.
void RunHeadlessFrame(double seconds) {
    Scene::RunFrame(seconds);
    if (CareerStep::IsThreadWorking()) std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

// After the end of a drive file the player goes on by hand. The clocks continue from where the file has set them, but
// now in real time instead of by frames.
void ContinueInRealTime() {
    Clock::SetFrozen(true);
    Clock::RunInRealTime();
    // RunDriveFile has switched drawing off while the steps of the file ran.
    Platform::SetDrawingEnabled(true);
    while (!Application::IsQuitting()) {
        Platform::RunFrame();
        // The frame callback of the drive file no longer runs, and a server started under the
        // simulated clock has no thread, so it gets its turn here.
        LocalLeague::RunServerFrame();
    }
}

bool RunConsoleCommands(const std::string& commands) {
    std::istringstream lines(Replace(commands, "; ", "\n"));
    return Console([](const std::string& line) { std::printf("%s\n", line.c_str()); }).Run(lines, "tell");
}

// The open screens, and the current day of the career.
std::string DescribeGameState() {
    std::string state;
    for (const auto* screen : Canvas::Main().GetNode()->GetAllInChildren<IUIScreenController>())
        state += screen->ScreenId + " ";
    const auto& role = DataManager::Instance().roleData;
    // The day is left out while there is no career, and while a career step is running.
    if (role && !CareerStep::IsRunning()) state += role->today.ToShortChString();
    return state;
}

std::map<std::string, int> CountNodesByScreen() {
    const auto count = [](const Node* node) {
        return static_cast<int>(node->GetAllInChildren<RectTransform>(true).size());
    };
    std::map<std::string, int> nodeCounts;
    int otherNodes = count(Canvas::Main().GetNode());
    // Each screen's count is stored and also taken from the total: with 100 nodes under the canvas
    // and one screen of 30, the empty name gets the other 70.
    for (const auto* screen : Canvas::Main().GetNode()->GetAllInChildren<IUIScreenController>(true))
        otherNodes -= nodeCounts[screen->ScreenId] = count(screen->GetNode());
    nodeCounts[""] = otherNodes;
    return nodeCounts;
}

// Runs this program again in a new process, and returns its exit code.
int RunInNewProcess(std::vector<std::string> words) {
    // These pointers lead into `words`, which is this function's own copy and must not change
    // before execv has read them. The list has to end with a null pointer.
    std::vector<char*> argv{const_cast<char*>("puttora")};
    for (std::string& word : words) argv.push_back(word.data());
    argv.push_back(nullptr);
    // Writes out what is still buffered, so that it appears before the output of the new process.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        execv("/proc/self/exe", argv.data());
        // Reached only when execv fails. _exit skips the exit handlers and stream buffers that the
        // child has copied from its parent.
        _exit(127);
    }
    int status = 0;
    // A signal can interrupt the wait, which is then repeated. After a failed fork `child` is -1
    // and there is nothing to wait for.
    while (child > 0 && waitpid(child, &status, 0) < 0 && errno == EINTR) {
    }
    // A failed fork and a child ended by a signal both count as 1.
    return child > 0 && WIFEXITED(status) ? WEXITSTATUS(status) : 1;
}

// Plays the drive files of a folder as one game with pauses: each in a new process, with the saves of the one before.
int RunDriveFolder(const Arguments& arguments, const std::string& folder) {
    // The set sorts the paths, as a directory lists its entries in no fixed order. The order is by
    // characters: 10.drive plays before 2.drive.
    std::set<std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() == ".drive") files.insert(entry.path().string());
    }
    if (files.empty()) return RejectArguments("There is no drive file in " + folder + ".");
    for (const std::string& file : files) {
        std::vector<std::string> words = arguments.words;
        std::replace(words.begin(), words.end(), folder, file);
        // Without this each process would make a temporary folder of its own, and the saves would
        // not reach the next file.
        if (!arguments.Has("--data")) words.insert(words.end(), {"--data", Files::DataFolder()});
        // The first file that fails ends the series, since the later ones build on its saves.
        if (const int code = RunInNewProcess(words); code != 0) return code;
    }
    return 0;
}

// Screens that can't be opened without data and have no previews.
std::vector<std::string> ScreensWithoutPreview() {
    std::vector<std::string> names;
    ScreenPreviews::ForEachScreen([&](const std::string& name, const IUIScreenController& screen) {
        const PanelProperties panelProperties;
        const WindowProperties windowProperties;
        // A screen that accepts one of the plain base properties opens without data, so it needs
        // no preview.
        if (!screen.AcceptsProperties(&panelProperties) && !screen.AcceptsProperties(&windowProperties) &&
            !ScreenPreviews::Has(name))
            names.push_back(name);
    });
    return names;
}

// Fills TheSettings() from this file. Returns false on an error, and describes it in one line in `error`.
bool ReadSettings(const std::string& file, std::string& error) {
    // Reads into a local object, so that a faulty file leaves TheSettings() as it was.
    Settings settings;
    const auto text = Files::Read(file);
    if (!text) {
        error = "the file cannot be read";
    } else if (settings.ReadJson(*text, error)) {
        TheSettings() = settings;
        return true;
    }
    error = "--services " + file + ": " + error;
    return false;
}

void RunFrames(double seconds) {
    // A frame that has begun counts in full: 0.04 seconds give three frames, 0 seconds none.
    for (double passed = 0; passed < seconds; passed += kFrameSeconds) Scene::RunFrame(kFrameSeconds);
}
}  // namespace

GameSetup::GameSetup(const Arguments& arguments, bool useTemporaryData) {
    if (const auto sizeText = arguments.Value("--size"); sizeText && !ReadSize(*sizeText, windowSize))
        error_ = "--size needs a width and height from 90x160 to 8000x8000 pixels, such as 720x1560, not \"" +
                 *sizeText + "\".";
    const auto language = arguments.Language();
    const auto seed = arguments.Number("--seed");
    // A wrong option ends the setup before settings, data folder or language are changed. The
    // caller learns of it through IsValid().
    if (!error_.empty()) return;

    // A faulty settings file ends the program here, without the help hint that callers print for a
    // wrong option.
    if (const auto file = arguments.Value("--services"); file && !ReadSettings(*file, error_)) {
        std::fprintf(stderr, "%s\n", error_.c_str());
        std::exit(1);
    }

    if (const auto folder = arguments.Value("--data")) {
        Files::SetDataFolder(*folder);
    } else if (useTemporaryData) {
        // The member owns the folder, so it lasts as long as this object. An empty path means that
        // it could not be created.
        const std::string& folder = temporaryFolder_.emplace().Path();
        if (folder.empty())
            std::exit(Fail("No temporary folder can be created: check TMPDIR, or choose a folder with --data."));
        Files::SetDataFolder(folder);
    }
    Preferences::Reload();
    if (arguments.Has("--offline")) Device::Info().reachability = NetworkReachability::None;
    if (seed) RandUtil::SeedAll(*seed);
    if (language) i18nManager::SetLanguageType(*language);
}

// This body runs before the members are destroyed, so the temporary folder is deleted only after
// the disk queue has finished.
GameSetup::~GameSetup() {
    Templates::Forget();
    Scene::Clear();
    DiskQueue::Wait();  // otherwise a pending write could create the temporary folder again
}

std::string PictureFolder() {
    std::error_code none;
    // Resolves "assets/..": otherwise a missing "assets" would be created here, and that empty folder would hide the
    // real one.
    const auto folder = std::filesystem::weakly_canonical(Resources::Roots().front() + "/../pictures", none);
    std::filesystem::create_directories(folder, none);
    return folder.string();  // if it can't be created, saving the picture fails and says so
}

bool SaveScreenshot(const std::string& file) {
    Painter* const painter = CanvasBackend::ThePainter();
    if (!painter) return false;
    if (!painter->IsWindowVisible()) Canvas::Camera().TakeScreenshot();  // a window still has its last frame
    if (!painter->SavePng(file)) return false;
    // Unreadable texts are only reported; the picture still counts as saved.
    for (const std::string& problem : FindUnreadableTexts()) std::printf("%s: %s\n", file.c_str(), problem.c_str());
    return true;
}

DriveCallbacks MakeDriveCallbacks(bool hasWindow, double frameSeconds) {
    DriveCallbacks callbacks;
    callbacks.frameSeconds = frameSeconds;
    // A window whose drawing is switched off also takes the headless way. The league server works
    // after the frame in both cases.
    callbacks.runFrame = [hasWindow, frameSeconds] {
        (hasWindow && Platform::IsDrawingEnabled()) ? Platform::RunFrame(frameSeconds) : RunHeadlessFrame(frameSeconds);
        LocalLeague::RunServerFrame();
    };
    callbacks.isBusy = &CareerStep::IsRunning;
    callbacks.openScreen = &App::OpenScreen;
    callbacks.setLanguage = &i18nManager::SetLanguageType;
    callbacks.setSeed = &RandUtil::SeedAll;
    callbacks.setServiceAnswer = [](const auto& words) {
        // The second handler is asked only about words that the league refuses, so the order
        // decides who gets a command that both know.
        return LocalLeague::RunServiceCommand(words) || TheLocalServiceBehavior().ApplyCommand(words);
    };
    callbacks.setWindowSize = hasWindow ? &Platform::ResizeWindow : &Canvas::SetWindowSize;
    callbacks.runCommand = [](const std::string& text) {
        return SimulatedTouchGolfer::RunCommand(text) || RunConsoleCommands(text);
    };
    callbacks.savePicture = &SaveScreenshot;
    callbacks.pictureFolder = PictureFolder();
    // Both callbacks below share this album, so that the missing screens are judged by what the
    // updates have collected. It lives as long as one of them does.
    const auto album = std::make_shared<ScreenshotAlbum>();
    callbacks.updateAlbum = [album, frameSeconds] { return album->Update(frameSeconds); };
    callbacks.missingScreens = [album] { return album->MissingScreens(); };
    // Taken from the game's own list, so that a language added there joins the random steps by
    // itself.
    for (const auto code : GameConst::LanguageTypeList)
        callbacks.randomSteps.push_back("language " + std::string(code));
    callbacks.randomSteps.insert(
        callbacks.randomSteps.end(),
        {"size 720 1280", "size 720 1560", "size 1280 720", "size 360 640", "clock +60", "clock +7200", "clock +86400",
         "answer video none", "answer video rewarded", "answer video closed"});
    callbacks.playerState = &DescribeGameState;
    callbacks.countNodes = &CountNodesByScreen;
    return callbacks;
}

// ── the commands ──

int PlayGameInWindow(const Arguments& arguments) {
    const auto screen = arguments.Value("--screen");
    const GameSetup setup(arguments, screen.has_value());  // a single screen must not change the player's saves
    if (!setup.IsValid()) return RejectArguments(setup.ErrorMessage());
    // The lock comes before StartLog, which would otherwise rename the log of a game that is still
    // running.
    if (!LockDataFolder()) return 1;
    if (!OpenWindow(setup.windowSize)) return 1;
    StartLog();
    App::Initialize();
    if (!screen) {
        App::StartGame();
    } else if (!App::OpenScreen(*screen)) {
        return RejectArguments("There is no screen " + *screen + ".");
    }
    while (!Application::IsQuitting()) Platform::RunFrame();
    Preferences::Flush();
    return 0;
}

int SaveScreenPicture(const Arguments& arguments) {
    const auto screen = arguments.Value("--screen"), file = arguments.Value("--picture");
    if (!screen || !file) return RejectArguments("A picture needs --screen CLASS and --picture FILE.png");
    Log::SetQuiet(true);  // log lines would hide what SaveScreenshot prints
    const GameSetup setup(arguments, true);
    if (!setup.IsValid()) return RejectArguments(setup.ErrorMessage());
    if (!LockDataFolder()) return 1;
    StartHeadless(setup.windowSize);
    App::Initialize();
    if (!App::OpenScreen(*screen)) return RejectArguments("There is no screen " + *screen + ".");
    // Lets the screen play for as long as its preview asks before the picture is taken.
    RunFrames(ScreenPreviews::SecondsUntilPicture(*screen));
    if (SaveScreenshot(*file)) return 0;
    return Fail(*file + " cannot be written.");
}

int RunDriveFile(const Arguments& arguments) {
    const auto file = arguments.Value("--drive");
    const bool hasWindow = arguments.Has("--window");
    // Must come before GameSetup, whose --offline option changes the same DeviceInfo and would be
    // undone here.
    Device::Info() = DeviceInfo();  // drive files must not depend on the machine
    // Equal values mean that both --headless and --window were given, or neither.
    if (!file || hasWindow == arguments.Has("--headless")) {
        return RejectArguments("--drive needs a file or folder, and either --headless or --window.");
    }
    const auto frames = arguments.Number("--frames"), pace = arguments.Number("--pace");
    // Frames per second of game time: 30 makes each frame last 1/30 second.
    if (frames && (*frames < 1 || *frames > 1000)) return RejectArguments("--frames must be from 1 to 1000.");
    if (pace && (hasWindow || !IsValidPace(*pace))) return RejectArguments(kPaceError);
    const GameSetup setup(arguments, true);
    if (!setup.IsValid()) return RejectArguments(setup.ErrorMessage());
    // Comes before the lock: the new processes use this data folder one after the other, and each
    // must be able to lock it itself.
    if (std::filesystem::is_directory(*file)) return RunDriveFolder(arguments, *file);
    if (!LockDataFolder()) return 1;
    DriveCallbacks callbacks =
        MakeDriveCallbacks(hasWindow, frames ? 1.0 / static_cast<double>(*frames) : kFrameSeconds);
    // The frame callback refers to this variable, so it is declared before `drive` and outlives
    // it.
    std::optional<SharedGameClock> sharedClock;
    if (pace) {
        const std::filesystem::path settingsFile = arguments.Value("--services").value_or("");
        sharedClock.emplace(SharedGameClock::ForGame(settingsFile.parent_path(), static_cast<double>(*pace)));
        // Wraps the frame function made above, which is moved into the new one before the
        // assignment replaces it. The wait comes before each frame.
        callbacks.runFrame = [&sharedClock, frame = std::move(callbacks.runFrame), seconds = callbacks.frameSeconds] {
            sharedClock->WaitForNextFrame(seconds);
            frame();
        };
    }
    Drive drive(std::move(callbacks));
    // A file that cannot be loaded gives 2, while one whose steps fail gives 1.
    if (!drive.Load(*file)) return 2;
    const bool letsPlayerContinue = hasWindow && drive.HasStayStep();
    Log::SetQuiet(true);
    Log::SetFile(PictureFolder() + "/" + std::filesystem::path(*file).stem().string() + ".log");
    if (hasWindow) {
        if (!OpenWindow(setup.windowSize)) return 1;
        // Set before the game starts, as StartServer looks at the clock to decide whether the
        // league server gets a thread.
        Clock::Simulate();
        // If the player is to take over later, the steps run undrawn until ContinueInRealTime
        // switches drawing on again.
        Platform::SetDrawingEnabled(!letsPlayerContinue);
    } else {
        StartHeadless(setup.windowSize);
    }
    // Without a common pace, frames are faster than the replies of a separate server.
    if (!TheSettings().gameServer.empty() && !pace) SocketClient::maxReplyWaitSeconds = 0.002;
    drive.ApplyInitialSettings();
    App::Initialize();
    // A file that begins by opening a screen does so itself, without the usual start of the game.
    if (!drive.IsAboutToOpenScreen()) App::StartGame();
    const bool passed = drive.Run();
    // After a failed step the player does not take over, and the run ends with 1.
    if (letsPlayerContinue && passed) ContinueInRealTime();
    Application::Quit();  // as a player does: a career step that still runs is finished and saved
    return passed ? 0 : 1;
}

int CheckTemplates(const Arguments& arguments) {
    const GameSetup setup(arguments, true);
    if (!setup.IsValid()) return RejectArguments(setup.ErrorMessage());
    StartHeadless(setup.windowSize);
    App::Initialize();
    const Templates::Report report = Templates::Check();
    for (const auto& problem : report.problems) std::printf("%s\n", problem.ToText().c_str());
    for (const auto& name : report.classesWithoutFile) std::printf("%s has no template of its own yet\n", name.c_str());
    const std::vector<std::string> withoutPreview = ScreensWithoutPreview();
    for (const auto& name : withoutPreview)
        std::printf("%s has no preview yet: add one with ScreenPreviews::Add(\"%s\", ...)\n", name.c_str(),
                    name.c_str());
    std::printf("%d files, %zu problems, %zu screens or rows without a template, %zu without a preview\n", report.files,
                report.problems.size(), report.classesWithoutFile.size(), withoutPreview.size());
    // A missing preview or template alone is enough to fail the check, even when no file has a
    // problem.
    return report.problems.empty() && report.classesWithoutFile.empty() && withoutPreview.empty() ? 0 : 1;
}
