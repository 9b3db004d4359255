// The base class of nearly all lists in the game. A list only names the class of its rows and that of their data:
//     struct MatchCdItemData : MyOSAItemDataBase { int age; };
//     class MatchCdItem : public MyOSAItemBase<MatchCdItemData> { ... };      // overrides SetData
//     class MatchCdOSA : public MyItemOSABase<MatchCdItem, MatchCdItemData> {};
// SetData may be called before the list has started. The rows then appear as soon as it does.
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
    RectTransform* Views() const { return views_.Get(); }  // the child "Views", which unfolds; null when there is none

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

// Lets the visible rows of a list unfold one after another.
class UnfoldingList : public List {
public:
    Value<float> showTime{this, "showTime", 0.5f};     // seconds for one row
    Value<float> unfoldGap{this, "unfoldGap", 0.05f};  // seconds between two rows
    // Whether a MyItemOSABase calls PlayReverseAnim whenever it is filled. A TreeList ignores it.
    Value<bool> unfolds{this, "unfolds", false};
    // Takes no touches from the time when the list is filled until its rows have unfolded.
    Field<Group> animCanvasGroup{this, "animCanvasGroup", kOptional};
    bool BusyWithAnimation() const { return busy_; }
    void SetBusyWithAnimation(bool busy) { busy_ = busy; }  // when another animation of the rows starts or ends

    // Starts the unfolding. Returns an empty sequence when the list has not started yet.
    Sequence PlayReverseAnim();

protected:
    virtual RectTransform* UnfoldingPartOf(int index) const = 0;
    void ResetAnimation();  // call it when the list is filled again; touches stay blocked until its rows have unfolded

private:
    void SetTouchesEnabled(bool on) {
        if (animCanvasGroup) animCanvasGroup->takesTouches = on;
    }
    Sequence reverseAnimSeq_;
    bool busy_ = false;
};

template <class TItem, class TData, class TViewsHolder = ItemViewsHolder<TItem, TData>>
class MyItemOSABase : public UnfoldingList {
public:
    using Datas = std::vector<std::shared_ptr<TData>>;

    // Returns false when the list has not started yet. It shows the data when it starts.
    virtual bool SetData(Datas datas) {
        lastData_ = std::move(datas);
        Stop();
        ResetAnimation();
        if (!IsReady()) return false;
        shown_ = lastData_;
        Reset(static_cast<int>(shown_.size()));
        isFirstShow_ = false;
        if (unfolds) PlayReverseAnim();
        return true;
    }
    const Datas& listData() const { return shown_; }
    TViewsHolder* FindViewsHolder(int index) const { return static_cast<TViewsHolder*>(FindLiveRow(index)); }

    std::unique_ptr<ListRow> MakeRow(int) override { return std::make_unique<TViewsHolder>(); }
    void Bind(ListRow& row) override {
        static_cast<TViewsHolder&>(row).UpdateViews(*shown_.at(row.index), row.index, isFirstShow_);
    }
    void BeforeReuse(ListRow& row) override {  // the row may have been scrolled away while it unfolded
        RectTransform* const views = static_cast<TViewsHolder&>(row).Views();
        if (!views) return;
        Tweens::Kill(views);
        views->SetScale({1, 1, 1});
    }
    void OnStart() override {
        UnfoldingList::OnStart();
        if (isFirstShow_) SetData(lastData_);  // calls SetData of the subclass, which may do more than fill the list
    }
    void OnDisable() override {
        UnfoldingList::OnDisable();
        isFirstShow_ = true;
    }

protected:
    RectTransform* UnfoldingPartOf(int index) const override {
        const auto* holder = FindViewsHolder(index);
        return holder ? holder->Views() : nullptr;
    }
    Datas shown_;  // what the rows show; a subclass that moves rows must move them here, too

private:
    Datas lastData_;  // OnStart shows it if SetData was called before
    bool isFirstShow_ = true;
};
