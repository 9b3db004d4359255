// The requests that every session needs: the login with the player's records, heartbeats, tests of the connection, and
// HaveReadReq, with which a client confirms what it has shown.
#include <proto/proto_common.pb.h>
#include <proto/proto_user.pb.h>

#include <algorithm>

#include "core/CodecUtils.h"
#include "core/Version.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfPvpProgress.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Device.h"
#include "protocol/PlayerName.h"
#include "server/LeagueServer.h"
#include "server/Progress.h"
#include "server/Times.h"

using namespace proto;

namespace {
constexpr double kKickDelaySeconds = 5;  // seconds after which a client that was asked to leave is disconnected

std::shared_ptr<Player> RegisterPlayer(LeagueServer& server, const std::string& loginHash) {
    const auto player = NewPlayer(std::max(MAX_NPC_ID, server.TheDatabase().HighestUid()) + 1, server.Now());
    player->loginHash = loginHash;
    Role& role = *player->records.mutable_role();
    if (!server.StartsWithGuidedMatch()) role.set_guidebattle(server.Now());
    while (server.TheDatabase().IsNameTaken(NormalizedName(role.name()))) role.set_name(role.name() + "*");
    return server.LoadPlayer(player->ToAccount());
}

// Refuses clients of another version: their tables of courses and prices may differ, and players would pay for games
// that their client cannot show.
RetCode CheckClientVersion(LeagueServer& server, const std::string& version) {
    const std::string& serverVersion = Device::Info().version;
    if (version.empty() || version == serverVersion) return SUCCESS;
    server.Print("a game of version " + version + " was refused: this server only accepts version " + serverVersion);
    return VersionNumbers(version) < VersionNumbers(serverVersion) ? REQUIRE_LATEST_VERSION : FAIL;
}

template <class Record>
using RecordList = google::protobuf::RepeatedPtrField<Record>;

// Achievements count the stars of some clubs. New players have no such counters yet, and old versions left some out.
void CorrectStarCounters(Transaction& transaction) {
    const auto& player = transaction.Sender();
    for (const Club& club : RecordList<Club>(player->lists.club())) {  // a copy, because the loop changes the lists
        const auto trigger = StarCounterIdOf(club.cid());
        const auto isCorrect = [&](const AchvStats& counter) {
            return counter.trigid() == trigger && counter.trigvalue() == club.star();
        };
        if (trigger && std::ranges::none_of(player->lists.achvstats(), isCorrect))
            RecordClubStars(transaction, player, club.cid(), club.star());
    }
}

// Shortens waiting times that are longer than possible, because they were written before the clock was set back.
void ShortenWaitingTimes(Transaction& transaction, std::int64_t now) {
    const std::int64_t midnight = (now / kDay + 1) * kDay;
    const auto limitEndTimes = [&]<class Record>(RecordList<Record>* (UpdateListData::*list)(),
                                                 std::int64_t (Record::*end)() const,
                                                 void (Record::*setEnd)(std::int64_t), std::int64_t latestEnd) {
        const RecordList<Record> records = *(transaction.Sender()->lists.*list)();
        for (const Record& record : records) {
            if ((record.*end)() <= latestEnd) continue;
            (transaction.Edit(transaction.Sender(), list,
                              [&](const Record& candidate) { return candidate.id() == record.id(); }).*
             setEnd)(latestEnd);
        }
    };
    limitEndTimes(&UpdateListData::mutable_quest, &Quest::expiredtime, &Quest::set_expiredtime, midnight);
    limitEndTimes(&UpdateListData::mutable_rolematchweekly, &RoleMatchWeekly::expiredtime,
                  &RoleMatchWeekly::set_expiredtime, midnight);
    limitEndTimes(&UpdateListData::mutable_rolematchbirdie, &RoleMatchBirdie::nextchallengetime,
                  &RoleMatchBirdie::set_nextchallengetime,
                  now + std::int64_t{ConfPvpConst::MATCH_BIRDIE_CHALLENGE_CD} * kSecond);
    const auto records = transaction.Sender()->lists.conquestcourse();
    for (const ConquestCourse& record : records) {
        const auto* const hole = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({record.courseid(), record.hole(), 0});
        const std::int64_t excess = record.originturboendtime() - now - (hole ? hole->CdTime * kSecond : 0);
        if (excess <= 0) continue;
        auto& travel = transaction.Edit(transaction.Sender(), &UpdateListData::mutable_conquestcourse,
                                        [&](const ConquestCourse& candidate) { return candidate.id() == record.id(); });
        travel.set_originturboendtime(record.originturboendtime() - excess);
        travel.set_turboendtime(record.turboendtime() - excess);
    }
    const Player& player = *transaction.Sender();
    const std::int64_t latestPassEnd = now + std::int64_t{ConfPvpConst::BATTLE_PASS_DURATION} * kSecond;
    if (player.records.battlepass().endtime() > latestPassEnd)
        transaction.Change().mutable_updatedata()->mutable_battlepass()->set_endtime(latestPassEnd);
    if (player.records.userdaily().expiredtime() > midnight)
        transaction.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime(midnight);
    transaction.ApplyChanges();
}

// The first login of each day grants the next row of the table, and the first row again after the last.
void GrantDailyReward(Transaction& transaction, std::int64_t now) {
    Player& player = *transaction.Sender();
    if (now < player.records.userdaily().expiredtime()) return;
    transaction.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime((now / kDay + 1) * kDay);
    const auto& rows = ConfTable<ConfPvpDailyReward>().GetList();
    const int day = player.loginDays++;
    if (rows.empty()) return;
    const ConfPvpDailyReward& row = rows[static_cast<std::size_t>(day) % rows.size()];
    transaction.Grant(row.Reward);
    player.notes.set_signreward(row.Id);
}

RetCode MarkAsRead(LeagueServer& server, Transaction& transaction, const HaveReadReq& request) {
    if (const auto game = server.TheGames().Find(*transaction.Sender(), request.vsid());
        game && game->state.keptuntil())
        transaction.Change(game).mutable_sides(game->SideOf(*transaction.Sender()))->set_hasread(true);
    if (request.signreward() && request.signreward() == transaction.Sender()->notes.signreward()) {
        transaction.Change();  // otherwise the player's notes would not be saved
        transaction.Sender()->notes.set_signreward(0);
    }
    if (request.gift()) transaction.Change().mutable_deletelistdata()->add_gift(request.gift());
    return SUCCESS;
}

// Adds missing records and sets missing fields to zero, because the client only refreshes what the reply contains. Only
// the end of a quest may be missing: the quest then never expires.
void SetMissingFieldsToZero(Message& record) {
    const auto& reflection = *record.GetReflection();
    const auto& type = *record.GetDescriptor();
    for (int i = 0; i < type.field_count(); ++i) {
        const auto* const field = type.field(i);
        using Field = google::protobuf::FieldDescriptor;
        if (field->is_repeated()) {
            for (int n = 0; n < reflection.FieldSize(record, field); ++n)
                SetMissingFieldsToZero(*reflection.MutableRepeatedMessage(&record, field, n));
        } else if (field->cpp_type() == Field::CPPTYPE_MESSAGE) {
            SetMissingFieldsToZero(*reflection.MutableMessage(&record, field));
        } else if (!reflection.HasField(record, field) && field->full_name() != "com.yorvi.proto.Quest.expiredTime") {
            switch (field->cpp_type()) {
                case Field::CPPTYPE_INT32: reflection.SetInt32(&record, field, 0); break;
                case Field::CPPTYPE_INT64: reflection.SetInt64(&record, field, 0); break;
                case Field::CPPTYPE_DOUBLE: reflection.SetDouble(&record, field, 0); break;
                case Field::CPPTYPE_STRING: reflection.SetString(&record, field, ""); break;
                default: break;  // records have no fields of other types
            }
        }
    }
}
}  // namespace

void AddLogin(LeagueServer& server) {
    server.On<TestReq>([](auto&&...) { return SUCCESS; });
    server.On<HeartbeatReq>([&server](Transaction&, const HeartbeatReq&, HeartbeatResp& reply) {
        reply.set_timestamp(server.Now());
        return SUCCESS;
    });
    server.On<HaveReadReq>([&server](Transaction& transaction, const HaveReadReq& request, auto&) {
        return MarkAsRead(server, transaction, request);
    });
    server.On<LoginReq>([&server](Transaction& transaction, const LoginReq& request, LoginResp& reply) {
        if (request.accountid().empty()) return FAIL;
        if (const RetCode code = CheckClientVersion(server, request.version()); code != SUCCESS) return code;
        const std::string account = ScrambleAccountId(request.accountid(), server.AccountScramblingKey());
        const std::string loginHash =
            CodecUtils::HmacSha256(server.AccountScramblingKey(), request.platform() + '\n' + account);
        auto player = server.LoadPlayer(server.TheDatabase().FindByLoginHash(loginHash));
        reply.set_status(player ? LoginResp::NORMAL : LoginResp::FIRST_LOGIN);
        if (!player) {
            player = RegisterPlayer(server, loginHash);
            if (server.HasLostPlayerData()) reply.set_lost(LoginResp::EVERYTHING);
        }

        if (player != transaction.Sender()) {
            if (Connection* const previousConnection =
                    player->connection) {  // another client with the same account has to leave
                transaction.Send(*previousConnection, {ID_NOTIFY_KICK_OUT, 0, {}});
                server.RunAfter(kKickDelaySeconds,
                                [previousConnection = previousConnection->shared_from_this()](Transaction&) {
                                    // If this login could not be saved, it was undone, and the other client is still
                                    // logged in.
                                    if (!previousConnection->player) previousConnection->Close("");
                                });
            }
            transaction.LogIn(player);
            server.Print(player->Name() + " is here");
        }
        if (player->notes.haslostdays()) {
            reply.set_lost(LoginResp::SINCE_COPY);
            transaction.Change();
            player->notes.set_haslostdays(false);
        }
        const std::int64_t now = server.Now();
        reply.set_timestamp(now);
        CorrectStarCounters(transaction);
        ShortenWaitingTimes(transaction, now);
        server.RunLoginHandlers(transaction, reply);
        server.TheGames().ResendUnseenResults(transaction);
        GrantDailyReward(transaction, now);  // last, so that its reward belongs to the new day
        reply.set_signreward(player->notes.signreward());
        transaction.ApplyChanges();
        *reply.mutable_updatedata() = player->records;
        *reply.mutable_updatelistdata() = player->lists;
        SetMissingFieldsToZero(*reply.mutable_updatedata());
        SetMissingFieldsToZero(*reply.mutable_updatelistdata());
        return SUCCESS;
    });
}
