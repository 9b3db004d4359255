// View data of the prompts over the career's home page, most of which are result pages (RoundController.h).
// InviteData.h has the data of invitations, facade/NoticeData.h that of WelcomeStarterUI and EventInformUI.
#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "core/IScreenProperties.h"
#include "data/conf/ConfEnumTypes.h"
#include "data/save/Messages.h"
#include "engine/base/NamedEnum.h"
#include "facade/Items.h"

class DraftSignUpResult;
struct ConfGameEventUser;
struct ConfGameEventUserChoose;
struct ConfSpecialTrain;
struct TargetData;
struct UserAbility;
DECLARE_NAMED_ENUM(VideoId);

// The golfer's form, as screens show it.
NAMED_ENUM(PlayerStateType, UP = 0, NORMAL = 1, DOWN = 2);
PlayerStateType ToPlayerState(int status);

// RecoverUI: ways to recover energy or form.
struct VORecoverData : IScreenProperties {
    VORecoverData() = default;
    // `message`: a HpNotEnoughMessage or StatusBadMessage from the message feed.
    VORecoverData(bool popNextPanel, const MessageBase& message);
    // Used when the player opens the screen. Picks the text without creating a message, which would use up random
    // numbers of the career.
    explicit VORecoverData(MessageKind kind);

    // True: leaving the screen shows the next result page. Read this before hiding the screen, and show the next page
    // last, because it may be this same screen with other data.
    bool PopNextPanel = false;
    VideoId videoId = {};
    bool IsEnergy = false;  // true: recovers the golfer's energy; false: their form
    std::string Message, VideoTitle, CostTitle;
    std::string Title() const;
    std::string GolferFormRule() const;  // why form falls, and what bad form costs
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
    const ConfSpecialTrain* Conf() const;  // null when the training is not in the table
    ::UserAbility* UserAbility() const;    // null when Conf() is null
};

// LeaguePromoteRegUI: sign-up for the draft to the next tier.
struct LeaguePromoteRegUIProperties : IScreenProperties {
    LeaguePromoteRegUIProperties() = default;
    // For the result page. When the player leaves it, the screen hides, shows a tip if there is one, and only then
    // opens the next result page.
    explicit LeaguePromoteRegUIProperties(const DraftSignUpResult& result);
    // For a DraftSignMessage in the message feed. No result page follows.
    explicit LeaguePromoteRegUIProperties(const MessageBase& message);

    bool PopNextPanel = false;
    std::string MatchTitle;
    ConfMatchEnum MatchId{};  // the competition that the golfer would leave
    std::string MatchDate;
    int MatchPerson = 0, PromotePerson = 0;  // how many golfers play, and how many move up
    bool IsAgeEnough = false, IsMeInFirst24 = false;
    bool IsEntered = false;  // by the coach, because of the golfer's age, whatever the player answers
    bool AvaiableReg = false;
    bool Register() const;  // true when the golfer is signed up now, by this call or an earlier one

private:
    void SetData(int minAge, int maxRank);  // 0: no such condition
};

// MatchStartBannerUI: a season's stage begins.
struct VOMatchStartBannerData : IScreenProperties {
    VOMatchStartBannerData() = default;
    // Also reports the start of a regular season to the analytics.
    VOMatchStartBannerData(ConfMatchEnum matchId, int stage);
    ConfMatchEnum MatchId{};
    int Stage = 1;
};

// SeasonTargetUI: the coach's target for the season, and later whether it was met.
struct SeasonTargetUIProperties : IScreenProperties {
    enum class Verdict { Open, Met, Missed };

    SeasonTargetUIProperties() = default;
    SeasonTargetUIProperties(const TargetData& target, Verdict verdict);  // a missing row leaves the texts empty

    Verdict verdict = Verdict::Open;
    std::string Dialogue, TargetTexts;
    std::optional<ItemData> Reward;
};

// RandomChoseUI: life events that ask the player for an answer, one after another.
class VORandomChoseData : public IScreenProperties {
public:
    VORandomChoseData() = default;
    // `needCheckNext`: leaving the screen shows the next result page.
    VORandomChoseData(const std::vector<int>& eventIds, bool needCheckNext);

    bool Dequeue();  // goes to the next event that has a row; false when there is none
    const ConfGameEventUser* ConfEvent() const {
        return currentEvent_;
    }  // null before the first event and after the last
    std::vector<const ConfGameEventUserChoose*> ConfChooseList() const;
    bool NeedCheckNext() const { return needCheckNext_; }

private:
    std::deque<int> remainingEventIds_;
    const ConfGameEventUser* currentEvent_ = nullptr;
    bool needCheckNext_ = false;
};
