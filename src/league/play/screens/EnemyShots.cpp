/*
 * Replays the opponent's strokes one at a time, at most one per frame. OnFrame compares the
 * match's list with the index of the last stroke shown, and PlayOnceRedEnd draws the next one. A
 * normal stroke ends in a mark on the big map; a holed one shakes the flag, and OnFlagShakeEnded
 * finishes it.
 */
#include "league/play/screens/EnemyShots.h"

#include "data/conf/ConfPvpEnums.h"
#include "league/LG.h"
#include "league/play/screens/LGFightUI.h"

void EnemyShots::OnFrame() {
    LGMatchManager& match = LG::Match();
    if (match.IsSolo() || !match.EnemyReportData()) return;
    HoleReport::Strikes strikes = match.EnemyStrikes();
    if (endShowRedIndex_ + 1 >= strikes.size()) return;
    ++endShowRedIndex_;
    // Cuts the copy after the new stroke, so its count ignores later ones: with 3 strokes and
    // index 0, 2 are deleted.
    strikes.DeleteSubrange(endShowRedIndex_ + 1, strikes.size() - endShowRedIndex_ - 1);
    PlayOnceRedEnd(strikes);
}

void EnemyShots::PlayOnceRedEnd(const HoleReport::Strikes& strikes) {
    screen->shotTalk->RefreshEnemySpeakerContent(strikes);
    const proto::StrikeData& strike = *strikes.rbegin();
    const int count = HoleReport::CountStrokes(strikes);
    if (strike.m() == static_cast<int>(ConfPvpGroundTypeEnum::HOLE)) {
        pendingEnemyHoleShotCount_ = count;
        return screen->ShakeHoleFlag();
    }
    screen->bigMap->AddRedBigMapMark(endShowRedIndex_, strike, [this, count] {
        screen->shotTalk->SetEnemyTopShotCount(count, true);
        screen->CheckPlayEnd();
    });
}

void EnemyShots::OnFlagShakeEnded() {
    // Without a waiting count the shown number stays, but the checks below still run.
    if (pendingEnemyHoleShotCount_) screen->shotTalk->SetEnemyTopShotCount(*pendingEnemyHoleShotCount_, true);
    pendingEnemyHoleShotCount_.reset();
    screen->extraGamePanel->CheckExtraGame();
    screen->CheckPlayEnd();
}

void EnemyShots::Clear() {
    endShowRedIndex_ = -1;
    pendingEnemyHoleShotCount_.reset();
}
