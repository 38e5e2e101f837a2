// Whether another machine answers, and how soon: opens a connection to "address:port", beside the frame.
#pragma once

#include <atomic>
#include <memory>
#include <string>

struct Ping {
    static std::shared_ptr<Ping> Start(const std::string& address);

    std::atomic<int> milliseconds = -1;  // below 0 while it isn't done, and when nobody answered
    std::atomic<bool> done = false;
};
