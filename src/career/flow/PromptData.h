// View data of the prompts that come over the career home. WelcomeStarterUI and EventInformUI have theirs in
// facade/NoticeData.h.
#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"
#include "data/save/Messages.h"
#include "facade/AdManager.h"
#include "facade/Items.h"

class DraftSignUpResult;
struct ConfGameEventUser;
struct ConfGameEventUserChoose;
struct ConfSpecialTrain;
struct TargetData;
struct UserAbility;

// The golfer's form, as screens tell it.
NAMED_ENUM(PlayerStateType, UP = 0, NORMAL = 1, DOWN = 2);
PlayerStateType ToPlayerState(int status);

// RecoverUI: energy or form is low.
struct VORecoverData : IScreenProperties {
    VORecoverData() = default;
    // From the feed, of an HpNotEnoughMessage or a StatusBadMessage.
    VORecoverData(bool popNextPanel, const MessageBase& message);
    // For a player who asks by himself, with words of the same kind. No message is made for it: that would take random
    // numbers from the career.
    explicit VORecoverData(MessageKind kind);

    bool PopNextPanel = false;  // leaving it continues the walk: read it, hide the screen, continue last
    VideoId videoId = VideoId::Unknow;
    bool IsEnergy = false;  // else form
    std::string Message, VideoTitle, CostTitle;
    std::string Title() const;
    PlayerStateType playerStateType() const;
};

// HonorGetUI: a card for each honour, in this order.
struct VOHonorGetData : IScreenProperties {
    VOHonorGetData() = default;
    explicit VOHonorGetData(std::vector<int> hornorGetIds) : hornorGetIds(std::move(hornorGetIds)) {}
    std::vector<int> hornorGetIds;
};

// TrainSpecialFinishUI: a special training is over.
struct VOTrainSpecialFinishData : IScreenProperties {
    VOTrainSpecialFinishData() = default;
    VOTrainSpecialFinishData(int skillId, int totalExp, int lastLevel, int nowLevel)
        : skillId(skillId), totalExp(totalExp), lastLevel(lastLevel), nowLevel(nowLevel) {}
    int skillId = 0, totalExp = 0, lastLevel = 0, nowLevel = 0;
    const ConfSpecialTrain* Conf() const;  // null when there is no such row
    ::UserAbility* UserAbility() const;    // null without it
};

// LeaguePromoteRegUI: signing up for the draft to the next tier.
struct LeaguePromoteRegUIProperties : IScreenProperties {
    LeaguePromoteRegUIProperties() = default;
    // From the walk: every way out ends with hide, tip, continue.
    explicit LeaguePromoteRegUIProperties(const DraftSignUpResult& result);
    // From the feed (a DraftSignMessage): continues nothing.
    explicit LeaguePromoteRegUIProperties(const MessageBase& message);

    bool PopNextPanel = false;
    std::string MatchTitle;
    int MatchId = 0;  // the competition that the golfer leaves
    std::string MatchDate;
    int MatchPerson = 0, PromotePerson = 0;  // who plays, and who moves up
    bool IsAgeEnough = false, IsMeInFirst24 = false;
    bool AvaiableReg = false;
    bool Register() const;  // true when the golfer is signed up now, by this call or an earlier one

private:
    void SetData(int minAge, int rank);  // 0: no such condition
};

// MatchStartBannerUI: a season's stage begins.
struct VOMatchStartBannerData : IScreenProperties {
    VOMatchStartBannerData() = default;
    VOMatchStartBannerData(int matchId, int stage);  // goes on record
    int MatchId = 0, Stage = 1;
};

// SeasonTargetUI: what the coach wants this season, and later whether she got it.
struct SeasonTargetUIProperties : IScreenProperties {
    enum class Verdict { Open, Met, Missed };

    SeasonTargetUIProperties() = default;
    SeasonTargetUIProperties(const TargetData& target, Verdict verdict);  // a missing row leaves the texts blank

    Verdict verdict = Verdict::Open;
    std::string Dialogue, TargetTexts;
    std::optional<ItemData> Reward;
};

// RandomChoseUI: life events that want an answer, one after another.
class VORandomChoseData : public IScreenProperties {
public:
    VORandomChoseData() = default;
    // `needCheckNext`: leaving the screen continues the walk.
    VORandomChoseData(const std::vector<int>& eventIds, bool needCheckNext);

    bool Dequeue();  // the next event; false when there is none. Events without a row are passed over
    const ConfGameEventUser* ConfEvent() const { return now_; }  // null before the first
    std::vector<const ConfGameEventUserChoose*> ConfChooseList() const;
    bool NeedCheckNext() const { return needCheckNext_; }

private:
    std::deque<int> userEventIds_;
    const ConfGameEventUser* now_ = nullptr;
    bool needCheckNext_ = false;
};
