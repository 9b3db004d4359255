// Binds each push of the league's server to the manager that handles it.
#pragma once

// Call it before every login: the first push may arrive together with the reply.
void RegisterNotifications();
