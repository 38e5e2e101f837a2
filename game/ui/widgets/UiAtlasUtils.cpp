#include "game/ui/widgets/UiAtlasUtils.h"

#include "engine/ui/Sprite.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/Hud.h"

void UiAtlasUtils::SetSprite(Sprite& sprite, const std::string& atlas, const std::string& name) {
    sprite.picture = atlas + "|" + name;
}

void UiAtlasUtils::SetSpriteByAtlas(Sprite& sprite, const std::string& entry) {
    size_t bar = entry.find('|');
    if (bar == entry.npos || entry.find('|', bar + 1) != entry.npos)
        return Log::Error("图集路径{}配置不规范，参考模板：FirstUIAtlas|Post_6 ", entry);
    sprite.picture = entry;
}

// A kind without an entry of its own has a drawing of its name.
void UiAtlasUtils::SetCreateItemSprite(Sprite& sprite, const MatchObjectDefinition* definition) {
    if (!definition) return Log::Error("图片 {} 没有获取到合成物定义信息", sprite.picture.Name());
    const auto* entry = definition->UIAtlasData();
    if (entry && !entry->WholeImg.empty())
        SetSpriteByAtlas(sprite, entry->WholeImg);
    else
        sprite.picture = definition->PrefabName;
}

void UiAtlasUtils::SetCurrenySprite(Sprite& sprite, CurrencyID currency, bool checkLand) {
    using enum CurrencyID;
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
                return hud && !hud->isMainLand() && !hud->IsOceanLand() ? "EnergyBlue" : "Energy";
            }
            case Winnower:
                return "Wand";
            case Worker:
            case VipWorker:
                return "Worker";
            case MainLevelExp:
            case OceanLevelExp:
            case HaskLevelExp:
                return "Star";
            case Sun:
                return "Sunshine";
            case LotteryTick_Premium:
            case LotteryTick_Limit:
                return "TicketGem";
            case LotteryTick_Coin:
                return "TicketCoin";
            case LotteryScore_Premium:
                return "TicketPoints";
            case WeeklyExp:
                return "WeeklyExp";
            case Race_MainLand:
                return "RaceMain";
            case Race_ActivityLand:
                return "RaceActivity";
            default:
                return nullptr;
        }
    }();
    if (name) SetCommonAtlasUI(sprite, name);
}

void UiAtlasUtils::SetRoleIconSprite(Sprite& sprite, int role) {
    SetSprite(sprite, "roles", fmt::format("hr_{}_avatar", role));
}
void UiAtlasUtils::SetRoleIconSprite_Half(Sprite& sprite, int role) {
    SetSprite(sprite, "roles", fmt::format("hr_{}_portrait", role));
}
void UiAtlasUtils::SetSpriteGrey(Sprite& sprite) { sprite.material = Material::Find("Material/GreyNormal"); }
