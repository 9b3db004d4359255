// Portraits and countries to choose from. A choice is shown everywhere immediately, then sent to the server.
#pragma once

#include "core/ActionEvent.h"
#include "data/conf/ConfEnumTypes.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "ui/framework/MyItemOSABase.h"

// Supplies the row and list types for two pickers, one of portrait ids and one of country codes.
// Each list type pairs a row class with its data struct; LGSettingUI builds the shared items and
// passes them to the list, and a row receives its item through SetData.
struct LGSettingAvartaItemData {
    std::string AvatarId;
};
struct LGSettingCountryItemData {
    ConfCountryEnum CountryCode;
};

class LGSettingAvartaItem final : public MyOSAItemBase<LGSettingAvartaItemData> {
public:
    Field<Image> head{this, "head"}, selectedImg{this, "selectedImg"};
    Field<Button> lGSettingAvartaItem{this, "lGSettingAvartaItem"};

    void SetData(int index, LGSettingAvartaItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    // Separate from SetData, so the selection mark can be updated without new row data.
    void RefreshSelect();
    void OnClick();
    std::string avatarId_;
    ScopedListeners listeners_;
};

class LGSettingCountryItem final : public MyOSAItemBase<LGSettingCountryItemData> {
public:
    Field<Image> countryImage{this, "countryImage"}, selectedImg{this, "selectedImg"};
    Field<Button> lGSettingCountryItem{this, "lGSettingCountryItem"};

    void SetData(int index, LGSettingCountryItemData& data) override;
    void OnEnable() override;
    void OnDisable() override { listeners_.Clear(); }

private:
    void RefreshSelect();
    void OnClick();
    // Value-initialised, so it can be read before the first SetData.
    ConfCountryEnum countryCode_{};
    // Emptied in OnDisable, so a disabled row no longer reacts to events.
    ScopedListeners listeners_;
};

class LGSettingAvartaOSA final : public MyItemOSABase<LGSettingAvartaItem, LGSettingAvartaItemData> {};
class LGSettingCountryOSA final : public MyItemOSABase<LGSettingCountryItem, LGSettingCountryItemData> {};
