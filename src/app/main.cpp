#include "app/CommandLine.h"

int main(int argc, char** argv) { return RunProgram({{argv + 1, argv + argc}}); }
