/*
 * Builds filled save records in two steps. RecordFiller walks the description of a saved type,
 * writes MessagePack bytes with a rising number as the source of values, and decodes them into a
 * record. For a role, YearGenerator then adds seasons, tournaments and rounds from a seeded random
 * engine. Golfer ids tie these parts together: the role is 1, and the others are 10000 + 7 * i.
 * Both steps depend on the order of their calls, so a new call in between changes the values after
 * it.
 */
#include "data/save/SampleRole.h"

#include <random>

#include "data/conf/ConfCalendarEnums.h"
#include "data/save/Account.h"
#include "data/save/MessagePack.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"

namespace {
using Shape = SavedType::Shape;

// Writes a value for every field that a type describes, so that new fields are filled too.
class RecordFiller {
public:
    explicit RecordFiller(unsigned seed) : number_(static_cast<int>(seed) * 3) {}

    template <class Record>
    std::shared_ptr<Record> MakeRecord() {
        // Nothing empties out_, so a filler makes one record: a second call would append its bytes
        // to the first ones.
        Fill(SavedTypeOf<Record>());
        auto record = std::make_shared<Record>();
        Decode(out_.bytes, *record);
        return record;
    }

private:
    int NextNumber() { return ++number_; }

    void Fill(const SavedType& type) {
        switch (type.shape) {
            case Shape::Bool: return out_.WriteBool(true);
            case Shape::Int: return out_.WriteInteger(NextNumber());
            // Above 2^40, so that a value cut to 32 bits would differ.
            case Shape::Long: return out_.WriteInteger((std::int64_t{1} << 40) + NextNumber());
            case Shape::Float: return out_.WriteFloat(static_cast<float>(NextNumber()) + 0.25f);
            // The fraction 0.1 has no exact binary form, so a double that passed through a float
            // would come back changed.
            case Shape::Double: return out_.WriteDouble(NextNumber() + 0.1);
            case Shape::Text: return out_.WriteText("text " + std::to_string(NextNumber()));
            // The remainder keeps the index inside the list: number 7 with 5 values picks index 2.
            case Shape::Enum: return out_.WriteInteger((*type.values)[NextNumber() % type.values->size()].value);
            // A date is written as an array of one time, hence the header before the shared code.
            case Shape::Date: out_.WriteArrayHeader(1); [[fallthrough]];
            case Shape::Time:
                return out_.WriteTime(DateTime(2030, 1, 1) +
                                      TimeSpan{NextNumber() * TimeSpan::kTicksPerDay + NextNumber()});
            case Shape::Map:
                out_.WriteMapHeader(2);
                for (int i = 0; i < 2; ++i) {
                    // Key and value each take a new number, so integer keys differ: if the last
                    // number was 4, a map of integers becomes 5 to 6 and 7 to 8.
                    Fill(*type.keyType);
                    Fill(*type.elementType);
                }
                return;
            case Shape::List:
                if (type.elementType->shape != Shape::Union) {
                    out_.WriteArrayHeader(2);
                    for (int i = 0; i < 2; ++i) Fill(*type.elementType);
                    return;
                }
                out_.WriteArrayHeader(type.elementType->values->size());
                for (const EnumEntry& kind : *type.elementType->values) FillUnion(*type.elementType, kind.value);
                return;
            case Shape::Record: return FillFields(type, -1);
            case Shape::Union: return FillUnion(type, type.values->back().value);
        }
    }

    void FillUnion(const SavedType& type, int kind) {
        if (kind < 0) return out_.WriteNil();
        out_.WriteArrayHeader(2);
        out_.WriteInteger(kind);
        FillFields(type, kind);
    }

    void FillFields(const SavedType& type, int kind) {
        // Fields are stored by position, so the array is as long as the last key plus one. This
        // needs at least one field, and keys in rising order. Keys 0, 1 and 3 give a length of 4,
        // with nil at position 2.
        out_.WriteArrayHeader(static_cast<std::size_t>(type.fields.back().key) + 1);
        int key = 0;
        for (const SavedField& field : type.fields) {
            for (; key < field.key; ++key) out_.WriteNil();
            ++key;
            // A negative onlyKind marks a field that does not depend on the kind. A field of
            // another kind still takes up its position, as nil.
            if (field.onlyKind < 0 || field.onlyKind == kind) {
                Fill(*field.type);
            } else {
                out_.WriteNil();
            }
        }
    }

    MessagePackWriter out_;
    int number_;
};

// ── a year of the top tier ──

struct YearGenerator {
    std::minstd_rand random;
    int RandomInt(int low, int high) {
        // Both ends are included: RandomInt(-1, 2) has 4 possible values, and a remainder of 3
        // gives 2. A standard distribution could give other values with another library.
        return low + static_cast<int>(random() % static_cast<unsigned>(high - low + 1));
    }

    PlayerData MakeGolfer(int id, bool playsRound) {
        PlayerData golfer;
        golfer.playerId = id;
        golfer.rank = RandomInt(1, 101);
        golfer.lastRank = RandomInt(1, 101);
        for (int counter = 1; counter <= 14; ++counter) {
            golfer.stats.MatchData[static_cast<MatchDataId>(counter)] = RandomInt(-12, playsRound ? 300 : 90000);
        }
        for (int hole = 0; playsRound && hole < 18; ++hole) {
            golfer.holeStrokes.push_back(RandomInt(-1, 2));
            golfer.holeShafts.push_back(RandomInt(1, 400));
        }
        return golfer;
    }

    std::shared_ptr<MatchSchedule> MakeTournament(ConfMatchEnum matchId, int id, Date day, int golfers) {
        auto tournament = std::make_shared<MatchSchedule>();
        tournament->scheduleId = id;
        tournament->startDate = day;
        tournament->endDate = day.AddDays(3);
        tournament->state = MatchState::END;
        for (int round = 1; round <= 4; ++round) {
            auto battle = std::make_shared<BattleData>();
            battle->matchId = matchId;
            battle->scheduleId = id;
            battle->date = day.AddDays(round - 1);
            battle->round = round;
            battle->viewer = RandomInt(1000, 40000);
            battle->windSpeed = static_cast<float>(RandomInt(0, 40)) / 4;
            battle->temperature = static_cast<float>(RandomInt(8, 33));
            for (int i = 0; i < golfers; ++i) {
                // The role plays in each round as golfer 1; the others are 10007, 10014 and so on.
                // MakeSeason uses the same ids, so players are also entrants while golfers is not
                // above entrants.
                const int golfer = i == 0 ? 1 : 10000 + 7 * i;
                battle->players[golfer] = MakeGolfer(golfer, true);
            }
            tournament->battleDatas.push_back(battle);
            tournament->weathers.push_back({battle->windSpeed, battle->temperature, RandomInt(0, 359)});
        }
        return tournament;
    }

    std::shared_ptr<MatchBase> MakeSeason(MatchKind kind, ConfMatchEnum matchId, int entrants, int tournaments,
                                          int golfers) {
        auto season = std::make_shared<MatchBase>();
        season->kind = kind;
        season->matchId = matchId;
        season->stage = 1;
        season->state = MatchState::END;
        season->startDate = Date(2031, 1, 6);
        season->finishSchedule = tournaments;
        for (int i = 0; i < entrants; ++i) {
            const int golfer = i == 0 ? 1 : 10000 + 7 * i;
            season->players[golfer] = MakeGolfer(golfer, false);
        }
        for (int i = 0; i < tournaments; ++i) {
            const int id = static_cast<int>(matchId) * 100 + i;
            // Starts are 14 days apart: the last of 17 is 224 days after 6 January, still in the
            // same year.
            season->schedules.push_back(MakeTournament(matchId, id, season->startDate.AddDays(14 * i), golfers));
        }
        return season;
    }
};
}  // namespace

std::shared_ptr<RoleData> MakeSampleRole(unsigned seed) {
    auto role = RecordFiller(seed).MakeRecord<RoleData>();
    // Must be 1, the id that YearGenerator gives to the role's own golfer.
    role->roleId = 1;
    YearGenerator generator{std::minstd_rand(seed)};
    auto& seasons = role->matchData.seasons;
    // Appends, so that the seasons from RecordFiller stay. The rounds here hold only the role's
    // own golfer, 17 * 4 = 68 times, while each major has 70 golfers in each of its 4 rounds.
    seasons[ConfMatchEnum::Tier_S].push_back(
        generator.MakeSeason(MatchKind::PGARegularMatch, ConfMatchEnum::Tier_S, 101, 17, 1));
    for (const auto major : {ConfMatchEnum::Open_Champions, ConfMatchEnum::Open_Classic, ConfMatchEnum::The_Masters,
                             ConfMatchEnum::BGA, ConfMatchEnum::The_Players}) {
        seasons[major].push_back(generator.MakeSeason(MatchKind::MajorRegularMatch, major, 70, 1, 70));
    }
    for (int golfer = 0; golfer < 200; ++golfer) {
        // Covers the ids 10000 to 11393, so the rivals in the seasons above, up to 10700, have
        // points too.
        auto& weeks = role->worldPointData.pointDic[10000 + 7 * golfer];
        for (int week = 1; week <= 60; ++week) weeks[week] = generator.RandomInt(0, 700);
    }
    return role;
}

std::shared_ptr<RoleMiniData> MakeSampleRoleSummary(unsigned seed) {
    auto summary = RecordFiller(seed).MakeRecord<RoleMiniData>();
    summary->roleId = 1;
    return summary;
}

std::shared_ptr<GameData> MakeSampleAccount(unsigned seed) {
    auto account = RecordFiller(seed).MakeRecord<GameData>();
    account->SetDiamond(680);  // replaces Filler's text, which would make the file count as damaged
    return account;
}
