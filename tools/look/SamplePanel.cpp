// A whole panel to copy: tabs, a list, a countdown, prices, and what is bought. `look NormalUI/SamplePanel` shows it;
// docs/ui.md tells of its parts.
#include "engine/resources/Templates.h"
#include "game/economy/Reward.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/panels/SlidingPanel.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

// tab counts from 0 in the order of the tabs in the template, and left 0 means sold out. Rows hold
// pointers to these while they show, so the vector of goods must not grow or be sorted meanwhile.
struct Good {
    int tab;
    std::string name;
    Reward reward;
    ItemData price;
    int left;
};

// Fill shows what goods and newGoods say. Buy and Restock change these and then call Refresh, so
// no row is altered by hand.
class SamplePanel : public SlidingPanel {
    DESCRIBED(SamplePanel, SlidingPanel)

    void Fill() override {
        time->CountTo(newGoods, {this, [this] { Restock(); }});
        std::vector<Good*> shown;
        for (Good& good : goods)
            if (good.tab == Tab()) shown.push_back(&good);
        // The action for buying outlives this call, so it holds copies of the pointer and of row,
        // not references to them.
        rows->Show(shown, [this](Parts row, Good* good) {
            row.Text("Name", good->name);
            row.Text("Left", good->left > 0 ? fmt::format("{} left", good->left) : "Sold out");
            row.Get<ItemCell>("Item").Show(good->reward, good->left == 0);
            // Hidden at 0, which keeps Buy from taking left below it.
            row.Shown("Buy", good->left > 0);
            row.Get<PriceTag>("Buy").Show(good->price, [this, good, row] { Buy(*good, row["Item"]); });
        });
    }
    // Takes the last of goods for the gift, so new entries belong before it.
    bool TabRedShow(int tab) const override { return tab == 2 && goods.back().left > 0; }  // a gift waits

    // The price went to PriceTag together with this action; here the count goes down and the
    // reward is given, starting from the row's item.
    void Buy(Good& good, SceneObject& from) {
        --good.left;
        Gain(good.reward, from);
        Refresh();
    }
    // Sets all goods to 3, also those that began with 0 or 1, and the next countdown to 21600, six
    // hours in seconds.
    void Restock() {
        for (Good& good : goods) good.left = 3;
        newGoods.ResetTo(6 * 3600);
        Refresh();
    }

    TimeStamp newGoods{90};
    std::vector<Good> goods{
        {0, "Pocket money", {CurrencyID::Emblems, 50}, {CurrencyID::Premium, 5}, 3},
        {0, "Treasure", {CurrencyID::Emblems, 1200}, {CurrencyID::Premium, 99}, 3},
        {1, "Picnic basket", Reward("Chest_1"), {CurrencyID::Emblems, 40}, 3},
        {1, "Royal chests", Reward("Chest_6", 2), {CurrencyID::Emblems, 4000}, 0},
        {2, "Gift of the day", {CurrencyID::Energy, 20}, {CurrencyID::Emblems, 0}, 1},
    };
};
DESCRIBE(SamplePanel)

void AddSamplePanel() {
    // Fill looks up Name, Left, Item and Buy in Row by these names, and the tabs stand in the
    // order of Good::tab, so a change to either must be made in both places.
    Templates::AddText(R"(<templates>
    <node name="NormalUI/SamplePanel" from="TabPanel"><SamplePanel/>
        <node name="Dialog">
            <node name="Title"><Label text="Village shop"/></node>
            <node name="Tabs">
                <node name="Coins" from="TabText"><node name="Text"><Label text="Coins"/></node></node>
                <node name="Things" from="TabText"><node name="Text"><Label text="Chests"/></node></node>
                <node name="Gifts" from="TabText"><node name="Text"><Label text="Gifts"/></node></node>
            </node>
            <node name="Time" from="Countdown"><Label top="-100"/></node>
            <node name="List"><Widget top="-180"/>
                <node name="View/Rows"><node name="Row" from="Row" active="false"><Sprite width="1240" height="190"/>
                    <node name="Item" from="ItemCell"><Sprite width="160" height="160" left="20"/></node>
                    <node name="Name" from="Heading"><Label left="210" top="-28" pivot="TopLeft"/></node>
                    <node name="Left" from="SmallText"><Label left="210" bottom="34" pivot="BottomLeft"/></node>
                    <node name="Buy" from="PriceTag"><Sprite width="330" height="140" right="-24"/></node>
                </node></node>
            </node>
            <node name="Empty"><Label text="New goods are on their way."/></node>
            <node name="Basket" from="Basket" position="825,-420"/>
        </node>
    </node>
</templates>)",
                       "SamplePanel");
}
