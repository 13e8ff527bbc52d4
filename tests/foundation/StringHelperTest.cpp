#include "DeployManager.h"
#include "Random.h"
#include "S.h"
#include "StringSet.h"
#include "TextCipher.h"
#include "Zip.h"
#include <QRegularExpression>
#include <gtest/gtest.h>

TEST(StringHelper, SmallTexts)
{
    const struct {
        int Number;
        const char *Text;
    } cases[] = {
        {0, "0"},
        {-1, "-1"},
        {1, "1st"},
        {2, "2nd"},
        {3, "3rd"},
        {4, "4th"},
        {11, "11th"},
        {12, "12th"},
        {13, "13th"},
        {21, "21st"},
        {101, "101st"},
        {111, "111th"},
        {112, "112th"},
        {1000, "1000th"},
    };
    for (const auto &[number, text] : cases) EXPECT_EQ(S::AddOrdinal(number).toStdString(), text);
    EXPECT_EQ(S::Repeat("ab", 3), "ababab");
    EXPECT_EQ(S::Repeat("ab", -1), "");
    EXPECT_EQ(S::ToKatakana("ぁゖ゗漢a"), "ァヶ゗漢a");
    EXPECT_EQ(S::ForSortBody("ナゲキ・Well"), "なげき・well");
    EXPECT_EQ(S::F("{0}-{1:N0}", "a", 1234), "a-1,234");
    EXPECT_THROW(S::F("{1}", "a"), FormatError);
}

TEST(StringHelper, HashesAndCodes)
{
    EXPECT_EQ(S::MD5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(S::NewSHA256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(S::SHA256("what do ya want for nothing?", "Jefe"), "W9zBRr9gdU5qBCQmCJV1x1oAPwidJzmDnexYuWTsOEM=");
    EXPECT_EQ(S::SHA256("é", QString()), S::SHA256("?", ""));
    EXPECT_EQ(S::ConvertToInt("ab"), 293);
    EXPECT_EQ(S::ConvertToInt("é"), 0xC3 + 2 * 0xA9);
    EXPECT_EQ(S::FromBase64(S::ToBase64("井戸")), "井戸");
    EXPECT_THROW(S::FromBase64("*"), FormatError);
}

TEST(StringHelper, PacksAndUnpacks)
{
    for (const QString &text : {QString(""), QString("a"), QString("嘆きの井戸").repeated(1000)}) {
        EXPECT_EQ(S::DoUnzip(S::DoZip(text)), text);
        EXPECT_EQ(S::DoUnzip(S::DoZipBytes(text)), text);
        EXPECT_EQ(S::ExDecrypt(S::DoZip(text)), text);
    }
    EXPECT_EQ(S::ExDecrypt("plain text"), "plain text");
    EXPECT_EQ(S::ExDecrypt("aaaa"), "aaaa");
    EXPECT_THROW(S::DoUnzip(QString("aaaa")), ZipError);
    EXPECT_THROW(S::DoUnzip(QString("*")), std::runtime_error);
}

TEST(StringHelper, EncryptedTextsCannotBeChanged)
{
    const QString secret = "{\"GoldenShard\":\"嘆き\"}";
    const QString encrypted = S::Encrypt(secret);
    EXPECT_NE(encrypted, S::Encrypt(secret));
    EXPECT_EQ(S::Decrypt(encrypted), secret);
    EXPECT_EQ(S::Decrypt(S::Encrypt("")), "");
    QString changed = encrypted;
    changed[20] = changed[20] == 'A' ? 'B' : 'A';
    for (const QString &broken : {changed, encrypted.chopped(4), QString("aaaa"), QString("*"), QString()})
        EXPECT_THROW(S::Decrypt(broken), CipherError);
}

TEST(StringHelper, RandomTextsUseTheGamesDraws)
{
    Random::Script({0, 25, 26, 61});
    EXPECT_EQ(S::R(4), "azA9");
    Random::Reset();
    EXPECT_EQ(S::R(0), "");
    EXPECT_TRUE(QRegularExpression("^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$").match(S::GenerateKey()).hasMatch());
}

TEST(StringHelper, Colors)
{
    const struct {
        const char *Text;
        QColor Color;
    } cases[] = {
        {"#F80", QColor(0xFF, 0x88, 0)},
        {"#12AB34", QColor(0x12, 0xAB, 0x34)},
        {"#F808", QColor(0xFF, 0x88, 0, 0x88)},
        {"#12AB3400", QColor(0x12, 0xAB, 0x34, 0)},
        {"red", QColor(0xFF, 0, 0)},
    };
    for (const auto &[text, color] : cases) EXPECT_EQ(S::ToColor(text), color) << text;
    for (const char *text : {"", "F80", "#GGG", "#12345", "nocolor"}) {
        EXPECT_FALSE(S::IsColor(text)) << text;
        EXPECT_EQ(S::ToColor(text), QColor(Qt::white)) << text;
        EXPECT_EQ(S::ToColorOrDefault(text).alpha(), 0) << text;
    }
}

class BadWords : public testing::Test {
protected:
    ~BadWords() override { S::BadWords.clear(); }
};

TEST_F(BadWords, AreReplaced)
{
    EXPECT_EQ(S::FilterWords("xabyCD"), "xabyCD");
    S::SetBadWords("ab,cd");
    EXPECT_EQ(S::FilterWords("xabyCD"), "x****yCD");
    EXPECT_EQ(S::FilterWords("cdab"), "********");
    EXPECT_TRUE(S::HasBadWords("abc"));
    EXPECT_FALSE(S::HasBadWords("ABC"));
}

TEST_F(BadWords, EmptyPiecesForbidNothing)
{
    S::SetBadWords("ab,,cd,");
    EXPECT_FALSE(S::HasBadWords("hero"));
    EXPECT_EQ(S::FilterWords("hero ab"), "hero ****");
    S::SetBadWords(",");
    EXPECT_FALSE(S::HasBadWords("hero"));
}

TEST_F(BadWords, AListThatIsNoExpressionMatchesAsWritten)
{
    S::SetBadWords("a(b,c[d");
    EXPECT_TRUE(S::HasBadWords("xa(b"));
    EXPECT_FALSE(S::HasBadWords("ab"));
}

TEST_F(BadWords, TextsOfAnyLengthAreSearched)
{
    S::SetBadWords("(a|b|ab)*c,bad,(x+x+)+y");
    const QString text = QString("ab").repeated(500'000);
    EXPECT_TRUE(S::HasBadWords(text + "bad"));
    EXPECT_TRUE(S::HasBadWords(QString("x").repeated(5000) + " bad"));
    EXPECT_TRUE(S::HasBadWords(QString(QChar(0xD800)) + "bad"));
    EXPECT_FALSE(S::HasBadWords(text));
}

TEST(StringHelper, FindsLinks)
{
    for (const char *text : {"see http://a.b", "xhttps://井戸.example/x", "ftp://a-b.c_d", "http://a http://a.b"})
        EXPECT_TRUE(S::ContainURL(text)) << text;
    for (const char *text :
        {"", "http://", "http://a", "http://a.", "http://.a", "HTTP://a.b", "://a.b", "www.a.b", "http:/a.b"})
        EXPECT_FALSE(S::ContainURL(text)) << text;
    EXPECT_FALSE(S::ContainURL(QString("http://a").repeated(100'000)));
}

TEST(StringHelper, SomeNamesAreNobodys)
{
    EXPECT_FALSE(S::ContainInvalidName("Admin"));
    DeployManager::Values.InvalidNameList = {"Admin", "運営"};
    EXPECT_TRUE(S::ContainInvalidName("xAdmin"));
    EXPECT_FALSE(S::ContainInvalidName("admin"));
    DeployManager::Reset();
}
