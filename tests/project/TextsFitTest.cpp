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
    const char* const set = std::getenv("LANGUAGES");
    const std::string wanted = set ? set : "de,fr,th";
    const auto languages = Split(wanted, ",");
    return wanted == "all" || std::find(languages.begin(), languages.end(), language) != languages.end();
}

// All screens that a player can open and a few developers' screens, with each of their previews.
std::set<std::string> PlayersScreens() {
    std::set<std::string> screens;
    for (const auto& name : Resources::List("Panels", ResourceKind::Template)) screens.insert(name);
    for (const auto& name : ScreenPreviews::Names()) screens.insert(name);
    std::erase_if(screens, [](const std::string& name) {
        return name.starts_with("Develop") || name.starts_with("LGDevelop") || name.starts_with("Gallery");
    });
    return screens;
}

constexpr double kFrame = 0.05;

// A name made of the widest letter may end in an ellipsis, and the mailbox shows only the beginning of each mail.
bool IsCutOnPurpose(const std::string& fault) {
    return fault.find("\"WWWW") != fault.npos || fault.find("/emailDesc was cut") != fault.npos;
}

std::string Line(const std::string& text) { return Replace(text, "\n", " "); }

void RunFrames(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrame) Scene::RunFrame(kFrame);
}

// The texts on the screen, by the path of their node. A number is added, because several nodes may have the same path.
std::map<std::string, std::string> ShownTexts() {
    std::map<std::string, std::string> texts;
    for (const Text* text : Canvas::Main().GetNode()->GetAllInChildren<Text>()) {
        const std::string path = text->GetNode()->Path();
        int twin = 1;
        while (texts.contains(path + "#" + std::to_string(twin))) ++twin;
        texts[path + "#" + std::to_string(twin)] = Line(text->text.Get());
    }
    return texts;
}

// Calls the function in a fork of this program, which has started but shown no screen yet, and returns the lines of its
// result. Previews change the golfer, so each one needs a fresh program.
std::vector<std::string> Apart(const std::string& screen, const std::function<std::string()>& look) {
    int ends[2];
    if (pipe(ends) != 0) return {"no pipe"};
    const pid_t child = fork();
    if (child == 0) {
        std::string found;
        {
            const TempFolder folder;
            RandUtil::SeedAll(7);
            found = look();
        }
        std::size_t sent = 0;
        while (sent < found.size()) {
            const ssize_t n = write(ends[1], found.data() + sent, found.size() - sent);
            if (n <= 0) _exit(1);
            sent += n;
        }
        _exit(0);
    }
    close(ends[1]);
    std::string found;
    char part[4096];
    for (ssize_t got; (got = read(ends[0], part, sizeof part)) > 0;) found.append(part, got);
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    if (status != 0) return {screen + ": could not be shown"};
    return Split(found, "\n");
}

std::vector<std::string> FindTextErrors(const std::string& screen, int height) {
    return Apart(screen, [&] {
        std::string found;
        Canvas::SetWindowSize(720, height);
        App::Open(screen);
        RunFrames(ScreenPreviews::Seconds(screen));
        for (const std::string& fault : FindUnreadableTexts()) found += screen + ": " + fault + "\n";
        return found;
    });
}

using Texts = std::map<std::string, std::string>;  // by the path of the node

// The texts of a screen before and after the language changes from `first` to `then`.
std::pair<Texts, Texts> TextsOf(const std::string& screen, const std::string& first, const std::string& then) {
    const auto lines = Apart(screen, [&] {
        std::string found;
        const auto look = [&](const char* when) {
            for (const auto& [place, text] : ShownTexts()) found += when + place + "\t" + text + "\n";
        };
        i18nManager::SetLanguageType(first);
        Canvas::SetWindowSize(720, 1280);
        App::Open(screen);
        RunFrames(ScreenPreviews::Seconds(screen));
        look("1");
        i18nManager::SetLanguageType(then);
        RunFrames(0.5);
        look("2");
        return found;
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
        App::Start();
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
    std::set<std::string> faults;  // most are the same on both phones
    for (const std::string& screen : PlayersScreens()) {
        for (const int height : {1280, 1560}) {
            for (const std::string& fault : FindTextErrors(screen, height)) {
                if (!fault.empty() && !IsCutOnPurpose(fault)) faults.insert(fault);
            }
        }
    }
    for (const std::string& fault : faults) ADD_FAILURE() << fault;
}

// Texts that may keep the old language: the installation's id, and those that the screen was given as finished texts
// (saved news and letters, questions and tips, headings of results, leaderboard figures, comments in a match).
bool CanKeepOldLanguage(const std::string& place) {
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
                               [&](const char* part) { return place.find(part) != place.npos; });
}

// When the language changes, an open screen must show what it would show if it were opened now.
TEST_F(StartedGame, TextsChangeWithTheLanguage) {
    const std::string language = "de";  // one language stands for all
    for (const std::string& screen : PlayersScreens()) {
        const auto [before, after] = TextsOf(screen, "en", language);
        const auto meant = TextsOf(screen, language, language).second;
        for (const auto& [place, text] : meant) {
            const auto old = before.find(place), now = after.find(place);
            if (old == before.end() || now == after.end() || now->second != old->second || now->second == text)
                continue;
            if (!CanKeepOldLanguage(place))
                ADD_FAILURE() << screen << ": " << place << " stays \"" << now->second << "\"";
        }
    }
}

INSTANTIATE_TEST_SUITE_P(, TextsFit, testing::ValuesIn(GameConst::LanguageTypeList),
                         [](const auto& language) { return std::string(language.param.substr(0, 2)); });
}  // namespace
