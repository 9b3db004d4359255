// Collects what is logged while it exists, for tests. Meanwhile the terminal shows only warnings and errors.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

class LogLines {
public:
    LogLines() {
        Log::Clear();
        Log::SetQuiet(true);
    }
    ~LogLines() { Log::SetQuiet(false); }

    // Returns and clears what was logged since the last call: by default only warnings and errors. Of more than 1,000
    // lines, the first ones are lost.
    std::vector<std::string> Take(LogLevel least = LogLevel::Warning) {
        std::vector<std::string> texts;
        for (const LogLine& line : Log::Lines()) {
            if (line.level >= least) texts.push_back(line.text);
        }
        Log::Clear();
        return texts;
    }
};
