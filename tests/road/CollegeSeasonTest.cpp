// A college year through the buttons, from the first banner to the draft: what its screens say must agree to the stroke,
// and a player who presses everything at once gets the same career.
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <map>
#include <numeric>
#include <sstream>

#include "app/Play.h"
#include "career/college/screens/CGLBattleTeamsDataUI.h"
#include "career/college/screens/CGLChampionUI.h"
#include "career/college/screens/CGLMatchEndResultUI.h"
#include "career/college/screens/CGLSpiderChartUI.h"
#include "career/college/screens/CGLTeamRankUI.h"
#include "career/college/screens/SeasonEndUI.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "career/competitions/screens/BattleStrokePlayHolesUI.h"
#include "career/competitions/screens/BattleTeamResultUI.h"
#include "career/flow/SeasonData.h"
#include "career/flow/screens/DraftResultShowUI.h"
#include "career/flow/screens/RandomChoseUI.h"
#include "career/flow/screens/SeasonPrompts.h"
#include "career/flow/screens/TorvaneMVPUI.h"
#include "career/progression/screens/AllotExpUI.h"
#include "career/sim/Seasons.h"
#include "engine/drive/Drive.h"
#include "road/AtHome.h"
#include "ui/common/UIUtil.h"
#include "ui/common/screens/Notices.h"

namespace {
// Plays it in this process. A patient player looks at everything and compares; the other one presses each button in the
// first frame in which a finger can.
class Season final : public AtHome {
public:
    // Clock and seed are set before the game starts, so two seasons begin alike and can be
    // compared. The hook from Ports() holds `this`, so a Season must not be copied or moved.
    explicit Season(bool patient) : patient_(patient), drive_(Ports()) {
        Clock::Drive();
        for (const char* setting : {"clock 2025-10-14T09:00:00Z", "clock hold", "seed 7"}) drive_.Do(setting);
        SetUp();
        Show();
    }
    ~Season() override { TearDown(); }
    // The test framework does not run this object, so the constructor and destructor call SetUp
    // and TearDown themselves. The empty body is there because the base class demands one.
    void TestBody() override {}

    void Play() {
        while (FastLink::RoleData().today < Date(2026, 8, 28)) Next();
        EXPECT_EQ(Told(walks_), Told(Year()));
        // 11 events with three rounds each.
        EXPECT_EQ(rounds_, 33);
        // Journeys are counted for the patient player alone. The other one stays at 0, which is
        // why -1 is the bound there.
        EXPECT_GT(journeys_, patient_ ? 5 : -1);
        EXPECT_EQ(blankFrames_, 0);
        int features = 0;
        for (const auto& [name, feature] : EnumList<NewFeatureEnum>()) {
            features += NewFeatureManager::Instance().IsFeatureTrigged(NewFeatureEnum(feature));
        }
        EXPECT_LE(features, hints_) << "a hint counts as seen";
        EXPECT_THAT(log_.Take(), testing::IsEmpty());
    }
    void Keep(const std::string& folder) const {
        std::filesystem::copy(folder_ / "", folder, std::filesystem::copy_options::recursive);
    }

private:
    // What each press brought, before the home | over it; how often, in the order of the first.
    using Walks = std::vector<std::pair<std::string, int>>;
    // Keeps the order of first appearance, so that two lists can be compared as text. A walk seen
    // again just raises its count.
    static void Add(Walks& walks, const std::string& walk) {
        const auto known = std::ranges::find(walks, walk, &Walks::value_type::first);
        // The casts give both branches the same type, void, as the conditional operator needs.
        known == walks.end() ? void(walks.emplace_back(walk, 1)) : void(++known->second);
    }
    static std::string Told(const Walks& walks) {
        std::string text;
        for (const auto& [walk, count] : walks) text += std::to_string(count) + " x " + walk + "\n";
        return text;
    }
    // The same for any college year. How far the own team comes in July is up to its golfers.
    static Walks Year() {
        // Called after the season is over, because the lines for the last event are built from the
        // result of the own team.
        Walks walks;
        Add(walks, " | banner, welcome, target");
        // Over the 11 events this makes 22 plain rounds, 10 that end an event, and one that ends
        // the last event with the summary.
        for (int event = 1; event <= 11; ++event) {
            for (int round = 1; round < 3; ++round) Add(walks, "card, experience, teams");
            Add(walks, std::string("card, experience, teams, champion, standings") + (event < 11 ? "" : ", summary"));
        }
        Add(walks, "golfers' ranks, teams' ranks, promotion | banner");
        for (int press = 0; press < 2; ++press) Add(walks, "golfers");  // others play: two days a press
        // Null if the own team did not get into this event. Then the bracket is shown alone four
        // times, with no summary before the target.
        const TeamData* mine = MyTeam(*GetMatch(FastLink::RoleData().matchData, ConfMatchEnum::CGL, 2));
        for (std::size_t round = 1; round <= 4; ++round) {
            // A team has a score for the rounds it played. If it goes out in the second, rounds 1
            // and 2 bring experience and duels, round 3 the bracket alone, and round 4 the bracket
            // and the summary.
            const bool plays = mine && mine->roundScores.contains(static_cast<int>(round));
            Add(walks, std::string(plays ? "experience, bracket, duels" : "bracket") + (round < 4 ? ""
                                                                                        : mine    ? ", summary | target"
                                                                                                  : " | target"));
        }
        Add(walks, "award");
        Add(walks, "draft");
        return walks;
    }

    // Null while it is not seen.
    template <class T>
    static T* Shown() {
        return Canvas::Main().GetNode()->GetBelow<T>();
    }

    // ── frames ──

    DrivePorts Ports() {
        DrivePorts ports = GamePorts(false);
        // The original hook is copied into the lambda, because the assignment replaces it: a call
        // through ports.frame would call itself. Watch comes second, so it sees the frame as it
        // was left.
        ports.frame = [this, run = ports.frame] {
            run();
            Watch();
        };
        return ports;
    }
    void Watch() {
        const auto screens = Canvas::Main().GetNode()->AllBelow<IUIScreenController>();
        // Counts frames with no screen at all, but not before the first card, while the game is
        // still opening.
        blankFrames_ += screens.empty() && rounds_ > 0;
        // Stays true once the wipe was seen, even in a single frame, until Next clears it for
        // another press.
        for (const auto* screen : screens) wiped_ |= screen->ClassName() == "BattleBgOppositeAnimUI";
        const bool hint = Shown<NewFeatureItem>();
        hints_ += hint && !std::exchange(hint_, hint);
        if (const auto* teams = Shown<CGLBattleTeamsDataUI>()) {
            for (const auto* row : teams->GetNode()->AllBelow<IRankChangeRow>()) {
                // Also stays true once set. Teams() clears it before it watches its own animation.
                travelled_ |= row->meImage->GetNode()->Active();
            }
        }
    }
    void Frame() { drive_.Do("run 0.0167"); }
    // The impatient player spends no time here, so any wait the game really needs must not be
    // hidden in a Look.
    void Look(double seconds) {
        if (patient_) drive_.Do("run " + std::to_string(seconds));
    }
    void Picture(const std::string& name) {
        if (!patient_) return;
        char file[32];
        // In the third event, "card2" becomes season03_card2.png.
        std::snprintf(file, sizeof file, "season%02d_", event_);
        drive_.Do("picture " + (file + name) + ".png");
    }

    // ── fingers ──

    void Press(const std::string& widget) {
        // The drive throws while the widget cannot be pressed, so this tries again in each frame
        // and hits the first one possible. After about 20 seconds (1200 frames of 0.0167) the last
        // error goes out and says what was in the way.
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
        // One press must be enough for the patient player. The impatient one presses again if the
        // screen is still there, and that must neither skip the next screen nor count twice. Both
        // wait until the screen is gone.
        Press(next);
        if (!patient_ && Shown<T>()) Press(next);  // is it broken?
        while (Shown<T>()) Frame();
    }

    // A screen that waits for the player: its name goes into the walk, and the player leaves it.
    template <class T>
    bool Meet(const char* name, void (Season::*leave)()) {
        if (!Shown<T>()) return false;
        // An empty name leaves no trace in the walk. The life events use this, since Year() does
        // not list them.
        if (*name) names_ += (names_.empty() ? "" : ", ") + std::string(name);
        (this->*leave)();
        return true;
    }
    bool MeetResult() {
        // Deals with one screen a call, since || stops at the first that is shown. If two are
        // open, the one named earlier is left first. A new screen after a round needs an entry
        // here and in Year().
        return Meet<BattleStrokePlayHolesUI>("card", &Season::Card) || Meet<AllotExpUI>("experience", &Season::Allot) ||
               Meet<CGLBattleTeamsDataUI>("teams", &Season::Teams) ||
               Meet<BattlePlayersDataUI>("golfers", &Season::Golfers) ||
               Meet<CGLChampionUI>("champion", &Season::Champion) ||
               Meet<CGLTeamRankUI>("standings", &Season::Standings) ||
               Meet<CGLMatchEndResultUI>("summary", &Season::Summary) ||
               Meet<CGLPlayerRankUI>("golfers' ranks", &Season::Page<CGLPlayerRankUI>) ||
               Meet<CGLMatchEndTeamRankUI>("teams' ranks", &Season::Page<CGLMatchEndTeamRankUI>) ||
               Meet<CGLPromotionUI>("promotion", &Season::Page<CGLPromotionUI>) ||
               Meet<CGLPersonlChampionUI>("golfer's title", &Season::Page<CGLPersonlChampionUI>) ||
               Meet<CGLSpiderChartUI>("bracket", &Season::Bracket) ||
               Meet<BattleTeamResultUI>("duels", &Season::Duels) || Meet<TorvaneMVPUI>("award", &Season::Award) ||
               Meet<DraftResultShowUI>("draft", &Season::Draft);
    }
    bool MeetPrompt() {
        // These open over the home. Next() writes them after the bar, apart from the results.
        return Meet<MatchStartBannerUI>("banner", &Season::Banner) ||
               Meet<WelcomeStarterUI>("welcome", &Season::Welcome) || Meet<SeasonTargetUI>("target", &Season::Target) ||
               Meet<RandomChoseUI>("", &Season::Life);
    }

    // One press of the home's Next, and all that it brings.
    void Next() {
        wiped_ = false;
        Press("MainUI.nextBtn");
        drive_.Do("wait idle 600");
        std::string results, prompts;
        bool home = false;
        // Each turn leaves one screen or tries the home's button. Results are taken until none is
        // shown, then a prompt, and the button ends the loop once it can be reached. So a screen
        // that is not listed in the two Meet functions would keep this going.
        while (!home) {
            if (MeetResult()) continue;
            // Meet gathers the names in names_, and the exchange empties it, so that no name gets
            // into both results and prompts.
            results += std::exchange(names_, "");
            if (MeetPrompt()) {
                if (!prompts.empty() && !names_.empty()) prompts += ", ";
                prompts += std::exchange(names_, "");
                continue;
            }
            try {
                // Throws while something still covers the button. That is no failure here: the
                // loop looks for screens again.
                drive_.Do("reach MainUI.nextBtn 0.01");
                home = true;
            } catch (const std::runtime_error&) {
            }
        }
        Look(1);
        const std::string walk = results + (prompts.empty() ? "" : " | " + prompts);
        // Many presses just let days pass. They are not recorded, so their number does not matter
        // to Year().
        if (walk.empty()) return;
        Picture("home");
        Add(walks_, walk);
        if (walk.starts_with("card")) {
            EXPECT_EQ(wiped_, round_ < 3) << "the home comes with the wipe while the event goes on";
        }
    }

    // ── screens ──

    void Card() {
        ++rounds_;
        Look(2);
        const auto& card = *Shown<BattleStrokePlayHolesUI>();
        const auto number = [](const Text* text) { return std::stoi(text->text.Get()); };
        // The text has one character before the number of the round, which is cut off.
        round_ = std::stoi(card.roundText->text.Get().substr(1));
        // Round 1 starts a new event, so the cards of the last one go.
        if (round_ == 1) ++event_, cards_.clear();
        // 68 strokes on a par of 70 are kept as -2.
        cards_.push_back(number(card.strokeTotle) - number(card.parTotle));
        // Fails if a card was skipped or shown twice, as the list then no longer fits the round on
        // the screen.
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
        // Both are read before the first press, because the presses change them.
        const int free = FastLink::RoleData().freeExp, before = Experience();
        for (int press = 0; press < 4; ++press) {
            // Goes round from 1 to 12 and on to 1 again, carrying over from screen to screen. Both
            // players press the same abilities, which their saves need in order to agree.
            ability_ = ability_ % 12 + 1;
            Press("AllotExpUI.addAbilityExpItemParent/" + std::to_string(ability_) + "/views/addBtn");
        }
        EXPECT_EQ(FastLink::RoleData().freeExp, 0);
        // What left the free experience must have arrived in the abilities, no more and no less.
        EXPECT_EQ(Experience() - before, free);
        Look(0.5);
        Picture("experience" + std::to_string(round_));
        Leave<AllotExpUI>();
    }

    // The own golfer is known by the band on his row. The text for a missing one matches no score,
    // so the comparison fails and tells why.
    static std::string OwnScore(const CGLBattleTeamsDataUI& board) {
        for (const auto* golfer : board.GetNode()->AllBelow<CGLBattlePlayerItem>()) {
            if (golfer->ownBand->Active()) return golfer->texts->strokes->text;
        }
        return "not seen";
    }
    // How many teams stand before the own one, which is unfolded.
    static int OwnPlace(const CGLBattleTeamsOSA& list) {
        // Counts rows rather than reading the rank, because teams with equal ranks still stand in
        // different places. Golfers' rows are passed over. On the way it checks that ranks do not
        // fall and that no other team is unfolded. -1 means that the own team is not in the list.
        int place = 0, last = 0;
        for (const auto& row : list.flattenedVisibleHierarchy()) {
            if (!row->IsTeam()) continue;
            EXPECT_GE(row->Rank, std::exchange(last, row->Rank));
            EXPECT_EQ(row->expanded, row->IsMine);
            if (row->IsMine) return place;
            ++place;
        }
        return -1;
    }
    void Teams() {
        const auto& board = *Shown<CGLBattleTeamsDataUI>();
        const CGLBattleTeamsOSA& list = *board.cglBattleTeamsOSA;
        if (patient_) {
            // Cleared here so that just the movement on this screen counts.
            travelled_ = false;
            // One frame runs before the first question, since the animation may not have begun
            // yet. The tabs must take touches too, or the press below would come too early.
            do Frame();
            while (list.BusyWithAnimation() || !list.roundTogglesCanvasGroup->takesTouches);
            drive_.Do("run 0.5");
            // The old place is that of the previous round, kept from screen to screen.
            const int place = OwnPlace(list), before = std::exchange(place_, place);
            // The own row must travel exactly when its place has changed. In round 1 there is
            // nothing to compare with, and place_ still belongs to another event.
            EXPECT_EQ(travelled_, round_ > 1 && place != before) << before << " to " << place;
            journeys_ += travelled_;
            // The board opens with the total: cards of -2 and +1 make -1. The tab of the round,
            // pressed below, shows the last card alone, here +1.
            EXPECT_EQ(OwnScore(board), UIUtil::GetStrokesStr(std::accumulate(cards_.begin(), cards_.end(), 0)));
            Picture("teams" + std::to_string(round_));
            Press("CGLBattleTeamsDataUI.roundToggles[" + std::to_string(round_) + "]");
            drive_.Do("run 1");
            EXPECT_EQ(OwnScore(board), UIUtil::GetStrokesStr(cards_.back()));
        }
        Leave<CGLBattleTeamsDataUI>();
    }

    void Golfers() {
        // The event has no cards that would count it, so the number in the picture names is raised
        // here.
        ++event_;
        Look(2);
        Picture("golfers");
        int shown = 0;
        // The list may hold more rows than are in use, so the active ones are counted.
        for (const auto& row : Shown<BattlePlayersDataUI>()->battlePlayerCGLPlayoffDataItemList) {
            shown += row->GetNode()->Active();
        }
        EXPECT_EQ(shown, 6);
        Leave<BattlePlayersDataUI>();
    }

    static std::string Plain(const Text* text) {
        std::string plain;
        bool tag = false;
        for (const char letter : text->text.Get()) {
            // The order matters: the opening bracket sets the flag before the letter is copied,
            // and the closing one clears it afterwards, so neither gets into the text.
            tag |= letter == '<';
            if (!tag) plain += letter;
            tag &= letter != '>';
        }
        return plain;
    }
    static int Number(const Text* text) {
        std::string digits = Plain(text);
        // std::stoi stops at a comma: "1,250" would be read as 1.
        std::erase(digits, ',');
        return std::stoi(digits);
    }

    template <class T>
    void Page() {
        Look(2);
        Picture(std::string(TypeName<T>()));
        Leave<T>();
    }

    void Champion() {
        Look(3);
        Picture("champion");
        // Adds up the bonuses of the single events, for Summary() to compare with the season's
        // total.
        if (patient_) shares_ += Number(Shown<CGLChampionUI>()->myBonusValue);
        Leave<CGLChampionUI>();
    }
    void Standings() {
        if (patient_) {
            const CGLTeamRankOSA& list = *Shown<CGLTeamRankUI>()->cGLTeamRankOSA;
            do Frame();
            while (list.BusyWithAnimation());
            Look(0.5);
            Picture("standings");
            const CGLTeamRankData& mine = *list.listData().at(static_cast<std::size_t>(list.MyIndex()));
            // The same rank reckoned in another place must agree with the list. Tied teams have a
            // T before the rank, as in T3.
            EXPECT_EQ(mine.Rank, VODataUIData().MyTeamRankingValue()) << "as on the season's page";
            EXPECT_EQ(list.RowAt(list.MyIndex())->rank->text.Get(),
                      (mine.IsEquel ? "T" : "") + std::to_string(mine.Rank));
        }
        Leave<CGLTeamRankUI>();
    }
    void Summary() {
        Look(3);
        Picture("summary");
        if (shares_ > 0) {  // of the regular season
            // The exchange sets the sum back to 0, so the summary of the last event, which has no
            // champion screens before it, is not compared. For the impatient player the sum is 0
            // throughout.
            EXPECT_EQ(Number(Shown<CGLMatchEndResultUI>()->seasonSummaryItem->bonusValue), std::exchange(shares_, 0));
        }
        Leave<CGLMatchEndResultUI>();
    }

    // The own pairing of the last round that was played, as "3-2".
    void Bracket() {
        Look(4);
        Picture("bracket");
        const auto& screen = *Shown<CGLSpiderChartUI>();
        const std::string me = ConfTable<ConfTeam>().Need(FastLink::RoleMiniData().clubId).ShortName;
        // From the first round to the final, so a later pairing of the own team replaces an
        // earlier one. Pairings without points are passed over, which leaves the last one played.
        for (const auto* round :
             {&screen.roundOneTeams, &screen.roundTwoTeams, &screen.roundThreeTeams, &screen.finalTeams}) {
            for (const auto& pair : *round) {
                const bool mine = pair->leftTeam->nameText->text == me || pair->rightTeam->nameText->text == me;
                if (mine && !pair->pointText->text->empty()) score_ = Plain(pair->pointText);
            }
        }
        Leave<CGLSpiderChartUI>();
    }
    void Duels() {
        Look(3);
        Picture("duels");
        if (patient_) {
            float blue = 0, red = 0;
            // If the text has another form, the numbers stay 0 and the comparison with the bracket
            // fails. Bracket() must have run before, since it sets score_.
            std::sscanf(Plain(Shown<BattleTeamResultUI>()->pointText).c_str(), "%f -- %f", &blue, &red);
            EXPECT_EQ(score_, Utility::ToFloatStr1(blue) + "-" + Utility::ToFloatStr1(red)) << "as in the bracket";
        }
        Leave<BattleTeamResultUI>();
    }

    // They end by themselves, sooner under a thumb.
    template <class T>
    void Watch(const char* seconds) {
        const std::string show(TypeName<T>());
        // The patient player just looks and lets the show end. The other holds a finger on its
        // panel, for the given seconds, to make it shorter. Either way it ends when the screen is
        // gone, without a button.
        Look(14);
        Picture(show);
        if (!patient_) drive_.Do("hold " + show + ".quickPlayPanel " + seconds);
        while (Shown<T>()) Frame();
    }
    void Award() { Watch<TorvaneMVPUI>("11"); }
    void Draft() { Watch<DraftResultShowUI>("24"); }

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
    // One event a call: the answer must be the same for both players.
    void Life() { Press("RandomChoseUI.greenButtonChoose[0]"); }

    const bool patient_;
    Drive drive_;
    // Of this press.
    std::string names_;  // of the screens met
    bool wiped_ = false, travelled_ = false;
    // Of this event.
    int event_ = 0, round_ = 0, place_ = 0;
    std::vector<int> cards_;  // against par
    // Of the season.
    Walks walks_;
    std::string score_;
    int shares_ = 0, rounds_ = 0, journeys_ = 0, blankFrames_ = 0, hints_ = 0, ability_ = 0;
    bool hint_ = false;
};

TEST(CollegeSeason, TheScreensAfterARoundAgree) { Season(true).Play(); }

// In a process of its own, on saves that outlive it.
class Player {
public:
    // The child plays within the constructor and never returns from it, or it would go on with the
    // parent's tests. The parent comes back at once.
    explicit Player(bool patient) : process_(fork()) {
        if (process_ != 0) return;
        Season season(patient);
        season.Play();
        season.Keep(saves_ / "");
        // _exit does not write out buffered text, so the messages of failed checks would be lost
        // without this.
        std::fflush(stdout);
        // Runs no destructors, so the child leaves the saves in place for the parent. A failed
        // check becomes exit code 1.
        _exit(testing::Test::HasFailure());
    }
    std::map<std::string, std::string> Saves() const {
        int status = 0;
        // Waits for the child to end, so the files are complete when they are read. Status 0 means
        // that it neither crashed nor had a failed check.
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
    // Has to stand before process_: members are initialized in this order, and the folder must
    // exist before the fork for both processes to know it.
    const TempFolder saves_;
    const pid_t process_;
};

TEST(ImpatientSeason, IsTheSameCareer) {
    // Both are started before either is waited for, so the two seasons run side by side.
    const Player patient(true), impatient(false);
    const auto saves = patient.Saves(), quick = impatient.Saves();
    // Two empty folders would be equal as well, so there must be something to compare.
    ASSERT_GT(saves.size(), 1u);
    EXPECT_EQ(quick.size(), saves.size());
    // With the sizes equal, finding each name in the other map proves that the names are the same.
    // A difference is reported by file name, not by content.
    for (const auto& [name, bytes] : saves) EXPECT_TRUE(quick.contains(name) && quick.at(name) == bytes) << name;
}
}  // namespace
