// The table of result pages (RoundController.h): when a page is shown, which data it gets, and which screen it is.
#pragma once

#include <string>

#include "career/flow/RoundController.h"

struct ResultPage {
    NextPopId id;
    bool (*applies)();  // called just before the page is due, as earlier pages may have changed the career
    // Null when the screen needs no data. If the function returns null, the page is skipped.
    ScreenPropertiesPtr (*makeViewData)() = nullptr;
    const char* screen = "";  // class name; empty: no screen, or `chooseScreen` names it
    const char* (*chooseScreen)(const IScreenProperties& viewData) =
        nullptr;  // set when the screen depends on the data

    std::string ScreenName(const ScreenPropertiesPtr& data) const {
        return chooseScreen ? chooseScreen(*data) : screen;
    }
};

const ResultPage* FindResultPage(NextPopId id);  // null for ids without a page
