// Checks the #include lines in src/ against CMakeLists.txt: a module (a folder with its own library) may only use
// headers of the modules that it links, directly or through others. Also checks that no folder links one above it, and
// that each screen has a header of its name.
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
// Reads the module graph that the build writes to modules.txt, and compares it with the folders
// and #include lines in src/. One test follows the links of each module to find the headers it may
// use, another checks the direct links against a fixed order of folders, and the last needs no
// graph, only the names of files. The paths are relative, so the tests must run in the project's
// main folder.
std::map<std::string, std::set<std::string>> ReadModules() {
    std::map<std::string, std::set<std::string>> links;
    std::ifstream file(std::string(BUILD_FOLDER) + "/modules.txt");
    for (std::string line; std::getline(file, line);) {
        const auto colon = line.find(':');
        std::string names = line.substr(colon + 1);
        for (char& c : names) c = c == ';' ? ' ' : c;
        std::istringstream words(names);
        // Creates the entry even if no names follow the colon, so a module without links still
        // counts as known. "ui:core;data" gives ui the links core and data.
        auto& module = links[line.substr(0, colon)];
        for (std::string word; words >> word;) module.insert(word);
    }
    return links;
}

std::set<std::string> LinkedModules(const std::map<std::string, std::set<std::string>>& links,
                                    const std::string& module) {
    std::set<std::string> reached;
    std::function<void(const std::string&)> visit = [&](const std::string& name) {
        // Stops at a module that was already reached, so shared links are followed once and a
        // cycle ends. The starting module is inserted as well, which lets it include its own
        // headers.
        if (!reached.insert(name).second) return;
        // A linked name without a line of its own stays in the result but leads no further.
        if (auto found = links.find(name); found != links.end()) {
            for (const auto& next : found->second) visit(next);
        }
    };
    visit(module);
    return reached;
}
}  // namespace

TEST(Project, ModulesIncludeOnlyLinkedModules) {
    const auto links = ReadModules();
    // A missing modules.txt also ends up here, because reading it just gives an empty map.
    ASSERT_FALSE(links.empty());
    for (const auto& entry : fs::recursive_directory_iterator("src")) {
        const auto extension = entry.path().extension();
        if (extension != ".h" && extension != ".cpp") continue;
        // For src/ui/common/IconUtil.h this is "ui/common", with forward slashes on every
        // platform, as in the #include lines.
        const std::string module = fs::relative(entry.path().parent_path(), "src").generic_string();
        if (module == "app") continue;  // the program itself links every module
        ASSERT_TRUE(links.contains(module)) << entry.path() << " belongs to no module: add one to CMakeLists.txt";
        const auto allowed = LinkedModules(links, module);
        std::ifstream file(entry.path());
        int number = 0;
        for (std::string line; std::getline(file, line);) {
            ++number;
            if (!line.starts_with("#include ")) continue;
            if (line.find("<SDL") != std::string::npos) {
                EXPECT_EQ(module, "engine/sdl") << entry.path() << ":" << number << " includes SDL";
            }
            // "#include " has nine characters, so index 9 is the opening quote or bracket. If the
            // line ends there, the string gives a null character, and the line is skipped.
            if (line[9] != '"') continue;
            const std::string header = line.substr(10, line.find('"', 10) - 10);
            // "core/Text.h" gives "core". A header named without its folder gives an empty target,
            // so even neighbours in a folder include each other by the path from src/.
            const std::string target = fs::path(header).parent_path().generic_string();
            EXPECT_TRUE(allowed.contains(target))
                << entry.path().string() << ":" << number << ": " << module << " does not link " << target;
        }
    }
}

TEST(Project, FoldersLinkOnlyLowerLayers) {
    const std::vector<std::string> layers = {"engine", "core", "data",   "protocol", "services", "facade",  "ui",
                                             "shop",   "net",  "league", "server",   "career",   "devtools"};
    const auto layerOf = [&](const std::string& module) {
        // Only the part before the first slash counts: "engine/sdl" is in layer 0 and "ui/common"
        // in layer 6. An unlisted folder gets the size of the list, one more than the last layer.
        return std::find(layers.begin(), layers.end(), module.substr(0, module.find('/'))) - layers.begin();
    };
    for (const auto& [module, links] : ReadModules()) {
        EXPECT_LT(layerOf(module), std::ssize(layers)) << module << " has no place in the order";
        for (const auto& link : links) {
            // Equal layers are allowed, so modules under the same top folder may link each other.
            EXPECT_LE(layerOf(link), layerOf(module)) << module << " links " << link;
            // The order alone would let career and devtools link the server, as they come after
            // it. "services" does not start with "server" and is not affected.
            EXPECT_TRUE(module.starts_with("server") || !link.starts_with("server"))
                << module << " links " << link << ", but players may use other servers";
        }
    }
}

TEST(Project, EachScreenHasAHeaderOfItsName) {
    std::set<std::string> headers;
    // Headers count in whichever folder of src/ they are; only the name without the extension is
    // compared.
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
