// The ceremonies: a frame of each at its fullest, opening one again, and what a hundred rounds through all leave
// behind.
#include "Frames.h"
#include "OpenScreens.h"
#include "career/competitions/screens/BattlePlayersDataUI.h"
#include "ui/common/Samples.h"

namespace {
struct Show {
    const char* screen;
    float fullest;  // seconds into it
};
constexpr Show kShows[] = {{"DraftResultShowUI", 14.2f},
                           {"TorvaneMVPUI", 13},
                           {"HOFUI:me", 5.2f},
                           {"ProSeasonMvpUI", 9.2f},
                           {"RetireUI:highlights", 46}};

std::string Class(const std::string& sample) { return sample.substr(0, sample.find(':')); }
void Run(double seconds) {
    for (; seconds > 0; seconds -= 0.05) Scene::RunFrame(0.05);
}

// A list that moves all the time, with a veil over it.
std::vector<double> ScrolledBoard() {
    Screens().CloseAll();
    Screens().ShowPanel("BattlePlayersDataUI", Samples::Make("BattlePlayersDataUI"));
    Run(5);
    auto& board = *Screens().GetPanel<BattlePlayersDataUI>();
    Node* const veil = Templates::MakeFromText("<Node><Image style='veil'/></Node>", board.GetNode());
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) {
        board.roundPlayerDataItemOSA->SetPosition(1 - static_cast<float>(frame) / 100);
        frames.push_back(Frames::Seconds());
    }
    veil->Destroy();
    return frames;
}

std::vector<double> Fullest(const Show& show) {
    Screens().CloseAll();
    Screens().ShowPanel(Class(show.screen), Samples::Make(show.screen));
    Run(show.fullest);
    std::vector<double> frames;
    for (int frame = 0; frame < 100; ++frame) frames.push_back(Frames::Seconds());
    return frames;
}

bool FullestFrames(const Show& show) {
    std::vector<double> shown, scrolled;
    for (int round = 0; round < 3; ++round) {
        for (const double seconds : Fullest(show)) shown.push_back(seconds);
        for (const double seconds : ScrolledBoard()) scrolled.push_back(seconds);
    }
    return Judge(("a frame of " + Class(show.screen)).c_str(), Median(shown) * 1e6, "us",
                 "a board scrolled under a veil", Median(scrolled) * 1e6, 1.5);
}
}  // namespace

int main() {
    StartEmptyGame(Frames::Begin);

    bool good = true;
    std::vector<Screen> screens;
    for (const Show& show : kShows) {
        good &= FullestFrames(show);
        screens.push_back({Class(show.screen), [data = Samples::Make(show.screen)] { return data; }});
    }
    Screens().CloseAll();
    good &= OpeningAgain(screens);
    good &= LeavesNothing(
        [&](int) {
            for (const Screen& show : screens) {
                Screens().ShowPanel(show.name, show.data());
                do Scene::RunFrame(0.2);
                while (Screens().IsPanelShow(show.name));
            }
        },
        10, 100);
    return good ? 0 : 1;
}
