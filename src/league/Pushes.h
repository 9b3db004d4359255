// Which manager hears which push of the game server.
#pragma once

// Before every login: the first push may come with its answer.
void RegisterNotifications();
