// Reads XML files that people write by hand. Errors name the line.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>

int LineNumberAt(std::string_view text, std::ptrdiff_t offset);  // counts from 1
// Returns false on an error. `errorMessage` then says "FILE:LINE: what is wrong".
bool ReadXml(const std::string& file, pugi::xml_document& document, std::string& errorMessage);
