/*
 * Files templates from XML by name and builds each into a dormant tree of objects when it is first
 * asked for. AddText parses and files the elements, Find builds a tree once and keeps it, and Make
 * copies that tree. TemplateReader first makes the nodes and components, with copies of other
 * templates got through Find, and then fills in their values; both passes must pair elements with
 * nodes in the same way. Mistakes are reported with their place, and reading goes on unless the
 * XML can't be parsed.
 */
#include "engine/resources/Templates.h"

#include <charconv>
#include <fstream>

#include "engine/host/Log.h"
#include "engine/resources/Style.h"
#include "engine/resources/TemplateValue.h"
#include "engine/scene/Layers.h"
#include "engine/text/Text.h"

namespace {

// A filed template. `object` is null until the first Find builds it and is owned here from then
// on; `reading` is set during the building, to notice a template that is placed inside itself.
struct Source {
    pugi::xml_node element;
    std::string file;
    SceneObject* object = nullptr;
    bool reading = false;
};

std::map<std::string, Source, std::less<>> sources;
// The elements in `sources` point into these documents, so they are kept until Clear, even when
// their templates have been replaced.
std::vector<std::unique_ptr<pugi::xml_document>> documents;
std::vector<std::string> problems;
std::vector<std::string> place;  // the file and nodes being read, for the reports

// Gives, for example, "menu.xml/Menu/Title: ...". Nodes are added to the place in the second pass,
// so mistakes found in the first show just the files.
void Report(std::string what) {
    std::string text = fmt::format("{}: {}", fmt::join(place, "/"), what);
    Log::Error("{}", text);
    problems.push_back(std::move(text));
}

// Adds one step to the place for as long as it lives. It needs a variable: a temporary would take
// the step away at once.
struct Place {
    explicit Place(std::string name) { place.push_back(std::move(name)); }
    ~Place() { place.pop_back(); }
};

template <class Number>
bool ReadNumber(std::string_view text, Number& value) {
    text = Style::ValueOf(Text::Trim(text));
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole text: "1.5" is no int and "3px" no float. One too large for
    // its type fails too.
    return error == std::errc{} && end == text.data() + text.size();
}

template <size_t count>
bool ReadNumbers(std::string_view text, std::array<float, count>& values, size_t least) {
    // With room for 3 and `least` 2, "1,2" passes and leaves the third value as it was; "1" has
    // too few, and "1,2,3,4" runs out of the loop and fails.
    for (size_t i = 0; i < count; ++i) {
        size_t comma = std::min(text.find(','), text.size());
        if (!ReadNumber(text.substr(0, comma), values[i])) return false;
        if (comma == text.size()) return i + 1 >= least;
        text.remove_prefix(comma + 1);
    }
    return false;
}

// Fills a component or a record, first from attributes and then from child elements. A field that
// is unknown or can't be read is reported, and the others are still read.
void ReadFields(pugi::xml_node element, const Description& type, void* instance, SceneObject& node) {
    auto read = [&](const char* name, const TemplateValue& value) {
        const Field* field = type.FindField(name);
        if (!field)
            Report(fmt::format("{} has no field {}", type.name, name));
        else if (!field->type->read(field->In(instance), value))
            Report(fmt::format("{}.{} can't be \"{}\"", type.name, name, value.text));
    };
    // FillNode reads `enabled` for the component itself; it counts as a field just where the type
    // describes one.
    for (pugi::xml_attribute each : element.attributes())
        if (std::string_view(each.name()) != "enabled" || type.FindField("enabled"))
            read(each.name(), {std::string_view(each.value()), node});
    for (pugi::xml_node each : element.children())
        if (each.type() == pugi::node_element) read(each.name(), {each, node});
}

}  // namespace

// ---- the kinds of values ----

bool ReadValue(const TemplateValue& from, bool& value) {
    std::string_view text = Text::Trim(from.text);
    value = text == "true" || text == "1";
    return value || text == "false" || text == "0";
}
bool ReadValue(const TemplateValue& from, int& value) { return ReadNumber(from.text, value); }
bool ReadValue(const TemplateValue& from, int64_t& value) { return ReadNumber(from.text, value); }
bool ReadValue(const TemplateValue& from, float& value) { return ReadNumber(from.text, value); }
bool ReadValue(const TemplateValue& from, double& value) { return ReadNumber(from.text, value); }
bool ReadValue(const TemplateValue& from, std::string& value) {
    value = from.text;
    return true;
}
bool ReadValue(const TemplateValue& from, Vec2& value) {
    std::array<float, 2> numbers;
    if (!ReadNumbers(from.text, numbers, 2)) return false;
    value = {numbers[0], numbers[1]};
    return true;
}
// One number alone stands for all three, as a scale does.
bool ReadValue(const TemplateValue& from, Vec3& value) {
    float all;
    // "2" gives 2, 2, 2. "2,3" isn't one number, so it goes on to the list below, where z keeps
    // its old value.
    if (ReadNumber(from.text, all)) {
        value = {all, all, all};
        return true;
    }
    std::array<float, 3> numbers{0, 0, value.z};
    if (!ReadNumbers(from.text, numbers, 2)) return false;
    value = {numbers[0], numbers[1], numbers[2]};
    return true;
}
// "#rrggbb", "#rrggbbaa" or a name.
bool ReadValue(const TemplateValue& from, Color& value) {
    std::string_view text = Style::ValueOf(Text::Trim(from.text));
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    uint32_t bits = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
    if (error != std::errc{} || end != text.data() + text.size()) return false;
    // Without an alpha the colour is opaque: "#ff8000" becomes the bits ff8000ff, which is 1,
    // about 0.5, 0 and 1.
    if (text.size() == 7) bits = bits << 8 | 0xff;
    value = {float(bits >> 24) / 255, float(bits >> 16 & 255) / 255, float(bits >> 8 & 255) / 255,
             float(bits & 255) / 255};
    return true;
}
bool ReadValue(const TemplateValue& from, BoundCall& value) { return value.Read(from.text); }
bool ReadValue(const TemplateValue& from, const EnumerationNames& names, int& value) {
    std::optional<int> found = names.Parse(from.text);
    if (found) value = *found;
    return found.has_value();
}
// Needs a child element, since an attribute has no room for fields. It succeeds even when a field
// inside fails, because ReadFields has already reported that one.
bool ReadRecord(const TemplateValue& from, const Description& type, void* record) {
    if (!from.element) return false;
    ReadFields(from.element, type, record, *from.node);
    return true;
}
bool ReadNode(const TemplateValue& from, SceneObject*& node) {
    std::string_view path = Text::Trim(from.text);
    // An empty path leaves the reference as it was and is no mistake.
    if (path.empty()) return true;
    node = from.node->Find(path);
    return node != nullptr;
}
// Takes the items from child elements or, when there are none, from text split at commas. A bad
// item makes the whole fail, but the rest are still read. "a,,b" has an empty item in the middle;
// a comma at the end adds none.
bool ReadList(const TemplateValue& from, const std::function<bool(const TemplateValue&)>& readElement) {
    bool well = true;
    bool elements = false;
    for (pugi::xml_node each : from.element.children()) {
        if (each.type() != pugi::node_element) continue;
        elements = true;
        well &= readElement({each, *from.node});
    }
    if (elements) return well;
    std::string_view rest = Text::Trim(from.text);
    while (!rest.empty()) {
        size_t comma = std::min(rest.find(','), rest.size());
        well &= readElement({Text::Trim(rest.substr(0, comma)), *from.node});
        rest.remove_prefix(std::min(comma + 1, rest.size()));
    }
    return well;
}
Component* FindComponent(SceneObject& node, bool (*matches)(Component&)) {
    for (Component* each : node.Components())
        if (matches(*each)) return each;
    return nullptr;
}

// ---- the reader ----

namespace {

// Gives each element a component of its own: the next one of exactly this type that isn't in
// `taken`, or a new one. If a copied template has one such component and two elements ask for the
// type, the first gets that one and the second a new one. Both passes choose through here, so they
// agree.
Component& ComponentFor(SceneObject& object, const Description& type, std::set<Component*>& taken) {
    for (Component* each : object.Components())
        if (&each->Type() == &type && taken.insert(each).second) return *each;
    Component& made = object.Add(type);
    taken.insert(&made);
    return made;
}

}  // namespace

// Reads in two passes, since references may point to nodes further down.
class TemplateReader {
public:
    static SceneObject& Read(pugi::xml_node element) {
        SceneObject& object = MakeNode(element, nullptr);
        FillNode(element, object);
        return object;
    }

    // Deletes the tree without unlinking it from a parent, so it is meant for the roots that
    // `sources` holds. The caller must drop its pointer afterwards.
    static void Discard(SceneObject* object) {
        for (SceneObject* child : object->children) Discard(child);
        for (Component* component : object->components) delete component;
        delete object;
    }

private:
    // Makes a node and all below it, linked but without values. When `from` names no usable
    // template, an empty node takes its place so that the rest can still be read.
    static SceneObject& MakeNode(pugi::xml_node element, SceneObject* parent) {
        std::string name = element.attribute("name").value();
        SceneObject* object = nullptr;
        if (const char* from = element.attribute("from").value(); *from) {
            if (const SceneObject* other = Templates::Find(from))
                object = &SceneObject::CopyTree(*other);
            else
                Report(fmt::format("there is no template {}", from));
        }
        if (!object) object = new SceneObject;
        // Templates may be named with folders; the object has the last name alone.
        if (!name.empty()) object->name = parent ? name : name.substr(name.find_last_of("/\\") + 1);
        // Set on copies too: a template placed under a parent is no root, so it isn't dormant.
        object->dormant = parent == nullptr;
        object->parent = parent;
        if (parent) parent->children.push_back(object);
        MakeInside(element, *object);
        return *object;
    }

    // Adds what the element asks for beyond what a copied template already brought. An unknown
    // component is passed over silently, since FillNode reports it.
    static void MakeInside(pugi::xml_node element, SceneObject& object) {
        std::set<Component*> taken;
        for (pugi::xml_node each : element.children()) {
            if (each.type() != pugi::node_element) continue;
            if (std::string_view(each.name()) != "node") {
                if (const Description* type = Description::Find(each.name())) ComponentFor(object, *type, taken);
                continue;
            }
            std::string_view name = each.attribute("name").value();
            // A name with slashes, such as "Panel/Title", reaches into a placed template; it can
            // change a node there but not make one.
            if (SceneObject* placed = Placed(each, object))
                MakeInside(each, *placed);
            else if (name.find('/') != name.npos)
                Report(fmt::format("there is no node {}", name));
            else
                MakeNode(each, &object);
        }
    }

    // The node that a placed template already has under this name.
    static SceneObject* Placed(pugi::xml_node element, SceneObject& parent) {
        // An element with `from` gets a new node even if the name is taken.
        return element.attribute("from") ? nullptr : parent.Find(element.attribute("name").value());
    }

    // Walks the same elements as MakeInside, now that the nodes exist. It sets just what is
    // written, so a copied template keeps its other values.
    static void FillNode(pugi::xml_node element, SceneObject& object) {
        Place here(object.Name());
        auto attribute = [&](const char* name, auto& value) {
            pugi::xml_attribute found = element.attribute(name);
            if (found && !ReadValue(TemplateValue(std::string_view(found.value()), object), value))
                Report(fmt::format("{} can't be \"{}\"", name, found.value()));
        };
        attribute("position", object.position);
        attribute("angles", object.angles);
        attribute("scale", object.scale);
        attribute("active", object.active);
        attribute("tag", object.tag);
        if (pugi::xml_attribute layer = element.attribute("layer")) object.layer = Layers::Number(layer.value());
        for (pugi::xml_attribute each : element.attributes()) {
            static const std::set<std::string_view> known{"name",  "from",   "position", "angles",
                                                          "scale", "active", "tag",      "layer"};
            if (!known.contains(each.name())) Report(fmt::format("a node has no {}", each.name()));
        }
        std::set<Component*> taken;
        std::set<SceneObject*> filled;
        for (pugi::xml_node each : element.children()) {
            if (each.type() != pugi::node_element) continue;
            if (std::string_view(each.name()) == "node") {
                std::string_view name = each.attribute("name").value();
                if (name.find('/') != name.npos) {
                    // A missing node was already reported in the first pass.
                    if (SceneObject* below = object.Find(name)) FillNode(each, *below);
                    continue;
                }
                // Nodes of the same name are met in the order in which they were made.
                for (SceneObject* child : object.Children()) {
                    // The name is compared first, so that `filled` takes in just the child that
                    // this element fills.
                    if (child->Name() != name || !filled.insert(child).second) continue;
                    FillNode(each, *child);
                    break;
                }
                continue;
            }
            const Description* type = Description::Find(each.name());
            if (!type) {
                Report(fmt::format("there is no component {}", each.name()));
                continue;
            }
            Component& component = ComponentFor(object, *type, taken);
            if (pugi::xml_attribute enabled = each.attribute("enabled")) component.enabled = enabled.as_bool();
            ReadFields(each, *type, &component, object);
        }
    }
};

// Files templates without building them. Since `from` is looked up later, a template may name one
// that is added after it. The top element is either a single template or a holder of several.
void Templates::AddText(std::string_view xml, std::string source) {
    auto document = std::make_unique<pugi::xml_document>();
    Place here(source);
    pugi::xml_parse_result result =
        document->load_buffer(xml.data(), xml.size(), pugi::parse_default & ~pugi::parse_doctype);
    if (!result) {
        Report(fmt::format("{} at character {}", result.description(), result.offset));
        return;
    }
    pugi::xml_node top = document->document_element();
    auto add = [&](pugi::xml_node element) {
        std::string name = element.attribute("name").value();
        if (name.empty()) return Report("a template without a name");
        Source& known = sources[name];
        // Replacing a template from an earlier document is normal; a second one in the same
        // document is reported, though it wins as well.
        if (known.element.root() == document->root()) Report(fmt::format("two templates named {}", name));
        // The new entry starts without a tree, so the next Find builds one from the new element.
        // Pointers that Find gave out for this name end here.
        if (known.object) TemplateReader::Discard(known.object);
        known = {element, source};
    };
    if (std::string_view(top.name()) == "node")
        add(top);
    else
        for (pugi::xml_node each : top.children("node")) add(each);
    documents.push_back(std::move(document));
}

void Templates::AddFolder(const std::filesystem::path& folder) {
    if (!std::filesystem::exists(folder)) return;
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".xml") files.push_back(entry.path());
    // Directories are listed in no fixed order; sorting settles which file wins when two hold the
    // same name.
    std::sort(files.begin(), files.end());
    for (const auto& file : files) {
        std::ifstream in(file, std::ios::binary);
        std::string text(std::istreambuf_iterator<char>(in), {});
        AddText(text, std::filesystem::relative(file, folder).string());
    }
}

void Templates::Clear() {
    for (auto& [name, source] : sources)
        if (source.object) TemplateReader::Discard(source.object);
    sources.clear();
    documents.clear();
    problems.clear();
}

// Names come with both kinds of slashes.
static auto SourceOf(std::string_view name) {
    auto found = sources.find(name);
    if (found != sources.end() || name.find('\\') == name.npos) return found;
    std::string clean(name);
    std::replace(clean.begin(), clean.end(), '\\', '/');
    return sources.find(clean);
}

// Null when there is no such template or it is just being built. The tree stays owned here, and
// the pointer holds until Clear or until the name is added again.
const SceneObject* Templates::Find(std::string_view name) {
    auto found = SourceOf(name);
    if (found == sources.end()) return nullptr;
    Source& source = found->second;
    if (source.object) return source.object;
    Place here(source.file);
    // If A places B and B places A, the inner Find of A ends here, and B gets an empty node in its
    // place.
    if (source.reading) {
        Report(fmt::format("{} is placed inside itself", name));
        return nullptr;
    }
    source.reading = true;
    source.object = &TemplateReader::Read(source.element);
    source.reading = false;
    return source.object;
}

SceneObject* Templates::Make(std::string_view name, SceneObject* parent) {
    const SceneObject* found = Find(name);
    return found ? &SceneObject::Copy(*found, parent) : nullptr;
}

bool Templates::Has(std::string_view name) { return SourceOf(name) != sources.end(); }

std::vector<std::string> Templates::Names() {
    std::vector<std::string> names;
    for (const auto& [name, source] : sources) names.push_back(name);
    return names;
}

const std::vector<std::string>& Templates::Problems() { return problems; }
