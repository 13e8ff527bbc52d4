/*
 * Lists the sounds to be made from a folder of scores and effects. The sources are read and
 * checked here, while playing, levelling and packing wait inside each order's function. Those
 * functions refer to the orchestra, which must outlive them.
 */
#include "Sounds.h"
#include "Effects.h"
#include "PackError.h"
#include <QDir>

static QByteArray TextOf(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) throw PackError(path + ": " + file.errorString());
    return file.readAll();
}

std::vector<Order> SoundOrders(const QString &folder, const Orchestra &orchestra)
{
    std::vector<Order> orders;
    const QDir sounds(folder);
    const QString motifFile = sounds.filePath("motifs.txt");
    Score::Motifs shared;
    // Called for the motifs it adds to the shared ones; the score it returns is dropped.
    if (QFile::exists(motifFile)) Score::Read(motifFile, shared);
    const QByteArray sharedText = shared.isEmpty() ? QByteArray() : TextOf(motifFile);

    for (const QString &name : sounds.entryList({"*.score"}, QDir::Files, QDir::Name)) {
        const QString source = sounds.filePath(name);
        // A fresh copy for each score, so motifs defined in one don't reach the next.
        Score::Motifs motifs = shared;
        const Score score = Score::Read(source, motifs);
        // The text of the shared motifs is part of the recipe, so changing them changes the recipe
        // of every score.
        orders.push_back(
            {"sounds/" + QFileInfo(name).completeBaseName() + ".ogg", sharedText + TextOf(source), [score, &orchestra] {
                 Wave wave = orchestra.PlayRound(score);
                 wave.Level(-19, wave.Frames());
                 return wave.Packed(0.35);
             }});
    }
    // Effects are read without motifs, so their own text is recipe enough.
    for (const QString &name : sounds.entryList({"*.effect"}, QDir::Files, QDir::Name)) {
        const QString source = sounds.filePath(name);
        orders.push_back({"sounds/" + QFileInfo(name).completeBaseName() + ".ogg", TextOf(source),
            [effect = Effect::Read(source), &orchestra] {
                Wave wave = effect.Play(orchestra);
                wave.Level(-15 + effect.Louder, 0.12);
                return wave.Packed(0.4);
            }});
    }
    return orders;
}
