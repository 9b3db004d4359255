#include "engine/template/Templates.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Text.h"
#include "engine/template/Backdrop.h"
#include "engine/template/Loader.h"
#include "engine/template/LocalText.h"
#include "engine/template/Theme.h"

namespace {
std::map<std::string, Ref<Node>>& Prototypes() {
    static std::map<std::string, Ref<Node>> prototypes;
    return prototypes;
}
std::vector<std::string>& TemplateNames() {
    static std::vector<std::string> names;
    return names;
}

std::string FileOf(const std::string& name) {
    const std::string panel = Resources::Find("Panels/" + name, ResourceKind::Template);
    return panel.empty() ? Resources::Find("Widgets/" + name, ResourceKind::Template) : panel;
}

Text* AddText(Node* parent, const std::string& text, float size, const char* color) {
    auto* shown = RectTransform::Create("Text", parent)->GetNode()->Add<Text>();
    shown->text = text;
    shown->size = size;
    shown->color = ThemeColor(color);
    shown->fit = TextFit::Wrap;
    return shown;
}

Node* SampleRow(Node* list) {
    RectTransform* row = RectTransform::Create("Row", list, {600, 64});
    AddText(row->GetNode(), "...", 26, "ink");
    row->GetNode()->SetActive(false);
    return row->GetNode();
}

// The plain template of a class that is not drawn yet: its name, and a labelled widget for each field.
Node* MakePlain(const std::string& name) {
    Node* root = Node::CreateHeld(name, nullptr);
    RectTransform::Of(root)->Stretch({});
    auto made = Classes::Make(name);
    const Component* component = made.get();
    auto* backdrop = RectTransform::Create("Backdrop", root)->GetNode()->Add<Backdrop>();
    backdrop->color = ThemeColor("turf");
    backdrop->stripe = ThemeColor("turf-light");
    RectTransform* view = RectTransform::Create("View", root);
    view->Stretch({24, 24, 24, 24});
    view->GetNode()->Add<ScrollView>();
    RectTransform* column = RectTransform::Create("Column", view->GetNode());
    column->SetAnchors({0, 1}, {1, 1});
    column->SetPivot({0.5f, 1});
    column->SetSizeDelta({0, 0});
    auto* layout = column->GetNode()->Add<Column>();
    layout->gap = 12;
    layout->fitHeight = true;
    layout->across = Align::Stretch;
    AddText(column->GetNode(), name, 38, "paper");
    for (FieldBase* field : component->Fields()) {
        if (field->GetKind() == FieldBase::Kind::Value) continue;
        AddText(column->GetNode(), std::string(field->Name()), 22, "gold");
        RectTransform* widget = RectTransform::Create(std::string(field->Name()), column->GetNode(), {600, 64});
        Node* node = widget->GetNode();
        const std::string wanted(field->WantedClass());
        node->GetOrAdd<LayoutItem>()->height = wanted == "List" ? 216 : 64;
        if (wanted == "Text") {
            node->Add<Text>()->text = std::string(field->Name());
            node->Get<Text>()->color = ThemeColor("paper");
        } else {
            if (wanted != "Image" && wanted != "Node" && wanted != "RectTransform" && Classes::Has(wanted)) {
                node->Attach(Classes::Make(wanted));
            }
            if (!node->Get<Graphic>()) node->Add<Image>()->color = ThemeColor("paper-alt");
            if (auto* list = node->Get<List>()) list->AddRowTemplate(SampleRow(node));
            AddText(node, std::string(field->Name()), 26, "ink")->takesTouches = false;
        }
        field->Bind(node);
    }
    root->Attach(std::move(made));
    return root;
}

Node* Load(const std::string& name, std::vector<Templates::Problem>& problems) {
    if (const auto found = Prototypes().find(name); found != Prototypes().end() && found->second)
        return found->second.Get();
    const std::string file = FileOf(name);
    static std::set<std::string> loading;
    if (!loading.insert(name).second) {
        problems.push_back({file, 1, "contains itself"});
        return nullptr;
    }
    Node* prototype = file.empty() ? nullptr : Loader(file, problems).Load(name);
    loading.erase(name);
    if (file.empty() && Classes::Has(name)) {
        Log::Warning("No template is drawn for " + name + " yet; it gets a plain one.");
        prototype = MakePlain(name);
    }
    Prototypes()[name] = prototype;  // a damaged one is read again at the next request
    return prototype;
}
}  // namespace

std::string Templates::Problem::ToText() const { return file + ":" + std::to_string(line) + ": " + text; }

void Templates::AddName(std::string_view name) {
    auto& names = TemplateNames();
    if (std::find(names.begin(), names.end(), name) == names.end()) names.emplace_back(name);
}

bool Templates::Has(const std::string& name) {
    const auto& names = TemplateNames();
    return std::find(names.begin(), names.end(), name) != names.end() || !FileOf(name).empty();
}

Node* Templates::Make(const std::string& name, Node* parent) {
    std::vector<Problem> problems;
    Node* made = Make(name, parent, problems);
    for (const Problem& problem : problems) Log::Error(problem.ToText());
    return made;
}

Node* Templates::Make(const std::string& name, Node* parent, std::vector<Problem>& problems) {
    const Node* prototype = Load(name, problems);
    return prototype ? prototype->Copy(parent) : nullptr;
}

Node* Templates::MakeFromText(const std::string& text, Node* parent) {
    std::vector<Problem> problems;
    Node* prototype = Loader("template in code", problems).Parse("Node", text);
    for (const Problem& problem : problems) Log::Error(problem.ToText());
    if (!prototype) return nullptr;
    Node* made = prototype->Copy(parent);
    prototype->Destroy();
    return made;
}

void Templates::Forget() {
    for (auto& [name, prototype] : Prototypes()) {
        if (prototype) prototype->Destroy();
    }
    Prototypes().clear();
    Theme::Forget();
}

Templates::Report Templates::Check() {
    Forget();
    Report report;
    for (const std::string& fault : Theme::Get().Faults()) report.problems.push_back({"Theme.xml", 0, fault});
    std::set<std::string> names(TemplateNames().begin(), TemplateNames().end());
    for (const char* folder : {"Panels", "Widgets"}) {
        for (const std::string& name : Resources::List(folder, ResourceKind::Template)) names.insert(name);
    }
    for (const std::string& name : names) {
        if (FileOf(name).empty()) {
            report.undrawn.push_back(name);
        } else {
            ++report.files;
        }
        Load(name, report.problems);
    }
    return report;
}

std::function<std::string(const std::string&)>& Templates::Translate() {
    static std::function<std::string(const std::string&)> translate = [](const std::string& key) { return key; };
    return translate;
}

Signal<void()>& Templates::OnLanguage() {
    static Signal<void()> signal;
    return signal;
}

void RegisterTemplateClasses() {
    Classes::Add<Backdrop>();
    Classes::Add<LocalText>();
    Classes::Add<NoLocalText>();
    Classes::Add<UpperLocalText>();
}
