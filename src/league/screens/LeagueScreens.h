// Makes the widgets that league screens share known to templates.
#pragma once

void RegisterLeagueWidgets();
