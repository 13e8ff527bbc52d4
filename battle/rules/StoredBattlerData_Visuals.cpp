#include "BattlerPanel.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include <QRegularExpression>

// ---- what the player sees of a fighter

bool StoredBattlerData::CanSeeName() const
{
    if (!IsEnemy || OpponentHas("Observation")) return true;
    return !Run::InRoom("RoomDark") && Run::Theme() != "CantSee";
}

bool StoredBattlerData::CanSeeHPLabel() const { return !IsEnemy || OpponentHas("Observation"); }
QString StoredBattlerData::NameForLog() const { return L::CL(ByName, IsEnemy ? "F00" : "0FF"); }

QString StoredBattlerData::VisualHP() const
{
    QString text = TextFormat::Number(std::max(hp, 0.0));
    text += shield > 0 ? L::CL("+" + TextFormat::Number(shield), "FF0") : "/" + TextFormat::Number(maxHP);
    if (barrier > 5) text += L::CL("*" + TextFormat::Number(barrier), "0F0");
    else if (barrier > 0) text += L::CL(QString(int(barrier), '*'), "0F0");
    if (IsConfused()) text += L::CL(" ?", "F9F");
    if (const double petrify = PVal("Petrify"); petrify > 0)
        text += L::CL(" " + TextFormat::Number(petrify) + "%", "999");
    return text;
}

QString StoredBattlerData::VisualHPHidden() const { return barrier > 0 ? L::CL("*?", "0F0") : QString(""); }

// ---- the fighter's panel

BattlerPanel *StoredBattlerData::ThisVisual() const
{
    return BattleScreen::Shown() ? BattleScreen::Shown()->PanelOf(IsEnemy) : nullptr;
}

BattlerPanel &StoredBattlerData::Panel() const
{
    static BattlerPanel nothing;
    BattlerPanel *panel = ThisVisual();
    return panel ? *panel : nothing;
}

void StoredBattlerData::SetVisualInstantly() { Panel().SetVisualInstantly(); }
void StoredBattlerData::SetHPVisual() { Panel().SetHPVisual(); }
void StoredBattlerData::AddBattleLog(const QString &body) { Panel().AddBattleLog(body); }

void StoredBattlerData::AddPopupVisual(const QString &body, const QString &img)
{
    if (BattlerPanel *panel = ThisVisual()) panel->AddPopup(QChar(0x3000) + body, img);
}

void StoredBattlerData::PopWord(const char *textKey)
{
    if (HasVisual()) AddPopupVisual(L::S(textKey));
}

void StoredBattlerData::PopWord(const char *textKey, const QString &argument)
{
    if (HasVisual()) AddPopupVisual(L::S(textKey, argument));
}

void StoredBattlerData::PopCooldown(const char *textKey)
{
    if (HasVisual()) PopWord(textKey, L::S("WORD_COOLDOWN"));
}

void StoredBattlerData::PopGained(const ExMasterData *effect)
{
    if (effect && HasVisual())
        AddPopupVisual(L::CL("+" + effect->DispName(), effect->IsGood() ? "0FF" : "F00"), effect->DispImage());
}

void StoredBattlerData::PopLost(const ExMasterData *effect, bool withImage)
{
    if (effect && HasVisual())
        AddPopupVisual(
            L::CL("-" + effect->DispName(), effect->IsGood() ? "F00" : "0FF"), withImage ? effect->DispImage() : "");
}

void StoredBattlerData::PopWon(const ExMasterData *effect)
{
    if (HasVisual()) AddPopupVisual(L::CL("+" + effect->DispName() + "!", "FB0"));
}

// A skill mod's name is a pattern round the skill's: "{0} (aimed)", "{0}・必中". In brackets it stands alone.
static QString NameAlone(const char *nameKey)
{
    static const QRegularExpression joined("^(?: \\((.*)\\)|・(.*))$");
    return L::S(nameKey, QString("")).replace(joined, "\\1\\2");
}

static QString LineWithReason(const char *textKey, const QString &reason)
{
    QString line = L::S(textKey) + " (" + reason + ")";  // the text is a phrase of skill descriptions, too
    line[0] = line[0].toUpper();
    return line;
}

void StoredBattlerData::LogBecause(const char *textKey, const char *reasonKey)
{
    if (HasVisual()) AddBattleLog(LineWithReason(textKey, NameAlone(reasonKey)));
}

void StoredBattlerData::LogBecause(const char *textKey, ParamKey reason)
{
    if (HasVisual()) AddBattleLog(LineWithReason(textKey, EffectRows::Name(reason)));
}

void StoredBattlerData::AddExpectedDamageLog(double damage)
{
    if (damage > 0 && HasVisual())
        AddBattleLog(L::Z("(" + L::S("WD-ExpectedDamage") + " " + TextFormat::Number(damage) + ")", 12));
}
