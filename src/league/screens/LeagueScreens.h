// Registers the widgets that the league's screens share, the league's guide, and the window that sells goods.
#pragma once

void RegisterLeagueWidgets();
