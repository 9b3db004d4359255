// Handles the ends of holes in solo games, the change from one weekly hole to the next, and what is logged about them.
#pragma once

#include "core/ActionEvent.h"
#include "engine/scene/Tween.h"
#include "league/play/SoloGameStep.h"
#include "league/play/screens/FightPart.h"
#include "ui/framework/Screen.h"

class SoloHoles final : public FightPart {
public:
    void OnHoleOpened() override;
    bool TryContinueGame(bool isWindowOpen) override;
    void BeforeStrike(ConfPvpClubEnum club) override;
    void OnHiding() override;

    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    // Called after a push. Does nothing while a stroke is being shown: play goes on when that ends.
    void ContinueGameAfterPush();
    void ShowWeeklyScores();
    void HideWeeklyScores();
    void PlayWeeklyScoresFadeOut();
    void LoadNextWeeklyHole();
    void OnNextWeeklyHole(int oldHole, std::shared_ptr<proto::MatchWeeklyGameInfoData> info);
    static void FinishWeekly();
    void ShowSoloGameEnd();

    void LogWeeklyHoleEnd(const proto::NotifyMatchWeeklyHoleEnd& notify);
    void LogWeeklyMatchEnd(const proto::NotifyMatchWeeklyEnd& notify);
    void LogBirdieChallenge(const proto::NotifyMatchBirdieEnd& notify);

    // State from the opening of the screen to its closing, for all holes in between.
    struct ShownGame {
        bool isLoadingNextWeeklyHole = false, areScoresShown = false, isEndShown = false;
        std::int64_t weeklyStartTime = 0;  // Unix seconds at which the screen opened; 0: not a weekly round
        int weeklyMapNumbers[2] = {};      // map ids of the first two holes
        bool isWeeklyEndLogged = false, isBirdieLogged = false;
        std::vector<int> clubIds, clubLevels;  // clubs used on a birdie stage, in the order of their first use
    };
    std::optional<ShownGame> shownGame_;
    Ref<IUIScreenController> weeklyScores_;  // the scorecard, from its opening until it is hidden
    Sequence weeklyScoresSeq_;
    Tween weeklyScoresFade_;
    ScopedListeners listeners_;
};
