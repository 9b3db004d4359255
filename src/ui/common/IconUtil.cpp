/*
 * Turns an item, a country or a few arguments into a sprite. A Getter first formats the picture's
 * name, then looks it up in an atlas or a folder, depending on how its source ends. Both lookups
 * log a failure once and hand back the default icon. The flag functions build on this and swap
 * that default icon for the default country's flag.
 */
#include "ui/common/IconUtil.h"

#include <charconv>
#include <set>

#include "core/ResManager.h"
#include "engine/base/Log.h"
#include "facade/Items.h"

// Teaches ResManager::Load to fetch sprites. It must stay above the first use of Load<Sprite> in
// this file.
template <>
struct ResourceLoader<Sprite> {
    static constexpr ResourceKind kKind = ResourceKind::Sprite;
    static SpritePtr Load(const std::string& path) { return CanvasBackend::TheSprites().FindIcon(path); }
};

namespace {
constexpr const char* kDefaultCountry = "840";
constexpr IconUtil::Getter kGetFlag{SpriteAtlasPath::COUNTRY_ICON, "{0}"};
constexpr IconUtil::Getter kGetLargeFlag{DirectSpritePath::LARGE_FLAG, "{0}"};

SpritePtr DefaultIcon() { return ResManager::Load<Sprite>(DirectSpritePath::DEFAULT_ICON); }

// Logs each missing picture only once: a list asks for it whenever it binds the row.
void WarnOnce(const std::string& message) {
    // Lives as long as the program and holds one entry for each different message.
    static std::set<std::string> loggedMessages;
    if (loggedMessages.insert(message).second) Log::Warning(message);
}

// Pads the code to three digits, so 36 becomes "036", the form in which flags are named.
std::string FlagName(ConfCountryEnum country) { return Utility::SafeFormat("{0:000}", static_cast<int>(country)); }

SpritePtr FlagOrDefault(const IconUtil::Getter& getFlag, const std::string& name) {
    const SpritePtr flag = getFlag(name);
    // A failed lookup usually yields the default icon instead of null, so that icon is recognised
    // by its name. The second lookup is not checked again: if the default flag is missing too, its
    // result is returned as it is.
    const bool isMissing = !flag || flag->name == "default";
    return isMissing ? getFlag(kDefaultCountry) : flag;
}
}  // namespace

SpritePtr IconUtil::GetPackedIcon(const std::string& atlasPath, const std::string& iconName) {
    SpriteSource& source = CanvasBackend::TheSprites();
    if (SpritePtr sprite = source.FindInAtlas(atlasPath, iconName)) return sprite;
    // An atlas without any names is reported as missing itself; otherwise the blame falls on the
    // icon.
    const char* missingPart = source.SpriteNames(atlasPath).empty() ? "spriteAtlas" : "iconSprite";
    WarnOnce(std::string("IconUtil , GetPackedIcon , ") + missingPart + " == null , atlasPath = " + atlasPath +
             " , iconName = " + iconName);
    return DefaultIcon();
}

SpritePtr IconUtil::GetIcon(const std::string& spritePath, const std::string& iconName) {
    // The two parts are joined as they are, so spritePath must bring its own closing "/".
    if (SpritePtr sprite = ResManager::Load<Sprite>(spritePath + iconName)) return sprite;
    WarnOnce("IconUtil , GetIcon , spriteAtlas == null , spritePath = " + spritePath + " , iconName = " + iconName);
    return DefaultIcon();
}

SpritePtr IconUtil::Getter::Find(std::span<const FormatValue> args) const {
    const std::string name = Utility::SafeFormatWithArgs(nameFormat, args);
    return std::string_view(source).ends_with('/') ? GetIcon(source, name) : GetPackedIcon(source, name);
}

SpritePtr IconUtil::GetItemIcon(const IItemData& item) {
    const SpriteName name = item.GetSprite();
    // The Getter just borrows the atlas text, which the local `name` keeps alive during the call.
    return Getter{name.atlas.c_str(), "{0}"}(name.name);
}

SpritePtr IconUtil::GetCountryIcon(ConfCountryEnum country) { return FlagOrDefault(kGetFlag, FlagName(country)); }

SpritePtr IconUtil::GetLargeCountryIcon(ConfCountryEnum country) {
    return FlagOrDefault(kGetLargeFlag, FlagName(country));
}

SpritePtr IconUtil::GetPvpCountryIcon(const std::string& country) {
    int code = 0;
    const char* const end = country.data() + country.size();
    const auto [stop, error] = std::from_chars(country.data(), end, code);
    // The whole text must be a number to count as a code: "36" is read as 36 and finds flag "036",
    // while "36x" or an empty text is used as a flag name unchanged.
    return error == std::errc() && stop == end ? GetPvpCountryIcon(code) : FlagOrDefault(kGetFlag, country);
}

SpritePtr IconUtil::GetStrokeHoleBg(const std::string& pic, bool isBigBg) {
    return GetPackedIcon(SpriteAtlasPath::STROKE_HOLE_BG, pic + (isBigBg ? "_big" : ""));
}

SpritePtr IconUtil::GetChampionCup(std::optional<int> matchId) {
    return GetPackedIcon(SpriteAtlasPath::CHAMPION_CUP, matchId ? std::to_string(*matchId) : "default");
}

SpritePtr IconUtil::GetTalentBigGridBg(int group, TalentItemType talentItemType) {
    const char* shape = nullptr;
    switch (talentItemType) {
        case TalentItemType::Normal: shape = "_normal_bg"; break;
        case TalentItemType::Horizontal: shape = "_horizontal_bg"; break;
        case TalentItemType::Vertical: shape = "_vertical_bg"; break;
        // Leaves without a log entry or default icon, unlike a picture that cannot be found.
        default: return nullptr;
    }
    return GetPackedIcon(SpriteAtlasPath::TALENT, "group" + std::to_string(group) + shape);
}
