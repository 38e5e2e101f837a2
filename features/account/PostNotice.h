// The publisher's news. The bell on the HUD opens them; what the player hasn't seen yet opens by itself on the home
// island, once a run. Notes of the system itself come as text on the start screen.
#pragma once

#include "engine/render/Picture.h"
#include "game/sdk/QCommonAPI.h"
#include "game/ui/panels/SlidingPanel.h"

class Label;
class Toggle;

class PostNoticeUtil {
public:
    static std::vector<QGameNoticeItem> list;      // the newest first
    static inline bool ShowFromLoginPanel = true;  // they haven't opened by themselves yet

    static bool ShouldShowNoticePop();
    static bool HavePostNoticeRed() { return false; }  // the bell has no mark
    static void CheckPopShow();                        // each day the player's choice is forgotten
    static bool HaveClickNotShow();
    static void SetNotShow(bool on);
    static void SetPostNoticeRedRead();
};

class PostNoticePanel : public SlidingPanel {
    DESCRIBED(PostNoticePanel, SlidingPanel)
public:
    bool isAutoShow = false;

    void OnShow() override;
    void OnClickImg();

protected:
    void Fill() override;
    void Closed() override;

private:
    void OnClickTab(size_t index);
    void ShowNotice();
    void ReadPicture(const QGameNoticeItem& notice);

    size_t current = 0;
    bool isLoading = false;
    std::map<std::string, std::shared_ptr<const Picture>> showCache;  // by the titles
};

class AnnouncementTips : public Component {
    DESCRIBED(AnnouncementTips, Component)
public:
    static void Open(const std::vector<QGameNoticeItem>& notices);
    static bool IsOpen();
    void SetContent(std::vector<QGameNoticeItem> notices);
    void CloseTips();

protected:
    void EachFrame() override;

private:
    void Select(size_t index);

    std::vector<QGameNoticeItem> list;
    TweenInfo tweenInfo;
    bool isShowTween = false;
};
