#include "TestMain.h"
#include "ContentStore.h"
#include "ErrorManager.h"
#include "FontHandler.h"
#include "GameLanguage.h"
#include "L.h"
#include "Label.h"
#include "Machine.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "TermStore.h"
#include <gmock/gmock.h>

class LanguageTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Preferences::DeleteAll();
        Machine::I().Language = [] { return "English"; };
        TermStore::I().Reset();
    }
    void TearDown() override
    {
        StageTest::TearDown();
        Preferences::DeleteAll();
        Machine::Reset();
        TermStore::I().Reset();
    }
    static void Import(const QString &rows) { TermStore::I().Import("Key,Type,Desc,English,Japanese\n" + rows); }
    static void Speak(const char *language) { TermStore::I().SetLanguage(language); }
};

TEST_F(LanguageTest, DialogsSpeakBeforeAnyContentIsThere)
{
    EXPECT_EQ(L::S("WORD_CLOSE"), "Close");
    Machine::I().Language = [] { return "Japanese"; };
    TermStore::I().Reset();
    EXPECT_EQ(L::S("WORD_CLOSE"), "閉じる");
    EXPECT_FALSE(GameLanguage::IsChosen()) << "the first start still offers the choice";
}

TEST_F(LanguageTest, TheTablesMarksAreRead)
{
    Import("A,,,a,あ\nB,,,b,い\n"
           "PAIR,,,{0} and {1},{0}と{1}\nALONE,,,alone,alone\n"
           "BOTH,,,:@PAIR.A.B,$en\nEMPTY,,,:@,\nONE,,,:@ALONE,\n"
           "QUOTE,,,''so''__it is,\nINSIDE,,,[{[QUOTE]}],\nUNKNOWN,,,{[NOBODY]},\n"
           "TO_JA,,,$ja,あ\nAROUND,,,$ja,$en\n");
    const char *const english[][2] = {{"A", "a"}, {"  A \n", "a"}, {"BOTH", "a and b"}, {"EMPTY", ":@"},
        {"ONE", "alone"}, {"QUOTE", "\"so\"\nit is"}, {"INSIDE", "[\"so\"\nit is]"}, {"UNKNOWN", "{[NOBODY]}"},
        {"TO_JA", "あ"}, {"AROUND", "$en"}, {"MISSING", ""}, {"", ""}};
    for (const auto &[key, text] : english) EXPECT_EQ(L::S(key), text) << key;
    Speak("Japanese");
    EXPECT_EQ(L::S("BOTH"), "あとい") << "composed from the parts of the player's language";
}

TEST_F(LanguageTest, ATextThatNamesItselfEndsWithOneWarning)
{
    Import("SELF,,,:@SELF.SELF.SELF.SELF,\nPING,,,x{[PONG]},\nPONG,,,:@PING,\n");
    for (const char *key : {"SELF", "PING", "PONG"}) {
        testing::internal::CaptureStderr();
        L::S(key);
        EXPECT_EQ(QString::fromStdString(testing::internal::GetCapturedStderr()).count("names itself"), 1) << key;
    }
    EXPECT_EQ(L::S("WORD_OK"), "OK");
}

TEST_F(LanguageTest, FilledTextsTellOfWhatDoesNotFit)
{
    Import("TWO,,,{0}{1},\n");
    EXPECT_EQ(L::S("TWO", "a", 7), "a7");
    EXPECT_THROW(L::S("TWO", "a"), FormatError);
    const ExpectedFailure failure("Failed Format! @{0}{1}\n");
    EXPECT_EQ(L::F("{0}{1}", "a"), "");
    EXPECT_EQ(L::CLZ("x", "F00", 14), "<color=#F00><size=14>x</size></color>");
    EXPECT_EQ(L::C("a", 1, "b"), "a1b");
}

TEST_F(LanguageTest, ALaterTableFillsInAndNeverWipes)
{
    Import("K,,,first,一\nGONE,,,there,ある\n");
    Import("K,,,,二\nGONE,,,-,\n");
    EXPECT_EQ(L::S("K"), "first");
    EXPECT_EQ(L::S("GONE"), "");
    Speak("Japanese");
    EXPECT_EQ(L::S("K"), "二");
    EXPECT_EQ(L::S("GONE"), "ある");

    EXPECT_EQ(TermStore::I().Import("Key,French [fr],$Klingon\nK,premier,wa'\n"), "");
    Speak("French");
    EXPECT_EQ(L::S("K"), "premier");
    EXPECT_EQ(L::S("GONE"), "") << "a text that is empty on purpose stays so";
    EXPECT_EQ(L::S("WORD_CLOSE"), "Close") << "a language that has only begun speaks English";
    TermStore::I().Import("Key,Français [fr]\nK,un\n");
    EXPECT_EQ(L::S("K"), "un") << "a code finds its language under another name";
}

TEST_F(LanguageTest, TablesComeInSeveralForms)
{
    // clang-format off
    struct { const char *Table, *Key, *Text; } const cases[] = {
        {"Key,English\nT,two columns", "T", "two columns"},
        {"Key,Type,English\nT,button,a type", "T", "a type"},
        {"Key,Desc,Type,English\nT,x,y,both ways", "T", "both ways"},
        {"Key,English,Desc,French\nT,remark,x,French only", "T", ""},
        {"Key,English\nT,\"a, b\"\n", "T", "a, b"},
        {"Key,English\nT,\"two\nlines\"", "T", "two\nlines"},
        {"Key,English\nT,\"say \"\"no\"\" now\"", "T", "say \"no\" now"},
        {"Key,English\nT,\"\"", "T", "\""},
        {"Key,English\nT,left\r\n", "T", "left\r"},
        {"Key,English\n  a\\b <i>;  c ,key", "a/b c", "key"},
        {"Key,English\nT,plain\nT[touch],tapped", "T", "plain"},
        {"Key,English\nT,plain\nT[touch],tapped", "T[Touch]", "tapped"},
        {"Key,,English\nT,ignored,kept", "T", "kept"},
        {"key,English\nT,refused", "T", ""},
        {"Key\nT", "T", ""},
        {"", "T", ""},
    };
    // clang-format on
    for (const auto &[table, key, text] : cases) {
        TermStore::I().Reset();
        TermStore::I().Import(table);
        EXPECT_EQ(L::S(key), text) << table;
    }
}

TEST_F(LanguageTest, TheManagerLoadsTheDesignersTablesAtItsStart)
{
    EXPECT_EQ(L::S("WORD_JAIL"), "");
    GameLanguage::Choose("Japanese");
    Make("Item { LangManager { } Label { objectName: 'label'; text: L.s('WORD_JAIL') } }");
    const auto *label = qobject_cast<Label *>(Stage::I().Find("label"));
    EXPECT_EQ(label->Text(), "");
    EXPECT_FALSE(LangManager::IsReady());
    Stage::I().Step();
    EXPECT_TRUE(LangManager::IsReady());
    EXPECT_EQ(L::S("WORD_JAIL"), "牢獄");
    EXPECT_EQ(label->Text(), "牢獄") << "what is on the screen follows";
    EXPECT_EQ(LangManager::LoadedHash.size(), 32);
}

TEST_F(LanguageTest, AReportTellsOfAMissingTable)
{
    Machine::I().Content = Machine::I().Data;
    ContentStore::Reload();
    Make("Item { LangManager { } }");
    Stage::I().Step();
    EXPECT_TRUE(LangManager::IsReady());
    EXPECT_TRUE(ErrorManager::S()->GetJsonHistory().contains("GetAsset.import-prepared"));
}

TEST_F(LanguageTest, NoFontIsSetWithoutAChosenLanguageOrALabel)
{
    QQuickItem *label = Make("Label { font.family: 'Own'; FontHandler { defaultFont: 'Latin' } }");
    EXPECT_EQ(qobject_cast<Label *>(label)->font().family(), "Own");
    QQuickItem *plain = Make("Item { FontHandler { } }");
    EXPECT_FALSE(SceneObject::Get<FontHandler>(plain));
}
