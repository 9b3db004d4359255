// Collects what is logged while it exists, for tests. Meanwhile the terminal shows only warnings and errors.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Log.h"

class LogCapture {
public:
    LogCapture() {
        Log::Clear();
        Log::SetQuiet(true);
    }
    ~LogCapture() { Log::SetQuiet(false); }

    // Returns and clears what was logged since the last call: by default the first 100 warnings and errors, otherwise
    // whatever has this level or a higher one among the last 1,000 lines.
    std::vector<std::string> TakeLines(LogLevel minLevel = LogLevel::Warning) {
        std::vector<std::string> texts;
        if (minLevel == LogLevel::Warning) {
            texts = Log::WarningsAndErrors();
        } else {
            for (const LogLine& line : Log::Lines()) {
                if (line.level >= minLevel) texts.push_back(line.text);
            }
        }
        Log::Clear();
        return texts;
    }
};
