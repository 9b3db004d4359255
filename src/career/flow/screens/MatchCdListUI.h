// The table of all cooldowns between seasons.
#pragma once

#include "career/lobby/LobbyData.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "ui/framework/MyItemOSABase.h"
#include "ui/framework/Screen.h"

// One row of the list. SetData overwrites every text and both backgrounds, so an item can be given
// another row's data without keeping traces of the old one.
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
    // The list is filled on each activation, so reopening the panel fetches the cooldowns again.
    void AfterActive() override { matchCdOSA->SetData(UIDataManager::GetSeasonCooldowns()); }
};
