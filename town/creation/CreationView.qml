import QtQuick
import Game

// A new adventurer. Everything is filled in already, so "Send down" is the only tap that is needed.
Item {
    id: view
    objectName: "creationPanel"
    required property ControllerTown town
    anchors.fill: parent

    CharaCreationManager {
        id: creation
        ipfName: name
        lblJob: job.body
        lblJobName: jobName
        lblJobDesc: jobDesc
        lblSkin: skin
        lblNextBonus: nextBonus
        lblCost: cost
        imgJob: portrait
        goMission: mission
        goName: nameLine
        foodRow: food.choice
        amulRow: amulet.choice
        consRow: consumable.choice
        bonusRow: bonus.choice
        dungeonRow: dungeon.choice
        brassKey: brassKey
        gridJobs: jobGrid
        gridCommon: gearGrid
        gridDungeons: mapGrid
        lblListHeader: gear.heading
        goSelectors: [jobs, gear, map]
        dungeonView: window.visuals
    }
    PAdvPrepareBrassKey { id: brassKey; gmoBtnUseBrassKey: useKey; gmosEnabledBrassKey: [keyInUse] }

    GamePage {
        title: L.s("LB-Create-Title")
        onClosed: view.town.CloseAnyMenu()
        tools: GameButton {
            objectName: "presets"
            small: true
            text: L.s("LB-Create-Presets")
            onClicked: creation.OnClickOpenAdvPreset()
        }

        GameList {
            id: list
            anchors { fill: parent; rightMargin: -Theme.gap; bottomMargin: go.height + Theme.gap }
            end: lines.implicitHeight
            onVisibleChanged: if (visible) Qt.callLater(lines.begin)  // qmllint disable
            onHeightChanged: Qt.callLater(lines.fit)                  // qmllint disable

            Column {
                id: lines
                property real longest       // the list stays in place while a corpse needs fewer lines
                onImplicitHeightChanged: longest = Math.max(longest, implicitHeight)
                function fit() {
                    forceLayout()
                    longest = implicitHeight
                }
                function begin() {
                    fit()
                    list.contentY = 0
                }
                // Made for its first opening, the list is visible already.
                Component.onCompleted: Qt.callLater(begin)  // qmllint disable
                width: list.width - Theme.gap
                height: longest
                spacing: 6

                Item {
                    width: parent.width
                    // What is chosen down to the consumable is read above the list's edge.
                    height: dungeon.visible ? Math.min(200, list.height - 361) : 200

                    GameRow {
                        id: frame
                        objectName: "portrait"
                        width: Math.min(164, parent.height)
                        height: parent.height
                        onClicked: creation.OnClickOpenJobSelect()
                        Picture { id: portrait; anchors { fill: parent; margins: 6; bottomMargin: 26 } }
                        GameLabel {
                            id: skin
                            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 6 }
                            color: Theme.ash
                            horizontalAlignment: Text.AlignHCenter
                            font.pixelSize: Theme.textSmall
                            wrapMode: Text.NoWrap
                            elide: Text.ElideRight
                        }
                        PointerArea {
                            id: mission
                            objectName: "mission"
                            width: Theme.touchSmall
                            height: width
                            onClicked: creation.OnClickAboutJobMission()
                            Picture {
                                anchors { fill: parent; margins: Theme.gap }
                                icon: "ui_mission"
                                color: Theme.gold
                            }
                        }
                    }
                    GameHeading {
                        id: jobName
                        anchors { left: frame.right; right: parent.right; leftMargin: Theme.margin }
                        color: Theme.bone
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: Theme.textSmall
                    }
                    GameLabel {
                        id: jobDesc
                        anchors { left: jobName.left; right: parent.right; top: jobName.bottom; bottom: parent.bottom }
                        anchors.topMargin: 4
                        color: Theme.ash
                        fontSizeMode: Text.Fit
                        minimumPixelSize: Theme.textTiny
                        elide: Text.ElideRight
                    }
                }
                GameButtonRow {
                    buttonHeight: Theme.touchSmall
                    GameButton {
                        objectName: "skin"
                        small: true
                        text: L.s("LB-Create-Skin")
                        onClicked: creation.OnSelectJobSkin()
                    }
                    GameButton {
                        objectName: "aboutJob"
                        small: true
                        text: L.s("LB-Create-AboutJob")
                        onClicked: creation.OnClickJobHelp()
                    }
                    GameButton {
                        objectName: "params"
                        small: true
                        text: L.s("LB-Create-StartsWith")
                        onClicked: creation.OnClickViewParams()
                    }
                }
                Item {
                    id: nameLine
                    width: parent.width
                    height: Theme.touch

                    GameLabel {
                        id: nameCaption
                        width: Theme.touchLarge
                        anchors.verticalCenter: parent.verticalCenter
                        text: L.s("LB-Create-Name")
                        color: Theme.ash
                    }
                    GameTextField {
                        id: name
                        objectName: "name"
                        anchors { fill: parent; leftMargin: nameCaption.width }
                        placeholder: L.s("TEXT_PLACEHOLDER_CHARA_NAME")
                        maximumLength: 20
                        // Names stand in tagged texts and in the log's comma lists.
                        onChanged: typed => {
                            const sign = typed.search(/[<>,]/)
                            if (sign < 0) return
                            name.remove(sign, sign + 1)      // which comes here again, for the next one
                            nameRule.visible = true
                        }
                        onVisibleChanged: nameRule.visible = false
                        Picture {
                            anchors {
                                right: parent.right
                                margins: Theme.margin
                                verticalCenter: parent.verticalCenter
                            }
                            width: 20
                            height: width
                            icon: "ui_edit"
                            color: Theme.ember
                        }
                    }
                }
                GameLabel {
                    id: nameRule
                    objectName: "nameRule"
                    visible: false
                    x: nameCaption.width
                    width: parent.width - x
                    text: L.s("LB-Create-NameRule")
                    color: Theme.ember
                    font.pixelSize: Theme.textSmall
                }
                ChoiceLine {
                    id: job
                    objectName: "job"
                    caption: L.s("LB-Create-Job")
                    emptyIcon: "ui_player"
                    onClicked: creation.OnSelectJob()
                    onIconClicked: creation.OnSelectJob()
                    onHelpAsked: creation.OnClickAboutJobHelp()
                }
                ChoiceLine {
                    id: dungeon
                    objectName: "dungeon"
                    caption: L.s("WORD_DIST")
                    explains: false
                    onClicked: creation.OnClickOpenDungeonSelect()
                    onIconClicked: creation.OnClickOpenDungeonSelect()
                }
                ChoiceLine {
                    id: food
                    objectName: "contract"
                    caption: L.s("LB-Create-Contract")
                    onClicked: creation.OnClickChangerFood()
                    onIconClicked: creation.OnClickChangerFood()
                    onHelpAsked: creation.OnClickFoodHelp()
                }
                ChoiceLine {
                    id: consumable
                    objectName: "consumable"
                    caption: L.s("LB-Create-Consumable")
                    onClicked: creation.OnClickChangerConsumable()
                    onIconClicked: creation.OnClickOpenConsumableSelect()
                    onHelpAsked: creation.OnClickConsumableHelp()
                }
                Row {
                    anchors.right: parent.right
                    spacing: 6
                    GameButton {
                        id: useKey
                        objectName: "useKey"
                        small: true
                        icon: "item_brass_key"
                        text: keyInUse.visible ? "" : L.s("LB-Create-BrassKey")
                        onClicked: creation.OnClickFreeCost()
                    }
                    GameButton {
                        id: keyInUse
                        objectName: "keyInUse"
                        small: true
                        icon: "ui_tick"
                        text: L.s("LB-Create-KeyInUse")
                        onClicked: creation.OnClickFreeCost()
                    }
                    GameButton {
                        objectName: "keyHelp"
                        visible: useKey.visible || keyInUse.visible
                        small: true
                        icon: "ui_help"
                        onClicked: creation.OnClickFreeHelp()
                    }
                }
                ChoiceLine {
                    id: amulet
                    objectName: "amulet"
                    caption: L.s("LB-Create-Amulet")
                    onClicked: creation.OnClickChangerAmulet()
                    onIconClicked: creation.OnClickOpenAmuletSelect()
                    onHelpAsked: creation.OnClickAmuletHelp()
                }
                ChoiceLine {
                    id: bonus
                    objectName: "bonus"
                    caption: L.s("LB-Create-Bonus")
                    explains: false
                    onClicked: creation.OnClickChangerBonusStock()
                    onIconClicked: creation.OnClickChangerBonusStock()
                }
                GameLabel { id: nextBonus; visible: text; width: parent.width; horizontalAlignment: Text.AlignHCenter }
            }
        }
        GameLabel {
            id: cost
            objectName: "cost"
            anchors { left: parent.left; right: go.left; rightMargin: Theme.gap; verticalCenter: go.verticalCenter }
            color: Theme.ash
            horizontalAlignment: Text.AlignHCenter
        }
        GameButton {
            id: go
            objectName: "go"
            anchors { right: parent.right; bottom: parent.bottom }
            width: parent.width * 0.62
            height: Theme.touchLarge
            kind: GameButton.Primary
            icon: "ui_down"
            text: L.s("LB-Create-Go")
            textSize: Theme.textHeading
            onClicked: creation.OnClickConfirmChara()
        }
    }

    GamePage {
        id: jobs
        objectName: "jobs"
        visible: false
        onClosed: creation.OnCloseAllSelector()
        title: L.s("LB-Create-Job")
        GameList {
            id: jobList
            anchors { fill: parent; rightMargin: -Theme.gap }
            GridPanelBase {
                id: jobGrid
                gridList: jobCells
                scrollForInit: jobList
                rowPrefab: Component { JobCell { } }
            }
            Grid { id: jobCells; width: jobList.width - Theme.gap; columns: 2; spacing: Theme.gap }
        }
    }
    GamePage {
        id: gear
        objectName: "gear"
        visible: false
        onClosed: creation.OnCloseAllSelector()
        GameList {
            id: gearList
            anchors { fill: parent; rightMargin: -Theme.gap }
            GridPanelBase {
                id: gearGrid
                gridList: gearCells
                scrollForInit: gearList
                rowPrefab: Component { GearCell { } }
            }
            Column { id: gearCells; width: gearList.width - Theme.gap; spacing: 4 }
        }
    }
    GamePage {
        id: map
        objectName: "map"
        visible: false
        onClosed: creation.OnCloseAllSelector()
        title: L.s("WORD_DIST")
        contentHeight: 456
        Item {
            GridPanelBase { id: mapGrid; gridList: places; rowPrefab: Component { DungeonCell { } } }
            Item { id: places; x: 152; y: -68 }
        }
    }
    DungeonWindow { id: window; objectName: "dungeonWindow"; anchors.fill: parent; closable: true }
}
