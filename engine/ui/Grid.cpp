/*
 * Places active children by column and row. The base class picks and orders them and turns an
 * index into a cell; the grid then steps by fixed sizes, while the table measures first and places
 * afterwards. Rows go downwards, so y falls as the row number grows.
 */
#include "engine/ui/Grid.h"

#include "engine/scene/Scene.h"
#include "engine/text/Terms.h"

DESCRIBE(RowLayout, arrangement, perLine, pivot, byName)
DESCRIBE(Grid, cellWidth, cellHeight)
DESCRIBE(Table, gap, cellPivot)

// Texts in another language have other widths.
static const bool listens = (Terms::OnChange.Add([] {
    for (SceneObject* root : Scene::Roots())
        root->VisitTree([](SceneObject& each) {
            // Only tables are marked, as the cells of a grid don't depend on the width of a text.
            if (auto* table = each.Get<Table>()) table->RepositionLater();
            return true;
        });
}),
                             true);

std::vector<SceneObject*> RowLayout::Placed() const {
    std::vector<SceneObject*> placed;
    for (SceneObject* child : Object().Children())
        if (child->IsActive()) placed.push_back(child);
    // Children of the same name keep their order in the tree.
    if (byName)
        std::stable_sort(placed.begin(), placed.end(),
                         [](auto* one, auto* other) { return one->Name() < other->Name(); });
    return placed;
}

void RowLayout::Reposition() {
    Place(Placed());
    // Runs after placing, so listeners find the new positions.
    OnReposition();
}

RowLayout::Cell RowLayout::CellOf(size_t index) const {
    int line = perLine > 0 ? int(index) / perLine : 0, at = perLine > 0 ? int(index) % perLine : int(index);
    return arrangement == Arrangement::Horizontal ? Cell{at, line} : Cell{line, at};
}

void Grid::Place(const std::vector<SceneObject*>& children) {
    Cell last{0, 0};
    for (size_t i = 0; i < children.size(); ++i) {
        Cell cell = CellOf(i);
        last = {std::max(last.column, cell.column), std::max(last.row, cell.row)};
    }
    Vec2 share = ShareOf(pivot);
    // The pivot shares out the distance between the first and last cell, not the whole width: 3
    // columns of 200 with a share of 0.5 start at -200.
    float left = 0 - float(last.column) * cellWidth * share.x, top = float(last.row) * cellHeight * (1 - share.y);
    for (size_t i = 0; i < children.size(); ++i) {
        Cell cell = CellOf(i);
        children[i]->SetLocalPosition({left + float(cell.column) * cellWidth, top - float(cell.row) * cellHeight,
                                       children[i]->LocalPosition().z});
    }
}

void Table::Place(const std::vector<SceneObject*>& children) {
    std::vector<Box> areas;
    std::vector<float> widths, heights;
    for (size_t i = 0; i < children.size(); ++i) {
        Box area = Widget::AreaBelow(*children[i], Object());
        // A child without an area counts as a point at its own place, so it still has a cell, of
        // no size.
        if (area.IsEmpty()) area.Add(children[i]->LocalPosition());
        areas.push_back(area);
        Cell cell = CellOf(i);
        // The lists only grow, and new entries start at 0, so each ends up with the largest size
        // in its column or row.
        widths.resize(std::max(widths.size(), size_t(cell.column + 1)));
        heights.resize(std::max(heights.size(), size_t(cell.row + 1)));
        widths[cell.column] = std::max(widths[cell.column], area.Size().x);
        heights[cell.row] = std::max(heights[cell.row], area.Size().y);
    }
    // From sizes to where each column and row begins, and the whole size behind the last one.
    auto begin = [](std::vector<float>& sizes, float gap) {
        float at = 0;
        // Sizes 100 and 50 with a gap of 10 become 0 and 110, then 160 as the whole; the gap after
        // the last is taken off again. No children give just a 0, so back() has something to read.
        for (float& size : sizes) at += std::exchange(size, at) + gap;
        sizes.push_back(sizes.empty() ? 0 : at - gap);
    };
    // Copies, because the sizes themselves are needed below for the room left in each cell.
    std::vector<float> lefts = widths, tops = heights;
    begin(lefts, gap.x);
    begin(tops, gap.y);
    Vec2 share = ShareOf(pivot), inCell = ShareOf(cellPivot);
    Vec2 corner{-lefts.back() * share.x, tops.back() * (1 - share.y)};
    for (size_t i = 0; i < children.size(); ++i) {
        Cell cell = CellOf(i);
        // A child 60 wide in a column of 100 leaves 40; a share of 0.5 moves it 20 to the right.
        Vec2 free = Vec2{widths[cell.column], heights[cell.row]} - areas[i].Size().Flat();
        Vec2 upperLeft =
            corner + Vec2{lefts[cell.column] + free.x * inCell.x, -tops[cell.row] - free.y * (1 - inCell.y)};
        // The child is shifted by the difference between the corner wanted and the one measured,
        // since its own origin may lie anywhere within its area.
        Vec2 moved = upperLeft - Vec2{areas[i].min.x, areas[i].max.y};
        children[i]->SetLocalPosition(children[i]->LocalPosition() + Vec3(moved));
    }
}
