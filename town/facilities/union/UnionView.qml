import QtQuick
import Game

// The player's union above, their syndicate or the ways into one below.
GamePage {
    objectName: "unionPanel"
    title: L.s("LB-Town-Union")
    contentHeight: parts.height
    onClosed: screen.OnClickClose()

    UserSocialScreen { }
    ControllerTownUnion {
        id: screen
        lblNameUnion: unionName
        lblDescUnion: motto
        imgIconUnion: emblem
        syndicateInfo: info
        gmoSyndicateIn: inside
        gmoSyndicateOut: outside
    }
    PSyndicateInfo { id: info; lblName: syndicateName; lblStatus: status }
    VCTownSyndicate {
        lblNameUnion: unionName
        imgIconUnion: emblem
        lblNameSyndicate: syndicateName
        lblBodySyndicate: status
        gmoJoined: inside
        gmoNoJoin: outside
    }

    Column {
        id: parts
        width: parent.width
        spacing: Theme.gap

        Row {
            spacing: Theme.margin
            Picture { id: emblem; width: 2 * Theme.icon; height: width }
            Column {
                width: parts.width - emblem.width - Theme.margin
                anchors.verticalCenter: parent.verticalCenter
                GameHeading { id: unionName; objectName: "name"; width: parent.width; color: Theme.bone }
                GameLabel { id: motto; width: parent.width; color: Theme.ash }
            }
        }
        GameButton {
            objectName: "change"
            width: parent.width
            text: L.s("LB-Union-Change")
            onClicked: screen.OnClickUnion()
        }
        UnionNote { text: L.s("DC-AboutUnion2") }
        GameDivider { width: parent.width; text: L.s("LB-Syndicate-Title") }

        Column {
            id: outside
            width: parent.width
            spacing: Theme.gap
            GameLabel { width: parent.width; horizontalAlignment: Text.AlignHCenter; text: L.s("LB-Syndicate-About") }
            GameButton {
                objectName: "join"
                width: parent.width
                kind: GameButton.Primary
                icon: "ui_friends"
                text: L.s("LB-Syndicate-Join")
                onClicked: screen.OnClickJoin()
            }
            UnionNote { text: L.s("DC-Err-Need-Floor-For-Join-Syndicate") }
            GameButton {
                objectName: "create"
                width: parent.width
                icon: "ui_plus"
                text: L.s("LB-Syndicate-Create")
                onClicked: screen.OnClickCreate()
            }
            UnionNote { text: L.s("DC-Err-Need-Floor-For-Create-Syndicate") }
        }

        Column {
            id: inside
            width: parent.width
            spacing: Theme.gap
            GameRow {
                objectName: "code"
                width: parent.width
                height: facts.height + 2 * Theme.margin
                onClicked: info.OnClickCopyCode()
                Column {
                    id: facts
                    anchors { left: parent.left; right: parent.right; top: parent.top; margins: Theme.margin }
                    GameHeading { id: syndicateName; objectName: "syndicate"; width: parent.width }
                    GameLabel { id: status; objectName: "status"; width: parent.width; font.family: Fonts.code }
                }
            }
            GameButton {
                objectName: "chat"
                width: parent.width
                kind: GameButton.Primary
                icon: "ui_chat"
                text: L.s("WD-Title-Whisper")
                onClicked: screen.OnClickWhisper()
            }
            GameButtonRow {
                GameButton {
                    objectName: "members"
                    icon: "ui_friends"
                    text: L.s("WD-Btn-SyndicateMemberList")
                    onClicked: screen.OnClickMemberList()
                }
                GameButton {
                    objectName: "leave"
                    kind: GameButton.Danger
                    icon: "ui_exit"
                    text: L.s("LB-Syndicate-Leave")
                    onClicked: screen.OnClickLeave()
                }
            }
        }
    }
}
