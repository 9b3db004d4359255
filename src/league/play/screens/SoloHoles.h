// The ends of holes that are played alone, the way from one weekly hole to the next, and what is reported of them.
#pragma once

#include "core/ActionEvent.h"
#include "engine/scene/Tween.h"
#include "league/play/NextSolo.h"
#include "league/play/screens/FightPart.h"
#include "ui/framework/Screen.h"

class SoloHoles final : public FightPart {
public:
    void OnOpening() override;
    bool TakeNextPlay(bool isWindowOpen) override;
    void BeforeStrike(int clubId) override;
    void OnHiding() override;

    void OnEnable() override;
    void OnDisable() override { listening_.Clear(); }

private:
    void GoOn();  // after a push; a stroke that is still shown goes on by itself
    void ShowWeeklyScores();
    void HideWeeklyScores();
    void PlayWeeklyScoresFadeOut();
    void LoadNextWeeklyHole();
    void OnNextWeeklyHole(int oldHole, std::shared_ptr<proto::MatchWeeklyGameInfoData> info);  // null: none came
    static void FinishWeekly();
    void ShowEnd();

    void LogWeeklyHoleEnd(const proto::NotifyMatchWeeklyHoleEnd& notify);
    void LogWeeklyMatchEnd(const proto::NotifyMatchWeeklyEnd& notify);
    void LogBirdieChallenge(const proto::NotifyMatchBirdieEnd& notify);

    // Of one showing of the screen, whatever holes it brings.
    struct Showing {
        bool isLoadingNextWeeklyHole = false, areScoresShown = false, isEndShown = false;
        int weeklyLogTime = 0;      // Unix seconds at which it began; 0: no weekly round
        int weeklyLogMaps[2] = {};  // of the first two holes
        bool isWeeklyEndLogged = false, isBirdieLogged = false;
        std::vector<int> clubIds, clubLevels;  // used on a birdie stage, in the order of their first use
    };
    std::optional<Showing> showing_;
    Ref<IUIScreenController> weeklyScores_;  // while it is open, also before it is all there
    Sequence weeklyScoresSeq_;
    Tween weeklyScoresFade_;
    Listening listening_;
};
