#include "league/duel/screens/DuelScreens.h"

#include "data/conf/ConfigManger.h"
#include "engine/template/Templates.h"
#include "league/LG.h"
#include "league/duel/screens/LG1VS1IntroUI.h"
#include "league/duel/screens/LGFindMatchUI.h"
#include "league/duel/screens/LGMatchEndUI.h"
#include "ui/common/ScreenPreviews.h"

void RegisterDuelScreens() {
    Templates::Add<PlayerBoard>();
    Templates::Add<LGMatchEndItem>();
    Templates::Add<LGFindMatchUI>();
    Templates::Add<LG1VS1IntroUI>();
    Templates::Add<LGMatchEndUI>();
    RegisterDuelScreenPreviews();
}

namespace {
proto::Role Golfer(std::int64_t uid, const char* name, const char* icon, ConfCountryEnum country, int cup) {
    proto::Role role;
    role.set_uid(uid);
    role.set_name(name);
    role.set_icon(icon);
    role.set_country(static_cast<int>(country));
    role.set_cup(cup);
    role.set_win(58);
    role.set_lose(42);
    role.set_guidebattle(1);
    return role;
}

// The two players of a match.
struct Pair {
    proto::Role me, other;
};
Pair OrdinaryPlayers() {
    return {Golfer(MAX_NPC_ID + 1, "Theo Marsh", "2", ConfCountryEnum::GB, 1284),
            Golfer(7, "Pia Sorel", "5", ConfCountryEnum::FR, 1307)};
}
Pair PlayersWithWideTexts() {
    return {Golfer(MAX_NPC_ID + 1, "WWWWWWWWWWWWWWWW", "1", ConfCountryEnum::US, 1'234'567'890),
            Golfer(7, "WWWWWWWWWWWWWWWW", "3", ConfCountryEnum::DE, 1'234'567'890)};
}
void Enter(const Pair& pair) {
    proto::UpdateData data;
    *data.mutable_role() = pair.me;
    LG::Data().DoRefreshUpdateData(data);
}

void Strike(proto::ReportData* report, int x, int y, ConfPvpGroundTypeEnum ground) {
    proto::StrikeData* const strike = report->add_strikes();
    strike->set_x(x);
    strike->set_y(y);
    strike->set_m(static_cast<int>(ground));
}

// Marked as a preview: when the player closes the result, the developer tools open instead of the lobby.
ScreenPropertiesPtr End(const Pair& pair, bool won, bool playoff) {
    Enter(pair);
    proto::Match1V1GameInfoData game;
    game.set_matchid(600004);
    game.set_courseid(2004);
    *game.mutable_role1() = pair.me;
    *game.mutable_role2() = pair.other;
    const int strokes[] = {won || playoff ? 4 : 5, won && !playoff ? 5 : 4};
    proto::ReportData* const reports[] = {game.mutable_report1(), game.mutable_report2()};
    for (int side = 0; side < 2; ++side) {
        for (int i = 1; i < strokes[side]; ++i) Strike(reports[side], 400'000, 700'000, ConfPvpGroundTypeEnum::FAIRWAY);
        Strike(reports[side], 405'000, 200'000, ConfPvpGroundTypeEnum::HOLE);
        if (!playoff) continue;
        proto::StrikeData* const last = reports[side]->mutable_playoff();
        last->set_x(405'000 + side * 30'000);
        last->set_y(300'000);
    }
    proto::NotifyMatch1V1End result;
    result.set_winner((won ? pair.me : pair.other).uid());
    result.set_wincup(26);
    result.set_losecup(-12);
    return std::make_shared<LGMatchEndUIProperties>(
        std::make_shared<LGMatchEndData>(std::move(game), std::move(result), pair.me.uid(), playoff));
}

// In this preview, an opponent is found half a second after the screen has opened.
ScreenPropertiesPtr Found(const Pair& pair) {
    Enter(pair);
    const auto start = std::make_shared<proto::NotifyMatch1V1Start>();
    start->set_matchid(600004);
    start->set_courseid(2004);
    *start->mutable_opponent() = pair.other;
    Later::After(0.5f, [start] { LG::Match().OnNotifyMatch1V1Start(start); });
    return nullptr;
}
}  // namespace

void RegisterDuelScreenPreviews() {
    ScreenPreviews::Add("LGFindMatchUI", []() -> ScreenPropertiesPtr {
        Enter(OrdinaryPlayers());
        return nullptr;
    });
    ScreenPreviews::Add("LGFindMatchUI:found", [] { return Found(OrdinaryPlayers()); });
    ScreenPreviews::Add("LGFindMatchUI:wide", [] { return Found(PlayersWithWideTexts()); });
    ScreenPreviews::Add("LGMatchEndUI", [] { return End(OrdinaryPlayers(), true, false); });
    ScreenPreviews::Add("LGMatchEndUI:lost", [] { return End(OrdinaryPlayers(), false, false); });
    ScreenPreviews::Add("LGMatchEndUI:playoff", [] { return End(PlayersWithWideTexts(), true, true); });
    ScreenPreviews::Add("LG1VS1IntroUI", [] {
        return std::make_shared<LG1VS1IntroUIProperties>(&ConfTable<ConfPvpMatch1vs1>().GetList().back());
    });
}
