/*
 * Reads the bytes of a save file into a tree of named nodes, guided by the field lists of the
 * record types. The file name picks the type of the root; then ReadField and ReadNode call each
 * other down the levels, and AppendValue turns what needs no children into text. They share one
 * reader, so a value must be read or skipped completely before the next one. DamagedSaveError
 * passes through them up to ParseSavedRecord, which keeps the fields read so far.
 */
#include "data/save/SavedTree.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "data/save/Account.h"
#include "data/save/MessagePack.h"
#include "data/save/Role.h"

namespace {
using Shape = SavedType::Shape;
using Kind = MessagePackReader::Kind;

// UserData12.dat.old loses .old and .dat, and the digits after the prefix make it a RoleData file.
// UserData.dat has no digits and gives null.
const SavedType* TypeOfFile(std::string_view name) {
    const auto isRoleFile = [&](std::string_view prefix) {
        // substr throws if it starts beyond the end, so the start is capped for names shorter than
        // the prefix.
        const std::string_view id = name.substr(std::min(name.size(), prefix.size()));
        return name.starts_with(prefix) && !id.empty() && id.find_first_not_of("0123456789") == id.npos;
    };
    for (const std::string_view ending : {".old", ".new", ".bad"}) {
        if (name.ends_with(ending)) name.remove_suffix(ending.size());
    }
    if (!name.ends_with(".dat")) return nullptr;
    name.remove_suffix(4);
    if (name == "GameData") return &SavedTypeOf<GameData>();
    if (isRoleFile("UserMinData")) return &SavedTypeOf<RoleMiniData>();
    if (isRoleFile("UserData")) return &SavedTypeOf<RoleData>();
    return nullptr;
}

// Escapes line breaks, because a record must stay on one line, and also quotes and backslashes, so
// that the end of the text stays clear.
std::string Quoted(std::string_view text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '\n') {
            quoted += "\\n";
        } else {
            if (c == '"' || c == '\\') quoted += '\\';
            quoted += c;
        }
    }
    return quoted + '"';
}

std::string TimeText(DateTime time) {
    std::string text = time.ToString("yyyy-MM-dd HH:mm:ss");
    // Padded with zeros to seven digits: 500000 ticks print as .0500000, not .500000. Whole
    // seconds get no fraction.
    if (const auto fractionTicks = time.ticks % TimeSpan::kTicksPerSecond; fractionTicks != 0)
        text += fmt::format(".{:07}", fractionTicks);
    return text;
}

// Also names the kind of a union, whose tags are in `values` too. A number without a name is
// printed as it is.
std::string EnumValueText(std::int64_t value, const SavedType& type) {
    const auto namedValue = std::ranges::find(*type.values, value, &EnumEntry::value);
    return namedValue == type.values->end() ? std::to_string(value) : std::string(namedValue->name);
}

// Appends a value that is shown on the line of its record. `type` is null for a field that this version doesn't know,
// and for an empty list or map of records.
void AppendValue(std::string& out, MessagePackReader& in, const SavedType* type) {
    const auto appendList = [&](std::size_t size, char open, char close, const auto& appendEntry) {
        out += open;
        for (std::size_t i = 0; i < size; ++i) {
            if (i > 0) out += ", ";
            appendEntry();
        }
        out += close;
    };
    // Without a type, the bytes decide. A plain value goes through this function again with a
    // matching type, and lists and maps pass null for their entries, so unknown data is printed at
    // any depth.
    if (!type) {
        static const SavedType plainTypes[] = {
            {Shape::Bool}, {Shape::Long}, {Shape::Double}, {Shape::Text}, {Shape::Time}};
        switch (in.NextKind()) {
            case Kind::Bool: return AppendValue(out, in, &plainTypes[0]);
            case Kind::Integer: return AppendValue(out, in, &plainTypes[1]);
            case Kind::Float:
            case Kind::Double: return AppendValue(out, in, &plainTypes[2]);
            case Kind::Text: return AppendValue(out, in, &plainTypes[3]);
            case Kind::Array: return appendList(in.ReadArrayHeader(), '[', ']', [&] { AppendValue(out, in, nullptr); });
            case Kind::Map:
                return appendList(in.ReadMapHeader(), '{', '}', [&] {
                    AppendValue(out, in, nullptr);
                    out += ": ";
                    AppendValue(out, in, nullptr);
                });
            default: out += in.NextKind() == Kind::Nil ? "nil" : "?"; return in.Skip();
        }
    }
    switch (type->shape) {
        case Shape::Bool: out += in.ReadBool() ? "true" : "false"; break;
        case Shape::Int: out += std::to_string(in.ReadInt()); break;
        case Shape::Long: out += std::to_string(in.ReadInteger()); break;
        case Shape::Float: out += fmt::format("{}", in.ReadFloat()); break;
        case Shape::Double: out += fmt::format("{}", in.ReadDouble()); break;
        case Shape::Text: out += Quoted(in.ReadText()); break;
        case Shape::Time: out += TimeText(in.ReadTime()); break;
        case Shape::Date:
            if (in.ReadArrayHeader() != 1) throw DamagedSaveError("not a date");
            out += TimeText(in.ReadTime());
            break;
        case Shape::Enum: out += EnumValueText(in.ReadInt(), *type); break;
        case Shape::Map:
            appendList(in.ReadMapHeader(), '{', '}', [&] {
                AppendValue(out, in, type->keyType);
                out += ": ";
                AppendValue(out, in, type->elementType);
            });
            break;
        default: appendList(in.ReadArrayHeader(), '[', ']', [&] { AppendValue(out, in, type->elementType); }); break;
    }
}

// Plain values, and lists and maps of them, are shown on the line of their record.
bool IsShownInline(const SavedType& type) {
    // A list of lists of numbers is not inline: it becomes a node, and each inner list is the text
    // of one child.
    return type.IsPlainValue() || (type.elementType && type.elementType->IsPlainValue());
}

SavedNode ReadNode(std::string name, MessagePackReader& in, const SavedType& type);

// A nil field leaves no node. A field is added only after it was read completely, so if there is
// damage inside it, its readable beginning is not shown either.
void ReadField(std::vector<SavedNode>& fields, std::size_t key, MessagePackReader& in, const SavedType& record) {
    if (in.SkipIfNil()) return;
    const auto field = std::ranges::find(record.fields, static_cast<int>(key), &SavedField::key);
    if (field != record.fields.end()) {
        fields.push_back(ReadNode(field->name, in, *field->type));
    } else {
        SavedNode unknown{"#" + std::to_string(key)};
        AppendValue(unknown.text, in, nullptr);
        fields.push_back(std::move(unknown));
    }
}

SavedNode ReadNode(std::string name, MessagePackReader& in, const SavedType& type) {
    SavedNode node{std::move(name)};
    // An empty list, map or record is read without its type and shown as [] or {}, whichever the
    // bytes hold. Nodes that return here keep a null type, which tells the printing code that
    // their text is everything.
    if (IsShownInline(type) || in.IsNextEmptyContainer()) {
        AppendValue(node.text, in, IsShownInline(type) ? &type : nullptr);
        return node;
    }
    node.type = &type;
    const auto addEntry = [&](std::string key) {
        // Nil entries are left out, but the others keep their index: if the second of three is
        // nil, the children are 0 and 2.
        if (!in.SkipIfNil()) node.children.push_back(ReadNode(std::move(key), in, *type.elementType));
    };
    if (type.shape == Shape::List) {
        const std::size_t size = in.ReadArrayHeader();
        for (std::size_t i = 0; i < size; ++i) addEntry(std::to_string(i));
    } else if (type.shape == Shape::Map) {
        const std::size_t size = in.ReadMapHeader();
        for (std::size_t i = 0; i < size; ++i) {
            std::string key;
            // The key precedes its value in the bytes, so it must be read even if the value turns
            // out to be nil.
            AppendValue(key, in, type.keyType);
            addEntry(std::move(key));
        }
    } else {
        if (type.shape == Shape::Union) {
            // A union is an array of two: the number of its kind, then the array of its fields.
            if (in.ReadArrayHeader() != 2) throw DamagedSaveError("not a kind and its record");
            node.text = EnumValueText(in.ReadInt(), type);
        }
        const std::size_t size = in.ReadArrayHeader();
        for (std::size_t key = 0; key < size; ++key) ReadField(node.children, key, in, type);
    }
    return node;
}
}  // namespace

SavedTree ParseSavedFile(std::string_view fileName, std::string_view bytes) {
    if (const SavedType* const type = TypeOfFile(fileName)) return ParseSavedRecord(fileName, *type, bytes);
    return {{},
            fmt::format("{} is not the name of a save file, such as GameData.dat, UserMinData1.dat or UserData1.dat",
                        fileName)};
}

// Reads the record field by field, so that everything before a damaged field can be shown.
SavedTree ParseSavedRecord(std::string_view name, const SavedType& type, std::string_view bytes) {
    std::size_t offset = 0;
    const std::optional<std::size_t> size = MessagePackReader::ReadArraySize(bytes, offset);
    if (!size) return {{}, fmt::format("{} does not begin like a save file", name)};
    SavedTree tree;
    tree.root.type = &type;
    for (std::size_t key = 0; key < *size; ++key) {
        // Reading moves `offset` on, so the start of the field is kept for the message.
        const std::size_t start = offset;
        try {
            MessagePackReader in(bytes, offset);
            ReadField(tree.root.children, key, in, type);
        } catch (const DamagedSaveError&) {
            // Some keys have no field. Damage at such a key is reported under the name of the next field.
            const auto field = std::ranges::lower_bound(type.fields, static_cast<int>(key), {}, &SavedField::key);
            // With fields at keys 0, 2 and 5, damage at key 3 names the field of key 5, and damage
            // at key 6 gives #6.
            tree.errorMessage = fmt::format("damaged in {}, which begins at byte {}",
                                            field != type.fields.end() ? field->name : fmt::format("#{}", key), start);
            // The end of a damaged field is unknown, so the fields after it cannot be located.
            break;
        }
    }
    return tree;
}
