// Registers the widgets of this folder for use in templates.
#pragma once

void RegisterCommonWidgets();
