// Makes the developers' screens of the career known by name.
#pragma once

void RegisterDevelopScreens();
void RegisterDevelopSamples();
