// Plays a season through the game's buttons, in this process. A patient player looks at everything and compares it; an
// impatient one presses each button in the first frame in which this is possible. Both must get the same career.
#pragma once

#include <sys/wait.h>
#include <unistd.h>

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
#include "ui/common/screens/WelcomeStarterUI.h"
#include "whole_game/InProcessGame.h"

class PlayedSeason : public InProcessGame {
public:
    struct Start {
        const char* seed;  // a step such as "seed 7"
        const char* pictures;
        int days;
        std::vector<std::string> steps;  // run before the home page is shown
    };
    PlayedSeason(bool patient, Start start) : patient_(patient), start_(std::move(start)), drive_(MakeCallbacks()) {
        Clock::Simulate();
        for (const char* setting : {"clock 2025-10-14T09:00:00Z", "clock hold", start_.seed}) drive_.Do(setting);
        SetUp();
        for (const std::string& step : start_.steps) drive_.Do(step);
        ShowHome();
    }
    ~PlayedSeason() override { TearDown(); }
    void TestBody() override {}

    void Keep(const std::string& folder) const {
        std::filesystem::copy(folder_ / "", folder, std::filesystem::copy_options::recursive);
    }

protected:
    // A sequence lists the screens that one press of Next led to: the result screens, then after " | " the prompts over
    // the home page. With each sequence, this stores how often it occurred, in the order of the first occurrences.
    using PageSequences = std::vector<std::pair<std::string, int>>;
    static void Add(PageSequences& sequences, const std::string& sequence) {
        const auto known = std::ranges::find(sequences, sequence, &PageSequences::value_type::first);
        known == sequences.end() ? void(sequences.emplace_back(sequence, 1)) : void(++known->second);
    }
    static std::string ToText(const PageSequences& sequences) {
        std::string text;
        for (const auto& [walk, count] : sequences) text += std::to_string(count) + " x " + walk + "\n";
        return text;
    }
    void Compare(const PageSequences& expected) {
        EXPECT_EQ(ToText(sequences_), ToText(expected));
        EXPECT_EQ(blankFrames_, 0);
        int features = 0;
        for (const auto& [name, feature] : EnumList<NewFeatureEnum>()) {
            features += NewFeatureManager::Instance().IsFeatureTrigged(NewFeatureEnum(feature));
        }
        EXPECT_LE(features, hints_) << "a hint was marked as seen but never shown";
        EXPECT_THAT(log_.Take(), testing::IsEmpty());
    }

    // Null while the screen is not visible.
    template <class T>
    static T* Shown() {
        return Canvas::Main().GetNode()->GetInChildren<T>();
    }

    // ── frames ──

    DriveCallbacks MakeCallbacks() {
        DriveCallbacks callbacks = MakeDriveCallbacks(false);
        callbacks.frame = [this, run = callbacks.frame] {
            run();
            CheckFrame();
        };
        return callbacks;
    }
    virtual void CheckFrame() {
        const auto screens = Canvas::Main().GetNode()->GetAllInChildren<IUIScreenController>();
        blankFrames_ += screens.empty() && rounds_ > 0;
        for (const auto* screen : screens) wiped_ |= screen->ClassName() == "BattleBgOppositeAnimUI";
        const bool hint = Shown<NewFeatureItem>();
        hints_ += hint && !std::exchange(hint_, hint);
    }
    void Frame() { drive_.Do("run 0.0167"); }
    void Look(double seconds) {
        if (patient_) drive_.Do("run " + std::to_string(seconds));
    }
    void Picture(const std::string& name) {
        if (!patient_) return;
        char number[8];
        std::snprintf(number, sizeof number, "%02d_", event_);
        drive_.Do("picture " + (start_.pictures + (number + name)) + ".png");
    }

    // ── fingers ──

    // Presses the widget in the first frame in which that is possible. Throws after 1,200 frames.
    void Press(const std::string& widget) {
        for (int frame = 0;; ++frame) {
            try {
                return drive_.Do("press " + widget);
            } catch (const std::runtime_error&) {
                if (frame > 1200) throw;
            }
            Frame();
        }
    }
    template <class T>
    void Leave() {
        const std::string next = std::string(TypeName<T>()) + ".nextBtn";
        Press(next);
        if (!patient_ && Shown<T>()) Press(next);  // an impatient second press
        while (Shown<T>()) Frame();
    }

    // If this screen is open, adds its name to the sequence and calls `leave`, which must close the screen. With an
    // empty name, the screen doesn't count.
    template <class T, class Leave>
    bool HandlePage(const char* name, const Leave& leave) {
        if (!Shown<T>()) return false;
        if (*name) names_ += (names_.empty() ? "" : ", ") + std::string(name);
        leave();
        return true;
    }
    virtual bool HandleResultPage() {
        return HandlePage<BattleStrokePlayHolesUI>("card", [this] { Card(); }) ||
               HandlePage<AllotExpUI>("experience", [this] { Allot(); });
    }
    virtual bool HandlePrompt() {
        return HandlePage<MatchStartBannerUI>("banner", [this] { Banner(); }) ||
               HandlePage<WelcomeStarterUI>("welcome", [this] { Welcome(); }) ||
               HandlePage<SeasonTargetUI>("target", [this] { Target(); }) ||
               HandlePage<RandomChoseUI>("", [this] { Life(); });
    }

    // Presses Next on the home page, and goes through all screens that follow.
    void Next() {
        wiped_ = false;
        Press("MainUI.nextBtn");
        drive_.Do("wait idle 600");
        std::string results, prompts;
        bool home = false;
        while (!home) {
            if (HandleResultPage()) continue;
            results += std::exchange(names_, "");
            if (HandlePrompt()) {
                if (!prompts.empty() && !names_.empty()) prompts += ", ";
                prompts += std::exchange(names_, "");
                continue;
            }
            try {
                drive_.Do("reach MainUI.nextBtn 0.01");
                home = true;
            } catch (const std::runtime_error&) {
            }
        }
        Look(1);
        const std::string walk = results + (prompts.empty() ? "" : " | " + prompts);
        if (walk.empty()) return;
        Picture("home");
        Add(sequences_, walk);
        if (walk.starts_with("card")) {
            EXPECT_EQ(wiped_, round_ < start_.days) << "the home comes with the wipe while the event goes on";
        }
    }

    // ── screens ──

    void Card() {
        ++rounds_;
        Look(2);
        const auto& card = *Shown<BattleStrokePlayHolesUI>();
        const auto number = [](const Text* text) { return std::stoi(text->text.Get()); };
        round_ = std::stoi(card.roundText->text.Get().substr(1));
        if (round_ == 1) ++event_, cards_.clear();
        cards_.push_back(number(card.strokeTotle) - number(card.parTotle));
        EXPECT_EQ(static_cast<int>(cards_.size()), round_);
        Picture("card" + std::to_string(round_));
        Leave<BattleStrokePlayHolesUI>();
    }

    static int Experience() {
        int sum = 0;
        for (const auto& [id, ability] : FastLink::RoleData().abilityDic) sum += ability.CurExp;
        return sum;
    }
    void Allot() {
        Look(1);
        const int free = FastLink::RoleData().freeExp, before = Experience();
        for (int press = 0; press < 4; ++press) {
            ability_ = ability_ % 12 + 1;
            Press("AllotExpUI.addAbilityExpItemParent/" + std::to_string(ability_) + "/views/addBtn");
        }
        EXPECT_EQ(FastLink::RoleData().freeExp, 0);
        EXPECT_EQ(Experience() - before, free);
        Look(0.5);
        Picture("experience" + std::to_string(round_));
        Leave<AllotExpUI>();
    }

    static std::string Plain(const Text* text) {
        std::string plain;
        bool tag = false;
        for (const char letter : text->text.Get()) {
            tag |= letter == '<';
            if (!tag) plain += letter;
            tag &= letter != '>';
        }
        return plain;
    }
    static int Number(const Text* text) {
        std::string digits = Plain(text);
        std::erase(digits, ',');
        return std::stoi(digits);
    }

    template <class T>
    void Page() {
        Look(2);
        Picture(std::string(TypeName<T>()));
        Leave<T>();
    }

    // A ceremony ends by itself. The impatient player holds a finger on the screen for `seconds`, which is then all
    // that it takes.
    template <class T>
    void WatchCeremony(int seconds) {
        const std::string show(TypeName<T>());
        Look(14);
        Picture(show);
        if (!patient_) drive_.Do("hold " + show + ".quickPlayPanel " + std::to_string(seconds));
        while (Shown<T>()) Frame();
    }

    // ── prompts over the home page ──

    void Banner() {
        while (Shown<MatchStartBannerUI>()) Frame();
    }
    void Welcome() {
        Press("WelcomeStarterUI.enterBtn");
        while (Shown<WelcomeStarterUI>()) Frame();
    }
    void Target() {
        Look(1);
        Picture("target");
        Press("SeasonTargetUI.okBtn");
        while (Shown<SeasonTargetUI>()) Frame();
    }
    // Answers one life event. Both players must give the same answer.
    void Life() { Press("RandomChoseUI.greenButtonChoose[0]"); }

    const bool patient_;
    const Start start_;
    Drive drive_;
    // Since the last press of Next.
    std::string names_;  // names of the screens that were open
    bool wiped_ = false;
    // The number of the latest event, and of its latest round.
    int event_ = 0, round_ = 0;
    std::vector<int> cards_;  // strokes against par, by round
    // In the whole season.
    PageSequences sequences_;
    int rounds_ = 0;

private:
    int blankFrames_ = 0, hints_ = 0, ability_ = 0;
    bool hint_ = false;
};

// Plays a season in a process of its own, and copies its saves.
template <class Season>
class Player {
public:
    explicit Player(bool patient) : process_(fork()) {
        if (process_ != 0) return;
        {
            Season season(patient);
            season.Play();
            season.Keep(saves_ / "");
        }
        std::fflush(stdout);
        _exit(testing::Test::HasFailure());
    }
    // Waits until the process has ended. Returns the contents of its saves, by file name.
    std::map<std::string, std::string> Saves() const {
        int status = 0;
        waitpid(process_, &status, 0);
        EXPECT_EQ(status, 0);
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
    const pid_t process_;
};

// Plays the season twice at the same time, patiently and impatiently, and compares the saves. A failed check in one of
// the processes also fails this test.
template <class Season>
void ExpectTheSameCareer() {
    const Player<Season> patient(true), impatient(false);
    const auto saves = patient.Saves(), quick = impatient.Saves();
    ASSERT_GT(saves.size(), 1u);
    EXPECT_EQ(quick.size(), saves.size());
    for (const auto& [name, bytes] : saves) EXPECT_TRUE(quick.contains(name) && quick.at(name) == bytes) << name;
}
