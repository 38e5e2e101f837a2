/*
 * Answers questions about the objects on the board and changes them in bulk, and handles the
 * pooled popups that hang over it. Lookups turn a name into its definition and then read
 * DrawnObject's static registries, so an object is found here once it has joined those lists. A
 * popup leaves the pool under a template name and goes back under the same one, which is why the
 * popup list stores names beside the objects. The merge counter is tracked apart from that list,
 * so opening or closing an ordinary popup doesn't touch it.
 */
#include "game/objects/DrawnObjectManager.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/text/Numbers.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "game/assets/PrefabDB.h"
#include "game/assets/Silence.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/ObjectRecord.h"
#include "game/ui/motion/ScreenFollowers.h"
#include "game/ui/motion/Tween.h"

// ---- popups ----

static constexpr float uiToWorld = 1 / 240.0f;
static constexpr const char* matchCount = "Ui_InWorld_ShowMatchCount";

// An entry can outlive its popup: an empty reference or an inactive object counts as closed.
bool DrawnObjectManager::IsAnyPopOpen() const {
    return std::any_of(allPopList.begin(), allPopList.end(),
                       [](auto& each) { return each.second && each.second->IsActive(); });
}

SceneObject* DrawnObjectManager::GetComponentPop(const std::string& templateName, Vec3 place) {
    SceneObject* made = PrefabDB::GetPrefabFromPool(templateName);
    if (!made) return nullptr;
    // Scaled at each fetch, so that 240 units of the popup's layout span one unit of the world.
    made->SetLocalScale({uiToWorld, uiToWorld, 1});
    made->SetPosition(place);
    return made;
}

SceneObject* DrawnObjectManager::GetDrawnPop(const std::string& templateName, Vec2 point, float verticalOffset) {
    // Closing comes before fetching, so a template that can't be made still leaves the board
    // without a popup.
    CloseAllPop();
    SceneObject* made = GetComponentPop(templateName, {point.x, point.y + verticalOffset, 0});
    if (made) allPopList.emplace_back(templateName, made);
    return made;
}
SceneObject* DrawnObjectManager::GetDrawnPop(const std::string& templateName, const DrawnObject& object,
                                             float verticalOffset) {
    // Centred on the object's x and measured from the top edge of its picture, so the offset is a
    // gap above it whatever its height.
    return GetDrawnPop(templateName, Vec2{object.X(), Globals::GetBoundJustMainObject(object).max.y}, verticalOffset);
}

void DrawnObjectManager::CloseAllPop() {
    // The list is emptied before the first popup goes back, so code that runs during a return
    // finds no entry to return a second time.
    for (auto& [name, pop] : std::exchange(allPopList, {}))
        if (pop) PrefabDB::ReturnPrefabPool(name, *pop);
}

// Forgets the popups without returning them to their pools. Afterwards neither CloseAllPop nor
// CloseMatchCount can reach one that is still showing, so this isn't a way to close them.
void DrawnObjectManager::ClearPopList() {
    allPopList.clear();
    m_ShowMatchCountComponent = nullptr;
    m_IsMatching = false;
}

// ---- the merge counter ----

void DrawnObjectManager::ShowMatchCount(DrawnObject& partner, int partners) {
    constexpr int least = 5;
    // Too small a number leaves a counter that is already up as it is; taking it down is the work
    // of CloseMatchCount.
    if (partners < least) return;
    CloseMatchCount();
    SceneObject* shown = GetComponentPop(matchCount, {partner.X(), Globals::GetBoundJustMainObject(partner).max.y, 0});
    if (!shown) return;
    m_ShowMatchCountComponent = shown;
    if (auto* adapter = shown->Get<AdapterPopForCamera>()) adapter->Init();
    // The dragged one merges too.
    if (Label* label = shown->GetInChildren<Label>()) label->SetText(std::to_string(partners + 1));
    Tween::PunchScale(*shown, "PunchConfirmPopup", 1, 0.00025f);
}

void DrawnObjectManager::CloseMatchCount() {
    // The activity check keeps a counter that is already inactive from being returned again.
    if (m_ShowMatchCountComponent && m_ShowMatchCountComponent->IsActive())
        PrefabDB::ReturnPrefabPool(matchCount, *m_ShowMatchCountComponent);
    m_ShowMatchCountComponent = nullptr;
}

// ---- questions ----

std::vector<DrawnObject*> DrawnObjectManager::GetDrawnObjectOfNameInBorad(const std::string& name,
                                                                          bool includeDead) const {
    std::vector<DrawnObject*> found;
    // The assignment copies the registry's list. The filter below therefore leaves the registry
    // alone, and callers may create or destroy objects while they walk the result. An unknown name
    // gives an empty list.
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name)) found = DrawnObject::ObjectsOf(kind);
    if (!includeDead) std::erase_if(found, [](DrawnObject* each) { return each->Dead(); });
    return found;
}
int DrawnObjectManager::GetDrawnCount(const std::string& name, bool includeDead) const {
    return int(GetDrawnObjectOfNameInBorad(name, includeDead).size());
}
// Gives the one that joined the registry first. Objects on dead land count too, here and in
// HasDrawn, unlike in a search with includeDead off.
DrawnObject* DrawnObjectManager::FindDrawn(const std::string& name) const {
    const DrawnObject::List& found = DrawnObject::ObjectsOf(MatchObjectDefinition::Find(name));
    return found.empty() ? nullptr : found.front();
}

// The building whose name ends so in place of the piece's number.
static std::string WithEnd(const std::string& name, std::string_view end) {
    // The text after the last underscore; without an underscore, the whole name. With the end
    // "End", "A_B_4" becomes "A_B_End".
    const std::string last = name.substr(name.rfind('_') + 1);
    std::string changed = name;
    // Each occurrence of that text is replaced, and the search resumes behind the inserted end so
    // that it isn't searched itself. A name that ends in an underscore is returned unchanged: an
    // empty text would be found at each position and the loop would not finish.
    for (size_t at = 0; !last.empty() && (at = changed.find(last, at)) != changed.npos; at += end.size())
        changed.replace(at, last.size(), end);
    return changed;
}

// One on dead land doesn't qualify.
DrawnObject* DrawnObjectManager::FindCompoundFourBuild(const MatchObjectDefinition& piece) const {
    std::vector<DrawnObject*> found = GetDrawnObjectOfNameInBorad(WithEnd(piece.PrefabName, "End_CompoundFour"), false);
    return found.empty() ? nullptr : found.front();
}
// The order is the preference: for "A_B_4" it tries "A_B_End", then "A_B_End_CompoundFour", then
// "A_B_End_Fix". The first and last may stand on dead land, the middle one may not.
DrawnObject* DrawnObjectManager::FindCompleteFourBuild(const MatchObjectDefinition& piece) const {
    if (DrawnObject* complete = FindDrawn(WithEnd(piece.PrefabName, "End"))) return complete;
    if (DrawnObject* compound = FindCompoundFourBuild(piece)) return compound;
    return FindDrawn(WithEnd(piece.PrefabName, "End_Fix"));
}

DrawnObject* DrawnObjectManager::FindRole(int roleID) const {
    for (DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::RoleEnd))
        if (GetRoleID(each->Definition->PrefabName) == roleID) return each;
    return nullptr;
}

bool DrawnObjectManager::HasCurHomeSpecialBuild(Enums::HomeSpecialBuild build) const {
    const std::string name = ChainNameManager::GetHomeSpecialBuildName(build);
    // While the island is being played its live objects answer. From any other level they aren't
    // loaded, so the records in its save are searched instead; without a save the answer is no.
    if (const Level* here = Game::CurrentLevel(); here && here->IsHaskLevel()) return HasDrawn(name);
    const auto island = Level::LoadSaveFileWithID(ConstUtils::Level_Hask);
    return island && std::ranges::any_of(island->m_drawnObjectsData,
                                         [&](const auto& each) { return each->m_prefabName == name; });
}

bool DrawnObjectManager::IsInSameScene(const std::vector<std::string>& levelNames) const {
    // An empty list means no restriction, and outside the home areas nothing is restricted either.
    if (levelNames.empty() || !Game::InAHomeArea()) return true;
    // For the activity case just the first name is examined: if it contains "MainActivity", any
    // home level will do.
    return std::find(levelNames.begin(), levelNames.end(), Game::CurrentLevel()->ID) != levelNames.end() ||
           levelNames.front().find("MainActivity") != std::string::npos;
}

// ---- names and categories ----

static std::optional<int> NumberAt(const std::string& name, size_t field) {
    // Fields are counted from zero and parted by underscores. For "Hr_3_1" and field 1, start
    // moves from 0 to 3, and the text up to the next underscore is "3". Too few fields, or one
    // that isn't a number, gives an empty result.
    size_t start = 0;
    for (; field > 0; --field) {
        start = name.find('_', start);
        if (start++ == name.npos) return {};
    }
    // In the last field find returns npos; the length is then far too large, and substr cuts it to
    // the end of the name.
    return Numbers::ParseInt(std::string_view(name).substr(start, name.find('_', start) - start));
}

// A malformed name is logged and gives 0, which callers can't tell from a real 0.
int DrawnObjectManager::GetRoleID(const std::string& name) {
    std::optional<int> id = NumberAt(name, 1);
    if (!id) DebugTool::LogError("角色ID格式错误");
    return id.value_or(0);
}
int DrawnObjectManager::GetActivityRoleID(const std::string& name) {
    // Whatever follows a dot is cut off, so "Role_2.x" gives 2. Unlike its neighbours this one
    // fails silently, with 0.
    std::string_view last = std::string_view(name).substr(name.rfind('_') + 1);
    return Numbers::ParseInt(last.substr(0, last.find('.'))).value_or(0);
}
int DrawnObjectManager::GetActivityMaterialID(const std::string& name) {
    std::optional<int> id = NumberAt(name, 3);
    if (!id) DebugTool::LogError("获取主岛屿活动材料种类名称格式错误 {}", name);
    return id.value_or(0);
}

template <class Result>
struct ByCategory {
    CategoryID category;
    Result result;
};
// Searched from the top: a kind that has several of these categories gets the type of the first
// row that fits.
static constexpr ByCategory<BuildType> buildTypes[] = {
    {CategoryID::Post, BuildType::邮局},        {CategoryID::Fire, BuildType::消防局},
    {CategoryID::HighSchool, BuildType::高中},  {CategoryID::Hospital, BuildType::医院},
    {CategoryID::Restaurant, BuildType::餐厅},  {CategoryID::Gym, BuildType::健身房},
    {CategoryID::Museum, BuildType::博物馆},    {CategoryID::Gallery, BuildType::画廊},
    {CategoryID::Court, BuildType::法院},       {CategoryID::Garage, BuildType::车库},
    {CategoryID::RepairShop, BuildType::修理厂}};
// Read in both directions: from category to food in GetIngredienTypeByFactory, and from food to
// category in ChangeFactoryToCoin.
static constexpr ByCategory<IngredientType> factories[] = {
    {CategoryID::FactoryMilk, IngredientType::牛奶},   {CategoryID::FactoryFish, IngredientType::鱼},
    {CategoryID::FactoryEgg, IngredientType::鸡蛋},    {CategoryID::FactoryGrape, IngredientType::树莓},
    {CategoryID::FactoryPotato, IngredientType::土豆}, {CategoryID::FactoryTomatoes, IngredientType::番茄},
    {CategoryID::FactorySugar, IngredientType::方糖},  {CategoryID::FactoryMushroom, IngredientType::蘑菇}};

BuildType DrawnObjectManager::GetDrawnBuildType(const MatchObjectDefinition& kind) {
    for (const auto& each : buildTypes)
        if (kind.HasCategory(each.category)) return each.result;
    return BuildType::无;
}
IngredientType DrawnObjectManager::GetIngredienTypeByFactory(const DrawnObject& factory) {
    for (const auto& each : factories)
        if (factory.HasCategory(each.category)) return each.result;
    // An object that is no factory gets the same answer as the first row, so callers must know
    // beforehand that they hold a factory.
    return IngredientType::牛奶;
}

std::vector<const MatchObjectDefinition*> DrawnObjectManager::GetLastDrawnDefinition(const DrawnObject& object,
                                                                                     int lastCount) {
    std::vector<const MatchObjectDefinition*> last;
    if (object.Definition->Categories.empty()) return last;
    // The first category alone decides which kinds are considered. The result depends on their
    // coming in rising order.
    auto kinds = MatchObjectDefinition::GetDefinitionsForCategories({ToText(object.Definition->Categories.front())});
    // Walks from the back. The index is compared before it is lowered, so the body sees size - 1
    // down to 0 and the unsigned value can't wrap inside it. Of five buildings with lastCount 2,
    // it takes the fifth and then the fourth.
    for (size_t i = kinds.size(); i-- > 0 && int(last.size()) < lastCount;)
        if (kinds[i]->HasCategory(CategoryID::Build)) last.push_back(kinds[i]);
    return last;
}

// ---- changes ----

DrawnObject* DrawnObjectManager::CrearDrawnByPointCell(int x, int y, const std::string& name) {
    const Cell* cell = Board::Instance()->GetCellWithBoard(x, y);
    // Both checks come before anything moves, so a bad cell or name leaves the board as it was.
    if (!cell || !MatchObjectDefinition::Find(name)) return nullptr;
    Ref<DrawnObject> there = cell->m_occupant;
    if (there && !there->Definition->Draggable) there = nullptr;
    // The occupant gives up its cells first, or the new object would find this one taken and swoop
    // to another.
    if (there) there->VacateMetaCell();
    DrawnObject* made = DrawnObject::CreateAtPointAndSwoopToFreeCell(name, cell->Center());
    if (made) made->MainInitialization();  // so that it is found
    // Only now does the old occupant look for a place; any earlier it could settle in the cell it
    // has just left. It is done even if nothing was made, since it holds no cells at this point.
    if (there) Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*there, false);
    return made;
}

void DrawnObjectManager::CreatTransparentStaticDrawn(DrawnObject& object, TvIndex index, const std::string& name) {
    const Cell* anchor = object.m_metaCell ? object.m_metaCell.Anchor() : nullptr;
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    // Checked before the object is destroyed, so an unknown name costs nothing.
    if (!kind) return;
    if (anchor && anchor->m_xIndex == index.x && anchor->m_yIndex == index.y) {
        object.DestroyAndReplaceWith(*kind);
        return;
    }
    // Destroyed first, so that CrearDrawnByPointCell doesn't meet it as an occupant and move it
    // aside.
    object.DestroyDrawnObject();
    CrearDrawnByPointCell(index.x, index.y, name);
}

void DrawnObjectManager::ChangeFactoryToCoin(IngredientType type) {
    const Silence silence;
    auto change = [](const std::vector<DrawnObject*>& objects, auto&& coin) {
        // Walks a copy, because replacing an object changes the very registry list that may have
        // been passed in. Where no definition exists for the coin, the object stays.
        for (DrawnObject* each : std::vector(objects))
            if (const MatchObjectDefinition* kind =
                    MatchObjectDefinition::Find(ChainNameManager::GetCoinChainName(coin(*each))))
                each->DestroyAndReplaceWith(*kind);
    };
    // Crops on dead land are changed as well, and each asks for coin 2.
    change(GetDrawnObjectOfNameInBorad(ChainNameManager::GetIngredientChainName(type), true),
           [](DrawnObject&) { return 2; });
    // Factories at chain positions below 3 ask for coin 1, the others for coin 2: position 2 gives
    // 1, position 3 gives 2.
    for (const auto& each : factories)
        if (each.result == type)
            change(DrawnObject::ObjectsOf(each.category),
                   [](DrawnObject& object) { return object.Definition->ChainPosition < 3 ? 1 : 2; });
}

void DrawnObjectManager::SetFlyObjectsActive(bool active) {
    // Hidden objects have to stay in their category lists, since showing them again finds them
    // there.
    for (CategoryID category : {CategoryID::LifeFlowerSeeds, CategoryID::LootOrbs})
        for (DrawnObject* each : DrawnObject::ObjectsOf(category)) each->Object().SetActive(active);
}

void DrawnObjectManager::FadeAllDrawn(float alpha) {
    // Replaces the whole colour, not just its alpha: any tint is lost, and fading back to 1 leaves
    // plain white.
    for (DrawnObject* object : DrawnObject::GetAllDrawnObjects())
        for (SpriteRenderer* each : object->Object().GetAllInChildren<SpriteRenderer>()) each->color = {1, 1, 1, alpha};
}

// ---- effects ----

static void AddParticles(DrawnObject& object, const char* effect) {
    // Hung on the root, which moves with the object, and not on the object itself, whose scaling
    // tweens would distort the effect.
    if (SceneObject* made = Globals::CreateFromPrefabAt(effect, object.Position())) made->SetParent(object.m_root);
}
void DrawnObjectManager::CreateMatchParticlesFor(DrawnObject& object) {
    AddParticles(object, object.HasCategory(CategoryID::FactoryBreak) ? "Particle/ParticleRoot_CreatFactoryBreak"
                                                                      : "Particle/ParticleRoot_MatchLow");
}
void DrawnObjectManager::CreatFixBuildParticlesFor(DrawnObject& object) {
    AddParticles(object, "Particle/ParticleRoot_FixBuild");
}

void DrawnObjectManager::ShowFlyAndEffect(DrawnObject& object, Vec3 start, bool showEffect, SwoopType swoop) {
    // Off the grid there is no landing that would end it.
    if (object.m_targetMetaCell) {
        // Set before the jump, so that the flight starts with its type in place.
        object.SetSwoopType(swoop);
        object.TryJumpToSwooping(start);
    }
    if (showEffect && !object.IsDoomed()) object.HightLightNewObj();
}

// ---- told to the features ----

void DrawnObjectManager::CheckMissionCompleteState(const std::string& name) {
    // Nothing is checked here: it reports one made object of that kind as a deed.
    Deeds::Tell({DeedID::MakeObject, 1, MatchObjectDefinition::Find(name)});
}

// The variable exists for its initializer, which joins the handler to the moment of entering a
// level. Objects on dead land are passed over.
static const bool looksAtLevel = Moments::LevelEntered.Join(LevelTurn::LivingObjects, "living objects", [](Level&) {
    for (const Ref<DrawnObject> each : DrawnObject::GetAllDrawnObjects()) {
        if (!each || each->Dead()) continue;
        GameActionHandler::RegisterAction(GameActionTypeID::GetNewMeitrial, each);
        Moments::ObjectLives(*each);
    }
});

void DrawnObjectManager::CheckFixBuildHightLight(bool start) {
    for (DrawnObject* site : DrawnObject::ObjectsOf(CategoryID::FixBuild)) {
        // Stopped by name before anything else, so a second start replaces the glow and doesn't
        // add another loop.
        Tweens::Stop(site->Object(), {.name = "FixBuildHighlight"});
        SpriteRenderer* picture = site->Object().Get<SpriteRenderer>();
        if (!picture) continue;
        // The default colour is both how a site looks without the glow and where the tween sets
        // out from; the loop then swings between it and the pale green until a call with false
        // stops it.
        picture->color = {};
        if (start)
            Tweens::TintTo(site->Object(), {0.72f, 1, 0.55f, 1}, 0.5f)
                .Name("FixBuildHighlight")
                .Loop(TweenLoop::PingPong);
    }
}
