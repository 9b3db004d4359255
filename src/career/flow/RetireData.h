// View data of RetireUI: the golfer's farewell and the highlights of the career.
#pragma once

#include <string>
#include <vector>

struct RetireData {
    std::vector<std::string> speech;  // line by line
    std::string highlights;           // first seasons, titles, honours; a paragraph each
};
RetireData MakeRetireData();  // of the current golfer
