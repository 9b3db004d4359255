// Rows and cells of the ceremonies: the hall of fame, awards, drafts.
#pragma once

#include <functional>

#include "career/flow/CeremonyData.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/CareerModel.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/ComponentPool.h"
#include "ui/framework/MyItemOSABase.h"

void ShowFlag(Image* flag, ConfCountryEnum country);  // hides the flag when the country is not known

// ── the hall of fame: a row for each year ──

class HOFItem final : public MyOSAItemBase<HOFItemData> {
public:
    FieldList<Node> entries{this, "entries"};  // one for each golfer, as in the three lists below
    FieldList<Text> yearTexts{this, "yearTexts"}, nameTexts{this, "nameTexts"};
    FieldList<Image> countryLogos{this, "countryLogos"};
    Value<Color> mineColor{this, "mineColor"}, otherColor{this, "otherColor"};
    void SetData(int index, HOFItemData& data) override;
};
class HOFOSA final : public MyItemOSABase<HOFItem, HOFItemData> {};

// ── golfers who fly across the screen, from right to left ──

class FlyPlayerItem : public Component {
public:
    Field<RectTransform> flyRect{this, "flyRect"};  // the part that moves; the row itself stands still
    Field<Text> playerName{this, "playerName"}, collegeName{this, "collegeName"};
    Field<Image> countryIcon{this, "countryIcon"};
    Value<Color> mineColor{this, "mineColor"}, otherColor{this, "otherColor"};  // colours of the name
    Sequence flySeq;                                                            // FlyingRowPool may change its speed

    void DoFly(std::function<void()> endCallback);
    void ClearAnim();  // moves the row out of sight, ready for the next golfer

protected:
    FlyPlayerItem(float arriveSeconds, float leaveSeconds)
        : arriveSeconds_(arriveSeconds), leaveSeconds_(leaveSeconds) {}
    void ShowGolfer(const std::string& name, const std::string& college, ConfCountryEnum country, bool isMine);

private:
    float arriveSeconds_, leaveSeconds_;
};

class HofFlyPlayerItem final : public FlyPlayerItem {
public:
    HofFlyPlayerItem() : FlyPlayerItem(1.4f, 1) {}
    void SetData(int playerId);  // id of the player's golfer or of a ConfHofNpc row
};

class ProSeasonMvpPlayerItem final : public FlyPlayerItem {
public:
    ProSeasonMvpPlayerItem() : FlyPlayerItem(1, 0.7f) {}
    PlayerData playerData;
    void SetData(const PlayerData& player);
};

// A pool of rows that fly across the screen. A step of the ceremony takes and fills all rows that it needs before the
// first one starts; each row returns to the pool when it has left the screen.
template <class Item>
class FlyingRowPool : public ComponentPool<Item> {
public:
    void Init(Item* row, int count, Node* parent) {
        const auto hideRow = [](Item* item) { item->ClearAnim(); };
        this->BeforeGetFormPoolAction = this->BeforeReturnToPoolAction = hideRow;
        this->InitComponentPool(row->GetNode(), count, parent, hideRow);
    }
    void Fly(Item* item, float speed) {
        item->DoFly([this, item] { this->ReturnComponentToPool(item, true); });
        item->flySeq.SetSpeed(speed);
    }
    void SetSpeed(float speed) {
        for (const Ref<Item>& item : this->GetOutComponentSet()) item->flySeq.SetSpeed(speed);
    }
};

// ── a candidate for the college award ──

class TorvaneMvpPlayerItem final : public Component {
public:
    Field<DarkLightItem> darkLightItem{this, "darkLightItem"};  // lit at random, and then for the winner
    Field<Image> teamIcon{this, "teamIcon"};
    Field<Text> playerName{this, "playerName"};
    Value<Color> mineColor{this, "mineColor", {0, 1, 0, 1}}, otherColor{this, "otherColor", {1, 1, 1, 1}};
    PlayerData playerData;
    void SetData(const PlayerData& player);
};

// ── a draft ──

class DraftItem final : public MyOSAItemBase<DraftItemData> {
public:
    Field<Text> playerName{this, "playerName"};
    Field<Image> teamIcon{this, "teamIcon"};
    Value<Color> mineColor{this, "mineColor", {0, 1, 0, 1}}, otherColor{this, "otherColor", {1, 1, 1, 1}};
    void SetData(int index, DraftItemData& data) override;
};
class DraftOSA final : public MyItemOSABase<DraftItem, DraftItemData> {
public:
    bool SetData(Datas datas) override;  // scrolls to the player's golfer
};

// A cell that holds a DraftItem and darkens when its golfer is knocked out.
class DraftScreenItem final : public MyOSAItemBase<DraftScreenItemData> {
public:
    Field<DraftItem> draftItem{this, "draftItem"};
    // The first one flashes when the golfer is knocked out; from then on, the second one darkens the cell.
    Field<Image> lightImage{this, "lightImage"}, darkImage{this, "darkImage"};
    Value<float> lightAlpha{this, "lightAlpha", 0.5f}, darkAlpha{this, "darkAlpha", 0.5f};
    int roundIndex = -1;  // the round that is shown, from 0; -1: none, so nobody is dark

    void SetData(int index, DraftScreenItemData& data) override;

private:
    void SetDark(bool dark);
    void PlayDarkAnim();
    Sequence darkSeq_;
};
class DraftScreenOSA final : public MyItemOSABase<DraftScreenItem, DraftScreenItemData> {
public:
    int roundIndex = -1;  // set it before SetData
    void Bind(ListRow& row) override;
};
