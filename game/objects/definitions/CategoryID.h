// The categories of object kinds. Recipes, goals and tasks match on them; the object tables name them.
#pragma once

#include "engine/scene/Enumeration.h"

// Declares the one vocabulary by which object kinds are grouped. A kind may carry several of these
// at once, and a discovery chain gathers those of the kinds it accepts. Since the object tables
// refer to the entries by name, a spelling here has to match the data exactly, odd ones such as
// MainActivitySunMetarial included, and renaming an entry means changing the tables with it.
ENUMERATION(CategoryID, NONE, ANY, LifeFlowerSeeds, Seeds, Coins, Currency, CollectInfo, Riches, LootOrbs, Dollars,
            Winnower, Ingredient, Food, Post, Build, FixBuild, CompoundFourLast, CompleteBuild, ExcavateResource,
            CompoundFour, Fire, HighSchool, Hospital, Restaurant, Gym, Museum, Gallery, Crops, FactoryMilk, Factory,
            FactoryBreak, FactoryPotato, FactoryFish, FactoryTomatoes, FactoryEgg, FactoryGrape, FactorySugar,
            FactoryMushroom, ResourcesObject, GuideExcavate, Gift, Role, RoleEnd, SuperWorker, ResourcesCar,
            ResourcesFixCar, NormalWorker, Shovel, ActivityRole, ActivityType, Cap, PushBall, ActivityStaticRole,
            TriggleDeathMission, MainActivityJigsaw, MainActivityJigsawMaterial, MainActivityJigsawResource,
            PreviewExcavate, MainActivityRole, MainActivityDailyResource, MainActivityDailyMaterial,
            MainActivityHarvestRole, MainActivitySeaFoodRoleOne, MainActivitySeaFoodRoleTwo, MainActivitySunMetarial,
            Court, Garage, RepairShop, SeaFoodAcGuideResources, MargeCreatMaterial, Fish, Kelp, SouvenirBox, Souvenir,
            FactoryKelp, HaskHouse, WallDrawn, CarpetDrawn, HomeSpecialBuild, HomeCoinTicket, HomePremiumTicket,
            Renovate, MainActivityShip)
