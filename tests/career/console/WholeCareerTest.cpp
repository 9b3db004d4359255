/*
 * Plays whole careers step by step with AutoPlayer and checks what they leave behind: the saved
 * file, the printed report, the news and the log. PlayCareer drives one career and gathers a
 * CareerResult; the first test runs it with and without restarts and expects equal results.
 * NewsReader is fed after each press of Next and must be told when a season ends, since part of
 * its counts are per season. The last two tests give command text to a Console and look at the
 * lines it prints.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "../sim/Career.h"
#include "career/console/AutoPlayer.h"
#include "career/console/CareerLog.h"
#include "career/console/Console.h"
#include "career/sim/DayResultKinds.h"
#include "career/sim/Rounds.h"
#include "core/Text.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfStory.h"
#include "data/save/RecordUtil.h"
#include "data/save/SaveFormat.h"
#include "facade/UIDataManager.h"

#if defined(__SANITIZE_THREAD__) || defined(__SANITIZE_ADDRESS__)
// Under these sanitizers the career stops once the golfer is older than 19, so the checks that
// compare kLastAge with 50 expect less or are skipped.
constexpr int kLastAge = 19;
#else
constexpr int kLastAge = 50;
#endif

namespace {
// Reads the news of a career and notes what comes up too often.
class NewsReader {
public:
    // A message in the news has its placeholders filled in, so it is recognized by the longest
    // fixed stretch of its template. "{0} wins the {1} again" is remembered as " wins the ".
    NewsReader() {
        for (const ConfMainMsg& row : ConfTable<ConfMainMsg>().GetList()) {
            for (const std::string& text : Split(row.Content.Text(), "|")) {
                std::string longestPart;  // the longest part without a placeholder
                for (const std::string& part : Split(text, "{")) {
                    // Without a '}' find returns npos, and npos + 1 wraps to 0, so a part without
                    // a placeholder is kept whole.
                    const std::string text = part.substr(part.find('}') + 1);
                    if (text.size() > longestPart.size()) longestPart = text;
                }
                // An empty text would be found in every message.
                if (!longestPart.empty()) texts_.push_back(longestPart);
            }
        }
    }
    void Read(const Date& since) {
        for (const auto* list : {&FastLink::RoleData().messageList, &FastLink::RoleData().worldMessageList}) {
            for (const MessageBase& message : *list) {
                if (message.Ctime <= since) continue;
                const std::string* matchingText = nullptr;
                for (const std::string& text : texts_) {
                    // The longest text that occurs wins, so a short text that is also part of a
                    // longer one doesn't take its count.
                    const bool longer = !matchingText || text.size() > matchingText->size();
                    if (longer && message.Message.find(text) != std::string::npos) matchingText = &text;
                }
                // Comparing with == reports a text once per season, at its fifth message, and not
                // again for the sixth.
                if (matchingText && ++seasonCounts_[*matchingText] == 5) repeatedTexts_.push_back(*matchingText);
            }
        }
        // Unlike the messages, the event isn't checked against `since`. It counts on each call, so
        // Read must run once per press of Next.
        if (const auto event = UIDataManager::GetActionResult<UserChooseResult>(ConfEventEnum::UserChoose)) {
            const std::string id = std::to_string(event->GameEventUserId);
            if (++seasonCounts_[id] == 2) repeatedTexts_.push_back(id + " twice in a season");
            if (++careerCounts_[id] == 5) repeatedTexts_.push_back(id + " five times");
        }
    }
    void EndSeason() { seasonCounts_.clear(); }
    const std::vector<std::string>& OverusedTexts() const { return repeatedTexts_; }
    std::size_t LifeEventCount() const { return careerCounts_.size(); }

private:
    std::vector<std::string> texts_, repeatedTexts_;
    std::map<std::string, int> seasonCounts_, careerCounts_;
};

struct CareerResult {
    std::vector<std::string> report;
    std::string role;  // content of the role's file
    Date lastDay;
    std::set<ConfMatchEnum> tiers;
    std::size_t maxFileSize = 0;  // most bytes that the role's file has had
};

CareerResult PlayCareer(bool reload) {
    Career career(11);
    CareerResult result;
    const LinePrinter printLine = [&](const std::string& line) { result.report.push_back(line); };
    AutoPlayer player(PlayerKind::sensible);
    CareerLog log;
    NewsReader newsReader;
    const std::string file = RecordUtil::MakeFileDirPath("", "UserData2");
    for (double cooldownSeconds = 0; career.Summary().age <= kLastAge && !career.Summary().isRetire;) {
        const Date before = FastLink::Today();
        // Cleared before the press, so the counts cover this step alone and not the saves that
        // ManageGolfer caused in the step before.
        career.disk->saveCounts.clear();
        // ASSERT_EQ can't be used here, because it needs a function that returns void.
        EXPECT_EQ(player.Next(cooldownSeconds), GameState::COMMON);
        for (const auto& [file, times] : career.disk->saveCounts)
            EXPECT_EQ(times, 1) << file << " after " << before.ToString();

        // A second round of the golfer on the same day fails to insert. Rounds without the golfer
        // never reach the insert.
        std::set<int> days;
        for (const auto& round : UIDataManager::GetActionResultList<BattleResult>(ConfEventEnum::Battle)) {
            EXPECT_TRUE(!HasPlayer(*round->battleData) || days.insert(round->Day).second) << "two events on a day";
        }
        // The season's counts are cleared before Read, so news from the step that closes a season
        // counts towards the next one.
        if (log.AddLatestCareerStep(cooldownSeconds)) {
            PrintSeason(log.Seasons().back(), printLine);
            newsReader.EndSeason();
        }
        newsReader.Read(before);
        player.ManageGolfer();
        EXPECT_EQ(career.disk->Read(file, result.role), FileState::Read);
        result.maxFileSize = std::max(result.maxFileSize, result.role.size());
        result.tiers.insert(career.Summary().matchId);
        MainThreadQueue::RunFrame();
        if (reload) career.Reload();
    }
    PrintCareer(log.Seasons(), printLine);
    EXPECT_THAT(newsReader.OverusedTexts(), testing::IsEmpty());
    EXPECT_GE(newsReader.LifeEventCount(), kLastAge == 50 ? 180u : 20u);
    EXPECT_EQ(career.Summary().isRetire, kLastAge == 50);
    EXPECT_TRUE(kLastAge != 50 || GameLogic::Role().IsEnergyFull()) << "nothing may tire a retired golfer";
    // In a short run the || stops before PressNextButton, which would otherwise play on before
    // lastDay and the role are taken.
    EXPECT_TRUE(kLastAge != 50 || PressNextButton() == GameState::END);
    EXPECT_THAT(career.log.TakeLines(LogLevel::Error), testing::IsEmpty());
    EXPECT_THAT(career.tips, testing::IsEmpty());
    result.lastDay = FastLink::Today();
    career.Role().XmasResetDate = Date();  // each login sets this date, so restarts change it
    // Replaces the bytes last read from the file, as those still contain the date that was just
    // cleared.
    result.role = Encode(career.Role());
    return result;
}
}  // namespace

TEST(ACareer, LeadsFromCollegeToRetirement) {
    const CareerResult result = PlayCareer(false);
    EXPECT_LT(result.maxFileSize, 1'500'000u);
    if (kLastAge == 50) {
        EXPECT_EQ(result.lastDay, Date(2057, 8, 31));
        EXPECT_EQ(result.tiers.size(), 4u);
    }
    const CareerResult reloaded = PlayCareer(true);
    EXPECT_EQ(reloaded.report, result.report);
    // EXPECT_TRUE keeps a failure from printing both encoded roles, which can be very long.
    EXPECT_TRUE(reloaded.role == result.role) << "restarts must not change the role's file";
}

// The careless player is the hardest case, because messages about bad form come all year.
TEST(ACareer, NewsSeldomRepeatsForAnyKindOfPlayer) {
    // The sensible player is left out because PlayCareer already checks the news with that kind.
    for (const PlayerKind kind : {PlayerKind::careless, PlayerKind::keen}) {
        Career career(11);
        const WithoutSaves withoutSaves;
        AutoPlayer player(kind);
        NewsReader newsReader;
        double cooldownSeconds = 0;
        for (int age = 18; career.Summary().age <= kLastAge && !career.Summary().isRetire;) {
            const Date before = FastLink::Today();
            ASSERT_EQ(player.Next(cooldownSeconds), GameState::COMMON);
            if (std::exchange(age, career.Summary().age) != age) newsReader.EndSeason();
            newsReader.Read(before);
            player.ManageGolfer();
            MainThreadQueue::RunFrame();
        }
        EXPECT_THAT(newsReader.OverusedTexts(), testing::IsEmpty()) << EnumName(kind);
    }
}

TEST(CareerCommands, ReportUnknownIdsAndNames) {
    Career career;
    std::vector<std::string> lines;
    Console console([&](const std::string& line) { lines.push_back(line); });
    const auto last = [&](const std::string& text) {
        std::istringstream commands(text);
        EXPECT_FALSE(console.Run(commands, "file"));
        return lines.back();
    };
    EXPECT_THAT(last("next 1\n\ntournament 1234 1 1"),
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
    std::istringstream commands("reload on\nnext 3");
    EXPECT_TRUE(console.Run(commands, "file"));
    // The line break in front makes sure that the count starts a line of its own, indented by two
    // spaces.
    EXPECT_THAT(lines, testing::HasSubstr("\n  exp.1 "));
}
