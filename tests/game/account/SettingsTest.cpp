// Which names players may give themselves, what reviews of them say, and the code that forbids purchases.
#include "engine/ui/InputField.h"
#include "features/account/settings/CustomNamePop.h"
#include "features/account/settings/Modal_Battery.h"
#include "features/account/settings/NoPurchaseMode.h"
#include "game/lands/TravelManager.h"
#include "game/sdk/services/SensitivityAPI.h"
#include "tests/game/ui/Screen.h"

// Checks the rules behind the account settings: which names are accepted, how replies of the
// review service are read, what a wrong purchase code does, and which frame rate a slider value
// means. Names and slider values go straight to the methods that judge them. The review test puts
// a service of its own behind SensitivityAPI and gathers what the callbacks tell in one string, so
// their order counts too. The purchase test opens the real dialog and types into it.
class SettingsTest : public LevelScreenTest {};

TEST_F(SettingsTest, NamesAreShortAndPlain) {
    SceneObject& object = SceneObject::Create("Names");
    object.SetActive(false);
    auto& pop = object.Add<CustomNamePop>();
    // The name in use is refused with a message of its own. It is shared by the whole program, so
    // it is cleared at the end.
    TravelManager::CustomUserName = "Poppy";
    struct {
        // A null refusal means that the name is accepted; EXPECT_STREQ takes null as equal to null
        // only.
        const char *name, *refusal;
    } cases[] = {{"", "Dialogs/NickName_1"},         {"Poppy", "Dialogs/NickName_3"},
                 {"P", "Dialogs/NickName_5"},        {"Po", nullptr},
                 {"Captain_Finn", nullptr},          {"Captain_Finn1", "Dialogs/NickName_5"},
                 {"一二三四五六", nullptr},          {"一二三四五六七", "Dialogs/NickName_5"},
                 {"Old Finn", "Dialogs/NickName_4"}, {"Old-Finn", "Dialogs/NickName_4"},
                 {"Émile", "Dialogs/NickName_4"}};
    // The limits fit a width in which a Chinese character counts twice: Captain_Finn is 12 wide
    // and passes, as do six characters, while 13 letters or seven characters (14) are too long. An
    // underscore is allowed; a space, a hyphen or an accent is not.
    for (auto& each : cases) EXPECT_STREQ(pop.NameMatch(each.name), each.refusal) << each.name;
    TravelManager::CustomUserName.clear();
}

TEST_F(SettingsTest, ReviewsThatLackAPartArePassedOver) {
    struct Reviewer : ISensitivity {
        static bool Answer(const std::string& object, const char* text) {
            // The reply is sent as text to the object that the caller named. The returned true
            // only says that the request was taken on.
            Java::SendMessage(object, "OnResult", text);
            return true;
        }
        bool modifyNickName(const std::string&, const std::string& object) override {
            // The status is a string here and a number in the next reply; both must be understood.
            return Answer(object, R"({"status": "1"})");
        }
        bool getSensitivityResult(const std::string& object) override {
            // Only the first entry is whole. The second has no msg, the third is a bare number and
            // the fourth has a word for a number, so just "a" may reach the callback.
            return Answer(object, R"({"status": 1, "data": [{"content": "a", "msg": "", "is_sensitivity": 0, "type": 1},
                {"content": "b", "is_sensitivity": 0, "type": 1}, 7,
                {"content": "c", "msg": "", "is_sensitivity": "x", "type": 1}]})");
        }
        bool notifyAccepted(const std::string&, const std::string&) override { return false; }
    };
    std::string told;
    auto ask = [&] {
        SensitivityAPI::modifyNickName("a", [&](bool accepted) { told += accepted ? "yes " : "no "; });
        SensitivityAPI::getSensitivityResult([&](const std::vector<SensitivityCheckResultItem>& items) {
            for (auto& each : items) told += each.content + " ";
        });
        SensitivityAPI::notifyAccepted("a", [&](bool accepted) { told += accepted ? "yes " : "no "; });
        // Replies come through messages, so some frames must pass before the string is compared.
        Play(0.1f);
    };
    ask();
    EXPECT_EQ(told, "no no ") << "without a service";
    told.clear();
    SensitivityAPI::service = std::make_unique<Reviewer>();
    ask();
    SensitivityAPI::service = nullptr;
    // The refused notifyAccepted answers "no" at once, although it was asked last. The other two
    // answers arrive with the frames, in the order of asking.
    EXPECT_EQ(told, "no yes a ");
}

TEST_F(SettingsTest, ACodeInWordsForbidsPurchases) {
    PopupManager::Show("ModalChildModeToggle", PopupAdditionMode::STACK);
    Play(0.3f);
    auto& dialog = *Scene::Find("LevelScreen/Modal/ModalChildModeToggle")->Get<Modal_NoPurchaseModeToggle>();
    std::string first = dialog.Code();
    ASSERT_EQ(first.size(), 4u);
    // Five signs can't match a code of four, whatever the code is this time. The field must be
    // emptied and the mode stay off.
    dialog.m_input->SetValue(first + "0");
    dialog.TryEnterValidCode();
    EXPECT_EQ(dialog.m_input->Value(), "");
    EXPECT_FALSE(Game::NoPurchaseModeOn);
}

TEST_F(SettingsTest, NotchesAreFoundByTheirPlace) {
    // A value a hair above a third still belongs to the notch of 40, so rounding of the slider
    // does no harm; 0.4 already belongs to the next.
    EXPECT_EQ(BatterySliderNotch::GetNotchForSliderValue(0.33334f).FPS_Target, 40);
    EXPECT_EQ(BatterySliderNotch::GetNotchForSliderValue(0.4f).FPS_Target, 60);
}
