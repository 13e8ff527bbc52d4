#include "GameService.h"
#include "AsyncManager.h"
#include "ContentStore.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "Links.h"
#include "LocalServer.h"
#include "Machine.h"
#include "NeoMasterObject.h"
#include "Townsfolk.h"

static QMap<QString, qint64> Products()
{
    QMap<QString, qint64> products;
    const auto rows = Json::Read<NeoMasterObject>(ContentStore::Bytes("soulstone")).GetMasterList();
    for (const ExMasterData *row : rows) products[row->ID] = qint64(row->Amount());
    qDeleteAll(rows);
    return products;
}

// What the operators of this server have settled in settings.json of the data folder; empty when that is of no use.
static QString OperatorSettings()
{
    QFile file(Machine::I().Data.filePath("settings.json"));
    if (!file.exists()) return {};
    try {
        if (!file.open(QIODevice::ReadOnly)) throw JsonError("it can't be opened");
        const QByteArray text = file.readAll();
        if (!JsonDocument(text).Root().IsObject()) throw JsonError("it isn't a JSON object");
        return QString::fromUtf8(text);
    } catch (const JsonError &failure) {
        qWarning("settings.json is ignored: %s", failure.what());
        return {};
    }
}

static QMap<QString, QString> Pages()
{
    const auto settings = Json::Read<DeployVariables>(ContentStore::Bytes("deploy"));
    QMap<QString, QString> pages{{"settings", "{}"}};  // what operators change while the game runs
    for (const QString &key : {settings.News_RSS_Key_Jp, settings.News_RSS_Key_En, QString("settings")})
        if (ContentStore::Has(key)) pages[key] = ContentStore::Text(key);
    if (const QString settled = OperatorSettings(); !settled.isEmpty()) pages["settings"] = settled;
    return pages;
}

GameService::GameService(unsigned short port)
{
    if (!ServiceKeys::Configured().Address.isEmpty()) return;
    try {
        Machine::I().Data.mkpath(".");
        server = std::make_shared<LocalServer>(GameServer::Settings{.File = Machine::I().Data.filePath("server.db"),
                                                   .Products = Products(),
                                                   .Pages = Pages(),
                                                   .Clock = Machine::I().UtcNow},
            port);
        DUVManager::S()->UseServer(server->Address());
        Links::SiteIsShipped = true;
    } catch (const std::exception &failure) {  // the game then plays offline
        qWarning("The game's own service can't start: %s", failure.what());
    }
}

GameService::~GameService() { Links::SiteIsShipped = false; }

void GameService::InviteTownsfolk() { AsyncManager::AddCoroutine(Townsfolk::MoveIn(server)); }
