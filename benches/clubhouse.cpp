// What lies between two matches of the league: its pages, and coins on their way.
#include "Frames.h"
#include "OpenScreens.h"
#include "core/ActionManager.h"
#include "league/lobby/screens/LGMainUI.h"

namespace {
constexpr int kHighest = 9;  // level of a match: 15 coins

// Drawn frames in turn of the lobby with coins in flight and of the lobby alone. The coins are as large as an eighth of
// the window, and resized on their way, which takes longer than copies.
bool CoinsBesideNone() {
    Screens().ShowPanel("LGMainUI");
    for (int frame = 0; frame < 180; ++frame) Scene::RunFrame(1 / 60.0);  // its entrance and its boards
    const auto& lobby = *Screens().GetPanel<LGMainUI>();
    return JudgeRounds("a frame with 15 coins in flight", "the lobby standing still", 1.25, 15, [&] {
        ActionManager::LGMain::NeedPlayCoinAddAmin.Raise(lobby.modes->GetNode(), kHighest, 300);
        const double flying = Median(Frames::Several(75));
        for (int frame = 0; frame < 300; ++frame) Scene::RunFrame(1 / 60.0);
        return Times{flying, Median(Frames::Several(75))};
    });
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);
    Samples::Make("LGMainUI:live");
    bool good = OpeningAgain(SampleScreens({"LGMainUI"}), 2.8);
    good &= CoinsBesideNone();
    // One after another: each fills the records of the same player.
    for (const auto& [page, wanted] : std::initializer_list<std::pair<const char*, double>>{
             {"LGEquipUI", 1.2}, {"LGAchvUI", 2.3}, {"LGBattlePassUI", 2}, {"LGRankUI", 3.6}, {"LGShopUI", 1.2}}) {
        good &= OpeningAgain(SampleScreens({page}), wanted);
    }
    return good ? 0 : 1;
}
