// The fields of every save record with their keys. The keys are the file format: a field keeps its key for good, a new
// one takes a key that was never used.
#include "data/save/Account.h"
#include "data/save/Forms.h"
#include "data/save/Role.h"

// Levels follow from the experience, so that a changed table of levels holds for old saves too.
static void AfterReading(UserAbility& ability) { ability.CheckLevel(); }
// A club without a row in the tables is named in the log.
static void AfterReading(GolfShaftData& club) { club.InfoCfg(); }

void TakePair(WireReader& in, const char* base) {
    if (in.Array() != 2) {
        throw DamagedSave(std::string("Invalid Union data was detected. Type:global::Puttora.") + base);
    }
}

// Tags 0 and 1 hold a message once more, as a text or a function message with tags of that family. Nothing writes them.
static int TakeTag(WireReader& in, const MessageBase&) {
    using enum MessageKind;
    static const std::vector<std::pair<const char*, OrderedMap<int, MessageKind>>> families = {
        {"TextMessage",
         {{0, BattleMessage}, {1, CommonTextMessage}, {2, PlayerRetireMessage}, {4, TrainMessage}, {5, WorldMessage}}},
        {"FunctionMessage",
         {{0, DraftSignMessage}, {1, HpNotEnoughMessage}, {2, StatusBadMessage}, {3, GiftSaleMessage}}}};
    TakePair(in, "MessageBase");
    const int tag = in.Int();
    if (tag < 0 || tag > 1 || in.Next() == WireReader::Kind::Nil) return tag;
    TakePair(in, families[tag].first);
    return static_cast<int>(families[tag].second.Get(in.Int(), MessageKind{-1}));
}

std::vector<DescribeRecord>& RecordList() {
    static std::vector<DescribeRecord> list;
    return list;
}

// ── account ──
SAVED(AchievementData, F<0>("dataDic", &AchievementData::dataDic), F<1>("pointGetDict", &AchievementData::pointGetDict),
      F<2>("pointRewardGetDic", &AchievementData::pointRewardGetDic));
SAVED(GolfShaftData, F<0>("dbId", &GolfShaftData::dbId), F<1>("shaftId", &GolfShaftData::shaftId),
      F<2>("starCount", &GolfShaftData::starCount), F<3>("isEquiped", &GolfShaftData::isEquiped),
      F<4>("starCount2", &GolfShaftData::starCount2));
SAVED(GolfShaft, F<0>("incrId", &GolfShaft::incrId), F<1>("allShaft", &GolfShaft::allShaft),
      F<2>("shaftChip", &GolfShaft::shaftChip));
SAVED(LimitData, F<0>("limitId", &LimitData::limitId), F<1>("count", &LimitData::count),
      F<2>("expiredTime", &LimitData::expiredTime));
SAVED(DailyShopData, F<0>("shopIds", &DailyShopData::shopIds), F<1>("expiredTime", &DailyShopData::expiredTime),
      F<2>("freeBallBoxCount", &DailyShopData::freeBallBoxCount), F<3>("ballShopIds", &DailyShopData::ballShopIds));
SAVED(BattlePassData, F<1>("point", &BattlePassData::point), F<2>("normalRewards", &BattlePassData::normalRewards),
      F<3>("premiumRewards", &BattlePassData::premiumRewards),
      F<4>("premiumUnlocked", &BattlePassData::premiumUnlocked), F<5>("endTime", &BattlePassData::endTime),
      F<6>("round", &BattlePassData::round), F<7>("paidPasses", &BattlePassData::paidPasses));
SAVED(DailyData, F<0>("expiredTime", &DailyData::expiredTime), F<1>("isTourTicketFree", &DailyData::isTourTicketFree));
SAVED(GameData, F<0>("version", &GameData::version), F<1>("privacy", &GameData::privacy),
      F<2>("unlocked", &GameData::unlocked), F<3>("recordIndex", &GameData::recordIndex),
      F<4>("lastPlayed", &GameData::lastPlayed), F<5>("waitingIDFAResult", &GameData::waitingIDFAResult),
      F<6>("receiveIDFAReward", &GameData::receiveIDFAReward), F<7>("roleIds", &GameData::roleIds),
      F<8>("diamond", &GameData::diamond), F<9>("rebirthCount", &GameData::rebirthCount),
      F<10>("adFree", &GameData::adFree), F<11>("gameVersion", &GameData::gameVersion),
      F<12>("diamondEncode", &GameData::diamondEncode), F<13>("activeTime", &GameData::activeTime),
      F<14>("adFreeTime", &GameData::adFreeTime), F<100>("achievementData", &GameData::achievementData),
      F<101>("golfShaft", &GameData::golfShaft), F<102>("shopLimitData", &GameData::shopLimitData),
      F<103>("dailyShopData", &GameData::dailyShopData), F<200>("starterGuideStep", &GameData::starterGuideStep),
      F<201>("trigGuideList", &GameData::trigGuideList), F<202>("adPlaySuccessCount", &GameData::adPlaySuccessCount),
      F<203>("adJumpCount", &GameData::adJumpCount), F<204>("battlePassData", &GameData::battlePassData),
      F<205>("dailyData", &GameData::dailyData), F<206>("grouthGiftPackBuyTime", &GameData::grouthGiftPackBuyTime),
      F<207>("granted", &GameData::granted), F<208>("openEmails", &GameData::openEmails));

// ── career model ──
SAVED(UserAbility, F<0>("Id", &UserAbility::Id), F<1>("CurExp", &UserAbility::CurExp),
      F<2>("Level", &UserAbility::Level), F<3>("NowLevelExp", &UserAbility::NowLevelExp),
      F<4>("NextLevelExp", &UserAbility::NextLevelExp), F<5>("IsMaxLevel", &UserAbility::IsMaxLevel));
SAVED(BattleStats, F<0>("MatchData", &BattleStats::MatchData));
SAVED(RoguelikeData, F<0>("randomId", &RoguelikeData::randomId), F<1>("hole", &RoguelikeData::hole),
      F<2>("oldHoleShaft", &RoguelikeData::oldHoleShaft), F<3>("choose", &RoguelikeData::choose));
SAVED(PlayerData, F<0>("playerId", &PlayerData::playerId), F<1>("teamId", &PlayerData::teamId),
      F<2>("stats", &PlayerData::stats), F<3>("lastRank", &PlayerData::lastRank), F<4>("rank", &PlayerData::rank),
      F<6>("holeStrokes", &PlayerData::holeStrokes), F<7>("holeShafts", &PlayerData::holeShafts),
      F<8>("eliminated", &PlayerData::eliminated), F<9>("matchIndex", &PlayerData::matchIndex),
      F<10>("winStreak", &PlayerData::winStreak), F<11>("finishDate", &PlayerData::finishDate),
      F<12>("roguelikeDatas", &PlayerData::roguelikeDatas));
SAVED(TeamData, F<0>("teamId", &TeamData::teamId), F<1>("playerIds", &TeamData::playerIds),
      F<5>("lastRank", &TeamData::lastRank), F<6>("rank", &TeamData::rank), F<8>("stats", &TeamData::stats),
      F<9>("matchIndex", &TeamData::matchIndex), F<10>("group", &TeamData::group), F<11>("round", &TeamData::round),
      F<12>("eliminated", &TeamData::eliminated), F<13>("roundScores", &TeamData::roundScores),
      F<14>("winStreak", &TeamData::winStreak));
SAVED(BattleData, F<0>("matchId", &BattleData::matchId), F<1>("scheduleId", &BattleData::scheduleId),
      F<2>("date", &BattleData::date), F<3>("round", &BattleData::round), F<4>("viewer", &BattleData::viewer),
      F<5>("players", &BattleData::players), F<6>("teams", &BattleData::teams),
      F<7>("windSpeed", &BattleData::windSpeed), F<8>("windDirection", &BattleData::windDirection),
      F<9>("temperature", &BattleData::temperature), F<10>("fans", &BattleData::fans));
SAVED(BattleWeather, F<0>("windSpeed", &BattleWeather::windSpeed), F<1>("temp", &BattleWeather::temp),
      F<2>("windDirection", &BattleWeather::windDirection));
SAVED(MatchSchedule, F<0>("scheduleId", &MatchSchedule::scheduleId), F<1>("group", &MatchSchedule::group),
      F<2>("startDate", &MatchSchedule::startDate), F<3>("endDate", &MatchSchedule::endDate),
      F<4>("state", &MatchSchedule::state), F<5>("battleDatas", &MatchSchedule::battleDatas),
      F<6>("matchRound", &MatchSchedule::matchRound), F<7>("weathers", &MatchSchedule::weathers),
      F<8>("playoffBattleData", &MatchSchedule::playoffBattleData),
      F<9>("individualTourRuleId", &MatchSchedule::individualTourRuleId));
SAVED(MatchBase, F<0>("matchId", &MatchBase::matchId), F<1>("stage", &MatchBase::stage),
      F<2>("state", &MatchBase::state), F<3>("startDate", &MatchBase::startDate), F<4>("players", &MatchBase::players),
      F<5>("teams", &MatchBase::teams), F<7>("finishSchedule", &MatchBase::finishSchedule),
      F<8>("schedules", &MatchBase::schedules), F<9>("groupTeams", &MatchBase::groupTeams),
      F<10>("oldAbilityDic", &MatchBase::oldAbilityDic),
      F<100>("topPlayers", &MatchBase::topPlayers, Only(MatchKind::NCAAPlayoffMatch)));
SAVED(CelebrityRecordData, F<0>("teammateId", &CelebrityRecordData::teammateId),
      F<1>("rank", &CelebrityRecordData::rank), F<2>("time", &CelebrityRecordData::time));
SAVED(CelebrityMatch, F<0>("startDate", &CelebrityMatch::startDate), F<1>("state", &CelebrityMatch::state),
      F<2>("players", &CelebrityMatch::players), F<3>("schedules", &CelebrityMatch::schedules),
      F<4>("finishSchedule", &CelebrityMatch::finishSchedule), F<5>("playerFavor", &CelebrityMatch::playerFavor),
      F<6>("recordDatas", &CelebrityMatch::recordDatas), F<7>("shaftMaster", &CelebrityMatch::shaftMaster),
      F<8>("nextScheduleTime", &CelebrityMatch::nextScheduleTime));
SAVED(IndividualTourMatch, F<1>("schedules", &IndividualTourMatch::schedules),
      F<3>("groupLevel", &IndividualTourMatch::groupLevel));
SAVED(MatchData, F<0>("seasons", &MatchData::seasons), F<1>("individualTourMatch", &MatchData::individualTourMatch),
      F<2>("celebrityMatch", &MatchData::celebrityMatch));

// ── messages ──
SAVED(MessageBase, F<0>("Message", &MessageBase::Message, kNilWhenBlank), F<1>("MsgType", &MessageBase::MsgType),
      F<2>("MsgShowType", &MessageBase::MsgShowType), F<3>("Ctime", &MessageBase::Ctime),
      F<4>("Expiredtime", &MessageBase::Expiredtime), F<6>("MsgState", &MessageBase::MsgState),
      F<7>("AniState", &MessageBase::AniState), F<8>("Icon", &MessageBase::Icon, kNilWhenBlank),
      F<100>("MatchId", &MessageBase::MatchId, Only(MessageKind::DraftSignMessage)),
      F<101>("MinAge", &MessageBase::MinAge, Only(MessageKind::DraftSignMessage)),
      F<102>("Rank", &MessageBase::Rank, Only(MessageKind::DraftSignMessage)),
      F<110>("ShopType", &MessageBase::ShopType, Only(MessageKind::GiftSaleMessage)));

// ── role ──
SAVED(RoleMiniData, F<0>("roleId", &RoleMiniData::roleId), F<1>("name", &RoleMiniData::name, kNilWhenBlank),
      F<2>("country", &RoleMiniData::country), F<3>("age", &RoleMiniData::age),
      F<4>("icon", &RoleMiniData::icon, kNilWhenBlank), F<5>("style", &RoleMiniData::style),
      F<6>("createTime", &RoleMiniData::createTime), F<7>("isRetire", &RoleMiniData::isRetire),
      F<8>("clubId", &RoleMiniData::clubId), F<9>("matchId", &RoleMiniData::matchId),
      F<10>("abilityDic", &RoleMiniData::abilityDic), F<11>("point", &RoleMiniData::point),
      F<12>("worldRank", &RoleMiniData::worldRank), F<13>("honorGetIds", &RoleMiniData::honorGetIds),
      F<14>("totalAbilityLevel", &RoleMiniData::totalAbilityLevel),
      F<15>("listedWorldRank", &RoleMiniData::listedWorldRank));
SAVED(TalentData, F<0>("Id", &TalentData::Id), F<1>("UserAddPoint", &TalentData::UserAddPoint),
      F<2>("DefaultAddPoint", &TalentData::DefaultAddPoint));
SAVED(SpecialTrainData, F<0>("Id", &SpecialTrainData::Id), F<1>("BeginTime", &SpecialTrainData::BeginTime),
      F<2>("EndTime", &SpecialTrainData::EndTime), F<3>("State", &SpecialTrainData::State),
      F<4>("SpeedUpCount", &SpecialTrainData::SpeedUpCount));
SAVED(PersonalTrainData, F<0>("Id", &PersonalTrainData::Id), F<1>("EndTime", &PersonalTrainData::EndTime));
SAVED(TrainData, F<0>("talentDict", &TrainData::talentDict), F<1>("specialTrainDict", &TrainData::specialTrainDict),
      F<2>("PersonalTrain", &TrainData::PersonalTrain), F<3>("talentFreePoint", &TrainData::talentFreePoint));
SAVED(YearMatchData, F<0>("year", &YearMatchData::year), F<2>("matchId", &YearMatchData::matchId),
      F<3>("rank", &YearMatchData::rank), F<4>("matchData", &YearMatchData::matchData));
SAVED(CareerData, F<0>("matchLogs", &CareerData::matchLogs), F<1>("honorLogs", &CareerData::honorLogs));
SAVED(HonorData, F<0>("dataDic", &HonorData::dataDic));
SAVED(HofData, F<0>("selection", &HofData::selection), F<1>("yearLogs", &HofData::yearLogs));
SAVED(WorldPointData, F<0>("week", &WorldPointData::week), F<1>("pointDic", &WorldPointData::pointDic));
SAVED(TargetData, F<0>("targetId", &TargetData::targetId), F<1>("targetAchieve", &TargetData::targetAchieve),
      F<2>("times", &TargetData::times), F<3>("season", &TargetData::season), F<4>("matchId", &TargetData::matchId));
SAVED(BallData, F<0>("balls", &BallData::balls), F<1>("ballId", &BallData::ballId));
SAVED(LuckyBallData, F<0>("LeftCount", &LuckyBallData::LeftCount), F<1>("AddRate", &LuckyBallData::AddRate));
SAVED(RoleData, F<0>("roleId", &RoleData::roleId), F<1>("freeExp", &RoleData::freeExp), F<2>("money", &RoleData::money),
      F<3>("energy", &RoleData::energy), F<4>("energyUpdate", &RoleData::energyUpdate),
      F<6>("birthDate", &RoleData::birthDate), F<7>("today", &RoleData::today), F<9>("prestige", &RoleData::prestige),
      F<10>("retireCount", &RoleData::retireCount), F<11>("counter", &RoleData::counter),
      F<12>("draftSignUp", &RoleData::draftSignUp), F<13>("status", &RoleData::status),
      F<14>("lastRank", &RoleData::lastRank), F<100>("cdTime", &RoleData::cdTime),
      F<101>("abilityDic", &RoleData::abilityDic), F<103>("messageList", &RoleData::messageList),
      F<104>("worldMessageList", &RoleData::worldMessageList), F<105>("honorData", &RoleData::honorData),
      F<106>("matchData", &RoleData::matchData), F<107>("trainData", &RoleData::trainData),
      F<109>("goods", &RoleData::goods), F<110>("playingMatches", &RoleData::playingMatches),
      F<111>("careerData", &RoleData::careerData), F<112>("hofData", &RoleData::hofData),
      F<113>("luckyBallData", &RoleData::luckyBallData), F<114>("worldPointData", &RoleData::worldPointData),
      F<115>("targetData", &RoleData::targetData), F<116>("ballData", &RoleData::ballData),
      F<117>("TriggerGiftItems", &RoleData::TriggerGiftItems), F<118>("_talentDict", &RoleData::_talentDict),
      F<119>("TalentPoint", &RoleData::TalentPoint), F<120>("talentTotalExpDict", &RoleData::talentTotalExpDict),
      F<121>("LuckyWheelIds", &RoleData::LuckyWheelIds),
      F<122>("LuckyWheelRefreshYear", &RoleData::LuckyWheelRefreshYear),
      F<123>("LuckyWheelPlayTimes", &RoleData::LuckyWheelPlayTimes),
      F<124>("LuckyWheelPlayNextAvailableTime", &RoleData::LuckyWheelPlayNextAvailableTime),
      F<125>("LuckyWheelStone", &RoleData::LuckyWheelStone),
      F<126>("XmasLightTotalTreeCount", &RoleData::XmasLightTotalTreeCount),
      F<127>("XmasLightTodayTreeCount", &RoleData::XmasLightTodayTreeCount),
      F<128>("XmasTodayFinisedTasks", &RoleData::XmasTodayFinisedTasks),
      F<129>("XmasResetDate", &RoleData::XmasResetDate), F<130>("XmasGiftBought", &RoleData::XmasGiftBought),
      F<131>("XmasMatchCount", &RoleData::XmasMatchCount));

const std::vector<const SavedType*>& SavedRecords() {
    static const std::vector<const SavedType*> records = [] {
        std::vector<const SavedType*> list;
        for (const DescribeRecord describe : RecordList()) list.push_back(&describe());
        return list;
    }();
    return records;
}
