// All languages of the game, the present one marked. A press on another changes the whole game at once. It needs
// nothing of the page that shows it:
//     <LanguageList x="0" y="0"/>
#pragma once

#include "ui/common/SmallWidgets.h"

class LanguageList final : public Component {
public:
    FieldList<SelectLangItem> entries{this, "entries"};  // in the order of GameConst::LanguageTypeList
    void OnEnable() override;

private:
    static void OnChange(SelectLangItem* entry, bool on);
};
