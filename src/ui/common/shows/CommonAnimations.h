// Registers the animation components of ui/common for use in templates.
#pragma once

void RegisterCommonAnimations();
