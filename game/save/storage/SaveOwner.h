// Whose saves they are, as the store needs to know it: the key of their cipher comes from the owner's id, and a copy of
// them may lie elsewhere, from which they come back. The account stands behind it.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

using StoredFiles = std::map<std::string, std::string>;  // as they are stored, by name

class SaveOwner {
public:
    SaveOwner() { current = this; }
    virtual ~SaveOwner() {
        if (current == this) current = nullptr;
    }
    SaveOwner(const SaveOwner&) = delete;
    SaveOwner& operator=(const SaveOwner&) = delete;

    static SaveOwner* Current() { return current; }  // none before the account's object exists

    virtual const std::string& SaveId() const = 0;  // empty when nobody is logged in

    // ---- the copy ----

    // When the copy changed last, in Unix seconds: 0 when there is none, negative while that can't be found out.
    virtual int64_t CopyTime() const = 0;
    // Whether another device has made it. Its time alone doesn't tell: two devices may come to the same.
    virtual bool IsCopyOfAnother() const { return false; }
    // Whether the copy that was fetched last tells of such a file, be it that there is none.
    virtual bool IsCopied(std::string_view file) const = 0;
    // Tells once, with none when it can't be had.
    virtual void FetchCopy(std::function<void(const StoredFiles*)> callback) = 0;
    // There was nothing to load, here or in the copy.
    virtual void BeganAnew() = 0;

private:
    static inline SaveOwner* current = nullptr;
};
