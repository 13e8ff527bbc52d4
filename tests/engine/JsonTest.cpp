/*
 * Checks that records survive being written as JSON text and read back, and pins down the exact
 * text, the conversions and the errors. The typed cases mostly go through Enemy, whose description
 * mixes a base, plain fields, a property with getter and setter and a view without one, so that
 * the order of writing and the order of applying both show in the results. Rewritten reads a text
 * and writes it again, which must give the same bytes. JsonDocument is asked without a record, and
 * one place inside it is then read into an Enemy.
 */
#include "Json.h"
#include "OrderedMap.h"
#include <cmath>
#include <gtest/gtest.h>

namespace {

struct Stored {
    // The default is not null, so a null in the text, which makes Memo null, can be told from a
    // member that was left alone.
    QString Memo = "none";
    RECORD
};
DESCRIBE(Stored, FIELDS(Memo))

struct Enemy : Stored {
    enum class Kind { Small, Large };
    double HP = 10;
    int Level = 1;
    qint64 Seed = 0;
    bool CanRun = true;
    Kind Size = Kind::Small;
    QList<double> Values{1, 2};
    OrderedMap<double> Amounts;
    OrderedMap<std::shared_ptr<Enemy>> Friends;
    QList<std::shared_ptr<Enemy>> Children;
    std::shared_ptr<Enemy> Parent;
    double Cache = 5;  // not saved

    // Shares its state with CanRun: the setter turns a count above 0 into true. A text that holds
    // both members therefore shows which of them was applied last.
    int RunCount() const { return CanRun ? 1 : 0; }
    void SetRunCount(int count) { CanRun = count > 0; }
    double Half() const { return HP / 2; }
    RECORD
};
// The order of this list is the order of the written members, with the base's Memo in front. Cache
// is not named here and so keeps its default of 5 after reading.
DESCRIBE(Enemy, BASE(Stored), FIELDS(HP, Level, Seed), PROPERTY("RunCount", RunCount, SetRunCount), VIEW("Half", Half),
    FIELDS(CanRun, Size, Values, Amounts, Friends, Children, Parent))

QByteArray Rewritten(const QByteArray &json) { return Json::Write(Json::Read<Enemy>(json)); }

}  // namespace

TEST(Json, WritesMembersInOrderAndReadsThemBack)
{
    Enemy enemy;
    enemy.Memo = "\"\\/\n\t\r\x01 é嘆😀";
    enemy.HP = 0.1;
    // This is 2^53 + 1, the first whole number a double cannot hold. Passing through a double on
    // the way would give ...992.
    enemy.Seed = 9007199254740993;
    enemy.Size = Enemy::Kind::Large;
    // The keys are not in alphabetical order, so a map that sorted them would fail the comparison
    // below.
    for (const char *key : {"z", "a", "m"}) enemy.Amounts[key] = 1e300;
    enemy.Children << std::make_shared<Enemy>() << nullptr;
    const QByteArray json = Json::Write(enemy);
    // The search finds the name behind its opening quote, so the expected text ends with that
    // quote. Half is written as 0.05 from an HP of 0.1, though nothing can read it back.
    EXPECT_EQ(json.left(json.indexOf("Friends")),
        R"({"Memo":"\"\\/\n\t\r\u0001 é嘆😀","HP":0.1,"Level":1,"Seed":9007199254740993,"RunCount":1,"Half":0.05,"CanRun":true,)"
        R"("Size":1,"Values":[1,2],"Amounts":{"z":1e+300,"a":1e+300,"m":1e+300},")");
    EXPECT_EQ(Rewritten(json), json);
    const auto copy = Json::DeepCopy(enemy);
    EXPECT_EQ(copy->Memo, enemy.Memo);
    EXPECT_EQ(copy->Children.size(), 2);
    // The copy has a child object of its own, while the null child stays null.
    EXPECT_NE(copy->Children[0], enemy.Children[0]);
    EXPECT_FALSE(copy->Children[1]);
}

TEST(Json, NumbersReadBackEqual)
{
    // The row takes in 5e-324, the smallest positive double, and 1.797e308, the largest finite
    // one.
    for (const double value :
        {0.1 + 0.2, 1 / 3.0, 5e-324, 1.7976931348623157e308, -2.5, 123456789012345678.0, 1e15, 999999999999999.0, 1e21})
        EXPECT_EQ(Json::Read<double>(Json::Write(value)), value) << Json::Write(value).toStdString();
    // These lose something when written, so they are compared as text and not read back: minus
    // zero drops its sign, and NaN and infinity, for which JSON has no form, become 0.
    const struct {
        double Value;
        const char *Text;
    } cases[] = {{3, "3"}, {-0.0, "0"}, {1e14, "100000000000000"}, {NAN, "0"}, {INFINITY, "0"}};
    for (const auto &[value, text] : cases) EXPECT_EQ(Json::Write(value), text);
    EXPECT_EQ(Json::Read<int>("3.9"), 3);
    // Numbers out of range stop at the nearest limit of the type. For doubles that is the largest
    // finite value, not infinity, and a number too small to hold becomes 0.
    EXPECT_EQ(Json::Read<int>("-1e99"), std::numeric_limits<int>::min());
    EXPECT_EQ(Json::Read<qint64>("9223372036854775807"), 9223372036854775807);
    EXPECT_EQ(Json::Read<double>("1e-999"), 0);
    EXPECT_EQ(Json::Read<double>("0.5e999"), std::numeric_limits<double>::max());
    EXPECT_EQ(Json::Read<double>("-1e999"), -std::numeric_limits<double>::max());
}

TEST(Json, AbsentNullAndUnknownMembers)
{
    // New is unknown and must be skipped with its nested lists, Level is absent and keeps 1, and
    // the empty list replaces the default values 1 and 2.
    const Enemy enemy =
        Json::Read<Enemy>(R"({ "New": [{"a":[1,{}]}, "x"], "Values": [ ], "Memo" : null, "Parent": null, "HP": 3.0 })");
    EXPECT_EQ(enemy.HP, 3);
    EXPECT_EQ(enemy.Level, 1);
    EXPECT_TRUE(enemy.Memo.isNull());
    EXPECT_TRUE(enemy.Values.isEmpty());
    EXPECT_EQ(enemy.Cache, 5);
    EXPECT_FALSE(Json::Read<std::shared_ptr<Enemy>>("null"));
    EXPECT_TRUE(Json::Write(enemy).startsWith(R"({"Memo":null,)"));
}

TEST(Json, PropertiesAreAppliedBeforeFields)
{
    // RunCount 0 alone makes CanRun false. Here the field wins although it stands first in the
    // text, so the order of the text does not decide. Half has no setter, and its 99 is passed
    // over.
    EXPECT_TRUE(Json::Read<Enemy>(R"({"CanRun":true,"RunCount":0})").CanRun);
    EXPECT_FALSE(Json::Read<Enemy>(R"({"RunCount":0})").CanRun);
    EXPECT_EQ(Json::Read<Enemy>(R"({"Half":99,"HP":4})").HP, 4);
}

TEST(Json, MembersInAnyOrderAndForm)
{
    // The escaped name spells HP and must match like the plain one. Of the two Levels the last
    // counts, and HPX and H must not be taken for HP.
    const QByteArray json = R"({"Level":7,"\u0048P":8,"Level":9,"Memo":"b","Seed":1,"HPX":1,"H":1})";
    const Enemy enemy = Json::Read<Enemy>(json);
    EXPECT_EQ(enemy.Level, 9);
    EXPECT_EQ(enemy.HP, 8);
    EXPECT_EQ(enemy.Memo, "b");
    EXPECT_EQ(enemy.Seed, 1);
}

TEST(Json, OtherKindsOfValuesAreConvertedOrLeftOut)
{
    // A text is not parsed as a number, so "12" gives 0, while a number becomes the text "1.5". An
    // object where a list belongs leaves the list empty instead of keeping its defaults.
    const Enemy enemy = Json::Read<Enemy>(
        R"({"HP":"12","Level":true,"CanRun":0,"Memo":1.5,"Values":{"a":1},"Amounts":[1],"Children":5,"Parent":[1]})");
    EXPECT_EQ(enemy.HP, 0);
    EXPECT_EQ(enemy.Level, 1);
    EXPECT_FALSE(enemy.CanRun);
    EXPECT_EQ(enemy.Memo, "1.5");
    EXPECT_TRUE(enemy.Values.isEmpty());
    EXPECT_TRUE(enemy.Amounts.empty());
}

TEST(Json, LongTextsAndHalfCharacters)
{
    const QString text = QString("\n漢a😀").repeated(20'000);
    EXPECT_EQ(Json::Read<QString>(Json::Write(text)), text);
    // 0xD83D is the first half of a surrogate pair. Without its second half it comes back as
    // U+FFFD, as does the byte 0xFF below, which never occurs in UTF-8.
    EXPECT_EQ(Json::Read<QString>(Json::Write(QString(QChar(0xD83D)) + "a")), QString(QChar(0xFFFD)) + "a");
    EXPECT_EQ(Json::Read<QString>(R"("\ud83d\ude00 \u00e9\/\b\f")"), "😀 é/\b\f");
    EXPECT_EQ(Json::Read<QString>("\"\xff\""), QString(QChar(0xFFFD)));
    EXPECT_FALSE(Json::Read<QString>("\"\"").isNull());
}

TEST(Json, WhatIsNoJsonRaises)
{
    // Nesting this deep must end in a JsonError and not in an overflowing stack, for plain lists
    // as well as for records inside records.
    const QByteArray deep = QByteArray(100'000, '[');
    const QByteArray family = QByteArray(R"({"Parent":)").repeated(100'000);
    for (const QByteArray &text :
        {QByteArray(), QByteArray(" "), QByteArray("{"), QByteArray("}"), QByteArray("{} {}"), QByteArray("{\"HP\":}"),
            QByteArray("{\"HP\" 1}"), QByteArray("{\"HP\":1,}"), QByteArray("{HP:1}"), QByteArray("{\"a\":[1,]}"),
            QByteArray("{\"a\":[1 2]}"), QByteArray("{\"HP\":01}"), QByteArray("{\"HP\":1.}"), QByteArray("{\"HP\":-}"),
            QByteArray("{\"HP\":+1}"), QByteArray("{\"HP\":1e}"), QByteArray("{\"HP\":nan}"), QByteArray("{\"a\":tru}"),
            QByteArray("{\"a\":truex}"), QByteArray("{\"Memo\":\"x}"), QByteArray("{\"Memo\":\"\\x\"}"),
            QByteArray("{\"Memo\":\"\\u12\"}"), QByteArray("{\"Memo\":\"\\u12g4\"}"), QByteArray("{\"Memo\":\"a\nb\"}"),
            QByteArray("{\"Memo\":\"\\"), QByteArray("{\"a\":1]"), QByteArray("{\0}", 3), deep, family}) {
        EXPECT_THROW(Json::Read<Enemy>(text), JsonError) << text.left(40).toStdString();
        // Whether the constructor or Root raises is left open, as the statement covers both.
        EXPECT_THROW(JsonDocument(text).Root(), JsonError) << text.left(40).toStdString();
    }
}

TEST(JsonDocument, AnswersForEveryPlace)
{
    const JsonDocument document(R"( {"list":[1,"two",null,true],"b":{"x":{"HP":7}},"b2":"5"} )");
    const JsonValue root = document.Root();
    EXPECT_EQ(root.Size(), 3);
    EXPECT_EQ(root.KeyAt(1), "b");
    const JsonValue list = root.Member("list");
    EXPECT_EQ(list.Size(), 4);
    EXPECT_EQ(list.At(0).Number(), 1);
    EXPECT_EQ(list.At(1).Text(), "two");
    EXPECT_TRUE(list.At(2).IsNull());
    EXPECT_EQ(list.At(3).Text(), "true");
    // An absent member answers as null and can be asked further, so a chain of Member calls needs
    // no check between its links.
    EXPECT_TRUE(root.Member("absent").IsNull());
    EXPECT_TRUE(root.Member("absent").Member("deeper").IsNull());
    EXPECT_TRUE(root.Member("absent").Text().isNull());
    Enemy enemy;
    Json::ReadFrom(root.Member("b").Member("x"), enemy);
    EXPECT_EQ(enemy.HP, 7);
}
