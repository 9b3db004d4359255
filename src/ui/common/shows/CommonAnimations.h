// Registers the animations of ui/common, ImageFont and MyOutline for use in templates.
#pragma once

void RegisterCommonAnimations();
