/*
 * Turns board objects, currencies, buffs and roles into picture names and puts them on sprites.
 * Names built here go through SetSprite, while ready entries go through SetSpriteByAtlas, which
 * checks their form. A board object uses its own entry, or else the picture from its prefab.
 * Centring measures the picture in place, so it has to come after the picture is set.
 */
#include "game/ui/widgets/UiAtlasUtils.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "game/assets/PrefabDB.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/Hud.h"

void UiAtlasUtils::SetSprite(Sprite& sprite, const std::string& atlas, const std::string& name) {
    sprite.picture = atlas + "|" + name;
}

static void CenterWhatIsSeen(Sprite& sprite) {
    const Picture* picture = sprite.picture.Get();
    float aside = picture ? (picture->size.x - picture->trimMin.x - picture->trimMax.x) / 2 / picture->size.x : 0;
    ExtensionUtils::SetLocalX(sprite.Object(), aside * float(sprite.Width()));
}

void UiAtlasUtils::SetSpriteByAtlas(Sprite& sprite, const std::string& entry, bool refreshPosition) {
    size_t bar = entry.find('|');
    // Exactly one bar is accepted: "ui|Coin" passes, while "Coin" and "a|b|c" are logged and leave
    // the sprite as it was.
    if (bar == entry.npos || entry.find('|', bar + 1) != entry.npos)
        return Log::Error("图集路径{}配置不规范，参考模板：FirstUIAtlas|Post_6 ", entry);
    sprite.picture = entry;
    if (refreshPosition) CenterWhatIsSeen(sprite);
}

void UiAtlasUtils::SetCoinShopSpirite(Sprite& sprite, int index) {
    SetCommonAtlasUI(sprite, fmt::format("CoinGift_{}", index));
}
void UiAtlasUtils::SetCashShopSpirite(Sprite& sprite, int index) {
    SetCommonAtlasUI(sprite, fmt::format("CashGift_{}", index));
}

// A kind without an entry of its own looks as on the board.
void UiAtlasUtils::SetCreateItemSprite(Sprite& sprite, const MatchObjectDefinition* definition, bool refreshPosition) {
    // Without a definition the former picture stays, and its name goes into the log.
    if (!definition) return Log::Error("图片 {} 没有获取到合成物定义信息", sprite.picture.Name());
    const auto* entry = definition->UIAtlasData();
    // The prefab is used only when the entry is missing or empty. One that is badly written is
    // logged by SetSpriteByAtlas, and the old picture stays.
    if (entry && !entry->WholeImg.empty())
        SetSpriteByAtlas(sprite, entry->WholeImg);
    else {
        const SpriteRenderer* onBoard = PrefabDB::GetSpriteRendererFromPrefab(definition->PrefabName);
        // Without a renderer on the prefab, the prefab's own name serves as the picture's name.
        sprite.picture = onBoard ? onBoard->picture : PictureRef(definition->PrefabName);
    }
    if (refreshPosition) CenterWhatIsSeen(sprite);
}

void UiAtlasUtils::SetCreateItemSpriteByType(Sprite& sprite, const MatchObjectDefinition* definition, float size,
                                             SpriteSizeType type, bool refreshPosition) {
    // Centring isn't asked for here, because it depends on the sprite's width, which the fitting
    // below may change.
    SetCreateItemSprite(sprite, definition);
    ExtensionUtils::SetSpriteByType(sprite, size, type);
    if (refreshPosition) CenterWhatIsSeen(sprite);
}

void UiAtlasUtils::SetCurrenySprite(Sprite& sprite, CurrencyID currency, bool checkLand) {
    using enum CurrencyID;
    // This drawing lies in another atlas than "ui", where the names below are looked up, so it is
    // set directly.
    if (currency == FishBoxCapcity) return SetSpriteByAtlas(sprite, "fish|Clownfish/Fish_5");
    auto name = [&]() -> const char* {
        switch (currency) {
            case Emblems:
                return "Coin";
            case Stone:
                return "Stone";
            case Premium:
                return "Gem";
            case Energy: {
                Hud* hud = checkLand ? Hud::Instance().Get() : nullptr;
                // Blue needs a hud and a land that is neither the main one nor the ocean; without
                // `checkLand` or a hud it is the usual picture.
                return hud && !hud->isMainLand() && !hud->IsOceanLand() ? "EnergyBlue" : "Energy";
            }
            case Winnower:
                return "Pinwheel";
            case Worker:
            case VipWorker:
                return "Worker";
            case MainLevelExp:
            case OceanLevelExp:
            case HaskLevelExp:
                return "LevelStar";
            case Sun:
                return "WaterDrop";
            case LotteryTick_Premium:
                return "TicketGem";
            case LotteryTick_Limit:
                return "TicketLimit";
            case LotteryTick_Coin:
                return "TicketCoin";
            case LotteryScore_Premium:
            case LotteryScore_Limit:
                return "TicketPoints";
            case WeeklyExp:
                return "WeeklyExp";
            case Race_MainLand:
                return "Trophy";
            case Race_ActivityLand:
                return "TrophyIsland";
            default:
                return nullptr;
        }
    }();
    if (name) SetCommonAtlasUI(sprite, name);
}

void UiAtlasUtils::SetBuffSprite(Sprite& sprite, Enums::BuffType buff) {
    static const std::map<int, const char*> names{
        {2, "BoostBalloon"}, {5, "BoostSeeds"}, {6, "BoostPool"}, {7, "BoostEnergy"}};
    // A buff that isn't in the table leaves the sprite as it was.
    if (auto found = names.find(int(buff)); found != names.end()) SetCommonAtlasUI(sprite, found->second);
}

void UiAtlasUtils::SetRoleIconSprite(Sprite& sprite, const std::string& templateName) {
    SetRoleIconSprite(sprite, DrawnObjectManager::GetRoleID(templateName));
}
void UiAtlasUtils::SetRoleIconSprite(Sprite& sprite, int role) {
    // Role 31 gives "roles|hr_31/Avatar".
    SetSprite(sprite, "roles", fmt::format("hr_{}/Avatar", role));
}
void UiAtlasUtils::SetRoleIconSprite_Half(Sprite& sprite, int role) {
    SetSprite(sprite, "roles", fmt::format("hr_{}/Bust", role));
}
// Only the material changes; the picture stays, and setting another one here doesn't bring the
// former material back.
void UiAtlasUtils::SetSpriteGrey(Sprite& sprite) { sprite.material = Material::Find("Material/GreyNormal"); }
