/*
 * Records which kinds of objects the player has found, and shows a chain of them as a row of
 * cards. An object that comes to life during play marks its kind as just discovered; entering a
 * level fills in what the book should already know. The dialog reads the same state from the
 * definitions: a card stays locked until its kind is fully discovered, and a tap can open it in
 * place. The state belongs to the kind and not to the single object.
 */
#include "features/collection/Menu_ItemsDiscovered.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/creatures/MonsterDefinition.h"
#include "features/guides/GuideManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

DESCRIBE(Menu_ItemsDiscovered, m_labelChain, m_headerDiscovery, m_headerChainInfo, m_grid)

using enum DiscoveryItemStateID;

// ---- new things ----

static bool IsPlaying() {
    // Without a level nothing counts as being played.
    const Level* level = Game::CurrentLevel();
    return level && level->m_state == Enums::LevelStateID::Playing;
}
static bool BelongsInBook(const MatchObjectDefinition& kind) {
    return kind.HasChain() || kind.HasCategory({CategoryID::Ingredient, CategoryID::SouvenirBox, CategoryID::Souvenir,
                                                CategoryID::Kelp, CategoryID::HaskHouse});
}

// What stands there when an island is entered doesn't fly: the HUD has no buttons yet.
static void FlyIntoBook(DrawnObject& object) {
    SceneObject* book = HudButton::Find("atlasObj");
    // If the button or the flight is missing, the sound is left out too.
    if (!book || !FlyTween::Exists()) return;
    // Kinds without a chain don't fly; for them there is just the sound at the button.
    if (object.Definition->HasChain())
        FlyTween::PlayCreateTween(*object.Definition, object.Object(), *book, FliesFrom::Board);
    AudioManager::Instance()->PlayAtGui("SFX_JustDiscoveredItem", *book);
}

// All steps up to it.
static void CountAsFound(const MatchObjectDefinition& kind) {
    // Marks the kind itself along with the steps before it, and leaves alone what is already
    // discovered. For a kind at position 4 with 1 and 2 known, 3 and 4 become new; 5 isn't
    // touched.
    if (!kind.ChainObj) return;
    for (MatchObjectDefinition* earlier : kind.ChainObj->ChainMatchObjectDefinition())
        if (earlier->ChainPosition <= kind.ChainPosition && !AtlasRedUtils::IsItemDiscoverd(earlier))
            earlier->m_discoveryState = JustDiscoveredAndUnlockable;
}
// Whoever is awake has been in all his pieces, though parcels hold none of the first step.
static bool IsPerson(const MatchObjectDefinition& kind) {
    return kind.HasCategory({CategoryID::RoleEnd, CategoryID::NormalWorker});
}

void Menu_ItemsDiscovered::TryItemDiscovered(DrawnObject& object) {
    // Just the first object of a kind gets past this, and none while the level isn't being played,
    // such as during its loading; the catching up below is there for those.
    if (AtlasRedUtils::IsItemDiscoverd(object.Definition) || !IsPlaying()) return;
    MatchObjectDefinition& kind = *MatchObjectDefinition::Find(object.Definition->PrefabName);
    // A kind may have a guide without belonging in the book. Its state isn't set here, so further
    // objects of that kind can reach this line again.
    if (kind.IsCheckFirstGuide || BelongsInBook(kind)) GuideManager::TriggerFirstGetGuide(kind.PrefabName);
    if (!BelongsInBook(kind)) return;
    // Raised before the state changes, so whoever listens still finds the kind's old state.
    Discovers(object);
    kind.m_discoveryState = JustDiscoveredAndUnlockable;
    if (IsPerson(kind)) CountAsFound(kind);
    // The thing is recorded in any case; the flight and its sound wait until guide 16 is done.
    if (GuideManager::IsAlreadyGuide(16)) FlyIntoBook(object);
}

static const bool discovers = Moments::ObjectLives.Join("book", Menu_ItemsDiscovered::TryItemDiscovered);

// An island that was played before there was a book: what stands there was merged from all that comes before it.
static const bool remembers = Moments::LevelEntered.Join(LevelTurn::Atlas, "book", [](Level&) {
    // Stays true if no kind with a chain is discovered yet. Discovered kinds without a chain are
    // passed over, so they alone don't make the book count as begun.
    bool isNew = true;
    for (auto [name, kind] : MatchObjectDefinition::Definitions) {
        if (!kind->HasChain() || !AtlasRedUtils::IsItemDiscoverd(kind.get())) continue;
        isNew = false;
        // Runs at each entry and not just the first, so that the earlier steps of people are
        // filled in for books that have already begun.
        if (IsPerson(*kind)) CountAsFound(*kind);
    }
    // Once the book is begun, standing objects are no longer used to fill it. Otherwise what was
    // loaded from the save and is alive counts, each with all steps before it; neither flight nor
    // sound comes with it.
    if (!isNew) return;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (each->LoadedFromSave && !each->Dead()) CountAsFound(*each->Definition);
});

// ---- the dialog ----

static const bool shows = Component_ObjectInfoBar::AsksForChain.Join("book", [](const MatchObjectDefinition& kind) {
    PopupManager::Show(std::make_shared<DiscoveryMenuDefinition>(kind, DiscoveryMenuTypeID::ChainInfo),
                       PopupAdditionMode::STACK);
});

void Menu_ItemsDiscovered::Fill() {
    const auto& told = Told<DiscoveryMenuDefinition>();
    m_headerChainInfo->Object().SetActive(told.Type == DiscoveryMenuTypeID::ChainInfo);
    m_headerDiscovery->Object().SetActive(told.Type == DiscoveryMenuTypeID::Discovery);
    m_labelChain->SetText(told.Definition->ChainName());
    const DiscoveryChain* chain = DiscoveryChainManager::DiscoveryChains[told.Definition->ChainLocID()];
    // Without a chain only the headers and the name are set.
    if (!chain) return;
    auto kinds = chain->ChainMatchObjectDefinition();
    // A chain that is shorter than its declared size is logged, but the steps that are there are
    // still shown.
    if (int(kinds.size()) < chain->ChainSize)
        DebugTool::LogError(
            "Encountered a null instance in a DiscoveryChain where we expected to find an item. Chain: "
            "{0} thinks it has {1} items, but a null item was found at chain.Chain[i] where i={2}",
            told.Definition->EnglishChainName, chain->ChainSize, kinds.size());
    // The last card gets no arrow, as nothing follows it.
    m_grid->Show(kinds,
                 [&](Parts entry, MatchObjectDefinition* kind) { ShowEntry(entry, *kind, kind == kinds.back()); });
    // Cards stand in the order of `kinds`, so the place in the list is also the number of the
    // card: the third kind scrolls to card 2. A kind that isn't in its own chain leaves the
    // scrolling as it is.
    auto shown = std::find(kinds.begin(), kinds.end(), told.Definition);
    if (shown != kinds.end())
        m_grid->Object().GetInParents<ScrollView>()->CenterOn(*(*m_grid)[int(shown - kinds.begin())]);
}

static std::string LevelLabel(const MatchObjectDefinition& kind) {
    // The order decides: an egg is called an egg even if it has a visible level, and a wonder is
    // named as such only if it has none. Others get an empty label.
    if (kind.IsEgg) return ScriptLocalization::Get("Script/Egg");
    if (kind.HasVisibleLevel())
        return fmt::format("{} {}", ScriptLocalization::Get("Script/ObjectLevelLabel"), kind.VisibleLevel);
    return kind.IsWonder() ? ScriptLocalization::Get("Script/HeroItem") : "";
}

void Menu_ItemsDiscovered::ShowEntry(Parts entry, MatchObjectDefinition& kind, bool isLast) {
    bool isNew = AtlasRedUtils::IsMatchdefHaveRed(&kind);
    entry.Shown("Arrow", !isLast);
    entry.Text("Level", LevelLabel(kind));
    if (kind.m_discoveryState == Discovered) return ShowAsDiscovered(entry, kind, false);
    for (const char* part : {"Icon", "Name", "Rarity", "Rays"}) entry.Shown(part, false);
    entry.Shown("Locked", true);
    entry.Shown("Locked/Tap", isNew);
    entry.Shown("Rays", isNew);
    entry.Text("Locked/Unknown", isNew ? ScriptLocalization::Get("Script/Discovery_YouDiscovered") : "???");
    UpdateDescriptionState(entry, kind);
    // Locked cards all get the click, new or not; OpenBox decides, and the card changes only if it
    // returns true. The handler holds its own copy of the entry but a reference to the kind, which
    // must therefore outlive the card.
    entry.OnClick("", [entry, &kind] {
        if (AtlasRedUtils::OpenBox(kind, entry.whole)) ShowAsDiscovered(entry, kind, true);
    });
}

void Menu_ItemsDiscovered::ShowAsDiscovered(Parts entry, const MatchObjectDefinition& kind, bool rays) {
    auto& icon = entry.Get<Component_Ui_DrawnObjectIcon>("Icon");
    DrawnObject::CreateIcon_ForUi(kind.PrefabName, {.container = &icon});
    // The card may just have been locked, so each part that ShowEntry hid is switched back
    // explicitly.
    for (const char* part : {"Icon", "Name", "Rarity"}) entry.Shown(part, true);
    entry.Shown("Rays", rays);
    entry.Shown("Locked", false);
    entry.Text("Name", kind.Name());
    if (kind.Rarity) {
        entry.Text("Rarity", fmt::format("({})", kind.Rarity->Name()));
        kind.Rarity->FormatRarityLabel(entry.Get<Label>("Rarity"));
    }
    UpdateDescriptionState(entry, kind);
    // Comes after the icon was created, as there is no object to animate before; null is skipped.
    // Since Fill() also leads here, the discovered cards all bounce when the dialog opens.
    if (DrawnObject* shown = icon.DrawnObj()) Tween::PunchScale(shown->Object(), "ObjectDiscover");
}

// The first steps tell what they are, later ones once the player is close.
static bool ShouldShowDescriptionBasedOnChainPosition(const MatchObjectDefinition& kind) {
    // Positions up to 3 always tell. Position 6 does so if the sibling at 5 or at 4 is discovered;
    // one that is found but not opened yet doesn't count. Wonders beyond the third position are
    // left out of this and tell nothing until they are discovered themselves.
    if (kind.ChainPosition <= 3) return true;
    auto isKnown = [&](int before) {
        const auto* sibling = DiscoveryChainManager::GetChainSiblingAtIndex(&kind, kind.ChainPosition - before);
        return sibling && sibling->m_discoveryState == Discovered;
    };
    return !kind.IsWonder() && (isKnown(1) || isKnown(2));
}

void Menu_ItemsDiscovered::UpdateDescriptionState(Parts entry, const MatchObjectDefinition& kind) {
    std::string text = kind.DescriptionShort_Base();
    // For dragons, power and work capacity take the place of the usual description.
    if (const MonsterDefinition* dragon = MonsterDefinition::Of(&kind))
        text = fmt::format("{}: [008040]{}[-]\n{}: [b02e36]{}[-]", ScriptLocalization::Get("Script/DragonPower"),
                           kind.DragonPower, ScriptLocalization::Get("Script/CampActionsLabel"), dragon->WorkCapacity);
    entry.Text("Description", text);
    // The text is set even when it stays hidden. The state is read here afresh, so this must run
    // after OpenBox has had its chance to change it.
    entry.Shown("Description", kind.m_discoveryState == Discovered || ShouldShowDescriptionBasedOnChainPosition(kind));
}
