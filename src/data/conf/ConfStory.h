// The career's texts: life events, the message feed, television lines, the farewell speech, season targets.
#pragma once

#include "core/Columns.h"
#include "data/conf/ConfEnumTypes.h"

// `Desc` holds variants joined by "|"; one is shown.
struct ConfGameEventUser : ConfigBase {
    TABLE_ROW(ConfGameEventUser);
    COLUMN(int, Id);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    COLUMN(TextKey, Name, .maxLetters = 24);
    COLUMN(TextKey, Desc, .maxLetters = 220);
    COLUMN(int, MinAge);
    COLUMN(int, MaxAge);
    COLUMN(std::string, Pic, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// An answer to a life event. `Message` is then added to the feed; its {propName} and {value} are the first reward's.
struct ConfGameEventUserChoose : ConfigBase {
    TABLE_ROW(ConfGameEventUserChoose);
    COLUMN(int, Id);
    COLUMN(int, GameEventId, .references = "conf_game_event_user");
    COLUMN(TextKey, Desc, .maxLetters = 26);
    COLUMN(std::string, Reward, .format = CellFormat::Reward);
    COLUMN(TextKey, Message, .maxLetters = 90);
    TABLE_KEY(Id);
};

// `Content` holds variants joined by "|"; each message shows one of them.
struct ConfMainMsg : ConfigBase {
    TABLE_ROW(ConfMainMsg);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Content, .maxLetters = 90);
    COLUMN(std::string, Icon, .format = CellFormat::Picture);
    TABLE_KEY(Id);
};

// What the commentator says in the draft show (`Type` 1) and at the college award (2). The four lines of `Round` 0 open
// the show, in the order of their rows.
struct ConfLiveTVDialog : ConfigBase {
    TABLE_ROW(ConfLiveTVDialog);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Text, .maxLetters = 90);
    COLUMN(int, Round);
    COLUMN(int, WinOrLose);
    TABLE_KEY(Id);
};

// Texts for a golfer's retirement. `Type` 0: always shown; 1: after playing in the competition `MatchId`; 2: after
// winning it; 3: after winning the honour `HonorId`.
struct ConfRetireText : ConfigBase {
    TABLE_ROW(ConfRetireText);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Text, .maxLetters = 160);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match", .allowsZero = true);
    COLUMN(ConfHonorEnum, HonorId, .references = "conf_honor", .allowsZero = true);
    TABLE_KEY(Id);
};

// A target for a season: `Schedules` tournaments in which all `Targets` ("TargetType:value|...") are met. Rows with
// `MatchSeason` 0 are for seasons that have no row of their own; those with -1 only remain for saves.
struct ConfTarget : ConfigBase {
    TABLE_ROW(ConfTarget);
    COLUMN(int, Id);
    COLUMN(std::string, Targets, .format = CellFormat::Pairs);
    COLUMN(int, Schedules);
    COLUMN(int, MatchSeason);
    COLUMN(ConfMatchEnum, MatchId, .references = "conf_match");
    COLUMN(TextKey, TargetTexts, .maxLetters = 90);
    COLUMN(TextKey, Dialogue, .maxLetters = 160);
    COLUMN(TextKey, OnSuccess, .maxLetters = 160);
    COLUMN(TextKey, OnFail, .maxLetters = 160);
    COLUMN(std::string, Reward, .format = CellFormat::Reward, .maxEntries = 1);
    TABLE_KEY(Id);
};
