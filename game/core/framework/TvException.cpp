/*
 * Keeps a table of message templates by error code and builds exceptions from them. The
 * framework's own codes are there from the start, and RegisterError adds others. CreateException
 * looks up the template, fills in the arguments and returns the exception, which the caller has to
 * throw itself.
 */
#include "game/core/framework/TvException.h"

#include "engine/text/Text.h"
#include "game/core/DebugTool.h"

static std::map<int, std::string>& Texts() {
    // Built at the first call, so code that registers an error during static initialization
    // already finds the table filled.
    static std::map<int, std::string> texts{
        {TvCoreErrors::GENERIC_EXCEPTION, "An exception occured! Details: {0}"},
        {TvCoreErrors::SERVICE_PARAMTERS_ARE_NOT_SET_IN_CONTEXT__ERROR_CODE,
         "Context parameters are not configured properly for service \"{0}\"."},
        {TvCoreErrors::SERVICE_NOT_INITIALIZED_OR_NOT_FOUND,
         "Somebody is trying to access \"{0}\" but service key not found or service is not ready yet."},
        {TvCoreErrors::SERVICE_DEPENDENCY_NOT_INITIALIZED_OR_NOT_FOUND,
         "Service has dependency to \"{0}\" but cannot dependent service is null or not initialized."},
        {TvCoreErrors::SDK_NOT_CONFIGURED_PROPERLY_TO_RUN,
         "Service SDK \"{0}\" is not properly configured. Breaking the service initialization."},
        {TvCoreErrors::SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED,
         "Service SDK sub context cannot be validated. Details: {0}"},
        {TvCoreErrors::PARAMETERS_CANNOT_BE_VALIDATED, "Cannot validate parameters passed. Details: {0}"},
        {TvCoreErrors::SERVICE_ADAPTER_IS_NOT_READY,
         "Service communication adapter is not ready yet for service \"{0}\""}};
    return texts;
}

void TvErrorRepository::RegisterError(int code, std::string text) {
    constexpr int refused = ERROR_REPOSITORY_CANNOT_REGISTER;
    if (code < 1 || text.empty())
        throw TvException(refused, "[99999] Cannot register error to repository. Reason: Invalid parameters...");
    // emplace leaves an existing entry alone, so the first text for a code stays. 99999 is refused
    // too, because it marks the failures of registration itself.
    if (code == refused || !Texts().emplace(code, std::move(text)).second)
        throw TvException(refused,
                          "[99999] Cannot register error to repository. Reason: Error code already registered...");
}

std::string TvErrorRepository::GetErrorMessage(int code) {
    auto found = Texts().find(code);
    return found == Texts().end() ? "" : found->second;
}

TvException TvExceptionHelper::CreateException(int code, std::string_view source,
                                               std::initializer_list<std::string> arguments) {
    // Logged when the exception is made, whether or not it is thrown afterwards.
    DebugTool::LogError("CreateException1:{0}|{1}", code, source);
    std::string text = TvErrorRepository::GetErrorMessage(code);
    // An unknown code still gives a usable exception, but the source and the arguments don't
    // appear in its message.
    if (text.empty()) return {code, fmt::format("[{}] [message_not_defined]", code)};
    text = Text::Format(text, std::vector<Text::Value>(arguments.begin(), arguments.end()));
    // Code 10006 with the source "Shop" and the argument "no id" gives "[10006] Cannot validate
    // parameters passed. Details: no id [source:Shop]".
    return {code, fmt::format("[{}] {} [source:{}]", code, text, source.empty() ? "undefined_source" : source)};
}
