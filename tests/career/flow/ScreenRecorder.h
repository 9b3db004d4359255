// Takes the place of all screens. It records the calls and can run something when a screen opens.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "career/flow/CareerScreens.h"

class ScreenRecorder final : public IScreens, public ICareerScreens {
public:
    std::vector<std::string> calls;  // "RecoverUI", "-RecoverUI" when hidden, "close all", "home", "wipe home" ...
    std::vector<ScreenPropertiesPtr> shownData;  // data of the panels in `calls`
    std::map<std::string, std::function<void()>> onShow;
    bool hasWipePicture = false;  // whether there is a screenshot for the transition to the home page
    int inputBlockCount = 0;

    ScreenRecorder() {
        SetScreens(this);
        SetCareerScreens(this);
    }

    std::vector<std::string> Take() { return std::exchange(calls, {}); }

    void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& properties) override {
        shownData.push_back(properties);
        Call(screen);
    }
    void HidePanel(const std::string& screen) override { Call("-" + screen); }
    void CloseAll() override { Call("close all"); }
    bool IsPanelShow(const std::string&) override { return false; }
    void ShowHome() override { Call("home"); }
    bool CanPlayWipeToHome() override { return hasWipePicture; }
    void PlayWipeToHome() override { Call("wipe home"); }
    void CloseWipeToRound() override { Call("close wipe"); }
    void BlockInput(bool block) override { inputBlockCount += block ? 1 : -1; }

private:
    void Call(const std::string& call) {
        calls.push_back(call);
        if (const auto action = onShow.find(call); action != onShow.end()) action->second();
    }
};
