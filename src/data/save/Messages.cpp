/*
 * Gives a new message the type and display type that belong to its kind.
 */
#include "data/save/Messages.h"

MessageBase::MessageBase(MessageKind kind) : kind(kind) {
    switch (kind) {
        case MessageKind::CommonTextMessage:
        // Both keep the defaults, COMMON_TEXT and TEXT.
        case MessageKind::WorldMessage: break;
        case MessageKind::BattleMessage: MsgType = MessageType::BATTLE_MESSAGE; break;
        case MessageKind::PlayerRetireMessage: MsgType = MessageType::PLAYER_RETIRE; break;
        case MessageKind::TrainMessage: MsgType = MessageType::TRAIN; break;
        case MessageKind::DraftSignMessage: MsgType = MessageType::QSchool_DRAFT_SIGN; break;
        case MessageKind::HpNotEnoughMessage: MsgType = MessageType::HP_NOT_ENOUGH; break;
        case MessageKind::StatusBadMessage: MsgType = MessageType::STATUS_BAD; break;
        case MessageKind::GiftSaleMessage: MsgType = MessageType::GIFT_SALE; break;
    }
    // Relies on the order of MessageKind: the values from 7 up are function messages. A text
    // message added with a higher value would need its own condition here.
    if (kind >= MessageKind::DraftSignMessage) MsgShowType = MessageShowType::FUNCTION;
}
