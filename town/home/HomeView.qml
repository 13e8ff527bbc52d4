pragma ComponentBehavior: Bound
import QtQuick
import Game

// What lies over the square while no other panel is open: the news above, the roster and the day's errands below.
Item {
    id: home
    objectName: "homePanel"
    required property ControllerTown town
    readonly property alias news: news.manager
    readonly property alias roster: roster.manager
    NewTownHomeScreen { }
    readonly property alias bestScore: best
    readonly property alias unionIcon: union
    readonly property alias video: video
    readonly property alias season: season
    readonly property alias league: league
    readonly property alias giftsHint: giftsHint
    required property real squareEnd      // the roster leaves the square free
    width: 450
    anchors { top: parent.top; bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }

    NewsRoll { id: news; x: Theme.margin; y: Theme.header; width: parent.width - 2 * x; height: Theme.touchSmall }
    Item {
        anchors { left: news.left; right: news.right; top: news.bottom; topMargin: 6 }
        Picture { id: union; y: 2; width: 36; height: 36 }
        GameLabel { x: 42; text: L.s("LB-Town-BestScore"); color: Theme.ash; font.pixelSize: Theme.textSmall }
        GameLabel { id: best; x: 42; color: Theme.gold; font { pixelSize: Theme.textSmall; bold: true } }
        Row {
            anchors.right: parent.right
            spacing: 4
            GameButton {
                id: season
                objectName: "season"
                small: true
                text: L.s("LB-Town-Season")
                onClicked: home.town.OnClickSeasonEvent()
            }
            GameButton {
                id: league
                objectName: "league"
                small: true
                text: L.s("LB-Town-League")
                onClicked: home.town.OnClickLeague()
            }
        }
    }

    Roster {
        id: roster
        anchors { left: news.left; right: news.right; bottom: errands.top; bottomMargin: 6 }
        height: Math.min(rowsHeight, errands.y - anchors.bottomMargin - home.squareEnd)
    }
    TutorialManager { tutorialNo: 1; goTarget: hint }
    OnDemand {
        id: hint
        visible: false
        anchors { left: news.left; right: news.right; bottom: roster.top }
        FirstHint { width: news.width; y: -height }
    }

    Column {
        id: errands
        x: news.x
        width: news.width
        spacing: 6
        anchors { bottom: parent.bottom; bottomMargin: 6 }

        HintPlate {
            id: giftsHint
            objectName: "giftsHint"
            readonly property bool fits:               // else it waits: the roster needs the place
                home.squareEnd + roster.rowsHeight + implicitHeight + tiles.height + 3 * 6 <= home.height
            visible: false
            opacity: fits ? 1 : 0
            height: fits ? implicitHeight : 0
            x: gifts.x + gifts.width / 2 - 12 - Theme.gap  // its arrow stands above the gift
            width: parent.width - x
            text: L.s("LB-Town-GiftsHint")
        }
        GameButtonRow {
            id: tiles
            buttonHeight: Theme.touchLarge

            GameTile {
                objectName: "missions"
                icon: "ui_mission"
                text: L.s("LB-Run-Missions")
                onClicked: home.town.OnClickOpenMissionDaily()
            }
            GameTile {
                id: gifts
                objectName: "gifts"
                icon: "ui_gift"
                text: L.s("LB-Town-Gifts")
                onClicked: home.town.OpenGiftBox()
                ConditionEnableer { thisType: ConditionEnableer.EXIST_GIFT; target: badge }
                Item {
                    id: badge
                    objectName: "giftsWaiting"
                    anchors { right: parent.right; top: parent.top; margins: 3 }
                    GameBadge { anchors.right: parent.right; text: waiting.text }
                    GameLabel { id: waiting; visible: false }
                    LblHeaderSoulstone { lblBody: waiting; thisLblType: LblHeaderSoulstone.GIFT_SUM }
                }
            }
            GameTile {
                id: chest
                objectName: "chest"
                icon: "ui_chest"
                text: L.s("LB-Town-BonusChest")
                ButtonEventSafeHandler { btnTarget: chest; delaySec: 0.5; onClickEvent: home.town.OnClickBonusChest() }
            }
            GameTile {
                id: video
                objectName: "video"
                icon: "ui_video"
                text: L.s("LB-Town-Video")
                ButtonEventSafeHandler { btnTarget: video; delaySec: 0.5; onClickEvent: home.town.OnClickAds() }
            }
        }
    }
}
