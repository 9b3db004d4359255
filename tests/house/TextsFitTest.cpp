// Every screen with every sample, in phones of both shapes: no text is cut short or leaves its card, no letter is
// missing. The longest languages stand for all; LANGUAGES=all ./test texts_fit looks at each, LANGUAGES=de,th at these.
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <set>

#include "TempFolder.h"
#include "app/Game.h"
#include "app/TextFaults.h"
#include "core/GameConst.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/conf/AutoLoadConf.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "engine/sdl/Platform.h"
#include "ui/common/Samples.h"

namespace {
bool IsWanted(std::string_view language) {
    const char* const set = std::getenv("LANGUAGES");
    const std::string wanted = set ? set : "de,fr,th";
    const auto languages = Split(wanted, ",");
    return wanted == "all" || std::find(languages.begin(), languages.end(), language) != languages.end();
}

// All that a player can open, with each of its samples.
std::set<std::string> Screens() {
    std::set<std::string> screens;
    for (const auto& name : Resources::List("Panels", ResourceKind::Template)) screens.insert(name);
    for (const auto& name : Samples::Names()) screens.insert(name);
    std::erase_if(screens, [](const std::string& name) {
        return name.starts_with("Develop") || name.starts_with("LGDevelop") || name.starts_with("Gallery");
    });
    return screens;
}

constexpr double kFrame = 0.05;

// Names of the widest letters end in an ellipsis, and a list shows how a letter begins.
bool IsCutOnPurpose(const std::string& fault) {
    return fault.find("\"WWWW") != fault.npos || fault.find("/emailDesc was cut") != fault.npos;
}

// In a program that has started, but shown nothing yet: samples change the golfer, and each wants a new one.
std::string FaultsOf(const std::string& screen, int height) {
    int ends[2];
    if (pipe(ends) != 0) return "no pipe";
    const pid_t child = fork();
    if (child == 0) {
        std::string found;
        {
            const TempFolder folder;
            RandUtil::SeedAll(7);
            Canvas::SetWindow(720, height);
            Game::Open(screen);
            for (double passed = 0; passed < Samples::Seconds(screen); passed += kFrame) Scene::RunFrame(kFrame);
            for (const std::string& fault : TextFaults()) found += screen + ": " + fault + "\n";
        }
        _exit(write(ends[1], found.data(), found.size()) == static_cast<ssize_t>(found.size()) ? 0 : 1);
    }
    close(ends[1]);
    std::string found;
    char part[4096];
    for (ssize_t got; (got = read(ends[0], part, sizeof part)) > 0;) found.append(part, got);
    close(ends[0]);
    int status = 0;
    waitpid(child, &status, 0);
    return status == 0 ? found : screen + ": could not be shown\n";
}

class TextsFit : public testing::TestWithParam<std::string_view> {
protected:
    void SetUp() override {
        if (!IsWanted(GetParam())) GTEST_SKIP() << "wanted: LANGUAGES=" << GetParam();
        Resources::SetRoots({std::string(BUILD_FOLDER) + "/assets", "assets"});
        Log::Quiet(true);
        Files::SetSync(false);
        Clock::Drive();
        Platform::StartHeadless();
        Game::Start();
        AutoLoadConf::LoadAll();
        i18nManager::SetLanguageType(std::string(GetParam()));
    }
    void TearDown() override {
        Scene::Clear();
        Files::SetSync(true);
        Log::Quiet(false);
    }
    const TempFolder folder_;
};

TEST_P(TextsFit, OnEveryScreen) {
    std::set<std::string> faults;  // most are the same on both phones
    for (const std::string& screen : Screens()) {
        for (const int height : {1280, 1560}) {
            for (const std::string& fault : Split(FaultsOf(screen, height), "\n")) {
                if (!fault.empty() && !IsCutOnPurpose(fault)) faults.insert(fault);
            }
        }
    }
    for (const std::string& fault : faults) ADD_FAILURE() << fault;
}

INSTANTIATE_TEST_SUITE_P(In, TextsFit, testing::ValuesIn(GameConst::LanguageTypeList),
                         [](const auto& language) { return std::string(language.param.substr(0, 2)); });
}  // namespace
