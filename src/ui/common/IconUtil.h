// Finds the icons, flags, portraits and badges of the game by what they show:
//     flag->sprite = IconUtil::GetCountryIcon(player.country);      medal->sprite = IconUtil::GetRankIcon(1);
// A missing picture is logged and replaced by "Icons/default", a missing flag by that of the United States.
#pragma once

#include <optional>

#include "core/Utility.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/base/NamedEnum.h"
#include "engine/canvas/Sprites.h"

// Atlases for GetPackedIcon and Getter. None of these paths ends with "/", because a Getter would
// then take it for a folder and look for single pictures.
struct SpriteAtlasPath {
    static constexpr const char* GOLF_LG_CLUB_ICON = "SpriteAtlas/LgClubIcon";
    static constexpr const char* LG_MAIN_UI = "SpriteAtlas/LGMainUI";
    static constexpr const char* LG_GOODS_ICON = "SpriteAtlas/LgGoodIcon";
    static constexpr const char* BALL = "SpriteAtlas/ball";
    static constexpr const char* COUNTRY_SELECT_ICON = "SpriteAtlas/countrySelect";
    static constexpr const char* COUNTRY_ICON = "SpriteAtlas/country";
    static constexpr const char* NCAA_TEAM = "SpriteAtlas/ncaaTeam";
    static constexpr const char* RANK_ICON = "SpriteAtlas/rankIcon";
    static constexpr const char* ROLE_ICON = "SpriteAtlas/roleIcon";
    static constexpr const char* STATUS_ICON = "SpriteAtlas/status";
    static constexpr const char* MAIN_MESSAGE_ICON = "SpriteAtlas/mainMsgIcon";
    static constexpr const char* GOLF_SHAFT_ICON = "SpriteAtlas/golfShaftIcon";
    static constexpr const char* GOODS_ICON = "SpriteAtlas/goodIcon";
    static constexpr const char* SHOP_DIAMOND_ICON = "SpriteAtlas/shopDiamondIcon";
    static constexpr const char* HONOR_ICON = "SpriteAtlas/honor";
    static constexpr const char* TRAIN_SPECIAL_ICON = "SpriteAtlas/trainSpecialIcon";
    static constexpr const char* TRAIN_PERSONAL_ICON = "SpriteAtlas/trainPersonalIcon";
    static constexpr const char* TRAIN_PERSONAL_BG = "SpriteAtlas/trainItemBg";
    static constexpr const char* ACHV_ICON = "SpriteAtlas/achv";
    static constexpr const char* POINT_NUMS = "SpriteAtlas/pointNums";
    static constexpr const char* MAIN_BTN_ICON = "SpriteAtlas/mainBtn";
    static constexpr const char* EVENT_INFORM_ICON = "SpriteAtlas/eventPic";
    static constexpr const char* STROKE_HOLE_BG = "SpriteAtlas/strokeHoleBg";
    static constexpr const char* STROKE_BALL_TYPE = "SpriteAtlas/ballType";
    static constexpr const char* GRAND_SLAM = "SpriteAtlas/grandSlam";
    static constexpr const char* CHAMPION_CUP = "SpriteAtlas/championCup";
    static constexpr const char* CROSS_STAR_TYPE = "SpriteAtlas/crossStarType";
    static constexpr const char* TALENT = "SpriteAtlas/Talent";
    static constexpr const char* LG_CONQUEST_COURSE_HOLE_MAP = "SpriteAtlas/LGConquestCourseHoleMap";
    static constexpr const char* LG_CONQUEST_COURSE_LIST_MAP = "SpriteAtlas/LGConquestCourseListMap";
    static constexpr const char* LG_CONQUEST_COURSE_MAIN_MAP = "SpriteAtlas/LGConquestCourseMainMap";
};

// Paths of pictures that lie outside the atlases. Folders must keep their closing "/": it makes a
// Getter choose GetIcon, and it also separates the folder from the picture's name.
struct DirectSpritePath {
    // The one complete path here. It is loaded directly, since as a Getter's source it would pass
    // for an atlas.
    static constexpr const char* DEFAULT_ICON = "Icons/default";
    static constexpr const char* PVP_MAP = "PvpMap/";
    static constexpr const char* PVP_SHAFT_ICON = "Icons/LgShaftIcon/";
    static constexpr const char* COURSE_ICON = "Icons/courseIcon/";
    static constexpr const char* RANDOM_CHOSE_ICON = "Icons/randomChoseIcon/";
    static constexpr const char* SURROUNDINGS = "Icons/surroundings/";
    static constexpr const char* LEAGUE_PROMOTION_LOGO = "Icons/promoteRegLogo/";
    static constexpr const char* LARGE_FLAG = "LargeFlag/";
    static constexpr const char* RETIRING_GOLFER = "Icons/retiringGolfer/";
};

// The shape of a talent on its grid: one cell, two side by side, or two stacked.
NAMED_ENUM(TalentItemType, None = 0, Normal = 1, Horizontal = 2, Vertical = 3);

class IItemData;

namespace IconUtil {
// Looks for iconName inside the atlas. On failure it logs a warning and returns the default icon,
// so callers can't tell from a null check that the picture was missing.
SpritePtr GetPackedIcon(const std::string& atlasPath, const std::string& iconName);
// Loads the single picture at spritePath + iconName, so "Icons/courseIcon/" and "12" give
// "Icons/courseIcon/12". Failure is handled as in GetPackedIcon.
SpritePtr GetIcon(const std::string& spritePath, const std::string& iconName);
// The item supplies both the atlas and the name, so no table here has to know the kinds of items.
SpritePtr GetItemIcon(const IItemData& item);  // an item of the career or of the league

// Finds pictures of one kind. `source` is an atlas, or a folder when it ends with "/". In `nameFormat`, {0} and {1}
// stand for the arguments.
struct Getter {
    // Not owned: the text must outlive the Getter. The constants below point to literals, which
    // last for the whole run.
    const char* source;
    // The Getters below are filled in by position, source first, so the order of these two fields
    // matters. A constructor or a private data field would end this plain brace initialisation.
    const char* nameFormat;

    // Lets a Getter be called like a function with as many arguments as its format needs.
    // GetTalentBall(2), for example, formats "group2_ball" and looks for it in the talent atlas.
    template <class... Args>
    SpritePtr operator()(const Args&... args) const {
        // The temporary array lives until Find returns, which is long enough for the span that
        // Find receives. Find must not keep that span.
        return Find(std::array<FormatValue, sizeof...(Args)>{ToFormatValue(args)...});
    }

private:
    // Brings numbers, texts and enums to the one type that Find accepts, so that the formatting
    // itself can stay out of the header.
    template <class T>
    static FormatValue ToFormatValue(const T& value) {
        // Enums go in by their number, not by their name: an enum value of 3 passed to GetItemBg
        // gives "bg_3".
        if constexpr (std::is_enum_v<T>) {
            return static_cast<int>(value);
        } else {
            return value;
        }
    }
    // Formats the name, then calls GetIcon if `source` ends with "/" and GetPackedIcon otherwise.
    // The missing-picture handling of those two therefore applies to the Getters as well.
    SpritePtr Find(std::span<const FormatValue> args) const;
};

// ── by a name from a table ──
inline constexpr Getter GetResIcon{SpriteAtlasPath::GOODS_ICON, "{0}"};
// Has the same atlas and format as GetResIcon, so both return the same picture for the same name.
inline constexpr Getter GetGoodsIcon{SpriteAtlasPath::GOODS_ICON, "{0}"};
inline constexpr Getter GetShopDiamondIcon{SpriteAtlasPath::SHOP_DIAMOND_ICON, "{0}"};
inline constexpr Getter GetMainMessageIcon{SpriteAtlasPath::MAIN_MESSAGE_ICON, "{0}"};
inline constexpr Getter GetHonorIcon{SpriteAtlasPath::HONOR_ICON, "{0}"};
inline constexpr Getter GetAchvIcon{SpriteAtlasPath::ACHV_ICON, "{0}"};
inline constexpr Getter GetTrainSpecialIcon{SpriteAtlasPath::TRAIN_SPECIAL_ICON, "{0}"};
inline constexpr Getter GetTrainPersonalIcon{SpriteAtlasPath::TRAIN_PERSONAL_ICON, "{0}"};
inline constexpr Getter GetTrainPersonalBg{SpriteAtlasPath::TRAIN_PERSONAL_BG, "{0}"};  // {0}: tier
inline constexpr Getter GetEventInformIcon{SpriteAtlasPath::EVENT_INFORM_ICON, "{0}"};
inline constexpr Getter GetTalentIcon{SpriteAtlasPath::TALENT, "{0}"};
inline constexpr Getter GetGolfShaftIconGold{SpriteAtlasPath::GOLF_SHAFT_ICON, "{0}"};
// Three looks of one shaft share an atlas and differ by suffix: for "5" the names are "5",
// "5_white" and "5_battle".
inline constexpr Getter GetGolfShaftIconWhite{SpriteAtlasPath::GOLF_SHAFT_ICON, "{0}_white"};
inline constexpr Getter GetGolfShaftIconBattle{SpriteAtlasPath::GOLF_SHAFT_ICON, "{0}_battle"};
inline constexpr Getter GetRoleIcon{SpriteAtlasPath::ROLE_ICON, "{0}"};
// Reads single pictures from a folder, whereas GetRoleIcon reads from an atlas.
inline constexpr Getter GetRetiringGolfer{DirectSpritePath::RETIRING_GOLFER, "{0}"};  // {0}: as for GetRoleIcon
inline constexpr Getter GetStrokeBallTypeIcon{SpriteAtlasPath::STROKE_BALL_TYPE, "{0}"};
inline constexpr Getter GetCourseIcon{DirectSpritePath::COURSE_ICON, "{0}"};
inline constexpr Getter GetRandomChoseIcon{DirectSpritePath::RANDOM_CHOSE_ICON, "{0}"};
inline constexpr Getter GetSurroundings{DirectSpritePath::SURROUNDINGS, "{0}"};  // landscapes and buildings of the home

// ── by number ──
inline constexpr Getter GetItemBg{SpriteAtlasPath::GOODS_ICON, "bg_{0}"};  // {0}: tier
// The prefix is the second argument but comes first in the name: ball 12 with prefix "s_" gives
// "s_12". Both arguments are needed.
inline constexpr Getter GetBallIcon{SpriteAtlasPath::BALL, "{1}{0}"};      // {0}: ball, {1}: prefix
// Uses the three-digit form of the flag names, so 36 gives "036". A missing picture gives the
// default icon here, not a default flag, because this Getter bypasses the flag functions.
inline constexpr Getter GetCountrySelectIcon{SpriteAtlasPath::COUNTRY_SELECT_ICON, "{0:000}"};
inline constexpr Getter GetNCAATeamIcon{SpriteAtlasPath::NCAA_TEAM, "{0}"};
inline constexpr Getter GetRankIcon{SpriteAtlasPath::RANK_ICON, "{0}"};
inline constexpr Getter GetRankMedal{SpriteAtlasPath::RANK_ICON, "{0}_blank"};  // GetRankIcon without the number
inline constexpr Getter GetStatusIcon{SpriteAtlasPath::STATUS_ICON, "{0}"};
inline constexpr Getter GetPointNums{SpriteAtlasPath::POINT_NUMS, "{0}"};
inline constexpr Getter GetCrossStarType{SpriteAtlasPath::CROSS_STAR_TYPE, "{0}"};
// The group number stands inside the name, as in GetTalentBigGridBg, and both read the same atlas.
inline constexpr Getter GetTalentBall{SpriteAtlasPath::TALENT, "group{0}_ball"};
inline constexpr Getter GetTalentDetailBg{SpriteAtlasPath::TALENT, "group{0}_detail_bg"};

// ── matches ──
inline constexpr Getter GetMainBtnIcon{SpriteAtlasPath::MAIN_BTN_ICON, "{0}"};
inline constexpr Getter GetGrandSlamChampionLogo{SpriteAtlasPath::GRAND_SLAM, "champion_{0}"};
inline constexpr Getter GetGrandSlamMap{SpriteAtlasPath::GRAND_SLAM, "reg_map_{0}"};
inline constexpr Getter GetPromoteRegLogo{DirectSpritePath::LEAGUE_PROMOTION_LOGO, "{0}"};

// ── the league ──
inline constexpr Getter GetLGMain{SpriteAtlasPath::LG_MAIN_UI, "{0}"};
inline constexpr Getter GetLGClubIconWhite{SpriteAtlasPath::GOLF_LG_CLUB_ICON, "{0}_white"};
inline constexpr Getter GetPvpResIcon{SpriteAtlasPath::LG_GOODS_ICON, "{0}"};
inline constexpr Getter GetPvpGoodsIcon{SpriteAtlasPath::LG_GOODS_ICON, "{0}"};
// Equal to GetBallIcon in atlas and format, including the swapped order of number and prefix.
inline constexpr Getter GetPvpBallIcon{SpriteAtlasPath::BALL, "{1}{0}"};
inline constexpr Getter GetPvpBigShaftIcon{DirectSpritePath::PVP_SHAFT_ICON, "{0}"};
inline constexpr Getter GetPvpMap{DirectSpritePath::PVP_MAP, "{0}"};  // a hole from above
// The names inside this atlas repeat the atlas's own name: 5 gives "LGConquestCourseHoleMap5". The
// list and main maps below follow the same pattern, each in its own atlas.
inline constexpr Getter GetLGConquestCourseHoleMap{SpriteAtlasPath::LG_CONQUEST_COURSE_HOLE_MAP,
                                                   "LGConquestCourseHoleMap{0}"};
inline constexpr Getter GetLGConquestCourseListMap{SpriteAtlasPath::LG_CONQUEST_COURSE_LIST_MAP,
                                                   "LGConquestCourseListMap{0}"};
inline constexpr Getter GetLGConquestCourseMainMap{SpriteAtlasPath::LG_CONQUEST_COURSE_MAIN_MAP,
                                                   "LGConquestCourseMainMap{0}"};

// ── special cases ──
SpritePtr GetCountryIcon(ConfCountryEnum country);
// Falls back to the large flag of the default country, so the replacement comes from the same set
// as the flag asked for.
SpritePtr GetLargeCountryIcon(ConfCountryEnum country);
// The cast does not check the number. A code without a flag ends in the default flag, like any
// other missing one.
inline SpritePtr GetPvpCountryIcon(int country) { return GetCountryIcon(static_cast<ConfCountryEnum>(country)); }
SpritePtr GetPvpCountryIcon(const std::string& country);  // a code as text, or the name of a flag
// The large form is a separate picture in the same atlas, named `pic` with "_big" added.
SpritePtr GetStrokeHoleBg(const std::string& pic, bool isBigBg);
// Without a matchId it asks the atlas for its picture named "default", which is not the general
// default icon.
SpritePtr GetChampionCup(std::optional<int> matchId = std::nullopt);
SpritePtr GetTalentBigGridBg(int group, TalentItemType talentItemType);  // null for None
}  // namespace IconUtil
