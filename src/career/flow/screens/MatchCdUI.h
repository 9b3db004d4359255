// The wait that opens a season, and the table of all such waits.
#pragma once

#include "career/lobby/LobbyData.h"
#include "core/Date.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

struct ConfMatchCD;

class MatchCdUI final : public APanelController<> {
public:
    Field<Button> closeBtn{this, "closeBtn"}, cdListBtn{this, "cdListBtn"};
    Field<Text> desc{this, "desc"};                // the countdown
    Field<Button> diamondBtn{this, "diamondBtn"};  // one of the two ends the wait, as its row wants it
    Field<VideoBtn> adBtn{this, "adBtn"};
    Field<Text> diamondNum{this, "diamondNum"};
    Value<Color> red{this, "red", {1, 0, 0, 1}},
        normal{this, "normal", {0, 0, 1, 1}};  // of the price: too high, or not

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override;
    void AfterActive() override;

private:
    void TimeProgressSec();
    void ShowTime();
    void RefreshCost();
    void ClearCd(bool isAd);
    std::int64_t LeftSeconds() const;
    bool IsReady() const { return config_ && cdEndTime_ != DateTime(); }

    const ConfMatchCD* config_ = nullptr;
    DateTime cdEndTime_;
};

class MatchCdItem final : public MyOSAItemBase<MatchCdItemData> {
public:
    Field<Text> matchName{this, "matchName"}, times{this, "times"}, canWatchAd{this, "canWatchAd"};
    Field<Node> darkImage{this, "darkImage"}, lightImage{this, "lightImage"};
    void SetData(int index, MatchCdItemData& data) override;
};

class MatchCdOSA final : public MyItemOSABase<MatchCdItem, MatchCdItemData> {};

class MatchCdListUI final : public APanelController<> {
public:
    Field<MatchCdOSA> matchCdOSA{this, "matchCdOSA"};
    Field<Button> closeBtn{this, "closeBtn"};

    void AddListeners() override;
    void AfterActive() override { matchCdOSA->SetData(UIDataManager::GetMatchCdList()); }
};
