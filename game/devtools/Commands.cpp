/*
 * Runs the lines typed into the developer console and suggests how to finish them. Other code
 * joins operations through Add, or a whole described type through Init, and both end in one list
 * that Run searches by name. A name with a dot goes to a member of a scene component or joined
 * type instead, where a field is read or set and a handler is called. Words become arguments in
 * ParseStringToObject, and RunMethod uses its verdict to choose between operations of the same
 * name.
 */
#include "game/devtools/Commands.h"

#include "engine/host/Log.h"
#include "engine/resources/TemplateValue.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "game/devtools/DeveloperConsole.h"

namespace {

struct Operation {
    Handler handler;
    std::string does;
    // Empty for what Add joins; such a handler is called with a null component.
    std::function<Component*()> instance;
};
// Made on first use, because other files join during static initialisation, whose order between
// files isn't fixed. Run keeps pointers into the vector, so a command must not join another while
// it runs.
std::vector<Operation>& Joined() {
    static std::vector<Operation> joined;
    return joined;
}
std::vector<Commands::Holder>& AllHolders() {
    static std::vector<Commands::Holder> holders;
    return holders;
}

// An empty beginning fits each text, which is how Suggest offers all members right after a dot.
bool Begins(std::string_view text, std::string_view with) {
    return text.size() >= with.size() && Text::EqualIgnoringCase(text.substr(0, with.size()), with);
}
bool TakePrint(std::string_view& line) {
    // The space belongs to the prefix, so a bare "print" stays in the line as a command name.
    constexpr std::string_view print = "print ";
    if (!Begins(line, print)) return false;
    line.remove_prefix(print.size());
    return true;
}

// ---- words as values ----

std::vector<std::string> SplitWords(std::string_view text) {
    std::vector<std::string> words;
    std::string word;
    bool quoted = false;
    auto end = [&] {
        if (!word.empty()) words.push_back(std::exchange(word, {}));
    };
    for (char each : text) {
        // A quote ends the word before it, and spaces inside quotes are kept: "Big Box" 3 gives
        // the two words Big Box and 3. Empty quotes give no word at all, and a quote that isn't
        // closed runs to the end of the line.
        if (each == '"') {
            end();
            quoted = !quoted;
        } else if (each == ' ' && !quoted)
            end();
        else
            word += each;
    }
    end();
    return words;
}

// Done has filled the argument. Failed means the word doesn't fit a type known here. Empty means
// the word wasn't judged: SetField then hands the raw text to the type's own reader, and RunMethod
// lets the argument pass without counting it.
enum class Reading { Done, Empty, Failed };

// A value of several numbers keeps the form that templates have for it.
template <class V, size_t count>
Reading ReadParts(const std::string& word, Argument& to, V (*make)(const std::array<float, count>&)) {
    std::vector<std::string> parts = Text::Split(word, ",");
    // For three numbers, "1,2" is Empty because the count is off, while "1,x,3" is Failed.
    if (parts.size() != count) return Reading::Empty;
    std::array<float, count> numbers;
    for (size_t i = 0; i < count; ++i) {
        std::optional<float> number = Numbers::ParseFloat(parts[i]);
        if (!number) return Reading::Failed;
        numbers[i] = *number;
    }
    to.text = WriteValue(make(numbers));
    return Reading::Done;
}

Reading ParseStringToObject(const ValueType* type, const std::string& word, Argument& to) {
    // Fills both forms of the argument. A large int64_t may lose digits as a double, so the text
    // is written from the number as it was parsed.
    auto take = [&](auto number) {
        if (!number) return Reading::Failed;
        to.number = double(*number);
        to.text = WriteValue(*number);
        return Reading::Done;
    };
    if (type == TypeOf<std::string>()) {
        to.text = word;
        return Reading::Done;
    }
    if (type == TypeOf<int>()) return take(Numbers::ParseInt(word));
    if (type == TypeOf<int64_t>()) return take(Numbers::ParseLong(word));
    if (type == TypeOf<float>()) return take(Numbers::ParseFloat(word));
    if (type == TypeOf<double>()) return take(Numbers::ParseDouble(word));
    if (type == TypeOf<bool>()) {
        if (Text::EqualIgnoringCase(word, "TRUE")) return take(std::optional(true));
        if (Text::EqualIgnoringCase(word, "FALSE")) return take(std::optional(false));
        // Numbers serve as truth values too: 0 is false, 2 is true, and a word such as "yes" is
        // Failed.
        std::optional<int> number = Numbers::ParseInt(word);
        return take(number ? std::optional(*number != 0) : std::nullopt);
    }
    if (type == TypeOf<Vec2>())
        return ReadParts<Vec2, 2>(word, to, [](const auto& from) { return Vec2{from[0], from[1]}; });
    if (type == TypeOf<Vec3>())
        return ReadParts<Vec3, 3>(word, to, [](const auto& from) { return Vec3{from[0], from[1], from[2]}; });
    if (type == TypeOf<Color>())
        return ReadParts<Color, 4>(word, to, [](const auto& from) {
            return Color{from[0], from[1], from[2], from[3]};
        });
    return Reading::Empty;
}

std::string NameOf(const ValueType* type) {
    if (type == TypeOf<std::string>()) return "TEXT";
    if (type == TypeOf<bool>()) return "true|false";
    if (type == TypeOf<int>() || type == TypeOf<int64_t>()) return "NUMBER";
    if (type == TypeOf<float>() || type == TypeOf<double>()) return "DECIMAL";
    if (type == TypeOf<Vec2>()) return "X,Y";
    if (type == TypeOf<Vec3>()) return "X,Y,Z";
    if (type == TypeOf<Color>()) return "R,G,B,A";
    return "NAME";
}
std::string UsageOf(const Operation& operation) {
    // A handler with a text and a whole number reads "name TEXT NUMBER"; the colon and description
    // follow only if there is one.
    std::string usage = operation.handler.name;
    for (const ValueType* type : operation.handler.parameters) usage += " " + NameOf(type);
    return operation.does.empty() ? usage : usage + ": " + operation.does;
}

// What isn't in the table of words has the form that templates have for it: names of enumerations, paths of nodes.
bool SetField(const Field& field, void* instance, SceneObject* object, const std::string& text) {
    Argument argument;
    Reading reading = ParseStringToObject(field.type, text, argument);
    // Leaves before the field is touched, so a word that doesn't parse keeps the old value.
    if (reading == Reading::Failed) return false;
    const std::string& value = reading == Reading::Done ? argument.text : text;
    return field.type->read(field.In(instance), object ? TemplateValue(value, *object) : TemplateValue(value));
}

// Of operations with the same name the one that takes most of the words.
std::string RunMethod(const std::vector<const Operation*>& methods, const std::vector<std::string>& words, bool print) {
    const Operation* best = nullptr;
    std::vector<Argument> bestArguments;
    // Below any real count, so the first candidate is taken and best is set before the tie rule
    // reads it.
    int most = -1;
    for (const Operation* each : methods) {
        const auto& parameters = each->handler.parameters;
        std::vector<Argument> arguments;
        int count = 0;
        for (size_t i = 0; i < parameters.size() && i < words.size(); ++i) {
            Argument argument;
            Reading reading = ParseStringToObject(parameters[i], words[i], argument);
            // Arguments stop at the first word that doesn't fit, which leaves the list shorter
            // than the parameters.
            if (reading == Reading::Failed) break;
            count += reading == Reading::Done;
            arguments.push_back(std::move(argument));
        }
        // On equal counts fewer parameters win, and after that the one joined first. With the word
        // 5, an operation taking one int beats one taking two; with 5 6 the counts are 1 and 2 and
        // the longer one wins. Surplus words are ignored.
        if (count < most || (count == most && parameters.size() >= best->handler.parameters.size())) continue;
        best = each;
        bestArguments = std::move(arguments);
        most = count;
    }
    if (!best) return {};
    // A missing or unfit word ends here: the usage is the answer, with or without print, and
    // nothing is called.
    if (bestArguments.size() < best->handler.parameters.size()) return UsageOf(*best);
    std::string answer;
    // The instance is asked for only now, since the object may not have existed when the operation
    // joined.
    Guard(best->handler.name,
          [&] { answer = best->handler.call(best->instance ? best->instance() : nullptr, bestArguments); });
    return print ? answer : "";
}

// ---- what the parts of a line name ----

// Those of the present scene.
template <class Visit>
void EachObject(const Visit& visit) {
    for (SceneObject* root : Scene::Roots())
        root->VisitTree([&](SceneObject& object) {
            visit(object);
            return true;
        });
}
SceneObject* FindObject(std::string_view name) {
    // The walk isn't cut short; the check on found keeps the first match. Of several objects with
    // the same name, only that one can be reached.
    SceneObject* found = nullptr;
    EachObject([&](SceneObject& object) {
        if (!found && Text::EqualIgnoringCase(object.Name(), name)) found = &object;
    });
    return found;
}
Component* FindComponent(const SceneObject& object, std::string_view type) {
    for (Component* each : object.Components())
        if (!each->IsDoomed() && Text::EqualIgnoringCase(each->Type().name, type)) return each;
    return nullptr;
}
const Commands::Holder* FindHolder(std::string_view name) {
    for (const Commands::Holder& each : AllHolders())
        if (Text::EqualIgnoringCase(each.type().name, name)) return &each;
    return nullptr;
}

// A line's "Object.Component.Member", or "DEBUG.Member".
struct Member {
    // Null when the parts name nothing. It can be set while instance is null, if a joined type has
    // no object at the moment.
    const Description* type = nullptr;
    void* instance = nullptr;
    // The same object as instance, kept with its type because the scene object can't be reached
    // from a void pointer.
    Component* component = nullptr;
};
Member FindOwner(const std::vector<std::string>& parts) {
    // The last part is not looked up here, so Suggest can ask with a member that is only half
    // typed. With two parts only joined types are tried; a scene object needs three.
    if (parts.size() == 2)
        if (const Commands::Holder* holder = FindHolder(parts[0])) {
            Component* component = holder->instance ? holder->instance() : nullptr;
            return {&holder->type(), component, component};
        }
    if (parts.size() != 3) return {};
    SceneObject* object = FindObject(parts[0]);
    Component* component = object ? FindComponent(*object, parts[1]) : nullptr;
    if (!component) return {};
    return {&component->Type(), component, component};
}

std::string RunMember(const std::vector<std::string>& parts, const std::vector<std::string>& words, bool print) {
    Member owner = FindOwner(parts);
    if (!owner.type) return {};
    // Fields come before handlers, so a field hides a handler of the same name. Without words the
    // field is only read; with one it is set first, and the answer is its value afterwards. Only
    // the first word counts, so the numbers of a vector are joined by commas without spaces. The
    // answer comes back even without print.
    for (const Field& field : owner.type->Fields()) {
        if (!Text::EqualIgnoringCase(field.name, parts.back())) continue;
        SceneObject* object = owner.component ? &owner.component->Object() : nullptr;
        if (words.empty() || SetField(field, owner.instance, object, words[0]))
            return field.type->write(field.In(owner.instance));
        return fmt::format("Failed to set variable of type {}", NameOf(field.type));
    }
    for (const Handler& handler : owner.type->Handlers())
        if (Text::EqualIgnoringCase(handler.name, parts.back())) {
            // Wraps the one handler so that RunMethod can check its words. The first match is
            // taken, so handlers of the same name don't compete here as they do for plain
            // commands.
            const Operation operation{handler, "", [&] { return owner.component; }};
            return RunMethod({&operation}, words, print);
        }
    return {};
}

}  // namespace

bool Commands::Add(Handler handler, const char* does) {
    // Names may repeat; each entry stays a candidate for RunMethod.
    Joined().push_back({std::move(handler), does, {}});
    return true;
}
bool Commands::Init(const Description& (*type)(), Component* (*instance)()) {
    AllHolders().push_back({type, instance});
    // Handlers are copied now, so the description must be ready during static initialisation,
    // while instance is only stored. Each handler can then be run by its bare name as well as
    // after the type's name and a dot.
    for (const Handler& handler : type().Handlers()) Joined().push_back({handler, "", instance});
    return true;
}
const std::vector<Commands::Holder>& Commands::Holders() { return AllHolders(); }

std::string Commands::Help() {
    std::vector<std::string> lines;
    for (const Operation& each : Joined()) lines.push_back(UsageOf(each));
    // Sorted by character code, so names with a capital come before those with a small first
    // letter.
    std::sort(lines.begin(), lines.end());
    return Text::Join(lines, "\n");
}

std::string Commands::Run(std::string_view line) {
    const bool print = TakePrint(line);
    // Without a space find gives npos; the minimum turns that into the line's length, so the name
    // is the whole line and the rest is empty.
    const size_t space = std::min(line.find(' '), line.size());
    const std::string name(line.substr(0, space));
    const std::vector<std::string> words = SplitWords(line.substr(space));
    // Only the name is searched for a dot, so an argument such as 1.5 doesn't turn a command into
    // a member.
    if (name.find('.') != name.npos) return RunMember(Text::Split(name, "."), words, print);
    std::vector<const Operation*> methods;
    for (const Operation& each : Joined())
        if (each.handler.name == name) methods.push_back(&each);
    return RunMethod(methods, words, print);
}

size_t Commands::StartOfLastPart(std::string_view line) {
    std::string_view parts = line;
    TakePrint(parts);
    const size_t dot = parts.rfind('.');
    // Counts from the start of the whole line, print included: for "print Foo.Bar" that is 13 - 7
    // + 4 = 10, the place of the B.
    return line.size() - parts.size() + (dot == parts.npos ? 0 : dot + 1);
}

Commands::Suggestions Commands::Suggest(std::string_view line, bool commandsOnly) {
    TakePrint(line);
    const std::vector<std::string> parts = Text::Split(line, ".");
    Suggestions found;
    auto offer = [&](std::vector<std::string>& to, std::string_view name) {
        // Operations of the same name would otherwise be offered once for each.
        if (Begins(name, parts.back()) && std::find(to.begin(), to.end(), name) == to.end()) to.emplace_back(name);
    };
    if (parts.size() == 1) {
        for (const Operation& each : Joined()) offer(found.objects, each.handler.name);
        // Returns before the walk through the scene, which is needed only for object names.
        if (commandsOnly) return found;
        std::set<std::string> names;
        EachObject([&](SceneObject& object) { names.insert(object.Name()); });
        for (const std::string& name : names) offer(found.objects, name);
        for (const Holder& each : AllHolders()) offer(found.objects, each.type().name);
        return found;
    }
    if (commandsOnly) return found;
    // A joined type comes before a scene object of the same name. If two parts find no owner, the
    // first is tried as an object and the second as the beginning of a component's name.
    if (Member owner = FindOwner(parts); owner.type) {
        for (const Handler& each : owner.type->Handlers()) offer(found.methods, each.name);
        for (const Field& each : owner.type->Fields()) offer(found.fields, each.name);
    } else if (parts.size() == 2)
        if (SceneObject* object = FindObject(parts[0]))
            for (Component* each : object->Components())
                if (!each->IsDoomed()) offer(found.components, each->Type().name);
    return found;
}

// ---- commands of the console itself ----

static void PrintHelp() { DeveloperConsole::PrintToConsole(Commands::Help()); }

// Throws when either name is unknown, the object being checked first. The path it returns is seen
// only after print, as RunMethod drops other answers.
static std::string AddComponent(const std::string& object, const std::string& component) {
    SceneObject* to = FindObject(object);
    if (!to) throw std::runtime_error("there is no object " + object);
    for (const Description* type : Description::All())
        if (Text::EqualIgnoringCase(type->name, component)) {
            to->Add(*type);
            return to->Path();
        }
    throw std::runtime_error("there is no component " + component);
}

// The array is there so that its initialisation joins the commands.
static const bool joined[]{
    Commands::Join("help", "lists the commands", PrintHelp),
    Commands::Join("AddComponent", "the first word is an object of the scene, the second a component", AddComponent),
};
