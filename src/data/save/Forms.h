// How each C++ type is written to save files and read from them. Slow to compile: only Records.cpp includes it.
//     SAVED(LuckyBallData, F(0, LeftCount), F(1, AddRate));
#pragma once

#include <atomic>
#include <memory>
#include <tuple>
#include <type_traits>

#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/save/SaveFormat.h"
#include "data/save/Wire.h"

// Options of a field. `nilWhenBlank`: write an empty text as nil. `onlyKind`: only this kind of record has the field;
// -1: all kinds have it.
struct FieldOptions {
    bool nilWhenBlank = false;
    int onlyKind = -1;
};
constexpr FieldOptions kNilWhenBlank{.nilWhenBlank = true};
template <class Kind>
constexpr FieldOptions Only(Kind kind) {
    return {.onlyKind = static_cast<int>(kind)};
}

template <int Key, class Record, class Value>
struct Field {
    static constexpr int key = Key;
    const char* name;
    Value Record::* member;
    FieldOptions options;
};

template <class Record>
struct Saved;  // holds the name and the fields of a record; SAVED defines it

template <class... Fields>
constexpr bool KeysRise(const std::tuple<Fields...>&) {
    int last = -1;
    return ((Fields::key > last ? (last = Fields::key, true) : false) && ...);
}

// RecordList has one such function for each record type. SAVED adds it before main() runs; the type's description is
// only created when the function is first called.
using DescribeRecord = const SavedType& (*)();
std::vector<DescribeRecord>& RecordList();

#define SAVED(Type, ...)                                                    \
    template <>                                                             \
    struct Saved<Type> {                                                    \
        using Self = Type;                                                  \
        static constexpr const char* name = #Type;                          \
        static constexpr auto fields = std::make_tuple(__VA_ARGS__);        \
        static_assert(KeysRise(fields), "the keys of " #Type " must rise"); \
    };                                                                      \
    template const SavedType& SavedTypeOf<Type>();                          \
    template std::string Encode(const Type&);                               \
    template void Decode(std::string_view, Type&);                          \
    [[maybe_unused]] static const bool listed##Type = (RecordList().push_back(&SavedTypeOf<Type>), true)

// Form<T> writes, reads and describes a T. If the type may be nil and the file has nil, Read returns false and leaves
// the value unchanged: a field then keeps its default, and a list or map omits the entry.
template <class T>
struct Form;

#define PLAIN_FORM(Cpp, Shape_, Name, WriteCall, ReadCall)                                 \
    template <>                                                                            \
    struct Form<Cpp> {                                                                     \
        static void Write(WireWriter& out, const Cpp& value) { out.WriteCall; }            \
        static bool Read(WireReader& in, Cpp& value) { return value = in.ReadCall, true; } \
        static const SavedType& Type() {                                                   \
            static const SavedType type{SavedType::Shape::Shape_, Name};                   \
            return type;                                                                   \
        }                                                                                  \
    }
PLAIN_FORM(bool, Bool, "bool", Bool(value), Bool());
PLAIN_FORM(int, Int, "int", Integer(value), Int());
PLAIN_FORM(std::int64_t, Long, "long", Integer(value), Integer());
PLAIN_FORM(float, Float, "float", Float(value), Float());
PLAIN_FORM(double, Double, "double", Double(value), Double());
PLAIN_FORM(DateTime, Time, "date-time", Time(value), Time());
#undef PLAIN_FORM

template <>
struct Form<std::string> {
    static void Write(WireWriter& out, const std::string& value) { out.Text(value); }
    static bool Read(WireReader& in, std::string& value) {
        if (in.SkipIfNil()) return false;
        value = in.Text();
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Text, "text"};
        return type;
    }
};

// Saved as a record with one field.
template <>
struct Form<Date> {
    static void Write(WireWriter& out, Date value) {
        out.Array(1);
        out.Time(value);
    }
    static bool Read(WireReader& in, Date& value) {
        if (in.SkipIfNil()) throw DamagedSave("typecode is null, struct not supported");
        const std::size_t size = in.Array();
        value = size > 0 ? Date(in.Time()) : Date();
        for (std::size_t i = 1; i < size; ++i) in.Skip();
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Date, "Date"};
        return type;
    }
};

template <class T>
    requires std::is_enum_v<T>
struct Form<T> {
    static void Write(WireWriter& out, T value) { out.Integer(static_cast<int>(value)); }
    static bool Read(WireReader& in, T& value) { return value = static_cast<T>(in.Int()), true; }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Enum, NamedEnumType(T{}), &EnumList<T>()};
        return type;
    }
};

template <class T>
struct Form<std::shared_ptr<T>> {
    static void Write(WireWriter& out, const std::shared_ptr<T>& value) { Form<T>::Write(out, *value); }
    static bool Read(WireReader& in, std::shared_ptr<T>& value) {
        auto made = std::make_shared<T>();
        if (!Form<T>::Read(in, *made)) return false;
        value = std::move(made);
        return true;
    }
    static const SavedType& Type() { return Form<T>::Type(); }
};

template <class T>
struct Form<std::vector<T>> {
    static void Write(WireWriter& out, const std::vector<T>& list) {
        out.Array(list.size());
        for (const T& item : list) Form<T>::Write(out, item);
    }
    static bool Read(WireReader& in, std::vector<T>& list) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.Array();
        list.clear();
        list.reserve(size);
        for (std::size_t i = 0; i < size; ++i) {
            if (!Form<T>::Read(in, list.emplace_back())) list.pop_back();
        }
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::List, "list of " + Form<T>::Type().name, nullptr, nullptr,
                                    &Form<T>::Type()};
        return type;
    }
};

template <class T>
struct Form<OrderedSet<T>> {
    static void Write(WireWriter& out, const OrderedSet<T>& set) {
        out.Array(set.size());
        for (const T& member : set) Form<T>::Write(out, member);
    }
    static bool Read(WireReader& in, OrderedSet<T>& set) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.Array();
        set.clear();
        for (std::size_t i = 0; i < size; ++i) {
            T member{};
            Form<T>::Read(in, member);
            set.Add(member);
        }
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::List, "set of " + Form<T>::Type().name, nullptr, nullptr,
                                    &Form<T>::Type()};
        return type;
    }
};

template <class K, class V>
struct Form<OrderedMap<K, V>> {
    static void Write(WireWriter& out, const OrderedMap<K, V>& map) {
        out.Map(map.size());
        for (const auto& [key, value] : map) {
            Form<K>::Write(out, key);
            Form<V>::Write(out, value);
        }
    }
    static bool Read(WireReader& in, OrderedMap<K, V>& map) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.Map();
        map.clear();
        for (std::size_t i = 0; i < size; ++i) {
            K key{};
            Form<K>::Read(in, key);
            if (!in.SkipIfNil()) Form<V>::Read(in, map[key]);
        }
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Map,
                                    "map " + Form<K>::Type().name + " to " + Form<V>::Type().name, nullptr,
                                    &Form<K>::Type(), &Form<V>::Type()};
        return type;
    }
};

// ── records ──

template <class T>
concept HasKinds = requires(T record) { record.kind; };

// Called after a record was read. Some records have an overload in Records.cpp.
template <class T>
void AfterReading(T&) {}

template <class T>
int KindOf(const T& record) {
    if constexpr (HasKinds<T>) {
        return static_cast<int>(record.kind);
    } else {
        return -1;
    }
}

inline bool IsStored(const FieldOptions& options, int recordKind) {
    return options.onlyKind < 0 || options.onlyKind == recordKind;
}

// Writes a record as an array. The key of a field is its index; unused keys are nil.
template <class T>
void WriteFields(WireWriter& out, const T& record) {
    const int kind = KindOf(record);
    const auto each = [&](const auto& visit) {
        std::apply([&](const auto&... field) { ((IsStored(field.options, kind) ? visit(field) : void()), ...); },
                   Saved<T>::fields);
    };
    int size = 0;
    each([&](const auto& field) { size = field.key + 1; });
    out.Array(static_cast<std::size_t>(size));
    int next = 0;
    each([&](const auto& field) {
        for (; next < field.key; ++next) out.Nil();
        ++next;
        const auto& value = record.*field.member;
        using Value = std::remove_cvref_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, std::string>) {
            if (field.options.nilWhenBlank && value.empty()) return out.Nil();
        }
        Form<Value>::Write(out, value);
    });
}

template <class T>
void ReadFields(WireReader& in, T& record) {
    const int kind = KindOf(record);
    const std::size_t size = in.Array();
    std::size_t next = 0;
    const auto read = [&](const auto& field) {
        if (!IsStored(field.options, kind)) return;
        const auto key = static_cast<std::size_t>(field.key);
        for (; next < size && next < key; ++next) in.Skip();
        if (next >= size) return;
        ++next;
        auto& value = record.*field.member;
        try {
            Form<std::remove_reference_t<decltype(value)>>::Read(in, value);
        } catch (DamagedSave& damage) {
            damage.AddFieldName(field.name);
            throw;
        }
    };
    std::apply([&](const auto&... field) { (read(field), ...); }, Saved<T>::fields);
    for (; next < size; ++next) in.Skip();
    AfterReading(record);
}

template <class T>
struct Form {
    static void Write(WireWriter& out, const T& record) { WriteFields(out, record); }
    static bool Read(WireReader& in, T& record) {
        if (in.SkipIfNil()) return false;
        ReadFields(in, record);
        return true;
    }
    static const SavedType& Type() { return SavedTypeOf<T>(); }
};

// A record with a member `kind` is written as an array of two: the number of the kind, called the tag, and the array of
// the fields. If the kind has no number, nil is written instead. ReadTagPairHeader reads the start of the array of two.
void ReadTagPairHeader(WireReader& in, const char* typeName);
// Reads the tag; the array comes next. A record whose tags have changed has its own overload.
template <class T>
int ReadTag(WireReader& in, const T& /*selectsOverload*/) {
    ReadTagPairHeader(in, Saved<T>::name);
    return in.Int();
}

template <HasKinds T>
struct Form<T> {
    static void Write(WireWriter& out, const T& record) {
        if (KindOf(record) < 0) return out.Nil();
        out.Array(2);
        out.Integer(KindOf(record));
        WriteFields(out, record);
    }
    static bool Read(WireReader& in, T& record) {
        if (in.SkipIfNil()) return false;
        const int tag = ReadTag(in, record);
        const auto kind = static_cast<decltype(record.kind)>(tag);
        if (tag < 0 || EnumName(kind).empty() || in.Next() == WireReader::Kind::Nil) return in.Skip(), false;
        record = T(kind);
        ReadFields(in, record);
        return true;
    }
    static const SavedType& Type() { return SavedTypeOf<T>(); }
};

template <class T>
const SavedType& SavedTypeOf() {
    static const SavedType type = [] {
        SavedType made{HasKinds<T> ? SavedType::Shape::Union : SavedType::Shape::Record, Saved<T>::name};
        if constexpr (HasKinds<T>) made.values = &EnumList<decltype(T::kind)>();
        const auto add = [&](const auto& field) {
            using Value = std::remove_cvref_t<decltype(std::declval<T&>().*field.member)>;
            made.fields.push_back({field.key, field.name, &Form<Value>::Type(), field.options.onlyKind});
        };
        std::apply([&](const auto&... field) { (add(field), ...); }, Saved<T>::fields);
        return made;
    }();
    return type;
}

template <class T>
std::string Encode(const T& record) {
    static std::atomic<std::size_t> usual = 0;  // size of the last save in bytes: the next one is hardly larger
    WireWriter out;
    out.bytes.reserve(usual + usual / 8);
    Form<T>::Write(out, record);
    usual = out.bytes.size();
    return std::move(out.bytes);
}

template <class T>
void Decode(std::string_view bytes, T& record) {
    std::size_t offset = 0;
    WireReader in(bytes, offset);
    if (!Form<T>::Read(in, record)) throw DamagedSave("no record");
    if (offset != bytes.size()) throw DamagedSave("more than one record");
}
