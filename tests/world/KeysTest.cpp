// Every text that code or a template asks for by key has a line in the translation table.
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "engine/base/Files.h"

namespace {
TEST(World, HasATextForEachKeyInTheCode) {
    const std::string table = Files::Read("assets/Config/I18N/I18N.csv").value_or("");
    const std::regex comment("//[^\n]*");
    const std::regex key("\"(cs_[a-zA-Z0-9_]+)\"");
    for (const char* folder : {"src", "assets"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            const auto ending = entry.path().extension();
            if (ending != ".cpp" && ending != ".h" && ending != ".xml") continue;
            std::string text = Files::Read(entry.path().string()).value_or("");
            if (ending != ".xml") text = std::regex_replace(text, comment, "");
            for (std::sregex_iterator it(text.begin(), text.end(), key), end; it != end; ++it) {
                const std::string name = (*it)[1];
                if (name.ends_with('_')) continue;  // the start of a key that is put together
                EXPECT_NE(table.find("\n" + name + ","), table.npos) << entry.path().string() << " asks for " << name;
            }
        }
    }
}
}  // namespace
