/*
 * Keeps the loaded golfer's message feed and a short list of world news, both stored in the role
 * data, and decides when a life event comes up. Feed entries carry a creation date and a last day,
 * and each reader compares that day with the career's today. CheckUserChoose puts a life event
 * among the day's results; AnswerMessage later applies the reward of the chosen answer and writes
 * the outcome to the feed. The readers return pointers into the stored lists, so use them before
 * entries are added or removed. Several methods change only memory and leave saving to the caller.
 */
#include "career/sim/MessageManager.h"

#include <algorithm>

#include "career/sim/DayResultKinds.h"
#include "career/sim/Messages.h"
#include "career/sim/RoleManager.h"
#include "core/GameConst.h"
#include "core/RandUtil.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/Random.h"
#include "facade/Belongings.h"
#include "facade/DayResults.h"
#include "facade/RewardUtil.h"

namespace {
constexpr std::size_t kMaxWorldMessages = 10;

// Both ids must match, so an answer that belongs to another event gives null, like an unknown one.
const ConfGameEventUserChoose* FindAnswer(int evtId, int chooseId) {
    for (const auto& row : ConfTable<ConfGameEventUserChoose>().GetList()) {
        if (row.Id == chooseId && row.GameEventId == evtId) return &row;
    }
    return nullptr;
}

// Days until a life event may return: a quarter of the years in which it can occur, but at least one year.
int CooldownDays(const ConfGameEventUser& event) { return 366 * std::max(4, event.MaxAge - event.MinAge + 1) / 4; }

// Gives the golfer the item, or takes it if `count` is below 0. Energy and form stop at their limits, so `count` is
// then set to what the golfer really got or lost.
void AddOrTakeItem(ItemData& item) {
    const bool isResource = item.type == ConfItemTypeEnum::RESOUCE;
    const std::int64_t before = isResource ? item.GetNowCount() : 0;
    GameLogic::Item().AddItem({item}, ItemChangeReason::RandomEvent, true);
    // With a limit of 100, a gain of 10 at 95 leaves a count of 5, and that is the number the
    // player reads.
    if (isResource) item.count = item.GetNowCount() - before;
}
}  // namespace

namespace GameLogic {
// Null without news. The pointer leads into the saved list, which CollectWorldMessage and
// ClearWorldMessage change.
MessageBase* MessageManager::GetWorldMessage() {
    auto& list = FastLink::RoleData().worldMessageList;
    if (list.empty()) return nullptr;
    // Leaves out the newest message, unless it is the only one.
    const int newestIndex = static_cast<int>(list.size()) - 1;
    // With three messages the range is 0 to 2 and the upper bound must stay excluded, so index 0
    // or 1 is drawn.
    return &list[newestIndex == 0 ? 0 : Random::Range(0, newestIndex)];
}

std::vector<MessageBase*> MessageManager::GetMessageList(bool setRead) {
    const Date today = FastLink::Today();
    std::vector<MessageBase*> list;
    for (MessageBase& message : FastLink::RoleData().messageList) {
        // The last day still counts: a message created with 0 days is listed today and gone
        // tomorrow.
        if (message.Expiredtime >= today) list.push_back(&message);
    }
    // Newest first. Messages of the same day are common, and the stable sort keeps them in the
    // order in which they were added.
    std::stable_sort(list.begin(), list.end(), [](auto* a, auto* b) { return a->Ctime > b->Ctime; });
    if (setRead) SetMessageRead(list);
    return list;
}

bool MessageManager::IsOutdated(const MessageBase& message) {
    // A handled message is never outdated, so it remains in the main list until it expires.
    if (message.MsgState == MessageState::HANDLED) return false;
    if (message.MsgType == MessageType::HP_NOT_ENOUGH) return !RoleManager::Instance().IsEnergyLow();
    return message.MsgType == MessageType::STATUS_BAD && !RoleManager::Instance().IsFormLow();
}

std::vector<MessageBase*> MessageManager::GetMainMessageList() {
    std::vector<MessageBase*> list = GetMessageList(false);
    // Removes only pointers from the local list; the feed itself keeps these messages.
    std::erase_if(list, [](const MessageBase* message) {
        return message->MsgType == MessageType::USER_CHOOSE || message->Message.empty() || IsOutdated(*message);
    });
    return list;
}

// Returns the text to show. An unknown answer or one without text returns an empty string before
// any item is given or taken.
std::string MessageManager::AnswerMessage(int evtId, int chooseId) {
    const ConfGameEventUserChoose* answer = FindAnswer(evtId, chooseId);
    std::string text = answer ? answer->Message.Text() : "";
    if (text.empty()) return "";

    SaveTransaction transaction;
    std::vector<ItemData> items = RewardUtil::StrToRewardList(answer->Reward);
    // Must run before the texts are built, because it corrects each count to what was really
    // gained or lost.
    for (ItemData& item : items) AddOrTakeItem(item);
    if (!items.empty()) {
        // The placeholders can name only the first item; the list appended below names all of
        // them.
        text = Replace(text, "{propName}", items.front().ItemName());
        text = Replace(text, "{value}", Utility::ChangeThousandsSeparator(items.front().count));
    }
    std::string itemTexts;
    for (const ItemData& item : items) {
        // A negative number brings its own minus sign, so only a plus is added; a change of zero
        // reads +0.
        itemTexts += (itemTexts.empty() ? " <b>" : ", <b>") + item.ItemName() + "</b> " + (item.count < 0 ? "" : "+") +
                     Utility::ChangeThousandsSeparator(item.count);
    }
    text += itemTexts;
    AddMessage(Messages::CommonText(ConfMainMsgEnum::chooseAnswer, {text}), false);
    SaveData(FastLink::RoleData());
    transaction.CommitOrNotifyPlayer();
    return text;
}

void MessageManager::ClearWorldMessage() { FastLink::RoleData().worldMessageList.clear(); }

void MessageManager::CollectWorldMessage(ConfMainMsgEnum msgId, const std::vector<std::string>& args) {
    auto& list = FastLink::RoleData().worldMessageList;
    list.push_back(Messages::World(msgId, args));
    // News is added at the end, so the first entry is the oldest. The eleventh message pushes it
    // out. GetWorldMessage relies on this order to find the newest.
    if (list.size() > kMaxWorldMessages) list.erase(list.begin());
}

void MessageManager::SetHandleMessageByType(MessageType msgType, bool expiredToday) {
    for (MessageBase& message : FastLink::RoleData().messageList) {
        if (message.MsgType != msgType) continue;
        message.MsgState = MessageState::HANDLED;
        // The message can still be listed today, but RemoveTimeOut drops it from tomorrow on.
        if (expiredToday) message.Expiredtime = FastLink::Today();
    }
}

// With `distinct`, a message of the same type blocks the new one whatever its state or date, so
// even a handled one does until it is removed. Returns false if blocked. The feed isn't saved
// here.
bool MessageManager::AddMessage(const MessageBase& message, bool distinct) {
    auto& list = FastLink::RoleData().messageList;
    const auto isSameType = [&](const MessageBase& other) { return other.MsgType == message.MsgType; };
    if (distinct && std::any_of(list.begin(), list.end(), isSameType)) return false;
    list.push_back(message);
    return true;
}

bool MessageManager::MessageExist(MessageType messageType) {
    const Date today = FastLink::Today();
    const auto& list = FastLink::RoleData().messageList;
    return std::any_of(list.begin(), list.end(), [&](const MessageBase& message) {
        // Stricter than GetMessageList: a message whose last day is today doesn't count here.
        return message.MsgType == messageType && message.MsgState != MessageState::HANDLED &&
               message.Expiredtime > today;
    });
}

void MessageManager::RemoveTimeOut() {
    const Date today = FastLink::Today();
    std::erase_if(FastLink::RoleData().messageList,
                  [&](const MessageBase& message) { return message.Expiredtime < today; });
}

void MessageManager::SetMessageRead(const std::vector<MessageBase*>& list) {
    for (MessageBase* message : list) message->AniState = 1;
    SaveData(FastLink::RoleData());
}

// Passes through the cooldown and a chance roll, then draws one event that fits the golfer's age
// and isn't cooling down itself.
void MessageManager::CheckUserChoose() {
    const ::RoleMiniData& role = FastLink::RoleMiniData();
    const Date today = FastLink::Today();
    const bool hasBattle = FastLink::Result().HasBattle;
    const auto& feed = FastLink::RoleData().messageList;
    const bool hasUnansweredEvent = std::any_of(feed.begin(), feed.end(), [](const MessageBase& message) {
        return message.MsgType == MessageType::USER_CHOOSE && message.MsgState != MessageState::HANDLED;
    });
    if (hasBattle && hasUnansweredEvent) return;
    if (RoleManager::Instance().CheckInCdTime(GameCD::USER_CHOOSE, today)) return;
    // The names of the two constants are swapped.
    const int percent = hasBattle ? ConfConst::CHOOSEEVENT_RATE_NO_BATTLE : ConfConst::CHOOSEEVENT_RATE_HAS_BATTLE;
    // At 30 percent the rolls 1 to 30 go on and 31 to 100 end here.
    if (Utility::GetRandomInt(1, 100) > percent) return;

    // Students' events end at 20, but some golfers turn professional at that age.
    const int age = role.matchId == ConfMatchEnum::CGL ? role.age : std::max(role.age, 21);
    std::vector<const ConfGameEventUser*> candidates;
    for (const ConfGameEventUser& row : ConfTable<ConfGameEventUser>().GetList()) {
        // Each event has its own cooldown key, offset by its id, besides the shared USER_CHOOSE
        // cooldown.
        const bool isCoolingDown = RoleManager::Instance().CheckInCdTime(GameCD::LIFE_EVENT + row.Id, today);
        if (row.MinAge <= age && age <= row.MaxAge && !isCoolingDown) candidates.push_back(&row);
    }
    // No cooldown has been set yet, so the next call may roll again.
    if (candidates.empty()) return;
    const auto& lifeEvent = *candidates[Utility::GetRandomInt(0, static_cast<int>(candidates.size()) - 1)];
    FastLink::Result().SafeAdd(std::make_shared<UserChooseResult>(ConfEventEnum::UserChoose, lifeEvent.Id));
    // The end day itself is free again: seven days from day 10 block days 10 to 16.
    RoleManager::Instance().AddCdTime(GameCD::USER_CHOOSE, today.AddDays(hasBattle ? 15 : 7), false);
    // An event for ages 16 to 27 spans 12 years and rests 366 * 12 / 4 = 1098 days; one that spans
    // two years rests the minimum of 366.
    RoleManager::Instance().AddCdTime(GameCD::LIFE_EVENT + lifeEvent.Id, today.AddDays(CooldownDays(lifeEvent)), false);
}
}  // namespace GameLogic
