// Leaderboards of statistics such as the driving distance: a tab for each one, and a switch for the kind of game.
#pragma once

#include <proto/proto_user.pb.h>

#include "league/LGRankManager.h"
#include "league/screens/LGRankRow.h"
#include "ui/framework/ITogglePanel.h"
#include "ui/framework/Screen.h"

// One row of the leaderboard. A default-constructed one serves as a blank row, with an empty value
// beside the empty rank data.
struct LGRankUIItemData final : MyOSAItemDataBase {
    proto::RankData rankData;  // without a player: an empty row
    std::string value;
};

class LGRankUIItem final : public MyOSAItemBase<LGRankUIItemData> {
public:
    Field<LGRankRow> row{this, "row"};
    // Passes two texts to the row: the first stays empty, the second is the value already
    // formatted by OnRankPushData.
    void SetData(int index, LGRankUIItemData& data) override { row->Show(index, data.rankData, {"", data.value}); }
};

class LGRankUIOSA final : public LGRankList<LGRankUIItem> {};

class LGRankUI final : public APanelController<>, public ITogglePanel {
public:
    FieldList<Toggle> areaToggles{this, "areaToggles"};    // one for each statistic
    FieldList<Toggle> matchToggles{this, "matchToggles"};  // one for each kind of game
    Field<Text> rankItemNameText{this, "rankItemNameText"};
    Field<LGRankUIOSA> lGRankUIOSA{this, "lGRankUIOSA"};
    Field<Node> rankLoadingPanel{this, "rankLoadingPanel"}, rankEmptyPanel{this, "rankEmptyPanel"};

    void OnPropertiesSet() override;
    void AddListeners() override;
    void RemoveListeners() override { RemoveToggleListeners(toggleDict_); }
    // Sends the first request of each showing, since OnPropertiesSet only sets the choices.
    void AfterActive() override { RequestCurrentRank(); }
    // Tab names are looked up when the dictionary is built, so it is built again. ChangePanel gets
    // isInit as true because the statistic is unchanged and it would otherwise return before
    // renewing the title; the request it then skips is made here.
    void OnLanguageChange() override {
        InitToggleDict(toggleDict_, areaToggles);
        ChangePanel(selectedRankType_, true);
        RequestCurrentRank();
    }

    int GetInitToggleType() override { return proto::DRIVING_DISTANCE; }
    std::vector<int> GetEnumValues() override;
    std::string GetToggleName(int rankType) override;
    void ChangePanel(int rankType, bool isInit) override;

private:
    void SelectMatchType(int matchType);
    void RequestCurrentRank();
    void OnRankPushData(const RankTypeInfo& info);
    void ShowBlankRows();

    ToggleDict toggleDict_;
    // Together with selectedMatchType_ this identifies the ranking on display; incoming data must
    // match both.
    proto::RankType selectedRankType_ = proto::DRIVING_DISTANCE;
    proto::RankMatchType selectedMatchType_ = proto::MATCH_1V1;
};
