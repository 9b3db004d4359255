/*
 * Connects the rows of CareerTools() to the panel's buttons and runs the tool whose button is
 * pressed. A press goes through OnClickTool, which reads the number and waits for the career to be
 * idle, and then through RunTool, which performs the steps of the row in a fixed order. The panel
 * also simulates a season and lists the golfer's rounds in it.
 */
#include "devtools/career/DevelopUI.h"

#include <algorithm>

#include "career/sim/Entrants.h"
#include "core/DevelopManager.h"
#include "core/Text.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "devtools/career/DevelopTime.h"
#include "facade/CareerStep.h"
#include "facade/Seasons.h"
#include "facade/Training.h"
#include "league/LGLoginManager.h"
#include "ui/common/ButtonNames.h"
#include "ui/common/UIUtil.h"

void DevelopMultiBattleResultItem::SetData(int, DevelopMultiBattleResultItemData& data) {
    roundText->text = "第" + data.round + "轮";
    rankText->text = "第" + std::to_string(data.rank) + "名";
    totalText->text = std::to_string(data.total);
}

void DevelopUI::OnCreate() { WriteNodeNamesOnButtons(GetNode()); }

void DevelopUI::OnPropertiesSet() {
    if (LGLoginManager::Instance().nowScene() == LGLoginManager::GameScene::PVE) {
        const int league = static_cast<int>(FastLink::RoleMiniData().matchId);
        matchPromoteText->text = "(" + ConfTable<ConfMatch>().GetOrThrow(league).Name + ")联赛晋级";
    }
    ShowWindChance();
}

void DevelopUI::AddListeners() {
    // The handler holds a reference to a table row, so the vector must outlive the panel and must
    // not be rebuilt.
    for (const CareerTool& tool : CareerTools()) On(this->*tool.button, [this, &tool] { OnClickTool(tool); });
    On(devConstSkipSeasonCdCheck->onChange,
       [](bool on) { CareerStep::RunWhenIdle([on] { DebugConst::SKIP_SEASON_CD_CHECK = on; }); });
}

// Waits for a running career step, as it is writing the records that nearly all tools change.
void DevelopUI::OnClickTool(const CareerTool& tool) {
    if (tool.playsClickSound) UIUtil::PlayClick();
    int number = 0;
    // The number is read at the press and not when the tool runs, so later typing has no effect.
    // If the text is not a number, the tool does not run.
    if (tool.input && !TryParse((this->*tool.input)->text.Get(), number)) {
        return UIUtil::ShowTip(DevelopTime::kEnterNumberTip);
    }
    // The panel may be gone after the wait, which is why the action holds a Ref and tests it.
    CareerStep::RunWhenIdle([self = Ref<DevelopUI>(this), &tool, number] {
        if (self) self->RunTool(tool, number);
    });
}

void DevelopUI::RunTool(const CareerTool& tool, int number) {
    if (tool.closesPanel) UIController::Instance().HidePanel<DevelopUI>();
    if (tool.action) tool.action(*this, number);
    // An empty string means that there is no screen or tip. The test reads the first character, so
    // the pointer must not be null.
    if (*tool.screen) UIController::Instance().ShowPanel(tool.screen);
    if (*tool.tip) UIUtil::ShowTip(tool.tip);
}

void DevelopUI::ShowWindChance() {
    // A constant of 30 shows as 50, and 90 shows as 100, not 110.
    const int chance = std::min(100, static_cast<int>(DebugConst::WINDY_INFORMATION_PROP) + 20);
    windyInfoProp->text = "风消息概率:" + std::to_string(chance);
}

void DevelopUI::SimulateSeason() {
    DebugConst::SKIP_SEASON_CD_CHECK = true;
    AbilityLevels abilities;
    for (const auto& [ability, record] : FastLink::RoleData().abilityDic) abilities[ability] = 100;
    const auto season = GameLogic::Season().SimulateRegularSeason(ConfMatchEnum::Tier_A, abilities);
    DevelopMultiBattleOSA::Datas rows;
    for (const auto& tournament : season->schedules) {
        for (std::size_t i = 0; i < tournament->battleDatas.size(); ++i) {
            const PlayerData* const me = tournament->battleDatas[i]->players.Find(FastLink::RoleId());
            if (!me) continue;
            auto row = std::make_shared<DevelopMultiBattleResultItemData>();
            // With matchRound 3 and i = 1 this gives "3 - 2".
            row->round = std::to_string(tournament->matchRound) + " - " + std::to_string(i + 1);
            row->rank = me->rank;
            row->total = GetMatchData(me->stats, MatchDataId::TOTAL);
            rows.push_back(std::move(row));
        }
    }
    multiBattleOSA->SetData(std::move(rows));
}
