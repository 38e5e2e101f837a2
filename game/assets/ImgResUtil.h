// Pictures that the publisher names for the start screen and for activities. Each is downloaded once and kept; a screen
// shows it where it has one:
//
//     <node name="Banner"><Sprite picture="Own"/><ServerPicture key="TotalPay_Banner"/></node>
#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "engine/io/Http.h"
#include "engine/scene/SceneObject.h"

struct ActivityConfigItem;
struct Picture;

class ImgResUtil {
public:
    // Under these preferences stands the address of the picture; empty without one.
    static constexpr const char *LOADING_KEY_BG = "LOADING_BG", *LOADING_KEY_ICON = "LOADING_ICON",
                                *Activity_TotalPay_Icon = "TotalPay_Icon",
                                *Activity_TotalPay_Banner = "TotalPay_Banner",
                                *Activity_TotalConsume_Icon = "TotalConsume_Icon",
                                *Activity_TotalConsume_Banner = "TotalConsume_Banner";

    static void InitLoginRes();
    // The pictures of what is given for gems that were bought or spent.
    static void InitParamActivityRes(const ActivityConfigItem& configItem);

    static std::shared_ptr<const Picture> LoadSprite(const std::string& url);  // none when it isn't here
    static std::optional<std::filesystem::path> TryGetImgPath(const std::string& url);
    static bool WriteImage(const std::string& url, const std::string& bytes);  // false when they are no picture

    static inline void (*get)(HttpRequest, Callback<const HttpAnswer&>) = Http::Get;
};

class ServerPicture : public Component {
    DESCRIBED(ServerPicture, Component)
protected:
    void Started() override;

private:
    std::string key;
};
