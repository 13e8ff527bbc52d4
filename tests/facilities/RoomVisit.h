#pragma once
#include "Button.h"
#include "ConfirmManager.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LangManager.h"
#include "RowExDD2.h"
#include "ToastManager.h"
#include "town/ArrivedTown.h"
#include <gmock/gmock.h>

// Eyes and hands for the rooms of the town.
namespace RoomVisit {

inline void BeginProfile()  // a new one, which has read the season's page
{
    LangManager().InitLang();
    UserData::SetThisData(std::make_shared<StoredUserData2>());
    UserData::AfterLoadOrInit();
    ArrivedTown::ReadSeasonPage();
}

inline QStringList Texts(const QQuickItem *item)  // all that can be read on it
{
    QStringList texts;
    if (!item || !item->isVisible()) return texts;
    if (const auto *label = qobject_cast<const Label *>(item)) texts.append(label->ReadText());
    for (const QQuickItem *child : item->childItems()) texts += Texts(child);
    return texts;
}
inline std::string Read(const QString &path) { return Texts(StageTest::Find(path)).join('|').toStdString(); }

inline QString Toast()  // the newest
{
    const StringSet &waiting = ToastManager::BodyStock;
    return waiting.isEmpty() ? ToastManager::Instance()->LblBody->Text() : waiting[waiting.size() - 1];
}

inline const QList<QPointer<QQuickItem>> &Choices() { return ExDropdownManager::Instance()->Grid->GridRows; }
inline void Choose(int row) { StageTest::Tap(Choices().value(row)); }

inline void Type(const QString &text)
{
    InputTextConfirmManager::Instance()->IPFBody->SetText(text);
    StageTest::Tap(InputTextConfirmManager::Instance()->LblOK);
}

// A contract in the open list, and the way from the contract room to its merge.
inline QQuickItem *RowOf(const UserData::Contract &contract)
{
    for (const auto &row : ExDD2::Instance()->CurrentList)
        if (row->OpenKey == contract->OpenKey && row->ThisRow) return row->ThisRow->Object();
    return nullptr;
}
inline QQuickItem *Part(const UserData::Contract &contract, const char *name)
{
    return RowOf(contract)->findChild<QQuickItem *>(name);
}
inline void PrepareMerge(const UserData::Contract &base, const UserData::Contract &material)
{
    StageTest::Tap("owned");
    StageTest::Tap(Part(base, "select"));
    StageTest::Tap("material/button");
    EXPECT_FALSE(Part(base, "select")->isVisible());
    StageTest::Tap(Part(material, "select"));
}

// Yes, and within the same frame the button below the question again; then yes to what that asks.
inline void AgreeTwice(const char *button)
{
    StageTest::Tap(button);
    ConfirmManager::Instance()->LblOK->Press();
    qobject_cast<Button *>(StageTest::Find(button))->Press();
    StageTest::Settle();
    if (!StageTest::Question().isEmpty()) StageTest::Answer(true);
}

}
