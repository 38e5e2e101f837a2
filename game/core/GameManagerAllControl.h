// The managers by the names under which the game knows them. Whoever calls one includes its header.
#pragma once

// Gives the managers one common set of accessors, each of which asks the manager's own Instance()
// and hands the pointer on. Declaring the classes is enough here, because T::Instance() is looked
// up only when a call instantiates the template. Until then a manager may stay an incomplete type,
// so this header needn't include theirs.
class BagDrawnManager;
class BuffManager;
class BuildManager;
class DrawnBuffManager;
class DrawnObjectManager;
class EnergyManager;
class FishIslandManager;
class FoodIngredientManager;
class GiftDefinitionManager;
class HaskBagDrawnManager;
class HaskObjectDefinitionManager;
class HaskSceneManager;
class LanguageAdapterDefinitionManager;
class MarketInputManager;
class SceneManagerCtrl;
class SkinManager;

// Nothing is stored or owned here. What Instance() returns goes straight to the caller, null
// included.
class GameManagerAllControl {
public:
    // clang-format off
    template <class T = DrawnObjectManager> static T* DrawnManagerCtr() { return T::Instance(); }
    // The default argument lets callers write m_FishIslandMgr() without naming a type. As a plain
    // function this body would need the full class right here and would not compile.
    template <class T = FishIslandManager> static T* m_FishIslandMgr() { return T::Instance(); }
    template <class T = SkinManager> static T* m_SkinMgr() { return T::Instance(); }
    template <class T = BagDrawnManager> static T* m_BagDrawnMgr() { return T::Instance(); }
    template <class T = HaskBagDrawnManager> static T* m_HaskBagDrawbMgr() { return T::Instance(); }
    template <class T = DrawnBuffManager> static T* m_DrawnBuffMgr() { return T::Instance(); }
    template <class T = LanguageAdapterDefinitionManager> static T* m_LanguageAdapterMgr() { return T::Instance(); }
    template <class T = FoodIngredientManager> static T* m_FoodIngredientMgr() { return T::Instance(); }
    template <class T = GiftDefinitionManager> static T* m_GiftDefinitionMgr() { return T::Instance(); }
    template <class T = SceneManagerCtrl> static T* m_SceneManagerCtrl() { return T::Instance(); }
    template <class T = HaskSceneManager> static T* m_HaskSceneManagerCtrl() { return T::Instance(); }
    template <class T = MarketInputManager> static T* m_MarketInpurManagerCtrl() { return T::Instance(); }
    template <class T = HaskObjectDefinitionManager> static T* m_HaskDefinitionMgr() { return T::Instance(); }
    template <class T = BuildManager> static T* m_BuildManager() { return T::Instance(); }
    template <class T = BuffManager> static T* m_BuffManager() { return T::Instance(); }
    template <class T = EnergyManager> static T* m_EnergyMgr() { return T::Instance(); }
    // clang-format on
};
