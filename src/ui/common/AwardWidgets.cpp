/*
 * Shows achievements in a list of folding groups, fills a trophy cabinet by the share earned, and
 * lets medals fly to a star. The list binds its rows to shared award records; a click on a row
 * either folds or unfolds its group or raises `onClaim` with the record. The number of exhibits
 * depends on the space left while all groups are folded, whereas the cabinet's height follows the
 * free space in each late frame. Medals come from a pool and go back to it on arrival,
 * independently of the list.
 */
#include "ui/common/AwardWidgets.h"

#include "core/AudioManager.h"
#include "engine/canvas/Motion.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

int AchvItemData::CountInState(AchvState state) const {
    return static_cast<int>(std::ranges::count(children, state, [](const auto& award) { return award->state; }));
}

// ── a row ──

void AchvItem::SetData(const AchvItemData& data) {
    // Compares addresses only and never reads the earlier record, so that one need not exist any
    // more.
    const bool isSame = &data == std::exchange(data_, &data);
    titleItem->GetNode()->SetActive(data.IsDirectory());
    contentItem->SetActive(!data.IsDirectory());
    if (data.IsDirectory()) {
        const int openCount = data.CountInState(AchvState::Open), totalCount = static_cast<int>(data.children.size());
        title->text = data.name;
        // Finished awards count as earned even before they are claimed: with 10 awards, 4 of them
        // open, this shows 6/10.
        finishedText->text = Utility::SafeFormat("{0}/{1}", totalCount - openCount, totalCount);
        redDot->SetActive(data.CountInState(AchvState::Finished) > 0);
        RotateFoldArrow(arrow->Rect(), data.expanded, isSame);
        return;
    }
    icon->sprite = IconUtil::GetAchvIcon(data.icon);
    achvName->text = data.name;
    achvdesc->text = data.desc;
    for (const auto& number : starNums) number->text = Utility::ChangeThousandsSeparator(data.points);
    starNodeDefault->SetActive(data.state == AchvState::Open);
    starNodeClaimed->SetActive(data.state == AchvState::Claimed);
    receiveBtn->GetNode()->SetActive(data.state == AchvState::Finished);
}

// ── the cabinet ──

void TrophyCabinet::OnCreate() {
    const auto draw = [](Image* image, const std::string& name) {
        image->sprite = IconUtil::GetIcon("Icons/trophyCabinet/", name);
    };
    draw(walls, time.Get());
    draw(glass, time.Get() + "Glass");
    draw(lid, time.Get() + "Lid");
    const std::vector<std::string> names = Split(trophies.Get(), " ");
    // Only the first exhibit of a place gets a drawing here; the others keep theirs. With 3 names,
    // the fourth place shows the first name again.
    for (int i = 0; i < places.Count(); ++i) draw(places[i]->exhibits[0], names[i % names.size()]);
}

// Counts the shelves that fit under the lid at this height and spreads the earned share over their
// places. With 3 of 4 shelves visible and 8 places, 6 places count; at 3 exhibits each, 10 of 40
// awards give 10 * 6 * 3 / 40 = 4 exhibits. Multiplying first keeps the share from being rounded
// to 0, and rounding down keeps the cabinet from being full too early. It relies on equally many
// places per shelf and exhibits per place.
void TrophyCabinet::Fill(int earnedCount, int totalCount, float height) {
    const auto isVisible = [&](const auto& shelf) {
        return shelf->BottomLeftOffset().y + shelf->Height() + lid->Rect()->Height() <= height;
    };
    const auto visibleShelves = static_cast<int>(std::ranges::count_if(shelves, isVisible));
    const int visiblePlaces = visibleShelves * places.Count() / shelves.Count();
    const int exhibitCount = earnedCount * visiblePlaces * places[0]->exhibits.Count() / std::max(1, totalCount);
    int index = 0;
    for (const auto& place : places) {
        for (const auto& exhibit : place->exhibits) exhibit->GetNode()->SetActive(index++ < exhibitCount);
    }
    cobweb->SetActive(exhibitCount == 0);
}

// ── the list ──

struct AchvOSA::Row final : ListRow {
    void CollectViews() override {
        item = root->Get<AchvItem>();
        auto* const list = static_cast<AchvOSA*>(root->GetInParent<AchvOSA>());
        // The handlers read `index` at the time of the click, so they act on the entry that the
        // row shows then.
        item->titleItem->onClick.Attach([this, list] {
            UIUtil::PlayClick();
            list->OnDirectoryFoldOutClicked(index);
        });
        item->receiveBtn->onClick.Attach([this, list] {
            UIUtil::PlayClick();
            const Entry award = list->shown_.at(index);  // a copy: claiming it may replace the rows
            list->onClaim.Raise(*award, RectTransform::Of(item->receiveBtn->GetNode()));
        });
    }
    Ref<AchvItem> item;
};

void AchvOSA::OnCreate() {
    TreeList::OnCreate();
    sizeOf = [this](int index) { return shown_.at(index)->IsDirectory() ? groupHeight.Get() : achvHeight.Get(); };
}

// The rows must be in place before measuring, as the free space depends on their count.
void AchvOSA::SetData(Entries groups) {
    ShowRootsFolded(std::move(groups));
    MeasureFoldedSpace();
}

void AchvOSA::MeasureFoldedSpace() {
    measuredHeight_ = RectTransform::Of(GetNode())->Height();
    foldedSpace_ = FreeSpaceAfter(Count());
    FillCabinet();
}

void AchvOSA::FillCabinet() {
    int earnedCount = 0, totalCount = 0;
    for (const Entry& group : roots_) {
        const int groupCount = static_cast<int>(group->children.size());
        // Claiming an award leaves this sum unchanged, because finished awards are already in it.
        earnedCount += groupCount - group->CountInState(AchvState::Open);
        totalCount += groupCount;
    }
    cabinet->Fill(earnedCount, totalCount, foldedSpace_);
}

std::unique_ptr<ListRow> AchvOSA::MakeRow(int) { return std::make_unique<Row>(); }

void AchvOSA::OnUnfolded(int groupRow) {
    const auto& awards = shown_.at(groupRow)->children;
    const auto claimable =
        std::ranges::find(awards, AchvState::Finished, [](const auto& award) { return award->state; });
    if (claimable == awards.end()) return;
    // The awards follow their group's row directly: for a group in row 2 whose third award is
    // claimable, this is 2 + 1 + 2 = 5.
    const int row = groupRow + 1 + static_cast<int>(claimable - awards.begin());
    const RectTransform* const view = RectTransform::Of(GetNode());
    // A row without a live view is out of sight; a live one may still reach below the view's lower
    // edge.
    const ListRow* const visibleRow = FindLiveRow(row);
    if (!visibleRow || RectTransform::Of(visibleRow->root.Get())->WorldBox().y < view->WorldBox().y)
        ScrollTo(row, 0.5f, 0.3f);
}

void AchvOSA::Bind(ListRow& row) { static_cast<Row&>(row).item->SetData(*shown_.at(row.index)); }

void AchvOSA::OnLateFrame() {
    TreeList::OnLateFrame();
    RectTransform::Of(cabinet->GetNode())->SetHeight(FreeSpaceAfter(Count()));
    const bool areAllFolded = Count() == static_cast<int>(roots_.size());
    // A new height while a group is unfolded is taken up once all are folded, since only then does
    // the free space equal the folded space.
    if (areAllFolded && measuredHeight_ != RectTransform::Of(GetNode())->Height()) MeasureFoldedSpace();
}

// ── medals ──

void MedalFly::OnCreate() {
    constexpr int kInitialMedalCount = 3;
    medal->GetNode()->SetActive(false);
    pool_.InitComponentPool(medal->GetNode(), kInitialMedalCount, GetNode());
}

void MedalFly::Fly(const RectTransform* from, std::function<void()> onArrival) {
    RectTransform* const flyingMedal = pool_.GetComponentFormPool();
    if (!flyingMedal) return;
    const auto centerOf = [](const RectTransform* rect) {
        const Box box = rect->WorldBox();
        return Vec3{box.x + box.width / 2, box.y + box.height / 2, 0};
    };
    // The curve needs a local target, so the medal is put on the star for a moment to read its
    // local position there, then moved to its start.
    flyingMedal->SetWorldPosition(centerOf(starIcon));
    const Vec3 target = flyingMedal->LocalPosition();
    flyingMedal->SetWorldPosition(centerOf(from));

    const Sequence flight = Tweens::NewSequence(flyingMedal);
    flight.Append(AnimationExtensions::DOBezier2LocalMoveNearY(flyingMedal, target, 0.8f));
    flight.AppendCallback([this, medal = Ref<RectTransform>(flyingMedal), onArrival = std::move(onArrival)] {
        AudioManager::Instance().PlaySound(SoundId::SCORE_CHANGE);
        // Another medal may arrive during a pulse; this lets each pulse start from normal size.
        Tweens::Kill(starIcon.Get());
        starIcon->SetScale({1, 1, 1});
        Tweens::NewSequence(starIcon.Get())
            .Append(Motion::Scale(starIcon, 1.2f, 0.1f))
            .Append(Motion::Scale(starIcon, 1, 0.1f));
        if (onArrival) onArrival();
        pool_.ReturnComponentToPool(medal.Get(), true);  // must come last, as it kills this sequence
    });
}

void MedalFly::Clear() {
    pool_.ClearOutComponent();
    // Stopping a pulse halfway would leave the star enlarged, hence the reset of its scale.
    Tweens::Kill(starIcon.Get());
    starIcon->SetScale({1, 1, 1});
}
