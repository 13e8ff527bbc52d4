#pragma once
#include "Run.h"
#include "SmallTables.h"
#include "StoredUserData2.h"
#include "TermStore.h"
#include "UserData.h"

// Small tables, a fresh profile, and texts that are given in the case.
class SmallProfile : public SmallTables {
protected:
    void SetUp() override
    {
        SmallTables::SetUp();
        UserData::SetInstance(&owner);
        UserData::SetThisData(std::make_shared<StoredUserData2>());
        TermStore::I().SetLanguage("English");
    }
    void TearDown() override
    {
        Run::CurrentChara.reset();
        UserData::SetInstance(nullptr);
        TermStore::I().Reset();
        SmallTables::TearDown();
    }
    static StoredUserData2 &Save() { return *UserData::ThisData(); }

    // "KEY=text" each.
    static void Texts(const QStringList &terms)
    {
        QString table = "Key,English\n";
        for (const QString &term : terms) table += term.section('=', 0, 0) + ",\"" + term.section('=', 1) + "\"\n";
        EXPECT_EQ(TermStore::I().Import(table), "");
    }
    UserData owner;
};
