// Shows one template alone, a scene or something of the UI:
//
//     look UIGallery                           in a window, to try it
//     look UIGallery picture.png 1280x720      as a picture
//     look UIGallery picture.png 1280x720 zh-CN
//     look MailUIPanel                         a panel of the game, over the home island of someone who has played a month
//     look all 1280x720 deu                    all templates, and panels with each tab; in all languages without one
//     look all 1280x720 deu FOLDER             with a picture of each panel and tab
//
// It also tells which letters had to shrink below the smallest size, what is wider than the picture it stands on, and
// what runs under something else.
#include <charconv>
#include <iostream>

#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/io/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Clips.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Style.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UIRoot.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/TabButtons.h"
#include "tests/drive/Player.h"

// Defined in SamplePanel.cpp and Home.cpp. There is no header for them, so a signature that
// changes there has to change here, too.
void AddSamplePanel();
void EnterHome(const std::string& language);
void OpenPanel(const std::string& name);
void ClosePanel(const std::string& name);

static const std::string panels = "NormalUI/";  // before their names as templates

// Whether it is wider than the picture on which it stands, and than those beside it.
static bool RunsOut(const Label& label) {
    const Box text = label.WorldBounds();
    const Vec3 middle = (text.min + text.max) / 2;
    // Whether the middle of the text lies on the picture of that object, with the given share of
    // the text's width around it. Up and down only the middle counts, as the length there is 0.
    // Objects without an active picture hold nothing.
    auto lies = [&](const SceneObject& on, float share) {
        const Sprite* picture = on.IsActiveInTree() ? on.Get<Sprite>() : nullptr;
        if (!picture) return false;
        const Box around = picture->WorldBounds();
        // Compares distances from the picture's middle, with 1% to spare. A text 100 wide, 10
        // beside the middle of a picture 200 wide, reaches 10 + 50 = 60 of the 101 allowed, so it
        // fits.
        auto isWithin = [&](float Vec3::*axis, float length) {
            return std::abs(middle.*axis - (around.min.*axis + around.max.*axis) / 2) + length / 2 <=
                   (around.max.*axis - around.min.*axis) / 2 * 1.01f;
        };
        return isWithin(&Vec3::x, (text.max.x - text.min.x) * share) && isWithin(&Vec3::y, 0);
    };
    // Climbs from the label towards the root. A picture beside the way that holds the whole text
    // settles that it fits. Otherwise the first object on the way whose picture lies under the
    // text's middle decides by its width. If there is none, nothing can be too narrow.
    for (SceneObject* each = &label.Object(); each; each = each->Parent()) {
        if (each->Parent())
            for (SceneObject* beside : each->Parent()->Children())
                if (lies(*beside, 1)) return false;
        if (lies(*each, 0)) return !lies(*each, 1);
    }
    return false;
}

// What of it can be seen, without the free edges that most pictures and letters have.
static Box SeenOf(const Widget& widget) {
    Box area = widget.WorldBounds();
    // The share of the height that is taken as free at each edge; other widgets lose as much at
    // the left and right, too.
    float edge = 0.12f;
    if (const auto* label = dynamic_cast<const Label*>(&widget)) {
        // For letters the place that the layout fills counts, not the bounds of the widget, which
        // may be far larger.
        const Matrix& place = label->Object().World();
        const Vec3 low = place.Point(label->LayoutPlace()), high = place.Point(label->LayoutPlace() + label->Layout().Size());
        area = {low, high};
        edge = 0.2f / float(std::max(label->Layout().Lines(), 1));
    }
    const float margin = (area.max.y - area.min.y) * edge;
    area.min.y += margin, area.max.y -= margin;
    if (!dynamic_cast<const Label*>(&widget)) area.min.x += margin, area.max.x -= margin;
    // What lies wholly outside its window gets a max below its min. CoverOf then finds a negative
    // width or height, which counts as no overlap.
    if (!widget.clip) return area;
    const Box window = Clips::Area(widget.clip);
    return {{std::max(area.min.x, window.min.x), std::max(area.min.y, window.min.y)},
            {std::min(area.max.x, window.max.x), std::min(area.max.y, window.max.y)}};
}

// Another text on the same place, or a picture whose edge crosses it.
static const Widget* CoverOf(const Label& label, const std::vector<const Widget*>& shown) {
    const Box text = SeenOf(label);
    // A tenth of a line's height; a smaller overlap in either direction isn't told.
    const float least = (text.max.y - text.min.y) / float(std::max(label.Layout().Lines(), 1)) * 0.1f;
    for (const Widget* each : shown) {
        // What has a lower order lies behind the label. An equal order still counts, since the two
        // may run into each other.
        if (each == &label || each->Order() < label.Order()) continue;
        const Box over = SeenOf(*each);
        const float width = std::min(text.max.x, over.max.x) - std::max(text.min.x, over.min.x);
        const float height = std::min(text.max.y, over.max.y) - std::max(text.min.y, over.min.y);
        if (width < least || height < least) continue;
        // A picture that holds the whole text within its edges is let pass, even one of a higher
        // order. Another label counts wherever it overlaps.
        const bool isWithin = over.min.x <= text.min.x && over.max.x >= text.max.x && over.min.y <= text.min.y &&
                              over.max.y >= text.max.y;
        if (dynamic_cast<const Label*>(each) || !isWithin) return each;
    }
    return nullptr;
}

static void TellCovered(const SceneObject& panel, const std::string& about) {
    static std::set<std::string> told;
    std::vector<const Widget*> shown;
    // Gathers what can be seen of this tree: faint widgets, up to an alpha of 0.3, and empty
    // labels are left out. An object with both a label and a sprite counts as its label. Nothing
    // under an inactive object is active in the tree, so the visit needn't go on there.
    panel.VisitTree([&](const SceneObject& each) {
        if (!each.IsActiveInTree()) return false;
        const Widget* widget = each.Get<Label>();
        if (!widget) widget = each.Get<Sprite>();
        const auto* label = dynamic_cast<const Label*>(widget);
        if (widget && widget->ShownColor().a > 0.3f && (!label || !label->Text().empty())) shown.push_back(widget);
        return true;
    });
    // The path with the language's code is the key in told, so a label that shows again with
    // another tab is told once for each language.
    for (const Widget* each : shown)
        if (const auto* label = dynamic_cast<const Label*>(each))
            if (const Widget* cover = CoverOf(*label, shown))
                if (told.insert(label->Object().Path() + Localization::Code()).second)
                    std::cerr << fmt::format("{}{}: lies under {}, {}\n", about, label->Object().Path(),
                                             cover->Object().Path(), label->Text());
}

static void TellUnfit(const std::string& about = "") {
    // One less than the smallest size, so that rounding in the layout isn't told as shrinking.
    float least = Style::SizeOf("Small") - 1;
    static std::set<std::string> told;
    for (SceneObject* root : Scene::Roots())
        root->VisitTree([&](SceneObject& each) {
            const Label* label = each.IsActiveInTree() ? each.Get<Label>() : nullptr;
            if (!label || label->Text().empty()) return each.IsActiveInTree();
            const TextLayout& layout = label->Layout();
            // A line is taken as 1.2 times as high as its letters: two lines that are 48 high
            // together give 48 / 2 / 1.2 = 20. The max keeps a layout without lines from dividing
            // by 0.
            float size = layout.Size().y / float(std::max(layout.Lines(), 1)) / 1.2f;
            std::string problem;
            // Only one problem is told for a label. The later tests replace the earlier ones, so
            // being too wide comes before being cut off, and that before small letters.
            if (size < least) problem = fmt::format("letters of {:.0f}", size);
            if (layout.IsCut()) problem = "cut off";
            if (RunsOut(*label)) problem = "wider than its picture";
            if (problem.empty()) return true;
            if (told.insert(each.Path() + Localization::Code()).second)
                std::cerr << fmt::format("{}{}: {}, {}\n", about, each.Path(), problem, label->Text());
            return true;
        });
}

static void TellShown(const std::string& about, const std::string& picture) {
    TellUnfit(about);
    // Each child of that parent is looked at by itself, so what lies over a text is told only if
    // both belong to the same tree.
    for (const SceneObject* each : UIUtil::UIParent()->Parent()->Children()) TellCovered(*each, about);
    if (!picture.empty()) Screen::Save(picture + ".png");
}

// A panel as it opens, and each of its tabs.
static void TellPanel(const std::string& panel, const std::string& about, const std::string& picture) {
    Guard(panel, [&] {
        OpenPanel(panel);
        TellShown(about, picture);
        // The tabs are gathered before the first click, as a click may change the panel. They are
        // held as Ref, which the loop tests before each use, since a tab may be gone by then.
        std::vector<Ref<Component_Ui_UberShop_Tab>> tabs;
        for (auto* tab : UIUtil::UIParent()->GetAllInChildren<Component_Ui_UberShop_Tab>()) tabs.push_back(tab);
        for (const auto& tab : tabs) {
            // The tab that is already selected has been shown as the panel opened, in the picture
            // without a tab's name.
            if (!tab || tab->SelectedSprite->Object().IsActive()) continue;
            tab->Get<Button>()->Click();
            Player::Wait(1);
            TellShown(about, picture.empty() ? "" : picture + "_" + tab->Object().Name());
        }
    });
    Guard(panel, [&] { ClosePanel(panel); });
}

// Whether it opens: some do only for who tells them what to show.
static bool TellDialog(const std::string& name, const std::string& about, const std::string& picture) {
    // Stays false where nothing shows after the wait. TellAll then goes on to look at the dialog
    // as a bare template.
    bool opens = false;
    Guard(name, [&] {
        PopupManager::Show(name, PopupAdditionMode::STACK);
        Player::Wait(1);
        opens = PopupManager::IsPopShowing();
        if (opens) TellShown(about, picture);
        for (int tries = 0; tries < 5 && Player::CloseWhatIsOpen(); ++tries) Player::Wait(0.2);
    });
    return opens;
}

static void TellAll(const std::string& language, const std::string& pictures) {
    // Comes before the templates are listed, since entering the home clears the resources and
    // starts the game anew.
    EnterHome(language);
    if (!pictures.empty()) std::filesystem::create_directories(pictures);
    // There are three ways: panels open as in the game, dialogs are shown by PopupManager, and
    // what is left is copied to the UI without its logic. Templates without a widget at the top or
    // without a label are left out there, as there is no text to measure.
    for (const std::string& name : Templates::Names()) {
        const std::string about = fmt::format("{} {}: ", language, name);
        auto pictureOf = [&](const std::string& of) { return pictures.empty() ? "" : pictures + "/" + of; };
        if (name.starts_with(panels)) {
            const std::string panel = name.substr(panels.size());
            TellPanel(panel, about, pictureOf(panel));
            continue;
        }
        const SceneObject* shown = Templates::Find(name);
        if (shown && shown->Get<IModalDialog>() && TellDialog(name, about, pictureOf("dialog_" + name))) continue;
        if (!shown || !shown->Get<Widget>() || !shown->GetInChildren<Label>(SceneObject::WithInactive)) continue;
        if (shown->GetInChildren<UIRoot>(SceneObject::WithInactive)) continue;  // there is only one
        SceneObject& holder = SceneObject::Create("Look", UIUtil::UIParent());
        // Inactive until the copy has been stripped, so that its parts don't begin to work before
        // they are removed.
        holder.SetActive(false);
        // Without what would ask for whom it has opened.
        SceneObject::Copy(*shown, &holder).VisitTree([](SceneObject& each) {
            // Goes over a copy of the list, because DestroyNow takes parts out of the original.
            // Widgets and rows stay, as they decide where the text lies and how large it is.
            for (Component* part : std::vector(each.Components()))
                if (!dynamic_cast<Widget*>(part) && !dynamic_cast<RowLayout*>(part)) part->DestroyNow();
            return true;
        });
        Guard(name, [&] { holder.SetActive(true); });
        // One frame, so that the layout is done before it is measured.
        Frame::Run(1.0f / 60);
        TellUnfit(about);
        holder.Destroy();
    }
}

// Each in a process of its own, at the same time.
static int TellAllLanguages(const std::string& program, const std::string& size) {
    // For two languages this becomes "look all 1280x720 en & look all 1280x720 deu & wait", and
    // the shell's wait holds until all have ended. Each of these runs has a language among its
    // words, so main doesn't come here again. EnterHome gives each a data folder of its own.
    std::string all;
    for (const LanguageManager::Choice& each : LanguageManager::Choices())
        all += fmt::format("{} all {} {} & ", program, size, each.code);
    return std::system((all + "wait").c_str());
}

// Whether there is such a template.
static bool Open(const std::string& name, const std::string& language) {
    // main has taken the prefix off the name, so a panel is found with or without it. Panels need
    // the game to run; all else shows without it.
    if (Templates::Has(panels + name)) {
        EnterHome(language);
        OpenPanel(name);
        return true;
    }
    const SceneObject* shown = Templates::Find(name);
    if (!shown) return false;
    // No game is started on this way, so the language has to be set up here.
    LanguageManager::Initialize();
    if (!language.empty()) Localization::SetCode(language, false);
    // A template with a camera of its own is loaded as a scene. Anything else is put under a new
    // UIRoot, whose camera gets a plain background.
    if (shown->GetInChildren<Camera>(SceneObject::WithInactive)) {
        Scene::Load(name);
        return true;
    }
    SceneObject* root = Templates::Make("UIRoot");
    root->GetInChildren<Camera>()->background = {0.56f, 0.81f, 0.48f, 1};
    SceneObject::Copy(*shown, root);
    return true;
}

static bool SavePicture(const std::string& file) {
    // One second in 60 steps, so that what moves on opening can come to rest before the picture is
    // taken.
    for (int frame = 0; frame < 60; ++frame) Frame::Run(1.0f / 60);
    if (!Screen::Save(file)) return false;
    TellUnfit();
    return true;
}

int main(int count, char** arguments) {
    std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty() || given.size() > 4) {
        std::cerr << "look TEMPLATE [FILE.png] [WIDTHxHEIGHT [LANGUAGE]]\nlook all [WIDTHxHEIGHT [LANGUAGE [FOLDER]]]\n";
        return 1;
    }
    const bool isAll = given[0] == "all";
    // "all" with at most a size means all languages. From three words on, the third is the
    // language.
    if (isAll && given.size() < 3) return TellAllLanguages(arguments[0], given.size() > 1 ? given[1] : "1280x720");
    // Puts an empty picture name in, so that the size, language and folder stand at 2, 3 and 4:
    // "all 1280x720 deu out" becomes "all", "", "1280x720", "deu", "out".
    if (isAll) given.insert(given.begin() + 1, "");
    // Missing words become empty ones. This must come before the references below, which a later
    // change of the vector's size could leave dangling.
    given.resize(5);
    const std::string name = given[0].starts_with(panels) ? given[0].substr(panels.size()) : given[0];
    const std::string &picture = given[1], &language = given[3];
    int width = 1280, height = 720;
    // Without a size the text is empty, nothing is read, and 1280 by 720 stay.
    std::sscanf(given[2].c_str(), "%dx%d", &width, &height);

    Screen::Open(name, width, height, isAll || !picture.empty() ? Screen::Offscreen : Screen::Window);
    Resources::AddFolder(Resources::BuiltInFolder());
    AddSamplePanel();
    bool isShown = true;
    if (isAll)
        TellAll(language, given[4]);
    else if (!Open(name, language)) {
        std::cerr << "there is no template " << name << "\n";
        isShown = false;
    } else if (!picture.empty())
        isShown = SavePicture(picture);
    else {
        Audio::Open();
        Frame::RunLoop();
    }
    // Left out for "all", where only what the tests of the single templates tell is wanted.
    if (!isAll)
        for (const std::string& problem : Templates::Problems()) std::cerr << problem << "\n";
    // The scene goes before the screen on which it was drawn is closed.
    Scene::Reset();
    Screen::Close();
    return isShown ? 0 : 1;
}
