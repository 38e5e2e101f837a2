// A long list of which only the rows near the window exist: those that leave it at one end come back at the other. It
// lies on an object below a scroll view.
//
//     list->SetRefreshCallback({this, [this](SceneObject& row, int i) { row.Get<MailRow>()->Show(mails[i]); }});
//     list->Spawn(mailRow, mails.size());
#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/ScrollView.h"

class RecyclingList : public Component {
    DESCRIBED(RecyclingList, Component)
public:
    // A line lies across the way in which the view scrolls, and has this many rows in it.
    int perLine = 1;
    float cellWidth = 200, cellHeight = 200;

    using RowCallback = Callback<SceneObject&, int>;
    void SetRefreshCallback(RowCallback call) { refresh = std::move(call); }
    void SetClickCallback(RowCallback call) { click = std::move(call); }

    // `progress`: how far it is scrolled, from 0 to 1.
    void Spawn(const SceneObject& row, int count, float progress = 0);
    void SetProgress(float progress);
    void Resize(int count);
    void RefreshAll();
    void Refresh(int index);  // when it is on the screen
    void Clear();
    int Count() const { return count; }
    SceneObject* RowOf(int index) const;  // none while it isn't on the screen

protected:
    void Enabled() override;
    void Disabled() override;

private:
    struct Line {
        int number = -1;  // which line of the data it shows
        std::vector<Ref<SceneObject>> rows;
    };
    ScrollView* View() const;
    bool IsHorizontal() const;
    int LineCount() const;
    Vec3 PlaceOf(int index) const;
    void Update();
    void AddLine();
    void Show(Line& line, int number);
    void OnClickRow(class Button* button);

    Ref<SceneObject> row;
    std::vector<Line> lines;  // a ring
    Ref<Widget> extent;       // as large as all rows would be
    int count = 0;
    RowCallback refresh, click;
};
