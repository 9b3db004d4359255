// Widgets for a page of achievements, in the career and in the league. The page hands the achievements over as plain
// records and claims them itself.
//     osa->SetData(groups);
//     osa->onClaim.Attach([this](AchvItemData& award, RectTransform* button) { ...  medalFly->Fly(button, ...); });
#pragma once

#include "core/OrderedMap.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfigManger.h"
#include "data/conf/GoalRules.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/framework/ComponentPool.h"
#include "ui/framework/TreeList.h"

NAMED_ENUM(AchvState, Open, Finished, Claimed);

// An achievement, or a group that unfolds into achievements.
struct AchvItemData {
    int id = 0;
    std::string name;
    std::vector<std::shared_ptr<AchvItemData>> children;  // empty for an achievement
    bool expanded = false;

    // ── achievements only ──
    std::string desc, icon;
    int points = 0;
    AchvState state = AchvState::Open;

    bool IsDirectory() const { return !children.empty(); }
    int CountInState(AchvState state) const;  // how many of a group's achievements are in this state
};

// A row of the list. It has one part for groups and one for achievements, and shows one of them.
class AchvItem final : public Component {
public:
    Field<Button> titleItem{this, "titleItem"};  // the part for groups; a click folds or unfolds
    Field<Text> title{this, "title"}, finishedText{this, "finishedText"};
    Field<Image> arrow{this, "arrow"};
    Field<Node> redDot{this, "redDot"};

    Field<Node> contentItem{this, "contentItem"};  // the part for achievements
    Field<Image> icon{this, "icon"};
    Field<Text> achvName{this, "achvName"}, achvdesc{this, "achvdesc"};
    Field<Button> receiveBtn{this, "receiveBtn"};
    Field<Node> starNodeDefault{this, "starNodeDefault"}, starNodeClaimed{this, "starNodeClaimed"};
    FieldList<Text> starNums{this, "starNums"};

    void SetData(const AchvItemData& data);

private:
    const AchvItemData* data_ = nullptr;  // the data shown last; if it is shown again, the arrow rotates smoothly
};

// A trophy and the balls beside it, in the order in which they appear in the cabinet.
class TrophyPlace final : public Component {
public:
    FieldList<Image> exhibits{this, "exhibits"};
};

// Fills with trophies and balls as awards are earned.
class TrophyCabinet final : public Component {
public:
    Value<std::string> time{this, "time", "dusk"};  // of the day, in the names of its drawings: "dusk" or "night"
    // Names of drawings, in the order in which they appear. They begin again when there are more places.
    Value<std::string> trophies{this, "trophies"};
    Field<Image> walls{this, "walls"}, glass{this, "glass"}, lid{this, "lid"};
    FieldList<RectTransform> shelves{this, "shelves"};  // from below
    FieldList<TrophyPlace> places{this, "places"};
    Field<Node> cobweb{this, "cobweb"};  // only in an empty cabinet

    // Shows the share of earned awards. A cabinet of this height is full when all of them have been earned.
    void Fill(int earnedCount, int totalCount, float height);
    void OnCreate() override;
};

class AchvOSA final : public TreeList<AchvItemData> {
public:
    Value<float> groupHeight{this, "groupHeight"}, achvHeight{this, "achvHeight"};
    Field<TrophyCabinet> cabinet{this, "cabinet"};  // as high as the space that the rows leave free
    Signal<void(AchvItemData& award, RectTransform* button)> onClaim;

    void SetData(Entries groups);
    // Shows the present state of all achievements. `fillAward` fills one from its row.
    template <class TableRow>
    void Refresh(void (*fillAward)(AchvItemData& award, const TableRow& row)) {
        for (const Entry& group : roots_) {
            for (const Entry& award : group->children) {
                if (const auto* const row = ConfTable<TableRow>().GetByID(award->id)) fillAward(*award, *row);
            }
        }
        RebindRows();
        FillCabinet();
    }

    void OnCreate() override;
    std::unique_ptr<ListRow> MakeRow(int) override;
    void Bind(ListRow& row) override;
    void OnLateFrame() override;

protected:
    const Entries& ChildrenOf(AchvItemData& group) override { return group.children; }
    void OnUnfolded(int groupRow) override;  // scrolls to the first achievement to claim, if it is out of view
    RectTransform* UnfoldingPartOf(int) const override { return nullptr; }

private:
    struct Row;
    void MeasureFoldedSpace();
    void FillCabinet();
    float foldedSpace_ = 0;     // the cabinet's height while all groups are folded
    float measuredHeight_ = 0;  // the list's, when foldedSpace_ was measured
};

// Fills `award` from a row of the career's or the league's table.
template <class Row>
void FillAward(AchvItemData& award, const Row& row, std::int64_t progress, AchvState state) {
    award.id = row.Id;
    award.name = row.Name;
    award.icon = row.Icon;
    award.points = row.Points;
    const auto threshold = GoalRules::ParseThreshold(row.Condition);
    const bool isNumber = threshold && std::to_string(*threshold) == row.Condition;  // only a number, without a prefix
    award.desc =
        Replace(row.Desc.Text(), "{param1}", isNumber ? Utility::ChangeThousandsSeparator(*threshold) : row.Condition);
    award.desc = Replace(award.desc, "{save}", Utility::ChangeThousandsSeparator(progress));
    award.state = state;
}

// All achievements of the career's or the league's table, in their groups. `fillAward` fills one from its row.
template <class Row, class GroupRow>
AchvOSA::Entries LoadAwardsByGroup(void (*fillAward)(AchvItemData& award, const Row& row)) {
    OrderedMap<int, AchvOSA::Entry> groups;
    for (const Row& row : ConfTable<Row>().GetList()) {
        AchvOSA::Entry& group = groups[row.GroupId];
        if (!group) {
            const auto* const conf = ConfTable<GroupRow>().GetByID(row.GroupId);
            group = std::make_shared<AchvItemData>();
            group->name = conf ? conf->Name.Text() : "Unknown";
        }
        fillAward(*group->children.emplace_back(std::make_shared<AchvItemData>()), row);
    }
    AchvOSA::Entries list;
    for (const auto& [id, group] : groups) list.push_back(group);
    return list;
}

// Lets medals fly to the star beside the total.
class MedalFly final : public Component {
public:
    Field<RectTransform> medal{this, "medal"};        // the template for all medals
    Field<RectTransform> starIcon{this, "starIcon"};  // pulses at each arrival

    void Fly(const RectTransform* from, std::function<void()> onArrival);
    void Clear();

    void OnCreate() override;
    void OnDisable() override { Clear(); }

private:
    ComponentPool<RectTransform> pool_;
};
