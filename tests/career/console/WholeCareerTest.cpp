#include <gmock/gmock.h>

#include <sstream>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "career/console/Console.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Rounds.h"
#include "core/Text.h"
#include "data/conf/ConfStory.h"
#include "data/save/RecordUtil.h"
#include "data/save/SaveFormat.h"
#include "facade/UIDataManager.h"

#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
constexpr int kLastAge = 19;
#else
constexpr int kLastAge = 50;
#endif

namespace {
// Reads the news of a career and notes what comes up too often.
class Feed {
public:
    Feed() {
        for (const ConfMainMsg& row : ConfTable<ConfMainMsg>().GetList()) {
            for (const std::string& joke : Split(row.Content.Text(), "|")) {
                std::string words;  // the longest part without a placeholder
                for (const std::string& part : Split(joke, "{")) {
                    const std::string text = part.substr(part.find('}') + 1);
                    if (text.size() > words.size()) words = text;
                }
                if (!words.empty()) jokes_.push_back(words);
            }
        }
    }
    void Read(const Date& since) {
        for (const auto* list : {&FastLink::RoleData().messageList, &FastLink::RoleData().worldMessageList}) {
            for (const MessageBase& message : *list) {
                if (message.Ctime <= since) continue;
                const std::string* told = nullptr;
                for (const std::string& joke : jokes_) {
                    const bool longer = !told || joke.size() > told->size();
                    if (longer && message.Message.find(joke) != std::string::npos) told = &joke;
                }
                if (told && ++season_[*told] == 5) tiring_.push_back(*told);
            }
        }
        if (const auto event = UIDataManager::GetActionResult<UserChooseResult>(ConfEventEnum::UserChoose)) {
            const std::string id = std::to_string(event->GameEventUserId);
            if (++season_[id] == 2) tiring_.push_back(id + " twice in a season");
            if (++career_[id] == 5) tiring_.push_back(id + " five times");
        }
    }
    void EndSeason() { season_.clear(); }
    const std::vector<std::string>& RepeatedTooOften() const { return tiring_; }
    std::size_t LifeEvents() const { return career_.size(); }

private:
    std::vector<std::string> jokes_, tiring_;
    std::map<std::string, int> season_, career_;
};

struct Played {
    std::vector<std::string> report;
    std::string role;  // content of the role's file
    Date lastDay;
    std::set<ConfMatchEnum> tiers;
    std::size_t largest = 0;  // most bytes that the role's file has had
};

Played PlayCareer(bool reload) {
    Career career(11);
    Played played;
    const LinePrinter say = [&](const std::string& line) { played.report.push_back(line); };
    AutoPlayer player(PlayerKind::sensible);
    CareerLog log;
    Feed feed;
    const std::string file = RecordUtil::MakeFileDirPath("", "UserData2");
    for (double waited = 0; career.Summary().age <= kLastAge && !career.Summary().isRetire;) {
        const Date before = FastLink::Today();
        career.disk->saved.clear();
        EXPECT_EQ(player.Next(waited), GameState::COMMON);
        for (const auto& [file, times] : career.disk->saved)
            EXPECT_EQ(times, 1) << file << " after " << before.ToString();

        std::set<int> days;
        for (const auto& round : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            EXPECT_TRUE(!HasPlayer(*round->battleData) || days.insert(round->Day).second) << "two events on a day";
        }
        if (log.AddCareerStep(waited)) {
            PrintSeason(log.Seasons().back(), say);
            feed.EndSeason();
        }
        feed.Read(before);
        player.ManageGolfer();
        EXPECT_EQ(career.disk->Read(file, played.role), FileState::Read);
        played.largest = std::max(played.largest, played.role.size());
        played.tiers.insert(career.Summary().matchId);
        WorkQueue::RunFrame();
        if (reload) career.Reload();
    }
    PrintCareer(log.Seasons(), say);
    EXPECT_THAT(feed.RepeatedTooOften(), testing::IsEmpty());
    EXPECT_GE(feed.LifeEvents(), kLastAge == 50 ? 180u : 20u);
    EXPECT_EQ(career.Summary().isRetire, kLastAge == 50);
    EXPECT_TRUE(kLastAge != 50 || PressNext() == GameState::END);
    EXPECT_THAT(career.log.Take(LogLevel::Error), testing::IsEmpty());
    EXPECT_THAT(career.tips, testing::IsEmpty());
    played.lastDay = FastLink::Today();
    career.Role().XmasResetDate = Date();  // each login sets this date, so restarts change it
    played.role = Encode(career.Role());
    return played;
}
}  // namespace

TEST(ACareer, LeadsFromCollegeToRetirement) {
    const Played played = PlayCareer(false);
    EXPECT_LT(played.largest, 1'500'000u);
    if (kLastAge == 50) {
        EXPECT_EQ(played.lastDay, Date(2057, 8, 31));
        EXPECT_EQ(played.tiers.size(), 4u);
    }
    const Played reloaded = PlayCareer(true);
    EXPECT_EQ(reloaded.report, played.report);
    EXPECT_TRUE(reloaded.role == played.role) << "restarts must not change the role's file";
}

// The careless player is the hardest case, because messages about bad form come all year.
TEST(ACareer, NewsSeldomRepeatsForAnyKindOfPlayer) {
    for (const PlayerKind kind : {PlayerKind::careless, PlayerKind::keen}) {
        Career career(11);
        const WithoutSaves quick;
        AutoPlayer player(kind);
        Feed feed;
        double waited = 0;
        for (int age = 18; career.Summary().age <= kLastAge && !career.Summary().isRetire;) {
            const Date before = FastLink::Today();
            ASSERT_EQ(player.Next(waited), GameState::COMMON);
            if (std::exchange(age, career.Summary().age) != age) feed.EndSeason();
            feed.Read(before);
            player.ManageGolfer();
            WorkQueue::RunFrame();
        }
        EXPECT_THAT(feed.RepeatedTooOften(), testing::IsEmpty()) << EnumName(kind);
    }
}

TEST(CareerCommands, ReportUnknownIdsAndNames) {
    Career career;
    std::vector<std::string> lines;
    Console console([&](const std::string& line) { lines.push_back(line); });
    const auto last = [&](const std::string& text) {
        std::istringstream orders(text);
        EXPECT_FALSE(console.Run(orders, "file"));
        return lines.back();
    };
    EXPECT_THAT(last("next 1\n\nevent 1234 1 1"),
                testing::StartsWith("file:3: there is no match 1234; the matches are 1001"));
    EXPECT_THAT(last("player lazy"), testing::HasSubstr("not one of careless sensible keen"));
    EXPECT_THAT(last("role Ann BALANCED US 5"), testing::HasSubstr("no team 5"));
    EXPECT_THAT(last("card 1"), testing::HasSubstr("no golfer 1"));
    EXPECT_THAT(last("reload maybe"), testing::HasSubstr("file:1: "));
}

TEST(CareerCommands, PrintChangedCountsAfterReloadingRecords) {
    Career career;
    std::string lines;
    Console console([&](const std::string& line) { lines += line + "\n"; });
    std::istringstream orders("reload on\nnext 3");
    EXPECT_TRUE(console.Run(orders, "file"));
    EXPECT_THAT(lines, testing::HasSubstr("\n  exp.1 "));
}
