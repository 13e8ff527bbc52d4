#pragma once

// The player's choice between a window and the full screen. It takes effect when the program starts.
class ScreenScaleService {
public:
    static constexpr auto PP_KEY_FULLSCREEN_MODE = "Screen.Full.Mode";
    static constexpr auto PP_KEY_SCREEN_SIZE_X = "Screen.Size.X";
    static constexpr auto PP_KEY_SCREEN_SIZE_Y = "Screen.Size.Y";

    bool IsNotFullscreen() const;                  // as the screen is now
    bool WillBeFullscreen() const;                 // at the next start
    void SetFullscreenSetting(bool IsFullscreen);  // kept only when it changes that
    int StoredSizeX() const;                       // of the window; the screen's when none was stored
    int StoredSizeY() const;
    void StoreCurrentResolution() {}  // hooks: the window's size is the desktop's business
    void RestoreResolution() {}
    void ApplyStored() const;  // at the start of the program
};
