/*
 * Sorts the golfer's seasons by kind of competition and shows one kind at a time in a list.
 * OnPropertiesSet builds the groups and prepares the tabs; the tabs get their ids and names from
 * GetEnumValues and GetToggleName. ChangePanel then hands the chosen group to the list, whose rows
 * are filled by UserRecordItem::SetData.
 */
#include "career/lobby/screens/UserRecordUI.h"

#include "career/flow/CareerQueries.h"
#include "core/GolfDebug.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/AnimationExtensions.h"
#include "ui/common/UIUtil.h"

namespace {
constexpr float kHeightWithoutPlaces = 150;  // of a row that shows neither places and wins nor a winning side
}

void UserRecordItem::SetData(int, VOUserRecordItemData& data) {
    using enum ConfMatchTypeEnum;
    const auto kind = data.ConfMatchTypeEnum;
    const bool isTour = kind == TOUR, isMajor = kind == SLAM || kind == OTHER_MAJOR;
    seasonYearText->text =
        Utility::SafeFormat(UIUtil::Local("cs_season_year_title"), data.SeasonYearForm, data.SeasonYearTo);
    const auto* const match = ConfTable<ConfMatch>().GetByID(data.ConfMatchEnum);
    matchNameText->text = match && (isTour || isMajor) ? match->Name : "";

    // A tour shows tournaments, wins and place, a major only the place, and NATIONNAL only the
    // winning side. Other kinds show none of the four panels.
    fightCountPanel->SetActive(isTour);
    winCountPanel->SetActive(isTour);
    rankPanel->SetActive(isTour || isMajor);
    winSidePanel->SetActive(kind == NATIONNAL);
    fightCountNumText->text = std::to_string(data.FightCount());
    winCountNumText->text = std::to_string(data.WinCount());
    // In college, the wins are the team's. A season's place is the one in its playoffs.
    winCountCaption->text =
        UIUtil::Local(data.ConfMatchEnum == ConfMatchEnum::CGL ? "cs_record_team_wins" : "cs_record_wins");
    rankCaption->text = UIUtil::Local(isTour ? "cs_record_playoff_place" : "cs_board_place");
    // A rank of 0 or less means there is no place to show.
    rankNumText->text = data.Rank() > 0 ? std::to_string(data.Rank()) : "--";
    const std::string winner = data.WinSide();
    winSideNumText->text = winner.empty() ? "--" : winner;

    int column = 0;
    // The order of this list decides the columns, and the row needs at least four texts for it.
    for (const int count : {data.Line3Data1(), data.Line3Data2(), data.Line3Data3(), data.Line3Data4()}) {
        dataValueTextListLine3[column++]->text = std::to_string(count);
    }
    dataValueTextListLine4[0]->text = Utility::SafeFormat("{0:F1}", data.Line4Data1());
    dataValueTextListLine4[1]->text = Utility::SafeFormat("{0:P1}", data.Line4Data2());
    dataValueTextListLine4[2]->text = Utility::SafeFormat("{0:F3}", data.Line4Data3());
}

void UserRecordUI::OnPropertiesSet() {
    // Without this, setting the properties again would list each season twice.
    itemDataDic_.clear();
    const auto record = UIDataManager::GetVOUserRecordData();
    for (const auto& season : record->List) {
        itemDataDic_[season->ConfMatchTypeEnum].push_back(season);
    }
    InitToggleDict(toggleDict_, areaToggles);
}

void UserRecordUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<UserRecordUI>);
    AddToggleListeners(toggleDict_);
}

std::vector<int> UserRecordUI::GetEnumValues() {
    std::vector<int> types;
    for (const auto& [name, type] : EnumList<ConfMatchTypeEnum>()) types.push_back(type);
    return types;
}

std::string UserRecordUI::GetToggleName(int type) {
    // A kind without a configuration row still gets a tab, but with an empty name.
    if (const auto* row = ConfTable<ConfMatchType>().GetByID(type)) return row->Name;
    GolfDebug::LogError("ConfMatchType is null, id = ", type);
    return "";
}

void UserRecordUI::ChangePanel(int type, bool isInit) {
    // Tapping the open tab again must not send the list back to its start. The first call has to
    // pass, because currentType_ may already hold the initial tab's type.
    if (!isInit && type == currentType_) return;
    currentType_ = type;
    // For a kind without seasons, operator[] adds an empty group, so the reference is valid in
    // either case.
    const auto& rows = itemDataDic_[ConfMatchTypeEnum(type)];
    emptyNode->SetActive(rows.empty());
    userRecordOSA->GetNode()->SetActive(!rows.empty());
    // The hidden list keeps its former rows; they are replaced before it is shown again.
    if (rows.empty()) return;
    // Rows of these two kinds hide all the panels for places, wins and winning side, so they get
    // their own height.
    const bool hasPlaces = type != static_cast<int>(ConfMatchTypeEnum::INDIVIDUAL_TOUR) &&
                           type != static_cast<int>(ConfMatchTypeEnum::CELEBRITY);
    userRecordOSA->rowSize = hasPlaces ? 0 : kHeightWithoutPlaces;
    userRecordOSA->InitIfNeeded();
    userRecordOSA->SetData(rows);
    OSAAnim::MoveToStart(userRecordOSA);
}
