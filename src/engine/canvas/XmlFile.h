// Reads XML files that people write by hand. Errors name the line.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>

int LineNumberAt(std::string_view text, std::ptrdiff_t offset);  // counts from 1
// Returns "FILE:LINE: what is wrong", or an empty string when all is well.
std::string ReadXmlOrGetError(const std::string& file, pugi::xml_document& document);
