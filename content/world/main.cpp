// generate_tables FOLDER writes the tables, their texts and the maps of the league's holes into the project's folder.
// If there is a mistake in the sources, it writes nothing.
#include <cstdio>

#include "Generate.h"
#include "engine/base/Files.h"

int main(int argc, char** argv) {
    const std::string root = argc > 1 ? argv[1] : ".";
    const GeneratedFiles generated = GenerateTables(root);
    for (const std::string& error : generated.errors) std::fprintf(stderr, "%s\n", error.c_str());
    if (!generated.errors.empty()) return 1;
    int changed = 0;
    for (const auto& [path, text] : generated.files) {
        const std::string file = root + "/" + path;
        if (Files::Read(file) == text) continue;
        Files::TheDisk().MakeFolder(file.substr(0, file.rfind('/')));
        if (!Files::Replace(file, text)) {
            std::fprintf(stderr, "%s: cannot be written\n", file.c_str());
            return 1;
        }
        ++changed;
    }
    std::printf("%zu files, %d changed\n", generated.files.size(), changed);
    return 0;
}
