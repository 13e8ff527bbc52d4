#pragma once
#include <QString>
#include <functional>

// Where an address leads. The game's own site comes with it: its pages are documents of the content (lists/site.txt
// says which), shown in the game. All else goes to the machine's browser.
class Links {
public:
    using Action = std::function<void()>;
    static bool IsShipped(const QString &address);
    static QString DocumentOf(const QString &address);  // of a shipped one; empty when the site has no such page

    // What a player is told of an address: nothing of a shipped one, which no browser could open.
    static QString Shown(const QString &address) { return IsShipped(address) ? QString() : address; }
    static QString Below(const QString &text, const QString &address);
    static QString Question(const QString &name, const QString &address);  // "Open this page?"

    // False when nothing opened; a web address is then shown and copied. OnBack: the game has the player again.
    static bool Open(const QString &address, const Action &OnBack = {});
    // The same over whatever covers the scene, also before the content is loaded: a shipped page is a plain message.
    static bool OpenOnTop(const QString &address, const Action &OnBack = {});

    static void Ask(const QString &name, const QString &address, const Action &OnOpened = {});  // Question, then Open

    static inline std::function<QString()> News;  // the words of the site's page "/news", which come and go
};
