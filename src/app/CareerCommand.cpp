// ./play --career FILE: plays careers without a window, by the commands in a text file. "-" reads the standard input.
#include <fmt/format.h>

#include <fstream>
#include <random>

#include "app/Careers.h"
#include "app/Commands.h"
#include "career/console/Console.h"
#include "core/i18nManager.h"
#include "data/save/SaveData.h"

// Pending saves are written even when a command failed, so the outcome of the run is kept aside
// until they are on disk.
int RunCareerCommands(const Arguments& arguments) {
    const std::string name = arguments.Value("--career").value_or("");
    std::ifstream file;
    std::istream* const lines = OpenFileOrStandardInput(name, file);
    if (!lines) return 1;
    const auto givenSeed = arguments.Number("--seed");
    // Without --seed a number below a million is drawn and printed, so the run can be repeated by
    // passing it back.
    const std::uint64_t seed = givenSeed.value_or(std::random_device{}() % 1'000'000);
    if (!givenSeed) fmt::print("seed {}\n", seed);
    // Read before the folder is opened, since an unknown language ends the program right here.
    const auto language = arguments.Language();
    const CareerFolder folder(arguments.Value("--data"));
    if (!StartGameWithoutWindow(folder.Path(), seed)) {
        return Fail(fmt::format("The data folder {} is in use by another game, or cannot be written.", folder.Path()));
    }
    // Has to follow StartGameWithoutWindow, which sets up the texts itself.
    if (language) i18nManager::SetLanguageType(*language);
    Console console([](const std::string& line) { fmt::print("{}\n", line); });
    const bool succeeded = console.Run(*lines, name);
    if (!WritePendingSaves()) return Fail("The careers cannot be saved in " + folder.Path() + ". Is the disk full?");
    return succeeded ? 0 : 1;
}
