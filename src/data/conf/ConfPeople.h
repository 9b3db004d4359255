// Golfers, colleges, countries, celebrities, honours, fans.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// A computer golfer of the career. `Id` is also their player id in every season. It is at least 100000, because the
// player's golfers have the ids 1, 2, 3 ...
struct ConfNpc : ConfigBase {
    TABLE_ROW(ConfNpc);
    COLUMN(int, Id);
    COLUMN(std::string, Name, .maxLetters = 24);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(int, Age);  // the computer golfer's age when the player's golfer is 18
    COLUMN(int, Score);
    COLUMN(int, TeamId, .references = "conf_team", .allowsZero = true);
    COLUMN(ConfCountryEnum, Country, .references = "conf_country");
    COLUMN(ListInt, Ability);  // level of each ability minus ConfConst::BASE_ABILITY_LEVEL
    COLUMN(float, WorldPoint);
    COLUMN(std::string, CollegeName, .maxLetters = 24);
    TABLE_KEY(Id);
};

// Names that are suggested to the player. They are joined without a space, so `LastName` begins with a no-break space.
struct ConfName : ConfigBase {
    TABLE_ROW(ConfName);
    COLUMN(int, Id);
    COLUMN(std::string, FirstName);
    COLUMN(std::string, LastName);
    TABLE_KEY(Id);
};

struct ConfRoles : ConfigBase {
    TABLE_ROW(ConfRoles);
    COLUMN(int, Id);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);  // the name is stored in saves: never change it
    TABLE_KEY(Id);
};

// How age affects the player's golfer. `Id` is the age.
struct ConfAge : ConfigBase {
    TABLE_ROW(ConfAge);
    COLUMN(int, Id);
    COLUMN(int, Level);              // the highest value that an ability can have in rounds
    COLUMN(int, Discount);           // percent of an ability that counts in rounds
    COLUMN(int, HpRecoverDiscount);  // percent of the daily energy recovery
    TABLE_KEY(Id);
};

struct ConfPlayStyle : ConfigBase {
    TABLE_ROW(ConfPlayStyle);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(ListInt, TalentBuff);    // one value for each ConfTalentEnum
    COLUMN(ListInt, AbilityRatio);  // one value for each ability, like BaseAbilityLevel
    COLUMN(ListInt, BaseAbilityLevel);
    COLUMN(TextKey, SelectTip, .maxLetters = 220);
    TABLE_KEY(Id);
};

// `Id` is the ISO 3166 number. The map is 680 x 340 units, with (0, 0) in the middle and y up.
struct ConfCountry : ConfigBase {
    TABLE_ROW(ConfCountry);
    COLUMN(ConfCountryEnum, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, Createsort);  // above 0: players can choose this country
    COLUMN(float, MapX);
    COLUMN(float, MapY);
    COLUMN(int, PosType);  // where the label is: 1 bottom-left, 2 bottom-right, 3 top-left, 4 top-right
    TABLE_KEY(Id);
};

struct ConfTeam : ConfigBase {
    TABLE_ROW(ConfTeam);
    COLUMN(int, Id);
    COLUMN(std::string, Name, .maxLetters = 24);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(std::string, ShortName, .maxLetters = 4);
    COLUMN(int, Grade);  // strength within the area: 1 weakest, 8 strongest
    COLUMN(int, InitRank);
    COLUMN(int, AreaId, .references = "conf_n_c_a_a_area");
    TABLE_KEY(Id);
};

struct ConfNCAAArea : ConfigBase {
    TABLE_ROW(ConfNCAAArea);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(std::string, Short, .maxLetters = 3);
    TABLE_KEY(Id);
};

// What a celebrity has beyond the ConfNpc row with the same id.
struct ConfCelebrityNpc : ConfigBase {
    TABLE_ROW(ConfCelebrityNpc);
    COLUMN(int, Id, .references = "conf_npc");
    COLUMN(std::string, Name, .maxLetters = 24);
    COLUMN(TextKey, Description, .maxLetters = 180);
    COLUMN(int, PlayStyleId, .references = "conf_play_style", .allowsZero = true);
    COLUMN(int, Type, .references = "conf_celebrity_npc_type");
    COLUMN(int, InitFavor);
    COLUMN(int, IsSuper);
    TABLE_KEY(Id);
};

struct ConfCelebrityNpcType : ConfigBase {
    TABLE_ROW(ConfCelebrityNpcType);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    TABLE_KEY(Id);
};

struct ConfCelebrityRankReward : ConfigBase {
    TABLE_ROW(ConfCelebrityRankReward);
    COLUMN(int, Order);
    COLUMN(int, Rank);
    COLUMN(TextKey, Description, .maxLetters = 24);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    TABLE_KEY(Order);
};

// Members of the hall of fame. The first 18 are in it from the start; every year up to three of the others join.
struct ConfHofNpc : ConfigBase {
    TABLE_ROW(ConfHofNpc);
    COLUMN(int, Id);
    COLUMN(std::string, Name, .maxLetters = 24);
    COLUMN(int, YearInducted);
    COLUMN(ConfCountryEnum, Country, .references = "conf_country");
    COLUMN(std::string, CollegeName, .maxLetters = 24);
    TABLE_KEY(Id);
};

struct ConfHonor : ConfigBase {
    TABLE_ROW(ConfHonor);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 90);
    COLUMN(std::string, GainIcon, .format = CellFormat::Picture);
    COLUMN(int, Type);  // 1: won alone, 2: won with a team
    COLUMN(TextKey, CongratsMsg, .maxLetters = 90);
    COLUMN(int, Order);
    COLUMN(int, Repeat);  // 0: can only be won once in a career
    TABLE_KEY(Id);
};

struct ConfPrestige : ConfigBase {
    TABLE_ROW(ConfPrestige);
    COLUMN(int, Id);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(int, FansMin);
    TABLE_KEY(Id);
};
