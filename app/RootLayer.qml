import QtQuick
import Game

// What outlives every scene change. What shows stands above all scenes, from bottom to top: dialogs lie over cover and
// overlay, since loading steps ask questions and an error must stay readable on a black screen.
Item {
    anchors.fill: parent

    AppSettingLifetimeScope { }
    AssetBundleManager { }
    TextureManager { }
    AudioManager { }
    CancelOperationManager { }
    Masters { }
    BMastersManager { }
    UserData { }
    CV1UserDataLoaderManager { }
    SingleSessionManager { }
    ThermalManager { }
    SafeActionManager { }

    FadeCover { }
    LoadingOverlay { }
    TouchBlocker { }

    // Nothing of this shows before the first picture, which would only wait for it.
    Loader {
        id: later
        anchors.fill: parent
        active: false
        sourceComponent: Item {
            DialogStack { }
            WebViewManager { referRect: screen; colorToolbar: Theme.night; colorText: Theme.bone }
            Item { id: screen; anchors.fill: parent }
            SavingMark { }
            ToastLine { }
            BrightnessVeil { }
        }
    }
    Timer { interval: 1; running: true; onTriggered: later.active = true }
}
