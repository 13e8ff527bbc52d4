/*
 * Plays the running game by command: each line of a command file becomes a tap, typed text, a
 * wait, a picture or a whole stretch of play, and what the screen shows goes to standard output.
 * Taps go through Stage or the fixture's helpers and mostly let the screen settle before the next
 * line is read. Two searches over the tree of items serve the commands, one to find what to tap by
 * its words, the other to list the words in sight. After each command but the one that ends the
 * test, the screen is searched for flaws.
 */
#include "app/StartedGame.h"
#include "facilities/RoomVisit.h"
#include "Walker.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "Button.h"
#include "Flaws.h"
#include <fstream>
#include <iostream>
namespace {
class Played : public StartedGame {};
// Goes depth first and from the last child to the first, so of two siblings with the text the
// later one wins, and a child wins over its parent. A hidden or wholly transparent item rules out
// everything below it. Null means that no label in sight contains the text.
QQuickItem *Holding(QQuickItem *item, const QString &text)
{
    if (!item->isVisible() || item->opacity() == 0) return nullptr;
    for (qsizetype i = item->childItems().size(); i-- > 0;)
        if (auto *found = Holding(item->childItems()[i], text)) return found;
    const auto *label = qobject_cast<const Label *>(item);
    return label && label->ReadText().contains(text) ? item : nullptr;
}
// Adds entries such as "117,400 Buy", a parent before its children. The command "go" takes them
// apart again at the comma and the first space, so this form must stay as it is.
void Collect(QQuickItem *item, QStringList &out)
{
    // Stricter than Holding: an item of opacity 0.03 is left out here with all its children, yet
    // Holding still finds it.
    if (!item->isVisible() || item->opacity() < 0.05) return;
    if (const auto *label = qobject_cast<const Label *>(item); label && !label->ReadText().isEmpty()) {
        // A label whose centre lies off the canvas isn't listed, but its children are still
        // visited, as they may lie elsewhere.
        const QPointF p = item->mapToItem(Stage::I().Canvas(), item->boundingRect().center());

        if (Stage::I().Canvas()->boundingRect().contains(p))
            out << QString("%1,%2 ").arg(int(p.x())).arg(int(p.y())) + label->ReadText().replace('\n', " / ");
    }
    for (QQuickItem *child : item->childItems()) Collect(child, out);
}
}
namespace {
TEST_F(Played, Evening)
{
    language = qEnvironmentVariable("LANGUAGE", "English");
    Start();
    Stage::I().StepUntil([] { return Scenes::I().Current() == "title"; }, 60);
    Settle();
    std::string line;
    while (true) {
        // Opened anew whenever its end is reached. If it is a named pipe, opening it waits for the
        // next writer; an ordinary file is carried out again from its first line. The variable
        // PIPE ends the name, so several runs can each have their own.
        std::ifstream in("/tmp/hunt2/cmd" + std::string(qEnvironmentVariable("PIPE", "").toStdString()));
        while (std::getline(in, line)) {
            const QString text = QString::fromStdString(line);
            // "tap 117 400" gives the word "tap" and the rest "117 400", of which number(0) is 117
            // and number(1) is 400. A number that is missing or can't be read counts as 0.
            const QString word = text.section(' ', 0, 0), rest = text.section(' ', 1);
            const auto number = [&](int i) { return rest.section(' ', i, i).toDouble(); };
            if (word == "quit") return;
            if (word == "tap") {
                Stage::I().Tap(QPointF(number(0), number(1)));
                Settle();
            } else if (word == "on") {
                QQuickItem *item = Holding(Stage::I().Canvas(), rest);
                if (!item) std::cout << "!! no text " << line << std::endl;
                else {
                    // The place is measured before the waits and the item isn't used after them,
                    // as the game may have replaced it by then.
                    const QPointF p = item->mapToItem(Stage::I().Canvas(), item->boundingRect().center());
                    Stage::I().StepUntil([] { return !IsCovered(); }, 5);
                    Stage::I().Step(40);
                    Stage::I().Tap(p);
                    Settle();
                }
            } else if (word == "path") {
                if (Find(rest)) Tap(Find(rest));
                else std::cout << "!! no path " << line << std::endl;
            } else if (word == "back") Back();
            else if (word == "type") {
                Stage::I().Type(rest);
                Settle();
            } else if (word == "wait") Stage::I().Step(int(rest.toDouble() * 60));
            else if (word == "shot") Photograph("play-" + rest);
            else if (word == "clock") utc = rest.toDouble();
            else if (word == "texts") {
                QStringList out;
                Collect(Stage::I().Canvas(), out);
                std::cout << "---- " << State().toStdString() << '\n' << out.join('\n').toStdString() << std::endl;
            } else if (word == "fight") {  // taps the first ready skill until the fight is over
                // Sixty taps at most, so a fight that doesn't end can't hold up the commands after
                // it.
                for (int i = 0; i < 60 && State() == "SelectPAct"; ++i) {
                    QQuickItem *skills = Find("skills");
                    if (!skills) break;
                    QQuickItem *ready = Find("skills/ready");
                    // With no skill ready the first child is tapped instead, so skills must have
                    // at least one.
                    Tap(ready ? ready : skills->childItems().first());
                    Stage::I().StepUntil(
                        [] {
                            return State() == "SelectPAct" || State() == "RoomEvent" || State() == "SelectRoom"
                                || State() == "GameOver";
                        },
                        30);
                }
                Settle();
                std::cout << "after fight: " << State().toStdString() << std::endl;
            } else if (word == "go") {
                // These outlive the single command: a later "go" goes on with the numbers and
                // takes no second picture of a screen that an earlier one has met.
                static int shot = 0, turn = 0;
                static QSet<QString> seen;
                // Messages, waits and fights use up rounds too, so "go 20" may make fewer than 20
                // choices.
                for (int i = 0; i < rest.toInt(); ++i) {
                    Stage::I().StepUntil([] { return !IsCovered(); }, 5);
                    Stage::I().Step(45);
                    const QString state = State();
                    if (Scenes::I().Current() != "main") {
                        std::cout << "scene " << Scenes::I().Current().toStdString() << std::endl;
                        break;
                    }
                    QString asked = Message() + Question();
                    if (!asked.isEmpty()) {
                        // replace() changes asked itself, so it is the text with slashes that seen
                        // remembers, each time in the same way.
                        std::cout << "MSG " << asked.replace('\n', " / ").toStdString() << std::endl;
                        if (!seen.contains(asked))
                            seen.insert(asked),
                                Photograph(QString("play-%1-%2").arg(qEnvironmentVariable("PIPE")).arg(++shot + 100));
                        Answer(true);
                        continue;
                    }
                    if (state == "GameOver") break;
                    if (state == "SelectRoom") {
                        // Rounds 0, 3, 6 and so on tap at 332, the two after each of them at 117.
                        Stage::I().Tap(QPointF(i % 3 ? 117 : 332, 400));
                        Settle();
                        continue;
                    }
                    if (state == "SelectPAct") {
                        QQuickItem *skills = Find("skills");
                        QList<QQuickItem *> rows = skills ? skills->childItems() : QList<QQuickItem *>();
                        rows.removeIf([](QQuickItem *row) { return !row->isVisible() || row->height() < 20; });
                        if (!rows.isEmpty()) {
                            // With three rows and turn at 0, the next taps go to rows 1, 2 and 0.
                            // The buttons further down move the same counter on.
                            Stage::I().Tap(rows[++turn % rows.size()]);
                            Settle();
                        }
                        // Searched here because the continue below passes by the search that other
                        // screens get.
                        const QStringList flaws = FlawsOnScreen();
                        if (!flaws.isEmpty())
                            std::cout << "FLAW fight: " << flaws.join("\n   ").toStdString() << std::endl;
                        continue;
                    }
                    QStringList out;
                    Collect(Stage::I().Canvas(), out);
                    // Takes y out of the entry: "120,85 Gold" gives 85 and is dropped. Words above
                    // 90 or below 750 thus don't make a screen a new one.
                    out.removeIf([](const QString &t) {
                        const int y = t.section(',', 1).section(' ', 0, 0).toInt();
                        return y < 90 || y > 750;
                    });
                    QString key;
                    // Built without the places and from 30 characters of each text at most, so a
                    // screen whose words have only moved counts as seen.
                    for (const QString &t : out) key += t.section(' ', 1).left(30) + '|';
                    QList<QQuickItem *> buttons;
                    for (auto *b : Stage::I().Canvas()->findChildren<Button *>())
                        if (b->isVisible() && Walker::Reaches(b)
                            && b->mapToItem(Stage::I().Canvas(), b->boundingRect().center()).y() > 640)
                            buttons << b;
                    // Nothing to tap yet, perhaps because something still moves; the wait costs a
                    // round.
                    if (buttons.isEmpty()) {
                        Stage::I().Step(60);
                        continue;
                    }
                    if (!seen.contains(key)) {
                        seen.insert(key);
                        Photograph(QString("play-%1-%2").arg(qEnvironmentVariable("PIPE")).arg(++shot + 100));
                        std::cout << "#" << shot + 100 << ' ' << state.toStdString() << ": "
                                  << out.join(" | ").toStdString() << std::endl;
                        const QStringList flaws = FlawsOnScreen();
                        if (!flaws.isEmpty()) std::cout << "FLAW: " << flaws.join("\n   ").toStdString() << std::endl;
                    }
                    QQuickItem *choice = buttons[++turn % buttons.size()];
                    // A reroll button is passed over, but turn has moved on, so the next round
                    // tries its neighbour.
                    if (!choice->objectName().contains("reroll", Qt::CaseInsensitive)) {
                        Stage::I().Tap(choice);
                        Settle();
                    }
                }
            } else if (word == "strong") {
                // Works only during a run, when there is a current character.
                StoredBattlerData &hero = *Run::CurrentChara->CharaBattler;
                // "strong 50" adds 50 to MaxHP and 5 to STR. HP is filled last, so that it follows
                // the raised MaxHP.
                hero.AddFoodParam("MaxHP", rest.toDouble()), hero.AddFoodParam("STR", rest.toDouble() / 10),
                    hero.SetCurrentParamList();
                hero.SetHP(hero.MaxHP());
            } else if (word == "give") {
                UserData::GainSoulstone(rest.toDouble());
                UserData::GainFoD(rest.toDouble());
                UserData::GainGoldShard(1000);
                UserData::GainDarkStudy(50);
            }
            // Reached by unknown words and blank lines as well, so an empty line merely asks for
            // the flaws on screen.
            const QStringList flaws = FlawsOnScreen();
            if (!flaws.isEmpty())
                std::cout << "FLAW after " << line << ": " << flaws.join("\n   ").toStdString() << std::endl;
        }
    }
}
}
