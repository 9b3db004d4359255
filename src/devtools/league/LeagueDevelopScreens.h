// Makes the developers' screens of the league known by name.
#pragma once

void RegisterLeagueDevelopScreens();
