// The fields of all save records and their keys. The keys are the file format: never change the key of a field. A new
// field needs a key that was never used before, and a line in tests/data/save/layout.txt.
#include "data/conf/ConfAbilityEnums.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfGoalEnums.h"
#include "data/conf/ConfHonorEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/save/Account.h"
#include "data/save/Role.h"
#include "data/save/Serializers.h"

// Computes the level again from the experience, so that a changed table of levels applies to old saves, too.
static void OnRecordRead(UserAbility& ability) { ability.CheckLevel(); }
// Logs an error if the club has no row in the tables.
static void OnRecordRead(GolfShaftData& club) { club.InfoCfg(); }

// A tagged record is a list of two values, the tag and the record itself. This takes only the
// list's header, so the caller reads the tag next. The type name serves only the error text.
void ReadTaggedRecordHeader(MessagePackReader& in, const char* typeName) {
    if (in.ReadArrayHeader() != 2) {
        throw DamagedSaveError(std::string("Invalid Union data was detected. Type:global::Puttora.") + typeName);
    }
}

// Saves may contain the tags 0 (text messages) and 1 (function messages), although nothing writes them. A second tag
// then says which text or function message it is.
static int ReadKindTag(MessagePackReader& in, const MessageBase&) {
    using enum MessageKind;
    // The position in this list is the first tag, and the number in each map is the second. The
    // second tags are not the values of MessageKind: a train message is 5 as a direct tag, but 4
    // within the text messages. Number 3 is not assigned there.
    static const std::vector<std::pair<const char*, OrderedMap<int, MessageKind>>> families = {
        {"TextMessage",
         {{0, BattleMessage}, {1, CommonTextMessage}, {2, PlayerRetireMessage}, {4, TrainMessage}, {5, WorldMessage}}},
        {"FunctionMessage",
         {{0, DraftSignMessage}, {1, HpNotEnoughMessage}, {2, StatusBadMessage}, {3, GiftSaleMessage}}}};
    ReadTaggedRecordHeader(in, "MessageBase");
    const int tag = in.ReadInt();
    // Tags from 2 up already are the kind. After 0 or 1, a nil means that there is no inner list
    // to open, so the tag is returned unchanged, although no MessageKind has that value. In both
    // cases the reader still stands before the second value.
    if (tag < 0 || tag > 1 || in.NextKind() == MessagePackReader::Kind::Nil) return tag;
    ReadTaggedRecordHeader(in, families[tag].first);
    // An unknown second tag gives -1, which is no kind of message either. The reader now stands
    // before the fields of the message, just as after a direct tag.
    return static_cast<int>(families[tag].second.Get(in.ReadInt(), MessageKind{-1}));
}

// The list is created on the first call, so it can be filled even while static objects of other
// files are still being set up, in whatever order that happens.
std::vector<SavedTypeGetter>& SavedTypeGetters() {
    static std::vector<SavedTypeGetter> list;
    return list;
}

// A field in SAVED: its key, the member and its options. The field's name is the member's, so they always match.
#define F(Key, Member, ...) \
    Field<Key, Self, decltype(Self::Member)> { #Member, &Self::Member, __VA_ARGS__ }

// ── account ──
SAVED(AchievementData, F(0, dataDic), F(1, pointGetDict), F(2, pointRewardGetDic));
SAVED(GolfShaftData, F(0, dbId), F(1, shaftId), F(2, starCount), F(3, isEquiped), F(4, starCount2));
SAVED(GolfShaft, F(0, incrId), F(1, allShaft), F(2, shaftChip));
SAVED(LimitData, F(0, limitId), F(1, count), F(2, expiredTime));
SAVED(DailyShopData, F(0, shopIds), F(1, expiredTime), F(2, freeBallBoxCount), F(3, ballShopIds));
// The keys start at 1 here, and other records have gaps as well. A gap does not show that a key is
// free, so a new field should take one above the highest key unless it is certain that the gap was
// never used.
SAVED(BattlePassData, F(1, point), F(2, normalRewards), F(3, premiumRewards), F(4, premiumUnlocked), F(5, endTime),
      F(6, round), F(7, paidPasses));
SAVED(DailyData, F(0, expiredTime), F(1, isTourTicketFree));
// The diamonds are stored twice, as a number and as an encoded text. RecordUtil decodes the text
// after loading and treats the account as damaged if that fails. The keys jump from 14 to 100 and
// from 103 to 200, so the next field at the end of the list would get 209.
SAVED(GameData, F(0, version), F(1, privacy), F(2, unlocked), F(3, recordIndex), F(4, lastPlayed),
      F(5, waitingIDFAResult), F(6, receiveIDFAReward), F(7, roleIds), F(8, diamond), F(9, rebirthCount), F(10, adFree),
      F(11, gameVersion), F(12, diamondEncode), F(13, activeTime), F(14, adFreeTime), F(100, achievementData),
      F(101, golfShaft), F(102, shopLimitData), F(103, dailyShopData), F(200, starterGuideStep), F(201, trigGuideList),
      F(202, adPlaySuccessCount), F(203, adJumpCount), F(204, battlePassData), F(205, dailyData),
      F(206, grouthGiftPackBuyTime), F(207, granted), F(208, openEmails));

// ── career model ──
SAVED(UserAbility, F(0, Id), F(1, CurExp), F(2, Level), F(3, NowLevelExp), F(4, NextLevelExp), F(5, IsMaxLevel));
// MatchData is a member of BattleStats here, not the record type of the same name further down.
SAVED(BattleStats, F(0, MatchData));
SAVED(RoguelikeData, F(0, randomId), F(1, hole), F(2, oldHoleShaft), F(3, choose));
SAVED(PlayerData, F(0, playerId), F(1, teamId), F(2, stats), F(3, lastRank), F(4, rank), F(6, holeStrokes),
      F(7, holeShafts), F(8, eliminated), F(9, matchIndex), F(10, winStreak), F(11, finishDate), F(12, roguelikeDatas));
SAVED(TeamData, F(0, teamId), F(1, playerIds), F(5, lastRank), F(6, rank), F(8, stats), F(9, matchIndex), F(10, group),
      F(11, round), F(12, eliminated), F(13, roundScores), F(14, winStreak));
SAVED(BattleData, F(0, matchId), F(1, scheduleId), F(2, date), F(3, round), F(4, viewer), F(5, players), F(6, teams),
      F(7, windSpeed), F(8, windDirection), F(9, temperature), F(10, fans));
SAVED(BattleWeather, F(0, windSpeed), F(1, temp), F(2, windDirection));
SAVED(MatchSchedule, F(0, scheduleId), F(1, group), F(2, startDate), F(3, endDate), F(4, state), F(5, battleDatas),
      F(6, matchRound), F(7, weathers), F(8, playoffBattleData), F(9, individualTourRuleId));
// All kinds of match share this list. The last field belongs only to the NCAA playoffs, which the
// option ties to the kind of the record.
SAVED(MatchBase, F(0, matchId), F(1, stage), F(2, state), F(3, startDate), F(4, players), F(5, teams),
      F(7, finishSchedule), F(8, schedules), F(9, groupTeams), F(10, oldAbilityDic),
      F(100, topPlayers, OnlyForRecordKind(MatchKind::NCAAPlayoffMatch)));
SAVED(CelebrityRecordData, F(0, teammateId), F(1, rank), F(2, time));
SAVED(CelebrityMatch, F(0, startDate), F(1, state), F(2, players), F(3, schedules), F(4, finishSchedule),
      F(5, playerFavor), F(6, recordDatas), F(7, shaftMaster), F(8, nextScheduleTime));
// Only the keys 1 and 3 are in use, so the position in this list says nothing about the key.
SAVED(IndividualTourMatch, F(1, schedules), F(3, groupLevel));
SAVED(MatchData, F(0, seasons), F(1, individualTourMatch), F(2, celebrityMatch));

// ── messages ──
SAVED(MessageBase, F(0, Message, kNilWhenEmpty), F(1, MsgType), F(2, MsgShowType), F(3, Ctime), F(4, Expiredtime),
      F(6, MsgState), F(7, AniState), F(8, Icon, kNilWhenEmpty),
      F(100, MatchId, OnlyForRecordKind(MessageKind::DraftSignMessage)),
      F(101, MinAge, OnlyForRecordKind(MessageKind::DraftSignMessage)),
      F(102, Rank, OnlyForRecordKind(MessageKind::DraftSignMessage)),
      F(110, ShopType, OnlyForRecordKind(MessageKind::GiftSaleMessage)));

// ── role ──
SAVED(RoleMiniData, F(0, roleId), F(1, name, kNilWhenEmpty), F(2, country), F(3, age), F(4, icon, kNilWhenEmpty),
      F(5, style), F(6, createTime), F(7, isRetire), F(8, clubId), F(9, matchId), F(10, abilityDic), F(11, point),
      F(12, worldRank), F(13, honorGetIds), F(14, totalAbilityLevel), F(15, listedWorldRank));
SAVED(TalentData, F(0, Id), F(1, UserAddPoint), F(2, DefaultAddPoint));
SAVED(SpecialTrainData, F(0, Id), F(1, BeginTime), F(2, EndTime), F(3, State), F(4, SpeedUpCount));
SAVED(PersonalTrainData, F(0, Id), F(1, EndTime));
SAVED(TrainData, F(0, talentDict), F(1, specialTrainDict), F(2, PersonalTrain), F(3, talentFreePoint));
// The match has key 2, not 1; closing the gap would make old saves unreadable or assign their
// values to the wrong fields.
SAVED(YearMatchData, F(0, year), F(2, matchId), F(3, rank), F(4, matchData));
SAVED(CareerData, F(0, matchLogs), F(1, honorLogs));
SAVED(HonorData, F(0, dataDic));
SAVED(HofData, F(0, selection), F(1, yearLogs));
SAVED(WorldPointData, F(0, week), F(1, pointDic));
SAVED(TargetData, F(0, targetId), F(1, targetAchieve), F(2, times), F(3, season), F(4, matchId));
SAVED(BallData, F(0, balls), F(1, ballId));
SAVED(LuckyBallData, F(0, LeftCount), F(1, AddRate));
// The file identifies a field by its key, so the spelling of a member, such as
// XmasTodayFinisedTasks, can change without touching the format, but its key 128 cannot. The keys
// 5, 8, 102 and 108 have no field here.
SAVED(RoleData, F(0, roleId), F(1, freeExp), F(2, money), F(3, energy), F(4, energyUpdate), F(6, birthDate),
      F(7, today), F(9, prestige), F(10, retireCount), F(11, counter), F(12, draftSignUp), F(13, status),
      F(14, lastRank), F(100, cdTime), F(101, abilityDic), F(103, messageList), F(104, worldMessageList),
      F(105, honorData), F(106, matchData), F(107, trainData), F(109, goods), F(110, playingMatches),
      F(111, careerData), F(112, hofData), F(113, luckyBallData), F(114, worldPointData), F(115, targetData),
      F(116, ballData), F(117, TriggerGiftItems), F(118, _talentDict), F(119, TalentPoint), F(120, talentTotalExpDict),
      F(121, LuckyWheelIds), F(122, LuckyWheelRefreshYear), F(123, LuckyWheelPlayTimes),
      F(124, LuckyWheelPlayNextAvailableTime), F(125, LuckyWheelStone), F(126, XmasLightTotalTreeCount),
      F(127, XmasLightTodayTreeCount), F(128, XmasTodayFinisedTasks), F(129, XmasResetDate), F(130, XmasGiftBought),
      F(131, XmasMatchCount));

#undef F

// The list is built on the first call and then kept. A type registered later would be missing from
// it, so the first call must wait until all types are registered, which means not during the setup
// of static objects.
const std::vector<const SavedType*>& SavedRecordTypes() {
    static const std::vector<const SavedType*> records = [] {
        std::vector<const SavedType*> list;
        // Only the address is kept, so each getter must return an object that lives as long as the
        // program.
        for (const SavedTypeGetter getType : SavedTypeGetters()) list.push_back(&getType());
        return list;
    }();
    return records;
}
