/*
 * Builds feed messages about training and returns them by value; adding them to the feed is left
 * to the caller. The Create overloads choose the message type and the table row, MessageFromRow
 * turns the row into text, and MakeMessage fills the fields that they have in common.
 */
#include "facade/TrainMessage.h"

#include <algorithm>

#include "core/Utility.h"
#include "core/XShakeBucket.h"
#include "core/i18nManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfStory.h"
#include "data/conf/ConfStoryEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "facade/NewsText.h"

namespace {
MessageBase MakeMessage(MessageType type, std::string text, std::string icon) {
    MessageBase message(MessageKind::TrainMessage);
    message.MsgType = type;
    message.Message = std::move(text);
    message.Icon = std::move(icon);
    // Both times get the golfer's current day. Without a golfer they keep what the constructor
    // gave them.
    if (const auto& role = DataManager::Instance().roleData) message.Ctime = message.Expiredtime = role->today;
    return message;
}

// Picks one of the row's variants and puts the argument into it.
MessageBase MessageFromRow(MessageType type, ConfMainMsgEnum id, const std::string& argument) {
    const ConfMainMsg* row = ConfTable<ConfMainMsg>().GetByID(id);
    // A missing row still gives a message of the right type, but with empty text and icon.
    if (!row) return MakeMessage(type, {}, {});
    return MakeMessage(type, Utility::SafeFormat(PickNewsText(*row), argument), row->Icon);
}

// Joins the names of up to `maxCount` random abilities, each at most once.
std::string JoinAbilityNames(const std::vector<ConfAbilityEnum>& abilitys, int maxCount) {
    std::vector<ConfAbilityEnum> distinct;
    XShakeBucket<std::string> names;
    for (const ConfAbilityEnum ability : abilitys) {
        // Without this check, an ability listed twice would enter the draw twice.
        if (std::find(distinct.begin(), distinct.end(), ability) != distinct.end()) continue;
        distinct.push_back(ability);
        const ConfAbility* conf = ConfTable<ConfAbility>().GetByID(ability);
        // An ability without a table row is left out, so fewer than maxCount names may come back.
        if (conf) names.AddItem(1, conf->Name);
    }
    std::string text;
    for (const std::string& name : names.GetN(maxCount)) {
        // The pattern takes two names, so longer lists are nested from the left: for A, B and C,
        // the text is A, then A joined with B, then that result joined with C.
        text = text.empty() ? name : Utility::SafeFormat(i18nManager::i18n("cs_name_list"), text, name);
    }
    return text;
}
}  // namespace

namespace TrainMessage {
MessageBase Create(const std::string& text, const std::string& icon) {
    return MakeMessage(MessageType::TRAIN, text, icon);
}

MessageBase Create(const ConfSpecialTrain& train) {
    return MessageFromRow(MessageType::SKILL_LEVEL_UP, ConfMainMsgEnum::trainingComplete, train.Name);
}

MessageBase Create(const std::vector<ConfAbilityEnum>& abilitys, const std::vector<ConfAbilityEnum>& levelUpAbilitys) {
    // Level gains take precedence: if three abilities were trained and one rose, only that one is
    // named.
    if (!levelUpAbilitys.empty()) {
        return MessageFromRow(MessageType::TRAIN, ConfMainMsgEnum::abilityLevelUp,
                              JoinAbilityNames(levelUpAbilitys, 2));
    }
    return MessageFromRow(MessageType::TRAIN, ConfMainMsgEnum::abilityExpUp, JoinAbilityNames(abilitys, 3));
}
}  // namespace TrainMessage
