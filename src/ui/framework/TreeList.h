// A list in which rows unfold into child rows: a team into its golfers, a group into its achievements.
//     class AchvOSA final : public TreeList<AchvItemData> {
//         const Entries& ChildrenOf(AchvItemData& group) override { return group.children; }
//     };
// Row i shows `shown_[i]`. The button of a row that unfolds calls OnDirectoryFoldOutClicked.
#pragma once

#include "engine/scene/Coroutine.h"
#include "ui/framework/MyItemOSABase.h"

// Rotates the arrow of a row that unfolds: left while it is folded, down while it is unfolded.
void RotateFoldArrow(RectTransform* arrow, bool isExpand, bool anim);

// TNode has a flag `expanded`, which only the list changes.
template <class TNode>
class TreeList : public UnfoldingList {
public:
    using Entry = std::shared_ptr<TNode>;
    using Entries = std::vector<Entry>;

    const Entries& flattenedVisibleHierarchy() const { return shown_; }

    void OnDirectoryFoldOutClicked(int index) {
        if (BusyWithAnimation() || index < 0 || index >= static_cast<int>(shown_.size())) return;
        const Entry node = shown_[index];
        const Entries& children = ChildrenOf(*node);
        if (children.empty()) return;
        const int firstChild = index + 1;
        if (node->expanded) {
            StartCoroutine(GradualRemove(firstChild, Fold(*node)));
        } else {
            node->expanded = true;
            StartCoroutine(GradualAdd(firstChild, children));
        }
    }

protected:
    virtual const Entries& ChildrenOf(TNode& node) = 0;  // the child rows, in order
    virtual void OnUnfolded(int /*parentRow*/) {}        // called when all child rows of this row are visible

    // Replaces all rows and shows the new ones folded. Stops an old row that is still unfolding or folding.
    void ShowRootsFolded(Entries roots) {
        InitIfNeeded();
        Stop();
        StopAllCoroutines();
        ResetAnimation();
        roots_ = std::move(roots);
        for (const Entry& root : roots_) Fold(*root);
        ShowEntries(roots_);
    }
    void InsertEntries(int index, const Entries& nodes) {
        shown_.insert(shown_.begin() + index, nodes.begin(), nodes.end());
        Insert(index, static_cast<int>(nodes.size()));
    }

    Entries roots_;
    Entries shown_;  // all rows that are not folded away; a subclass that moves rows must move them here, too

private:
    void ShowEntries(Entries rows) {
        shown_ = std::move(rows);
        Reset(static_cast<int>(shown_.size()));
    }
    void RemoveEntries(int index, int count) {
        shown_.erase(shown_.begin() + index, shown_.begin() + index + count);
        List::Remove(index, count);
    }
    // Returns how many rows below it were visible.
    int Fold(TNode& node) {
        if (!std::exchange(node.expanded, false)) return 0;
        int count = 0;
        for (const Entry& child : ChildrenOf(node)) count += 1 + Fold(*child);
        return count;
    }

    // Child rows appear and disappear a few at a time.
    static constexpr float kSecondsPerBatch = 0.01f;
    static int RowsPerBatch(int rowCount) { return rowCount / std::max(1, std::min(rowCount, 7)); }

    Coroutine GradualAdd(int index, Entries nodes) {
        SetBusyWithAnimation(true);
        const int count = static_cast<int>(nodes.size()), batchSize = RowsPerBatch(count);
        for (int addedCount = 0; addedCount < count;) {
            const int end = std::min(count, addedCount + batchSize);
            InsertEntries(index + addedCount, Entries(nodes.begin() + addedCount, nodes.begin() + end));
            addedCount = end;
            co_await Wait::Seconds(kSecondsPerBatch);
        }
        SetBusyWithAnimation(false);
        OnUnfolded(index - 1);
    }
    Coroutine GradualRemove(int index, int count) {
        SetBusyWithAnimation(true);
        const int batchSize = RowsPerBatch(count);
        while (count > 0) {
            const int removedCount = std::min(count, batchSize);
            count -= removedCount;
            RemoveEntries(index + count, removedCount);
            co_await Wait::Seconds(kSecondsPerBatch);
        }
        SetBusyWithAnimation(false);
    }
};
