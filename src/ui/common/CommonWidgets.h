// Makes the widgets of this room known to templates.
#pragma once

void RegisterCommonWidgets();
