// The career's texts: life events, the message feed, television lines, the farewell speech, season targets.
#pragma once

#include "core/Columns.h"

// `Desc` holds variants joined by "|"; one is shown.
struct ConfGameEventUser : ConfigBase {
    TABLE_ROW(ConfGameEventUser);
    COLUMN(int, Id);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    COLUMN(TextKey, Name, .letters = 24);
    COLUMN(TextKey, Desc, .letters = 220);
    COLUMN(int, MinAge);
    COLUMN(int, MaxAge);
    COLUMN(std::string, Pic, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// An answer to a life event. `Message` is posted after it, with {propName} and {value} of the first reward.
struct ConfGameEventUserChoose : ConfigBase {
    TABLE_ROW(ConfGameEventUserChoose);
    COLUMN(int, Id);
    COLUMN(int, GameEventId, .of = "conf_game_event_user");
    COLUMN(TextKey, Desc, .letters = 26);
    COLUMN(std::string, Reward, .form = CellForm::Reward);
    COLUMN(TextKey, Message, .letters = 90);
    TABLE_KEY(Id);
};

// `Content` holds variants joined by "|"; one is drawn for each message.
struct ConfMainMsg : ConfigBase {
    TABLE_ROW(ConfMainMsg);
    COLUMN(int, Id);
    COLUMN(std::string, Code);
    COLUMN(TextKey, Content, .letters = 90);
    COLUMN(std::string, Icon, .form = CellForm::Picture);
    TABLE_KEY(Id);
};

// Lines of the draft show (`Type` 1) and the college award (2), spoken in file order. `Round` 0 opens the show.
struct ConfLiveTVDialog : ConfigBase {
    TABLE_ROW(ConfLiveTVDialog);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Text, .letters = 90);
    COLUMN(int, Round);
    COLUMN(int, WinOrLose);
    TABLE_KEY(Id);
};

// `Type` 0 always; 1 the match was played; 2 it was won; 3 the honour was won.
struct ConfRetireText : ConfigBase {
    TABLE_ROW(ConfRetireText);
    COLUMN(int, Id);
    COLUMN(int, Type);
    COLUMN(TextKey, Text, .letters = 160);
    COLUMN(int, MatchId, .of = "conf_match", .zero = true);
    COLUMN(int, HonorId, .of = "conf_honor", .zero = true);
    TABLE_KEY(Id);
};

// `Targets` ("TargetType:value|...") must all hold in `Schedules` events. `MatchSeason` 0: any season without its own
// row.
struct ConfTarget : ConfigBase {
    TABLE_ROW(ConfTarget);
    COLUMN(int, Id);
    COLUMN(std::string, Targets, .form = CellForm::Pairs);
    COLUMN(int, Schedules);
    COLUMN(int, MatchSeason);
    COLUMN(int, MatchId, .of = "conf_match");
    COLUMN(TextKey, TargetTexts, .letters = 90);
    COLUMN(TextKey, Dialogue, .letters = 160);
    COLUMN(TextKey, OnSuccess, .letters = 160);
    COLUMN(TextKey, OnFail, .letters = 160);
    COLUMN(std::string, Reward, .form = CellForm::Reward, .entries = 1);
    TABLE_KEY(Id);
};
