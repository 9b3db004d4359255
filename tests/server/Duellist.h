// A player of head-to-head matches without a client: sends what the screens would send, and keeps what they would show.
#pragma once

#include <gtest/gtest.h>
#include <proto/proto_match_1v1.pb.h>

#include "data/conf/ConfEnumTypes.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "league/ball/AutoGolfer.h"
#include "protocol/HoleReport.h"
#include "server/Peer.h"

// Plays one side of a head-to-head match against a LeagueServer. Receive drains the peer's frames,
// HandleMessage turns them into game, end and the flags, and StrikeIfPossible decides from these
// whether to send the next stroke. The strokes of both players live in the two reports of game, so
// methods that read them need a game to be present. Match messages in both directions share the
// countdown breaksAfter; when it runs out, sending stops until Receive has logged in again.
class Duellist {
public:
    Duellist(LeagueServer& server, std::string account) : account(std::move(account)) { LogIn(server); }

    // Connects and logs in, also after the connection broke. Forgets the match unless the server's reply contains one.
    void LogIn(LeagueServer& server) {
        server_ = &server;
        // Destroys the old Peer before building the new one, so frames left unread on the old
        // connection are gone.
        peer.emplace(server, account);
        game = {};
        end = {};
        isWaiting = false;
        const auto login = peer->Login();
        if (login.reply.has_match1v1()) game = login.reply.match1v1();
        isSearching = login.reply.match1v1level() > 0;
        uid = peer->records.role().uid();
        // Must come last, because HandleMessage compares the messages with game and uid.
        Receive();
    }
    void Search(int level = 1, bool isGuide = false) {
        proto::Match1V1StartReq request;
        request.set_level(level);
        request.set_isguide(isGuide);
        Send(request);
        isSearching = true;
    }

    void Receive() {
        // Bypasses Send, so heartbeats don't count towards breaksAfter.
        if (++receiveCalls_ % 40 == 0) peer->Send(proto::HeartbeatReq());
        peer->Receive();
        for (const SocketData& frame : std::exchange(peer->frames, {})) {
            if (HandleMessage(frame)) CountMessage();
            if (isBroken_) break;
        }
        // Logs in only after the loop, since that replaces the peer. The flag is cleared first
        // because LogIn calls Receive again, and Send drops messages while it is set.
        if (std::exchange(isBroken_, false)) LogIn(*server_);
    }
    // Reads new messages, and strikes if it is the player's turn.
    void StrikeIfPossible() {
        Receive();
        if (game && !end && !isWaiting && CanStrike()) Strike();
    }

    bool IsMine(int side) const { return (side == 0 ? game->role1() : game->role2()).uid() == uid; }
    // If the player is role2, IsMine(0) is false: Report(true) gives report2, and Report(false)
    // gives report1. The reference points into game and ends with it.
    proto::ReportData& Report(bool isPlayers) {
        return IsMine(0) == isPlayers ? *game->mutable_report1() : *game->mutable_report2();
    }
    const HoleReport::Strikes& Strikes(bool isPlayers) { return Report(isPlayers).strikes(); }

    bool IsExtra() {
        return HoleReport::HasHoledOut(Strikes(true)) && HoleReport::HasHoledOut(Strikes(false)) &&
               HoleReport::CountStrokes(Strikes(true)) == HoleReport::CountStrokes(Strikes(false));
    }
    bool IsOutOfStrokes() {
        const auto& row = ConfTable<ConfPvpCourseMap>().GetOrThrow({game->courseid(), 1});
        return HoleReport::CountStrokes(Strikes(true)) >= row.Par + ConfPvpConst::MAX_OVER_PAR_STROKES;
    }
    bool CanStrike() {
        const auto& strikes = Strikes(true);
        // ee() counts from the start of the match: with a start at 1000 and an ee() of 9000, the
        // next stroke is possible from 10000 on.
        const bool isAtRest = strikes.empty() || LeagueServer::Now() - game->starttime() >= strikes.rbegin()->ee();
        if (!isAtRest) return false;
        // After a tie, the player waits for the play-off notification and then has one stroke.
        return IsExtra() ? isPlayoff && !HoleReport::PlayoffStroke(Report(true)) : !HoleReport::HasHoledOut(strikes);
    }
    // A negative power lets AutoGolfer plan the swing; otherwise the best club strikes with this
    // power straight at the hole.
    proto::Match1V1StrikeReq MakeStrikeRequest(double power = -1) {
        const auto& row = ConfTable<ConfPvpCourseMap>().GetOrThrow({game->courseid(), 1});
        const auto* const map = maps.GetMapInfo(row.MapId);
        const auto* const last = HoleReport::LastStrokeWithPlayableLie(Strikes(true));
        const bool isPlayoffStroke = IsExtra();
        const Lie lie = isPlayoffStroke ? PlayoffTeeOf(*map)
                        : last          ? Lie{last->x(), last->y(), static_cast<ConfPvpGroundTypeEnum>(last->m())}
                                        : TeeOf(*map);
        AutoGolfer golfer(*map, {.skill = 60}, 1);
        const Swing swing = power < 0 ? golfer.PlanSwing(lie, {}, isPlayoffStroke)
                                      : Swing{.club = GetBestClub(*map, lie, isPlayoffStroke),
                                              .power = power,
                                              .bearing = BearingToHole(*map, lie)};
        proto::Match1V1StrikeReq request;
        request.set_vsid(game->vsid());
        request.set_clubid(static_cast<int>(swing.club));
        request.set_ballid(ConfPvpConst::NORMAL_BALL_ID);
        request.set_strength(static_cast<int>(swing.power * 1e8));
        // Adding 720 keeps the remainder positive for bearings down to -720: -90 becomes 630, then
        // 270, and is sent as 270000000.
        request.set_angle(static_cast<int>(std::fmod(swing.bearing + 720, 360) * 1e6));
        return request;
    }
    void Strike(double power = -1) {
        Send(MakeStrikeRequest(power));
        // If this very message breaks the connection, no reply is read, and LogIn clears the flag.
        isWaiting = true;
    }

    std::string account;
    std::int64_t uid = 0;
    std::optional<Peer> peer;
    std::optional<proto::Match1V1GameInfoData> game;
    std::optional<proto::NotifyMatch1V1End> end;
    std::vector<int> messageIds;  // ids of all messages about matches
    int cancels = 0, refusals = 0;
    bool isSearching = false, isWaiting = false, isPlayoff = false;
    int breaksAfter = -1;  // the connection breaks after this many match messages, sent or received; -1: never
    CourseMaps maps;

private:
    void Send(const auto& request) {
        if (isBroken_) return;
        peer->Send(request);
        CountMessage();
    }
    // The message that ends the countdown still gets through. From 1, the first message leaves 0,
    // and the second leaves -1 and sets isBroken_. As -1 also means never, the next connection
    // holds.
    void CountMessage() { isBroken_ |= breaksAfter >= 0 && --breaksAfter < 0; }

    template <class Message>
    static Message Parse(const SocketData& frame) {
        Message message;
        EXPECT_TRUE(message.ParseFromString(frame.pbByteDatas));
        return message;
    }
    // Returns false for messages that aren't about a match.
    bool HandleMessage(const SocketData& frame) {
        // Relies on the ids of match messages lying in one block between these two.
        if (frame.msgId < proto::ID_MATCH_1V1_START || frame.msgId > proto::ID_NOTIFY_MATCH_1V1_PLAYOFF) return false;
        messageIds.push_back(frame.msgId);
        refusals += frame.msgCode != 0;
        switch (frame.msgId) {
            case proto::ID_NOTIFY_MATCH_1V1_START: Send(proto::Match1V1GameInfoReq()); break;
            case proto::ID_NOTIFY_MATCH_1V1_CANCEL:
                ++cancels;
                isSearching = false;
                break;
            case proto::ID_MATCH_1V1_GAME_INFO:
                isSearching = isPlayoff = false;
                end = {};
                if (frame.msgCode == 0) game = Parse<proto::Match1V1GameInfoResp>(frame).data();
                break;
            case proto::ID_MATCH_1V1_STRIKE:
                isWaiting = false;
                if (frame.msgCode == 0) *Report(true).add_strikes() = Parse<proto::Match1V1StrikeResp>(frame).strike();
                break;
            case proto::ID_NOTIFY_MATCH_1V1_STRIKE:
                if (const auto push = Parse<proto::NotifyMatch1V1Strike>(frame); game && push.vsid() == game->vsid()) {
                    // An opponent's stroke may be pushed only once its ball rests, so ee() can't
                    // exceed the time played. The player's own strokes, and strokes that come when
                    // the player has none left, may be up to 1000 seconds ahead.
                    const bool mayBeInFlight = push.uid() == uid || IsOutOfStrokes();
                    EXPECT_LE(push.strike().ee(),
                              LeagueServer::Now() - game->starttime() + (mayBeInFlight ? 1'000'000 : 0));
                    *Report(push.uid() == uid).add_strikes() = push.strike();
                }
                break;
            case proto::ID_NOTIFY_MATCH_1V1_PLAYOFF: isPlayoff = true; break;
            case proto::ID_NOTIFY_MATCH_1V1_END:
                if (const auto push = Parse<proto::NotifyMatch1V1End>(frame); game && push.vsid() == game->vsid())
                    end = push;
                break;
            default: break;
        }
        return true;
    }

    LeagueServer* server_ = nullptr;
    int receiveCalls_ = 0;
    bool isBroken_ = false;
};
