// Registers the screens of this folder.
#pragma once

void RegisterCommonScreens();
void SetCommonScreenCallbacks();      // lets other code open these screens and LoadingUI (core/AppCallbacks.h)
void RegisterCommonScreenPreviews();  // see ScreenPreviews.h
