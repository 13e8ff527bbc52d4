/*
 * Starts the game's own server when no other service is configured, and points DUVManager at it.
 * The constructor reads products and pages from the content store, so the content has to be there
 * by then. If the start raises, the server pointer stays null and the constructor still returns
 * normally.
 */
#include "GameService.h"
#include "AsyncManager.h"
#include "ContentStore.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "LocalServer.h"
#include "Machine.h"
#include "NeoMasterObject.h"
#include "S.h"
#include "Townsfolk.h"

static QMap<QString, qint64> Products()
{
    QMap<QString, qint64> products;
    const auto rows = Json::Read<NeoMasterObject>(ContentStore::Bytes("soulstone")).GetMasterList();
    for (const ExMasterData *row : rows) products[row->ID] = qint64(row->Amount());
    // The rows are raw pointers that belong to this function; they can go once ID and amount are
    // copied. Of two rows with the same ID, the later one counts.
    qDeleteAll(rows);
    return products;
}

static QMap<QString, QString> Pages()
{
    const auto settings = Json::Read<DeployVariables>(ContentStore::Bytes("deploy"));
    QMap<QString, QString> pages{{"settings", "{}"}};  // what operators change while the game runs
    // "settings" keeps its empty object when the content has no such entry, while a news page
    // exists only if its key is found.
    for (const QString &key : {settings.News_RSS_Key_Jp, settings.News_RSS_Key_En, QString("settings")})
        if (ContentStore::Has(key)) pages[key] = ContentStore::Text(key);
    return pages;
}

GameService::GameService(std::optional<unsigned short> sharedPort)
{
    ServiceKeys keys = ServiceKeys::Configured();
    if (!keys.Address.isEmpty()) return;
    if (!sharedPort) keys.APIKey = S::GenerateKey();  // every user of the machine has the built-in one
    try {
        Machine::I().Data.mkpath(".");
        server = std::make_shared<LocalServer>(GameServer::Settings{.File = Machine::I().Data.filePath("server.db"),
                                                   .Keys = keys,
                                                   .Products = Products(),
                                                   .Pages = Pages(),
                                                   .OperatorsFile = Machine::I().Data.filePath("settings.json"),
                                                   .GameVersion = DeployManager::CurrentGameVersionNumber(),
                                                   .Clock = Machine::I().UtcNow},
            sharedPort.value_or(0));
        // The address is asked for only now because port 0 leaves the choice to the start. The
        // client needs the same key as the server, which may have been generated above.
        DUVManager::S()->UseServer(server->Address());
        DUVManager::S()->APIKey = keys.APIKey;
    } catch (const std::exception &failure) {  // the game then plays offline
        qWarning("The game's own service can't start: %s", failure.what());
    }
}

void GameService::InviteTownsfolk() { AsyncManager::AddCoroutine(Townsfolk::MoveIn(server)); }
