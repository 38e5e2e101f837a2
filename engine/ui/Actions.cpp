/*
 * Keeps handlers in order and runs them for the widget that calls. An entry holds a bound call or
 * a function, and a bound call goes first when it is set. Running works on copies of the entries,
 * so a handler may add, remove or clear handlers meanwhile.
 */
#include "engine/ui/Actions.h"

#include "engine/resources/TemplateValue.h"

void Actions::Add(CallOwner owner, std::function<void()> function) {
    entries.push_back({owner, {}, [function = std::move(function)](Component&) { function(); }});
}

void Actions::Add(BoundCall call) { entries.push_back({.bound = std::move(call)}); }

// Owner and identity together are the key; a match is overwritten where it stands, so the order of
// calls stays.
void Actions::Put(Entry entry) {
    auto found = std::find_if(entries.begin(), entries.end(), [&](const Entry& each) {
        return each.owner == entry.owner && each.identity == entry.identity;
    });
    if (found == entries.end())
        entries.push_back(std::move(entry));
    else
        *found = std::move(entry);
}

void Actions::Run(const Entry& entry, Component& sender) {
    // Asked right before each call, since an earlier handler may have ended this owner.
    if (!entry.owner.Lives()) return;
    Guard(sender.Object().Path(), [&] {
        if (entry.bound)
            entry.bound.Run(sender);
        else
            entry.function(sender);
    });
}

void Actions::Run(Component& sender) const {
    for (const Entry& entry : std::vector(entries)) Run(entry, sender);
}

void Actions::Run(Component& sender, size_t index) const {
    if (index < entries.size()) Run(Entry(entries[index]), sender);
}

// ---- in templates and copies ----

void Rules<Actions>::Copy(Actions& to, const Actions& from) {
    to.entries.clear();
    for (const Actions::Entry& each : from.entries) {
        // A member handler is made anew for the owner's counterpart; a lambda has no `copy` and is
        // left out.
        if (each.bound)
            to.entries.push_back(each);
        else if (each.copy)
            to.entries.push_back(each.copy());
    }
}

bool Rules<Actions>::Read(Actions& to, const TemplateValue& from) {
    to.entries.clear();
    return ReadList(from, [&](const TemplateValue& element) {
        BoundCall call;
        if (!ReadValue(element, call)) return false;
        if (call) to.Add(std::move(call));
        return true;
    });
}

std::string Rules<Actions>::Write(const Actions& from) {
    std::string text;
    // A handler added by code has no text of its own and shows up as "code".
    for (const Actions::Entry& each : from.entries)
        text += (text.empty() ? "" : ", ") + (each.bound ? each.bound.Text() : std::string("code"));
    return text;
}
