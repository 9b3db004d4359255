// The requests that every session needs: the login with the player's records, heartbeats, tests of the connection, and
// HaveRead, with which a client confirms what it has shown.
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
#include "server/Times.h"

using namespace proto;

namespace {
constexpr double kKickTime = 5;  // seconds until a client that was told to leave is disconnected

std::shared_ptr<Player> MakePlayer(LeagueServer& server, const std::string& login) {
    const auto player = NewPlayer(std::max(MAX_NPC_ID, server.TheStore().LastUid()) + 1, server.Now());
    player->login = login;
    Role& role = *player->records.mutable_role();
    if (!server.Guides()) role.set_guidebattle(server.Now());
    while (server.TheStore().IsNameTaken(NameKey(role.name()))) role.set_name(role.name() + "*");
    return server.Wake(player->ToAccount());
}

// Refuses clients of another version: with other tables they would pay for games that they cannot show.
RetCode Judge(LeagueServer& server, const std::string& version) {
    const std::string& own = Device::Info().version;
    if (version.empty() || version == own) return SUCCESS;
    server.Say("a game of version " + version + " was refused: this server only accepts version " + own);
    return VersionNumbers(version) < VersionNumbers(own) ? REQUIRE_LATEST_VERSION : FAIL;
}

template <class Record>
using List = google::protobuf::RepeatedPtrField<Record>;

// Shortens waiting times that are longer than they can be: they were written before the clock was set back.
void BringNear(Turn& turn, std::int64_t now) {
    const std::int64_t midnight = (now / kDay + 1) * kDay;
    const auto limit = [&]<class Record>(List<Record>* (UpdateListData::*list)(), std::int64_t (Record::*end)() const,
                                         void (Record::*setEnd)(std::int64_t), std::int64_t latest) {
        const List<Record> records = *(turn.Me()->lists.*list)();
        for (const Record& record : records) {
            if ((record.*end)() <= latest) continue;
            (turn.Edit(turn.Me(), list, [&](const Record& one) { return one.id() == record.id(); }).*setEnd)(latest);
        }
    };
    limit(&UpdateListData::mutable_quest, &Quest::expiredtime, &Quest::set_expiredtime, midnight);
    limit(&UpdateListData::mutable_rolematchweekly, &RoleMatchWeekly::expiredtime, &RoleMatchWeekly::set_expiredtime,
          midnight);
    limit(&UpdateListData::mutable_rolematchbirdie, &RoleMatchBirdie::nextchallengetime,
          &RoleMatchBirdie::set_nextchallengetime,
          now + std::int64_t{ConfPvpConst::MATCH_BIRDIE_CHALLENGE_CD} * kSecond);
    const auto records = turn.Me()->lists.conquestcourse();
    for (const ConquestCourse& record : records) {
        const auto* const hole = ConfTable<ConfPvpConquestCourseMap>().GetByIDS({record.courseid(), record.hole(), 0});
        const std::int64_t more = record.originturboendtime() - now - (hole ? hole->CdTime * kSecond : 0);
        if (more <= 0) continue;
        auto& travel = turn.Edit(turn.Me(), &UpdateListData::mutable_conquestcourse,
                                 [&](const ConquestCourse& one) { return one.id() == record.id(); });
        travel.set_originturboendtime(record.originturboendtime() - more);
        travel.set_turboendtime(record.turboendtime() - more);
    }
    const Player& player = *turn.Me();
    const std::int64_t round = now + std::int64_t{ConfPvpConst::BATTLE_PASS_DURATION} * kSecond;
    if (player.records.battlepass().endtime() > round)
        turn.Change().mutable_updatedata()->mutable_battlepass()->set_endtime(round);
    if (player.records.userdaily().expiredtime() > midnight)
        turn.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime(midnight);
    turn.Settle();
}

// The first login of each day grants the next row of the table, and the first row again after the last.
void SignIn(Turn& turn, std::int64_t now) {
    Player& player = *turn.Me();
    if (now < player.records.userdaily().expiredtime()) return;
    turn.Change().mutable_updatedata()->mutable_userdaily()->set_expiredtime((now / kDay + 1) * kDay);
    const auto& rows = ConfTable<ConfPvpDailyReward>().GetList();
    const int day = player.days++;
    if (rows.empty()) return;
    const ConfPvpDailyReward& row = rows[static_cast<std::size_t>(day) % rows.size()];
    turn.Grant(row.Reward);
    player.notes.set_signreward(row.Id);
}

RetCode HaveRead(LeagueServer& server, Turn& turn, const HaveReadReq& request) {
    if (const auto game = server.TheGames().Find(*turn.Me(), request.vsid()); game && game->state.keptuntil())
        turn.Change(game).mutable_sides(game->SideOf(*turn.Me()))->set_hasread(true);
    if (request.signreward() && request.signreward() == turn.Me()->notes.signreward()) {
        turn.Change();  // so that the notes are saved
        turn.Me()->notes.set_signreward(0);
    }
    if (request.gift()) turn.Change().mutable_deletelistdata()->add_gift(request.gift());
    return SUCCESS;
}

// Adds missing records and sets missing fields to zero, because the client only refreshes what the reply contains. Only
// the end of a quest may be missing: the quest then never expires.
void FillIn(Message& record) {
    const auto& reflection = *record.GetReflection();
    const auto& type = *record.GetDescriptor();
    for (int i = 0; i < type.field_count(); ++i) {
        const auto* const field = type.field(i);
        using Field = google::protobuf::FieldDescriptor;
        if (field->is_repeated()) {
            for (int n = 0; n < reflection.FieldSize(record, field); ++n)
                FillIn(*reflection.MutableRepeatedMessage(&record, field, n));
        } else if (field->cpp_type() == Field::CPPTYPE_MESSAGE) {
            FillIn(*reflection.MutableMessage(&record, field));
        } else if (!reflection.HasField(record, field) && field->full_name() != "com.yorvi.proto.Quest.expiredTime") {
            switch (field->cpp_type()) {
                case Field::CPPTYPE_INT32: reflection.SetInt32(&record, field, 0); break;
                case Field::CPPTYPE_INT64: reflection.SetInt64(&record, field, 0); break;
                case Field::CPPTYPE_DOUBLE: reflection.SetDouble(&record, field, 0); break;
                case Field::CPPTYPE_STRING: reflection.SetString(&record, field, ""); break;
                default: break;  // records have no other kinds
            }
        }
    }
}
}  // namespace

void AddLogin(LeagueServer& server) {
    server.On<TestReq>([](auto&&...) { return SUCCESS; });
    server.On<HeartbeatReq>([&server](Turn&, const HeartbeatReq&, HeartbeatResp& reply) {
        reply.set_timestamp(server.Now());
        return SUCCESS;
    });
    server.On<HaveReadReq>(
        [&server](Turn& turn, const HaveReadReq& request, auto&) { return HaveRead(server, turn, request); });
    server.On<LoginReq>([&server](Turn& turn, const LoginReq& request, LoginResp& reply) {
        if (request.accountid().empty()) return FAIL;
        if (const RetCode code = Judge(server, request.version()); code != SUCCESS) return code;
        const std::string account = ScrambleAccount(request.accountid(), server.AccountKey());
        const std::string login = CodecUtils::HmacSha256(server.AccountKey(), request.platform() + '\n' + account);
        auto player = server.Wake(server.TheStore().FindLogin(login));
        reply.set_status(player ? LoginResp::NORMAL : LoginResp::FIRST_LOGIN);
        if (!player) {
            player = MakePlayer(server, login);
            if (server.HasLostPlayers()) reply.set_lost(LoginResp::EVERYTHING);
        }

        if (player != turn.Me()) {
            if (Link* const other = player->link) {  // another client with the same account has to leave
                turn.Send(*other, {ID_NOTIFY_KICK_OUT, 0, {}});
                server.After(kKickTime, [other = other->shared_from_this()](Turn&) {
                    if (!other->player) other->Close("");  // it has its player back if this login was not saved
                });
            }
            turn.Enter(player);
            server.Say(player->Name() + " is here");
        }
        if (player->notes.haslostdays()) {
            reply.set_lost(LoginResp::SINCE_COPY);
            turn.Change();
            player->notes.set_haslostdays(false);
        }
        const std::int64_t now = server.Now();
        reply.set_timestamp(now);
        BringNear(turn, now);
        server.RunOnLogin(turn, reply);
        server.TheGames().Remind(turn);
        SignIn(turn, now);  // last, so that its reward belongs to the new day
        reply.set_signreward(player->notes.signreward());
        turn.Settle();
        *reply.mutable_updatedata() = player->records;
        *reply.mutable_updatelistdata() = player->lists;
        FillIn(*reply.mutable_updatedata());
        FillIn(*reply.mutable_updatelistdata());
        return SUCCESS;
    });
}
