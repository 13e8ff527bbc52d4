import QtQuick
import Game

// One job's records in the statistics.
GameRow {
    id: row
    objectName: "jobRecord"
    width: parent ? parent.width : 0
    height: 136

    GridCharaAnalyticsRow {
        imgJob: picture
        lblName: name
        lblScore: score.value
        lblFloor: floor.value
        lblPlayed: played.value
        lblRate: rate.value
        lblVersus: versus.value
    }
    Picture { id: picture; x: 6; y: 8; width: 96; height: 120 }
    Column {
        x: 112
        y: Theme.gap
        width: row.width - x - Theme.margin
        GameLabel { id: name; objectName: "name"; font.bold: true }
        StatisticLine { id: played; name: "JobPlayed"; minor: true }
        StatisticLine { id: score; name: "SCORE"; minor: true }
        StatisticLine { id: floor; name: "CLEARFLOOR"; minor: true }
        StatisticLine { id: rate; name: "JobRate"; minor: true }
        StatisticLine { id: versus; name: "SCORE_VERSUS"; minor: true }
    }
}
