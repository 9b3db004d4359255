#include "data/save/SampleRole.h"

#include <random>

#include "data/save/Account.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"
#include "data/save/Wire.h"

namespace {
using Shape = SavedType::Shape;

// Writes a value for every field that a type describes, so that new fields are filled too.
class Filler {
public:
    explicit Filler(unsigned seed) : number_(static_cast<int>(seed) * 3) {}

    template <class Record>
    std::shared_ptr<Record> Make() {
        Fill(SavedTypeOf<Record>());
        auto record = std::make_shared<Record>();
        Decode(out_.bytes, *record);
        return record;
    }

private:
    int Next() { return ++number_; }

    void Fill(const SavedType& type) {
        switch (type.shape) {
            case Shape::Bool: return out_.Bool(true);
            case Shape::Int: return out_.Integer(Next());
            case Shape::Long: return out_.Integer((std::int64_t{1} << 40) + Next());
            case Shape::Float: return out_.Float(static_cast<float>(Next()) + 0.25f);
            case Shape::Double: return out_.Double(Next() + 0.1);
            case Shape::Text: return out_.Text("text " + std::to_string(Next()));
            case Shape::Enum: return out_.Integer((*type.values)[Next() % type.values->size()].value);
            case Shape::Date: out_.Array(1); [[fallthrough]];
            case Shape::Time:
                return out_.Time(DateTime(2030, 1, 1) + TimeSpan{Next() * TimeSpan::kTicksPerDay + Next()});
            case Shape::Map:
                out_.Map(2);
                for (int i = 0; i < 2; ++i) {
                    Fill(*type.key);
                    Fill(*type.element);
                }
                return;
            case Shape::List:
                if (type.element->shape != Shape::Union) {
                    out_.Array(2);
                    for (int i = 0; i < 2; ++i) Fill(*type.element);
                    return;
                }
                out_.Array(type.element->values->size());
                for (const EnumEntry& kind : *type.element->values) FillKind(*type.element, kind.value);
                return;
            case Shape::Record: return FillFields(type, -1);
            case Shape::Union: return FillKind(type, type.values->back().value);
        }
    }

    void FillKind(const SavedType& type, int kind) {
        if (kind < 0) return out_.Nil();
        out_.Array(2);
        out_.Integer(kind);
        FillFields(type, kind);
    }

    void FillFields(const SavedType& type, int kind) {
        out_.Array(static_cast<std::size_t>(type.fields.back().key) + 1);
        int key = 0;
        for (const SavedField& field : type.fields) {
            for (; key < field.key; ++key) out_.Nil();
            ++key;
            if (field.onlyKind < 0 || field.onlyKind == kind) {
                Fill(*field.type);
            } else {
                out_.Nil();
            }
        }
    }

    WireWriter out_;
    int number_;
};

// ── a year of the top tier ──

struct Year {
    std::minstd_rand random;
    int Draw(int low, int high) { return low + static_cast<int>(random() % static_cast<unsigned>(high - low + 1)); }

    PlayerData Golfer(int id, bool playsRound) {
        PlayerData golfer;
        golfer.playerId = id;
        golfer.rank = Draw(1, 101);
        golfer.lastRank = Draw(1, 101);
        for (int counter = 1; counter <= 14; ++counter) {
            golfer.stats.MatchData[static_cast<MatchDataId>(counter)] = Draw(-12, playsRound ? 300 : 90000);
        }
        for (int hole = 0; playsRound && hole < 18; ++hole) {
            golfer.holeStrokes.push_back(Draw(-1, 2));
            golfer.holeShafts.push_back(Draw(1, 400));
        }
        return golfer;
    }

    std::shared_ptr<MatchSchedule> Event(ConfMatchEnum match, int id, Date day, int golfers) {
        auto event = std::make_shared<MatchSchedule>();
        event->scheduleId = id;
        event->startDate = day;
        event->endDate = day.AddDays(3);
        event->state = MatchState::END;
        for (int round = 1; round <= 4; ++round) {
            auto battle = std::make_shared<BattleData>();
            battle->matchId = match;
            battle->scheduleId = id;
            battle->date = day.AddDays(round - 1);
            battle->round = round;
            battle->viewer = Draw(1000, 40000);
            battle->windSpeed = static_cast<float>(Draw(0, 40)) / 4;
            battle->temperature = static_cast<float>(Draw(8, 33));
            for (int i = 0; i < golfers; ++i) {
                const int golfer = i == 0 ? 1 : 10000 + 7 * i;
                battle->players[golfer] = Golfer(golfer, true);
            }
            event->battleDatas.push_back(battle);
            event->weathers.push_back({battle->windSpeed, battle->temperature, Draw(0, 359)});
        }
        return event;
    }

    std::shared_ptr<MatchBase> Season(MatchKind kind, ConfMatchEnum match, int entrants, int events, int golfers) {
        auto season = std::make_shared<MatchBase>();
        season->kind = kind;
        season->matchId = match;
        season->stage = 1;
        season->state = MatchState::END;
        season->startDate = Date(2031, 1, 6);
        season->finishSchedule = events;
        for (int i = 0; i < entrants; ++i) {
            const int golfer = i == 0 ? 1 : 10000 + 7 * i;
            season->players[golfer] = Golfer(golfer, false);
        }
        for (int i = 0; i < events; ++i) {
            const int id = static_cast<int>(match) * 100 + i;
            season->schedules.push_back(Event(match, id, season->startDate.AddDays(14 * i), golfers));
        }
        return season;
    }
};
}  // namespace

std::shared_ptr<RoleData> SampleRole(unsigned seed) {
    auto role = Filler(seed).Make<RoleData>();
    role->roleId = 1;
    Year year{std::minstd_rand(seed)};
    auto& seasons = role->matchData.seasons;
    seasons[ConfMatchEnum::Tier_S].push_back(
        year.Season(MatchKind::PGARegularMatch, ConfMatchEnum::Tier_S, 101, 17, 1));
    for (const auto major : {ConfMatchEnum::Open_Champions, ConfMatchEnum::Open_Classic, ConfMatchEnum::The_Masters,
                             ConfMatchEnum::BGA, ConfMatchEnum::The_Players}) {
        seasons[major].push_back(year.Season(MatchKind::MajorRegularMatch, major, 70, 1, 70));
    }
    for (int golfer = 0; golfer < 200; ++golfer) {
        auto& weeks = role->worldPointData.pointDic[10000 + 7 * golfer];
        for (int week = 1; week <= 60; ++week) weeks[week] = year.Draw(0, 700);
    }
    return role;
}

std::shared_ptr<RoleMiniData> SampleSummary(unsigned seed) {
    auto summary = Filler(seed).Make<RoleMiniData>();
    summary->roleId = 1;
    return summary;
}

std::shared_ptr<GameData> SampleAccount(unsigned seed) {
    auto account = Filler(seed).Make<GameData>();
    account->SetDiamond(680);  // replaces Filler's text, which would make the file count as damaged
    return account;
}
