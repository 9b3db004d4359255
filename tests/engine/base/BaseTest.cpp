/*
 * Checks the engine's base services: what they promise about order, time, stored bytes and bad
 * input. Most of them are static and shared by the whole process, so tests that change the log's
 * quiet mode, the clock, the resource roots or the application state put them back before they
 * end. Tests that touch the disk work in a TempFolder, which is also where the preferences file
 * lies while it exists. Failures are provoked for real, with thrown exceptions, flipped bits and
 * folders in place of files, and the result is read back through the public calls.
 */
#include <gtest/gtest.h>
#include <sys/xattr.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <thread>

#include "TempFolder.h"
#include "engine/base/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/base/MainThreadQueue.h"
#include "engine/base/Polygon.h"
#include "engine/base/Random.h"
#include "engine/base/Resources.h"
#include "engine/base/Types.h"

namespace {
// Four threads write 400 lines each, so 1600 lines compete for 1000 places and the oldest must go.
TEST(Log, KeepsTheLastThousandLinesOfAllThreads) {
    Log::SetQuiet(true);
    Log::Clear();
    std::vector<std::thread> threads;
    for (int t = 0; t < 4; ++t) {
        threads.emplace_back([] {
            for (int i = 0; i < 400; ++i) Log::Information("line " + std::to_string(i));
        });
    }
    // With the writers joined first, the two errors below are certain to be the newest lines, at
    // 998 and 999.
    for (auto& thread : threads) thread.join();
    // A failing action is logged under its label and reported as false. Something thrown that
    // isn't a std::exception has no message, hence "unknown exception".
    EXPECT_FALSE(RunAndLogErrors("a click", [] { throw std::runtime_error("no ball"); }));
    EXPECT_FALSE(RunAndLogErrors("a drag", [] { throw 5; }));
    const auto lines = Log::Lines();
    ASSERT_EQ(lines.size(), 1000u);
    EXPECT_EQ(lines[998].text, "a click: no ball");
    EXPECT_EQ(lines[999].text, "a drag: unknown exception");
    EXPECT_EQ(lines[999].level, LogLevel::Error);
    Log::SetQuiet(false);
}

// Letters record the order of execution. The work for "d" is posted while a frame runs, so it
// waits for the next one, and the work that throws must not keep "b", "c" and "e" from running.
TEST(MainThreadQueue, RunsPostedWorkInOrderInNextFrame) {
    std::string calls;
    MainThreadQueue::Post([&] {
        calls += "a";
        MainThreadQueue::Post([&] { calls += "d"; });
    });
    MainThreadQueue::Post([] { throw std::runtime_error("posted work fails"); });
    std::thread([&] {
        EXPECT_FALSE(MainThreadQueue::IsMainThread());
        MainThreadQueue::Post([&] { calls += "b"; });
        std::vector<std::function<void()>> redirected;
        {
            // While this object lives, work posted here goes to the given function instead of the
            // queue. "e" is therefore held back and runs after "c", although it was posted before.
            // It can be posted again only after the scope ends, or it would land in the same
            // vector.
            const MainThreadQueue::ScopedRedirect redirect([&](auto work) { redirected.push_back(std::move(work)); });
            MainThreadQueue::Post([&] { calls += "e"; });
        }
        MainThreadQueue::Post([&] { calls += "c"; });
        for (auto& work : redirected) MainThreadQueue::Post(std::move(work));
    }).join();
    EXPECT_TRUE(MainThreadQueue::IsMainThread());
    EXPECT_EQ(calls, "");
    MainThreadQueue::RunFrame();
    EXPECT_EQ(calls, "abce");
    MainThreadQueue::RunFrame();
    EXPECT_EQ(calls, "abced");
}

TEST(Clock, SimulatedClocksFollowFramesInsteadOfRealTime) {
    Clock::Reset();
    Clock::SetUtcTicks(1000);
    // The time since boot has no known start, so only differences from this value are compared.
    const auto system = Clock::MillisecondsSinceBoot();
    Clock::SetTimeScale(5);
    // 600 frames of 1/60 second make 10 unscaled seconds, or 50 at scale 5. UTC and the time since
    // boot ignore the scale: at 10,000,000 ticks a second UTC gains 100,000,000, and the boot
    // clock gains 10,000 ms.
    for (int i = 0; i < 600; ++i) Clock::BeginFrame(1.0 / 60);
    EXPECT_NEAR(Clock::Time(), 50, 1e-9);
    EXPECT_NEAR(Clock::UnscaledTime(), 10, 1e-9);
    EXPECT_NEAR(Clock::DeltaTime(), 5 / 60.f, 1e-6);
    EXPECT_NEAR(Clock::UtcTicks(), 1000 + 10 * 10'000'000, 1);
    EXPECT_NEAR(Clock::MillisecondsSinceBoot() - system, 10'000, 1);

    // The player sets the device's clock. The time since the start must not change with it.
    Clock::SetUtcTicks(5);
    // Advances 600 seconds on top of the 10 already run, hence 610,000 ms. The LL below is needed
    // because 600 * 10,000,000 doesn't fit in an int.
    Clock::Advance(600);
    EXPECT_NEAR(Clock::MillisecondsSinceBoot() - system, 610'000, 1);
    EXPECT_NEAR(Clock::UtcTicks(), 5 + 600 * 10'000'000LL, 1);
    // Freezing stops UTC only. The unscaled time still takes the frame's second and reaches 11,
    // which also shows that Advance added nothing to it.
    Clock::SetFrozen(true);
    const auto frozenTicks = Clock::UtcTicks();
    Clock::BeginFrame(1);
    EXPECT_EQ(Clock::UtcTicks(), frozenTicks);
    EXPECT_NEAR(Clock::UnscaledTime(), 11, 1e-9);
    Clock::Reset();
    EXPECT_FALSE(Clock::IsSimulated());
}

TEST(Files, ReplacedFileIsReadBackAndMissingDiffersFromUnreadable) {
    const TempFolder folder;
    // The length is given because the text holds a zero byte, where a plain C string would end.
    const std::string path = folder / "deep/er/note", text = std::string("a\0b\n", 4);
    EXPECT_TRUE(Files::Replace(path, "first"));
    EXPECT_TRUE(Files::Replace(path, text));
    EXPECT_EQ(Files::Read(path), text);
    // Nothing but the note may be left in the folder after two replacements, not even a temporary
    // file.
    EXPECT_EQ(Files::TheDisk().List(folder / "deep/er"), std::vector<std::string>{"note"});
    std::string bytes;
    EXPECT_EQ(Files::TheDisk().Read(folder / "none", bytes), FileState::Missing);
    // The folder exists but can't be read as a file, so this is a failure and not a missing file.
    // Callers can thus tell "nothing saved yet" from "can't get at it".
    EXPECT_EQ(Files::TheDisk().Read(folder / "deep", bytes), FileState::Failed);
    EXPECT_FALSE(Files::Replace(path + "/below-a-file", "x"));
    EXPECT_TRUE(Files::TheDisk().FlushFolder("/proc")) << "/proc can't be flushed, like some network disks: no failure";
    EXPECT_TRUE(Files::TheDisk().Delete(path));
    // Deleting what is already gone counts as success.
    EXPECT_TRUE(Files::TheDisk().Delete(path));
}

TEST(Files, FlippedBitIsRepairedWhenRead) {
    const TempFolder folder;
    const std::string path = folder / "note", text = "kept";
    // The test needs a disk with extended attributes, so it tries to set one and skips if that
    // fails.
    if (setxattr((folder / "").c_str(), "user.probe", "", 0, 0) != 0) GTEST_SKIP() << "no extended attributes here";
    // Saves the text properly, then overwrites bytes in place; opening for both reading and
    // writing keeps the file from being truncated. The stream is a temporary and closes at the end
    // of its statement, so the time set next sticks. With byHand false the old time is restored,
    // as if the disk had changed the bits itself; with true the file looks one second newer, as
    // after an edit.
    const auto damaged = [&](const std::string& bytes, bool byHand = false) {
        Files::Replace(path, text);
        const auto written = std::filesystem::last_write_time(path);
        std::fstream(path, std::ios::in | std::ios::out) << bytes;
        std::filesystem::last_write_time(path, written + std::chrono::seconds(byHand));
        return Files::Read(path);
    };
    for (std::size_t bit = 0; bit < text.size() * 8; ++bit) {
        std::string flipped = text;
        // Flips one of the 32 bits. Bit 10, for example, is in byte 1 with mask 1 << 2 = 4, which
        // turns "kept" into "kapt".
        flipped[bit / 8] = static_cast<char>(flipped[bit / 8] ^ 1 << bit % 8);
        EXPECT_EQ(damaged(flipped), text) << bit;
        EXPECT_EQ(damaged(flipped, true), flipped) << "a file edited by hand must stay as it is";
    }
    for (const char* edited : {"kelt", "kept longer", "else"})
        EXPECT_EQ(damaged(edited), edited) << "more than one bit differs: replaced on purpose";
    // "t" and "u" differ in a single bit, so this looks just like a damaged "kept". Text that was
    // written through the disk must still come back as written, not be "repaired" to the older
    // one.
    EXPECT_TRUE(Files::TheDisk().Write(path, "kepu", false));
    EXPECT_EQ(Files::Read(path), "kepu");
}

TEST(Preferences, ValuesSurviveReloadAndDamagedFileIsBackedUp) {
    const TempFolder folder;
    // Holds the characters that the file format itself uses, such as "=" and the line break, so it
    // must be escaped both as a name and as a value.
    const std::string odd = "a=b%\n\tgrün";
    Preferences::SetInt("BgmSet", -1);
    Preferences::SetText(odd, odd);
    Preferences::SetText("blank", "");
    Preferences::SetInt("gone", 1);
    Preferences::Flush();
    Preferences::Delete("gone");
    // The second flush has to remove "gone" from the file as well, or the reload would bring it
    // back.
    Preferences::Flush();
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("BgmSet"), -1);
    EXPECT_EQ(Preferences::GetText("BgmSet", "otherwise"), "otherwise");  // stored as a number
    EXPECT_EQ(Preferences::GetText(odd), odd);
    EXPECT_TRUE(Preferences::Has("blank"));
    EXPECT_FALSE(Preferences::Has("gone"));

    const std::string id = Device::UniqueId();
    EXPECT_EQ(id.size(), 32u);
    // The id is stored with the preferences, so it must be the same after they are read from disk
    // again.
    Preferences::Flush();
    Preferences::Reload();
    EXPECT_EQ(Device::UniqueId(), id);

    for (const char* damaged :
         {"i BgmSet=x\n", "i BgmSet=99999999999\n", "\1\2\3\n", "t a=%4\n", "t a=bi BgmSet=1\n"}) {
        // Each damaged line stands between two good ones, and the file ends in a cut-off "t x"
        // without "=" or line break. Only the two good lines may survive into the next flush,
        // while the .bad copy keeps the whole text.
        const std::string lines = std::string("t LanguageType=de\n") + damaged + "i SoundSet=1\nt x";
        ASSERT_TRUE(Files::Replace(folder / "preferences.txt", lines));
        Preferences::Reload();
        EXPECT_FALSE(Preferences::Has("BgmSet") || Preferences::Has("a")) << damaged;
        EXPECT_EQ(Preferences::GetText("LanguageType"), "de") << "other lines are still read";
        EXPECT_EQ(Preferences::GetInt("SoundSet"), 1);
        EXPECT_EQ(Files::Read(folder / "preferences.txt.bad"), lines);
        Preferences::Flush();
        EXPECT_EQ(Files::Read(folder / "preferences.txt"), "t LanguageType=de\ni SoundSet=1\n");
    }

    // A file that can't even be opened (here it is a folder) is renamed to .bad, too.
    for (const char* file : {"preferences.txt", "preferences.txt.bad"}) Files::TheDisk().Delete(folder / file);
    // The inner folder serves as a marker: finding it under .bad at the end proves that the folder
    // was moved and not deleted.
    Files::TheDisk().MakeFolder(folder / "preferences.txt/kept");
    Preferences::Reload();
    Preferences::SetInt("BgmSet", 1);
    Preferences::Flush();
    // Just one line: the values of the rounds above must not linger after a load that failed.
    EXPECT_EQ(Files::Read(folder / "preferences.txt"), "i BgmSet=1\n");
    EXPECT_TRUE(Files::TheDisk().Exists(folder / "preferences.txt.bad/kept"));
}

TEST(Resources, FirstRootWinsAndPathsOutsideAreRejected) {
    const TempFolder folder;
    // A copy, so the roots can be restored at the end.
    const auto roots = Resources::Roots();
    Resources::SetRoots({folder / "built", folder / "assets"});
    Files::Replace(folder / "built/Maps/x.png", "picture");
    Files::Replace(folder / "assets/Maps/x.png", "older");
    Files::Replace(folder / "assets/Maps/x.txt", "text");
    Files::Replace(folder / "assets/Maps/a.csv", "table");
    // This file does exist next to the roots, so a null result for it below means the path was
    // refused, not that nothing was there.
    Files::Replace(folder / "secret.txt", "secret");
    EXPECT_EQ(Resources::Find("Maps/x", ResourceKind::Sprite), folder / "built/Maps/x.png");
    EXPECT_EQ(*Resources::Text("Maps/x"), "text");
    // Names come sorted and without their endings, and a .csv counts as text just as a .txt does.
    EXPECT_EQ(Resources::List("Maps", ResourceKind::Text), (std::vector<std::string>{"a", "x"}));
    for (const std::string& path : {std::string("../secret"), std::string("Maps/../../secret"), folder / "secret",
                                    std::string("Maps/x.txt\0", 11), std::string(), std::string("Maps/none")}) {
        EXPECT_EQ(Resources::Text(path), nullptr) << path;
    }
    Resources::SetRoots(roots);
}

TEST(Random, StaysInRangeAndFollowsItsSeed) {
    std::set<int> numbers;
    for (int i = 0; i < 1000; ++i) {
        // The upper end is excluded for whole numbers, so 3 never appears. With 1000 draws,
        // missing one of the four values is practically impossible.
        numbers.insert(Random::Range(-1, 3));
        const float number = Random::Range(2.f, 5.f);
        EXPECT_TRUE(number >= 2 && number <= 5);
    }
    EXPECT_EQ(numbers, (std::set<int>{-1, 0, 1, 2}));
    EXPECT_EQ(Random::Range(4, 4), 4);
    const int low = std::numeric_limits<int>::min(), high = std::numeric_limits<int>::max();
    Random::Seed(7);
    // The span of all ints doesn't fit in an int, so this is the range where a careless
    // subtraction would overflow.
    const int first = Random::Range(low, high);
    Random::Seed(7);
    EXPECT_EQ(Random::Range(low, high), first);
}

TEST(Polygon, ExpandsToTheOutsideWhicheverWayItsCornersRun) {
    // Each corner moves 3 away from the centre, from 10 to 13, and the order of the corners is
    // kept. Reversed corners must grow as well, instead of shrinking to 7.
    std::vector<Vec2> diamond{{10, 0}, {0, 10}, {-10, 0}, {0, -10}}, larger{{13, 0}, {0, 13}, {-13, 0}, {0, -13}};
    EXPECT_EQ(ExpandPolygon(diamond, 3), larger);
    std::ranges::reverse(diamond);
    std::ranges::reverse(larger);
    EXPECT_EQ(ExpandPolygon(diamond, 3), larger);
}

TEST(Application, ListenersAreNotifiedOnlyOfRealChanges) {
    Application::Reset();
    std::string calls;
    Application::OnPauseChanged().Attach([&](bool on) { calls += on ? "pause " : "resume "; });
    Application::OnFocusChanged().Attach([&](bool on) { calls += on ? "focus " : "blur "; });
    Application::OnQuit().Attach([&] { calls += "quit "; });
    // After a reset the application is focused and not paused, so these first two calls change
    // nothing and add no word. The same goes for the second pause and the second quit.
    Application::SetFocus(true);
    Application::SetPaused(false);
    Application::SetFocus(false);
    Application::SetPaused(true);
    Application::SetPaused(true);
    Application::SetPaused(false);
    Application::Quit();
    Application::Quit();
    EXPECT_EQ(calls, "blur pause resume quit ");
    EXPECT_TRUE(Application::IsQuitting());
    Application::Reset();
}
}  // namespace
