#include "career/college/screens/CGLChampionTeamRankUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void CGLChampionTeamRankUI::AddListeners() { On(closeBtn, UIUtil::ClickToHide<CGLChampionTeamRankUI>); }

void CGLChampionTeamRankUI::AfterActive() {
    cGLChampionTeamRankOSA->MakeReady();
    cGLChampionTeamRankOSA->SetData(Properties().datas);
    OSAAnim::MoveToMine(cGLChampionTeamRankOSA.Get());
}
