#include "publisher/Store.h"

#include <cmath>

#include "engine/bridge/Java.h"
#include "engine/input/Input.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Routine.h"
#include "engine/text/Terms.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/UIRoot.h"
#include "publisher/Server.h"

using namespace JsonExtension;

// What waits between two frames needs somebody to wait for it.
class StoreAnswer : public Component {
    DESCRIBED(StoreAnswer, Component)
protected:
    void Created() override { Object().SurviveScenes(); }
};
DESCRIBE(StoreAnswer)

namespace {

struct Wish {
    Json item;  // as the game describes it
    std::string receiver;
};

Routine TellLater(std::string receiver, std::string method, std::string text) {
    co_await WaitSeconds(Store::behaviour.answersAfter);
    Java::SendMessage(receiver, method, text);
}
void Tell(const Wish& wish, const char* method, const std::string& text) {
    MainThread::Post([receiver = wish.receiver, method, text] {
        for (int i = 0; i < (Store::behaviour.answersTwice ? 2 : 1); ++i)
            if (Store::behaviour.answersAfter > 0)
                SceneObject::Create("The store's late answer")
                    .Add<StoreAnswer>()
                    .Run(TellLater(receiver, method, text));
            else
                Java::SendMessage(receiver, method, text);
    });
}
void Refuse(const Wish& wish, const char* why) {
    Tell(wish, "OnFail", JsonHelper::ToText({{"goodsId", optString(wish.item, "code")}, {"msg", why}}));
}

// The purchase and its mail are one.
Json Sell(Server::Request& request, const Wish& wish, int mailAfter) {
    Sqlite::Transaction transaction(request.database);
    request.database.Run("INSERT INTO purchase (uid, product, price, bought) VALUES (@uid, @product, @price, @now)",
                         {{"uid", request.uid},
                          {"product", optString(wish.item, "code")},
                          {"price", double(optFloat(wish.item, "price"))},
                          {"now", request.now}});
    request.database.Run(
        "INSERT INTO mail (uid, type, title, content, value, sent, written)"
        " VALUES (@uid, 12, @title, @content, @value, @sent, @now)",
        {{"uid", request.uid},
         {"title", "Mail/Purchase_Title"},
         {"content", "Mail/Purchase_Body"},
         {"value", JsonHelper::ToText({{"mi" + optString(wish.item, "cId"), 1}})},
         {"sent", request.now + mailAfter},
         {"now", request.now}});
    transaction.Commit();
    request.KeepCopy();
    return Json::object();
}

void Pay(const Wish& wish) {
    if (Store::behaviour.fails) return Refuse(wish, "the card was declined");
    bool isSilent = Store::behaviour.isSilent;
    Server::ServeAccount([wish, mailAfter = Store::behaviour.mailAfter](
                             Server::Request& request) { return Sell(request, wish, mailAfter); },
                         [wish, isSilent](const Json& answer) {
                             if (isSilent) return;
                             if (optInt(answer, "status") == 1)
                                 Tell(wish, "OnSuccess", optString(wish.item, "code"));
                             else
                                 Refuse(wish, "the store can't be reached");
                         });
}

std::string PriceOf(const Json& item) { return "USD " + optString(item, "price"); }

Json DetailsOf(const Json& item) {
    return {{"cIndex", optString(item, "cId")},
            {"productId", optString(item, "code")},
            {"price", PriceOf(item)},
            {"price_amount_micros", int64_t(std::round(optFloat(item, "price") * 100)) * 10'000},
            {"price_currency_code", "USD"},
            {"title", optString(item, "name")},
            {"is_sub", optInt(item, "month")}};
}

// By the list of what it sells; empty for anything else.
std::string DetailsOf(const std::string& product) {
    static const Json points = JsonHelper::ParseToJson(Resources::Text("CFG/u3dpayconfig").value_or(""));
    if (const Json* items = optArray(points, "items"))
        for (const Json& each : *items)
            if (optString(each, "gpName") == product)
                return JsonHelper::ToText(DetailsOf({{"cId", optString(each, "chargeId")},
                                                     {"code", product},
                                                     {"price", fmt::format("{:.7g}", optFloat(each, "gpPrice"))},
                                                     {"name", optString(each, "displayName")},
                                                     {"month", optInt(each, "isMonthly")}}));
    return "";
}

// Products that players hold for a month are valid that long.
Json ValidMonths(Server::Request& request, const Json& items) {
    std::string valid;
    constexpr int64_t month = 30 * 86400;
    for (const Json& item : items) {
        auto rows =
            request.database
                .Query("SELECT 1 FROM purchase WHERE uid = @uid AND product = @product AND bought > @since LIMIT 1",
                       {{"uid", request.uid}, {"product", optString(item, "code")}, {"since", request.now - month}})
                .rows;
        if (!rows.empty()) valid += (valid.empty() ? "" : "|") + optString(item, "cId");
    }
    return valid;
}

}  // namespace

// It lies over the whole game, and lives on when the scene changes.
class StoreWindow : public Component {
    DESCRIBED(StoreWindow, Component)
public:
    Ref<Label> name, price;
    std::string buy;  // the term of what the button says
    void OnClickBuy() {
        Object().Destroy();
        Pay(wish);
    }
    void OnClickCancel() {
        Object().Destroy();
        Refuse(wish, "cancelled");
    }
    void Show(const Wish& of) {
        wish = of;
        name->SetTerm(optString(wish.item, "name"));
        price->SetText(Text::Replace(Terms::Get(buy), "{0}", PriceOf(wish.item)));
    }

protected:
    void EachFrame() override {
        if (Input::BackReleased()) OnClickCancel();
    }

private:
    Wish wish;
};
DESCRIBE(StoreWindow, name, price, buy, OnClickBuy, OnClickCancel)

static void Buy(std::string item, bool /*isMonth*/, std::string receiver) {
    Wish wish{JsonHelper::ParseToJson(item), receiver};
    if (!Store::behaviour.asks) return Pay(wish);
    SceneObject* window = UIRoot::Instance() ? Templates::Make("StoreWindow", &UIRoot::Instance()->Object()) : nullptr;
    if (!window) return Refuse(wish, "the store's window can't be shown");
    window->Get<StoreWindow>()->Show(wish);
}

static const JavaMethods methods(
    "com.vantic.sdks.pay.Payment",
    {
        {"setProducts", [](JavaTexts, JavaTexts) {}},
        {"Buy", Buy},
        {"CheckMulMonthValidate",
         [](std::string items, std::string receiver) {
             Server::ServeAccount(
                 [items = JsonHelper::Parse(items)](Server::Request& request) { return ValidMonths(request, items); },
                 [receiver](const Json& answer) {
                     Java::SendMessage(receiver, optInt(answer, "status") == 1 ? "OnSuccess" : "OnFail",
                                       optString(answer, "data"));
                 });
         }},
        {"GetChargesDetail",
         [](std::string items, std::string receiver) {
             Json details = Json::object();
             for (const Json& item : JsonHelper::Parse(items)) details[optString(item, "code")] = DetailsOf(item);
             Java::SendMessage(receiver, "OnSuccess", JsonHelper::ToText(details));
         }},
        // Another one takes its place from now on.
        {"upgradeMonthCharge",
         [](std::string, std::string item, std::string receiver) { Buy(std::move(item), true, std::move(receiver)); }},
        {"getChargeDetailImmediate", [](std::string product) { return DetailsOf(product); }},
    });
