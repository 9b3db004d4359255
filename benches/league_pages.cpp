// Measures the league's pages outside of matches: opening them, and the lobby's frames while coins fly to the balance.
#include "Frames.h"
#include "OpenScreens.h"
#include "core/ActionManager.h"
#include "league/lobby/screens/LGMainUI.h"

namespace {
constexpr int kMaxMatchLevel = 9;  // a win at this level lets 15 coins fly

// Compares drawn frames of the lobby with and without flying coins. The coins cover an eighth of the window and are
// resized in flight, which takes longer than copying them.
bool CheckFrameTimeWithFlyingCoins() {
    Screens().ShowPanel("LGMainUI");
    // Waits until the lobby's opening animation is over and its leaderboards are shown.
    for (int frame = 0; frame < 180; ++frame) Scene::RunFrame(1 / 60.0);
    const auto& lobby = *Screens().GetPanel<LGMainUI>();
    return CheckMedianRatio("a frame with 15 coins in flight", "the lobby standing still", 1.25, 15, [&] {
        ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(lobby.modes->GetNode(), kMaxMatchLevel, 300);
        const double flying = Median(Frames::MeasureFrames(75));
        for (int frame = 0; frame < 300; ++frame) Scene::RunFrame(1 / 60.0);
        return Times{flying, Median(Frames::MeasureFrames(75))};
    });
}
}  // namespace

int main() {
    StartEmptyGame(Frames::InstallPainter);
    ScreenPreviews::MakeProperties("LGMainUI:live");
    bool good = CheckScreenReopeningTime(ScreensWithPreviewData({"LGMainUI"}), 2.8);
    good &= CheckFrameTimeWithFlyingCoins();
    // One page at a time, because each preview fills the records of the same player.
    for (const auto& [page, maxRatio] : std::initializer_list<std::pair<const char*, double>>{
             {"LGEquipUI", 1.2}, {"LGAchvUI", 2.3}, {"LGBattlePassUI", 2}, {"LGRankUI", 3.6}, {"LGShopUI", 1.2}}) {
        good &= CheckScreenReopeningTime(ScreensWithPreviewData({page}), maxRatio);
    }
    return good ? 0 : 1;
}
