// Whether another machine answers, and how soon: opens a connection to "address:port", beside the frame.
#pragma once

#include <atomic>
#include <memory>
#include <string>

class Ping {
public:
    static std::shared_ptr<Ping> Start(const std::string& address);

    bool IsDone() const { return done; }
    int Milliseconds() const { return milliseconds; }  // below 0 while it isn't done, and when nobody answered

    std::atomic<int> milliseconds = -1;
    std::atomic<bool> done = false;
};
