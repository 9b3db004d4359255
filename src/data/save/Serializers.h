// How each C++ type is written to save files and read from them. Slow to compile: only Records.cpp includes it.
//     SAVED(LuckyBallData, F(0, LeftCount), F(1, AddRate));
#pragma once

#include <atomic>
#include <memory>
#include <tuple>
#include <type_traits>

#include "core/OrderedMap.h"
#include "core/OrderedSet.h"
#include "data/save/MessagePack.h"
#include "data/save/SaveFormat.h"

// Options of a field. `nilWhenEmpty`: write an empty text as nil. `onlyKind`: only this kind of record has the field;
// -1: all kinds have it.
struct FieldOptions {
    // Only WriteFields looks at this, and only for a std::string member. Reading needs no
    // counterpart: a nil text leaves the member as it was.
    bool nilWhenEmpty = false;
    // IsStored takes a negative number as "all kinds", so a kind with the number 0 can still be
    // singled out.
    int onlyKind = -1;
};
constexpr FieldOptions kNilWhenEmpty{.nilWhenEmpty = true};
template <class Kind>
constexpr FieldOptions OnlyForRecordKind(Kind kind) {
    return {.onlyKind = static_cast<int>(kind)};
}

// The key is part of the type, so AreKeysAscending can compare the keys from the tuple's type
// alone.
template <int Key, class Record, class Value>
struct Field {
    static constexpr int key = Key;
    const char* name;
    Value Record::* member;
    FieldOptions options;
};

template <class Record>
struct RecordLayout;  // holds the name and the fields of a record; SAVED defines it

// The fold stops at the first key that is not greater than the one before it. `last` starts at -1,
// so 0 may come first and a negative key fails. Keys 0, 2, 5 pass, since gaps are allowed; 0, 2, 2
// fail at the second 2, even if the two fields belong to different kinds. WriteFields and
// ReadFields rely on this order, because they go through the array only once.
template <class... Fields>
constexpr bool AreKeysAscending(const std::tuple<Fields...>&) {
    int last = -1;
    return ((Fields::key > last ? (last = Fields::key, true) : false) && ...);
}

// SavedTypeGetters has one such function for each record type. SAVED adds it before main() runs; the type's description
// is only created when the function is first called.
using SavedTypeGetter = const SavedType& (*)();
std::vector<SavedTypeGetter>& SavedTypeGetters();

// Besides the layout, this instantiates SavedTypeOf, Encode and Decode for the type, so that other
// sources can link to them without including this header. `Self` is there for the field arguments,
// which are expanded inside the struct. `Type` must be a plain identifier, because it is also
// pasted into the name of the `listed` variable; that variable exists only so that its initializer
// adds the getter to the list.
#define SAVED(Type, ...)                                                            \
    template <>                                                                     \
    struct RecordLayout<Type> {                                                     \
        using Self = Type;                                                          \
        static constexpr const char* name = #Type;                                  \
        static constexpr auto fields = std::make_tuple(__VA_ARGS__);                \
        static_assert(AreKeysAscending(fields), "the keys of " #Type " must rise"); \
    };                                                                              \
    template const SavedType& SavedTypeOf<Type>();                                  \
    template std::string Encode(const Type&);                                       \
    template void Decode(std::string_view, Type&);                                  \
    [[maybe_unused]] static const bool listed##Type = (SavedTypeGetters().push_back(&SavedTypeOf<Type>), true)

// Writes, reads and describes a T. If the type may be nil and the file has nil, Read returns false and leaves
// the value unchanged: a field then keeps its default, and a list or map omits the entry.
template <class T>
struct Serializer;

// WriteCall and ReadCall are pasted into the methods, so they can use the parameter names `value`,
// `out` and `in`. The underscore in Shape_ keeps the preprocessor from also replacing the word
// Shape in SavedType::Shape. Read makes no test for nil: it returns true or lets the exception of
// the reader pass.
#define PLAIN_FORM(Cpp, Shape_, Name, WriteCall, ReadCall)                                        \
    template <>                                                                                   \
    struct Serializer<Cpp> {                                                                      \
        static void Write(MessagePackWriter& out, const Cpp& value) { out.WriteCall; }            \
        static bool Read(MessagePackReader& in, Cpp& value) { return value = in.ReadCall, true; } \
        static const SavedType& Type() {                                                          \
            static const SavedType type{SavedType::Shape::Shape_, Name};                          \
            return type;                                                                          \
        }                                                                                         \
    }
PLAIN_FORM(bool, Bool, "bool", WriteBool(value), ReadBool());
PLAIN_FORM(int, Int, "int", WriteInteger(value), ReadInt());
PLAIN_FORM(std::int64_t, Long, "long", WriteInteger(value), ReadInteger());
PLAIN_FORM(float, Float, "float", WriteFloat(value), ReadFloat());
PLAIN_FORM(double, Double, "double", WriteDouble(value), ReadDouble());
PLAIN_FORM(DateTime, Time, "date-time", WriteTime(value), ReadTime());
#undef PLAIN_FORM

template <>
struct Serializer<std::string> {
    static void Write(MessagePackWriter& out, const std::string& value) { out.WriteText(value); }
    static bool Read(MessagePackReader& in, std::string& value) {
        if (in.SkipIfNil()) return false;
        value = in.ReadText();
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Text, "text"};
        return type;
    }
};

// Saved as a record with one field.
template <>
struct Serializer<Date> {
    static void Write(MessagePackWriter& out, Date value) {
        out.WriteArrayHeader(1);
        out.WriteTime(value);
    }
    static bool Read(MessagePackReader& in, Date& value) {
        // Nil is an error here, whereas a text, a list or a record takes it as "keep the default".
        if (in.SkipIfNil()) throw DamagedSaveError("typecode is null, struct not supported");
        const std::size_t size = in.ReadArrayHeader();
        // An empty array gives the default date.
        value = size > 0 ? Date(in.ReadTime()) : Date();
        // Values after the first are skipped, so that the reader ends up behind the whole array.
        // With a size of 3, one value is read and two are skipped.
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
struct Serializer<T> {
    static void Write(MessagePackWriter& out, T value) { out.WriteInteger(static_cast<int>(value)); }
    // The number is not compared with the names of the enum, so one without a name is kept and is
    // written again as it was.
    static bool Read(MessagePackReader& in, T& value) { return value = static_cast<T>(in.ReadInt()), true; }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::Enum, NamedEnumType(T{}), &EnumList<T>()};
        return type;
    }
};

template <class T>
struct Serializer<std::shared_ptr<T>> {
    // The pointer must not be null, because it is dereferenced without a test. The file holds just
    // the object, with no sign that it was shared.
    static void Write(MessagePackWriter& out, const std::shared_ptr<T>& value) { Serializer<T>::Write(out, *value); }
    static bool Read(MessagePackReader& in, std::shared_ptr<T>& value) {
        // The object is read into a new instance. If the file has nil or the read throws, `value`
        // still points to the old object, and other owners of the old object never see the new
        // data.
        auto newValue = std::make_shared<T>();
        if (!Serializer<T>::Read(in, *newValue)) return false;
        value = std::move(newValue);
        return true;
    }
    static const SavedType& Type() { return Serializer<T>::Type(); }
};

template <class T>
struct Serializer<std::vector<T>> {
    static void Write(MessagePackWriter& out, const std::vector<T>& list) {
        out.WriteArrayHeader(list.size());
        for (const T& item : list) Serializer<T>::Write(out, item);
    }
    static bool Read(MessagePackReader& in, std::vector<T>& list) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.ReadArrayHeader();
        list.clear();
        list.reserve(size);
        for (std::size_t i = 0; i < size; ++i) {
            // The entry is added first and read in place, then removed again if it was nil. A file
            // with a record, nil and a record gives a list of two, so later entries can move to a
            // lower index.
            if (!Serializer<T>::Read(in, list.emplace_back())) list.pop_back();
        }
        return true;
    }
    static const SavedType& Type() {
        static const SavedType type{SavedType::Shape::List, "list of " + Serializer<T>::Type().name, nullptr, nullptr,
                                    &Serializer<T>::Type()};
        return type;
    }
};

template <class T>
struct Serializer<OrderedSet<T>> {
    static void Write(MessagePackWriter& out, const OrderedSet<T>& set) {
        out.WriteArrayHeader(set.size());
        for (const T& member : set) Serializer<T>::Write(out, member);
    }
    static bool Read(MessagePackReader& in, OrderedSet<T>& set) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.ReadArrayHeader();
        set.clear();
        for (std::size_t i = 0; i < size; ++i) {
            // Declared inside the loop, so that each member starts from its default and nothing is
            // carried over from the previous one.
            T member{};
            Serializer<T>::Read(in, member);
            set.Add(member);
        }
        return true;
    }
    static const SavedType& Type() {
        // A set has the same shape as a list, since both are written as an array; only the name
        // tells them apart.
        static const SavedType type{SavedType::Shape::List, "set of " + Serializer<T>::Type().name, nullptr, nullptr,
                                    &Serializer<T>::Type()};
        return type;
    }
};

template <class K, class V>
struct Serializer<OrderedMap<K, V>> {
    static void Write(MessagePackWriter& out, const OrderedMap<K, V>& map) {
        out.WriteMapHeader(map.size());
        for (const auto& [key, value] : map) {
            Serializer<K>::Write(out, key);
            Serializer<V>::Write(out, value);
        }
    }
    static bool Read(MessagePackReader& in, OrderedMap<K, V>& map) {
        if (in.SkipIfNil()) return false;
        const std::size_t size = in.ReadMapHeader();
        map.clear();
        for (std::size_t i = 0; i < size; ++i) {
            K key{};
            Serializer<K>::Read(in, key);
            // Nil is tested before map[key] is evaluated, because map[key] needs an entry to refer
            // to. A pair whose value is nil therefore leaves no entry behind.
            if (!in.SkipIfNil()) Serializer<V>::Read(in, map[key]);
        }
        return true;
    }
    static const SavedType& Type() {
        // The only description here that fills the key type; lists and sets pass null in its
        // place.
        static const SavedType type{SavedType::Shape::Map,
                                    "map " + Serializer<K>::Type().name + " to " + Serializer<V>::Type().name, nullptr,
                                    &Serializer<K>::Type(), &Serializer<V>::Type()};
        return type;
    }
};

// ── records ──

template <class T>
concept HasKinds = requires(T record) { record.kind; };

// Called after a record was read. Some records have an overload in Records.cpp.
template <class T>
void OnRecordRead(T&) {}

// A record without a member `kind` counts as kind -1. Only fields open to all kinds are stored for
// it, because IsStored never matches a restricted field with -1.
template <class T>
int KindOf(const T& record) {
    if constexpr (HasKinds<T>) {
        return static_cast<int>(record.kind);
    } else {
        return -1;
    }
}

inline bool IsStored(const FieldOptions& options, int recordKind) {
    // A field with onlyKind 2 is stored for kind 2 and left out for kind 3; with -1 it is stored
    // for both.
    return options.onlyKind < 0 || options.onlyKind == recordKind;
}

// Writes a record as an array. The key of a field is its index; unused keys are nil.
template <class T>
void WriteFields(MessagePackWriter& out, const T& record) {
    const int kind = KindOf(record);
    // Visits just the fields that this kind of record has, in rising order of their keys. Both
    // passes below use it, so the size in the header and the values after it cannot disagree.
    const auto forEachField = [&](const auto& visit) {
        std::apply([&](const auto&... field) { ((IsStored(field.options, kind) ? visit(field) : void()), ...); },
                   RecordLayout<T>::fields);
    };
    int size = 0;
    // The last field visited has the highest key, so its key plus one remains as the size. If no
    // field is visited, the size stays 0 and an empty array is written.
    forEachField([&](const auto& field) { size = field.key + 1; });
    out.WriteArrayHeader(static_cast<std::size_t>(size));
    int nextKey = 0;
    forEachField([&](const auto& field) {
        // With the keys 0, 1 and 4, the header says 5, and nil is written for 2 and 3 just before
        // field 4.
        for (; nextKey < field.key; ++nextKey) out.WriteNil();
        ++nextKey;
        const auto& value = record.*field.member;
        using Value = std::remove_cvref_t<decltype(value)>;
        if constexpr (std::is_same_v<Value, std::string>) {
            // This return leaves only the lambda, so the next field follows as usual. The key is
            // already counted above, and the nil takes the place of the text.
            if (field.options.nilWhenEmpty && value.empty()) return out.WriteNil();
        }
        Serializer<Value>::Write(out, value);
    });
}

template <class T>
void ReadFields(MessagePackReader& in, T& record) {
    // The kind decides which fields are read, so a record with kinds must have its kind set before
    // this call.
    const int kind = KindOf(record);
    const std::size_t size = in.ReadArrayHeader();
    std::size_t nextKey = 0;
    const auto readField = [&](const auto& field) {
        // The value at the key of a left-out field is not touched here. The loop of the next field
        // skips it, or the last loop of ReadFields does.
        if (!IsStored(field.options, kind)) return;
        const auto key = static_cast<std::size_t>(field.key);
        for (; nextKey < size && nextKey < key; ++nextKey) in.Skip();
        // A shorter array is accepted, and the fields beyond its end keep their values. With an
        // array of 3 and the keys 0, 1 and 4, field 4 skips the value at index 2, finds the end
        // and returns.
        if (nextKey >= size) return;
        ++nextKey;
        auto& value = record.*field.member;
        // Each enclosing record adds the name of its own field while the exception passes, from
        // the innermost outwards. It is caught by reference and thrown on with a plain `throw`, so
        // the names gather in one exception.
        try {
            Serializer<std::remove_reference_t<decltype(value)>>::Read(in, value);
        } catch (DamagedSaveError& damage) {
            damage.AddFieldName(field.name);
            throw;
        }
    };
    std::apply([&](const auto&... field) { (readField(field), ...); }, RecordLayout<T>::fields);
    // Values beyond the last known key are skipped, or the reader would take them for the start of
    // whatever follows the record.
    for (; nextKey < size; ++nextKey) in.Skip();
    // Runs after the last field, so the hook sees the complete record, including fields the file
    // did not have.
    OnRecordRead(record);
}

// The fallback for types without a form of their own above. They are treated as records and so
// need a SAVED line; without one, RecordLayout is incomplete and the code does not compile.
template <class T>
struct Serializer {
    static void Write(MessagePackWriter& out, const T& record) { WriteFields(out, record); }
    static bool Read(MessagePackReader& in, T& record) {
        if (in.SkipIfNil()) return false;
        ReadFields(in, record);
        return true;
    }
    static const SavedType& Type() { return SavedTypeOf<T>(); }
};

// A record with a member `kind` is written as an array of two: the number of the kind, called the tag, and the array of
// the fields. Nil stands for a kind without a number. ReadTaggedRecordHeader reads the start of the array of two.
void ReadTaggedRecordHeader(MessagePackReader& in, const char* typeName);
// Reads the tag; the array comes next. A record whose tags have changed has its own overload.
template <class T>
int ReadKindTag(MessagePackReader& in, const T& /*selectsOverload*/) {
    ReadTaggedRecordHeader(in, RecordLayout<T>::name);
    return in.ReadInt();
}

template <HasKinds T>
struct Serializer<T> {
    static void Write(MessagePackWriter& out, const T& record) {
        // A negative kind has no tag, so the whole record becomes nil and its fields are not
        // written. Read returns false for it.
        if (KindOf(record) < 0) return out.WriteNil();
        out.WriteArrayHeader(2);
        out.WriteInteger(KindOf(record));
        WriteFields(out, record);
    }
    static bool Read(MessagePackReader& in, T& record) {
        if (in.SkipIfNil()) return false;
        const int tag = ReadKindTag(in, record);
        const auto kind = static_cast<decltype(record.kind)>(tag);
        // The tag is consumed by now, but the fields are still ahead. If the tag is negative or
        // has no name, or nil stands in place of the fields, that one value is skipped to complete
        // the array of two. The false then makes a list drop the entry and a field keep its
        // default.
        if (tag < 0 || EnumName(kind).empty() || in.NextKind() == MessagePackReader::Kind::Nil) return in.Skip(), false;
        // Starts again from a new record of this kind, so that nothing of the old one remains in
        // fields the file lacks. This has to precede ReadFields, which takes the kind from the
        // record.
        record = T(kind);
        ReadFields(in, record);
        return true;
    }
    static const SavedType& Type() { return SavedTypeOf<T>(); }
};

template <class T>
const SavedType& SavedTypeOf() {
    // Built once, on the first call. The description asks for the types of all fields, so a record
    // must not contain its own type, not even in a list: this function would then be entered again
    // while `type` is still being initialized.
    static const SavedType type = [] {
        SavedType description{HasKinds<T> ? SavedType::Shape::Union : SavedType::Shape::Record, RecordLayout<T>::name};
        if constexpr (HasKinds<T>) description.values = &EnumList<decltype(T::kind)>();
        const auto addField = [&](const auto& field) {
            using Value = std::remove_cvref_t<decltype(std::declval<T&>().*field.member)>;
            // The type of the member is found without an object. The pointer can be kept, because
            // Type() returns a static that lives as long as the program.
            description.fields.push_back({field.key, field.name, &Serializer<Value>::Type(), field.options.onlyKind});
        };
        std::apply([&](const auto&... field) { (addField(field), ...); }, RecordLayout<T>::fields);
        return description;
    }();
    return type;
}

template <class T>
std::string Encode(const T& record) {
    static std::atomic<std::size_t> previousSize = 0;  // size of the last save in bytes: the next one is hardly larger
    MessagePackWriter out;
    // Leaves room for an eighth more than last time: after a save of 80,000 bytes, 90,000 are
    // reserved. Each record type has its own counter, because the static belongs to one
    // instantiation of the template.
    out.bytes.reserve(previousSize + previousSize / 8);
    Serializer<T>::Write(out, record);
    previousSize = out.bytes.size();
    // Without std::move the text would be copied, because `out.bytes` is a member and not itself a
    // local variable.
    return std::move(out.bytes);
}

template <class T>
void Decode(std::string_view bytes, T& record) {
    std::size_t offset = 0;
    MessagePackReader in(bytes, offset);
    // Read returns false for nil and, for a record with kinds, also for a tag it does not know.
    // Inside a record that means "keep the default", but at the top there is nothing else to fall
    // back on.
    if (!Serializer<T>::Read(in, record)) throw DamagedSaveError("no record");
    // By now `record` is already filled, and an error within Read can leave it half filled. After
    // an exception its contents must not be taken for a loaded save.
    if (offset != bytes.size()) throw DamagedSaveError("more than one record");
}
