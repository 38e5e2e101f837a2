// The toolkit's own texts: fixed tips, and a table of keys for each language.
#pragma once

#include <map>
#include <string>
#include <string_view>

namespace ULanguageInf {

inline std::string getInvalidTip() { return "无效的操作"; }
inline std::string getNetErrorTip() { return "网络异常，请检查你的网络！"; }
inline std::string getActivityNotOpenTip() { return "活动暂未开启，敬请期待"; }
inline std::string getAddItemTip(const std::string& name, int count) {
    return fmt::format("恭喜你获得{} x {}", name, count);
}
inline std::string getUpgradeTip(const std::string& name, int level) {
    return fmt::format("恭喜你升级 {} x {}级", name, level);
}
inline std::string getOpenLevelTip(int level) { return fmt::format("恭喜你解锁关卡到 {}", level); }
inline std::string getOpenAllLevelTip() { return "恭喜你解锁所有关卡"; }
inline std::string getCostItemTip(const std::string& name, int count) {
    return fmt::format("消耗 {} x {}", name, count);
}
inline std::string getSensitivewordTip() { return "用户名带有敏感词，请重新输入！"; }

}  // namespace ULanguageInf

// Lines "key=text" of the text resource "Language/CODE"; "/n" stands for a new line.
class ULanguageManager {
public:
    static void SetLanguage(const std::string& code);
    static void AddString(const std::string& key, const std::string& text);  // the first text of a key stays
    static void RemoveString(const std::string& key) { lanDic.erase(key); }
    static bool HasString(const std::string& key) { return lanDic.contains(key); }
    static std::string GetString(const std::string& key);  // empty without one
    static const std::string& GetLang() { return languageCode; }
    static const std::map<std::string, std::string>& GetAll() { return lanDic; }

    // "German" is "de"; unknown languages count as Chinese.
    static std::string SystemLanguageToCode(std::string_view language);

private:
    static inline std::map<std::string, std::string> lanDic;
    static inline std::string languageCode;
};
