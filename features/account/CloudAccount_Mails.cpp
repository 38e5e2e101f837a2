// Which mails were claimed. A mail's id is saved together with its goods, and only then does the server delete the
// mail: whenever the game ends, the player has the goods once, or still has the mail.
#include "engine/text/Text.h"
#include "features/account/CloudAccount.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/sdk/services/MailAPI.h"

struct SaveData_MailDelList : SaveFile<SaveData_MailDelList> {
    std::vector<std::string> m_mailDelList;
    static const SaveFields<SaveData_MailDelList> fields;
};
SAVE_FIELDS(SaveData_MailDelList, Key(0, &R::m_mailDelList))

static const bool saved = Moments::Saving.Join("claimed mails", [](SaveFiles& files) {
    if (CloudAccount::preMailDelList.empty() && !TvSaveLoad::HasGameData(TvSaveLoad::MailDelList)) return;
    auto record = std::make_shared<SaveData_MailDelList>();
    record->m_mailDelList = CloudAccount::preMailDelList;
    files.emplace_back(TvSaveLoad::MailDelList, record);
});

static const bool loads = LoadSequence::Join("claimed mails", CloudAccount::LoadMailDelList);

void CloudAccount::LoadMailDelList() {
    auto record = TvSaveLoad::LoadMailDelList();
    preMailDelList = record ? record->m_mailDelList : std::vector<std::string>();
    deletedMails.clear();
}

bool CloudAccount::isPreDelMail(const std::string& mailId) {
    return deletedMails.count(mailId) ||
           std::find(preMailDelList.begin(), preMailDelList.end(), mailId) != preMailDelList.end();
}

// Once all that was saved so far is written, here and in the cloud: whichever of the two is played next holds the
// goods, or the mail is still there. Only what the server confirms leaves the list.
static void DeleteWhenWritten(std::vector<std::string> ids, Callback<> callback) {
    auto remove = [ids, callback] {
        MailAPI::Del(ids, [ids, callback](const MailReceiveResult& result) {
            DebugTool::Log("邮件: [{}]删除{}", Text::Join(ids, ","), result.Success() ? "成功" : "失败");
            for (size_t i = 0; result.Success() && i < ids.size(); ++i) {
                std::erase(CloudAccount::preMailDelList, ids[i]);
                CloudAccount::deletedMails.insert(ids[i]);
            }
            if (Ref<CloudAccount> account = CloudAccount::Instance()) account->IsUsedElsewhere(result);
            callback();
        });
    };
    auto copy = [remove, callback](bool isWritten) {
        Ref<CloudAccount> account = CloudAccount::Instance();
        if (!isWritten || !account) return callback();
        account->SetCloudStorage(true, remove, callback);
    };
    if (TvSyncManager* manager = TvSyncManager::Instance())
        manager->Flush(SyncType::Asynchronous, copy);
    else
        copy(false);
}

void CloudAccount::DeleteMailList(const std::vector<std::string>& mailIds) {
    if (mailIds.empty()) return;
    for (const std::string& id : mailIds)
        if (!isPreDelMail(id)) preMailDelList.push_back(id);
    TvSaveLoad::AutoSaveLevel();
    DeleteWhenWritten(mailIds, {this, [this] { ResetCloudAutoSave(); }});
}

void CloudAccount::ClearPreDelMailList(Callback<> callback) {
    if (preMailDelList.empty()) return callback();
    DeleteWhenWritten(preMailDelList, std::move(callback));
}
