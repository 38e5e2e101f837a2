// The framework's own errors: a number, and a text made from the template registered for it.
#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>

class TvCoreErrors {
public:
    static constexpr int GENERIC_EXCEPTION = 10000;
    static constexpr int SERVICE_PARAMTERS_ARE_NOT_SET_IN_CONTEXT__ERROR_CODE = 10001;
    static constexpr int SERVICE_NOT_INITIALIZED_OR_NOT_FOUND = 10002;
    static constexpr int SERVICE_DEPENDENCY_NOT_INITIALIZED_OR_NOT_FOUND = 10003;
    static constexpr int SDK_NOT_CONFIGURED_PROPERLY_TO_RUN = 10004;
    static constexpr int SDK_SUB_CONTEXT_CANNOT_BE_VALIDATED = 10005;
    static constexpr int PARAMETERS_CANNOT_BE_VALIDATED = 10006;
    static constexpr int SERVICE_ADAPTER_IS_NOT_READY = 10007;
};

class TvException : public std::runtime_error {
public:
    TvException(int code, const std::string& message) : std::runtime_error(message), ErrorCode(code) {}
    const int ErrorCode;
};

class TvErrorRepository {
public:
    static constexpr int ERROR_REPOSITORY_CANNOT_REGISTER = 99999;

    // Throws when the code or the text is none, or the code is taken.
    static void RegisterError(int code, std::string text);
    // Empty when the code is unknown.
    static std::string GetErrorMessage(int code);
};

class TvExceptionHelper {
public:
    // To be thrown. The arguments fill the places "{0}", "{1}" of the code's text; `source` is who complains.
    static TvException CreateException(int code, std::string_view source,
                                       std::initializer_list<std::string> arguments = {});
};
