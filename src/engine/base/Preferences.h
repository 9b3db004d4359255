// Small values by key, saved to disk. Any thread may use them. Changes are written at the end of the frame.
#pragma once

#include <string>

namespace Preferences {
int GetInt(const std::string& key, int defaultValue = 0);  // returns `defaultValue` when the key has no number
std::string GetText(const std::string& key, const std::string& defaultValue = "");
void SetInt(const std::string& key, int value);
void SetText(const std::string& key, const std::string& value);
bool Has(const std::string& key);
void Delete(const std::string& key);
void Flush();   // writes if anything changed, through the DiskQueue
void Reload();  // drops all values and reads the file in the current data folder
}  // namespace Preferences
