// Base of the windows with the result of a single hole. The first press leaves the hole, further ones do nothing.
#pragma once

#include "core/AudioManager.h"
#include "core/Utility.h"
#include "engine/canvas/ClipPlayer.h"
#include "engine/canvas/Text.h"
#include "league/LGItemData.h"
#include "league/screens/GameResults.h"
#include "league/screens/PlayClickAndLog.h"
#include "ui/common/ItemCells.h"
#include "ui/common/UIUtil.h"

// Fills the window from the Notify message in its properties, which must not be null, then plays
// the opening clip and waits for the close button. A derived window that overrides OnPropertiesSet
// or AfterActive has to call the version here as well, or the titles, score, rewards or clip are
// missing. How the hole is left is up to the derived class.
template <class Props>
class HoleEndWindow : public AWindowController<Props> {
public:
    // winTitle is visible after a win, loseTitle after a loss.
    FieldList<Node> winTitle{this, "winTitle"}, loseTitle{this, "loseTitle"};
    Field<Text> myScoreNumText{this, "myScoreNumText"};
    Field<Node> rewardHLayout{this, "rewardHLayout"};
    FieldList<RewardItem> rewardItemList{this, "rewardItemList"};
    Field<ClipPlayer> bgAnim{this, "bgAnim"};
    Field<Button> closeBtn{this, "closeBtn"};

    void OnPropertiesSet() override {
        // An earlier press may have turned the button off, and without this a window shown again
        // could not be closed.
        closeBtn->interactable = true;
        const auto& notify = *this->Properties().Notify;
        for (const auto& node : winTitle) node->SetActive(notify.ispass());
        for (const auto& node : loseTitle) node->SetActive(!notify.ispass());
        AudioManager::Instance().PlaySound(notify.ispass() ? SoundId::WIN_GAME : SoundId::LOSE_GAME);
        RewardUtil::SetItemDataListToFixRewardItemList(LGItemData::ToLGItemDataList(notify.rewards()), rewardItemList,
                                                       true);
        // 3(-1) for three strokes on a par 4
        const std::string score = Utility::SafeFormat("<color=#D56900>{0}({1})</color>", notify.stroke(),
                                                      Utility::GetStrokesStr(notify.stroke() - notify.par()));
        myScoreNumText->text = Utility::SafeFormat(UIUtil::Local("cs_birdie_match_end_ui_my_score_text"), score);
    }
    void AddListeners() override {
        this->On(closeBtn, [this] {
            PlayClickAndLog(this->ScreenId.c_str(), "OnClickCloseBtn");
            // Turned off before Leave runs, so that a second press can't start leaving twice.
            closeBtn->interactable = false;
            Leave();
        });
    }
    void AfterActive() override { bgAnim->Play("HoleEnd/play"); }

protected:
    // Has to close the window too, since the press handler does nothing else towards that.
    virtual void Leave() = 0;
};
