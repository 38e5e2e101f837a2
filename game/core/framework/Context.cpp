/*
 * Holds values of any type by context name and key, in one shared instance made on first use.
 * CreateContext must come before PutData, which silently drops values for an unknown context.
 */
#include "game/core/framework/Context.h"

#include <memory>

static std::unique_ptr<Context> instance;

Context* Context::GetInstance() {
    if (!instance) instance = std::make_unique<Context>();
    return instance.get();
}
// Pointers from GetInstance are invalid afterwards.
void Context::Destroy() { instance.reset(); }

void Context::CreateContext(const std::string& name, bool forceOverride) {
    if (name.empty()) return;
    // try_emplace leaves a present context alone, so the old one has to go first; its values go
    // with it.
    if (forceOverride) contexts.erase(name);
    contexts.try_emplace(name);
}

void Context::PutData(std::string_view name, const std::string& key, std::any value, bool updateIfExists) {
    auto context = contexts.find(name);
    if (context == contexts.end() || key.empty()) return;
    if (updateIfExists)
        context->second.insert_or_assign(key, std::move(value));
    else
        context->second.try_emplace(key, std::move(value));
}

void Context::RemoveData(std::string_view name, std::string_view key) {
    auto context = contexts.find(name);
    if (context == contexts.end()) return;
    if (auto value = context->second.find(key); value != context->second.end()) context->second.erase(value);
}

// The pointer leads into the map and holds only until that value is removed.
const std::any* Context::Find(std::string_view name, std::string_view key) const {
    auto context = contexts.find(name);
    if (context == contexts.end()) return nullptr;
    auto value = context->second.find(key);
    return value == context->second.end() ? nullptr : &value->second;
}
