/*
 * Measures how long a TCP connection to an IPv4 address takes to open. Start returns a shared Ping
 * at once, and a worker fills it in; the worker's own share keeps it alive when the caller lets
 * go. The time is stored before done, so whoever sees done set finds the result in place.
 */
#include "engine/io/Ping.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "engine/io/MainThread.h"
#include "engine/text/Numbers.h"

// None answers -1. The wait is short enough for a program that wants to end.
static int Connect(const std::string& address) {
    using Time = std::chrono::steady_clock;
    size_t colon = address.rfind(':');
    sockaddr_in to{};
    to.sin_family = AF_INET;
    auto port = Numbers::ParseInt(colon == std::string::npos ? "" : address.substr(colon + 1));
    if (!port || inet_pton(AF_INET, address.substr(0, colon).c_str(), &to.sin_addr) != 1) return -1;
    to.sin_port = htons(uint16_t(*port));

    int socket = ::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (socket < 0) return -1;
    auto start = Time::now();
    // A socket that doesn't block mostly answers EINPROGRESS; any other error skips the loop and
    // ends in -1.
    int error = connect(socket, reinterpret_cast<sockaddr*>(&to), sizeof to) == 0 ? 0 : errno;
    constexpr int steps = 50, step = 100;
    // At most 50 waits of 100 ms, 5 seconds in all, with a look at IsEnding before each.
    for (int i = 0; error == EINPROGRESS && i < steps && !Worker::IsEnding(); ++i) {
        pollfd wait{socket, POLLOUT, 0};
        if (poll(&wait, 1, step) < 1) continue;
        socklen_t size = sizeof error;
        // The socket also becomes ready when the attempt failed; SO_ERROR gives 0 for a connection
        // or the reason, and either ends the loop.
        getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size);
    }
    close(socket);
    if (error) return -1;
    return int(std::chrono::duration_cast<std::chrono::milliseconds>(Time::now() - start).count());
}

std::shared_ptr<Ping> Ping::Start(const std::string& address) {
    auto ping = std::make_shared<Ping>();
    Worker::Run([ping, address] {
        ping->milliseconds = Connect(address);
        ping->done = true;
    });
    return ping;
}
