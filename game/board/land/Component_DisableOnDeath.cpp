/*
 * Looks once a second whether the object carries Component_FilledWithDeath, and shows the target
 * only without it.
 */
#include "game/board/land/Component_DisableOnDeath.h"

#include "game/board/land/Component_FilledWithDeath.h"

DESCRIBE(Component_DisableOnDeath, target)

Routine Component_DisableOnDeath::Check() {
    for (;;) {
        if (target) target->SetActive(!Get<Component_FilledWithDeath>());
        co_await WaitSeconds(1);
    }
}
