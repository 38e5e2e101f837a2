/*
 * Shows a long list with a few lines of copies that change their place and data as the window
 * moves. Spawn stores the template and adds the extent, a widget that gives the scroll view the
 * size of the whole list. Each move of the panel's clip calls Update, which finds the lines near
 * the window and has Show place and refresh those that changed. A line's number ties its copies to
 * the data, and -1 forces it to be shown anew.
 */
#include "engine/ui/RecyclingList.h"

#include "engine/ui/Button.h"
#include "engine/ui/UIPanel.h"

DESCRIBE(RecyclingList, perLine, cellWidth, cellHeight)

ScrollView* RecyclingList::View() const { return Object().GetInParents<ScrollView>(); }

void RecyclingList::Enabled() {
    if (ScrollView* view = View()) view->Panel()->OnClipMoved.Add(this, &RecyclingList::Update);
}

void RecyclingList::Disabled() {
    if (ScrollView* view = View()) view->Panel()->OnClipMoved.Remove(this, &RecyclingList::Update);
}

bool RecyclingList::IsHorizontal() const {
    const ScrollView* view = View();
    return view && view->movement == ScrollMovement::Horizontal;
}

int RecyclingList::LineCount() const {
    int wide = std::max(perLine, 1);
    return (count + wide - 1) / wide;
}

void RecyclingList::Spawn(const SceneObject& template_, int size, float progress) {
    Clear();
    row = const_cast<SceneObject&>(template_);
    SceneObject& object = SceneObject::Create("Extent", &Object());
    object.layer = Object().layer;
    object.SetSiblingIndex(0);
    extent = object.Add<Widget>();
    Resize(size);
    // Scrolling comes last, since the bounds of the view depend on the extent that Resize has just
    // set.
    SetProgress(progress);
}

void RecyclingList::SetProgress(float progress) {
    if (ScrollView* view = View()) view->SetDragAmount(progress, progress);
    Update();
}

void RecyclingList::Resize(int size) {
    count = std::max(size, 0);
    for (Line& line : lines) line.number = -1;
    Update();
    if (!extent) return;
    // As large as all rows would be: the first one's area, and as far on as the last one would lie.
    Box area;
    if (const SceneObject* first = count > 0 && !lines.empty() ? lines[0].rows[0].Get() : nullptr) {
        area = Widget::AreaBelow(*first, *first);
        // A row without widgets counts as one cell around its origin.
        if (area.IsEmpty()) area = Box::Around({}, {cellWidth, cellHeight});
        // These are the last row of the first line and the first row of the last line. With 10
        // rows, 4 in a line, they are 3 and 8, and together with row 0 they span the whole grid.
        Vec3 last = PlaceOf(std::min(count, std::max(perLine, 1)) - 1),
             end = PlaceOf((LineCount() - 1) * std::max(perLine, 1));
        Box whole = area;
        whole.Add(Box{area.min + last, area.max + last});
        whole.Add(Box{area.min + end, area.max + end});
        area = whole;
    }
    extent->Object().SetActive(!area.IsEmpty());
    if (area.IsEmpty()) return;
    extent->SetSize(int(std::ceil(area.Size().x)), int(std::ceil(area.Size().y)));
    extent->Object().SetLocalPosition(area.Center());
}

void RecyclingList::RefreshAll() {
    for (Line& line : lines) line.number = -1;
    Update();
}

void RecyclingList::Refresh(int index) {
    if (SceneObject* shown = RowOf(index)) refresh(*shown, index);
}

void RecyclingList::Clear() {
    for (Line& line : lines)
        for (SceneObject* each : line.rows)
            if (each) each->Destroy();
    // The template and the callbacks stay; only the copies, the extent and the count go.
    lines.clear();
    if (extent) extent->Object().Destroy();
    extent = nullptr;
    count = 0;
}

SceneObject* RecyclingList::RowOf(int index) const {
    if (index < 0 || index >= count) return nullptr;
    int wide = std::max(perLine, 1);
    // Lines held ready beyond the window's edge are found here too.
    for (const Line& line : lines)
        if (line.number == index / wide) return line.rows[index % wide];
    return nullptr;
}

Vec3 RecyclingList::PlaceOf(int index) const {
    // Lines go down when the view scrolls vertically: with 3 in a line and cells of 200, row 7 is
    // the second of the third line and lies at 200, -400.
    int wide = std::max(perLine, 1), line = index / wide, at = index % wide;
    return IsHorizontal() ? Vec3{float(line) * cellWidth, -float(at) * cellHeight}
                          : Vec3{float(at) * cellWidth, -float(line) * cellHeight};
}

void RecyclingList::Update() {
    const ScrollView* view = View();
    if (!view || !row) return;
    Box window = view->Panel()->Window();
    // The window is in the panel's units, while rows are placed in those of the list.
    Matrix way = Between(view->Panel()->Object(), &Object());
    Vec3 upperLeft = way.Point({window.min.x, window.max.y}), lowerRight = way.Point({window.max.x, window.min.y});
    bool across = IsHorizontal();
    float step = across ? cellWidth : cellHeight;
    float seen = across ? lowerRight.x - upperLeft.x : upperLeft.y - lowerRight.y;
    constexpr int spare = 5;  // lines beyond those that the window holds
    // A window of 900 with cells of 200 gets 4 + 5 = 9 lines, but never more than the data has.
    size_t needed = std::min<size_t>(LineCount(), size_t(std::max(seen / step, 0.0f)) + spare);
    if (lines.size() < needed) {
        for (Line& line : lines) line.number = -1;  // each finds another place in the ring
        while (lines.size() < needed) AddLine();
    }
    if (lines.empty()) return;
    int size = int(lines.size());
    // Begins one line before the first that is seen.
    int first = int(std::floor((across ? upperLeft.x : -upperLeft.y) / step)) - 1;
    // Near the end the ring stays within the last lines. If the data shrank below the ring's size
    // it begins at 0, and Show hides the rows left over.
    first = std::clamp(first, 0, std::max(LineCount() - size, 0));
    for (int number = first; number < first + size; ++number)
        if (Line& line = lines[number % size]; line.number != number) Show(line, number);
}

void RecyclingList::AddLine() {
    Line& line = lines.emplace_back();
    for (int i = 0; i < std::max(perLine, 1); ++i) {
        SceneObject& made = SceneObject::Copy(*row, &Object());
        // The number in the name belongs to the copy and doesn't follow the row of data it shows.
        made.SetName(fmt::format("{}{:03}", row->Name(), (int(lines.size()) - 1) * std::max(perLine, 1) + i));
        if (Button* button = made.Get<Button>()) button->click.Add(this, &RecyclingList::OnClickRow);
        line.rows.push_back(made);
    }
}

void RecyclingList::Show(Line& line, int number) {
    // Set before the callback runs, so that RowOf already finds these rows from within it.
    line.number = number;
    for (int i = 0; i < int(line.rows.size()); ++i) {
        SceneObject* shown = line.rows[i];
        if (!shown) continue;
        int index = number * int(line.rows.size()) + i;
        // The last line may be partly filled: with 10 rows, 4 in a line, its copies for 10 and 11
        // are hidden.
        shown->SetActive(index < count);
        if (index >= count) continue;
        shown->SetLocalPosition(PlaceOf(index));
        refresh(*shown, index);
    }
}

// The index is worked out at the click, because a copy stands for different rows as the list
// scrolls.
void RecyclingList::OnClickRow(Button* button) {
    for (const Line& line : lines)
        for (size_t i = 0; i < line.rows.size(); ++i)
            if (line.rows[i] == &button->Object())
                click(button->Object(), line.number * int(line.rows.size()) + int(i));
}
