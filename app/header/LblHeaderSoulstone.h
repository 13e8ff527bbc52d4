#pragma once
#include "Behaviour.h"
#include "Label.h"

// A value of the profile or of the run, wherever a screen places it:
//
//   GameLabel { LblHeaderSoulstone { thisLblType: LblHeaderSoulstone.FLAGOFDEATH } }
//
// Labels don't watch what they show. Whoever changes a value calls SetValues, which asks all that are switched on;
// changes that the profile reports by itself (UserData::OnHeaderChange) arrive the same way.
class LblHeaderSoulstone : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(LblType thisLblType MEMBER ThisLblType)
    Q_PROPERTY(QString freeCurrencyMasterID MEMBER FreeCurrencyMasterID)

public:
    using Behaviour::Behaviour;
    enum LblType {
        SOULSTONE = 0,
        FLAGOFDEATH,
        HIGHSCORE,
        SEASON,
        SCORE,
        FLOOR,
        DUNGEON,
        GOLDSHARD,
        DRIEDLEAF,
        REBIRTH,
        FREECHEST,
        FREEPASS,
        SEASON_TOTAL,
        CLEAR_RATE,
        GIFT_SUM,
        TOWN_NOTICE,
        DUNGEON_FLOOR,
        WHISPER_NOTICE,
        JAIL_NUM,
        TEMP_JAIL_NUM,
        FREECURRENCY,
        DARK_STUDY,
        NEW_CONTRACT_NUM,
        VERSION,
        VERSION_MASTER,
        VERSION_LANG,
        VERSION_TEXTURE,
        VERSION_AUDIO,
        VERSION_OBJ,
        CURRENT_UNION,
        UNSENT_PAYMENT,
        COPYRIGHT,
        NEW_PARTS_NUM
    };
    Q_ENUM(LblType)

    WIRED_OPTIONAL(Label, lblBody, LblBody);  // none: the label on its own object
    LblType ThisLblType = SOULSTONE;
    QString FreeCurrencyMasterID;  // the row, for FREECURRENCY

    static inline QList<QPointer<LblHeaderSoulstone>> GOList;  // those switched on
    void SetValue();
    static void SetValues();
    static void DoWholeSetValues();  // also those that are switched off
    void SetColor();                 // the text takes the colour of the run's dungeon

protected:
    void OnEnable() override;
    void OnDisable() override { GOList.removeAll(this); }

private:
    Routine KeepTime();  // of a notice that ends by itself
};
