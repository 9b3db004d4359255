// What is said when a career is over.
#pragma once

#include <string>
#include <vector>

struct RetireData {
    std::vector<std::string> speech;  // line by line
    std::string highlights;           // first seasons, titles, honours; a paragraph each
};
RetireData MakeRetireData();  // of the golfer who plays
