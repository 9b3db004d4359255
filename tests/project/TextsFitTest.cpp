// Opens the players' screens, with all previews, on phones of both shapes. No text may be cut off, broken within a
// word, tiny or outside of its rectangle, and no letter may be missing. Only the languages with the longest texts are
// checked, unless LANGUAGES names others: LANGUAGES=all ./test texts_fit or LANGUAGES=de,th. A second test checks that
// open screens follow a change of language.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <map>
#include <set>

#include "TempFolder.h"
#include "app/App.h"
#include "app/UnreadableTexts.h"
#include "core/GameConst.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "ui/common/ScreenPreviews.h"

namespace {
bool IsLanguageRequested(std::string_view language) {
    const char* const setting = std::getenv("LANGUAGES");
    const std::string requested = setting ? setting : "de,fr,th";
    const auto languages = Split(requested, ",");
    return requested == "all" || std::find(languages.begin(), languages.end(), language) != languages.end();
}

// All screens that a player can open and a few developers' screens, with each of their previews.
std::set<std::string> PlayerScreenNames() {
    std::set<std::string> screens;
    for (const auto& name : Resources::List("Panels", ResourceKind::Template)) screens.insert(name);
    for (const auto& name : ScreenPreviews::Names()) screens.insert(name);
    std::erase_if(screens, [](const std::string& name) {
        return name.starts_with("Develop") || name.starts_with("LGDevelop") || name.starts_with("Gallery");
    });
    return screens;
}

constexpr double kFrameSeconds = 0.05;

// A name made of the widest letter may end in an ellipsis, and the mailbox shows only the beginning of each mail.
bool IsCutOnPurpose(const std::string& error) {
    return error.find("\"WWWW") != error.npos || error.find("/emailDesc was cut") != error.npos;
}

std::string ToOneLine(const std::string& text) { return Replace(text, "\n", " "); }

void RunSeconds(double seconds) {
    for (double elapsed = 0; elapsed < seconds; elapsed += kFrameSeconds) Scene::RunFrame(kFrameSeconds);
}

// The texts on the screen, by the path of their node. A number is added, because several nodes may have the same path.
std::map<std::string, std::string> ShownTexts() {
    std::map<std::string, std::string> texts;
    for (const Text* text : Canvas::Main().GetNode()->GetAllInChildren<Text>()) {
        const std::string path = text->GetNode()->Path();
        int number = 1;
        while (texts.contains(path + "#" + std::to_string(number))) ++number;
        texts[path + "#" + std::to_string(number)] = ToOneLine(text->text.Get());
    }
    return texts;
}

// Calls the function in a fork of this program, which has started but shown no screen yet, and returns the lines of its
// result. Previews change the golfer, so each one needs a fresh program.
std::vector<std::string> RunInFork(const std::string& screen, const std::function<std::string()>& findLines) {
    int pipeEnds[2];
    if (pipe(pipeEnds) != 0) return {"no pipe"};
    const pid_t child = fork();
    if (child == 0) {
        std::string output;
        {
            const TempFolder folder;
            RandUtil::SeedAll(7);
            output = findLines();
        }
        std::size_t bytesWritten = 0;
        while (bytesWritten < output.size()) {
            const ssize_t n = write(pipeEnds[1], output.data() + bytesWritten, output.size() - bytesWritten);
            if (n <= 0) _exit(1);
            bytesWritten += n;
        }
        _exit(0);
    }
    close(pipeEnds[1]);
    std::string output;
    char buffer[4096];
    for (ssize_t bytesRead; (bytesRead = read(pipeEnds[0], buffer, sizeof buffer)) > 0;)
        output.append(buffer, bytesRead);
    close(pipeEnds[0]);
    int status = 0;
    waitpid(child, &status, 0);
    if (status != 0) return {screen + ": could not be shown"};
    return Split(output, "\n");
}

std::vector<std::string> FindTextErrors(const std::string& screen, int height) {
    return RunInFork(screen, [&] {
        std::string output;
        Canvas::SetWindowSize(720, height);
        App::OpenScreen(screen);
        RunSeconds(ScreenPreviews::SecondsUntilPicture(screen));
        for (const std::string& error : FindUnreadableTexts()) output += screen + ": " + error + "\n";
        return output;
    });
}

using Texts = std::map<std::string, std::string>;  // by the path of the node

// The texts of a screen before and after the language changes from `oldLanguage` to `newLanguage`.
std::pair<Texts, Texts> TextsBeforeAndAfterChange(const std::string& screen, const std::string& oldLanguage,
                                                  const std::string& newLanguage) {
    const auto lines = RunInFork(screen, [&] {
        std::string output;
        const auto addTexts = [&](const char* prefix) {
            for (const auto& [path, text] : ShownTexts()) output += prefix + path + "\t" + text + "\n";
        };
        i18nManager::SetLanguageType(oldLanguage);
        Canvas::SetWindowSize(720, 1280);
        App::OpenScreen(screen);
        RunSeconds(ScreenPreviews::SecondsUntilPicture(screen));
        addTexts("1");
        i18nManager::SetLanguageType(newLanguage);
        RunSeconds(0.5);
        addTexts("2");
        return output;
    });
    std::pair<Texts, Texts> texts;
    for (const std::string& line : lines) {
        const auto tab = line.find('\t');
        if (tab == line.npos) continue;
        (line[0] == '1' ? texts.first : texts.second)[line.substr(1, tab - 1)] = line.substr(tab + 1);
    }
    return texts;
}

class StartedGame : public testing::Test {
protected:
    StartedGame() {
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        Log::SetQuiet(true);
        Files::SetFlushing(false);
        Clock::Simulate();
        Platform::StartHeadless();
        App::Initialize();
        AutoLoadConf::LoadAll();
    }
    ~StartedGame() override {
        Scene::Clear();
        Files::SetFlushing(true);
        Log::SetQuiet(false);
    }
    const TempFolder folder_;
};
class TextsFit : public StartedGame, public testing::WithParamInterface<std::string_view> {};

TEST_P(TextsFit, OnEveryScreen) {
    if (!IsLanguageRequested(GetParam())) GTEST_SKIP() << "wanted: LANGUAGES=" << GetParam();
    i18nManager::SetLanguageType(std::string(GetParam()));
    std::set<std::string> errors;  // most are the same on both phones
    for (const std::string& screen : PlayerScreenNames()) {
        for (const int height : {1280, 1560}) {
            for (const std::string& error : FindTextErrors(screen, height)) {
                if (!error.empty() && !IsCutOnPurpose(error)) errors.insert(error);
            }
        }
    }
    for (const std::string& error : errors) ADD_FAILURE() << error;
}

// Texts that may keep the old language: the installation's id, and those that the screen was given as finished texts
// (saved news and letters, questions and tips, headings of results, leaderboard figures, comments in a match).
bool CanKeepOldLanguage(const std::string& path) {
    constexpr const char* kPathsKeepingOldLanguage[] = {"/messageText",
                                                        "Mask/message",
                                                        "EmailUI/",
                                                        "EmailOpenUI/",
                                                        "EventInformUI/",
                                                        "GameUpdateUI/",
                                                        "HelpTipsUI/",
                                                        "LGNpcUI/",
                                                        "LocalVideoUI/",
                                                        "NetworkMaskUI/",
                                                        "RecoverUI/",
                                                        "SeasonTargetUI/",
                                                        "SecondaryConfirmUI/",
                                                        "/stageName",
                                                        "/matchNameText",
                                                        "Views/title",
                                                        "/ageText",
                                                        "CrossStarRogueSelectUI/",
                                                        "LGFightUI/",
                                                        "LGFindMatchUI/",
                                                        "LGGreenChallengeUI/",
                                                        "LGMatchEndUI/",
                                                        "HistoryRankOSA/",
                                                        "/versionAndIDText",
                                                        "/figures",
                                                        "/bonus",
                                                        "HolesGradeUI/"};
    return std::ranges::any_of(kPathsKeepingOldLanguage,
                               [&](const char* part) { return path.find(part) != path.npos; });
}

// When the language changes, an open screen must show what it would show if it were opened now.
TEST_F(StartedGame, TextsChangeWithTheLanguage) {
    const std::string language = "de";  // one language stands for all
    for (const std::string& screen : PlayerScreenNames()) {
        const auto [before, after] = TextsBeforeAndAfterChange(screen, "en", language);
        const auto expected = TextsBeforeAndAfterChange(screen, language, language).second;
        for (const auto& [path, text] : expected) {
            const auto oldText = before.find(path), newText = after.find(path);
            if (oldText == before.end() || newText == after.end() || newText->second != oldText->second ||
                newText->second == text)
                continue;
            if (!CanKeepOldLanguage(path))
                ADD_FAILURE() << screen << ": " << path << " stays \"" << newText->second << "\"";
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, TextsFit, testing::ValuesIn(GameConst::LanguageTypeList),
                         [](const auto& language) { return std::string(language.param.substr(0, 2)); });
}  // namespace
