/*
 * Cuts and cleans text from other players, and lets through only pictures that the job masters
 * know.
 */
#include "Stranger.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "TextFormat.h"

QString Stranger::Words(const QString &text, int longest)
{
    QString shown = TextFormat::Shortened(text, longest);
    for (QChar &letter : shown)
        if (letter.isSpace() || letter.category() == QChar::Other_Control) letter = ' ';
    // Comes after the cut, so the added characters don't count towards the limit: "<b" grows from
    // two characters to three.
    return shown.replace('<', QStringLiteral("<\u200B"));  // nothing to see, but no tag any more
}

QString Stranger::Avatar(const QString &image)
{
    const MasterRows jobs = Masters::GetAll("job");
    for (const ExMasterData *row : jobs + Masters::GetAll("jobskin"))
        if (row->DispImage() == image) return image;
    return jobs.isEmpty() ? QString() : jobs.first()->DispImage();
}
