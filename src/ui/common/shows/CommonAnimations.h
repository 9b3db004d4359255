// Makes the animation components of this room and of its shows known to templates.
#pragma once

void RegisterCommonAnimations();
