// Makes the mail's screens known by name, and claims what mails bring.
#pragma once

void RegisterMailScreens();
void RegisterMailSamples();  // what to show in pictures of them
