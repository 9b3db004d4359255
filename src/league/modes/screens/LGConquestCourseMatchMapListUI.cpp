/*
 * Shows the conquest courses as a list and plays its entrance. RefreshOSA builds the row data, and
 * AfterActive picks the row to start at and launches a coroutine. That coroutine jumps to the row
 * while the list is transparent, then lets the visible rows rise and fade in one by one. Stopping
 * it early always goes through StopEnterAnimation, which leaves the list visible and not busy.
 */
#include "league/modes/screens/LGConquestCourseMatchMapListUI.h"

#include "core/ActionManager.h"
#include "engine/canvas/Motion.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/Extensions.h"

namespace {
constexpr float kRiseDistance = 60;  // units
// Rows start 0.08 s apart. With five visible rows the last starts at 0.32 s, and the entrance ends
// at 0.67 s.
constexpr float kRiseTime = 0.35f, kRowDelaySeconds = 0.08f;

// The first course with holes to pass or a reward to claim, or the last course when there is none.
int InitialScrollIndex() {
    const auto courses = ConquestRules::ShownCourses();
    const auto firstUnfinished = std::ranges::find_if(courses, [](auto* course) {
        const auto progress = ConquestProgress::Of(*course);
        return !progress.IsConquered() || !progress.IsRewardClaimed();
    });
    // With 5 courses all finished, the search gives 5, which is limited to 4, the last index. With
    // no courses the inner maximum turns -1 into 0, so the result is 0.
    return static_cast<int>(
        std::min(firstUnfinished - courses.begin(), std::max<std::ptrdiff_t>(std::ssize(courses) - 1, 0)));
}
}  // namespace

// ── the entrance ──

void LGConquestCourseMatchMapListOSA::PlayEnterAnimation(int scrollIndex) {
    // This must precede the next line, because it sets the list's alpha back to 1.
    StopEnterAnimation();
    Extensions::SetAlpha(GetNode(), 0);
    enterCoroutine_ = StartCoroutine(RunEnterAnimation(scrollIndex));
}

Coroutine LGConquestCourseMatchMapListOSA::RunEnterAnimation(int scrollIndex) {
    while (!IsReady()) co_await Wait::NextFrame();
    co_await Wait::NextFrame();
    // The count is tested first because std::clamp needs an upper bound that is not below the
    // lower one, and an empty list would give -1.
    if (Count() > 0) JumpTo(std::clamp(scrollIndex, 0, Count() - 1));
    // The visible rows are read a frame after the jump, so that they are the rows around the
    // target.
    co_await Wait::NextFrame();
    enterAnimationSequence_ = Tweens::NewSequence(this);
    float delay = 0;
    for (const ListRow* row : VisibleRows()) {
        RectTransform* const rect = RectTransform::Of(row->root.Get());
        // The resting height is noted before the row is shifted. A row at -200 starts at -260 and
        // rises back to -200.
        const float endY = rect->AnchoredPosition().y;
        rect->SetAnchoredPosition(rect->AnchoredPosition() - Vec2{0, kRiseDistance});
        Extensions::SetAlpha(row->root.Get(), 0);
        enterAnimationSequence_.Insert(delay, Motion::AnchoredY(rect, endY, kRiseTime).SetEase(Ease::OutCubic));
        // Inserted at the same delay as the movement, so the row fades in while it rises.
        enterAnimationSequence_.Insert(delay, Motion::Alpha(Group::Of(row->root.Get()), 1, kRiseTime));
        delay += kRowDelaySeconds;
    }
    // The list is shown only now that each visible row is transparent itself. Earlier, the rows
    // would flash at their final places.
    Extensions::SetAlpha(GetNode(), 1);
    SetBusyWithAnimation(true);
    co_await Wait::Until([this] { return !enterAnimationSequence_.Alive(); });
    SetBusyWithAnimation(false);
    RebindRows();  // moves the rows to their places, which differ if the window's size has changed meanwhile
}

void LGConquestCourseMatchMapListOSA::StopEnterAnimation() {
    // The coroutine is stopped before the sequence is killed. It waits for the sequence to end,
    // and would otherwise go on to rebind the rows.
    Component::StopCoroutine(enterCoroutine_);
    enterAnimationSequence_.Kill(true);
    // The coroutine may have been stopped while the list was busy or still transparent, so both
    // states are reset here.
    SetBusyWithAnimation(false);
    Extensions::SetAlpha(GetNode(), 1);
}

// The entrance animates the rect and the group of a row separately, so both need their tweens
// killed. Alpha is then set to 1, since a row caught in mid-fade would stay faint for its next
// course.
void LGConquestCourseMatchMapListOSA::BeforeReuse(ListRow& row) {
    Tweens::Kill(RectTransform::Of(row.root.Get()), true);
    Tweens::Kill(Group::Of(row.root.Get()), true);
    Extensions::SetAlpha(row.root.Get(), 1);
    MyItemOSABase::BeforeReuse(row);
}

void LGConquestCourseMatchMapListOSA::OnDisable() {
    StopEnterAnimation();
    MyItemOSABase::OnDisable();
}

// ── the screen ──

void LGConquestCourseMatchMapListUI::RefreshOSA() {
    LGConquestCourseMatchMapListOSA::Datas rows;
    for (const auto* course : ConquestRules::ShownCourses())
        rows.push_back(std::make_shared<LGConquestCourseMatchMapListItemData>(course));
    lGConquestCourseMatchMapListOSA->SetData(std::move(rows));
}

void LGConquestCourseMatchMapListUI::AfterActive() {
    // The index is counted over ShownCourses(), the same source RefreshOSA builds the rows from,
    // so it can serve as a row index.
    lGConquestCourseMatchMapListOSA->PlayEnterAnimation(InitialScrollIndex());
}

void LGConquestCourseMatchMapListUI::AddListeners() {
    On(closeButton, [] {
        PlayClickAndLog("LGConquestCourseMatchMapListUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGConquestCourseMatchMapListUI>();
    });
    // New progress replaces the rows without playing the entrance again.
    On(ActionManager::UpdateData::RefreshConquestCourse, [this] { RefreshOSA(); });
}
