#pragma once
#include "InputTextConfirmManager.h"
#include "L.h"
#include "Label.h"
#include "LocalServer.h"
#include "RelayChatStoredData.h"
#include "RowExDD2.h"
#include "ExDD2.h"
#include "Syndicate2Service.h"
#include "ToastManager.h"
#include "town/ArrivedTown.h"
#include <gmock/gmock.h>

// The town with a second client, through which other players use the same service. Their passwords are their names.
class ChattingTown : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        ServerTimeManager::SetServerStartTime(UnixDatetime(1'768'446'000).Get());
        other.UseServer(service->Local()->Address());
        other.APIKey = DUVManager::S()->APIKey;
    }

    void InviteTownsfolk()
    {
        service->InviteTownsfolk();
        Settle();
    }

    // The entry of another player in a chat, whatever its body is; newer than all that were there.
    void Store(const QString &who, const QString &category, const QString &body)
    {
        other.SetCredit(who, who);
        other.SetScore(who + '.' + category, who, who, category, body,
            ServerTimeManager::GetTick(ServerTimeManager::Now()), 0, {},
            [](const QString &error) { ADD_FAILURE() << error.toStdString(); });
        Settle();
    }
    void Say(const QString &who, const QString &category, const QString &words)
    {
        Store(who, category, RelayChatStoredData(who, who, "", words).ToJson());
    }
    void FailNextRequest()
    {
        service->Local()->Do([](GameServer &server) { server.FailNext = 1; });
    }
    static void Pass(double seconds)
    {
        ServerTimeManager::SetServerStartTime(ServerTimeManager::Now2().Get().AddSeconds(seconds));
    }

public:
    static void Type(const QString &text)
    {
        ASSERT_TRUE(Shows("input/field")) << Message().toStdString();
        InputTextConfirmManager::Instance()->IPFBody->SetText(text);
        Tap("input/ok");
        Settle();
    }
    static void Post(const QString &text)
    {
        Tap("list/balk");
        Type(text);
    }
    static const ExDD2::Records &Rows() { return ExDD2::Instance()->DataList; }
    static QString TopRow() { return Rows().isEmpty() ? "" : Rows().first()->DispBody; }
    static void TapRow(int index)
    {
        ASSERT_TRUE(index < Rows().size() && Rows()[index]->ThisRow);
        Tap(qobject_cast<QQuickItem *>(Rows()[index]->ThisRow->parent()));
    }
    static QString TextAt(const char *path)
    {
        const auto *label = qobject_cast<Label *>(Find(path));
        return label ? label->Text() : "";
    }
    static bool Toasted(const char *key)
    {
        return ToastManager::Instance()->LblBody->Text() == L::S(key) || ToastManager::BodyStock.Has(L::S(key));
    }
    // The open message is this key's; it is closed.
    static void ExpectMessage(const char *key)
    {
        EXPECT_EQ(Message().toStdString(), L::S(key).toStdString()) << Question().toStdString();
        Answer(true);
    }
    static void ExpectError(const char *code)
    {
        EXPECT_THAT((Question() + Message()).toStdString(), testing::HasSubstr(code));
        EXPECT_FALSE(Shows("loading"));
        Answer(false);
    }

protected:
    DUVService other;
};
