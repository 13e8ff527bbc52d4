#include "TestMain.h"
#include "Fonts.h"
#include <QFontInfo>
#include <QRawFont>
#include <QTextLayout>

// The packages that the set-up installs hold the two faces, and every language of the game finds its letters.
TEST_F(StageTest, BothFacesAreInstalledAndCoverEveryLanguage)
{
    const Fonts &fonts = *Fonts::create(Stage::I().Engine(), nullptr);
    EXPECT_EQ(QFontInfo(QFont(fonts.Heading)).family(), "Rusch");
    EXPECT_EQ(QFontInfo(QFont(fonts.Body)).family(), "M PLUS 1");
    for (const QString &family : {fonts.Heading, fonts.Body}) {
        QTextLayout text("Mournwell 1,234 嘆きの井戸 ガチャ 슬픔 Колодец", QFont(family));
        text.beginLayout();
        text.createLine();
        text.endLayout();
        for (const QGlyphRun &run : text.glyphRuns())
            for (const quint32 glyph : run.glyphIndexes())
                EXPECT_NE(glyph, 0u) << "a letter is missing in " << run.rawFont().familyName().toStdString();
    }
}
