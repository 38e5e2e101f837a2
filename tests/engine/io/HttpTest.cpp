/*
 * Runs the HTTP client against a tiny server in the same process. The fixture opens a listening
 * socket and answers on a thread of its own, one connection at a time, while the test thread calls
 * Http::Fetch or Http::Get. The path or the Range header of a request selects a failure or a
 * partial answer. Fetch returns its answer directly; the callback of Get waits until
 * MainThread::Deliver is called.
 */
#include "engine/io/Http.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/io/MainThread.h"

namespace {

// Answers one request after the other on a port of this machine with "0123456789", or what its path asks for.
class HttpTest : public testing::Test {
protected:
    HttpTest() {
        listener = socket(AF_INET, SOCK_STREAM, 0);
        // Port 0 lets the system choose a free one, which getsockname then tells. The socket
        // listens before the thread starts, so early connections wait in the queue.
        sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        bind(listener, reinterpret_cast<sockaddr*>(&address), sizeof address);
        listen(listener, 5);
        socklen_t size = sizeof address;
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = fmt::format("http://127.0.0.1:{}/", ntohs(address.sin_port));
        server = std::thread([this] {
            // The loop closes each client, also when Answer returns early.
            for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) Answer(client);
        });
    }
    ~HttpTest() override {
        // Shutting down wakes the blocked accept with an error, which ends the loop. Closing waits
        // for the join, so the thread never uses a descriptor that is already closed.
        shutdown(listener, SHUT_RDWR);
        server.join();
        close(listener);
    }
    static void Answer(int client) {
        std::string request, body = "0123456789", status = "200 OK";
        char part[1000];
        // A request may arrive in pieces; the blank line ends its headers, and a GET has no body
        // to wait for.
        while (request.find("\r\n\r\n") == std::string::npos) {
            ssize_t count = read(client, part, sizeof part);
            if (count <= 0) return;
            request.append(part, count);
        }
        size_t length = body.size();
        if (request.starts_with("GET /missing")) status = "404 Not Found";
        // Announces 50 bytes but sends 10 before the connection closes.
        if (request.starts_with("GET /short")) length = 50;
        if (request.find("Range: bytes=4-\r\n") != std::string::npos)
            status = "206 Partial", body = body.substr(4), length = 6;
        std::string answer =
            fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\nConnection: close\r\n\r\n{}", status, length, body);
        if (write(client, answer.data(), answer.size()) < 0) return;
    }

    int listener;
    std::thread server;
    std::string url;
};

TEST_F(HttpTest, GetsWholeAndRest) {
    HttpAnswer whole = Http::Fetch({url});
    EXPECT_TRUE(whole.Succeeded()) << whole.error;
    EXPECT_EQ(whole.body, "0123456789");
    EXPECT_EQ(whole.length, 10);
    // The second field is the first byte wanted: from 4 on, six of the ten bytes are left.
    HttpAnswer rest = Http::Fetch({url, 4});
    EXPECT_EQ(rest.status, 206);
    EXPECT_EQ(rest.body, "456789");
}

TEST_F(HttpTest, TellsFailures) {
    EXPECT_FALSE(Http::Fetch({url + "missing"}).Succeeded());
    EXPECT_FALSE(Http::Fetch({url + "short"}).Succeeded()) << "less came than was announced";
    EXPECT_FALSE(Http::Fetch({"file:///etc/passwd"}).Succeeded());
    EXPECT_FALSE(Http::Fetch({"http://127.0.0.1:1/"}).Succeeded());
}

TEST_F(HttpTest, HandsPiecesToAReceiver) {
    std::string taken;
    HttpRequest request{url};
    request.receive = [&](const HttpAnswer& head, std::string_view piece) {
        EXPECT_EQ(head.length, 10);
        // The body may come in several pieces, so they are appended.
        taken += piece;
        return true;
    };
    EXPECT_TRUE(Http::Fetch(request).Succeeded());
    EXPECT_EQ(taken, "0123456789");
    // A receiver that returns false stops the transfer, and that counts as a failure.
    request.receive = [](const HttpAnswer&, std::string_view) { return false; };
    EXPECT_FALSE(Http::Fetch(request).Succeeded());
}

TEST_F(HttpTest, AnswersOnTheMainThread) {
    std::string body;
    Http::Get({url}, [&](const HttpAnswer& answer) { body = answer.body; });
    while (Worker::IsAnyRunning()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The worker has finished, yet the callback has not run. It runs inside Deliver on this
    // thread, so body needs no lock.
    EXPECT_EQ(body, "");
    MainThread::Deliver();
    EXPECT_EQ(body, "0123456789");
}

}  // namespace
