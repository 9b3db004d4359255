/*
 * Registers the duel screens' component types as templates and describes their previews with
 * invented matches. For the search and result screens, a preview first writes an invented local
 * player into LG's shared data and then builds the messages that a server would send. Results are
 * handed over as screen properties, whereas a found opponent arrives through LG's match object, on
 * the same path as a real notification.
 */
#include "league/duel/screens/DuelScreens.h"

#include <proto/proto_match_1v1.pb.h>

#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/template/Templates.h"
#include "league/LG.h"
#include "league/duel/screens/LG1VS1IntroUI.h"
#include "league/duel/screens/LGFindMatchUI.h"
#include "league/duel/screens/LGMatchEndUI.h"
#include "ui/common/ScreenPreviews.h"

// This already includes the previews, so a caller needs no second call for them.
void RegisterDuelScreens() {
    Templates::Add<PlayerBoard>();
    Templates::Add<LGMatchEndItem>();
    Templates::Add<LGFindMatchUI>();
    Templates::Add<LG1VS1IntroUI>();
    Templates::Add<LGMatchEndUI>();
    RegisterDuelScreenPreviews();
}

namespace {
// All invented players share a record of 58 wins and 42 losses, so previews differ only in the
// values passed here.
proto::Role MakePlayer(std::int64_t uid, const char* name, const char* icon, ConfCountryEnum country, int cup) {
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
struct MatchPlayers {
    proto::Role me, opponent;
};
// The two uids must differ, because the result finds each player's role, report and victory by
// comparing uids.
MatchPlayers OrdinaryPlayers() {
    return {MakePlayer(MAX_NPC_ID + 1, "Theo Marsh", "2", ConfCountryEnum::GB, 1284),
            MakePlayer(7, "Pia Sorel", "5", ConfCountryEnum::FR, 1307)};
}
// Sixteen of the widest letters and ten-digit cups show whether long texts still fit. The number
// of cups stays below the 32-bit limit of 2,147,483,647.
MatchPlayers PlayersWithWideTexts() {
    return {MakePlayer(MAX_NPC_ID + 1, "WWWWWWWWWWWWWWWW", "1", ConfCountryEnum::US, 1'234'567'890),
            MakePlayer(7, "WWWWWWWWWWWWWWWW", "3", ConfCountryEnum::DE, 1'234'567'890)};
}
// The search screen reads its own player from this shared data when it opens, so this must run
// before that.
void SetLocalPlayer(const MatchPlayers& players) {
    proto::UpdateData data;
    *data.mutable_role() = players.me;
    LG::Data().DoRefreshUpdateData(data);
}

// The order of calls matters: the result takes the last strike to decide whether the player holed
// out.
void AddStrike(proto::ReportData* report, int x, int y, ConfPvpGroundTypeEnum ground) {
    proto::StrikeData* const strike = report->add_strikes();
    strike->set_x(x);
    strike->set_y(y);
    strike->set_m(static_cast<int>(ground));
}

// Marked as a preview: when the player closes the result, the developer tools open instead of the lobby.
ScreenPropertiesPtr MakeResultPreview(const MatchPlayers& players, bool won, bool playoff) {
    SetLocalPlayer(players);
    proto::Match1V1GameInfoData game;
    game.set_matchid(600004);
    game.set_courseid(2004);
    *game.mutable_role1() = players.me;
    *game.mutable_role2() = players.opponent;
    // A win gives 4 strokes against 5, a defeat 5 against 4, and a play-off 4 against 4, since it
    // needs a tie.
    const int strokes[] = {won || playoff ? 4 : 5, won && !playoff ? 5 : 4};
    proto::ReportData* const reports[] = {game.mutable_report1(), game.mutable_report2()};
    for (int playerIndex = 0; playerIndex < 2; ++playerIndex) {
        // Starting at 1 leaves room for the holed stroke below: 4 strokes are 3 on the fairway and
        // 1 in the hole.
        for (int i = 1; i < strokes[playerIndex]; ++i)
            AddStrike(reports[playerIndex], 400'000, 700'000, ConfPvpGroundTypeEnum::FAIRWAY);
        AddStrike(reports[playerIndex], 405'000, 200'000, ConfPvpGroundTypeEnum::HOLE);
        if (!playoff) continue;
        proto::StrikeData* const playoffStrike = reports[playerIndex]->mutable_playoff();
        // Measured from the holed strike at (405'000, 200'000), the opponent's ball lies 30'000
        // further to the side, so the local player is nearer.
        playoffStrike->set_x(405'000 + playerIndex * 30'000);
        playoffStrike->set_y(300'000);
    }
    proto::NotifyMatch1V1End result;
    result.set_winner((won ? players.me : players.opponent).uid());
    result.set_wincup(26);
    // The loser's row prints this number as it is, so it carries its own minus sign.
    result.set_losecup(-12);
    return std::make_shared<LGMatchEndUIProperties>(
        std::make_shared<LGMatchEndData>(std::move(game), std::move(result), players.me.uid(), playoff));
}

// In this preview, an opponent is found half a second after the screen has opened.
ScreenPropertiesPtr PreviewFoundOpponent(const MatchPlayers& players) {
    SetLocalPlayer(players);
    const auto start = std::make_shared<proto::NotifyMatch1V1Start>();
    start->set_matchid(600004);
    start->set_courseid(2004);
    *start->mutable_opponent() = players.opponent;
    // The lambda shares ownership of the message, which therefore outlives this function. The
    // screen must have opened by then, because its animation needs the map position that it stores
    // on opening.
    Later::After(0.5f, [start] { LG::Match().OnNotifyMatch1V1Start(start); });
    // The search screen has no properties of its own.
    return nullptr;
}
}  // namespace

void RegisterDuelScreenPreviews() {
    ScreenPreviews::Add("LGFindMatchUI", []() -> ScreenPropertiesPtr {
        SetLocalPlayer(OrdinaryPlayers());
        return nullptr;
    });
    ScreenPreviews::Add("LGFindMatchUI:found", [] { return PreviewFoundOpponent(OrdinaryPlayers()); });
    ScreenPreviews::Add("LGFindMatchUI:wide", [] { return PreviewFoundOpponent(PlayersWithWideTexts()); });
    ScreenPreviews::Add("LGMatchEndUI", [] { return MakeResultPreview(OrdinaryPlayers(), true, false); });
    ScreenPreviews::Add("LGMatchEndUI:lost", [] { return MakeResultPreview(OrdinaryPlayers(), false, false); });
    ScreenPreviews::Add("LGMatchEndUI:playoff", [] { return MakeResultPreview(PlayersWithWideTexts(), true, true); });
    ScreenPreviews::Add("LG1VS1IntroUI", [] {
        // The last level of the table is looked up when the preview opens, not at registration.
        // The table must have at least one row.
        return std::make_shared<LG1VS1IntroUIProperties>(&ConfTable<ConfPvpMatch1vs1>().GetList().back());
    });
}
