// Builds the tree of one template file; Templates keeps the result and copies it.
#pragma once

#include <pugixml.hpp>

#include "engine/canvas/RectTransform.h"
#include "engine/template/Templates.h"
#include "engine/template/Theme.h"

class Loader {
public:
    // `problems` gets everything that is wrong; the rest is built all the same.
    Loader(std::string file, std::vector<Templates::Problem>& problems) : file_(std::move(file)), problems_(problems) {}

    // A held tree, or null when the file is no XML at all.
    Node* Load(const std::string& className);
    Node* Parse(const std::string& className, std::string text);

private:
    struct Settings {  // of one element: its styles first, then its own words
        Theme::Attributes values;
        const std::string* Find(std::string_view name) const;
        std::string Take(std::string_view name);  // blank when missing
    };

    Node* Build(const pugi::xml_node& element, Node* parent);
    Component* Attach(Node* node, const std::string& name);
    void Children(const pugi::xml_node& element, Node* node);
    void AddComponent(const pugi::xml_node& element, Node* node);
    Settings Collect(const pugi::xml_node& element);
    void AddStyle(const std::string& names, Theme::Attributes& values);
    void MakeWidget(const pugi::xml_node& element, Node* node, Settings& settings);
    void AddLabel(Node* node, Settings& settings);
    void AddRows(Node* node, const std::string& names);
    void Place(Node* node, Settings& settings);
    void Apply(Node* node, const std::string& name, const std::string& value);
    void Set(FieldBase& field, const std::string& value);
    void Point(FieldBase& field, Node* node, const std::string& path);
    void Bind(Node* node, const std::string& field, Node* from);  // the nearest class from there upwards
    void Later(std::function<void()> work) { later_.push_back(std::move(work)); }
    void Fault(const std::string& text);

    std::string file_;
    std::string bytes_;
    std::vector<Templates::Problem>& problems_;
    pugi::xml_node element_;  // that is being read, for the line of a fault
    std::string mood_;
    std::vector<std::pair<Component*, pugi::xml_node>> attached_;  // by this file, and where
    std::vector<std::function<void()>> later_;                     // what needs the whole tree
};
