#include "career/college/screens/CGLPlayerRankUI.h"

#include "career/college/screens/SeasonEnd.h"
#include "ui/common/AnimationExtensions.h"

void CGLPlayerRankUI::ShowRows(Rows rows) {
    cGLPlayerRankOSA->MakeReady();
    cGLPlayerRankOSA->SetData(std::move(rows));
    OSAAnim::MoveToMine(cGLPlayerRankOSA.Get());
}

void CGLPlayerRankUI::OnClickNextBtn() {
    if (!SeasonEnd::ShowNext(ScreenId)) AreaRankUI::OnClickNextBtn();
}
