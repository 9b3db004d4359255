// A translated table cell: holds the key and gives the text of the present language at each read, on any thread.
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
