/*
 * Animates a ranked list in two ways. InsertSortChangeItemPos puts the sorted data in place first
 * and then lets visible rows slide from their old places, while ItemIndexChangeWithAnim takes one
 * row out, flies a copy of it and puts it back later. Each way has its own stop function, which
 * runs before a new start and in OnDisable, so that copies are removed and the single row returns
 * to the list.
 */
#include "devtools/career/TestRankAnimUI.h"

#include <algorithm>
#include <numeric>

#include "core/GolfDebug.h"
#include "engine/base/Random.h"
#include "engine/canvas/Motion.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kRankRowCount = 20;

TestRankAnimOSA::Datas MakeRows() {
    std::vector<int> ranks(kRankRowCount);
    std::iota(ranks.begin(), ranks.end(), 1);
    Random::Shuffle(ranks);
    TestRankAnimOSA::Datas rows;
    // The rows are made in order of LastRank, with a shuffled Rank. The sort animation relies on
    // that order, as it takes LastRank - 1 for the old index.
    for (int lastRank = 1; lastRank <= kRankRowCount; ++lastRank) {
        const int rank = ranks[lastRank - 1];
        const std::string name = "rank = " + std::to_string(rank) + " lastRank = " + std::to_string(lastRank);
        rows.push_back(std::make_shared<TestRankAnimData>(rank, name, lastRank));
    }
    return rows;
}
}  // namespace

void TestRankAnimItem::SetData(int index, TestRankAnimData& data) {
    // The item may be reused while an earlier flight still moves its content, so the flight is
    // ended and the offset cleared.
    Tweens::Kill(flyRoot.Get());
    flyRoot->SetAnchoredPosition({});
    darkBg->SetActive(index % 2 == 0);
    lightBg->SetActive(index % 2 != 0);
    rankText->text = std::to_string(data.Rank);
    nameText->text = data.Name;
}

// Sorts the list immediately, and moves each row from its old position. So the order is right even if the screen is
// closed halfway.
bool TestRankAnimOSA::InsertSortChangeItemPos(float delay, float moveTime) {
    if (!IsReady()) return false;
    StopSortAnimation();
    const Datas oldRows = shown_;
    Datas sorted = oldRows;
    std::ranges::sort(sorted, {}, &TestRankAnimData::Rank);
    SetData(std::move(sorted));

    insertSeq_ = Tweens::NewSequence(this);
    int upCount = 0, downCount = 0;
    for (const auto& data : oldRows) {
        const int from = data->LastRank - 1, to = data->Rank - 1;
        const ListRow *const oldRow = FindLiveRow(from), *const target = FindLiveRow(to);
        if (from == to || (!oldRow && !target)) continue;
        // Rows going up and rows going down are counted apart, and skipped rows are not counted.
        // With a delay of 0.1 the third row up and the third row down both start at 0.2.
        const float start = static_cast<float>(to < from ? upCount++ : downCount++) * delay;
        const int endIndex = Count();  // invisible rows come from or go to the list's end
        if (target) {
            RectTransform* const row = FindViewsHolder(to)->Item()->flyRoot;
            // The offset puts the content at its old place: from 5 to 2 it starts 3 row heights
            // lower. If the old row is out of sight in a list of 20, it starts 18 heights lower.
            row->SetAnchoredPosition({0, RowHeight() * static_cast<float>(to - (oldRow ? from : endIndex))});
            insertSeq_.Insert(start, Motion::AnchoredY(row, 0, moveTime));
        } else {
            // The live row at the old index already shows other data, so a copy flies away.
            // SetData also clears the offset that the copied row may have been given for its own
            // flight.
            leavingRows_.emplace_back(oldRow->root->Copy(oldRow->root->Parent()));
            auto* const leavingRow = leavingRows_.back()->Get<TestRankAnimItem>();
            leavingRow->SetData(to, *data);
            const float distance = RowHeight() * static_cast<float>(from - endIndex);
            insertSeq_.Insert(start, Motion::AnchoredY(leavingRow->flyRoot, distance, moveTime));
        }
    }
    insertSeq_.AppendCallback([this] {
        StopSortAnimation();
        GolfDebug::Log("InsertSortChangeItemPos OnComplete");
    });
    return true;
}

void TestRankAnimOSA::StopSortAnimation() {
    insertSeq_.Kill();
    for (const auto& row : std::exchange(leavingRows_, {})) {
        if (row) row->Destroy();
    }
}

bool TestRankAnimOSA::ItemIndexChangeWithAnim(Node* flyNode, int oldIndex, int newIndex) {
    StopSingleRowAnimation();
    JumpTo(oldIndex, 0.5f, 0.5f);
    const ListRow* const row = FindLiveRow(oldIndex);
    if (!row) {
        GolfDebug::LogError("moveItem is null");
        return false;
    }
    const Vec3 startPosition = RectTransform::Of(row->root.Get())->WorldPosition();
    singleRow_ = row->root->Copy(flyNode);
    RectTransform* const flyer = RectTransform::Of(singleRow_.Get());
    flyer->SetWorldPosition(startPosition);
    singleData_ = shown_[oldIndex];
    singleIndex_ = newIndex;
    // The data and the list row are removed together, so that indices keep matching. newIndex
    // counts in the shortened list: moving A in A B C D to 2 leaves B C D and then gives B C A D.
    shown_.erase(shown_.begin() + oldIndex);
    Remove(oldIndex);
    if (!ScrollTo(newIndex, 2, 0.5f, 0.5f)) {
        GolfDebug::LogError("SmoothScrollTo fail");
        StopSingleRowAnimation();
        return false;
    }
    sequence_ = Tweens::NewSequence(this);
    sequence_.Append(Motion::Scale(flyer, 1.2f, 0.6f));
    // This is just after the scroll of 2 seconds, when the target row has come to rest and its
    // position can be read.
    sequence_.InsertCallback(2.01f, [this, flyer] {
        const ListRow* const target = FindLiveRow(singleIndex_);
        if (!target) {
            GolfDebug::LogError("targetItem is null");
            return StopSingleRowAnimation();
        }
        const Vec3 endPosition = RectTransform::Of(target->root.Get())->WorldPosition();
        sameSequence_ = Tweens::NewSequence(this);
        sameSequence_.Insert(0.5f, Motion::WorldPosition(flyer, endPosition, 0.3f));
        sameSequence_.AppendCallback([this] { ReinsertSingleRow(); });
        sameSequence_.Append(Motion::Scale(flyer, 1, 0.6f));
        sameSequence_.AppendCallback([this] { StopSingleRowAnimation(); });
    });
    return true;
}

void TestRankAnimOSA::ReinsertSingleRow() {
    // A second call finds no data and does nothing, since the exchange below empties singleData_.
    // So StopSingleRowAnimation can call this after a normal landing too.
    if (!singleData_) return;
    const auto index = std::clamp(singleIndex_, 0, static_cast<int>(shown_.size()));
    shown_.insert(shown_.begin() + index, std::exchange(singleData_, nullptr));
    Insert(index);
}

void TestRankAnimOSA::StopSingleRowAnimation() {
    sequence_.Kill();
    sameSequence_.Kill();
    ReinsertSingleRow();
    if (singleRow_) singleRow_->Destroy();
}

void TestRankAnimOSA::OnDisable() {
    MyItemOSABase::OnDisable();
    StopSortAnimation();
    StopSingleRowAnimation();
}

void TestRankAnimUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<TestRankAnimUI>);
    On(removeBtn, [this] {
        UIUtil::PlayClick();
        testRankAnimOSA->InsertSortChangeItemPos(0.1f, 0.5f);
    });
}

void TestRankAnimUI::AfterActive() { testRankAnimOSA->SetData(MakeRows()); }
