// Registers the career's developer screens, so that templates can create them by name.
#pragma once

void RegisterDevelopScreens();
void RegisterDevelopScreenPreviews();
