/*
 * Holds the program's current store, a pointer that is null until it is set and isn't owned here,
 * and the functions that open the local windows, which are never destroyed.
 */
#include "shop/IStoreController.h"
#include "shop/LocalFaces.h"

namespace {
IStoreController* theStore = nullptr;
}  // namespace

IStoreController* TheStore() { return theStore; }
void SetStore(IStoreController* store) { theStore = store; }

LocalFaces& TheLocalFaces() {
    static LocalFaces& faces = *new LocalFaces;
    return faces;
}
