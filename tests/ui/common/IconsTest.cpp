// Tests which pictures the getters load, and what replaces a missing one.
#include <gmock/gmock.h>

#include <set>

#include "LogCapture.h"
#include "ui/common/IconUtil.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Knows a fixed list of pictures and returns null for the rest, so each getter's exact path and
// its replacement can be checked.
class PartialSpriteSource final : public SpriteSource {
public:
    // The sprite is named after the part behind the last slash. Without a slash, `rfind` gives
    // `npos`, which wraps to 0 when 1 is added, so the whole path is used.
    SpritePtr FindIcon(const std::string& path) override { return FindSprite(path, path.substr(path.rfind('/') + 1)); }
    SpritePtr FindInAtlas(const std::string& atlas, const std::string& name) override {
        return FindSprite(atlas + "/" + name, name);
    }
    std::vector<std::string> SpriteNames(const std::string& atlas) override {
        // An empty list makes `SpriteAtlas/lost` count as an atlas that does not exist. Other
        // atlases need at least one name, so that only the single sprite is reported as missing.
        return atlas == "SpriteAtlas/lost" ? std::vector<std::string>() : std::vector<std::string>{"one"};
    }

private:
    SpritePtr FindSprite(const std::string& path, const std::string& name) const {
        static const std::set<std::string> paths = {"Icons/default",
                                                    "Icons/promoteRegLogo/1001",
                                                    "SpriteAtlas/country/036",
                                                    "SpriteAtlas/country/826",
                                                    "SpriteAtlas/country/840",
                                                    "LargeFlag/036",
                                                    "LargeFlag/840",
                                                    "SpriteAtlas/championCup/default_cup",
                                                    "SpriteAtlas/ball/white_7002",
                                                    "SpriteAtlas/golfShaftIcon/3_white",
                                                    "SpriteAtlas/goodIcon/bg_4",
                                                    "SpriteAtlas/Talent/group2_vertical_bg",
                                                    "SpriteAtlas/strokeHoleBg/7_big",
                                                    "SpriteAtlas/status/2"};
        if (!paths.contains(path)) return nullptr;
        auto sprite = std::make_shared<Sprite>();
        sprite->name = name;
        return sprite;
    }
};
// Only the number matters: `GetStatusIcon` must look for a sprite named `2`.
enum class GolferForm { Poor = 2 };

TEST(Icons, MissingIconsAreReplacedByDefaults) {
    CanvasBackend::Set(std::static_pointer_cast<SpriteSource>(std::make_shared<PartialSpriteSource>()));
    // Must exist before the table, because the getters already run while `rows` is being filled.
    LogCapture log;
    using namespace IconUtil;
    // Numbers of countries are padded to three digits, so 36 becomes `036`. Each name also proves
    // which prefix or suffix the getter adds.
    const struct {
        SpritePtr icon;
        const char* name;
    } rows[] = {{GetPvpCountryIcon(36), "036"},
                {GetPvpCountryIcon("826"), "826"},
                {GetLargeCountryIcon(ConfCountryEnum{36}), "036"},
                {GetBallIcon(7002, "white_"), "white_7002"},
                {GetGolfShaftIconWhite("3"), "3_white"},
                {GetItemBg(4), "bg_4"},
                {GetStatusIcon(GolferForm::Poor), "2"},
                {GetTalentBigGridBg(2, TalentItemType::Vertical), "group2_vertical_bg"},
                {GetStrokeHoleBg("7", true), "7_big"},
                {GetPromoteRegLogo(1001), "1001"}};
    for (const auto& row : rows) EXPECT_EQ(row.icon->name, row.name);
    // No picture is wanted here, so there is neither a default nor a line in the log.
    EXPECT_EQ(GetTalentBigGridBg(2, TalentItemType::None), nullptr);
    EXPECT_THAT(log.TakeLines(), ElementsAre());

    // Country 1234 is not in the list, so flag `840` replaces it, with one line logged for each
    // failed call.
    EXPECT_EQ(GetPvpCountryIcon(1234)->name, "840");
    EXPECT_EQ(GetPvpCountryIcon("Atlantis")->name, "840");
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("iconName = 1234"), HasSubstr("iconName = Atlantis")));
    EXPECT_EQ(GetLargeCountryIcon(ConfCountryEnum{1234})->name, "840");
    // The large flag is loaded by its own path rather than from an atlas, so two lines appear: one
    // from the loader and one from the getter. `TakeLines` also empties the log, so earlier lines
    // do not come back.
    EXPECT_THAT(log.TakeLines(), ElementsAre(HasSubstr("ResManager , Load"), HasSubstr("iconName = 1234")));
    // The atlas holds `default_cup`, but the getter asks for `default`. The result is therefore
    // the general picture `Icons/default`, as the first line logged below confirms.
    EXPECT_EQ(GetChampionCup()->name, "default");
    EXPECT_EQ(GetPackedIcon("SpriteAtlas/lost", "cup")->name, "default");
    EXPECT_EQ(GetCourseIcon("../../secret")->name, "default");
    // Three calls give four lines, since the course icon is reported by the loader and again by
    // the getter. The first two differ in what was null: the sprite in one case, the whole atlas
    // in the other.
    EXPECT_THAT(
        log.TakeLines(),
        ElementsAre("IconUtil , GetPackedIcon , iconSprite == null , atlasPath = SpriteAtlas/championCup , "
                    "iconName = default",
                    "IconUtil , GetPackedIcon , spriteAtlas == null , atlasPath = SpriteAtlas/lost , iconName = cup",
                    HasSubstr("ResManager , Load"), HasSubstr("spritePath = Icons/courseIcon/")));
    // The source is shared by the whole process, so it must not stay set for the tests that
    // follow.
    CanvasBackend::Set(std::shared_ptr<SpriteSource>());
}
}  // namespace
