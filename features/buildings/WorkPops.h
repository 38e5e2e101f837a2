// What a tap on a thing opens when work is to begin there: a repair, a dig, an unloading; and how long a super worker
// or a factory still has.
#pragma once

#include "game/ui/widgets/InWorldPop.h"

class Component_FixBuild;

// Who repairs it: a worker, a super worker, or on other islands energy.
class Ui_Componet_BuildInfo : public InWorldPop {
    DESCRIBED(Ui_Componet_BuildInfo, InWorldPop)
public:
    void ClickStart();
    void ClickUseEnergyStart();
    void ClickUseSuperWorker();

protected:
    void Fill() override;

private:
    Component_FixBuild& Repair() const;
};

// A round of digging: what it costs, how many are left, and what may come of it.
class Ui_Component_ExcavateInfo : public InWorldPop {
    DESCRIBED(Ui_Component_ExcavateInfo, InWorldPop)
public:
    void ClickStart();

protected:
    void Fill() override;
};

// Clearing a ruin away: its time and its price.
class Ui_Component_RemoveFactory : public InWorldPop {
    DESCRIBED(Ui_Component_RemoveFactory, InWorldPop)
public:
    void ClickStart();

protected:
    void Fill() override;
};

class Ui_Component_SuperWorkerTimeInfo : public InWorldPop {
    DESCRIBED(Ui_Component_SuperWorkerTimeInfo, InWorldPop)

protected:
    void Fill() override;
};

// What a coin, a gem or a pinwheel is worth, and a button that takes it.
class Ui_Component_Collect : public InWorldPop {
    DESCRIBED(Ui_Component_Collect, InWorldPop)
public:
    void ClickStart();

protected:
    void Fill() override;
};

// The time until a factory gives again, which gems can skip, and how often it still will.
class Ui_Component_FactoryLeftTime : public InWorldPop {
    DESCRIBED(Ui_Component_FactoryLeftTime, InWorldPop)
public:
    void ClickFast();

protected:
    void Fill() override;
    void EachSecond() override;
};
