#include "engine/scene/Component.h"

#include "engine/scene/Field.h"
#include "engine/scene/SceneParts.h"

Component::~Component() = default;

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    if (node_) RefreshActiveAndEnabled();
}

void Component::RefreshActiveAndEnabled() {
    if (!Alive()) return;
    auto& state = TheSceneState();
    if (node_->active_ && !created_) {
        created_ = true;
        RunHookAndLogErrors(*this, "OnCreate", [&] { OnCreate(); });
    }
    const bool isEffective = enabled_ && node_->active_ && Alive();
    if (!node_->active_) StopAllCoroutines();
    if (isEffective == effective_) return;
    effective_ = isEffective;
    ++state.version;
    if (!isEffective) {
        RunHookAndLogErrors(*this, "OnDisable", [&] { OnDisable(); });
        return;
    }
    if (!started_) state.toStart.push_back(this);
    if ((hasFrame_ || hasLateFrame_) && !listed_) {
        listed_ = true;
        state.perFrame.push_back(this);
    }
    RunHookAndLogErrors(*this, "OnEnable", [&] { OnEnable(); });
}

void Component::Destroy() {
    if (!Alive()) return;
    SetEnabled(false);
    if (std::exchange(created_, false)) RunHookAndLogErrors(*this, "OnDestroy", [&] { OnDestroy(); });
    StopAllCoroutines();
    MarkDestroyed();
    std::erase(node_->components_, this);
    if (node_->transform_ == this) node_->transform_ = nullptr;
    TheSceneState().deadComponents.push_back(this);
}

void Component::CopyFrom(const Component& original, const CopyMap& copies) {
    for (std::size_t i = 0; i < fields_.size(); ++i) fields_[i]->CopyFrom(*original.fields_[i], copies);
}

FieldBase* Component::FindField(std::string_view name) const {
    for (FieldBase* field : fields_) {
        if (field->Name() == name) return field;
    }
    return nullptr;
}
