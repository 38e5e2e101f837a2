/*
 * Parses values with weights into running sums, then picks the value whose share of the total
 * contains a random number.
 */
#include "game/core/tables/WeightedPicks.h"

#include "engine/text/Text.h"
#include "game/core/Globals.h"

WeightI::WeightI(std::string text) : weightStr(std::move(text)) {
    for (const std::string& part : Text::Split(weightStr, ",")) {
        std::vector<std::string> pieces = Text::Split(part, "_");
        std::optional<int> value = Numbers::ParseInt(pieces[0]);
        std::optional<int> weight = pieces.size() > 1 ? Numbers::ParseInt(pieces[1]) : std::nullopt;
        if (!value || !weight) throw std::invalid_argument("no list of values with weights: " + weightStr);
        values.push_back(*value);
        // Stores the sum so far: "2_50,3_30,4_20" gives 50, 80 and 100. A draw of 60 isn't below
        // 50 but is below 80, so Random returns 3.
        weights.push_back(totalWeight += *weight);
    }
}

int WeightI::Random() const {
    int draw = Globals::RandomInt(0, totalWeight);
    for (size_t i = 0; i < weights.size(); ++i)
        if (draw < weights[i]) return values[i];
    return values[0];  // the draw was the total itself
}

bool WeightI::Contains(int val) const { return std::find(values.begin(), values.end(), val) != values.end(); }
