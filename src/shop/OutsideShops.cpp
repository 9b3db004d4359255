#include "shop/IStoreController.h"
#include "shop/IVideoService.h"
#include "shop/LocalFaces.h"

namespace {
IStoreController* theStore = nullptr;
IVideoService* theVideoService = nullptr;
}  // namespace

IStoreController* TheStore() { return theStore; }
void SetStore(IStoreController* store) { theStore = store; }
IVideoService* TheVideoService() { return theVideoService; }
void SetVideoService(IVideoService* service) { theVideoService = service; }

LocalFaces& TheLocalFaces() {
    static LocalFaces& faces = *new LocalFaces;
    return faces;
}
