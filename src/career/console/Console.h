// Plays a career from a text file, without a window. Each line is an order: a word that says what to do, and its
// arguments. "#" begins a comment. The console lets the career's managers carry out the order and prints the answer,
// the tips that a player would see, and every count that has changed.
//     role Ann BALANCED
//     grant 1:2:50
//     expect diamonds 0 -> 50
//
// To add a word, add a row to the table at the end of EconomyWords.cpp or one of its siblings (see Words.h).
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

// Thrown when an order cannot be understood or an expectation fails. It ends the run, and its text is printed with the
// order's line number.
struct BadOrder : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The arguments of an order.
class OrderWords {
public:
    explicit OrderWords(std::vector<std::string> words) : words_(std::move(words)) {}

    std::size_t Count() const { return words_.size(); }
    // These throw BadOrder when the word is of the wrong kind or, if there is no `otherwise`, missing.
    const std::string& Text(std::size_t index) const;
    int Number(std::size_t index) const;
    int Number(std::size_t index, int otherwise) const { return index < Count() ? Number(index) : otherwise; }
    template <class Enum>
    Enum Name(std::size_t index) const {
        const auto value = EnumFromName<Enum>(Text(index));
        if (!value) throw BadOrder(NotOneOf(Text(index), EnumList<Enum>()));
        return *value;
    }
    // All words from this one on, joined by single spaces.
    std::string Rest(std::size_t index) const;

private:
    static std::string NotOneOf(const std::string& word, const std::vector<EnumEntry>& allowed);
    std::vector<std::string> words_;
};

// What the golfer and the account have, as counts with names: "money", "goods.300001", "club.1".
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

    // Carries out the orders one by one. At a BadOrder it stops, prints `name`, the line number and what is wrong, and
    // returns false.
    bool Run(std::istream& orders, const std::string& name);

    // Prints a line of the order's answer: all parts, without spaces between them.
    void Say(std::initializer_list<FormatValue> parts);
    void SayItems(const std::vector<ItemData>& items);
    // Prints the counts that have changed. If `before` is empty, prints all that are not 0.
    void SayCounts(const HeldCounts& before, HeldCounts after);
    // What the previous order printed. `expect` doesn't count as one.
    const std::vector<std::string>& LastAnswer() const { return last_; }

private:
    void Do(const std::string& order);

    Print print_;
    std::vector<std::string> answer_, last_;
    std::function<void(const std::string&)> showTip_, showNotice_;  // the ports' own; the destructor restores them
};

const std::vector<ConsoleWord>& ConsoleWords();
