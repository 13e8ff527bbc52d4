/*
 * Fetches the content of the small tables and installs it; a missing asset or unreadable content
 * leaves rows and hash as they were.
 */
#include "BMastersManager.h"
#include "AssetBundleManager.h"
#include "BMS.h"
#include "S.h"
#include <QDebug>

QString BMastersManager::LoadedHash;

void BMastersManager::LoadAsset()
{
    AssetBundleManager::GetAsset<QByteArray>("master", LoadAssetName, [](bool found, const QByteArray &content) {
        if (!found) return;  // the old rows stay
        try {
            BMS::Install(content);
            // Must follow Install, so that the hash belongs to rows that were accepted.
            LoadedHash = S::Md5Sum(S::FromBytes(content));
        } catch (const JsonError &error) {
            qWarning().noquote() << "The small tables can't be read:" << error.what();
        }
    });
}
