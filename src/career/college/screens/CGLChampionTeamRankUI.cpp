#include "career/college/screens/CGLChampionTeamRankUI.h"

#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

void CGLChampionTeamRankUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHide<CGLChampionTeamRankUI>); }

void CGLChampionTeamRankUI::AfterActive() {
    cGLChampionTeamRankOSA->MakeReady();
    cGLChampionTeamRankOSA->SetData(Properties().datas);
    OSAAnim::MoveToPlayersRow(cGLChampionTeamRankOSA.Get());
}
