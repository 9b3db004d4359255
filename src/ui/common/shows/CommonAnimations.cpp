/*
 * Adds component types to Classes, one call for each, and does nothing else. A new animation from
 * these headers needs its own line here before a template can use it, and the function has to run
 * before such templates are loaded.
 */
#include "ui/common/shows/CommonAnimations.h"

#include "engine/scene/Classes.h"
#include "ui/common/ImageFont.h"
#include "ui/common/MyOutline.h"
#include "ui/common/WidgetAnimations.h"
#include "ui/common/shows/DialogAnimations.h"
#include "ui/common/shows/LobbyAnimations.h"
#include "ui/common/shows/ResultAnimations.h"

void RegisterCommonAnimations() {
    Classes::Add<ImageFont>();
    Classes::Add<MyOutline>();

    Classes::Add<FloatAnim>();
    Classes::Add<IllusionAnim>();
    Classes::Add<LoomAnim>();
    Classes::Add<LoopAnim>();
    Classes::Add<ReverseFX>();
    Classes::Add<ScaleShowAnim>();
    Classes::Add<ShowItemAnim>();
    Classes::Add<UIBtnScaleEffect>();
    Classes::Add<UpShowAnim>();

    // Entrances of particular screens. The shared base DialogAnim isn't listed; its subclasses
    // TeamInviteUIAnim, LGNpcUIAnim and WelcomeStarterUIAnim are.
    Classes::Add<SelectRoleUIAnim>();
    Classes::Add<TeamInviteUIAnim>();
    Classes::Add<LGNpcUIAnim>();
    Classes::Add<WelcomeStarterUIAnim>();
    Classes::Add<CreateUIAnim>();
    Classes::Add<MainUIAnim>();
    Classes::Add<UserUIAnim>();
    Classes::Add<TrainUIAnim>();
    Classes::Add<ObtainItemsUIAnim>();
    Classes::Add<HonorGetUIAnim>();
    Classes::Add<RandomChoseUIAnim>();
    Classes::Add<BattleEighteenHolesUIAnim>();
    Classes::Add<CGLChampionUIAnim>();
    Classes::Add<CGLPersonlChampionUIAnim>();
    Classes::Add<CGLPlayerRankUIAnim>();
    Classes::Add<CGLSpiderChartUIAnim>();
    Classes::Add<CGLPromotionUIAnim>();
    Classes::Add<LGDailyRewardUIAnim>();
}
