/*
 * Keeps the choice of full screen in the preferences and compares it with the live window. Writing
 * a choice leaves the window alone; ApplyStored is what acts on it. The stored sizes fall back to
 * those of the screen that holds the window.
 */
#include "ScreenScaleService.h"
#include "Preferences.h"
#include "Stage.h"
#include <QScreen>

namespace {
enum Mode { FullScreen = 1, Windowed = 3 };
}

bool ScreenScaleService::IsNotFullscreen() const { return Stage::I().Window()->visibility() != QWindow::FullScreen; }

bool ScreenScaleService::WillBeFullscreen() const
{
    // With no mode stored, the window's present state counts as the choice.
    return Preferences::Int(PP_KEY_FULLSCREEN_MODE, IsNotFullscreen() ? Windowed : FullScreen) == FullScreen;
}

void ScreenScaleService::SetFullscreenSetting(bool IsFullscreen)
{
    // Choosing the present state while nothing is stored therefore writes nothing.
    if (IsFullscreen != WillBeFullscreen())
        Preferences::Set(PP_KEY_FULLSCREEN_MODE, IsFullscreen ? FullScreen : Windowed);
}

int ScreenScaleService::StoredSizeX() const
{
    return Preferences::Int(PP_KEY_SCREEN_SIZE_X, Stage::I().Window()->screen()->size().width());
}
int ScreenScaleService::StoredSizeY() const
{
    return Preferences::Int(PP_KEY_SCREEN_SIZE_Y, Stage::I().Window()->screen()->size().height());
}

void ScreenScaleService::ApplyStored() const
{
    if (Preferences::Int(PP_KEY_FULLSCREEN_MODE) == FullScreen) Stage::I().Window()->showFullScreen();
}
