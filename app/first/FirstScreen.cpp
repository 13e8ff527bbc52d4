/*
 * Keeps the welcome, the floor label and the darkness in step with three inputs, and fills a list
 * with random rooms. A change of name, floor or lantern only redraws these; the two buttons move
 * the slider and also start a new fill. Each fill gets its number from the shared counter, by
 * which an older one still running learns that it has to stop.
 */
#include "FirstScreen.h"
#include "Button.h"
#include "FirstRoomRow.h"
#include "GOHelper.h"
#include "Label.h"
#include "NumberHelper.h"
#include "SceneObject.h"
#include "Slider.h"
#include "TextField.h"
#include "Toggle.h"

namespace {
struct Room { const char *Icon, *Name, *Body; };
const Room rooms[] = {
    {"room_enemy", "Something breathes <size=13>何かの息づかい</size>", "It has been waiting. <color=#F00>It is not patient.</color>"},
    {"room_corpse", "A coffin, ajar <size=13>半開きの棺</size>", "Whoever left it was in a hurry."},
    {"room_torch", "A burning torch <size=13>燃える松明</size>", "Somebody lit it <color=#FB0>a moment ago</color>."},
    {"room_bless", "A full cup <size=13>満ちた杯</size>", "Heals <color=#0F0>+20%</color>, if it is wine."},
    {"room_closed", "A shut door <size=13>閉ざされた扉</size>", "Knocking comes from <b>this</b> side."},
    {"room_drown", "Black water <size=13>黒い水</size>", "It reaches to the knee. <color=#0FF>Then it doesn't.</color>"},
    {"room_vine", "Roots <size=13>根</size>", "They grow towards the warmest thing here."},
    {"room_boss", "A throne <size=13>玉座</size>", "Occupied."},
};
constexpr int roomsAFloor = 12;
}

void FirstScreen::OnWake()
{
    connect(IPFName, &TextField::changed, this, &FirstScreen::SetVisual);
    connect(SldFloor, &Slider::changed, this, &FirstScreen::SetVisual);
    connect(TglLantern, &Toggle::changed, this, &FirstScreen::SetVisual);
    // The counter is raised before the routine is made, so a fill still waiting for its frame
    // finds itself outdated. Moving the slider by hand leaves the rooms as they are.
    connect(BtnDescend, &Button::clicked, this, [this] { SldFloor->SetValue(SldFloor->Value() + 1); StartRoutine(FillRooms(++filling)); });
    connect(BtnReturn, &Button::clicked, this, [this] { SldFloor->SetValue(1); StartRoutine(FillRooms(++filling)); });
}

void FirstScreen::OnStart()
{
    // The signals tell of changes only, so the first state has to be drawn here.
    SetVisual();
    StartRoutine(FillRooms(++filling));
}

void FirstScreen::SetVisual()
{
    const QString name = IPFName->Text().trimmed();
    LblWelcome->SetText(name.isEmpty() ? "Who goes down? <color=#999>降りるのは誰？</color>"
                                       : "Go well, <color=#FB0>" + name + "</color>. <color=#999>ご武運を。</color>");
    LblFloor->SetText(QString("<size=28><b>%1</b></size> F").arg(SldFloor->Value()));
    SceneObject::SetActive(GMODark, !TglLantern->IsOn());
}

// One room a frame; a newer fill overtakes this one.
Routine FirstScreen::FillRooms(int fill)
{
    GOHelper::DespawnAllChildren(GridList);
    for (int i = 0; i < roomsAFloor; ++i) {
        // Twelve independent draws from eight rooms, so at least one room comes up twice.
        const Room &room = rooms[NumberHelper::Dice(0, std::size(rooms))];
        QQuickItem *row = GOHelper::AddLoadedUI(RowPrefab, GridList);
        SceneObject::Get<FirstRoomRow>(row)->SetData(room.Icon, room.Name, room.Body);
        co_await NextFrame();
        // Checked after the wait and before the next row: if fill 1 wakes up while filling is 2,
        // it leaves without adding another row to the list they share.
        if (fill != filling) co_return;
    }
}
