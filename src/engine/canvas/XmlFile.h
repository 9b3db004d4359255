// Files that people write by hand: what is wrong with one is told with its line.
#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>

int LineAt(std::string_view text, std::ptrdiff_t offset);  // counts from 1
// Blank, or "FILE:LINE: what is wrong".
std::string ReadXml(const std::string& file, pugi::xml_document& document);
