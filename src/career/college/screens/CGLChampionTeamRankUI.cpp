#include "career/college/screens/CGLChampionTeamRankUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void CGLChampionTeamRankUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<CGLChampionTeamRankUI>); }

void CGLChampionTeamRankUI::AfterActive() {
    cGLChampionTeamRankOSA->InitIfNeeded();
    cGLChampionTeamRankOSA->SetData(Properties().datas);
    OSAAnim::MoveToPlayerRow(cGLChampionTeamRankOSA.Get());
}
