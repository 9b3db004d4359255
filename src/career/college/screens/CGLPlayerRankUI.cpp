#include "career/college/screens/CGLPlayerRankUI.h"

#include "career/college/screens/SeasonEnd.h"
#include "ui/common/AnimationExtensions.h"

void CGLPlayerRankUI::ShowRows(Rows rows) {
    cGLPlayerRankOSA->InitIfNeeded();
    cGLPlayerRankOSA->SetData(std::move(rows));
    OSAAnim::MoveToPlayerRow(cGLPlayerRankOSA.Get());
}

void CGLPlayerRankUI::OnClickNextBtn() {
    if (!SeasonEnd::ShowNextPage(ScreenId)) AreaRankUI::OnClickNextBtn();
}
