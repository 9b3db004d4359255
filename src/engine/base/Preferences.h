// Small values by key that outlive the program. Safe from any thread; written at the end of a frame that changed one.
#pragma once

#include <string>

namespace Preferences {
int GetInt(const std::string& key, int otherwise = 0);  // a text under the key gives `otherwise`
std::string GetText(const std::string& key, const std::string& otherwise = "");
void SetInt(const std::string& key, int value);
void SetText(const std::string& key, const std::string& value);
bool Has(const std::string& key);
void Delete(const std::string& key);
void Flush();   // writes if anything changed, through the DiskQueue
void Reload();  // forgets all and reads the file of the present data folder
}  // namespace Preferences
