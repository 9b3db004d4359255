// Constants that all parts of the game share.
#pragma once

#include <array>
#include <string_view>

struct GameConst {
    static constexpr std::array<std::string_view, 10> LanguageTypeList = {"en", "zh-TW", "kr", "jp", "de",
                                                                          "fr", "pt",    "es", "it", "th"};
    // The name of each language in that language, in the order of LanguageTypeList.
    static constexpr std::array<std::string_view, 10> LanguageTextDict = {
        "English", "中文(繁體)", "한국어", "日本語", "Deutsch", "Français", "Português", "Español", "Italiano", "ไทย"};

    static constexpr int EXP_TIMES = 4;  // the player allots new experience to abilities in this many shares
    static constexpr int DAY = 86400;    // seconds
    static constexpr int BOX_ID = 1;
    static constexpr std::array<int, 6> DIAMOND_ITEM_IDS = {1, 2, 3, 4, 5, 6};  // in the order of the shop
    static constexpr int TALENT_MAX_POINT = 6;
    static constexpr int TALENT_INIT_POINT = 8;
    static constexpr int NEWBIE_INJURED_CD = 120;         // days
    static constexpr int NEWBIE_USER_CHOOSE_CD = 45;      // days
    static constexpr int FIRST_EVT_AFTER_BORN_DAYS = 60;  // days of a golfer's first career step, unless it ends early
    static constexpr int DAYS_PER_NEXT_ROUND = 7;         // days of each later career step, unless it ends early
};

struct GameServerSetting {
    static inline bool AD_IS_OPEN = true;  // false: rewards for videos are granted without a video
};

// Keys of a golfer's cooldowns in RoleData::cdTime.
struct GameCD {
    static constexpr int USER_CHOOSE = 1001;
    static constexpr int INJURED = 1002;
    // To get a key, add the event's id to LIFE_EVENT, or message id x 100 + variant to JOKE.
    static constexpr int LIFE_EVENT = 1'000'000;  // when that event may happen again
    static constexpr int JOKE = 2'000'000;        // when that variant was last used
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
