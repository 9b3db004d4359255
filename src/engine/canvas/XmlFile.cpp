/*
 * Parses a file with pugixml and finds the line of an error by counting the line breaks before its
 * offset.
 */
#include "engine/canvas/XmlFile.h"

#include <algorithm>

#include "engine/base/Files.h"

int LineNumberAt(std::string_view text, std::ptrdiff_t offset) {
    const auto end = std::clamp<std::ptrdiff_t>(offset, 0, static_cast<std::ptrdiff_t>(text.size()));
    return 1 + static_cast<int>(std::count(text.begin(), text.begin() + end, '\n'));
}

bool ReadXml(const std::string& file, pugi::xml_document& document, std::string& errorMessage) {
    // A file that cannot be read counts as empty, which pugixml reports as an error.
    const std::string text = Files::Read(file).value_or("");
    const auto read = document.load_buffer(text.data(), text.size());
    if (!read) errorMessage = file + ":" + std::to_string(LineNumberAt(text, read.offset)) + ": " + read.description();
    return bool(read);
}
