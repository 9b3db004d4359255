/*
 * Builds messages but doesn't store them; the caller passes them on to the feed or uses them
 * otherwise. Each function first has CreateMessage stamp the kind and the dates, then fills in
 * text and icon, mostly through SetRandomText. Battle is the elaborate one: it offers the moments
 * of a round one after another to RoundMoments, which picks one by chance or falls back to the
 * last that happened.
 */
#include "career/sim/Messages.h"

#include "career/sim/Entrants.h"
#include "career/sim/Rounds.h"
#include "core/DevelopManager.h"
#include "core/GolfDebug.h"
#include "core/RandUtil.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendar.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/NewsText.h"

namespace {
// `days` is how long the message stays in the feed after today.
MessageBase CreateMessage(MessageKind kind, int days) {
    MessageBase message(kind);
    // Without a loaded golfer there is no career date, so both dates keep their defaults.
    if (DataManager::Instance().roleData) {
        message.Ctime = FastLink::Today();
        message.Expiredtime = message.Ctime.AddDays(days);
    }
    return message;
}

void SetRandomText(MessageBase& message, ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    const ConfMainMsg* row = ConfTable<ConfMainMsg>().GetByID(msgId);
    // A missing row is logged and leaves the message without text, and
    // MessageManager::GetMainMessageList leaves out such messages.
    if (!row) return GolfDebug::LogError("MessageBase , no ConfMainMsg row, id = ", msgId);
    message.Message =
        Utility::SafeFormatWithArgs(PickNewsText(*row), std::vector<FormatValue>(args.begin(), args.end()));
    message.Icon = row->Icon;
}

// The moments of a round that a message can be about, in the order in which they are considered.
class RoundMoments {
public:
    // Keeps references to both arguments, so the message and the name must outlive this object.
    RoundMoments(MessageBase& message, const std::string& name) : message_(message), name_(name) {}

    // Chooses this moment by chance if it happened and none has been chosen yet.
    void Consider(bool happened, ConfMainMsgEnum msgId) {
        if (!happened || hasChosen_) return;
        // Noted before the roll, so that a moment that loses it can still serve as the fallback.
        lastHappened_ = msgId;
        // With WINDY_INFORMATION_PROP at 0, the rolls 0 to 19 out of 0 to 100 win, a chance of
        // just under 20 percent.
        hasChosen_ = 20 + DebugConst::WINDY_INFORMATION_PROP > static_cast<float>(Utility::GetRandomInt(0, 100));
        if (hasChosen_) SetRandomText(message_, msgId, {name_});
    }
    bool HasChosen() const { return hasChosen_; }
    // If chance left out all moments, the message is about the last one that happened. False if none happened.
    bool FallBackToLast() {
        // The zero value of the enum stands for "nothing happened", so no moment may use a message
        // id of 0.
        if (!hasChosen_ && lastHappened_ != ConfMainMsgEnum{}) SetRandomText(message_, lastHappened_, {name_});
        return lastHappened_ != ConfMainMsgEnum{};
    }

private:
    MessageBase& message_;
    const std::string& name_;
    ConfMainMsgEnum lastHappened_{};
    bool hasChosen_ = false;
};
}  // namespace

MessageBase Messages::CommonText(ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    MessageBase message = CreateMessage(MessageKind::CommonTextMessage, 0);
    SetRandomText(message, msgId, args);
    return message;
}

// The expiry date plays no part in MessageManager::GetWorldMessage; the world list is limited by
// its length instead.
MessageBase Messages::World(ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    MessageBase message = CreateMessage(MessageKind::WorldMessage, 1);
    SetRandomText(message, msgId, args);
    return message;
}

// Each moment that happened gets its own roll until one wins. A golfer with a birdie and an eagle
// may win with the birdie; if both rolls fail, the text is about the eagle, the later of the two.
// The order of the calls therefore decides the fallback.
MessageBase Messages::Battle(const BattleData& round) {
    MessageBase message = CreateMessage(MessageKind::BattleMessage, 0);
    const PlayerData* player = round.players.Find(FastLink::RoleId());
    // The golfer didn't play this round, so the message goes back without text.
    if (!player) return message;
    const auto count = [&](MatchDataId id) { return GetMatchData(player->stats, id); };
    const int rank = player->rank, previousRank = player->lastRoundRank;
    const std::string name = Name(*player);

    RoundMoments moments(message, name);
    moments.Consider(round.windSpeed >= ConfConst::STRONG_WIND_SPEED && rank > 3, ConfMainMsgEnum::BattleWindEffect);
    moments.Consider(count(MatchDataId::BIRDIE) > 0, ConfMainMsgEnum::BattleBirdShot);
    // A college duel has only six golfers, so even its last has one of the ten best cards.
    const bool isInBetterHalf = rank * 2 <= static_cast<int>(round.players.size());
    // A second chance for a birdie, with a text about the good position. Of six golfers, rank 3
    // passes (6 <= 6) and rank 4 doesn't (8 > 6); in a field of 20 or more, rank 10 is the limit.
    moments.Consider(count(MatchDataId::BIRDIE) > 0 && rank <= 10 && isInBetterHalf,
                     ConfMainMsgEnum::BattleBirdShotTop10);
    // Consider would refuse after a choice anyway; asking first keeps the log to cases where the
    // moment is really considered.
    if (!moments.HasChosen() && previousRank > 1 && rank == 1) {
        GolfDebug::Log("BattleMessage SetMessage() playerData.lastRoundRank = ", previousRank, " rank = ", rank);
        moments.Consider(true, ConfMainMsgEnum::BattleRoundTop1);
    }
    moments.Consider(count(MatchDataId::EAGLE) > 0, ConfMainMsgEnum::BattleEagleShot);
    moments.Consider(count(MatchDataId::HOLE_IN_ONE) > 0, ConfMainMsgEnum::BattleOneHole);
    moments.Consider(count(MatchDataId::BOGEY) > 7, ConfMainMsgEnum::BattleMoreBogey);
    // A previous rank of 0 means there is none to compare with. A fall from 5 to 16 counts, one
    // from 5 to 15 doesn't.
    moments.Consider(previousRank > 0 && rank - previousRank > 10, ConfMainMsgEnum::BattleRankDown);
    // Also true after a moment was chosen, so the plain round text appears only if nothing
    // happened.
    if (!moments.FallBackToLast()) {
        SetRandomText(message, ConfMainMsgEnum::matchRoundInfo, {Match(round).Name, std::to_string(round.round)});
    }
    return message;
}

MessageBase Messages::PlayerRetire() {
    MessageBase message = CreateMessage(MessageKind::PlayerRetireMessage, 360);
    SetRandomText(message, ConfMainMsgEnum::playerRetired, {});
    return message;
}

// The caller supplies the finished text and icon, so no table row is read and no text variant used
// up.
MessageBase Messages::DraftSign(ConfMatchEnum matchId, const std::string& text, int minAge, int rank,
                                const std::string& icon) {
    MessageBase message = CreateMessage(MessageKind::DraftSignMessage, ConfConst::ANNOUNCE_TO_DRAFT);
    message.Message = text;
    message.Icon = icon;
    message.MatchId = matchId;
    message.MinAge = minAge;
    message.Rank = rank;
    return message;
}

MessageBase Messages::GiftSale(ConfTriggerShopTypeEnum shopType, int durationDays, int mainMessageId) {
    MessageBase message = CreateMessage(MessageKind::GiftSaleMessage, durationDays);
    message.ShopType = shopType;
    // Checked here because a sale may come without a text, which SetRandomText would log as an
    // error.
    if (ConfTable<ConfMainMsg>().GetByID(mainMessageId)) {
        SetRandomText(message, static_cast<ConfMainMsgEnum>(mainMessageId), {});
    }
    return message;
}

// Stays for a week after today. RoleManager::CheckHP adds no second one while this is in the feed.
MessageBase Messages::HpNotEnough() {
    MessageBase message = CreateMessage(MessageKind::HpNotEnoughMessage, 7);
    SetRandomText(message, ConfMainMsgEnum::staminaRecover, {});
    return message;
}

MessageBase Messages::StatusBad() {
    MessageBase message = CreateMessage(MessageKind::StatusBadMessage, 7);
    SetRandomText(message, ConfMainMsgEnum::statusRecover, {});
    return message;
}
