// Getting things from the web, beside the frame.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/Event.h"

struct HttpAnswer {
    int status = 0;       // 0 when no answer came
    int64_t length = -1;  // of what was sent, -1 when the server didn't tell
    std::string body;     // unless a receiver took it
    std::string error;    // why it failed; a status of 400 or more is a failure too
    bool Succeeded() const { return error.empty(); }
};

struct HttpRequest {
    std::string url;     // http or https
    int64_t from = 0;    // the first byte wanted, to continue a download
    double timeout = 0;  // seconds for the whole; without, only a transfer that stands still is given up
    // Takes the body piece by piece on the worker's thread, with status and length known; false stops the transfer.
    std::function<bool(const HttpAnswer& head, std::string_view piece)> receive;
};

class Http {
public:
    // Asks on a worker's thread; the answer comes on the main one, in a later frame.
    static void Get(HttpRequest request, Callback<const HttpAnswer&> done);
    // Asks and waits: for code that is on a worker's thread already.
    static HttpAnswer Fetch(const HttpRequest& request);
};
