/*
 * Looks up the app's settings anew whenever one is read as a plain value. A Stored one comes from
 * the persistency service, and from the deployment's default while that service is missing; a
 * Setting comes from the shared context, with its default given in the code. The egg bank variant
 * is also taken from the context, and the last flag from the player.
 */
#include "game/core/KessaryAppConfig.h"

#include "engine/resources/Settings.h"
#include "engine/text/Numbers.h"
#include "game/core/Game.h"
#include "game/core/framework/Context.h"
#include "game/core/framework/KsConsts.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/core/framework/TvABTestUtils.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/sdk/TvPlayer.h"

// What the deployment has set in place of the default. Some are asked for in each frame, so each is read once.
static int Default(const char* key, int missing) {
    static std::map<std::string_view, int> known;
    // The map holds a view of the key, so its text must stay alive, as a literal does. The first
    // `missing` given for a key is the one that lasts.
    auto [found, isNew] = known.try_emplace(key, missing);
    if (isNew) found->second = Numbers::ParseInt(Settings::Get("defaults", key, "")).value_or(missing);
    return found->second;
}

template <class T>
KessaryAppConfig::Stored<T>::operator T() const {
    const T unset = T(Default(key, missing));
    ServiceLocator& services = *ServiceLocator::Instance();
    if (!services.HasService<IPersistencyService>()) return unset;
    IPersistencyService& stored = *services.GetService<IPersistencyService>();
    if constexpr (std::is_same_v<T, bool>)
        return stored.GetBool(key, unset);
    else
        return stored.GetInt(key, unset);
}
template struct KessaryAppConfig::Stored<bool>;
template struct KessaryAppConfig::Stored<int>;

template <class T>
KessaryAppConfig::Setting<T>::operator T() const {
    return Context::GetInstance()->GetData(KsConsts::SETTINGS__CONTEXT_KEY, key, missing);
}
template struct KessaryAppConfig::Setting<bool>;
template struct KessaryAppConfig::Setting<int>;
template struct KessaryAppConfig::Setting<float>;

TvEggBankVariant KessaryAppConfig::EGG_BANK_DATA() {
    return Context::GetInstance()->GetData<TvEggBankVariant>(KsConsts::SETTINGS__CONTEXT_KEY,
                                                             KsConsts::AB_TEST_KEY__EGG_BANK);
}

bool KessaryAppConfig::TOBBEL_ENABLED() {
    Ref<Game> game = Game::Instance();
    // False until there are both a game and a player, so it can be asked early.
    return game && game->player && game->player->isTobbelEnabled;
}
