// A list of standings that opens on the row of the player's golfer or team (without one, at the top) and can animate
// its change of place. `Item` needs a field `rankRow` with the moving parts, `Data` the flag IsMine.
#pragma once

#include <algorithm>

#include "career/competitions/screens/RankChangeAnimator.h"
#include "core/Utility.h"

template <class Item, class Data>
class RankChangeOSA : public MyItemOSABase<Item, Data>, public IRankChangeList {
public:
    using Datas = typename MyItemOSABase<Item, Data>::Datas;

    Field<Group> roundTogglesCanvasGroup{this, "roundTogglesCanvasGroup"};

    explicit RankChangeOSA(const RankChangeLogTexts& texts) : rankChange_(*this, texts) {}

    bool SetData(Datas datas) override {
        rankChange_.Stop();
        rankChange_.SetInputEnabled(true);
        this->InitIfNeeded();
        if (!MyItemOSABase<Item, Data>::SetData(std::move(datas))) return false;
        PlayerRowIndex() >= 0 ? this->JumpTo(PlayerRowIndex(), 0.5f, 0) : this->SetNormalizedPosition(1);
        return true;
    }
    void PlayListAnim(int oldIndex, int newIndex) { rankChange_.Play(oldIndex, newIndex); }
    void OnDisable() override {
        MyItemOSABase<Item, Data>::OnDisable();
        rankChange_.Stop();
        rankChange_.SetInputEnabled(true);  // the screen may next use the tabs without this list
    }

    UnfoldingList& Rows() override { return *this; }
    Group* Tabs() override { return roundTogglesCanvasGroup; }
    int PlayerRowIndex() const override {
        const auto found = std::ranges::find_if(this->shown_, [](const auto& row) { return row->IsMine; });
        return found == this->shown_.end() ? -1 : static_cast<int>(found - this->shown_.begin());
    }
    IRankChangeRow* RowAt(int index) const override {
        const auto* holder = this->FindViewsHolder(index);
        return holder ? holder->Item()->rankRow.Get() : nullptr;
    }
    void MoveRow(int from, int to) override { Utility::MoveElement(this->shown_, from, to); }

protected:
    RankChangeAnimator rankChange_;
};
