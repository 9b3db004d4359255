// The league between two matches: its pages, and coins that fly to the balance.
#include "Frames.h"
#include "OpenScreens.h"
#include "core/ActionManager.h"
#include "league/lobby/screens/LGMainUI.h"

namespace {
constexpr int kHighest = 9;  // match level; 15 coins fly after a win

// Compares drawn frames of the lobby with and without flying coins. The coins cover an eighth of the window and are
// resized in flight, which takes longer than copying them.
bool CoinsBesideNone() {
    Screens().ShowPanel("LGMainUI");
    for (int frame = 0; frame < 180; ++frame) Scene::RunFrame(1 / 60.0);  // its opening animation and its boards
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
    // One page at a time, because each sample fills the records of the same player.
    for (const auto& [page, wanted] : std::initializer_list<std::pair<const char*, double>>{
             {"LGEquipUI", 1.2}, {"LGAchvUI", 2.3}, {"LGBattlePassUI", 2}, {"LGRankUI", 3.6}, {"LGShopUI", 1.2}}) {
        good &= OpeningAgain(SampleScreens({page}), wanted);
    }
    return good ? 0 : 1;
}
