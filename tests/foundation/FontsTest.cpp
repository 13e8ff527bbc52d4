#include "TestMain.h"
#include "Fonts.h"
#include "Label.h"
#include "LabelTones.h"
#include <QFontInfo>
#include <QRawFont>
#include <QTextLayout>

// The packages that the set-up installs hold every face, and every language of the game finds its letters.
TEST_F(StageTest, AllFacesAreInstalledAndCoverEveryLanguage)
{
    const Fonts &fonts = *Fonts::create(Stage::I().Engine(), nullptr);
    EXPECT_EQ(QFontInfo(QFont(fonts.Heading)).family(), "Vollkorn");
    EXPECT_EQ(QFontInfo(QFont(fonts.Body)).family(), "M PLUS 1");
    EXPECT_EQ(QFontInfo(QFont(fonts.Code)).family(), "M PLUS 1 Code");
    for (const QString &family : {fonts.Heading, fonts.Body, fonts.Code}) {
        QTextLayout text("Mournwell 1,234 嘆きの井戸 ガチャ 슬픔 Колодец", QFont(family));
        text.beginLayout();
        text.createLine();
        text.endLayout();
        for (const QGlyphRun &run : text.glyphRuns())
            for (const quint32 glyph : run.glyphIndexes())
                EXPECT_NE(glyph, 0u) << "a letter is missing in " << run.rawFont().familyName().toStdString();
    }
}

TEST_F(StageTest, ANameIsBoldWhereItsPlaceSaysSo)
{
    const auto weight = [](const char *qml) { return qobject_cast<Label *>(Make(qml))->font().weight(); };
    EXPECT_EQ(weight("GameLabel {}"), QFont::Medium);
    EXPECT_EQ(weight("GameLabel { font.bold: true }"), QFont::Bold);
}

TEST_F(StageTest, ColouredWordsTakeTheTonesOfTheLook)
{
    Make("GameLabel {}");
    EXPECT_EQ(LabelTones::Of("#f00"), QColor("#ff7766"));
    EXPECT_EQ(LabelTones::Of("#123456"), QColor("#123456"));
}
