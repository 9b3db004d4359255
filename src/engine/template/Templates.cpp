/*
 * Turns XML templates into node trees and keeps one prototype per name, from which instances are
 * copied. Make goes through LoadPrototype, which returns the cached tree or reads the file; if
 * that yields nothing and the class is registered, it builds a plain tree from the class's fields
 * instead. Names with such a substitute are remembered, so that a later request reads the file
 * once it exists. The caches are function-local statics; Forget empties them, and Check calls it
 * first so that everything is loaded anew.
 */
#include "engine/template/Templates.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/Resources.h"
#include "engine/template/Backdrop.h"
#include "engine/template/LocalText.h"
#include "engine/template/TemplateLoader.h"
#include "engine/template/Theme.h"

namespace {
// A value can be null, when a name had neither a readable file nor a registered class.
// LoadPrototype treats that like a missing entry and tries again.
std::map<std::string, Ref<Node>>& Prototypes() {
    static std::map<std::string, Ref<Node>> prototypes;
    return prototypes;
}
// Classes whose file is missing or cannot be read. They get a plain template until it can.
std::set<std::string>& NamesWithPlainTemplate() {
    static std::set<std::string> names;
    return names;
}
std::vector<std::string>& TemplateNames() {
    static std::vector<std::string> names;
    return names;
}

// Panels is searched first, so a panel hides a widget of the same name. Empty when neither folder
// has the file.
std::string FileOf(const std::string& name) {
    const std::string panel = Resources::Find("Panels/" + name, ResourceKind::Template);
    return panel.empty() ? Resources::Find("Widgets/" + name, ResourceKind::Template) : panel;
}

// The XML of a widget for this field in a plain template. Empty when no widget of the expected class can be made.
std::string PlainWidgetXml(const FieldBase& field) {
    const std::string expectedClass(field.ExpectedClass()), name(field.Name());
    const std::string fieldAttribute = " field='" + name + "'", text = " text='" + name + "'";
    if (expectedClass == "Text") return "<Text style='body onTurf wrap'" + fieldAttribute + text + "/>";
    if (expectedClass == "Button") return "<Button style='plain' height='80'" + fieldAttribute + text + "/>";
    if (expectedClass == "InputField") {
        return "<InputField sprite='ui/round12' height='64'" + fieldAttribute +
               "><Text style='body' inset='20 4 20 4'/></InputField>";
    }
    if (expectedClass == "List") {  // its rows are unknown: show three fixed ones
        const std::string row = "<Text style='body' height='64' text='...'/>";
        return "<List color='paper' height='192'" + fieldAttribute + "><Column inset='20 0 20 0'>" + row + row + row +
               "</Column></List>";
    }
    // Must come before the fallback below: a class with a template of its own is nested by its tag
    // and brings its own look, so it gets only the field name.
    if (Templates::Has(expectedClass)) return "<" + expectedClass + fieldAttribute + "/>";
    const bool acceptsAnyWidget = expectedClass == "Node" || expectedClass == "RectTransform";
    if (!acceptsAnyWidget && !Classes::Has(expectedClass)) return "";
    return "<" + (acceptsAnyWidget ? "Image" : expectedClass) + " color='paper-alt' height='64' label='body'" +
           fieldAttribute + text + "/>";
}

// A plain template for a class whose file is missing or damaged: its name, and a labelled widget for each field.
Node* MakePlainTemplate(const std::string& name) {
    std::string text =
        "<Panel mood='turf'><ScrollView inset='24 24 24 0'><Column left='0' right='0' top='0' height='100' "
        "pivot='0.5 1' gap='12' fitHeight='true'><Text style='name onTurf' text='" +
        name + "'/>";
    // Made to enumerate the fields. The pointer is used unchecked, so the class must be
    // registered; LoadPrototype tests that with Classes::Has.
    const auto component = Classes::Make(name);
    for (const FieldBase* field : component->Fields()) {
        const std::string widget = field->GetKind() == FieldBase::Kind::Value ? "" : PlainWidgetXml(*field);
        if (widget.empty()) continue;
        // Each widget gets a parent of its own, because some screens hide a widget's parent.
        text += "<Column gap='4'><Text style='small' color='gold' text='" + std::string(field->Name()) + "'/>" + widget;
        // A list field ends up with three widgets of the same field name: the one added above and
        // two more.
        if (field->GetKind() == FieldBase::Kind::List) text += widget + widget;
        text += "</Column>";
    }
    // Problems in the generated XML are dropped here and do not reach the caller's list.
    std::vector<Templates::Problem> ignoredProblems;
    return TemplateLoader("plain template", ignoredProblems).Parse(name, text + "</Column></ScrollView></Panel>");
}

// The returned tree belongs to the cache. Copy it instead of keeping the pointer, because Forget
// or a repeated read destroys it. Null means that neither a file nor a class gave a tree.
Node* LoadPrototype(const std::string& name, std::vector<Templates::Problem>& problems) {
    if (const auto found = Prototypes().find(name); found != Prototypes().end() && found->second) {
        // A plain substitute is replaced as soon as a file exists. If that file is damaged, the
        // name is marked again below, so each request reads it again.
        if (!Templates::ShouldReadAgain(name)) return found->second.Get();
        found->second->Destroy();
    }
    const std::string file = FileOf(name);
    static std::set<std::string> loading;
    // Guards against endless recursion. If loading A leads to B and B back to A, the set holds A
    // and B, the second insert of A fails, and the inner request returns null while the outer one
    // continues.
    if (!loading.insert(name).second) {
        problems.push_back({file, 1, "contains itself"});
        return nullptr;
    }
    Node* prototype = file.empty() ? nullptr : TemplateLoader(file, problems).Load(name);
    // Cleared before the outcome is known: a successful read leaves the name unmarked, and a
    // failed one marks it again below.
    NamesWithPlainTemplate().erase(name);
    if (!prototype && Classes::Has(name)) {
        // Only a missing file is logged here; for a file that exists, the loader was given
        // `problems`.
        if (file.empty()) Log::Warning("No template is drawn for " + name + " yet; it gets a plain one.");
        NamesWithPlainTemplate().insert(name);
        prototype = MakePlainTemplate(name);
    }
    loading.erase(name);
    // Also overwrites the entry of a plain substitute that was destroyed above.
    Prototypes()[name] = prototype;
    return prototype;
}
}  // namespace

std::string Templates::Problem::ToText() const {
    return file.empty() ? text : file + ":" + std::to_string(line) + ": " + text;
}

// Registering a name twice has no effect.
void Templates::RegisterTemplateName(std::string_view name) {
    auto& names = TemplateNames();
    if (std::find(names.begin(), names.end(), name) == names.end()) names.emplace_back(name);
}

bool Templates::Has(const std::string& name) {
    const auto& names = TemplateNames();
    return std::find(names.begin(), names.end(), name) != names.end() || !FileOf(name).empty();
}

bool Templates::ShouldReadAgain(const std::string& name) {
    return NamesWithPlainTemplate().contains(name) && !FileOf(name).empty();
}

Node* Templates::Make(const std::string& name, Node* parent) {
    std::vector<Problem> problems;
    Node* instance = Make(name, parent, problems);
    for (const Problem& problem : problems) Log::Error(problem.ToText());
    return instance;
}

Node* Templates::Make(const std::string& name, Node* parent, std::vector<Problem>& problems) {
    const Node* prototype = LoadPrototype(name, problems);
    return prototype ? prototype->Copy(parent) : nullptr;
}

Node* Templates::MakeFromText(const std::string& text, Node* parent) {
    std::vector<Problem> problems;
    // The tree is not cached: it is parsed, copied and destroyed on every call, so Make suits
    // templates that are needed often.
    Node* prototype = TemplateLoader("template in code", problems).Parse("Node", text);
    for (const Problem& problem : problems) Log::Error(problem.ToText());
    if (!prototype) return nullptr;
    Node* instance = prototype->Copy(parent);
    prototype->Destroy();
    return instance;
}

void Templates::Forget(const std::string& name) {
    const auto found = Prototypes().find(name);
    if (found == Prototypes().end()) return;
    if (found->second) found->second->Destroy();
    Prototypes().erase(found);
}

// Instances made earlier are copies and are not touched. The theme goes too, so references from
// Theme::Get must not be kept across this call.
void Templates::Forget() {
    for (auto& [name, prototype] : Prototypes()) {
        if (prototype) prototype->Destroy();
    }
    Prototypes().clear();
    NamesWithPlainTemplate().clear();
    Theme::Forget();
}

Templates::Report Templates::Check() {
    Forget();
    Report report;
    for (const std::string& error : Theme::Get().Errors()) report.problems.push_back({"", 0, error});
    // The set merges registered names with those found in the folders, so a name that occurs in
    // several places is loaded and counted once.
    std::set<std::string> names(TemplateNames().begin(), TemplateNames().end());
    for (const char* folder : {"Panels", "Widgets"}) {
        for (const std::string& name : Resources::List(folder, ResourceKind::Template)) names.insert(name);
    }
    for (const std::string& name : names) {
        if (FileOf(name).empty()) {
            report.classesWithoutFile.push_back(name);
        } else {
            ++report.files;
        }
        // Also runs for names without a file, so that their plain templates are built as well. The
        // prototypes stay cached after the check.
        LoadPrototype(name, report.problems);
    }
    return report;
}

// Until the program assigns a function, each key is returned as its own text.
std::function<std::string(const std::string&)>& Templates::TranslateCallback() {
    static std::function<std::string(const std::string&)> translate = [](const std::string& key) { return key; };
    return translate;
}

Signal<void()>& Templates::OnLanguageChanged() {
    static Signal<void()> signal;
    return signal;
}

// Uses Classes::Add instead of Templates::Add, so these names are not registered as templates and
// Check does not list them as classes without a file.
void RegisterTemplateClasses() {
    Classes::Add<Backdrop>();
    Classes::Add<LocalText>();
    Classes::Add<NoLocalText>();
    Classes::Add<UpperLocalText>();
}
