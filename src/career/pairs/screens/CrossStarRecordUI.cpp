/*
 * Fills the list of finished cups. OnPropertiesSet wraps each saved record in an item and hands
 * the items to the list, and CrossStarRecordItem::SetData turns one item into the texts and icon
 * of its row.
 */
#include "career/pairs/screens/CrossStarRecordUI.h"

#include <algorithm>

#include "career/flow/CelebrityCupData.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/IconUtil.h"
#include "ui/common/UIUtil.h"

using GameLogic::Celebrity;

void CrossStarRecordItem::SetData(int index, CrossStarRecordItemData& data) {
    const CelebrityRecordData& record = data.celebrityRecordData;
    const auto* teammate = ConfTable<ConfCelebrityNpc>().GetByID(record.teammateId);
    stripes->SetLight(index % 2 != 0);
    // Converted to local time before the time of day is dropped, as the day can change: 23:30
    // moved by two hours is 01:30 on the next day.
    dateText->text = Date(DateTime(record.time).ToLocalTime()).ToString();
    typeImage->GetNode()->SetActive(teammate);
    if (teammate) typeImage->sprite = IconUtil::GetCrossStarType(teammate->Type);
    nameText->text = teammate ? teammate->Name : "--";
    rankText->text = CelebrityCupTierName(record.rank, "-");
}

void CrossStarRecordUI::OnPropertiesSet() {
    CrossStarRecordOSA::Datas records;
    for (const CelebrityRecordData& record : Celebrity().GetRecordDataList()) {
        records.push_back(std::make_shared<CrossStarRecordItemData>(record));
    }
    // Latest first. They can't be sorted by date: old records have the date in the career, new ones the real date.
    std::ranges::reverse(records);
    // Read `records` here, before it is moved into the list.
    titlePanel->SetActive(!records.empty());
    emptyNodeWindow->SetActive(records.empty());
    crossStarRecordOSA->SetData(std::move(records));
}

void CrossStarRecordUI::AddListeners() { On(closeButton, UIUtil::PlayClickAndHidePanel<CrossStarRecordUI>); }
