/*
 * Puts the widget types of the included headers into two registries, Classes and Templates,
 * through a single function that takes no input and returns nothing. Each type is passed as a
 * template argument, so its full declaration must be visible here through one of the includes. The
 * function keeps no state of its own; what it leaves behind is held by the two registries.
 */
#include "ui/common/CommonWidgets.h"

#include "engine/template/Templates.h"
#include "ui/common/AwardWidgets.h"
#include "ui/common/ItemCells.h"
#include "ui/common/LanguageList.h"
#include "ui/common/LayoutExtensions.h"
#include "ui/common/PassWidgets.h"
#include "ui/common/Radar.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/UpgradeEffect.h"

// A new widget needs its own line here, and its header above, before this function registers it.
void RegisterCommonWidgets() {
    Classes::Add<FixAnchoredPositionYByScreenTComponent>();
    Classes::Add<FixHeightByScreenTComponent>();
    Classes::Add<FixScaleByScreenTComponent>();
    Classes::Add<FixTopByScreenTComponent>();
    Classes::Add<ForceRebuildLayout>();
    Classes::Add<SetWidthByAnotherWidth>();
    Classes::Add<SettingSubTitleItem>();
    Classes::Add<HorizontalAdapter>();
    Classes::Add<AlphaTestImage>();
    Classes::Add<RegularPolygonDraw>();
    Classes::Add<PropertyGraph>();
    Classes::Add<DateItem>();
    Classes::Add<DarkLightItem>();
    Classes::Add<DragActionComponent>();

    Templates::Add<VideoBtn>();
    Templates::Add<SwitchItem>();
    Templates::Add<NavigationBtnItem>();
    Templates::Add<NewFeatureItem>();
    Templates::Add<SelectLangItem>();
    Templates::Add<LanguageList>();
    Templates::Add<GrossItem>();
    Templates::Add<SeasonTargetItem>();
    Templates::Add<RewardItem>();
    Templates::Add<RewardItemEmail>();
    Templates::Add<RewardRow>();
    Templates::Add<CostPanelGoodsItem>();
    Templates::Add<CostPanel>();
    Templates::Add<OwnPanelGoodsItem>();
    Templates::Add<OwnPanel>();
    Templates::Add<AllResourceItem>();
    Templates::Add<UpgradeEffect>();

    // Award and pass widgets follow the same split: AchvOSA and MedalFly go to Classes, the others
    // to Templates.
    Classes::Add<AchvOSA>();
    Classes::Add<MedalFly>();
    Templates::Add<AchvItem>();
    Templates::Add<TrophyPlace>();
    Templates::Add<TrophyCabinet>();
    Templates::Add<PassRewardView>();
    Templates::Add<PassHeader>();
}
