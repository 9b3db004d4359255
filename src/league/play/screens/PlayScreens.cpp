#include "league/play/screens/PlayScreens.h"

#include "engine/template/Templates.h"
#include "league/play/screens/BigMap.h"
#include "league/play/screens/ShotShow.h"
#include "league/play/screens/ShotTalk.h"

void RegisterLGPlayScreens() {
    Templates::Add<BigMap>();
    Templates::Add<ShotShow>();
    Templates::Add<ShotTalk>();
    Classes::Add<BigMapMarkItem>();
    Classes::Add<LGFightShotMessageItem>();
    Classes::Add<DashedLine>();
    Classes::Add<LGFightLineRender>();
    Classes::Add<PushLineRenderer>();
}
