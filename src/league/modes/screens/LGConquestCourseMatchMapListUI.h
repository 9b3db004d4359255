// The list of conquest courses.
#pragma once

#include "league/modes/screens/LGConquestCourseMatchMapListItem.h"
#include "ui/framework/Screen.h"

// The scrolling list of courses. Its entrance can be cut short at any moment by a restart, by
// disabling the list or, for a single row, by reuse.
class LGConquestCourseMatchMapListOSA final
    : public MyItemOSABase<LGConquestCourseMatchMapListItem, LGConquestCourseMatchMapListItemData> {
public:
    // Scrolls to a row; then the visible rows appear one after another.
    void PlayEnterAnimation(int scrollIndex);
    void BeforeReuse(ListRow& row) override;
    void OnDisable() override;

private:
    Coroutine RunEnterAnimation(int scrollIndex);
    void StopEnterAnimation();
    Sequence enterAnimationSequence_;
    // Covers the waiting before the entrance as well, when `enterAnimationSequence_` has not been
    // created yet.
    CoroutineHandle enterCoroutine_;
};

class LGConquestCourseMatchMapListUI final : public APanelController<> {
public:
    Field<Button> closeButton{this, "closeButton"};
    Field<LGConquestCourseMatchMapListOSA> lGConquestCourseMatchMapListOSA{this, "lGConquestCourseMatchMapListOSA"};

    void OnPropertiesSet() override { RefreshOSA(); }
    void AfterActive() override;
    void AddListeners() override;
    // The rows take their localized texts when they are bound, so a new language needs them bound
    // again.
    void OnLanguageChange() override { RefreshOSA(); }

private:
    void RefreshOSA();
};
