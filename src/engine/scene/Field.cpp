#include "engine/scene/Field.h"

#include <charconv>
#include <stdexcept>

namespace {
template <class T>
bool ReadNumber(std::string_view text, T& value) {
    T read{};
    const auto end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data(), end, read);
    if (error != std::errc() || rest != end) return false;
    value = read;
    return true;
}
}  // namespace

FieldBase::FieldBase(Component* owner, std::string_view name, Kind kind, bool optional)
    : owner_(owner), name_(name), kind_(kind), optional_(optional) {
    owner->fields_.push_back(this);
}
FieldBase::~FieldBase() = default;

void FieldBase::ThrowMissing() const {
    throw std::runtime_error(std::string(owner_->ClassName()) + "." + std::string(name_) + " has no widget");
}

bool field::Read(std::string_view text, bool& value) {
    if (text != "true" && text != "false") return false;
    value = text == "true";
    return true;
}
bool field::Read(std::string_view text, int& value) { return ReadNumber(text, value); }
bool field::Read(std::string_view text, float& value) { return ReadNumber(text, value); }
bool field::Read(std::string_view text, std::string& value) {
    value = text;
    return true;
}
bool field::Read(std::string_view text, Vec2& value) {
    const auto space = text.find(' ');
    Vec2 read;
    if (space == text.npos || !Read(text.substr(0, space), read.x) || !Read(text.substr(space + 1), read.y))
        return false;
    value = read;
    return true;
}
bool field::Read(std::string_view text, Color& value) {
    if (text.size() != 7 && text.size() != 9) return false;
    unsigned bits = 0;
    const auto end = text.data() + text.size();
    const auto [rest, error] = std::from_chars(text.data() + 1, end, bits, 16);
    if (text[0] != '#' || error != std::errc() || rest != end) return false;
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    const auto channel = [&](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255.0f; };
    value = {channel(24), channel(16), channel(8), channel(0)};
    return true;
}
bool field::Read(std::string_view text, Insets& value) {
    float sides[4];
    int count = 0;
    while (!text.empty() && count < 4) {
        const auto space = std::min(text.find(' '), text.size());
        if (!Read(text.substr(0, space), sides[count])) return false;
        ++count;
        text.remove_prefix(std::min(space + 1, text.size()));
    }
    if (!text.empty() || (count != 1 && count != 4)) return false;
    value =
        count == 1 ? Insets{sides[0], sides[0], sides[0], sides[0]} : Insets{sides[0], sides[1], sides[2], sides[3]};
    return true;
}

template class Field<Node>;
template class FieldList<Node>;
template class Value<bool>;
template class Value<int>;
template class Value<float>;
template class Value<std::string>;
template class Value<Color>;
template class Value<Insets>;
