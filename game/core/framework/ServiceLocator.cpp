/*
 * Boots services one by one and finds them by the interface type they were entered under. A
 * service is registered only after its Awake and Start have returned, so each can use those booted
 * before it, but not itself or later ones. The order of the list given to LoadServices therefore
 * matters.
 */
#include "game/core/framework/ServiceLocator.h"

#include <cxxabi.h>

#include "game/core/DebugTool.h"
#include "game/core/framework/TvException.h"

static std::string NameOf(const char* mangled) {
    int status;
    // The demangled name is allocated with malloc, so free must release it. It is null when
    // demangling fails, and the raw name serves instead.
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status), std::free);
    return name ? name.get() : mangled;
}

ServiceLocator* ServiceLocator::Instance() {
    static ServiceLocator locator;
    return &locator;
}

void ServiceLocator::LoadServices(const std::vector<ServiceEntry>& services) {
    for (const ServiceEntry& entry : services) BootService(entry);
}

bool ServiceLocator::BootService(const ServiceEntry& entry) {
    if (!entry.service || Find(entry.type)) return false;
    // Null for a service that keeps no status; it is booted all the same.
    auto* withStatus = dynamic_cast<AbstractService*>(entry.service.get());
    auto become = [&](EnumServiceStatus status) {
        if (withStatus) withStatus->status = status;
    };
    become(EnumServiceStatus::AWAKING);
    entry.service->Awake();
    become(EnumServiceStatus::AWAKE);
    become(EnumServiceStatus::STARTING);
    entry.service->Start();
    become(EnumServiceStatus::STARTED);
    // If Awake or Start throws, this isn't reached: the service can't be found, and its interface
    // is still free for another attempt.
    registered.push_back(entry);
    return true;
}

void ServiceLocator::Destroy() {
    // In the order of booting. The entries stay, so a second call tells them all again.
    for (const ServiceEntry& entry : registered) {
        auto* withStatus = dynamic_cast<AbstractService*>(entry.service.get());
        if (withStatus) withStatus->status = EnumServiceStatus::DESTROYING;
        entry.service->Destroy();
        if (withStatus) withStatus->status = EnumServiceStatus::DESTROYED;
    }
}

// Doesn't call Destroy; that has to come before if the services are to be told.
void ServiceLocator::Clear() { registered.clear(); }

IService* ServiceLocator::Find(std::type_index type) const {
    for (const ServiceEntry& entry : registered)
        if (entry.type == type) return entry.service.get();
    return nullptr;
}

IService* ServiceLocator::FindOrReport(std::type_index type) const {
    IService* found = Find(type);
    if (!found) DebugTool::LogError("GetService: {}", NameOf(type.name()));
    return found;
}

void ServiceLocator::ThrowMissing(std::type_index type, const IService& who) {
    // typeid of the reference gives the actual class of the asking service, not IService.
    throw TvExceptionHelper::CreateException(TvCoreErrors::SERVICE_DEPENDENCY_NOT_INITIALIZED_OR_NOT_FOUND,
                                             NameOf(typeid(who).name()), {NameOf(type.name())});
}
