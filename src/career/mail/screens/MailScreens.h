// Registers the screens of the mailbox, so that they can be created by name, and starts EmailClaims.
#pragma once

void RegisterMailScreens();
void RegisterMailScreenPreviews();
