// Registers the league's developer screens, so that templates can create them by name.
#pragma once

void RegisterLeagueDevelopScreens();
