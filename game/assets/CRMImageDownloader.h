// Brings the pictures of offers, keeps them for the next time, and deletes those that nobody has asked for in four
// days. No offer has such a picture yet.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "engine/io/Http.h"
#include "engine/text/Date.h"
#include "game/save/storage/IPersistencyService.h"

struct Picture;

class CRMImageDownloader : public Tracked {
public:
    using Ready = Callback<const std::shared_ptr<const Picture>&>;
    explicit CRMImageDownloader(IPersistencyService& persistencyService);

    void GetImage(const std::string& url, Ready callback);  // never called back when it can't be had
    void RemoveFromCache(const std::string& imageURL);
    static void DeleteImageFromDisk(const std::filesystem::path& path);
    static std::filesystem::path PathOf(const std::string& url);

    static inline void (*get)(HttpRequest, Callback<const HttpAnswer&>) = Http::Get;

private:
    void Download(const std::string& url, int attempt, const Ready& callback);
    void AddToCache(const std::string& url, const std::shared_ptr<const Picture>& picture);

    IPersistencyService& persistencyService;
    std::map<std::string, std::shared_ptr<const Picture>> textureCache;
    std::map<std::string, Date> lastUsages;  // by address
};
