// Base of the leaderboards of golfers and of teams: a tab for each round and one for all of them, the animated move of
// the player's row to its new place when the screen opens, and the Next button.
#pragma once

#include "career/flow/Standings.h"
#include "core/Utility.h"
#include "engine/canvas/Text.h"
#include "ui/common/SmallWidgets.h"
#include "ui/common/UIUtil.h"
#include "ui/framework/ICheckNextPop.h"
#include "ui/framework/ITogglePanel.h"
#include "ui/framework/UIController.h"

template <class Data>
class RoundLeaderboard : public APanelController<Data>, public ITogglePanel, public ICheckNextPop {
public:
    using Rows = typename decltype(Data::RoundPlayerDatas)::mapped_type;

    Field<Text> stageName{this, "stageName"};
    Field<DateItem> dateTime{this, "dateTime"};
    Field<Button> nextBtn{this, "nextBtn"};
    FieldList<Toggle> roundToggles{this, "roundToggles"};

    void OnPropertiesSet() override {
        const Data& data = this->Properties();
        isShowUpAnim_ = isClosing_ = false;
        this->StopAllCoroutines();
        roundToggleDic_.clear();
        InitToggleDict(roundToggleDic_, roundToggles);
        for (int i = 0; i < roundToggles.Count(); ++i) {
            roundToggles[i]->GetNode()->SetActive(i < static_cast<int>(roundToggleDic_.size()));
        }
        dateTime->SetDate(data.Time);
        stageName->text = data.StageName;
    }
    void AddListeners() override {
        this->On(nextBtn, [this] { OnClickNextBtn(); });
        AddToggleListeners(roundToggleDic_);
    }
    void RemoveListeners() override { RemoveToggleListeners(roundToggleDic_); }
    void AfterActive() override { InitToggleSelect(roundToggleDic_); }

    // ── tabs, in the order of their keys ──
    int GetInitToggleType() override { return RankAnim::kAllRounds; }
    std::vector<int> GetEnumValues() override {
        std::vector<int> keys;
        for (const auto& [key, rows] : this->Properties().RoundPlayerDatas) keys.push_back(key);
        return keys;
    }
    std::string GetToggleName(int key) override {
        return key == RankAnim::kAllRounds ? UIUtil::Local("cs_all_rounds") : "R " + std::to_string(key);
    }
    void ChangePanel(int key, bool isInit) override {
        const Data& data = this->Properties();
        const auto found = data.RoundPlayerDatas.find(key);
        if ((!isInit && key == nowKey_) || found == data.RoundPlayerDatas.end()) return;
        nowKey_ = key;
        // The list moves rows in its own copy, so the data stay in order even if the animation is interrupted.
        Rows rows = found->second;
        const bool animatesMove = !std::exchange(isShowUpAnim_, true) && key == data.RankAnim.RoundIndex &&
                                  Utility::MoveElement(rows, data.RankAnim.NewIndex, data.RankAnim.OldIndex);
        ShowRows(std::move(rows), animatesMove);
    }

protected:
    // `animatesMove`: in `rows`, the player's row is still at its old place; its move to the new one is to be animated.
    virtual void ShowRows(Rows rows, bool animatesMove) = 0;

    template <class List>
    void ShowRowsIn(List& list, Rows rows, bool animatesMove) {
        const RankAnim& rankAnim = this->Properties().RankAnim;
        list.SetData(std::move(rows), !animatesMove);
        if (animatesMove) {
            list.PlayListAnim(rankAnim.OldIndex, rankAnim.NewIndex);
        } else {
            list.PlayReverseAnim();
        }
    }

private:
    void OnClickNextBtn() {
        if (std::exchange(isClosing_, true)) return;  // a second press would open another result page
        UIUtil::PlayClick();
        CoroutineHandle screenshot;  // takes the screenshot for the transition to the home page
        if (this->Properties().isNeedMainAnim) {
            screenshot = this->StartCoroutine(UIController::Instance().SetScreenShootToMainAminSafe());
        }
        this->StartCoroutine(CloseAfterScreenshot(screenshot));
    }
    Coroutine CloseAfterScreenshot(CoroutineHandle screenshot) {
        co_await Wait::For(screenshot);  // takes until the next frame at least
        UIController::Instance().HidePanel(this->ScreenId);
        CheckNextPop();
    }

    ToggleDict roundToggleDic_;
    int nowKey_ = RankAnim::kNone;
    bool isShowUpAnim_ = false;  // true once a tab has been shown, as the player's row moves only once
    bool isClosing_ = false;
};
