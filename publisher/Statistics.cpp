// Events and logs that games send. They are only written to the console: nothing about players leaves this machine.
#include "engine/bridge/Java.h"
#include "engine/host/Log.h"

static const JavaMethods events("com.vantic.sdks.applog.AppLog",
                                {{"reportGameLog", [](std::string event, std::string values) {
                                      Log::Info("event {} {}", event, values);
                                  }}});
