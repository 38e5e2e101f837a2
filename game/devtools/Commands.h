// What developers and testers tell the running game by words. A feature adds a command in its own source:
//
//     static const bool joined = Commands::Join("camp", "shows the home island as a friend sees it", &ShowCamp);
//
// The words behind its name are the function's arguments. Its answer is shown when the line begins with "print"; what
// is always to be read goes to DeveloperConsole::PrintToConsole.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Commands {
public:
    // ---- what there is ----

    template <class Function>
    static bool Join(const char* name, const char* does, Function function) {
        return Add(Description::HandlerOf(name, +function), does);
    }
    // The operations of a class are commands too, and all that it describes stands in the panel. A component is given
    // by `instance`.
    struct Holder {
        const Description& (*type)();
        Component* (*instance)();
        void* Instance() const { return instance ? instance() : nullptr; }
    };
    static bool Init(const Description& (*type)(), Component* (*instance)() = nullptr);
    static const std::vector<Holder>& Holders();
    static std::string Help();  // a line for each command

    // ---- what is done ----

    // Runs a command, or shows, sets or calls a member: "AddCurrency", "DEBUG.EnemiesOff true",
    // "print Table.ExampleObject.GetCurrentMaterial". Gives what is to be shown.
    static std::string Run(std::string_view line);

    // ---- what a line may go on with ----

    struct Suggestions {
        std::vector<std::string> objects, components, methods, fields;
    };
    static Suggestions Suggest(std::string_view line, bool commandsOnly = false);
    static size_t StartOfLastPart(std::string_view line);  // what a suggestion takes the place of

private:
    static bool Add(Handler handler, const char* does);
};
