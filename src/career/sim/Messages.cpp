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
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "facade/NewsText.h"

namespace {
// `days` is how long the message stays in the feed after today.
MessageBase Make(MessageKind kind, int days) {
    MessageBase message(kind);
    if (DataManager::Instance().roleData) {
        message.Ctime = FastLink::Today();
        message.Expiredtime = message.Ctime.AddDays(days);
    }
    return message;
}

void Draw(MessageBase& message, ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    const ConfMainMsg* row = ConfTable<ConfMainMsg>().GetByID(static_cast<int>(msgId));
    if (!row) return GolfDebug::LogError("MessageBase , no ConfMainMsg row, id = ", msgId);
    message.Message = Utility::SafeFormatList(PickNewsText(*row), std::vector<FormatValue>(args.begin(), args.end()));
    message.Icon = row->Icon;
}

// The moments of a round that a message can be about, in the order in which they are considered.
class RoundMoments {
public:
    RoundMoments(MessageBase& message, const std::string& name) : message_(message), name_(name) {}

    // Chooses this moment by chance if it happened and none has been chosen yet.
    void Try(bool happened, ConfMainMsgEnum msgId) {
        if (!happened || chosen_) return;
        last_ = msgId;
        chosen_ = 20 + DebugConst::WINDY_INFORMATION_PROP > static_cast<float>(Utility::GetRandomInt(0, 100));
        if (chosen_) Draw(message_, msgId, {name_});
    }
    bool Chosen() const { return chosen_; }
    // If chance left out all moments, the message is about the last one that happened. False if none happened.
    bool FallBackToLast() {
        if (!chosen_ && last_ != ConfMainMsgEnum{}) Draw(message_, last_, {name_});
        return last_ != ConfMainMsgEnum{};
    }

private:
    MessageBase& message_;
    const std::string& name_;
    ConfMainMsgEnum last_{};
    bool chosen_ = false;
};
}  // namespace

MessageBase Messages::CommonText(ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    MessageBase message = Make(MessageKind::CommonTextMessage, 0);
    Draw(message, msgId, args);
    return message;
}

MessageBase Messages::World(ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    MessageBase message = Make(MessageKind::WorldMessage, 1);
    Draw(message, msgId, args);
    return message;
}

MessageBase Messages::Battle(const BattleData& round) {
    MessageBase message = Make(MessageKind::BattleMessage, 0);
    const PlayerData* player = round.players.Find(FastLink::RoleId());
    if (!player) return message;
    const auto count = [&](MatchDataId id) { return GetMatchData(player->stats, id); };
    const int rank = player->rank, before = player->lastRoundRank;
    const std::string name = Name(*player);

    RoundMoments moments(message, name);
    moments.Try(round.windSpeed >= ConfConst::STRONG_WIND_SPEED && rank > 3, ConfMainMsgEnum::BattleWindEffect);
    moments.Try(count(MatchDataId::BIRDIE) > 0, ConfMainMsgEnum::BattleBirdShot);
    moments.Try(count(MatchDataId::BIRDIE) > 0 && rank <= 10, ConfMainMsgEnum::BattleBirdShotTop10);
    if (!moments.Chosen() && before > 1 && rank == 1) {
        GolfDebug::Log("BattleMessage SetMessage() playerData.lastRoundRank = ", before, " rank = ", rank);
        moments.Try(true, ConfMainMsgEnum::BattleRoundTop1);
    }
    moments.Try(count(MatchDataId::EAGLE) > 0, ConfMainMsgEnum::BattleEagleShot);
    moments.Try(count(MatchDataId::HOLE_IN_ONE) > 0, ConfMainMsgEnum::BattleOneHole);
    moments.Try(count(MatchDataId::BOGEY) > 7, ConfMainMsgEnum::BattleMoreBogey);
    moments.Try(before > 0 && rank - before > 10, ConfMainMsgEnum::BattleRankDown);
    if (!moments.FallBackToLast()) {
        Draw(message, ConfMainMsgEnum::matchRoundInfo, {Match(round).Name, std::to_string(round.round)});
    }
    return message;
}

MessageBase Messages::PlayerRetire() {
    MessageBase message = Make(MessageKind::PlayerRetireMessage, 360);
    Draw(message, ConfMainMsgEnum::playerRetired, {});
    return message;
}

MessageBase Messages::DraftSign(ConfMatchEnum matchId, const std::string& text, int minAge, int rank,
                                const std::string& icon) {
    MessageBase message = Make(MessageKind::DraftSignMessage, ConfConst::ANNOUNCE_TO_DRAFT);
    message.Message = text;
    message.Icon = icon;
    message.MatchId = matchId;
    message.MinAge = minAge;
    message.Rank = rank;
    return message;
}

MessageBase Messages::GiftSale(ConfTriggerShopTypeEnum shopType, int lastDays, int mainMessageId) {
    MessageBase message = Make(MessageKind::GiftSaleMessage, lastDays);
    message.ShopType = shopType;
    if (ConfTable<ConfMainMsg>().GetByID(mainMessageId)) {
        Draw(message, static_cast<ConfMainMsgEnum>(mainMessageId), {});
    }
    return message;
}

MessageBase Messages::HpNotEnough() {
    MessageBase message = Make(MessageKind::HpNotEnoughMessage, 7);
    Draw(message, ConfMainMsgEnum::staminaRecover, {});
    return message;
}

MessageBase Messages::StatusBad() {
    MessageBase message = Make(MessageKind::StatusBadMessage, 7);
    Draw(message, ConfMainMsgEnum::statusRecover, {});
    return message;
}
