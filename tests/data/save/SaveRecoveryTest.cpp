// What the player finds at the next start after files were lost, damaged or could not be written.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <functional>

#include "LogLines.h"
#include "PowerCutDisk.h"
#include "TempFolder.h"
#include "TestTables.h"
#include "core/AppCallbacks.h"
#include "core/DevelopManager.h"
#include "core/i18nManager.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "data/save/SaveFormat.h"
#include "data/save/Wire.h"
#include "engine/base/WorkQueue.h"

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {
DataManager& Data() { return DataManager::Instance(); }

class SaveRecovery : public testing::Test {
protected:
    SaveRecovery() {
        UseTestTables();
        Files::SetFlushing(false);
        WorkQueue::Clear();
        Forget();
        TheAppCallbacks().ShowNotice = [this](const std::string& key) { tips_.push_back(key); };
    }
    ~SaveRecovery() override {
        Forget();
        Files::SetFlushing(true);
        TheAppCallbacks() = AppCallbacks();
    }

    // Forgets all records that are in memory, as a restart does.
    static void Forget() {
        Data().gameData = nullptr;
        Data().roleMiniData = nullptr;
        Data().roleData = nullptr;
        Data().roleMinDict.clear();
    }
    void Start() {
        Forget();
        Data().LoadData();
    }

    // Creates a golfer as the career does: three records in one SaveTransaction.
    static void CreateRole(const std::string& name) {
        SaveTransaction hold;
        GameData& account = FastLink::GameData();
        auto summary = std::make_shared<RoleMiniData>();
        auto role = std::make_shared<RoleData>();
        summary->roleId = role->roleId = account.lastPlayed = ++account.recordIndex;
        summary->name = name;
        summary->age = 18;
        role->birthDate = role->today = Date(2025, 9, 1);
        account.roleIds.push_back(role->roleId);
        SaveData(account);
        Data().AddRoleData(summary, role);
        SaveData(*role);
        SaveData(*summary);
        ASSERT_TRUE(hold.Commit());
    }

    std::string File(const std::string& name) const { return folder_ / ("GameSave/" + name); }
    void Damage(const std::string& name) const { std::ofstream(File(name)) << "noise"; }
    std::vector<std::string> FileNames() const { return Files::TheDisk().List(folder_ / "GameSave"); }
    // Keys of the texts shown since the last call.
    std::vector<std::string> Tips() {
        WorkQueue::RunFrame();
        return std::exchange(tips_, {});
    }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& [id, summary] : Data().roleMinDict) names.push_back(std::to_string(id) + " " + summary->name);
        return names;
    }

    TempFolder folder_;
    LogLines log_;
    std::vector<std::string> tips_;
};

const std::string kCopyUsed = "cs_save_copy_used", kRebuilt = "cs_save_account_rebuilt",
                  kUnreadable = "cs_save_role_unreadable", kWriteFailed = "cs_save_write_failed";
}  // namespace

TEST_F(SaveRecovery, FirstStartMakesTheAccount) {
    Start();
    EXPECT_THAT(FileNames(), ElementsAre("GameData.dat"));
    EXPECT_EQ(fs::file_size(File("GameData.dat")), 332u);
    EXPECT_TRUE(Data().roleMinDict.empty());
    EXPECT_THAT(Tips(), ElementsAre());
}

TEST_F(SaveRecovery, RestartFindsSavedRolesButNoDeletedOnes) {
    Start();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    ASSERT_TRUE(Data().ChangeRole(1));
    FastLink::RoleData().money = 7;
    FastLink::RoleData().matchData.seasons[ConfMatchEnum::CGL].push_back(
        std::make_shared<MatchBase>(MatchKind::NCAARegularMatch));
    ASSERT_TRUE(SaveData(FastLink::RoleData()));
    ASSERT_TRUE(Data().ChangeRole(3));
    FastLink::RoleData().money = 9;  // never saved

    EXPECT_FALSE(Data().DeleteRoleData(12));
    {
        SaveTransaction hold;
        ASSERT_TRUE(Data().DeleteRoleData(2));
        std::erase(FastLink::GameData().roleIds, 2);
        SaveData(FastLink::GameData());
        ASSERT_TRUE(hold.Commit());
    }
    EXPECT_EQ(FastLink::RoleId(), 3);

    Start();
    EXPECT_THAT(Names(), ElementsAre("1 Ann", "3 Cay"));
    EXPECT_EQ(FastLink::GameData().recordIndex, 3);
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::RoleData().money, 7);
    EXPECT_EQ(FastLink::RoleData().matchData.seasons[ConfMatchEnum::CGL].size(), 1u);
    ASSERT_TRUE(Data().ChangeRole(3));
    EXPECT_EQ(FastLink::RoleData().money, 50000);
    EXPECT_THAT(Tips(), ElementsAre());

    // A deleted role is no longer the current one; otherwise the next save would bring it back.
    ASSERT_TRUE(Data().DeleteRoleData(3));
    EXPECT_EQ(Data().roleData, nullptr);
    EXPECT_THAT(FileNames(), testing::Not(testing::Contains(testing::StartsWith("UserData3"))));
    EXPECT_FALSE(Data().ChangeRole(3));
    EXPECT_THAT(Tips(), ElementsAre(kUnreadable));
}

TEST_F(SaveRecovery, MissingAndDamagedFilesAreRestoredWherePossible) {
    struct Case {
        std::string name;
        std::vector<std::string> missing, damaged;
        std::vector<std::string> roles, tips, bad;
        std::vector<int> playable = {1, 2};
    };
    const std::vector<std::string> both = {"1 Ann", "2 Ben"}, lost = {"1 cs_save_lost_name", "2 Ben"};
    const Case cases[] = {
        {"nothing", {}, {}, both, {}, {}},
        {"account damaged", {}, {"GameData.dat"}, both, {kCopyUsed}, {"GameData.dat.bad"}},
        {"account and its copy damaged",
         {},
         {"GameData.dat", "GameData.dat.old"},
         both,
         {kRebuilt},
         {"GameData.dat.bad"}},
        {"account gone", {"GameData.dat", "GameData.dat.old"}, {}, both, {kRebuilt}, {}},
        {"account gone, copy there", {"GameData.dat"}, {}, both, {}, {}},
        {"summary damaged", {}, {"UserMinData1.dat"}, both, {kCopyUsed}, {"UserMinData1.dat.bad"}},
        {"summary and its copy damaged",
         {},
         {"UserMinData1.dat", "UserMinData1.dat.old"},
         lost,
         {},
         {"UserMinData1.dat.bad"}},
        {"summary gone", {"UserMinData1.dat", "UserMinData1.dat.old"}, {}, lost, {}, {}},
        {"role gone", {"UserData1.dat", "UserData1.dat.old"}, {}, both, {}, {}, {2}},
        {"role and its copy damaged", {}, {"UserData1.dat", "UserData1.dat.old"}, both, {}, {}, {2}},
        {"all of a role damaged",
         {"UserMinData1.dat.old", "UserData1.dat.old"},
         {"UserMinData1.dat", "UserData1.dat"},
         lost,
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
        Start();
        CreateRole("Ann");
        CreateRole("Ben");
        for (const int id : {1, 2}) {
            ASSERT_TRUE(Data().ChangeRole(id));
            SaveTransaction hold;
            for (int i = 0; i < 2; ++i) {
                SaveData(FastLink::RoleData());
                SaveData(FastLink::RoleMiniData());
                SaveData(FastLink::GameData());
                ASSERT_TRUE(hold.Commit());
            }
        }
        FastLink::GameData().lastPlayed = 1;
        for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());

        for (const auto& file : test.missing) fs::remove(File(file));
        for (const auto& file : test.damaged) Damage(file);
        Start();
        EXPECT_EQ(Names(), test.roles);
        EXPECT_EQ(Tips(), test.tips);
        std::vector<std::string> bad;
        for (const std::string& file : FileNames()) {
            if (file.ends_with(".bad")) bad.push_back(file);
        }
        EXPECT_EQ(bad, test.bad);
        EXPECT_EQ(FastLink::GameData().recordIndex, 2);
        EXPECT_THAT(FastLink::GameData().roleIds, UnorderedElementsAre(1, 2));
        EXPECT_EQ(FastLink::GameData().lastPlayed, Data().roleMinDict.At(0).key);
        for (const int id : {1, 2}) {
            EXPECT_EQ(Data().ChangeRole(id), testing::Value(test.playable, testing::Contains(id))) << id;
        }
        Tips();

        // The files are repaired: the next start finds the same and shows no tip.
        Start();
        EXPECT_EQ(Names(), test.roles);
        EXPECT_THAT(Tips(), ElementsAre());
        EXPECT_EQ(Data().DeleteRoleData(1), test.roles.size() == 2);
    }
}

// Whatever happens to one file, the save before it is still there as a copy.
TEST_F(SaveRecovery, DamagedFileLosesNoGolfer) {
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
            Start();
            CreateRole("Ann");
            CreateRole("Ben");
            ASSERT_TRUE(Data().ChangeRole(1));
            for (int i = 0; i < 2; ++i) {
                SaveData(FastLink::RoleData());
                SaveData(FastLink::RoleMiniData());
                SaveData(FastLink::GameData());
            }
            std::string bytes;
            Files::TheDisk().Read(File(file), bytes);
            damage(bytes);
            Files::TheDisk().Write(File(file), bytes, false);
            Start();
            EXPECT_THAT(Names(), ElementsAre("1 Ann", "2 Ben"));
            EXPECT_TRUE(Data().ChangeRole(1));
            CreateRole("Cay");
            EXPECT_EQ(FastLink::RoleId(), 3);
        }
    }
}

// Uses PowerCutDisk, because the real disk would repair the flipped bits with its checksums.
TEST_F(SaveRecovery, FlippedBitLosesNeitherGolferNorDiamonds) {
    const auto fresh = [] {
        const auto disk = std::make_shared<PowerCutDisk>();
        Files::UseDisk(disk);
        return disk;
    };
    auto disk = fresh();
    Start();
    CreateRole("Ann");
    FastLink::GameData().SetDiamond(680);
    for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());
    const auto saves = disk->Saves();
    const std::string& account = saves.at("GameData.dat");
    for (std::size_t bit = 0; bit < account.size() * 8; ++bit) {
        disk = fresh();
        for (const auto& [name, bytes] : saves) disk->Write(File(name), bytes, false);
        disk->Write(File("GameData.dat.old"), account, false);
        std::string flipped = account;
        flipped[bit / 8] = static_cast<char>(flipped[bit / 8] ^ 1 << bit % 8);
        disk->Write(File("GameData.dat"), flipped, false);
        Start();
        ASSERT_THAT(Names(), ElementsAre("1 Ann")) << bit;
        ASSERT_EQ(FastLink::GameData().Diamond(), 680) << bit;
        ASSERT_TRUE(Data().ChangeRole(1)) << bit;
    }
    Files::UseDisk(nullptr);
}

// Saved twice, so that the copy has no balance either.
TEST_F(SaveRecovery, UnreadableDiamondBalanceLosesNothingElse) {
    Start();
    CreateRole("Ann");
    FastLink::GameData().diamondEncode = "no amount";
    FastLink::GameData().golfShaft.allShaft[1].starCount2 = 7;
    for (int i = 0; i < 2; ++i) SaveData(FastLink::GameData());
    Start();
    EXPECT_EQ(FastLink::GameData().Diamond(), 0);
    EXPECT_EQ(FastLink::GameData().golfShaft.allShaft[1].starCount2, 7);
}

TEST_F(SaveRecovery, PurchasesSurviveDamageToTheFiles) {
    Start();
    CreateRole("Ann");
    {
        SaveTransaction hold;
        FastLink::GameData().SetDiamond(60);
        FastLink::RoleData().goods[900001] = 2;
        SaveData(FastLink::GameData());
        SaveData(FastLink::RoleData());
        ASSERT_TRUE(hold.Commit());
    }
    Damage("GameData.dat");
    Damage("UserData1.dat");
    Start();
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::GameData().Diamond(), 60);
    EXPECT_EQ(FastLink::RoleData().goods[900001], 2);
}

TEST_F(SaveRecovery, ADeletedGolferStaysAway) {
    Start();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    // The deletion of Ben was interrupted: his summary is still there.
    fs::remove(File("UserData2.dat"));
    fs::remove(File("UserData2.dat.old"));
    std::erase(FastLink::GameData().roleIds, 2);
    SaveData(FastLink::GameData());
    Start();
    EXPECT_THAT(Names(), ElementsAre("1 Ann", "3 Cay"));

    // The deletion of Ann can't be written, as on a full disk.
    fs::create_directory(File("commit.new"));
    {
        SaveTransaction hold;
        ASSERT_TRUE(Data().DeleteRoleData(1));
        std::erase(FastLink::GameData().roleIds, 1);
        SaveData(FastLink::GameData());
        hold.CommitOrNotify();
    }
    ASSERT_TRUE(fs::exists(File("UserData1.dat")));
    Start();
    EXPECT_THAT(Names(), ElementsAre("3 Cay"));
    fs::remove(File("commit.new"));
    WritePendingSaves();
    Start();
    EXPECT_THAT(Names(), ElementsAre("3 Cay"));
    EXPECT_FALSE(fs::exists(File("UserData1.dat")));
}

TEST_F(SaveRecovery, AccountThatCannotBeOpenedIsRebuilt) {
    Start();
    CreateRole("Ann");
    fs::remove(File("GameData.dat"));
    fs::remove(File("GameData.dat.old"));
    fs::create_directory(File("GameData.dat"));
    Start();
    EXPECT_THAT(Names(), ElementsAre("1 Ann"));
    EXPECT_THAT(Tips(), ElementsAre(kRebuilt));
    EXPECT_TRUE(fs::is_directory(File("GameData.dat.bad")));
}

TEST_F(SaveRecovery, NewestRoleIsAddedToAnOlderAccountCopy) {
    Start();
    CreateRole("Ann");
    CreateRole("Ben");  // GameData.dat.old knows only Ann
    Damage("GameData.dat");
    Start();
    EXPECT_THAT(Names(), ElementsAre("1 Ann", "2 Ben"));
    EXPECT_EQ(FastLink::GameData().recordIndex, 2);
    Start();
    EXPECT_THAT(Names(), ElementsAre("1 Ann", "2 Ben"));
    CreateRole("Cay");
    EXPECT_EQ(FastLink::RoleId(), 3);
}

TEST_F(SaveRecovery, RebuiltAccountKeepsSlotsAndRetirements) {
    Start();
    for (const char* name : {"Ann", "Ben", "Cay"}) CreateRole(name);
    Data().roleMinDict[2]->isRetire = true;
    SaveData(*Data().roleMinDict[2]);
    fs::remove(File("GameData.dat"));
    fs::remove(File("GameData.dat.old"));
    Start();
    EXPECT_EQ(FastLink::GameData().unlocked, 2);
    EXPECT_EQ(FastLink::GameData().rebirthCount, 1);
    EXPECT_EQ(FastLink::GameData().lastPlayed, 1);
}

TEST_F(SaveRecovery, ARepairedSummaryAgreesWithTheCareer) {
    Start();
    CreateRole("Ann");
    RoleData& role = FastLink::RoleData();
    role.today = Date(2029, 8, 31);
    role.honorData.dataDic[static_cast<int>(ConfHonorEnum::MATCH_B_PLAYER)] = 2;
    role.honorData.dataDic[static_cast<int>(ConfHonorEnum::MATCH_A_PLAYER)] = 1;
    SaveData(role);
    SaveData(FastLink::RoleMiniData());
    Damage("UserMinData1.dat");
    TheAppCallbacks().UpdateAbilitySummary = [](RoleMiniData& summary, const RoleData& role) {
        summary.totalAbilityLevel = role.status;
    };
    Start();
    EXPECT_FALSE(Data().roleMiniData) << "no golfer has been entered yet";
    const RoleMiniData& summary = *Data().roleMinDict[1];
    EXPECT_EQ(summary.name, "Ann");
    EXPECT_EQ(summary.age, 21);
    EXPECT_EQ(summary.totalAbilityLevel, 100);
    EXPECT_EQ(summary.matchId, ConfMatchEnum::Tier_A);
    EXPECT_THAT(summary.honorGetIds, ElementsAre(6, 6, 8));

    Damage("UserMinData1.dat");
    Damage("UserMinData1.dat.old");
    Start();
    EXPECT_EQ(Data().roleMinDict[1]->icon, "portrait_1");
    EXPECT_EQ(Data().roleMinDict[1]->matchId, ConfMatchEnum::Tier_A);
}

TEST_F(SaveRecovery, RoleIdIsTakenFromTheFileName) {
    Start();
    CreateRole("Ann");
    CreateRole("Ben");
    for (const std::string file : {"UserData", "UserMinData"}) {
        fs::copy_file(File(file + "1.dat"), File(file + "2.dat"), fs::copy_options::overwrite_existing);
    }
    Start();
    ASSERT_TRUE(Data().ChangeRole(2));
    EXPECT_EQ(FastLink::RoleId(), 2);
    EXPECT_EQ(FastLink::RoleData().roleId, 2);
}

TEST_F(SaveRecovery, PlayerIsNotifiedOnceOfRepeatedSaveFailures) {
    Start();
    const auto before = fs::file_size(File("GameData.dat"));
    fs::create_directory(File("GameData.dat.new"));  // nothing can be written here
    FastLink::GameData().gameVersion = "1.0.0";
    EXPECT_FALSE(SaveData(FastLink::GameData()));
    EXPECT_FALSE(SaveData(FastLink::GameData()));
    EXPECT_THAT(Tips(), ElementsAre(kWriteFailed));
    {
        SaveTransaction hold;
        SaveData(FastLink::GameData());
        EXPECT_FALSE(hold.Commit());
        EXPECT_THAT(Tips(), ElementsAre()) << "telling the player is up to the caller of Commit";
        hold.CommitOrNotify();
        EXPECT_THAT(Tips(), ElementsAre()) << "the player knows already";
    }
    EXPECT_EQ(fs::file_size(File("GameData.dat")), before);
    fs::remove(File("GameData.dat.new"));
    EXPECT_TRUE(SaveData(FastLink::GameData()));
    EXPECT_EQ(fs::file_size(File("GameData.dat")), before + 5);
    fs::create_directory(File("GameData.dat.new"));
    SaveTransaction hold;
    SaveData(FastLink::GameData());
    hold.CommitOrNotify();
    EXPECT_THAT(Tips(), ElementsAre(kWriteFailed));
}

TEST_F(SaveRecovery, SaveRefusedByAFullDiskIsWrittenLater) {
    const auto money = [this](int role) {
        std::string bytes;
        Files::TheDisk().Read(File("UserData" + std::to_string(role) + ".dat"), bytes);
        RoleData record;
        Decode(bytes, record);
        return record.money;
    };
    Start();
    CreateRole("Ann");
    CreateRole("Ben");
    ASSERT_TRUE(Data().ChangeRole(1));
    fs::create_directory(File("UserData1.dat.new"));  // nothing can be written here
    FastLink::RoleData().money = 7;
    {
        SaveTransaction hold;
        SaveData(FastLink::RoleData());
        SaveData(FastLink::RoleMiniData());
        hold.CommitOrNotify();
    }
    ASSERT_TRUE(Data().ChangeRole(2));
    ASSERT_TRUE(Data().ChangeRole(1));
    EXPECT_EQ(FastLink::RoleData().money, 7) << "entered again while the disk is still full";
    EXPECT_EQ(money(1), 50000);

    fs::remove(File("UserData1.dat.new"));
    WritePendingSaves();
    EXPECT_EQ(money(1), 7);

    // A later save replaces the one that is still waiting.
    fs::create_directory(File("UserData1.dat.new"));
    EXPECT_FALSE(SaveData(FastLink::RoleData()));
    fs::remove(File("UserData1.dat.new"));
    FastLink::RoleData().money = 8;
    EXPECT_TRUE(SaveData(FastLink::RoleData()));
    WritePendingSaves();
    EXPECT_EQ(money(1), 8);
}

TEST_F(SaveRecovery, TransactionWritesAllRecordsOrNone) {
    Start();
    CreateRole("Ann");
    const auto money = [this] {
        std::string bytes;
        Files::TheDisk().Read(File("UserData1.dat"), bytes);
        RoleData role;
        Decode(bytes, role);
        return role.money;
    };
    {
        SaveTransaction hold;
        FastLink::RoleData().money = 5;
        EXPECT_TRUE(SaveData(FastLink::RoleData()));
    }
    EXPECT_EQ(money(), 50000) << "a hold without a commit changes no file";
    {
        SaveTransaction outer;
        {
            SaveTransaction inner;
            EXPECT_TRUE(SaveData(FastLink::RoleData()));
            EXPECT_TRUE(inner.Commit());
        }
        EXPECT_EQ(money(), 50000) << "nothing is written before the outer hold commits";
        FastLink::RoleData().money = 6;
        Data().roleData = nullptr;  // the SaveTransaction must keep the record alive
        EXPECT_TRUE(outer.Commit());
    }
    EXPECT_EQ(money(), 6);
}

TEST_F(SaveRecovery, DeveloperSwitchesStopSavingOnlyWhileTheyAreEnabled) {
    Start();
    DevelopManager& switches = DevelopManager::Instance();
    FastLink::GameData().unlocked = 3;
    const auto saved = [&] {
        EXPECT_TRUE(SaveData(FastLink::GameData()));
        const auto loaded = RecordUtil::LoadData<GameData>("", "GameData");
        return loaded.record->unlocked == 3;
    };
    for (DevelopBool* off : {&switches.dontSaveGameData, &switches.clickDebugNext}) {
        off->value = true;
        EXPECT_FALSE(saved());
        off->value = false;
    }
    switches.dontSaveGameData.value = true;
    switches.allValueEnable.value = false;
    EXPECT_TRUE(saved());
    switches.dontSaveGameData.value = false;
    switches.allValueEnable.value = true;
}
