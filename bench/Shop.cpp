// The frame in which the coin shop opens with 40 offers, beside one in which nothing opens.
#include <benchmark/benchmark.h>

#include "features/shops/coin/NormalShopPanel.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// Times the single frame that opens a shop panel against an equal frame without it. Home fills the
// offers and fetches the panel once, and Open then reuses that panel in each pass.
class Home : public IslandTest {
public:
    Home() {
        ShopGoods::List& rows = ShopGoods::shopSpecialDatas;
        std::erase_if(rows, [](const ShopGoods& row) { return row.isActivityItem || row.roleTag > 0; });
        // Copies rows from the front until there are 40, and needs at least one to start from.
        // With 12 left, row 12 copies row 0.
        for (size_t i = 0; rows.size() < 40; ++i) {
            rows.push_back(ShopGoods(rows[i]));
            rows.back().shopId += " again";
        }
        ShopSaveManager::state = {};
        ShopSaveManager::CheckRefresh();
        shop = UIUtil::Get<NormalShopPanel>("NormalShopPanel");
    }
    void TestBody() override {}
    using IslandTest::Frames;
    Ref<NormalShopPanel> shop;
};

void Open(benchmark::State& state, bool opens) {
    Home home;
    for (auto _ : state) {
        if (opens) UIUtil::OpenView(home.shop);
        Frame::Run(1.0f / 60);
        // Untimed: 30 frames with the panel open and 30 after closing, so each pass starts from a
        // closed shop.
        state.PauseTiming();
        home.Frames(30);
        if (opens) UIUtil::CloseCurrentView();
        home.Frames(30);
        state.ResumeTiming();
    }
}
void OpenShopPlain(benchmark::State& state) { Open(state, false); }
void OpenShop(benchmark::State& state) { Open(state, true); }
BENCHMARK(OpenShopPlain)->Unit(benchmark::kMillisecond);
BENCHMARK(OpenShop)->Unit(benchmark::kMillisecond);

}  // namespace
