#pragma once
#include "Preferences.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "battle/GameContent.h"
#include "masterdata/SmallTables.h"
#include <QRegularExpression>

// A fresh profile on the real content, without a screen. A table that a case adds takes the place of the real one.
class RealRun : public SmallTables {
protected:
    using Adventurer = std::shared_ptr<StoredCharaData>;
    static constexpr auto Gravedigger = "JB000001";  // four skills, "Smelltracking"

    void SetUp() override
    {
        GameContent::Load();
        UserData::SetInstance(&owner);
        owner.Data2 = std::make_shared<StoredUserData2>();
    }
    void TearDown() override
    {
        EXPECT_EQ(Random::ScriptedLeft(), 0) << "draws that nobody made";
        Run::CurrentChara.reset();
        UserData::SetInstance(nullptr);
        Random::Reset();
    }

    static Adventurer NewAdventurer(const QString &job = Gravedigger, const QString &contract = "",
        const QString &consumable = "", const QString &amulet = "")
    {
        auto chara = std::make_shared<StoredCharaData>();
        chara->Init("Agnes", job, contract, consumable, amulet);
        return chara;
    }

    static void Give(const Adventurer &chara, ParamKey key, double value)
    {
        chara->CharaBattler->AddFoodParam(key, value);
        chara->CharaBattler->SetCurrentParamList();
    }

    // A saved record again and again, each time with another of its values replaced by something that doesn't belong
    // there.
    static void ForDamaged(
        const QByteArray &json, const std::function<void(const QByteArray &, const std::string &damage)> &visit)
    {
        static const QRegularExpression value(R"re((?<=:)("[^"]*"|-?[\d.]+|true|false|\[[^\[\]]*\]|\{[^{}]*\}))re");
        const QString whole = QString::fromUtf8(json);
        for (auto found = value.globalMatch(whole); found.hasNext();) {
            const auto match = found.next();
            for (const char *wrong : {"null", "-1", "1e300", "[null]", "{}", "\"EF-GONE\""})
                visit(QString(whole).replace(match.capturedStart(), match.capturedLength(), wrong).toUtf8(),
                    whole.mid(std::max<qsizetype>(0, match.capturedStart() - 30), 60).toStdString() + " became "
                        + wrong);
        }
    }

    UserData owner;
};
