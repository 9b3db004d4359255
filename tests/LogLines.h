// Collects what is logged while it exists, for tests. The terminal stays quiet meanwhile.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

class LogLines {
public:
    LogLines() {
        Log::Clear();
        Log::Quiet(true);
    }
    ~LogLines() { Log::Quiet(false); }

    // Returns what was logged since the last call: by default only warnings and errors.
    std::vector<std::string> Take(LogLevel least = LogLevel::Warning) {
        std::vector<std::string> texts;
        for (const LogLine& line : Log::Lines()) {
            if (line.level >= least) texts.push_back(line.text);
        }
        Log::Clear();
        return texts;
    }
};
