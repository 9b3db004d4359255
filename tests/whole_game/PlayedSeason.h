// Plays a season through the game's buttons, in this process. A patient player looks at everything and compares it; an
// impatient one presses each button in the first frame in which this is possible. Both must get the same career.
#pragma once

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "app/Play.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/flow/screens/MatchStartBannerUI.h"
#include "career/flow/screens/RandomChoseUI.h"
#include "career/flow/screens/SeasonTargetUI.h"
#include "career/progression/screens/AllotExpUI.h"
#include "engine/drive/Drive.h"
#include "facade/NewFeatureManager.h"
#include "ui/common/screens/WelcomeStarterUI.h"
#include "whole_game/InProcessGame.h"

class PlayedSeason : public InProcessGame {
public:
    struct Options {
        const char* seedCommand;  // a step such as "seed 7"
        const char* picturePrefix;
        int daysPerEvent;
        std::vector<std::string> setUpSteps;  // run before the home page is shown
    };
    PlayedSeason(bool isPatient, Options options)
        : isPatient_(isPatient), options_(std::move(options)), drive_(MakeCallbacks()) {
        Clock::Simulate();
        for (const char* setting : {"clock 2025-10-14T09:00:00Z", "clock hold", options_.seedCommand})
            drive_.Do(setting);
        SetUp();
        for (const std::string& step : options_.setUpSteps) drive_.Do(step);
        ShowHome();
    }
    ~PlayedSeason() override { TearDown(); }
    void TestBody() override {}

    void CopySavesTo(const std::string& folder) const {
        std::filesystem::copy(folder_ / "", folder, std::filesystem::copy_options::recursive);
    }

protected:
    // A sequence lists the screens that one press of Next led to: the result screens, then after " | " the prompts over
    // the home page. With each sequence, this stores how often it occurred, in the order of the first occurrences.
    using PageSequences = std::vector<std::pair<std::string, int>>;
    static void CountSequence(PageSequences& sequences, const std::string& sequence) {
        const auto known = std::ranges::find(sequences, sequence, &PageSequences::value_type::first);
        known == sequences.end() ? void(sequences.emplace_back(sequence, 1)) : void(++known->second);
    }
    static std::string SequencesToText(const PageSequences& sequences) {
        std::string text;
        for (const auto& [sequence, count] : sequences) text += std::to_string(count) + " x " + sequence + "\n";
        return text;
    }
    void CheckWholeSeason(const PageSequences& expected) {
        EXPECT_EQ(SequencesToText(sequences_), SequencesToText(expected));
        EXPECT_EQ(blankFrames_, 0);
        int seenHints = 0;
        for (const auto& [name, feature] : EnumList<NewFeatureEnum>()) {
            seenHints += NewFeatureManager::Instance().IsFeatureTrigged(NewFeatureEnum(feature));
        }
        EXPECT_LE(seenHints, shownHints_) << "a hint was marked as seen but never shown";
        EXPECT_THAT(log_.TakeLines(), testing::IsEmpty());
    }

    // Null while the screen is not visible.
    template <class T>
    static T* FindVisible() {
        return Canvas::Main().GetNode()->GetInChildren<T>();
    }

    // ── frames ──

    DriveCallbacks MakeCallbacks() {
        DriveCallbacks callbacks = MakeDriveCallbacks(false);
        callbacks.runFrame = [this, run = callbacks.runFrame] {
            run();
            CheckFrame();
        };
        return callbacks;
    }
    virtual void CheckFrame() {
        const auto visibleScreens = Canvas::Main().GetNode()->GetAllInChildren<IUIScreenController>();
        blankFrames_ += visibleScreens.empty() && roundCount_ > 0;
        for (const auto* screen : visibleScreens) hadWipe_ |= screen->ClassName() == "BattleBgOppositeAnimUI";
        const bool isHintVisible = FindVisible<NewFeatureItem>();
        shownHints_ += !std::exchange(wasHintVisible_, isHintVisible) && isHintVisible;
    }
    void RunFrame() { drive_.Do("run 0.0167"); }
    void WaitIfPatient(double seconds) {
        if (isPatient_) drive_.Do("run " + std::to_string(seconds));
    }
    void SavePicture(const std::string& name) {
        if (!isPatient_) return;
        char number[8];
        std::snprintf(number, sizeof number, "%02d_", eventNumber_);
        drive_.Do("picture " + (options_.picturePrefix + (number + name)) + ".png");
    }

    // ── fingers ──

    // Presses the widget in the first frame in which that is possible. Throws after 1,200 frames.
    void PressWhenReady(const std::string& widget) {
        for (int frame = 0;; ++frame) {
            try {
                return drive_.Do("press " + widget);
            } catch (const std::runtime_error&) {
                if (frame > 1200) throw;
            }
            RunFrame();
        }
    }
    template <class T>
    void PressNextOn() {
        const std::string nextButton = std::string(TypeName<T>()) + ".nextBtn";
        PressWhenReady(nextButton);
        if (!isPatient_ && FindVisible<T>()) PressWhenReady(nextButton);  // an impatient second press
        while (FindVisible<T>()) RunFrame();
    }

    // If this screen is open, adds its name to the sequence and calls `handle`, which must close the screen. With an
    // empty name, the screen doesn't count.
    template <class T, class Handler>
    bool HandlePage(const char* name, const Handler& handle) {
        if (!FindVisible<T>()) return false;
        if (*name) pageNames_ += (pageNames_.empty() ? "" : ", ") + std::string(name);
        handle();
        return true;
    }
    virtual bool HandleResultPage() {
        return HandlePage<BattleStrokePlayHolesUI>("card", [this] { CheckScorecard(); }) ||
               HandlePage<AllotExpUI>("experience", [this] { AllotExperience(); });
    }
    virtual bool HandlePrompt() {
        return HandlePage<MatchStartBannerUI>("banner", [this] { WaitForBanner(); }) ||
               HandlePage<WelcomeStarterUI>("welcome", [this] { CloseWelcome(); }) ||
               HandlePage<SeasonTargetUI>("target", [this] { CloseSeasonTarget(); }) ||
               HandlePage<RandomChoseUI>("", [this] { AnswerLifeEvent(); });
    }

    // Presses Next on the home page, and goes through all screens that follow.
    void PlayCareerStep() {
        hadWipe_ = false;
        PressWhenReady("MainUI.nextBtn");
        drive_.Do("wait idle 600");
        std::string resultPages, prompts;
        bool isHomeFree = false;
        while (!isHomeFree) {
            if (HandleResultPage()) continue;
            resultPages += std::exchange(pageNames_, "");
            if (HandlePrompt()) {
                if (!prompts.empty() && !pageNames_.empty()) prompts += ", ";
                prompts += std::exchange(pageNames_, "");
                continue;
            }
            try {
                drive_.Do("reach MainUI.nextBtn 0.01");
                isHomeFree = true;
            } catch (const std::runtime_error&) {
            }
        }
        WaitIfPatient(1);
        const std::string sequence = resultPages + (prompts.empty() ? "" : " | " + prompts);
        if (sequence.empty()) return;
        SavePicture("home");
        CountSequence(sequences_, sequence);
        if (sequence.starts_with("card")) {
            EXPECT_EQ(hadWipe_, roundNumber_ < options_.daysPerEvent)
                << "the home comes with the wipe while the event goes on";
        }
    }

    // ── screens ──

    void CheckScorecard() {
        ++roundCount_;
        WaitIfPatient(2);
        const auto& card = *FindVisible<BattleStrokePlayHolesUI>();
        const auto parse = [](const Text* text) { return std::stoi(text->text.Get()); };
        roundNumber_ = std::stoi(card.roundText->text.Get().substr(1));
        if (roundNumber_ == 1) ++eventNumber_, roundScores_.clear();
        roundScores_.push_back(parse(card.strokeTotle) - parse(card.parTotle));
        EXPECT_EQ(static_cast<int>(roundScores_.size()), roundNumber_);
        SavePicture("card" + std::to_string(roundNumber_));
        PressNextOn<BattleStrokePlayHolesUI>();
    }

    static int TotalExperience() {
        int sum = 0;
        for (const auto& [id, ability] : FastLink::RoleData().abilityDic) sum += ability.CurExp;
        return sum;
    }
    void AllotExperience() {
        WaitIfPatient(1);
        const int freeExperience = FastLink::RoleData().freeExp, previousTotal = TotalExperience();
        for (int press = 0; press < 4; ++press) {
            abilityIndex_ = abilityIndex_ % 12 + 1;
            PressWhenReady("AllotExpUI.addAbilityExpItemParent/" + std::to_string(abilityIndex_) + "/views/addBtn");
        }
        EXPECT_EQ(FastLink::RoleData().freeExp, 0);
        EXPECT_EQ(TotalExperience() - previousTotal, freeExperience);
        WaitIfPatient(0.5);
        SavePicture("experience" + std::to_string(roundNumber_));
        PressNextOn<AllotExpUI>();
    }

    static std::string TextWithoutTags(const Text* text) {
        std::string plain;
        bool isTag = false;
        for (const char letter : text->text.Get()) {
            isTag |= letter == '<';
            if (!isTag) plain += letter;
            isTag &= letter != '>';
        }
        return plain;
    }
    static int ParseNumber(const Text* text) {
        std::string digits = TextWithoutTags(text);
        std::erase(digits, ',');
        return std::stoi(digits);
    }

    template <class T>
    void ViewPage() {
        WaitIfPatient(2);
        SavePicture(std::string(TypeName<T>()));
        PressNextOn<T>();
    }

    // A ceremony ends by itself. The impatient player holds a finger on the screen for `seconds`, which is then all
    // that it takes.
    template <class T>
    void WatchCeremony(int seconds) {
        const std::string screen(TypeName<T>());
        WaitIfPatient(14);
        SavePicture(screen);
        if (!isPatient_) drive_.Do("hold " + screen + ".quickPlayPanel " + std::to_string(seconds));
        while (FindVisible<T>()) RunFrame();
    }

    // ── prompts over the home page ──

    void WaitForBanner() {
        while (FindVisible<MatchStartBannerUI>()) RunFrame();
    }
    void CloseWelcome() {
        PressWhenReady("WelcomeStarterUI.enterBtn");
        while (FindVisible<WelcomeStarterUI>()) RunFrame();
    }
    void CloseSeasonTarget() {
        WaitIfPatient(1);
        SavePicture("target");
        PressWhenReady("SeasonTargetUI.okBtn");
        while (FindVisible<SeasonTargetUI>()) RunFrame();
    }
    // Answers one life event. Both players must give the same answer.
    void AnswerLifeEvent() { PressWhenReady("RandomChoseUI.greenButtonChoose[0]"); }

    const bool isPatient_;
    const Options options_;
    Drive drive_;
    // Since the last press of Next.
    std::string pageNames_;  // names of the screens that were open
    bool hadWipe_ = false;
    // The number of the latest event, and of its latest round.
    int eventNumber_ = 0, roundNumber_ = 0;
    std::vector<int> roundScores_;  // strokes against par, by round
    // In the whole season.
    PageSequences sequences_;
    int roundCount_ = 0;

private:
    int blankFrames_ = 0, shownHints_ = 0, abilityIndex_ = 0;
    bool wasHintVisible_ = false;
};

// Starts this program again to play only the current test's season, and to copy its saves. A mere fork would wait
// forever for the career thread if an earlier test had started it, because forks lack all threads but one.
class SeasonProgram {
public:
    explicit SeasonProgram(bool isPatient) {
        const auto* const test = testing::UnitTest::GetInstance()->current_test_info();
        pipe_ = popen(
            ("SEASON_PLAYER=" + std::string(isPatient ? "patient" : "impatient") + " SEASON_SAVES=" + saves_ / "" +
             " " BUILD_FOLDER "/tests/test_whole_game --gtest_brief=1 --gtest_filter=" + test->test_suite_name() + "." +
             test->name())
                .c_str(),
            "w");
    }
    // Waits until the program has ended. Returns the contents of its saves, by file name.
    std::map<std::string, std::string> WaitForSaves() const {
        EXPECT_EQ(pclose(pipe_), 0);
        std::map<std::string, std::string> files;
        for (const auto& file : std::filesystem::directory_iterator(saves_ / "GameSave")) {
            if (file.path().extension() != ".dat") continue;
            std::ostringstream bytes;
            bytes << std::ifstream(file.path()).rdbuf();
            files[file.path().filename()] = bytes.str();
        }
        return files;
    }

private:
    const TempFolder saves_;
    std::FILE* pipe_;
};

// Plays the season twice at the same time, patiently and impatiently, and compares the saves. A failed check in one of
// the programs also fails this test.
template <class Season>
void ExpectSameCareerWithQuickPresses() {
    if (const char* const savesFolder = std::getenv("SEASON_SAVES")) {  // started by SeasonProgram
        Season season(std::getenv("SEASON_PLAYER") == std::string("patient"));
        season.Play();
        return season.CopySavesTo(savesFolder);
    }
    const SeasonProgram patient(true), impatient(false);
    const auto patientSaves = patient.WaitForSaves(), impatientSaves = impatient.WaitForSaves();
    ASSERT_GT(patientSaves.size(), 1u);
    EXPECT_EQ(impatientSaves.size(), patientSaves.size());
    for (const auto& [name, bytes] : patientSaves)
        EXPECT_TRUE(impatientSaves.contains(name) && impatientSaves.at(name) == bytes) << name;
}
