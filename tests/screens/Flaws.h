#pragma once
#include <QStringList>

// What no screen may show, a line for each: a text key or an unfilled "{0}" in place of a text, a label that is cut
// off, an address that no browser can open, a button outside the canvas or in the strip of the banner.
QStringList FlawsOnScreen();
