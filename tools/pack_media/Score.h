#pragma once
#include <QHash>
#include <QString>
#include <vector>

// A piece of music as it is written in content/sounds/*.score (see the README there). Times are beats.
struct Score {
    struct Note {
        double Start, Length;
        int Key;
        double Force;
    };
    struct Voice {
        QString Name;
        int Program = 0;
        bool IsDrums = false, Swells = false;
        double Volume = 0.7;  // as the ear hears its loudest moments, 1 the leading voice
        double Side = 0;      // -1 left .. 1 right
        std::vector<Note> Notes;
    };
    using Motifs = QHash<QString, QString>;

    double Tempo = 90;  // beats a minute
    double Bar = 4;
    double Room = 0.6;  // 0 a cell .. 1 a cathedral
    double Length = 0;
    std::vector<Voice> Voices;

    // Raises PackError with file and line. Motifs that the file defines are added to the shared ones.
    static Score Read(const QString &file, Motifs &motifs);
};
