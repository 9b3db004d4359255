// Writes what the world is made of as the files that the game reads.
#pragma once

#include <map>
#include <string>
#include <vector>

struct Generated {
    std::map<std::string, std::string> files;  // path below the project's folder, and its whole text
    std::vector<std::string> faults;           // with file, line and column; the files are not to be written then
};

// Makes all tables and the table texts of I18N.csv, in memory. `root` is the project's folder.
Generated Generate(const std::string& root);

// "cs_honor_5_name": the key of a table's text. `ids` are the parts of the row's key.
std::string TextKeyOf(const std::string& table, const std::string& ids, const std::string& column);
