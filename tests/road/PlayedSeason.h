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
#include "road/AtHome.h"
#include "ui/common/screens/WelcomeStarterUI.h"

class PlayedSeason : public AtHome {
public:
    struct Start {
        const char* seed;
        const char* pictures;            // prefix of their file names
        int days;                        // of an event
        std::vector<std::string> steps;  // run before the home is shown
    };
    PlayedSeason(bool patient, Start start) : patient_(patient), start_(std::move(start)), drive_(Ports()) {
        Clock::Drive();
        for (const char* setting : {"clock 2025-10-14T09:00:00Z", "clock hold", start_.seed}) drive_.Do(setting);
        SetUp();
        for (const std::string& step : start_.steps) drive_.Do(step);
        Show();
    }
    ~PlayedSeason() override { TearDown(); }
    void TestBody() override {}

    void Keep(const std::string& folder) const {
        std::filesystem::copy(folder_ / "", folder, std::filesystem::copy_options::recursive);
    }

protected:
    // A walk is what one press of Next led to: the result screens, then after " | " the prompts over the home. Equal
    // walks are counted, and stand in the order in which they first appeared.
    using Walks = std::vector<std::pair<std::string, int>>;
    static void Add(Walks& walks, const std::string& walk) {
        const auto known = std::ranges::find(walks, walk, &Walks::value_type::first);
        known == walks.end() ? void(walks.emplace_back(walk, 1)) : void(++known->second);
    }
    static std::string Told(const Walks& walks) {
        std::string text;
        for (const auto& [walk, count] : walks) text += std::to_string(count) + " x " + walk + "\n";
        return text;
    }
    void Compare(const Walks& expected) {
        EXPECT_EQ(Told(walks_), Told(expected));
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
        return Canvas::Main().GetNode()->GetBelow<T>();
    }

    // ── frames ──

    DrivePorts Ports() {
        DrivePorts ports = GamePorts(false);
        ports.frame = [this, run = ports.frame] {
            run();
            Watch();
        };
        return ports;
    }
    virtual void Watch() {
        const auto screens = Canvas::Main().GetNode()->AllBelow<IUIScreenController>();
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

    // If this screen is open, notes its name in the walk and lets the player leave it.
    template <class T, class Leave>
    bool Meet(const char* name, const Leave& leave) {
        if (!Shown<T>()) return false;
        if (*name) names_ += (names_.empty() ? "" : ", ") + std::string(name);
        leave();
        return true;
    }
    virtual bool MeetResult() {
        return Meet<BattleStrokePlayHolesUI>("card", [this] { Card(); }) ||
               Meet<AllotExpUI>("experience", [this] { Allot(); });
    }
    virtual bool MeetPrompt() {
        return Meet<MatchStartBannerUI>("banner", [this] { Banner(); }) ||
               Meet<WelcomeStarterUI>("welcome", [this] { Welcome(); }) ||
               Meet<SeasonTargetUI>("target", [this] { Target(); }) || Meet<RandomChoseUI>("", [this] { Life(); });
    }

    // Presses Next on the home, and goes through all screens that follow.
    void Next() {
        wiped_ = false;
        Press("MainUI.nextBtn");
        drive_.Do("wait idle 600");
        std::string results, prompts;
        bool home = false;
        while (!home) {
            if (MeetResult()) continue;
            results += std::exchange(names_, "");
            if (MeetPrompt()) {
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
        Add(walks_, walk);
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

    // A ceremony ends by itself. The impatient player holds a finger on it, so that it takes only this many seconds.
    template <class T>
    void Attend(int seconds) {
        const std::string show(TypeName<T>());
        Look(14);
        Picture(show);
        if (!patient_) drive_.Do("hold " + show + ".quickPlayPanel " + std::to_string(seconds));
        while (Shown<T>()) Frame();
    }

    // ── over the home ──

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
    // Of this press.
    std::string names_;  // of its screens
    bool wiped_ = false;
    // Of this event.
    int event_ = 0, round_ = 0;
    std::vector<int> cards_;  // against par
    // Of the season.
    Walks walks_;
    int rounds_ = 0;

private:
    int blankFrames_ = 0, hints_ = 0, ability_ = 0;
    bool hint_ = false;
};

// Plays a season in a process of its own, and keeps the saves.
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

// If one of the players finds a fault, their process fails, and this test with it.
template <class Season>
void ExpectTheSameCareer() {
    const Player<Season> patient(true), impatient(false);
    const auto saves = patient.Saves(), quick = impatient.Saves();
    ASSERT_GT(saves.size(), 1u);
    EXPECT_EQ(quick.size(), saves.size());
    for (const auto& [name, bytes] : saves) EXPECT_TRUE(quick.contains(name) && quick.at(name) == bytes) << name;
}
