/*
 * Builds 150 rows in which the player's row, ranked last, has been put on top, then lets
 * RankChangeOSA move it down to its proper place. AfterActive makes the rows and hands them to the
 * list, and the animation starts one frame later. DevelopListItem draws each row from its stored
 * rank, not from its place in the list.
 */
#include "devtools/career/DevelopListAnimUI.h"

#include "core/GolfDebug.h"
#include "engine/scene/Coroutine.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kRowCount = 150;
// The placeholders are numbered across the whole set, so a text may use just some of them; keep
// the numbers when changing the words.
constexpr RankChangeLogTexts kDevelopListLogTexts{
    .start = "DevelopListOSA , PlayListAnim , oldIndex:{1} , newIndex:{2} , rows:{3}",
    .noRow = "DevelopListOSA , PlayListAnim , the own row {0} is not there",
    .noRowAbove = "DevelopListOSA , PlayListAnim , no row beside {0}",
    .endNoRow = "DevelopListOSA , PlayListAnim , the own row {0} did not arrive",
    .endError = "DevelopListOSA , PlayListAnim , end , {5}",
    .swapNoRow = "DevelopListOSA , PlayListAnim , row {4} is not there to be passed",
    .swapError = "DevelopListOSA , PlayListAnim , swap , {5}",
};
}  // namespace

void DevelopListItem::SetData(int index, DevelopListItemData& data) {
    // The stored rank counts from 0 and the shown one from 1, so index 149 appears as 150.
    rankRow->Bind(index, {data.index + 1, false}, data.IsMine);
    messageText->text = data.IsMine ? "<color=#FFFFFF>!!!!!!!!!!</color>" : "----------";
}

DevelopListOSA::DevelopListOSA() : RankChangeOSA(kDevelopListLogTexts) {}

void DevelopListAnimUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<DevelopListAnimUI>); }

void DevelopListAnimUI::MoveElement(DevelopListOSA::Datas& rows, int from, int to) {
    if (!Utility::MoveElement(rows, from, to)) GolfDebug::LogError("索引超出范围");
}

void DevelopListAnimUI::AfterActive() {
    DevelopListOSA::Datas rows;
    for (int i = 0; i < kRowCount; ++i) {
        rows.push_back(std::make_shared<DevelopListItemData>());
        rows.back()->index = i;
    }
    // Must happen before the move, while back() is still the row with index 149. Afterwards the
    // list reads 149, 0, 1 and so on up to 148.
    rows.back()->IsMine = true;
    MoveElement(rows, kRowCount - 1, 0);
    developListOSA->SetData(std::move(rows));
    Later::NextFrame([list = Ref<DevelopListOSA>(developListOSA.Get())] {
        // The panel may be closed or destroyed within that frame, so the reference and the node
        // are both checked. The animation runs from place 0 to place 149.
        if (list && list->GetNode()->IsActive()) list->PlayListAnim(0, kRowCount - 1);
    });
}
