/*
 * Shows what a gift box holds, or lets the player choose a species from it, and hands out the
 * fish. Open fetches the gift data and LetChoose passes none; both go through Show, and whether
 * giftData is set decides what Fill lists and which taps work. With a gift, ClickOpen only notes
 * the wish and closes, and Closed unpacks the box. Without one, OnClickSelectItem hands out the
 * fish itself and lets go of the box before closing, so Closed has nothing left to unpack.
 */
#include "features/ocean/OpenGiftPanel_Ocean.h"

#include "engine/ui/Sprite.h"
#include "features/gifts/Component_Ui_OpenGiftPanel.h"
#include "features/guides/GuideManager.h"
#include "features/ocean/FishIslandManager.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(OpenGiftPanel_Ocean, ClickOpen, OnClickHint)
DESCRIBE(OceanGiftPanel, OnClickTipBtn)

void OpenGiftPanel_Ocean::Open(DrawnObject& box) {
    Show(box, GiftDefinitionManager::Instance()->GetGiftData(box.Definition->GiftMenuID, *box.Definition));
}
void OpenGiftPanel_Ocean::LetChoose(DrawnObject& box) { Show(box, {}); }

void OpenGiftPanel_Ocean::Show(DrawnObject& box, std::optional<GiftData> gift) {
    auto* panel = dynamic_cast<OpenGiftPanel_Ocean*>(UIUtil::GetNormalUIPanel(ConstUtils::OpenGiftPanel_Ocean));
    // A panel in view keeps its box: a second tap must not exchange box and gift under what the
    // player is looking at.
    if (!panel || panel->isOnShow) return;
    panel->box = box;
    panel->giftData = std::move(gift);
    UIUtil::OpenView(panel);
}

// ---- what it shows ----

struct GiftLine {
    std::string picture, name, count;
    std::string kind;  // that a tap chooses; empty where nothing is to choose
};

static std::string CountText(const RangeI& count) {
    // A fixed count of 3 reads "x3", a range from 6 to 8 reads "x6~8".
    return count.Min == count.Max ? fmt::format("x{}", count.Min) : fmt::format("x{}~{}", count.Min, count.Max);
}
static std::string NameOf(const std::string& kind) {
    const auto* definition = MatchObjectDefinition::Find(kind);
    return definition ? definition->Name() : "";
}

static std::vector<GiftLine> FishIn(const GiftData& gift) {
    // Ties each layer of fish to its picture and its word for the rarity. The order here is the
    // order of the rows.
    static constexpr struct {
        GiftLayer layer;
        const char *picture, *term;
    } rarities[]{{GiftLayer::NormalFish, "fish|Clownfish/Fish_2", "Script/Rarity_Uncommon"},
                 {GiftLayer::RareFish, "fish|Veiltail/Fish_2", "Script/Rarity_Rare"},
                 {GiftLayer::EpicFish, "fish|Dragonfish/Fish_2", "Script/Rarity_Epic"}};
    std::vector<GiftLine> lines;
    for (const auto& [layer, picture, term] : rarities)
        if (const GiftData::Layer& fish = gift.layers[size_t(layer)]; fish.count && !fish.candidates.empty())
            lines.push_back({picture, ScriptLocalization::Get(term), CountText(*fish.count), ""});
    return lines;
}

// How many come of a species that was chosen, by the rarity of the box.
static std::optional<RangeI> FishToChoose(RarityID rarity) {
    // Other rarities give no range. Fill then lists no species, so none can be chosen from such a
    // box.
    switch (rarity) {
        case RarityID::Uncommon:
            return RangeI(6, 8);
        case RarityID::Rare:
            return RangeI(7, 10);
        case RarityID::Epic:
            return RangeI(8, 12);
        default:
            return {};
    }
}
static RarityID RarityOf(const DrawnObject& box) {
    // A definition may have no rarity. Such a box counts as NONE, for which FishToChoose has no
    // range.
    return box.Definition->Rarity ? box.Definition->Rarity->Rareness : RarityID::NONE;
}

void OpenGiftPanel_Ocean::Fill() {
    if (!box) return;
    // Forgets a wish from an earlier showing, so that merely closing the panel does not open this
    // box.
    isOpenGift = false;
    Parts nodes = *dialog;
    nodes.Text("Title", box->Definition->Name());
    ExtensionUtils::SetSprite(nodes.Get<Sprite>("Box"), box->Definition->PrefabName);
    std::vector<GiftLine> lines;
    if (giftData) lines = FishIn(*giftData);
    // Asked before the rows below are added: the hint belongs only to a gift with layers of fish,
    // not to the plain list of rewards or to a choice.
    nodes.Shown("Hint", !lines.empty());
    nodes.Shown("Open", giftData.has_value());
    nodes.Term("Text", giftData ? "Ocean/Gift_Holds" : "Ocean/Gift_Choose");
    // A gift without any layer of fish lists its possible rewards by name instead, with no count.
    if (giftData && lines.empty())
        for (const std::string& name : giftData->rewardObjectName) lines.push_back({"", NameOf(name), "", name});
    // For a choice, each egg of the box's rarity becomes a row with the same range. An uncommon
    // box shows "x6~8" beside every species.
    if (const auto count = FishToChoose(RarityOf(*box)); !giftData && count)
        for (const std::string& egg : FishIslandManager::EggsOf(RarityOf(*box)))
            lines.push_back({"", NameOf(egg), CountText(*count), egg});
    rows->Show(lines, [this](Parts cell, const GiftLine& line) {
        Sprite& icon = cell.Get<Sprite>("Icon");
        if (line.picture.empty())
            UiAtlasUtils::SetCreateItemSprite(icon, MatchObjectDefinition::Find(line.kind));
        else
            UiAtlasUtils::SetSpriteByAtlas(icon, line.picture);
        ExtensionUtils::SetSpriteByType(icon, 150, SpriteSizeType::WidthAndHeight);
        cell.Text("Name", line.name);
        cell.Text("Count", line.count);
        // The kind is copied, since the lines are gone when the tap comes. With a gift it is
        // empty, and OnClickSelectItem then returns at once, so those rows only inform.
        cell.OnClick("", [this, kind = giftData ? "" : line.kind] { OnClickSelectItem(kind); });
    });
}

void OpenGiftPanel_Ocean::OnClickHint() {
    if (box) ShopInfoPop::Show(*box->Definition);
}

// ---- what it gives ----

void OpenGiftPanel_Ocean::ClickOpen() {
    isOpenGift = true;
    OnClickClose();
}

// Once the player sees the island again.
void OpenGiftPanel_Ocean::Closed() {
    // All three members are emptied whichever way the panel closes, so nothing is carried over to
    // the next box. Unpacking happens only if the player asked for it and there is a gift, and the
    // tap is confirmed only if unpacking succeeded.
    Ref<DrawnObject> opened = std::exchange(box, nullptr);
    const std::optional<GiftData> gift = std::exchange(giftData, {});
    if (!std::exchange(isOpenGift, false) || !gift || !OpenGiftDefinition::Unpack(opened, *gift)) return;
    // Read before the tap is confirmed, so the box need not be touched afterwards.
    const bool isRare = RarityOf(*opened) == RarityID::Rare;
    opened->ConfirmedTap();
    if (isRare) GuideManager::TriggleRareFishGiftOpenGuide();
}

void OpenGiftPanel_Ocean::OnClickSelectItem(const std::string& kind) {
    // A second tap finds no box any more, so one box cannot pay out twice.
    if (kind.empty() || !box || box->IsDying()) return;
    const std::optional<RangeI> count = FishToChoose(RarityOf(*box));
    // The range is there whenever a kind is, as Fill makes rows with a kind to choose only if
    // FishToChoose gave one. The position is read while the box still exists.
    FishIslandManager::ExchangeAllFishGift(kind, box->Position2D(), count->Random());
    std::exchange(box, nullptr)->DestroyDrawnObject();
    OnClickClose();
}
