#include "BMastersManager.h"
#include "BMS.h"
#include "ContentStore.h"
#include "StringHelper.h"
#include <QDebug>

QString BMastersManager::LoadedHash;

void BMastersManager::LoadAsset()
{
    try {
        const QByteArray content = ContentStore::Bytes(LoadAssetName);
        BMS::Install(content);
        LoadedHash = StringHelper::Md5Sum(StringHelper::FromBytes(content));
    } catch (const std::runtime_error &error) {
        qWarning().noquote() << "The small tables can't be loaded:" << error.what();   // the old ones stay
    }
}
