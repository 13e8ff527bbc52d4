/*
 * Gives shop tests a town the player has already arrived in, with static helpers that find labels
 * by the text they show, tap them, and set the soulstone balance.
 */
#pragma once
#include "ArrivedTown.h"
#include "L.h"
#include "Label.h"
#include "ToastManager.h"

// The town with nothing left to read, for a player who came to spend.
class ShopTown : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Arrive();
    }

public:
    static QString Read(const QString &label)
    {
        const auto *found = qobject_cast<Label *>(Find(label));
        return found ? found->ReadText() : "(no " + label + ')';
    }
    // Grants only the difference: with 30 in hand, Own(100) grants 70, and a higher balance gives
    // a negative grant.
    static void Own(double soulstones) { UserData::GainSoulstone(soulstones - UserData::CurrentSoulstone()); }

    // The visible labels that contain the text.
    static QList<Label *> Saying(const QString &text, const QQuickItem *within = Stage::I().Canvas())
    {
        QList<Label *> found;
        for (QQuickItem *child : within->childItems()) {
            // Skipping a hidden item skips its whole subtree too.
            if (!child->isVisible()) continue;
            if (auto *label = qobject_cast<Label *>(child); label && label->ReadText().contains(text))
                found.append(label);
            found += Saying(text, child);
        }
        return found;
    }
    static void TapText(const QString &text)  // the topmost
    {
        const QList<Label *> found = Saying(text);
        ASSERT_FALSE(found.isEmpty()) << text.toStdString();
        Tap(found.last());
    }
    static bool Toasts(const char *key)
    {
        // A toast counts whether it is on screen already or still in BodyStock.
        return !Saying(L::S(key)).isEmpty() || ToastManager::BodyStock.Has(L::S(key));
    }
};
