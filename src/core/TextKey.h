// A translated table cell. It stores a key and looks up the text in the current language at each read, on any thread.
#pragma once

#include <string>
#include <utility>

class TextKey {
public:
    TextKey() = default;
    explicit TextKey(std::string key) : key_(std::move(key)) {}

    std::string Text() const;
    operator std::string() const { return Text(); }
    const std::string& Key() const { return key_; }

private:
    std::string key_;
};
