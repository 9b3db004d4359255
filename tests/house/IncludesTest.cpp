// Checks the #include lines in src/ against CMakeLists.txt: a room (a folder with its own library) may only use headers
// of the rooms that it links, directly or through others. Also checks that no folder links one above it, and that each
// screen has a header of its name.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <set>
#include <sstream>
#include <string>
#include <vector>

namespace fs = std::filesystem;

namespace {
// Turns each line of rooms.txt, written as room:link;link, into a set of direct links. For
// example, "ui:core;data" becomes ui with {core, data}.
std::map<std::string, std::set<std::string>> ReadRooms() {
    std::map<std::string, std::set<std::string>> links;
    std::ifstream file(std::string(BUILD_FOLDER) + "/rooms.txt");
    for (std::string line; std::getline(file, line);) {
        const auto colon = line.find(':');
        std::string names = line.substr(colon + 1);
        for (char& c : names) c = c == ';' ? ' ' : c;
        std::istringstream words(names);
        // Creates the entry even if no names follow, so a room without links still counts as
        // known.
        auto& room = links[line.substr(0, colon)];
        for (std::string word; words >> word;) room.insert(word);
    }
    return links;
}

// Collects all rooms that can be reached over any number of links. The room itself is included,
// which lets its files use each other's headers.
std::set<std::string> Reachable(const std::map<std::string, std::set<std::string>>& links, const std::string& room) {
    std::set<std::string> seen;
    std::function<void(const std::string&)> visit = [&](const std::string& name) {
        // Stops at a name already visited; without this, two rooms that link each other would
        // recurse forever.
        if (!seen.insert(name).second) return;
        if (auto found = links.find(name); found != links.end()) {
            for (const auto& next : found->second) visit(next);
        }
    };
    visit(room);
    return seen;
}
}  // namespace

TEST(House, IncludesPointOnlyToLinkedRooms) {
    const auto links = ReadRooms();
    ASSERT_FALSE(links.empty());
    for (const auto& entry : fs::recursive_directory_iterator("src")) {
        const auto extension = entry.path().extension();
        if (extension != ".h" && extension != ".cpp") continue;
        // The room is the folder's path below src with forward slashes: src/engine/sdl/Platform.h
        // belongs to engine/sdl.
        const std::string room = fs::relative(entry.path().parent_path(), "src").generic_string();
        if (room == "app") continue;  // the program itself links every room
        ASSERT_TRUE(links.contains(room)) << entry.path() << " belongs to no room: add one to CMakeLists.txt";
        const auto allowed = Reachable(links, room);
        std::ifstream file(entry.path());
        int number = 0;
        for (std::string line; std::getline(file, line);) {
            ++number;
            if (!line.starts_with("#include ")) continue;
            if (line.find("<SDL") != std::string::npos) {
                EXPECT_EQ(room, "engine/sdl") << entry.path() << ":" << number << " includes SDL";
            }
            // "#include " has nine characters, so index 9 holds the opening quote or bracket.
            // Headers in angle brackets, apart from SDL's above, are not checked.
            if (line[9] != '"') continue;
            // For #include "core/Text.h" the closing quote is at 21, so 21 - 10 = 11 characters
            // are taken, and the target is core. Headers therefore have to be named by their path
            // from src.
            const std::string header = line.substr(10, line.find('"', 10) - 10);
            const std::string target = fs::path(header).parent_path().generic_string();
            EXPECT_TRUE(allowed.contains(target))
                << entry.path().string() << ":" << number << ": " << room << " does not link " << target;
        }
    }
}

TEST(House, EachTopFolderStandsOnThoseBeforeItOnly) {
    const std::vector<std::string> order = {"engine", "core", "data",   "protocol", "services", "facade",  "ui",
                                            "shop",   "net",  "league", "server",   "career",   "devtools"};
    // Gives the position of a room's top folder: engine/sdl counts as engine, which is 0. An
    // unlisted folder gets the size of the list, 13, and so fails the check below.
    const auto floor = [&](const std::string& room) {
        return std::find(order.begin(), order.end(), room.substr(0, room.find('/'))) - order.begin();
    };
    for (const auto& [room, links] : ReadRooms()) {
        EXPECT_LT(floor(room), std::ssize(order)) << room << " has no place in the order";
        for (const auto& link : links) {
            // Equal floors are allowed, so rooms of one top folder may link each other.
            EXPECT_LE(floor(link), floor(room)) << room << " links " << link;
            // The order alone would let career and devtools link the server, as they come after
            // it.
            EXPECT_TRUE(room.starts_with("server") || !link.starts_with("server"))
                << room << " links " << link << ", but players may use other servers";
        }
    }
}

// Compares file names without folder or extension, so a screen's header may be anywhere in src.
TEST(House, AScreenIsFoundByItsName) {
    std::set<std::string> headers;
    for (const auto& entry : fs::recursive_directory_iterator("src")) {
        if (entry.path().extension() == ".h") headers.insert(entry.path().stem().string());
    }
    for (const auto& entry : fs::directory_iterator("assets/Panels")) {
        const std::string screen = entry.path().stem().string();
        // The gallery's pages share one file, and so do the screens of the built-in store and videos.
        if (screen.starts_with("Gallery") || screen.starts_with("Local")) continue;
        EXPECT_TRUE(headers.contains(screen)) << screen << " has no file of its name";
    }
}
