// Collects what is logged while it exists, for tests. Meanwhile nothing is printed to the terminal.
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

    // Returns the lines that were logged since the last call: by default only warnings and errors.
    std::vector<std::string> Take(LogLevel least = LogLevel::Warning) {
        std::vector<std::string> texts;
        for (const LogLine& line : Log::Lines()) {
            if (line.level >= least) texts.push_back(line.text);
        }
        Log::Clear();
        return texts;
    }
};
