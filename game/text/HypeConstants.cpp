/*
 * Holds a teaser's title and text in twelve languages and hands them out by language code. Both
 * getters walk the same small table from its top and copy what they find into a new string, so
 * callers keep nothing that points into it.
 */
#include "game/text/HypeConstants.h"

static constexpr struct {
    std::string_view code, title, text;  // the description begins with the title
} texts[]{
    {"en", "You have been chosen!",
     "Within a few weeks you will have a special feature that only a few Ysmereates get. Stay tuned!"},
    {"fr", "Vous avez été choisi\u00a0!",
     "D'ici quelques semaines, vous aurez une fonction spéciale réservée à quelques Ysméréates. Restez à "
     "l'écoute\u00a0!"},
    {"de", "Du wurdest auserwählt!",
     "In ein paar Wochen bekommst du etwas Besonderes, das nur wenige Auserwählte haben. Bleib dran!"},
    {"es", "¡Has sido elegido!",
     "Dentro de unas semanas tendrás una función especial que solo recibirán unos pocos ismereatas. ¡Permanece "
     "atento!"},
    {"ja", "あなたが選ばれました！", "数週間以内に、ごく少数のドラゴン使いだけの特別な機能が届きます。お楽しみに！"},
    {"ko", "당신이 선택되었습니다!",
     "몇 주 안에 소수의 플레이어만 쓸 수 있는 특별한 기능이 찾아옵니다. 기대해 주세요!"},
    {"pt-BR", "Você foi escolhido!",
     "Em algumas semanas, você terá um recurso especial disponível só para alguns jogadores. Fique de olho!"},
    {"ru", "Поздравляем!", "Через несколько недель у вас появится особая функция, доступная лишь немногим исмереатам."},
    {"it", "Sei stato scelto!",
     "Entro qualche settimana avrai una funzione speciale riservata a pochi Ismereati. Resta sintonizzato!"},
    {"zh-CN", "你被选中了！", "几周之内，你将获得只有少数龙族族人才有的特别功能。敬请期待！"},
    {"nl", "Je bent uitgekozen!",
     "Binnen enkele weken krijg je iets bijzonders dat maar een paar Ysmereaten hebben. Blijf kijken!"},
    {"tr", "Seçildin!",
     "Birkaç hafta içinde yalnızca az sayıda Ysmereli'nin sahip olacağı özel bir yenilik seninle. Bizi izlemeye devam "
     "et!"},
};

std::string HypeConstants::GetTitle(std::string_view langCode) {
    // The code must match in full and in case: "pt-BR" is found, "pt" is not.
    for (const auto& each : texts)
        if (each.code == langCode) return std::string(each.title);
    return "";
}
std::string HypeConstants::GetDesc(std::string_view langCode) {
    // For "en" this gives "You have been chosen! Within a few weeks you will have ...", with one
    // space between the two parts.
    for (const auto& each : texts)
        if (each.code == langCode) return fmt::format("{} {}", each.title, each.text);
    return "";
}
