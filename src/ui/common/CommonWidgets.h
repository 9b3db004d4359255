// Registers the widgets of this folder for use in templates, except for those in shows/CommonAnimations.h.
#pragma once

void RegisterCommonWidgets();
