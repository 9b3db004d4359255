// Runs the steps that start the game, which app/StartUp.cpp lists: first external services, then texts, tables, saves
// and pictures.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "core/VantorSingleton.h"

struct StartUpStep {
    std::string name;
    std::function<bool()> run;  // if it returns false, it is called again in the next frame
};

class LoadManager : public VantorSingleton<LoadManager> {
public:
    // Set before the first scene starts.
    static inline std::vector<StartUpStep> InitGameSteps, LoadAllDatasSteps;

    // True when all steps are finished. Steps that failed were logged and skipped.
    bool ConfigLoadFinish() const { return _configLoadFinish; }

    void InitGame();
    void LoadAllDatas();

    void OnStart() override;

private:
    Coroutine InitGameInNextFrame();
    Coroutine RunSteps(const char* listName, std::vector<StartUpStep> steps, bool endsLoading);

    bool _loading = false, _configLoadFinish = false;
};
