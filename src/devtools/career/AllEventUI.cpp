/*
 * Fills a list with one row per answer in ConfGameEventUserChoose and serves the two buttons of
 * each row. The view button sends the answer's Id through the row's callback to RefreshUI, which
 * looks the answer up again and shows its texts. The other button passes the answer's GameEventId
 * to OpenEvent, which shows RandomChoseUI.
 */
#include "devtools/career/AllEventUI.h"

#include "career/flow/PromptData.h"
#include "core/GolfDebug.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfigManger.h"
#include "ui/common/UIUtil.h"

class RandomChoseUI;

namespace {
// Opens the event once for each of its answers, so that every answer can be tried.
void OpenEvent(int eventId) {
    std::vector<int> events;
    for (const ConfGameEventUserChoose& answer : ConfTable<ConfGameEventUserChoose>().GetList()) {
        // An event with three answers puts its id into the vector three times.
        if (answer.GameEventId == eventId) events.push_back(eventId);
    }
    UIController::Instance().ShowPanel<RandomChoseUI>(std::make_shared<VORandomChoseData>(events, false));
}
}  // namespace

void RandomEventTestItem::SetData(int, RandomEventTestItemData& data) {
    nameText->text = data.confEvent->Message.Text();
    // If this item is given new data, handlers left from the earlier call would still fire and act
    // on the old row.
    viewBtn->onClick.DetachAll();
    viewBtn->onClick.Attach([&data] {
        GolfDebug::Log("点击了", data.confEvent->Id);
        if (data.callback) data.callback(data.confEvent->Id);
    });
    openUIBtn->onClick.DetachAll();
    openUIBtn->onClick.Attach([&data] {
        GolfDebug::Log("点击了", data.confEvent->Id);
        OpenEvent(data.confEvent->GameEventId);
    });
}

void AllEventUI::OnPropertiesSet() {
    AllRandomEventTestOSA::Datas rows;
    for (const ConfGameEventUserChoose& answer : ConfTable<ConfGameEventUserChoose>().GetList()) {
        rows.push_back(std::make_shared<RandomEventTestItemData>());
        // Points into the table's own list, hence the loop by reference; a copy would leave the
        // pointer dangling.
        rows.back()->confEvent = &answer;
        rows.back()->callback = [this](int id) { RefreshUI(id); };
    }
    osa->SetData(std::move(rows));
}

void AllEventUI::AddListeners() { On(closeBtn, UIUtil::PlayClickAndHidePanel<AllEventUI>); }

void AllEventUI::RefreshUI(int id) {
    const auto& answer = ConfTable<ConfGameEventUserChoose>().GetOrThrow(id);
    messageText->text = answer.Message.Text();
    descText->text = answer.Desc.Text();
}
