// Saving and loading a full career, compared with copying its bytes and with writing them to disk.
#include <cstring>
#include <filesystem>

#include "Memory.h"
#include "Ratio.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/MessagePack.h"
#include "data/save/RecordUtil.h"
#include "data/save/Role.h"
#include "data/save/SampleRole.h"
#include "data/save/SaveData.h"
#include "data/save/SaveFormat.h"
#include "engine/base/DiskQueue.h"
#include "engine/base/Files.h"

namespace {
// Walks through all values without recursion: of an array or a map only the header is read, so its
// elements come up next as values of their own. The array [1, 2.5, "a"] gives 2. Numbers used as
// map keys count as well.
std::size_t CountNumbers(std::string_view bytes) {
    std::size_t offset = 0, numbers = 0;
    for (MessagePackReader in(bytes, offset);;) {
        switch (in.NextKind()) {
            case MessagePackReader::Kind::End: return numbers;
            case MessagePackReader::Kind::Array: in.ReadArrayHeader(); break;
            case MessagePackReader::Kind::Map: in.ReadMapHeader(); break;
            case MessagePackReader::Kind::Integer:
            case MessagePackReader::Kind::Float:
            // A number is counted and then skipped like any other value, since looking at its kind
            // does not move the reader past it.
            case MessagePackReader::Kind::Double: ++numbers; [[fallthrough]];
            default: in.Skip();
        }
    }
}
}  // namespace

int main() {
    const std::string folder = std::filesystem::absolute("build/bench_saves");
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Files::SetDataFolder(folder);
    DataManager& data = DataManager::Instance();
    data.gameData = MakeSampleAccount();
    data.AddRoleData(MakeSampleRoleSummary(), MakeSampleRole());

    const std::string bytes = Encode(*data.roleData), summary = Encode(*data.roleMiniData),
                      account = Encode(*data.gameData);
    std::string copy(bytes.size(), '\0');
    const auto copyBytes = [&] {
        std::memcpy(copy.data(), bytes.data(), bytes.size());
        // Tells the compiler that the copied bytes may be read here. Without it, the copy could be
        // optimized away and the yardstick would be close to zero.
        asm volatile("" ::"r"(copy.data()) : "memory");
    };
    const auto write = [&](const std::string& name, const std::string& text) {
        Files::TheDisk().Write(folder + "/" + name, text, true);
    };

    bool good = CompareTimes("encode", [&] { Encode(*data.roleData); }, "copy of the bytes", copyBytes, 500);
    good &= CompareTimes(
        "read and build the record",
        [&] {
            // A new role for each call, so that building and destroying the whole record is part
            // of the time.
            RoleData role;
            Decode(bytes, role);
        },
        "copy of the bytes", copyBytes, 1500);
    // A save syncs twice, the file and its folder; the yardstick syncs only the file.
    good &= CompareTimes(
        "one save", [&] { SaveData(*data.roleData); }, "encode, write and sync",
        [&] { write("a", Encode(*data.roleData)); }, 2.5, &SteadySeconds);
    good &= CompareTimes(
        "commit of all three records",
        [&] {
            // The three saves are collected in one transaction and committed together, so this is
            // compared with three separate writes of bytes that are already encoded.
            SaveTransaction transaction;
            SaveData(*data.roleData);
            SaveData(*data.roleMiniData);
            SaveData(*data.gameData);
            transaction.CommitOrRetryLater();
        },
        "write and sync the three",
        [&] {
            write("a", bytes);
            write("b", summary);
            write("c", account);
        },
        4, &SteadySeconds);
    DiskQueue::StartThread();
    // Deals with saves that may still be waiting from the comparisons above, so that they don't
    // count toward the first measured frame.
    WriteSavesOfThisFrame();
    good &= CompareTimes(
        "a frame that saves three times",
        [&] {
            for (int i = 0; i < 3; ++i) SaveData(*data.gameData);
            WriteSavesOfThisFrame();
        },
        // The ratio would be 5 if the frame waited for the disk.
        "write and sync", [&] { write("a", account); }, 1.5, &SteadySeconds);
    // Lets the queued writes finish, so that they neither change the memory counters read next nor
    // touch the folder while it is removed.
    DiskQueue::Wait();

    const std::size_t before = Memory::heldBytes;
    // Lowers the recorded peak to what is held now. If 10 MB are held and the peak while loading
    // is 14 MB, the load is charged with 4 MB.
    Memory::maxHeldBytes = before;
    RecordUtil::LoadData<RoleData>("", "UserData1");
    const auto size = static_cast<double>(bytes.size());
    good &= CheckRatio("most memory while reading", static_cast<double>(Memory::maxHeldBytes - before), "B",
                       "size of the file", size, 25);
    // The file's size includes its texts and headers, yet must stay within 0.6 of the numbers
    // alone at 4 bytes each: with 1,000 numbers, 2,400 bytes.
    good &= CheckRatio("file", size, "B", "its numbers as 4 bytes each", 4.0 * static_cast<double>(CountNumbers(bytes)),
                       0.6);
    std::filesystem::remove_all(folder);
    return good ? 0 : 1;
}
