#include "data/save/SavePrint.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "data/save/Account.h"
#include "data/save/Role.h"
#include "data/save/SaveFormat.h"
#include "data/save/Wire.h"

namespace {
using Shape = SavedType::Shape;
using Kind = WireReader::Kind;

const SavedType* TypeOfFile(std::string_view name) {
    const auto isRole = [&](std::string_view start) {
        const std::string_view id = name.substr(std::min(name.size(), start.size()));
        return name.starts_with(start) && !id.empty() && id.find_first_not_of("0123456789") == id.npos;
    };
    for (const std::string_view ending : {".old", ".new", ".bad"}) {
        if (name.ends_with(ending)) name.remove_suffix(ending.size());
    }
    if (!name.ends_with(".dat")) return nullptr;
    name.remove_suffix(4);
    if (name == "GameData") return &SavedTypeOf<GameData>();
    if (isRole("UserMinData")) return &SavedTypeOf<RoleMiniData>();
    if (isRole("UserData")) return &SavedTypeOf<RoleData>();
    return nullptr;
}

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
    if (const auto rest = time.ticks % TimeSpan::kSecond; rest != 0) text += fmt::format(".{:07}", rest);
    return text;
}

std::string Named(std::int64_t value, const SavedType& type) {
    const auto named = std::ranges::find(*type.values, value, &EnumEntry::value);
    return named == type.values->end() ? std::to_string(value) : std::string(named->name);
}

// A value that stands on the line of its record. Without a type it belongs to a key that this version does not know.
void AppendValue(std::string& out, WireReader& in, const SavedType* type) {
    const auto list = [&](std::size_t size, char open, char close, const auto& entry) {
        out += open;
        for (std::size_t i = 0; i < size; ++i) {
            if (i > 0) out += ", ";
            entry();
        }
        out += close;
    };
    if (!type) {
        static const SavedType known[] = {{Shape::Bool}, {Shape::Long}, {Shape::Double}, {Shape::Text}, {Shape::Time}};
        switch (in.Next()) {
            case Kind::Bool: return AppendValue(out, in, &known[0]);
            case Kind::Integer: return AppendValue(out, in, &known[1]);
            case Kind::Float:
            case Kind::Double: return AppendValue(out, in, &known[2]);
            case Kind::Text: return AppendValue(out, in, &known[3]);
            case Kind::Array: return list(in.Array(), '[', ']', [&] { AppendValue(out, in, nullptr); });
            case Kind::Map:
                return list(in.Map(), '{', '}', [&] {
                    AppendValue(out, in, nullptr);
                    out += ": ";
                    AppendValue(out, in, nullptr);
                });
            default: out += in.Next() == Kind::Nil ? "nil" : "?"; return in.Skip();
        }
    }
    switch (type->shape) {
        case Shape::Bool: out += in.Bool() ? "true" : "false"; break;
        case Shape::Int: out += std::to_string(in.Int()); break;
        case Shape::Long: out += std::to_string(in.Integer()); break;
        case Shape::Float: out += fmt::format("{}", in.Float()); break;
        case Shape::Double: out += fmt::format("{}", in.Double()); break;
        case Shape::Text: out += Quoted(in.Text()); break;
        case Shape::Time: out += TimeText(in.Time()); break;
        case Shape::Date:
            if (in.Array() != 1) throw DamagedSave("not a date");
            out += TimeText(in.Time());
            break;
        case Shape::Enum: out += Named(in.Int(), *type); break;
        case Shape::Map:
            list(in.Map(), '{', '}', [&] {
                AppendValue(out, in, type->key);
                out += ": ";
                AppendValue(out, in, type->element);
            });
            break;
        default: list(in.Array(), '[', ']', [&] { AppendValue(out, in, type->element); }); break;
    }
}

// Plain values, and lists and maps of them, stand on the line of the record that holds them.
bool OnTheLine(const SavedType& type) { return type.Plain() || (type.element && type.element->Plain()); }

// The line of a record and, behind it, those of the records inside it.
struct Lines {
    std::string own, inner;
};

void AppendLines(std::string& out, const std::string& path, WireReader& in, const SavedType& type);

void AppendField(Lines& lines, const std::string& path, std::size_t key, WireReader& in, const SavedType& record) {
    if (in.TakeNil()) return;
    const auto field = std::ranges::find(record.fields, static_cast<int>(key), &SavedField::key);
    const bool known = field != record.fields.end();
    const std::string name = known ? field->name : "#" + std::to_string(key);
    if (!known || OnTheLine(*field->type) || in.NextIsEmpty()) {
        lines.own += (lines.own.empty() ? "" : "  ") + name + " ";
        AppendValue(lines.own, in, known ? field->type : nullptr);
    } else {
        AppendLines(lines.inner, path.empty() ? name : path + "." + name, in, *field->type);
    }
}

void AppendLines(std::string& out, const std::string& path, WireReader& in, const SavedType& type) {
    if (in.TakeNil()) return;
    Lines lines;
    if (OnTheLine(type) || in.NextIsEmpty()) {
        AppendValue(lines.own, in, OnTheLine(type) ? &type : nullptr);
    } else if (type.shape == Shape::List) {
        const std::size_t size = in.Array();
        for (std::size_t i = 0; i < size; ++i) AppendLines(out, path + "." + std::to_string(i), in, *type.element);
        return;
    } else if (type.shape == Shape::Map) {
        const std::size_t size = in.Map();
        for (std::size_t i = 0; i < size; ++i) {
            std::string place = path + ".";
            AppendValue(place, in, type.key);
            AppendLines(out, place, in, *type.element);
        }
        return;
    } else {
        if (type.shape == Shape::Union) {
            if (in.Array() != 2) throw DamagedSave("not a kind and its record");
            lines.own = Named(in.Int(), type);
        }
        const std::size_t size = in.Array();
        for (std::size_t key = 0; key < size; ++key) AppendField(lines, path, key, in, type);
    }
    out += path + (lines.own.empty() ? ":" : ": ") + lines.own + "\n" + lines.inner;
}
}  // namespace

PrintedSave PrintSave(std::string_view fileName, std::string_view bytes) {
    const SavedType* const type = TypeOfFile(fileName);
    if (!type)
        return {"",
                fmt::format("{} is no save file: those are GameData.dat, UserMinData1.dat, UserData1.dat", fileName)};
    // The root is read entry by entry, so that all before a damage can be shown.
    std::size_t offset = 0;
    const std::optional<std::size_t> size = WireReader::TakeArrayHead(bytes, offset);
    if (!size) return {"", fmt::format("{} does not begin as a save does", fileName)};
    PrintedSave printed{fmt::format("{}: {}, {} bytes\n", fileName, type->name, bytes.size()), ""};
    Lines lines;
    for (std::size_t key = 0; key < *size && printed.fault.empty(); ++key) {
        const std::size_t start = offset;
        const Lines before = lines;
        try {
            WireReader in(bytes, offset);
            AppendField(lines, "", key, in, *type);
        } catch (const DamagedSave&) {
            // In a gap between the keys it is the next field that is missing.
            const auto field = std::ranges::lower_bound(type->fields, static_cast<int>(key), {}, &SavedField::key);
            lines = before;
            printed.fault = fmt::format("damaged in {}, which begins at byte {}",
                                        field != type->fields.end() ? field->name : fmt::format("#{}", key), start);
        }
    }
    printed.text += lines.own + "\n" + lines.inner;
    return printed;
}
