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

    std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

    void ShowPanel(const std::string& screen, const ScreenPropertiesPtr& properties) override {
        shownData.push_back(properties);
        RecordCall(screen);
    }
    void HidePanel(const std::string& screen) override { RecordCall("-" + screen); }
    void CloseAll() override { RecordCall("close all"); }
    bool IsPanelShow(const std::string&) override { return false; }
    void ShowHome() override { RecordCall("home"); }
    bool CanPlayWipeToHome() override { return hasWipePicture; }
    void PlayWipeToHome() override { RecordCall("wipe home"); }
    void EndWipeToRound() override { RecordCall("end wipe"); }
    void BlockInput(bool block) override { inputBlockCount += block ? 1 : -1; }

private:
    void RecordCall(const std::string& call) {
        calls.push_back(call);
        if (const auto action = onShow.find(call); action != onShow.end()) action->second();
    }
};
