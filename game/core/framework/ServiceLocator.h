// The framework's services, each found by the interface it serves.
//
//     ServiceLocator::Instance()->LoadServices({ServiceEntry::Of<ITimerService>(std::make_shared<TimerService>())});
//     ServiceLocator::Instance()->GetService<ITimerService>()->StartTimer("offer");
//
// TvServices has a short way to each.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <typeinfo>
#include <vector>

#include "engine/scene/Enumeration.h"

class IService {
public:
    virtual ~IService() = default;
    virtual void Awake() {}  // before others may use it
    virtual void Start() {}
    virtual void Destroy() {}
};

ENUMERATION(EnumServiceStatus, NOT_STARTED, AWAKING, AWAKE, STARTING, STARTED, DESTROYING, DESTROYED)

// A service whose state can be asked for; the locator keeps it.
class AbstractService : public IService {
public:
    EnumServiceStatus Status() const { return status; }

private:
    friend class ServiceLocator;
    EnumServiceStatus status = EnumServiceStatus::NOT_STARTED;
};

struct ServiceEntry {
    std::type_index type;
    std::shared_ptr<IService> service;

    template <class Interface>
    static ServiceEntry Of(std::shared_ptr<IService> service) {
        return {typeid(Interface), std::move(service)};
    }
};

class ServiceLocator {
public:
    static ServiceLocator* Instance();

    // Wakes, starts and registers one after the other. One whose interface is served already is left out.
    void LoadServices(const std::vector<ServiceEntry>& services);
    bool BootService(const ServiceEntry& entry);
    // All of them are told; they can still be found.
    void Destroy();
    // For tests: forgets them.
    void Clear();

    // None, with a message, when nobody serves it; a service finds itself only once it has started.
    template <class Interface>
    Interface* GetService() const {
        return dynamic_cast<Interface*>(FindOrReport(typeid(Interface)));
    }
    // For a service that can't do without another: throws when there is none.
    template <class Interface>
    Interface& Require(const IService& who) const {
        if (!HasService<Interface>()) ThrowMissing(typeid(Interface), who);
        return *GetService<Interface>();
    }
    template <class Interface>
    bool HasService() const {
        return Find(typeid(Interface)) != nullptr;
    }
    template <class Interface>
    bool IsServiceStarted() const {
        IService* service = Find(typeid(Interface));
        auto* withStatus = dynamic_cast<AbstractService*>(service);
        return withStatus ? withStatus->Status() == EnumServiceStatus::STARTED : service != nullptr;
    }

private:
    IService* Find(std::type_index type) const;
    IService* FindOrReport(std::type_index type) const;
    [[noreturn]] static void ThrowMissing(std::type_index type, const IService& who);

    std::vector<ServiceEntry> registered;
};
