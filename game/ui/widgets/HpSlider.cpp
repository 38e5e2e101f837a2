/*
 * Builds the bar from two rows of copied cells at the same places. The back row stays as it is,
 * while SetCurrentCount switches the full cells above it on and off. Init comes first, and again
 * after the component was disabled, because that destroys the cells.
 */
#include "game/ui/widgets/HpSlider.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tweens.h"

DESCRIBE(HpSlider, totalWidth, backCloneItem, cloneItem, gap)

void HpSlider::Init(int totalCount, int currentCount) {
    Clear();
    for (int i = 0; i < totalCount; ++i) {
        backItems.push_back(Add(*backCloneItem, i, totalCount));
        items.push_back(Add(*cloneItem, i, totalCount));
    }
    SetCurrentCount(currentCount);
}

SceneObject& HpSlider::Add(SceneObject& original, int index, int totalCount) {
    SceneObject& cell = SceneObject::Copy(original, &Object());
    float width = totalWidth / float(totalCount);
    // Cells are centred around the object: a width of 2.4 for four cells gives 0.6 each, at -0.9,
    // -0.3, 0.3 and 0.9.
    cell.SetLocalPosition({(float(index) + 0.5f) * width - totalWidth / 2, 0});
    if (auto* sprite = cell.Get<SpriteRenderer>()) sprite->slicedSize.x = width - gap;
    cell.SetActive(true);
    return cell;
}

void HpSlider::SetCurrentCount(int currentCount) {
    for (int i = 0; i < int(items.size()); ++i) {
        SceneObject& cell = *items[i];
        cell.SetActive(i < currentCount);
        // A fade still running from the last count would go on changing the alpha set below.
        Tweens::Stop(cell);
        auto* sprite = cell.Get<SpriteRenderer>();
        if (!sprite) continue;
        // With a count of 3 the cell at index 2 pulses. At 0, or above the number of cells, none
        // does.
        bool pulses = i + 1 == currentCount;
        sprite->color.a = pulses ? 0.5f : 1;
        if (pulses) Tweens::FadeTo(cell, 1, 0.5f).Loop(TweenLoop::PingPong);
    }
}

void HpSlider::Clear() {
    for (auto* row : {&backItems, &items}) {
        for (SceneObject* each : *row)
            if (each) each->Destroy();
        row->clear();
    }
}
