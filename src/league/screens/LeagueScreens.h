// Registers the widgets that the league's screens share, so that templates can create them by name.
#pragma once

void RegisterLeagueWidgets();
