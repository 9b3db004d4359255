// Plays one solo game after another, in which the connection breaks or the server is killed one message later each
// time. Nothing may be lost, and nothing may be granted or paid twice.
#include <proto/proto_conquest_course.pb.h>
#include <proto/proto_match_birdie.pb.h>
#include <proto/proto_match_green.pb.h>
#include <proto/proto_match_weekly.pb.h>

#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpEnums.h"
#include "league/ball/HoleRules.h"
#include "server/League.h"
#include "server/StraightStrike.h"

using namespace proto;

namespace {
// The number of the mode becomes part of the account names, such as "0 calm".
enum class Mode { Weekly, Birdie, Conquest, Green };

// Compares two kinds of players. One plays a game undisturbed, the others lose their connection
// after the first, second, third message and so on, log in, and go on from what the login reply
// tells them. In the end they must own the same.
class SoloGameReconnect : public League {
protected:
    // A Tuesday on which weekly rounds, birdies and greens are all live.
    SoloGameReconnect() { SetDay(22); }

    // Plays one game, each hole with one stroke. The connection breaks after this many messages, sent or received.
    struct Player {
        // With -1 messages the countdown moves away from zero, so the connection doesn't break.
        // The messages of the login itself aren't counted.
        Player(SoloGameReconnect& test, const std::string& account, int messages)
            : test(test), account(account), remainingMessages(messages) {
            LogIn();
        }
        void LogIn() {
            // The old connection has to end before the same account connects again, perhaps to a
            // restarted server.
            peer.reset();
            peer.emplace(*test.server, account);
            const LoginResp login = peer->Login().reply;
            uid = peer->records.role().uid();
            // The player forgets everything and knows just what the login reply says. A game that
            // the server doesn't mention is lost and would be started again, which the comparison
            // of records would show.
            game = {};
            // Goes through bytes because the two message types are different but share their field
            // numbers.
            if (login.has_matchweeklygame()) game.ParseFromString(login.matchweeklygame().SerializeAsString());
            if (login.has_matchbirdie()) game = login.matchbirdie();
            if (login.has_matchgreen()) UpdateGame(login.matchgreen());
            if (login.has_conquestcoursegame()) game.ParseFromString(login.conquestcoursegame().SerializeAsString());
            peer->Receive();
        }
        // Counts one message and breaks the connection when the count reaches zero, which happens
        // once, as it then goes on below zero. With a count of 1 this is after the first request
        // is sent; with 2, after its reply has arrived.
        bool BreakConnectionIfDue() {
            if (--remainingMessages != 0) return false;
            wasInterrupted = true;
            if (test.isServerKilled) {
                // The peer must go before the server it is connected to.
                peer.reset();
                test.StartServer();
            }
            LogIn();
            return true;
        }
        template <class Request>
        auto SendRequest(const Request& request) {
            using Reply = typename Exchange<Request>::Reply;
            // Stays empty when the connection broke. LogIn() has then replaced `game` already, so
            // callers simply leave it alone.
            std::optional<Reply> reply;
            peer->Send(request);
            if (BreakConnectionIfDue()) return reply;
            const auto frame = peer->Await(Exchange<Request>::kId);
            EXPECT_TRUE(frame && frame->msgCode == SUCCESS) << typeid(Request).name();
            // The reply has arrived but is thrown away, as if the player had not read it.
            if (BreakConnectionIfDue()) return reply;
            reply.emplace().ParseFromString(frame->pbByteDatas);
            return reply;
        }
        // `game` has the type of a birdie stage. It can also read the data of weekly rounds and conquest holes, which
        // have the same field numbers but lack some fields.
        void UpdateGame(const auto& reply) {
            if (reply) EXPECT_TRUE(game.ParseFromString(reply->info().SerializeAsString()));
        }

        // The data of a green is laid out differently, so the two parts that Play() needs are
        // copied one by one.
        void UpdateGame(const MatchGreenGameInfoData& info) {
            game.set_vsid(info.vsid());
            *game.mutable_report1() = info.report1();
        }

        // Looks through both lists of received messages for the end of a game. They begin empty
        // after each login, so an end that was missed is found only if the server sends it again.
        bool IsOver() {
            peer->Receive();
            for (const auto* const list : {&peer->pushes, &peer->frames}) {
                for (const SocketData& frame : *list) {
                    if (frame.msgId == ID_NOTIFY_MATCH_WEEKLY_END || frame.msgId == ID_NOTIFY_MATCH_BIRDIE_END ||
                        frame.msgId == ID_NOTIFY_CONQUEST_COURSE_END || frame.msgId == ID_NOTIFY_MATCH_GREEN_END) {
                        return true;
                    }
                }
            }
            return false;
        }

        // Chooses each step from `game` alone, so it carries on correctly after a break at an
        // arbitrary point. The limit of 30 steps stops a game that makes no progress.
        void Play(Mode mode) {
            for (int i = 0; i < 30 && !IsOver(); ++i) {
                if (!game.vsid()) {
                    StartGame(mode);
                } else if (mode == Mode::Green) {
                    Putt();
                } else if (!game.report1().strikes().empty()) {
                    // The ball of the last stroke is in the hole, yet the game isn't over, so this
                    // is a weekly round and its next hole is fetched.
                    UpdateGame(SendRequest(MatchWeeklyGameInfoReq()));
                } else if (mode == Mode::Weekly) {
                    Strike<MatchWeeklyStrikeReq>(
                        *test.MapOf(ConfTable<ConfPvpCourseMap>().GetOrThrow({game.courseid(), game.hole()}).MapId));
                } else if (mode == Mode::Birdie) {
                    const auto& row = ConfTable<ConfPvpBirdieCourseMap>().GetOrThrow({game.courseid(), game.hole(), 0});
                    Strike<MatchBirdieStrikeReq>(CreateBirdieOverriddenMapInfo(*test.MapOf(row.MapId), row));
                } else {
                    Strike<ConquestCourseStrikeReq>(*test.MapOf("1_1"));
                }
            }
            EXPECT_TRUE(IsOver());
        }
        void Putt() {
            if (!game.report1().strikes().empty()) {
                if (const auto reply = SendRequest(MatchGreenGameInfoReq())) UpdateGame(reply->info());
                return;
            }
            // Makes the server let the next stroke go in. The player is looked up each time
            // because a restart replaces the server.
            test.server->FindPlayer(uid)->overrides.holesOut = true;
            MatchGreenStrikeReq request;
            request.set_vsid(game.vsid());
            request.set_clubid(static_cast<int>(ConfPvpClubEnum::PUTTER));
            request.set_ballid(300001);
            request.set_strength(50'000'000);
            request.set_useputterguide(true);
            // Records the stroke on the player's side, so that the next step doesn't strike again.
            if (const auto reply = SendRequest(request)) *game.mutable_report1()->add_strikes() = reply->strike();
        }
        void StartGame(Mode mode) {
            if (mode == Mode::Green) {
                if (const auto reply = SendRequest(MatchGreenStartReq())) UpdateGame(reply->info());
                return;
            }
            if (mode == Mode::Weekly) return UpdateGame(SendRequest(MatchWeeklyStartReq()));
            if (mode == Mode::Birdie) {
                MatchBirdieStartReq request;
                request.set_hole(1);
                // Starting with this ball uses one up, so a start that was paid twice would show
                // in the records.
                request.set_ballid(300002);
                return UpdateGame(SendRequest(request));
            }
            ConquestCourseStartReq request;
            request.set_courseid(1);
            request.set_hole(1);
            UpdateGame(SendRequest(request));
        }
        template <class Request>
        void Strike(const MapInfo& map) {
            test.server->FindPlayer(uid)->overrides.holesOut = true;
            auto request = StraightStrike<Request>(game, map);
            // A birdie must be played with the ball it was started with. Where the game names
            // none, the request keeps its own.
            if (game.ballid()) request.set_ballid(game.ballid());
            if (const auto reply = SendRequest(request)) *game.mutable_report1()->add_strikes() = reply->strike();
        }

        // What the player owns, without values that depend on the time.
        std::string OwnedRecords() const {
            UpdateListData lists = peer->lists;
            for (auto& record : *lists.mutable_rolematchweekly()) {
                // Works on a copy. Durations and start times differ between two runs and are
                // cleared; for end times and reward times, just whether they are set is kept.
                record.clear_duration();
                record.set_rewardtime(record.rewardtime() > 0);
            }
            for (auto& record : *lists.mutable_rolematchbirdie()) record.clear_trytime();
            for (auto& record : *lists.mutable_rolematchgreen()) record.clear_duration();
            for (auto& record : *lists.mutable_conquestcourse()) {
                // The compared players are different accounts, so their uids must go too.
                record.clear_uid();
                record.clear_starttime();
                record.set_turboendtime(record.turboendtime() > 0);
                record.set_originturboendtime(record.originturboendtime() > 0);
            }
            for (auto& record : *lists.mutable_conquestcoursemap()) record.clear_uid();
            return std::to_string(peer->records.user().gold()) + " " +
                   std::to_string(peer->records.battlepass().point()) + " " + lists.ShortDebugString();
        }

        SoloGameReconnect& test;
        const std::string account;
        int remainingMessages;
        bool wasInterrupted = false;
        std::int64_t uid = 0;
        MatchBirdieGameInfoData game;
        // Optional so that it can be removed before the server is restarted.
        std::optional<Peer> peer;
    };
    const MapInfo* MapOf(const std::string& id) { return maps.GetMapInfo(id); }

    // For each mode, breaks one message later in every new game until a game ends before its break
    // is due. The total of breaks is checked as well, since a game with fewer messages than
    // expected would leave cases untested.
    void BreakAfterEachMessage(std::initializer_list<Mode> modes, int expected) {
        int breaks = 0;
        for (const Mode mode : modes) {
            // Each game gets an account of its own, so that every player begins with the same
            // possessions.
            const std::string name = std::to_string(static_cast<int>(mode)) + " ";
            Player undisturbed(*this, name + "calm", -1);
            undisturbed.Play(mode);
            undisturbed.LogIn();
            for (int messages = 1;; ++messages) {
                Player interrupted(*this, name + std::to_string(messages), messages);
                interrupted.Play(mode);
                if (!interrupted.wasInterrupted) break;
                ++breaks;
                // Both players are compared right after a login, when their records come from the
                // server in full.
                interrupted.LogIn();
                EXPECT_EQ(interrupted.OwnedRecords(), undisturbed.OwnedRecords()) << name << messages;
            }
        }
        EXPECT_EQ(breaks, expected);
    }

    CourseMaps maps;
    bool isServerKilled = false;
};
using SoloGameServerRestart = SoloGameReconnect;
using GreenReconnect = SoloGameReconnect;
}  // namespace

// A birdie or conquest hole takes 4 messages: start and stroke, each with a reply. A weekly round
// takes 12: its start, three strokes and two requests for the next hole.
TEST_F(SoloGameReconnect, NothingIsLostWhereverConnectionBreaks) {
    BreakAfterEachMessage({Mode::Weekly, Mode::Birdie, Mode::Conquest}, 4 + 4 + 12);
}
TEST_F(SoloGameServerRestart, NothingIsLostWheneverServerRestarts) {
    // Must be set before the games are played, as each break looks at it.
    isServerKilled = true;
    BreakAfterEachMessage({Mode::Weekly, Mode::Birdie, Mode::Conquest}, 4 + 4 + 12);
}
// A green takes a start and one putt, each with a reply.
TEST_F(GreenReconnect, NothingIsLostWhereverConnectionBreaks) { BreakAfterEachMessage({Mode::Green}, 4); }
TEST_F(GreenReconnect, NothingIsLostWheneverServerRestarts) {
    isServerKilled = true;
    BreakAfterEachMessage({Mode::Green}, 4);
}
