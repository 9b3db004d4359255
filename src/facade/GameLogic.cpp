#include "facade/GameLogic.h"

#include <cstdlib>

#include "engine/base/Log.h"

GameLogic::Managers& GameLogic::TheManagers() {
    static Managers& managers = *new Managers;  // never destroyed: a career step may outlive main()
    return managers;
}

namespace {
template <class Interface>
Interface& ManagerOrAbort(const std::function<Interface*()>& getManager, const char* name) {
    if (getManager) return *getManager();
    Log::Error(std::string("GameLogic::") + name + " was asked for before its manager was there");
    std::abort();
}
}  // namespace

// C++ creates a local static only once, even if several threads call the getter.
namespace GameLogic {
#define CAREER_GETTER(Name, Interface)                                                    \
    Interface& Name() {                                                                   \
        static Interface& manager = ManagerOrAbort<Interface>(TheManagers().Name, #Name); \
        return manager;                                                                   \
    }
CAREER_MANAGERS(CAREER_GETTER)
#undef CAREER_GETTER
}  // namespace GameLogic
