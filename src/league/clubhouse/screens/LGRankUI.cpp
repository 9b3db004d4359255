/*
 * Shows one leaderboard at a time, chosen by a statistic and a kind of game. Changing either one
 * stores the choice and requests its ranking; the data arrives through OnRankPushData, which fills
 * the rows if it still fits the choice. Until then blank rows and the loading panel may stand in.
 */
#include "league/clubhouse/screens/LGRankUI.h"

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "core/GolfDebug.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr int kBlankRows = 20;
}

// The tab dictionary must be filled before a tab is selected from it. No ranking is requested
// here; AfterActive does that once both choices are set.
void LGRankUI::OnPropertiesSet() {
    InitToggleDict(toggleDict_, areaToggles);
    SelectMatchType(proto::MATCH_1V1);
    InitToggleSelect(toggleDict_);
}

void LGRankUI::AddListeners() {
    AddToggleListeners(toggleDict_);
    for (int match = 0; match < matchToggles.Count(); ++match) {
        On(matchToggles[match]->onChange, [this, match](bool isOn) {
            // Switching one toggle on can switch another off, and only the one turned on counts.
            // Choosing the current kind again sends nothing.
            if (!isOn || match == selectedMatchType_) return;
            AudioManager::Instance().PlaySound(SoundId::SWITCH_SELECT);
            SelectMatchType(match);
            RequestCurrentRank();
        });
    }
    On(ActionManager::LGRank::OnRankPushData, [this](const RankTypeInfo& info) { OnRankPushData(info); });
    On(ActionManager::Login::OnReconnectSuccess, [this] { RequestCurrentRank(); });
}

std::vector<int> LGRankUI::GetEnumValues() {
    return {proto::DRIVING_DISTANCE, proto::DRIVING_ACCURACY_PERCENTAGE, proto::GREENS_IN_REGULATION_PERCENTAGE,
            proto::SAND_SAVE_PERCENTAGE};
}

std::string LGRankUI::GetToggleName(int rankType) {
    if (const auto* const type = LG::Rank().GetRankTypeInfo(static_cast<proto::RankType>(rankType)))
        return UIUtil::Local(type->tabNameKey);
    // A statistic without an entry in the rank manager is logged and gets an empty tab name.
    GolfDebug::LogError("LGRankUI , GetToggleName , rankType is null , rankType = ", rankType);
    return "";
}

// With isInit the title is set even if the statistic is unchanged, and the request is left to the
// caller. Otherwise choosing the same tab again does nothing.
void LGRankUI::ChangePanel(int rankType, bool isInit) {
    if (!isInit && rankType == selectedRankType_) return;
    selectedRankType_ = static_cast<proto::RankType>(rankType);
    rankItemNameText->text = UIUtil::Local(LG::Rank().GetRankTypeInfo(selectedRankType_)->itemNameKey);
    if (!isInit) RequestCurrentRank();
}

void LGRankUI::SelectMatchType(int matchType) {
    selectedMatchType_ = static_cast<proto::RankMatchType>(matchType);
    for (int match = 0; match < matchToggles.Count(); ++match) {
        // Set silently so that onChange doesn't run again from here; the look of the toggle is
        // therefore updated separately.
        matchToggles[match]->SetSilently(match == matchType);
        SetToggleState(matchToggles[match], match == matchType);
    }
}

void LGRankUI::RequestCurrentRank() {
    // A true result leaves the rows and panels alone; only a false one switches to the loading
    // view.
    if (LG::Rank().RequestRankType(selectedRankType_, selectedMatchType_)) return;
    ShowBlankRows();
    rankLoadingPanel->SetActive(true);
    rankEmptyPanel->SetActive(false);
}

void LGRankUI::ShowBlankRows() {
    LGRankUIOSA::Datas rows;
    for (int i = 0; i < kBlankRows; ++i) rows.push_back(std::make_shared<LGRankUIItemData>());
    lGRankUIOSA->SetData(std::move(rows));
}

void LGRankUI::OnRankPushData(const RankTypeInfo& info) {
    // A ranking for a tab the player has since left is dropped, so it can't overwrite the current
    // one.
    if (info.rankType != selectedRankType_ || info.matchType != selectedMatchType_) return;
    rankLoadingPanel->SetActive(false);
    rankEmptyPanel->SetActive(info.rankList.empty());
    // An empty ranking also replaces the rows, or those of the previous ranking would remain.
    if (info.rankList.empty()) return ShowBlankRows();
    LGRankUIOSA::Datas rows;
    for (const proto::RankData& rank : info.rankList) {
        rows.push_back(std::make_shared<LGRankUIItemData>());
        rows.back()->rankData = rank;
        rows.back()->value = info.FormatValue(rank);
    }
    lGRankUIOSA->SetData(std::move(rows));
}
