// Whatever stops the program, every save file is the old one or the new one, and files that belong together agree.
#include <gtest/gtest.h>

#include <functional>

#include "LogCapture.h"
#include "PowerCutDisk.h"
#include "data/save/SaveFiles.h"

namespace {
using Saves = std::map<std::string, std::string>;

// `save` does its work on whichever disk is installed at the time, so one case can be repeated on
// many new disks.
struct Case {
    std::string name;
    std::function<bool()> save;
    Saves savesAfter;  // the files after `save`
};

// Each text ends in a one-digit save number, which UseNewDisk replaces to create the earlier save.
const Saves kSavesBefore = {
    {"GameData.dat", "account 2"}, {"UserData1.dat", "role 2"}, {"UserMinData1.dat", "summary 2"}};

const std::vector<Case>& Cases() {
    // Applies the changes on top of kSavesBefore. Files that are not named must stay as they were.
    const auto withChanges = [](const Saves& changes) {
        Saves all = kSavesBefore;
        for (const auto& [name, bytes] : changes) all[name] = bytes;
        return all;
    };
    static const std::vector<Case> cases = {
        {"one save", [] { return SaveFiles::Write("/s", "GameData.dat", "account 3"); },
         withChanges({{"GameData.dat", "account 3"}})},
        {"the first save of a file", [] { return SaveFiles::Write("/s", "UserData2.dat", "role"); },
         withChanges({{"UserData2.dat", "role"}})},
        {"a step of the career",
         [] {
             return SaveFiles::WriteAll(
                 "/s", {{"UserData1.dat", "role 3"}, {"UserMinData1.dat", "summary 3"}, {"GameData.dat", "account 3"}});
         },
         {{"GameData.dat", "account 3"}, {"UserData1.dat", "role 3"}, {"UserMinData1.dat", "summary 3"}}},
        {"what changed in one frame",
         [] {
             // Two changes to one file in the same frame: the later "role 3" replaces "role", and
             // only the later one may reach the disk. The journal is written before the files, so
             // that an interrupted write can be completed from it.
             SaveFiles::AddChangesForJournal("/s", {{"UserData1.dat", "role"}, {"GameData.dat", "account 3"}});
             SaveFiles::AddChangesForJournal("/s", {{"UserData1.dat", "role 3"}});
             SaveFiles::WriteJournal("/s");
             return SaveFiles::WritePendingChanges("/s");
         },
         withChanges({{"GameData.dat", "account 3"}, {"UserData1.dat", "role 3"}})},
        {"a new role",
         [] {
             return SaveFiles::WriteAll(
                 "/s", {{"GameData.dat", "account 3"}, {"UserData2.dat", "new role"}, {"UserMinData2.dat", "new"}});
         },
         withChanges({{"GameData.dat", "account 3"}, {"UserData2.dat", "new role"}, {"UserMinData2.dat", "new"}})},
        {"a deletion",
         [] {
             // A name with {} instead of bytes deletes the file, together with the other changes
             // of the same call.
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
    std::shared_ptr<PowerCutDisk> UseNewDisk() {
        auto disk = std::make_shared<PowerCutDisk>();
        Files::UseDisk(disk);
        // The first round writes "account 1" and the second "account 2". The first remains as
        // GameData.dat.old, which a test below relies on.
        for (const std::string number : {"1", "2"}) {
            for (const auto& [name, bytes] : kSavesBefore)
                SaveFiles::Write("/s", name, bytes.substr(0, bytes.size() - 1) + number);
        }
        return disk;
    }

    LogCapture log_;
};
}  // namespace

// Cuts the power before each step of a save, tries each state the disk may be left in, and for
// each of these also cuts the repair at every step. Each round repeats the save on a new disk, as
// the repair changes the files.
TEST_F(SavesFiles, PowerCutLeavesEitherOldOrNewFiles) {
    int cuts = 0;
    for (const Case& test : Cases()) {
        SCOPED_TRACE(test.name);
        bool finished = false;
        for (int step = 0; !finished; ++step) {
            for (std::size_t outcome = 0, outcomes = 1; outcome < outcomes; ++outcome) {
                for (int repairStep = 0, repaired = false; !repaired; ++repairStep) {
                    const auto disk = UseNewDisk();
                    disk->stepsUntilPowerCut = step;
                    try {
                        ASSERT_TRUE(test.save());
                        finished = true;
                    } catch (const PowerCut&) {
                    }
                    // Known only after the cut, so the loop starts with a count of 1 and learns
                    // the real one in its first round. It has to be read before the restart
                    // settles on one outcome.
                    outcomes = disk->OutcomeCount();
                    disk->Restart(outcome);
                    // The power is cut during the repair, too, which then starts again.
                    disk->stepsUntilPowerCut = repairStep;
                    try {
                        SaveFiles::FinishInterruptedSaves("/s");
                        repaired = true;
                    } catch (const PowerCut&) {
                        // For the cut during the repair only the last possible outcome is tried.
                        // The second repair has to cope with what the first one left.
                        disk->Restart(disk->OutcomeCount() - 1);
                        SaveFiles::FinishInterruptedSaves("/s");
                    }
                    disk->stepsUntilPowerCut = -1;
                    ++cuts;
                    const Saves saves = disk->Saves();
                    // The old files are accepted only if the save was interrupted. Once it has
                    // returned, just the new ones will do. A mixture of both fails either way.
                    ASSERT_TRUE(saves == test.savesAfter || (!finished && saves == kSavesBefore))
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
    // Makes sure that the loops really went through many cuts and did not end early.
    EXPECT_GT(cuts, 200);
}

TEST_F(SavesFiles, FullDiskLeavesOldFilesIntact) {
    for (const Case& test : Cases()) {
        SCOPED_TRACE(test.name);
        const auto disk = UseNewDisk();
        const auto files = disk->List("/s");
        disk->isFull = true;
        EXPECT_FALSE(test.save());
        EXPECT_EQ(disk->Saves(), kSavesBefore);
        // Compares all names, including copies and temporary files, which Saves() leaves out.
        EXPECT_EQ(disk->List("/s"), files) << "a useless file takes the last room";
        disk->isFull = false;
        // The same save must succeed once there is room, so the failure may leave nothing behind
        // that blocks it.
        EXPECT_TRUE(test.save());
        EXPECT_EQ(disk->Saves(), test.savesAfter);
    }
}

TEST_F(SavesFiles, DamagedFileNeverReplacesTheIntactCopy) {
    const auto disk = UseNewDisk();
    disk->Write("/s/GameData.dat", "noise", true);
    SaveFiles::MarkDamaged("/s", "GameData.dat");
    ASSERT_TRUE(SaveFiles::Write("/s", "GameData.dat", "account 3"));
    std::string bytes;
    disk->Read("/s/GameData.dat.bad", bytes);
    EXPECT_EQ(bytes, "noise");
    disk->Read("/s/GameData.dat.old", bytes);
    // Normally the previous file becomes the copy. The damaged one went to .bad instead, so the
    // copy is still the first save and not "noise".
    EXPECT_EQ(bytes, "account 1");
    ASSERT_TRUE(SaveFiles::Write("/s", "GameData.dat", "account 4"));
    disk->Read("/s/GameData.dat.old", bytes);
    // The file is intact again, so the next save keeps it as the copy as usual.
    EXPECT_EQ(bytes, "account 3");
}
