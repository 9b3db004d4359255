/*
 * Registers the shot screen, its parts and its helper classes with the engine, then the previews
 * that show them.
 */
#include "league/play/screens/PlayScreens.h"

#include "engine/template/Templates.h"
#include "league/play/screens/LGFightUI.h"

void RegisterLGPlayScreens() {
    Templates::Add<LGFightUI>();
    Templates::Add<HoleBar>();
    Templates::Add<BigMap>();
    Templates::Add<MiniMap>();
    Templates::Add<BallGround>();
    Templates::Add<GreenView>();
    Templates::Add<PuttPreview>();
    Templates::Add<ShotShow>();
    Templates::Add<ShotTalk>();
    Templates::Add<TurnClock>();
    Templates::Add<ExtraGamePanel>();
    Templates::Add<MatchEndShow>();
    Templates::Add<ShotControls>();
    Templates::Add<StrengthPanel>();
    Templates::Add<GuideBattle>();
    // The classes from here on go to Classes instead of Templates. No class stands in both lists.
    Classes::Add<EnemyShots>();
    Classes::Add<SoloHoles>();
    Classes::Add<BigMapMarkItem>();
    Classes::Add<LGFightShotMessageItem>();
    Classes::Add<LandAhead>();
    Classes::Add<LandBall>();
    Classes::Add<GreenGround>();
    Classes::Add<SlopeArrows>();
    Classes::Add<DashedLine>();
    Classes::Add<LGFightLineRender>();
    Classes::Add<PushLineRenderer>();
    // The previews come last, after the classes that they show.
    RegisterClipScreenPreviews();
    RegisterLGPlayScreenPreviews();
}
