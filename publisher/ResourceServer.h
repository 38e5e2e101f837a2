// What the publisher offers on the web: groups of resources for download, and pages to read in the browser. It serves
// them from this machine, and only files that a list names.
#pragma once

#include <cstdint>
#include <string>

#include "engine/io/Json.h"

class ResourceServer {
public:
    // The groups of all content folders, for a version of the game: with full addresses and dates.
    //
    // A group's entry in list.json may tell `days` and `every`: it is open for so many days, again and again after so
    // many, from its "start_time" on, and announced in between. Without dates it is always open.
    static Json Groups(int gameVersion);
    // "terms" and "privacy", in a language: "en", "zh". Empty when there is none.
    static std::string PageAddress(const std::string& name, const std::string& language);

    // Of a file in the content folders; empty when there is none.
    static std::string FileAddress(const std::string& file);

    // For tests and scripts: what goes wrong with each transfer from now on, once so many bytes of it were sent.
    enum Trouble { None, Cut, Hold, Damage, Refuse, NoLength };
    static void Trouble(enum Trouble trouble, int64_t after = 0);
    static bool IsHolding();  // a transfer stands still, until the trouble ends
    static int Requests();    // for files, so far

    static void Stop();  // until it is needed again
};
