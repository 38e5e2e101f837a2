// When something was, and how long ago, for lists of mails and news. A time is a text of seconds since 1970, UTC.
#pragma once

#include <string>
#include <string_view>

namespace TimestapUtil {

std::string GetTime(std::string_view unixSeconds);            // "07月03日 12时05分", by the device's clock
std::string DateStringFromNow(std::string_view unixSeconds);  // "3天前"

}  // namespace TimestapUtil
