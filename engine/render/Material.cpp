/*
 * Keeps the materials by name and fills that store from a file of looks, which also sets sorting
 * layers and styles. ReadLooks passes each material to Define, Find hands out the shared objects,
 * and ReadValue and WriteValue turn names into materials and back. The float properties reach hue,
 * saturation and value through one lookup, Property.
 */
#include "engine/render/Material.h"

#include "engine/host/Log.h"
#include "engine/render/Renderable.h"
#include "engine/resources/Style.h"
#include "engine/resources/TemplateValue.h"

namespace {
std::map<std::string, std::shared_ptr<Material>, std::less<>> known;
}

std::shared_ptr<Material> Material::Find(std::string_view name) {
    auto found = known.find(name);
    return found == known.end() ? nullptr : found->second;
}

void Material::Define(Material material) {
    std::shared_ptr<Material>& place = known[material.name];
    // A known name is overwritten in place, so those who already hold the material see the new
    // values and its identity stays the same.
    if (place)
        *place = std::move(material);
    else
        place = std::make_shared<Material>(std::move(material));
}

void Material::ReadLooks(const std::filesystem::path& file) {
    if (!std::filesystem::exists(file)) return;
    pugi::xml_document document;
    if (auto result = document.load_file(file.c_str()); !result)
        return Log::Error("{}: {}", file.string(), result.description());
    pugi::xml_node looks = document.child("looks");
    std::vector<std::string> layers;
    for (pugi::xml_node layer : looks.children("layer")) layers.push_back(layer.attribute("name").as_string());
    // A file without layers leaves the order as it was.
    if (!layers.empty()) SortingLayer::SetOrder(layers);
    for (pugi::xml_node each : looks.children("style"))
        Style::Define(each.attribute("name").as_string(), each.attribute("is").as_string());
    for (pugi::xml_node each : looks.children("material")) {
        Material material;
        material.name = each.attribute("name").as_string();
        if (pugi::xml_attribute color = each.attribute("color"))
            ReadValue(TemplateValue(color.as_string()), material.color);
        material.gray = each.attribute("gray").as_float();
        material.hue = each.attribute("hue").as_float();
        // An absent attribute reads as 0, which suits gray and hue, but these two are factors and
        // need 1 to change nothing.
        material.saturation = each.attribute("saturation").as_float(1);
        material.value = each.attribute("value").as_float(1);
        material.shiftsColors = each.attribute("shiftsColors").as_bool();
        Define(std::move(material));
    }
}

// As a template it serves const and changeable materials alike: for a const one the pointer it
// returns is to const float, so nothing can be written through it.
template <class Any>
static auto Property(Any& material, std::string_view name) -> decltype(&material.hue) {
    if (!material.shiftsColors) return nullptr;
    if (name == "_Hue") return &material.hue;
    if (name == "_Saturation") return &material.saturation;
    if (name == "_Value") return &material.value;
    return nullptr;
}

bool Material::HasFloat(std::string_view property) const { return Property(*this, property) != nullptr; }
float Material::GetFloat(std::string_view property) const {
    const float* found = Property(*this, property);
    return found ? *found : 0;
}
void Material::SetFloat(std::string_view property, float to) {
    if (float* found = Property(*this, property)) *found = to;
}

bool Material::LeavesColors() const {
    return color == Color{} && gray == 0 && hue == 0 && saturation == 1 && value == 1;
}

bool ReadValue(const TemplateValue& from, std::shared_ptr<Material>& value) {
    value = Material::Find(from.text);
    // An unknown name fails and leaves the value null; an empty one counts as read even when
    // nothing is found.
    return value || from.text.empty();
}
std::string WriteValue(const std::shared_ptr<Material>& value) { return value ? value->name : ""; }
