/*
 * Parses a score into voices of timed notes. Read joins each head with the indented lines below it
 * and gives a voice's signs to a Scribe, which walks through them and moves its time on in beats.
 * A motif is kept as text and expanded where it is called, by Write and WriteSign calling each
 * other. Order matters in the file: a motif, and the bar that the bar lines are checked against,
 * must stand before the voice that needs them.
 */
#include "Score.h"
#include "PackError.h"
#include <QFile>
#include <QRegularExpression>
#include <cmath>

namespace {

const QHash<QString, double> forces{{"pp", 0.3}, {"p", 0.42}, {"mp", 0.54}, {"mf", 0.66}, {"f", 0.8}, {"ff", 0.95}};

// Writes the signs of one voice down as notes.
class Scribe {
public:
    Scribe(Score &score, Score::Voice &voice, const Score::Motifs &motifs) : score(score), voice(voice), motifs(motifs)
    {
    }

    void Write(const QString &signs, int raised = 0, int depth = 0)
    {
        // Without this limit a motif that calls itself would recurse without end. Eight levels are
        // allowed, so a longer chain of different motifs is refused as well.
        if (depth > 8) throw PackError("a motif contains itself");
        for (const QString &sign : signs.split(' ', Qt::SkipEmptyParts)) WriteSign(sign, raised, depth);
    }
    double Now() const { return now; }

private:
    void WriteSign(const QString &sign, int raised, int depth)
    {
        if (sign == "|") {
            // Counted from the start of the voice, even inside a motif. With a bar of 4, 12 beats
            // give 3 and pass, 11.5 give 2.875 and fail. The tolerance absorbs the rounding of
            // summed fractions.
            const double bars = now / score.Bar;
            if (std::abs(bars - std::round(bars)) > 1e-6)
                throw PackError(QString("a bar ends after %1 beats").arg(now));
            return;
        }
        // The force holds until the next such sign, also beyond the end of a motif that sets it.
        if (const auto found = forces.constFind(sign); found != forces.constEnd()) {
            force = *found;
            return;
        }

        // "(riff-5)*2" plays riff twice, five keys lower. The name matches as little as it can, so
        // a trailing "-5" is read as the shift although names may contain hyphens.
        static const QRegularExpression motif(R"(^\(([\w-]+?)([+-]\d+)?\)(?:\*(\d+))?$)");
        if (const auto match = motif.match(sign); match.hasMatch()) {
            if (!motifs.contains(match.captured(1))) throw PackError("unknown motif " + match.captured(1));
            const int times = match.captured(3).isEmpty() ? 1 : match.captured(3).toInt();
            // Shifts add up through nested motifs. A missing shift is an empty capture, which
            // toInt turns into 0.
            for (int i = 0; i < times; ++i)
                Write(motifs[match.captured(1)], raised + match.captured(2).toInt(), depth + 1);
            return;
        }

        const int colon = sign.indexOf(':');
        // The length stays for the signs that follow: in "C4:2 D4" both notes last 2 beats.
        // Without a colon the index is -1, and left(-1) below returns the whole sign.
        if (colon > 0) length = NumberIn(sign.mid(colon + 1));
        if (length <= 0) throw PackError("no length in " + sign);
        const QString what = sign.left(colon);
        if (what == "_") {
            // Prolongs every note of the last chord instead of striking it again: "C4:1 _:2" is
            // one note of 3 beats.
            for (size_t i = chord; i < voice.Notes.size(); ++i) voice.Notes[i].Length += length;
        } else if (what != ".") {
            // Marks the first note of the new chord, so that a following "_" finds all of them.
            // Notes joined by "/" share one start.
            chord = voice.Notes.size();
            for (const QString &pitch : what.split('/'))
                voice.Notes.push_back({now, length, KeyOf(pitch) + raised, force});
        }
        now += length;
    }

    static int KeyOf(const QString &pitch)
    {
        static const QRegularExpression form("^([A-G])([#b]?)(-?\\d)$");
        const auto match = form.match(pitch);
        if (!match.hasMatch()) throw PackError("no note: " + pitch);
        // Semitones above C, in the order A to G. C4 gives 12 * 5 + 0 = 60, Bb3 gives 12 * 4 + 11
        // - 1 = 58.
        static const int steps[] = {9, 11, 0, 2, 4, 5, 7};
        const int shift = match.captured(2) == "#" ? 1 : match.captured(2) == "b" ? -1 : 0;
        return 12 * (match.captured(3).toInt() + 1) + steps[match.captured(1)[0].unicode() - 'A'] + shift;
    }

    Score &score;
    Score::Voice &voice;
    const Score::Motifs &motifs;
    double now = 0, length = 1, force = 0.66;
    size_t chord = 0;
};

void SetVoice(Score::Voice &voice, const QStringList &words)
{
    // The first word is the head "voice" itself, the second the name, the rest settings.
    voice.Name = words.value(1);
    for (const QString &word : words.mid(2)) {
        const QString name = word.section('=', 0, 0), value = word.section('=', 1);
        if (name == "program") voice.Program = int(NumberIn(value));
        else if (name == "volume") voice.Volume = NumberIn(value);
        else if (name == "side") voice.Side = NumberIn(value);
        else if (name == "drums") voice.IsDrums = true;
        else if (name == "swells") voice.Swells = true;
        else throw PackError("unknown word " + word);
    }
}

}  // namespace

Score Score::Read(const QString &name, Motifs &motifs)
{
    QFile file(name);
    if (!file.open(QIODevice::ReadOnly)) throw PackError(name + ": " + file.errorString());
    QStringList lines = QString::fromUtf8(file.readAll()).split('\n');
    Score score;
    for (int i = 0; i < lines.size(); ++i) {
        const int head = i;
        if (lines[i].trimmed().isEmpty() || lines[i].startsWith('#')) continue;
        const QStringList words = lines[i].split(' ', Qt::SkipEmptyParts);
        QString signs;  // the indented lines below a head belong to it
        // A comment line inside the block is skipped without ending it; an empty line ends it. The
        // added space keeps the last sign of one line apart from the first of the next.
        while (i + 1 < lines.size() && (lines[i + 1].startsWith(' ') || lines[i + 1].startsWith('#'))) {
            if (!lines[++i].startsWith('#')) signs += lines[i] + ' ';
        }
        try {
            // Stored unparsed, so a mistake in a motif shows up at the voice that plays it. A
            // repeated name replaces the earlier text.
            if (words[0] == "motif") motifs[words.value(1)] = signs;
            else if (words[0] == "tempo") score.Tempo = NumberIn(words.value(1));
            else if (words[0] == "bar") score.Bar = NumberIn(words.value(1));
            else if (words[0] == "room") score.Room = NumberIn(words.value(1));
            else if (words[0] == "voice") {
                Voice voice;
                SetVoice(voice, words);
                Scribe scribe(score, voice, motifs);
                scribe.Write(signs);
                // The first voice with any length sets the measure, and later ones must last as
                // long.
                if (score.Length > 0 && std::abs(score.Length - scribe.Now()) > 1e-6)
                    throw PackError(QString("%1 lasts %2 beats, the voice before it %3")
                                        .arg(voice.Name)
                                        .arg(scribe.Now())
                                        .arg(score.Length));
                score.Length = scribe.Now();
                score.Voices.push_back(voice);
            } else throw PackError("unknown word " + words[0]);
        } catch (const PackError &error) {
            // The loop has already moved past the block, hence the remembered head; lines count
            // from 1.
            throw PackError(QString("%1:%2: %3").arg(name).arg(head + 1).arg(error.what()));
        }
    }
    return score;
}
