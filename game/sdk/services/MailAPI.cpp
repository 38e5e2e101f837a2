/*
 * Fetches mails and reports the received ones by their ids. Both requests carry the name of a
 * callback object, which gets an empty answer at once when Send returns false.
 */
#include "game/sdk/services/MailAPI.h"

#include "engine/text/Text.h"

static SdkClass mailApi("com.vantic.sdks.ferrowick.mail.MailAPI");

bool MailGetResult::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = JsonExtension::optJson(map, "data");
    const Json* mails = data ? JsonExtension::optArray(*data, "mails") : nullptr;
    if (mails) Mails = MailHelper::ParseMails(*mails);
    if (const Json* coming = mails ? JsonExtension::optArray(*data, "coming") : nullptr)
        Coming = MailHelper::ParseMails(*coming);
    // True as soon as the list "mails" exists, even an empty one; a missing "coming" does no harm.
    return mails;
}

void MailAPI::Get(Callback<const MailGetResult&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<MailGetResult>("get", std::move(callback));
    if (!mailApi.Send("getMails", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}

void MailAPI::Del(const std::vector<std::string>& ids, Callback<const MailReceiveResult&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<MailReceiveResult>("rm", std::move(callback));
    // The ids "a" and "b" go out as "a|b", so an id must not contain the separator.
    if (!mailApi.Send("receiveMails", Text::Join(ids, "|"), answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}
