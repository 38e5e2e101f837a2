// Helpers for scene objects, texts and numbers.
#include "engine/animation/Figure.h"
#include "engine/host/System.h"
#include "engine/input/Collider.h"
#include "engine/render/MeshRenderable.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/PrefabDB.h"
#include "game/core/Globals.h"
#include "game/core/time/SyncTime.h"
#include "game/text/LanguageManager.h"

// Passed to GetAllInChildren where switched-off branches must be reached too; without it the
// search keeps to the active part of the tree.
static constexpr auto inTree = SceneObject::WithInactive;
static constexpr Box unitBox = Box::Around({}, {1, 1, 1});

// ---- making ----

SceneObject* Globals::CreateFromGameObject(const SceneObject* original) { return CreateFromPrefabAt(original, {}); }

SceneObject* Globals::CreateFromPrefab(const std::string& name) { return CreateFromGameObject(PrefabDB::Find(name)); }

SceneObject* Globals::CreateFromPrefabAt(const std::string& name, Vec3 position) {
    return CreateFromPrefabAt(PrefabDB::Find(name), position);
}

SceneObject* Globals::CreateFromPrefabAt(const SceneObject* prefab, Vec3 position) {
    if (!prefab) {
        DebugTool::LogError(
            "Trying to create from a prefab that is null! Oh Noes! (Yes, you are passing in NULL to a "
            "Globals::Create call)");
        return nullptr;
    }
    // The copy starts without rotation, whatever angles the prefab had, while its scale is left as
    // copied.
    SceneObject& copy = SceneObject::Copy(*prefab);
    copy.SetLocalAngles({});
    copy.SetPosition(position);
    return &copy;
}

SceneObject* Globals::CreateParticlesOverUI(const std::string& name, SceneObject& uiObject) {
    SceneObject* effect = CreateFromPrefab(name);
    if (!effect) return nullptr;
    effect->SetParent(&uiObject, false);
    SetLayerOnAll(*effect, uiObject.layer);
    return effect;
}

void Globals::RemoveAllParticleSystemsFrom(SceneObject& object) {
    // What goes is the whole object that carries the particles, not just the component, so other
    // components on it go too.
    for (Particles* particles : object.GetAllInChildren<Particles>(inTree)) particles->Object().Destroy();
}

std::shared_ptr<Material> Globals::HSV_BLACK_Material() {
    static std::shared_ptr<Material> black;
    // The lookup is repeated on later calls until it has found something. From then on callers
    // share one material, so a change made to it shows wherever it is used.
    if (!black) black = Material::Find(k_HSV_BLACK_MaterialName);
    return black;
}

float Globals::DistanceBetween(const SceneObject& one, const SceneObject& other) {
    // Depth is left out: objects at (0, 0, 0) and (3, 4, 10) are 5 apart.
    return (one.Position().Flat() - other.Position().Flat()).Length();
}

// ---- sizes and looks of whole trees ----

// Around all components of some kinds in the active part of the tree.
template <class... Kinds, class Size>
static Box BoundsOf(const SceneObject& object, Size&& size) {
    // An inactive object silently gets a box of size 1 around the origin. An active one without a
    // fitting component gets an empty box and an error in the log, so callers can't take a box as
    // proof that something was found.
    if (!object.IsActiveInTree()) return unitBox;
    Box bounds;
    bool found = false;
    auto add = [&](const auto& all) {
        for (auto* each : all) bounds.Add(size(*each)), found = true;
    };
    (add(object.GetAllInChildren<Kinds>()), ...);
    if (found) return bounds;
    DebugTool::LogError("Trying to get the bounds of something with no sprite or mesh renderers: {}", object.Name());
    return Box::Around({}, {});
}

Box Globals::GetTotalBounds(const SceneObject& object) {
    return BoundsOf<SpriteRenderer, Figure, MeshRenderable>(
        object, [](const auto& renderer) { return renderer.WorldBounds(); });
}

Box Globals::GetTotalColliderBounds(const SceneObject& object) {
    return BoundsOf<BoxCollider, CircleCollider>(object, [](const auto& collider) { return collider.Bounds(); });
}

void Globals::SetLocalScaleToXOnLargestSide(SceneObject& object, float size) {
    Renderable* renderer = object.Get<Renderable>();
    Vec3 extent = renderer ? renderer->WorldBounds().Size() : Vec3{};
    // Without a renderer, or with one that is flat in x or y, there is nothing to divide by, so
    // the scale falls back to 1.
    if (extent.x == 0 || extent.y == 0) return object.SetLocalScale(1);
    // The extent is measured in the world with the current scale already in it, so the factor
    // multiplies that scale instead of replacing it. A picture 2 wide and 4 high with size 8 gives
    // factor 2; a scale of (1, 1, 1) becomes (2, 2, 1), with z kept.
    float factor = size / std::max(extent.x, extent.y);
    object.SetLocalScale(InfinityAndNaNCheck(object.LocalScale() * Vec3(factor, factor, 1)));
}

void Globals::SetVisibility(SceneObject& object, Enums::VisibilityID visibility) {
    // Sprites in inactive branches are not reached and keep their state. A visibility other than
    // Visible switches the sprites off, while their objects stay active.
    for (SpriteRenderer* sprite : object.GetAllInChildren<SpriteRenderer>())
        sprite->SetEnabled(visibility == Enums::VisibilityID::Visible);
}

void Globals::SetLayerOnAll(SceneObject& object, int layer) {
    object.VisitTree([layer](SceneObject& each) {
        each.layer = layer;
        return true;
    });
}

void Globals::SetSortingLayerOnAll(SceneObject& root, const SortingLayer& layer,
                                   Enums::SortOrderTransferTypeID transfer) {
    std::vector<SpriteRenderer*> sprites = root.GetAllInChildren<SpriteRenderer>(inTree);
    // Starting at 1 means that remapping can raise orders but not lower them. Orders -2, 0 and 5
    // have the lowest -2 and move up by 3 to 1, 3 and 8; orders 4 and 6 stay. The lowest has to be
    // known before the second loop changes the first order, or the distances between sprites would
    // be lost.
    int lowest = 1;
    for (SpriteRenderer* sprite : sprites) lowest = std::min(lowest, sprite->sortingOrder);
    for (SpriteRenderer* sprite : sprites) {
        sprite->sortingLayer = layer;
        if (transfer == Enums::SortOrderTransferTypeID::RemapTo1AsMinimum) sprite->sortingOrder += 1 - lowest;
        if (transfer != Enums::SortOrderTransferTypeID::CollapseToZ) continue;
        SceneObject& object = sprite->Object();
        // The order is turned into depth: an order of 4 moves the object by 2 towards lower z.
        // Setting the order to 0 afterwards keeps a second call from moving it again.
        object.SetPosition(object.Position() - Vec3(0, 0, 0.5f * float(sprite->sortingOrder)));
        sprite->sortingOrder = 0;
    }
}

std::shared_ptr<Material> Globals::SetMaterialOnAll(SceneObject& object, const std::shared_ptr<Material>& material,
                                                    Enums::MaterialTypeID returned, Enums::MaterialTypeID set) {
    using enum Enums::MaterialTypeID;
    std::shared_ptr<Material> before;
    for (SpriteRenderer* sprite : object.GetAllInChildren<SpriteRenderer>(inTree)) {
        // The material handed back is the first one met that isn't null, not one per sprite; it is
        // null when there are no sprites. It has to be read before the assignment below overwrites
        // it.
        if (!before) {
            if (returned == InstancedMaterial) sprite->OwnMaterial();
            before = sprite->material;
        }
        // With InstancedMaterial each sprite gets a copy of its own, so a later change to one
        // doesn't show on the others. Otherwise they share the one passed in. A null material is
        // set as null.
        sprite->material = material && set == InstancedMaterial ? std::make_shared<Material>(*material) : material;
    }
    return before;
}

// ---- positions ----

static bool MakeFinite(float& number) {
    if (std::isfinite(number)) return false;
    number = 0;
    return true;
}

Vec3 Globals::InfinityAndNaNCheck(Vec3 position) {
    Vec3 sound = position;
    // The results are added rather than joined with ||, which would stop at the first bad number
    // and leave the rest unmended. (NaN, 2, infinity) becomes (0, 2, 0), and the log shows the
    // numbers as they came in.
    if (MakeFinite(sound.x) + MakeFinite(sound.y) + MakeFinite(sound.z))
        Log::Error("Found vector with NaN or Infinity:({}, {}, {})", position.x, position.y, position.z);
    return sound;
}

Vec2 Globals::InfinityAndNaNCheck(Vec2 position) {
    Vec2 sound = position;
    if (MakeFinite(sound.x) + MakeFinite(sound.y))
        DebugTool::LogError("Found vector with NaN or Infinity:({}, {})", position.x, position.y);
    return sound;
}

// ---- texts, numbers, days ----

// Thousands are parted as the player's language does it; where that takes a space, no line breaks there.
std::string Globals::FormatWithCommas(int number) {
    using Languages = LanguageManager;
    static constexpr const char *point = ".", *space = "\u00A0";
    static const std::map<std::string_view, const char*> signs{
        {Languages::GERMANLANGUAGECODE, point},     {Languages::ITALIANLANGUAGECODE, point},
        {Languages::SPANISHLANGUAGECODE, point},    {Languages::PORTUGUESELANGUAGECODE, point},
        {Languages::INDONESIANLANGUAGECODE, point}, {Languages::TURKISHLANGUAGECODE, point},
        {Languages::FRENCHLANGUAGECODE, space},     {Languages::RUSSIALANGUAGECODE, space}};
    const std::string grouped = Numbers::Grouped(number);
    auto own = signs.find(Languages::CurrentLangaugeCode());
    // A language that isn't in the table keeps the commas. For German, 1,234,567 becomes
    // 1.234.567.
    return own == signs.end() ? grouped : Text::Replace(grouped, ",", own->second);
}

std::string Globals::StripPathToFilename(const std::string& path) {
    size_t slash = path.rfind('/');
    if (slash == path.npos) return path;
    // "ui/icons/star.png" gives "star.png". A path without a slash comes back whole, and so does
    // one that ends in a slash, after an error in the log.
    if (slash + 1 < path.size()) return path.substr(slash + 1);
    DebugTool::LogError(
        "Trying to use StripPathToFilename() on a string where the last character is a '/', which is awkward. "
        "I choose not to make this string a part of my reality: {}",
        path);
    return path;
}
// Just the last extension goes: "a.b.png" gives "a.b". Without a dot, rfind gives npos and substr
// keeps the whole name.
std::string Globals::StripExtensionFromFilename(const std::string& name) { return name.substr(0, name.rfind('.')); }
// The path has to go first, since a folder may have a dot in its name: "v1.2/star" would otherwise
// be cut to "v1".
std::string Globals::StripPathAndFileExtension(const std::string& path) {
    return StripExtensionFromFilename(StripPathToFilename(path));
}

std::string Globals::TruncateFloatString(std::string text, int decimals) {
    size_t point = text.rfind('.');
    if (point == text.npos) {
        point = text.size();
        text += ".0";
    }
    // One resize both cuts and fills up: with 2 decimals "3.14159" becomes "3.14", and "5" becomes
    // "5.0" above and "5.00" here. Digits are dropped without rounding, and negative decimals
    // count as 0.
    text.resize(point + 1 + size_t(std::max(decimals, 0)), '0');
    return text;
}

float Globals::Truncate(float f, int decimals) {
    // For 2 decimals the power is 100, so 1.239 becomes 123.9, then 123, then 1.23; -1.239 goes
    // towards zero to -1.23. Decimals must lie between 0 and 9, where the power is not 0 and fits
    // an int.
    float power = float(int(std::pow(10.0f, float(decimals))));
    return std::trunc(f * power) / power;
}

// This compares calendar days in UTC, not the player's local days, while DaysAgo measures the time
// that has passed.
bool Globals::IsToday(const Date& date) { return date.Midnight() == TvDate::UtcNow().Midnight(); }
int Globals::DaysAgo(const Date& date) { return (TvDate::UtcNow() - date).Days(); }

// ---- feedback ----

std::string Globals::BetterEscapeURL(std::string_view text) {
    std::string escaped;
    // Works byte by byte on UTF-8: a space becomes %20 and "é" becomes %C3%A9. The bytes must be
    // unsigned, because isalnum is undefined for negative values, and the test for 128 keeps a
    // locale from letting others through.
    for (unsigned char c : text)
        if (std::isalnum(c) && c < 128)
            escaped += char(c);
        else if (c == '-' || c == '_' || c == '.' || c == '~')
            escaped += char(c);
        else
            escaped += fmt::format("%{:02X}", c);
    return escaped;
}

static void SendFeedbackEmail(std::string_view subject, std::string_view body) {
    constexpr auto address = "feedback@kessary.example";
    // Both texts are escaped, or an & or ? in them would be read as part of the mailto link.
    System::OpenUrl(fmt::format("mailto:{}?subject={}&body={}", address, Globals::BetterEscapeURL(subject),
                                Globals::BetterEscapeURL(body)));
}
void Globals::SendFeedbackEmail_General(const std::string& subject) {
    SendFeedbackEmail(subject, "Hi! I have some feedback about Kessary:     ");
}
void Globals::SendFeedbackEmail_Negative() {
    SendFeedbackEmail("Feedback for Kessary", "Kessary could be better. I wish that...    ");
}
