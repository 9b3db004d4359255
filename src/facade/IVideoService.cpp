/*
 * Keeps the service last set, without owning or deleting it.
 */
#include "facade/IVideoService.h"

namespace {
IVideoService* theVideoService = nullptr;
}  // namespace

IVideoService* TheVideoService() { return theVideoService; }
void SetVideoService(IVideoService* service) { theVideoService = service; }
