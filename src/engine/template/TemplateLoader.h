// Builds the tree of one template file; Templates keeps the result and copies it.
#pragma once

#include <pugixml.hpp>

#include "engine/canvas/RectTransform.h"
#include "engine/template/Templates.h"
#include "engine/template/Theme.h"

class TemplateLoader {
public:
    // `problems` gets everything that is wrong; the rest is still built.
    TemplateLoader(std::string file, std::vector<Templates::Problem>& problems)
        : file_(std::move(file)), problems_(problems) {}

    // Returns an inactive tree (Node::CreateInactiveUntilRelease), or null when the file is not XML.
    Node* Load(const std::string& className);
    Node* Parse(const std::string& className, std::string text);

private:
    // The attributes of an element: those of its styles, overridden by its own.
    struct Settings {
        Theme::Attributes values;
        const std::string* Find(std::string_view name) const;
        std::string Take(std::string_view name);  // removes and returns it; empty when missing
    };

    Node* Build(const pugi::xml_node& element, Node* parent);
    Component* Attach(Node* node, const std::string& name);
    void BuildChildren(const pugi::xml_node& element, Node* node);
    void AddComponent(const pugi::xml_node& element, Node* node);
    Settings CollectSettings(const pugi::xml_node& element);
    void AddStyle(const std::string& styleNames, Theme::Attributes& attributes);
    void MakeWidget(const pugi::xml_node& element, Node* node, Settings& settings);
    void AddLabel(Node* node, Settings& settings);
    void AddRowTemplates(Node* node, const std::string& names);
    void PlaceInParent(Node* node, Settings& settings);
    void ApplyAttribute(Node* node, const std::string& name, const std::string& value);
    void SetValue(FieldBase& field, const std::string& value);
    void BindToNodes(FieldBase& field, Node* start, const std::string& paths);
    // Binds the node to the nearest field of this name, on `searchFrom` or above it.
    void BindToNearestField(Node* node, const std::string& fieldName, Node* searchFrom);
    void RunWhenBuilt(std::function<void()> work) { deferred_.push_back(std::move(work)); }
    void AddError(const std::string& text);

    std::string file_;
    std::string bytes_;
    std::vector<Templates::Problem>& problems_;
    pugi::xml_node element_;  // the element that is being read; errors name its line
    std::string mood_;
    std::vector<std::pair<Component*, pugi::xml_node>> attached_;  // components made by this file, with their elements
    std::vector<std::function<void()>> deferred_;                  // work that needs the whole tree
};
