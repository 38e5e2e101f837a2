/*
 * Keeps rows of `width` floats at rising times and draws a smooth curve through them. Add appends
 * a row, At works out the curve at a time, and Read and Write turn the table into a template's
 * text and back. Even tables hold times from 0 to 1, which At reaches by dividing by the length.
 */
#include "engine/tween/Keys.h"

#include <charconv>

#include "engine/resources/TemplateValue.h"

void KeyTable::Add(float time, const float* value) {
    times.push_back(time);
    values.insert(values.end(), value, value + width);
    // Worked out anew with each key, by exact comparison of the first and last rows. Two keys
    // don't count as closed.
    closed = times.size() > 2 && std::equal(Value(0), Value(1), Value(times.size() - 1));
}

void KeyTable::At(float time, float length, float* into) const {
    // Without keys `into` is left as it was.
    if (times.empty()) return;
    if (even) time = length > 0 ? time / length : 1;
    const size_t last = times.size() - 1;
    // The first key later than the time. A time right on a key thus belongs to the span that
    // begins there, and one on the last key takes the last value.
    const size_t next = std::upper_bound(times.begin(), times.end(), time) - times.begin();
    if (next == 0 || next > last) {
        std::copy_n(Value(next == 0 ? 0 : last), width, into);
        return;
    }
    const size_t from = next - 1;
    const float span = times[next] - times[from], share = (time - times[from]) / span, rest = 1 - share;
    // How steeply a number comes to a key from the one before it.
    auto slope = [&](size_t key, size_t number) {
        return (Value(key)[number] - Value(key - 1)[number]) / (times[key] - times[key - 1]);
    };
    for (size_t i = 0; i < width; ++i) {
        const float a = Value(from)[i], b = Value(next)[i], here = slope(next, i);
        // At a key the way is as steep as its gentler side, and level at a peak: nothing swings beyond the keys.
        auto through = [&](float other) {
            return here * other <= 0 ? 0 : std::abs(here) < std::abs(other) ? here : other;
        };
        // The first key of a closed table takes the last span as its other side, and the last key
        // the first span, so that the repeat has no kink. An open end uses its own span's slope.
        const float leaving = through(from > 0 ? slope(from, i) : closed ? slope(last, i) : here);
        const float arriving = through(next < last ? slope(next + 1, i) : closed ? slope(1, i) : here);
        // A cubic that meets both values and both slopes. For "0:1 0.2:1.5 1:1" both slopes are 0
        // in the first span, so time 0.1 gives 1.25.
        into[i] = rest * rest * (1 + 2 * share) * a + share * share * (3 - 2 * share) * b +
                  share * rest * span * (rest * leaving - share * arriving);
    }
}

bool KeyTable::Read(const TemplateValue& from,
                    const std::function<bool(const TemplateValue&, float* value)>& readValue) {
    // Read into a table of its own, so that a failure leaves the present keys as they were. An
    // empty text succeeds and gives no keys.
    KeyTable read(width);
    std::vector<float> value(width);
    std::string_view rest = from.text;
    constexpr std::string_view blanks = " \t\r\n";
    for (size_t start; (start = rest.find_first_not_of(blanks)) != rest.npos;) {
        rest.remove_prefix(start);
        std::string_view key = rest.substr(0, rest.find_first_of(blanks));
        rest.remove_prefix(key.size());
        float time = 0;
        const size_t colon = key.find(':');
        const bool timed = colon != key.npos;
        if (timed) {
            const auto [end, error] = std::from_chars(key.data(), key.data() + colon, time);
            // The whole of what stands before the colon must be a number.
            if (error != std::errc{} || end != key.data() + colon) return false;
            key.remove_prefix(colon + 1);
        }
        // Either all have times, which rise, or none has.
        if (!read.IsEmpty() && (timed == read.even || (timed && time <= read.times.back()))) return false;
        if (!readValue(TemplateValue(key, *from.node), value.data())) return false;
        read.even = !timed;
        read.Add(time, value.data());
    }
    // Three keys get 0, 0.5 and 1. A single key keeps time 0, and the division by 0 doesn't arise.
    if (read.even)
        for (size_t i = 1; i < read.times.size(); ++i) read.times[i] = float(i) / float(read.times.size() - 1);
    *this = std::move(read);
    return true;
}

std::string KeyTable::Write(const std::function<std::string(const float* value)>& writeValue) const {
    std::string text;
    for (size_t i = 0; i < times.size(); ++i) {
        if (i > 0) text += ' ';
        if (!even) text += WriteValue(times[i]) + ':';
        text += writeValue(Value(i));
    }
    return text;
}
