// What was logged since this was made, for tests: warnings and errors, or all lines. Keeps the terminal quiet
// meanwhile.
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

    // And forgets them.
    std::vector<std::string> Take(LogLevel least = LogLevel::Warning) {
        std::vector<std::string> texts;
        for (const LogLine& line : Log::Lines()) {
            if (line.level >= least) texts.push_back(line.text);
        }
        Log::Clear();
        return texts;
    }
};
