/*
 * Compares, prints and converts messages. AreEqual makes two passes: the library's comparison,
 * then one over the unknown fields, which AppendUnknownFields collects recursively into a string.
 * FormatForLog uses one shared printer, built on first use, that replaces chosen string fields
 * with dots.
 */
#include "protocol/Messages.h"

#include <google/protobuf/text_format.h>
#include <google/protobuf/util/message_differencer.h>
#include <proto/proto_shop.pb.h>
#include <proto/proto_user.pb.h>

#include "core/GolfDebug.h"
#include "core/tovra/TovraUtil.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
using google::protobuf::FieldDescriptor;
using google::protobuf::TextFormat;

// Appends the unknown fields of the message and of all messages in it.
void AppendUnknownFields(const Message& message, std::string& bytes) {
    const auto& reflection = *message.GetReflection();
    std::string unknownFields;
    reflection.GetUnknownFields(message).SerializeToString(&unknownFields);
    // The type name and size mark where each block starts and ends: five unknown bytes in a Role
    // add "com.yorvi.proto.Role5:" and then the bytes. A message without unknown fields adds
    // nothing, so an empty part still equals an absent one.
    if (!unknownFields.empty())
        bytes += message.GetTypeName() + std::to_string(unknownFields.size()) + ':' + unknownFields;
    std::vector<const FieldDescriptor*> fields;
    reflection.ListFields(message, &fields);
    for (const FieldDescriptor* const field : fields) {
        if (field->cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE) continue;
        if (!field->is_repeated()) {
            AppendUnknownFields(reflection.GetMessage(message, field), bytes);
            continue;
        }
        for (int i = 0; i < reflection.FieldSize(message, field); ++i)
            AppendUnknownFields(reflection.GetRepeatedMessage(message, field, i), bytes);
    }
}

struct HiddenValuePrinter : TextFormat::FastFieldValuePrinter {
    void PrintString(const std::string&, TextFormat::BaseTextGenerator* text) const override {
        text->PrintLiteral("...");
    }
};

const TextFormat::Printer& LogPrinter() {
    // The printer is never destroyed, so it can still be used while static objects are torn down
    // at exit.
    static const TextFormat::Printer& printer = *[] {
        auto* const newPrinter = new TextFormat::Printer;
        newPrinter->SetSingleLineMode(true);
        newPrinter->SetUseUtf8StringEscaping(true);
        newPrinter->SetHideUnknownFields(true);
        for (const auto* type : {proto::LoginReq::descriptor(), proto::SetPushTokenReq::descriptor(),
                                 proto::CheckGiftReq::descriptor(), proto::User::descriptor()}) {
            // A value printer belongs to one field of one type, so a new message with such a field
            // must join the list above. Names that a type lacks are skipped. The text printer
            // takes ownership of each object registered, so every field gets its own.
            for (const char* secret : {"accountId", "uuid", "deviceToken", "receipt"}) {
                if (const auto* field = type->FindFieldByName(secret))
                    newPrinter->RegisterFieldValuePrinter(field, new HiddenValuePrinter);
            }
        }
        return newPrinter;
    }();
    return printer;
}
}  // namespace

bool AreEqual(const Message& left, const Message& right) {
    // Equivalent ignores unknown fields, hence the second comparison below.
    if (!google::protobuf::util::MessageDifferencer::Equivalent(left, right)) return false;
    std::string unknown, otherUnknown;
    AppendUnknownFields(left, unknown);
    AppendUnknownFields(right, otherUnknown);
    return unknown == otherUnknown;
}

std::string FormatForLog(const Message& message) {
    std::string text;
    LogPrinter().PrintToString(message, &text);
    return text;
}

ConfCountryEnum CountryEnum(const proto::Role& role) {
    // The cast accepts any number, so the name lookup is what detects an unknown country.
    const auto country = static_cast<ConfCountryEnum>(role.country());
    if (!EnumName(country).empty()) return country;
    GolfDebug::LogWarning("Role , get CountryEnum , no enmu , country = ", role.country());
    return ConfCountryEnum::US;
}

std::string ScrambleAccountId(const std::string& accountId, const std::string& key) {
    return key.empty() ? accountId : Tovra::Utils::XorEncrypt(accountId, key);
}
