#include "engine/scene/Component.h"

#include "engine/scene/Field.h"
#include "engine/scene/SceneParts.h"

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    if (node_) RefreshEffective();
}

void Component::RefreshEffective() {
    if (!Alive()) return;
    auto& lists = TheLists();
    if (node_->active_ && !created_) {
        created_ = true;
        Guard(*this, "OnCreate", [&] { OnCreate(); });
    }
    const bool now = enabled_ && node_->active_ && Alive();
    if (!node_->active_) StopSteps();
    if (now == effective_) return;
    effective_ = now;
    ++lists.version;
    if (!now) {
        Guard(*this, "OnDisable", [&] { OnDisable(); });
        return;
    }
    if (!started_) lists.toStart.push_back(this);
    if ((hasFrame_ || hasLate_) && !listed_) {
        listed_ = true;
        lists.perFrame.push_back(this);
    }
    Guard(*this, "OnEnable", [&] { OnEnable(); });
}

void Component::Destroy() {
    if (!Alive()) return;
    SetEnabled(false);
    if (std::exchange(created_, false)) Guard(*this, "OnDestroy", [&] { OnDestroy(); });
    StopSteps();
    MarkDestroyed();
    std::erase(node_->components_, this);
    if (node_->body_ == this) node_->body_ = nullptr;
    TheLists().deadComponents.push_back(this);
}

void Component::CopyFrom(const Component& original, const CopyMap& twins) {
    for (std::size_t i = 0; i < fields_.size(); ++i) fields_[i]->CopyFrom(*original.fields_[i], twins);
}

FieldBase* Component::FindField(std::string_view name) const {
    for (FieldBase* field : fields_) {
        if (field->Name() == name) return field;
    }
    return nullptr;
}
