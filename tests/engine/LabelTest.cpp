/*
 * Checks how text with color, size and b tags becomes plain letters with formats, how a Label
 * measures and draws such text, and where Japanese lines may be divided. The parser cases flatten
 * letters and formats into one string with Parts, so a single comparison covers both. The Label
 * cases run on the stage and mostly compare with a label or text that never had the tags or
 * changes in question. The last case makes the joiners set by LineEnds::Bind visible.
 */
#include "TestMain.h"
#include "Label.h"
#include "ScrollView.h"
#include "TaggedText.h"

// The parts of a text with their looks: "plain|big:20|…"
static QString Parts(const QString &text)
{
    const TaggedText read = TaggedText::Read(text);
    QString parts = read.Plain;
    // Each range adds its letters and only the properties it really sets, so "<size=20>a</size>b"
    // gives "ab [a 20]". Colour and size are asked for with hasProperty first, because their
    // getters would also answer with a default.
    for (const auto &range : read.Formats) {
        parts += " [" + read.Plain.mid(range.start, range.length);
        if (range.format.hasProperty(QTextFormat::ForegroundBrush))
            parts += " " + range.format.foreground().color().name();
        if (range.format.hasProperty(QTextFormat::FontPixelSize))
            parts += " " + range.format.property(QTextFormat::FontPixelSize).toString();
        if (range.format.fontWeight() == QFont::Bold) parts += " bold";
        parts += "]";
    }
    return parts;
}

TEST(TaggedText, GivesEachPartItsLookAndLetsNoTagReachFurther)
{
    // Ranges do not overlap: nested tags cut the text, and each part carries the whole look in
    // force, as b does with "20 bold". Sizes are held between 10 and 48, so 0 and -5 give 10 and
    // 99999 gives 48. A size too long for an int, an unknown tag or a closing tag with nothing to
    // close stays in the text as letters.
    struct Case {
        const char *Text, *Parts;
    };
    // clang-format off
    const Case cases[] = {
        {"5 < 6 > 4", "5 < 6 > 4"},
        {"<color=#F80>a</color>b", "ab [a #ff8800]"},
        {"<color=#102030>a<size=20>b</size></color>", "ab [a #102030] [b #102030 20]"},
        {"<b>a<b>b</b>c</b>d", "abcd [a bold] [b bold] [c bold]"},
        {"<color=#F00>a<color=#0F0>b</color>c</color>", "abc [a #ff0000] [b #00ff00] [c #ff0000]"},
        {"<size=20>a<b>b</size>c</b>", "abc [a 20] [b 20 bold] [c bold]"},
        {"never closed <color=#F00>a", "never closed a [a #ff0000]"},
        {"</color>never</size> opened</b>", "</color>never</size> opened</b>"},
        {"<size=0>a</size><size=99999>b</size><size=-5>c</size>", "abc [a 10] [b 48] [c 10]"},
        {"<size=99999999999999>a", "<size=99999999999999>a"},
        {"<color=#12>a<color=red>b<img src=x><script>", "<color=#12>a<color=red>b<img src=x><script>"},
        {"<b></b>", ""},
        {"<", "<"},
        {"<>", "<>"},
    };
    // clang-format on
    for (const Case &each : cases) EXPECT_EQ(Parts(each.Text), each.Parts) << each.Text;
}

// Walking all open tags for each part would take hours here.
TEST(TaggedText, ReadsAFloodOfTagsThatNeverClose)
{
    const TaggedText read = TaggedText::Read(QString("<b>x</size>").repeated(200'000));
    // No size tag is open, so each closing one stays as letters, while the bold tags vanish. The
    // letters are kept whole even though the number of formats stops at MostParts.
    EXPECT_EQ(read.Plain, QString("x</size>").repeated(200'000));
    EXPECT_EQ(read.Formats.size(), TaggedText::MostParts);
}

TEST_F(StageTest, ALabelIsAsLargeAsItsTagsMakeIt)
{
    auto *label = qobject_cast<Label *>(Make("Label { font.pixelSize: 16; text: 'grief' }"));
    // Measured before a tag has been set. A colour must give exactly this size, and so must the
    // plain word at the end.
    const QSizeF plain(label->implicitWidth(), label->implicitHeight());
    label->SetText("<size=32>grief</size>");
    EXPECT_NEAR(label->implicitWidth(), plain.width() * 2, 4);
    EXPECT_GT(label->implicitHeight(), plain.height() * 1.6);
    label->SetText("<color=#F00>grief</color>");
    EXPECT_EQ(QSizeF(label->implicitWidth(), label->implicitHeight()), plain);
    label->SetText("one\n<b>two</b>\nthree");
    EXPECT_EQ(label->lineCount(), 3);
    // Text gives back what was set, tags included, and ReadText only the letters that are shown.
    EXPECT_EQ(label->Text(), "one\n<b>two</b>\nthree");
    EXPECT_EQ(label->ReadText(), "one\ntwo\nthree");
    label->SetText("grief");
    EXPECT_EQ(QSizeF(label->implicitWidth(), label->implicitHeight()), plain) << "nothing is left of the tags before";
}

TEST_F(StageTest, TagsSurviveWhateverTheLabelIsGivenLater)
{
    auto *label = qobject_cast<Label *>(
        Make("Label { width: 60; wrapMode: Text.Wrap; text: '<size=30>deep</size> in the <b>well</b>' }"));
    // Each change can make the label lay out its text again, which must not lose the formats. The
    // two steps after each let the stage work on it before the next one comes.
    for (const auto &change : std::initializer_list<std::function<void()>>{[&] { label->setWidth(90); },
             [&] { label->setMaximumLineCount(1); }, [&] { label->setElideMode(QQuickText::ElideRight); },
             [&] {
                 // Takes back the two changes before, so that the label ends with the same
                 // settings as the fresh one below: width 90, size 20, no line limit and no
                 // eliding.
                 label->resetMaximumLineCount();
                 label->setElideMode(QQuickText::ElideNone);
             },
             [&] {
                 QFont font = label->font();
                 font.setPixelSize(20);
                 label->setFont(font);
             },
             [&] { label->invalidate(); }}) {
        change();
        Stage::I().Step(2);
    }
    auto *fresh = qobject_cast<Label *>(Make("Label { width: 90; wrapMode: Text.Wrap; font.pixelSize: 20; text: "
                                             "'<size=30>deep</size> in the <b>well</b>' }"));
    EXPECT_EQ(label->contentHeight(), fresh->contentHeight());
    EXPECT_EQ(label->contentWidth(), fresh->contentWidth());
}

TEST_F(StageTest, AnEmptyLastLineTakesAsMuchRoomAsAnyOther)
{
    auto *label =
        qobject_cast<Label *>(Make("Label { font { family: Fonts.code; pixelSize: 17 } wrapMode: Text.Wrap }"));
    // The placeholder takes the lines bare or inside bold tags, so the same three rules are
    // checked with and without formats.
    for (const char *text : {"%1", "<b>%1</b>"}) {
        const auto sizeWith = [&](const char *lines) {
            label->SetText(QString(text).arg(lines));
            return QSizeF(label->implicitWidth(), label->contentHeight());
        };
        EXPECT_EQ(sizeWith("grief\n").height(), sizeWith("grief\ngrief").height()) << text;
        EXPECT_EQ(sizeWith("grief\n").width(), sizeWith("grief").width()) << text;
        EXPECT_EQ(sizeWith("\n").width(), 0) << text;
    }
}

// Such a row comes into a list that has been drawn empty, with its last line below the edge.
TEST_F(StageTest, LinesThatWereOutOfSightShowWhenTheirListMoves)
{
    auto *list = qobject_cast<ScrollView *>(Make("ScrollView { width: 90; height: 30; Column { } }"));
    // Looks for a pixel that is not black in the 90 by 30 corner that the list covers.
    const auto shows = [] {
        const QImage picture = Stage::I().Picture().copy(0, 0, 90, 30).convertToFormat(QImage::Format_Grayscale8);
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x)
                if (picture.pixel(x, y) != qRgb(0, 0, 0)) return true;
        return false;
    };
    // The corner must be black without the label, or the checks below would prove nothing.
    EXPECT_FALSE(shows());
    QQuickItem *label = Make("Label { color: 'white'; font.pixelSize: 16; text: '<b>one</b>\\n \\n \\n \\nfive' }");
    label->setParentItem(list->contentItem()->childItems().first());
    Stage::I().Step(2);
    EXPECT_TRUE(shows());
    // Position 0 is the lower end of the list. The three lines in the middle hold only blanks, so
    // what shows now has to come from the last one.
    list->SetVertical(0);
    EXPECT_TRUE(shows()) << "the fifth line";
}

TEST(LineEnds, DivideNoJapaneseWord)
{
    // Bind puts the joiner U+2060 where a line must not end. This writes a bar between two
    // neighbours that have no joiner between them and drops the joiners: 町へ戻り with one after 町 and
    // one after 戻 becomes 町へ|戻り.
    const auto parts = [](const QString &text, LineEnds::Place place) {
        QString shown = LineEnds::Bind(text, place), divided;
        for (qsizetype i = 0; i < shown.size(); ++i) {
            if (i > 0 && shown[i] != QChar(0x2060) && shown[i - 1] != QChar(0x2060)) divided += '|';
            if (shown[i] != QChar(0x2060)) divided += shown[i];
        }
        return divided.toStdString();
    };
    // Phrases may end a line after each phrase, Clauses only after the marks 、 and 。. The number
    // in 残り3階 stays with its words in both.
    EXPECT_EQ(parts("町へ戻り、待ちます。残り3階", LineEnds::Phrases), "町へ|戻り、|待ちます。|残り3階");
    EXPECT_EQ(parts("町へ戻り、待ちます。残り3階", LineEnds::Clauses), "町へ戻り、|待ちます。|残り3階");
    EXPECT_EQ(parts("見つけた品はどれも引き継ぎ、高く並べ替えて送り出します。", LineEnds::Phrases),
        "見つけた|品はどれも|引き継ぎ、|高く並べ替えて|送り出します。");
    EXPECT_EQ(parts("戦いの後には四分の一が癒える。", LineEnds::Phrases), "戦いの|後には|四分の一が|癒える。");
    EXPECT_EQ(parts("まずはこちらをお読みください", LineEnds::Phrases), "まずはこちらを|お読みください");
    EXPECT_EQ(LineEnds::Bind("No blanks are lost", LineEnds::Clauses), "No blanks are lost");
    // Each of these is one letter to the reader but several units in the string: surrogate pairs,
    // joined emoji, flags, and marks that combine with the letter before, even across a tag. A
    // joiner set inside would make the search for it fail.
    for (const char *letter : {"😀", "𠮷", "👨‍👩‍👧", "🇯🇵", "❤️", "か\u3099", "か</b>\u3099"}) {
        const QString name = QString("戻る") + letter + "戻る";
        EXPECT_TRUE(LineEnds::Bind(name, LineEnds::Phrases).contains(letter)) << letter;
    }
}
