/*
 * Brings up the framework in a fixed order and hands out its services through the locator.
 * Features add factories with Join, and Init calls these after the store and the timer service are
 * loaded. Test settings are read last, since they need both the context and the store.
 */
#include "game/core/framework/TvServices.h"

#include "engine/scene/SceneObject.h"
#include "game/core/framework/Context.h"
#include "game/core/framework/EventDispatcher.h"
#include "game/core/framework/KsConsts.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/core/framework/TvABTestUtils.h"
#include "game/core/framework/TvUtils.h"
#include "game/core/time/TimerService.h"
#include "game/save/storage/PersistencyService.h"

static bool ready = false;

using Make = ServiceEntry (*)();
// A static inside a function exists as soon as it is asked for, so Join also works from static
// initializers in other files, whose order isn't fixed.
static std::vector<Make>& Joined() {
    static std::vector<Make> all;
    return all;
}
bool TvServices::Join(Make make) {
    // Init alone goes through this list; a factory that joins after it waits for a Reset and
    // another Init.
    Joined().push_back(make);
    return true;
}

static void FillContext() {
    Context& context = *Context::GetInstance();
    context.CreateContext(KsConsts::SETTINGS__CONTEXT_KEY);
    auto put = [&](const char* key, std::any value) {
        context.PutData(KsConsts::SETTINGS__CONTEXT_KEY, key, value, true);
    };
    put(KsConsts::SETTINGS__KEY__IAP_VERIFICATION_POLICY, 2);
    put(KsConsts::SETTINGS__KEY__IAP_ACTIVE_ITEMS_FILTER_ENABLED, false);
    put(KsConsts::SETTINGS__KEY__REWARDED_VIDEO_ENABLED, true);
}

void TvServices::Init(std::function<void()> callback) {
    if (!ready) {
        ServiceLocator& locator = *ServiceLocator::Instance();
        // Comes first because PutData needs a context, and services may look for settings while
        // they load.
        FillContext();
        locator.LoadServices({ServiceEntry::Of<IPersistencyService>(std::make_shared<PersistencyService>())});
        // There is nothing that the player must read first.
        EventDispatcher::DispatchEvent("gdpr-boot-complete");
        EventDispatcher::DispatchEvent("tvapp-init-complete");
        locator.LoadServices({ServiceEntry::Of<ITimerService>(std::make_shared<TimerService>())});
        // One at a time, in the order of joining, so a factory can already use the services loaded
        // before it.
        for (Make make : Joined()) locator.LoadServices({make()});
        TvABTestUtils::ReadPersistedABTestConfigToContext();
        TvABTestUtils::TakeFromDeployment();
        TvUtils::CreateFPSCounter();
        // Set last: if a step throws, the next Init starts over.
        ready = true;
    }
    // A repeated Init skips the start but still calls back.
    callback();
}

bool TvServices::isReady() { return ready; }
IPersistencyService* TvServices::GetDB() { return ServiceLocator::Instance()->GetService<IPersistencyService>(); }
ITimerService* TvServices::GetTimerService() { return ServiceLocator::Instance()->GetService<ITimerService>(); }

// The joined factories are kept, so the next Init makes their services afresh.
void TvServices::Reset() {
    ServiceLocator::Instance()->Clear();
    Context::Destroy();
    ready = false;
}
