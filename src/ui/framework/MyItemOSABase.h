// The base of nearly every list of the game. A concrete list only names its row and its row's data:
//     struct MatchCdItemData : MyOSAItemDataBase { int age; };
//     class MatchCdItem : public MyOSAItemBase<MatchCdItemData> { ... };      // overrides SetData
//     class MatchCdOSA : public MyItemOSABase<MatchCdItem, MatchCdItemData> {};
// Data may be handed over before the list has started; it then appears by itself.
#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/Group.h"
#include "engine/canvas/List.h"

struct MyOSAItemDataBase {
    virtual ~MyOSAItemDataBase() = default;
};

template <class TData>
class MyOSAItemBase : public Component {
public:
    using Data = TData;
    virtual void SetData(int index, TData& data) = 0;
};

template <class TItem, class TData>
class ItemViewsHolder : public ListRow {
public:
    TItem* Item() const { return item_.Get(); }
    RectTransform* Views() const { return views_.Get(); }  // the part that unfolds; null when the row has no such child

    void CollectViews() override {
        item_ = root->template Get<TItem>();
        if (Node* views = root->Find("Views")) views_ = RectTransform::Of(views);
    }
    virtual void UpdateViews(TData& data, int index, bool) {
        if (item_) item_->SetData(index, data);
    }

private:
    Ref<TItem> item_;
    Ref<RectTransform> views_;
};

// The unfolding of the visible rows, the same for all lists.
class UnfoldingList : public List {
public:
    Value<float> showTime{this, "showTime", 0.5f};                     // seconds, of one row
    Value<float> unfoldGap{this, "unfoldGap", 0.05f};                  // seconds between two rows
    Value<bool> unfolds{this, "unfolds", false};                       // by itself, after each filling
    Field<Group> animCanvasGroup{this, "animCanvasGroup", kOptional};  // takes no touches until an unfold has ended
    bool BusyWithAnimation() const { return busy_; }
    void SetBusy(bool busy) { busy_ = busy; }  // for what else moves the rows

    // The visible rows flip in one after another; no sequence before the list has started.
    Sequence PlayReverseAnim();

protected:
    virtual RectTransform* ViewsOf(int index) const = 0;
    void EndAnimation();  // a new filling: not busy any more, touches wait for the next unfold

private:
    void TakeTouches(bool on) {
        if (animCanvasGroup) animCanvasGroup->takesTouches = on;
    }
    Sequence reverseAnimSeq_;
    bool busy_ = false;
};

template <class TItem, class TData, class TViewsHolder = ItemViewsHolder<TItem, TData>>
class MyItemOSABase : public UnfoldingList {
public:
    using Datas = std::vector<std::shared_ptr<TData>>;

    // False when the list has not started yet; the data is then shown when it does.
    virtual bool SetData(Datas datas) {
        datas_ = std::move(datas);
        return ShowDatas();
    }
    // Shows what was handed over last once more.
    bool SetDataAgain() { return SetData(datas_); }
    const Datas& listData() const { return shown_; }
    TViewsHolder* HolderOf(int index) const { return static_cast<TViewsHolder*>(RowOf(index)); }

    std::unique_ptr<ListRow> MakeRow(int) override { return std::make_unique<TViewsHolder>(); }
    void Bind(ListRow& row) override {
        static_cast<TViewsHolder&>(row).UpdateViews(*shown_.at(row.index), row.index, isFirstShow_);
    }
    void BeforeRebind(ListRow& row) override {  // it may have left in the middle of its unfolding
        RectTransform* const views = static_cast<TViewsHolder&>(row).Views();
        if (!views) return;
        Tweens::Kill(views);
        views->SetScale({1, 1, 1});
    }
    void OnStart() override {
        UnfoldingList::OnStart();
        if (isFirstShow_) SetDataAgain();  // of the most derived class: what it does after a filling happens now
    }
    void OnDisable() override { isFirstShow_ = true; }

protected:
    RectTransform* ViewsOf(int index) const override {
        const auto* holder = HolderOf(index);
        return holder ? holder->Views() : nullptr;
    }
    Datas shown_;  // what the rows show; a list that moves rows changes it together with them

private:
    bool ShowDatas() {
        Stop();
        EndAnimation();
        if (!Ready()) return false;
        shown_ = datas_;
        Reset(static_cast<int>(shown_.size()));
        isFirstShow_ = false;
        if (unfolds) PlayReverseAnim();
        return true;
    }
    Datas datas_;
    bool isFirstShow_ = true;
};
