import QtQuick
import Game

// The encyclopedia's table of contents.
GamePage {
    id: page
    objectName: "encyclopediaPanel"
    required property ControllerTown town
    title: L.s("WORD_DICT_ACHIVE")
    contentHeight: cards.height
    onClosed: town.OpenMenu()

    DictListManager { id: dicts }
    Column {
        id: cards
        width: parent.width
        spacing: 6
        CatalogueCard {
            objectName: "skills"; lists: dicts; catalogue: DictListManager.SKILLS; icon: "cur_dark_study"
            text: L.s("LB-Dict-Skills"); onClicked: page.town.OnClickOpenSkillDict()
        }
        CatalogueCard {
            objectName: "contractList"; lists: dicts; catalogue: DictListManager.CONTRACTS; icon: "item_contracts"
            text: L.s("LB-Dict-Contracts"); onClicked: page.town.OnClickOpenFoodDict()
        }
        CatalogueCard {
            objectName: "enemies"; lists: dicts; catalogue: DictListManager.ENEMIES; icon: "room_boss"
            text: L.s("LB-Dict-Enemies"); onClicked: page.town.OnClickOpenEnemyDict()
        }
        CatalogueCard {
            objectName: "jobs"; lists: dicts; catalogue: DictListManager.JOBS; icon: "dict_jobs"
            text: L.s("LB-Dict-Jobs"); onClicked: page.town.OpenDictJobList()
        }
        CatalogueCard {
            objectName: "skins"; lists: dicts; catalogue: DictListManager.SKINS; icon: "dict_skins"
            text: L.s("LB-Dict-Skins"); onClicked: page.town.OpenDictJobSkinList()
        }
        CatalogueCard {
            objectName: "legendary"; lists: dicts; catalogue: DictListManager.LEGENDARY; icon: "dict_legendary"
            text: L.s("LB-Dict-Legendary"); onClicked: page.town.OpenDictLegend()
        }
    }
}
