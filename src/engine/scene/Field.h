// The fields of a component, each declared once. This list is used to bind and check templates, to copy nodes, and to
// make a plain template for a class that has none:
//     Field<Button> returnBtn{this, "returnBtn"};        a widget, component or Node of the template
//     FieldList<Text> names{this, "names"};              all widgets of that name, in the order of the tree
//     Value<float> showTime{this, "showTime", 0.5f};     a template may set it; in code: item->showTime = 0.3f;
#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/NamedEnum.h"
#include "engine/base/TypeName.h"
#include "engine/base/Types.h"
#include "engine/scene/Node.h"

class FieldBase {
public:
    enum class Kind { Single, List, Value };

    FieldBase(Component* owner, std::string_view name, Kind kind, bool optional = false);
    virtual ~FieldBase();
    FieldBase(const FieldBase&) = delete;
    FieldBase& operator=(const FieldBase&) = delete;

    std::string_view Name() const { return name_; }
    Kind GetKind() const { return kind_; }
    bool IsOptional() const { return optional_; }
    virtual std::string_view ExpectedClass() const = 0;  // "Button", "Node", "float"
    virtual bool Bind(Node*) { return false; }           // false when the node carries no such component
    virtual bool IsBound() const { return true; }
    virtual Node* NodeAt(int) const { return nullptr; }     // the widget's node; the index is for lists
    virtual bool Parse(std::string_view) { return false; }  // reads the value from a template's text
    virtual void CopyFrom(const FieldBase& original, const CopyMap& copies) = 0;

protected:
    void NotifyChanged() { owner_->OnValueChanged(); }
    [[noreturn]] void ThrowMissing() const;

private:
    Component* owner_;
    std::string_view name_;
    Kind kind_;
    bool optional_;
};

// For a field that a template may leave out:  Field<Group> group{this, "group", kOptional};
constexpr bool kOptional = true;

namespace field {
template <class T>
T* FindBindingTarget(Node* node) {  // the node itself if T is Node, otherwise its component of type T, or null
    if constexpr (std::is_same_v<T, Node>) {
        return node;
    } else {
        return node->Get<T>();
    }
}
template <class T>
Node* NodeOf(T* target) {
    if constexpr (std::is_same_v<T, Node>) {
        return target;
    } else {
        return target ? target->GetNode() : nullptr;
    }
}
// Values as templates write them: "0.5", "true", "#1C2A24", "3 4", the name of an enumerator.
bool Read(std::string_view text, bool& value);
bool Read(std::string_view text, int& value);
bool Read(std::string_view text, float& value);
bool Read(std::string_view text, std::string& value);
bool Read(std::string_view text, Vec2& value);
bool Read(std::string_view text, Color& value);
bool Read(std::string_view text, Insets& value);  // left, top, right, bottom; one number for all four
template <class T>
bool ReadValue(std::string_view text, T& value) {
    if constexpr (std::is_enum_v<T>) {
        const auto found = EnumFromName<T>(text);
        if (found) value = *found;
        return found.has_value();
    } else if constexpr (requires { Read(text, value); }) {  // also finds a Read that is declared beside the type
        return Read(text, value);
    } else {
        return false;  // only code can set a value of this type
    }
}
}  // namespace field

template <class T>
class Field final : public FieldBase {
public:
    Field(Component* owner, std::string_view name, bool optional = false)
        : FieldBase(owner, name, Kind::Single, optional) {}
    T* Get() const { return target_.Get(); }
    operator T*() const { return target_.Get(); }
    // Throws when the widget is missing or was destroyed. RunAndLogErrors logs that, and the game goes on.
    T* operator->() const {
        T* const target = target_.Get();
        if (!target) ThrowMissing();
        return target;
    }
    void Set(T* target) { target_ = target; }

    std::string_view ExpectedClass() const override { return TypeName<T>(); }
    bool Bind(Node* node) override {
        target_ = field::FindBindingTarget<T>(node);
        return IsBound();
    }
    bool IsBound() const override { return bool(target_); }
    Node* NodeAt(int index) const override { return index == 0 ? field::NodeOf(target_.Get()) : nullptr; }
    void CopyFrom(const FieldBase& original, const CopyMap& copies) override {
        target_ = copies(static_cast<const Field&>(original).target_.Get());
    }

private:
    Ref<T> target_;
};

template <class T>
class FieldList final : public FieldBase {
public:
    FieldList(Component* owner, std::string_view name, bool optional = false)
        : FieldBase(owner, name, Kind::List, optional) {}
    int Count() const { return static_cast<int>(targets_.size()); }
    T* operator[](int index) const { return targets_.at(index).Get(); }
    auto begin() const { return targets_.begin(); }
    auto end() const { return targets_.end(); }

    std::string_view ExpectedClass() const override { return TypeName<T>(); }
    bool Bind(Node* node) override {
        T* found = field::FindBindingTarget<T>(node);
        if (found) targets_.push_back(found);
        return found;
    }
    bool IsBound() const override { return !targets_.empty(); }
    Node* NodeAt(int index) const override {
        return index >= 0 && index < Count() ? field::NodeOf(targets_[index].Get()) : nullptr;
    }
    void CopyFrom(const FieldBase& original, const CopyMap& copies) override {
        targets_.clear();
        for (const auto& target : static_cast<const FieldList&>(original).targets_)
            targets_.push_back(copies(target.Get()));
    }

private:
    std::vector<Ref<T>> targets_;
};

template <class T>
class Value final : public FieldBase {
public:
    Value(Component* owner, std::string_view name, T value = {})
        : FieldBase(owner, name, Kind::Value), value_(std::move(value)) {}
    const T& Get() const { return value_; }
    operator const T&() const { return value_; }
    const T* operator->() const { return &value_; }
    template <class U>
    bool operator==(const U& other) const {
        return value_ == other;
    }
    // Calls Component::OnValueChanged unless the new value equals the old one.
    Value& operator=(T value) {
        if constexpr (std::equality_comparable<T>) {
            if (value_ == value) return *this;
        }
        value_ = std::move(value);
        NotifyChanged();
        return *this;
    }
    Value& operator=(const Value& other) { return *this = other.value_; }
    void SetSilently(T value) { value_ = std::move(value); }

    std::string_view ExpectedClass() const override { return TypeName<T>(); }
    bool Parse(std::string_view text) override {
        T value = value_;
        const bool read = field::ReadValue(text, value);
        *this = std::move(value);  // after a failure this is the old value, or a stand-in for a missing sprite
        return read;
    }
    void CopyFrom(const FieldBase& original, const CopyMap&) override {
        value_ = static_cast<const Value&>(original).value_;
    }

private:
    T value_;
};

// Instantiated once, in Field.cpp.
extern template class Field<Node>;
extern template class FieldList<Node>;
extern template class Value<bool>;
extern template class Value<int>;
extern template class Value<float>;
extern template class Value<std::string>;
extern template class Value<Color>;
extern template class Value<Insets>;
