// Screens, rows and cells from XML files: a tree of widgets with layout, style and field names.
//     Templates::Add<PracticeUI>();                          the class, once, at the start of the program
//     Node* page = Templates::Make("PracticeUI", parent);    from PracticeUI.xml in assets/Panels or assets/Widgets
// A file is read once and copied from then on. A class without a file gets a plain template made of its fields.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/scene/Classes.h"

namespace Templates {
struct Problem {
    std::string file;
    int line = 0;
    std::string text;
    std::string ToText() const;
};

void RegisterTemplateName(std::string_view name);
// Registers a class that has a template of the same name.
template <class T>
void Add() {
    Classes::Add<T>();
    RegisterTemplateName(TypeName<T>());
}

// Creates an active instance, or returns null without a readable file and a class of this name. A class without such a
// file gets a plain template, and each call looks for the file again. Problems are logged or added to `problems`.
Node* Make(const std::string& name, Node* parent);
Node* Make(const std::string& name, Node* parent, std::vector<Problem>& problems);
// Instantiates a template written in code: MakeFromText("<Node><Text style='title' text='Hello'/></Node>", parent)
Node* MakeFromText(const std::string& text, Node* parent);
bool Has(const std::string& name);              // whether it has a file, or was registered by Add
bool ShouldReadAgain(const std::string& name);  // whether its file was missing or damaged, and exists now
void Forget(const std::string& name);           // saves memory when no further instance is needed soon
void Forget();                                  // makes Make read all files again; for tests and Check

struct Report {
    std::vector<Problem> problems;
    std::vector<std::string> classesWithoutFile;  // classes without a file, which get a plain template
    int files = 0;
};
// Loads every file and every class, and names all that is wrong in one run.
Report Check();

// Returns the text of a key. The program sets this function and raises the signal after a change of language.
std::function<std::string(const std::string& key)>& TranslateCallback();
Signal<void()>& OnLanguageChanged();
}  // namespace Templates

void RegisterTemplateClasses();
