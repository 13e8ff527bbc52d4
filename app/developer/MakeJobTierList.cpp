/*
 * Reads comma-separated lines, unpacks the adventurer stored in each and writes its job beside two
 * other columns to a text file.
 */
#include "MakeJobTierList.h"
#include "DebugHelper.h"
#include "Json.h"
#include "L.h"
#include "Machine.h"
#include "S.h"
#include <QSaveFile>

static QString JobOf(const QString &packed)
{
    // The snapshot is packed twice, so it is unzipped twice before it is read as JSON.
    const JsonDocument snapshot(S::DoUnzip(S::DoUnzip(packed)).toUtf8());
    return snapshot.Root().Member("JobID").Text();
}

bool MakeJobTierList::DoMakeList() const
{
    QStringList lines;
    for (const QString &line : QString(LoadFile).remove('\r').split('\n')) {
        QStringList fields = line.split(',');
        for (QString &field : fields)
            while (field.startsWith('"') || field.endsWith('"'))
                field = field.startsWith('"') ? field.mid(1) : field.chopped(1);
        // value() gives an empty text for a missing column, so blank and short lines are skipped
        // instead of failing.
        const QString packed = fields.value(2);
        if (packed.isEmpty()) continue;
        try {
            lines.append(L::F("{0} {1} {2}", JobOf(packed), fields.value(5), fields.value(0)));
        } catch (const std::exception &error) {
            DebugHelper::E(error.what());
            DebugHelper::E("Base = " + packed);
            return false;
        }
    }
    const QDir logs(Machine::I().Data.filePath("../logs"));
    QSaveFile file(logs.filePath("jobtier-rawdata.txt"));
    if (!logs.mkpath(".") || !file.open(QIODevice::WriteOnly)) return false;
    file.write(lines.join('\n').toUtf8());
    // QSaveFile replaces the old list only here; a failure before this leaves the earlier file as
    // it was.
    return file.commit();
}
