// How the game starts: what lower rooms get from higher ones, the steps of the start in their order, the first scene.
#pragma once

namespace StartUp {
void FillPorts();
void FillSteps();
// The components that live as long as the program; the steps begin a frame later.
void CreateScene();
}  // namespace StartUp
