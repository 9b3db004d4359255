// What the player finds at the next start after files were lost, damaged or could not be written.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <functional>

#include "LogCapture.h"
#include "PowerCutDisk.h"
#include "TempFolder.h"
#include "TestTables.h"
#include "core/AppCallbacks.h"
#include "core/DevelopManager.h"
#include "core/i18nManager.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/MessagePack.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "data/save/SaveFormat.h"
#include "engine/base/MainThreadQueue.h"

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {
DataManager& Data() { return DataManager::Instance(); }

// Runs each test on real files in its own temporary folder. The DataManager, the callbacks and the
// flushing switch are shared by the whole process, so the constructor sets them up and the
// destructor puts them back.
class SaveRecovery : public testing::Test {
protected:
    SaveRecovery() {
        UseTestTables();
        Files::SetFlushing(false);
        MainThreadQueue::Clear();
        ForgetRecords();
        TheAppCallbacks().ShowNotice = [this](const std::string& key) { notices_.push_back(key); };
    }
    // The ShowNotice callback holds a pointer to this fixture, so it has to be replaced before the
    // fixture is gone.
    ~SaveRecovery() override {
        ForgetRecords();
        Files::SetFlushing(true);
        TheAppCallbacks() = AppCallbacks();
    }

    // Forgets all records that are in memory, as a restart does.
    static void ForgetRecords() {
        Data().gameData = nullptr;
        Data().roleMiniData = nullptr;
        Data().roleData = nullptr;
        Data().roleMinDict.clear();
    }
    // Only the records in memory are dropped. Saves that the disk refused keep waiting in the
    // process, and some tests below rely on that.
    void RestartGame() {
        ForgetRecords();
        Data().LoadData();
    }

    // Creates a golfer as the career does: three records in one SaveTransaction.
    static void CreateRole(const std::string& name) {
        SaveTransaction transaction;
        GameData& account = FastLink::GameData();
        auto summary = std::make_shared<RoleMiniData>();
        auto role = std::make_shared<RoleData>();
        // One counter supplies the id for the summary, the career and lastPlayed: with recordIndex
        // 2 the new golfer gets 3.
        summary->roleId = role->roleId = account.lastPlayed = ++account.recordIndex;
        summary->name = name;
        summary->age = 18;
        role->birthDate = role->today = Date(2025, 9, 1);
        account.roleIds.push_back(role->roleId);
        SaveData(account);
        // Also makes the new golfer the current one, so FastLink::RoleId() returns his id right
        // after CreateRole.
        Data().AddRoleData(summary, role);
        SaveData(*role);
        SaveData(*summary);
        // A failed ASSERT leaves only this function; the test that called it goes on.
        ASSERT_TRUE(transaction.Commit());
    }

    std::string PathOf(const std::string& name) const { return folder_ / ("GameSave/" + name); }
    // Opening the stream empties the file first, so nothing of the record is left. A file that
    // doesn't exist is created.
    void DamageFile(const std::string& name) const { std::ofstream(PathOf(name)) << "noise"; }
    std::vector<std::string> FileNames() const { return Files::TheDisk().List(folder_ / "GameSave"); }
    // Keys of the texts shown since the last call.
    std::vector<std::string> TakeNotices() {
        // Notices are delivered through the MainThreadQueue, so one frame has to run before they
        // arrive in notices_. The exchange empties the list, and each notice is returned once.
        MainThreadQueue::RunFrame();
        return std::exchange(notices_, {});
    }
    static std::vector<std::string> GolferNames() {
        std::vector<std::string> names;
        for (const auto& [id, summary] : Data().roleMinDict) names.push_back(std::to_string(id) + " " + summary->name);
        return names;
    }

    TempFolder folder_;
    LogCapture log_;
    std::vector<std::string> notices_;
};

const std::string kCopyUsed = "cs_save_copy_used", kRebuilt = "cs_save_account_rebuilt",
                  kUnreadable = "cs_save_role_unreadable", kWriteFailed = "cs_save_write_failed";
}  // namespace

TEST_F(SaveRecovery, FirstStartCreatesTheAccount) {
    RestartGame();
    // There is no GameData.dat.old yet, because the first save had no earlier file to keep.
    EXPECT_THAT(FileNames(), ElementsAre("GameData.dat"));
    // Pins the encoded size of a new account: a change that makes the record longer or shorter
    // shows up here.
    EXPECT_EQ(fs::file_size(PathOf("GameData.dat")), 332u);
    EXPECT_TRUE(Data().roleMinDict.empty());
    // A missing account is normal when there are no golfers either. Once golfers exist, the same
    // loss is reported as kRebuilt.
    EXPECT_THAT(TakeNotices(), ElementsAre());
}

TEST_F(SaveRecovery, RestartFindsSavedRolesButNoDeletedOnes) {
    RestartGame();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    ASSERT_TRUE(Data().ChangeRole(1));
    FastLink::RoleData().money = 7;
    // An entry behind a shared_ptr in a nested list, to check that such data comes back from the
    // file as well.
    FastLink::RoleData().matchData.seasons[ConfMatchEnum::CGL].push_back(
        std::make_shared<MatchBase>(MatchKind::NCAARegularMatch));
    ASSERT_TRUE(SaveData(FastLink::RoleData()));
    ASSERT_TRUE(Data().ChangeRole(3));
    FastLink::RoleData().money = 9;  // never saved

    EXPECT_FALSE(Data().DeleteRoleData(12));
    {
        // The golfer's files and the account's list of ids change in one commit, so that neither
        // can be on the disk without the other.
        SaveTransaction transaction;
        ASSERT_TRUE(Data().DeleteRoleData(2));
        std::erase(FastLink::GameData().roleIds, 2);
        SaveData(FastLink::GameData());
        ASSERT_TRUE(transaction.Commit());
    }
    // Deleting another golfer must not change who is being played.
    EXPECT_EQ(FastLink::RoleId(), 3);

    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("1 Ann", "3 Cay"));
    // The deletion doesn't lower the counter, so the id of a deleted golfer is not given out
    // again.
    EXPECT_EQ(FastLink::GameData().recordIndex, 3);
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::RoleData().money, 7);
    EXPECT_EQ(FastLink::RoleData().matchData.seasons[ConfMatchEnum::CGL].size(), 1u);
    ASSERT_TRUE(Data().ChangeRole(3));
    // The 9 was only in memory. The file still has the 50000 of the new career.
    EXPECT_EQ(FastLink::RoleData().money, 50000);
    EXPECT_THAT(TakeNotices(), ElementsAre());

    // A deleted role is no longer the current one; otherwise the next save would bring it back.
    ASSERT_TRUE(Data().DeleteRoleData(3));
    EXPECT_EQ(Data().roleData, nullptr);
    // The prefix covers the career file as well as its copy.
    EXPECT_THAT(FileNames(), testing::Not(testing::Contains(testing::StartsWith("UserData3"))));
    EXPECT_FALSE(Data().ChangeRole(3));
    EXPECT_THAT(TakeNotices(), ElementsAre(kUnreadable));
}

TEST_F(SaveRecovery, MissingAndDamagedFilesAreRestoredWherePossible) {
    // `missing` files are removed and `damaged` ones overwritten before a restart. `roles`,
    // `notices` and `badFiles` are what that restart must show and leave behind; `playableRoles`
    // are the ids that ChangeRole must accept afterwards.
    struct Case {
        std::string name;
        std::vector<std::string> missing, damaged;
        std::vector<std::string> roles, notices, badFiles;
        std::vector<int> playableRoles = {1, 2};
    };
    // When a summary is lost together with its copy, nothing else knows the name, and a text key
    // takes its place. The golfer himself stays in the list.
    const std::vector<std::string> bothNames = {"1 Ann", "2 Ben"}, firstNameLost = {"1 cs_save_lost_name", "2 Ben"};
    // A damaged account or summary is replaced by its copy with a notice, a missing one silently.
    // Only the main file is kept as .bad, not a damaged copy. Lost careers cause no notice at the
    // start, as they are not noticed before the golfer is entered.
    const Case cases[] = {
        {"nothing", {}, {}, bothNames, {}, {}},
        {"account damaged", {}, {"GameData.dat"}, bothNames, {kCopyUsed}, {"GameData.dat.bad"}},
        {"account and its copy damaged",
         {},
         {"GameData.dat", "GameData.dat.old"},
         bothNames,
         {kRebuilt},
         {"GameData.dat.bad"}},
        {"account gone", {"GameData.dat", "GameData.dat.old"}, {}, bothNames, {kRebuilt}, {}},
        {"account gone, copy there", {"GameData.dat"}, {}, bothNames, {}, {}},
        {"summary damaged", {}, {"UserMinData1.dat"}, bothNames, {kCopyUsed}, {"UserMinData1.dat.bad"}},
        {"summary and its copy damaged",
         {},
         {"UserMinData1.dat", "UserMinData1.dat.old"},
         firstNameLost,
         {},
         {"UserMinData1.dat.bad"}},
        {"summary gone", {"UserMinData1.dat", "UserMinData1.dat.old"}, {}, firstNameLost, {}, {}},
        {"role gone", {"UserData1.dat", "UserData1.dat.old"}, {}, bothNames, {}, {}, {2}},
        {"role and its copy damaged", {}, {"UserData1.dat", "UserData1.dat.old"}, bothNames, {}, {}, {2}},
        {"all of a role damaged",
         {"UserMinData1.dat.old", "UserData1.dat.old"},
         {"UserMinData1.dat", "UserData1.dat"},
         firstNameLost,
         {},
         {},
         {2}},
        {"all of a role gone",
         {"UserMinData1.dat", "UserMinData1.dat.old", "UserData1.dat", "UserData1.dat.old"},
         {},
         {"2 Ben"},
         {},
         {},
         {2}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        fs::remove_all(folder_ / "GameSave");
        RestartGame();
        CreateRole("Ann");
        CreateRole("Ben");
        for (const int id : {1, 2}) {
            ASSERT_TRUE(Data().ChangeRole(id));
            SaveTransaction transaction;
            // Each save turns the previous file into the copy. After two rounds file and copy hold
            // the same state, so a restored copy is not older than what it replaces. The
            // transaction can be filled and committed again.
            for (int i = 0; i < 2; ++i) {
                SaveData(FastLink::RoleData());
                SaveData(FastLink::RoleMiniData());
                SaveData(FastLink::GameData());
                ASSERT_TRUE(transaction.Commit());
            }
        }
        // CreateRole left lastPlayed at 2. Saving twice brings the 1 into the account and into its
        // copy.
        FastLink::GameData().lastPlayed = 1;
        for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());

        for (const auto& file : test.missing) fs::remove(PathOf(file));
        for (const auto& file : test.damaged) DamageFile(file);
        RestartGame();
        EXPECT_EQ(GolferNames(), test.roles);
        EXPECT_EQ(TakeNotices(), test.notices);
        std::vector<std::string> badFiles;
        for (const std::string& file : FileNames()) {
            if (file.ends_with(".bad")) badFiles.push_back(file);
        }
        EXPECT_EQ(badFiles, test.badFiles);
        EXPECT_EQ(FastLink::GameData().recordIndex, 2);
        // An id stays in the account even if no file of its golfer is left, as in the last case.
        EXPECT_THAT(FastLink::GameData().roleIds, UnorderedElementsAre(1, 2));
        // lastPlayed must point to a golfer who is in the list: 1 normally, but 2 in the last
        // case, where golfer 1 is gone.
        EXPECT_EQ(FastLink::GameData().lastPlayed, Data().roleMinDict.At(0).key);
        for (const int id : {1, 2}) {
            // testing::Value turns the matcher into a bool, so this checks both directions: listed
            // ids can be entered, and the others are refused.
            EXPECT_EQ(Data().ChangeRole(id), testing::Value(test.playableRoles, testing::Contains(id))) << id;
        }
        // Drops the notices of the refused ChangeRole calls, which would otherwise be counted for
        // the restart below.
        TakeNotices();

        // The files are repaired: the next start finds the same and shows no tip.
        RestartGame();
        EXPECT_EQ(GolferNames(), test.roles);
        EXPECT_THAT(TakeNotices(), ElementsAre());
        // A golfer whose career is lost can still be deleted as long as he is in the list. Without
        // any files there is nothing to delete, and the result is false.
        EXPECT_EQ(Data().DeleteRoleData(1), test.roles.size() == 2);
    }
}

// Whatever happens to one file, the save before it is still there as a copy.
TEST_F(SaveRecovery, DamagedFileLosesNoGolfer) {
    // In MessagePack, 0x90 is an empty list and 0xc0 is nil. A decoder can read both, so such
    // damage doesn't show as a syntax error. The doubled bytes even begin with a whole intact
    // record.
    const std::pair<const char*, std::function<void(std::string&)>> damages[] = {
        {"an empty list", [](std::string& bytes) { bytes[0] = '\x90'; }},
        {"a shorter list", [](std::string& bytes) { --bytes[2]; }},
        {"a nil", [](std::string& bytes) { bytes[0] = '\xc0'; }},
        {"half of it", [](std::string& bytes) { bytes.resize(bytes.size() / 2); }},
        {"nothing", [](std::string& bytes) { bytes.clear(); }},
        {"zeros", [](std::string& bytes) { bytes.assign(bytes.size(), '\0'); }},
        {"a block of the next file", [](std::string& bytes) { bytes += bytes; }},
    };
    for (const std::string file : {"GameData.dat", "UserMinData1.dat", "UserData1.dat"}) {
        for (const auto& [name, damage] : damages) {
            SCOPED_TRACE(file + ": " + name);
            fs::remove_all(folder_ / "GameSave");
            RestartGame();
            CreateRole("Ann");
            CreateRole("Ben");
            ASSERT_TRUE(Data().ChangeRole(1));
            // No transaction is open here, so each SaveData writes at once, and the second round
            // makes the copy equal to the file.
            for (int i = 0; i < 2; ++i) {
                SaveData(FastLink::RoleData());
                SaveData(FastLink::RoleMiniData());
                SaveData(FastLink::GameData());
            }
            std::string bytes;
            Files::TheDisk().Read(PathOf(file), bytes);
            damage(bytes);
            Files::TheDisk().Write(PathOf(file), bytes, false);
            RestartGame();
            EXPECT_THAT(GolferNames(), ElementsAre("1 Ann", "2 Ben"));
            EXPECT_TRUE(Data().ChangeRole(1));
            CreateRole("Cay");
            // Shows that recordIndex came back as 2. With a lower counter the new golfer would get
            // an id that is already taken and replace an existing career.
            EXPECT_EQ(FastLink::RoleId(), 3);
        }
    }
}

// Uses PowerCutDisk, because the real disk would repair the flipped bits with its checksums.
TEST_F(SaveRecovery, FlippedBitLosesNeitherGolferNorDiamonds) {
    // Each call installs an empty disk for the whole process, so no round sees files that an
    // earlier one repaired or set aside.
    const auto useNewDisk = [] {
        const auto disk = std::make_shared<PowerCutDisk>();
        Files::UseDisk(disk);
        return disk;
    };
    auto disk = useNewDisk();
    RestartGame();
    CreateRole("Ann");
    FastLink::GameData().SetDiamond(680);
    // The second save brings the 680 diamonds into the copy, too, so it doesn't matter from which
    // file they are read.
    for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());
    const auto saves = disk->Saves();
    const std::string& account = saves.at("GameData.dat");
    for (std::size_t bit = 0; bit < account.size() * 8; ++bit) {
        disk = useNewDisk();
        for (const auto& [name, bytes] : saves) disk->Write(PathOf(name), bytes, false);
        // Saves() leaves out the copies, so the copy has to be created separately. It stays
        // intact, as only one file is damaged at a time.
        disk->Write(PathOf("GameData.dat.old"), account, false);
        std::string flipped = account;
        // Bit 19 is in byte 19 / 8 = 2 with the mask 1 << 19 % 8 = 8. The % is applied before the
        // shift, and the shift before the ^.
        flipped[bit / 8] = static_cast<char>(flipped[bit / 8] ^ 1 << bit % 8);
        disk->Write(PathOf("GameData.dat"), flipped, false);
        RestartGame();
        ASSERT_THAT(GolferNames(), ElementsAre("1 Ann")) << bit;
        // Compares the exact amount, because a flipped bit may turn a number into another one that
        // decodes just as well.
        ASSERT_EQ(FastLink::GameData().Diamond(), 680) << bit;
        ASSERT_TRUE(Data().ChangeRole(1)) << bit;
    }
    Files::UseDisk(nullptr);
}

// Saved twice, so that the copy has no balance either.
TEST_F(SaveRecovery, UnreadableDiamondBalanceLosesNothingElse) {
    RestartGame();
    CreateRole("Ann");
    FastLink::GameData().diamondEncode = "no amount";
    FastLink::GameData().golfShaft.allShaft[1].starCount2 = 7;
    for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());
    RestartGame();
    // A balance that can't be read counts as 0, and the record is kept. The 7 below would be lost
    // if the whole account were rejected and rebuilt.
    EXPECT_EQ(FastLink::GameData().Diamond(), 0);
    EXPECT_EQ(FastLink::GameData().golfShaft.allShaft[1].starCount2, 7);
}

TEST_F(SaveRecovery, PurchasesSurviveDamageToTheFiles) {
    RestartGame();
    CreateRole("Ann");
    {
        // The purchase is committed only once. A copy of the save before it has neither the 60
        // diamonds nor the goods, so falling back to that copy would not be enough here.
        SaveTransaction transaction;
        FastLink::GameData().SetDiamond(60);
        FastLink::RoleData().goods[900001] = 2;
        SaveData(FastLink::GameData());
        SaveData(FastLink::RoleData());
        ASSERT_TRUE(transaction.Commit());
    }
    DamageFile("GameData.dat");
    DamageFile("UserData1.dat");
    RestartGame();
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::GameData().Diamond(), 60);
    EXPECT_EQ(FastLink::RoleData().goods[900001], 2);
}

TEST_F(SaveRecovery, DeletedGolferStaysDeleted) {
    RestartGame();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    // The deletion of Ben was interrupted: his summary is still there.
    fs::remove(PathOf("UserData2.dat"));
    fs::remove(PathOf("UserData2.dat.old"));
    // The account no longer lists id 2, so the summary that is left over must not bring Ben back.
    std::erase(FastLink::GameData().roleIds, 2);
    SaveData(FastLink::GameData());
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("1 Ann", "3 Cay"));

    // The deletion of Ann can't be written, as on a full disk.
    fs::create_directory(PathOf("commit.new"));
    {
        // The directory commit.new occupies the name of a file that the commit has to write, so
        // opening that file fails.
        SaveTransaction transaction;
        ASSERT_TRUE(Data().DeleteRoleData(1));
        std::erase(FastLink::GameData().roleIds, 1);
        SaveData(FastLink::GameData());
        transaction.CommitOrNotifyPlayer();
    }
    // The files of Ann are still there, yet the restart below must not show her: the deletion that
    // is still waiting counts more than the files.
    ASSERT_TRUE(fs::exists(PathOf("UserData1.dat")));
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("3 Cay"));
    fs::remove(PathOf("commit.new"));
    // The name is free again, so the waiting deletion can now be carried out. The restart after it
    // finds the same golfers from the files alone.
    WritePendingSaves();
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("3 Cay"));
    EXPECT_FALSE(fs::exists(PathOf("UserData1.dat")));
}

TEST_F(SaveRecovery, AccountThatCannotBeOpenedIsRebuilt) {
    RestartGame();
    CreateRole("Ann");
    fs::remove(PathOf("GameData.dat"));
    fs::remove(PathOf("GameData.dat.old"));
    // The name exists but can't be read as a file, which is neither a missing nor a damaged
    // account.
    fs::create_directory(PathOf("GameData.dat"));
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("1 Ann"));
    EXPECT_THAT(TakeNotices(), ElementsAre(kRebuilt));
    // The directory was moved aside as a whole, which frees the name for the new account.
    EXPECT_TRUE(fs::is_directory(PathOf("GameData.dat.bad")));
}

TEST_F(SaveRecovery, NewestRoleIsAddedToAnOlderAccountCopy) {
    RestartGame();
    CreateRole("Ann");
    CreateRole("Ben");  // GameData.dat.old knows only Ann
    DamageFile("GameData.dat");
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("1 Ann", "2 Ben"));
    // The older copy had recordIndex 1 and is raised to 2 when Ben is found. Otherwise Cay would
    // get id 2 and overwrite him.
    EXPECT_EQ(FastLink::GameData().recordIndex, 2);
    RestartGame();
    EXPECT_THAT(GolferNames(), ElementsAre("1 Ann", "2 Ben"));
    CreateRole("Cay");
    EXPECT_EQ(FastLink::RoleId(), 3);
}

TEST_F(SaveRecovery, RebuiltAccountKeepsSlotsAndRetirements) {
    RestartGame();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    // The account and its copy are removed below, so the retirement can be learned only from this
    // summary.
    Data().roleMinDict[2]->isRetire = true;
    SaveData(*Data().roleMinDict[2]);
    fs::remove(PathOf("GameData.dat"));
    fs::remove(PathOf("GameData.dat.old"));
    RestartGame();
    // Derived from the golfers that were found: three of them, one retired, give 2 unlocked and a
    // rebirthCount of 1. lastPlayed was 3 and falls back to the first golfer.
    EXPECT_EQ(FastLink::GameData().unlocked, 2);
    EXPECT_EQ(FastLink::GameData().rebirthCount, 1);
    EXPECT_EQ(FastLink::GameData().lastPlayed, 1);
}

TEST_F(SaveRecovery, RestoredSummaryMatchesTheCareer) {
    RestartGame();
    CreateRole("Ann");
    RoleData& role = FastLink::RoleData();
    role.today = Date(2029, 8, 31);
    role.honorData.dataDic[static_cast<int>(ConfHonorEnum::MATCH_B_PLAYER)] = 2;
    role.honorData.dataDic[static_cast<int>(ConfHonorEnum::MATCH_A_PLAYER)] = 1;
    SaveData(role);
    // Saves the summary unchanged, so file and copy both still describe the start of the career.
    // The restored copy therefore has to be brought up to date from the career.
    SaveData(FastLink::RoleMiniData());
    DamageFile("UserMinData1.dat");
    // The ability is calculated by a callback. This one just copies a field of the career, so the
    // result shows that it was called with the right record.
    TheAppCallbacks().UpdateAbilitySummary = [](RoleMiniData& summary, const RoleData& role) {
        summary.totalAbilityLevel = role.status;
    };
    RestartGame();
    EXPECT_FALSE(Data().roleMiniData) << "no golfer has been entered yet";
    const RoleMiniData& summary = *Data().roleMinDict[1];
    EXPECT_EQ(summary.name, "Ann");
    // He is 18 on 1 September 2025. On 31 August 2029 three full years have passed and the fourth
    // ends a day later: 18 + 3 = 21.
    EXPECT_EQ(summary.age, 21);
    EXPECT_EQ(summary.totalAbilityLevel, 100);
    EXPECT_EQ(summary.matchId, ConfMatchEnum::Tier_A);
    // An honour is listed as often as it was won: the counts 2 and 1 give three entries.
    EXPECT_THAT(summary.honorGetIds, ElementsAre(6, 6, 8));

    // The restart had repaired this file, so it is damaged again, now together with its copy. The
    // summary must then be built from the career alone.
    DamageFile("UserMinData1.dat");
    DamageFile("UserMinData1.dat.old");
    RestartGame();
    EXPECT_EQ(Data().roleMinDict[1]->icon, "portrait_1");
    EXPECT_EQ(Data().roleMinDict[1]->matchId, ConfMatchEnum::Tier_A);
}

TEST_F(SaveRecovery, RoleIdIsTakenFromTheFileName) {
    RestartGame();
    CreateRole("Ann");
    CreateRole("Ben");
    for (const std::string file : {"UserData", "UserMinData"}) {
        // Both files of golfer 2 now contain roleId 1.
        fs::copy_file(PathOf(file + "1.dat"), PathOf(file + "2.dat"), fs::copy_options::overwrite_existing);
    }
    RestartGame();
    ASSERT_TRUE(Data().ChangeRole(2));
    EXPECT_EQ(FastLink::RoleId(), 2);
    // The id inside the file is replaced by that of the file name. Otherwise two golfers would
    // share id 1, and saving one could overwrite the other.
    EXPECT_EQ(FastLink::RoleData().roleId, 2);
}

TEST_F(SaveRecovery, PlayerIsNotifiedOnceOfRepeatedSaveFailures) {
    RestartGame();
    const auto before = fs::file_size(PathOf("GameData.dat"));
    fs::create_directory(PathOf("GameData.dat.new"));  // nothing can be written here
    FastLink::GameData().gameVersion = "1.0.0";
    EXPECT_FALSE(SaveData(FastLink::GameData()));
    EXPECT_FALSE(SaveData(FastLink::GameData()));
    // Two failed saves in a row give one notice.
    EXPECT_THAT(TakeNotices(), ElementsAre(kWriteFailed));
    {
        SaveTransaction transaction;
        SaveData(FastLink::GameData());
        EXPECT_FALSE(transaction.Commit());
        EXPECT_THAT(TakeNotices(), ElementsAre()) << "telling the player is up to the caller of Commit";
        transaction.CommitOrNotifyPlayer();
        EXPECT_THAT(TakeNotices(), ElementsAre()) << "the player knows already";
    }
    EXPECT_EQ(fs::file_size(PathOf("GameData.dat")), before);
    fs::remove(PathOf("GameData.dat.new"));
    EXPECT_TRUE(SaveData(FastLink::GameData()));
    // The 5 characters of the version add exactly 5 bytes, since MessagePack keeps the length of a
    // short text in its one header byte.
    EXPECT_EQ(fs::file_size(PathOf("GameData.dat")), before + 5);
    fs::create_directory(PathOf("GameData.dat.new"));
    SaveTransaction transaction;
    SaveData(FastLink::GameData());
    transaction.CommitOrNotifyPlayer();
    // The successful save in between ended the series of failures, so the player is told again.
    EXPECT_THAT(TakeNotices(), ElementsAre(kWriteFailed));
}

TEST_F(SaveRecovery, SaveRefusedByAFullDiskIsWrittenLater) {
    // Decodes the file itself and not the record in memory, so a save that is still waiting
    // doesn't show here.
    const auto savedMoney = [this](int role) {
        std::string bytes;
        Files::TheDisk().Read(PathOf("UserData" + std::to_string(role) + ".dat"), bytes);
        RoleData record;
        Decode(bytes, record);
        return record.money;
    };
    RestartGame();
    CreateRole("Ann");
    CreateRole("Ben");
    ASSERT_TRUE(Data().ChangeRole(1));
    fs::create_directory(PathOf("UserData1.dat.new"));  // nothing can be written here
    FastLink::RoleData().money = 7;
    {
        SaveTransaction transaction;
        SaveData(FastLink::RoleData());
        SaveData(FastLink::RoleMiniData());
        transaction.CommitOrNotifyPlayer();
    }
    ASSERT_TRUE(Data().ChangeRole(2));
    // Entering golfer 2 in between replaces the current record. The 7 must now come from the
    // waiting save, as the file still has 50000.
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::RoleData().money, 7) << "entered again while the disk is still full";
    EXPECT_EQ(savedMoney(1), 50000);

    fs::remove(PathOf("UserData1.dat.new"));
    WritePendingSaves();
    EXPECT_EQ(savedMoney(1), 7);

    // A later save replaces the one that is still waiting.
    fs::create_directory(PathOf("UserData1.dat.new"));
    EXPECT_FALSE(SaveData(FastLink::RoleData()));
    fs::remove(PathOf("UserData1.dat.new"));
    FastLink::RoleData().money = 8;
    EXPECT_TRUE(SaveData(FastLink::RoleData()));
    // The save with 7 must have been dropped when 8 was written. If it were still waiting, it
    // would now overwrite the newer file.
    WritePendingSaves();
    EXPECT_EQ(savedMoney(1), 8);
}

TEST_F(SaveRecovery, TransactionWritesAllRecordsOrNone) {
    RestartGame();
    CreateRole("Ann");
    const auto savedMoney = [this] {
        std::string bytes;
        Files::TheDisk().Read(PathOf("UserData1.dat"), bytes);
        RoleData role;
        Decode(bytes, role);
        return role.money;
    };
    {
        SaveTransaction transaction;
        FastLink::RoleData().money = 5;
        // Inside a transaction SaveData only notes the record and returns true. Without a Commit
        // the note is dropped at the end of the block.
        EXPECT_TRUE(SaveData(FastLink::RoleData()));
    }
    EXPECT_EQ(savedMoney(), 50000) << "a transaction without a commit changes no file";
    {
        SaveTransaction outer;
        {
            SaveTransaction inner;
            EXPECT_TRUE(SaveData(FastLink::RoleData()));
            // The commit of an inner transaction succeeds without writing; its records pass to the
            // outer one.
            EXPECT_TRUE(inner.Commit());
        }
        EXPECT_EQ(savedMoney(), 50000) << "nothing is written before the outer transaction commits";
        // Changed after SaveData but expected in the file: a record is encoded when the outer
        // transaction commits, not when it is noted.
        FastLink::RoleData().money = 6;
        Data().roleData = nullptr;  // the SaveTransaction must keep the record alive
        EXPECT_TRUE(outer.Commit());
    }
    EXPECT_EQ(savedMoney(), 6);
}

TEST_F(SaveRecovery, DeveloperSwitchesStopSavingOnlyWhileTheyAreEnabled) {
    RestartGame();
    DevelopManager& switches = DevelopManager::Instance();
    FastLink::GameData().unlocked = 3;
    // SaveData returns true even if a switch suppresses the write, so the file has to be read back
    // to find out.
    const auto isSaved = [&] {
        EXPECT_TRUE(SaveData(FastLink::GameData()));
        const auto loaded = RecordUtil::LoadData<GameData>("", "GameData");
        return loaded.record->unlocked == 3;
    };
    for (DevelopBool* noSavingSwitch : {&switches.dontSaveGameData, &switches.clickDebugNext}) {
        noSavingSwitch->value = true;
        EXPECT_FALSE(isSaved());
        noSavingSwitch->value = false;
    }
    // The switch stays on while allValueEnable is off, and then it has no effect. This check comes
    // last, because isSaved can't tell anything once the 3 is in the file.
    switches.dontSaveGameData.value = true;
    switches.allValueEnable.value = false;
    EXPECT_TRUE(isSaved());
    // The switches belong to a singleton, so the tests that follow would inherit them.
    switches.dontSaveGameData.value = false;
    switches.allValueEnable.value = true;
}
