#include "league/modes/screens/LGConquestCourseMatchMapListUI.h"

#include "core/ActionManager.h"
#include "engine/canvas/Motion.h"
#include "league/screens/Press.h"
#include "ui/common/Extensions.h"

namespace {
constexpr float kRiseDistance = 60;  // units
constexpr float kRiseTime = 0.35f, kRowDelaySeconds = 0.08f;

// The first course with holes to pass or a reward to claim, or the last course when there is none.
int InitialScrollIndex() {
    const auto courses = ConquestRules::ShownCourses();
    const auto open = std::ranges::find_if(courses, [](auto* course) {
        const auto progress = ConquestProgress::Of(*course);
        return !progress.Conquered() || !progress.Claimed();
    });
    return static_cast<int>(std::min(open - courses.begin(), std::max<std::ptrdiff_t>(std::ssize(courses) - 1, 0)));
}
}  // namespace

// ── the entrance ──

void LGConquestCourseMatchMapListOSA::PlayEnterAnimation(int scrollIndex) {
    StopEnterAnimation();
    Extensions::SetAlpha(GetNode(), 0);
    entering_ = Start(Enter(scrollIndex));
}

Coroutine LGConquestCourseMatchMapListOSA::Enter(int scrollIndex) {
    while (!Ready()) co_await Wait::NextFrame();
    co_await Wait::NextFrame();
    if (Count() > 0) JumpTo(std::clamp(scrollIndex, 0, Count() - 1));
    co_await Wait::NextFrame();
    enterAnimationSequence_ = Tweens::NewSequence(this);
    float start = 0;
    for (const ListRow* row : VisibleRows()) {
        RectTransform* const rect = RectTransform::Of(row->root.Get());
        const float goal = rect->AnchoredPosition().y;
        rect->SetAnchoredPosition(rect->AnchoredPosition() - Vec2{0, kRiseDistance});
        Extensions::SetAlpha(row->root.Get(), 0);
        enterAnimationSequence_.Insert(start, Motion::AnchoredY(rect, goal, kRiseTime).SetEase(Ease::OutCubic));
        enterAnimationSequence_.Insert(start, Motion::Alpha(Group::Of(row->root.Get()), 1, kRiseTime));
        start += kRowDelaySeconds;
    }
    Extensions::SetAlpha(GetNode(), 1);
    SetBusy(true);
    enterAnimationSequence_.OnComplete([this] { SetBusy(false); });
}

void LGConquestCourseMatchMapListOSA::StopEnterAnimation() {
    Component::Stop(entering_);
    enterAnimationSequence_.Kill(true);
    SetBusy(false);
    Extensions::SetAlpha(GetNode(), 1);
}

void LGConquestCourseMatchMapListOSA::BeforeRebind(ListRow& row) {
    Tweens::Kill(RectTransform::Of(row.root.Get()), true);
    Tweens::Kill(Group::Of(row.root.Get()), true);
    Extensions::SetAlpha(row.root.Get(), 1);
    MyItemOSABase::BeforeRebind(row);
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
    lGConquestCourseMatchMapListOSA->PlayEnterAnimation(InitialScrollIndex());
}

void LGConquestCourseMatchMapListUI::AddListeners() {
    On(closeButton, [] {
        Press("LGConquestCourseMatchMapListUI", "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGConquestCourseMatchMapListUI>();
    });
    On(ActionManager::UpdateData::RefreshConquestCourse, [this] { RefreshOSA(); });
}
