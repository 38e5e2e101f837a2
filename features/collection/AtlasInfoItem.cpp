/*
 * Shows one chain of the collection: its title, how many kinds were met, a grid of entries and,
 * for some, a description that takes the grid's place. InitInfo picks the kinds and sets the
 * height, and OnRefresh counts again and marks the grid as out of date. Inside a scroll view the
 * grid is drawn by EachFrame once it comes into sight; elsewhere OnRefresh draws it at once if it
 * is active. Opening a box on an entry refreshes the item and then its surroundings.
 */
#include "features/collection/AtlasInfoItem.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIPanel.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/AtlasUIPanel.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(AtlasInfoItem, atlasTitle, count, uiGrid, roleDesText, switchBtn, roleIcon, lockSprite, headHeight, lineHeight,
         isOnlyShow, showsNames, OnClickSwitch)

void AtlasInfoItem::InitInfo(const DiscoveryChain& chain, Callback<> refreshAction) {
    this->refreshAction = std::move(refreshAction);
    discoveryChain = &chain;
    const Level* level = Game::CurrentLevel();
    kinds = AtlasRedUtils::KindsOf(chain, level ? level->ID : "");
    totalCount = chain.ChainSize;
    // Rounds up, so that a row begun counts as a whole one: with 5 columns, 7 kinds would give (7
    // + 4) / 5 = 2 lines.
    int lines = (int(kinds.size()) + columsCount - 1) / columsCount;
    Get<Widget>()->SetHeight(headHeight + lineHeight * lines);
    OnRefresh();
}

void AtlasInfoItem::OnRefresh() {
    finisheCount = int(std::count_if(kinds.begin(), kinds.end(), AtlasRedUtils::IsItemDiscoverd));
    haveRed = std::any_of(kinds.begin(), kinds.end(), AtlasRedUtils::IsMatchdefHaveRed);
    // The counts above are set even for an empty list, but the title and the role below need a
    // first kind.
    if (kinds.empty()) return;
    atlasTitle->SetText(kinds.front()->ChainName());
    if (count) count->SetText(fmt::format("{}/{}", finisheCount, kinds.size()));
    isUpToDate = false;
    if (uiGrid->Object().IsActive() && !Object().GetInParents<ScrollView>()) ShowEntries();
    if (!roleDesText) return;

    bool isAllMet = finisheCount >= totalCount;
    // The description comes from the last link of the chain, and is used only when enough kinds
    // were met.
    const MatchObjectDefinition& last = *discoveryChain->Chain[size_t(totalCount) - 1];
    roleDesText->SetText(isAllMet ? last.DescriptionShort_Base()
                                  : ScriptLocalization::Get("Dialogs/Mysterious_KeepPlaying"));
    if (roleIcon) ShowRole(isAllMet);
    if (switchBtn) switchBtn->SetActive(isAllMet && !haveRed);
    // The description replaces the grid when all is met and no box waits to be opened, or when a
    // role has nothing met yet. As long as a box waits in a complete chain, the grid stays so that
    // it can be reached.
    ShowDescription((isAllMet && !haveRed) || (roleIcon && finisheCount == 0));
}

// Must run after OnRefresh has set the title and the description, since it overwrites both: an
// incomplete role hides its name behind a general title, a complete one may put its own story in.
void AtlasInfoItem::ShowRole(bool isAllMet) {
    int role = DrawnObjectManager::GetRoleID(kinds.front()->PrefabName);
    UiAtlasUtils::SetRoleIconSprite(*roleIcon, role);
    roleIcon->material = nullptr;
    if (!isAllMet) UiAtlasUtils::SetSpriteGreyInPanel(*roleIcon);
    lockSprite->SetActive(!isAllMet);
    if (!isAllMet) return atlasTitle->SetText(ScriptLocalization::Get("Dialogs/Mysterious_character"));
    // Not everybody has a story of his own.
    const std::string term = fmt::format("Dialogs/Role_Des_{}", role);
    // A term without a text comes back as itself; the description set before is then kept.
    if (std::string story = ScriptLocalization::Get(term); story != term) roleDesText->SetText(story);
}

void AtlasInfoItem::ShowDescription(bool on) {
    isDescribed = on;
    roleDesText->Object().SetActive(on);
    uiGrid->Object().SetActive(!on);
}
void AtlasInfoItem::OnClickSwitch() { ShowDescription(!isDescribed); }

// An item outside a scroll view counts as in sight.
bool AtlasInfoItem::IsInWindow() const {
    const ScrollView* list = Object().GetInParents<ScrollView>();
    return !list || list->Panel()->WorldWindow().Overlaps(Get<Widget>()->WorldBounds());
}
// Only grids in sight are active, which spares the rest of a long list. Scrolling away and back
// doesn't fill the entries again; that needs isUpToDate to be false.
void AtlasInfoItem::EachFrame() {
    bool isSeen = !isDescribed && IsInWindow();
    uiGrid->Object().SetActive(isSeen);
    if (isSeen && !isUpToDate) ShowEntries();
}
void AtlasInfoItem::ShowEntries() {
    isUpToDate = true;
    uiGrid->Show(kinds, [this](Parts entry, MatchObjectDefinition* kind) { ShowEntry(entry, *kind); });
}

// ---- a thing ----

// What it is worth stands below a coin; all else has its name there.
static void ShowWorth(Parts entry, const MatchObjectDefinition& kind, bool showsName) {
    // Worth and name share one place, so at most one of them is shown. A role shows neither its
    // name nor, unless it is a currency, a worth.
    bool isWorth = kind.HasCategory(CategoryID::Currency) && kind.Strength > 0;
    entry.Shown("Worth", isWorth);
    entry.Shown("Name", !isWorth && showsName && !kind.HasCategory(CategoryID::Role));
    entry.Text("Name", kind.Name());
    if (!isWorth) return;
    entry.Text("Worth", Globals::FormatWithCommas(int(kind.Strength)));
    // The first category that fits decides; a currency that is none of the three gets the energy
    // icon.
    CurrencyID currency = kind.HasCategory(CategoryID::Coins)      ? CurrencyID::Emblems
                          : kind.HasCategory(CategoryID::Dollars)  ? CurrencyID::Premium
                          : kind.HasCategory(CategoryID::Winnower) ? CurrencyID::Winnower
                                                                   : CurrencyID::Energy;
    UiAtlasUtils::SetCurrenySprite(entry.Get<Sprite>("Worth/Icon"), currency);
}

// Of what wasn't met only the next one is seen, as a grey shape.
void AtlasInfoItem::ShowEntry(Parts entry, MatchObjectDefinition& kind) {
    size_t index = size_t(std::find(kinds.begin(), kinds.end(), &kind) - kinds.begin());
    bool isMet = AtlasRedUtils::IsItemDiscoverd(&kind),
         isBoxed = AtlasRedUtils::IsMatchdefHaveRed(&kind) && !isOnlyShow;
    // The first entry has none before it and is never near. If the first two kinds were met, the
    // third is near, grey but at full strength without a lock; the fourth is faded to 0.4 and
    // locked.
    bool isNear = index > 0 && AtlasRedUtils::IsItemDiscoverd(kinds[index - 1]);

    Sprite& icon = entry.Get<Sprite>("Icon");
    UiAtlasUtils::SetCreateItemSpriteByType(icon, &kind, kind.HasCategory(CategoryID::Currency) ? 110 : 125,
                                            SpriteSizeType::WidthAndHeight, true);
    icon.material = nullptr;
    icon.color.a = isMet || isNear ? 1 : 0.4f;
    if (!isMet) UiAtlasUtils::SetSpriteGreyInPanel(icon);
    entry.Shown("Icon", !isBoxed);
    entry.Shown("Locked", !isMet && !isNear);
    entry.Shown("Box", isBoxed);
    // An arrow points to the next entry in the same row, so the last kind and the last column have
    // none.
    entry.Shown("Arrow", index + 1 < kinds.size() && index % columsCount != columsCount - 1);
    ShowWorth(entry, kind, showsNames);
    entry.OnClick("Box", [this, entry, &kind] { OnClickItem(entry, kind); });
}

// Does nothing unless the box really opened. OnRefresh comes first so that the counts are right,
// then the entries are drawn at once, before the animation below plays on this one.
void AtlasInfoItem::OnClickItem(Parts entry, MatchObjectDefinition& kind) {
    if (!AtlasRedUtils::OpenBox(kind, entry.whole)) return;
    OnRefresh();
    ShowEntries();
    refreshAction();
    if (auto* book = Object().GetInParents<AtlasUIPanel>()) book->RefreshAllPips();

    AudioManager::Instance()->PlayByClipName("SFX_BookBox");
    SceneObject& lid = entry["Opened"];
    lid.SetActive(true);
    // An earlier run leaves the lid at 1.25 and fully faded, so size and alpha are put back before
    // it grows and fades again.
    lid.SetLocalScale(1);
    lid.Get<Widget>()->color.a = 1;
    Tweens::ScaleTo(lid, 1.25f, 0.35f);
    Tweens::FadeTo(lid, 0, 0.35f).OnEnd(&lid, [&lid] { lid.SetActive(false); });
    entry["Icon"].SetLocalScale(0.3f);
    // OutBack carries the icon a little past full size before it settles at 1.
    Tweens::ScaleTo(entry["Icon"], 1, 0.5f).Ease(Ease::OutBack);
}
