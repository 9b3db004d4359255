#include "facade/GameLogic.h"

#include "data/save/DataManager.h"
#include "data/save/Role.h"
#include "engine/base/Log.h"
#include "facade/BesideCareer.h"

GameLogic::Managers& GameLogic::TheManagers() {
    static Managers& managers = *new Managers;  // never destroyed: a career step may outlive main()
    return managers;
}

namespace {
template <class Interface>
Interface& First(const std::function<Interface*()>& source, const char* name) {
    if (source) return *source();
    Log::Error(std::string("GameLogic::") + name + ": this manager is not there, its operations do nothing");
    return *new Interface;
}
}  // namespace

// The language makes a local static once, under a lock.
namespace GameLogic {
#define CAREER_GETTER(Name, Interface)                                           \
    Interface& Name() {                                                          \
        static Interface& manager = First<Interface>(TheManagers().Name, #Name); \
        return manager;                                                          \
    }
CAREER_MANAGERS(CAREER_GETTER)
#undef CAREER_GETTER

::GameData* GameData() { return DataManager::Instance().gameData.get(); }
::RoleMiniData* RoleMiniData() { return DataManager::Instance().roleMiniData.get(); }
::RoleData* RoleData() { return DataManager::Instance().roleData.get(); }
::CareerData* CareerData() { return RoleData() ? &RoleData()->careerData : nullptr; }
std::vector<MessageBase>* MessageList() { return RoleData() ? &RoleData()->messageList : nullptr; }
std::vector<MessageBase>* WorldMessageList() { return RoleData() ? &RoleData()->worldMessageList : nullptr; }
}  // namespace GameLogic
