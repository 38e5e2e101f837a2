/*
 * Turns the text of a recipe into a Recipe. Read cuts each line into words and hands them to Take,
 * which tries a setting of the whole first, then the definition of an instrument, then a line that
 * plays. Notes pass through ReadNote, ReadGlide and Tone and end up as hertz and beats. Order in
 * the text matters: an instrument must be defined above its use, and a line belongs to the part
 * named last. What goes wrong on the way is thrown without a place, and Read puts the line number
 * before it.
 */
#include "tools/bake/SoundRecipe.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <sstream>

namespace Sound {

// Equal ratios in equal times: "400>900" is at 600 halfway, not at 650. A ratio needs both ends
// above zero, so otherwise the way is straight.
float Glide::At(float share) const {
    return from == to || from <= 0 || to <= 0 ? from + (to - from) * share : from * std::pow(to / from, share);
}

// The longest line decides. `at` is in seconds and is turned into beats first: at tempo 120,
// at=0.5 adds one beat.
float Part::Beats(float tempo) const {
    float longest = 0;
    for (const Line& line : lines) {
        float beats = 0;
        for (const Note& note : line.notes) beats += note.beats;
        longest = std::max(longest, beats + line.instrument.at * tempo / 60);
    }
    return longest;
}

namespace {

float Number(const std::string& text) {
    size_t end = 0;
    float number = 0;
    try {
        number = std::stof(text, &end);
    } catch (const std::exception&) {
    }
    // `end` stays 0 when stof throws, and falls short of the size when something follows the
    // number, as in "12x".
    if (end == 0 || end != text.size()) throw std::runtime_error("\"" + text + "\" is no number");
    return number;
}

// "A4", "F#3", "Bb5" or hertz; "x" for noise, which has no tone.
float Tone(const std::string& text) {
    if (text == "x") return 1;
    // The place of a letter is its distance from C in half tones: C is 0, E 4, F 5, A 9, B 11. The
    // blanks stand for the black keys, which is why a blank must not be looked up.
    static const std::string letters = "C D EF G A B";
    const size_t step = text.empty() || text[0] == ' ' ? std::string::npos : letters.find(text[0]);
    if (step == std::string::npos) return Number(text);
    size_t at = 1;
    float half = float(step);
    if (at < text.size() && text[at] == '#')
        ++half, ++at;
    else if (at < text.size() && text[at] == 'b')
        --half, ++at;
    // A4 gives 0 / 12 + 4 - 4 = 0 and so 440. C4 gives -9 / 12, about 261.6; Bb5 gives 1 / 12 + 1,
    // about 932.
    return 440 * std::pow(2.f, (half - 9) / 12 + Number(text.substr(at)) - 4);
}

Glide ReadGlide(const std::string& text, float (*read)(const std::string&)) {
    const size_t arrow = text.find('>');
    const float from = read(text.substr(0, arrow));
    return {from, arrow == text.npos ? from : read(text.substr(arrow + 1))};
}

// "C4", "C4*2" and "C4/2" for longer and shorter ones, "C4+E4+G4" for chords, "C4>C5" for a glide, "-" for a rest.
Note ReadNote(std::string text) {
    Note note;
    // The length counts for the whole chord, "C4+E4*2" being two beats of both, and is cut off
    // before the tones are read. Zero is refused, as "/" divides by it.
    if (const size_t length = text.find_first_of("*/"); length != text.npos) {
        const float factor = Number(text.substr(length + 1));
        if (factor <= 0) throw std::runtime_error("a note without length");
        note.beats = text[length] == '*' ? factor : 1 / factor;
        text.resize(length);
    }
    std::istringstream tones(text);
    for (std::string tone; std::getline(tones, tone, '+');)
        if (tone != "-") note.tones.push_back(ReadGlide(tone, Tone));
    return note;
}

// `low` and `high` may glide, the others take a single number. A new number in Instrument can be
// set from a recipe only once it is in this table.
void Set(Instrument& instrument, const std::string& name, const std::string& value) {
    static const std::map<std::string, float Instrument::*> numbers{{"loud", &Instrument::loud},
                                                                    {"pan", &Instrument::pan},
                                                                    {"attack", &Instrument::attack},
                                                                    {"decay", &Instrument::decay},
                                                                    {"release", &Instrument::release},
                                                                    {"detune", &Instrument::detune},
                                                                    {"vibrato", &Instrument::vibrato},
                                                                    {"tremolo", &Instrument::tremolo},
                                                                    {"wobble", &Instrument::wobble},
                                                                    {"ratio", &Instrument::ratio},
                                                                    {"index", &Instrument::index},
                                                                    {"width", &Instrument::width},
                                                                    {"at", &Instrument::at}};
    if (name == "low")
        instrument.low = ReadGlide(value, Number);
    else if (name == "high")
        instrument.high = ReadGlide(value, Number);
    else if (auto found = numbers.find(name); found != numbers.end())
        instrument.*found->second = Number(value);
    else
        throw std::runtime_error("there is no setting " + name);
}

// Lines give a setting of the whole, name an instrument ("horn = saw attack=0.1"), or let one play ("horn C4 E4").
class RecipeReader {
public:
    Recipe Read(std::istream& in);

private:
    using Words = std::vector<std::string>;
    void Take(const Words& line);
    bool TakeSetting(const Words& line);
    // The settings and notes that follow from a word on.
    Line TakeLine(const std::string& instrument, const Words& line, size_t from) const;
    Instrument Named(const std::string& name) const;

    Recipe recipe;
    // Lines hold copies of these, so defining a name again changes only the lines that follow.
    std::map<std::string, Instrument> instruments;
    std::string part;
};

Recipe RecipeReader::Read(std::istream& in) {
    int number = 0;
    for (std::string text; std::getline(in, text);) {
        ++number;
        // A remark needs a blank before its "#", or "F#3" would be cut. One at the very start of a
        // line has none and is caught below.
        std::istringstream words(text.substr(0, text.find(" #")));
        Words line;
        for (std::string word; words >> word;)
            if (word != "|") line.push_back(word);
        if (line.empty() || line[0][0] == '#') continue;
        try {
            Take(line);
        } catch (const std::exception& error) {
            throw std::runtime_error(std::to_string(number) + ": " + error.what());
        }
    }
    // Without a song, the part named last is played, or the unnamed one if the recipe has no
    // parts.
    if (recipe.song.empty()) recipe.song = {part};
    return recipe;
}

// Settings go first, so their words can't serve as names of instruments. A definition may build on
// an earlier one: "b = a loud=0.2" copies `a` and changes the copy.
void RecipeReader::Take(const Words& line) {
    if (TakeSetting(line)) return;
    if (line.size() > 2 && line[1] == "=")
        instruments[line[0]] = TakeLine(line[2], line, 3).instrument;
    else
        recipe.parts[part].lines.push_back(TakeLine(line[0], line, 1));
}

bool RecipeReader::TakeSetting(const Words& line) {
    auto value = [&](size_t at) {
        return at < line.size() ? Number(line[at]) : throw std::runtime_error("a number is missing");
    };
    const std::string& name = line[0];
    if (name == "tempo")
        recipe.tempo = value(1);
    else if (name == "level")
        recipe.level = value(1);
    else if (name == "room")
        recipe.room = value(1);
    else if (name == "loop")
        recipe.loops = true;
    else if (name == "echo")
        recipe.echoSeconds = value(1), recipe.echoLoud = value(2);
    else if (name == "part")
        part = line.at(1);
    else if (name == "song")
        recipe.song.assign(line.begin() + 1, line.end());
    else
        return false;
    return true;
}

// A line has one instrument, so a setting holds for all its notes wherever it stands: in "horn C4
// loud=0.1 E4" both are soft.
Line RecipeReader::TakeLine(const std::string& instrument, const Words& line, size_t from) const {
    Line read{Named(instrument)};
    for (size_t i = from; i < line.size(); ++i) {
        if (const size_t equals = line[i].find('='); equals != std::string::npos)
            Set(read.instrument, line[i].substr(0, equals), line[i].substr(equals + 1));
        else
            read.notes.push_back(ReadNote(line[i]));
    }
    return read;
}

// Defined names come before waves, so a recipe may redefine "saw". A bare wave has the defaults of
// Instrument for the rest.
Instrument RecipeReader::Named(const std::string& name) const {
    static const std::set<std::string> waves{"sine", "triangle", "saw", "square", "bell", "pluck", "noise"};
    if (auto known = instruments.find(name); known != instruments.end()) return known->second;
    if (!waves.contains(name)) throw std::runtime_error("there is no instrument " + name);
    return {.wave = name};
}

}  // namespace

Recipe ReadRecipe(std::istream& in) { return RecipeReader().Read(in); }

}  // namespace Sound
