// Generates the tables, their texts and the maps of the league's holes, as the game reads them.
#pragma once

#include <map>
#include <string>
#include <vector>

struct GeneratedFiles {
    std::map<std::string, std::string> files;  // contents, by path below the project's folder
    std::vector<std::string> errors;  // each names the place in the sources; if there are any, don't write the files
};

// Makes all tables, the table texts of I18N.csv and the maps, in memory. `root` is the project's folder.
GeneratedFiles GenerateTables(const std::string& root);

// The key of a table's text, such as "cs_honor_5_name". `ids` is the row's key, its parts joined by "_".
std::string TextKeyOf(const std::string& table, const std::string& ids, const std::string& column);
