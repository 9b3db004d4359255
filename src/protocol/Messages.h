// Ids and result codes of the messages between client and server, and the data of players and games in them. Requests,
// replies and pushes are only declared, in MessageCatalogue.h. A source that reads or fills one also includes the
// header that the build generates from its .proto file in protocol/proto:
//     #include <proto/proto_match_1v1.pb.h>
// Accessors are all lower case: role.guidebattle().
#pragma once

#include <proto/proto_data.pb.h>
#include <proto/proto_enum.pb.h>

#include <memory>
#include <string>

#include "data/conf/ConfEnumTypes.h"

namespace proto = com::yorvi::proto;
using Message = google::protobuf::Message;

// Compares two messages. An absent field equals its default value; fields that this version does not know count, too.
bool AreEqual(const Message& left, const Message& right);
// Returns the message as one line for the log. Account ids, receipts and the like are left out.
std::string FormatForLog(const Message& message);
// Returns a part of a message, or null when it is absent. The pointer keeps the whole message alive.
//     PartOf(reply, &proto::LoginResp::has_match1v1, &proto::LoginResp::mutable_match1v1)
template <class Whole, class Part>
std::shared_ptr<Part> PartOf(const std::shared_ptr<Whole>& message, bool (Whole::*has)() const, Part* (Whole::*get)()) {
    return (*message.*has)() ? std::shared_ptr<Part>(message, (*message.*get)()) : nullptr;
}

// Returns a player's country. An unknown number gives the United States and a warning in the log.
ConfCountryEnum CountryEnum(const proto::Role& role);

// Uids up to this one belong to computer golfers.
constexpr std::int64_t MAX_NPC_ID = 10'000'000;

// Scrambles an account id for sending; called again, it restores the id. The result may contain control characters and
// zeros, so it is no C string. An empty key leaves the id as it is.
std::string ScrambleAccountId(const std::string& accountId, const std::string& key);
