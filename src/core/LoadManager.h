// Runs the start of the game once: first the outside services, then texts, tables and saves. What the steps are is
// written down in the program (app/StartUp.cpp).
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "core/VantorSingleton.h"

struct StartStep {
    std::string name;
    std::function<bool()> run;  // false: called again in the next frame
};

class LoadManager : public VantorSingleton<LoadManager> {
public:
    // Filled before the first scene.
    static inline std::vector<StartStep> InitGameSteps, LoadAllDatasSteps;

    // All steps are over; one that failed was logged and passed over.
    bool ConfigLoadFinish() const { return _configLoadFinish; }

    void InitGame();
    void LoadAllDatas();

    void OnStart() override;

private:
    Steps Begin();
    Steps Run(const char* list, std::vector<StartStep> steps, bool last);

    bool _loading = false, _configLoadFinish = false;
};
