// View data of RetireUI: the golfer's farewell and the highlights of the career.
#pragma once

#include <string>
#include <vector>

struct RetireData {
    std::vector<std::string> speech;  // one entry per line
    std::string highlights;           // first seasons, titles, honours; a paragraph each
};
RetireData CollectRetireData();  // for the current golfer
