#include "publisher/Service.h"

#include "engine/host/Log.h"
#include "engine/resources/Resources.h"

static Json service;

void Service::Read() {
    auto text = Resources::Text("settings/Service");
    service = JsonHelper::ParseToJson(text.value_or(""));
    if (text && service.is_null()) Log::Error("settings/Service is no JSON object");
}

Json Service::Get(std::string_view entry) {
    if (service.is_null()) Read();
    const Json* found = JsonExtension::optObject(service, entry);
    return found ? *found : Json();
}
