// Registers this folder's managers with the career facade, except for LuckyWheelManager and RedDotManager, which have
// no interface there. The program and tests call it before any of them is used.
#pragma once

void RegisterProgressionManagers();
