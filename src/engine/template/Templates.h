// Screens, rows and cells from XML files: a tree of widgets with layout, style and field names.
//     Templates::Add<NoticeUI>();                            the class, once, at the start of the program
//     Node* notice = Templates::Make("NoticeUI", parent);    assets/Panels/NoticeUI.xml or assets/Widgets/NoticeUI.xml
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

void AddName(std::string_view name);
// Registers a class that lives on a template of its own name.
template <class T>
void Add() {
    Classes::Add<T>();
    AddName(TypeName<T>());
}

// A new instance, active; null when there is neither a file nor a class of this name. A class whose file is damaged
// gets its plain template, and the file is read anew at each request.
Node* Make(const std::string& name, Node* parent);
Node* Make(const std::string& name, Node* parent, std::vector<Problem>& problems);  // which are logged otherwise
// The same from a template written in code: MakeFromText("<Node><Text style='title' text='Hello'/></Node>", parent)
Node* MakeFromText(const std::string& text, Node* parent);
bool Has(const std::string& name);
bool Damaged(const std::string& name);  // when it was last made
void Forget(const std::string& name);   // after an instance that remains the only one: nothing is kept to copy from
void Forget();                          // files are read again; for tests and the check

struct Report {
    std::vector<Problem> problems;
    std::vector<std::string> undrawn;  // classes that still live on their plain template
    int files = 0;
};
// Loads every file and every class, and names all that is wrong in one run.
Report Check();

// Texts of keys. The program fills in the translation and raises the signal after a change of language.
std::function<std::string(const std::string& key)>& Translate();
Signal<void()>& OnLanguage();
}  // namespace Templates

void RegisterTemplateClasses();
