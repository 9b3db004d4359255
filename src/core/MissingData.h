// Thrown when a table row or save record that must exist is missing. The code around each click, frame, career step and
// received message catches it, logs it and goes on.
#pragma once

#include <stdexcept>
#include <string>

struct MissingDataError : std::runtime_error {
    using std::runtime_error::runtime_error;
};
