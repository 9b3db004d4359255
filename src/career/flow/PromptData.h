// View data of the prompts that come over the career home. WelcomeStarterUI and EventInformUI have theirs in
// career/facade/NoticeData.h.
#pragma once

#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnums.h"
#include "data/save/Messages.h"
#include "shop/AdManager.h"

class DraftSignUpResult;
struct ConfSpecialTrain;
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
