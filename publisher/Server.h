// What the publisher's servers know of the player: accounts, archive, mails, notices and purchases, kept in a file of
// their own in the app's data folder. The classes beside this one stand behind the names that the game calls.
#pragma once

#include <functional>
#include <string>

#include "engine/io/Json.h"
#include "engine/io/Sqlite.h"

// A request that can't be served, with the status that the game is told.
struct ServerError : std::runtime_error {
    ServerError(int status, const std::string& message) : std::runtime_error(message), status(status) {}
    int status;
};

class Server {
public:
    // A request: what it answers under "data". Requests are served one after another beside the frame.
    struct Request {
        Sqlite& database;
        int64_t now;         // Unix seconds
        std::string uid;     // whoever is logged in; empty when nobody is
        std::string device;  // tells this device from others with the same service
        std::filesystem::path file;
        // So that accounts and letters are found again when the file is damaged. Letters need it before the game hears
        // that they came or went: it would give them twice, or never.
        void KeepCopy() const;
        // Refuses a device once the account has logged in on another.
        void RequireLastLogin() const;
    };
    using Work = std::function<Json(Request&)>;
    // Sends the answer to a method of a scene object; to nobody when that has no name.
    static void Serve(std::string object, std::string method, Work work);
    // The same for requests that only an account can make.
    static void ServeAccount(std::string object, std::string method, Work work);
    // The same; the answer goes to a function, on the thread that serves.
    static void ServeAccount(Work work, std::function<void(const Json&)> answer);

    struct Account {
        std::string uid, nickname;
        int64_t login = 0;  // its number: a later one, on another device, ends this one
    };
    static Account Session();
    static void SetSession(Account account);
    // Whether somebody plays with an account on this device: has logged in with it, and not out since. Answers at once.
    static bool KnowsAccount();

    // Closes the file: when the data folder changed.
    static void Reset();
};
