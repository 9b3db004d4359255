// Thrown where a row or a record must exist and does not. The borders (a click, a frame, a step of the career, a
// received message) catch it, log it and go on.
#pragma once

#include <stdexcept>
#include <string>

struct MissingData : std::runtime_error {
    using std::runtime_error::runtime_error;
};
