// A message for developers, shown over the game until it is put away.
#pragma once

#include <exception>
#include <string>

// Joins a message, an error and a stack trace into one text and keeps only that, so messages with
// equal texts compare as equal. An exception brings its trace unless told otherwise; a message
// made from text alone has none.
class DevMessage {
public:
    explicit DevMessage(std::string message = "") : m_message(std::move(message)) {}
    DevMessage(const std::string& message, bool showTrace) : DevMessage(nullptr, message, showTrace) {}
    explicit DevMessage(const std::exception& error, const std::string& message = "", bool showTrace = true)
        : DevMessage(&error, message, showTrace) {}

    const std::string& Message() const { return m_message; }
    bool operator==(const DevMessage&) const = default;

private:
    DevMessage(const std::exception* error, const std::string& message, bool showTrace);
    std::string m_message;
};
