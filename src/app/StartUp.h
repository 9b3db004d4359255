// How the game starts: the functions that lower layers need from higher ones, the start-up steps in order, and the
// first scene.
#pragma once

namespace StartUp {
void SetAppCallbacks();
void RegisterStartSteps();
// Creates the components that live as long as the program. The start-up steps begin a frame later.
void CreateScene();
}  // namespace StartUp
