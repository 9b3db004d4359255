// A career played from a text file, without a window: one order a line, "#" begins a comment. Each order is a call or
// two on the career facade; what it answers, the tips and every count that changed are printed.
//     role Ann BALANCED
//     grant 1:2:50
//     expect diamonds 0 -> 50
//
// A new word is a row in the table of its file (EconomyWords.cpp, ...), which Console.cpp puts together.
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <istream>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "core/Format.h"
#include "engine/base/NamedEnum.h"

class ItemData;

// An order that cannot be understood; the text says what is allowed. Ends the run with the number of its line.
struct BadOrder : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The words behind an order's first.
class OrderWords {
public:
    explicit OrderWords(std::vector<std::string> words) : words_(std::move(words)) {}

    std::size_t Count() const { return words_.size(); }
    // These throw BadOrder when the word is missing or of the wrong kind.
    const std::string& Text(std::size_t index) const;
    int Number(std::size_t index) const;
    int Number(std::size_t index, int otherwise) const { return index < Count() ? Number(index) : otherwise; }
    template <class Enum>
    Enum Name(std::size_t index) const {
        const auto value = EnumFromName<Enum>(Text(index));
        if (!value) throw BadOrder(NotOneOf(Text(index), EnumList<Enum>()));
        return *value;
    }
    // The words from there on, joined by single blanks.
    std::string Rest(std::size_t index) const;

private:
    static std::string NotOneOf(const std::string& word, const std::vector<EnumEntry>& allowed);
    std::vector<std::string> words_;
};

// Everything a golfer and the account hold in a count, by name: "money", "goods.300001", "club.1".
using HeldCounts = std::vector<std::pair<std::string, std::int64_t>>;
HeldCounts CountAll();

class Console;
struct ConsoleWord {
    const char* word;
    const char* arguments;  // "NAME STYLE [COUNTRY]"
    const char* does;
    std::function<void(Console&, const OrderWords&)> run;
};

class Console {
public:
    using Print = std::function<void(const std::string& line)>;
    explicit Console(Print print);
    ~Console();

    // Plays all orders. False when one was not understood or an expectation failed: the last line says which, behind
    // `name` and the number of its line.
    bool Run(std::istream& orders, const std::string& name);

    // One line of an order's answer, its parts run together.
    void Say(std::initializer_list<FormatValue> parts);
    void SayItems(const std::vector<ItemData>& items);
    // The counts that changed, or all that are not 0 when there is nothing before.
    void SayCounts(const HeldCounts& before, HeldCounts after);
    // What the order before this one printed.
    const std::vector<std::string>& LastAnswer() const { return last_; }

private:
    void Do(const std::string& order);

    Print print_;
    std::vector<std::string> answer_, last_;
    std::function<void(const std::string&)> showTip_, showNotice_;  // what the ports held before
};

const std::vector<ConsoleWord>& ConsoleWords();
