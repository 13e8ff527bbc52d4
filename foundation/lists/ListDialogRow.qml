import QtQuick
import Game

// A row of the list dialog.
GameRow {
    id: view
    height: 72
    chosen: check.visible && check.isOn
    onClicked: row.OnClickRecord()

    // A Row now and then keeps its old width when all in it is switched off, as happens in a recycled row.
    function room(item) { return item.visible ? item.width : 0 }

    RowExDD2 {
        id: row
        gmoPanel: panel
        gmoLoading: loading
        gmoStar: star
        gmoIcon1: icon
        gmoImg: image
        gmoBody: body
        gmoSubBody: subBody
        gmoCheck: check
        gmoBtnDo: act
        gmoBtnDoQuestion: question
        gmoBtnDoSelect: select
        rowBG: groundBinding
        imgIcon1: iconBinding
        imgStand: imageBinding
        lblBody: bodyBinding
        lblSubBody: subBodyBinding
        lblMarks: marks
        tglStar: starBinding
        tglCheck: checkBinding
    }

    Picture {                                    // what the record's colour says
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        opacity: Qt.colorEqual(color, "white") ? 0 : 0.4
        AttachVisualImage { id: groundBinding; body: "frame_card" }
    }
    Picture {
        id: loading
        anchors.centerIn: parent
        width: 24
        height: 24
        icon: "ui_time"
        color: Theme.iron
    }
    Item {
        id: panel
        anchors.fill: parent

        Row {
            id: before
            x: 4
            height: parent.height
            GameTick {
                id: check
                objectName: "check"
                height: parent.height
                onChanged: row.OnTglCheck()
                AttachVisualToggle { id: checkBinding }
            }
            Item { width: 6; height: 1 }
            Item {
                id: icon
                width: 56
                height: parent.height
                Picture {
                    anchors.centerIn: parent
                    width: Theme.icon
                    height: Theme.icon
                    AttachVisualImage { id: iconBinding }
                }
            }
            Item {
                id: image
                width: 56
                height: parent.height
                Picture {
                    anchors { fill: parent; topMargin: 4; bottomMargin: 5 }
                    AttachVisualRawImage { id: imageBinding }
                }
            }
        }
        Column {
            anchors {
                left: before.right
                right: after.left
                leftMargin: 6
                rightMargin: 6
                verticalCenter: parent.verticalCenter
            }
            spacing: 1
            GameLabel {
                id: body
                width: parent.width
                height: Math.min(implicitHeight, subBody.visible ? 24 : view.height - 6)
                font.bold: true
                fontSizeMode: Text.Fit
                minimumPixelSize: Theme.textSmall
                maximumLineCount: subBody.visible ? 1 : Math.floor(view.height / 18)
                elide: Text.ElideRight
                AttachVisualText { id: bodyBinding; useLang: false }
            }
            GameLabel {
                id: subBody
                width: parent.width
                height: Math.min(implicitHeight, 44)
                // Alone, it stands for the name; question marks for one not yet known.
                color: body.visible ? Theme.ash : /^\?+$/.test(text) ? Theme.dust : Theme.bone
                font.pixelSize: body.visible ? Theme.textSmall : Theme.textBody
                fontSizeMode: Text.Fit
                minimumPixelSize: Theme.textSmall
                maximumLineCount: 2
                lineHeight: 0.95
                elide: Text.ElideRight
                AttachVisualText { id: subBodyBinding; useLang: false }
            }
        }
        Row {
            id: after
            width: view.room(marks) + view.room(star) + view.room(act)
            anchors { right: parent.right; rightMargin: 6 }
            height: parent.height
            GameLabel {
                id: marks
                anchors.verticalCenter: parent.verticalCenter
                rightPadding: 4
                horizontalAlignment: Text.AlignRight
                lineHeight: 0.9
            }
            GameTick {
                id: star
                objectName: "star"
                icon: "ui_star"
                height: parent.height
                onChanged: row.OnTglStar()
                AttachVisualToggle { id: starBinding }
            }
            Item {
                id: act
                width: view.room(question) + view.room(select)
                height: parent.height
                Row {
                    anchors.verticalCenter: parent.verticalCenter
                    GameButton {
                        id: question
                        objectName: "question"
                        small: true
                        icon: "ui_help"
                        onClicked: row.OnClickBtnDo()
                    }
                    GameButton {
                        id: select
                        objectName: "select"
                        small: true
                        width: Math.min(implicitWidth, 84)
                        onClicked: row.OnClickBtnDo()
                    }
                }
            }
        }
    }
}
