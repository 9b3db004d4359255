// A list whose rows unfold into others, one after another: a team into its golfers, a group into its awards.
//     class AchvOSA final : public TreeList<AchvItemData> {
//         const Entries& Below(AchvItemData& group) override { return group.children; }
//     };
// Its rows show `shown()`, and the button of one that unfolds calls OnDirectoryFoldOutClicked.
#pragma once

#include "engine/scene/Steps.h"
#include "ui/framework/MyItemOSABase.h"

// The arrow of a row that unfolds: it points left while the row is folded, else down.
void TurnFoldArrow(RectTransform* arrow, bool isExpand, bool anim);

template <class TNode>  // with a flag `expanded`, which belongs to the list
class TreeList : public UnfoldingList {
public:
    using Entry = std::shared_ptr<TNode>;
    using Entries = std::vector<Entry>;

    const Entries& flattenedVisibleHierarchy() const { return shown_; }

    void OnDirectoryFoldOutClicked(int index) {
        if (BusyWithAnimation() || index < 0 || index >= static_cast<int>(shown_.size())) return;
        const Entry node = shown_[index];
        const Entries& below = Below(*node);
        if (below.empty()) return;
        const int first = index + 1;
        if (node->expanded) {
            Start(GradualRemove(first, Fold(*node)));
        } else {
            node->expanded = true;
            Start(GradualAdd(first, below));
        }
    }

protected:
    virtual const Entries& Below(TNode& node) = 0;  // what this row unfolds into, in its order
    virtual void OnUnfolded(int /*index*/) {}

    // Others than before; rows that still come or go belong to the old ones.
    void ShowFolded(Entries roots) {
        MakeReady();
        Stop();
        StopSteps();
        EndAnimation();
        roots_ = std::move(roots);
        for (const Entry& root : roots_) Fold(*root);
        Show(roots_);
    }
    void Add(int index, const Entries& nodes) {
        shown_.insert(shown_.begin() + index, nodes.begin(), nodes.end());
        Insert(index, static_cast<int>(nodes.size()));
    }

    Entries roots_;
    Entries shown_;  // with what has unfolded; a list that moves rows changes it together with them

private:
    void Show(Entries rows) {
        shown_ = std::move(rows);
        Reset(static_cast<int>(shown_.size()));
    }
    void Remove(int index, int count) {
        shown_.erase(shown_.begin() + index, shown_.begin() + index + count);
        List::Remove(index, count);
    }
    // How many rows below it were shown.
    int Fold(TNode& node) {
        if (!std::exchange(node.expanded, false)) return 0;
        int count = 0;
        for (const Entry& child : Below(node)) count += 1 + Fold(*child);
        return count;
    }

    static constexpr float kFoldGap = 0.01f;                                           // seconds between two steps
    static int Portion(int count) { return count / std::max(1, std::min(count, 7)); }  // rows a step

    Steps GradualAdd(int index, Entries nodes) {
        SetBusy(true);
        const int count = static_cast<int>(nodes.size()), portion = Portion(count);
        for (int done = 0; done < count;) {
            const int end = std::min(count, done + portion);
            Add(index + done, Entries(nodes.begin() + done, nodes.begin() + end));
            done = end;
            co_await Wait::Seconds(kFoldGap);
        }
        SetBusy(false);
        OnUnfolded(index - 1);
    }
    Steps GradualRemove(int index, int count) {
        SetBusy(true);
        const int portion = Portion(count);
        while (count > 0) {
            const int gone = std::min(count, portion);
            count -= gone;
            Remove(index + count, gone);
            co_await Wait::Seconds(kFoldGap);
        }
        SetBusy(false);
    }
};
