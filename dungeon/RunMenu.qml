pragma ComponentBehavior: Bound
import QtQuick
import Game

// The menu of a run.
GameVeil {
    id: menu
    required property ControllerMain main
    required property ControllerMainv3 steps
    objectName: "runMenu"
    visible: false
    onClicked: menu.main.CloseGlobalMenu()
    CancelOperation { onTargetAction: menu.main.CloseGlobalMenu() }

    component Entry: GameTile { width: Math.floor((entries.width - 3 * entries.spacing) / 4); height: 72 }
    component Group: GameDivider { width: entries.width }

    GamePanel {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; margins: Theme.margin }
        width: Math.min(menu.width, Theme.column) - 2 * Theme.margin
        height: entries.height + 30

        Flow {
            id: entries
            x: 18
            y: 12
            width: parent.width - 2 * x
            spacing: 6
            Group { text: L.s("LB-Run-GroupHero") }
            Entry {
                objectName: "menuAdventurer"
                icon: "ui_player"
                text: L.s("LB-Run-Adventurer")
                onClicked: menu.main.OnClickMenuBtn()
            }
            Entry {
                objectName: "menuSkills"
                icon: "ui_book"
                text: L.s("LB-Run-Skills")
                onClicked: menu.main.OpenSkillList()
            }
            Entry {
                objectName: "menuEffects"
                icon: "ui_info"
                text: L.s("LB-Run-Equipment")
                onClicked: { menu.main.CloseGlobalMenu(); menu.main.OnClickParameterDetails() }
            }
            Entry {
                objectName: "menuLog"
                icon: "ui_log"
                text: L.s("LB-Battle-Log")
                onClicked: menu.main.OpenBattleLog()
            }
            Entry {
                objectName: "menuMissions"
                icon: "ui_mission"
                text: L.s("LB-Run-Missions")
                onClicked: menu.main.OpenMissionList()
            }
            Entry {
                objectName: "menuRequests"
                icon: "ui_mail"
                text: L.s("LB-Run-Requests")
                onClicked: menu.main.OpenCharaSubMissionList()
            }
            Entry {
                objectName: "menuHoldingCell"
                icon: "dungeon_jail"
                text: L.s("LB-Run-HoldingCell")
                onClicked: menu.main.OnClickOpenDetention()
            }
            Group { text: L.s("LB-Run-GroupWays") }
            Entry {
                objectName: "menuEscape"
                icon: "ui_exit"
                text: L.s("LB-Battle-Escape")
                onClicked: menu.steps.OnSelectEscape()
            }
            Entry {
                objectName: "menuSave"
                icon: "ui_save"
                text: L.s("LB-Town-Save")
                onClicked: saving.OnClickSave()
                NeedToSaveWebManager { id: saving }
            }
            Entry {
                objectName: "menuTown"
                icon: "ui_town"
                text: L.s("LB-Run-ToTown")
                onClicked: menu.main.OnClickReturnToTown()
            }
            Entry {
                objectName: "menuHall"
                icon: "ui_ranking"
                text: L.s("LB-Run-HallOfFame")
                onClicked: menu.main.OnClickHallOfFame()
            }
            Group { text: L.s("LB-Run-GroupGame") }
            Entry {
                objectName: "menuOptions"
                icon: "ui_settings"
                text: L.s("LB-Title-Options")
                onClicked: { menu.main.CloseGlobalMenu(); menu.main.OpenOption() }
            }
            Entry {
                objectName: "menuProblem"
                icon: "ui_warning"
                text: L.s("LB-Run-ReportProblem")
                onClicked: menu.main.OnClickBugReports()
            }
            Entry {
                objectName: "menuReport"
                icon: "ui_bell"
                text: L.s("LB-Run-ReportWanderer")
                onClicked: { menu.main.CloseGlobalMenu(); menu.main.OnClickReportLastOppoenent() }
            }
            Entry {
                objectName: "menuDebug"
                visible: menu.visible && debugging.IsOffered()
                icon: "ui_edit"
                text: "Debug"
                onClicked: { menu.main.CloseGlobalMenu(); debugging.OnClickButton() }
                DungeonMainDebugger { id: debugging }
            }
            VersionButton { width: entries.width }
            GameButtonRow {
                GameButton {
                    objectName: "menuGiveUp"
                    kind: GameButton.Danger
                    text: L.s("LB-Run-GiveUp")
                    onClicked: menu.main.OnClickAbandon()
                }
                GameButton {
                    objectName: "menuClose"
                    kind: GameButton.Primary
                    text: L.s("WORD_CLOSE")
                    onClicked: menu.main.CloseGlobalMenu()
                }
            }
        }
    }
}
