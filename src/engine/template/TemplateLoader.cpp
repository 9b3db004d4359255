/*
 * Turns the XML of one template into a tree of nodes with their components. Parse makes the root,
 * then BuildChildren and Build walk the elements depth first. For an element, CollectSettings
 * gathers the attributes, MakeWidget and PlaceInParent take out those they understand, and
 * ApplyAttribute sets component fields from what is left, so the order of these steps matters.
 * Paths to other nodes wait in deferred_ until the tree is complete. Errors are collected with the
 * line of element_, which must therefore follow the element in hand.
 */
#include "engine/template/TemplateLoader.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Files.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Group.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/List.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/Toggle.h"
#include "engine/canvas/XmlFile.h"
#include "engine/template/Backdrop.h"
#include "engine/template/LocalText.h"

namespace {
std::vector<std::string> SplitWords(const std::string& text) {
    std::istringstream stream(text);
    std::vector<std::string> words;
    for (std::string word; stream >> word;) words.push_back(word);
    return words;
}

std::optional<float> ParseNumber(const std::string& text) {
    float value = 0;
    if (!field::Read(std::string_view(text), value)) return std::nullopt;
    return value;
}
}  // namespace

const std::string* TemplateLoader::Settings::Find(std::string_view name) const {
    const auto found =
        std::find_if(values.begin(), values.end(), [&](const auto& entry) { return entry.first == name; });
    return found == values.end() ? nullptr : &found->second;
}

std::string TemplateLoader::Settings::Take(std::string_view name) {
    const std::string* const found = Find(name);
    if (!found) return {};
    // Copied first, because the erase destroys the string that found points to.
    std::string value = *found;
    std::erase_if(values, [&](const auto& entry) { return entry.first == name; });
    return value;
}

void TemplateLoader::AddError(const std::string& text) {
    problems_.push_back({file_, LineNumberAt(bytes_, element_.offset_debug()), text});
}

// A file that can't be read counts as empty text, which pugixml refuses, so this too ends in a
// problem and null.
Node* TemplateLoader::Load(const std::string& className) { return Parse(className, Files::Read(file_).value_or("")); }

// Use a loader for one parse: attached_ and deferred_ are not emptied here. They and element_
// refer to the document, which ends with this call, so whatever reads them has to run before the
// return.
Node* TemplateLoader::Parse(const std::string& className, std::string text) {
    bytes_ = std::move(text);
    pugi::xml_document document;
    if (const auto result = document.load_buffer(bytes_.data(), bytes_.size()); !result) {
        problems_.push_back({file_, LineNumberAt(bytes_, result.offset), result.description()});
        return nullptr;
    }
    element_ = document.document_element();
    // Set before the first colour is looked up, as FindColor picks a named colour by mood.
    mood_ = element_.attribute("mood").value();
    Node* root = Node::CreateInactiveUntilRelease(className, nullptr);
    RectTransform::Of(root);
    if (Classes::Has(className)) Attach(root, className);

    Settings settings = CollectSettings(element_);
    if (!settings.Take("mood").empty()) {
        auto* backdrop = RectTransform::Create("Backdrop", root)->GetNode()->Add<Backdrop>();
        backdrop->color = Theme::Get().FindColor("turf", mood_).value_or(Color{});
        backdrop->stripe = Theme::Get().FindColor("turf-light", mood_).value_or(Color{});
    }
    const std::string field = settings.Take("field");  // the class on the root may have a field for the root itself
    MakeWidget(element_, root, settings);
    // Comes after MakeWidget, since the field may want a component that is added there.
    if (!field.empty()) BindToNearestField(root, field, root);
    PlaceInParent(root, settings);
    for (auto& [name, value] : settings.values) ApplyAttribute(root, name, value);
    BuildChildren(element_, root);
    // Runs before the check below, which would otherwise report fields that these jobs bind. A job
    // must not call RunWhenBuilt, as that would grow deferred_ during the loop.
    for (const auto& work : deferred_) work();

    // Covers the components that went through Attach in this loader; those inside a widget from
    // Templates::Make are not in the list. Plain values and optional fields may stay unset.
    for (const auto& [component, place] : attached_) {
        for (const FieldBase* declaredField : component->Fields()) {
            if (declaredField->GetKind() == FieldBase::Kind::Value || declaredField->IsOptional() ||
                declaredField->IsBound())
                continue;
            element_ = place;
            AddError(std::string(component->ClassName()) + "." + std::string(declaredField->Name()) + " has no widget");
        }
    }
    return root;
}

// Callers check Classes::Has first. The raw pointer is noted before the move, because the node
// owns the component afterwards.
Component* TemplateLoader::Attach(Node* node, const std::string& name) {
    auto component = Classes::Make(name);
    attached_.emplace_back(component.get(), element_);
    node->Attach(std::move(component));
    return attached_.back().first;
}

void TemplateLoader::BuildChildren(const pugi::xml_node& element, Node* node) {
    for (const auto& child : element.children()) {
        if (child.type() != pugi::node_element) continue;
        element_ = child;
        if (std::string_view(child.name()) == "Component") {
            AddComponent(child, node);
        } else {
            Build(child, node);
        }
    }
}

// The old entry is erased and the new one appended, so a name occurs once and the later style
// wins: if style is "big red" and both set a color, that of red counts. An unknown style is
// reported and the others still apply.
void TemplateLoader::AddStyle(const std::string& styleNames, Theme::Attributes& attributes) {
    for (const std::string& name : SplitWords(styleNames)) {
        const auto* style = Theme::Get().FindStyle(name);
        if (!style) {
            AddError("unknown style " + name);
            continue;
        }
        for (const auto& entry : *style) {
            std::erase_if(attributes, [&](const auto& old) { return old.first == entry.first; });
            attributes.push_back(entry);
        }
    }
}

TemplateLoader::Settings TemplateLoader::CollectSettings(const pugi::xml_node& element) {
    Settings settings;
    AddStyle(element.attribute("style").value(), settings.values);
    for (const auto& attribute : element.attributes()) {
        const std::string name = attribute.name();
        if (name == "style") continue;
        std::erase_if(settings.values, [&](const auto& old) { return old.first == name; });
        settings.values.emplace_back(name, attribute.value());
    }
    return settings;
}

// Makes the node, places it, sets its fields, builds its children and at last binds it to fields
// further up. When null is returned, the children of the element are left out too.
Node* TemplateLoader::Build(const pugi::xml_node& element, Node* parent) {
    const std::string kind = element.name();
    Settings settings = CollectSettings(element);
    const std::string name = settings.Take("name"), field = settings.Take("field");
    Node* node = nullptr;
    if (Templates::Has(kind)) {
        // MakeWidget is not run for such a widget, so an attribute like text or sprite must be a
        // field of the components that its own template put on the node.
        node = Templates::Make(kind, parent, problems_);  // a widget with a template of its own
        if (!node) {
            AddError("no template for " + kind);
            return nullptr;
        }
        node->SetName(kind);
    } else {
        node = RectTransform::Create(kind, parent)->GetNode();
        MakeWidget(element, node, settings);
    }
    // With the fields "ok confirm" and no name, the node is called ok and serves both fields
    // below.
    if (!name.empty() || !field.empty()) node->SetName(name.empty() ? SplitWords(field).front() : name);
    if (settings.Take("active") == "false") node->SetActive(false);
    PlaceInParent(node, settings);
    for (auto& [key, value] : settings.values) ApplyAttribute(node, key, value);
    BuildChildren(element, node);
    // The children have moved element_ on, but errors from the binding belong to this element.
    // Binding waits until now because a field may want a class that a Component child adds.
    element_ = element;
    for (const std::string& fieldName : SplitWords(field))
        BindToNearestField(node, fieldName, parent);  // one element may serve several fields
    return node;
}

// Adds the components that an element needs: its own class, a picture, a label, rows, its alpha.
void TemplateLoader::MakeWidget(const pugi::xml_node& element, Node* node, Settings& settings) {
    const std::string kind = element.name();
    // The root element's parent is the document, which has no parent itself.
    const bool isRoot = !element.parent().parent();
    const bool isButton = kind == "Button", isToggle = kind == "Toggle";
    const bool hasPicture = settings.Find("sprite") || (settings.Find("color") && kind != "Text");
    if (Classes::Has(kind)) {
        if (kind != node->Name() || !isRoot) Attach(node, kind);  // the root has its own class already
    } else if (!isRoot && kind != "Node") {
        return AddError("unknown element " + kind);
    }
    if ((hasPicture || isButton || isToggle) && !node->Get<Graphic>()) {
        auto* image = node->Add<Image>();
        image->drawn = hasPicture;  // without a picture it only catches touches
    }
    const std::string sprite = settings.Take("sprite");
    if (!sprite.empty()) {
        // Applied now and not with the remaining attributes, so that the sprite's size is set
        // before PlaceInParent, which may replace it.
        ApplyAttribute(node, "sprite", sprite);
        // In a layout, a picture without a size of its own has that of its sprite.
        auto* image = node->Get<Image>();
        if (image && image->sprite.Get()) {
            RectTransform::Of(node)->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
            RectTransform::Of(node)->SetSizeDelta(image->sprite.Get()->size);
        }
    }
    // Text and InputField keep their text for ApplyAttribute and their key for the next line. For
    // other elements AddLabel takes both, so the LocalText goes to the label and not to this node.
    if (kind != "Text" && kind != "InputField" && (settings.Find("key") || settings.Find("text")))
        AddLabel(node, settings);
    if (const std::string key = settings.Take("key"); !key.empty()) node->GetOrAdd<LocalText>()->i18nKeyStr = key;
    if (const std::string rows = settings.Take("row"); !rows.empty()) AddRowTemplates(node, rows);
    if (const std::string alpha = settings.Take("alpha"); !alpha.empty()) {
        Group::Of(node)->alpha = ParseNumber(alpha).value_or(1);
    }
}

// Adds the text of a button, picture or other widget: a child "Label" in the style that the attribute `label` names.
void TemplateLoader::AddLabel(Node* node, Settings& settings) {
    const std::string style = settings.Take("label"), key = settings.Take("key"), text = settings.Take("text");
    RectTransform* rect = RectTransform::Create("Label", node);
    // If a button sinks when pressed, an edge is visible below its face. The edge is 2 units higher than `sink`, and
    // the label stays above it.
    const std::string* sink = settings.Find("sink");
    // The setting sink is found but not taken, so the widget still gets it as a field. A sink of 6
    // makes an edge of 8 and a bottom inset of 12; without one the inset is 4.
    const float edge = sink ? ParseNumber(*sink).value_or(0) + 2 : 0;
    rect->Stretch({12, 4, 12, 4 + edge});
    auto* label = rect->GetNode()->Add<Text>();
    label->takesTouches = false;
    label->align = Align::Middle;
    Theme::Attributes values;
    // Entries of this style go straight to fields of the label's components. Words such as box or
    // key are not interpreted here.
    AddStyle(style.empty() ? "label" : style, values);
    for (const auto& [name, value] : values) ApplyAttribute(rect->GetNode(), name, value);
    if (!text.empty()) label->text = text;
    if (!key.empty()) rect->GetNode()->Add<LocalText>()->i18nKeyStr = key;
}

void TemplateLoader::AddRowTemplates(Node* node, const std::string& names) {
    auto* list = node->Get<List>();
    if (!list) return AddError("only a list has rows");
    for (const std::string& name : SplitWords(names)) {
        Node* row = Templates::Make(name, node, problems_);
        if (!row) {
            AddError("no template for the row " + name);
            continue;
        }
        row->SetActive(false);
        list->AddRowTemplate(row);
    }
}

// Sets fields of the new component alone, where ApplyAttribute sets them on each component of the
// node that has the name. Styles are not resolved here: style is looked up like any other field.
void TemplateLoader::AddComponent(const pugi::xml_node& element, Node* node) {
    const std::string name = element.attribute("class").value();
    if (!Classes::Has(name)) return AddError("unknown class " + name);
    Component* const component = Attach(node, name);
    for (const auto& attribute : element.attributes()) {
        const std::string key = attribute.name(), value = attribute.value();
        if (key == "class") continue;
        if (key == "field") {  // a field of the node's own class, or of one above it
            // The value is one field name here, while Build splits its own into several.
            BindToNearestField(node, value, node);
            continue;
        }
        FieldBase* field = component->FindField(key);
        if (!field) {
            AddError(name + " has no field " + key);
        } else if (field->GetKind() == FieldBase::Kind::Value) {
            SetValue(*field, value);
        } else {
            BindToNodes(*field, node, value);
        }
    }
}

// Sets a field to another node, by its path from `start`. That node may come later in the file. For a list of nodes,
// `paths` are separated by spaces.
void TemplateLoader::BindToNodes(FieldBase& field, Node* start, const std::string& paths) {
    // The job runs after the walk, so it keeps its own copy of the element for error lines. The
    // field is held by reference: its component must stay alive until then.
    RunWhenBuilt([this, &field, start, paths, here = element_] {
        element_ = here;
        for (const std::string& path : SplitWords(paths)) {
            Node* target = start;
            // The path ../title goes to the parent and looks up title from there; a single dot is
            // the start node itself. A step that finds nothing ends the loop with a null target.
            for (std::istringstream names(path); target && !names.eof();) {
                std::string name;
                std::getline(names, name, '/');
                target = name == ".." ? target->Parent() : name == "." ? target : target->Find(name);
            }
            if (!target || !field.Bind(target)) AddError("nothing fitting at " + path);
        }
    });
}

// Places the node in its parent. All numbers are units:
//     box="left top width height"; a negative left or top is measured from the parent's right or bottom edge
//     inset="left top right bottom", or one by one: left, top, right, bottom, width, height
//     x, y: from the parent's middle to that of the node, y down
// Without a width the node reaches from `left` to `right`, each 0 if not given; the same goes for the height. But a
// widget with a template of its own keeps its size from there. In a layout, width, height and grow are for the layout;
// with `box` or `inset`, the layout ignores the node.
void TemplateLoader::PlaceInParent(Node* node, Settings& settings) {
    RectTransform* rect = RectTransform::Of(node);
    if (const std::string pivot = settings.Take("pivot"); !pivot.empty()) {
        Vec2 value{0.5f, 0.5f};
        if (!field::Read(std::string_view(pivot), value)) AddError("no pivot: " + pivot);
        rect->SetPivot(value);
    }
    // Gives nothing for a missing number and for an unreadable one, but reports the second. The
    // setting is taken in both cases, so ApplyAttribute doesn't complain about it again.
    const auto takeNumber = [&](const char* name) {
        const std::string text = settings.Take(name);
        if (text.empty()) return std::optional<float>();
        const auto value = ParseNumber(text);
        if (!value) AddError(std::string("no number: ") + name + "=" + text);
        return value;
    };
    // The parent must have its Layout by now. One that a Component element adds counts for the
    // elements after it, not for those before.
    const bool inLayout = node->Parent() && node->Parent()->Get<Layout>();
    const bool isLaidOut = inLayout && !settings.Find("box") && !settings.Find("inset");
    if (inLayout && !isLaidOut) node->GetOrAdd<LayoutItem>()->ignored = true;
    std::optional<float> left = takeNumber("left"), top = takeNumber("top"), right = takeNumber("right"),
                         bottom = takeNumber("bottom");
    std::optional<float> width = takeNumber("width"), height = takeNumber("height"), x = takeNumber("x"),
                         y = takeNumber("y");
    if (const std::string text = settings.Take("inset"); !text.empty()) {
        Insets insets;
        if (!field::Read(std::string_view(text), insets)) AddError("no insets: " + text);
        left = insets.left, top = insets.top, right = insets.right, bottom = insets.bottom;
    }
    if (const std::string text = settings.Take("box"); !text.empty()) {
        const auto words = SplitWords(text);
        std::vector<std::optional<float>> numbers;
        for (const auto& word : words) numbers.push_back(ParseNumber(word));
        if (numbers.size() != 4 || std::count(numbers.begin(), numbers.end(), std::nullopt))
            return AddError("no box: " + text);
        width = numbers[2], height = numbers[3];
        // With the box "-120 10 100 40" the left edge is 120 units before the parent's right edge.
        // At a width of 100 the node ends 20 before it, so right becomes 20. Zero is measured from
        // the left.
        if (*numbers[0] < 0)
            right = -*numbers[0] - *width;
        else
            left = numbers[0];
        if (*numbers[1] < 0)
            bottom = -*numbers[1] - *height;
        else
            top = numbers[1];
    }
    if (isLaidOut) {
        const auto grow = takeNumber("grow");
        if (width || height || grow) {
            auto* item = node->GetOrAdd<LayoutItem>();
            if (width) item->width = *width;
            if (height) item->height = *height;
            if (grow) item->grow = *grow;
        }
        if (width) rect->SetWidth(*width);
        if (height) rect->SetHeight(*height);
    } else {
        // Relies on element_ still being this node's element, so placing has to come before
        // BuildChildren. The size is kept where the template's two anchors coincide: a widget 200
        // wide with a left of 10 then reaches from 10 to 210. Where they differ, it is stretched.
        if (Templates::Has(element_.name())) {
            const Vec2 min = rect->AnchorMin(), max = rect->AnchorMax();
            if (!width && !(left && right) && min.x == max.x) width = rect->Width();
            if (!height && !(top && bottom) && min.y == max.y) height = rect->Height();
        }
        struct Axis {
            float anchorMin, anchorMax, offsetMin, offsetMax;
        };
        // `low` is the left or bottom side, `high` the right or top one.
        const auto axis = [](std::optional<float> low, std::optional<float> high, std::optional<float> size,
                             std::optional<float> middle) -> Axis {
            // Anchors are fractions of the parent, offsets are units from them. In a parent 300
            // wide, a left of 10 and a right of 20 without a width reach from 10 to 280.
            if (!size) return {0, 1, low.value_or(0), -high.value_or(0)};
            if (low && !high) return {0, 0, *low, *low + *size};
            if (high && !low) return {1, 1, -*high - *size, -*high};
            // Reached with neither side or with both, where the size outweighs the sides. An x of
            // 30 and a width of 100 reach from -20 to 80 around the parent's middle.
            const float from = middle.value_or(0) - *size / 2;
            return {0.5f, 0.5f, from, from + *size};
        };
        const Axis horizontal = axis(left, right, width, x);
        // Offsets grow upwards, so bottom is the low side and y changes its sign: a y of 10 with a
        // height of 40 reaches from -30 to 10.
        const Axis vertical = axis(bottom, top, height, y ? std::optional(-*y) : y);
        rect->SetAnchors({horizontal.anchorMin, vertical.anchorMin}, {horizontal.anchorMax, vertical.anchorMax});
        rect->SetBottomLeftOffset({horizontal.offsetMin, vertical.offsetMin});
        rect->SetTopRightOffset({horizontal.offsetMax, vertical.offsetMax});
    }
    if (const auto rotation = takeNumber("turn")) rect->SetRotation(*rotation);
    if (const std::string text = settings.Take("scale"); !text.empty()) {
        Vec2 scale{1, 1};
        // Not read through takeNumber, which would report a pair of factors as an error; a pair is
        // tried as a Vec2 below.
        const auto factor = ParseNumber(text);
        if (factor)
            scale = {*factor, *factor};
        else if (!field::Read(std::string_view(text), scale))
            AddError("no scale: " + text);
        rect->SetScale({scale.x, scale.y, 1});
    }
}

// Any other attribute sets the field of that name on the node's components, either to a value or to the node at a path.
void TemplateLoader::ApplyAttribute(Node* node, const std::string& name, const std::string& value) {
    // Still among the settings when the element has neither text nor key, because AddLabel didn't
    // run to take it. That is no error.
    if (name == "label") return;
    bool found = false;
    for (Component* component : node->Components()) {
        FieldBase* field = component->FindField(name);
        if (!field) continue;
        field->GetKind() == FieldBase::Kind::Value ? SetValue(*field, value) : BindToNodes(*field, node, value);
        found = true;
    }
    if (!found) AddError(std::string(element_.name()) + " has no setting " + name);
}

void TemplateLoader::SetValue(FieldBase& field, const std::string& value) {
    auto* const color = dynamic_cast<Value<Color>*>(&field);
    // A text that begins with # goes to the field's own Parse; any other is taken as the name of a
    // theme colour.
    if (color && !value.starts_with('#')) {
        const auto named = Theme::Get().FindColor(value, mood_);
        if (!named) return AddError("unknown colour " + value);
        *color = *named;
        return;
    }
    if (!field.Parse(value)) {
        AddError((field.ExpectedClass().find("Sprite") != std::string_view::npos ? "unknown sprite " : "can't read ") +
                 std::string(field.Name()) + "=" + value);
    }
}

// Climbs from searchFrom to the root. The first component with a field of this name that is not a
// plain value ends the search, even if the binding fails.
void TemplateLoader::BindToNearestField(Node* node, const std::string& fieldName, Node* searchFrom) {
    std::string root;
    for (Node* above = searchFrom; above; above = above->Parent()) {
        root = above->Name();
        for (Component* component : above->Components()) {
            FieldBase* field = component->FindField(fieldName);
            if (!field || field->GetKind() == FieldBase::Kind::Value) continue;
            // The first widget keeps the field. Fields of a kind other than Single may be bound
            // again.
            if (field->GetKind() == FieldBase::Kind::Single && field->IsBound()) {
                return AddError("two widgets for " + std::string(component->ClassName()) + "." + fieldName);
            }
            if (!field->Bind(node)) {
                AddError(std::string(component->ClassName()) + "." + fieldName + " wants a " +
                         std::string(field->ExpectedClass()));
            }
            return;
        }
    }
    // The variable root now holds the name of the topmost node. Parse names that node after the
    // template's class, so an unknown name points to a class that was not registered.
    const bool known = Classes::Has(root);
    AddError("no class above knows the field " + fieldName +
             (known ? "" : ": there is no Templates::Add<" + root + ">()"));
}
