pragma ComponentBehavior: Bound
import QtQuick
import Game

// The attic's button in the header, its index and its pages.
Item {
    id: view
    anchors.fill: parent

    component Exhibit: GameButton {
        small: true
        onClicked: index.visible = false
    }
    component NoticeButton: Exhibit {
        required property int notice
        onClicked: attic.Receive(notice)
    }

    Attic { id: attic; whispers: whisperList; wins: winList; portraits: portraitList }

    GameButton {
        objectName: "openAttic"
        x: (view.width - width) / 2 + 30
        y: 2
        small: true
        text: "Attic"
        onClicked: index.visible = true
    }

    AtticList {
        id: news
        objectName: "latestNews"
        title: "Latest news"
        NewsListManager {
            gridList: news.rows
            rowPrefab: Component {
                Button {
                    objectName: "item"
                    width: parent ? parent.width : 0
                    height: Theme.row
                    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.slate }
                    GameLabel {
                        anchors { fill: parent; leftMargin: Theme.margin; rightMargin: Theme.margin }
                        verticalAlignment: Text.AlignVCenter
                        elide: Text.ElideRight
                    }
                }
            }
        }
    }
    AtticList {
        id: whispers
        objectName: "olderWhispers"
        title: "Older whispers"
        GridWhisperManager { id: whisperList; gridList: whispers.rows; rowPrefab: Component { OlderWhisperRow { } } }
    }
    AtticList {
        id: wins
        objectName: "wins"
        title: "Versus by wins"
        SelectCharaListManager {
            id: winList
            gridList: wins.rows
            lblStatus: status
            rowPrefab: Component { RankingRow { } }
        }
        GameLabel { id: status; anchors.centerIn: parent; color: Theme.ash }
    }
    AtticList {
        id: portraits
        objectName: "portraits"
        title: "Large pictures"
        GridPanelBase { id: portraitList; gridList: portraits.rows; rowPrefab: Component { GearCell { } } }
    }
    GamePage {
        id: platform
        objectName: "platform"
        visible: false
        title: "Platform"
        contentHeight: lines.height
        onClosed: platform.visible = false

        PlatformLoginManager { }
        PlatformEnabler { target: here; enable: true; platforms: ["Android"] }
        PlatformEnabler { target: elsewhere; enable: false; platforms: ["Android"] }
        PlatformLoginEnabler { goTargets: [signedIn]; val: true }
        Column {
            id: lines
            spacing: Theme.gap
            GameLabel { id: here; objectName: "onAndroid"; text: "This build counts as Android." }
            GameLabel { id: elsewhere; objectName: "elsewhere"; text: "This build doesn't count as Android." }
            GameLabel { id: signedIn; text: "Signed in to its games service." }
        }
    }

    GamePage {
        id: index
        objectName: "atticIndex"
        visible: false
        title: "Attic"
        contentHeight: sections.height
        onClosed: index.visible = false

        Column {
            id: sections
            width: parent.width
            spacing: Theme.gap

            GallerySection {
                width: parent.width
                title: "Retired screens"
                Exhibit { objectName: "news"; text: news.title; onClicked: news.visible = true }
                Exhibit {
                    objectName: "whispers"
                    text: whispers.title
                    onClicked: { whispers.visible = true; attic.ListWhispers() }
                }
                Exhibit { objectName: "versus"; text: wins.title; onClicked: { wins.visible = true; attic.ListWins() } }
                Exhibit {
                    objectName: "pictures"
                    text: portraits.title
                    onClicked: { portraits.visible = true; attic.ListPortraits() }
                }
                Exhibit { objectName: "contracts"; text: "Kinds of contracts"; onClicked: attic.OpenContractGrid() }
                Exhibit { objectName: "signIn"; text: platform.title; onClicked: platform.visible = true }
            }
            GallerySection {
                width: parent.width
                title: "Notices to the header"
                NoticeButton { objectName: "version"; text: "New version"; notice: Attic.Version }
                NoticeButton { objectName: "hotfix"; text: "Repair"; notice: Attic.Hotfix }
                NoticeButton { objectName: "webpage"; text: "Web page"; notice: Attic.Webpage }
                NoticeButton { objectName: "whisper"; text: "Whisper"; notice: Attic.Whisper }
                NoticeButton { objectName: "ranking"; text: "Ranking"; notice: Attic.Ranking }
            }
            GallerySection {
                width: parent.width
                title: "Buttons of announcements"
                Exhibit {
                    objectName: "shareText"
                    text: "Share a text"
                    onClicked: plain.Tweet()
                    NewsPrefabRowManager { id: plain; tweetBody: "Down the well!" }
                }
                Exhibit {
                    objectName: "shareAddress"
                    text: "Share the address"
                    onClicked: keyed.Tweet()
                    NewsPrefabRowManager { id: keyed; tweetBody: "Down the well!"; tweetLang: "TEXT_SHARE_URL_FOR_WEB" }
                }
                Exhibit {
                    objectName: "message"
                    text: "A message"
                    onClicked: message.OpenDialog()
                    NewsPrefabRowManager { id: message; dialogLang: "MasterDesc-SE000001" }
                }
                Exhibit {
                    objectName: "page"
                    text: "A page"
                    onClicked: announcement.OpenPrefabDialog()
                    NewsPrefabRowManager { id: announcement; dialogLang: "Page-SampleAnnouncement" }
                }
            }
        }
    }
}
