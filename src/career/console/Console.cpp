#include "career/console/Console.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <sstream>

#include "career/console/Words.h"
#include "core/Ports.h"
#include "core/Text.h"
#include "core/i18nManager.h"
#include "data/save/Account.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "engine/base/Log.h"
#include "engine/base/WorkQueue.h"
#include "facade/GameLogic.h"

// ── the words of an order ──

const std::string& OrderWords::Text(std::size_t index) const {
    if (index >= Count()) throw BadOrder("an argument is missing");
    return words_[index];
}

int OrderWords::Number(std::size_t index) const {
    int number = 0;
    if (!TryParse(Text(index), number)) throw BadOrder("'" + Text(index) + "' is not a whole number");
    return number;
}

std::string OrderWords::Rest(std::size_t index) const {
    std::string text;
    for (std::size_t i = index; i < Count(); ++i) text += (text.empty() ? "" : " ") + words_[i];
    return text;
}

std::string OrderWords::NotOneOf(const std::string& word, const std::vector<EnumEntry>& allowed) {
    std::string text = "'" + word + "' is not one of";
    for (const EnumEntry& entry : allowed) text.append(" ").append(entry.name);
    return text;
}

// ── counts ──

HeldCounts CountAll() {
    HeldCounts counts;
    const auto add = [&counts](const std::string& name, std::int64_t count) { counts.emplace_back(name, count); };
    const auto addAll = [&add](const std::string& name, const auto& map, const auto& count) {
        for (const auto& [id, value] : map) add(name + "." + std::to_string(static_cast<int>(id)), count(value));
    };
    const auto plain = [](const auto& value) { return static_cast<std::int64_t>(value); };

    ::GameData* account = DataManager::Instance().gameData.get();
    RoleData* role = DataManager::Instance().roleData.get();
    if (account) {
        add("diamonds", account->Diamond());
        add("pass", account->battlePassData.point);
    }
    if (role) {
        add("money", role->money);
        add("energy", GameLogic::Role().GetEnergy());
        add("status", role->status);
        add("fans", role->prestige);
        add("points", role->TalentPoint);
        add("boost", role->luckyBallData.LeftCount);
        add("free", role->trainData.talentFreePoint);
    }
    if (account) {
        addAll("fragments", account->golfShaft.shaftChip, plain);
        addAll("club", account->golfShaft.allShaft, [](const GolfShaftData& club) { return club.starCount2; });
    }
    if (role) {
        addAll("goods", role->goods, plain);
        for (const auto& [kind, points] : role->ballData.balls) {
            add("ball." + std::to_string(static_cast<int>(kind)), GameLogic::Ball().GetBallCount(kind));
        }
        addAll("talent", role->_talentDict, plain);
        addAll("exp", role->abilityDic, [](const UserAbility& ability) { return ability.CurExp; });
        addAll("level", role->abilityDic, [](const UserAbility& ability) { return ability.Level; });
    }
    return counts;
}

void Console::SayItems(const std::vector<ItemData>& items) {
    for (const ItemData& item : items) {
        Say({static_cast<int>(item.type), ":", item.id, ":", item.count, " ", item.ItemName()});
    }
}

void Console::SayCounts(const HeldCounts& before, HeldCounts after) {
    std::map<std::string, std::int64_t> old(before.begin(), before.end()), now(after.begin(), after.end());
    for (const auto& [name, count] : before) {
        if (!now.contains(name)) after.emplace_back(name, 0);
    }
    std::string line, group;
    for (const auto& [name, count] : after) {
        const std::int64_t from = std::exchange(old[name], count);
        if (from == count) continue;
        const std::string of = name.substr(0, name.find('.') + 1);  // counts with the same prefix share a line
        if (of != group && !line.empty()) Say({std::exchange(line, "")});
        group = of;
        line += (line.empty() ? "" : ", ") + name + " ";
        if (!before.empty()) line += std::to_string(from) + " -> ";
        line += std::to_string(count);
    }
    if (!line.empty()) Say({line});
}

// ── the run ──

Console::Console(Print print)
    : print_(std::move(print)), showTip_(ThePorts().ShowTip), showNotice_(ThePorts().ShowNotice) {
    ThePorts().ShowTip = [this](const std::string& message) { Say({"tip: ", message}); };
    ThePorts().ShowNotice = [this](const std::string& key) { Say({"notice: ", i18nManager::i18n(key)}); };
}
Console::~Console() {
    ThePorts().ShowTip = showTip_;
    ThePorts().ShowNotice = showNotice_;
}

void Console::Say(std::initializer_list<FormatValue> parts) {
    std::string line = "  ";
    for (const FormatValue& part : parts) part.AppendTo(line);
    print_(line);
    answer_.push_back(std::move(line));
}

void Console::Do(const std::string& order) {
    std::istringstream stream(order);
    std::vector<std::string> words{std::istream_iterator<std::string>(stream), {}};
    const auto& all = ConsoleWords();
    const auto word = std::find_if(all.begin(), all.end(), [&](const auto& row) { return row.word == words[0]; });
    if (word == all.end()) {
        std::string allowed;
        for (const ConsoleWord& row : all) allowed.append(" ").append(row.word);
        throw BadOrder("there is no order '" + words[0] + "'; the orders are" + allowed);
    }
    words.erase(words.begin());

    const auto whoPlays = [] { return DataManager::Instance().roleData ? FastLink::RoleId() : 0; };
    const int golfer = whoPlays();
    const HeldCounts before = CountAll();
    try {
        word->run(*this, OrderWords(std::move(words)));
    } catch (const BadOrder& error) {
        throw BadOrder(std::string(error.what()) + "; usage: " + word->word + " " + word->arguments);
    } catch (const std::exception& error) {  // the run goes on, like the game after a click that fails
        Say({"error: ", error.what()});
    }
    WorkQueue::RunFrame();
    if (whoPlays() != golfer) return;  // the counts of two golfers cannot be compared
    SayCounts(before, CountAll());
}

bool Console::Run(std::istream& orders, const std::string& name) {
    std::string line;
    for (int number = 1; std::getline(orders, line); ++number) {
        const std::string order(Trim(line.substr(0, line.find('#'))));
        if (order.empty()) continue;
        print_("> " + order);
        answer_.clear();
        try {
            Do(order);
        } catch (const BadOrder& error) {
            print_(name + ":" + std::to_string(number) + ": " + error.what());
            return false;
        }
        if (!order.starts_with("expect")) last_ = answer_;
    }
    return true;
}

const std::vector<ConsoleWord>& ConsoleWords() {
    static const std::vector<ConsoleWord> words = [] {
        std::vector<ConsoleWord> all;
        for (const auto& some : {GeneralWords(), EconomyWords(), SimulationWords(), BesideWords()})
            all.insert(all.end(), some.begin(), some.end());
        return all;
    }();
    return words;
}
