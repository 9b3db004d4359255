// A list of all languages, with the current one marked. A click on another one changes the language of the whole game
// immediately. The page around it needs no code for that:
//     <LanguageList x="0" y="0"/>
#pragma once

#include "ui/common/SmallWidgets.h"

class LanguageList final : public Component {
public:
    FieldList<SelectLangItem> entries{this, "entries"};  // in the order of GameConst::LanguageTypeList
    void OnEnable() override;

private:
    static void OnEntryToggled(SelectLangItem* entry, bool on);
};
