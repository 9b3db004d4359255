// Fixed values that every part of the game reads by name.
#pragma once

#include <array>
#include <string_view>

struct GameConst {
    static constexpr std::array<std::string_view, 10> LanguageTypeList = {"en", "zh-TW", "kr", "jp", "de",
                                                                          "fr", "pt",    "es", "it", "th"};
    // The name of each language in itself, in the same order.
    static constexpr std::array<std::string_view, 10> LanguageTextDict = {
        "English", "中文(繁體)", "한국어", "日本語", "Deutsch", "Français", "Português", "Español", "Italiano", "ไทย"};

    static constexpr int EXP_TIMES = 4;  // experience allotments that the career sets pending
    static constexpr int DAY = 86400;    // seconds
    static constexpr int BOX_ID = 1;
    static constexpr std::array<int, 6> DIAMOND_ITEM_IDS = {1, 2, 3, 4, 5, 6};  // as the shop shows them
    static constexpr int TALENT_MAX_POINT = 6;
    static constexpr int TALENT_INIT_POINT = 8;
    static constexpr int NEWBIE_INJURED_CD = 120;         // days
    static constexpr int NEWBIE_USER_CHOOSE_CD = 45;      // days
    static constexpr int FIRST_EVT_AFTER_BORN_DAYS = 60;  // days of a golfer's first Next
    static constexpr int DAYS_PER_NEXT_ROUND = 7;         // days of each later one
};

struct GameServerSetting {
    static inline bool AD_IS_OPEN = true;  // rewarded videos are offered
};

// Keys of a golfer's cool-downs.
struct GameCD {
    static constexpr int USER_CHOOSE = 1001;
    static constexpr int INJURED = 1002;
    static constexpr int LIFE_EVENT = 1'000'000;  // + its id: until when it rests
    static constexpr int JOKE = 2'000'000;        // + message x 100 + variant: when it was told
};

struct GolfClubId {
    static constexpr int DriveClub = 400001;
    static constexpr int LongIronClub = 400002;
    static constexpr int ShortIronClub = 400003;
    static constexpr int WedgeClub = 400004;
    static constexpr int PutterClub = 400005;
};

struct MatchStage {
    static constexpr int REGULAR = 1;
    static constexpr int PLAYOFF = 2;
};

struct ResPath {
    static constexpr const char* AUDIO_MUSIC = "Audio/Music/";
    static constexpr const char* AUDIO_SOUND = "Audio/Sound/";
};
