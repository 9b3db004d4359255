// Whatever stops the program, every save file is the old one or the new one, and files that belong together agree.
#include <gtest/gtest.h>

#include <functional>

#include "LogLines.h"
#include "PowerCutDisk.h"
#include "data/save/SaveFiles.h"

namespace {
using Saves = std::map<std::string, std::string>;

struct Case {
    std::string name;
    std::function<bool()> work;
    Saves after;  // the files after `work`
};

const Saves kBefore = {{"GameData.dat", "account 2"}, {"UserData1.dat", "role 2"}, {"UserMinData1.dat", "summary 2"}};

const std::vector<Case>& Cases() {
    const auto with = [](const Saves& changes) {
        Saves all = kBefore;
        for (const auto& [name, bytes] : changes) all[name] = bytes;
        return all;
    };
    static const std::vector<Case> cases = {
        {"one save", [] { return SaveFiles::Write("/s", "GameData.dat", "account 3"); },
         with({{"GameData.dat", "account 3"}})},
        {"the first save of a file", [] { return SaveFiles::Write("/s", "UserData2.dat", "role"); },
         with({{"UserData2.dat", "role"}})},
        {"a step of the career",
         [] {
             return SaveFiles::WriteAll(
                 "/s", {{"UserData1.dat", "role 3"}, {"UserMinData1.dat", "summary 3"}, {"GameData.dat", "account 3"}});
         },
         {{"GameData.dat", "account 3"}, {"UserData1.dat", "role 3"}, {"UserMinData1.dat", "summary 3"}}},
        {"what changed in one frame",
         [] {
             SaveFiles::AddPendingChanges("/s", {{"UserData1.dat", "role"}, {"GameData.dat", "account 3"}}, true);
             SaveFiles::AddPendingChanges("/s", {{"UserData1.dat", "role 3"}}, true);
             SaveFiles::WriteJournal("/s");
             return SaveFiles::WritePendingChanges("/s");
         },
         with({{"GameData.dat", "account 3"}, {"UserData1.dat", "role 3"}})},
        {"a new role",
         [] {
             return SaveFiles::WriteAll(
                 "/s", {{"GameData.dat", "account 3"}, {"UserData2.dat", "new role"}, {"UserMinData2.dat", "new"}});
         },
         with({{"GameData.dat", "account 3"}, {"UserData2.dat", "new role"}, {"UserMinData2.dat", "new"}})},
        {"a deletion",
         [] {
             return SaveFiles::WriteAll(
                 "/s", {{"UserData1.dat", {}}, {"UserMinData1.dat", {}}, {"GameData.dat", "account 3"}});
         },
         {{"GameData.dat", "account 3"}}},
    };
    return cases;
}

class SavesFiles : public testing::Test {
protected:
    ~SavesFiles() override { Files::UseDisk(nullptr); }

    // A disk on which each file was saved twice.
    std::shared_ptr<PowerCutDisk> NewDisk() {
        auto disk = std::make_shared<PowerCutDisk>();
        Files::UseDisk(disk);
        for (const std::string number : {"1", "2"}) {
            for (const auto& [name, bytes] : kBefore)
                SaveFiles::Write("/s", name, bytes.substr(0, bytes.size() - 1) + number);
        }
        return disk;
    }

    LogLines log_;
};
}  // namespace

TEST_F(SavesFiles, PowerCutLeavesEitherOldOrNewFiles) {
    int cuts = 0;
    for (const Case& test : Cases()) {
        SCOPED_TRACE(test.name);
        bool finished = false;
        for (int step = 0; !finished; ++step) {
            for (std::size_t outcome = 0, outcomes = 1; outcome < outcomes; ++outcome) {
                for (int repairStep = 0, repaired = false; !repaired; ++repairStep) {
                    const auto disk = NewDisk();
                    disk->stepsLeft = step;
                    try {
                        ASSERT_TRUE(test.work());
                        finished = true;
                    } catch (const PowerCut&) {
                    }
                    outcomes = disk->Outcomes();
                    disk->Restart(outcome);
                    // The power is cut during the repair, too, which then starts again.
                    disk->stepsLeft = repairStep;
                    try {
                        SaveFiles::FinishInterruptedSaves("/s");
                        repaired = true;
                    } catch (const PowerCut&) {
                        disk->Restart(disk->Outcomes() - 1);
                        SaveFiles::FinishInterruptedSaves("/s");
                    }
                    disk->stepsLeft = -1;
                    ++cuts;
                    const Saves saves = disk->Saves();
                    ASSERT_TRUE(saves == test.after || (!finished && saves == kBefore))
                        << "cut before step " << step << ", outcome " << outcome << ", repair cut before step "
                        << repairStep << "\n"
                        << testing::PrintToString(saves);
                    // The next save must work.
                    ASSERT_TRUE(SaveFiles::Write("/s", "GameData.dat", "account 4"));
                    ASSERT_EQ(disk->Saves()["GameData.dat"], "account 4");
                }
            }
        }
    }
    EXPECT_GT(cuts, 200);
}

TEST_F(SavesFiles, FullDiskLeavesTheOldFilesWhole) {
    for (const Case& test : Cases()) {
        SCOPED_TRACE(test.name);
        const auto disk = NewDisk();
        disk->full = true;
        EXPECT_FALSE(test.work());
        EXPECT_EQ(disk->Saves(), kBefore);
        disk->full = false;
        EXPECT_TRUE(test.work());
        EXPECT_EQ(disk->Saves(), test.after);
    }
}

TEST_F(SavesFiles, DamagedFileNeverReplacesTheIntactCopy) {
    const auto disk = NewDisk();
    disk->Write("/s/GameData.dat", "noise", true);
    SaveFiles::SetDamaged("/s", "GameData.dat");
    ASSERT_TRUE(SaveFiles::Write("/s", "GameData.dat", "account 3"));
    std::string bytes;
    disk->Read("/s/GameData.dat.bad", bytes);
    EXPECT_EQ(bytes, "noise");
    disk->Read("/s/GameData.dat.old", bytes);
    EXPECT_EQ(bytes, "account 1");
    ASSERT_TRUE(SaveFiles::Write("/s", "GameData.dat", "account 4"));
    disk->Read("/s/GameData.dat.old", bytes);
    EXPECT_EQ(bytes, "account 3");
}
