/*
 * Each getter keeps its SdkClass in a function-local static: the first call builds it, and later
 * callers share it through the returned reference.
 */
#include "game/sdk/ketra/KetraControl.h"

SdkClass& KetraControl::getUserImpl() {
    static SdkClass user("com.vantic.sdks.account.GPSDK");
    return user;
}
SdkClass& KetraControl::getPayImpl() {
    static SdkClass pay("com.vantic.sdks.pay.Payment");
    return pay;
}
SdkClass& KetraControl::getLogImpl() {
    static SdkClass log("com.vantic.sdks.account.log.LogAPI");
    return log;
}
SdkClass& KetraControl::getAnalyImpl() {
    static SdkClass analytics("com.vantic.sdks.analysis.Analystics");
    return analytics;
}
