/*
 * Holds the store pointer, null until SetAppStore, and one LocalServiceWindows.
 */
#include "shop/IStoreController.h"
#include "shop/LocalServiceWindows.h"

namespace {
IStoreController* theStore = nullptr;
}  // namespace

IStoreController* TheAppStore() { return theStore; }
void SetAppStore(IStoreController* store) { theStore = store; }

LocalServiceWindows& TheLocalServiceWindows() {
    // Never deleted, so code that runs at exit can still use it.
    static LocalServiceWindows& windows = *new LocalServiceWindows;
    return windows;
}
