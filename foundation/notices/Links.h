#pragma once
#include <QString>
#include <functional>

// Where an address leads. While the game runs on its own server it has no site either: the pages of the site are then
// documents of the content (lists/site.txt says which), shown in the game. All else goes to the machine's browser.
class Links {
public:
    static inline bool SiteIsShipped = false;

    static bool IsShipped(const QString &address);
    static QString DocumentOf(const QString &address);  // of a shipped one; empty when the site has no such page

    // False when nothing opened; a web address is then shown and copied. OnBack: the game has the player again.
    static bool Open(const QString &address, const std::function<void()> &OnBack = {});
};
